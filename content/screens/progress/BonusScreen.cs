/*
 * Builds two canvases: a small key, and the window with the steps. The key lies at order 25 and
 * the window at 123, so each has its own layer. Key gives the key two faces, and Item makes the
 * one step that OnlineBonusWindow takes as its template. Once both canvases are built, Make joins
 * window, controller and socket controller, and a press on the key calls the controller's Show.
 */
using Haulvane.Engine;
using Haulvane.Game.Progression;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>The bonus for time at the wheel: the key that counts down to it, and the window with its steps.</summary>
internal static class BonusScreen
{
    public static SceneObject[] Make()
    {
        // The two faces come back beside the key because the controller takes them by themselves,
        // as its available and not available containers.
        var key = Key(out var counts, out var ready);
        var keys = new ScreenCanvas { Name = "BonusKey", Order = 25, Children = [key] };
        var today = new Text { Name = "Today", Place = Place.Across(0, 28), Style = TypeStyle.Body.Sized(20), Color = Palette.Sand };
        var item = Item();
        // Steps are 176 wide with 16 between them: five take 5 * 176 + 4 * 16 = 944 of the
        // window's 1008, while six would need 1136.
        var steps = new Row { Name = "Steps", Place = Place.Inset(0, 48, 0, 0), Spacing = 16, Align = TextAlign.Center, Stretches = true, Children = [item] };
        var frame = new Window(Words.Capitals("online_bonus.title"), 1008, 408) { Name = "Online bonus", Content = [today, steps] };
        var canvas = new ScreenCanvas { Name = "BonusScreen", Order = 123, Children = [frame] };
        keys.Build(null);
        canvas.Build(null);

        // Socket and controller come first and the window takes the controller, so the links back
        // to the window are filled in once all three exist.
        var socket = new OnlineBonusSocketController();
        var controller = new UIOnlineBonusController { _getBonusButton = key.Get<UiButton>(), _minutesText = counts.Get<UiLabel>(), _notAvailableContainer = counts.Object, _availableContainer = ready.Object, _uiSocketController = socket, _lowerOnRoad = 92 };
        var window = new OnlineBonusWindow { _canvas = canvas.Get<UiCanvas>(), _currentOnlineText = today.Get<UiLabel>(), _template = item.Get<OnlineBonusItem>(), _uiController = controller, _backButton = frame.Get<UiButton>("Close") };
        (controller._uiWindow, socket._uiWindow, socket._uiController) = (window, window, controller);
        frame.Object.Add(window);
        key.Get<UiButton>().Wired.To(controller.Show);
        // These go on the window's canvas, though the controller also holds parts of the key on
        // the other one, so the two returned objects belong together.
        foreach (var part in new Component[] { socket, controller, new OnlineBonusInstaller { _uiController = controller } }) canvas.Object.Add(part);
        return [keys.Object, canvas.Object];
    }

    private static Piece Key(out Piece counts, out Piece ready)
    {
        counts = new Piece
        {
            Name = "Counts",
            Children = [new Icon("bonus") { Place = Place.Hung(Edge.Left, 12, 0, 36, 36) }, new Text { Name = "Minutes", Place = Place.Inset(56, 4, 8, 4), Style = TypeStyle.Caption, Color = Palette.Sand, Wraps = true }],
        };
        // Takes the same place as Counts and starts hidden, so the key shows the minutes first.
        ready = new Piece
        {
            Name = "Ready", Plate = "button-main", IsHidden = true,
            Children = [new Icon("bonus") { Place = Place.Hung(Edge.Left, 12, -2, 40, 40), Color = Palette.Ink }, new Text(Words.Key("online_bonus.available")) { Place = Place.Inset(60, 2, 8, 6), Style = TypeStyle.Button, Color = Palette.Ink }],
        };
        return new() { Name = "Bonus", Place = Place.OnScreen(1080, 104, 176, 64, Edge.TopRight), Plate = "glass-strong", Parts = [new UiButton { Highlighted = Palette.Pointed, PressedColor = Rgba.White }], Children = [counts, ready] };
    }

    private static Piece Item()
    {
        var button = new UiButton { Highlighted = Palette.Pointed, PressedColor = Rgba.White };
        var glow = new UiImage { Sprite = Skin.Plate("glow"), Kind = ImageKind.Sliced, TakesHits = false };
        // Check and Amount lie over each other in the middle, and CheckPriceContainer holds both.
        var price = new Piece
        {
            Name = "Price", Place = Place.AcrossBottom(14, 48, 8, 8),
            Children = [new Icon("check") { Name = "Check", Place = Place.Hung(Edge.Center, 0, 0, 40, 40) }, new Text { Name = "Amount", Style = TypeStyle.Title.Sized(36), Align = TextAlign.Center }],
            Logic = p => [new CheckPriceContainer { _checkImage = p.Get<UiImage>("Check"), _priceText = p.Get<UiLabel>("Amount") }],
        };
        // The height of 0 is filled by the row, which stretches its steps. The pivot is in the
        // middle, so scaling a step spreads evenly to both sides. The clear image gives presses a
        // surface over the whole step.
        return new()
        {
            Name = "Step", Place = Place.Sized(176, 0) with { Pivot = new(0.5f) }, Parts = [new UiImage { Color = Rgba.Clear }, button],
            Children =
            [
                new Piece { Name = "Glow", Parts = [glow] }, new Piece { Name = "Card", Plate = "card" },
                new Text { Name = "Status", Place = Place.Across(10, 28, 6, 6), Style = TypeStyle.Button, Align = TextAlign.Center },
                new Picture(null) { Name = "Picture", Place = Place.Hung(Edge.Top, 0, 42, 140, 116) },
                new Disc("advert") { Name = "Advert", Place = Place.Hung(Edge.TopRight, 8, 40, 40, 40), Color = Palette.Advert.Lower, IsHidden = true },
                price,
            ],
            Logic = item =>
            {
                // The price piece has run its own Logic by now, so its CheckPriceContainer can be
                // fetched. The names looked up here must match the children above.
                var logic = new OnlineBonusItem
                {
                    _currencyImage = item.Get<UiImage>("Picture"), _glow = glow, _checkPriceContainer = price.Get<CheckPriceContainer>(), _itemStatusText = item.Get<UiLabel>("Status"), _adsObject = item.Get<UiRect>("Advert").Object,
                };
                button.Wired.To(logic.GetReward);
                return [logic];
            },
        };
    }
}
