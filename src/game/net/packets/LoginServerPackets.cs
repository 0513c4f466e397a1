/*
 * Carries the exchange about available servers: the request combines the caller's device and
 * version texts with the platform that AccountManager reports at construction, and id 1 serves
 * both request and list.
 */
using Haulvane.Protocol;

namespace Haulvane.Game.Net;

public sealed partial class CM_SERVER_LIST(string deviceUUID, string clientVersion, string deployVersion)
    : CM_Packet<CM_SERVER_LIST_DATA>(PacketID, new()
    {
        DeviceUUID = deviceUUID,
        ClientVersion = clientVersion,
        DeployVersion = deployVersion,
        Platform = AccountManager.GetPlatform(),
    })
{
    public const short PacketID = 1;
}

public sealed partial class SM_SERVER_LIST() : SM_Packet<SM_SERVER_LIST_DATA>(PacketID)
{
    public const short PacketID = 1;
}

public sealed partial class SM_SERVER_STATUS() : SM_Packet<SM_SERVER_STATUS_DATA>(PacketID)
{
    public const short PacketID = 2;
}
