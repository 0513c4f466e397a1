using Haulvane.Engine;
using Haulvane.Game.Core;
using R3;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.UI;

/// <summary>Shows the pause, and gives the player a second to get ready when he comes back to the road.</summary>
public sealed class UIPauseController : Component
{
    private const float GetReady = 1;

    public UIPauseWindow? _uiPauseWindow;
    private WindowType _lastActiveWindow = WindowType.OTHER;
    private Tween? _tweenerDelay;

    static UIPauseController() => Services.OnReset(() => EndPauseTimer = new(0));

    /// <summary>Seconds until the road goes on.</summary>
    public static ReactiveProperty<double> EndPauseTimer { get; private set; } = new(0);

    public void PauseEnd() => Pause.PauseEnd();

    /// <summary>The world stands still for so long, while a message counts the seconds.</summary>
    public void PauseEndWithDelay(float delay)
    {
        Pause.PauseStart();
        EndPauseTimer.Value = delay;
        UITextNotifyController.ShowEndPauseNotify();
        _tweenerDelay?.Kill();
        var left = delay;
        _tweenerDelay = Tweens.To(() => left, v => EndPauseTimer.Value = Math.Round(left = v, 1), 0, delay).Ease(Ease.Linear).Unscaled().BindTo(this).OnComplete(() =>
        {
            EndPauseTimer.Value = 0;
            PauseEnd();
        });
    }

    protected override void OnStart()
    {
        _uiPauseWindow!.Init();
        _uiPauseWindow.Hide();
        // The rule of pausing windows watches since the start of the program, so it has always spoken before.
        Observable.EveryValueChanged(this, static _ => ActiveWindowType.Value).Subscribe(WindowChanged).AddTo(this);
        Events.instance.AddListener<OpenPause>(_uiPauseWindow.OpenPauseListener);
    }

    protected override void OnDestroy()
    {
        if (_uiPauseWindow != null) Events.instance.RemoveListener<OpenPause>(_uiPauseWindow.OpenPauseListener);
    }

    private void WindowChanged(WindowType type)
    {
        var goesOnAtOnce = _lastActiveWindow is WindowType.DIALOG or WindowType.LEVELUP or WindowType.REWARD or WindowType.MISSION_INFO;
        if (type == WindowType.ROAD && !goesOnAtOnce) PauseEndWithDelay(GetReady); else PauseEnd();
        _lastActiveWindow = type;
    }
}

public sealed class UIPauseInstaller : Installer
{
    public UIPauseController? _controller;

    public override void InstallBindings() => Container.Bind(_controller);
}
