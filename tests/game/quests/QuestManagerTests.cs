/*
 * Takes quests through their states with QuestEvent calls and compares what the game holds with
 * what the emulated server answers. The constructor enters the game and puts a QuestManager with
 * its points manager into the scene. A test raises events, calls Run so that packets go out and
 * answers come back, and then reads QuestsData, the balance or the log. Quest looks the state up
 * anew each time, which matters after an update from the server.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Game.Tests.Emulator;
using Haulvane.Game.UI;
using Haulvane.Protocol;

namespace Haulvane.Game.Tests.Quests;

using EmuServices = Haulvane.Game.Emulator.EmuServices;

/// <summary>Quests of the real tables against the emulated server, without a world around them.</summary>
public class QuestManagerTests : EmulatorFixture
{
    private readonly QuestManager manager;

    public QuestManagerTests()
    {
        // The player has to be in the game before the manager starts, and the closing Run lets the
        // first quests arrive.
        EnterGame();
        var quests = new SceneObject("Quests");
        manager = new QuestManager { _pointsManager = quests.Add<QuestPointsManager>() };
        quests.Add(manager);
        Run();
    }

    private static QuestState Quest(int id) => QuestsData.GetQuestState(id)!;

    private static void Run() { for (var i = 0; i < 8; i++) Loop.Step(); }

    /// <summary>
    /// Makes a point with the place of the given id, but always as a main start point, even where a
    /// test uses it as a finish.
    /// </summary>
    private static QuestWorldPoint At(int id)
    {
        var point = new SceneObject("Point").Add<QuestWorldPoint>();
        point.Initialize(QuestPointTemplates.Instance.GetWaypointTemplate(id)!, PointType.START, QuestType.MAIN);
        return point;
    }

    /// <summary>
    /// Cuts the packet name out of each log line: "received packet: [CM_QUEST_START]" gives
    /// "CM_QUEST_START". The end of the range is the first closing bracket after the name.
    /// </summary>
    private List<string> Sent() => [.. Log.Where(line => line.Contains("received packet: [CM_")).Select(line => line[(line.IndexOf("[CM_", StringComparison.Ordinal) + 1)..line.IndexOf(']', line.IndexOf("[CM_", StringComparison.Ordinal))])];

    [Fact]
    public void A_delivery_goes_through_all_its_states()
    {
        // Distinct keeps the order of first appearance, so this also says that an available main
        // quest stands before those that are only visible.
        Assert.Equal([QuestStatusEnum.Available, QuestStatusEnum.Visible], QuestsData.CurrentQuestsState.Where(q => q.Template.type == QuestType.MAIN).Select(q => q.Status).Distinct());
        var quest = Quest(1001);
        Assert.Equal((101, 0), (quest.GetStartPoint()!.id, quest.FinishPoints.Count));

        // At its start it learns where it ends, and keeps that.
        var before = Sent().Count;
        QuestEvent.StartPointEnter(At(101), [quest]);
        QuestEvent.StartPointEnter(At(101), [quest]);
        Run();
        Assert.Equal([109], quest.FinishPoints.Select(p => p.id));
        QuestEvent.Start(quest, true);
        QuestEvent.StartPointExit(null);
        QuestEvent.StartPointExit(null);
        Run();
        // Entering twice and leaving twice sends one waypoint packet each, with the start between
        // them.
        Assert.Equal(["CM_WAYPOINT_CHANGE", "CM_QUEST_START", "CM_WAYPOINT_CHANGE"], Sent()[before..]);
        Assert.Same(quest, QuestsData.CurrentQuestsState[0]);
        Assert.Equal(QuestStatusEnum.Started, quest.Status);
        Assert.Equal(quest.FinishPoints[0].PointPosition(), QuestManager.GetQuestPosition(quest)!.Value.Position);

        QuestEvent.FinishPointEnter(At(109), [quest]);
        Run();
        Assert.Equal(QuestStatusEnum.Completed, quest.Status);
        var money = Balance.Soft.Value;
        QuestEvent.Finish(quest, false);
        // The quest leaves the list at once, before the server has answered. The 200 money and the
        // rewarded status come only after Run.
        Assert.Null(QuestsData.GetQuestState(1001));
        Run();
        Assert.Equal(money + 200, Balance.Soft.Value);
        Assert.Equal(QuestStatusEnum.Rewarded, QuestsData.GetStatus(1001));
        Assert.Equal(QuestStatusEnum.Available, Quest(1002).Status);
    }

    [Fact]
    public void A_cancelled_delivery_can_be_taken_again()
    {
        var quest = Quest(1007);
        QuestEvent.StartPointEnter(At(106), [quest]);
        QuestEvent.Start(quest, true);
        Run();
        // The state is fetched again rather than read from the variable, so the test holds even if
        // the update replaced the object.
        Assert.Equal(QuestStatusEnum.Started, Quest(1007).Status);
        QuestEvent.Break(quest);
        Run();
        Assert.Equal(QuestStatusEnum.Available, Quest(1007).Status);
    }

    [Fact]
    public void Arriving_in_another_world_brings_its_deliveries()
    {
        Haulvane.Game.Emulator.PlayerKeeper.Install();
        WorldInfo.CurrentPatch = PatcheType.France;
        // Setting the server's world is what asks for the quests there; the patch is set first so
        // that both agree on the place.
        WorldTravel.SetServerWorld(2);
        Run();
        Assert.Contains(QuestsData.CurrentQuestsState, q => q.Template.patch_id == 2);
    }

    [Fact]
    public void The_road_says_what_the_story_waits_for_and_where_it_goes_on()
    {
        Localization.instance.Init(ModelManager.DeployPath);
        var plate = new SceneObject("Status");
        var status = new PanelMissionStatus { _panel = plate.Add<UiImage>(), _text = plate.Add<UiLabel>(), _questNavigation = new() };
        plate.Add(status);
        status.Init();
        CurrentWindow.ActiveWindowType.Value = CurrentWindow.WindowType.ROAD;
        Haulvane.Game.Emulator.PlayerKeeper.Install();
        WorldInfo.CurrentPatch = PatcheType.France;
        WorldTravel.SetServerWorld(2);
        Assert.StartsWith("This load needs the trailer “Flatbed” at level 2\n", After(2001, 2002, 2003));
        // The dot doesn't match a line break, so France has to stand on the line right after the
        // one that ends with Arizona.
        Assert.Matches("Arizona\n.*France: Completed 0 of 10", After(2004));

        // Marks quests as rewarded directly on the server, lets it work out what opens next and
        // returns the text of the plate. The effect adds up: the second call builds on the three
        // quests of the first.
        string After(params int[] done)
        {
            foreach (var id in done) EmuServices.Quests.changeQuestStatus(Player, id, QuestStatusEnum.Rewarded, Haulvane.Game.Emulator.PersistentState.UPDATE_REQUIRED);
            EmuServices.QuestEvents.onEvent(Player);
            Run();
            return status._text!.Text;
        }
    }

    [Fact]
    public void A_random_quest_whose_end_was_lost_gets_another_one_and_keeps_it()
    {
        QuestEvent.StartPointEnter(At(101), [Quest(1101)]);
        QuestEvent.Start(Quest(1101), true);
        Run();
        Assert.Equal(QuestStatusEnum.Started, Quest(1101).Status);
        // The saved end is made unreadable and loaded again. Clearing the list as well forces the
        // quest to be rebuilt from the server, which knows that it was started but brings no end
        // of its own into this check.
        File.WriteAllText(Folder + "/Quests/QuestStateData.bin", "damaged");
        QuestSavedData.Deserialize();
        QuestsData.CurrentQuestsState.Clear();
        QuestEvent.UpdateServer();
        Run();
        var end = Quest(1101).FinishPoints.Select(p => p.id).ToArray();
        Assert.NotEmpty(end);
        // The new end must also be saved, or the next loading would choose another one.
        Assert.Equal(end, QuestSavedData.LoadState(1101)!.FinishPoints);
    }

    [Fact]
    public void A_burst_of_records_makes_one_update()
    {
        var updates = 0;
        void Count(MissionsServerUpdate e) => updates++;
        Events.instance.AddListener<MissionsServerUpdate>(Count);
        // The requests come one step apart and none is answered in between; together they cause a
        // single update during Run.
        for (var i = 0; i < 3; i++) { QuestEvent.UpdateServer(); Loop.Step(); }
        Assert.Equal(0, updates);
        Run();
        Assert.Equal(1, updates);
    }

    [Fact]
    public void A_point_shows_the_best_of_its_quests_and_greys_while_one_is_under_way()
    {
        var point = At(101);
        // The ids go in out of order on purpose: the point has to sort them itself, and the story
        // quest 1001 decides the marker.
        foreach (var id in new[] { 1006, 1101, 1001 }) point.AddQuestState(Quest(id));
        Assert.Equal(new PointVisualTypeParam(Quest(1001), PointVisualType.Marker_Start_Story), point.GetPointVisualType());
        Assert.Equal([1001, 1006, 1101], point.GetSortedQuestStates().Select(q => q.Template.id));
        // Quest 1007 isn't one of this point's quests, yet its being under way greys the start
        // marker. When the point's own 1001 is started too, the marker changes to the general
        // disabled one.
        Quest(1007).SetQuestInfo(new QuestInfo { QuestId = 1007, QuestStatus = QuestStatusEnum.Started });
        Assert.Equal(PointVisualType.Marker_Start_Disable, point.GetPointVisualType().VisualType);
        Quest(1001).SetQuestInfo(new QuestInfo { QuestId = 1001, QuestStatus = QuestStatusEnum.Started });
        Assert.Equal(PointVisualType.Marker_Disable, point.GetPointVisualType().VisualType);
    }
}
