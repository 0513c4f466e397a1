/*
 * Feeds the client's quest messages into the emulator's quest services. Starting, cancelling and
 * finishing go to EmuServices.Quests; waypoints, distance, timers, route starts and cargo damage
 * become event objects for EmuServices.QuestEvents. Skipping the tutorial runs its own loop, which
 * rewards the quests TutorialsLeft finds and marks them as rewarded one after another.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Protocol;

namespace Haulvane.Game.Net;

public sealed partial class CM_WAYPOINT_CHANGE
{
    public override void EmuImpl()
    {
        var player = ServerEmulator.Driver;
        // Set before the event goes out, because quest conditions compare currentWaypoint with the
        // waypoints they want.
        player.currentWaypoint = _protoData.WaypointId;
        EmuServices.QuestEvents.onEvent(player, new VisitWaypointEvent(player, _protoData.QuestIds, _protoData.WaypointId));
    }
}

public sealed partial class CM_QUEST_START
{
    public override void EmuImpl() => EmuServices.Quests.startQuest(ServerEmulator.Driver, _protoData.QuestId);
}

public sealed partial class CM_QUEST_CANCEL
{
    public override void EmuImpl() => EmuServices.Quests.cancelQuest(ServerEmulator.Driver, _protoData.QuestId);
}

public sealed partial class CM_QUEST_FINISH
{
    public override void EmuImpl() => EmuServices.Quests.finishQuest(ServerEmulator.Driver, _protoData.QuestId, _protoData.WithAds, _protoData.RewardRate);
}

public sealed partial class CM_QUEST_DISTANCE
{
    public override void EmuImpl() => EmuServices.QuestEvents.onEvent(ServerEmulator.Driver, new DistancePassedEvent(ServerEmulator.Driver, _protoData.QuestId, _protoData.Distance));
}

public sealed partial class CM_QUEST_TIMER
{
    public override void EmuImpl() => EmuServices.QuestEvents.onEvent(ServerEmulator.Driver, new TimerExpiredEvent(ServerEmulator.Driver, _protoData.QuestId, _protoData.TimeInSeconds));
}

public sealed partial class CM_QUEST_ROUTE_START
{
    public override void EmuImpl() => EmuServices.QuestEvents.onEvent(ServerEmulator.Driver, new RouteStartEvent(ServerEmulator.Driver, _protoData.QuestId));
}

public sealed partial class CM_QUEST_CARGO_DAMAGE
{
    public override void EmuImpl() => EmuServices.QuestEvents.onEvent(ServerEmulator.Driver, new CargoDamageEvent(ServerEmulator.Driver, _protoData.QuestId, _protoData.Damage));
}

public sealed partial class CM_SKIP_TUTORIAL
{
    public override void EmuImpl()
    {
        var player = ServerEmulator.Driver;
        // A snapshot: quests rewarded during the loop stay in it, hence the check of the status in
        // each round.
        var left = TutorialsLeft(player);
        // With nothing left to skip, no SM_SKIP_TUTORIAL is sent.
        if (left.Count == 0)
        {
            Log.Temp(player + " trying to skip finished tutorial");
            return;
        }
        foreach (var quest in left.OrderBy(q => q.id))
        {
            Log.Temp("SKIPPING {0}", quest.id);
            // Rewarding one may have finished the next.
            var state = player.questStateList.getQuestState(quest.id);
            if (state?.status == QuestStatusEnum.Rewarded) continue;
            // Decided before the reward and the status change can touch the state. A quest with no
            // state, or one in NOACTION, is passed on as NEW; with another database state, UPDATED
            // for example, it becomes UPDATE_REQUIRED.
            var stored = state == null || state.getDatabaseState().getState() == PersistentState.NOACTION ? PersistentState.NEW : PersistentState.UPDATE_REQUIRED;
            EmuServices.QuestRewards.reward(player, quest, withAds: false, rewardRate: 1);
            EmuServices.Quests.changeQuestStatus(player, quest.id, QuestStatusEnum.Rewarded, stored);
            // Lets other quests react to this one before the next round reads its state.
            EmuServices.QuestEvents.onEvent(player);
        }
        EmuPackets.SM_SKIP_TUTORIAL();
    }

    /// <summary>In table order.</summary>
    internal static List<QuestTemplate> TutorialsLeft(Player player) => [.. QuestTemplates.Instance.Templates.Where(q =>
        q.type == QuestType.TUTORIAL && player.questStateList.getQuestState(q.id)?.status != QuestStatusEnum.Rewarded)];
}
