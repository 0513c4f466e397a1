namespace Haulvane.Game.Net;

/// <summary>
/// The byte pipe of one connection attempt. It takes whole frames and gives back frame bodies.
/// <see cref="Opened"/> and <see cref="MessageRecieved"/> arrive on the main thread,
/// <see cref="Error"/> and <see cref="Closed"/> on any.
/// </summary>
public interface INetwork : IDisposable
{
    event Action? Opened;
    event Action<byte[]>? MessageRecieved;
    event Action<string>? Error;
    event Action<string>? Closed;

    /// <summary>News for the log.</summary>
    event Action<string>? Msg;

    /// <summary>While false, nothing is sent.</summary>
    bool AllowSending { get; set; }

    bool ConnectionCompleted { get; }

    /// <summary>Seconds of scaled frame time since the attempt began.</summary>
    float LiveTime { get; }

    void Connect(string url, int port);
    bool Send(byte[] command);
    void Update(float deltaTime);
    void Close(string? command);
}
