/*
 * Brings the truck to garages, stations and borders and checks the key that opens each place, the
 * window behind it and what a purchase changes. Place sets the truck near a point, the key is
 * looked up by name, and its presence or absence shows whether the game counts the truck as being
 * there. Money and level are set on the emulated server and on the client alike, because either
 * side may be asked. Two small helpers look round with the pointer and check that a key's label
 * follows the language.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Garage;
using Haulvane.Game.Map;
using Haulvane.Game.Quests;
using Haulvane.Game.Tests;
using Haulvane.Game.Tests.UI;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Quests;

using static Steps;

/// <summary>Stations and garages beside the road.</summary>
public sealed class PlaceTests
{
    /// <summary>
    /// Tries to buy the garage first below the needed level, then with level and money, and at last
    /// travels back to it from elsewhere.
    /// </summary>
    [Fact]
    public void A_garage_is_found_on_the_road_and_bought()
    {
        using var driver = new InputDriver().StartGame();
        WaitForRoad(driver);
        var garage = GaragePointsTemplates.Instance.GetTemplate(2)!;
        Place(driver, garage, 20);
        driver.Picture("garage 1 on sale");
        Place(driver, garage, 0);
        driver.Picture("garage 1 at the sign");
        driver.Click("Enter place");
        driver.Run(2.5f);
        driver.Picture("garage 2 level missing");
        driver.Click("Offer/Buy");
        // The offer can be clicked below the level too, but the garage must not change hands.
        Assert.False(PlayerGarage.HasGarage(garage));
        driver.Click("Offer/Close");
        driver.Run(1);

        Profile.Level.Value = 3;
        ServerEmulator.Player!.setLevel(3);
        ServerEmulator.Player!.account.CurrencySoft = 5000;
        Balance.SetSoft(5000);
        driver.Click("Enter place");
        driver.Run(2.5f);
        driver.Picture("garage 3 offer");
        driver.Click("Offer/Buy");
        driver.Run(0.5f);
        driver.Picture("garage 4 bought");
        Assert.True(PlayerGarage.HasGarage(garage));
        // The garage costs 3000, from 5000 to 2000.
        Assert.Equal(2000, Balance.Soft.Value);
        driver.Run(3);
        driver.Picture("garage 5 owned");
        Assert.True(TestRoad.Truck.Active);
        // The truck has not been moved since, so buying itself must have left the place.
        Assert.Equal(UIWorldPointController.PointType.none, UIWorldPointController.Instance!.CurrentPoint);

        // From anywhere the map leads back to it, and the road goes on from there.
        Place(driver, Point(108), 0);
        ServerEmulator.Player!.account.CurrencyHard = 3;
        Balance.SetHard(3);
        driver.Click("Minimap/Map");
        driver.Run(1);
        Objects.Find<UIMapMarkersManager>()!.WorldPointMarkers.First(m => garage.IsSamePlace(m.PointTemplate)).Click();
        driver.Run(0.7f);
        driver.Picture("garage 6 on the map");
        driver.Click("Sign window/Keys/Travel");
        driver.Run(1);
        driver.Picture("garage 7 question");
        Objects.Find<UIConfirmationToLobbyController>()!.Window.ClickToLobby();
        // The old road is still there until the server answers, so the new garage is awaited
        // before WaitForRoad can mean anything.
        driver.WaitFor(() => WorldInfo.CurrentGarage?.id == garage.id, "the answer", 20);
        WaitForRoad(driver);
        // The journey costs 1, from 3 to 2.
        Assert.Equal(2, Balance.Hard.Value);
        Assert.True(Vector3.Distance(TestRoad.Truck.Transform.Position, garage.TruckPosition()) < 30);
    }

    [Fact]
    public void The_key_of_a_place_is_gone_with_the_truck()
    {
        using var driver = new InputDriver().StartGame();
        WaitForRoad(driver);
        var station = RecoveryPointsTemplates.Instance.Templates.First(p => p is { patch_id: 1, resource_id: 1 });
        Place(driver, station, 0);
        FollowsTheLanguage(driver, "Enter place");

        // Behind the question whether to leave a delivery the truck may be taken elsewhere.
        var question = Objects.All<UIMissionCancelWindow>(true).First();
        // Only the covering matters here, so confirming would do nothing. The truck is moved 30
        // away beneath the question, and hiding it must not bring the old key back.
        question.Show(() => { });
        driver.Run(0.2f);
        Assert.Null(driver.Find("Enter place"));
        Place(driver, station, 30);
        question.Hide();
        driver.Run(1.3f);
        Assert.Null(driver.Find("Enter place"));

        // The longest name that it has to bear.
        Place(driver, CustomsPointsTemplates.Instance.GetTemplate(5)!, 0);
        driver.Picture("border key");
        Assert.Empty(LabelRules.Check(driver.Find("Enter place")!));
        PinKeepsOff(driver, "Enter place");

        // Escape takes the border's refusal away, and makes no pause yet. So does looking round, or driving off.
        var border = CustomsPointsTemplates.Instance.Templates.First(p => p.patch_id == 1);
        Place(driver, border, 0);
        // Each turn opens the refusal anew and so needs the truck at the border. Driving off
        // therefore has to be the last of the three.
        foreach (var leave in new Action[] { () => driver.Press(Key.Escape), () => LookRound(driver), () => Place(driver, border, 60) })
        {
            driver.Click("Enter place");
            driver.WaitFor(() => Objects.Find<UIPopupWindow>() != null, "the refusal");
            driver.Run(1);
            leave();
            driver.Run(1);
            Assert.Null(Objects.Find<UIPopupWindow>());
        }
        Place(driver, border, 0);
        Assert.NotNull(driver.Find("Enter place"));

        // A delivery's point within a place gets its button when the place is left.
        var places = UIWorldPointController.Instance!._recoveryPointsManager;
        var place = Objects.All<RecoveryWorldPoint>().First();
        // The current place is set by hand, as if the truck stood within it, and taken away again
        // while the truck stays at the point.
        places.CurrentWorldPoint.Value = place;
        Place(driver, Point(101), 0);
        Assert.Null(driver.Find("TakeEnd/Slide/Button"));
        places.CurrentWorldPoint.Value = null;
        driver.Run(1);
        Assert.NotNull(driver.Find("TakeEnd/Slide/Button"));

        // So does a truck that was only put upright there.
        Place(driver, Point(101), 0);
        // Put on the same spot again, the truck must still get its button.
        driver.Run(1);
        FollowsTheLanguage(driver, "TakeEnd/Slide");
    }

    /// <summary>
    /// Lowers fuel and energy and buys only fuel, to see that the two offers are kept apart.
    /// </summary>
    [Fact]
    public void A_truck_stop_restores_truck_and_driver()
    {
        using var driver = new InputDriver().StartGame();
        WaitForRoad(driver);
        Balance.SetSoft(5000);
        ServerEmulator.Player!.account.CurrencySoft = 5000;
        var (fuel, energy) = (PlayerResourceData.FuelResource!, PlayerResourceData.EnergyResource!);
        (fuel.Value.Value, energy.Value.Value) = (30, 50);
        Place(driver, MultiResourceRestoreTemplates.Instance.Templates.First(p => p.patch_id == 1), 0);
        driver.Run(1);
        driver.Picture("stop 1 there");
        driver.Click("Enter place");
        driver.Run(0.7f);
        driver.Picture("stop 2 window");
        driver.Click("Offer fuel/Buy");
        driver.Run(0.3f);
        // Fuel is full and money spent, while energy, set to 50, has stayed below 60.
        Assert.True(fuel.Value.Value > 99 && energy.Value.Value < 60 && Balance.Soft.Value < 5000);
        driver.Click("Truck stop/Close");
        driver.Run(1);
        Assert.NotNull(driver.Find("Enter place"));
        driver.Picture("stop 3 on the road");
    }

    /// <summary>
    /// Presses the button in the middle of the screen, holds it, and moves 100 to the right before
    /// letting go, so that it counts as a drag and not as a click.
    /// </summary>
    private static void LookRound(InputDriver driver)
    {
        SyntheticInput.Move(new(Screen.Width / 2f, Screen.Height / 2f));
        SyntheticInput.ButtonDown();
        driver.Run(0.4f);
        SyntheticInput.Move(new(Screen.Width / 2f + 100, Screen.Height / 2f));
        driver.Run(0.1f);
        SyntheticInput.ButtonUp();
    }

    /// <summary>
    /// Reads the key's label in German, then in English, and expects two different texts. Arguments
    /// are evaluated from left to right, so the game is left in English. The short run after each
    /// switch gives the label time to change, and the label is looked up anew each time.
    /// </summary>
    private static void FollowsTheLanguage(InputDriver driver, string key)
    {
        string Said(SettingsData.Languages language)
        {
            SettingsData.Language.Value = language;
            driver.Run(0.1f);
            return driver.Find(key)!.GetInChildren<UiLabel>()!.Text;
        }
        Assert.NotEqual(Said(SettingsData.Languages.DE), Said(SettingsData.Languages.EN));
    }
}
