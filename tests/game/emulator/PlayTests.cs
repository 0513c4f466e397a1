/*
 * Plays the offline game through its messages and checks both sides of it: the emulator's Player,
 * which holds the truth, and the client's data such as Balance, QuestsData and PlayerTrucksList,
 * which follows from the answers. The constructor enters the game, so each test starts with a
 * fresh player on 400 money and 100 gold. Some tests change the emulator's objects directly to
 * reach a state quickly; the client learns of that only when a message carries it.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Net;
using Haulvane.Protocol;

namespace Haulvane.Game.Tests.Emulator;

/// <summary>The game played message by message, with the exact order of the answers.</summary>
public class PlayTests : EmulatorFixture
{
    public PlayTests()
    {
        EnterGame();
        // Set on the emulator alone; the client's balance shows it with the next change of gold.
        Player.account.CurrencyHard = 100;
    }

    private static AccountDevice Account => Player.account;

    /// <summary>Takes, drives and pays a delivery that ends at one point.</summary>
    private List<string> Deliver(QuestTemplate quest)
    {
        // Uses only the first starting point and the first finish condition, so a quest of another
        // kind fails here with a null reference.
        var start = quest.start_condition!.quest_start_condition_visit_one_of_waypoints![0].waypoint_id;
        Send(new CM_WAYPOINT_CHANGE(start, [quest.id]));
        Send(new CM_QUEST_START(quest.id));
        // Leaves the starting point before arriving at the finish.
        Send(new CM_WAYPOINT_CHANGE(0));
        Send(new CM_WAYPOINT_CHANGE(quest.quest_finish_conditions[0].condition!.quest_condition_visit_concrete_waypoint!.waypoint_id, [quest.id]));
        // The arrival has completed the quest, so these are the answers to the payment alone.
        return Names(new CM_QUEST_FINISH(quest.id, false, 1));
    }

    [Fact]
    public void A_delivery_is_taken_driven_and_paid_once()
    {
        const int quest = 1001, start = 101, finish = 109;
        string[] change = ["SM_QUEST_CHANGE_STATE"];
        string State() => QuestsData.GetStatus(quest).ToString();

        // The player isn't at the starting point yet, so the same message that works three steps
        // later is refused.
        Assert.Contains("\"CANT_START_QUEST_CONDITION_FAILED\"", Assert.Single(Send(new CM_QUEST_START(quest))));
        Assert.Empty(Send(new CM_WAYPOINT_CHANGE(start, [quest])));
        Assert.Equal(change, Names(new CM_QUEST_ROUTE_START(quest)));
        Assert.Equal(change, Names(new CM_QUEST_START(quest)));
        Assert.Equal("Started", State());
        // Starting it again is ignored without an answer, while finishing too early, next, is
        // answered with an error.
        Assert.Empty(Send(new CM_QUEST_START(quest)));
        Assert.Contains("\"CANT_REWARD_QUEST_WRONG_STATE\"", Assert.Single(Send(new CM_QUEST_FINISH(quest, false, 1))));
        Assert.Equal(change, Names(new CM_WAYPOINT_CHANGE(finish, [quest])));
        Assert.Equal("Completed", State());

        // The quest is rewarded, the one that follows it shows up, then the money, the experience and the gold come.
        Assert.Equal(["SM_QUEST_CHANGE_STATE", "SM_QUEST_CHANGE_STATE", "SM_CHANGE_SOFT", "SM_PLAYER_CHANGE_EXPERIENCE", "SM_CHANGE_HARD"], Names(new CM_QUEST_FINISH(quest, false, 1)));
        // The delivery gives 200 money on top of 400, 2 gold on top of 100, and 25 experience.
        Assert.Equal((600, 102, 25), (Balance.Soft.Value, Balance.Hard.Value, Profile.Experience.Value));
        Assert.Equal(QuestStatusEnum.Available, QuestsData.GetStatus(1002));
        Assert.Contains("\"CANT_REWARD_QUEST_WRONG_STATE\"", Assert.Single(Send(new CM_QUEST_FINISH(quest, false, 1))));
    }

    [Fact]
    public void A_truck_costs_exactly_its_price()
    {
        const int truck = 10, price = 1800;
        Account.CurrencySoft = price - 1;
        Assert.Contains("\"NOT_ENOUGH_MONEY\"", Assert.Single(Send(new CM_TRUCK_BUY(truck))));
        // A refusal takes nothing: the 1799 are still there and so is the single truck.
        Assert.Equal((price - 1, 1), (Account.CurrencySoft, Player.trucksStorage.getList().Count));

        Account.CurrencySoft = price;
        Assert.Equal(["SM_CHANGE_SOFT", "SM_TRUCK_ADD", "SM_SYSTEM_MESSAGE"], Names(new CM_TRUCK_BUY(truck)));
        // Having exactly the price is enough, and nothing is left over.
        Assert.Equal(0, Balance.Soft.Value);
        // A bought truck needn't start at the bottom: this one arrives at level 2 with 80
        // experience.
        Assert.Equal((2, 80), (PlayerTrucksList.GetTruck(truck)!.Level.Value, PlayerTrucksList.GetTruck(truck)!.Experience.Value));
        Assert.Contains("\"GARAGE_ALREADY_HAS_THIS_TRUCK\"", Assert.Single(Send(new CM_TRUCK_BUY(truck))));
        Assert.Equal(["SM_SYSTEM_MESSAGE", "SM_TRUCK_CHANGE"], Names(new CM_TRUCK_CHANGE(truck)));
        Assert.Equal(truck, PlayerTrucksList.ActiveTruckId);
    }

    [Fact]
    public void An_upgrade_replaces_the_one_before_when_its_time_has_come_or_is_paid_for()
    {
        const int first = 111, second = 112, third = 113;
        Account.CurrencySoft = 10000;
        var truck = Player.trucksStorage.get(1)!;
        // Read from the client's copy of the truck, whereas the variable above is the emulator's;
        // the two are compared near the end.
        float Power() => PlayerTrucksList.GetTruck(1)!.GetStatContainer().GetStatValue(StatEnum.max_power);
        var plain = Power();

        Assert.Contains("CANT_INSTALL_IMPROVEMENT_LOW_TRUCK_LEVEL", Assert.Single(Send(new CM_IMPROVEMENT_BUY(third))));
        Assert.Equal(["SM_CHANGE_SOFT", "SM_TRUCK_CHANGE_EXPERIENCE", "SM_IMPROVEMENT_ADD"], Names(new CM_IMPROVEMENT_BUY(first)));
        Assert.Equal(plain + 14, Power());
        // Brings the truck to exactly 180 experience, after which the third upgrade, refused above
        // for the low level, can be bought.
        truck.increaseExperience(180 - truck.experience);
        Send(new CM_IMPROVEMENT_BUY(second));
        // The second has taken the place of the first, not joined it.
        Assert.Equal([second], PlayerTrucksList.GetTruck(1)!.Improvements.Keys);

        Send(new CM_IMPROVEMENT_BUY(third));
        // The third is bought but still waiting, so the second's 28 stays in force until the timer
        // ends.
        Assert.Equal(plain + 28, Power());
        Assert.Contains("THIS_IMPROVEMENT_ALREADY_INSTALLED", Assert.Single(Send(new CM_IMPROVEMENT_BUY(third))));

        // Of 20 minutes a moment less is left: 3 whole units of 5 for 1 gold each.
        Clock.Pass(TimeSpan.FromMilliseconds(1));
        Assert.Equal(["SM_CHANGE_HARD", "SM_IMPROVEMENT_UPDATE", "SM_IMPROVEMENT_DELETE"], Names(new CM_IMPROVEMENT_SKIP_TIMER(1, third)));
        Assert.Equal(97, Balance.Hard.Value);
        // Only now does the third count, and its 42 replaces the 28 instead of adding to it.
        Assert.Equal(plain + 42, Power());
        Assert.Equal(truck.GetStatContainer().GetStatValue(StatEnum.max_power), Power());
        // With no timer left to skip, nothing is answered and no gold is asked for.
        Assert.Empty(Send(new CM_IMPROVEMENT_SKIP_TIMER(1, third)));
    }

    [Fact]
    public void Ten_deliveries_open_the_next_world()
    {
        // The requirement compared below is a localised text, so the texts are loaded first.
        Localization.instance.Init(ModelManager.DeployPath);
        var opened = 0;
        RegionCampaign.Changed += () => opened++;
        // Trailers, licences and the highest level are handed out, so that the number of
        // deliveries is what keeps the next world shut.
        foreach (var id in TrailerTemplates.Instance.Templates.Select(t => t.id).Where(id => !Player.trailersStorage.contains(id)))
            Player.trailersStorage.add(id, Trailer.New(Player, TrailerTemplates.Instance.GetTrailer(id)!));
        foreach (var license in LicenseTemplates.Instance.Templates.Where(l => !Player.licenseStorage.contains(l.id))) Player.licenseStorage.add(license.id, new(license, PersistentState.NEW));
        Player.setExperience(PlayerLevelTemplates.Instance.MaxLevel!.experience);
        Player.setLevel(PlayerLevelTemplates.Instance.MaxLevel.level);
        Send(new CM_PING());

        for (var done = 0; done < RegionCampaign.MissionsRequired; done++)
        {
            // Checked before each delivery, with 0 to 9 done: world 2 stays locked and travel to
            // it is refused right up to the tenth.
            Assert.Equal([1, 4], RegionCampaign.UnlockedIds);
            Assert.EndsWith($": Completed {done} of 10", RegionCampaign.Requirement(PatcheType.France));
            Assert.Contains("CONDITION_FAILED", Assert.Single(Send(new CM_PATCH_CHANGE(2))));
            // Takes whichever main quest is open at the moment; a quest without a state gives null
            // and is passed over. First throws if the campaign ever runs out of open ones.
            var next = QuestTemplates.Instance.Templates.First(q => q.type == QuestType.MAIN && Player.questStateList.getQuestState(q.id)?.status == QuestStatusEnum.Available);
            Assert.Contains("SM_CHANGE_SOFT", Deliver(next));
        }
        // One notice for each delivery, not only for the one that opens the world.
        Assert.Equal(10, opened);
        Assert.Equal([1, 2, 4], RegionCampaign.UnlockedIds);

        var travel = Names(new CM_CUSTOMS_TELEPORT(2));
        Assert.Equal("SM_PATCH_CHANGE", travel[^1]);
        Assert.Equal(2, Player.activePatchId);
        Assert.Equal("SM_PATCH_CHANGE", Names(new CM_PATCH_CHANGE(2))[0]);
        // Arriving also brings in the quests of the new world.
        Assert.Contains(Player.questStateList.getQuestStates().Keys, id => QuestTemplates.Instance.GetQuestTemplate(id)!.patch_id == 2);
    }

    [Fact]
    public void A_quest_pays_its_extra_reward_only_in_time()
    {
        var quest = QuestTemplates.Instance.GetQuestTemplate(1003)!;
        var limit = quest.quest_additional_rewards_conditions[0].condition!.quest_condition_timer_expire!.seconds_to_expire;
        // Forces the quest back to started, so the same one can be paid twice, and measures the
        // pay as the difference in money. The timer is reported before the arrival, and the finish
        // is called directly.
        int Paid(int seconds)
        {
            EmuServices.Quests.changeQuestStatus(Player, quest.id, QuestStatusEnum.Started, PersistentState.NEW);
            Send(new CM_QUEST_TIMER(quest.id, seconds));
            Send(new CM_WAYPOINT_CHANGE(102, [quest.id]));
            var before = Account.CurrencySoft;
            EmuServices.Quests.finishQuest(Player, quest.id, false, 1);
            return Account.CurrencySoft - before;
        }
        Assert.Equal(370 + 92, Paid(limit - 1));
        // The limit itself is already too late: the pay must stay under the 462 that one second
        // less brought.
        Assert.InRange(Paid(limit), 370, 370 + 91);
    }

    /// <summary>Each truck adds a bonus of its own.</summary>
    [Fact]
    public void A_round_pays_exactly_what_the_windows_say()
    {
        // The order matters below: the first entry is the money, the second the experience.
        var rewards = QuestRewardPolicy.BaseRewards(QuestTemplates.Instance.GetQuestTemplate(1101)!);
        var (said, paid) = (new List<(int, int)>(), new List<(int, int)>());
        foreach (var truck in TruckTemplates.Instance.Templates.Where(t => t.type != TruckType.UNDER_DEVELOPMENT))
        {
            if (!Player.trucksStorage.contains(truck.id)) Player.trucksStorage.add(truck.id, Game.Emulator.Truck.New(Player, truck));
            // Both sides depend on the truck in use, so the change goes through a message and is
            // confirmed on the client before anything is compared.
            Send(new CM_TRUCK_CHANGE(truck.id));
            Assert.Equal(truck.id, PlayerTrucksList.ActiveTruckId);
            // The odd step gives rates such as 1.37 and 1.74, whose products seldom come out
            // whole, so a difference in rounding between window and payment would show.
            for (var rate = 1f; rate < 30; rate += 0.37f)
            {
                var shown = Game.Quests.QuestState.RecalulateReward(rewards, rate);
                said.Add((Game.Quests.QuestState.GetItemRewardSoft(shown)!.item_soft!.amount, Game.Quests.QuestState.GetItemRewardExp(shown)!.item_player_experience!.experience_amount));
                // Emptied for each rate, so what the player holds afterwards is exactly what was
                // paid.
                Account.CurrencySoft = 0;
                Player.setExperience(0);
                // The money comes first: a new level brings some too.
                rewards[0].reward!.Reward(Player, rate);
                var soft = Account.CurrencySoft;
                rewards[1].reward!.Reward(Player, rate);
                paid.Add((soft, Player.experience));
            }
        }
        Assert.Equal(said, paid);
    }

    [Fact]
    public void Levels_and_rates_round_up_as_designed()
    {
        // As a float 1.1 is slightly more than 1.1, so a plain rounding up of the exact product
        // would give 12; the result has to be 11.
        Assert.Equal(11, Money.Scale(10, 1.1f));
        // A product too large for an int stops at the largest value instead of wrapping round.
        Assert.Equal(int.MaxValue, Money.Scale(int.MaxValue, 2));
        // The upper limit of the stat is raised before the bonus is set.
        StatsTemplates.Instance.Templates.First(t => t.id == StatEnum.Quest_Soft_Rate_Percent).stat_max = 10;
        Player.statContainer.SetStatValue(StatEnum.Quest_Soft_Rate_Percent, 0.25f);
        new QuestItemSoftDecorator { itemSoft = new() { amount = 100 }, amount = 100 }.Reward(Player, 1.5f);
        // The rate and the truck-independent bonus multiply: 100 × 1.5 × 1.25 is 187.5, rounded up
        // to 188, on top of the first 400.
        Assert.Equal(400 + 188, Account.CurrencySoft);

        // Three levels at once: one message, and only what the last one gives.
        Account.CurrencySoft = 0;
        EmuServices.Experience.addExperience(Player, 250);
        Assert.Equal((4, 160), (Player.level, Account.CurrencySoft));
    }
}
