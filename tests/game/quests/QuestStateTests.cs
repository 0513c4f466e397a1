/*
 * Checks the quest logic: which finish points remain, how rewards grow, what a restart keeps, how
 * random ends are drawn, which conditions the player lacks and when progress is reported. `Make`
 * builds a quest by hand from a template, packed variables and three points, while other tests
 * take templates from the tables. Much of the state is static, such as `QuestSavedData`, the truck
 * list and the profile, so a test sets what it needs before it calls the code it checks.
 */
using Google.Protobuf;
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Game.Tests.Emulator;
using Haulvane.Protocol;

namespace Haulvane.Game.Tests.Quests;

public class QuestStateTests : EmulatorFixture
{
    private static QuestConditionVisitConcreteWaypoint[] Tour(params int[] points) => [.. points.Select(p => new QuestConditionVisitConcreteWaypoint { waypoint_id = p })];

    /// <summary>
    /// Packs each variable into two bytes, high byte first, so 101 becomes 0, 101 and -5 becomes
    /// 255, 251. The template is numbered before the quest is built from it, and the three finish
    /// points are added last.
    /// </summary>
    private static QuestState Make(QuestType type, QuestStatusEnum status, QuestConditions finish, params short[] vars)
    {
        var template = new QuestTemplate { id = 1, type = type, quest_finish_conditions = [new() { condition = finish }] };
        ConditionVariables.Number(template);
        byte[] bytes = [.. vars.SelectMany(v => new[] { (byte)(v >> 8), (byte)v })];
        var quest = new QuestState(new QuestInfo { QuestId = 1, QuestStatus = status, QuestVars = ByteString.CopyFrom(bytes) }, template);
        quest.AddFinishPoint(QuestPointTemplates.Instance.GetWayPointsOnIds([101, 102, 103]));
        return quest;
    }

    /// <summary>
    /// Random order leaves every unvisited point, strict order just the next one. A started main
    /// quest with nothing left still leads to the point visited last, here 101 after 102 and 103. A
    /// completed one does so even while 103 is open, and without visits it leads to the first
    /// point. The values 0 and -5 match no point and leave all three.
    /// </summary>
    [Theory]
    [InlineData(QuestType.MAIN, QuestStatusEnum.Started, "any", "102 103", 101)]
    [InlineData(QuestType.MAIN, QuestStatusEnum.Started, "strict", "102", 101)]
    [InlineData(QuestType.MAIN, QuestStatusEnum.Started, "any", "101", 102, 103, 101)]
    [InlineData(QuestType.MAIN, QuestStatusEnum.Completed, "any", "102", 101, 102)]
    [InlineData(QuestType.MAIN, QuestStatusEnum.Completed, "any", "101")]
    [InlineData(QuestType.MAIN, QuestStatusEnum.Started, "any", "101 102 103", 0, -5)]
    [InlineData(QuestType.ADDITIONAL, QuestStatusEnum.Started, "any", "", 101, 102, 103)]
    public void It_leads_to_what_is_left_and_at_last_to_its_end(QuestType type, QuestStatusEnum status, string order, string left, params int[] visited)
    {
        var finish = order == "strict" ? new QuestConditions { quest_condition_visit_waypoints_strict_order = Tour(101, 102, 103) } : new QuestConditions { quest_condition_visit_waypoints_random_order = Tour(101, 102, 103) };
        var quest = Make(type, status, finish, [.. visited.Select(v => (short)v)]);
        Assert.Equal(left, string.Join(' ', quest.GetNotVisitFinishPoints()!.Select(p => p.id)));
    }

    [Fact]
    public void Rewards_grow_with_the_way_and_with_the_truck_and_the_table_stays()
    {
        PlayerTrucksList.PacketRecived(new SM_TRUCKS_LIST_DATA { ActiveTruckId = 9, TrucksList = { new TruckInfo { TemplateId = 9, Level = 1 } } });
        QuestRewardTemplate[] table = [new() { reward = new() { item_soft = new() { amount = 101 } } }, new() { reward = new() { item_player_experience = new() { experience_amount = 11 } } }, new() { reward = new() { item_hard = new() { amount = 2 } } }];
        // 101 × 1.5 = 151.5 becomes 152, and 30 % of that, 45.6, becomes 46. For experience 16.5
        // becomes 17 and 2.55 becomes 3. The hard amount stays 2, as neither the rate nor the
        // truck touches it.
        var paid = QuestState.RecalulateReward(table, 1.5f);
        // Rate 1.5, rounded up; then 30 % more money and 15 % more experience, rounded up again.
        Assert.Equal((152 + 46, 17 + 3, 2), (paid[0].reward!.item_soft!.amount, paid[1].reward!.item_player_experience!.experience_amount, paid[2].reward!.item_hard!.amount));
        // The call has to work on copies: writing into its input would raise the amounts again
        // with each call.
        Assert.Equal(101, table[0].reward!.item_soft!.amount);
    }

    [Fact]
    public void A_random_quest_under_way_keeps_what_it_was_started_with()
    {
        var template = QuestTemplates.Instance.GetQuestTemplate(1101)!;
        QuestInfo Info(QuestStatusEnum status) => new() { QuestId = template.id, QuestStatus = status };
        var taken = new QuestState(Info(QuestStatusEnum.Available), template);
        taken.AddFinishPoint(QuestPointTemplates.Instance.GetWayPointsOnIds([106, 104]));
        taken.SetQuestInfo(Info(QuestStatusEnum.Started));
        // The quest goes to disk while it is started. After `Start` the saved data has to be read
        // before the quest is built again, since nobody adds points this time and it must find
        // them there.
        QuestSavedData.BinSerialize();
        Start();
        QuestSavedData.Deserialize();
        var again = new QuestState(Info(QuestStatusEnum.Started), QuestTemplates.Instance.GetQuestTemplate(1101)!);
        Assert.Equal([106, 104], again.FinishPoints.Select(p => p.id));
        Assert.Equal((taken.CargoTemplate!.id, taken.TrailerTemplate!.id), (again.CargoTemplate!.id, again.TrailerTemplate!.id));
        Assert.Empty(new QuestState(Info(QuestStatusEnum.Available), QuestTemplates.Instance.GetQuestTemplate(1101)!).FinishPoints);

        // Unreadable data must not throw: nothing is loaded, and exactly one file with the damaged
        // suffix is left in the folder.
        File.WriteAllText(Folder + "/Quests/QuestStateData.bin", "damaged");
        QuestSavedData.Deserialize();
        Assert.Empty(QuestSavedData.Templates);
        Assert.Single(Directory.GetFiles(Folder + "/Quests", "QuestStateData.bin.damaged-*"));
    }

    [Fact]
    public void Each_point_is_drawn_as_often_as_its_weight_says()
    {
        var next = 0;
        // The counter replaces chance: over a weight sum of 10 it runs through 0 to 9 ten times in
        // 100 draws, so a weight of 5 gives 50 each. Entry 6 has no weight set and is not drawn;
        // alone it yields -1.
        var collection = new QuestCollection(sum => next++ % sum);
        QuestConditionVisitOneWaypointsWeight[] entries = [new() { waypoint_id = 6 }, new() { waypoint_id = 7, weight = 5 }, new() { waypoint_id = 8, weight = 5 }];
        Assert.Equal([(7, 50), (8, 50)], Enumerable.Range(0, 100).Select(_ => collection.GetRandomPointOnWeight(entries)).CountBy(id => id).Select(c => (c.Key, c.Value)));
        Assert.Equal(-1, collection.GetRandomPointOnWeight(entries[..1]));
    }

    [Fact]
    public void Ends_that_others_use_are_avoided_as_long_as_there_is_a_choice()
    {
        // Zero in place of chance picks the first candidate left, so the expected ids show which
        // ones were ruled out.
        var collection = new QuestCollection(_ => 0);
        List<int>? Choose(QuestConditions finish, params int[] taken) =>
            collection.GetFinishPoints(new() { quest_finish_conditions = [new() { condition = finish }] }, [.. taken])?.ConvertAll(p => p.id);
        QuestConditions one = new() { quest_condition_visit_one_of_waypoints_weight = [new() { waypoint_id = 101, weight = 10 }, new() { waypoint_id = 102, weight = 10 }] };
        QuestConditions fixedPoint = new() { quest_condition_visit_concrete_waypoint = new() { waypoint_id = 103 } };
        Assert.Equal([101], Choose(one));
        Assert.Equal([102], Choose(one, 101));
        Assert.Null(Choose(one, 101, 102));
        Assert.Null(Choose(fixedPoint, 103));
        // A tour drops just the taken stop and keeps the order of the others, where a single end
        // that is taken gives null.
        Assert.Equal([101, 103], Choose(new() { quest_condition_visit_waypoints_strict_order = Tour(101, 102, 103) }, 102));
    }

    [Fact]
    public void What_the_player_lacks_comes_in_its_order()
    {
        EnterGame();
        QuestConditions conditions = new()
        {
            quest_condition_license = new() { license_id = 4 }, quest_condition_player_level = new() { min_level = 3, max_level = 99 }, quest_condition_passed_distance = new() { passed_distance = 1 },
            quest_condition_patch = new() { patches = [1] },
        };
        // Level comes before licence although the initializer names them the other way round, so
        // the order is the checker's own. Distance and patch are not reported as lacking.
        Assert.Equal([conditions.quest_condition_player_level, conditions.quest_condition_license], ConditionChecker.Check(conditions));
        Assert.True(ConditionChecker.CheckBool((QuestConditions?)null));
        var fired = 0;
        using var watch = R3.ObservableSubscribeExtensions.Subscribe(ConditionChecker.ConditionUpdate, _ => fired++);
        ConditionChecker.ObserveConditionsUpdate();
        ConditionChecker.ObserveConditionsUpdate();
        Profile.Level.Value++;
        Assert.Equal(3, fired);
    }

    [Fact]
    public void Progress_is_reported_in_larger_steps_and_at_its_limit()
    {
        var template = new QuestTemplate { id = 5, type = QuestType.MAIN, quest_additional_rewards_conditions = [new() { condition = new() { quest_condition_timer_expire = new() { seconds_to_expire = 25 } } }] };
        ConditionVariables.Number(template);
        var quest = new QuestState(new QuestInfo { QuestId = 5, QuestStatus = QuestStatusEnum.Started }, template);
        var timer = new SceneObject("Timer").Add<QuestUpdaterTimer>();
        string[] expected = ["11", "22", "25"];
        // Ticks of one second report at 11 and 22, then at the limit of 25, although only 3
        // seconds have passed since. The remaining 15 of the 40 ticks report nothing.
        Assert.Equal(expected, Reports());
        // Given up and taken anew, it is told from the beginning.
        quest.Progress.AdditionalRewardsTimerExpire!.Value = 0;
        Assert.Equal(expected, Reports());

        List<string> Reports() => [.. Enumerable.Range(0, 40).SelectMany(_ => timer.Tick([quest], 1)).Select(p => System.Text.RegularExpressions.Regex.Match(p.ToString()!, "\"timeInSeconds\": (\\d+)").Groups[1].Value)];
    }
}
