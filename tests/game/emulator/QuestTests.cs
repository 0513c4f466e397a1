/*
 * Drives quests through finish conditions, fail conditions and status actions that the tests write
 * into the template of quest 1001. The constructor enters the game and fetches that template; a
 * test may set fail conditions or actions on it directly, then calls Take, which sets the finish
 * conditions and starts the quest. Progress goes in as client packets, and the outcome is read
 * from the player's quest state or from the names of the packets that come back. The template
 * belongs to the shared QuestTemplates instance, so a change to it reaches the emulator as well.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Net;
using Haulvane.Protocol;

namespace Haulvane.Game.Tests.Emulator;

using Truck = Haulvane.Game.Emulator.Truck;

/// <summary>Quests with conditions that the present tables don't use.</summary>
public class QuestTests : EmulatorFixture
{
    private const int Id = 1001;
    private readonly QuestTemplate quest;

    public QuestTests()
    {
        EnterGame();
        quest = QuestTemplates.Instance.GetQuestTemplate(Id)!;
    }

    /// <summary>
    /// Looked up anew at each read, so it follows every status change. A quest missing from the
    /// player's list ends here in a null reference.
    /// </summary>
    private QuestStatusEnum Status => Player.questStateList.getQuestState(Id)!.status;

    /// <summary>
    /// The numbers are given once the new conditions are in place and before the quest starts,
    /// because a condition finds its quest variable by its number. A completed quest can be taken
    /// again, which lets one test play several sets of conditions.
    /// </summary>
    private void Take(params QuestConditions[] finish)
    {
        quest.quest_finish_conditions = [.. finish.Select(c => new QuestConditionsRoot { condition = c })];
        ConditionVariables.Number(quest);
        EmuServices.Quests.changeQuestStatus(Player, Id, QuestStatusEnum.Started, PersistentState.NEW);
    }

    private void Visit(params int[] points)
    {
        foreach (var point in points) Send(new CM_WAYPOINT_CHANGE(point, [Id]));
    }

    private static QuestConditionVisitConcreteWaypoint[] Tour(params int[] points) => [.. points.Select(p => new QuestConditionVisitConcreteWaypoint { waypoint_id = p })];

    [Fact]
    public void A_tour_in_any_order_needs_each_point_once()
    {
        Take(new QuestConditions { quest_condition_visit_waypoints_random_order = Tour(101, 102, 103) });
        // Five visits, but 103 and 101 come twice and 104 is not in the tour, so 102 is still
        // open.
        Visit(103, 103, 104, 101, 101);
        Assert.Equal(QuestStatusEnum.Started, Status);
        Visit(102);
        Assert.Equal(QuestStatusEnum.Completed, Status);
    }

    [Fact]
    public void A_tour_in_order_and_a_choice_of_points_end_at_theirs()
    {
        Take(new QuestConditions { quest_condition_visit_waypoints_strict_order = Tour(101, 102) });
        // The strange point 104 neither ends the tour nor sets it back: 102 alone is enough
        // afterwards.
        Visit(101, 104);
        Assert.Equal(QuestStatusEnum.Started, Status);
        Visit(102);
        Assert.Equal(QuestStatusEnum.Completed, Status);
        Take(new QuestConditions { quest_condition_visit_one_of_waypoints_weight = [new() { waypoint_id = 105 }, new() { waypoint_id = 106 }] });
        Visit(101);
        Assert.Equal(QuestStatusEnum.Started, Status);
        Visit(106);
        Assert.Equal(QuestStatusEnum.Completed, Status);
    }

    [Fact]
    public void A_failed_quest_can_be_taken_again_at_once()
    {
        // Set before Take, which leaves the fail conditions alone but numbers the template and
        // starts the quest with them.
        quest.quest_fail_conditions = [new() { condition = new() { quest_condition_timer_expire = new() { seconds_to_expire = 90 } } }];
        Take(new QuestConditions { quest_condition_passed_distance = new() { passed_distance = 500 } }, new QuestConditions { quest_condition_cargo_durability = new() { durability = 40 } });
        // Damage of 40 misses a required durability of 40, while 39 below meets it. The distance
        // of 500 is reached exactly, so the cargo alone keeps the quest open.
        Send(new CM_QUEST_CARGO_DAMAGE(Id, 40));
        Send(new CM_QUEST_DISTANCE(Id, 500));
        Assert.Equal(QuestStatusEnum.Started, Status);
        Assert.Equal(["SM_QUEST_CHANGE_STATE"], Names(new CM_QUEST_TIMER(Id, 90)));
        Assert.Equal(QuestStatusEnum.Failed, Status);
        Assert.Equal(["SM_QUEST_CHANGE_STATE"], Names(new CM_QUEST_START(Id)));
        Send(new CM_QUEST_CARGO_DAMAGE(Id, 39));
        Send(new CM_QUEST_DISTANCE(Id, 500));
        Assert.Equal(QuestStatusEnum.Completed, Status);
    }

    [Fact]
    public void Cargo_that_is_damaged_too_much_fails_a_quest_that_says_so()
    {
        quest.quest_fail_conditions = [new() { condition = new() { quest_condition_cargo_durability = new() { durability = 40 } } }];
        Take(new QuestConditions { quest_condition_passed_distance = new() { passed_distance = 500 } });
        Send(new CM_QUEST_CARGO_DAMAGE(Id, 39));
        Assert.Equal(QuestStatusEnum.Started, Status);
        // As a fail condition the same limit works the other way round: 39 is borne, 40 fails the
        // quest.
        Send(new CM_QUEST_CARGO_DAMAGE(Id, 40));
        Assert.Equal(QuestStatusEnum.Failed, Status);
    }

    [Fact]
    public void One_bad_quest_stops_no_other()
    {
        Take(new QuestConditions { quest_condition_passed_distance = new() { passed_distance = 1 } });
        // Spoilt after Take, which would have numbered it anew. The log line asserted at the end
        // proves that the bad number was really met.
        quest.quest_finish_conditions[0].condition!.quest_condition_passed_distance!.VarNumber = 9;
        // Without show conditions nothing holds this quest back, so the next waypoint packet has
        // to add it although quest 1001 goes wrong.
        var other = QuestTemplates.Instance.Templates.First(q => q.patch_id == 1 && !Player.questStateList.hasQuest(q.id));
        other.quest_show_conditions = [];
        Send(new CM_WAYPOINT_CHANGE(0));
        Assert.True(Player.questStateList.hasQuest(other.id));
        Assert.Contains(Log, line => line.Contains("Incorrect quest var number requested: 9"));
    }

    [Fact]
    public void A_status_can_change_trucks_and_worlds()
    {
        // Truck 10 must be owned before the first action switches to it, and that switch is listed
        // before the deletion of truck 1.
        Player.trucksStorage.add(10, Truck.New(Player, TruckTemplates.Instance.GetTruck(10)!));
        quest.quest_state_actions =
        [
            new() { state = QuestStatusEnum.Started, action = new() { action_change_truck = new() { truck_id = 10 } } },
            new() { state = QuestStatusEnum.Started, action = new() { action_truck_delete = new() { truck_id = 1 } } },
            new() { state = QuestStatusEnum.Started, action = new() { action_patch_change = new() { patch_id = 4 } } },
            new() { state = QuestStatusEnum.Rewarded, action = new() { action_truck_delete = new() { truck_id = 10 } } },
        ];
        Take(new QuestConditions { quest_condition_passed_distance = new() { passed_distance = 500 } });
        Assert.Equal("SM_PATCH_CHANGE", Names(new CM_PING())[^1]);
        // Truck 10 is still there because its deletion waits for Rewarded. The player's patch
        // stays 1: sending the packet does not yet move him.
        Assert.Equal((10, 10, 1), (Player.activeTruckId, Assert.Single(Player.trucksStorage.getList()).getId(), Player.activePatchId));
    }

    [Fact]
    public void Repeating_a_distance_quest_pays_by_its_rate_and_counts_one_delivery()
    {
        var random = QuestTemplates.Instance.Templates.First(q => q is { type: QuestType.RANDOM, patch_id: 1 });
        int Pay(float rate)
        {
            var before = Player.account.CurrencySoft;
            EmuServices.Quests.changeQuestStatus(Player, random.id, QuestStatusEnum.Completed, PersistentState.NEW);
            EmuServices.Quests.finishQuest(Player, random.id, false, rate);
            return Player.account.CurrencySoft - before;
        }
        Player.setExperience(PlayerLevelTemplates.Instance.MaxLevel!.experience);
        Player.setLevel(PlayerLevelTemplates.Instance.MaxLevel.level);
        // The plain pay is 70, so a rate of 1.5 gives 105; a rate that is no number or is negative
        // pays the plain 70.
        Assert.Equal([105, 70, 70], [Pay(1.5f), Pay(float.NaN), Pay(-3)]);
        Assert.Equal(1, RegionCampaign.Completed(PatcheType.Switzerland));
    }
}
