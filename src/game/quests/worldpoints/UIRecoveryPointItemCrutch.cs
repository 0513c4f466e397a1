/*
 * Runs one supply item that refills fuel, energy or durability away from any station. Initialize
 * fills in the texts and price, and Watch then keeps the item bright or faded as balances and the
 * resource change. Watch needs both a resource and an active object, so Initialize and OnEnable
 * each call it, and whichever comes last begins the watching. A purchase is sent to the server and
 * applied to the resource at once.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using R3;

namespace Haulvane.Game.Quests;

/// <summary>Among the supplies: fills up one resource wherever the truck stands.</summary>
public sealed class UIRecoveryPointItemCrutch : Component
{
    /// <summary>
    /// Sent in place of a station's id, since these goods belong to none.
    /// </summary>
    private const int NoStation = -1;
    private const float AlmostFull = 1, Faded = 0.3f;

    public UiButton? _customButton;
    public UiImage? _back, IconImage, _curencyImage;
    public new UiLabel? Name;
    public UiLabel? Effect, PurchaseText, PriceFreeText, PriceCount;

    /// <summary>
    /// Holds one subscription at a time: setting a new one disposes the one before, so repeated
    /// calls of Watch don't pile up.
    /// </summary>
    private readonly SerialDisposable _disposable = new();
    private bool _isInteractable = true;

    [field: NotScene] public RecoveryPointsGoodTemplate? Goods { get; private set; }
    [field: NotScene] public AbstractResource? Resource { get; private set; }

    /// <summary>
    /// With a maximum of 100, a value of 98.5 can be refilled, but 99 already counts as full.
    /// </summary>
    private bool IsMissing => Resource!.Value.Value < Resource.MaxValue - AlmostFull;

    public void Initialize(RecoveryPointsGoodTemplate goods)
    {
        Goods = goods;
        // An unknown resource number leaves the earlier resource in place.
        Resource = RecoveryPointsManager.ResourceOf(goods.resource_id) ?? Resource;
        Name!.Text = Localization.GetText(goods.title, true);
        if (Icons.Load("UI/RecoveryPoints/Goods/" + goods.icon) is { } icon) IconImage!.Sprite = icon;
        var price = goods.price;
        // The first price that fits wins: soft, then hard, then free. An amount of 0 counts as no
        // price and falls through to the next.
        if (price?.price_soft is { amount: > 0 } soft) SetAmount(CurrencyType.Soft, soft.amount);
        else if (price?.price_hard is { amount: > 0 } hard) SetAmount(CurrencyType.Hard, hard.amount);
        else if (price?.price_free is { } free)
        {
            SetFreeState(true);
            PriceFreeText!.Text = Localization.GetText(free.button_text, true);
        }
        Watch();
    }

    public void SetFreeState(bool isFree)
    {
        PriceFreeText!.Object.SetActive(isFree);
        foreach (var part in new UiGraphic[] { PurchaseText!, PriceCount!, _curencyImage! }) part.Object.SetActive(!isFree);
    }

    /// <summary>
    /// The item is lit only when something is missing and the price can be paid.
    /// </summary>
    public void CheckCanBuy() { if (Goods?.price is { } price && Resource != null) SetInteractable(IsMissing && Balance.CanBuy(price)); }

    public void SetInteractable(bool value)
    {
        _isInteractable = value;
        foreach (var part in new UiGraphic?[] { _back, Name, Effect, IconImage, PurchaseText, PriceFreeText, PriceCount, _curencyImage }) part?.SetFade(value ? 1 : Faded);
    }

    public void BuyBtnClick()
    {
        if (Goods?.price is not { } price || Resource == null) return;
        // The balance is asked before _isInteractable, because a poor player's item is faded too
        // and the prompt would otherwise never show.
        if (!Balance.CanBuy(price))
        {
            // With the resource full there is no need to buy, so no prompt for money appears.
            if (!IsMissing) return;
            AudioSoundsController.Instance.PlayError();
            UIHooks.ShowInsufficientFunds?.Invoke(Balance.CurrencyType(price), "inventory_recovery");
            return;
        }
        if (!_isInteractable) return;
        // The resource's type picks the sound and the reason for spending; what is neither fuel
        // nor energy is treated as durability.
        var (sound, reason) = ((Action, SoftSpentReason))(Resource switch
        {
            FuelResource => (AudioSoundsController.Instance.PlayFuel, SoftSpentReason.buy_replenish_gasoline),
            EnergyResource => (AudioSoundsController.Instance.PlayEnergy, SoftSpentReason.buy_replenish_energy),
            _ => (AudioSoundsController.Instance.PlayDurability, SoftSpentReason.buy_replenish_construct),
        });
        sound();
        TruckAnalytics.Instance._SoftSpentReason = reason;
        SocketControllerGame.Get.Send(new CM_RECOVERY_POINT_USE(NoStation, Goods.id, 0, 0));
        // The whole maximum is added, not the goods' restore_amount, and without waiting for an
        // answer.
        Resource.Add(Resource.MaxValue, true, true);
    }

    protected override void OnWake() => _customButton?.OnClick(BuyBtnClick);

    protected override void OnEnable() => Watch();

    /// <summary>
    /// A hidden item stops watching; OnEnable takes it up again.
    /// </summary>
    protected override void OnDisable() => _disposable.Disposable = null;

    private void SetAmount(CurrencyType currency, int amount)
    {
        SetFreeState(false);
        PriceCount!.Text = amount.ToString(CultureInfo.InvariantCulture);
        _curencyImage!.Sprite = CurrencyIcon.CurrencySprite(currency);
        PriceCount.Color = _curencyImage.Color = CurrencyIcon.CurrencyColor(currency);
    }

    private void Watch()
    {
        if (Resource == null || !Object.Active) return;
        // The three sources are brought to float only so that they can be merged; the value is
        // dropped, and CheckCanBuy reads everything afresh.
        _disposable.Disposable = Observable.Merge(Balance.Soft.Select(_ => 0f), Balance.Hard.Select(_ => 0f), Resource.Value).Subscribe(_ => CheckCanBuy());
    }
}
