namespace Haulvane.Game.Core;

/// <summary>
/// Work that any thread posts and one thread runs. What is posted while a batch runs
/// belongs to the next batch; a failing action is logged and the next one still runs.
/// </summary>
public sealed class InvokePump
{
    private readonly int _threadId = Environment.CurrentManagedThreadId;
    private readonly Lock _invokeLock = new();
    private List<Action> _invoking = [];
    private List<Action> _running = [];
    private bool _closed;

    public bool InvokeRequired => !_closed && Environment.CurrentManagedThreadId != _threadId;

    public void BeginInvoke(Action action)
    {
        ArgumentNullException.ThrowIfNull(action);
        lock (_invokeLock)
        {
            if (_closed)
            {
                throw new InvalidOperationException("InvokePump has been closed.");
            }

            _invoking.Add(action);
        }
    }

    public void Update()
    {
        if (_closed)
        {
            return;
        }

        if (Environment.CurrentManagedThreadId != _threadId)
        {
            throw new InvalidOperationException("InvokePump.Update can only be updated on the thread that was designated its owner.");
        }

        lock (_invokeLock)
        {
            (_invoking, _running) = (_running, _invoking);
        }

        foreach (var action in _running)
        {
            try
            {
                action();
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        }

        _running.Clear();
    }

    public void Close()
    {
        lock (_invokeLock)
        {
            _closed = true;
        }
    }
}
