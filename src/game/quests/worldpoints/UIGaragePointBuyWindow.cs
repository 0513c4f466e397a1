/*
 * Leads through the purchase of a garage: the truck is hidden, the camera goes to the garage, and
 * the offer opens. OpenMenu stores the garage that the later steps read, so it comes first.
 * BuyButtonClick only sends the request; ShowBoughtWindow tells of the success and closes after
 * SecondsBought. Close undoes the steps, and the window itself is hidden by the camera's callback.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using R3;

namespace Haulvane.Game.Quests;

/// <summary>Looks at a garage from the street and offers it; once it is bought, says so and drives on.</summary>
public sealed class UIGaragePointBuyWindow : ManagedShowable
{
    private const float SecondsBought = 2;

    public UIWorldPointController? _uiWorldPointController;
    public SceneObject? _window, _windowBought;
    public UiLabel? _patchText, _garageNameText, _infoText, _garageNameTextBought;
    public UIButtonCurrency? _uiButtonCurrency;

    [Inject, NotScene] public VehicleChanger _vehicleChanger = null!;
    [NotScene] private GaragePointTemplate? _garagePointTemplate;

    public void Init()
    {
        Type = CurrentWindow.WindowType.GARAGE_POINT_BUY;
        HideBuyWindow();
        HideBoughWindow();
    }

    /// <summary>The player's own is only remembered as the one that he stands at.</summary>
    public void OpenMenu(GaragePointTemplate garage)
    {
        _garagePointTemplate = garage;
        // A garage the player has opens no window.
        if (PlayerGarage.HasGarage(garage)) WorldInfo.SavePlayerGaragePosition(garage); else OpenBuyGarage();
    }

    public void OpenBuyGarage()
    {
        // The truck is out of sight while the garage is looked at; Close shows it again.
        _vehicleChanger.CurrentVehicle.Value?.SetActiveView(false);
        Show();
        // The offer is handed over as a callback, so the camera decides when it appears.
        Camera?.SetGarageBuyCamera(_garagePointTemplate!.CameraPosition(), _garagePointTemplate.CameraRotation(), ShowBuyWindow);
    }

    public void ShowBuyWindow()
    {
        var garage = _garagePointTemplate!;
        _window!.SetActive(true);
        // The enum's name becomes part of the key; a number without a name goes in as digits.
        _patchText!.Text = Localization.GetText($"patches.{(PatcheType)garage.patch_id}", true, "");
        _garageNameText!.Text = Localization.GetText(garage.title);
        _uiButtonCurrency!.Set(garage.price!, Localization.GetText("purchase", true));
        var isOpen = garage.CheckCondition();
        // While the condition isn't met, the text names the level that is needed instead of the
        // usual description.
        _infoText!.Text = isOpen ? Localization.GetText("point.garage.info") : Localization.Format("point.garage.conditioninfo", garage.ConditionMinLevel());
        _uiButtonCurrency.SetActivate(isOpen && Balance.CanBuy(garage.price!));
    }

    public void BuyButtonClick()
    {
        var garage = _garagePointTemplate!;
        // Condition and balance are checked again at the press, whatever state the button was left
        // in.
        if (!garage.CheckCondition() || !Balance.CanBuy(garage.price!))
        {
            AudioSoundsController.Instance.PlayError();
            // Both failures sound the error, but only lack of money opens the prompt; too low a
            // level has been explained by _infoText.
            if (garage.CheckCondition()) UIHooks.ShowInsufficientFunds?.Invoke(Balance.CurrencyType(garage.price!), "garage_point");
            return;
        }
        AudioSoundsController.Instance.PlayBigPurchase();
        // Listening begins before the request goes out, so that the answer can't come too early.
        // Close ends it.
        _uiWorldPointController!.SocketController.AddListener();
        _uiWorldPointController.SendServerMessage(new CM_GARAGE_BUY(garage.id));
    }

    public void ShowBoughtWindow()
    {
        HideBuyWindow();
        _windowBought!.SetActive(true);
        _garageNameTextBought!.Text = Localization.GetText(_garagePointTemplate?.title);
        Observable.Timer(TimeSpan.FromSeconds(SecondsBought)).Subscribe(_ => Close()).AddTo(this);
    }

    public void Close()
    {
        _uiWorldPointController!.SocketController.RemoveListener();
        HideBuyWindow();
        HideBoughWindow();
        _vehicleChanger.CurrentVehicle.Value?.SetActiveView(true);
        // Hide waits for this callback, while the inner windows are already gone.
        Camera?.SetCamDefault(CloseBuyGarage);
        QuestsData.QuestWithNotValidCondition = null;
    }

    public void CloseBuyGarage() => Hide();
    public void HideBuyWindow() => _window?.SetActive(false);
    public void HideBoughWindow() => _windowBought?.SetActive(false);

    /// <summary>
    /// Looked up at each use, since it belongs to the current vehicle; null when there is none.
    /// </summary>
    private CameraChanger? Camera => _vehicleChanger.CurrentVehicle.Value?.CameraChanger;
}
