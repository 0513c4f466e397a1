/*
 * Defines the requests for recovery points, evacuation and two kinds of teleport, each with a
 * server message under the same id. The constructors copy their arguments into the message, and
 * the evacuation request has none. The server side is parsed and run by SM_Packet.
 */
using Haulvane.Protocol;

namespace Haulvane.Game.Net;

public sealed partial class CM_RECOVERY_POINT_USE(int pointId, int tradeItemId, int priceIndex, int restoreCount)
    : CM_Packet<CM_RECOVERY_POINT_USE_DATA>(PacketID, new() { PointId = pointId, TradeItemId = tradeItemId, PriceIndex = priceIndex, RestoreCount = restoreCount })
{
    public const short PacketID = 24;
}

public sealed partial class SM_RECOVERY_POINT_USE() : SM_Packet<SM_RECOVERY_POINT_USE_DATA>(PacketID)
{
    public const short PacketID = 24;
}

public sealed partial class CM_EVACUATOR() : CM_Packet<CM_EVACUATOR_DATA>(PacketID, new())
{
    public const short PacketID = 25;
}

public sealed partial class SM_EVACUATOR() : SM_Packet<SM_EVACUATOR_DATA>(PacketID)
{
    public const short PacketID = 25;
}

public sealed partial class CM_CUSTOMS_TELEPORT(int customsId)
    : CM_Packet<CM_CUSTOMS_TELEPORT_DATA>(PacketID, new() { CustomsId = customsId })
{
    public const short PacketID = 27;

    // The name ends in _DATA, unlike that of the packet class.
    protected override string LogName => nameof(CM_CUSTOMS_TELEPORT_DATA);
}

public sealed partial class SM_CUSTOMS_TELEPORT() : SM_Packet<SM_CUSTOMS_TELEPORT_DATA>(PacketID)
{
    public const short PacketID = 27;

    /// <summary>
    /// ToString puts this in brackets, so the line starts with [SM_CUSTOMS_TELEPORT_DATA] ID: 27.
    /// </summary>
    protected override string LogName => nameof(SM_CUSTOMS_TELEPORT_DATA);
}

public sealed partial class CM_TELEPORT(int waypointId, int waypointType)
    : CM_Packet<CM_TELEPORT_DATA>(PacketID, new() { WaypointId = waypointId, WaypointType = waypointType })
{
    public const short PacketID = 34;
}

public sealed partial class SM_TELEPORT() : SM_Packet<SM_TELEPORT_DATA>(PacketID)
{
    public const short PacketID = 34;
}
