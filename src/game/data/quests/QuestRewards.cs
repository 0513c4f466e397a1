/*
 * Defines a quest's rewards and chooses which apply: QuestRewardPolicy takes distance rewards from
 * the quest type when they can be used, else the quest's own. QuestItemSoftDecorator.Wrap replaces
 * a reward's soft item in place, and the table loaders call it after a reload.
 */
namespace Haulvane.Game.Data;

public sealed class QuestRewardTemplate : RewardRoot
{
    public bool is_ads_reward;

    public QuestRewardTemplate() { }

    public QuestRewardTemplate(QuestRewardTemplate source) : base(source) => is_ads_reward = source.is_ads_reward;
}

/// <summary>A quest's soft money: granting it first applies the player's own rate.</summary>
public sealed partial class QuestItemSoftDecorator : ItemSoft
{
    public ItemSoft itemSoft = new();

    /// <summary>A wrapper never wraps another.</summary>
    public static void Wrap(RewardRoot root)
    {
        // The amount is copied so that readers of the base type see the same figure.
        if (root.reward is { item_soft: { } soft and not QuestItemSoftDecorator } reward)
            reward.item_soft = new QuestItemSoftDecorator { itemSoft = soft, amount = soft.amount };
    }
}

public static class QuestRewardPolicy
{
    public static bool UsesDistanceRewards(QuestTemplate quest) =>
        QuestTypeTemplates.Instance.GetQuestType(quest.type) is { reward_distance: > 0, quest_types_distance_rewards.Length: > 0 } &&
        DistancesBetweenZonesTemplates.Instance.Templates.Any(d => d.patch_id == quest.patch_id && d.distance > 0);

    public static QuestRewardTemplate[] BaseRewards(QuestTemplate quest) =>
        UsesDistanceRewards(quest) ? QuestTypeTemplates.Instance.GetQuestType(quest.type).quest_types_distance_rewards : quest.quest_rewards;

    /// <summary>
    /// The type's rewards come first, then the quest's own.
    /// </summary>
    public static QuestRewardTemplate[] AdditionalRewards(QuestTemplate quest) =>
        [.. QuestTypeTemplates.Instance.GetQuestType(quest.type).quest_types_additional_rewards, .. quest.quest_additional_rewards];

    /// <summary>
    /// Zero, negative, infinite and NaN rates all become 1.
    /// </summary>
    public static float ValidRate(float rate) => float.IsFinite(rate) && rate > 0 ? rate : 1;
}
