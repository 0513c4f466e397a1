/*
 * Fills the reward window with one tile per reward. Set first clears the tiles of the last call,
 * then walks the entries that RewardOrder yields and clones SlotObject for each, so the order of
 * the tiles is decided there and not in the panel. The clones are kept in a list, which is how
 * Hide finds them again.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Progression;

namespace Haulvane.Game.Quests;

/// <summary>Brings rewards into the order in which they are shown: each with the bonus of its kind right behind it, other bonuses last.</summary>
internal static class RewardOrder
{
    public static IEnumerable<(QuestRewardTemplate Reward, bool IsBonus)> Of(IEnumerable<QuestRewardTemplate> rewards, IEnumerable<QuestRewardTemplate>? additionalRewards)
    {
        // A list of its own, so that taking bonuses out of it leaves the caller's collection
        // alone. Where no top level is known, the comparison in IsPaid is false and experience
        // stays in.
        List<QuestRewardTemplate> left = [.. (additionalRewards ?? []).Where(IsPaid)];
        foreach (var reward in rewards.Where(IsPaid))
        {
            yield return (reward, false);
            // The first reward of a type uses the bonus up: rewards A, A with one bonus A come out
            // as A, bonus A, A. Removing it also keeps the last loop from yielding it twice.
            if (left.Find(b => b.IsEqualsType(reward)) is not { } bonus) continue;
            left.Remove(bonus);
            yield return (bonus, true);
        }
        foreach (var bonus in left) yield return (bonus, true);
    }

    /// <summary>Nobody learns anything more at the top level.</summary>
    private static bool IsPaid(QuestRewardTemplate reward) => reward.reward?.item_player_experience == null || !(Profile.Level.Value >= PlayerLevelTemplates.Instance.MaxLevel?.level);
}

/// <summary>The tiles of the reward window.</summary>
public sealed class PanelReward : Component
{
    public SceneObject? ListParentObject, SlotObject;
    private readonly List<UILevelUpRewardSlot> list = [];

    public void Set(IReadOnlyList<QuestRewardTemplate> rewards, IReadOnlyList<QuestRewardTemplate>? additionalRewards, bool isAvilible, bool withAds)
    {
        // The pattern itself stays out of sight; only its clones are filled.
        SlotObject!.SetActive(false);
        Hide();
        foreach (var (reward, isBonus) in RewardOrder.Of(rewards, additionalRewards))
        {
            var slot = Objects.Clone(SlotObject, ListParentObject!.Transform).Get<UILevelUpRewardSlot>()!;
            list.Add(slot);
            if (isBonus) slot.CreateBonusSlot(reward.reward, isAvilible); else slot.CreateRewardSlot(reward.reward, reward.is_ads_reward, withAds);
        }
    }

    public void Hide()
    {
        foreach (var slot in list) if (slot.Exists()) Objects.DestroyNow(slot.Object);
        list.Clear();
    }
}
