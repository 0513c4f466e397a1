/*
 * Changes the settings through the real pages, quits, opens a new window within the same process
 * and starts again to see what was kept. A second test does this for the full screen and the size
 * of the window behind it. The helpers at the end wait until the game or the window has followed,
 * since the next step relies on it. Without a window, the steps that need one are left out and the
 * rest still runs.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Screens;

/// <summary>Changes every setting with the mouse, and finds all of them again after a restart.</summary>
public sealed class SettingsTests
{
    [Fact]
    public void What_is_set_acts_at_once_and_is_there_after_a_restart()
    {
        using var driver = new InputDriver();
        driver.StartGame(asksForSettings: true);
        Arrive(driver);
        driver.WaitFor(() => driver.Find("Before the first drive") != null, "the first settings");
        driver.Picture("settings 1 first");
        driver.Click("Before the first drive/Close");
        Assert.Null(driver.Find("Before the first drive"));
        Open(driver);
        driver.Picture("settings 2 general");

        var loudness = SettingsData.SoundVolume.Value;
        driver.Drag("Sound/Way/Knob", new(-200, 0));
        // The knob has to take at least 0.2 off the loudness, yet not fall to the very end, where
        // a lost drag might also put it.
        Assert.InRange(SettingsData.SoundVolume.Value, 0.1f, loudness - 0.2f);
        // Read before the click and compared after it: had the quality been low already, the click
        // would prove nothing.
        var quality = SettingsData.Quality.Value;
        driver.Click("Graphics/label.quality.low");
        // The loading screen has to be up right after the click, together with the new level.
        Assert.Equal((SettingsData.Qualities.Low, 0, true), (SettingsData.Quality.Value, Quality.Level, CanvasLoading.IsVisible));
        Assert.NotEqual(SettingsData.Qualities.Low, quality);
        driver.Run(0.7f);
        driver.Picture("settings 3 another quality");
        driver.WaitFor(() => !CanvasLoading.IsVisible, "the world", 60);
        // The world was loaded anew under the open settings, and the game still has to stand
        // still.
        Assert.Equal(0, Time.Scale);
        driver.Click("Units/settings.units.mph");
        Assert.EndsWith("mi", SettingsData.GetDistanceString(500));
        ChangeWindow(driver);

        driver.Click("Items/label.settings.controls");
        driver.Click("Steering/label.settings.steering.wheel");
        driver.Picture("settings 4 controls");
        driver.Click("Items/label.settings.profile");
        Rename(driver);
        driver.Click("Items/label.settings.general");
        ChangeLanguage(driver);
        driver.Click("Settings/Close");
        driver.Picture("settings 7 closed");

        // Where the drag ends is not known beforehand, so the value itself is kept for the
        // comparison after the restart.
        var sound = SettingsData.SoundVolume.Value;
        // Differs from the 1280 by 720 that OpenNewWindow sets after quitting, so finding 1000 by
        // 600 again shows that the size was stored.
        Pull(driver, (1000, 600));
        driver.Quit();
        OpenNewWindow(driver);
        driver.StartGame(asksForSettings: true);
        Arrive(driver);
        WaitForSize(driver, (1000, 600));
        driver.Run(1);
        Assert.Null(driver.Find("Before the first drive"));
        Assert.Equal((sound, SettingsData.Qualities.Low, SettingsData.ScaleOfNotation.MPH, MobileInputManager.InputType.SteeringWheel, SettingsData.Languages.RU, "Anna7"),
            (SettingsData.SoundVolume.Value, SettingsData.Quality.Value, SettingsData.Scale.Value, SettingsData.InputType.Value, SettingsData.Language.Value, Profile.Name.Value));
    }

    [WindowFact]
    public void The_full_screen_and_the_window_behind_it_come_back()
    {
        using var driver = new InputDriver();
        // This is the size that has to come back when the full screen is left after the restart.
        Pull(driver, (900, 500));
        DesktopDisplaySettings.Select(windowed: false);
        driver.Quit();
        OpenNewWindow(driver);
        // The new window starts as a plain one, so the full screen seen below is the work of
        // Restore.
        Assert.False(Screen.IsFullScreen);
        DesktopDisplaySettings.Restore();
        driver.WaitFor(() => Screen.IsFullScreen, "the full screen");
        WaitForSize(driver, (Screen.DisplayWidth, Screen.DisplayHeight));
        DesktopDisplaySettings.Select(windowed: true);
        WaitForSize(driver, (900, 500));
        Assert.False(Screen.IsFullScreen);
    }

    private static void Pull(InputDriver driver, (int Width, int Height) size)
    {
        Screen.SetSize(size.Width, size.Height);
        WaitForSize(driver, size);
    }

    /// <summary>The window's system answers when it has time.</summary>
    private static void WaitForSize(InputDriver driver, (int Width, int Height) size)
    {
        // Without a window the size would not follow, and the wait would run out.
        if (driver.HasWindow) driver.WaitFor(() => (Screen.Width, Screen.Height) == size, $"{size}");
    }

    /// <summary>As the next process does, in its own first size.</summary>
    private static void OpenNewWindow(InputDriver driver)
    {
        if (!driver.HasWindow) return;
        // Within one process the drawing library takes the next window for a full one too.
        Pull(driver, (1280, 720));
        GameWindow.Close();
        Assert.True(GameWindow.Open("Again"));
    }

    private static void Arrive(InputDriver driver) => driver.WaitFor(() => !CanvasLoading.IsVisible && Objects.Find<UISettingsController>() != null && TestRoadIsThere(), "the road", 90);

    /// <summary>
    /// False as long as the road, its vehicle or the active state is missing, so it can be asked
    /// from the first frame on.
    /// </summary>
    private static bool TestRoadIsThere() => Game.Tests.TestRoad.Changer?.CurrentVehicle.Value is { Active: true };

    private static void Open(InputDriver driver)
    {
        // Escape is pressed only once time runs again, after the first settings are closed.
        driver.WaitFor(() => Time.Scale == 1, "the road");
        driver.Press(Key.Escape);
        driver.Click("Pause/Content/Settings");
        driver.WaitFor(() => driver.Find("Settings/Pages") != null, "the settings");
    }

    /// <summary>Only where there is one.</summary>
    private static void ChangeWindow(InputDriver driver)
    {
        if (!driver.HasWindow) return;
        // Kept because the full screen changes it; the window is pulled back to it, so later
        // clicks meet the same layout.
        var size = (Screen.Width, Screen.Height);
        driver.Click("Display/settings_window.display.fullscreen");
        driver.WaitFor(() => Screen.IsFullScreen, "the full screen");
        driver.Run(0.2f);
        driver.Click("Display/settings_window.display.windowed");
        driver.WaitFor(() => !Screen.IsFullScreen, "the window");
        Pull(driver, size);
        // The change takes the focus for a moment, and with it what was pressed.
        driver.Run(1);
    }

    private static void Rename(InputDriver driver)
    {
        driver.Click("Control/Name");
        // Marks the old name, so that typing replaces it instead of adding to it.
        driver.Hold(0.1f, Key.LeftControl, Key.A);
        // The hyphen and the space are dropped: "An-na 7" has to end as "Anna7".
        driver.Type("An-na 7");
        driver.Run(0.2f);
        driver.Picture("settings 5 profile");
        driver.Click("Accept");
        Assert.Equal("Anna7", Profile.Name.Value);
    }

    private static void ChangeLanguage(InputDriver driver)
    {
        driver.Click("Control/Language");
        driver.Run(0.2f);
        driver.Picture("settings 6 languages");
        // Throws if two buttons stand for the same language, so the count below compares different
        // languages.
        var names = Objects.All<UiSettingsLanguageButton>().ToDictionary(b => b.Language);
        Assert.Equal(LanguageCatalog.All.Length, names.Count);
        Assert.All(LanguageCatalog.All, e => Assert.Equal(LanguageCatalog.Format(e.NativeName, e.Language), names[e.Language]._name!.Text));
        var russian = names[SettingsData.Languages.RU];
        // Click goes by object names; a name of its own makes sure that this button is meant.
        russian.Object.Name = "Russian";
        driver.Click("Russian");
        // Waits for the loading to end too, since the label compared next has to show the new
        // language.
        driver.WaitFor(() => SettingsData.Language.Value == SettingsData.Languages.RU && !CanvasLoading.IsVisible, "the language");
        Assert.Equal(Localization.GetText("label.settings.sound"), driver.Find("General")!.GetInChildren<UiLabel>()!.Text);
    }
}
