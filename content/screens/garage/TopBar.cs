/*
 * Builds the strip of keys and balances, and a shade at the foot of the screen that belongs to it
 * but is drawn on a far lower layer. Make lays out the pieces, builds both canvases, then adds the
 * components and joins the buttons to methods of UIMainTopBarWindow, the keys by way of Wire.
 * Buttons that belong to a window type are also listed in TopButtons, which pairs type and button.
 * The controller comes last and gets the window and the shade.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Progression;
using Haulvane.Game.UI;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>The strip above the garage: level, keys, balances.</summary>
internal static class TopBar
{
    /// <summary>Balances are to be read while a window is open, which lies one higher.</summary>
    private const int AboveDim = 201;

    /// <summary>
    /// Keys are 56 wide at steps of 60, so 4 remain between them. The seven start at 84, 144 and so
    /// on to 444, and the last ends at 500.
    /// </summary>
    private const float Key = 56, Step = 60, FirstKey = 84;

    public static SceneObject Make()
    {
        var keys = new[] { "settings", "gift", "licence", "clan", "rating", "news", "share-log" }
            .Select((icon, i) => new IconKey(icon) { Name = icon, Place = Place.Hung(Edge.Left, FirstKey + Step * i, 0, Key, Key), IconSize = 32 }).ToArray();
        BalancePlate money = new(CurrencyType.Soft, "0") { Name = "Money", Place = Place.Hung(Edge.Right, 176, 0, 196, 48) }, gold = new(CurrencyType.Hard, "0") { Name = "Gold", Place = Place.Hung(Edge.Right, 16, 0, 152, 48) };
        var currency = new UICurrency();
        var items = new Piece
        {
            Name = "ItemsScaler", Place = Place.Inset(24, 0, 8, 0),
            Children = [ProgressScreens.LevelBadge(Place.Hung(Edge.Left, 0, 0, 60, 56)), .. keys, money, gold],
        };
        var bar = new Piece { Name = "Bar", Place = Place.Across(0, 80), Plate = "top-bar", Children = [items] };
        var canvas = new ScreenCanvas { Name = "TopBar", Order = AboveDim, Children = [bar] };
        // Below all windows: the lower edge of the picture, where the menu lies.
        var shade = new Piece { Name = "Shade", Place = Place.AcrossBottom(0, 260), Parts = [new UiImage { Color = Palette.Ink.Fade(0), LowerColor = Palette.Ink.Fade(0.6f), TakesHits = false }] };
        var edges = new ScreenCanvas { Name = "Vignette", Order = 10, Children = [shade], IsHidden = true };
        canvas.Build(null);
        // Hung under the top bar's object, so the bar must be built first, and the one returned
        // object carries both canvases. Order 10 keeps the shade under the lobby, which has 20.
        edges.Build(canvas.Object.Transform);

        (currency._softCurrencyText, currency._hardCurrencyText) = (money.Get<UiLabel>("Amount"), gold.Get<UiLabel>("Amount"));
        items.Object.Add(currency);
        var slide = new UIPanelMove { _direction = UIPanelMove.Direction.Top };
        var window = new UIMainTopBarWindow
        {
            _uiPanelMove = slide, _canvas = canvas.Get<UiCanvas>(), _window = bar.Object.Get<UiRect>(), _headerItems = items.Object.Get<UiRect>(), _fullVersion = [.. keys.Select(k => k.Object)],
            _shareButton = items.Get<UiButton>("share-log"),
        };
        bar.Object.Add(slide);
        bar.Object.Add(window);
        // Not part of the tree above, so it is built by itself onto the gift key, which must exist
        // by now.
        var waits = new Badge { Name = "Waits", Place = Place.Hung(Edge.TopRight, 4, 4, 16, 16), IsHidden = true };
        waits.Build(items.Object.Child("gift")!.Transform);
        items.Object.Add(new UIDailyGiftsAvailable { _markerAvilable = waits.Object });
        Wire("settings", window.SettingsBtn, WindowType.SETTINGS);
        Wire("gift", window.DailyGiftsBtn, WindowType.DAILY_GIFTS);
        Wire("licence", window.LicenseBtn, WindowType.LICENSE);
        Wire("clan", window.GroupBtn, null);
        Wire("rating", window.LeaderBtn, null);
        Wire("news", window.NewsBtn, WindowType.NEWS);
        Wire("share-log", window.ShareBtn, null);
        money.Get<UiButton>("Add").Wired.To(window.BankSoftBtn);
        gold.Get<UiButton>("Add").Wired.To(window.BankGoldBtn);
        // Both entries have the type BANK, and the currency tells them apart. Add is looked up
        // within its own plate, since both plates hold a button of that name.
        window.TopButtons.Add(new() { Type = WindowType.BANK, Button = money.Get<UiButton>("Add"), Currency = CurrencyType.Soft });
        window.TopButtons.Add(new() { Type = WindowType.BANK, Button = gold.Get<UiButton>("Add"), Currency = CurrencyType.Hard });

        var controller = new UIMainTopBarController { _uiMainTopBarWindow = window, _vinet = edges.Object };
        window._uiMainTopBarController = controller;
        canvas.Object.Add(controller);
        return canvas.Object;

        void Wire(string key, Action pressed, WindowType? opens)
        {
            var button = items.Get<UiButton>(key);
            button.Wired.To(pressed);
            // Clan, rating and share-log come with null: they get their handler like the rest but
            // no entry in TopButtons.
            if (opens is { } type) window.TopButtons.Add(new() { Type = type, Button = button });
        }
    }
}
