/*
 * Works out what a quest pays and whether its bonus can still be had. Base and additional rewards
 * take the same path: QuestRewardPolicy picks the templates, CalculateRewardRate gives the factor
 * for distance, and RecalulateReward applies it together with the bonuses of the active truck.
 * Nothing is stored, so a call after a change of truck can give other amounts.
 */
using Haulvane.Game.Data;

namespace Haulvane.Game.Quests;

/// <summary>What it pays.</summary>
public sealed partial class QuestState
{
    public QuestRewardTemplate[] GetQuestRewards() => RecalulateReward(QuestRewardPolicy.BaseRewards(Template), CalculateRewardRate());
    public QuestRewardTemplate[] GetQuestAdditionalRewards() => RecalulateReward(QuestRewardPolicy.AdditionalRewards(Template), CalculateRewardRate());

    /// <summary>Copies, adjusted to the way's length and to what the truck adds.</summary>
    public static QuestRewardTemplate[] RecalulateReward(QuestRewardTemplate[]? rewards, float rewardRate)
    {
        // Without an active truck both bonuses are 0 and only the rate counts.
        var stats = PlayerTrucksList.GetActiveTruck()?.GetStatContainer();
        var (softBonus, experienceBonus) = (stats?.GetStatValue(StatEnum.Quest_Soft_Rate_Percent) ?? 0, stats?.GetStatValue(StatEnum.Exp_Bonus) ?? 0);
        return [.. (rewards ?? []).Select(source =>
        {
            var copy = new QuestRewardTemplate(source);
            // Money and experience each have their own truck bonus; rewards of other kinds keep
            // their amounts.
            if (copy.reward?.item_soft is { } soft) soft.amount = Adjust(soft.amount, rewardRate, softBonus);
            if (copy.reward?.item_player_experience is { } experience) experience.experience_amount = Adjust(experience.experience_amount, rewardRate, experienceBonus);
            return copy;
        })];
    }

    /// <summary>1 for quests that don't pay by distance.</summary>
    public float CalculateRewardRate()
    {
        // Without a start or finish there is no distance to measure, so the amounts stay unscaled.
        if (!QuestRewardPolicy.UsesDistanceRewards(Template) || GetStartPoint() is not { } start || FinishPoints.Count == 0) return 1;
        // Only the first finish point counts, however many there are. With a distance of 300, a
        // rate of 2 and a reward_distance of 200, ValidRate is given 300 * 2 / 200 = 3.
        var distance = DistancesBetweenZonesTemplates.Instance.GetDistance(start.zone_id, FinishPoints[0].zone_id, Template.patch_id);
        return QuestRewardPolicy.ValidRate(distance * Template.distance_reward_rate / QuestTypeTemplates.Instance.GetQuestType(Template.type).reward_distance);
    }

    /// <summary>
    /// The first condition of this kind, or null. QuestProgress keeps a timer only where this finds
    /// one.
    /// </summary>
    public QuestConditionTimerExpire? AdditionalRewardsConditionTimerExpire() =>
        Template.quest_additional_rewards_conditions.Select(r => r.condition?.quest_condition_timer_expire).FirstOrDefault(c => c != null);

    public QuestConditionCargoDurability? AdditionalRewardsConditionCargoDurability() =>
        Template.quest_additional_rewards_conditions.Select(r => r.condition?.quest_condition_cargo_durability).FirstOrDefault(c => c != null);

    /// <summary>The bonus can still be earned.</summary>
    public bool AdditionalRewardsIsAvilible()
    {
        // Without conditions the bonus is open whenever there is one. A timer decides alone, even
        // if cargo has a condition too; with neither, the answer is false. Reaching the limit
        // loses it: 600 seconds allowed and 600 passed leave 0. Damage counts in whole points, so
        // 49.9 against a durability of 50 still leaves 1.
        if (Template.quest_additional_rewards_conditions.Length == 0) return GetQuestAdditionalRewards().Length > 0;
        if (AdditionalRewardsConditionTimerExpire() is { } timer) return timer.seconds_to_expire - (Progress.AdditionalRewardsTimerExpire?.Value ?? 0) > 0;
        return AdditionalRewardsConditionCargoDurability() is { } cargo && cargo.durability - Progress.CargoDamage > 0;
    }

    public static ItemRewards? GetItemRewardHard(IEnumerable<QuestRewardTemplate>? rewards) => Find(rewards, r => r.item_hard != null);
    public static ItemRewards? GetItemRewardSoft(IEnumerable<QuestRewardTemplate>? rewards) => Find(rewards, r => r.item_soft != null);
    public static ItemRewards? GetItemRewardExp(IEnumerable<QuestRewardTemplate>? rewards) => Find(rewards, r => r.item_player_experience != null);

    /// <summary>
    /// Entries without a reward are skipped; a null list, or none of the kind, gives null.
    /// </summary>
    private static ItemRewards? Find(IEnumerable<QuestRewardTemplate>? rewards, Predicate<ItemRewards> kind) =>
        rewards?.FirstOrDefault(r => r.reward != null && kind(r.reward))?.reward;

    /// <summary>
    /// The rate comes first, and the truck's bonus is applied to the scaled amount.
    /// </summary>
    private static int Adjust(int amount, float rate, float bonus) => Money.WithBonus(Money.Scale(amount, rate), bonus);
}
