using R3;

namespace Haulvane.Engine;

/// <summary>"Clocks.Scaled.After(2, Close)".</summary>
public static class Delays
{
    /// <summary>Does it once, so many seconds of that clock later; not at all when the answer is disposed before.</summary>
    public static IDisposable After(this TimeProvider clock, float seconds, Action action) =>
        Observable.Timer(TimeSpan.FromSeconds(seconds), clock).Subscribe(action, static (_, a) => a());
}
