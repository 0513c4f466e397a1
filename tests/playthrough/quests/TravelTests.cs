/*
 * Plays journeys between places through the real game and its emulated server, and breaks each one
 * off at an awkward moment. A test starts the game, waits for the road, sets the player's money or
 * progress on the server's side, sets off, and then closes the map or quits and starts again. What
 * counts is where the truck or the navigation ends up afterwards.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Map;
using Haulvane.Game.Quests;
using Haulvane.Game.Tests;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Quests;

public sealed class TravelTests
{
    [Fact]
    public void A_paid_travel_takes_place_although_the_map_is_closed_before_the_answer()
    {
        using var driver = new InputDriver().StartGame();
        driver.WaitFor(() => !CanvasLoading.IsVisible && WorldInfo.Status.Value == PlayerStatus.ROAD, "the road", 90);
        var map = Objects.Find<UIMapController>()!;
        map.OpenPanelMap();
        var station = RecoveryPointsTemplates.Instance.Templates.Last(p => p.patch_id == 1);
        // Both currencies are filled up before the request, so that the travel cannot fail for
        // want of money.
        ServerEmulator.Player!.account.CurrencySoft = 10_000;
        ServerEmulator.Player.account.CurrencyHard = 100;
        map.AskForTravel(station, "");
        // Closed in the same frame as the request, with no step of the game between them.
        map.CloseAtGame();
        driver.WaitFor(() => Objects.Find<TruckSpawner>()!._vehicleChanger!.CurrentVehicle.Value is { Active: true } truck && Vector3.Distance(truck.Transform.Position, station.TruckPosition()) < 5, "the truck at the station");
    }

    [Fact]
    public void Whoever_quits_at_a_border_is_led_to_the_place_that_he_chose_beyond_it()
    {
        using var driver = new InputDriver().StartGame();
        Steps.WaitForRoad(driver);
        ServerEmulator.Player!.accountVars.setVarInteger(RegionCampaign.UnlockedKey, RegionCampaign.ReleasedWorlds);
        Steps.Place(driver, Steps.Point(106), 0);
        Objects.Find<QuestNavigation>()!.SetWorldPointTarget(GaragePointsTemplates.Instance.Templates.First(p => p.patch_id == 2));
        Objects.Find<QuestNavigation>()!.SetTrackingQuest(QuestsData.GetQuestState(1001));
        UIWorldPointController.CustomsTeleport(CustomsPointsTemplates.Instance.Templates.First(p => p.patch_id == 2));
        driver.Run(0.5f);

        driver.Quit().StartGame();
        Steps.WaitForRoad(driver);
        driver.WaitFor(() => Objects.Find<QuestNavigation>()!.PathWaypoints.Length > 2, "the way", 10);
        // The target must lie in world 2, no quest may be tracked any longer although 1001 was
        // before, and the mission panel must be hidden. A missing target gives null and fails too.
        Assert.Equal((2, null, false), (QuestNavigation.TargetHere?.patch_id, QuestsData.CurrentTrackingQuest, Objects.Find<PanelMissionStatus>(true)!.IsShown));
    }

    [Fact]
    public void Whoever_quits_while_the_curtain_falls_arrives_all_the_same()
    {
        using var driver = new InputDriver().StartGame();
        Steps.WaitForRoad(driver);
        ServerEmulator.Player!.account.CurrencyHard = 100;
        var station = RecoveryPointsTemplates.Instance.Templates.Last(p => p.patch_id == 1);
        Objects.Find<UIMapController>()!.AskForTravel(station, "");
        driver.WaitFor(() => UIBlackout.IsCurtainDown, "the curtain");
        driver.Quit().StartGame();
        Steps.WaitForRoad(driver);
        // Exactly 2 of the 100 set above must be gone after the restart, so payment and arrival
        // are checked together.
        Assert.Equal(98, ServerEmulator.Player!.account.CurrencyHard);
        Assert.InRange(Vector3.Distance(TestRoad.Truck.Transform.Position, station.TruckPosition()), 0, 5);
    }
}
