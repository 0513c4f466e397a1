/*
 * Decouples producers from the code that handles their items by means of two queues under one
 * lock. Enqueue fills accumulator_, Update swaps the queues and empties dispatcher_ through
 * TryTake, and handlers run outside the lock. With processOnMainThread false, a background thread
 * repeats this in Loop, sleeping in WaitForWork until there is both an item and a handler.
 * Otherwise the owner has to call Update.
 */
using Haulvane.Game.Core;

namespace Haulvane.Game.Net;

/// <summary>
/// Hands items from any thread to one consumer, in order: on a thread of its own, or, when the
/// owner drains it, inside <see cref="Update"/>. Without a consumer the items wait.
/// </summary>
public sealed class ThreadDataTransfer<T> : IDisposable
{
    private readonly object _gate = new();
    private Queue<T> accumulator_ = new();
    private Queue<T> dispatcher_ = new();
    private Action<T>? _process;
    private bool disposed_;

    public ThreadDataTransfer(bool processOnMainThread)
    {
        if (!processOnMainThread) new Thread(Loop) { IsBackground = true, Name = $"ThreadDataTransfer of {typeof(T).Name}" }.Start();
    }

    public event Action<T>? Process
    {
        add
        {
            lock (_gate)
            {
                _process += value;
                Monitor.Pulse(_gate);
            }
        }

        remove
        {
            lock (_gate) _process -= value;
        }
    }

    public void Enqueue(T value)
    {
        lock (_gate)
        {
            if (!disposed_)
            {
                accumulator_.Enqueue(value);
                Monitor.Pulse(_gate);
            }
        }
    }

    /// <summary>Passes on what has come in so far; what comes in meanwhile waits for the next call.</summary>
    public void Update()
    {
        lock (_gate)
        {
            // Swaps only once the old batch is used up. Items left behind when the handler was
            // removed halfway therefore go out before newer ones.
            if (dispatcher_.Count == 0) (accumulator_, dispatcher_) = (dispatcher_, accumulator_);
        }

        while (TryTake(out var item, out var process))
        {
            try
            {
                process(item);
            }
            catch (Exception e)
            {
                // A throwing handler costs the item in hand; the loop goes on with the next.
                Log.Exception(e);
            }
        }
    }

    public void Clear()
    {
        lock (_gate)
        {
            accumulator_.Clear();
            dispatcher_.Clear();
        }
    }

    public void Dispose()
    {
        lock (_gate)
        {
            disposed_ = true;
            // Clear takes _gate again, which works because a thread may re-enter a lock it holds.
            Clear();
            Monitor.Pulse(_gate);
        }
    }

    public override string ToString() =>
        $"ThreadDataTransfer of {typeof(T).Name}: {dispatcher_.Count} dispatching, {accumulator_.Count} accumulated";

    private bool TryTake(out T item, out Action<T> process)
    {
        lock (_gate)
        {
            process = _process!;
            // Tests for a handler before dequeuing, so that without one the item stays queued.
            if (_process != null) return dispatcher_.TryDequeue(out item!);

            item = default!;
            return false;
        }
    }

    private void Loop()
    {
        while (WaitForWork()) Update();
    }

    private bool WaitForWork()
    {
        lock (_gate)
        {
            while (!disposed_ && (_process == null || accumulator_.Count + dispatcher_.Count == 0)) Monitor.Wait(_gate);

            // False ends Loop, and with it the thread.
            return !disposed_;
        }
    }
}
