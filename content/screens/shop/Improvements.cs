/*
 * Builds the garage screen on which a truck's looks are changed and its parts upgraded. Looks and
 * Parts lay out the two strips, Make sets them on a common bottom panel and builds the canvas, and
 * WireLooks and WireParts then fill the logic windows. Layout and wiring meet only through child
 * names such as Strip, Picture or Title, so a renamed piece must be renamed in both. Controller,
 * notice and canvas are shared by the two halves.
 */
using Haulvane.Engine;
using Haulvane.Game.Garage;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>The looks and the parts of the player's truck, a page for each.</summary>
internal static class Improvements
{
    /// <summary>
    /// Way is the width of the truck's panel plus a margin of 24; it measures how far that panel
    /// travels.
    /// </summary>
    private const float CategoryWidth = 128, ItemWidth = 152, PartWidth = 240, Way = StatPanels.Width + 24;

    public static SceneObject Make()
    {
        Piece styling = ShopPieces.Tab("shop.styling", "styling"), upgrades = ShopPieces.Tab("shop.upgrades", "upgrade"), tabs = ShopPieces.Tabs(styling, upgrades);
        var back = ShopPieces.Key("Back", "back");
        Piece looks = Looks(), parts = Parts();
        // Starts hidden and is as wide as its title plus 20 at each side. WireLooks passes it on
        // as the place for the category's picture and name.
        var caption = new Piece
        {
            Name = "Category", Place = Place.Sized(0, 56), Plate = "tabs", IsHidden = true, Parts = [new UiList { Down = false, AlignV = TextAlignV.Middle, Margins = new(20, 0, 20, 0) }, new UiFit { Width = FitKind.Preferred }],
            Children = [new Text { Name = "Title", Place = Place.Sized(0, 32), Style = TypeStyle.Name, Fits = true }],
        };
        // Looks and Parts lie in the same panel and both start hidden; the line with back, tabs
        // and caption is common to them.
        var bottom = ShopPieces.Bottom(looks, parts, ShopPieces.Line(back, tabs, caption));
        // Starts one full width left of the screen's edge. Moved right by Way it would rest at
        // -Width + Width + 24 = 24 from the edge.
        var values = StatPanels.Truck(Place.Hung(Edge.TopLeft, -StatPanels.Width, StatPanels.Below, StatPanels.Width, StatPanels.TruckHeight));
        // Styling holds no pieces and only carries its logic, since its strips lie in the bottom
        // panel; Upgrades also holds the truck's values.
        Piece stylingWindow = new() { Name = "Styling", IsHidden = true }, upgradeWindow = new() { Name = "Upgrades", IsHidden = true, Children = [values] };
        var reason = ShopPieces.Reason(364, 580);
        var way = new Piece { Name = "Way", Place = Place.At(0, 0, Way, 1) };
        var canvas = new ScreenCanvas { Name = "ImprovementsObject", Order = 20, IsHidden = true, Children = [way, stylingWindow, upgradeWindow, bottom, reason] };
        // Everything from here on reads built objects, so no wiring may move above this call.
        canvas.Build(null);

        var socket = new UIImprovementsSocketController();
        var controller = new UIImprovementsController { UIImprovementsSocketController = socket, bottom = bottom.Object.Get<UIPanelMove>(), ImprovementsObject = canvas.Object };
        // Socket and controller point at each other, so one of the two links has to be set after
        // both exist.
        socket.UIImprovementsController = controller;
        // One notice serves both windows; each gets the same block.
        var block = reason.Wire<UIBlockWindow>();
        controller._uiStylingWindow = WireLooks(looks, new() { _canvas = canvas.Get<UiCanvas>(), UIImprovementsController = controller, StylingButton = ShopPieces.Switch(styling), TabButtons = tabs.Object, StylingBottomScroll = looks.Object }, caption, block);
        stylingWindow.Object.Add(controller._uiStylingWindow);

        // The Way piece has no picture: it only lends its rectangle to this move as a measure,
        // which is why it is 1 high.
        var move = new UIMoveWindowHorizontal { _diretction = UIMoveWindowHorizontal.moveDirection.right, _window = values.Object.Get<UiRect>(), _windowMove = way.Object.Get<UiRect>(), _duration = 0.4f };
        values.Object.Add(move);
        controller._uiUpgradeWindow = WireParts(parts, new()
        {
            _canvas = canvas.Get<UiCanvas>(), UIImprovementsController = controller, _truckCharacteristic = StatPanels.WireTruck(values.Object), _characteristicsWindow = move, uiBlockWindow = block,
            UpgradeButton = ShopPieces.Switch(upgrades), UpgradeBottomScroll = parts.Object,
        });
        upgradeWindow.Object.Add(controller._uiUpgradeWindow);

        foreach (var part in new Component[] { socket, controller, new UIImprovementsInstaller { _controller = controller } }) canvas.Object.Add(part);
        styling.Get<UiButton>().Wired.To(controller.ClickStyling);
        upgrades.Get<UiButton>().Wired.To(controller.ClickUpgrade);
        back.Get<UiButton>().Wired.To(controller.ClickBack);
        return canvas.Object;
    }

    /// <summary>
    /// Only Categories starts visible inside; Items and Keys wait hidden. The names given here are
    /// the ones WireLooks looks up.
    /// </summary>
    private static Piece Looks()
    {
        var category = ShopPieces.Slot(CategoryWidth, new Icon("styling") { Name = "Picture", Place = Place.Hung(Edge.Top, 0, 22, 52, 52) }, new Text { Name = "Title", Place = Place.AcrossBottom(8, 40, 6, 6), Style = TypeStyle.Caption with { Font = UiFonts.Bold }, Align = TextAlign.Center, Wraps = true });
        // In a slot 132 high the picture takes 10 to 88 and the title starts at 90, so neither can
        // grow without the other giving way. Set and Worn lie over the upper corners, and Lock has
        // the same corner as Worn.
        var item = ShopPieces.Slot(ItemWidth,
            ListSlot.Chosen,
            new Picture(null) { Name = "Picture", Place = Place.Hung(Edge.Top, 0, 10, 112, 78) },
            new Text { Name = "Title", Place = Place.AcrossBottom(6, 36, 8, 8), Style = TypeStyle.Caption with { Font = UiFonts.Bold, LineHeight = 1.1f }, Align = TextAlign.Center, Wraps = true },
            new Picture(null) { Name = "Set", Place = Place.At(8, 8, 28, 28) },
            new Disc("check") { Name = "Worn", Place = Place.Hung(Edge.TopRight, 8, 8, 30, 30), Color = Palette.Orange, IconColor = Palette.Ink, IsHidden = true },
            ShopPieces.Lock);
        // Buy and Fit stand at the same spot, MainKey, and both start hidden; shown together they
        // would cover each other.
        return new Piece
        {
            Name = "Looks", IsHidden = true,
            Children =
            [
                new Piece { Name = "Categories", Children = [ShopPieces.Strip(category)] },
                new Piece { Name = "Items", IsHidden = true, Children = [ShopPieces.Strip(item)] },
                new Piece { Name = "Keys", IsHidden = true, Children = [ShopPieces.Price("Buy"), new Button(Words.Capitals("styling.install")) { Name = "Fit", Kind = ButtonKind.Main, Icon = "check", Place = ShopPieces.MainKey, Style = TypeStyle.Button.Sized(24), IsHidden = true }] },
            ],
        };
    }

    /// <summary>
    /// Fills the window it is given and returns the same one, so the caller can create, wire and
    /// store it in one expression. The pieces must have been built.
    /// </summary>
    private static UIStylingWindow WireLooks(Piece looks, UIStylingWindow window, Piece caption, UIBlockWindow block)
    {
        SceneObject categories = looks.Object.Child("Categories")!, items = looks.Object.Child("Items")!, keys = looks.Object.Child("Keys")!;
        var category = ShopPieces.Wire(categories.Child("Strip")!);
        // The scroll is made before its slot template, because the template holds a link back to
        // it; only then does the scroll receive the template.
        window.categoryScroll = new UIStylingCategorySlotScroll { stylingWindow = window };
        window.categoryScroll.slotTemplate = new UIStylingCategorySlot { scroll = window.categoryScroll, icon = category.Child("Picture")!.Get<UiImage>(), textName = category.Child("Title")!.Get<UiLabel>() };
        category.Add(window.categoryScroll.slotTemplate);
        category.Get<UiButton>()!.Wired.To(window.categoryScroll.slotTemplate.OnClick);
        categories.Add(window.categoryScroll);

        // Wire also adds the UIShopScroll that the template scroll searches for below, so it has
        // to come first.
        var item = ShopPieces.Wire(items.Child("Strip")!);
        var chosen = new UIShopPanelSelect();
        item.Child("Chosen")!.Add(chosen);
        window.templateScroll = new UIStylingTemplateSlotScroll { stylingWindow = window, shopScroll = items.GetInChildren<UIShopScroll>(true), imgCategoryName = caption.Get<UiImage>(), textCategoryName = caption.Get<UiLabel>() };
        window.templateScroll.slotTemplate = new UIStylingTemplateSlot
        {
            scroll = window.templateScroll, icon = item.Child("Picture")!.Get<UiImage>(), setIcon = item.Child("Set")!.Get<UiImage>(), textName = item.Child("Title")!.Get<UiLabel>(),
            iconInstall = item.Child("Worn"), iconLocked = item.Child("Locked"), panelSelect = chosen,
        };
        item.Add(window.templateScroll.slotTemplate);
        item.Get<UiButton>()!.Wired.To(window.templateScroll.slotTemplate.OnClick);
        items.Add(window.templateScroll);

        // Buy and Fit are found by name under Keys, and their clicks go to this part, not to the
        // window.
        window.stylingBtns = new UIStylingBtns { stylingWindow = window, btnBuy = keys.Child("Buy")!.Get<UIButtonCurrency>(), btnSelect = keys.Child("Fit")!.Get<UiButton>(), uiBlockWindow = block };
        keys.Add(window.stylingBtns);
        window.stylingBtns.btnBuy!.Get<UiButton>()!.Wired.To(window.stylingBtns.OnClickBuy);
        window.stylingBtns.btnSelect!.Wired.To(window.stylingBtns.OnClickSelect);
        return window;
    }

    /// <summary>
    /// Lays out one pattern slot with one pattern lamp; WireParts hands both on as prototypes. The
    /// light is a filled image over the dark plate, so a lamp can be lit in part.
    /// </summary>
    private static Piece Parts()
    {
        var lamp = new Piece
        {
            Name = "Lamp", Place = Place.Sized(0, 14), Parts = [new UiImage { Sprite = Skin.Plate("lamp-off"), TakesHits = false }],
            Children = [new Piece { Name = "Light", Parts = [new UiImage { Sprite = Skin.Plate("lamp"), Kind = ImageKind.Filled, TakesHits = false }] }],
        };
        // The words run from 86 to 228, leaving 12 at the right. Their column is 60 high: the
        // title with one line below takes 29 + 2 + 22 = 53, but with both Time and Maximum it
        // would take 77. Show only one of the two.
        var part = ShopPieces.Slot(PartWidth,
            ListSlot.Chosen,
            new Icon("engine") { Name = "Picture", Place = Place.At(18, 16, 52, 52) },
            new Column
            {
                Name = "Words", Place = Place.At(86, 12, PartWidth - 98, 60), Spacing = 2, AlignV = TextAlignV.Middle, Stretches = true,
                Children =
                [
                    new Text { Name = "Title", Place = Place.Sized(0, 29), Style = TypeStyle.Heading },
                    new Row { Name = "Time", Place = Place.Sized(0, 22), Spacing = 6, IsHidden = true, Children = [new Icon("timer") { Place = Place.Sized(18, 18), Color = Palette.Amber }, new Text { Name = "Left", Place = Place.Sized(0, 22), Color = Palette.Amber, Fits = true }] },
                    new Text(Words.Key("shop.maximum")) { Name = "Maximum", Place = Place.Sized(0, 22), Color = Palette.Amber, IsHidden = true },
                ],
            },
            new Piece { Name = "Lamps", Place = Place.AcrossBottom(22, 14, 16, 16), Parts = [new UiList { Down = false, Spacing = 9, StretchesWidth = true, StretchesHeight = true }], Children = [lamp] });
        return new Piece { Name = "Parts", IsHidden = true, Children = [ShopPieces.Strip(part), ShopPieces.Price("Upgrade")] };
    }

    /// <summary>
    /// Works from the inside out: slot, unit, lamp, level controller, then the window's own parts.
    /// Like WireLooks it returns the window it was given, which the caller then adds to its piece.
    /// </summary>
    private static UIUpgradeWindow WireParts(Piece parts, UIUpgradeWindow window)
    {
        var part = ShopPieces.Wire(parts.Object.Child("Strip")!);
        SceneObject words = part.Child("Words")!, lamp = part.Child("Lamps")!.Child("Lamp")!;
        var unit = new UIUpgradeUnit { _uiUpgradeWindow = window, _panelSelect = part.Child("Chosen"), _unitImage = part.Child("Picture")!.Get<UiImage>(), _textUnitName = words.Child("Title")!.Get<UiLabel>() };
        var level = new UIUpgradeLevel { _fillImage = lamp.Child("Light")!.Get<UiImage>() };
        lamp.Add(level);
        // Unit and level controller need each other, so the unit is made first without its
        // controller and gets it here.
        unit._upgradeLevelController = new UIUpgradeLevelController
        {
            _unit = unit, _prototype = level, _timerContainer = words.Child("Time"), MaximumContainer = words.Child("Maximum"), _currentOnlineText = words.Child("Time")!.Child("Left")!.Get<UiLabel>(),
        };
        part.Add(unit._upgradeLevelController);
        part.Add(unit);
        part.Get<UiButton>()!.Wired.To(unit.OnClick);

        window._upgradeUnitController = new UIUpgradeUnitController { _prototype = unit };
        // The price key is fetched by name from the piece, so it has to match the name given to
        // ShopPieces.Price in Parts.
        window._uiUpgradeBtns = new UIUpgradeBtns { _upgradeWindow = window, _btnUpgrade = parts.Get<UIButtonCurrency>("Upgrade") };
        parts.Object.Add(window._upgradeUnitController);
        parts.Object.Add(window._uiUpgradeBtns);
        window._uiUpgradeBtns._btnUpgrade!.Get<UiButton>()!.Wired.To(window._uiUpgradeBtns.ClickBtnBuy);
        return window;
    }
}
