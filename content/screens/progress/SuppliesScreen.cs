/*
 * Builds the window where supplies for fuel, energy and durability are shown, used and bought.
 * Make lays out tabs, a gauge of ten cells, a scrolling list of tiles and one large offer, and
 * builds the canvas. The Wire methods then look up the built parts by name, fill the game's
 * components with them and attach these to the pieces. Each Wire method relies on the names given
 * in its matching layout method, so a renamed piece must be renamed in both. At the end the window
 * logic, its controller and the installer are tied together.
 */
using Haulvane.Engine;
using Haulvane.Game.Progression;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>What helps against an empty tank, a tired driver and a broken truck.</summary>
internal static class SuppliesScreen
{
    /// <summary>
    /// Shared by the tiles, the free place and the offer, so that they stay in line. Two tiles and
    /// a gap are 208 * 2 + 16 = 432 wide, and 244 + 308 = 552 leaves 24 below in the window of 576.
    /// </summary>
    private const float TileTop = 244, TileHeight = 308, TileWidth = 208, Gap = 16;

    public static SceneObject Make()
    {
        var tabs = new Tabs
        {
            Name = "Tabs", Place = Place.At(24, 24, 528, 64),
            Items = [(Words.Capitals("resources_windows.1.resource_name"), "fuel"), (Words.Capitals("resources_windows.2.resource_name"), "energy"), (Words.Capitals("resources_windows.3.resource_name"), "durability")],
        };
        var close = new Button { Name = "Close", Place = Place.Hung(Edge.TopRight, 24, 24, 56, 56), Icon = "close" };
        // Shares the corner with the close key and is wider, so it starts hidden. It begins at 944
        // - 24 - 344 = 576, which is 24 to the right of the tabs' end at 552.
        var ride = new Button(Words.Capitals("inventory.to_service")) { Name = "To truck stop", Place = Place.Hung(Edge.TopRight, 24, 24, 344, 64), Kind = ButtonKind.Main, Icon = "truck-stop", IsHidden = true };
        var gauge = Gauge();
        var words = new Text { Name = "Words", Place = Place.Inset(16, 0, 16, 0) };
        var strip = new Piece { Name = "Strip", Place = Place.Across(182, 38, 24, 24), Plate = "well-8", Children = [words] };
        var tile = Tile();
        // Holds a single tile, which serves as the pattern for the list logic below.
        var tiles = new Scroller { Name = "Supplies", Place = Place.At(24, TileTop, TileWidth * 2 + Gap, TileHeight), Across = true, Spacing = Gap, Rows = [tile] };
        var empty = new Piece
        {
            Name = "Nothing", Place = Place.At(24, TileTop, TileWidth * 2 + Gap, TileHeight), Plate = "inset", IsHidden = true,
            Children = [new Text(Words.Key("inventory.nothing")) { Place = Place.Inset(32, 24, 32, 24), Color = Palette.Sand, Align = TextAlign.Center, Wraps = true }],
        };
        // One kind alone leaves its neighbour's place free.
        var free = new Piece { Name = "Free place", Place = Place.At(24 + TileWidth + Gap, TileTop, TileWidth, TileHeight), Plate = "inset", IsHidden = true };
        // The offer begins at 944 - 24 - 448 = 472. The free place ends at 248 + 208 = 456, so the
        // usual gap of 16 remains between them.
        var offer = Offer();
        var window = new Piece { Name = "Inventory", Place = Place.Hung(Edge.Center, 0, 40, 944, 576), Plate = "window", Children = [tabs, gauge, strip, empty, free, tiles, offer, close, ride] };
        var canvas = new ScreenCanvas { Name = "SuppliesScreen", Order = 112, Children = [window] };
        // Everything below asks for built objects and components, so the canvas must be built
        // first.
        canvas.Build(null);

        // The tile is wired before the list is made, because the list receives the finished tile's
        // object as UIItemObject.
        var item = WireTile(tile);
        var list = new UIInventoryItemList { _scrollRect = tiles.Get<UiScroll>(), _content = tiles.Get<UiRect>("List"), UIItemObject = item.Object, _empty = empty.Object, _free = free.Object };
        tiles.Object.Add(list);
        var socket = new UIInventorySocketController();
        // Controller and window refer to each other. The controller is made first without its
        // window, goes into the window's initializer, and gets its _uiInventoryWindow once the
        // window exists.
        var controller = new UIInventoryController { UIInventorySocketController = socket };
        // WireGauge and WireOffer run inside this initializer and attach their own components to
        // their pieces on the way.
        var logic = new UIInventoryWindow
        {
            _canvas = canvas.Get<UiCanvas>(), UIInventoryController = controller, ResourceTabs = tabs.Get<Choice>(), ResourceIndicator = WireGauge(gauge),
            ItemList = list, CloseButton = close.Object, ToSTOButton = ride.Object, NarrativeText = words.Get<UiLabel>(), _recoveryCrutch = WireOffer(offer),
        };
        controller._uiInventoryWindow = logic;
        window.Object.Add(logic);
        close.Get<UiButton>().Wired.To(logic.ButtonClose);
        ride.Get<UiButton>().Wired.To(logic.ButtonToSTO);
        // The socket, the controller and the installer belong to the canvas, while the window
        // logic sits on the window piece.
        foreach (var part in new Component[] { socket, controller, new UIInventoryInstaller { _controller = controller } }) canvas.Object.Add(part);
        return canvas.Object;
    }

    /// <summary>
    /// The gauge is 944 - 32 - 32 = 880 wide. Ten cells of 54 take 540 of the row's 612, which
    /// leaves 72, or 8 for each of the nine gaps.
    /// </summary>
    private static Piece Gauge() => new()
    {
        Name = "Gauge", Place = Place.Across(116, 52, 32, 32),
        Children =
        [
            new Icon("fuel") { Name = "Icon", Place = Place.At(0, 0, 52, 52) },
            new Text { Name = "Count", Place = Place.At(72, 0, 200, 52), Style = TypeStyle.Title.Sized(44) },
            new Row { Name = "Cells", Place = Place.Hung(Edge.Right, 0, 0, 612, 44), Children = [.. Enumerable.Range(1, 10).Select(Cell)] },
        ],
    };

    /// <summary>
    /// The same image is drawn inside the cell and given to UIFillableCell as its Filler, so a
    /// change to the filler shows at once. With an inset of 4 it measures 46 by 36 in a cell of 54
    /// by 44.
    /// </summary>
    private static Piece Cell(int number)
    {
        var fill = new UiImage { Sprite = Skin.Shape("fill-4"), Kind = ImageKind.Filled, FillKind = FillKind.Length, TakesHits = false };
        return new() { Name = "Cell " + number, Place = Place.Sized(54, 44), Plate = "cell-large", Children = [new Piece { Name = "Fill", Place = Place.Inset(4), Parts = [fill] }], Parts = [new UIFillableCell { Filler = fill }] };
    }

    private static UIInventoryResourceIndicatorOld WireGauge(Piece gauge)
    {
        // One indicator serves all three resources: it holds a sprite for each, and the fuel icon
        // in the layout is what stands there at first.
        var indicator = new UIInventoryResourceIndicatorOld
        {
            Icon = gauge.Get<UiImage>("Icon"), ResourceCountText = gauge.Get<UiLabel>("Count"), Cells = [.. gauge.Object.AllInChildren<UIFillableCell>(true)],
            FuelSprite = Skin.Icon("fuel"), EnergySprite = Skin.Icon("energy"), DurabilitySprite = Skin.Icon("durability"),
        };
        gauge.Object.Add(indicator);
        return indicator;
    }

    /// <summary>
    /// From the top: the name ends at 40, the picture runs from 46 to 170 and the effect from 178
    /// to 222. The key begins at 308 - 16 - 60 = 232, so a taller part would run into the next one.
    /// </summary>
    private static Piece Tile() => new()
    {
        Name = "Supply", Place = Place.Sized(TileWidth, TileHeight), Plate = "card",
        Children =
        [
            new Text { Name = "Name", Place = Place.Across(12, 28, 10, 10), Style = TypeStyle.Button, Align = TextAlign.Center },
            new Picture(null) { Name = "Picture", Place = Place.Hung(Edge.Top, 0, 46, 160, 124) },
            new Text { Name = "Effect", Place = Place.Across(178, 44, 8, 8), Style = TypeStyle.Title.Sized(36), Color = Palette.Amber, Align = TextAlign.Center },
            new Button(" ") { Name = "Use", Place = Place.AcrossBottom(16, 60, 16, 16), Style = TypeStyle.Button.Sized(18) },
            Frame(),
        ],
    };

    /// <summary>
    /// Turns the built tile into a working item and returns it for the list. Count has no piece of
    /// its own: it is the label found inside the Use key, so that key must keep a label.
    /// </summary>
    private static UIInventoryItem WireTile(Piece tile)
    {
        var use = tile.Get<UiButton>("Use");
        var (group, button, frame) = (new UiGroup(), new CustomButton(), new UIInventoryBtn { _frame = tile.Get<UiImage>("Frame") });
        var item = new UIInventoryItem
        {
            _customButton = button, _uiInventoryBtn = frame, _group = group, NameText = tile.Get<UiLabel>("Name"), Count = use.Object.GetInChildren<UiLabel>(true), Effect = tile.Get<UiLabel>("Effect"), IconImage = tile.Get<UiImage>("Picture"),
        };
        // CustomButton goes on the Use key's object, where the UiButton is. The group, the frame
        // logic and the item go on the tile itself, so the item's object is the whole tile.
        use.Object.Add(button);
        foreach (var part in new Component[] { group, frame, item }) tile.Object.Add(part);
        use.Wired.To(item.BuyBtnClick);
        return item;
    }

    /// <summary>
    /// The texts start at 212, clear of the picture, which ends at 24 + 168 = 192. The name is set
    /// to the bottom of its box, so a name of one line still stands close above the effect.
    /// </summary>
    private static Piece Offer() => new()
    {
        Name = "Full", Place = Place.Hung(Edge.TopRight, 24, TileTop, 448, TileHeight), Plate = "card",
        Children =
        [
            new Picture(null) { Name = "Picture", Place = Place.At(24, 20, 168, 196) },
            new Text { Name = "Name", Place = Place.Across(64, 76, 212, 16), Style = TypeStyle.Title, AlignV = TextAlignV.Bottom, Wraps = true },
            new Text(Words.Capitals("maximally")) { Name = "Effect", Place = Place.Across(146, 30, 212, 16), Style = TypeStyle.Heading, Color = Palette.Amber },
            new PriceButton { Name = "Buy", Place = Place.AcrossBottom(16, 60, 20, 20), Style = TypeStyle.Heading },
            Frame(),
        ],
    };

    /// <summary>
    /// Mirrors WireTile for the offer, but the key is a PriceButton, from which the
    /// UIButtonCurrency is taken. That component must be there, since its _blockAlpha is set right
    /// away.
    /// </summary>
    private static UIRecoveryPointItemCrutch WireOffer(Piece offer)
    {
        var buy = offer.Get<UiButton>("Buy");
        var (group, button, frame) = (new UiGroup(), new CustomButton(), new UIInventoryBtn { _frame = offer.Get<UiImage>("Frame") });
        var full = new UIRecoveryPointItemCrutch
        {
            _customButton = button, _uiInventoryBtn = frame, NameText = offer.Get<UiLabel>("Name"), IconImage = offer.Get<UiImage>("Picture"), _btnBuy = buy.Object.Get<UIButtonCurrency>(), _group = group,
        };
        // The whole card fades already.
        full._btnBuy!._blockAlpha = 1;
        buy.Object.Add(button);
        foreach (var part in new Component[] { group, frame, full }) offer.Object.Add(part);
        buy.Wired.To(full.BuyBtnClick);
        return full;
    }

    /// <summary>Around a tile while it is pressed.</summary>
    private static Piece Frame() => new() { Name = "Frame", IsHidden = true, Parts = [new UiImage { Sprite = Skin.Shape("frame-14"), Kind = ImageKind.Sliced, Color = Palette.Orange, TakesHits = false }] };
}
