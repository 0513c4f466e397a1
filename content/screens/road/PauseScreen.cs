/*
 * Builds the pause window with its four keys and connects them to UIPauseWindow, apart from Quit,
 * which goes to an ExitButton on its own object. The window component sits on the frame, which
 * starts hidden, while the controller and the installer sit on the canvas, which does not.
 */
using Haulvane.Engine;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>A rest on the road.</summary>
internal static class PauseScreen
{
    public static SceneObject Make()
    {
        Button resume = new(Words.Capitals("label.resume")) { Name = "Resume", Kind = ButtonKind.Main, Place = Place.Across(0, 64), Icon = "drive", Style = TypeStyle.Button.Sized(24) };
        Button settings = new(Words.Capitals("label.settings")) { Name = "Settings", Place = Place.Across(80, 56), Icon = "settings" };
        Button garage = new(Words.Capitals("label.garage")) { Name = "Garage", Place = Place.Across(144, 56), Icon = "garage" };
        Button quit = new(Words.Capitals("label.quit")) { Name = "Quit", Place = Place.Across(208, 56), Icon = "quit" };
        var frame = new Window(Words.Capitals("label.pause"), 448, 384) { Name = "Pause", Content = [resume, settings, garage, quit], IsHidden = true };
        var canvas = new ScreenCanvas { Name = "PauseScreen", Order = 100, Children = [frame] };
        canvas.Build(null);

        var window = new UIPauseWindow { _canvas = canvas.Get<UiCanvas>() };
        // Init is called by hand, with _canvas already set and before the window component joins
        // the hidden frame.
        window.Init();
        frame.Object.Add(window);
        var exit = new ExitButton();
        quit.Object.Add(exit);
        resume.Get<UiButton>().Wired.To(window.Close);
        settings.Get<UiButton>().Wired.To(window.ClickSettings);
        garage.Get<UiButton>().Wired.To(window.ClickGarage);
        quit.Get<UiButton>().Wired.To(exit.Exit);
        // The Close key is not among the content above; Window brings it along, and here it does
        // the same as Resume.
        frame.Get<UiButton>("Close").Wired.To(window.Close);

        var controller = new UIPauseController { _uiPauseWindow = window };
        canvas.Object.Add(controller);
        canvas.Object.Add(new UIPauseInstaller { _controller = controller });
        return canvas.Object;
    }
}
