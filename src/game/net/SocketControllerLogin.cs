using Haulvane.Game.Core;

namespace Haulvane.Game.Net;

/// <summary>The connection to the login server, which names the game server to play on.</summary>
public sealed class SocketControllerLogin : SocketController
{
    private static SocketControllerLogin? _instance;

    public static SocketControllerLogin Get => _instance ??= new SocketControllerLogin();

    public PacketHandlerLogin PacketHandler { get; } = new();

    protected override PacketHandler Registry => PacketHandler;

    protected override void OnServerPacket(SM_Packet packet) => Log.Temp(packet.ToString());
}
