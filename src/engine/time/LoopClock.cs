namespace Haulvane.Engine;

/// <summary>
/// Moves on once a frame and fires what has come due, by due time, then by age. Timers can be armed from any thread; one armed in a frame
/// fires in the next one at the earliest.
/// </summary>
/// <param name="everyPeriod">A repeated timer fires for every period that has passed, else at most once a frame.</param>
internal sealed class LoopClock(bool everyPeriod) : TimeProvider
{
    private readonly Lock gate = new();
    private readonly List<LoopTimer> armed = [];
    private readonly PriorityQueue<LoopTimer, (long Due, long Age)> due = new();
    private double seconds;
    private long now, ages, youngest;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() { lock (gate) return now; }

    public override DateTimeOffset GetUtcNow() => new(GetTimestamp(), TimeSpan.Zero);

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new LoopTimer(this, callback, state);
        timer.Change(dueTime, period);
        return timer;
    }

    public void Advance(float delta)
    {
        lock (gate)
        {
            // Summed up before rounding, so that no frame's rest is lost.
            seconds += delta;
            now = (long)Math.Round(seconds * TimeSpan.TicksPerSecond);
            youngest = ages;
        }
    }

    public void Fire()
    {
        lock (gate)
            foreach (var timer in armed)
                if (timer.Due <= now && timer.Age <= youngest) due.Enqueue(timer, (timer.Due, timer.Age));
        while (Next() is { } timer)
        {
            try { timer.Callback(timer.State); }
            catch (Exception e) { PlatformLog.Exception(e); }
        }
    }

    public void Clear()
    {
        lock (gate)
        {
            foreach (var timer in armed) timer.Place = -1;
            armed.Clear();
            due.Clear();
            seconds = now = 0;
        }
    }

    private LoopTimer? Next()
    {
        lock (gate)
        {
            while (due.TryDequeue(out var timer, out var call))
            {
                // Ended or set anew by one that fired before it.
                if (timer.Place < 0 || (timer.Due, timer.Age) != call) continue;
                if (timer.Period <= 0) { Disarm(timer); return timer; }
                timer.Due += timer.Period;
                if (timer.Due > now) return timer;
                if (everyPeriod) due.Enqueue(timer, (timer.Due, timer.Age));
                else timer.Due += (now - timer.Due) / timer.Period * timer.Period + timer.Period;
                return timer;
            }
            return null;
        }
    }

    private void Arm(LoopTimer timer)
    {
        timer.Place = armed.Count;
        armed.Add(timer);
    }

    private void Disarm(LoopTimer timer)
    {
        if (timer.Place < 0) return;
        var last = armed[^1];
        armed[last.Place = timer.Place] = last;
        armed.RemoveAt(armed.Count - 1);
        timer.Place = -1;
    }

    private sealed class LoopTimer(LoopClock clock, TimerCallback callback, object? state) : ITimer
    {
        private bool ended;

        /// <summary>In the list of armed ones; -1: rests.</summary>
        public int Place = -1;
        public long Due, Period, Age;

        public TimerCallback Callback => callback;
        public object? State => state;

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (clock.gate)
            {
                if (ended) return false;
                clock.Disarm(this);
                if (dueTime < TimeSpan.Zero) return true;
                Due = clock.now + dueTime.Ticks;
                Period = Math.Max(0, period.Ticks);
                Age = ++clock.ages;
                clock.Arm(this);
                return true;
            }
        }

        public void Dispose()
        {
            lock (clock.gate) { ended = true; clock.Disarm(this); }
        }

        public ValueTask DisposeAsync() { Dispose(); return default; }
    }
}
