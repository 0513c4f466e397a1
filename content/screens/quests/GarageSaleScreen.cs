/*
 * Builds the two panels for buying a garage: the offer at the right side, with its price key, and
 * the message in the middle that the garage is bought. Make lays both out under one view, builds
 * the canvas, and then gives their labels to a single UIGaragePointBuyWindow, which is also handed
 * out to the caller. The offer's keys call that window to buy or to close.
 */
using Haulvane.Engine;
using Haulvane.Game.Quests;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>A garage on sale, seen from the street: its offer at the side, and the word that it is bought.</summary>
internal static class GarageSaleScreen
{
    public static SceneObject Make(out UIGaragePointBuyWindow window)
    {
        // The close key reaches down to 14 + 48 = 62, so the World line above that stops 88 short
        // of the right edge, while the garage's name starts at 64 and may run to 24. The info ends
        // at 208 and the price key begins at 328 - 24 - 64 = 240.
        var offer = new Piece
        {
            Name = "Offer", Place = Place.OnScreen(816, 196, 440, 328, Edge.Right), Plate = "window",
            Children =
            [
                new Picture(Skin.Shape("livery")) { Name = "Livery", Place = Place.At(24, 44, 43, 36) },
                new Text { Name = "World", Place = Place.Across(38, 24, 80, 88), Style = TypeStyle.Button, Color = Palette.Sand },
                // Below the key: a long name takes the whole width.
                new Text { Name = "Garage", Place = Place.Across(64, 40, 80, 24), Style = TypeStyle.Title.Sized(30) },
                new Button { Name = "Close", Icon = "close", IconSize = 18, Place = Place.Hung(Edge.TopRight, 14, 14, 52, 48) },
                new Text { Name = "Info", Place = Place.Across(112, 96, 24, 24), Style = TypeStyle.Body.Sized(20), Wraps = true },
                new PriceButton { Name = "Buy", Place = Place.AcrossBottom(24, 64, 24, 24), Style = TypeStyle.Button.Sized(24) },
            ],
        };
        var bought = new Piece
        {
            Name = "Bought", Place = Place.Hung(Edge.Center, 0, 0, 560, 148), Plate = "window",
            Children =
            [
                new Disc("garage") { Name = "Sign", Place = Place.Hung(Edge.Left, 24, 0, 96, 96), Color = Palette.Orange, IconColor = Palette.Ink, IconSize = 56 },
                new Text { Name = "Garage", Place = Place.Across(28, 44, 144, 24), Style = TypeStyle.Title.Sized(32) },
                new Text(Words.Key("point.garage.bought")) { Name = "Text", Place = Place.Across(78, 32, 144, 24), Style = TypeStyle.Heading, Color = Palette.Money },
            ],
        };
        var view = new Piece { Name = "Garage sale", Children = [offer, bought] };
        var canvas = new ScreenCanvas { Name = "GarageSaleScreen", Order = 104, Children = [view] };
        canvas.Build(null);
        // Both panels have a label named "Garage", so each is looked up from its own panel; a
        // search from the view could not tell them apart. "Buy" is asked for twice, here for its
        // UIButtonCurrency with the price and below for its UiButton.
        window = new UIGaragePointBuyWindow
        {
            _canvas = canvas.Get<UiCanvas>(), _window = offer.Object, _windowBought = bought.Object, _patchText = offer.Get<UiLabel>("World"), _garageNameText = offer.Get<UiLabel>("Garage"),
            _infoText = offer.Get<UiLabel>("Info"), _garageNameTextBought = bought.Get<UiLabel>("Garage"), _uiButtonCurrency = offer.Get<UIButtonCurrency>("Buy"),
        };
        view.Object.Add(window);
        offer.Get<UiButton>("Buy").Wired.To(window.BuyButtonClick);
        offer.Get<UiButton>("Close").Wired.To(window.Close);
        return canvas.Object;
    }
}
