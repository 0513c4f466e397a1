/*
 * Binds wire ids 100 to 105 to the messages about the player's record, experience, level, name and
 * stats. Nearly all come from the server and are parsed by SM_Packet. The name change alone goes
 * both ways, under id 103 in each direction, and its request wraps the new name.
 */
using Haulvane.Protocol;

namespace Haulvane.Game.Net;

public sealed partial class SM_PLAYER_INFO() : SM_Packet<SM_PLAYER_INFO_DATA>(PacketID)
{
    public const short PacketID = 100;
}

public sealed partial class SM_PLAYER_CHANGE_EXPERIENCE() : SM_Packet<SM_PLAYER_CHANGE_EXPERIENCE_DATA>(PacketID)
{
    public const short PacketID = 101;
}

public sealed partial class SM_PLAYER_CHANGE_LEVEL() : SM_Packet<SM_PLAYER_CHANGE_LEVEL_DATA>(PacketID)
{
    public const short PacketID = 102;
}

public sealed partial class CM_CHANGE_NAME(string name)
    : CM_Packet<CM_CHANGE_NAME_DATA>(PacketID, new() { Name = name })
{
    public const short PacketID = 103;
}

public sealed partial class SM_CHANGE_NAME() : SM_Packet<SM_CHANGE_NAME_DATA>(PacketID)
{
    public const short PacketID = 103;
}

public sealed partial class SM_PLAYER_STAT_CHANGE() : SM_Packet<SM_PLAYER_STAT_CHANGE_DATA>(PacketID)
{
    public const short PacketID = 104;
}

public sealed partial class SM_PLAYER_STATS() : SM_Packet<SM_PLAYER_STATS_DATA>(PacketID)
{
    public const short PacketID = 105;
}
