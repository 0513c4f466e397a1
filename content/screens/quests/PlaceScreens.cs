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
        var controller = new UIWorldPointController { _enterPointButton = enter, _uiWorldPointWindow = window, UIBlockWindow = block };
        station.Add(controller);
        station.Add(new UIWorldPointInstaller { _UIWorldPointEnterButton = enter, _UIWorldPointWindow = window });
        pressed.Wired.To(controller.ButtonEnterPointPressed);
        back.Wired.To(controller.ButtonBackPressed);
        return [station, closed];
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
        var bar = new UiImage { Sprite = Skin.Shape("fill-5"), Kind = ImageKind.Filled, FillKind = FillKind.Length, Color = Palette.Amber, TakesHits = false };
        var gauge = new Piece
        {
            Name = "Gauge", Place = Place.Across(76, 32, 136, 0),
            Children =
            [
                new Icon("fuel") { Name = "Icon", Place = Place.Hung(Edge.Left, 0, 0, 28, 28) },
                new Piece { Name = "Well", Place = new(new(0, 0.5f), new(1, 0.5f), new(0.5f), new(40, -6), new(-96, 6)), Plate = "well-5", Children = [new Piece { Name = "Line", Parts = [bar] }] },
                new Text { Name = "Count", Place = Place.Hung(Edge.Right, 0, 0, 84, 28), Style = TypeStyle.Button, Align = TextAlign.Right },
            ],
        };
        PriceButton money = new() { Name = "Buy", Place = Place.Hung(Edge.BottomLeft, 0, 0, 288, 64) }, gold = new() { Name = "Buy for gold", Place = Place.Hung(Edge.BottomRight, 0, 0, 288, 64) };
        var frame = new Window("", 640, 344) { Name = "Station", Content = [sign, text, gauge, money, gold] };
        var canvas = new ScreenCanvas { Name = "StationScreen", Order = 102, Children = [frame] };
        canvas.Build(null);

        var indicator = new UIInventoryResourceIndicator
        {
            Icon = gauge.Get<UiImage>("Icon"), _line = bar, ResourceCountText = gauge.Get<UiLabel>(), FuelSprite = Skin.Icon("fuel"), EnergySprite = Skin.Icon("energy"), DurabilitySprite = Skin.Icon("durability"),
        };
        gauge.Object.Add(indicator);
        window = new UIWorldPointWindow
        {
            _canvas = canvas.Get<UiCanvas>(), _title = frame.Get<UiLabel>("Title"), Text = text.Get<UiLabel>(), _characterImage = sign.Object.Transform.Children[0].Object.Get<UiImage>(), _resourceIndicator = indicator,
            _btnBuy = money.Get<UIButtonCurrency>(), _btnAds = gold.Get<UIButtonCurrency>(), Fuel = Skin.Icon("fuel"), Energy = Skin.Icon("energy"), Durability = Skin.Icon("durability"),
        };
        frame.Object.Add(window);
        money.Get<UiButton>().Wired.To(window.BuyButtonClick1);
        gold.Get<UiButton>().Wired.To(window.BuyButtonClick2);
        back = frame.Get<UiButton>("Close");
        return canvas.Object;
    }

    private static SceneObject Closed(out UIWorldPointBlockWindow block)
    {
        Text title = new() { Name = "Title", Place = Place.Across(18, 32, 82, 16), Style = TypeStyle.Name }, reason = new() { Name = "Text", Place = Place.Across(54, 50, 82, 16), Color = Palette.Sand, Wraps = true };
        var content = new Piece { Name = "Content", Children = [title, reason] };
        var strip = new Piece { Name = "Strip", Place = Place.Hung(Edge.Center, 0, 0, 560, 120), Plate = "popup", Children = [content] };
        var popup = new Piece { Name = "World closed", IsHidden = true, Children = [strip] };
        var canvas = new ScreenCanvas { Name = "WorldClosed", Order = 210, Children = [popup] };
        canvas.Build(null);
        block = new UIWorldPointBlockWindow { _back = popup.Object.Get<UiRect>(), _window = strip.Object.Get<UiRect>(), _content = content.Object, _text = title.Get<UiLabel>(), _text2 = reason.Get<UiLabel>() };
        popup.Object.Add(block);
        return canvas.Object;
    }
}
