/*
 * Simulates a player over 30 days to check that prices, rewards and levels stay in balance. Each
 * day Start and EnterGame come first, then Shop and Drive alternate until 90 minutes are driven,
 * and the clock jumps to the next day. Drive picks a load, Use and Restore charge the road's
 * costs, and Pass moves the clock and claims online bonuses. Purchases and deliveries go through
 * client packets, and the results are read from the emulated player's account and storages.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Net;
using Haulvane.Game.Tests.Emulator;
using Haulvane.Protocol;
using Xunit.Abstractions;

namespace Haulvane.Game.Tests.Progression;

/// <summary>A player of 30 days, an hour and a half each, on the real tables and the emulated service. He starts the program anew every day.</summary>
public sealed class EconomyTests(ITestOutputHelper output) : EmulatorFixture
{
    private const int Days = 30, MinutesADay = 90;

    /// <summary>Metres a second with lights, bends and a look at the map; and seconds for each stop.</summary>
    private const float Speed = 13, Handling = 75;

    /// <summary>Kept for fuel, food and repairs.</summary>
    private const int Reserve = 250;

    /// <summary>
    /// Truck id to the total minutes driven when it was bought.
    /// </summary>
    private readonly Dictionary<int, int> boughtAt = [];
    /// <summary>
    /// Only today starts again each day; minutes, fuel, energy and condition run on through the
    /// month.
    /// </summary>
    private float fuel = 100, energy = 100, condition = 100, minutes, today;
    private int deliveries, earned, spentOnRoad;

    private static AccountDevice Account => Player.account;
    private static int World => Player.activePatchId;
    private static IEnumerable<TruckTemplate> Sold => TruckTemplates.Instance.Templates.Where(t => t.show_in_shop && t.type != TruckType.UNDER_DEVELOPMENT && t.price?.price_soft != null);

    [Fact]
    public void A_month_at_the_wheel_is_fair()
    {
        for (var day = 1; day <= Days; day++)
        {
            Start();
            EnterGame();
            (today, deliveries, earned, spentOnRoad) = (0, 0, 0, 0);
            Send(new CM_GET_DAILY_GIFT());
            // The gift is paid once a day, so a second request must not change the money.
            Assert.DoesNotContain("SM_CHANGE_SOFT", Names(new CM_GET_DAILY_GIFT()));
            // Checked before each drive, so the last one may end after the 90 minutes.
            while (today < MinutesADay)
            {
                Shop();
                Assert.True(Drive(), $"Day {day}: there is nothing to do in world {World}, at level {Player.level} with {Account.CurrencySoft}.");
            }
            // Integer division: with 1000 earned the limit is 333, and the road may cost at most
            // 332.
            Assert.True(spentOnRoad < earned / 3, $"Day {day}: the road eats {spentOnRoad} of {earned}.");
            output.WriteLine($"day {day,2}: level {Player.level,2}, {Account.CurrencySoft,6} money, {Account.CurrencyHard,4} gold, {deliveries,2} deliveries for {earned,5}, road {spentOnRoad,4}, world {World}, {Player.trucksStorage.getList().Count} trucks, trailers {Player.trailersStorage.getList().Count}");
            PlayerService.save(Player);
            DAOHelper.Finish();
            // The drives have already moved the clock by today's minutes. After 90 of them 22
            // hours and 31 minutes are added, so the next day starts a little over 24 hours after
            // this one.
            Clock.Pass(TimeSpan.FromHours(24) - TimeSpan.FromMinutes(today) + TimeSpan.FromMinutes(1));
        }
        var trucks = Sold.Count();
        Assert.Equal(trucks - 1, boughtAt.Count);
        // The first truck must come after 20 minutes at the earliest and within the first 90; the
        // last one between 1260 and 2250 minutes, or 21 to 37.5 hours of driving.
        Assert.InRange(boughtAt.Values.Min(), 20, MinutesADay);
        Assert.InRange(boughtAt.Values.Max(), 14 * MinutesADay, 25 * MinutesADay);
        Assert.Equal(PlayerLevelTemplates.Instance.MaxLevel!.level, Player.level);
        foreach (var (truck, minute) in boughtAt) output.WriteLine($"truck {truck,2} for {TruckTemplates.Instance.GetTruck(truck)!.price!.GetAmount(),6} after {minute / 60f:0.0} h of driving");
    }

    /// <summary>Gold buys money and things; nothing that is bought brings its own currency back.</summary>
    [Fact]
    public void No_purchase_pays_for_itself()
    {
        // Gold is refused as a reward whatever the price, so money cannot buy it either. Money is
        // refused only where the price is in money.
        foreach (var good in BankTemplates.Instance.Templates.SelectMany(b => b.bank_items).Where(i => i.price is { price_soft: not null } or { price_hard: not null }))
            Assert.DoesNotContain(good.bank_item_rewards, r => r.item?.item_hard != null || good.price!.price_soft != null && r.item?.item_soft != null);
    }

    /// <summary>The best paid load that is open, from its yard to its end. False: none is.</summary>
    private bool Drive()
    {
        var open = QuestTemplates.Instance.Templates.Where(q => q.patch_id == World && QuestsData.GetStatus(q.id) == QuestStatusEnum.Available).Select(Plan).ToList();
        if (open.Count == 0) return false;
        // A storyline load wins over all others, and the rest are ranked by money per second. 1300
        // metres that pay 350 take 100 + 75 seconds and score 2.
        var (quest, start, finish, metres) = open.MaxBy(o => o.Quest.is_storyline ? float.MaxValue : PayOf(o.Quest, o.Metres) / (o.Metres / Speed + Handling));
        // The road is taken as 1.4 times the table's distance, with a stop at each end: 1300
        // metres become 1820, and 140 + 150 = 290 seconds.
        var seconds = (metres * 1.4f) / Speed + Handling * 2;
        Use(seconds);
        Send(new CM_WAYPOINT_CHANGE(start, [quest.id]));
        Send(new CM_QUEST_START(quest.id));
        Send(new CM_WAYPOINT_CHANGE(finish, [quest.id]));
        Pass(seconds);
        // Read after Use and Pass, so that neither repairs nor online bonuses are mixed into what
        // the load pays.
        var before = Account.CurrencySoft;
        Send(new CM_QUEST_FINISH(quest.id, false, RateOf(quest, metres)));
        Assert.True(Account.CurrencySoft > before, $"{quest.title_alias} pays nothing.");
        earned += Account.CurrencySoft - before;
        deliveries++;
        before = Account.CurrencySoft;
        // Finishing the same load again must pay nothing.
        Send(new CM_QUEST_FINISH(quest.id, false, 1));
        Assert.Equal(before, Account.CurrencySoft);
        return true;
    }

    private static (QuestTemplate Quest, int Start, int Finish, float Metres) Plan(QuestTemplate quest)
    {
        // Takes the first possible start, and as finish the concrete waypoint or else the last of
        // the weighted ones. A quest without such conditions makes this throw.
        var start = quest.start_condition!.quest_start_condition_visit_one_of_waypoints![0].waypoint_id;
        var end = quest.quest_finish_conditions[0].condition!;
        var finish = end.quest_condition_visit_concrete_waypoint?.waypoint_id ?? end.quest_condition_visit_one_of_waypoints_weight![^1].waypoint_id;
        int Zone(int point) => QuestPointTemplates.Instance.GetWaypointTemplate(point)!.zone_id;
        return (quest, start, finish, DistancesBetweenZonesTemplates.Instance.GetDistance(Zone(start), Zone(finish), quest.patch_id));
    }

    /// <summary>
    /// With a reward distance of 1000 and a rate of 1, 5000 metres give 5; quests not paid by
    /// distance give 1. The same figure ranks the loads and is sent when one is finished.
    /// </summary>
    private static float RateOf(QuestTemplate quest, float metres) =>
        QuestRewardPolicy.UsesDistanceRewards(quest) ? metres * quest.distance_reward_rate / QuestTypeTemplates.Instance.GetQuestType(quest.type).reward_distance : 1;

    /// <summary>
    /// Counts only the first money reward. A load without one scores 0 and is chosen last, unless
    /// it is a storyline.
    /// </summary>
    private static float PayOf(QuestTemplate quest, float metres) => (QuestRewardPolicy.BaseRewards(quest).FirstOrDefault(r => r.reward?.item_soft != null)?.reward!.item_soft!.amount ?? 0) * RateOf(quest, metres);

    /// <summary>What the drive takes out of truck and driver; below a third he stops at a station.</summary>
    private void Use(float seconds)
    {
        // A drive of 290 seconds takes about 14.3 fuel and 10.2 energy. Condition loses 6 a drive
        // whatever its length: from 100 it stands at 34 after eleven drives and at 28 after the
        // twelfth, which calls for a repair.
        fuel -= seconds * 47 * 0.001f * 1.05f;
        energy -= seconds * 0.5f * 0.07f;
        condition -= 6;
        fuel = Restore(1, fuel);
        energy = Restore(2, energy);
        condition = Restore(3, condition);
    }

    private float Restore(int resource, float value)
    {
        if (value > 33) return value;
        // Each world needs a station for every resource, or First throws.
        var station = RecoveryPointsTemplates.Instance.Templates.First(p => p.patch_id == World && p.resource_id == resource);
        var before = Account.CurrencySoft;
        Send(new CM_RECOVERY_POINT_USE(station.id, 0, 0, (int)(100 - value)));
        // Taken from the account and not from a price, so a refused refill adds nothing.
        spentOnRoad += before - Account.CurrencySoft;
        // Without the money he rides to the truck stop for nothing.
        return 100;
    }

    private void Pass(float seconds)
    {
        // Adds whole minutes and then the rest: 290 seconds count as four times 1 and about 0.83.
        for (var left = seconds / 60; left > 0; left--)
        {
            today += MathF.Min(1, left);
            minutes += MathF.Min(1, left);
        }
        Clock.Pass(TimeSpan.FromSeconds(seconds));
        OnlineTimeService.changeOnlineTime(Player, (int)today, (int)minutes);
        // Picks the bonuses whose minute was reached during this drive: going from 12 to 16.8
        // minutes finds the one at 15. The windows of successive drives join, so none is claimed
        // twice.
        foreach (var bonus in DailyOnlineRewardTemplates.Instance.Templates.Where(b => b.time_minutes <= today && b.time_minutes > today - seconds / 60))
        {
            // One drive can pass several bonuses, so the day's online time is set to each one's
            // own minute for its claim. The next Pass sets it to the real value again.
            OnlineTimeService.changeOnlineTime(Player, bonus.time_minutes, (int)minutes);
            Send(new CM_GET_DAILY_ONLINE_REWARD(bonus.time_minutes));
        }
    }

    /// <summary>The next truck first, then what opens more work, then the way into the next world.</summary>
    private void Shop()
    {
        // Only the cheapest missing truck is considered. While its level or price is out of reach,
        // no dearer one is bought instead.
        var next = Sold.Where(t => !Player.trucksStorage.contains(t.id)).MinBy(t => t.price!.GetAmount());
        if (next != null && next.player_level_required <= Player.level && Affords(next.price, Reserve))
        {
            Send(new CM_TRUCK_BUY(next.id));
            Assert.True(Player.trucksStorage.contains(next.id));
            // The truck must be owned before the player can change to it.
            Send(new CM_TRUCK_CHANGE(next.id));
            boughtAt[next.id] = (int)minutes;
        }
        // The first truck comes before a second trailer.
        var reserve = boughtAt.Count > 0 ? Reserve : 1500;
        // Affords reads the account anew for every item, so several purchases in a row cannot go
        // below the reserve.
        foreach (var license in LicenseTemplates.Instance.GetLicenseByPatch((PatcheType)World))
            if (!Player.licenseStorage.contains(license.id) && license.player_level_required <= Player.level && Affords(license.price, reserve)) Send(new CM_LICENSE_BUY(license.id));
        foreach (var trailer in TrailerTemplates.Instance.Templates)
            if (!Player.trailersStorage.contains(trailer.id) && trailer.IsAvailable(trailer.GetMinLevel()) && Affords(trailer.GetLevel(trailer.GetMinLevel())!.price, reserve)) Send(new CM_TRAILER_BUY(trailer.id, trailer.GetMinLevel()));
        // Moves on by one world per visit and stops at 3.
        if (World < 3 && RegionCampaign.IsUnlocked((PatcheType)(World + 1))) Send(new CM_PATCH_CHANGE(World + 1));
    }

    /// <summary>
    /// The reserve must remain after paying: 1000 less a price of 800 leaves 200, which is under
    /// 250 and refused. A price in gold alone still needs the reserve in money, and without a price
    /// nothing is bought.
    /// </summary>
    private static bool Affords(Price? price, int reserve) => price != null && Balance.CanBuy(price) && Account.CurrencySoft - (price.price_soft?.amount ?? 0) >= reserve;
}
