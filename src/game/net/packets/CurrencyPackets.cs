/*
 * Defines the requests to consume fuel and to buy from the bank, and the server's messages on
 * changed soft, hard and fuel amounts. No two packets here share an id, so request and change
 * can't be matched by number.
 */
using Haulvane.Protocol;

namespace Haulvane.Game.Net;

public sealed partial class CM_FUEL_CONSUME(int consumeValue)
    : CM_Packet<CM_FUEL_CONSUME_DATA>(PacketID, new() { ConsumeValue = consumeValue })
{
    public const short PacketID = 15;
}

public sealed partial class SM_CHANGE_SOFT() : SM_Packet<SM_CHANGE_SOFT_DATA>(PacketID)
{
    public const short PacketID = 19;
}

public sealed partial class SM_CHANGE_HARD() : SM_Packet<SM_CHANGE_HARD_DATA>(PacketID)
{
    public const short PacketID = 20;
}

public sealed partial class SM_CHANGE_FUEL() : SM_Packet<SM_CHANGE_FUEL_DATA>(PacketID)
{
    public const short PacketID = 21;
}

public sealed partial class CM_BANK_BUY(int categoryId, int itemId)
    : CM_Packet<CM_BANK_BUY_DATA>(PacketID, new() { CategoryId = categoryId, ItemId = itemId })
{
    public const short PacketID = 160;
}
