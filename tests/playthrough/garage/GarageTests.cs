using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Garage;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Garage;

/// <summary>From the start of the program through the garage to the road and back.</summary>
public sealed class GarageTests
{
    [Fact]
    public void The_game_opens_in_the_garage_and_the_start_button_leads_to_the_road()
    {
        using var driver = new InputDriver().StartGame(inGarage: true);
        driver.WaitFor(() => Objects.Find<LobbyController>() is { IsGarageActive: true } && !CanvasLoading.IsVisible, "the garage", 90);
        driver.Run(3);
        driver.Picture("garage 1 home");
        driver.Click("Start_Button");
        driver.Run(0.5f);
        driver.Picture("garage 3 worlds");
        driver.Click("SwitzerlandCard");
        driver.WaitFor(() => Objects.Find<LobbyController>() is { IsGarageActive: false } && !CanvasLoading.IsVisible, "the road", 60);
        driver.Run(2);
        driver.Picture("garage 2 road");
        driver.Click("garage");
        driver.WaitFor(() => Objects.Find<LobbyController>() is { IsGarageActive: true, IsFullMenu: false } && !CanvasLoading.IsVisible, "the plain garage");
        driver.Run(3);
        driver.Picture("garage 4 plain");
    }
}
