/*
 * Drives trucks through the emulator's packets and checks wear and repair, experience, deliveries
 * that depend on rank, and improvements that take time to install. Each test starts with a player
 * in the game who owns truck 1. Templates are adjusted before the packet that depends on them.
 * Send and Names return the answers, among them those still waiting from direct calls on the
 * player's objects, and the state is then read from the truck itself.
 */
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Net;
using Haulvane.Protocol;
using TruckImprovement = Haulvane.Game.Emulator.TruckImprovement;

namespace Haulvane.Game.Tests.Emulator;

using Truck = Haulvane.Game.Emulator.Truck;

public class TruckTests : EmulatorFixture
{
    /// <summary>
    /// xUnit builds a new instance for each test, so each one enters the game anew.
    /// </summary>
    public TruckTests() => EnterGame();

    [Fact]
    public void A_worn_out_truck_is_repaired_by_time_or_money()
    {
        ConfigGameserver.Instance.Templates.First(t => t.key == "truck.maintenance.enabled").value = "true";
        var template = TruckTemplates.Instance.GetTruck(1)!;
        (template.maintenance_min_time_unit, template.maintenance_min_time_unit_price) = (7, Price.Hard(2));
        template.truck_stats = [.. template.truck_stats.Where(s => s.stat != 33), new() { stat = 33, stat_bonus = 60 }];
        var truck = Player.trucksStorage.get(1)!;
        // The container was filled before the template changed, so it has to be calculated again.
        truck.GetStatContainer().CalculateStats();
        Player.trucksStorage.add(10, Truck.New(Player, TruckTemplates.Instance.GetTruck(10)!));
        // Truck 1 must not be the active one, or the refused change back to it below would prove
        // nothing.
        Player.setActiveTruckId(10);
        Player.account.CurrencyHard = 15;
        // Fetches the packets still waiting from the steps above, so that the answers below belong
        // to their own requests.
        Send(new CM_PING());

        // 101 lies outside the range and has no effect. 40 is accepted without an answer too, and
        // only reaching 0 brings a truck update.
        Assert.Empty(Send(new CM_TRUCK_INTEGRITY_CONSUME(1, 101)));
        Assert.Empty(Send(new CM_TRUCK_INTEGRITY_CONSUME(1, 40)));
        Assert.Equal(40, truck.integrity);
        Assert.Equal(["SM_TRUCK_UPDATE"], Names(new CM_TRUCK_INTEGRITY_CONSUME(1, 0)));
        Assert.Contains("CANT_CHANGE_TRUCK_LOW_INTEGRITY", Assert.Single(Send(new CM_TRUCK_CHANGE(1))));
        // An hour, or a little less: eight units.
        Assert.Contains("NOT_ENOUGH_MONEY", Assert.Single(Send(new CM_TRUCK_INTEGRITY_RESTORE(1))));
        // Sixty minutes hold eight whole units of seven. At 2 each they cost 16, which is why 15
        // was refused.
        Player.account.CurrencyHard = 16;
        Assert.Equal(["SM_CHANGE_HARD", "SM_TRUCK_UPDATE"], Names(new CM_TRUCK_INTEGRITY_RESTORE(1)));
        Assert.Equal((100, 0, 0), (truck.integrity, truck.maintenanceEndTime, Player.account.CurrencyHard));

        // The end of this repair passed a millisecond ago. The constructor already yields a whole
        // truck and clears the end time.
        var rested = new Truck(Player, template, PersistentState.UPDATED, 0, 0, EmuUtil.CurrentTimeMillis() - 1);
        Assert.Equal((100, 0), (rested.integrity, rested.maintenanceEndTime));
    }

    [Fact]
    public void Experience_jumps_to_the_reached_level_and_stops_at_the_trucks_own_top()
    {
        var truck = Player.trucksStorage.get(1)!;
        truck.increaseExperience(180);
        // 180 points lead straight to level 3 with a single level packet. The ping has no part in
        // it beyond collecting what waits.
        Assert.Equal(["SM_TRUCK_CHANGE_EXPERIENCE", "SM_PLAYER_CHANGE_EXPERIENCE", "SM_TRUCK_CHANGE_LEVEL"], Names(new CM_PING()));
        Assert.Equal((3, 25), (truck.level, Player.experience));
        // Taking away more than there is stops at level 1 with nothing left. The player's own 25
        // points are not touched.
        truck.decreaseExperience(int.MaxValue);
        Assert.Equal((1, 0, 25), (truck.level, truck.experience, Player.experience));
        // With max_level 2 the truck stays at level 1. Its experience fills up to int.MaxValue,
        // and the further 100 must not overflow it.
        truck.getTemplate().max_level = 2;
        truck.increaseExperience(int.MaxValue);
        truck.increaseExperience(100);
        Assert.Equal((1, int.MaxValue), (truck.level, truck.experience));
    }

    [Fact]
    public void A_delivery_opens_with_the_rank_that_it_asks_for()
    {
        const int delivery = 1013;
        // Owning the trailer is not enough: the delivery stays Visible until the truck has gained
        // its 80 points, and then opens without any other request.
        Player.trailersStorage.add(5, Trailer.New(Player, TrailerTemplates.Instance.GetTrailer(5)!));
        Assert.Equal(QuestStatusEnum.Visible, Player.questStateList.getQuestState(delivery)!.status);
        Player.trucksStorage.get(1)!.increaseExperience(80);
        Assert.Equal(QuestStatusEnum.Available, Player.questStateList.getQuestState(delivery)!.status);
    }

    [Fact]
    public void An_upgrade_that_ends_while_the_player_plays_makes_room_for_the_next()
    {
        Player.account.CurrencySoft = 100_000;
        var truck = Player.trucksStorage.get(1)!;
        truck.increaseExperience(500);
        TruckImprovementTemplates.Instance.GetImprovement(112)!.install_delay_min = 20;
        Send(new CM_IMPROVEMENT_BUY(111));
        Send(new CM_IMPROVEMENT_BUY(112));
        // 112 is still being installed, so 113 is turned away; 111 was in place at once.
        Assert.Contains("WRONG_REQUEST", Assert.Single(Send(new CM_IMPROVEMENT_BUY(113))));
        // Server and client know at once that the installation is over.
        IStatContainer[] Sides() => [truck.GetStatContainer(), PlayerTrucksList.GetTruck(1)!.GetStatContainer()];
        var stat = StatEnumExtension.GetByStatId(TruckImprovementTemplates.Instance.GetImprovement(112)!.stats!.stat_list[0].stat);
        // Values while 112 is being installed, the server's first and the client's second. Each
        // side is later compared with its own.
        var during = Array.ConvertAll(Sides(), s => s.GetStatValue(stat));
        var detail = TruckImprovementTemplates.Instance.GetImprovement(112)!.target_detail_id;
        Assert.Equal(111, truck.improvements.GetCurrentImprovementForDetail(detail)!.getId());
        // No request is sent between this leap and the checks, so both sides must notice the end
        // from the clock.
        Clock.Pass(TimeSpan.FromMinutes(21));
        Assert.Equal(112, truck.improvements.GetCurrentImprovementForDetail(detail)!.getId());
        Assert.All(Sides().Zip(during), side => Assert.NotEqual(side.Second, side.First.GetStatValue(stat)));
        // Buying 113 also removes 111, which the finished 112 has replaced. 112 stays because it
        // counts until 113 is ready.
        Assert.Equal(["SM_IMPROVEMENT_DELETE", "SM_CHANGE_SOFT", "SM_TRUCK_CHANGE_EXPERIENCE", "SM_IMPROVEMENT_ADD"], Names(new CM_IMPROVEMENT_BUY(113)));
        Assert.Equal([112, 113], truck.improvements.getList().Select(i => i.getId()));
    }

    [Fact]
    public void An_upgrade_finished_meanwhile_counts_after_a_restart_and_the_next_one_takes_no_longer_than_it_should()
    {
        var truck = Player.trucksStorage.get(1)!;
        truck.increaseExperience(500);
        TruckImprovement Make(int id, long time) => new(TruckImprovementTemplates.Instance.GetImprovement(id)!, PersistentState.NEW, time);
        // An install time of 0 means finished, 1000 is long past, and long.MaxValue is an end that
        // would never come.
        truck.improvements = new(truck, new() { [111] = Make(111, 0), [112] = Make(112, 1000), [113] = Make(113, long.MaxValue), [121] = Make(121, 0) });
        PlayerService.save(Player);
        Start();
        EnterGame();
        var loaded = Player.trucksStorage.get(1)!;
        var inTwentyMinutes = EmuUtil.CurrentTimeMillis() + 20 * EmuUtil.Minute;
        // 111 is gone because 112 has replaced it, and 121 belongs to another detail and stays.
        // The endless wait of 113 is cut to twenty minutes from now, exactly, since the clock
        // stands still.
        Assert.Equal([(112, 0), (113, inTwentyMinutes), (121, 0)], loaded.improvements.getList().Select(i => (i.getId(), i.getInstallTime())));
        // Subtracting the template's own power leaves what the improvements add; 113 is not
        // finished yet.
        Assert.Equal(28, loaded.GetStatContainer().GetStatValue(StatEnum.max_power) - loaded.getTemplate().GetStatContainer().GetStatValue(StatEnum.max_power));
    }
}
