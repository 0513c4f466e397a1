/*
 * Binds wire ids 80 to 83 to the licence messages: a purchase request built from a licence id,
 * then the server's add, delete and list messages, parsed by their shared base.
 */
using Haulvane.Protocol;

namespace Haulvane.Game.Net;

public sealed partial class CM_LICENSE_BUY(int licenseId)
    : CM_Packet<CM_LICENSE_BUY_DATA>(PacketID, new() { LicenseId = licenseId })
{
    public const short PacketID = 80;
}

public sealed partial class SM_LICENSE_ADD() : SM_Packet<SM_LICENSE_ADD_DATA>(PacketID)
{
    public const short PacketID = 81;
}

public sealed partial class SM_LICENSE_DELETE() : SM_Packet<SM_LICENSE_DELETE_DATA>(PacketID)
{
    public const short PacketID = 82;
}

public sealed partial class SM_LICENSE_LIST() : SM_Packet<SM_LICENSE_LIST_DATA>(PacketID)
{
    public const short PacketID = 83;
}
