using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using R3;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.UI;

/// <summary>Messages of one line for the player, from anywhere in the game. They wait while the world loads and while a window is open that has no place for them.</summary>
public sealed class UITextNotifyController : Component
{
    private static UITextNotifyController? instance;

    public UITextNotifyWindow? _uiTextNotifyWindow;

    /// <summary>Loading is over.</summary>
    private bool isLoading;

    /// <summary>The window on top has no place for messages.</summary>
    private bool isPaused;
    private readonly SerialDisposable _disposablePause = new();

    static UITextNotifyController()
    {
        Services.OnReset(() => instance = null);
        UIBlackout.ShowMessage = ShowMessage;
    }

    private static UITextNotifyWindow? Line => instance.Exists() && instance._uiTextNotifyWindow.Exists() ? instance._uiTextNotifyWindow : null;

    /// <summary>After those that wait already.</summary>
    public static void ShowMessage(string message) => Line?.AddNewMessage(message);

    /// <summary>At once or not at all.</summary>
    public static void ShowMessageImmediate(string message)
    {
        if (Line is { } line && !instance!.isPaused) line.AddNewImmediateMessage(message);
    }

    /// <summary>Counts the seconds until the road goes on. Who comes out of a loading screen has not left it yet.</summary>
    public static void ShowEndPauseNotify()
    {
        if (Line is not { } line || !instance!.isLoading || CanvasLoading.IsVisible) return;
        // By itself it hears only later in this frame that a window has gone.
        instance.WindowChanged(ActiveWindowType.Value);
        if (!instance.isPaused) instance.CountDown(line);
    }

    protected override void OnWake()
    {
        instance = this;
        _uiTextNotifyWindow!.Hide();
        _uiTextNotifyWindow.PauseAllStandartMessages();
        Events.instance.AddListener<EndLoadingEvent>(LoadingEnded);
    }

    protected override void OnDestroy()
    {
        Events.instance.RemoveListener<EndLoadingEvent>(LoadingEnded);
        _disposablePause.Dispose();
    }

    private static bool HasPlace(WindowType type) => type is
        WindowType.LOBBY_MAIN or WindowType.ROAD or WindowType.SHOP_TRUCK or WindowType.SHOP_UPGRADE or WindowType.MAP or WindowType.PAUSE or WindowType.SETTINGS;

    private void LoadingEnded(EndLoadingEvent e)
    {
        Events.instance.RemoveListener<EndLoadingEvent>(LoadingEnded);
        isLoading = true;
        _uiTextNotifyWindow!.ContinueAllStandartMessages();
        Observable.EveryValueChanged(this, static _ => ActiveWindowType.Value).Subscribe(WindowChanged).AddTo(this);
    }

    private void WindowChanged(WindowType type)
    {
        if (!HasPlace(type))
        {
            isPaused = true;
            _uiTextNotifyWindow!.Hide();
            _uiTextNotifyWindow.PauseAllStandartMessages();
        }
        else if (isPaused)
        {
            isPaused = false;
            _uiTextNotifyWindow!.ContinueAllStandartMessages();
        }
    }

    /// <summary>The line still holds an older text when it appears, and is gone as soon as the road goes on, or another window opens.</summary>
    private void CountDown(UITextNotifyWindow line)
    {
        void Tell(double seconds) => line.SetText(Localization.Format("pause.return", seconds.ToString("0.0", CultureInfo.InvariantCulture)));
        Tell(UIPauseController.EndPauseTimer.Value);
        line.PauseAllStandartMessages();
        line.Show();
        _disposablePause.Disposable = Observable.EveryValueChanged(this, static _ => ActiveWindowType.Value == WindowType.ROAD ? UIPauseController.EndPauseTimer.Value : 0).Subscribe(seconds =>
        {
            if (seconds != 0) { Tell(seconds); return; }
            _disposablePause.Disposable = null;
            line.Hide();
            // A window that opened meanwhile keeps the others waiting.
            if (!isPaused) line.ContinueAllStandartMessages();
        });
    }
}

/// <summary>Lets the components of a scene find its messages.</summary>
public sealed class UITextNotifyInstaller : Installer
{
    public UITextNotifyController? _controller;

    public override void InstallBindings() => Container.Bind(_controller);
}
