namespace Haulvane.Game.Core;

/// <summary>
/// Work that any thread posts and one thread runs. What is posted while a batch runs
/// belongs to the next batch; a failing action is logged and the next one still runs.
/// </summary>
/// <param name="ownerThread">The one that runs the work; else the thread that makes the pump.</param>
public sealed class InvokePump(Thread? ownerThread = null)
{
    private readonly int _threadId = (ownerThread ?? Thread.CurrentThread).ManagedThreadId;
    private readonly Lock _invokeLock = new();
    private List<Action> _invoking = [], _running = [];

    /// <summary>Over once the batch that is being filled has run.</summary>
    private TaskCompletionSource _waitHandle = new();
    private Task _lastBatch = Task.CompletedTask;
    private bool _closed;

    public bool InvokeRequired => !_closed && !IsOwner;

    private bool IsOwner => Environment.CurrentManagedThreadId == _threadId;

    public void BeginInvoke(Action action) => Post(action);

    /// <summary>Returns when the action has run.</summary>
    public void Invoke(Action action)
    {
        if (IsOwner) action(); else Post(action).Wait();
    }

    /// <summary>Waits until what has been posted by now has run; false when that took too long.</summary>
    public bool WaitOne(TimeSpan? timeout = null)
    {
        if (IsOwner) throw new InvalidOperationException("Never call WaitOne on an InvokePump from the thread that owns it, this will freeze that thread indefinitely.");
        Task batch;
        lock (_invokeLock)
        {
            ThrowIfClosed();
            batch = _invoking.Count > 0 ? _waitHandle.Task : _lastBatch;
        }
        return batch.Wait(timeout ?? Timeout.InfiniteTimeSpan);
    }

    public void Update()
    {
        if (_closed) return;
        if (!IsOwner) throw new InvalidOperationException("InvokePump.Update can only be updated on the thread that was designated its owner.");

        TaskCompletionSource batch;
        lock (_invokeLock)
        {
            if (_invoking.Count == 0) return;
            (_invoking, _running) = (_running, _invoking);
            (batch, _lastBatch, _waitHandle) = (_waitHandle, _waitHandle.Task, new());
        }
        foreach (var action in _running)
        {
            try { action(); }
            catch (Exception e) { Log.Exception(e); }
        }
        _running.Clear();
        batch.SetResult();
    }

    public void Close()
    {
        lock (_invokeLock) _closed = true;
    }

    private Task Post(Action action)
    {
        ArgumentNullException.ThrowIfNull(action);
        lock (_invokeLock)
        {
            ThrowIfClosed();
            _invoking.Add(action);
            return _waitHandle.Task;
        }
    }

    private void ThrowIfClosed()
    {
        if (_closed) throw new InvalidOperationException("InvokePump has been closed.");
    }
}
