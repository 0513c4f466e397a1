/*
 * Builds the key and the windows shown at stations, offices and borders, and joins them to one
 * UIWorldPointController. The builders here lay out pieces, build them, then add components, and
 * hand what the controller needs back through out parameters. Make then links controller, socket
 * and purchase window, and points the closing keys of the station and both restore windows at the
 * same handler. The enter key is built into the given road screen, while the windows built here
 * have canvases of their own.
 */
using Haulvane.Engine;
using Haulvane.Game.Quests;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>What stations, offices and borders show: the key that leads in, the station's window, and the word that a world is closed.</summary>
internal static class PlaceScreens
{
    /// <summary>
    /// The array returned leaves out the enter key, as it already hangs under roadScreen.
    /// </summary>
    public static SceneObject[] Make(Transform roadScreen, UIMissionController missions)
    {
        var enter = EnterKey(roadScreen, missions, out var pressed);
        var station = Station(out var window, out var back);
        var closed = Closed(out var block);
        var fuel = Restore("Fuel", Words.Capitals("recovery.gas.btnbuy"), "recovery.gas.info", "recovery.gas.full_text", [(1, "fuel", "recovery.gas.btnbuy")], out var gas, out var gasBack);
        // The numbers 1, 2 and 3 go on as resource ids, while the icon text only names the row.
        var stop = Restore("Truck stop", Words.Capitals("station.rescue"), "station.rescue.text", "station.rescue.full",
            [(1, "fuel", "recovery.recover"), (2, "energy", "recovery.recover"), (3, "durability", "recovery.recover")], out var all, out var stopBack);
        var sale = GarageSaleScreen.Make(out var purchase);
        var socket = new UIWorldPointSocketController();
        var controller = new UIWorldPointController
        {
            _uiWorldPointSocketController = socket, _enterPointButton = enter, _uiWorldPointWindow = window, _uiRecoveryWindow = gas, _truckStopWindow = all, _uiGaragePointBuyWindow = purchase, UIBlockWindow = block,
        };
        (socket._uiWorldPointController, purchase._uiWorldPointController) = (controller, controller);
        // Socket, controller and installer sit on the station's canvas object. They are added
        // after the links above, as socket and controller refer to each other.
        station.Add(socket);
        station.Add(controller);
        station.Add(new UIWorldPointInstaller { _UIWorldPointEnterButton = enter, _UIWorldPointWindow = window });
        pressed.Wired.To(controller.ButtonEnterPointPressed);
        back.Wired.To(controller.ButtonBackPressed);
        gasBack.Wired.To(controller.ButtonBackPressed);
        stopBack.Wired.To(controller.ButtonBackPressed);
        return [station, fuel, stop, sale, closed];
    }

    /// <summary>
    /// The caption is a single space and the fuel icon only a first picture: the component receives
    /// the label, the plates and the icons to choose from.
    /// </summary>
    private static UIWorldPointEnterButton EnterKey(Transform canvas, UIMissionController missions, out UiButton pressed)
    {
        var key = new Button(" ") { Name = "Enter place", Kind = ButtonKind.Advert, Icon = "fuel", IconSize = 40, Place = Place.OnScreen(904, 412, 352, 80, Edge.BottomRight), Style = TypeStyle.Heading };
        key.Build(canvas);
        var enter = new UIWorldPointEnterButton
        {
            _UIMissionController = missions, Text = key.Get<UiLabel>(), PlateImage = key.Get<ButtonLook>(), BluePlateSprite = Skin.Plate("button-advert"), GreenPlateSprite = Skin.Plate("button-go"),
            ResourceImage = key.Get<UiImage>("Icon"), FuelResourceSprite = Skin.Icon("fuel"), EnergyResourceSprite = Skin.Icon("energy"), DurabilityResourceSprite = Skin.Icon("durability"),
            GarageSprite = Skin.Icon("garage"), GarageSpriteBuy = Skin.Icon("garage-buy"), LicenseSprite = Skin.Icon("licence"), CustomsSprite = Skin.Icon("customs"), TruckStopSprite = Skin.Icon("restore-all"),
        };
        key.Object.Add(enter);
        pressed = key.Get<UiButton>();
        return enter;
    }

    private static SceneObject Station(out UIWorldPointWindow window, out UiButton back)
    {
        var sign = new Disc("fuel") { Name = "Sign", Place = Place.At(0, 8, 112, 112), Color = Palette.Well, IconColor = Palette.Amber, IconSize = 64 };
        var text = new Text { Name = "Text", Place = Place.Across(0, 64, 136, 0), Style = TypeStyle.Body.Sized(20), Wraps = true };
        var gauge = Gauge(Place.Across(76, 32, 136, 0));
        PriceButton money = new() { Name = "Buy", Place = Place.Hung(Edge.BottomLeft, 0, 0, 288, 64) }, gold = new() { Name = "Buy for gold", Place = Place.Hung(Edge.BottomRight, 0, 0, 288, 64) };
        var frame = new Window("", 640, 344) { Name = "Station", Content = [sign, text, gauge, money, gold] };
        var canvas = new ScreenCanvas { Name = "StationScreen", Order = 102, Children = [frame] };
        canvas.Build(null);

        // The image for _characterImage is the first child of the Sign disc, found by position.
        // Despite its name, _btnAds gets the key Buy for gold, whose press goes to
        // BuyButtonClick2.
        window = new UIWorldPointWindow
        {
            _canvas = canvas.Get<UiCanvas>(), _title = frame.Get<UiLabel>("Title"), Text = text.Get<UiLabel>(), _characterImage = sign.Object.Transform.Children[0].Object.Get<UiImage>(), _resourceIndicator = Indicator(gauge.Object),
            _btnBuy = money.Get<UIButtonCurrency>(), _btnAds = gold.Get<UIButtonCurrency>(), Fuel = Skin.Icon("fuel"), Energy = Skin.Icon("energy"), Durability = Skin.Icon("durability"),
        };
        frame.Object.Add(window);
        money.Get<UiButton>().Wired.To(window.BuyButtonClick1);
        gold.Get<UiButton>().Wired.To(window.BuyButtonClick2);
        back = frame.Get<UiButton>("Close");
        return canvas.Object;
    }

    /// <summary>For each resource its gauge and a price: fuel that is brought, or all that a truck stop has.</summary>
    private static SceneObject Restore(string name, Words title, string infoKey, string fullKey, (int Resource, string Icon, string Caption)[] offers, out UIRecoveryWindow window, out UiButton back)
    {
        // An offer is 64 high, so 80 leaves a gap of 16. Rows start at 56, 136 and 216, and the
        // window is 176 + 80 = 256 high for one offer and 416 for three.
        const float row = 80;
        Text text = new(Words.Key(infoKey)) { Name = "Text", Place = Place.Across(0, 40), Style = TypeStyle.Body.Sized(20) };
        // Shares its place with the text above, so only one of the two can be read at a time.
        Text full = new(Words.Key(fullKey)) { Name = "Full", Place = Place.Across(0, 40), Style = TypeStyle.Body.Sized(20) };
        // ToArray keeps one set of rows: the same pieces go into the window to be built and are
        // read again below. Left lazy, the second pass would give new pieces that were never
        // built.
        var rows = offers.Select((offer, i) => new Piece
        {
            Name = "Offer " + offer.Icon, Place = Place.Across(56 + i * row, 64),
            Children = [Gauge(Place.Inset(0, 16, 272, 16)), new PriceButton { Name = "Buy", Place = Place.Hung(Edge.Right, 0, 0, 256, 64) }],
        }).ToArray();
        var frame = new Window(title, 720, 176 + offers.Length * row) { Name = name, Content = [text, full, .. rows] };
        var canvas = new ScreenCanvas { Name = name + "Screen", Order = 103, Children = [frame] };
        canvas.Build(null);
        window = new UIRecoveryWindow
        {
            _canvas = canvas.Get<UiCanvas>(), _textDescription = text.Get<UiLabel>(), _textRestoreTime = full.Get<UiLabel>(),
            Offers = [.. offers.Select((offer, i) =>
            {
                // Row and offer share the index i, since the rows were made from the offers in the
                // same order.
                var made = new UIResourceOffer { ResourceId = offer.Resource, Caption = offer.Caption, Indicator = Indicator(rows[i].Object.Child("Gauge")!), Button = rows[i].Get<UIButtonCurrency>("Buy") };
                rows[i].Object.Add(made);
                rows[i].Get<UiButton>("Buy").Wired.To(made.Buy);
                return made;
            })],
        };
        frame.Object.Add(window);
        back = frame.Get<UiButton>("Close");
        return canvas.Object;
    }

    /// <summary>
    /// The bar fills what icon and count leave: it starts at 40, 12 past the icon of 28, and ends
    /// 96 before the right edge, 12 short of the count of 84. Indicator looks these names up, and
    /// Restore looks for Gauge itself.
    /// </summary>
    private static Piece Gauge(Place place) => new()
    {
        Name = "Gauge", Place = place,
        Children =
        [
            new Icon("fuel") { Name = "Icon", Place = Place.Hung(Edge.Left, 0, 0, 28, 28) },
            new GaugeBar { Name = "Bar", Place = new(new(0, 0.5f), new(1, 0.5f), new(0.5f), new(40, -6), new(-96, 6)) },
            new Text { Name = "Count", Place = Place.Hung(Edge.Right, 0, 0, 84, 28), Style = TypeStyle.Button, Align = TextAlign.Right },
        ],
    };

    /// <summary>
    /// Needs a gauge that is already built. Line is not named in the layout of Gauge; it is a child
    /// that GaugeBar brings.
    /// </summary>
    private static UIInventoryResourceIndicator Indicator(SceneObject gauge)
    {
        var indicator = new UIInventoryResourceIndicator
        {
            Icon = gauge.Child("Icon")!.Get<UiImage>(), _line = gauge.Child("Bar")!.Child("Line")!.Get<UiImage>(), ResourceCountText = gauge.Child("Count")!.Get<UiLabel>(),
            FuelSprite = Skin.Icon("fuel"), EnergySprite = Skin.Icon("energy"), DurabilitySprite = Skin.Icon("durability"),
        };
        gauge.Add(indicator);
        return indicator;
    }

    private static SceneObject Closed(out UIWorldPointBlockWindow block)
    {
        var popup = new Notice { Name = "World closed" };
        new ScreenCanvas { Name = "WorldClosed", Order = 210, Children = [popup] }.Build(null);
        block = popup.Wire<UIWorldPointBlockWindow>();
        // The canvas piece is not kept in a variable, so its object is reached as the parent of
        // the notice; like Station and Restore, this returns the canvas, not the window in it.
        return popup.Object.Transform.Parent!.Object;
    }
}
