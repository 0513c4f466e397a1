/*
 * Shows or hides the top bar's window as the active window changes, and passes other calls on to
 * it. OnWake publishes Instance and the UIHooks.ShowTopBar hook; OnStart initialises the window,
 * then follows the active type. The full or short form is set separately and lasts until the next
 * call that sets it.
 */
using Haulvane.Engine;
using R3;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.UI;

/// <summary>The strip with level, keys and money above the garage and most of its windows. It comes and goes with the window on top.</summary>
public sealed class UIMainTopBarController : Component
{
    public UIMainTopBarWindow? _uiMainTopBarWindow;

    /// <summary>Darker edges of the screen.</summary>
    public SceneObject? _vinet;

    public static UIMainTopBarController? Instance { get; private set; }

    public UIMainTopBarWindow? UIMainTopBarWindow => _uiMainTopBarWindow;

    /// <summary>
    /// Lists the types that refuse the bar, so a new WindowType shows it unless added here. A stack
    /// that has been emptied reads as ROAD, which hides it.
    /// </summary>
    public bool CanShowMainTopBar => ActiveWindowType.Value is not (WindowType.OTHER or WindowType.ROAD or WindowType.MAP or WindowType.DIALOG or WindowType.PAUSE or WindowType.SETTINGS
        or WindowType.CONFIRMATIONTOLOBBY or WindowType.PROFILE or WindowType.WORLD_POINT_MAP or WindowType.GARAGE_POINT_BUY or WindowType.MISSION_CANCEL or WindowType.SOCIAL);

    /// <summary>Whole, or only what is to be read.</summary>
    public void ShowMainTopBar(bool isFullVersion)
    {
        _uiMainTopBarWindow!.SetFull(isFullVersion);
        _uiMainTopBarWindow.Show();
    }

    /// <summary>
    /// The form changes even where the active window refuses the bar; only the slide checks
    /// CanShowMainTopBar.
    /// </summary>
    public void ShowMainTopBarWithAnimation(bool isFullVersion)
    {
        _uiMainTopBarWindow!.SetFull(isFullVersion);
        _uiMainTopBarWindow.ShowWithAnimation();
    }

    public void HideMainTopBarWithAnimation() => _uiMainTopBarWindow!.HideWithAnimation();

    public void HideMainTopBar()
    {
        if (!_uiMainTopBarWindow.Exists()) return;
        HideCurrentWindow();
        _uiMainTopBarWindow.Hide();
    }

    /// <summary>
    /// Puts out the lit key and forgets its window, without closing that window.
    /// </summary>
    public void HideCurrentWindow() => _uiMainTopBarWindow!.CurrentWindowHide();

    public void SetCurrentWindow(ManagedShowable? window) => _uiMainTopBarWindow!.SetCurrentWindow(window);

    public void SetMainTopBarCanvasOrder(int order) { if (_uiMainTopBarWindow.Exists()) _uiMainTopBarWindow.SetCanvasOrder(order); }

    public void SetMainTopBarCanvasOrderDeafault() { if (_uiMainTopBarWindow.Exists()) _uiMainTopBarWindow.SetCanvasOrderDefault(); }

    public bool IsMainTopBarActive() => _uiMainTopBarWindow.Exists() && _uiMainTopBarWindow.IsMainTopBarActive();

    public void OpenLicenseWindow() => _uiMainTopBarWindow!.LicenseBtn();

    public void OpenSettingsWindow() => _uiMainTopBarWindow!.SettingsBtn();

    public void AutoOpenWindow() => _uiMainTopBarWindow!.AutoOpenWindow();

    public void SetActiveVinet(bool isActive) => _vinet?.SetActive(isActive);

    protected override void OnWake()
    {
        Instance = this;
        UIHooks.ShowTopBar = ShowMainTopBarWithAnimation;
    }

    protected override void OnStart()
    {
        _uiMainTopBarWindow!.Init();
        // Polled through the static property, because a reset replaces the ReactiveProperty and a
        // subscription to the old one would fall silent. The current value arrives on subscribing,
        // which sets the first state.
        Observable.EveryValueChanged(this, static _ => ActiveWindowType.Value).Subscribe(_ =>
        {
            if (CanShowMainTopBar) _uiMainTopBarWindow.Show(); else _uiMainTopBarWindow.Hide();
        }).AddTo(this);
    }

    protected override void OnDestroy()
    {
        // A newer controller may already have woken; its Instance and hook must stay.
        if (Instance != this) return;
        Instance = null;
        UIHooks.ShowTopBar = null;
    }
}
