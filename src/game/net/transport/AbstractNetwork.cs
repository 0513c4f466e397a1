/*
 * Holds the events and state common to the links, leaving connection, sending and closing to
 * subclasses, which raise events through the protected methods because C# lets only the declaring
 * class invoke them.
 */
namespace Haulvane.Game.Net;

public abstract class AbstractNetwork : INetwork
{
    public event Action? Opened;
    public event Action<byte[]>? MessageRecieved;
    public event Action<string>? Error;
    public event Action<string>? Closed;
    public event Action<string>? Msg;

    public bool AllowSending { get; set; } = true;
    public bool ConnectionCompleted { get; protected set; }
    public float LiveTime { get; protected set; }

    public abstract void Connect(string url, int port);
    public abstract bool Send(byte[] command);
    public abstract void Update(float deltaTime);
    public abstract void Close(string? command);

    public virtual void Dispose()
    {
        // Subscribers are dropped here, so a subclass must report its closing before calling this.
        Opened = null;
        MessageRecieved = null;
        Error = null;
        Closed = null;
        Msg = null;
    }

    protected void OnOpened() => Opened?.Invoke();
    protected void OnMessageReceived(byte[] body) => MessageRecieved?.Invoke(body);
    protected void OnError(string message) => Error?.Invoke(message);
    /// <summary>
    /// Null and empty reasons both become the default text.
    /// </summary>
    protected void OnClosed(string? message) => Closed?.Invoke(string.IsNullOrEmpty(message) ? "Closed by user" : message);
    protected void OnMsg(string message) => Msg?.Invoke(message);
}
