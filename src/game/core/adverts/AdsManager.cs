using Haulvane.Engine;

namespace Haulvane.Game.Core;

public enum AdsLevel { FULL = 0, DISABLED_ADS = 1, FREE_REWARDED = 2 }

public static class AdsPlacement
{
    public const string INTERSTITIONAL = "Interstitional", REWARD = "Reward", REWARDED_INTERSTITIAL = "R.Interstitional";
}

/// <summary>Offers that are paid by watching an advert. There is no advert network: each one counts as watched at once.</summary>
public sealed class AdsManager
{
    private const string Level = "AdsManager_AdsLevel";
    private static AdsManager? _instance;
    private bool _isInit;

    static AdsManager() => Services.OnReset(static () => _instance = null);

    public static AdsManager Instance => _instance ??= new();

    /// <summary>How many adverts the player sees.</summary>
    public AdsLevel AdsLevel
    {
        get => (AdsLevel)Preferences.GetInt(Level);
        set
        {
            Preferences.SetInt(Level, (int)value);
            Preferences.Save();
        }
    }

    /// <summary>Each run begins with free rewards.</summary>
    public void Init()
    {
        if (_isInit) return;
        _isInit = true;
        AdsLevel = AdsLevel.FREE_REWARDED;
    }

    public void ShowInterstitial(string placementID) { }

    /// <summary>The result never comes inside the call.</summary>
    public void ShowRewardedVideo(string placementID, Action<bool>? result)
    {
        if (result != null) MainThread.Call(() => result(true));
    }

    /// <summary>How often an offer was taken today, by the local calendar.</summary>
    public static int GetWatchCount(string key)
    {
        ResetWatchCount(key);
        return Preferences.GetInt(GetWatchCountKey(key));
    }

    public static void AddWatchCount(string key)
    {
        Preferences.SetInt(GetWatchCountKey(key), Preferences.GetInt(GetWatchCountKey(key)) + 1);
        Preferences.Save();
    }

    public static void ResetWatchCount(string key)
    {
        var today = MyUtils.getTimeMiliSec(DeviceClock.LocalDay(DeviceClock.UtcNow).ToDateTime(default));
        if (!IsNewDay(key, today)) return;
        StoredValues.SetLong(GetWatchTimeKey(key), today);
        StoredValues.SetLong(GetEarlierDayKey(key), 0);
        Preferences.SetInt(GetWatchCountKey(key), 0);
        Preferences.Save();
    }

    /// <summary>
    /// A counted day in the future comes from a clock that was once ahead: then the day after this one is new. Not this one, since it may be now
    /// that the clock is wrong, and right again in an hour.
    /// </summary>
    private static bool IsNewDay(string key, long today)
    {
        var counted = StoredValues.GetLong(GetWatchTimeKey(key));
        if (today >= counted) return today > counted;
        var earlier = StoredValues.GetLong(GetEarlierDayKey(key));
        if (earlier == 0 || today < earlier) StoredValues.SetLong(GetEarlierDayKey(key), earlier = today);
        return today > earlier;
    }

    private static string GetWatchCountKey(string key) => "Ads_Watch_Count_" + key;
    private static string GetWatchTimeKey(string key) => "Ads_Watch_Time_" + key;
    private static string GetEarlierDayKey(string key) => "Ads_Watch_Earlier_" + key;
}
