/*
 * Sells one resource refill straight from the inventory. Initialize ties a goods template to one
 * of the player's resources, and Watch then reruns CheckCanBuy whenever a balance or that resource
 * changes. CheckCanBuy leaves its verdict in _isInteractable, which the press handlers and
 * BuyBtnClick read. A purchase is sent to the server and the resource is filled locally in the
 * same call, with no wait for a reply.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using R3;

namespace Haulvane.Game.Progression;

/// <summary>Fills a resource to the brim for a price, wherever the truck stands.</summary>
public sealed class UIRecoveryPointItemCrutch : Component
{
    private const int NoStation = -1;

    public CustomButton? _customButton;
    public UIInventoryBtn? _uiInventoryBtn;
    public UiLabel? NameText;
    public UiImage? IconImage;
    public UIButtonCurrency? _btnBuy;
    public UiGroup? _group;
    private readonly SerialDisposable _disposable = new();
    private bool _isInteractable = true;

    [field: NotScene] public RecoveryPointsGoodTemplate? Goods { get; private set; }
    [field: NotScene] public AbstractResource? Resource { get; private set; }

    public void Initialize(RecoveryPointsGoodTemplate goods, string title)
    {
        Goods = goods;
        NameText!.Text = Localization.InCapitals(title);
        if (Icons.Load("UI/RecoveryPoints/Goods/" + goods.icon) is { } icon) IconImage!.Sprite = icon;
        // An id outside 1 to 3 keeps the Resource set before; on a first call that is null, and
        // Watch then subscribes to nothing.
        Resource = goods.resource_id switch { 1 => PlayerResourceData.FuelResource, 2 => PlayerResourceData.EnergyResource, 3 => PlayerResourceData.DurabilityResource, _ => Resource };
        _btnBuy!.SetSound(false);
        if (goods.price is { } price) _btnBuy.Set(price, Localization.GetText("purchase", true));
        Watch();
    }

    public void CheckCanBuy()
    {
        if (Goods == null) return;
        _isInteractable = UIInventoryItem.HasRoom(Resource!) && Balance.CanBuy(Goods.price);
        _btnBuy!.SetActivate(_isInteractable);
        _group!.Opacity = _isInteractable ? 1 : UIInventoryItem.Faded;
    }

    public void BuyBtnClick()
    {
        if (Goods?.price is not { } price) return;
        if (!Balance.CanBuy(price))
        {
            // With no room left the lack of money is beside the point, so the click ends here
            // without the error sound or the insufficient funds prompt.
            if (!UIInventoryItem.HasRoom(Resource!)) return;
            AudioSoundsController.Instance.PlayError();
            UIHooks.ShowInsufficientFunds?.Invoke(Balance.CurrencyType(price), "inventory_recovery");
            return;
        }
        if (!_isInteractable) return;
        UIInventoryItem.PlayUse(Resource!);
        TruckAnalytics.Instance._SoftSpentReason = Resource switch { FuelResource => SoftSpentReason.buy_replenish_gasoline, EnergyResource => SoftSpentReason.buy_replenish_energy, _ => SoftSpentReason.buy_replenish_construct };
        SocketControllerGame.Get.Send(new CM_RECOVERY_POINT_USE(NoStation, Goods.id, 0, 0));
        Resource!.Add(Resource.MaxValue, true, true);
    }

    protected override void OnWake()
    {
        _customButton!.onPointerDown += () =>
        {
            // Checks afresh on the press, so the buy button appears by the present state and not
            // by an older verdict. Releasing hides it whatever the verdict was.
            CheckCanBuy();
            if (_isInteractable) _uiInventoryBtn!.SetActive(true);
        };
        _customButton.onPointerUp += () => _uiInventoryBtn!.SetActive(false);
    }

    protected override void OnEnable() => Watch();
    protected override void OnDisable() => _disposable.Disposable = null;

    private void Watch()
    {
        // The serial disposable drops the former subscription on assignment, so calls from both
        // Initialize and OnEnable leave only one alive.
        if (Resource != null) _disposable.Disposable = Observable.Merge(Balance.Soft.AsUnitObservable(), Balance.Hard.AsUnitObservable(), Resource.Value.AsUnitObservable()).Subscribe(_ => CheckCanBuy());
    }
}
