/*
 * Lists the licences sold in the current world and lets the player buy them. Opening fills the
 * slots, then redraws them on licence packets and on changes of experience or money, until the
 * window hides. A click travels from the buttons to the slot, the window and the controller, which
 * sends the request. Slots store their licence first and are painted by UpdateVisual, so
 * SetLicenses has to run before any redraw.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.UI;
using R3;

namespace Haulvane.Game.Progression;

/// <summary>The licences of this world. They are sold on the road; the garage only shows them.</summary>
public sealed class UILicenseWindow : ManagedShowable
{
    public UILicenseController? _uiLicenseController;
    public UiLabel? _textPatchName;
    public UILicenseSlot? _slotTemplate;
    public UiScroll? _slotScroll;
    private readonly SerialDisposable _disposable = new();
    [NotScene] private UiRows<UILicenseSlot>? _slots;

    public void Init() => (Type, IsUseBlackout) = (CurrentWindow.WindowType.LICENSE, true);

    public override void BeforeShow()
    {
        base.BeforeShow();
        TruckAnalytics.Instance.LogEvent("LICENSE_PAGE_VIEWED");
        UIGameController.instance?.HideGameWindow();
        SetLicenses(LicenseTemplates.Instance.GetLicenseByPatch(WorldInfo.CurrentPatch).OrderBy(l => l.shop_priority));
        _textPatchName!.Text = Localization.Join($"{Localization.GetText("licenses.title", true)}: {Localization.GetText("patches." + WorldInfo.CurrentPatch, true)}");
        // The three values are compared as one tuple, so several that change together cause one
        // redraw.
        _disposable.Disposable = Observable.EveryValueChanged(this, static _ => (Profile.Experience.Value, Balance.Soft.Value, Balance.Hard.Value)).Subscribe(_ => UpdateVisual());
        UpdateVisual();
        _uiLicenseController!.AddCustomListener();
    }

    public override void BeforeHide()
    {
        // Init is followed by a Hide on a window that was never open; then there is no game window
        // to bring back and no listener to remove.
        var wasShown = IsShown;
        base.BeforeHide();
        if (!wasShown) return;
        UIGameController.instance?.ShowGameWindow();
        TruckAnalytics.Instance.LogEvent("LICENSE_PAGE_CLOSED");
        _disposable.Disposable = null;
        _uiLicenseController!.RemoveCustomListener();
    }

    /// <summary>Marks the licence for whose sake a delivery was refused.</summary>
    public void UpdateVisual()
    {
        // Redrawing a slot switches its mark off, so marking has to follow this loop. Once the
        // missing licence is owned the second step is skipped and the mark is gone.
        foreach (var slot in _slots!.Shown) slot.UpdateVisual();
        if (QuestsData.CurrentCondition is QuestConditionLicense missing && !PlayerLicense.HasLicenses(missing.license_id))
            foreach (var slot in _slots.Shown) slot.SetSelect(missing.license_id);
    }

    /// <summary>
    /// Only asks the server. The slot turns to owned when a redraw finds the licence in
    /// PlayerLicense, for which the LICENSE_ADD packet gives the cue.
    /// </summary>
    public void BuyLicense(LicenseTemplate license)
    {
        TruckAnalytics.Instance._SoftSpentReason = SoftSpentReason.buy_license;
        _uiLicenseController!.SendServerMessage(new CM_LICENSE_BUY(license.id));
    }

    public void Close()
    {
        AudioSoundsController.Instance.PlayClick1("license. close");
        Hide();
        // Forgets the refused delivery only on this way out; BeforeHide leaves it in place.
        QuestsData.QuestWithNotValidCondition = null;
    }

    /// <summary>
    /// The rows are made from the template on the first opening and the same holder is used again
    /// later. The order comes from the caller, and licences not meant for the shop are left out
    /// here.
    /// </summary>
    private void SetLicenses(IEnumerable<LicenseTemplate> licenses)
    {
        (_slots ??= new(_slotTemplate!)).Show(licenses.Where(l => l.show_in_shop), (slot, license) =>
        {
            slot.Object.Name = "Slot_" + license.id;
            slot.SetTemplate(license, this);
        });
        _slotScroll!.Position = new(0, 1);
    }
}

public sealed class UILicenseSlot : Component
{
    public SceneObject? _panelSelect;

    /// <summary>Behind a licence that the player has.</summary>
    public SceneObject? _imgBackground;
    public UiLabel? _textName, _textDescription;
    public UiImage? _icon;
    public UILicenseSlotBtns? _btns;
    [NotScene] private LicenseTemplate? _template;
    [NotScene] private UILicenseWindow? _uiLicenseWindow;

    public void SetTemplate(LicenseTemplate template, UILicenseWindow window) => (_template, _uiLicenseWindow) = (template, window);

    public void UpdateVisual()
    {
        // A slot that was given no licence stays as it is.
        if (_template is not { } license) return;
        _panelSelect!.SetActive(false);
        _textName!.Text = Localization.GetText(license.title, true);
        _textDescription!.Text = Localization.GetText(license.description);
        _icon!.Sprite = license.GetIcon();
        _btns!.SetTemplate(license);
        _imgBackground!.SetActive(PlayerLicense.HasLicenses(license.id));
    }

    /// <summary>
    /// Called on every slot with the same id, so it also clears the mark where the id differs; a
    /// slot without a licence compares as unequal.
    /// </summary>
    public void SetSelect(int id) => _panelSelect!.SetActive(_template?.id == id);

    public void BuyLicense() { if (_template != null) _uiLicenseWindow!.BuyLicense(_template); }
}

/// <summary>One of four: the price, that it is owned, that the level is too low, or that it is sold on the road.</summary>
public sealed class UILicenseSlotBtns : Component
{
    public UILicenseSlot? _uiLicenseSlot;
    public UIButtonCurrency? _btnBuy;
    public SceneObject? _btnPurchased, _btnBlockedLevel, _needToBuy;
    public UiLabel? _textBlockedLevel;

    public void SetTemplate(LicenseTemplate license)
    {
        // Each flag rules out those after it, so exactly one of the four objects is shown. At
        // level 3 a licence for level 5 is blocked even if owned; at level 5, not owned, it shows
        // the road hint in the garage and the price elsewhere.
        var isLow = Profile.Level.Value < license.player_level_required;
        var isOwned = !isLow && PlayerLicense.HasLicenses(license.id);
        var isInGarage = !isLow && !isOwned && GameHooks.IsGarageActive();
        _btnBlockedLevel!.SetActive(isLow);
        _btnPurchased!.SetActive(isOwned);
        _needToBuy!.SetActive(isInGarage);
        _btnBuy!.Object.SetActive(!isLow && !isOwned && !isInGarage);
        _textBlockedLevel!.Text = Localization.Format("licenses.needPlayerLevel", license.player_level_required);
        // The price matters only while the buy button is the one on show. A licence without a
        // price leaves the button's text and state untouched.
        if (!_btnBuy.Object.ActiveSelf || license.price is not { } price) return;
        _btnBuy.SetSound(false);
        _btnBuy.Set(price, Localization.GetText("purchase", true));
        _btnBuy.SetActivate(Balance.CanBuy(price));
    }

    public void ClickBuy()
    {
        // The button still receives clicks when it can't be afforded, and answers them with the
        // error sound instead of a request.
        if (!_btnBuy!.IsActive.Value)
        {
            AudioSoundsController.Instance.PlayError();
            return;
        }
        AudioSoundsController.Instance.PlayLicensePurchase();
        _uiLicenseSlot!.BuyLicense();
    }
}
