/*
 * Defines the messages about trucks: ownership, the current truck, integrity, experience, level
 * and stats. Requests wrap their arguments in the constructor, and server packets are parsed by
 * SM_Packet. Ids 63 to 66 exist in both directions, and only 63 names the same subject in both.
 * SM_TRUCK_UPDATE replaces the byte comparison that Equals would otherwise use.
 */
using Haulvane.Protocol;

namespace Haulvane.Game.Net;

public sealed partial class SM_TRUCKS_LIST() : SM_Packet<SM_TRUCKS_LIST_DATA>(PacketID)
{
    public const short PacketID = 60;
}

public sealed partial class SM_TRUCK_ADD() : SM_Packet<SM_TRUCK_ADD_DATA>(PacketID)
{
    public const short PacketID = 61;
}

public sealed partial class SM_TRUCK_DELETE() : SM_Packet<SM_TRUCK_DELETE_DATA>(PacketID)
{
    public const short PacketID = 62;
}

public sealed partial class CM_TRUCK_CHANGE(int truckId)
    : CM_Packet<CM_TRUCK_CHANGE_DATA>(PacketID, new() { TruckId = truckId })
{
    public const short PacketID = 63;
}

public sealed partial class SM_TRUCK_CHANGE() : SM_Packet<SM_TRUCK_CHANGE_DATA>(PacketID)
{
    public const short PacketID = 63;
}

public sealed partial class CM_TRUCK_BUY(int truckId)
    : CM_Packet<CM_TRUCK_BUY_DATA>(PacketID, new() { TruckId = truckId })
{
    // SM_TRUCK_UPDATE has the same number in the other direction.
    public const short PacketID = 64;
}

public sealed partial class SM_TRUCK_UPDATE() : SM_Packet<SM_TRUCK_UPDATE_DATA>(PacketID)
{
    public const short PacketID = 64;

    /// <summary>The end of a maintenance is left out: server and emulator start it at different moments.</summary>
    protected override bool Matches(SM_Packet other)
    {
        // Equals has checked the type before this cast, and both packets must have been read.
        var (mine, theirs) = (_protoData.TruckInfo, ((SM_TRUCK_UPDATE)other)._protoData.TruckInfo);
        // A field added to the truck record is ignored here until it is listed. Improvements are
        // compared with Equals because == would compare references, which differ between two
        // separately parsed packets.
        return mine.TemplateId == theirs.TemplateId &&
               mine.Experience == theirs.Experience &&
               mine.Level == theirs.Level &&
               mine.Integrity == theirs.Integrity &&
               mine.Improvements.Equals(theirs.Improvements);
    }
}

public sealed partial class CM_TRUCK_INTEGRITY_CONSUME(int truckId, int restValue)
    : CM_Packet<CM_TRUCK_INTEGRITY_CONSUME_DATA>(PacketID, new() { TruckId = truckId, RestValue = restValue })
{
    public const short PacketID = 65;
}

public sealed partial class SM_TRUCK_CHANGE_EXPERIENCE() : SM_Packet<SM_TRUCK_CHANGE_EXPERIENCE_DATA>(PacketID)
{
    public const short PacketID = 65;
}

public sealed partial class CM_TRUCK_INTEGRITY_RESTORE(int truckId)
    : CM_Packet<CM_TRUCK_INTEGRITY_RESTORE_DATA>(PacketID, new() { TruckId = truckId })
{
    public const short PacketID = 66;
}

public sealed partial class SM_TRUCK_CHANGE_LEVEL() : SM_Packet<SM_TRUCK_CHANGE_LEVEL_DATA>(PacketID)
{
    public const short PacketID = 66;
}

public sealed partial class SM_TRUCK_STAT_CHANGE() : SM_Packet<SM_TRUCK_STAT_CHANGE_DATA>(PacketID)
{
    public const short PacketID = 67;
}

public sealed partial class SM_TRUCK_STATS() : SM_Packet<SM_TRUCK_STATS_DATA>(PacketID)
{
    public const short PacketID = 68;
}
