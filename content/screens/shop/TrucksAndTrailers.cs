/*
 * Builds the shop's screen and ties it to the game's shop components. Make first describes the
 * strips, windows and tabs as pieces, then builds the canvas, and only then wires, because wiring
 * works on the built scene objects. WireTrucks and WireTrailers do the same job for their own
 * half: a template slot, its scroll, the buttons and a window that holds them together. Both
 * halves share one shop window, one block window and one canvas. Parts are found by name, so the
 * names in the strip and window methods must match those in the wire methods.
 */
using Haulvane.Engine;
using Haulvane.Game.Garage;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>The shop: trucks and trailers in a strip, the chosen one in the garage behind it.</summary>
internal static class TrucksAndTrailers
{
    /// <summary>
    /// Way comes to 336, the panel's 328 and the gap of 8. The side panel's hidden offset and the
    /// width of the piece "Way" both rest on it.
    /// </summary>
    private const float SlotWidth = 184, KeyWidth = 48, Gap = 8, Way = StatPanels.Width + Gap;

    public static SceneObject Make()
    {
        Piece trucksTab = ShopPieces.Tab("shop.trucks", "truck"), trailersTab = ShopPieces.Tab("shop.trailers", "trailer");
        Button back = ShopPieces.Key("Back", "back"), photo = ShopPieces.Key("Photo", "photo");
        Piece trucks = TruckStrip(), trailers = TrailerStrip();
        // Both strips lie in the one bottom bar, above the line of keys, so the shop can move them
        // together through the bar's UIPanelMove.
        var bottom = ShopPieces.Bottom(trucks, trailers, ShopPieces.Line(back, ShopPieces.Tabs(trucksTab, trailersTab), photo));
        Piece truckWindow = TruckWindow(), trailerWindow = TrailerWindow();
        var turnedBack = new Button(Words.Capitals("back")) { Name = "End turning", Icon = "back", Place = Place.Hung(Edge.BottomLeft, 24, 24, 176, 56) };
        var turning = new Piece { Name = "Turning", IsHidden = true, Children = [turnedBack] };
        var reason = ShopPieces.Reason(334, 500);
        // As wide as the way of the side panel, and there before it is.
        var way = new Piece { Name = "Way", Place = Place.At(0, 0, Way, 1) };
        var canvas = new ScreenCanvas { Name = "ShopObject", Order = 20, IsHidden = true, Children = [way, truckWindow, trailerWindow, bottom, turning, reason] };
        // Build makes the scene objects behind the pieces. All that reads Object or Get below has
        // to come after it, and a piece must already be in the canvas tree to be wired.
        canvas.Build(null);

        // Socket, controller and shop point at one another, so no single order of construction can
        // fill every field. The links that close the rings are set as soon as both ends exist.
        var socket = new UIShopSocketController();
        var controller = new UIShopController { uiShopSocketController = socket };
        socket.uiShopController = controller;
        var shop = new UIShopWindow
        {
            uiShopController = controller, BtnTruck = ShopPieces.Switch(trucksTab), BtnTrailer = ShopPieces.Switch(trailersTab), rotationWindow = turning.Object, RotationBackButton = turnedBack.Get<UiButton>(),
            bottom = bottom.Object.Get<UIPanelMove>(), ShopObject = canvas.Object,
        };
        controller.uiShopWindow = shop;
        // One block window serves trucks and trailers alike, so it is made before either half is
        // wired.
        var block = reason.Wire<UIBlockWindow>();
        shop.TruckWindow = WireTrucks(truckWindow, trucks, way, shop, block, canvas.Get<UiCanvas>());
        shop.TrailerWindow = WireTrailers(trailerWindow, trailers, shop, block, canvas.Get<UiCanvas>());
        // These are added last, when the shop already has its truck and trailer windows and the
        // references among them are complete.
        foreach (var part in new Component[] { socket, shop, controller, new UIShopTrucksInstaller { _shopController = controller } }) canvas.Object.Add(part);
        trucksTab.Get<UiButton>().Wired.To(shop.ClickShopTruck);
        trailersTab.Get<UiButton>().Wired.To(shop.ClickShopTrailer);
        back.Get<UiButton>().Wired.To(shop.BtnToLobby);
        photo.Get<UiButton>().Wired.To(shop.Screenshot);
        return canvas.Object;
    }

    /// <summary>
    /// Describes one slot as a pattern, the strip that holds it, and the two keys for the chosen
    /// truck. "Drive" starts hidden, while WireTrucks hands both keys to UIShopTruckBtns.
    /// </summary>
    private static Piece TruckStrip()
    {
        // WireTrucks looks these children up by name. "Not ready", "Driven" and the others that
        // start hidden are passed on as objects or images for the slot to show.
        var slot = ShopPieces.Slot(SlotWidth,
            ListSlot.Chosen,
            new Piece { Name = "Not ready", Place = Place.Across(4, 18, 10, 10), IsHidden = true, Parts = [new UiImage { Sprite = Skin.Plate("hazard"), TakesHits = false }] },
            new Picture(null) { Name = "Picture", Place = Place.At(44, 8, 108, 82) },
            new Text { Name = "Brand", Place = Place.Across(86, 20, 12, 8), Style = TypeStyle.Caption with { Font = UiFonts.Bold } },
            new Text { Name = "Model", Place = Place.Across(104, 24, 12, 8), Style = TypeStyle.Button },
            ShopPieces.Level,
            new Disc("drive") { Name = "Driven", Place = Place.Hung(Edge.TopRight, 8, 8, 30, 30), Color = Palette.Orange, IconColor = Palette.Ink, IsHidden = true },
            ShopPieces.Lock);
        return new Piece
        {
            Name = "Trucks", IsHidden = true,
            Children = [ShopPieces.Strip(slot), ShopPieces.Price("Buy"), new Button(Words.Capitals("shop.drive")) { Name = "Drive", Kind = ButtonKind.Main, Icon = "drive", Place = ShopPieces.MainKey, Style = TypeStyle.Button.Sized(24), IsHidden = true }],
        };
    }

    private static Piece TruckWindow()
    {
        var height = StatPanels.TruckHeight;
        // The offset is 24 - 336 = -312, so the right edge begins 312 beyond the screen's. The
        // whole is 384 wide, which leaves the key between 72 and 24 from the edge. A slide of 336
        // to the left brings the right edge of the panel to 24 inside the screen.
        var side = new Piece
        {
            Name = "Side", Place = Place.Hung(Edge.TopRight, 24 - Way, StatPanels.Below, KeyWidth + Way, height),
            Children = [new Button { Name = "Values key", Icon = "info", Place = Place.At(0, 0, KeyWidth, 54) }, StatPanels.Truck(Place.At(KeyWidth + Gap, 0, StatPanels.Width, height))],
        };
        return new Piece { Name = "Truck shop", IsHidden = true, Children = [side] };
    }

    /// <summary>
    /// Needs built pieces. Scroll and buttons go on the strip, the window on its frame; as these
    /// lie in different branches of the canvas, the window also gets the strip as truckBottom.
    /// </summary>
    private static UIShopTrucksWindow WireTrucks(Piece frame, Piece strip, Piece way, UIShopWindow shop, UIBlockWindow block, UiCanvas canvas)
    {
        var slot = ShopPieces.Wire(strip.Object.Child("Strip")!);
        // Finds a named child of the slot and takes the first T on it or below it, so a label may
        // sit deeper, as the one inside "Level" can.
        T Part<T>(string name) where T : class => slot.Child(name)!.GetInChildren<T>(true)!;
        var scroll = new UIShopTruckSlotScroll { shopScroll = strip.Get<UIShopScroll>() };
        // "Level" is used twice: its label takes the text, and the object itself goes to
        // iconLevel.
        scroll.SlotTemplate = new UIShopTruckSlot
        {
            scroll = scroll, imageSlot = slot.Get<UiImage>(), imageSelect = Part<UiImage>("Chosen"), iconTruck = Part<UiImage>("Picture"), textBrandName = Part<UiLabel>("Brand"), textModelName = Part<UiLabel>("Model"),
            textLevel = Part<UiLabel>("Level"), iconLevel = slot.Child("Level"), selectIndicator = slot.Child("Driven"), block = slot.Child("Locked"), underDevelopment = slot.Child("Not ready"),
            colorEnable = Palette.Chalk, colorDisable = Palette.Dust,
        };
        slot.Add(scroll.SlotTemplate);
        slot.Get<UiButton>()!.Wired.To(scroll.SlotTemplate.OnClick);
        strip.Object.Add(scroll);

        var side = frame.Object.Child("Side")!;
        var (key, panel) = (side.Child("Values key")!, side.Child("Values")!);
        // The component sits on the values panel but moves "Side", which also holds the key, so
        // key and panel travel together. The piece "Way" is handed over as _windowMove, with the
        // width of the slide.
        var move = new UIMoveWindowHorizontal { _diretction = UIMoveWindowHorizontal.moveDirection.left, _window = side.Get<UiRect>(), _windowMove = way.Object.Get<UiRect>(), _duration = 0.4f };
        panel.Add(move);
        var buttons = new UIShopTruckBtns { btnBuy = strip.Get<UIButtonCurrency>("Buy"), btnSelect = strip.Get<UiButton>("Drive") };
        // The window takes scroll and buttons in its initializer, so their references back to it
        // can only be set afterwards. characteristicImage is the picture inside the key, which
        // starts with the same "info" icon that is passed here beside the arrow.
        var window = new UIShopTrucksWindow
        {
            _canvas = canvas, uiShopWindow = shop, slotScroll = scroll, shopBtns = buttons, characteristicsWindow = move, characteristic = StatPanels.WireTruck(panel), uiBlockWindow = block, truckBottom = strip.Object,
            characteristicKey = key, characteristicImage = key.GetInChildren<ButtonLook>(true)!.Content!.Object.GetInChildren<UiImage>(true), info = Skin.Icon("info"), arrow = Skin.Icon("next"),
        };
        (buttons.shopTrucksWindow, scroll.shopTrucksWindow) = (window, window);
        strip.Object.Add(buttons);
        frame.Object.Add(window);
        key.Get<UiButton>()!.Wired.To(window.ShowCharacteristics);
        buttons.btnBuy!.Get<UiButton>()!.Wired.To(buttons.ClickBtnBuy);
        buttons.btnSelect!.Wired.To(buttons.ClickBtnSelect);
        return window;
    }

    /// <summary>
    /// Like the truck strip but with one title for brand and model, and only a key to buy: there is
    /// none for driving.
    /// </summary>
    private static Piece TrailerStrip()
    {
        var slot = ShopPieces.Slot(SlotWidth,
            ListSlot.Chosen,
            new Picture(null) { Name = "Picture", Place = Place.At(16, 14, 152, 76) },
            new Text { Name = "Title", Place = Place.Across(100, 26, 12, 8), Style = TypeStyle.Button },
            ShopPieces.Level, ShopPieces.Lock);
        return new Piece { Name = "Trailers", IsHidden = true, Children = [ShopPieces.Strip(slot), ShopPieces.Price("Buy")] };
    }

    private static Piece TrailerWindow()
    {
        // The group takes no hits, so this notice does not catch presses meant for what lies under
        // it.
        var grown = new Piece
        {
            Name = "Grown", Place = Place.OnScreen(440, 400, 400, 72, Edge.Bottom), Plate = "popup", IsHidden = true, Parts = [new UiGroup { TakesHits = false }],
            Children = [new Text(Words.Key("mission.condition.trailer_level_purchase_header")) { Name = "Text", Place = Place.Inset(82, 0, 16, 0), Style = TypeStyle.Name }],
        };
        // The height of 116 holds the title from 12 to 48 and the row from 56 to 106, with 10 left
        // below.
        var values = StatPanels.Trailer(Place.Hung(Edge.TopRight, 24, StatPanels.Below, StatPanels.Width, 116));
        // "Grown" stands beside "Panels" and not in it. WireTrailers passes "Panels" on as
        // trailerWindows, so hiding that object leaves the notice alone.
        return new Piece { Name = "Trailer shop", IsHidden = true, Children = [new Piece { Name = "Panels", Children = [values] }, grown] };
    }

    /// <summary>
    /// Follows the steps of WireTrucks on built pieces. Here the values panel has no key of its
    /// own: it gets a UIPanelMove set to the right, which the window holds.
    /// </summary>
    private static UIShopTrailerWindow WireTrailers(Piece frame, Piece strip, UIShopWindow shop, UIBlockWindow block, UiCanvas canvas)
    {
        var slot = ShopPieces.Wire(strip.Object.Child("Strip")!);
        T Part<T>(string name) where T : class => slot.Child(name)!.GetInChildren<T>(true)!;
        var scroll = new UIShopTrailerSlotScroll { shopScroll = strip.Get<UIShopScroll>() };
        scroll.slotTemplate = new UIShopTrailerSlot
        {
            scroll = scroll, iconTruck = Part<UiImage>("Picture"), textBrandName = Part<UiLabel>("Title"), textLevel = Part<UiLabel>("Level"), panelSelect = slot.Child("Chosen"), iconLevel = slot.Child("Level"),
            block = slot.Child("Locked"), colorEnable = Palette.Chalk, colorDisable = Palette.Dust,
        };
        slot.Add(scroll.slotTemplate);
        slot.Get<UiButton>()!.Wired.To(scroll.slotTemplate.OnClick);
        strip.Object.Add(scroll);

        SceneObject panels = frame.Object.Child("Panels")!, values = panels.Child("Values")!, grown = frame.Object.Child("Grown")!;
        var move = new UIPanelMove { _direction = UIPanelMove.Direction.Right };
        values.Add(move);
        // The notice is driven through its group, and the component lives on the notice itself.
        var levelUp = new UIShopTrailerLevelUp { group = grown.Get<UiGroup>() };
        grown.Add(levelUp);
        var buttons = new UIShopTrailerBtns { btnBuy = strip.Get<UIButtonCurrency>("Buy") };
        strip.Object.Add(buttons);
        var window = new UIShopTrailerWindow
        {
            _canvas = canvas, uiShopWindow = shop, slotScroll = scroll, ShopBtns = buttons, levelUp = levelUp, characteristic = StatPanels.WireTrailer(values), trailerWindows = panels, trailerBottom = strip.Object,
            uiBlockWindow = block, UIPanelMove = move,
        };
        (buttons.shopTrailerWindowController, scroll.shopTrailerWindow) = (window, window);
        // By now scroll and buttons know the window, so the references run both ways before it
        // joins its frame.
        frame.Object.Add(window);
        buttons.btnBuy!.Get<UiButton>()!.Wired.To(buttons.ClickBtnBuy);
        return window;
    }
}
