using Haulvane.Engine;
using Haulvane.Game.Quests;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>What stations, offices and borders show: the key that leads in, the station's window, and the word that a world is closed.</summary>
internal static class PlaceScreens
{
    public static SceneObject[] Make(Transform roadScreen, UIMissionController missions)
    {
        var enter = EnterKey(roadScreen, missions, out var pressed);
        var station = Station(out var window, out var back);
        var closed = Closed(out var block);
        var fuel = Fuel(out var gas, out var gasBack);
        var sale = GarageSaleScreen.Make(out var purchase);
        var socket = new UIWorldPointSocketController();
        var controller = new UIWorldPointController
        {
            _uiWorldPointSocketController = socket, _enterPointButton = enter, _uiWorldPointWindow = window, _uiRecoveryWindow = gas, _uiGaragePointBuyWindow = purchase, UIBlockWindow = block,
        };
        (socket._uiWorldPointController, purchase._uiWorldPointController) = (controller, controller);
        station.Add(socket);
        station.Add(controller);
        station.Add(new UIWorldPointInstaller { _UIWorldPointEnterButton = enter, _UIWorldPointWindow = window });
        pressed.Wired.To(controller.ButtonEnterPointPressed);
        back.Wired.To(controller.ButtonBackPressed);
        gasBack.Wired.To(controller.ButtonBackPressed);
        return [station, fuel, sale, closed];
    }

    private static UIWorldPointEnterButton EnterKey(Transform canvas, UIMissionController missions, out UiButton pressed)
    {
        var key = new Button(" ") { Name = "Enter place", Kind = ButtonKind.Advert, Icon = "fuel", IconSize = 40, Place = Place.OnScreen(904, 412, 352, 80, Edge.BottomRight), Style = TypeStyle.Heading };
        key.Build(canvas);
        var enter = new UIWorldPointEnterButton
        {
            _UIMissionController = missions, Text = key.Get<UiLabel>(), PlateImage = key.Get<ButtonLook>(), BluePlateSprite = Skin.Plate("button-advert"), GreenPlateSprite = Skin.Plate("button-go"),
            ResourceImage = key.Get<UiImage>("Icon"), FuelResourceSprite = Skin.Icon("fuel"), EnergyResourceSprite = Skin.Icon("energy"), DurabilityResourceSprite = Skin.Icon("durability"),
            GarageSprite = Skin.Icon("garage"), GarageSpriteBuy = Skin.Icon("garage-buy"), LicenseSprite = Skin.Icon("licence"), CustomsSprite = Skin.Icon("customs"),
        };
        key.Object.Add(enter);
        pressed = key.Get<UiButton>();
        return enter;
    }

    private static SceneObject Station(out UIWorldPointWindow window, out UiButton back)
    {
        var sign = new Disc("fuel") { Name = "Sign", Place = Place.At(0, 8, 112, 112), Color = Palette.Well, IconColor = Palette.Amber, IconSize = 64 };
        var text = new Text { Name = "Text", Place = Place.Across(0, 64, 136, 0), Style = TypeStyle.Body.Sized(20), Wraps = true };
        var gauge = Gauge();
        PriceButton money = new() { Name = "Buy", Place = Place.Hung(Edge.BottomLeft, 0, 0, 288, 64) }, gold = new() { Name = "Buy for gold", Place = Place.Hung(Edge.BottomRight, 0, 0, 288, 64) };
        var frame = new Window("", 640, 344) { Name = "Station", Content = [sign, text, gauge, money, gold] };
        var canvas = new ScreenCanvas { Name = "StationScreen", Order = 102, Children = [frame] };
        canvas.Build(null);

        window = new UIWorldPointWindow
        {
            _canvas = canvas.Get<UiCanvas>(), _title = frame.Get<UiLabel>("Title"), Text = text.Get<UiLabel>(), _characterImage = sign.Object.Transform.Children[0].Object.Get<UiImage>(), _resourceIndicator = Indicator(gauge),
            _btnBuy = money.Get<UIButtonCurrency>(), _btnAds = gold.Get<UIButtonCurrency>(), Fuel = Skin.Icon("fuel"), Energy = Skin.Icon("energy"), Durability = Skin.Icon("durability"),
        };
        frame.Object.Add(window);
        money.Get<UiButton>().Wired.To(window.BuyButtonClick1);
        gold.Get<UiButton>().Wired.To(window.BuyButtonClick2);
        back = frame.Get<UiButton>("Close");
        return canvas.Object;
    }

    /// <summary>The same window, with one key: fuel is brought to the truck.</summary>
    private static SceneObject Fuel(out UIRecoveryWindow window, out UiButton back)
    {
        Text text = new(Words.Key("recovery.gas.info")) { Name = "Text", Place = Place.Across(0, 60), Style = TypeStyle.Body.Sized(20), Wraps = true };
        Text full = new() { Name = "Full", Place = Place.Across(0, 60), Style = TypeStyle.Body.Sized(20), Wraps = true };
        var gauge = Gauge();
        PriceButton buy = new() { Name = "Buy", Place = Place.Hung(Edge.Bottom, 0, 0, 288, 64) };
        var frame = new Window(Words.Capitals("recovery.gas.btnbuy"), 640, 344) { Name = "Fuel", Content = [text, full, gauge, buy] };
        var canvas = new ScreenCanvas { Name = "FuelScreen", Order = 103, Children = [frame] };
        canvas.Build(null);
        window = new UIRecoveryWindow
        {
            _canvas = canvas.Get<UiCanvas>(), _textDescription = text.Get<UiLabel>(), _textRestoreTime = full.Get<UiLabel>(), ResourceIndicator = Indicator(gauge), _btnBuy = buy.Get<UIButtonCurrency>(),
        };
        frame.Object.Add(window);
        buy.Get<UiButton>().Wired.To(window.BuyButtonClick);
        back = frame.Get<UiButton>("Close");
        return canvas.Object;
    }

    private static Piece Gauge() => new()
    {
        Name = "Gauge", Place = Place.Across(76, 32, 136, 0),
        Children =
        [
            new Icon("fuel") { Name = "Icon", Place = Place.Hung(Edge.Left, 0, 0, 28, 28) },
            new Piece
            {
                Name = "Well", Place = new(new(0, 0.5f), new(1, 0.5f), new(0.5f), new(40, -6), new(-96, 6)), Plate = "well-5",
                Children = [new Piece { Name = "Line", Parts = [new UiImage { Sprite = Skin.Shape("fill-5"), Kind = ImageKind.Filled, FillKind = FillKind.Length, Color = Palette.Amber, TakesHits = false }] }],
            },
            new Text { Name = "Count", Place = Place.Hung(Edge.Right, 0, 0, 84, 28), Style = TypeStyle.Button, Align = TextAlign.Right },
        ],
    };

    private static UIInventoryResourceIndicator Indicator(Piece gauge)
    {
        var indicator = new UIInventoryResourceIndicator
        {
            Icon = gauge.Get<UiImage>("Icon"), _line = gauge.Get<UiImage>("Line"), ResourceCountText = gauge.Get<UiLabel>(),
            FuelSprite = Skin.Icon("fuel"), EnergySprite = Skin.Icon("energy"), DurabilitySprite = Skin.Icon("durability"),
        };
        gauge.Object.Add(indicator);
        return indicator;
    }

    private static SceneObject Closed(out UIWorldPointBlockWindow block)
    {
        var popup = Notice("World closed");
        new ScreenCanvas { Name = "WorldClosed", Order = 210, Children = [popup] }.Build(null);
        block = Wire<UIWorldPointBlockWindow>(popup);
        return popup.Object.Transform.Parent!.Object;
    }

    /// <summary>A strip that says why something is not possible; any tap folds it away.</summary>
    public static Piece Notice(string name) => new()
    {
        Name = name, IsHidden = true,
        Children =
        [
            new Piece
            {
                Name = "Strip", Place = Place.Hung(Edge.Center, 0, 0, 560, 128), Plate = "popup",
                Children =
                [
                    new Piece
                    {
                        Name = "Content",
                        Children =
                        [
                            new Text { Name = "Title", Place = Place.Across(18, 32, 82, 16), Style = TypeStyle.Name },
                            new Text { Name = "Text", Place = Place.Across(54, 58, 82, 16), Color = Palette.Sand, Wraps = true },
                        ],
                    },
                ],
            },
        ],
    };

    public static T Wire<T>(Piece notice) where T : UIBlockWindow, new()
    {
        var block = new T { _back = notice.Object.Get<UiRect>(), _window = notice.Get<UiRect>("Strip"), _content = notice.Get<UiRect>("Content").Object, _text = notice.Get<UiLabel>("Title"), _text2 = notice.Get<UiLabel>("Text") };
        notice.Object.Add(block);
        return block;
    }
}
