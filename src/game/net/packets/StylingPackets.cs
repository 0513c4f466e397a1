/*
 * Binds wire ids 120 to 123 to the styling messages. Both requests wrap a styling id, and the
 * server's list, add, update and delete messages are parsed by SM_Packet. Id 120 means use in one
 * direction and list in the other.
 */
using Haulvane.Protocol;

namespace Haulvane.Game.Net;

public sealed partial class CM_STYLING_USE(int stylingId)
    : CM_Packet<CM_STYLING_USE_DATA>(PacketID, new() { StylingId = stylingId })
{
    public const short PacketID = 120;
}

public sealed partial class SM_STYLING_LIST() : SM_Packet<SM_STYLING_LIST_DATA>(PacketID)
{
    public const short PacketID = 120;
}

public sealed partial class CM_STYLING_BUY(int stylingId)
    : CM_Packet<CM_STYLING_BUY_DATA>(PacketID, new() { StylingId = stylingId })
{
    public const short PacketID = 121;
}

public sealed partial class SM_STYLING_ADD() : SM_Packet<SM_STYLING_ADD_DATA>(PacketID)
{
    public const short PacketID = 121;
}

public sealed partial class SM_STYLING_UPDATE() : SM_Packet<SM_STYLING_UPDATE_DATA>(PacketID)
{
    public const short PacketID = 122;
}

public sealed partial class SM_STYLING_DELETE() : SM_Packet<SM_STYLING_DELETE_DATA>(PacketID)
{
    public const short PacketID = 123;
}
