using System.Buffers.Binary;
using System.Collections.Concurrent;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Emulator;

namespace Haulvane.Game.Net;

/// <summary>
/// The client's end of one server connection. Every feature sends through it and listens to its packet
/// registry; whether a real server answers or the emulator makes no difference to them.
/// Everything here happens on the main thread.
/// </summary>
public abstract class SocketController : Component
{
    /// <summary>A connection that neither opens nor fails is given up after these seconds.</summary>
    private const float ConnectLimit = 3;

    private readonly ConcurrentQueue<byte[]> _serverBodies = new();
    private readonly ConcurrentQueue<byte[]> _emulatorBodies = new();
    private readonly Action _runServerBody;
    private readonly Action _runEmulatorBody;

    private Link? _link;
    private SocketState _state;

    protected SocketController()
    {
        _runServerBody = RunServerBody;
        _runEmulatorBody = RunEmulatorBody;
    }

    public enum SocketState
    {
        NOT_CONNECTED = 0,
        CONNECTING = 1,
        CONNECTED = 2,
    }

    /// <summary>Tells when a connection opens and each time the socket is cleared, also when it already was.</summary>
    public event Action<SocketState>? Connected;

    public string HOST { get; set; } = "";
    public int PORT { get; set; }

    /// <summary>A connection is open and takes packets.</summary>
    public bool IsAllNormal => _link != null && state == SocketState.CONNECTED;

    public SocketState state
    {
        get => _state;
        private set
        {
            if (_state != value)
            {
                Log.Temp($"[{Name}::state] state changed from {_state} to {value}");
                _state = value;
            }
        }
    }

    protected abstract PacketHandler Registry { get; }

    /// <summary>Starts a new attempt; <see cref="Connected"/> tells how it ends.</summary>
    public void ConnectToNewSocket(bool emulatorOffline)
    {
        if (_link != null) ClearSocket(Name + "::ConnectToNewSocket1", true);

        try
        {
            state = SocketState.CONNECTING;
            _link = new Link(this, emulatorOffline ? new EmulatorNetwork() : new TcpIpNetwork());
            _link.Network.Connect(HOST, PORT);
        }
        catch (Exception e)
        {
            Log.Error("[{0}::ConnectToNewSocket] EXCEPTION: {1}", Name, e);
            ClearSocket(Name + "::ConnectToNewSocket2", true);
        }
    }

    /// <summary>Drops the connection; the reason is for the log alone.</summary>
    public void ClearSocket(string from, bool clearState)
    {
        Log.Temp("[{0}::ClearSocket] clearState: {1},  from: {2}", Name, clearState, from);
        _link?.Dispose();
        _link = null;
        state = SocketState.NOT_CONNECTED;
        Connected?.Invoke(state);
    }

    public bool Send(CM_Packet packet)
    {
        if (BuildSettings.Get.EmulatorEnabled) return ServerEmulator.ProcessClientPacket(this, packet);
        if (!IsAllNormal) return false;

        packet.WriteImpl();
        Log.Temp(packet.ToString());
        return Send(packet.ToArray());
    }

    public void Send(List<CM_Packet> packets)
    {
        foreach (var packet in packets) Send(packet);
    }

    /// <summary>Hands over a finished frame.</summary>
    public bool Send(byte[] data)
    {
        if (_link == null) return false;
        if (_link.Network.Send(data)) return true;

        ClearSocket(Name + "::Send", true);
        return false;
    }

    /// <summary>Takes a body from the server: the packet id and the message.</summary>
    public void OnMessageRecived(byte[] packet)
    {
        // A queue and one shared step, so that a busy connection makes no garbage but its messages.
        _serverBodies.Enqueue(packet);
        MainThread.Call(_runServerBody);
    }

    /// <summary>Takes a body from the emulator, in the same form and from any thread.</summary>
    public void OnEmuMessageRecived(byte[] packet)
    {
        _emulatorBodies.Enqueue(packet);
        MainThread.Call(_runEmulatorBody);
    }

    protected override void OnFrame()
    {
        _link?.Network.Update(Time.Delta);
        if (_link is { Network: { ConnectionCompleted: false, LiveTime: > ConnectLimit } }) ClearSocket("Can not connect", true);
    }

    protected override void OnDestroy() => ClearSocket(Name + "::OnDestroy", false);

    protected virtual void OnServerPacket(SM_Packet packet)
    {
    }

    private void RunServerBody()
    {
        if (_serverBodies.TryDequeue(out var body) && Read(body) is { } packet)
        {
            OnServerPacket(packet);
            if (BuildSettings.Get.EmulatorEnabled) ServerEmulator.ProcessServerPacket(packet);
            else packet.Execute();
        }
    }

    private void RunEmulatorBody()
    {
        if (_emulatorBodies.TryDequeue(out var body) && Read(body) is { } packet)
        {
            packet.Execute();
            if (BuildSettings.Get.EmulatorEnabled) ServerEmulator.ProcessEmuPacket(this, packet);
        }
    }

    private SM_Packet? Read(byte[] body)
    {
        var id = BinaryPrimitives.ReadInt16LittleEndian(body);
        var packet = Registry.GetPacket(id, body);
        if (packet != null)
        {
            Registry.SetAction(id, packet);
            packet.ReadImplementation();
        }

        return packet;
    }

    private void OnConnectCompleted()
    {
        Log.Temp($"[{Name}::OnConnectCompleted]");
        state = SocketState.CONNECTED;
        Connected?.Invoke(state);
    }

    private void OnSocketEnd(string step, string message)
    {
        Log.Error($"[{Name}::{step}] ERROR  {message}");
        _link?.Network.Close(step);
        ClearSocket($"{Name}::{step}", true);
    }

    /// <summary>
    /// One attempt's transport and its listeners. What it reports from other threads is brought to the
    /// main thread, and counts only until another attempt has taken its place.
    /// </summary>
    private sealed class Link : IDisposable
    {
        private readonly SocketController _owner;

        public Link(SocketController owner, INetwork network)
        {
            _owner = owner;
            Network = network;
            network.Opened += owner.OnConnectCompleted;
            network.MessageRecieved += owner.OnMessageRecived;
            network.Error += OnError;
            network.Closed += OnClosed;
            network.Msg += OnMsg;
        }

        public INetwork Network { get; }

        public void Dispose()
        {
            Network.Opened -= _owner.OnConnectCompleted;
            Network.MessageRecieved -= _owner.OnMessageRecived;
            Network.Error -= OnError;
            Network.Closed -= OnClosed;
            Network.Msg -= OnMsg;
            Network.Dispose();
        }

        private void OnError(string message) => Post("OnSocketError", message);

        private void OnClosed(string message) => Post("OnSocketClose", message);

        private void OnMsg(string message) =>
            MainThread.Call(() => Log.Temp($"[{_owner.Name}::OnSocketMsg] msg: {message}"));

        private void Post(string step, string message) => MainThread.Call(() =>
        {
            if (_owner._link == null || _owner._link == this) _owner.OnSocketEnd(step, message);
        });
    }
}
