/*
 * Tries the travel window between garages in one session, starting on the road in Switzerland.
 * First the question must name the garage beside the truck, then a travel without gold must change
 * nothing, and at last a paid one must reach France for one piece of gold although its window is
 * closed at once. Garages, worlds and gold are given through the emulated server's player, and the
 * last part drives out to check the places of truck and camera.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Garage;
using Haulvane.Game.Tests;
using Haulvane.Game.UI;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Garage;

using CurrencyType = Game.Emulator.CurrencyType;

/// <summary>From the road into a garage of another world, for one piece of gold.</summary>
public sealed class GarageTravelTests : IDisposable
{
    private readonly InputDriver driver = new();

    public void Dispose() => driver.Dispose();

    [Fact]
    public void A_paid_travel_arrives_though_its_window_was_closed()
    {
        driver.StartGame();
        driver.WaitFor(() => Objects.Find<LobbyController>() != null && Time.Scale == 1 && !CanvasLoading.IsVisible, "the road", 100);
        // Of all that he owns, the one beside the truck.
        var nearest = GaragePointsTemplates.Instance.GaragesOnPatch((int)PatcheType.Switzerland)[^1];
        ServerEmulator.Player!.garagesStorage.add(nearest.id, new(nearest, PersistentState.NEW));
        // The truck is set down at the garage just added, which makes it the nearest; the question
        // below must carry its title.
        WorldEvents.Teleport(nearest.TruckPosition(), TestRoad.Truck.Transform.Rotation);
        driver.WaitFor(() => TestRoad.Truck.Active, "the truck there");
        Objects.Find<UIConfirmationToLobbyController>()!.ShowConfirmationToLobbyNEAREST();
        // While the label is missing the expression is null, and the comparison with true turns
        // that into another round of waiting.
        driver.WaitFor(() => driver.Find("Travel to garage/Content/Question")?.Get<UiLabel>()!.Text.Contains(Localization.GetText(nearest.title)) == true, "the question", 20);
        driver.Press(Key.Escape);

        var garage = GaragePointsTemplates.Instance.GaragesOnPatch((int)PatcheType.France)[0];
        UIHooks.TravelToGarage!(garage, true);
        driver.Run(1);
        driver.Picture("garage travel without gold");
        driver.Click("Travel to garage/Content/Travel");
        driver.Run(1);
        // With no gold the click may neither bring the balance below zero nor change the world.
        Assert.Equal((0, PatcheType.Switzerland), (Balance.Hard.Value, WorldInfo.CurrentPatch));

        LobbyController.StartsInGarage = true;
        ServerEmulator.Player!.garagesStorage.add(garage.id, new(garage, PersistentState.NEW));
        // France has to be unlocked as well as its garage owned before the paid attempt.
        ServerEmulator.Player.accountVars.setVarInteger(RegionCampaign.UnlockedKey, RegionCampaign.ReleasedWorlds);
        InstanceManager<ICurrencyService>.GetInstance().increase(ServerEmulator.Player, CurrencyType.HARD, 3);
        driver.Run(1);
        UIHooks.TravelToGarage!(garage, true);
        driver.Run(1);
        driver.Picture("garage travel");
        var window = Objects.Find<UIConfirmationToLobbyWindow>()!;
        // Two clicks and the closing come with no frame between them. The travel must be paid only
        // once, 3 - 1 = 2, and must go on without its window.
        window.ClickToLobby();
        window.ClickToLobby();
        window.Close();
        // The world, the furnished garage and the end of loading are awaited together, because
        // during the change some of them may hold before the others.
        driver.WaitFor(() => WorldInfo.CurrentPatch == PatcheType.France && Objects.Find<LobbyController>() is { IsGarageActive: true, IsFullMenu: true } && !CanvasLoading.IsVisible, "the garage in France", 100);
        Assert.Equal(2, Balance.Hard.Value);
        GarageSteps.WaitForGarage(driver);
        GarageSteps.DriveOff(driver, PatcheType.France);
        driver.Run(1);
        driver.Picture("garage travel road");
        // The drive has to begin at the truck's place by this garage, within 3 metres.
        Assert.True((WorldInfo.PlayerPosition - garage.TruckPosition()).Length() < 3);
        // No wall pushes the camera against the cab.
        Assert.True(Vector3.Distance(Camera.Main!.Transform.Position, WorldInfo.PlayerPosition) > 8);
    }
}
