/*
 * Builds the canvas that the player drives with and joins its controls to the game's components.
 * The pieces are described and built first; then MobileInputManager, UIGameWindow and
 * DrivingLights are created around them, and the steering, pedals and instruments are bound to
 * these. A UIGameController and an installer go on the canvas, and the keys of the bar and the
 * horn are wired at the end.
 */
using Haulvane.Engine;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>What the player drives with. All of it hangs on the edges; the middle belongs to the road.</summary>
internal static class DrivingScreen
{
    public static SceneObject Make()
    {
        // OnScreen places count from the top left of a 1280 by 720 layout: the bar ends at 968 +
        // 288 = 1256, which leaves 24 to the right edge that it hangs on.
        var keys = new KeyBar("share-log", "control-arrows", "camera-mode", "garage", "pause") { Name = "Keys", Place = Place.OnScreen(968, 24, 288, 64, Edge.TopRight) };
        var horn = new GlassKey("horn") { Name = "Horn", Place = Place.OnScreen(240, 632, 64, 64, Edge.BottomLeft), Parts = [new HoldWires()] };
        var evacuation = new Button { Name = "Evacuation", Icon = "tow", IconSize = 52, Kind = ButtonKind.Main, Place = Place.OnScreen(1088, 104, 96, 80, Edge.TopRight), IsHidden = true };
        var (steering, pedals, instruments) = (new SteeringControls(), new Pedals(), new Instruments());
        var screen = new Piece { Name = "Driving", Children = [keys, steering, horn, instruments, pedals, evacuation] };
        var canvas = new ScreenCanvas { Name = "DrivingScreen", Children = [screen] };
        canvas.Build(null);
        // It pulses between this and its full colour.
        evacuation.Get<UiButton>().Normal = Rgba.White.Fade(0.45f);

        var controls = new MobileInputManager
        {
            arrowManager = steering.Arrows, steeringWheel = steering.Wheel, steeringWheelSimple = steering.FreeWheel, BtnEvacuation = evacuation.Object,
            _controllerPosition = pedals.BrakePlace,
        };
        var cameraCount = Count(keys.Get<UiButton>("camera-mode"));
        var window = new UIGameWindow
        {
            _canvas = canvas.Get<UiCanvas>(), _mobileInputManager = controls, _textCamCount = cameraCount, _shareButton = keys.Get<UiButton>("share-log"),
            _holdGasText = pedals.GasHoldText, _holdBrakeText = pedals.BrakeHoldText, _activeBtnColor = Palette.Ink, _deactiveBtnColor = Palette.Chalk,
        };
        // The window and the controls refer to each other, so the controls are made first without
        // a window and get it here.
        controls._uiGameWindow = window;
        var lights = new DrivingLights { Window = window, Controls = controls };
        foreach (var part in new Component[] { window, controls, lights }) screen.Object.Add(part);
        // Steering and pedals look up components on their built keys and store them in the lights
        // or connect them to the controls, so these calls come after the build and after the
        // lights exist.
        steering.Light(lights);
        pedals.Wire(controls, window, lights);
        instruments.Link(window);

        var controller = new UIGameController { uiGameWindow = window, _mobileInputManager = controls, _uiDashboard = instruments.Dashboard };
        canvas.Object.Add(controller);
        canvas.Object.Add(new UIRoadWarnings());
        canvas.Object.Add(new UIGameInstaller { _uiGameController = controller, _mobileInputManager = controls });
        keys.Get<UiButton>("share-log").Wired.To(window.ClickShare);
        keys.Get<UiButton>("control-arrows").Wired.To(controller.ChangeControll);
        keys.Get<UiButton>("camera-mode").Wired.To(controls.ChangeCamera);
        keys.Get<UiButton>("garage").Wired.To(window.ClickToGarage);
        keys.Get<UiButton>("pause").Wired.To(window.ClickPause);
        // The horn needs both ends of a touch, so it goes through HoldWires and not through a
        // click.
        horn.Get<HoldWires>().Pressed.To(window.HornDown);
        horn.Get<HoldWires>().Released.To(window.HornUP);
        return canvas.Object;
    }

    /// <summary>The number of the view, on a lit plate at the corner of its key.</summary>
    private static UiLabel Count(UiButton key)
    {
        // This plate is built on its own under the transform of the key, so the canvas must be
        // built before. The returned label starts at 1 and goes to the window as _textCamCount.
        var number = new Text("1") { Name = "Number", Style = TypeStyle.Caption with { Font = UiFonts.Bold }, Color = Palette.Ink, Align = TextAlign.Center };
        new Piece { Name = "Count", Place = Place.Hung(Edge.TopRight, 4, 7, 19, 19), Plate = "count", Children = [number] }.Build(key.Transform);
        return number.Get<UiLabel>();
    }
}
