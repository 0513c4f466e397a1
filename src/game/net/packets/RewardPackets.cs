/*
 * Defines the messages for daily gifts, online rewards, level rewards and events. Requests carry
 * at most one number, and server packets are parsed by SM_Packet. Gift, online reward and event
 * call each use one id for both directions.
 */
using Haulvane.Protocol;

namespace Haulvane.Game.Net;

public sealed partial class CM_GET_DAILY_GIFT() : CM_Packet<CM_GET_DAILY_GIFT_DATA>(PacketID, new())
{
    public const short PacketID = 29;
}

public sealed partial class SM_DAILY_GIFT() : SM_Packet<SM_DAILY_GIFT_DATA>(PacketID)
{
    public const short PacketID = 29;
}

public sealed partial class CM_GET_DAILY_ONLINE_REWARD(int timeMinutes)
    : CM_Packet<CM_GET_DAILY_ONLINE_REWARD_DATA>(PacketID, new() { TimeMinutes = timeMinutes })
{
    public const short PacketID = 30;
}

public sealed partial class SM_DAILY_ONLINE_REWARD() : SM_Packet<SM_DAILY_ONLINE_REWARD_DATA>(PacketID)
{
    public const short PacketID = 30;
}

public sealed partial class CM_GET_ADS_PLAYER_LEVEL_REWARD(int level)
    : CM_Packet<CM_GET_ADS_PLAYER_LEVEL_REWARD_DATA>(PacketID, new() { Level = level })
{
    // SM_ONLINE_TIME also has 31 though it carries other data, so the direction must be known
    // before an id is resolved.
    public const short PacketID = 31;

    // Taken with nameof, so the text follows a rename of the message class.
    protected override string LogName => nameof(CM_GET_ADS_PLAYER_LEVEL_REWARD_DATA);
}

public sealed partial class SM_ONLINE_TIME() : SM_Packet<SM_ONLINE_TIME_DATA>(PacketID)
{
    public const short PacketID = 31;
}

public sealed partial class CM_EVENT_CALL(int eventId)
    : CM_Packet<CM_EVENT_CALL_DATA>(PacketID, new() { EventId = eventId })
{
    public const short PacketID = 260;
}

public sealed partial class SM_EVENT_CALL() : SM_Packet<SM_EVENT_CALL_DATA>(PacketID)
{
    public const short PacketID = 260;
}

public sealed partial class SM_EVENTS_LIST() : SM_Packet<SM_EVENTS_LIST_DATA>(PacketID)
{
    public const short PacketID = 261;
}
