using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using R3;

namespace Haulvane.Game.Quests;

/// <summary>Sells fuel where there is no station, at the price of the world's first one.</summary>
public sealed class UIRecoveryWindow : ManagedShowable
{
    private const int Fuel = 1;
    private const float AlmostFull = 0.5f;

    public UiLabel? _textRestoreTime, _textDescription;
    public UIInventoryResourceIndicator? ResourceIndicator;
    public UIButtonCurrency? _btnBuy;

    private readonly SerialDisposable _disposables = new();
    [NotScene] private AbstractResource? _currentResource;
    [NotScene] private RecoveryPointTemplate? _station;
    [NotScene] private Price? _price;
    private int _restoreCount;

    public void Init() => (Type, IsStack, IsUseBlackout) = (CurrentWindow.WindowType.RECOVERY_WINDOW, true, true);

    public void OpenRecoveryGas()
    {
        _currentResource = PlayerResourceData.FuelResource;
        if (_currentResource == null) return;
        ResourceIndicator!.Initialize(_currentResource);
        _station = Array.Find(RecoveryPointsTemplates.Instance.Templates, p => p.patch_id == (int)WorldInfo.CurrentPatch && p.resource_id == Fuel);
        UpdateWindow();
        _disposables.Disposable = Observable.EveryUpdate().Subscribe(_ => UpdateWindow());
        Show();
    }

    public void UpdateWindow()
    {
        var (value, most) = (_currentResource!.Value.Value, _currentResource.MaxValue);
        var isFull = value >= most - AlmostFull;
        var missing = Math.Max(1, (int)MathF.Floor(most - value));
        if (missing != _restoreCount || _price == null)
        {
            _restoreCount = missing;
            _price = UIWorldPointWindow.CalculatePrice(_station?.price, _station?.price_count ?? 0, missing);
            if (_price != null) _btnBuy!.Set(_price, Localization.GetText("recovery.gas.btnbuy", true));
        }
        _textDescription!.Object.SetActive(!isFull);
        _textRestoreTime!.Text = isFull ? Localization.GetText("recovery.gas.full_text") : "";
        _btnBuy!.SetActivate(!isFull && _price != null && Balance.CanBuy(_price));
        ResourceIndicator!.SetIndicatorFill(value, most);
    }

    public void BuyButtonClick()
    {
        if (_price == null || !_btnBuy!.IsActive.Value || !Balance.CanBuy(_price)) return;
        if (_price.GetAmount() <= 0) AudioSoundsController.Instance.PlayAcceptPositive(); else AudioSoundsController.Instance.PlayCoins();
        SocketControllerGame.Get.Send(new CM_RECOVERY_POINT_USE(_station!.id, 0, 0, _restoreCount));
        _currentResource!.Add(_currentResource.MaxValue, true, true);
        UpdateWindow();
    }

    public void CloseMenu()
    {
        Hide();
        _disposables.Disposable = null;
    }

    public override void BeforeShow()
    {
        base.BeforeShow();
        UIHooks.ShowTopBar?.Invoke(false);
    }

    public override void BeforeHide()
    {
        base.BeforeHide();
        if (IsShown) UIHooks.ShowTopBar?.Invoke(true);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _disposables.Dispose();
    }
}
