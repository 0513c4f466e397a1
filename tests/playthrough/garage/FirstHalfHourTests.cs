/*
 * Plays a single long session: a first delivery, a trip to the garage and back, the purchase of a
 * second garage and the travel there, a drive in France, and a restart that must bring back money,
 * world and place. The order is fixed, since each step starts with the truck and the balance that
 * the one before left. Most actions are clicks, but level, money and the unlocked world are
 * written straight into the game's shared state, which the checks also read.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Garage;
using Haulvane.Game.Map;
using Haulvane.Game.Tests;
using Haulvane.Game.UI;
using Haulvane.Playthrough.Driver;
using Haulvane.Playthrough.Quests;

namespace Haulvane.Playthrough.Garage;

using static Steps;

/// <summary>A new player's whole first half hour in one go; only the long roads are left out.</summary>
public sealed class FirstHalfHourTests
{
    private readonly InputDriver driver = new();

    [Fact]
    public void A_newcomer_delivers_buys_a_garage_sees_another_world_and_finds_all_as_he_left_it()
    {
        // The class has no Dispose of its own, so this closes the driver at the end of the test,
        // even when a check fails.
        using var ending = driver;
        driver.StartGame(inGarage: true, isNewcomer: true);
        InGarage("half hour 1 the garage");
        FirstDelivery();
        ToGarageAndBack();
        SecondGarage();
        OtherWorld();

        // Read before the game quits, to be compared with what the second start loads.
        var (money, gold, place) = (Balance.Soft.Value, Balance.Hard.Value, TestRoad.Truck.Transform.Position);
        driver.Quit().StartGame(inGarage: true);
        InGarage("half hour 9 the next day");
        Assert.Equal((money, gold, PatcheType.France, true), (Balance.Soft.Value, Balance.Hard.Value, WorldInfo.CurrentPatch, PlayerGarage.HasGarage(GaragePointsTemplates.Instance.GetTemplate(2)!)));
        Start(PatcheType.France);
        driver.Picture("half hour 10 where it was left");
        Assert.True(Vector3.Distance(place, TestRoad.Truck.Transform.Position) < 2);
    }

    private void InGarage(string picture)
    {
        GarageSteps.WaitForGarage(driver);
        driver.Picture(picture);
    }

    private void Start(PatcheType world)
    {
        GarageSteps.DriveOff(driver, world);
        driver.Run(2);
    }

    private void FirstDelivery()
    {
        Start(PatcheType.Switzerland);
        driver.Run(3);
        driver.Picture("half hour 2 first words");
        driver.Click("Menu/Skip");
        // Both are needed: a coupled trailer alone doesn't mean that the driving screen is back
        // after the talk.
        driver.WaitFor(() => TestRoad.Truck.TrailerVC != null && driver.Find("DrivingScreen/Driving") != null, "the trailer", 20);
        driver.Run(4);
        var finish = QuestsData.CurrentTrackingQuest!.GetNotVisitFinishPoints()![0];
        Place(driver, finish, -16);
        DriveTo(driver, finish.id);
        driver.Click("TakeEnd/Slide/Button");
        driver.Run(3);
        driver.Click("Menu/Skip");
        driver.Run(3);
        // Read right before the reward is taken, so that only the payment can raise it.
        var before = Balance.Soft.Value;
        driver.Click("Reward/Take");
        driver.Run(3);
        driver.Picture("half hour 3 paid");
        Assert.True(Balance.Soft.Value > before);
    }

    private void ToGarageAndBack()
    {
        // A stay in the garage may neither move the truck by a metre nor bring the game's clock to
        // another hour.
        var (place, hour) = (TestRoad.Truck.Transform.Position, Game.World.GameTime.Hour);
        driver.Click("garage");
        InGarage("half hour 4 back in the garage");
        Start(PatcheType.Switzerland);
        Assert.True(Vector3.Distance(place, TestRoad.Truck.Transform.Position) < 1);
        Assert.Equal(hour, Game.World.GameTime.Hour);
    }

    /// <summary>With the level and money of a few more deliveries.</summary>
    private void SecondGarage()
    {
        // The emulated server and the client keep level and money separately, so each value is set
        // on both sides; otherwise the screens and the purchases would go by different numbers.
        var player = ServerEmulator.Player!;
        player.setLevel(3);
        Profile.Level.Value = 3;
        (player.account.CurrencySoft, player.account.CurrencyHard) = (5000, 3);
        Balance.SetSoft(5000);
        Balance.SetHard(3);
        var garage = GaragePointsTemplates.Instance.GetTemplate(2)!;
        Place(driver, garage, 0);
        driver.Click("Enter place");
        driver.Run(2.5f);
        driver.Click("Offer/Buy");
        driver.Run(3);
        Assert.True(PlayerGarage.HasGarage(garage));
        Place(driver, Point(101), -20);

        driver.Click("Minimap/Map");
        driver.Run(2);
        // Picked by its template, the very object used for the purchase, so no other garage's
        // marker can be hit.
        Objects.Find<UIMapMarkersManager>()!.WorldPointMarkers.First(m => m.PointTemplate == garage).Click();
        driver.Run(1);
        driver.Picture("half hour 5 the second garage on the map");
        driver.Click("Keys/Travel");
        driver.Run(0.5f);
        driver.Picture("half hour 6 travel");
        driver.Click("Travel to garage/Content/Travel");
        // The pattern also fails on null, so the wait goes on while no controller exists during
        // loading.
        driver.WaitFor(() => Objects.Find<LobbyController>() is { IsFullMenu: true }, "the other garage", 60);
        InGarage("half hour 7 in the second garage");
        // Of the 3 pieces of gold the travel took one, and the purchase of the garage none.
        Assert.Equal(2, Balance.Hard.Value);
    }

    /// <summary>After ten deliveries.</summary>
    private void OtherWorld()
    {
        // The shift comes before the OR: the world's number picks one bit, which is added to the
        // starting worlds. A world numbered 2 would add 4.
        ServerEmulator.Player!.accountVars.setVarInteger(RegionCampaign.UnlockedKey, RegionCampaign.StartingWorlds | 1 << (int)PatcheType.France);
        Start(PatcheType.France);
        driver.Picture("half hour 8 France");
        Assert.True(Vector3.Distance(WorldInfo.GetCurrentPatch()!.StartPosition, TestRoad.Truck.Transform.Position) < 3);
        Assert.Equal(PatcheType.France, WorldInfo.CurrentPatch);
        // Moves the truck away from the world's start point, so that the check after the restart
        // can tell a restored place from a fresh start.
        driver.Hold(4, Key.W);
        driver.Hold(3, Key.S);
        driver.Run(1);
        Assert.Equal(CurrentWindow.WindowType.ROAD, CurrentWindow.ActiveWindowType.Value);
    }
}
