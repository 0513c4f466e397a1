/*
 * Builds one canvas with two hidden windows, the full settings and a short choice before the first
 * drive, and ties both to one UISettingsController. Layout comes first and wiring second: Make
 * composes the pieces, builds the canvas, and only then connects what needs built objects. The
 * full window wires itself through its Logic callback, while the short one hands back a delegate
 * that Make calls after the build. Choices that appear in both windows are made twice, by the same
 * helpers.
 */
using Haulvane.Engine;
using Haulvane.Game.UI;
using TARNOQ.GDPR;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>The settings, and the few of them that are asked for before the first drive.</summary>
internal static class SettingsScreen
{
    private const float Height = 656;

    public static SceneObject Make(GDPRCanvas consent)
    {
        // Made before the windows, because the profile page takes the controller in its
        // constructor.
        var controller = new UISettingsController { GDPRCanvasStart = consent };
        var window = All(controller);
        var first = BeforeGame(out var beforeGame);
        var canvas = new ScreenCanvas { Name = "SettingsScreen", Order = 110, Children = [window, first] };
        canvas.Build(null);
        // The window's logic comes from the Logic callback in All, so it can be found only after
        // Build. Here it gets its canvas, and the controller gets the window.
        var settings = window.Object.Get<UISettingsWindow>()!;
        (settings._canvas, controller._window) = (canvas.Get<UiCanvas>(), settings);
        // Must follow Build too: the delegate reads objects and buttons of the short window.
        beforeGame(canvas.Get<UiCanvas>(), controller);
        controller._uiSettingsSocketController = new();
        foreach (var part in new Component[] { controller._uiSettingsSocketController, controller, new UiSettingsInstaller { _controller = controller } }) canvas.Object.Add(part);
        return canvas.Object;
    }

    private static Piece All(UISettingsController controller)
    {
        SliderBar sound = new() { Name = "Sound" }, music = new() { Name = "Music" };
        var graphics = Quality();
        var display = new SettingPlates((Words.Key("settings_window.display.windowed"), "windowed"), (Words.Key("settings_window.display.fullscreen"), "full-screen")) { Name = "Display" };
        var units = new SettingPlates((Words.Key("settings.units.kmh"), null), (Words.Key("settings.units.mph"), null)) { Name = "Units" };
        // The language choice is spread out: its Key stands in a row, its Sheet is a child of the
        // window itself, and Wire supplies the controller.
        var language = new LanguageChoice(Place.Fill, Height);
        // In the garage there is no pause to end the game from.
        var quit = new Button(Words.Capitals("label.quit")) { Name = "Quit", Icon = "quit", Place = Place.Hung(Edge.BottomRight, 6, 24, 248, 56) };
        // Down to the window's edge, on which the publisher's key stands.
        var publisher = new Piece { Name = "Publisher", Place = Place.Sized(0, 104), Children = [quit] };
        // The heights add up exactly: 24 of window inset, 72 for the tabs, six rows of 76 and the
        // 104 of Publisher make 656, the window's Height. Another row here would push the last
        // piece over the edge.
        var general = Page("General",
            new SettingRow("sound", "label.settings.sound", sound), new SettingRow("music", "label.settings.music", music), new SettingRow("quality", "label.settings.graphics", graphics),
            new SettingRow("windowed", "label.settings.display", display), new SettingRow("speed", "label.settings.units", units), new SettingRow("language", "label.settings.language", language.Key), publisher);

        var steering = Steering(60, 200);
        var arrow = new SettingPlates((Words.Key("label.on"), null), (Words.Key("label.off"), null)) { Name = "Arrow" };
        // Kept in a variable because the arrow's logic is given the whole row as its panel,
        // besides the two buttons.
        var arrowRow = new SettingRow("pin", "label.settings.arrow", arrow) { Name = "Navigation arrow" };
        // Placed by hand from the top of the page: title from 16 to 48, steering plates from 60 to
        // 260, arrow row from 280 to 356. A taller Steering needs the column below moved as well.
        var controls = new Piece
        {
            Name = "Controls", Place = Place.Inset(0, 78, 0, 0),
            Children =
            [
                new Text(Words.Key("settings.steering")) { Name = "Steering title", Place = Place.Across(16, 32, 6, 6), Style = TypeStyle.Body.Sized(22), Color = Palette.Sand }, steering,
                new Column { Name = "More", Place = Place.Across(280, SettingRow.RowHeight), Stretches = true, Children = [arrowRow] },
            ],
        };

        var tabs = new Tabs { Name = "Tabs", Place = Place.At(0, 0, 600, 62), Items = [(Words.Capitals("label.settings.general"), "settings"), (Words.Capitals("label.settings.controls"), "drive"), (Words.Capitals("label.settings.profile"), "driver")] };
        var profile = new ProfilePage(controller);
        // The items stand in the same order as the tabs above: general, controls, profile. Change
        // both lists together.
        var pages = new Pages(tabs) { Name = "Pages", Place = Place.Inset(24), Items = [general, controls, profile] };
        Button close = new() { Name = "Close", Place = Place.Hung(Edge.TopRight, 24, 28, 56, 56), Icon = "close" };
        return new Piece
        {
            Name = "Settings", Place = Place.Hung(Edge.Center, 0, 0, 960, Height), Plate = "window", IsHidden = true, Children = [pages, close, language.Sheet],
            Logic = _ =>
            {
                // The language key and the Publisher piece have a second use here, as the template
                // and the place of the catalog, so a change to either also reaches that.
                var window = new UISettingsWindow
                {
                    _closeButton = close.Object.Get<UiButton>(), _uiCommonTab = pages.Choice, _languageController = language.Wire(), _catalogTemplate = language.Key.Object, _catalogPlace = publisher.Object,
                    _soundController = Add(general, new UiSettingsSoundController { _soundSlider = sound.Get<UiSlider>(), _musicSlider = music.Get<UiSlider>() }),
                    _graphicsController = Add(graphics, new UiSettingsGraphicsController { _buttonTriggers = graphics.Buttons }),
                };
                // These four are added to their pieces but not kept by the window, unlike the
                // sound and graphics parts above.
                Add(display, new UiSettingsDisplayController { _buttonTriggers = display.Buttons });
                Add(units, new UiSettingsScaleNotation { _buttonTriggers = units.Buttons });
                Add(steering, new UiSettingsControlTypeSwitcher { _buttonTriggers = steering.Buttons });
                Add(controls, new UiSettingsNavigationArrow { _buttonTriggers = arrow.Buttons, _panel = arrowRow.Object });
                window._closeButton!.Wired.To(window.Close);
                foreach (var tab in pages.Choice.Items) tab.Button!.Wired.To(window.ClickTab);
                quit.Get<UiButton>().Wired.To(Add(quit, new ExitButton()).Exit);
                // What is returned becomes part of this window's object, which is where Make looks
                // it up.
                return [window];
            },
        };
    }

    /// <summary>
    /// The wiring needs the built objects, the canvas and the controller, none of which are at hand
    /// here, so it is returned as a delegate to be called after Build.
    /// </summary>
    private static Piece BeforeGame(out Action<UiCanvas, UISettingsController> wire)
    {
        // Steering starts at 160 because the two rows above it take 2 × 76 = 152, which leaves a
        // gap of 8; it ends at 290.
        var (graphics, steering, language) = (Quality(), Steering(160, 130), new LanguageChoice(Place.Hung(Edge.Center, 0, 0, 960, 540), 540));
        var go = new Button(Words.Capitals("label.start")) { Name = "Go", Kind = ButtonKind.Main, Place = Place.Hung(Edge.BottomRight, 0, 0, 296, 64), Icon = "drive", Style = TypeStyle.Button.Sized(26) };
        var window = new Window(Words.Capitals("settings.before_game"), 960, 500)
        {
            Name = "Before the first drive", IsHidden = true, Children = [language.Sheet],
            Content =
            [
                new Column { Name = "Rows", Place = Place.Across(0, SettingRow.RowHeight * 2), Stretches = true, Spacing = 0, Children = [new SettingRow("language", "label.settings.language", language.Key), new SettingRow("quality", "label.settings.graphics", graphics)] },
                steering, go,
            ],
        };
        wire = (canvas, controller) =>
        {
            var logic = new UISettingsWindowBeforeGame { _canvas = canvas, _languageController = language.Wire(), _graphicsController = Add(graphics, new UiSettingsGraphicsController { _buttonTriggers = graphics.Buttons }) };
            Add(steering, new UiSettingsControlTypeSwitcher { _buttonTriggers = steering.Buttons });
            controller._windowBeforeGame = Add(window, logic);
            // Go and the window's own Close key lead to the same method, so leaving by either has
            // the same effect. Close is found by its name.
            go.Get<UiButton>().Wired.To(logic.Close);
            window.Object.Child("Close")!.Get<UiButton>()!.Wired.To(logic.Close);
        };
        return window;
    }

    private static SettingPlates Quality() => new((Words.Key("label.quality.low"), null), (Words.Key("label.quality.medium"), null), (Words.Key("label.quality.high"), null)) { Name = "Graphics" };

    /// <summary>
    /// The height serves twice: in the place, and as Height, which turns the plates to the form
    /// with the picture over the words. Each option therefore needs an icon.
    /// </summary>
    private static SettingPlates Steering(float top, float height) => new(
        (Words.Key("label.settings.steering.arrows"), "control-arrows"), (Words.Key("label.settings.steering.tilt"), "control-tilt"),
        (Words.Key("label.settings.steering.wheel"), "drive"), (Words.Key("settings.steering.simple"), "control-free-wheel"))
    { Name = "Steering", Place = Place.Across(top, height), Height = height };

    private static Column Page(string name, params Piece[] rows) => new() { Name = name, Place = Place.Inset(0, 72, 0, 0), Spacing = 0, Stretches = true, Children = rows };

    /// <summary>
    /// Needs a piece that is already built. It returns the part in its own type, so a call can
    /// stand inside an initializer or before a method name.
    /// </summary>
    internal static T Add<T>(Piece piece, T part) where T : Component => (T)piece.Object.Add(part);
}
