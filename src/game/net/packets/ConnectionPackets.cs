/*
 * Declares the server's error, system and restart messages and the ping with its pong, which share
 * an id.
 */
using Haulvane.Protocol;

namespace Haulvane.Game.Net;

public sealed partial class SM_ERROR_MESSAGE() : SM_Packet<SM_ERROR_MESSAGE_DATA>(PacketID)
{
    /// <summary>
    /// Ids are signed shorts, which allows -1 here next to the 0 of the system message.
    /// </summary>
    public const short PacketID = -1;
}

public sealed partial class SM_SYSTEM_MESSAGE() : SM_Packet<SM_SYSTEM_MESSAGE_DATA>(PacketID)
{
    public const short PacketID = 0;
}

public sealed partial class SM_SERVER_RESTART() : SM_Packet<SM_SERVER_RESTART_DATA>(PacketID)
{
    public const short PacketID = 18;
}

public sealed partial class CM_PING() : CM_Packet<CM_PING_DATA>(PacketID, new())
{
    public const short PacketID = 28;
}

public sealed partial class SM_PONG() : SM_Packet<SM_PONG_DATA>(PacketID)
{
    public const short PacketID = 28;
}
