/*
 * Holds the settings that quests of one type share, such as texts, limits and rewards, and
 * prepares the distance rewards after a reload by sorting and wrapping them.
 */
namespace Haulvane.Game.Data;

public sealed class QuestTypeTemplates() : TemplateHolder<QuestTypeTemplate>("quest_types")
{
    private static readonly Table<QuestTypeTemplates> table = new(() => new());
    public static QuestTypeTemplates Instance => table.Get();

    /// <summary>
    /// For callers that cannot go on without a row; QuestTemplates uses Find instead, so that it
    /// can log the quest and leave it out.
    /// </summary>
    public QuestTypeTemplate GetQuestType(QuestType type) => Find(type) ?? throw new TableException(deployFileName, $"type {type} has no row");

    internal QuestTypeTemplate? Find(QuestType type) => Array.Find(Templates, t => t.type == type);

    protected override void AfterReload()
    {
        foreach (var type in Templates)
        {
            // Sorted by id, so the order does not depend on the order in the table; equal ids keep
            // their relative order.
            type.quest_types_distance_rewards = [.. type.quest_types_distance_rewards.OrderBy(r => r.id)];
            foreach (var reward in type.quest_types_distance_rewards) QuestItemSoftDecorator.Wrap(reward);
        }
    }
}

public sealed class QuestTypeTemplate
{
    public QuestType type;
    public int max_quests_per_player;
    public string quest_route_text = "";
    public string quest_started_text = "";

    /// <summary>Used when the started text names a cargo that there is none of.</summary>
    public string quest_started_text_simple = "";

    /// <summary>0 or less switches distance rewards off.</summary>
    public float reward_distance;
    public QuestRewardTemplate[] quest_types_distance_rewards = [], quest_types_additional_rewards = [];
}
