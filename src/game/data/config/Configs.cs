/*
 * Gives typed access to the key/value tables that tune the client, the emulated server, towing,
 * truck physics, push messages and the tutorial. Callers go through a class's static Instance, and
 * each property then looks up its row by key and parses the text again on that read. A number or
 * flag that is absent or unreadable comes back as 0 or false, so a caller can't tell it from a
 * real 0 or false; DefaultTrailersId throws instead. Only the start items are parsed ahead, once,
 * while ConfigGameserver is being constructed. The tutorial table has rows of another type and so
 * brings its own getters.
 */
using System.Globalization;
using Haulvane.Game.Core;

namespace Haulvane.Game.Data;

/// <summary>
/// The numbers are what the config table stores, so renumbering changes the meaning of existing
/// data. An absent key reads as 0 and so selects ON_MARKER.
/// </summary>
public enum MissionFinishType { ON_MARKER = 0, ON_BUTTON = 1 }

/// <summary>
/// Stored by number like MissionFinishType; start and end of a mission each have their own key, and
/// an absent one gives ZONE.
/// </summary>
public enum MissionTriggerType { ZONE = 0, MARKER = 1 }

/// <summary>Tuning of the client.</summary>
public sealed class ConfigClientCommon() : ConfigHolder("config_client_common")
{
    private static readonly Table<ConfigClientCommon> table = new(() => new());
    public static ConfigClientCommon Instance => table.Get();

    public float TruckConsumeIntegrityPerKm => GetFloat("truck.consume.integrity.per.km");
    /// <summary>
    /// Only the words true and false are understood, in any letter case; a table value of "1" reads
    /// as false.
    /// </summary>
    public bool TutorialEnabled => GetBool("tutorial.enabled");

    /// <summary>Seconds of absence that count as long.</summary>
    public float GameStartTimeOut => GetFloat("game.start.timeout");
    public bool UseMissionPopUpLocker => GetBool("mission.popup_lock.use");

    /// <summary>Whether <see cref="MissionFinishType"/> decides for all quests, not each quest for itself.</summary>
    public bool MissionFinishTypeUseGlobal => GetBool("mission.finish_type.use_global");
    /// <summary>
    /// The cast checks nothing: a table value of 7 yields an enum value that matches no member, so
    /// a switch over it needs a default branch.
    /// </summary>
    public MissionFinishType MissionFinishType => (MissionFinishType)GetInt("mission.finish_type.value");
    public MissionTriggerType MissionStartTriggerType => (MissionTriggerType)GetInt("mission.trigger_type_start.value");
    public MissionTriggerType MissionEndTriggerType => (MissionTriggerType)GetInt("mission.trigger_type_end.value");
    public bool IsQuestStartEndDialogsEnabled => GetBool("is.quest.start_end.dialogs.enabled");
    public bool NavigationArrowEnabled => GetBool("is.navigation.arrow.enabled");
    public float ResolutionResizeHigh => GetFloat("resolution.resize.high");
    public float ResolutionResizeMedium => GetFloat("resolution.resize.medium");
    public float ResolutionResizeLow => GetFloat("resolution.resize.low");
    public SettingsData.Qualities QualityDefault => EnumConvert.FromString(GetString("quality.default"), SettingsData.Qualities.Low);
}

/// <summary>Tuning of the emulated server.</summary>
public sealed class ConfigGameserver : ConfigHolder
{
    private static readonly Table<ConfigGameserver> table = new(() => new());
    /// <summary>
    /// Filled only by ParseItems during construction. getDefaultInventoryItems hands out this same
    /// dictionary, typed as read-only, not a copy.
    /// </summary>
    private readonly Dictionary<int, int> startItems = [];

    /// <summary>
    /// Field initializers and the base constructor both run before this body, so startItems exists
    /// and the base part is set up by the time ParseItems calls GetString.
    /// </summary>
    public ConfigGameserver() : base("config_gameserver") => ParseItems();

    public static ConfigGameserver Instance => table.Get();

    /// <summary>Item id to count.</summary>
    public IReadOnlyDictionary<int, int> getDefaultInventoryItems() => startItems;

    public int DailyGiftRepeatStartDate => GetInt("daily.gift.repeat.start.day");
    public int DefaultPatchId => GetInt("default.patch.id");
    /// <summary>
    /// "3,5" gives [3, 5], in a new array on each read. Unlike the int properties around it, it has
    /// no fallback, so the key must be present and hold integers only.
    /// </summary>
    public int[] DefaultTrailersId => GetIntArray("default.trailers.id");
    public int DefaultTruckId => GetInt("default.truck.id");
    public int DefaultLicenseId => GetInt("default.license.id");
    public int DefaultSoft => GetInt("default.soft.value");

    /// <summary>A new name must be shorter, in 16-bit units.</summary>
    public int PlayerNameMaxLength => GetInt("player.name.max.length");
    public int PlayerDefaultExperience => GetInt("player.default.experience");
    public int SocialLevel => GetInt("social.level");
    public int SocialReward => GetInt("social.reward");
    public bool IsTruckMaintenanceEnabled => GetBool("truck.maintenance.enabled");

    /// <summary>
    /// Reads pairs of id and count: "5=2, 7=1" becomes 5 to 2 and 7 to 1. The first bad pair ends
    /// the loop but not the construction: the error is logged, the pairs before it stay and those
    /// after it are lost. Bad means no number, a number too big for an int, a missing "=" or an id
    /// that came before, since Add refuses duplicates: "5=2,5=1,7=1" leaves only 5 to 2.
    /// </summary>
    private void ParseItems()
    {
        var text = GetString("default.inventory.items");
        // An absent key means no start items. Without this return, splitting "" would give one
        // empty part, whose parse fails and logs an error.
        if (text.Length == 0) return;
        try
        {
            foreach (var part in text.Split(','))
            {
                var pair = part.Trim().Split('=');
                startItems.Add(int.Parse(pair[0], CultureInfo.InvariantCulture), int.Parse(pair[1], CultureInfo.InvariantCulture));
            }
        }
        catch (Exception e) when (e is FormatException or OverflowException or IndexOutOfRangeException or ArgumentException)
        {
            Log.Error("Error while parsing player default inventory items! E: {0}", e.Message);
        }
    }
}

public sealed class ConfigEvacuator() : ConfigHolder("config_evacuator")
{
    private static readonly Table<ConfigEvacuator> table = new(() => new());
    public static ConfigEvacuator Instance => table.Get();

    /// <summary>Collisions below this speed count towards the offer of a tow.</summary>
    public float MaxSpeed => GetFloat("truck.evacuation.max.speed");
    public float MaxCount => GetFloat("truck.evacuation.max.collsion.count");
}

/// <summary>Steering and trailer of every truck.</summary>
public sealed class PhysicsConfig() : ConfigHolder("config_truck_physics")
{
    private static readonly Table<PhysicsConfig> table = new(() => new());
    public static PhysicsConfig Instance => table.Get();

    public float TruckSteeringSmoothingA => GetFloat("truck.steering.smoothing.a");
    public float TruckSteeringSmoothingB => GetFloat("truck.steering.smoothing.b");
    public float TruckSteeringSmoothingC => GetFloat("truck.steering.smoothing.c");
    public float TruckSteeringMinAngle => GetFloat("truck.steering.minangle");
    public float TruckSteeringSmoothingForward => GetFloat("truck.steering.smoothing.forward");
    public float TruckSteeringSmoothingReverse => GetFloat("truck.steering.smoothing.reverse");
    public float ControllArrowSmoothing => GetFloat("controll.arrow.smoothing");
    public float ControllSteeringReturnSpeed => GetFloat("controll.steering.return.speed");
    public float ControllSteeringRotationSpeed => GetFloat("controll.steering.rotation.speed");
    public float ControllAccelerationSensitivity => GetFloat("controll.acceleration.sensitivity");
    public float TrailerDefaultMass => GetFloat("trailer.default.mass");
}

/// <summary>How often the player is asked whether messages may come.</summary>
public sealed class ConfigPushNotification() : ConfigHolder("config_push_notifications")
{
    private static readonly Table<ConfigPushNotification> table = new(() => new());
    public static ConfigPushNotification Instance => table.Get();
    public float PermissionWindowIntervalMinutes => GetFloat("permission_window_interval_minutes");
}

/// <summary>
/// Keys are compared by exact letter case and the first matching row wins. GetFloatValue takes only
/// a point as decimal sign: "1.5" reads as 1.5 but "1,5" as 0, whereas ConfigHolder.GetFloat would
/// read both as 1.5.
/// </summary>
public sealed class ConfigTutorialTemplates() : TemplateHolder<JsonKeyValue>("config_tutorial")
{
    private static readonly Table<ConfigTutorialTemplates> table = new(() => new());
    public static ConfigTutorialTemplates Instance => table.Get();

    /// <summary>An unknown key reads as "".</summary>
    public string GetValue(string key) => Array.Find(Templates, t => t.Key == key)?.Value ?? "";

    /// <summary>What is no number reads as 0.</summary>
    public float GetFloatValue(string key) => float.TryParse(GetValue(key), NumberStyles.Float, CultureInfo.InvariantCulture, out var v) ? v : 0;
}
