/*
 * Binds wire ids 50 to 54 to the item messages: the client's use request wraps one item id, while
 * the list, add, update and delete messages get their data when SM_Packet parses the received
 * body.
 */
using Haulvane.Protocol;

namespace Haulvane.Game.Net;

public sealed partial class CM_ITEM_USE(int itemId)
    : CM_Packet<CM_ITEM_USE_DATA>(PacketID, new() { ItemId = itemId })
{
    public const short PacketID = 50;
}

public sealed partial class SM_ITEMS_LIST() : SM_Packet<SM_ITEMS_LIST_DATA>(PacketID)
{
    public const short PacketID = 51;
}

public sealed partial class SM_ITEM_ADD() : SM_Packet<SM_ITEM_ADD_DATA>(PacketID)
{
    public const short PacketID = 52;
}

public sealed partial class SM_ITEM_UPDATE() : SM_Packet<SM_ITEM_UPDATE_DATA>(PacketID)
{
    public const short PacketID = 53;
}

public sealed partial class SM_ITEM_DELETE() : SM_Packet<SM_ITEM_DELETE_DATA>(PacketID)
{
    public const short PacketID = 54;
}
