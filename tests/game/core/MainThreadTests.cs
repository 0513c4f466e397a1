/*
 * Tests how work gets from other threads to the thread that runs the game loop, through MainThread
 * and the InvokePump beneath it. Call posts an action and returns, Invoke waits until its action
 * has run, and WaitOne waits for what was posted. Loop.Step on the test's own thread runs the
 * posts, so a test with a waiting worker must keep stepping.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Tests.Core;

public sealed class MainThreadTests : IDisposable
{
    public MainThreadTests()
    {
        PlatformLog.ToConsole = false;
        Services.ResetAll();
        _ = MainThread.singleton;
    }

    public void Dispose() => Services.ResetAll();

    [Fact]
    public void An_action_posted_from_an_action_runs_one_frame_later()
    {
        var ran = new List<long>();
        MainThread.Call(() =>
        {
            ran.Add(Time.FrameCount);
            MainThread.Call(() => ran.Add(Time.FrameCount));
        });
        for (var i = 0; i < 3; i++) Loop.Step();
        // The inner post waits for the next frame instead of joining the current one, and the
        // third step shows that neither runs twice.
        Assert.Equal([1, 2], ran);
    }

    [Fact]
    public void Who_waits_for_a_post_goes_on_once_it_has_run()
    {
        var ran = new List<string>();
        var worker = new Thread(() =>
        {
            MainThread.Pump.Invoke(() => ran.Add("invoked"));
            ran.Add("went on");
            MainThread.Call(ran.Add, "posted");
            // Without this wait "waited" could be added before "posted", since Call does not
            // block.
            MainThread.Pump.WaitOne();
            ran.Add("waited");
        });
        worker.Start();
        while (worker.IsAlive) Loop.Step();
        Assert.Equal(["invoked", "went on", "posted", "waited"], ran);
        // The pump's own thread would be waiting for itself, so it gets an exception instead.
        Assert.Throws<InvalidOperationException>(() => MainThread.Pump.WaitOne());
    }

    [Fact]
    public void A_pump_belongs_to_the_thread_that_it_is_made_for()
    {
        InvokePump? pump = null;
        var ran = 0;
        var worker = new Thread(() => { while (ran == 0) pump!.Update(); });
        // The pump is bound to a thread that has not started yet. The worker reads the variable
        // only after Start, when it is set.
        pump = new(worker);
        Assert.Throws<InvalidOperationException>(pump.Update);
        worker.Start();
        pump.Invoke(() => ran = Environment.CurrentManagedThreadId);
        Assert.Equal(worker.ManagedThreadId, ran);
        worker.Join();
    }

    [Fact]
    public void Who_waits_for_a_pump_that_is_closed_waits_no_more()
    {
        var pump = new InvokePump();
        Exception? told = null;
        var worker = new Thread(() => told = Record.Exception(() => pump.Invoke(() => { })));
        worker.Start();
        // Waits until the worker is really blocked inside Invoke, so that Close meets a waiting
        // thread.
        SpinWait.SpinUntil(() => worker.ThreadState.HasFlag(ThreadState.WaitSleepJoin));
        pump.Close();
        worker.Join();
        Assert.IsType<InvalidOperationException>(told);
    }

    [Fact]
    public void Posts_of_eight_threads_run_in_their_order_and_a_failing_one_holds_up_none()
    {
        var main = Environment.CurrentManagedThreadId;
        var posted = new List<int>();
        var ran = new List<int>();
        var threads = Enumerable.Range(0, 8).Select(t => new Thread(() =>
        {
            for (var i = 0; i < 500; i++)
            {
                // With i below 500 the numbers of the threads cannot overlap: thread 7 ends at
                // 7499.
                var number = t * 1000 + i;
                // Recording and posting under one lock makes the list's order the true order of
                // the posts across all threads.
                lock (posted)
                {
                    posted.Add(number);
                    MainThread.Call(() =>
                    {
                        ran.Add(Environment.CurrentManagedThreadId == main ? number : -1);
                        // Five posts of each thread throw, but only after they are recorded, so a
                        // failure may neither lose nor delay the ones behind it.
                        if (number % 100 == 0) throw new InvalidOperationException("bad post");
                    });
                }
            }
        })).ToList();
        threads.ForEach(t => t.Start());
        while (threads.Exists(t => t.IsAlive)) Loop.Step();
        // A worker can post and end after the last step of the loop above, so one more step is
        // needed for what is left.
        Loop.Step();
        Assert.Equal(posted, ran);
    }
}
