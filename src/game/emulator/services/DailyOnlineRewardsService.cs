/*
 * Keeps the day's online bonuses in the player's dailyOnlineRewardStorage, under the minute count
 * that opens each. onOnlineTimeChange adds a bonus when the count reaches an enabled template, and
 * tryGetReward later pays it out on request.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Emulator;

/// <summary>Bonuses that open after some minutes online in one day.</summary>
public interface IDailyOnlineRewardsService
{
    void onOnlineTimeChange(Player player, int dailyOnline);
    void tryGetReward(Player player, int dailyOnline);
}

public sealed class DailyOnlineRewardsService : IDailyOnlineRewardsService
{
    public void onOnlineTimeChange(Player player, int dailyOnline)
    {
        var rewards = player.dailyOnlineRewardStorage;
        // The template is looked up by the exact minute, so each count has to be reported. The
        // contains check keeps a bonus already taken from being replaced by a new one.
        if (dailyOnline == 0) rewards.reset();
        else if (DailyOnlineRewardTemplates.Instance.Get(dailyOnline) is { is_enabled: true } row && !rewards.contains(dailyOnline))
            rewards.add(dailyOnline, new(row, 0, PersistentState.NEW));
    }

    public void tryGetReward(Player player, int dailyOnline)
    {
        if (player.dailyOnlineRewardStorage.get(dailyOnline) is not { } bonus)
        {
            Log.Temp($"{player}, dailyOnline:{dailyOnline}, hasReward: false");
            return;
        }
        if (!bonus.isAvailable())
        {
            Log.Temp($"{player}, dailyOnline:{dailyOnline}, isAvailable: False");
            return;
        }
        // Marked before the reward is given, so a failure in Reward can't leave it open for a
        // second payment.
        bonus.setRewarded();
        Log.Temp($"{player}, dailyOnline:{dailyOnline}");
        var reward = bonus.getTemplate().reward;
        if (reward?.CanReward(player) == true) reward.Reward(player);
        EmuPackets.SM_DAILY_ONLINE_REWARD(player);
    }
}
