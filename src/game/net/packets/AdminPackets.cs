/*
 * Carries a command and its parameters, both trimmed at the ends and therefore never null, and
 * declares the server's packet of the same id.
 */
using Haulvane.Protocol;

namespace Haulvane.Game.Net;

public sealed partial class CM_ADMIN_COMMAND(string command, string param)
    : CM_Packet<CM_ADMIN_COMMAND_DATA>(PacketID, new() { Command = command.Trim(), Params = param.Trim() })
{
    public const short PacketID = 23;
}

public sealed partial class SM_ADMIN_COMMAND() : SM_Packet<SM_ADMIN_COMMAND_DATA>(PacketID)
{
    public const short PacketID = 23;
}
