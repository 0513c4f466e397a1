/*
 * Judges table conditions against the player's storages, level, patch, waypoint and quest
 * variables. checkAllTrue demands every entry and hands each to checkTrue, whose switch picks the
 * rule by the kind that is filled in. checkAdditionalRewards and checkFailed use the same switch
 * but replace one kind with the opposite rule. Progress is read through Variable, which looks it
 * up in the state of the quest.
 */
using Haulvane.Game.Data;
using Haulvane.Protocol;

namespace Haulvane.Game.Emulator;

/// <summary>Judges the conditions of the tables by what the player has and has done. It changes nothing.</summary>
public interface IQuestConditionsService
{
    bool checkTrue(Player player, QuestStartConditions? condition);

    /// <param name="questId">Whose variables count; 0 where no quest is judged.</param>
    bool checkTrue(Player player, int questId, QuestConditions? condition);
    /// <summary>
    /// Null and an empty array both pass, since there is nothing to fail.
    /// </summary>
    bool checkAllTrue(Player player, int questId, QuestConditionsRoot[]? conditions);

    /// <summary>Whether a finished quest has earned its extra rewards: here a timer must not have run out.</summary>
    bool checkAdditionalRewards(Player player, QuestTemplate quest);

    /// <summary>Whether a running quest has failed: here cargo counts that is damaged too much. Never without a condition.</summary>
    bool checkFailed(Player player, QuestTemplate quest);
}

public sealed class QuestConditionsService : IQuestConditionsService
{
    /// <summary>
    /// No condition or an autostart entry passes outright. Otherwise the player must be at one of
    /// the listed waypoints; a missing or empty list fails.
    /// </summary>
    public bool checkTrue(Player player, QuestStartConditions? condition) =>
        condition == null || condition.quest_start_condition_autostart != null ||
        condition.quest_start_condition_visit_one_of_waypoints?.Any(w => w.waypoint_id == player.currentWaypoint) == true;

    public bool checkAllTrue(Player player, int questId, QuestConditionsRoot[]? conditions) =>
        conditions == null || Array.TrueForAll(conditions, c => checkTrue(player, questId, c.condition));

    /// <summary>
    /// The timer rule is the reverse of the one in checkTrue: with seconds_to_expire 300, a
    /// variable of 299 earns the reward and 300 loses it. Without a quest state the comparison with
    /// null is false, so a timer condition is not met. The array must not be null.
    /// </summary>
    public bool checkAdditionalRewards(Player player, QuestTemplate quest) => Array.TrueForAll(quest.quest_additional_rewards_conditions, c =>
        c.condition?.quest_condition_timer_expire is { } timer ? Variable(player, quest.id, timer) < timer.seconds_to_expire : checkTrue(player, quest.id, c.condition));

    /// <summary>
    /// Reversed as well: checkTrue passes cargo below durability, while here reaching it means
    /// failure. With durability 50, 49 goes on and 50 fails. One matching entry is enough.
    /// </summary>
    public bool checkFailed(Player player, QuestTemplate quest) => Array.Exists(quest.quest_fail_conditions, c =>
        c.condition?.quest_condition_cargo_durability is { } cargo ? Variable(player, quest.id, cargo) >= cargo.durability : checkTrue(player, quest.id, c.condition));

    // A record holds one kind; should it hold more, the first in this order decides.
    public bool checkTrue(Player player, int questId, QuestConditions? condition) => condition switch
    {
        null => true,
        { quest_condition_garage: { } c } => player.garagesStorage.contains(c.garage_id),
        { quest_condition_license: { } c } => player.licenseStorage.contains(c.license_id),
        { quest_condition_prequests: { } c } => Array.TrueForAll(c.prequests, id => Status(player, id) == QuestStatusEnum.Rewarded),
        { quest_condition_not_completed_quests: { } c } => !Array.Exists(c.quests, id => Status(player, id) is QuestStatusEnum.Completed or QuestStatusEnum.Rewarded),
        { quest_condition_datetime: not null } => true,
        { quest_condition_player_level: { } c } => c.IsValid(player.level),
        { quest_condition_patch: { } c } => c.IsValid(player.activePatchId),
        { quest_condition_truck: { } c } => player.trucksStorage.contains(c.truck_id),
        { quest_condition_active_truck: { } c } => player.activeTruckId == c.truck_id,
        { quest_condition_truck_carriyng: not null } => true,
        { quest_condition_truck_trailer: { } c } => ActiveTruck(player) is { } truck && player.trailersStorage.get(c.trailer_id)?.getCappedLevel(truck.level) >= c.trailer_level,
        { quest_condition_passed_distance: { } c } => Variable(player, questId, c) >= c.passed_distance,
        { quest_condition_truck_level_any_truck: { } c } => player.trucksStorage.getList().Exists(t => Between(t.level, c.min_level, c.max_level)),
        { quest_condition_truck_level_concrete_truck: { } c } => Between(player.trucksStorage.get(c.truck_id)?.level, c.min_level, c.max_level),
        { quest_condition_truck_level_active_truck: { } c } => Between(ActiveTruck(player)?.level, c.min_level, c.max_level),
        { quest_condition_havent_truck_with_level: { } c } => !player.trucksStorage.getList().Exists(t => Between(t.level, c.min_level, c.max_level)),
        { quest_condition_havent_concrete_trailer: { } c } => !Between(player.trailersStorage.get(c.trailer_id)?.level, c.min_level, c.max_level),
        { quest_condition_timer_expire: { } c } => Variable(player, questId, c) >= c.seconds_to_expire,
        { quest_condition_cargo_durability: { } c } => Variable(player, questId, c) < c.durability,
        { quest_condition_visit_concrete_waypoint: { } c } => player.currentWaypoint == c.waypoint_id,
        { quest_condition_visit_random_waypoint: { } c } => QuestPointTemplates.Instance.GetWaypointTemplate(player.currentWaypoint)?.waypoint_type == c.waypoint_type,
        { quest_condition_visit_one_of_waypoints_weight: { } list } => checkVisitOneOfWaypointsWeight(player, questId, list),
        { quest_condition_visit_waypoints_random_order: { } list } => checkVisitRandomWaypoints(player, questId, list),
        { quest_condition_visit_waypoints_strict_order: { } list } => checkVisitStrictWaypoints(player, questId, list),
        _ => true,
    };

    /// <summary>
    /// Slot and list position must agree: for waypoints 12 and 15, variable 1 holding 15 passes,
    /// variable 0 holding 15 does not. One match is enough, but only in a started quest.
    /// </summary>
    private static bool checkVisitOneOfWaypointsWeight(Player player, int questId, QuestConditionVisitOneWaypointsWeight[] list) =>
        player.questStateList.getQuestState(questId) is { status: QuestStatusEnum.Started } quest && list.Index().Any(w => quest.vars.getVar(w.Index) == w.Item.waypoint_id);

    /// <summary>
    /// A started quest needs a nonzero variable at each entry's VarNumber, whatever the order of
    /// visits. In other statuses the condition passes; with no state it fails.
    /// </summary>
    private static bool checkVisitRandomWaypoints(Player player, int questId, QuestConditionVisitConcreteWaypoint[] list) =>
        player.questStateList.getQuestState(questId) is { } quest && (quest.status != QuestStatusEnum.Started || list.All(w => quest.vars.getVar(w.VarNumber) != 0));

    /// <summary>
    /// Stricter than the random order: for waypoints 4 and 9, a started quest needs 4 in variable 0
    /// and 9 in variable 1.
    /// </summary>
    private static bool checkVisitStrictWaypoints(Player player, int questId, QuestConditionVisitConcreteWaypoint[] list) =>
        player.questStateList.getQuestState(questId) is { } quest &&
        (quest.status != QuestStatusEnum.Started || list.Index().All(w => quest.vars.getVar(w.Index) == w.Item.waypoint_id));

    /// <summary>
    /// Null for a quest without a state, which fails as a prerequisite and passes as not completed.
    /// </summary>
    private static QuestStatusEnum? Status(Player player, int questId) => player.questStateList.getQuestState(questId)?.status;

    /// <summary>
    /// Null when the storage has no truck under the active id; the conditions on the active truck's
    /// level or its trailer then fail.
    /// </summary>
    private static Truck? ActiveTruck(Player player) => player.trucksStorage.get(player.activeTruckId);

    /// <summary>None without a quest, so that every comparison fails.</summary>
    private static int? Variable(Player player, int questId, BaseQuestCondition condition) => player.questStateList.getQuestState(questId)?.vars.getVar(condition.VarNumber);

    /// <summary>
    /// Both bounds count, and a null level is never between. So
    /// quest_condition_havent_concrete_trailer, which negates the result, holds for a player
    /// without that trailer.
    /// </summary>
    private static bool Between(int? level, int min, int max) => min <= level && level <= max;
}
