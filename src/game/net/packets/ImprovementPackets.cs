/*
 * Binds the wire ids 140 to 142 to the messages that buy, add, skip, delete and update an
 * improvement. Requests fill their message in the constructor. Ids 140 and 141 serve both
 * directions, so a number alone does not name a class.
 */
using Haulvane.Protocol;

namespace Haulvane.Game.Net;

public sealed partial class CM_IMPROVEMENT_BUY(int improvementId)
    : CM_Packet<CM_IMPROVEMENT_BUY_DATA>(PacketID, new() { ImprovementId = improvementId })
{
    public const short PacketID = 140;
}

public sealed partial class SM_IMPROVEMENT_ADD() : SM_Packet<SM_IMPROVEMENT_ADD_DATA>(PacketID)
{
    public const short PacketID = 140;

    /// <summary>Server and emulator start an installation at slightly different moments.</summary>
    private const long InstallTimeTolerance = 20000;

    protected override bool Matches(SM_Packet other)
    {
        // Equals has already compared the types, so the cast holds. Both packets must have been
        // read.
        var (mine, theirs) = (_protoData.Improvement, ((SM_IMPROVEMENT_ADD)other)._protoData.Improvement);
        // Install times 100000 and 120000 match; 100000 and 120001 do not.
        return mine.ImprovementId == theirs.ImprovementId &&
               Math.Abs(mine.InstallTime - theirs.InstallTime) <= InstallTimeTolerance;
    }
}

public sealed partial class CM_IMPROVEMENT_SKIP_TIMER(int truckId, int improvementId)
    : CM_Packet<CM_IMPROVEMENT_SKIP_TIMER_DATA>(PacketID, new() { TruckId = truckId, ImprovementId = improvementId })
{
    public const short PacketID = 141;
}

public sealed partial class SM_IMPROVEMENT_DELETE() : SM_Packet<SM_IMPROVEMENT_DELETE_DATA>(PacketID)
{
    public const short PacketID = 141;
}

public sealed partial class SM_IMPROVEMENT_UPDATE() : SM_Packet<SM_IMPROVEMENT_UPDATE_DATA>(PacketID)
{
    public const short PacketID = 142;
}
