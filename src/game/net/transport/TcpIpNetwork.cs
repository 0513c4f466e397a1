/*
 * Runs one TCP connection attempt and its traffic. Connect starts a task that resolves the host,
 * connects and then queues each received body, while Send queues frames for ProcessSend. Update,
 * called regularly, delivers the bodies, raises Opened once and finally reports an ended stream.
 * The volatile flags and the interlocked fields carry state between these threads, and once the
 * link is closed, disposed or failed, Send refuses further frames.
 */
using System.Net;
using System.Net.Sockets;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Net;

/// <summary>
/// A TCP link to a server, good for one attempt. Sockets are read and written on other threads;
/// bodies and the opening are reported by <see cref="Update"/>.
/// </summary>
public sealed class TcpIpNetwork : AbstractNetwork
{
    internal static readonly TimeSpan UsualConnectLimit = TimeSpan.FromSeconds(1);

    private readonly ThreadDataTransfer<byte[]> recieveQueue_ = new(processOnMainThread: true);
    private readonly ThreadDataTransfer<byte[]> sendQueue_ = new(processOnMainThread: false);

    private Socket? client_;
    private bool virgin_ = true;
    private volatile bool _completed;
    private volatile bool closed_;
    private volatile bool disposed_;
    /// <summary>
    /// An int rather than a bool, for Interlocked.Exchange in ReportError.
    /// </summary>
    private int errored_;

    // Why the stream has ended. What came before is delivered first.
    private volatile string? _streamEnd;

    static TcpIpNetwork() => Services.OnReset(() => ConnectLimit = UsualConnectLimit);

    public TcpIpNetwork()
    {
        recieveQueue_.Process += OnMessageReceived;
        sendQueue_.Process += ProcessSend;
    }

    /// <summary>How long a server may be silent. Tests that are not about it wait longer.</summary>
    internal static TimeSpan ConnectLimit { get; set; } = UsualConnectLimit;

    private bool Ended => closed_ || disposed_ || errored_ != 0;

    public override void Connect(string url, int port)
    {
        Log.Temp($"[TcpIpNetwork::Connect] TcpIp connecting to {url}:{port}");
        _ = Task.Run(() => RunAsync(url, port));
    }

    public override bool Send(byte[] command)
    {
        // True means only that the frame was queued; ProcessSend checks again before writing.
        if (Ended || !_completed || !AllowSending) return false;

        sendQueue_.Enqueue(command);
        return true;
    }

    public override void Update(float deltaTime)
    {
        if (disposed_ || errored_ != 0) return;

        LiveTime += deltaTime;
        ConnectionCompleted = _completed;
        // Read before the queue is drained. The receiving task queues its bodies before it sets
        // the reason, so a reason seen here means this drain covers them. Read afterwards, it
        // could dispose the link with bodies still waiting.
        var streamEnd = _streamEnd;
        recieveQueue_.Update();
        if (_completed && !closed_ && virgin_)
        {
            virgin_ = false;
            OnOpened();
        }

        if (streamEnd != null && !closed_) Dispose(streamEnd);
    }

    public override void Close(string? command)
    {
        // Set before the socket is taken, as TryConnectAsync relies on this order.
        closed_ = true;
        if (Interlocked.Exchange(ref client_, null) is { } socket)
        {
            // What was sent still arrives, and the other side hears of an end instead of a failure.
            if (socket.Connected) try { socket.Shutdown(SocketShutdown.Both); } catch (SocketException) { }
            socket.Dispose();
        }

        sendQueue_.Clear();
        recieveQueue_.Clear();
        // After a reported error, Closed is not raised as well.
        if (errored_ == 0) OnClosed(command);
    }

    public override void Dispose() => Dispose("Dispose");

    private void Dispose(string reason)
    {
        if (disposed_) return;

        disposed_ = true;
        Close(reason);
        sendQueue_.Dispose();
        recieveQueue_.Dispose();
        // Last, because Close still needs the subscribers to Closed.
        base.Dispose();
    }

    private async Task RunAsync(string url, int port)
    {
        if (await TryConnectAsync(url, port) is not { } socket) return;

        _completed = true;
        try
        {
            await ReceiveAsync(socket);
        }
        catch (Exception) when (Ended)
        {
            // Closed while it was waiting.
        }
        catch (SocketException e)
        {
            ReportError(e.SocketErrorCode.ToString());
        }
        catch (InvalidDataException e)
        {
            Log.Exception(e);
            // An impossible frame length ends the stream instead of raising Error, so Update still
            // delivers the bodies queued before it. After ReportError, Update returns at once and
            // they stay undelivered.
            _streamEnd = "ReadLoop Exception";
        }
        catch (Exception e)
        {
            Log.Error("[TcpIpNetwork::HandleReceive] EXCEPTION: {0}", e);
            ReportError("Error handling HandleReceive!");
        }
    }

    private async Task<Socket?> TryConnectAsync(string url, int port)
    {
        try
        {
            // Only the first resolved address is tried.
            var address = (await Dns.GetHostAddressesAsync(url))[0];
            var socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp)
            {
                ReceiveBufferSize = SocketReciever.SOCKET_BUFFER_SIZE,
                SendBufferSize = SocketReciever.SOCKET_BUFFER_SIZE,
                NoDelay = true,
            };
            // Stored first, then closed_ is checked, the reverse of Close. Whichever side runs
            // first, one of them sees the other's write and disposes the socket.
            Interlocked.Exchange(ref client_, socket);
            if (closed_)
            {
                socket.Dispose();
                return null;
            }

            // The limit starts after name resolution and covers the connect alone.
            using var limit = new CancellationTokenSource(ConnectLimit);
            await socket.ConnectAsync(address, port, limit.Token);
            return socket;
        }
        catch (Exception) when (Ended)
        {
            // Closed while it was connecting.
        }
        catch (OperationCanceledException)
        {
            // A timeout is reported through Closed, not Error.
            Close("Connection TimeOut");
        }
        catch (SocketException e) when (client_ != null)
        {
            ReportError(e.SocketErrorCode.ToString());
        }
        catch (Exception e)
        {
            OnError("Connect: " + e);
        }

        return null;
    }

    private async Task ReceiveAsync(Socket socket)
    {
        var reciever = new SocketReciever(socket, recieveQueue_.Enqueue);
        while (!Ended)
        {
            if (!await reciever.ReadAsync())
            {
                _streamEnd = "Closed by server";
                return;
            }
        }
    }

    private void ProcessSend(byte[] frame)
    {
        try
        {
            // The frame may have waited in the queue while the link closed or sending was switched
            // off; it is then dropped.
            if (!Ended && AllowSending) client_?.Send(frame);
        }
        catch (Exception) when (Ended)
        {
            // Closed while it was sending.
        }
        catch (SocketException e)
        {
            ReportError(e.SocketErrorCode.ToString());
        }
        catch (Exception e)
        {
            Log.Error("[TcpIpNetwork::ProcessSend] EXCEPTION: {0}", e);
            ReportError("Error handling ProcessSend!");
        }
    }

    private void ReportError(string message)
    {
        // Sending and receiving can fail together, and the exchange lets only the first report
        // through. Failures after closing stay silent.
        if (!closed_ && Interlocked.Exchange(ref errored_, 1) == 0) OnError(message);
    }
}
