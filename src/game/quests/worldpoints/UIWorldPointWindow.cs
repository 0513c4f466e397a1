/*
 * Holds the window of a single station, with the indicator and the notice used beside it. OpenMenu
 * fixes the row, the resource, the count to restore and both prices, then subscribes to the
 * resource, so that UpdateWindow follows each change until CloseMenu ends the subscription. A
 * purchase sends the row, the price index and the count to the server and fills the resource
 * locally without waiting for an answer. The indicator only draws the numbers it is given, and
 * UIResourceOffer uses it as well.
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

/// <summary>Fills up one resource of the truck, for money or for gold.</summary>
public sealed class UIWorldPointWindow : ManagedShowable
{
    private const float AlmostFull = 0.5f;

    public UiLabel? _title, Text;
    public UiImage? _characterImage;
    public UIInventoryResourceIndicator? _resourceIndicator;
    /// <summary>
    /// _btnAds carries the second price of the row; it is an ordinary purchase like the first.
    /// </summary>
    public UIButtonCurrency? _btnBuy, _btnAds;
    public Sprite? Energy, Fuel, Durability;

    /// <summary>
    /// Holds one subscription at a time: setting a new one disposes the one before, so opening the
    /// menu again does not leave two running.
    /// </summary>
    private readonly SerialDisposable Disposables = new();
    [NotScene] private RecoveryPointTemplate? _recoveryPointTemplate;
    [NotScene] private Price? _price1, _price2;
    [NotScene] private AbstractResource? CurrentResource;
    private int _restoreCount;

    public void Init() => (Type, IsUseBlackout) = (CurrentWindow.WindowType.RECOVERY_POINT, true);

    public void OpenMenu(RecoveryPointTemplate row)
    {
        // A row whose resource is not known opens nothing, and the fields keep their former
        // values.
        if (RecoveryPointsManager.ResourceOf(row.resource_id) is not { } resource) return;
        (_recoveryPointTemplate, CurrentResource) = (row, resource);
        _characterImage!.Sprite = row.resource_id switch { 1 => Fuel, 2 => Energy, _ => Durability };
        // Whole units, at least 1: 37.4 of 100 gives 62, and 100 of 100 gives 1. The count and the
        // prices made from it stay fixed until the menu is opened again.
        _restoreCount = Math.Max(1, (int)MathF.Floor(resource.MaxValue - resource.Value.Value));
        (_price1, _price2) = (CalculatePrice(row.price, row.price_count, _restoreCount), CalculatePrice(row.price2, row.price2_count, _restoreCount));
        _resourceIndicator!.Initialize(resource);
        _title!.Text = Localization.GetText(row.title, true);
        Offer(_btnBuy!, _price1);
        Offer(_btnAds!, _price2);
        // Subscribing calls UpdateWindow at once with the present value, so the row and the
        // resource have to be set before this line.
        Disposables.Disposable = resource.Value.Subscribe(_ => UpdateWindow());
        Show();
        TruckAnalytics.Instance.RecoveryPointMenu(row.resource_id, row.id);
    }

    /// <summary>
    /// Shared with UIResourceOffer. The lower limit is applied here too, so that a count of 0 from
    /// any caller is priced as 1.
    /// </summary>
    public static Price? CalculatePrice(Price? price, int priceCount, int restoreCount) => PurchasePricePolicy.RecoveryPrice(price, priceCount, Math.Max(1, restoreCount));

    public void UpdateWindow()
    {
        var (value, most) = (CurrentResource!.Value.Value, CurrentResource.MaxValue);
        // Half a unit short counts as full: with a maximum of 100 the buttons are locked from 99.5
        // on.
        var isFull = value >= most - AlmostFull;
        Text!.Text = Localization.GetText(isFull ? _recoveryPointTemplate!.resource_full_text : _recoveryPointTemplate!.resource_not_full_text);
        foreach (var button in new[] { _btnBuy!, _btnAds! })
        {
            button.SetActivate(!isFull);
            button.SetInteractable(!isFull);
        }
        _resourceIndicator!.SetIndicatorFill(value, most);
    }

    public void BuyButtonClick1() => BuyButtonClick(_price1, 0);
    public void BuyButtonClick2() => BuyButtonClick(_price2, 1);

    public void BuyButtonClick(Price? price, int priceIndex)
    {
        if (price == null) return;
        if (!Balance.CanBuy(price))
        {
            AudioSoundsController.Instance.PlayError();
            UIHooks.ShowInsufficientFunds?.Invoke(Balance.CurrencyType(price), "recovery_point");
            return;
        }
        if (price.GetAmount() <= 0) AudioSoundsController.Instance.PlayAcceptPositive(); else AudioSoundsController.Instance.PlayCoins();
        var row = _recoveryPointTemplate!;
        // priceIndex tells the server which price was chosen, 0 for the first and 1 for the
        // second. The count is the one the price was made from.
        SocketControllerGame.Get.Send(new CM_RECOVERY_POINT_USE(row.id, 0, priceIndex, _restoreCount));
        CurrentResource!.Add(CurrentResource.MaxValue, true, true);
        TruckAnalytics.Instance.RecoveryPointUsed(row.resource_id, row.id, 0);
        UpdateWindow();
    }

    public void CloseMenu()
    {
        Hide();
        Disposables.Disposable = null;
    }

    public override void BeforeShow()
    {
        base.BeforeShow();
        UIHooks.ShowTopBar?.Invoke(false);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Disposables.Dispose();
    }

    private static void Offer(UIButtonCurrency button, Price? price)
    {
        button.SetSound(false);
        // A row may lack either price; its button is then taken away altogether, whereas a full
        // resource only locks the buttons.
        button.Object.SetActive(price != null);
        if (price != null) button.Set(price, Localization.GetText("recovery.recover", true));
    }
}

/// <summary>How much there is of a resource: its sign, a bar and the numbers.</summary>
public sealed class UIInventoryResourceIndicator : Component
{
    public UiImage? Icon, _line;
    public UiLabel? ResourceCountText;
    public Sprite? FuelSprite, EnergySprite, DurabilitySprite;

    public void Initialize(AbstractResource? resource)
    {
        var sprite = resource switch { FuelResource => FuelSprite, EnergyResource => EnergySprite, DurabilityResource => DurabilitySprite, _ => null };
        // A resource of another kind, or null, keeps the icon that is there.
        if (sprite != null) Icon!.Sprite = sprite;
    }

    public void SetIndicatorFill(float fill, float maxFill)
    {
        // Adding a half before cutting off rounds to the nearest whole number: 37.4 of 100 reads
        // 37/100. From 99.5 on it reads 100/100, the same point at which the windows call it full.
        ResourceCountText!.Text = string.Create(CultureInfo.InvariantCulture, $"{(int)(fill + 0.5f)}/{(int)(maxFill + 0.5f)}");
        // A maximum of 0 gives an empty bar instead of a division by zero.
        _line!.Fill = maxFill > 0 ? fill / maxFill : 0;
    }
}

/// <summary>A world that is not open yet, and what opens it. It lies over a truck that may drive on, so a drag folds it away too.</summary>
public sealed class UIWorldPointBlockWindow : UIBlockWindow
{
    public override void Show(string message, string message2)
    {
        base.Show(message, message2);
        // Taken off before it is put on, so that showing the window twice in a row still leaves
        // one handler.
        Gestures.SwipeStart -= Dragged;
        Gestures.SwipeStart += Dragged;
    }

    public override void Hide()
    {
        Gestures.SwipeStart -= Dragged;
        base.Hide();
    }

    protected override void OnDestroy()
    {
        // The event outlives the window, and would otherwise go on calling a destroyed one.
        Gestures.SwipeStart -= Dragged;
        base.OnDestroy();
    }

    private void Dragged(Gesture gesture) => Hide();
}
