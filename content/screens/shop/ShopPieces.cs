/*
 * Supplies the shop's screens with ready pieces and with the wiring for those that need it. A
 * screen puts a Slot into a Strip and the Strip into Bottom, builds its canvas, and then calls
 * Wire on the built strip to make the arrows work and get the pattern slot back. Tab and Switch go
 * together in the same way, one before the build and one after it. Sizes rest on a few shared
 * constants, so that strip, keys and panel fit over one another.
 */
using Haulvane.Engine;
using Haulvane.Game.Garage;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>What the shop's screens have in common: a strip of things along the lower edge, tabs above it, and a word about what can't be had yet.</summary>
internal static class ShopPieces
{
    public const float SlotHeight = 132;
    /// <summary>
    /// Counted from the lower edge: the strip takes 24 to 156, the line starts 16 above it at 172
    /// and ends at 228, which leaves 16 to the top of the 244 high Bottom. A change to SlotHeight
    /// or LineAt must keep this sum.
    /// </summary>
    private const float Margin = 24, LineHeight = 56, LineAt = 172;

    /// <summary>Comes in from below, with some more body behind the edge.</summary>
    public static Piece Bottom(params Piece[] children) => new()
    {
        Name = "Bottom", Place = Place.AcrossBottom(0, 244), IsHidden = true, Parts = [new UIPanelMove { _direction = UIPanelMove.Direction.Bottom }],
        Children = [new Piece { Name = "Shade", Place = Place.Inset(0, -16, 0, -40), Parts = [new UiImage { Color = Palette.DimGarage with { A = 0.01f }, LowerColor = Palette.DimGarage, TakesHits = false }] }, .. children],
    };

    /// <summary>Keys and tabs over the strip; each as wide as its words.</summary>
    public static Row Line(params Piece[] keys) => new() { Name = "Line", Place = Place.Hung(Edge.BottomLeft, Margin, LineAt, 0, LineHeight), Fits = true, Children = keys };

    public static Button Key(string name, string icon) => new() { Name = name, Icon = icon, Place = Place.Sized(LineHeight, LineHeight) };

    /// <summary>
    /// Unlike Key it carries HoldWires, since Wire needs both the press and the release.
    /// </summary>
    private static Button Arrow(string name, string icon) => new() { Name = name, Icon = icon, Place = Place.Sized(LineHeight, LineHeight), Parts = [new HoldWires()] };

    /// <summary>
    /// Ends at 172 + 64 = 236, still within Bottom. The arrows of a Strip are set 16 to the left of
    /// it, so its width also decides where they stand.
    /// </summary>
    public static Place MainKey => Place.Hung(Edge.BottomRight, Margin, LineAt, StatPanels.Width, 64);

    public static PriceButton Price(string name) => new() { Name = name, Place = MainKey, Style = TypeStyle.Button.Sized(24), IsHidden = true };

    /// <summary>Things side by side from edge to edge, the first being the pattern of all, and keys that move them while they are held.</summary>
    public static Piece Strip(Piece slot) => new()
    {
        Name = "Strip",
        Children =
        [
            new Scroller { Name = "List", Place = Place.AcrossBottom(Margin, SlotHeight), Across = true, Rows = [slot] },
            new Row { Name = "Arrows", Place = Place.Hung(Edge.BottomRight, Margin + StatPanels.Width + 16, LineAt, 120, LineHeight), IsHidden = true, Children = [Arrow("Left", "previous"), Arrow("Right", "next")] },
        ],
    };

    /// <summary>Answers the pattern.</summary>
    public static SceneObject Wire(SceneObject strip)
    {
        // Takes a strip that is already built; List, Arrows, Left and Right are the names Strip
        // gives.
        var (scroll, arrows) = (strip.Child("List")!.Get<UiScroll>()!, strip.Child("Arrows")!);
        var mover = new UIShopScroll { scrollRect = scroll, arrows = arrows };
        scroll.Object.Add(mover);
        HoldWires left = arrows.Child("Left")!.Get<HoldWires>()!, right = arrows.Child("Right")!.Get<HoldWires>()!;
        left.Pressed.To(mover.MoveLeft);
        right.Pressed.To(mover.MoveRight);
        // Either key stops the movement when let go; without this the strip would get no word that
        // the hold has ended.
        foreach (var key in new[] { left, right }) key.Released.To(mover.StopScroll);
        // Set on the content and not on the scroller, so things can slide to the screen's edge
        // while the first and last still rest 24 from it.
        scroll.Content!.Get<UiList>()!.Margins = new(Margin, 0, Margin, 0);
        return scroll.Content.Object.Child("Slot")!;
    }

    /// <summary>
    /// The name is fixed because Wire finds the pattern by it.
    /// </summary>
    public static ListSlot Slot(float width, params Piece[] children) => new() { Name = "Slot", Place = Place.Sized(width, SlotHeight), Children = children };

    /// <summary>
    /// Makes a new disc at each reading, so every slot gets its own.
    /// </summary>
    public static Piece Lock => new Disc("lock") { Name = "Locked", Place = Place.Hung(Edge.TopRight, 8, 8, 30, 30), IconSize = 18, IsHidden = true };

    public static Piece Level => new()
    {
        Name = "Level", Place = Place.At(8, 8, 30, 26), Parts = [new UiImage { Sprite = Skin.Plate("plate"), TakesHits = false }],
        Children = [new Text("1") { Name = "Number", Align = TextAlign.Center, Style = TypeStyle.Caption with { Font = UiFonts.Bold } }],
    };

    /// <summary>
    /// The key is both the piece's name and the caption's text key. The plate starts clear, and
    /// Switch later gives it, the icon and the caption to the switcher.
    /// </summary>
    public static Piece Tab(string key, string icon) => new()
    {
        Name = key, Place = Place.Sized(0, 48),
        Parts = [new UiImage { Sprite = Skin.Plate("tab-current"), Color = Rgba.Clear }, new UiButton { PressedColor = Rgba.White, Disabled = Rgba.White }, new UiList { Down = false, Spacing = 10, AlignV = TextAlignV.Middle, Margins = new(20, 0, 20, 0) }, new UiFit { Width = FitKind.Preferred }],
        Children = [new Icon(icon) { Name = "Icon", Place = Place.Sized(24, 24) }, new Text(Words.Capitals(key)) { Name = "Caption", Place = Place.Sized(0, 24), Style = TypeStyle.Button, Fits = true }],
    };

    public static Piece Tabs(params Piece[] tabs) => new()
    {
        Name = "Tabs", Place = Place.Sized(0, LineHeight), Plate = "tabs", Children = tabs,
        Parts = [new UiList { Down = false, AlignV = TextAlignV.Middle, Margins = new(4, 0, 4, 0) }, new UiFit { Width = FitKind.Preferred }],
    };

    /// <summary>
    /// Expects a built piece made by Tab, as it asks for the button, the plate, Icon and Caption.
    /// Call it once for each tab, since each call adds another switcher.
    /// </summary>
    public static UIShopSwitcherButton Switch(Piece tab)
    {
        var o = tab.Object;
        var switcher = new UIShopSwitcherButton
        {
            button = o.Get<UiButton>(), image = o.Get<UiImage>(), graphics = [tab.Get<UiImage>("Icon"), tab.Get<UiLabel>("Caption")],
            activeColor = Palette.Ink, inactiveColor = Palette.Sand,
        };
        o.Add(switcher);
        return switcher;
    }

    /// <summary>Between the panels at the sides.</summary>
    public static Notice Reason(float left, float width) => new() { Name = "Reason", Strip = Place.OnScreen(left, 92, width, 120, Edge.Top) };
}
