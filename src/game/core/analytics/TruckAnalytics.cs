using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Protocol;

namespace Haulvane.Game.Core;

/// <summary>
/// What players do, as named events. Those from before the login wait for it, so that all carry the player's id and level.
/// The occasions that need more than a name stand in the other half of the class.
/// </summary>
public sealed partial class TruckAnalytics : Component
{
    private const string Sessions = "SessionNumber";
    private readonly List<LogEventData> _cacheEvents = [];

    public static TruckAnalytics Instance => Persistent<TruckAnalytics>.Get;

    /// <summary>Off for staff.</summary>
    public bool IsActive { get; set; }

    public bool SessionStarted { get; private set; }

    /// <summary>Set by the shop before it asks the server; read when the answer comes.</summary>
    public CurrentPurchase _CurrentPurchase { get; set; }

    /// <summary>Why the soft balance will change next.</summary>
    public SoftGainedReason _SoftGainedReason { get; set; } = SoftGainedReason.none;

    /// <inheritdoc cref="_SoftGainedReason"/>
    public SoftSpentReason _SoftSpentReason { get; set; } = SoftSpentReason.none;

    public LobbyTeleportFrom _LobbyTeleportFrom { get; set; } = LobbyTeleportFrom.Inventory;

    /// <summary>The player is in the game; <see cref="AppStart"/> follows.</summary>
    public void StartSession() => SessionStarted |= IsActive;

    public void LogEvent(string eventName, params EventParam[] eventParams)
    {
        if (!IsActive) return;
        if (!SessionStarted) { _cacheEvents.Add(new(eventName, eventParams)); return; }
        var id = Profile.ID.Value.ToString(CultureInfo.InvariantCulture);
        var values = new Dictionary<string, string> { ["player_id"] = id, ["player_lvl"] = Profile.Level.Value.ToString(CultureInfo.InvariantCulture) };
        foreach (var (name, value) in eventParams) values.Add(name, value);
        AnalyticsRecorder.Record(eventName, values);
        AnalyticsSdkService.SetUserId(id);
        AnalyticsSdkService.LogEvent(eventName, values);
    }

    /// <summary>A session begins with each login and each return to the window; what has waited follows its event.</summary>
    public void AppStart()
    {
        var market = BuildSettings.Get.GetMarket();
        EventParam connection = ("connection_type", Platform.HasNetwork ? "wifi" : "gprs");
        EventParam[] version = [("buildVersion", market.BuildVersion), ("version", market.Version)];
        var session = Preferences.GetInt(Sessions) + 1;
        if (session == 1) LogEvent("APP_FIRST_SESSION_STARTED", [connection, .. version]);
        else LogEvent("APP_SESSION_STARTED", [connection, ("active_truck", PlayerTrucksList.ActiveTruckId), ("session", session), ("soft_sum", Balance.Soft.Value), .. version]);
        Preferences.SetInt(Sessions, session);
        SendCachedEvents();
    }

    public void AppEnd() => LogEvent(Preferences.GetInt(Sessions, 1) == 1 ? "APP_FIRST_SESSION_ENDED" : "APP_SESSION_ENDED");

    protected override void OnWake()
    {
        IsActive = true;
        AnalyticsSdkService.Initialize();
        Events.instance.AddListener<MissionDialogClosed>(MissionDialogClosedListener);
    }

    protected override void OnDestroy() => Events.instance.RemoveListener<MissionDialogClosed>(MissionDialogClosedListener);

    protected override void OnFocus(bool focused)
    {
        if (!SessionStarted) return;
        if (focused) AppStart(); else AppEnd();
    }

    private void SendCachedEvents()
    {
        if (!SessionStarted) return;
        var waiting = _cacheEvents.ToArray();
        _cacheEvents.Clear();
        foreach (var (name, values) in waiting) LogEvent(name, values);
    }

    private void MissionDialogClosedListener(MissionDialogClosed e)
    {
        if (e.QuestState.QuestInfo.QuestStatus != QuestStatusEnum.Completed) return;
        if (QuestRewardPolicy.BaseRewards(e.QuestState.Template).Any(r => r.reward?.item_soft != null)) _SoftGainedReason = SoftGainedReason.from_mission;
    }

    private readonly record struct LogEventData(string EventName, EventParam[] AddParams);
}
