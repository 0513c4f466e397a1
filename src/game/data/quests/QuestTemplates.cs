/*
 * Loads the quest table and defines what one quest holds, from its texts and conditions to its
 * rewards, trailer and cargo. After a reload QuestTemplates drops disabled quests and those of
 * unknown type, then wraps the soft rewards and numbers the conditions, so later code finds both
 * done. A QuestTemplate answers questions about itself from its fields and from other tables, and
 * a RANDOM quest draws its cargo and skin by the trailer instead of by fixed ids.
 */
using System.Text.Json.Serialization;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Data;

public enum QuestType { MAIN = 1, PASSENGER = 2, ADDITIONAL = 3, INVISIBLE = 4, TUTORIAL = 5, RANDOM = 6 }

public enum QuestRewardWindow { LOBBY_MAIN = 1, ROAD = 2, NONE = 3 }

public sealed class QuestTemplates() : TemplateHolder<QuestTemplate>("quests")
{
    private static readonly Table<QuestTemplates> table = new(() => new());
    public static QuestTemplates Instance => table.Get();
    public QuestTemplate? GetQuestTemplate(int id) => Array.Find(Templates, t => t.id == id);

    protected override void AfterReload()
    {
        // Filtering comes first, so the loop prepares only quests that stay. A disabled quest is
        // never checked for its type and thus logs no error.
        Templates = Array.FindAll(Templates, t => t.is_enabled && HasType(t));
        foreach (var quest in Templates)
        {
            // Wrap changes the reward objects in place and skips those already wrapped, so meeting
            // the same object twice does not nest the wrappers.
            foreach (var reward in quest.quest_rewards.Concat(quest.quest_additional_rewards)) QuestItemSoftDecorator.Wrap(reward);
            ConditionVariables.Number(quest);
        }
    }

    /// <summary>The first world's alone.</summary>
    protected override void AfterReSave() => Templates = Array.FindAll(Templates, static t => t is { is_enabled: true, patch_id: 1 });

    /// <summary>
    /// Keeps the rule that a quest left in Templates by a reload had a type row, on which
    /// QuestRewardPolicy relies: its GetQuestType throws when there is none.
    /// </summary>
    private static bool HasType(QuestTemplate quest)
    {
        if (QuestTypeTemplates.Instance.Find(quest.type) != null) return true;
        Log.Error($"Quest {quest.id} is left out: type {quest.type} has no row in \"quest_types\".");
        return false;
    }
}

/// <summary>One delivery: texts, conditions, rewards, trailer and cargo.</summary>
public sealed class QuestTemplate
{
    /// <summary>
    /// One die for all quests. Its seed offset differs from those of the trailer and waypoint dice,
    /// so dice made in the same tick do not start from the same seed.
    /// </summary>
    private static readonly Dice dice = new(Environment.TickCount + 2);

    public int id;
    public bool is_enabled;
    public bool is_storyline;
    public QuestType type;
    public QuestRewardWindow reward_window;
    public string title = "";
    public string title_alias = "";

    /// <summary>0: taken once only.</summary>
    public int cooldown_time_minutes;
    public int patch_id;
    public bool auto_finish;
    public bool show_start_point_on_map;
    public QuestDescription[] quest_descriptions = [];
    public QuestDialogs[] quest_start_dialogs = [], quest_finish_dialogs = [], quest_fail_dialogs = [];
    public QuestStartConditions? start_condition;
    public QuestConditionsRoot[] quest_availability_conditions = [], quest_show_conditions = [], quest_finish_conditions = [], quest_fail_conditions = [];
    public QuestConditionsRoot[] quest_additional_rewards_conditions = [];
    public QuestRewardTemplate[] quest_rewards = [], quest_additional_rewards = [];
    public QuestStateActions[] quest_state_actions = [];
    public QuestUnlockPopup[] quest_unlock_popup = [];
    public QuestTrailersRoot? trailer;
    [JsonPropertyName("quest_cargo")] public int questCargoId;
    [JsonPropertyName("quest_trailer_skin")] public int trailerSkinId;
    public float distance_reward_rate;

    /// <summary>A random quest draws from what its trailer can carry.</summary>
    public CargoTemplate? GetCargoTemplate(TrailerTemplate? trailer)
    {
        if (type != QuestType.RANDOM) return CargoTemplates.Instance.GetTemplateById(questCargoId);
        // Without a trailer, or with one that lists no cargos, a random quest has no cargo;
        // questCargoId is not used as a fallback.
        if (trailer is not { trailer_random_cargos.Length: > 0 }) return null;
        // Each call draws again, so a caller that needs the same cargo twice must keep the first
        // answer.
        return CargoTemplates.Instance.GetTemplateById(trailer.trailer_random_cargos[dice.Next(0, trailer.trailer_random_cargos.Length)].cargo_id);
    }

    /// <summary>A random quest takes one that belongs to the point where the truck stands.</summary>
    public TrailerSkinTemplate? GetTrailerSkinTemplate(TrailerTemplate? trailer)
    {
        if (type != QuestType.RANDOM) return TrailersSkinTemplates.Instance.GetSkin(trailerSkinId);
        // The skin hangs on the current waypoint at the time of the call. Null comes back without
        // a trailer, when that waypoint has no row, or when the point has neither a fitting nor a
        // neutral skin.
        return trailer == null ? null : QuestPointTemplates.Instance.GetWaypointTemplate(QuestsData.WayPoint.Value)?.GetTrailerSkin(trailer.id);
    }

    public bool HasFinishConditionVisitConcreteWaypoint() => HasFinish(c => c.quest_condition_visit_concrete_waypoint != null);
    /// <summary>
    /// An empty array counts as not set, since it names no point to visit. The single kinds need
    /// just the null test.
    /// </summary>
    public bool HasFinishConditionVisitOneOfWaypointsWeight() => HasFinish(c => c.quest_condition_visit_one_of_waypoints_weight is { Length: > 0 });
    public bool HasFinishConditionVisitRandomWaypoint() => HasFinish(c => c.quest_condition_visit_random_waypoint != null);
    public bool HasFinishConditionVisitWaypointsRandomOrder() => HasFinish(c => c.quest_condition_visit_waypoints_random_order is { Length: > 0 });
    public bool HasFinishConditionVisitWaypointsStrictOrder() => HasFinish(c => c.quest_condition_visit_waypoints_strict_order is { Length: > 0 });

    public bool HasFinishPoint() => HasFinishConditionVisitConcreteWaypoint() || HasFinishConditionVisitOneOfWaypointsWeight() ||
        HasFinishConditionVisitRandomWaypoint() || HasFinishConditionVisitWaypointsRandomOrder() || HasFinishConditionVisitWaypointsStrictOrder();

    public int getCooldownTimeMinutes() => cooldown_time_minutes;
    /// <summary>
    /// Any value but 0 makes the quest repeatable.
    /// </summary>
    public bool isRepeatable() => cooldown_time_minutes != 0;

    /// <summary>
    /// When the global switch is on, the quest's own auto_finish is ignored, and the shared finish
    /// type alone decides.
    /// </summary>
    public bool IsAutoFinish() => ConfigClientCommon.Instance.MissionFinishTypeUseGlobal
        ? ConfigClientCommon.Instance.MissionFinishType == MissionFinishType.ON_MARKER
        : auto_finish;

    public static Sprite? GetNPCIcon(int id) => NpcTemplates.Instance.GetNPC(id)?.GetQuestIcon();
    public static Sprite? GetNPCMapIcon(int id) => NpcTemplates.Instance.GetNPC(id)?.GetMapIcon();

    /// <summary>
    /// Roots without a condition are skipped, so kind never gets null; a quest without finish
    /// conditions answers false.
    /// </summary>
    private bool HasFinish(Func<QuestConditions, bool> kind) => quest_finish_conditions.Any(r => r.condition != null && kind(r.condition));
}

public sealed class QuestDescription { public int start_npc_id; public string quest_description = ""; }

public sealed class QuestDialogs
{
    public int id;
    public int npc_id;
    public string dialog = "";

    /// <summary>The portrait for this line.</summary>
    public int npc_state_id;
    public bool is_radio;

    public QuestDialogs() { }

    /// <summary>
    /// The fields are numbers, a bool and an immutable string, so the copy shares no changeable
    /// state with its source.
    /// </summary>
    public QuestDialogs(QuestDialogs source) =>
        (id, npc_id, dialog, npc_state_id, is_radio) = (source.id, source.npc_id, source.dialog, source.npc_state_id, source.is_radio);
}

public sealed class QuestUnlockPopup
{
    public int unlock_soft;
    public string unlock_text = "";
    public int unlock_level;
    public string unlock_level_text = "";
}
