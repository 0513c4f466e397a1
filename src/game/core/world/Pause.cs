using Haulvane.Engine;
using R3;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.Core;

/// <summary>The world stands still while a pausing window is on top, and while the player is at another program's.</summary>
public static class Pause
{
    private static IDisposable? _disposable;

    static Pause() => Services.OnReset(() => (_disposable, IsHeld, IsReloading) = (null, false, false));

    /// <summary>The world stands still whatever window is on top: the connection is gone.</summary>
    public static bool IsHeld { get; set; }

    /// <summary>There is no ground for a while.</summary>
    public static bool IsReloading { get; private set; }

    /// <summary>The time scale is 0, or was in the last frame.</summary>
    public static bool IsPaused => Time.Scale == 0 || Time.Delta == 0;

    /// <summary>Watches the window on top and the focus; a second call replaces the first.</summary>
    public static void AddListener()
    {
        _disposable?.Dispose();
        _disposable = Disposable.Combine(
            Observable.EveryValueChanged(typeof(Pause), static _ => ActiveWindowType.Value).Subscribe(static _ => UpdatePause()),
            // A loading screen or a countdown may end while he is away.
            Observable.EveryValueChanged(typeof(Pause), static _ => Screen.IsFocused).Subscribe(static isHere => Time.StandsStill = !isHere));
    }

    public static void UpdatePause() => Time.Scale = IsHeld || IsReloading || Pauses(ActiveWindowType.Value) ? 0 : 1;

    public static void SetReloading(bool value)
    {
        if (IsReloading == value) return;
        IsReloading = value;
        UpdatePause();
    }

    public static void PauseStart() => Time.Scale = 0;

    public static void PauseEnd() => UpdatePause();

    /// <summary>Where the road is out of sight it stands still: nobody would see where the truck drives.</summary>
    private static bool Pauses(WindowType type) => type is not (WindowType.ROAD or WindowType.DIALOG or WindowType.WORLD_POINT_MAP or WindowType.GARAGE_POINT_BUY or WindowType.MISSION_NEXT);
}
