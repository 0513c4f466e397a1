namespace Haulvane.Game.Net;

/// <summary>The connection to the game server, which every feature sends through.</summary>
public sealed class SocketControllerGame : SocketController
{
    private static SocketControllerGame? _instance;

    public static SocketControllerGame Get => _instance ??= new SocketControllerGame();

    public PacketHandlerGame PacketHandler { get; } = new();

    protected override PacketHandler Registry => PacketHandler;
}
