using System.Collections.Concurrent;

namespace Haulvane.Engine;

/// <summary>Brings awaits of main-thread code back to the main thread, in the frame phase.</summary>
internal sealed class MainContext : SynchronizationContext
{
    private static readonly MainContext instance = new();
    private static readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> queue = new();

    public static void Enter()
    {
        if (Current != instance) SetSynchronizationContext(instance);
    }

    public static void Drain()
    {
        for (var due = queue.Count; due > 0 && queue.TryDequeue(out var item); due--)
        {
            try { item.Call(item.State); }
            catch (Exception e) { PlatformLog.Exception(e); }
        }
    }

    public static void Reset() => queue.Clear();

    public override void Post(SendOrPostCallback d, object? state) => queue.Enqueue((d, state));

    public override void Send(SendOrPostCallback d, object? state) => d(state);
}

/// <summary>Waits for async code on the main thread.</summary>
public static class Await
{
    /// <summary>Comes back in the next frame phase.</summary>
    public static async Task NextFrame() => await Task.Yield();
}
