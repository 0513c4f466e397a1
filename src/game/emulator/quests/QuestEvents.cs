/*
 * Writes what happened to the player into the variables and statuses of quest states; whether a
 * quest moves on because of it is judged afterwards. QuestEventsService.onEvent calls onTrigger on
 * the events first and then looks at the quests anew, so an event has to leave its numbers in the
 * state before it returns. Progress and waypoint events write through state.vars, to the VarNumber
 * that the template's condition names. The route event changes a status through
 * EmuServices.Quests, and the entry event adds missing states before it sends the list.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Protocol;

namespace Haulvane.Game.Emulator;

/// <summary>Something that happened to the player and may bring quests forward.</summary>
public abstract class QuestEvent(Player player)
{
    protected readonly Player player = player;

    public abstract void onTrigger();
}

/// <summary>A number that grows while a quest runs: each condition that watches it keeps it in its variable.</summary>
public abstract class QuestProgressEvent(Player player, int questId, int value) : QuestEvent(player)
{
    public override void onTrigger()
    {
        // A quest without a state or without a template is passed over, so an event never creates
        // a quest state here.
        if (player.questStateList.getQuestState(questId) is not { } state || QuestTemplates.Instance.GetQuestTemplate(questId) is not { } quest) return;
        // The status picks the conditions that may record: a started quest fills those for its
        // end, a visible one those for becoming available. In other statuses the value is dropped.
        if (state.status == QuestStatusEnum.Started)
            foreach (var list in WatchedWhileStarted(quest)) processConditions(state, list);
        else if (state.status == QuestStatusEnum.Visible) processConditions(state, quest.quest_availability_conditions);
    }

    /// <summary>
    /// Picks the part of a condition whose VarNumber receives the value. Null means that this event
    /// has nothing to do with the condition.
    /// </summary>
    protected abstract BaseQuestCondition? Watching(QuestConditions condition);

    /// <summary>
    /// Subclasses narrow this when fewer lists should record the value, as DistancePassedEvent does
    /// with the finish conditions alone.
    /// </summary>
    protected virtual QuestConditionsRoot[][] WatchedWhileStarted(QuestTemplate quest) =>
        [quest.quest_finish_conditions, quest.quest_fail_conditions, quest.quest_additional_rewards_conditions];

    private void processConditions(QuestState state, QuestConditionsRoot[] conditions)
    {
        foreach (var root in conditions)
        {
            if (root.condition == null || Watching(root.condition) is not { } condition) continue;
            if (state.vars.getVar(condition.VarNumber) == value) return;
            state.vars.setVar(condition.VarNumber, value);
            // Reached after a variable took a new value, so a repeated reading of the same number
            // doesn't mark the state.
            state.getDatabaseState().MarkChanged();
        }
    }
}

public sealed class CargoDamageEvent(Player player, int questId, int damage) : QuestProgressEvent(player, questId, damage)
{
    protected override BaseQuestCondition? Watching(QuestConditions condition) => condition.quest_condition_cargo_durability;
}

public sealed class TimerExpiredEvent(Player player, int questId, int expiredTime) : QuestProgressEvent(player, questId, expiredTime)
{
    protected override BaseQuestCondition? Watching(QuestConditions condition) => condition.quest_condition_timer_expire;
}

public sealed class DistancePassedEvent(Player player, int questId, int distance) : QuestProgressEvent(player, questId, distance)
{
    protected override BaseQuestCondition? Watching(QuestConditions condition) => condition.quest_condition_passed_distance;
    protected override QuestConditionsRoot[][] WatchedWhileStarted(QuestTemplate quest) => [quest.quest_finish_conditions];
}

/// <summary>The player is on the way to where the quest begins.</summary>
public sealed class RouteStartEvent(Player player, int questId) : QuestEvent(player)
{
    public override void onTrigger()
    {
        // A quest without a state gives null here and matches neither status, so it isn't put on
        // the way.
        if (player.questStateList.getQuestState(questId)?.status is QuestStatusEnum.Available or QuestStatusEnum.Cancelled)
            EmuServices.Quests.changeQuestStatus(player, questId, QuestStatusEnum.Routing, PersistentState.NEW);
    }
}

public sealed class VisitWaypointEvent(Player player, IReadOnlyCollection<int> questIds, int waypointId) : QuestEvent(player)
{
    public override void onTrigger()
    {
        // The copy keeps the walk steady whatever the recording below does to the player's quest
        // states.
        foreach (var state in player.questStateList.getQuestStates().Values.Where(s => questIds.Contains(s.questId)).ToArray())
        {
            if (QuestTemplates.Instance.GetQuestTemplate(state.questId) is not { } quest) continue;
            if (state.status == QuestStatusEnum.Visible) processConditions(state, quest.quest_availability_conditions);
            else if (state.status == QuestStatusEnum.Started) processConditions(state, quest.quest_finish_conditions);
        }
    }

    private void processConditions(QuestState state, QuestConditionsRoot[] conditions)
    {
        foreach (var condition in conditions.Select(r => r.condition).OfType<QuestConditions>())
        {
            // Condition lists missing from the template come as null and are treated as empty.
            checkWaypointsStrictOrder(state, condition.quest_condition_visit_waypoints_strict_order ?? []);
            checkWaypointsRandomOrder(state, condition.quest_condition_visit_waypoints_random_order ?? []);
            checkOneOfWaypointsWeight(state, condition.quest_condition_visit_one_of_waypoints_weight ?? []);
        }
    }

    private void checkWaypointsStrictOrder(QuestState state, QuestConditionVisitConcreteWaypoint[] list)
    {
        // Each matching entry has its own variable, which takes the waypoint's id. The order of
        // the visits isn't compared here.
        foreach (var point in list.Where(p => p.waypoint_id == waypointId)) Record(state, point.VarNumber);
    }

    /// <summary>Each point of the tour counts once, and only those.</summary>
    private void checkWaypointsRandomOrder(QuestState state, QuestConditionVisitConcreteWaypoint[] list)
    {
        // With points 10, 20 and 30, a visit to 20 fills the first variable and a later one to 10
        // the second. Another visit to 20 finds its id already held and returns, and 40 isn't in
        // the list.
        if (!Array.Exists(list, p => p.waypoint_id == waypointId) || Array.Exists(list, p => state.vars.getVar(p.VarNumber) == waypointId)) return;
        // Zero marks a variable as free. The first free one is taken, so the variables hold the
        // order of the visits and not that of the points.
        if (Array.Find(list, p => state.vars.getVar(p.VarNumber) == 0) is { } free) Record(state, free.VarNumber);
    }

    private void checkOneOfWaypointsWeight(QuestState state, QuestConditionVisitOneWaypointsWeight[] list)
    {
        // Sets the variable directly and not through Record, so no packet is sent from here.
        foreach (var point in list.Where(p => p.waypoint_id == waypointId)) state.vars.setVar(point.VarNumber, waypointId);
    }

    private void Record(QuestState state, int varNumber)
    {
        // The variable is set first, because the packet is made from the state.
        state.vars.setVar(varNumber, waypointId);
        EmuPackets.SM_QUEST_CHANGE_STATE(state);
    }
}

/// <summary>The quests of the player's world become known, and the client gets the list of all.</summary>
public sealed class PlayerEnterGameEvent(Player player) : QuestEvent(player)
{
    public override void onTrigger()
    {
        foreach (var quest in QuestTemplates.Instance.Templates)
            if (quest.patch_id == player.activePatchId && !player.questStateList.hasQuest(quest.id)) Guarded(quest.id, () => Meet(quest));
        // Sent after the new quests were added, so the list already holds them.
        EmuPackets.SM_QUESTS_LIST(player);
        foreach (var state in player.questStateList.getQuestStates().Values.Where(s => s.status == QuestStatusEnum.Started).ToArray())
            if (QuestTemplates.Instance.GetQuestTemplate(state.questId) is { } quest) Guarded(quest.id, () => EmuServices.Trailers.onQuestStart(player, quest));
    }

    private void Meet(QuestTemplate quest)
    {
        // An invisible quest gets no state, so hasQuest stays false and the quest is judged again
        // on a later look.
        var status = BaseQuestChangeStrategy.OpenStatus(player, quest);
        if (status != QuestStatusEnum.Invisible) player.questStateList.addQuest(new(quest.id, status, PersistentState.NOACTION, new(), DeviceClock.UtcNow));
    }

    private void Guarded(int questId, Action step)
    {
        // An exception stays with its quest. Without this, one bad template would keep the list
        // from being sent and the other quests from being handled.
        try { step(); }
        catch (Exception e) { Log.Error($"Error in PlayerEnterGameEvent.onTrigger, player: {player}, quest: {questId}, {EmuUtil.WrapError(e)}"); }
    }
}
