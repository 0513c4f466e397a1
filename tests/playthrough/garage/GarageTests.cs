/*
 * Goes through the garage like an impatient player: windows opened and shut, the camera turned,
 * quality and language changed, a choice of world abandoned, then a drive to the road, the way
 * back through the pause, and the exit. It is one session, so each block starts on the screen that
 * the one before left. The local InGarage waits for the garage and takes a picture, and the checks
 * between look at the camera, the bar and the scene.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Garage;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Garage;

/// <summary>Around the truck, through qualities and languages, to the road and back, with a restless hand on the mouse.</summary>
public sealed class GarageTests
{
    /// <summary>
    /// Looked up at each use, so that no controller from before a change of scene is kept.
    /// </summary>
    private static LobbyController Lobby => Objects.Find<LobbyController>()!;

    [Fact]
    public void The_garage_leads_to_the_road_and_back_whatever_is_pressed()
    {
        using var driver = new InputDriver().StartGame(inGarage: true);
        InGarage("garage 1 home");
        foreach (var key in new[] { "settings", "gift" })
        {
            driver.Click("ItemsScaler/" + key);
            driver.Run(0.5f);
            driver.Press(Key.Escape);
            driver.Run(0.1f);
        }
        // No server takes logs.
        Assert.Null(driver.Find("share-log"));
        // Whatever was open before, the bar doesn't come in anew.
        Assert.Equal(0, driver.Find("TopBar/Bar")!.Get<UiRect>()!.Anchored.Y);

        // Drags from the middle of the screen to the right in ten moves of 30, 300 in all, with
        // frames between them so that the camera sees a movement and not one jump.
        SyntheticInput.Move(new(Screen.Width / 2f, Screen.Height / 2f));
        SyntheticInput.ButtonDown();
        for (var i = 1; i <= 10; i++)
        {
            driver.Run(0.03f);
            SyntheticInput.Move(new(Screen.Width / 2f + i * 30, Screen.Height / 2f));
        }
        SyntheticInput.ButtonUp();
        driver.Run(1.2f);
        driver.Picture("garage 2 turned");
        // The camera stays in its turning state after the button is released; Escape has to end it
        // and bring back the start button.
        Assert.True(Lobby._lobbyCamera!.IsRotate);
        driver.Press(Key.Escape);
        driver.Run(2);
        driver.PointAt("Start_Button");
        Assert.False(Lobby._lobbyCamera.IsRotate);

        SettingsData.Quality.Value = SettingsData.Qualities.Low;
        Localization.instance.SetLanguage("RU");
        driver.Run(3);
        driver.Picture("garage 3 low and russian");
        SettingsData.Quality.Value = SettingsData.Qualities.High;

        driver.Click("Start_Button");
        driver.Run(0.5f);
        driver.Picture("garage 4 worlds");
        driver.Click("FranceCard");
        driver.Press(Key.Escape);
        driver.Run(0.5f);
        Assert.Null(Objects.Find<UIWorldSelection>());
        Assert.True(GameHooks.IsGarageActive());
        driver.Click("Start_Button");
        driver.Click("SwitzerlandCard");
        // The card alone starts the drive, as DriveOff relies on, so this asks a second time,
        // which must not disturb the way to the road.
        Lobby.StartDriving();
        driver.WaitFor(() => !GameHooks.IsGarageActive() && !CanvasLoading.IsVisible, "the road", 60);
        driver.Run(2);
        driver.Picture("garage 5 road");
        Assert.Null(driver.Find("share-log"));

        // Out of the pause too, and on into the furnished room.
        driver.Press(Key.Escape);
        driver.Click("Pause/Content/Garage");
        InGarage("garage 6 plain");
        Assert.False(Lobby.IsFullMenu);
        driver.Click("MainMenuButton");
        // The plain garage already counts as an active garage, so only IsFullMenu shows that the
        // furnished one has come.
        driver.WaitFor(() => Objects.Find<LobbyController>() is { IsFullMenu: true }, "the furnished garage", 60);
        InGarage("garage 7 home again");
        driver.Click("ItemsScaler/settings");
        driver.Click("Publisher/Quit");
        // Quitting sets a flag here and doesn't end the process, so the test can still check it.
        Assert.True(Platform.HasEnded);

        void InGarage(string picture)
        {
            GarageSteps.WaitForGarage(driver);
            driver.Picture(picture);
        }
    }
}
