using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Truck;
using R3;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.UI;

/// <summary>Ties the road screen to the truck, its camera and the other windows. It stays awake while the screen is hidden.</summary>
public sealed class UIGameController : Component
{
    public UIGameWindow? uiGameWindow;
    public MobileInputManager? _mobileInputManager;
    public UIDashboard? _uiDashboard;

    [Inject, NotScene] public VehicleChanger _vehicleChanger = null!;
    private readonly SerialDisposable cameraMode = new();
    private WindowType _lastActiveWindow = WindowType.OTHER;
    private bool hasAskedForSettings;

    public static UIGameController? instance { get; private set; }

    /// <summary>Screens say that they cover the road or leave it; the road screen follows the window on top by itself.</summary>
    public void ShowGameWindow() { }

    /// <inheritdoc cref="ShowGameWindow"/>
    public void HideGameWindow() { }

    /// <summary>The next way of steering.</summary>
    public void ChangeControll()
    {
        if (_mobileInputManager == null) return;
        SettingsData.InputType.Value = SettingsData.InputType.Value switch
        {
            MobileInputManager.InputType.ArrowsControl => MobileInputManager.InputType.SteeringWheel,
            MobileInputManager.InputType.SteeringWheel => MobileInputManager.InputType.SteeringSimple,
            MobileInputManager.InputType.SteeringSimple => MobileInputManager.InputType.Accelerometer,
            _ => MobileInputManager.InputType.ArrowsControl,
        };
    }

    public void TeleportTruckListener(TeleportTruck e) => uiGameWindow!.UnpressAll();

    protected override void OnWake() => instance = this;

    protected override void OnStart()
    {
        uiGameWindow!.Init();
        uiGameWindow.Show();
        _vehicleChanger.CurrentVehicle.Subscribe(TakeTruck).AddTo(this);
        Observable.EveryValueChanged(this, static _ => ActiveWindowType.Value).Subscribe(WindowChanged).AddTo(this);
        Events.instance.AddListener<TeleportTruck>(TeleportTruckListener);
        AdsManager.Instance.Init();
    }

    protected override void OnFrame() { if (!hasAskedForSettings) AskForSettings(); }

    protected override void OnDestroy()
    {
        cameraMode.Dispose();
        Events.instance.RemoveListener<TeleportTruck>(TeleportTruckListener);
        if (instance == this) instance = null;
    }

    private void TakeTruck(VehicleController? truck)
    {
        if (truck?.CameraChanger?.cam is not { } camera) return;
        camera.Init(uiGameWindow);
        cameraMode.Disposable = camera.Mode.Subscribe(mode =>
        {
            _uiDashboard?.SetHeadlightBtn(mode != CamMode.Cockpit);
            // A new truck begins outside, without a word about it.
            uiGameWindow!._controllerVisual?.SetMode(mode);
        });
    }

    private void WindowChanged(WindowType type)
    {
        uiGameWindow!.UnpressBtns();
        if (type == WindowType.ROAD && _lastActiveWindow is not (WindowType.MAP or WindowType.EVACUATOR or WindowType.PAUSE)) uiGameWindow.UnpressAll();
        uiGameWindow.Object.SetActive(type == WindowType.ROAD);
        _lastActiveWindow = type;
    }

    /// <summary>At the first stand on the road: not while it loads, nor in the garage, where every start ends first.</summary>
    private void AskForSettings()
    {
        if (ActiveWindowType.Value != WindowType.ROAD || CanvasLoading.IsVisible || WorldTravel.IsGarageAwaited || GameHooks.IsGarageActive()) return;
        hasAskedForSettings = true;
        if (!ArizonaFreeDriveSmoke.IsEnabled) UIHooks.ShowSettingsBeforeGame?.Invoke();
    }
}
