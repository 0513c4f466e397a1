/*
 * Builds the garage's home canvas in two stages: first a tree of pieces that says what is seen,
 * then, once Build has made the scene objects, the components that run it. Make puts TruckPlate
 * and the MenuKey pieces into the tree, and Inform ties the plate's labels to their logic
 * afterwards. UILobbyController, UILobbyWindow and UILobbyBottomBar are linked by references, and
 * the buttons call methods of the last two. Pieces are found again by name, so a Name here is a
 * lookup key.
 */
using Haulvane.Engine;
using Haulvane.Game.Garage;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>The garage's home: the plate about the truck, the ways to shops and worlds, and the start button.</summary>
internal static class HomeScreen
{
    /// <param name="offers">On a canvas of their own, beside this one.</param>
    public static SceneObject Make(UIPanelMove? offers)
    {
        var info = TruckPlate();
        // The first string is the name by which the wiring below finds the key, so the two must
        // match. The place in the list gives the offset: Photo, at index 4, starts at 4 + 112 * 4
        // = 452 and ends at 564, which leaves 4 of the menu's 568. A sixth key needs a wider menu.
        var keys = new (string Name, string Icon, string Caption)[]
        {
            ("Garage", "upgrade", "label.garage"), ("Shop", "shop", "label.shop"), ("Company", "company", "lobby.bottom.company"), ("Worlds", "worlds", "label.worlds"), ("Photo", "photo", "lobby.screenshot"),
        }.Select((key, i) => MenuKey(key.Name, key.Icon, key.Caption, i)).ToArray();
        var menu = new Piece { Name = "Menu", Place = Place.OnScreen(24, 608, 568, 88, Edge.BottomLeft), Plate = "glass", Children = keys };
        var start = new Button(Words.Capitals("label.start")) { Name = "Start_Button", Kind = ButtonKind.Hero, Icon = "drive", IconSize = 40, Place = Place.OnScreen(960, 608, 296, 88, Edge.BottomRight), Style = TypeStyle.Title.Sized(40) };
        var home = new Button(Words.Capitals("lobby.main")) { Name = "MainMenuButton", Icon = "garage", Place = Place.OnScreen(960, 536, 296, 56, Edge.BottomRight), IsHidden = true };
        var bar = new Piece { Name = "BottomBar", Children = [menu, home, start] };
        var back = new Button(Words.Capitals("back")) { Name = "Back", Icon = "back", Place = Place.OnScreen(24, 640, 200, 56, Edge.BottomLeft) };
        var turning = new Piece { Name = "Turning", Children = [back], IsHidden = true };
        var lobby = new Piece { Name = "Lobby", Children = [bar], IsHidden = true };
        // Home itself is shown, but both its children start hidden, so nothing of it is seen until
        // the lobby or the turning view is switched on.
        var all = new Piece { Name = "Home", Children = [lobby, turning] };
        // The shop shows the plate too, when all else is gone.
        var canvas = new ScreenCanvas { Name = "LobbyScreen", Order = 20, Children = [all, info] };
        // Has to come before the lines below: they put components on Object and look up parts with
        // Get, and both need the built scene objects.
        canvas.Build(null);

        var controller = new UILobbyController { LobbyObject = all.Object };
        var slide = new UIPanelMove();
        menu.Object.Add(slide);
        // The slide on the menu is this canvas's own; offers comes from the other canvas and may
        // be null. _btns takes the five menu keys in their order, then start, but not the main
        // menu button.
        var bottom = new UILobbyBottomBar { _uiLobbyController = controller, _uiPanelMove = slide, _uiOfferPanelMove = offers, _window = bar.Object, _startBtn = start.Object, _mainMenuButton = home.Object, _btns = [.. keys.Select(k => k.Object), start.Object] };
        bar.Object.Add(bottom);
        var window = new UILobbyWindow { _canvas = canvas.Get<UiCanvas>(), _uiLobbyBottomBar = bottom, _rotationWindow = turning.Object, RotationBackButton = back.Get<UiButton>(), uiLobbyTruckInfo = Inform(info) };
        lobby.Object.Add(window);
        // Closes the ring: the bottom bar needed the controller and the window needed the bottom
        // bar, so the controller can get its window only now.
        controller._uiLobbyWindow = window;
        all.Object.Add(controller);
        canvas.Object.Add(new UILobbyInstaller { _uiLobbyController = controller, _uiLobbyBottomBar = bottom });

        start.Get<UiButton>().Wired.To(bottom.StartBtn);
        home.Get<UiButton>().Wired.To(bottom.ReturnToMainMenu);
        menu.Get<UiButton>("Garage").Wired.To(bottom.ImprovementsBtn);
        menu.Get<UiButton>("Shop").Wired.To(window.ShowShop);
        menu.Get<UiButton>("Company").Wired.To(bottom.InDevelopmentBtn);
        menu.Get<UiButton>("Worlds").Wired.To(window.ShowMap);
        menu.Get<UiButton>("Photo").Wired.To(window.Screenshot);
        return canvas.Object;
    }

    /// <summary>An icon over its word; a thin line parts it from its neighbour.</summary>
    private static Piece MenuKey(string name, string icon, string caption, int index)
    {
        const float width = 112;
        var button = new UiButton { FadeSeconds = 0 };
        var light = new UiImage { Sprite = Skin.Shape("fill-10"), Kind = ImageKind.Sliced, Color = Rgba.Clear, TakesHits = false };
        // The line stands at the key's left edge, so the first key has none: five keys get four
        // lines.
        Piece[] line = index == 0 ? [] : [new() { Name = "Line", Place = new(new(0, 0), new(0, 1), new(0.5f), new(0, 0), new(1, 0)), Plate = "key-line" }];
        // The clear image shows nothing but gives the whole 112 by 88 cell a surface for presses;
        // the light above it lets them through.
        return new Piece
        {
            Name = name, Place = Place.At(4 + width * index, 0, width, 88), Parts = [new UiImage { Color = Rgba.Clear }, button, new KeyLight { Button = button, Light = light }],
            Children =
            [
                new Piece { Name = "Light", Place = Place.Inset(4), Parts = [light] },
                new Icon(icon) { Name = "Icon", Place = Place.Hung(Edge.Top, 0, 10, 40, 40) },
                new Text(Words.Capitals(caption)) { Name = "Caption", Place = Place.AcrossBottom(12, 24, 4, 4), Style = TypeStyle.Button.Sized(18), Color = Palette.Sand, Align = TextAlign.Center },
                .. line,
            ],
        };
    }

    private static Piece TruckPlate() => new()
    {
        Name = "TruckInfo", Place = Place.OnScreen(24, 104, 272, 160), Plate = "glass", IsHidden = true,
        Children =
        [
            new Picture(null) { Name = "Logo", Place = Place.At(16, 14, 40, 40) },
            new Text { Name = "Model", Place = Place.Across(12, 44, 68, 12), Style = TypeStyle.Name.Sized(28) },
            new Piece { Name = "Line", Place = Place.Across(72, 1, 16, 16), Parts = [new UiImage { Color = Palette.Chalk.Fade(0.2f), TakesHits = false }] },
            new Text { Name = "Rank", Place = Place.At(16, 84, 124, 24), Color = Palette.Sand },
            new Text { Name = "Level", Place = Place.At(16, 106, 124, 46), Style = TypeStyle.Name.Sized(38) },
            new Text(Words.Key("label.wheelbase")) { Name = "Wheelbase", Place = Place.At(148, 84, 112, 24), Color = Palette.Sand },
            new Text { Name = "Axles", Place = Place.At(148, 106, 112, 46), Style = TypeStyle.Name.Sized(23) },
        ],
    };

    private static UILobbyTruckInfo Inform(Piece plate)
    {
        var slide = new UIPanelMove { _direction = UIPanelMove.Direction.Left };
        // The names must match those in TruckPlate: Rank goes to LevelName, Level to LevelCount
        // and Axles to _chassiText. Wheelbase is a fixed caption and is not handed on.
        var info = new UILobbyTruckInfo
        {
            UIPanelMove = slide, _icon = plate.Get<UiImage>("Logo"), _modelText = plate.Get<UiLabel>("Model"), LevelName = plate.Get<UiLabel>("Rank"), LevelCount = plate.Get<UiLabel>("Level"), _chassiText = plate.Get<UiLabel>("Axles"),
        };
        plate.Object.Add(slide);
        plate.Object.Add(info);
        return info;
    }
}
