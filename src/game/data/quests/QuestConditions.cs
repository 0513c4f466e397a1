/*
 * Models the conditions that decide whether a quest is shown, offered, finished, rewarded further
 * or failed, and gives them slots in a packed run of 16-bit progress variables. A QuestConditions
 * record picks its kind by which field is not null; some kinds carry an IsValid test over player
 * data, others are plain data. ConditionVariables.Number walks a quest's five condition groups and
 * writes Status and VarNumber into the condition objects themselves, and Read turns such a number
 * back into a value from the raw bytes. QuestTemplates.AfterReload calls Number, and until then
 * both fields hold their defaults.
 */
using Haulvane.Protocol;

namespace Haulvane.Game.Data;

/// <summary>What the lists of failing conditions hold.</summary>
public interface Conditions;

/// <summary>
/// A root whose condition is null is passed over during numbering, so it takes no variable and does
/// not shift the conditions after it.
/// </summary>
public sealed class QuestConditionsRoot { public QuestConditions? condition; }

/// <summary>Exactly one kind is set.</summary>
public sealed class QuestConditions
{
    public QuestConditionsNoConditions? quest_condition_no_conditions;
    public QuestConditionsPlayerlevel? quest_condition_player_level;
    public QuestConditionsTruckTrailer? quest_condition_truck_trailer;
    public QuestConditionsPatch? quest_condition_patch;
    public QuestConditionVisitConcreteWaypoint? quest_condition_visit_concrete_waypoint;
    /// <summary>
    /// Unlike the single kinds, the array kinds get one variable per element, so adding an element
    /// moves the number of each condition that follows in the same run.
    /// </summary>
    public QuestConditionVisitOneWaypointsWeight[]? quest_condition_visit_one_of_waypoints_weight;
    public QuestConditionVisitRadomWaypoint? quest_condition_visit_random_waypoint;
    public QuestConditionVisitConcreteWaypoint[]? quest_condition_visit_waypoints_random_order;
    public QuestConditionVisitConcreteWaypoint[]? quest_condition_visit_waypoints_strict_order;
    public QuestConditionsTruckCarriyng? quest_condition_truck_carriyng;
    public QuestConditionsTruck? quest_condition_truck;
    public QuestConditionActiveTruck? quest_condition_active_truck;
    public QuestConditionsTruckLevelAnyTruck? quest_condition_truck_level_any_truck;
    public QuestConditionsTruckLevelConcreteTruck? quest_condition_truck_level_concrete_truck;
    public QuestConditionsTruckLevelActiveTruck? quest_condition_truck_level_active_truck;
    public QuestConditionHaventTruckWithLevel? quest_condition_havent_truck_with_level;
    public QuestConditionHaventConcreteTrailer? quest_condition_havent_concrete_trailer;
    public QuestConditionsDatetime? quest_condition_datetime;
    public QuestConditionsPrequest? quest_condition_prequests;
    public QuestConditionNotCompletedQuests? quest_condition_not_completed_quests;
    public QuestConditionsPassedDistance? quest_condition_passed_distance;
    public QuestConditionTimerExpire? quest_condition_timer_expire;
    public QuestConditionGarage? quest_condition_garage;
    public QuestConditionLicense? quest_condition_license;
    public QuestConditionCargoDurability? quest_condition_cargo_durability;
}

/// <summary>Inside a quest, a condition knows its status and the quest variable that records its progress.</summary>
public abstract class BaseQuestCondition : Conditions
{
    /// <summary>
    /// Kept out of the JSON because it follows from the group in which the condition stands, not
    /// from the record.
    /// </summary>
    [System.Text.Json.Serialization.JsonIgnore] public QuestStatusEnum Status;
    /// <summary>
    /// Index of a 16-bit slot, not a byte offset: number 3 is read from bytes 6 and 7. The Visible,
    /// Available and Completed runs each start at 0, so within a quest a number identifies a
    /// condition only together with its Status.
    /// </summary>
    [System.Text.Json.Serialization.JsonIgnore] public int VarNumber;
}

public sealed class QuestConditionsNoConditions : BaseQuestCondition;

public sealed class QuestConditionsPlayerlevel : BaseQuestCondition
{
    public int min_level, max_level;
    /// <summary>
    /// Both ends count: 5 to 10 accepts 5 and 10 and refuses 11. A max_level left at 0 refuses any
    /// positive level.
    /// </summary>
    public bool IsValid(int playerLevel) => min_level <= playerLevel && playerLevel <= max_level;
}

public sealed class QuestConditionsTruckTrailer : BaseQuestCondition
{
    public int trailer_id, trailer_level;
    /// <summary>
    /// Looks at the first trailer with this template and no further one. Without such a trailer the
    /// left side is null, and comparing null with &gt;= gives false, so not owning it fails even
    /// when trailer_level is 0.
    /// </summary>
    public bool IsValid(IEnumerable<PlayerTrailerInfo> trailers) => trailers.FirstOrDefault(t => t.TemplateId == trailer_id)?.Level.Value >= trailer_level;
}

public sealed class QuestConditionsPatch : BaseQuestCondition
{
    public int[] patches = [];
    /// <summary>
    /// An empty list refuses every patch; it does not mean "anywhere".
    /// </summary>
    public bool IsValid(int patch) => patches.Contains(patch);
}

public sealed class QuestConditionVisitConcreteWaypoint : BaseQuestCondition { public int waypoint_id; }

public sealed class QuestConditionVisitOneWaypointsWeight : BaseQuestCondition { public int waypoint_id, weight; }

public sealed class QuestConditionVisitRadomWaypoint : BaseQuestCondition
{
    public float radius_min, radius_max;
    public Core.PatcheType patch;
    public WayPointType waypoint_type;
}

public sealed class QuestConditionsTruckCarriyng : BaseQuestCondition { public int carrying; }

public sealed class QuestConditionsTruck : BaseQuestCondition
{
    public int truck_id;
    /// <summary>
    /// Owning the truck is enough, whatever its level and whether or not it is the active one.
    /// </summary>
    public bool IsValid(IEnumerable<PlayerTruckInfo> trucks) => trucks.Any(t => t.Template.id == truck_id);
}

public sealed class QuestConditionActiveTruck : BaseQuestCondition { public int truck_id; }

public sealed class QuestConditionsTruckLevelAnyTruck : BaseQuestCondition
{
    public int min_level, max_level;
    /// <summary>
    /// One truck must meet both bounds by itself. With 3 to 5 wanted, trucks of level 2 and 6 do
    /// not add up to a match.
    /// </summary>
    public bool IsValid(IEnumerable<PlayerTruckInfo> trucks) => trucks.Any(t => min_level <= t.Level.Value && t.Level.Value <= max_level);
}

public sealed class QuestConditionsTruckLevelConcreteTruck : BaseQuestCondition
{
    public int truck_id, min_level, max_level;
    /// <summary>
    /// Id and level must match on the same truck: truck 7 at level 1 beside truck 8 at level 4 does
    /// not satisfy "truck 7, level 3 to 6".
    /// </summary>
    public bool IsValid(IEnumerable<PlayerTruckInfo> trucks) => trucks.Any(t => t.Template.id == truck_id && min_level <= t.Level.Value && t.Level.Value <= max_level);
}

public sealed class QuestConditionsTruckLevelActiveTruck : BaseQuestCondition
{
    public int min_level, max_level;
    /// <summary>
    /// Without an active truck the answer is false, however wide the range.
    /// </summary>
    public bool IsValid(PlayerTruckInfo? activeTruck) => activeTruck != null && min_level <= activeTruck.Level.Value && activeTruck.Level.Value <= max_level;
}

public sealed class QuestConditionHaventTruckWithLevel : BaseQuestCondition
{
    public int min_level, max_level;
    /// <summary>
    /// Takes no argument because it reads the shared player list itself, so the answer changes with
    /// that list. The test is negated: with a range of 3 to 5 a truck of level 4 fails it, while a
    /// truck of level 6 or an empty list passes.
    /// </summary>
    public bool IsValid() => !PlayerTrucksList.PlayerTrucks.Exists(t => min_level <= t.Level.Value && t.Level.Value <= max_level);
}

public sealed class QuestConditionHaventConcreteTrailer : BaseQuestCondition
{
    public int trailer_id, min_level, max_level;
    /// <summary>
    /// Fails only on a trailer that has both this template and a level in the range; the same
    /// trailer outside the range still passes.
    /// </summary>
    public bool IsValid() => !PlayerTrailerList.PlayerTrailers.Exists(t => t.TemplateId == trailer_id && min_level <= t.Level.Value && t.Level.Value <= max_level);
}

public sealed class QuestConditionsDatetime : BaseQuestCondition { public string start_time = "", end_time = ""; }

public sealed class QuestConditionsPrequest : BaseQuestCondition { public int[] prequests = []; }

public sealed class QuestConditionNotCompletedQuests : BaseQuestCondition { public int[] quests = []; }

public sealed class QuestConditionsPassedDistance : BaseQuestCondition { public int passed_distance; }

public sealed class QuestConditionTimerExpire : BaseQuestCondition { public int seconds_to_expire; }

public sealed class QuestConditionGarage : BaseQuestCondition
{
    public int garage_id;
    public bool IsValid(IEnumerable<int> playerGarage) => playerGarage.Contains(garage_id);
}

public sealed class QuestConditionLicense : BaseQuestCondition
{
    public int license_id;
    public bool IsValid(IEnumerable<int> playerLicense) => playerLicense.Contains(license_id);
}

public sealed class QuestConditionCargoDurability : BaseQuestCondition { public int durability; }

public sealed class QuestConditionAutostart : BaseQuestCondition;

/// <summary>
/// ConditionVariables.Number does not walk a quest's start_condition, so conditions placed here get
/// no variable from it, even those of a kind that is numbered elsewhere.
/// </summary>
public sealed class QuestStartConditions
{
    public QuestConditionAutostart? quest_start_condition_autostart;
    public QuestConditionVisitOneWaypointsWeight[]? quest_start_condition_visit_one_of_waypoints;
}

/// <summary>What would lift a failing condition.</summary>
public sealed class QuestConditionParam
{
    public int playerLevel;
    public Price? price;
}

/// <summary>Gives each condition of a quest the variable in which its progress travels.</summary>
public static class ConditionVariables
{
    /// <summary>
    /// Group order fixes the slots, so changing it makes Read fetch another condition's progress.
    /// Two finish conditions, one for additional rewards and one for failure get 0, 1, 2 and 3, as
    /// these three groups share one run. Each run starts from a constant, so numbering the same
    /// quest again gives the same result.
    /// </summary>
    public static void Number(QuestTemplate quest)
    {
        // These two groups each have a run of their own, so the returned next number is dropped.
        Group(quest.quest_show_conditions, QuestStatusEnum.Visible, 0);
        Group(quest.quest_availability_conditions, QuestStatusEnum.Available, 0);
        var next = Group(quest.quest_finish_conditions, QuestStatusEnum.Completed, 0);
        next = Group(quest.quest_additional_rewards_conditions, QuestStatusEnum.Completed, next);
        Group(quest.quest_fail_conditions, QuestStatusEnum.Failed, next);
    }

    /// <summary>Big-endian signed 16-bit numbers; what is not there reads as 0.</summary>
    public static short Read(ReadOnlySpan<byte> vars, int number) =>
        number >= 0 && vars.Length >= 2 * number + 2 ? System.Buffers.Binary.BinaryPrimitives.ReadInt16BigEndian(vars[(2 * number)..]) : (short)0;

    /// <summary>
    /// Returns the first number still free, which lets the caller carry the run on into another
    /// group.
    /// </summary>
    private static int Group(QuestConditionsRoot[] roots, QuestStatusEnum status, int next)
    {
        foreach (var c in roots.Select(r => r.condition).OfType<QuestConditions>())
        {
            // A single kind wins over a list, so a record that sets both numbers the single one
            // alone. With next at 2, a list of three points gets 2, 3 and 4; an empty list gets
            // none and leaves next at 2.
            var numbered = Single(c) is { } one ? [one] : List(c);
            foreach (var condition in numbered) (condition.Status, condition.VarNumber) = (status, next++);
        }
        return next;
    }

    // The order decides which kind gets the number when a record sets more than one.
    private static BaseQuestCondition? Single(QuestConditions c) =>
        c.quest_condition_garage ?? c.quest_condition_license ?? c.quest_condition_cargo_durability ?? c.quest_condition_no_conditions ??
        c.quest_condition_prequests ?? c.quest_condition_not_completed_quests ?? c.quest_condition_datetime ?? c.quest_condition_player_level ??
        c.quest_condition_patch ?? c.quest_condition_truck ?? c.quest_condition_active_truck ?? c.quest_condition_truck_carriyng ??
        c.quest_condition_truck_trailer ?? c.quest_condition_passed_distance ?? c.quest_condition_truck_level_any_truck ??
        c.quest_condition_truck_level_concrete_truck ?? c.quest_condition_truck_level_active_truck ?? c.quest_condition_havent_truck_with_level ??
        c.quest_condition_havent_concrete_trailer ?? c.quest_condition_timer_expire ?? c.quest_condition_visit_concrete_waypoint ??
        (BaseQuestCondition?)c.quest_condition_visit_random_waypoint;

    /// <summary>
    /// The chain tests for null, not for length, so an empty first array still hides the ones after
    /// it. The result is the record's own array seen as its base type: reading is fine, but storing
    /// another kind of condition in it would throw.
    /// </summary>
    private static BaseQuestCondition[] List(QuestConditions c) =>
        c.quest_condition_visit_one_of_waypoints_weight ?? (BaseQuestCondition[]?)c.quest_condition_visit_waypoints_random_order ??
        c.quest_condition_visit_waypoints_strict_order ?? [];
}
