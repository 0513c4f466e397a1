/*
 * Binds wire ids 180 to 185 to the trailer messages. The only request, a purchase, names a trailer
 * and a level and shares id 180 with the server's add message. The others bring deletions, lists,
 * updates and stats from the server, and SM_Packet parses them before running them.
 */
using Haulvane.Protocol;

namespace Haulvane.Game.Net;

public sealed partial class CM_TRAILER_BUY(int trailerId, int trailerLevel)
    : CM_Packet<CM_TRAILER_BUY_DATA>(PacketID, new() { TrailerId = trailerId, TrailerLevel = trailerLevel })
{
    public const short PacketID = 180;
}

public sealed partial class SM_TRAILER_ADD() : SM_Packet<SM_TRAILER_ADD_DATA>(PacketID)
{
    public const short PacketID = 180;
}

public sealed partial class SM_TRAILER_DELETE() : SM_Packet<SM_TRAILER_DELETE_DATA>(PacketID)
{
    public const short PacketID = 181;
}

public sealed partial class SM_TRAILERS_LIST() : SM_Packet<SM_TRAILERS_LIST_DATA>(PacketID)
{
    public const short PacketID = 182;
}

public sealed partial class SM_TRAILER_UPDATE() : SM_Packet<SM_TRAILER_UPDATE_DATA>(PacketID)
{
    public const short PacketID = 183;
}

public sealed partial class SM_TRAILER_STAT_CHANGE() : SM_Packet<SM_TRAILER_STAT_CHANGE_DATA>(PacketID)
{
    public const short PacketID = 184;
}

public sealed partial class SM_TRAILER_STATS() : SM_Packet<SM_TRAILER_STATS_DATA>(PacketID)
{
    public const short PacketID = 185;
}
