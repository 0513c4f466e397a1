/*
 * Gives tests the server's end of a real TCP connection on loopback. TestServer listens and hands
 * out a TestClient for each accepted connection, which then sends frames and reads the client's
 * packets. Both wait at most Patience, so a missing client fails the test instead of hanging it.
 */
using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using Google.Protobuf;

namespace Haulvane.Game.Tests.Net;

/// <summary>A server on loopback that speaks the frame format and does as the test says.</summary>
internal sealed class TestServer : IDisposable
{
    /// <summary>Milliseconds after which nothing will come any more, however busy the machine is.</summary>
    public const int Patience = 60_000;

    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);

    public TestServer()
    {
        _listener.Start();
        // Port 0 lets the system choose, so the number is known only after Start.
        Port = ((IPEndPoint)_listener.LocalEndpoint).Port;
    }

    public int Port { get; }

    public TestClient Accept()
    {
        var accepted = _listener.AcceptTcpClientAsync();
        return accepted.Wait(Patience) ? new TestClient(accepted.Result) : throw new TimeoutException("Nobody connected.");
    }

    public void Dispose() => _listener.Dispose();

    public static byte[] Frame(short id, IMessage? message = null)
    {
        // Without a message the frame is just its header of four bytes. The length counts the
        // header too and has to fit a short.
        var encoded = message?.ToByteArray() ?? [];
        var frame = new byte[4 + encoded.Length];
        BinaryPrimitives.WriteInt16LittleEndian(frame, (short)frame.Length);
        BinaryPrimitives.WriteInt16LittleEndian(frame.AsSpan(2), id);
        encoded.CopyTo(frame, 4);
        return frame;
    }
}

internal sealed class TestClient(TcpClient client) : IDisposable
{
    private readonly NetworkStream _stream = Open(client);

    /// <summary>
    /// The frames are joined into one write, so that they can reach the client in a single read.
    /// </summary>
    public void Send(params byte[][] frames) => _stream.Write([.. frames.SelectMany(frame => frame)]);

    public void SendByteByByte(byte[] bytes)
    {
        foreach (var single in bytes)
        {
            _stream.WriteByte(single);
            Thread.Yield();
        }
    }

    /// <summary>The id of the next client packet, and its message.</summary>
    public (short Id, byte[] Message) Receive()
    {
        var length = new byte[2];
        _stream.ReadExactly(length);
        // A length of 6 leaves a body of 4: two bytes of id and two of message.
        var body = new byte[BinaryPrimitives.ReadInt16LittleEndian(length) - 2];
        _stream.ReadExactly(body);
        return (BinaryPrimitives.ReadInt16LittleEndian(body), body[2..]);
    }

    public void Dispose() => client.Dispose();

    private static NetworkStream Open(TcpClient client)
    {
        client.NoDelay = true;
        var stream = client.GetStream();
        stream.ReadTimeout = TestServer.Patience;
        return stream;
    }
}
