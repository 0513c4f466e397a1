/*
 * Defines the messages for login, entering the game, linking outside accounts, moving between
 * lobby and road, and push notifications. A client packet puts its constructor arguments into a
 * protobuf message and hands it to CM_Packet with the id, which WriteImpl writes ahead of the
 * message. A server packet passes on just its id. Where both directions have a packet for the same
 * step, they bear the same number.
 */
using Haulvane.Protocol;

namespace Haulvane.Game.Net;

public sealed partial class CM_ACCOUNT_LOGIN(string uuid, long accountId, string password, string clientVersion, string deployVersion)
    : CM_Packet<CM_ACCOUNT_LOGIN_DATA>(PacketID, new()
    {
        Uuid = uuid,
        AccountId = accountId,
        Password = password,
        ClientVersion = clientVersion,
        DeployVersion = deployVersion,
        Platform = AccountManager.GetPlatform(),
    })
{
    // Has to be a constant or static, since it is passed to the base constructor before there is
    // an instance.
    public const short PacketID = 1;
}

public sealed partial class SM_ACCOUNT_LOGIN() : SM_Packet<SM_ACCOUNT_LOGIN_DATA>(PacketID)
{
    public const short PacketID = 1;
}

public sealed partial class CM_ENTER_GAME_START(int patchId)
    : CM_Packet<CM_ENTER_GAME_START_DATA>(PacketID, new() { PatchId = patchId })
{
    public const short PacketID = 2;
}

public sealed partial class SM_ENTER_GAME_START() : SM_Packet<SM_ENTER_GAME_START_DATA>(PacketID)
{
    public const short PacketID = 2;
}

public sealed partial class CM_ENTER_GAME_DONE() : CM_Packet<CM_ENTER_GAME_DONE_DATA>(PacketID, new())
{
    /// <summary>
    /// The message is empty and encodes to no bytes, so the frame is four bytes long: 04 00 for the
    /// length and 03 00 for the id.
    /// </summary>
    public const short PacketID = 3;
}

public sealed partial class SM_ENTER_GAME_DONE() : SM_Packet<SM_ENTER_GAME_DONE_DATA>(PacketID)
{
    public const short PacketID = 3;
}

public sealed partial class CM_ACCOUNT_ATTACH_FACEBOOK(string accessToken)
    : CM_Packet<CM_ACCOUNT_ATTACH_FACEBOOK_DATA>(PacketID, new() { AccessToken = accessToken })
{
    public const short PacketID = 4;
}

public sealed partial class SM_ACCOUNT_ATTACH_FACEBOOK() : SM_Packet<SM_ACCOUNT_ATTACH_FACEBOOK_DATA>(PacketID)
{
    public const short PacketID = 4;
}

public sealed partial class CM_ACCOUNT_ATTACH_GMAIL(string accessToken)
    : CM_Packet<CM_ACCOUNT_ATTACH_GMAIL_DATA>(PacketID, new() { AccessToken = accessToken })
{
    public const short PacketID = 5;
}

public sealed partial class SM_ACCOUNT_ATTACH_GMAIL() : SM_Packet<SM_ACCOUNT_ATTACH_GMAIL_DATA>(PacketID)
{
    public const short PacketID = 5;
}

public sealed partial class CM_ENTER_LOBBY() : CM_Packet<CM_ENTER_LOBBY_DATA>(PacketID, new())
{
    public const short PacketID = 16;
}

public sealed partial class SM_ENTER_LOBBY() : SM_Packet<SM_ENTER_LOBBY_DATA>(PacketID)
{
    public const short PacketID = 16;
}

public sealed partial class CM_ENTER_ROAD() : CM_Packet<CM_ENTER_ROAD_DATA>(PacketID, new())
{
    public const short PacketID = 17;
}

public sealed partial class SM_ENTER_ROAD() : SM_Packet<SM_ENTER_ROAD_DATA>(PacketID)
{
    public const short PacketID = 17;
}

public sealed partial class CM_ENABLE_NOTIFICATIONS(string pushToken, int utcOffset)
    : CM_Packet<CM_ENABLE_NOTIFICATIONS_DATA>(PacketID, new() { PushToken = pushToken, UtcOffset = utcOffset })
{
    // SM_SERVER_RESTART has 18 as well and is unrelated: an id names a packet only together with
    // its direction.
    public const short PacketID = 18;
}
