using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.Truck;
using R3;

namespace Haulvane.Game.Core;

/// <summary>How long the player was away decides where the truck starts, and whether the game starts over.</summary>
public sealed class GameStartSettings : Component
{
    public const string LAST_ONLINE_KEY = "lastOnlineTime";

    public static GameStartSettings Instance => Persistent<GameStartSettings>.Get;

    public ConfigGameStartTemplate CurrentConfigGameStart { get; private set; } = null!;

    /// <summary>Seconds since the window lost its focus or the process ended; 0 when never.</summary>
    public static float GetTimeDelta() => StoredValues.GetLong(LAST_ONLINE_KEY) is var then && then <= 0 ? 0 : (ServerTime.GetTime() - then) / 1000f;

    public static void SaveLastOnlineTime()
    {
        StoredValues.SetLong(LAST_ONLINE_KEY, ServerTime.GetTime());
        Preferences.Save();
    }

    public static ConfigGameStartTemplate GetCurrentGameStartConfig(float deltaTime, float timeOut) =>
        ConfigGameStartTemplates.Instance.Templates[deltaTime > timeOut ? 1 : 0];

    /// <summary>Whether the absence before this start was a long one.</summary>
    public bool WasAwayLong { get; private set; }

    public void UpdateCurrentConfigGameStart()
    {
        // A long session must not count as absence: the later of both times is when the player left.
        var left = Math.Max(ServerTime.ServerUnixLastOnlineTime, StoredValues.GetLong(LAST_ONLINE_KEY));
        var absence = left <= 0 ? 0 : (ServerTime.GetTime() - left) / 1000f;
        Choose(absence);
    }

    /// <summary>Asking for the instance has started the watch.</summary>
    public void Initialize() { }

    protected override void OnWake()
    {
        UpdateCurrentConfigGameStart();
        // A window that gets its first focus only now was not left.
        SaveLastOnlineTime();
        // After a crash the absence begins here.
        Observable.Interval(TimeSpan.FromMinutes(1), Clocks.Unscaled).Subscribe(static _ =>
        {
            if (!Screen.IsFocused) return;
            StoredValues.SetLong(LAST_ONLINE_KEY, ServerTime.GetTime());
            Task.Run(Preferences.Save);
        }).AddTo(this);
    }

    protected override void OnFocus(bool focused)
    {
        if (!focused) { SaveLastOnlineTime(); return; }
        if (GetTimeDelta() <= ConfigClientCommon.Instance.GameStartTimeOut) return;
        Choose(float.MaxValue);
        PlayerResourceData.IsRefilled = false;
        WorldInfo.ForgetPose();
        SaveLastOnlineTime();
        ConnectionManager.Instance.LoadStartScreen("FOCUS_TIMEOUT");
    }

    protected override void OnQuit() => SaveLastOnlineTime();

    private void Choose(float absence)
    {
        var timeOut = ConfigClientCommon.Instance.GameStartTimeOut;
        WasAwayLong = absence > timeOut;
        CurrentConfigGameStart = GetCurrentGameStartConfig(absence, timeOut);
    }
}
