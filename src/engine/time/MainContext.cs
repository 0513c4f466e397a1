/*
 * Holds posted callbacks and next-frame waiters until the loop runs them on its own thread.
 * Loop.Step calls Enter first, which ties the context to the calling thread, and calls Drain after
 * Time.Advance has raised the frame count. A waiter made in frame 5 is therefore completed by the
 * Drain of frame 6.
 */
using System.Collections.Concurrent;

namespace Haulvane.Engine;

/// <summary>Brings awaits of main-thread code back to the main thread, in the frame phase.</summary>
internal sealed class MainContext : SynchronizationContext
{
    private static readonly MainContext instance = new();
    private static readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> queue = new();
    private static readonly Queue<(TaskCompletionSource Waiter, long Frame)> frames = new();
    private static int mainThread;

    private static bool IsHere => Environment.CurrentManagedThreadId == mainThread;

    public static void Enter()
    {
        if (Current == instance) return;
        SetSynchronizationContext(instance);
        mainThread = Environment.CurrentManagedThreadId;
    }

    public static void Drain()
    {
        while (frames.TryPeek(out var next) && next.Frame < Time.FrameCount) frames.Dequeue().Waiter.SetResult();
        // The count is taken once, so what a callback posts waits for the next Drain and a
        // callback that posts itself again cannot keep the frame from ending.
        for (var due = queue.Count; due > 0 && queue.TryDequeue(out var item); due--)
        {
            try { item.Call(item.State); }
            catch (Exception e) { PlatformLog.Exception(e); }
        }
    }

    public static Task NextFrame()
    {
        var waiter = new TaskCompletionSource();
        frames.Enqueue((waiter, Time.FrameCount));
        return waiter.Task;
    }

    public static void Reset()
    {
        queue.Clear();
        frames.Clear();
    }

    public override void Post(SendOrPostCallback d, object? state) => queue.Enqueue((d, state));

    public override void Send(SendOrPostCallback d, object? state)
    {
        // Waiting here would block for good, since Drain runs on this same thread.
        if (IsHere) { d(state); return; }
        using var done = new ManualResetEventSlim();
        Post(s =>
        {
            // Releases the sender even when the call throws; Drain logs the exception.
            try { d(s); }
            finally { done.Set(); }
        }, state);
        done.Wait();
    }
}

/// <summary>Waits for async code on the main thread.</summary>
public static class Await
{
    /// <summary>Comes back in the next frame, in its frame phase.</summary>
    public static Task NextFrame() => MainContext.NextFrame();
}
