using Haulvane.Game.Core;
using Haulvane.Game.Data;
using MessageId = Haulvane.Protocol.SM_SYSTEM_MESSAGE_DATA.Types.MessageId;

namespace Haulvane.Game.Emulator;

/// <summary>One gift a day. A day that the player misses is passed over.</summary>
public interface IDailyGiftsService
{
    /// <summary>Opens the next gift when the last one opened a day ago or earlier.</summary>
    void onEnterGame(Player player);

    /// <param name="time">When it opened; without a trusted time the old date stays.</param>
    void UnlockDailyGift(Player player, DateTime? time);
    void TryGetReward(Player player);
}

public sealed class DailyGiftsService : IDailyGiftsService
{
    private static readonly TimeSpan Wait = TimeSpan.FromHours(24);

    public void onEnterGame(Player player)
    {
        var lastLogin = player.account.LastLogin;
        EmuUtil.GetGoogleTime(time =>
        {
            // The time may arrive when another player is in the game already.
            if (ServerEmulator.Player == player && time is { } now && IsDue(player.account.LastDailyReward, lastLogin, now)) UnlockDailyGift(player, now);
        });
    }

    public void UnlockDailyGift(Player player, DateTime? time)
    {
        var account = player.account;
        account.SetDailyRewardAvailable(true);
        account.SetDailyRewardNumber(account.DailyRewardNumber + 1);
        account.LastDailyReward = time ?? account.LastDailyReward;
        EmuPackets.SM_DAILY_GIFT(player);
    }

    public void TryGetReward(Player player)
    {
        if (!player.account.IsDailyRewardAvailable)
        {
            EmuPackets.SM_SYSTEM_MESSAGE(MessageId.ConditionFailed);
            return;
        }
        reward(player);
        player.account.SetDailyRewardAvailable(false);
        EmuPackets.SM_DAILY_GIFT(player);
    }

    /// <summary>
    /// A last gift in the future comes from a clock that was once ahead: then each new day will do. Not at once, since it may be now that the clock is wrong,
    /// and right again in an hour.
    /// </summary>
    private static bool IsDue(DateTime lastGift, DateTime lastLogin, DateTime now) =>
        lastGift <= now ? now - lastGift >= Wait : DeviceClock.LocalDay(lastLogin) < DeviceClock.LocalDay(now);

    /// <summary>Each day's gift once; after the last one the cycle from the repeat day on.</summary>
    internal static int getRealRewardDay(int number)
    {
        var last = DailyGiftsTemplates.Instance.Templates.Length;
        var repeat = ConfigGameserver.Instance.DailyGiftRepeatStartDate;
        if (number <= last) return number;
        return repeat > last ? 1 : repeat + (number - last - 1) % (last + 1 - repeat);
    }

    private static void reward(Player player)
    {
        var day = getRealRewardDay(player.account.DailyRewardNumber);
        if (Array.Find(DailyGiftsTemplates.Instance.Templates, t => t.day_number == day) is not { } gift)
        {
            Log.Warning($"{player}, dailyRewardNumber: {player.account.DailyRewardNumber}, dailyRewardTemplate: null");
            return;
        }
        if (gift.reward?.CanReward(player) != true) return;
        Log.Temp(player.ToString());
        gift.reward.Reward(player);
    }
}
