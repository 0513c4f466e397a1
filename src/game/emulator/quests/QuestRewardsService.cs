/*
 * Pays a quest's base rewards and, when the extra conditions hold, its additional ones, both
 * through addRewards with the same rate and choice of ads.
 */
using Haulvane.Game.Data;

namespace Haulvane.Game.Emulator;

/// <summary>What a quest gives when it is finished.</summary>
public interface IQuestRewardsService
{
    /// <param name="additionalConditionsComplete">Null: judged now.</param>
    void reward(Player player, QuestTemplate quest, bool withAds, float rewardRate, bool? additionalConditionsComplete = null);
}

public sealed class QuestRewardsService : IQuestRewardsService
{
    public void reward(Player player, QuestTemplate quest, bool withAds, float rewardRate, bool? additionalConditionsComplete = null)
    {
        // Quests without distance rewards pay at rate 1, whatever the caller passes.
        var rate = QuestRewardPolicy.UsesDistanceRewards(quest) ? QuestRewardPolicy.ValidRate(rewardRate) : 1;
        addRewards(player, QuestRewardPolicy.BaseRewards(quest), withAds, rate);
        if (additionalConditionsComplete ?? EmuServices.Conditions.checkAdditionalRewards(player, quest))
            addRewards(player, QuestRewardPolicy.AdditionalRewards(quest), withAds, rate);
    }

    private static void addRewards(Player player, QuestRewardTemplate[] rewards, bool withAds, float rate)
    {
        // CanReward is asked row by row just before paying, so what an earlier row gave can decide
        // whether a later one is still paid.
        foreach (var row in rewards)
            if (row.reward?.CanReward(player) == true && (withAds || !row.is_ads_reward)) row.reward.Reward(player, rate);
    }
}
