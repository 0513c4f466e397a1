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

    /// <summary>Over once the batch that is being filled has run, or when it never will: then it says false.</summary>
    private TaskCompletionSource<bool> _waitHandle = new();
    private Task<bool> _lastBatch = Task.FromResult(true);
    private bool _closed;

    public bool InvokeRequired => !_closed && !IsOwner;

    private bool IsOwner => Environment.CurrentManagedThreadId == _threadId;

    public void BeginInvoke(Action action) => Post(action);

    /// <summary>Returns when the action has run.</summary>
    public void Invoke(Action action)
    {
        if (IsOwner) action();
        else if (!Post(action).Result) throw Closed();
    }

    /// <summary>Waits until what has been posted by now has run; false when that took too long, or the pump was closed before.</summary>
    public bool WaitOne(TimeSpan? timeout = null)
    {
        if (IsOwner) throw new InvalidOperationException("Never call WaitOne on an InvokePump from the thread that owns it, this will freeze that thread indefinitely.");
        Task<bool> batch;
        lock (_invokeLock)
        {
            ThrowIfClosed();
            batch = _invoking.Count > 0 ? _waitHandle.Task : _lastBatch;
        }
        return batch.Wait(timeout ?? Timeout.InfiniteTimeSpan) && batch.Result;
    }

    public void Update()
    {
        if (_closed) return;
        if (!IsOwner) throw new InvalidOperationException("InvokePump.Update can only be updated on the thread that was designated its owner.");

        TaskCompletionSource<bool> batch;
        lock (_invokeLock)
        {
            if (_closed || _invoking.Count == 0) return;
            (_invoking, _running) = (_running, _invoking);
            (batch, _lastBatch, _waitHandle) = (_waitHandle, _waitHandle.Task, new());
        }
        foreach (var action in _running)
        {
            try { action(); }
            catch (Exception e) { Log.Exception(e); }
        }
        _running.Clear();
        batch.SetResult(true);
    }

    /// <summary>What has not run by now never will.</summary>
    public void Close()
    {
        lock (_invokeLock)
        {
            _closed = true;
            _waitHandle.TrySetResult(false);
        }
    }

    private Task<bool> Post(Action action)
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
        if (_closed) throw Closed();
    }

    private static InvalidOperationException Closed() => new("InvokePump has been closed.");
}
