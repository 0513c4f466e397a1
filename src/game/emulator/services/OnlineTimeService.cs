/*
 * Keeps today's and the total minutes in accountVars and adds one to both each minute after the
 * player enters. Every change goes through changeOnlineTime, which stores the counts, tells the
 * client and then calls PlayerOnlineTimeMediator.
 */
using Haulvane.Engine;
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
        // Both counts are read anew at each tick, so after a reset to 0 the next tick gives 1 and
        // not the old count plus one.
        minutes = Observable.Interval(TimeSpan.FromMinutes(1), Clocks.Unscaled).Subscribe(_ => changeOnlineTime(player, Daily(player) + 1, Total(player) + 1));
        // Reports the stored counts at once, without adding a minute, so the client need not wait
        // for the first tick.
        changeOnlineTime(player, Daily(player), Total(player));
    }

    public void resetDailyOnline(Player player) => changeOnlineTime(player, 0, Total(player));

    internal static void changeOnlineTime(Player player, int dailyOnline, int totalOnline)
    {
        // Both are stored first because SM_ONLINE_TIME is handed only the player, not the new
        // counts.
        player.accountVars.setVarInteger(AccountVarsInteger.DAILY_ONLINE_MINUTES, dailyOnline);
        player.accountVars.setVarInteger(AccountVarsInteger.TOTAL_ONLINE_MINUTES, totalOnline);
        EmuPackets.SM_ONLINE_TIME(player);
        InstanceManager<PlayerOnlineTimeMediator>.GetInstance().onOnlineTimeChange(player, dailyOnline, totalOnline);
    }

    private static int Daily(Player player) => player.accountVars.getVarInteger(AccountVarsInteger.DAILY_ONLINE_MINUTES, 0);
    private static int Total(Player player) => player.accountVars.getVarInteger(AccountVarsInteger.TOTAL_ONLINE_MINUTES, 0);
}
