/*
 * Keeps the state that belongs to days and to the account: daily gift, online rewards, online time
 * and remembered flags. The four classes do not depend on one another; each takes its values from
 * its own messages and registers a reset that empties them again.
 */
using Haulvane.Engine;
using Haulvane.Game.Net;
using Haulvane.Protocol;

namespace Haulvane.Game.Data;

public static class PlayerDailyGifts
{
    static PlayerDailyGifts() => Services.OnReset(static () => (DayNumber, IsAvailable) = (0, false));

    /// <summary>From 1.</summary>
    public static long DayNumber { get; private set; }
    public static bool IsAvailable { get; private set; }

    /// <summary>
    /// Day 0 from the server is shown as day 1 with the gift available, whatever IsAvailable says;
    /// day 3 with false stays day 3 with false.
    /// </summary>
    public static void PacketRecived(SM_DAILY_GIFT_DATA data) =>
        (DayNumber, IsAvailable) = data.DayNumber == 0 ? (1, true) : (data.DayNumber, data.IsAvailable);
}

public static class PlayerOnlineBonus
{
    static PlayerOnlineBonus() => Services.OnReset(static () => (RewardStatus, RewardTime, Rewards) = ([], [], []));

    public static int[] RewardStatus { get; private set; } = [];
    public static int[] RewardTime { get; private set; } = [];

    public static List<DailyOnlineReward> Rewards { get; private set; } = [];

    public static void PacketRecived(SM_DAILY_ONLINE_REWARD_DATA data)
    {
        // Copied into new arrays, so the mirror does not share them with the message.
        RewardStatus = [.. data.RewardStatus];
        RewardTime = [.. data.RewardTime];
        Rewards = data.Rewards();
    }
}

/// <summary>Minutes.</summary>
public static class PlayerOnlineTime
{
    static PlayerOnlineTime() => Services.OnReset(static () => DailyOnline = TotalOnline = 0);

    public static int DailyOnline { get; private set; }
    public static int TotalOnline { get; private set; }
    public static void PacketRecived(SM_ONLINE_TIME_DATA data) => (DailyOnline, TotalOnline) = (data.DailyOnline, data.TotalOnline);
}

/// <summary>What the account remembers: 1 the social page was opened, 2 its reward was granted.</summary>
public static class PlayerVars
{
    private static Dictionary<int, bool> vars = [];

    static PlayerVars() => Services.OnReset(static () => vars = []);

    /// <summary>
    /// The fallback answers for ids the server has not sent; a stored false wins over a fallback of
    /// true.
    /// </summary>
    public static bool GetBool(int id, bool fallback = false) => vars.GetValueOrDefault(id, fallback);

    public static void PacketRecived(SM_EVENTS_LIST_DATA data)
    {
        vars = [];
        // Zip stops at the shorter of the two lists, and a repeated id keeps its last value.
        foreach (var (id, value) in data.BoolEventIds.Zip(data.BoolEventValues)) vars[id] = value;
    }

    /// <summary>
    /// A response other than exactly "OK" stores false, even over an earlier true.
    /// </summary>
    public static void PacketRecived(SM_EVENT_CALL_DATA data) => vars[data.EventId] = data.EventResponse == "OK";
}
