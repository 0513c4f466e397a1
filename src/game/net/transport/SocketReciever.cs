using System.Net.Sockets;

namespace Haulvane.Game.Net;

/// <summary>Reads the frame bodies out of a socket, through one buffer.</summary>
internal sealed class SocketReciever(Socket socket, Action<byte[]> onBody)
{
    /// <summary>What the system keeps for the socket, in each direction.</summary>
    public const int SOCKET_BUFFER_SIZE = 131072;

    private const int BUFFER_SIZE = 2048;

    private readonly byte[] buffer = new byte[BUFFER_SIZE];
    private readonly FrameReader _frames = new(onBody);

    /// <summary>Waits for bytes; false when the other side has ended the stream.</summary>
    public async Task<bool> ReadAsync()
    {
        var length = await socket.ReceiveAsync(buffer.AsMemory());
        _frames.Read(buffer.AsSpan(0, length));
        return length > 0;
    }
}
