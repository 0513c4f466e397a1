using System.Net;
using System.Net.Sockets;

namespace Haulvane.Game.Tests.Net;

/// <summary>A port that neither takes nor refuses a connection: its queue of waiting ones is full.</summary>
internal sealed class SilentServer : IDisposable
{
    private readonly Socket _listener = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
    private readonly List<TcpClient> _waiting = [.. Enumerable.Range(0, 4).Select(_ => new TcpClient())];

    public SilentServer()
    {
        _listener.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        _listener.Listen(0);
        Task.WaitAny([.. _waiting.Select(client => client.ConnectAsync(IPAddress.Loopback, Port))]);
    }

    public int Port => ((IPEndPoint)_listener.LocalEndPoint!).Port;

    public void Dispose()
    {
        _waiting.ForEach(client => client.Dispose());
        _listener.Dispose();
    }
}
