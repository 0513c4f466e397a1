/*
 * Turns occasions in the game into named events with their values: loading, quests, money,
 * styling, settings and recovery points. Everything ends in LogEvent in the other half of the
 * class, which drops events while inactive and holds them until the session starts. Install
 * connects the truck's hooks; the other methods are called directly. A purchase and its cost
 * arrive separately: StylingBuy and RecoveryPointUsed leave a reason in _SoftSpentReason, and
 * SoftChange reads it when the new balance comes, so the reason has to be set first.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Game.Truck;

namespace Haulvane.Game.Core;

public sealed partial class TruckAnalytics
{
    private bool _isLoading;

    /// <summary>The truck tells of what runs out, and of how it is looked at.</summary>
    [AtStart(StartPhase.BeforeFirstScene)]
    public static void Install()
    {
        // Each handler looks up Instance when it is called and captures nothing, so installing the
        // hooks does not itself ask for the component.
        TruckHooks.ResourceEnded = static name => Instance.ResourceEnded(name);
        TruckHooks.InventoryOffered = static () => Instance.LogEvent("INVENTORY_LOSE_PAGE_VIEWED");
        TruckHooks.CameraSwitched = static mode => Instance.CameraSwitched((int)mode);
        TruckHooks.TruckSelected = static id => Instance.LogEvent("TRUCKSHOP_TRUCK_SELECTED", ("truck id", id));
    }

    public void LoadingStarted()
    {
        _isLoading = true;
        LogEvent("APP_LOADING_STARTED");
    }

    public void LoadingEnded()
    {
        // An end counts only after a start, so a repeated call records nothing.
        if (!_isLoading) return;
        _isLoading = false;
        LogEvent("APP_LOADING_COMPLETED");
    }

    /// <summary>
    /// Records the end of the quest, then one event for each bonus that applies. The video bonus is
    /// recorded only when it was received; time and cargo are recorded either way, but only if the
    /// quest has such a condition. With 300 seconds to expire, a progress value of 120 leaves 180
    /// and the bonus is received; a value of 300 leaves 0 and it is not. A missing timer value
    /// counts as 0.
    /// </summary>
    public void LogEventQuestEnded(QuestState questState, bool withAds)
    {
        var quest = questState.Template;
        void Bonus(string name, bool received) => LogEvent(received ? "QUEST_BONUS_RECEIVED" : "QUEST_BONUS_NOT_RECEIVED", ("quest_id", quest.id), ("bonus", name));

        LogEvent("QUEST_ENDED", ("quest_id", quest.id), ("round", QuestsData.CompleteQuestsCount));
        if (withAds) Bonus("RewardVideo", true);
        // OfType also drops null conditions, so the searches below can read the fields without a
        // check.
        var conditions = quest.quest_additional_rewards_conditions.Select(r => r.condition).OfType<QuestConditions>().ToList();
        if (conditions.Find(c => c.quest_condition_timer_expire != null)?.quest_condition_timer_expire is { } timer)
            Bonus("time", timer.seconds_to_expire - (questState.Progress.AdditionalRewardsTimerExpire?.Value ?? 0) > 0);
        if (conditions.Find(c => c.quest_condition_cargo_durability != null)?.quest_condition_cargo_durability is { } cargo)
            Bonus("cargodamage", cargo.durability - questState.Progress.CargoDamage > 0);
    }

    /// <summary>The server reports a new soft balance.</summary>
    public void SoftChange(int init, int final)
    {
        // The count is positive in both directions: 500 to 350 records 150 spent, 350 to 500
        // records 150 gained. An equal balance records nothing and keeps both reasons for the next
        // change.
        if (final < init)
        {
            LogEvent("CURRENCY_SOFT_RECEIVED", ("buy", _SoftSpentReason.ToString()), ("count", init - final));
            // A reason serves one change only. Without this, a later expense that nobody explained
            // would be booked under the last purchase.
            _SoftSpentReason = SoftSpentReason.unknown;
        }
        else if (final > init)
        {
            LogEvent("CURRENCY_SOFT_GAINED", ("from", _SoftGainedReason.ToString()), ("count", final - init));
            _SoftGainedReason = SoftGainedReason.none;
        }
    }

    public void StylingBuy(int stylingId)
    {
        // An unknown id, or a category without a row in StylingName, leaves the reason as it was
        // and records nothing.
        if (StylingTemplates.Instance.GetTemplate(stylingId) is not { } item || StylingName(item) is not { } kind) return;
        _SoftSpentReason = kind.Reason;
        StylingEvent(item, "BUY");
    }

    /// <summary>
    /// Looking at an item costs nothing, so the reason for spending stays untouched.
    /// </summary>
    public void StylingSelect(StylingTemplate template) => StylingEvent(template, "SELECTED");

    /// <param name="isStart">The window that asks before the first game.</param>
    public void SettingsControlSelected(bool isStart)
    {
        var controls = SettingsData.InputType.Value switch
        {
            MobileInputManager.InputType.ArrowsControl => "buttons",
            MobileInputManager.InputType.Accelerometer => "gyro",
            MobileInputManager.InputType.SteeringWheel => "wheel",
            _ => "free_wheel",
        };
        LogEvent(isStart ? "SETTINGS_START_SELECTED" : "SETTINGS_CONTROL_SELECTED",
            ("controls", controls), ("language", SettingsData.Language.Value == SettingsData.Languages.RU ? "rus" : ""), ("video", GetSettingsVideoParam()));
    }

    public void SettingsVideoAutoselected() => LogEvent("SETTINGS_VIDEO_AUTOSELECTED", ("video", GetSettingsVideoParam()));

    /// <summary>
    /// The numbers are those of the hook's enum, which Install casts to int: reordering that enum
    /// would change what is recorded. Any other mode gives an empty type.
    /// </summary>
    public void CameraSwitched(int camMode) =>
        LogEvent("GAME_CAMERA_CHANGED", ("type", camMode switch { 0 => "standart", 1 => "free", 2 => "salon", 3 => "parking", _ => "" }));

    public void SettingsSoundSelected()
    {
        LogEvent("SETTINGS_SOUND_SELECTED", ("volume", volumeType(SettingsData.SoundVolume.Value)));
        LogEvent("SETTINGS_MUSIC_SELECTED", ("volume", volumeType(SettingsData.MusicVolume.Value)));
    }

    /// <param name="resourceName">"GASOLINE", "ENERGY" or "CONSTRUCT".</param>
    public void ResourceEnded(string resourceName) => LogEvent($"RESOURCES_{resourceName}_ENDED", ("truck_id", PlayerTrucksList.ActiveTruckId));

    public void RecoveryPointMenu(int resourceID, int pointID) => LogEvent($"RESOURCES_{GetResourceName(resourceID)}_VIEWED", ("point_id", pointID));

    public void RecoveryPointUsed(int resourceID, int pointID, int itemID)
    {
        // Set before the event, for the SoftChange that follows; other resource ids keep the
        // reason already there.
        _SoftSpentReason = resourceID switch
        {
            1 => SoftSpentReason.buy_consume_gasoline,
            2 => SoftSpentReason.buy_consume_energy,
            3 => SoftSpentReason.buy_consume_construct,
            _ => _SoftSpentReason,
        };
        List<EventParam> values = [("point_id", pointID), ("merch_id", itemID)];
        // The key joins all three ids, as in "RecoveryPointUsed_1_12_3", so the first use is
        // counted for each item at each point. Changing its form would make known items count as
        // new again.
        var used = $"RecoveryPointUsed_{resourceID}_{pointID}_{itemID}";
        if (!Preferences.Has(used))
        {
            Preferences.SetInt(used, 1);
            // Present on the first use only; later events lack this value altogether.
            values.Add(("first_time", "first_time"));
        }
        LogEvent($"RESOURCES_{GetResourceName(resourceID)}_USED", [.. values]);
    }

    public void TeleportToLobby() => LogEvent(_LobbyTeleportFrom == LobbyTeleportFrom.Game ? "GAME_LOBBY_TELEPORT" : "INVENTORY_LOBBY_CONTROL_VIEWED");

    private void StylingEvent(StylingTemplate template, string actionName)
    {
        if (StylingName(template) is { } kind) LogEvent($"STYLING_{kind.Name}_{actionName}", ("truck_id", template.truck_id), ("item_id", template.id));
    }

    /// <summary>
    /// One table gives both the middle of the event name and the reason for spending, so the two
    /// can't drift apart. A new category needs a row here, or its events are left out. Category 1
    /// with "BUY" gives STYLING_WHEEL_BUY.
    /// </summary>
    private static (string Name, SoftSpentReason Reason)? StylingName(StylingTemplate template) => (int)template.shop_category switch
    {
        1 => ("WHEEL", SoftSpentReason.buy_wheels),
        2 => ("BULLBAR", SoftSpentReason.buy_bullbar),
        3 => ("ROOF", SoftSpentReason.buy_roof),
        4 => ("VINYL", SoftSpentReason.buy_vinyl),
        5 => ("SKIN", SoftSpentReason.buy_skin),
        6 => ("COLOR", SoftSpentReason.buy_color),
        _ => null,
    };

    private static string GetSettingsVideoParam() => SettingsData.Quality.Value switch
    {
        SettingsData.Qualities.Low => "low",
        SettingsData.Qualities.Medium => "medium",
        SettingsData.Qualities.High => "high",
        _ => "",
    };

    /// <summary>
    /// The first match from the top wins: 0.7 gives "volume100", 0.5 "volume070", 0.1 "volume030",
    /// and 0 "volume000".
    /// </summary>
    private static string volumeType(float volume) => volume switch { >= 0.7f => "volume100", >= 0.3f => "volume070", > 0 => "volume030", _ => "volume000" };

    /// <summary>
    /// These words differ from those ResourceEnded receives: id 1 is "GAS" here, while the truck's
    /// hook says "GASOLINE". Whoever compares the events has to match both.
    /// </summary>
    private static string GetResourceName(int resourceID) => resourceID switch { 1 => "GAS", 2 => "COFFEE", 3 => "STO", _ => "" };
}
