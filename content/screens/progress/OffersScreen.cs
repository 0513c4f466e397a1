/*
 * Builds two canvases: a hidden column of offer banners and, nested beneath it, a popup for a
 * single offer. The one banner is the template for the window logic, which sits on the column. The
 * controller holds the socket controller, the window and the popup, and the window gets the
 * controller back. Banner and popup both show a second good through Other, whose UIOfferContent
 * they keep as _other.
 */
using Haulvane.Engine;
using Haulvane.Game.Progression;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>Banners of special goods beside the garage's home screen, and the offer that a press opens.</summary>
internal static class OffersScreen
{
    public static SceneObject Make()
    {
        var banner = Banner();
        // Three banners of 104 with two gaps of 8 fill the height of 328 exactly. The column is
        // 264 wide and a banner 240, which leaves 24 beside it.
        var banners = new Column { Name = "Offers", Place = Place.OnScreen(1016, 184, 264, 328, Edge.TopRight), Spacing = 8, Children = [banner], Parts = [new UIPanelMove { _direction = UIPanelMove.Direction.Right }], IsHidden = true };
        var popup = Popup(out var close);
        var canvas = new ScreenCanvas { Name = "OffersScreen", Order = 24, Children = [new Piece { Name = "Beside home", Children = [banners] }] };
        var open = new ScreenCanvas { Name = "OfferOpen", Order = 205, Children = [popup] };
        // This canvas must be built first, because its transform is the parent of the popup's
        // canvas. The returned object thus carries both.
        canvas.Build(null);
        open.Build(canvas.Object.Transform);

        var window = new UIOfferWindow { _template = banner.Get<UIOfferSlot>() };
        var socket = new UIOfferSocketController();
        var offer = popup.Get<UIOfferPopup>();
        // Window and controller need each other; the window was made without its controller and
        // gets it right after this.
        var controller = new UIOfferController { _availableBankItem = [1, 2, 3, 4, 5, 6, 7], _uiOfferSocketController = socket, _uiOfferWindow = window, _uiOfferPopup = offer };
        window._uiOfferController = controller;
        banners.Object.Add(window);
        close.Get<UiButton>().Wired.To(offer.OnClose);
        canvas.Object.Add(socket);
        canvas.Object.Add(controller);
        return canvas.Object;
    }

    /// <summary>
    /// The text column runs from 8 to 122 and the picture begins at 240 - 6 - 108 = 126, so only 4
    /// lie between them.
    /// </summary>
    private static Piece Banner()
    {
        var button = new UiButton { Highlighted = Palette.Pointed, PressedColor = Rgba.White };
        var other = Other(22);
        return new()
        {
            Name = "Offer", Place = Place.Sized(240, 104), Plate = "card", Parts = [button],
            Children =
            [
                new Picture(null) { Name = "Picture", Place = Place.Hung(Edge.Right, 6, 0, 108, 92) },
                new Text { Name = "Name", Place = Place.At(8, 6, 114, 90), Style = TypeStyle.Button.Sized(16), AlignV = TextAlignV.Top, Wraps = true },
                new Icon("currency-soft") { Name = "Currency", Place = Place.At(8, 76, 20, 20) }, new Text { Name = "Amount", Place = Place.At(34, 72, 84, 28), Style = TypeStyle.Button },
                new Row { Name = "Others", Place = Place.At(8, 50, 114, 22), Spacing = 4, Children = [other] },
            ],
            Logic = slot =>
            {
                var logic = new UIOfferSlot { _textName = slot.Get<UiLabel>("Name"), _icon = slot.Get<UiImage>("Picture"), _iconCurency = slot.Get<UiImage>("Currency"), _textCurency = slot.Get<UiLabel>("Amount"), _other = other.Get<UIOfferContent>() };
                button.Wired.To(logic.OnClick);
                return [logic];
            },
        };
    }

    /// <summary>
    /// The amount is optional. Other(22) in the banner gives two pictures and leaves _amount null,
    /// while Other(36, Amount()) in the popup adds the label as a third child. Code that uses
    /// _amount must allow for null.
    /// </summary>
    private static Piece Other(float size, Text? amount = null)
    {
        Piece icon = new Icon("currency-soft") { Name = "Sign", Place = Place.Sized(size, size) }, picture = new Picture(null) { Name = "Thing", Place = Place.Sized(size, size) };
        return new Row
        {
            Name = "Other", Place = Place.Sized(0, size), Spacing = 10, Fits = true, Children = amount == null ? [icon, picture] : [icon, picture, amount],
            Logic = _ => [new UIOfferContent { _imgIcon = icon.Get<UiImage>(), _imgBigIcon = picture.Get<UiImage>(), _amount = amount?.Get<UiLabel>() }],
        };
    }

    /// <summary>
    /// The close button is handed out because the caller wires it after the build, once it has
    /// fetched the popup's logic. The other buttons are wired in here.
    /// </summary>
    private static Piece Popup(out Button close)
    {
        var shut = close = new Button { Name = "Close", Place = Place.Hung(Edge.TopRight, 24, 24, 56, 56), Icon = "close" };
        // Advert, store and currency buttons lie on the same spot, as ways to get one offer, so
        // only one should be visible at a time. The logic holds each in a field of its own.
        var advert = new Button(Words.Capitals("label.watch_advert")) { Name = "Advert", Kind = ButtonKind.Advert, Icon = "advert", Place = Place.Hung(Edge.Bottom, 0, 28, 320, 64), Style = TypeStyle.Heading };
        var store = new Button(" ") { Name = "Store", Kind = ButtonKind.Advert, Place = Place.Hung(Edge.Bottom, 0, 28, 320, 64), Style = TypeStyle.Heading };
        var currency = new PriceButton { Name = "Currency price", Place = Place.Hung(Edge.Bottom, 0, 28, 320, 64), Style = TypeStyle.Heading };
        // Each call makes a new label, since the currency and the other good need one each. Both
        // are called "Amount", so the second is passed to Other directly instead of being looked
        // up by name.
        Text Amount() => new() { Name = "Amount", Place = Place.Sized(0, 40), Style = TypeStyle.Title, Fits = true };
        var other = Other(36, Amount());
        var frame = new Piece
        {
            Name = "Frame", Place = Place.Hung(Edge.Center, 0, 24, 720, 512), Plate = "window",
            Children =
            [
                new Picture(null) { Name = "Picture", Place = Place.Across(24, 288, 24, 24) },
                new Text { Name = "Name", Place = Place.Across(316, 44, 32, 32), Style = TypeStyle.Title, Align = TextAlign.Center },
                new Row
                {
                    Name = "Gift", Place = Place.Across(360, 40, 32, 32), Spacing = 20, Align = TextAlign.Center,
                    Children = [new Row { Place = Place.Sized(0, 40), Spacing = 10, Fits = true, Children = [new Icon("currency-soft") { Name = "Currency", Place = Place.Sized(32, 32) }, Amount()] }, other],
                },
                advert, store, currency, shut,
            ],
        };
        // The outer piece carries the dimming image and the frame is its child, so hiding the
        // outer one takes both away.
        return new()
        {
            Name = "Offer popup", Parts = [new UiImage { Color = Palette.DimGarage }], Children = [frame], IsHidden = true,
            Logic = popup =>
            {
                var logic = new UIOfferPopup
                {
                    _textName = frame.Get<UiLabel>("Name"), _icon = frame.Get<UiImage>("Picture"), _iconCurency = frame.Get<UiImage>("Currency"), _textCurency = frame.Get<UiLabel>("Amount"), _other = other.Get<UIOfferContent>(),
                    _adsButton = advert.Get<UiButton>(), _inappButton = store.Get<UiButton>(), _textInapp = store.Get<UiLabel>(), _currencyButton = currency.Get<UIButtonCurrency>(),
                };
                // The three keys share one OnClick, so the press itself does not tell which of
                // them was used.
                foreach (var key in new Piece[] { advert, store, currency }) key.Get<UiButton>().Wired.To(logic.OnClick);
                return [logic];
            },
        };
    }
}
