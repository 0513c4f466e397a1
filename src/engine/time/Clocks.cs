using R3;

namespace Haulvane.Engine;

/// <summary>Time sources for R3: pass one to Timer, Interval, Delay. All fire on the main thread.</summary>
public static class Clocks
{
    private static readonly LoopClock scaled = new(false), unscaled = new(false), steps = new(true);

    /// <summary>Follows the time scale; the default.</summary>
    public static TimeProvider Scaled => scaled;

    /// <summary>Goes on at time scale 0.</summary>
    public static TimeProvider Unscaled => unscaled;

    /// <summary>Unscaled; an interval fires once for every period that has passed.</summary>
    public static TimeProvider Steps => steps;

    internal static void Install()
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

    internal static void Reset() { scaled.Clear(); unscaled.Clear(); steps.Clear(); }
}

/// <summary>Timers by due time, then by age. Can be armed from any thread.</summary>
internal sealed class LoopClock(bool everyPeriod) : TimeProvider
{
    private readonly Lock gate = new();
    private readonly List<LoopTimer> timers = [];
    private long now, ages;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() { lock (gate) return now; }

    public override DateTimeOffset GetUtcNow() => new(GetTimestamp(), TimeSpan.Zero);

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new LoopTimer(this, callback, state);
        timer.Change(dueTime, period);
        return timer;
    }

    public void Advance(float seconds)
    {
        long end, youngest;
        lock (gate)
        {
            end = now + (long)Math.Round(seconds * (double)TimeSpan.TicksPerSecond);
            youngest = ages;
        }
        while (Next(end, youngest) is { } timer)
        {
            try { timer.Callback(timer.State); }
            catch (Exception e) { PlatformLog.Exception(e); }
        }
        lock (gate) now = end;
    }

    public void Clear() { lock (gate) timers.Clear(); }

    private LoopTimer? Next(long end, long youngest)
    {
        lock (gate)
        {
            LoopTimer? next = null;
            foreach (var t in timers)
                if (t.Due <= end && t.Age <= youngest && (next == null || t.Due < next.Due || t.Due == next.Due && t.Age < next.Age)) next = t;
            if (next == null) return null;
            now = Math.Max(now, next.Due);
            if (next.Period <= 0) { timers.Remove(next); return next; }
            next.Due += next.Period;
            // The grid is kept, but a long frame fires an ordinary interval only once.
            if (!everyPeriod && next.Due <= end) next.Due += (end - next.Due) / next.Period * next.Period + next.Period;
            return next;
        }
    }

    private sealed class LoopTimer(LoopClock clock, TimerCallback callback, object? state) : ITimer
    {
        private bool ended;
        public TimerCallback Callback => callback;
        public object? State => state;
        public long Due, Period, Age;

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (clock.gate)
            {
                if (ended) return false;
                clock.timers.Remove(this);
                if (dueTime < TimeSpan.Zero) return true;
                Due = clock.now + dueTime.Ticks;
                Period = Math.Max(0, period.Ticks);
                Age = ++clock.ages;
                clock.timers.Add(this);
                return true;
            }
        }

        public void Dispose()
        {
            lock (clock.gate) { ended = true; clock.timers.Remove(this); }
        }

        public ValueTask DisposeAsync() { Dispose(); return default; }
    }
}
