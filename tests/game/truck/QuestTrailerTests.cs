/*
 * Checks when a quest attaches its trailer to the truck and when it takes it away. Enter puts the
 * quest and the player's own trailer in place while the road is being set up, and the tests then
 * raise mission events or change the player's status and look at truck.trailer.attached. Events
 * act at once here: the state is checked right after each Raise, with no simulation step between.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Game.Truck;
using Haulvane.Protocol;

namespace Haulvane.Game.Tests;

/// <summary>Quests bring their trailer and take it away.</summary>
public sealed class QuestTrailerTests : IDisposable
{
    /// <summary>Goes with the player's own trailer, and pays more for whole cargo.</summary>
    private const int CheeseToTheHotel = 1004;

    /// <summary>
    /// Set by the prepare callback in Enter, so it can be used only after that call.
    /// </summary>
    private QuestState quest = null!;

    public QuestTrailerTests() => Services.ResetAll();

    /// <summary>
    /// The quest list is static and has to be emptied here, or the next test would start with this
    /// quest in it.
    /// </summary>
    public void Dispose()
    {
        QuestsData.CurrentQuestsState.Clear();
        Services.ResetAll();
    }

    [Fact]
    public void The_trailer_comes_after_the_dialog_and_goes_with_the_reward()
    {
        var truck = Enter(QuestStatusEnum.Available);
        WorldInfo.SetStatus(PlayerStatus.ROAD);
        // With true as second argument the trailer waits for MissionDialogClosed; with false,
        // further down, it comes with the start itself.
        Events.instance.Raise(new MissionStart(quest, true));
        Assert.False(truck.trailer.attached);
        Events.instance.Raise(new MissionDialogClosed(quest, true));
        Assert.True(truck.trailer.attached);
        Events.instance.Raise(new MissionFinish(quest, false));
        Assert.False(truck.trailer.attached);
        Events.instance.Raise(new MissionStart(quest, false));
        Assert.True(truck.trailer.attached);
        Events.instance.Raise(new MissionBreak(quest));
        Assert.False(truck.trailer.attached);
    }

    [Fact]
    public void A_quest_under_way_has_its_trailer_as_soon_as_the_server_says_road()
    {
        // The quest has started, but its trailer must wait until the status is ROAD.
        var truck = Enter(QuestStatusEnum.Started);
        Assert.False(truck.trailer.attached);
        WorldInfo.SetStatus(PlayerStatus.ROAD);
        Assert.True(truck.trailer.attached);

        // What hits the truck shakes the cargo behind it, once a second at most.
        Loop.Step();
        var handler = (CollisionHandlerVehicle)truck.CollisionHandler!;
        // Both hits come without a step between them, so they fall within the same second and only
        // the first counts. The value is 6 after one hit of 12.
        for (var i = 0; i < 2; i++) handler.TakeDamage(default, CollisionHandler.CollisionWeight.Heavy, 12);
        Assert.Equal(6, quest.Progress.AdditionalRewardsCargoDurability!.Value.Value);
    }

    private VehicleController Enter(QuestStatusEnum status) => TestRoad.Enter(prepare: () =>
    {
        // The quest goes with the player's own trailer, so the player must own one before the road
        // is entered.
        PlayerTrailerList.PacketRecived(new SM_TRAILERS_LIST_DATA { TrailerInfo = { new TrailerInfo { TrailerId = 6, TrailerLevel = 1 } } });
        quest = new QuestState(new QuestInfo { QuestId = CheeseToTheHotel, QuestStatus = status }, QuestTemplates.Instance.GetQuestTemplate(CheeseToTheHotel)!);
        QuestsData.CurrentQuestsState.Add(quest);
    });
}
