/*
 * Binds wire ids 220 to 223 to the patch messages. Buying and changing are requests that wrap a
 * patch id, and each shares its number with a server message, add and change. Deletion and the
 * list come from the server only.
 */
using Haulvane.Protocol;

namespace Haulvane.Game.Net;

public sealed partial class CM_PATCH_BUY(int patchId)
    : CM_Packet<CM_PATCH_BUY_DATA>(PacketID, new() { PatchId = patchId })
{
    public const short PacketID = 220;
}

public sealed partial class SM_PATCH_ADD() : SM_Packet<SM_PATCH_ADD_DATA>(PacketID)
{
    public const short PacketID = 220;
}

public sealed partial class SM_PATCH_DELETE() : SM_Packet<SM_PATCH_DELETE_DATA>(PacketID)
{
    public const short PacketID = 221;
}

public sealed partial class SM_PATCH_LIST() : SM_Packet<SM_PATCH_LIST_DATA>(PacketID)
{
    public const short PacketID = 222;
}

public sealed partial class CM_PATCH_CHANGE(int patchId)
    : CM_Packet<CM_PATCH_CHANGE_DATA>(PacketID, new() { PatchId = patchId })
{
    public const short PacketID = 223;
}

public sealed partial class SM_PATCH_CHANGE() : SM_Packet<SM_PATCH_CHANGE_DATA>(PacketID)
{
    public const short PacketID = 223;
}
