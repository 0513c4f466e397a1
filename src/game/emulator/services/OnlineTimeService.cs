using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using R3;

namespace Haulvane.Game.Emulator;

/// <summary>Counts the minutes that the player spends in the game, today and in all.</summary>
public interface IOnlineTimeService
{
    void onEnterGame(Player player);

    /// <summary>A new day begins.</summary>
    void resetDailyOnline(Player player);
}

public sealed class OnlineTimeService : IOnlineTimeService
{
    private IDisposable? minutes;

    public void onEnterGame(Player player)
    {
        // Whoever played before in this process is not counted any more.
        minutes?.Dispose();
        minutes = Observable.Interval(TimeSpan.FromMinutes(1), Clocks.Unscaled).Subscribe(_ => changeOnlineTime(player, Daily(player) + 1, Total(player) + 1));
        changeOnlineTime(player, Daily(player), Total(player));
    }

    public void resetDailyOnline(Player player) => changeOnlineTime(player, 0, Total(player));

    internal static void changeOnlineTime(Player player, int dailyOnline, int totalOnline)
    {
        player.accountVars.setVarInteger(AccountVarsInteger.DAILY_ONLINE_MINUTES, dailyOnline);
        player.accountVars.setVarInteger(AccountVarsInteger.TOTAL_ONLINE_MINUTES, totalOnline);
        EmuPackets.SM_ONLINE_TIME(player);
        InstanceManager<PlayerOnlineTimeMediator>.GetInstance().onOnlineTimeChange(player, dailyOnline, totalOnline);
    }

    private static int Daily(Player player) => player.accountVars.getVarInteger(AccountVarsInteger.DAILY_ONLINE_MINUTES, 0);
    private static int Total(Player player) => player.accountVars.getVarInteger(AccountVarsInteger.TOTAL_ONLINE_MINUTES, 0);
}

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
        bonus.setRewarded();
        Log.Temp($"{player}, dailyOnline:{dailyOnline}");
        var reward = bonus.getTemplate().reward;
        if (reward?.CanReward(player) == true) reward.Reward(player);
        EmuPackets.SM_DAILY_ONLINE_REWARD(player);
    }
}
