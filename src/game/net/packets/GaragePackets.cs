/*
 * Defines the packets for teleporting to, buying, adding, deleting and listing garages. Requests
 * carry a garage id, and several packets replace the name under which they are logged.
 */
using Haulvane.Protocol;

namespace Haulvane.Game.Net;

public sealed partial class CM_TELEPORT_GARAGE(int garageId)
    : CM_Packet<CM_GARAGE_TELEPORT_DATA>(PacketID, new() { GarageId = garageId })
{
    public const short PacketID = 240;

    // ToString would otherwise show the class name, whose words stand in another order than those
    // of the message.
    protected override string LogName => nameof(CM_GARAGE_TELEPORT_DATA);
}

public sealed partial class SM_TELEPORT_GARAGE() : SM_Packet<SM_GARAGE_TELEPORT_DATA>(PacketID)
{
    public const short PacketID = 240;

    protected override string LogName => nameof(SM_GARAGE_TELEPORT_DATA);
}

public sealed partial class CM_GARAGE_BUY(int garageId)
    : CM_Packet<CM_GARAGE_BUY_DATA>(PacketID, new() { GarageId = garageId })
{
    public const short PacketID = 241;

    protected override string LogName => nameof(CM_GARAGE_BUY_DATA);
}

public sealed partial class SM_GARAGE_ADD() : SM_Packet<SM_GARAGE_ADD_DATA>(PacketID)
{
    /// <summary>
    /// Shares 241 with CM_GARAGE_BUY, although the two names differ.
    /// </summary>
    public const short PacketID = 241;

    protected override string LogName => nameof(SM_GARAGE_ADD_DATA);
}

public sealed partial class SM_GARAGE_DELETE() : SM_Packet<SM_GARAGE_DELETE_DATA>(PacketID)
{
    public const short PacketID = 242;
}

public sealed partial class SM_GARAGE_LIST() : SM_Packet<SM_GARAGE_LIST_DATA>(PacketID)
{
    public const short PacketID = 243;
}
