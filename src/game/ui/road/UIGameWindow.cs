using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Truck;
using R3;

namespace Haulvane.Game.UI;

/// <summary>The screen that the player drives with. It lies at the bottom of the window stack and never leaves it.</summary>
public sealed class UIGameWindow : ManagedShowable, IRoadHud
{
    public MobileInputManager? _mobileInputManager;
    public ControllerCameraModeVisual? _controllerVisual;

    /// <summary>Captions of the keys that keep a pedal down; the keys around them come and go with their pedals.</summary>
    public UiLabel? _holdGasText, _holdBrakeText;

    /// <summary>Number of the camera's view.</summary>
    public UiLabel? _textCamCount;
    public UiButton? _shareButton;
    public Rgba _activeBtnColor = Rgba.White, _deactiveBtnColor = Rgba.White.Fade(0.5f);

    [Inject, NotScene] public VehicleChanger _vehicleChanger = null!;

    /// <summary>A pedal stays down without a finger.</summary>
    [field: NotScene] public bool isGasHold { get; private set; }
    [field: NotScene] public bool isBrakeHold { get; private set; }

    private AudioTruckSound? Voice => _vehicleChanger?.CurrentVehicle.Value is { } truck && truck.Exists() ? truck.TruckSound : null;

    public void Init()
    {
        Type = CurrentWindow.WindowType.ROAD;
        UnpressAll();
        if (!UIHooks.CanSendLog() && _shareButton != null) KeyBar.TakeOut(_shareButton.Object);
        // Also while another window hides this one; and late, so that all who watch the window on top hear of the change in their order.
        Observable.EveryUpdate(Frames.Late).Subscribe(_ => { if (Input.Pressed(Key.Escape) && !CanvasLoading.IsVisible) GoBack(); }).AddTo(this);
    }

    /// <summary>Closes what lies on top, as its own key would; on the bare road it makes a pause.</summary>
    private void GoBack()
    {
        var top = CurrentWindow.ActiveWindow.Value;
        var isRoad = !top.Exists() || top!.Type == CurrentWindow.WindowType.ROAD;
        if (!isRoad && WayBack(top!.Transform) is { } key) key.Click();
        else if ((isRoad || top!.Type == CurrentWindow.WindowType.LOBBY_MAIN) && Objects.All<UIPopupWindow>().FirstOrDefault() is { } notice) notice.Hide();
        else if (isRoad && !GameHooks.IsGarageActive()) ClickPause();
    }

    /// <summary>
    /// Pages of one screen share the key beside them; of several keys the one drawn last belongs to what lies on top. What was earned has no
    /// way back: it is taken.
    /// </summary>
    private static UiButton? WayBack(Transform screen)
    {
        while (screen.Object.Get<UiCanvas>() == null && screen.Parent != null) screen = screen.Parent;
        var keys = screen.Object.AllInChildren<UiButton>().Where(b => b.IsInteractive).ToArray();
        return Array.FindLast(keys, b => b.Object.Name is "Close" or "Back" or "Stay" or "Skip" or "End turning") ?? Array.FindLast(keys, b => b.Object.Name is "Take" or "Take left");
    }

    public void HoldGas()
    {
        AudioSoundsController.Instance.PlayClickPanel();
        isGasHold = true;
        Paint(_holdGasText, _activeBtnColor);
    }

    public void HoldBrake()
    {
        AudioSoundsController.Instance.PlayClickPanel();
        isBrakeHold = true;
        Paint(_holdBrakeText, _activeBtnColor);
    }

    public void UnHoldGas()
    {
        isGasHold = false;
        Paint(_holdGasText, _deactiveBtnColor);
    }

    public void UnHoldBrake()
    {
        isBrakeHold = false;
        Paint(_holdBrakeText, _deactiveBtnColor);
    }

    public void ActivateDeactivateGasHold(bool isActive) => SetKeyActive(_holdGasText, isActive);

    public void ActivateDeactivateBrakeHold(bool isActive) => SetKeyActive(_holdBrakeText, isActive);

    public void HornDown() => Voice?.HornPlay();

    public void HornUP() => Voice?.HornStop();

    public void ClickPause()
    {
        AudioSoundsController.Instance.PlayClick1();
        UIEvents.OpenPause();
    }

    public void ClickToGarage()
    {
        if (UIHooks.OpenGarage != null) Hide();
        UIHooks.Open(UIHooks.OpenGarage, "label.garage");
    }

    public void ClickShare()
    {
        AudioSoundsController.Instance.PlayClick1();
        UIHooks.Open(UIHooks.SendLog is { } send ? () => send("alarm_") : null, "label.send_log");
    }

    public void SwitchCam(CamMode mode, string newCam)
    {
        UITextNotifyController.ShowMessageImmediate(Localization.GetText(newCam));
        if (_textCamCount != null) _textCamCount.Text = ((int)mode + 1).ToString(CultureInfo.InvariantCulture);
        _controllerVisual?.SetMode(mode);
    }

    /// <summary>Lets go of everything, held pedals too.</summary>
    public void UnpressAll()
    {
        UnHoldGas();
        UnHoldBrake();
        _mobileInputManager?.BrakeUp();
        _mobileInputManager?.ThrottleUp();
        _mobileInputManager?.HandBrakeUp();
        UnpressBtns();
    }

    public void UnpressBtns()
    {
        HornUP();
        if (_mobileInputManager is not { } controls) return;
        controls.HandBrakeUp();
        controls.arrowManager?.UnpressAll();
        controls.steeringWheel?.UnpressAll();
        controls.steeringWheelSimple?.UnpressAll();
        controls.ForceUpdateInput();
    }

    private static void Paint(UiLabel? caption, Rgba color) { if (caption != null) caption.Color = color; }

    private static void SetKeyActive(UiLabel? caption, bool isActive) => caption?.Object.GetUpwards<UiButton>()?.Object.SetActive(isActive);
}
