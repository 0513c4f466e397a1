using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.World;
using R3;

namespace Haulvane.Game.UI;

/// <summary>Low, medium or high. Another quality loads the world anew, behind the loading screen.</summary>
public sealed class UiSettingsGraphicsController : UiSettingsChoice
{
    private const float WithoutWorld = 1;

    /// <summary>Frames in which the streamer of the world hears of the change.</summary>
    private const int Hearing = 3;

    private readonly SerialDisposable waiting = new();
    private bool _isDelayQuality;
    private SettingsData.Qualities? _currentQuality;
    private SettingsData.Qualities _startQuality;
    private MSLoader? _msLoader;

    /// <summary>The world is there again.</summary>
    public event Action? SwitchGraphicsCompleted;

    /// <param name="isDelay">The choice waits for <see cref="SetDelayQuality"/>.</param>
    public void Init(bool isDelay) => _isDelayQuality = isDelay;

    public void Showsettings() => Mark((int)SettingsData.Quality.Value);

    /// <summary>False when there is nothing to change.</summary>
    public bool SetDelayQuality()
    {
        if (_currentQuality is not { } quality) return false;
        _currentQuality = null;
        SettingsData.Quality.Value = quality;
        if (quality == _startQuality) return false;
        Delay();
        return true;
    }

    public void Delay()
    {
        Forget();
        CanvasLoading.instance.StartLoading("", 1, true);
        CanvasLoading.instance.SetHeader(Localization.GetText("settings_window.apply"));
        _msLoader = Objects.Find<MSLoader>();
        if (_msLoader != null) _msLoader.StartLoadEnded += Finish;
        // Where no cells are loaded anew nobody would ever say that they are there.
        waiting.Disposable = Observable.TimerFrame(Hearing).Subscribe(_ =>
        {
            if (_msLoader is not { IsStarting: true }) waiting.Disposable = Clocks.Unscaled.After(WithoutWorld, Finish);
        });
    }

    protected override IDisposable Follow()
    {
        _startQuality = SettingsData.Quality.Value;
        return SettingsData.Quality.Subscribe(quality => Mark((int)quality));
    }

    protected override void Choose(int number)
    {
        var quality = (SettingsData.Qualities)number;
        if (_isDelayQuality)
        {
            _currentQuality = quality;
            Mark(number);
            return;
        }
        SettingsData.Quality.Value = quality;
        Delay();
    }

    protected override void OnDestroy()
    {
        Forget();
        waiting.Dispose();
    }

    private void Finish()
    {
        Forget();
        CanvasLoading.instance.EndLoading(1, true);
        SwitchGraphicsCompleted?.Invoke();
    }

    private void Forget()
    {
        waiting.Disposable = null;
        if (_msLoader != null) _msLoader.StartLoadEnded -= Finish;
        _msLoader = null;
    }
}
