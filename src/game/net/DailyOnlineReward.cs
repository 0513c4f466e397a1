using Haulvane.Protocol;

namespace Haulvane.Game.Net;

public enum DailyOnlineRewardStatus
{
    Available = 0,
    Rewarded = 1,
    NotAvailable = 2,
}

/// <summary>One step of the bonus for the time online today; the earlier step comes first.</summary>
public sealed record DailyOnlineReward(int TimeMinutes, int RewardStatus) : IComparable<DailyOnlineReward>
{
    public DailyOnlineRewardStatus DailyOnlineRewardStatus =>
        RewardStatus is 0 or 1 ? (DailyOnlineRewardStatus)RewardStatus : DailyOnlineRewardStatus.NotAvailable;

    public int CompareTo(DailyOnlineReward? other) => other == null ? 1 : TimeMinutes.CompareTo(other.TimeMinutes);
}

public static class RewardDataExtension
{
    /// <summary>In the server's order. A step without a status is left out.</summary>
    public static List<DailyOnlineReward> Rewards(this SM_DAILY_ONLINE_REWARD_DATA data) =>
        [.. data.RewardTime.Zip(data.RewardStatus, (time, status) => new DailyOnlineReward(time, status))];
}
