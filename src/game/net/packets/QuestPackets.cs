/*
 * Defines the messages for quests, the tutorial and waypoints. Requests put their arguments into a
 * protobuf message in the constructor, and server packets are parsed by SM_Packet. The two that
 * carry quest records replace the byte comparison behind Equals and share one rule,
 * SM_QUEST_CHANGE_STATE.Same, so a prediction is judged alike in a list and in a single change.
 */
using Haulvane.Protocol;

namespace Haulvane.Game.Net;

public sealed partial class CM_SKIP_TUTORIAL() : CM_Packet<CM_SKIP_TUTORIAL_DATA>(PacketID, new())
{
    public const short PacketID = 26;
}

public sealed partial class SM_SKIP_TUTORIAL() : SM_Packet<SM_SKIP_TUTORIAL_DATA>(PacketID)
{
    public const short PacketID = 26;
}

public sealed partial class SM_QUESTS_LIST() : SM_Packet<SM_QUESTS_LIST_DATA>(PacketID)
{
    public const short PacketID = 200;

    protected override bool Matches(SM_Packet other)
    {
        // Both packets must have been read, since the message is null until ReadImplementation
        // runs.
        var (mine, theirs) = (_protoData.QuestInfo, ((SM_QUESTS_LIST)other)._protoData.QuestInfo);
        // Zip stops at the shorter list, so the counts are compared first; otherwise quests 3 and
        // 7 would match quest 3 alone. Sorting by id makes the order irrelevant: 7, 3 matches 3,
        // 7.
        return mine.Count == theirs.Count &&
               mine.OrderBy(quest => quest.QuestId).Zip(theirs.OrderBy(quest => quest.QuestId), SM_QUEST_CHANGE_STATE.Same).All(same => same);
    }
}

/// <summary>The truck has entered a quest point with these quests, or left it: point 0, no quests.</summary>
public sealed partial class CM_WAYPOINT_CHANGE(int waypointId, IEnumerable<int>? questIds = null)
    : CM_Packet<CM_WAYPOINT_CHANGE_DATA>(PacketID, new() { WaypointId = waypointId, QuestIds = { questIds ?? [] } })
{
    // SM_QUESTS_LIST has 200 too, but is a different message. Look an id up by direction.
    public const short PacketID = 200;
}

public sealed partial class SM_QUEST_CHANGE_STATE() : SM_Packet<SM_QUEST_CHANGE_STATE_DATA>(PacketID)
{
    public const short PacketID = 201;

    protected override bool Matches(SM_Packet other) =>
        Same(_protoData.QuestInfo, ((SM_QUEST_CHANGE_STATE)other)._protoData.QuestInfo);

    /// <summary>The time of the last update is left out: server and emulator each take their own clock.</summary>
    internal static bool Same(QuestInfo mine, QuestInfo theirs) =>
        mine.QuestId == theirs.QuestId && mine.QuestStatus == theirs.QuestStatus && mine.QuestVars == theirs.QuestVars;
}

public sealed partial class CM_QUEST_START(int questId)
    : CM_Packet<CM_QUEST_START_DATA>(PacketID, new() { QuestId = questId })
{
    // Shared with SM_QUEST_CHANGE_STATE, which travels the other way.
    public const short PacketID = 201;
}

public sealed partial class CM_QUEST_CANCEL(int questId)
    : CM_Packet<CM_QUEST_CANCEL_DATA>(PacketID, new() { QuestId = questId })
{
    public const short PacketID = 202;
}

public sealed partial class CM_QUEST_FINISH(int questId, bool withAds, float rewardRate)
    : CM_Packet<CM_QUEST_FINISH_DATA>(PacketID, new() { QuestId = questId, WithAds = withAds, RewardRate = rewardRate })
{
    public const short PacketID = 203;
}

public sealed partial class CM_QUEST_DISTANCE(int questId, int distance)
    : CM_Packet<CM_QUEST_DISTANCE_DATA>(PacketID, new() { QuestId = questId, Distance = distance })
{
    public const short PacketID = 204;
}

public sealed partial class CM_QUEST_TIMER(int questId, int timeInSeconds)
    : CM_Packet<CM_QUEST_TIMER_DATA>(PacketID, new() { QuestId = questId, TimeInSeconds = timeInSeconds })
{
    public const short PacketID = 205;
}

public sealed partial class CM_QUEST_ROUTE_START(int questId)
    : CM_Packet<CM_QUEST_ROUTE_START_DATA>(PacketID, new() { QuestId = questId })
{
    public const short PacketID = 206;
}

public sealed partial class CM_QUEST_CARGO_DAMAGE(int questId, int damage)
    : CM_Packet<CM_QUEST_CARGO_DAMAGE_DATA>(PacketID, new() { QuestId = questId, Damage = damage })
{
    public const short PacketID = 207;
}
