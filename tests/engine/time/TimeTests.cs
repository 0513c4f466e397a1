/*
 * Checks how frames, fixed steps, timers, routines and awaits share one loop: their order, the
 * frame in which each first runs, and what an exception or a destroyed owner ends. The tests
 * subscribe or start something, drive the loop by hand with Step, and compare counters or the log.
 * A default step lasts 1/30 s, as 1800 of them make a minute. Exceptions thrown by callbacks do
 * not reach the test; they are gathered in Failures. The last test measures time and memory with
 * Yardstick.
 */
using System.Collections;
using R3;

namespace Haulvane.Engine.Tests;

public class TimeTests : EngineTest
{
    /// <summary>
    /// Starts empty in each test, since xUnit makes a new instance for each.
    /// </summary>
    private readonly List<string> log = [];

    [Fact]
    public void Time_scale_0_stops_steps_and_scaled_timers_and_nothing_else()
    {
        var probe = new SceneObject("o").Add<Probe>();
        int scaled = 0, unscaled = 0, waited = 0;
        using var a = Observable.Interval(TimeSpan.FromSeconds(0.01)).Subscribe(_ => scaled++);
        using var b = Observable.Interval(TimeSpan.FromSeconds(0.1), Clocks.Unscaled).Subscribe(_ => unscaled++);
        IEnumerator Wait() { while (true) { yield return null; waited++; } }
        using var c = Routines.Start(Wait());
        Time.Scale = 0;
        // Ten unscaled seconds pass in frames of 0.1, so the unscaled interval of that length
        // fires in each. The routine waits by frames, not by time, and goes on as well.
        Step(100, 0.1f);
        Assert.Equal((0, 100, 0, 100, 100), (probe.FixedCount, probe.FrameCount, scaled, unscaled, waited));
    }

    [Fact]
    public void A_minute_has_3000_steps_and_an_interval_fires_once_a_frame()
    {
        var probe = new SceneObject("o").Add<Probe>();
        int ticks = 0, often = 0;
        using var a = Observable.Interval(TimeSpan.FromSeconds(0.02), Clocks.Steps).Subscribe(_ => ticks++);
        using var b = Observable.Interval(TimeSpan.FromSeconds(0.005)).Subscribe(_ => often++);
        // A minute holds 60 / 0.02 = 3000 fixed steps, with one more or less allowed for rounding.
        // The interval of 0.005 falls due more than six times in a frame of 1/30 s, yet is called
        // once.
        Step(1800);
        Assert.InRange(probe.FixedCount, 2999, 3001);
        Assert.InRange(ticks, 2999, 3001);
        Assert.Equal(1800, often);
        Assert.Equal(60, Time.FixedNow, 0.03);
    }

    [Fact]
    public void A_slow_frame_is_interrupted_between_its_phases()
    {
        var probe = new SceneObject("o").Add<Probe>();
        var seen = new List<(int, int)>();
        void Look() => seen.Add((probe.FixedCount, probe.FrameCount));
        Loop.Between += Look;
        // A frame of 0.06 holds three fixed steps of 0.02, then the frame itself. Between has to
        // be raised after each of them; Superset allows it to be raised at other moments too.
        Step(1, 0.06f);
        Loop.Between -= Look;
        Assert.Superset(new HashSet<(int, int)> { (1, 0), (2, 0), (3, 0), (3, 1) }, seen.ToHashSet());
    }

    [Fact]
    public void Observers_run_in_order_of_subscription()
    {
        // Odd numbers use IntervalFrame and even ones EveryUpdate, so the order must hold across
        // both kinds.
        IDisposable Watch(int i) => (i % 2 == 0 ? Observable.EveryUpdate() : Observable.IntervalFrame(1)).Subscribe(_ => log.Add($"{i}"));
        var all = Enumerable.Range(1, 6).Select(Watch).ToList();
        Step(1);
        // Indices 1 and 3 are the watchers 2 and 4. The new 7 and 8 must run behind 6, not in the
        // places that have just come free.
        all[1].Dispose();
        all[3].Dispose();
        all.Add(Watch(7));
        all.Add(Watch(8));
        log.Clear();
        Step(1);
        Assert.Equal("1 3 5 6 7 8", string.Join(" ", log));
    }

    /// <summary>
    /// The subscription is made while a frame runs, and its first call must come the given number
    /// of frames later, even for a timer of zero length.
    /// </summary>
    [Theory]
    [InlineData("TimerFrame", 1)]
    [InlineData("IntervalFrame", 1)]
    [InlineData("EveryUpdate", 1)]
    [InlineData("Late", 1)]
    [InlineData("Timer", 1)]
    [InlineData("Routine", 1)]
    [InlineData("Await", 1)]
    [InlineData("TimerFrame 3", 3)]
    public void What_is_made_in_a_frame_is_first_called_in_the_next(string kind, int after)
    {
        long made = 0, called = 0;
        // Zero means not called yet, so the repeating kinds keep the number of their first call.
        void Call() { if (called == 0) called = Time.FrameCount; }
        IEnumerator Steps() { yield return null; Call(); }
        async void Wait() { await Await.NextFrame(); Call(); }
        var probe = new SceneObject("o").Add<Probe>();
        probe.InFrame = () =>
        {
            // Taken off at once, or each later frame would subscribe again and move the starting
            // number.
            probe.InFrame = null;
            made = Time.FrameCount;
            switch (kind)
            {
                case "TimerFrame": Observable.TimerFrame(1).Subscribe(_ => Call()); break;
                case "TimerFrame 3": Observable.TimerFrame(3).Subscribe(_ => Call()); break;
                case "IntervalFrame": Observable.IntervalFrame(1).Subscribe(_ => Call()); break;
                case "EveryUpdate": Observable.EveryUpdate().Subscribe(_ => Call()); break;
                case "Late": Observable.EveryUpdate(Frames.Late).Subscribe(_ => Call()); break;
                case "Timer": Observable.Timer(TimeSpan.Zero).Subscribe(_ => Call()); break;
                case "Routine": Routines.Start(Steps()); break;
                case "Await": Wait(); break;
            }
        };
        Step(6);
        Assert.Equal(after, called - made);
    }

    [Fact]
    public void A_watched_value_reports_at_once_then_changes_and_ends_when_its_getter_throws()
    {
        var value = 1;
        using var a = Observable.EveryValueChanged(this, _ => value < 9 ? value : throw new InvalidOperationException("getter")).Subscribe(x => log.Add($"{x}"));
        Assert.Equal(["1"], log);
        Step(2);
        value = 2;
        Step(2);
        // From 9 on the getter throws, which ends the watch: the 3 set later is not logged, and
        // further frames add no second failure.
        value = 9;
        Step(1);
        value = 3;
        Step(2);
        Assert.Equal(["1", "2"], log);
        Assert.Single(Failures);
    }

    [Fact]
    public void A_throwing_observer_or_timer_is_logged_and_hurts_no_other()
    {
        using var a = Observable.EveryUpdate().Subscribe(_ => throw new InvalidOperationException("observer"));
        using var b = Observable.Interval(TimeSpan.FromSeconds(0.01)).Subscribe(_ => throw new InvalidOperationException("timer"));
        using var c = Observable.EveryUpdate().Subscribe(_ => log.Add("u"));
        using var d = Observable.Interval(TimeSpan.FromSeconds(0.01)).Subscribe(_ => log.Add("t"));
        Step(2);
        Assert.Equal("u t u t", string.Join(" ", log));
        // Two throwing subscriptions over two frames make four failures, so an exception does not
        // end the subscription that threw it.
        Assert.Equal(4, Failures.Count);
    }

    [Fact]
    public void Ties_are_cut_with_the_component()
    {
        var owner = new SceneObject("o").Add<Probe>();
        Observable.EveryUpdate().Subscribe(_ => log.Add("u")).AddTo(owner);
        Step(1);
        // The two steps after this must add nothing to the entry of the first step.
        Objects.DestroyNow(owner);
        Step(2);
        Assert.Single(log);
    }

    [Fact]
    public void Awaits_come_back_to_the_main_thread()
    {
        var main = Environment.CurrentManagedThreadId;
        async void Work()
        {
            await Task.Run(() => Thread.Sleep(5));
            log.Add(Environment.CurrentManagedThreadId == main ? "main" : "other");
            throw new InvalidOperationException("after await");
        }
        Step(1);
        Work();
        // The rest of Work runs only while the loop is stepped, so this steps until the exception
        // arrives, for at most 2000 rounds. It is thrown after the log entry, so a failure means
        // that the entry is there.
        for (var i = 0; i < 2000 && Failures.Count == 0; i++) { Thread.Sleep(1); Step(1); }
        Assert.Equal(["main"], log);
        Assert.Single(Failures);
    }

    [Fact]
    public void Nested_waits_go_on_without_an_extra_frame()
    {
        var host = new SceneObject("host").Add<Probe>();
        IEnumerator Inner() { log.Add($"inner {Time.FrameCount}"); yield return null; log.Add($"inner ends {Time.FrameCount}"); }
        IEnumerator Outer()
        {
            // Inner is awaited first as a bare enumerator, then as a routine of the host. Both
            // times Outer goes on in the very frame in which Inner ends.
            yield return Inner();
            log.Add($"outer {Time.FrameCount}");
            yield return host.StartRoutine(Inner());
            log.Add($"outer {Time.FrameCount}");
            // At 1/30 s a frame, 0.1 s from frame 2 are over in frame 5. The end of that frame is
            // still 5, and the next fixed step belongs to frame 6.
            yield return Wait.Seconds(0.1f);
            log.Add($"seconds {Time.FrameCount}");
            yield return Wait.EndOfFrame;
            yield return Wait.FixedStep;
            log.Add($"step {Time.FrameCount}");
        }
        using var r = Routines.Start(Outer());
        Step(8);
        Assert.Equal("inner 0, inner ends 1, outer 1, inner 1, inner ends 2, outer 2, seconds 5, step 6", string.Join(", ", log));
        Assert.True(r.Done);
    }

    [Theory]
    [InlineData("stop")]
    [InlineData("deactivate")]
    [InlineData("destroy")]
    [InlineData("from within")]
    public void A_stopped_routine_runs_no_later_step_and_no_completion(string how)
    {
        var host = new SceneObject("host").Add<Probe>();
        void End()
        {
            if (how == "deactivate") host.Object.SetActive(false);
            else if (how == "destroy") Objects.DestroyNow(host);
            else host.StopRoutines();
        }
        // Here the host's routines are stopped while one of them is running: it may reach its next
        // yield but must not be resumed.
        IEnumerator Inner() { yield return null; if (how == "from within") End(); yield return null; log.Add("inner"); }
        IEnumerator Outer() { yield return Inner(); log.Add("outer"); }
        IEnumerator Waiter(Routine other) { yield return other; log.Add("waiter"); }
        // The waiter does not belong to the host and stays alive. It must not go on either, since
        // being stopped does not count as having ended.
        using var waiter = Routines.Start(Waiter(host.StartRoutine(Outer())));
        Step(1);
        if (how != "from within") End();
        Step(5);
        Assert.Empty(log);
    }

    [Fact]
    public void Two_thousand_components_and_500_subscriptions_cost_little_and_no_garbage()
    {
        for (var i = 0; i < 2000; i++) new SceneObject("o").Add<Ticker>();
        var value = 0f;
        var hits = 0;
        for (var i = 0; i < 200; i++)
        {
            Observable.EveryUpdate().Subscribe(_ => hits++);
            Observable.EveryValueChanged(this, _ => value).Subscribe(_ => hits++);
        }
        for (var i = 0; i < 100; i++) Observable.Interval(TimeSpan.FromSeconds(0.1)).Subscribe(_ => hits++);
        IEnumerator Steps() { while (true) yield return null; }
        for (var i = 0; i < 50; i++) Routines.Start(Steps());
        // These frames come before the measurement, so that first-time work such as compiling and
        // growing lists is not counted. The rising value makes all 200 watchers report in each
        // frame.
        for (var i = 0; i < 600; i++) { value++; Loop.Step(); }
        void Frames() { for (var i = 0; i < 10; i++) { value++; Loop.Step(); } }
        var cost = Yardstick.Of(Frames);
        // The cost is a ratio to Yardstick's known work, not a time, so the limit does not hang on
        // the speed of the machine.
        Assert.True(cost < 10, $"{cost:0.00} times for ten frames");
        Assert.Equal(0, Yardstick.Garbage(Frames));
    }

    /// <summary>
    /// Does next to nothing itself, so what is measured is the loop's own cost for each component.
    /// </summary>
    private sealed class Ticker : Component
    {
        public int Ticks;
        protected internal override void OnFrame() => Ticks++;
    }
}
