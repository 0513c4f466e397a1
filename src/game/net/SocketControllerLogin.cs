using Haulvane.Game.Core;

namespace Haulvane.Game.Net;

/// <summary>The connection to the login server, which names the game server to play on.</summary>
public sealed class SocketControllerLogin : SocketController
{
    public static SocketControllerLogin Get => Persistent<SocketControllerLogin>.Get;

    public PacketHandlerLogin PacketHandler { get; } = new();

    protected override PacketHandler Registry => PacketHandler;

    protected override void OnServerPacket(SM_Packet packet) => Log.Temp(packet.ToString());
}
