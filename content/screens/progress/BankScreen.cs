/*
 * Builds the bank window with one tab and one good, which serve as templates for UIBankTopBar and
 * UIBankSlotScroll. The tab, the good and its Buy piece carry a Logic function, which makes their
 * component during Build from children already made; later code fetches those components with Get.
 * Make then joins window, controller, socket controller, bar and row, and adds the installer last.
 * Presses on a tab or a good go to its own component, and Close goes to the window.
 */
using Haulvane.Engine;
using Haulvane.Game.Progression;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>The counter of the bank: tabs, and a row of goods.</summary>
internal static class BankScreen
{
    /// <summary>Four goods have room. Of a fifth one half is seen, so that nobody overlooks it.</summary>
    private const float Width = 256, Height = 448, Gap = 10, Goods = 4 * (Width + Gap) + Width / 2, Margin = 20;

    public static SceneObject Make()
    {
        var tab = Tab();
        // The right inset of 104 keeps the tabs clear of the close button, which takes 20 + 56 =
        // 76 from that side.
        var tabs = new Row { Name = "Tabs", Place = Place.Across(16, 64, Margin, 104), Spacing = 4, Stretches = true, Children = [tab] };
        var good = Good();
        // The scroller is 592 - 112 - 32 = 448 high, just the Height of a good, and Goods = 4 *
        // 266 + 128 = 1192 wide. Change one of these numbers and the others have to follow.
        var goods = new Scroller { Name = "Goods", Place = Place.Inset(Margin, 112, Margin, 32), Across = true, Spacing = Gap, Rows = [good] };
        var close = new Button { Name = "Close", Place = Place.Hung(Edge.TopRight, Margin, 14, 56, 56), Icon = "close" };
        var window = new Piece
        {
            Name = "Bank", Place = Place.Hung(Edge.Center, 0, 40, Goods + 2 * Margin, 592), Plate = "window",
            Children = [new Piece { Name = "Line", Place = Place.Across(79, 1, Margin, Margin), Parts = [new UiImage { Color = Palette.Chalk.Fade(0.3f), TakesHits = false }] }, tabs, goods, close],
        };
        var canvas = new ScreenCanvas { Name = "BankScreen", Order = 120, Children = [window] };
        canvas.Build(null);

        var socket = new UIBankSocketController();
        var controller = new UIBankController { _uiBankSocketController = socket };
        var bar = new UIBankTopBar { _slotTemplate = tab.Get<UIBankTopBarBtn>() };
        var row = new UIBankSlotScroll { _slotTemplate = good.Get<UIBankSlot>(), _scroll = goods.Get<UiScroll>() };
        tabs.Object.Add(bar);
        goods.Object.Add(row);
        var logic = new UIBankWindow { _canvas = canvas.Get<UiCanvas>(), IsUseBlackout = true, _uiBankController = controller, _topBar = bar, _slotScroll = row };
        window.Object.Add(logic);
        // The window took these three when it was made, so their references back to it can be set
        // only now.
        controller._uiBankWindow = bar._uiBankWindow = row._uiBankWindow = logic;
        close.Get<UiButton>().Wired.To(logic.ClickClose);
        foreach (var part in new Component[] { socket, controller, new UIBankInstaller { _uiBankController = controller } }) canvas.Object.Add(part);
        return canvas.Object;
    }

    private static Piece Tab()
    {
        var button = new UiButton { Highlighted = Palette.Pointed, PressedColor = Rgba.White };
        return new()
        {
            Name = "Tab", Place = Place.Sized(176, 64), Plate = "shop-tab", Parts = [button],
            Children = [new Piece { Name = "Selected", Plate = "shop-tab-current", IsHidden = true }, new Text { Name = "Name", Place = Place.Inset(12, 0, 12, 0), Style = TypeStyle.Heading, Align = TextAlign.Center }],
            Logic = tab =>
            {
                // Runs while the canvas is built, with the tab's children in place, so Name and
                // Selected can be looked up. The returned component is the one that Make fetches
                // as the template.
                var logic = new UIBankTopBarBtn { _textName = tab.Get<UiLabel>("Name"), _panelSelect = tab.Get<UiRect>("Selected").Object };
                button.Wired.To(logic.OnClick);
                return [logic];
            },
        };
    }

    private static Piece Good()
    {
        // Both buttons take the same default place within Buy, and Good wires both to the slot's
        // OnClick. UIBankButton holds the two of them.
        var store = new Button(" ") { Name = "Store", Kind = ButtonKind.Advert, Style = TypeStyle.Heading };
        var currency = new PriceButton { Name = "Currency", Style = TypeStyle.Heading.Sized(28) };
        var buy = new Piece
        {
            Name = "Buy", Place = Place.AcrossBottom(20, 64, 20, 20), Children = [store, currency],
            Logic = _ => [new UIBankButton { _inappButton = store.Get<UiButton>(), _textInapp = store.Get<UiLabel>(), _uiButtonCurrency = currency.Get<UIButtonCurrency>() }],
        };
        // Amount and Item share one place, as do the ribbons Label and Pieces, so the two of a
        // pair overlap if both are shown. From the top, the picture ends at 272, the amount runs
        // from 292 to 344, and Buy starts at 448 - 20 - 64 = 364.
        return new()
        {
            Name = "Good", Place = Place.Sized(Width, Height), Plate = "card",
            Children =
            [
                new Text { Name = "Name", Place = Place.Across(18, 36, 12, 12), Style = TypeStyle.Heading, Align = TextAlign.Center },
                new Picture(null) { Name = "Picture", Place = Place.Hung(Edge.Top, 0, 84, 224, 188) },
                Amount("Amount", TypeStyle.Title.Sized(44)), Amount("Item", TypeStyle.Title.Sized(40)),
                Ribbon("Label", Palette.Red, Palette.Chalk), Ribbon("Pieces", Palette.Chalk, Palette.Ink),
                buy,
            ],
            Logic = good =>
            {
                // Buy's own Logic has run by now, since inner pieces are finished before the outer
                // Logic starts; without that, its UIBankButton could not be fetched here.
                var logic = new UIBankSlot
                {
                    _textName = good.Get<UiLabel>("Name"), _icon = good.Get<UiImage>("Picture"), _buyBtn = buy.Get<UIBankButton>(),
                    _currencyContainer = good.Get<UiRect>("Amount").Object, _itemContainer = good.Get<UiRect>("Item").Object, _offer = good.Get<UiRect>("Label").Object, _itemLabel = good.Get<UiRect>("Pieces").Object,
                };
                (_, logic._iconCurrencySlot, logic._textCount) = Parts(logic._currencyContainer);
                (_, logic._iconItemSlot, logic._textItemCount) = Parts(logic._itemContainer);
                (logic._textOffer, logic._itemsCount) = (logic._offer.GetInChildren<UiLabel>(true), logic._itemLabel.GetInChildren<UiLabel>(true));
                store.Get<UiButton>().Wired.To(logic.OnClick);
                currency.Get<UiButton>().Wired.To(logic.OnClick);
                return [logic];
            },
        };
    }

    /// <summary>
    /// Finds the sign and the count under a row made by Amount, which holds one of each; a second
    /// icon there would leave open which one is taken. Both callers drop the first item.
    /// </summary>
    private static (SceneObject, UiImage?, UiLabel?) Parts(SceneObject line) => (line, line.GetInChildren<UiImage>(true), line.GetInChildren<UiLabel>(true));

    private static Row Amount(string name, TypeStyle style) => new()
    {
        Name = name, Place = Place.Across(292, 52, 8, 8), Spacing = 12, Align = TextAlign.Center,
        Children = [new Icon("currency-soft") { Name = "Sign", Place = Place.Sized(36, 36) }, new Text { Name = "Count", Place = Place.Sized(0, 52), Style = style, Fits = true }],
    };

    /// <summary>Hangs over the card's edge.</summary>
    private static Piece Ribbon(string name, Rgba color, Rgba legend) => new()
    {
        Name = name, Place = Place.Hung(Edge.TopRight, -8, 60, 136, 34), Parts = [new UiImage { Sprite = Skin.Shape("fill-6"), Kind = ImageKind.Sliced, Color = color, TakesHits = false }], IsHidden = true,
        Children = [new Text { Place = Place.Inset(8, 0, 8, 0), Style = TypeStyle.Button.Sized(18), Color = legend, Align = TextAlign.Center }],
    };
}
