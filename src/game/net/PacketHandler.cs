using Google.Protobuf;
using Haulvane.Game.Core;

namespace Haulvane.Game.Net;

/// <summary>
/// The packets that one server may send, by their id. Features listen by adding a handler to an event
/// of the connection's registry; a packet calls the handlers that stood there when it was read.
/// </summary>
public abstract class PacketHandler
{
    private readonly Dictionary<int, SM_Packet> requests = [];
    private readonly Dictionary<int, Action<SM_Packet>> _actions = [];

    /// <summary>A fresh packet with this body, or none for an id that this server does not send.</summary>
    public SM_Packet? GetPacket(int id, byte[] content)
    {
        if (requests.TryGetValue(id, out var prototype)) return prototype.Clone().fill(content);

        Log.Error("unk packet #" + id);
        return null;
    }

    public SM_Packet SetAction(int id, SM_Packet packet)
    {
        if (_actions.TryGetValue(id, out var setAction)) setAction(packet);

        return packet;
    }

    protected void register<TData>(SM_Packet<TData> prototype, Func<Action<TData>?>? handlers = null)
        where TData : class, IMessage<TData>, new()
    {
        requests.Add(prototype.Id, prototype);
        if (handlers != null) _actions.Add(prototype.Id, packet => ((SM_Packet<TData>)packet).SetAction(handlers()));
    }
}
