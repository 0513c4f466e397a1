using System.Runtime.CompilerServices;
using R3;

namespace Haulvane.Engine;

/// <summary>Time sources for R3: pass one to Timer, Interval, Delay. All fire on the main thread.</summary>
public static class Clocks
{
    private static readonly LoopClock scaled = new(everyPeriod: false), unscaled = new(everyPeriod: false), steps = new(everyPeriod: true);

    /// <summary>Follows the time scale; the default.</summary>
    public static TimeProvider Scaled => scaled;

    /// <summary>Goes on at time scale 0.</summary>
    public static TimeProvider Unscaled => unscaled;

    /// <summary>Unscaled; an interval fires once for every period that has passed.</summary>
    public static TimeProvider Steps => steps;

    // Whoever uses R3 before anything of ours must find our sources already.
#pragma warning disable CA2255
    [ModuleInitializer]
    internal static void Install()
#pragma warning restore CA2255
    {
        ObservableSystem.DefaultFrameProvider = Frames.UpdateList;
        ObservableSystem.DefaultTimeProvider = scaled;
        ObservableSystem.RegisterUnhandledExceptionHandler(static e => PlatformLog.Exception(e));
    }

    internal static void Advance()
    {
        scaled.Advance(Time.Delta);
        unscaled.Advance(Time.UnscaledDelta);
        steps.Advance(Time.UnscaledDelta);
    }

    internal static void Fire()
    {
        scaled.Fire();
        unscaled.Fire();
        steps.Fire();
    }

    internal static void Reset() { scaled.Clear(); unscaled.Clear(); steps.Clear(); }
}
