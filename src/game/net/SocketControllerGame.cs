using Haulvane.Game.Core;

namespace Haulvane.Game.Net;

/// <summary>The connection to the game server, which every feature sends through.</summary>
public sealed class SocketControllerGame : SocketController
{
    public static SocketControllerGame Get => Persistent<SocketControllerGame>.Get;

    public PacketHandlerGame PacketHandler { get; } = new();

    protected override PacketHandler Registry => PacketHandler;
}
