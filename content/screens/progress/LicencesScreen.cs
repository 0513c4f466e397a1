/*
 * Builds the licence office: a window with a sideways scroller that holds a single licence card,
 * used as the template for the slots. Slot describes the card and links its logic, while Make
 * links socket controller, controller and window, each to its neighbours. The window's title
 * starts blank, and its label is handed to the window logic as _textPatchName. A press on a price
 * goes to the card's button logic, which knows its slot.
 */
using Haulvane.Engine;
using Haulvane.Game.Progression;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>The counter of the licence office.</summary>
internal static class LicencesScreen
{
    public static SceneObject Make()
    {
        var slot = Slot();
        var slots = new Scroller { Name = "Licences", Across = true, Spacing = 16, Rows = [slot] };
        // Two cards of 440 with a gap of 16 take 896 of the 944, so two fit side by side and
        // further ones need scrolling.
        var frame = new Window(" ", 944, 560) { Name = "Licence office", Place = Place.Hung(Edge.Center, 0, 32, 944, 560), Content = [slots] };
        var canvas = new ScreenCanvas { Name = "LicencesScreen", Order = 118, Children = [frame] };
        canvas.Build(null);

        var socket = new UILicenseSocketController();
        var controller = new UILicenseController { _uiLicenseSocketController = socket };
        var window = new UILicenseWindow { _canvas = canvas.Get<UiCanvas>(), _uiLicenseController = controller, _textPatchName = frame.Get<UiLabel>("Title"), _slotTemplate = slot.Get<UILicenseSlot>(), _slotScroll = slots.Get<UiScroll>() };
        (socket._uiLicenseController, controller._uiLicenseWindow) = (controller, window);
        frame.Object.Add(window);
        frame.Get<UiButton>("Close").Wired.To(window.Close);
        foreach (var part in new Component[] { socket, controller, new UILicenseInstaller { _uiLicenseController = controller } }) canvas.Object.Add(part);
        return canvas.Object;
    }

    private static Piece Slot()
    {
        // The price button and the three notes made below have the same place at the foot of the
        // card. The notes start hidden, so the button is what shows until the logic switches them;
        // two at once would overlap.
        var buy = new PriceButton { Name = "Buy", Place = Place.AcrossBottom(20, 64, 20, 20), Style = TypeStyle.Heading };
        return new()
        {
            Name = "Licence", Place = Place.Sized(440, 440), Plate = "card",
            Children =
            [
                new Piece { Name = "Owned", Plate = "card-marked", IsHidden = true },
                new Picture(null) { Name = "Picture", Place = Place.Hung(Edge.Top, 0, 28, 160, 160) },
                new Text { Name = "Name", Place = Place.Across(204, 40, 20, 20), Style = TypeStyle.Name, Align = TextAlign.Center },
                new Text { Name = "Text", Place = Place.Across(248, 72, 28, 28), Style = TypeStyle.Body.Sized(20), Color = Palette.Sand, Align = TextAlign.Center, AlignV = TextAlignV.Top, Wraps = true },
                buy,
                Note("Purchased", "check", "licenses.owned", Palette.Money), Note("Too low", "lock", "licenses.needPlayerLevel", Palette.Sand), Note("On the road", "licence", "licenses.on_the_road", Palette.Signal),
                new Piece { Name = "Wanted", Parts = [new UiImage { Sprite = Skin.Shape("frame-14"), Kind = ImageKind.Sliced, Color = Palette.Orange, TakesHits = false }], IsHidden = true },
            ],
            Logic = slot =>
            {
                // The slot and its buttons refer to each other, so the buttons are made first and
                // get the slot afterwards. Mind the field names: _needToBuy takes the "On the
                // road" note. _textBlockedLevel is the label inside the "Too low" note, whose
                // words are left blank for the logic to fill.
                var keys = new UILicenseSlotBtns
                {
                    _btnBuy = buy.Get<UIButtonCurrency>(), _btnPurchased = slot.Get<UiRect>("Purchased").Object, _btnBlockedLevel = slot.Get<UiRect>("Too low").Object, _needToBuy = slot.Get<UiRect>("On the road").Object,
                };
                var logic = new UILicenseSlot
                {
                    _panelSelect = slot.Get<UiRect>("Wanted").Object, _imgBackground = slot.Get<UiRect>("Owned").Object, _textName = slot.Get<UiLabel>("Name"), _textDescription = slot.Get<UiLabel>("Text"), _icon = slot.Get<UiImage>("Picture"), _btns = keys,
                };
                (keys._uiLicenseSlot, keys._textBlockedLevel) = (logic, keys._btnBlockedLevel.GetInChildren<UiLabel>(true));
                buy.Get<UiButton>().Wired.To(keys.ClickBuy);
                return [keys, logic];
            },
        };
    }

    /// <summary>
    /// A note with the key "licenses.needPlayerLevel" starts with a blank, since its label is
    /// handed to the slot's button logic. Other keys are turned into fixed words, so
    /// "licenses.owned" gives its text at once. The key is compared letter by letter, so a change
    /// at the call must be made here as well.
    /// </summary>
    private static Piece Note(string name, string icon, string key, Rgba color) => new()
    {
        Name = name, Place = Place.AcrossBottom(20, 64, 20, 20), Plate = "inset", IsHidden = true,
        Children = [new Icon(icon) { Place = Place.Hung(Edge.Left, 20, 0, 30, 30), Color = color }, new Text(key == "licenses.needPlayerLevel" ? " " : Words.Key(key)) { Name = "Words", Place = Place.Inset(64, 0, 16, 0), Style = TypeStyle.Button, Color = color, Wraps = true }],
    };
}
