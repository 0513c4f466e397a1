/*
 * Compares the settings tables with fixed lists of keys in both directions, so that a missing key
 * and an unknown one are both reported. Check reads each table through Read into pairs of key and
 * value, tests them against Needed, and then follows the ids named in Defaults into the tables
 * they point to. Starts and Weather come last and look at the starting rows and at what each world
 * needs in other tables. A problem is reported and the check goes on.
 */
namespace Haulvane.Content;

/// <summary>A setting that is missing or misspelt reads as 0 and stops the game silently, so each one must be there.</summary>
internal static class SettingRules
{
    /// <summary>
    /// The lists are closed: a setting that is added to or removed from a table must be changed
    /// here as well, or it is reported. Keys are compared in exact case and only within their own
    /// table, so warningCriticalEmptyValue is needed in fuel, energy and durability separately.
    /// </summary>
    private static readonly Dictionary<string, string[]> Needed = new()
    {
        ["config_client_common"] =
        [
            "game.start.timeout", "mission.finish_type.use_global", "mission.finish_type.value", "mission.trigger_type_start.value",
            "mission.trigger_type_end.value", "is.quest.start_end.dialogs.enabled", "is.navigation.arrow.enabled",
            "resolution.resize.high", "resolution.resize.medium", "resolution.resize.low", "quality.default",
        ],
        ["config_gameserver"] =
        [
            "default.patch.id", "default.license.id", "default.truck.id", "default.trailers.id", "default.soft.value",
            "default.inventory.items", "player.default.experience", "player.name.max.length", "daily.gift.repeat.start.day",
            "truck.maintenance.enabled", "social.level", "social.reward",
        ],
        ["config_truck_physics"] =
        [
            "truck.steering.minangle", "truck.steering.smoothing.b", "truck.steering.smoothing.c", "truck.steering.smoothing.forward",
            "truck.steering.smoothing.reverse", "controll.arrow.smoothing", "controll.steering.return.speed",
            "controll.steering.rotation.speed", "controll.acceleration.sensitivity", "trailer.default.mass",
        ],
        ["config_fuel"] =
        [
            "playerFuelUpperCap", "warningDangerousEmptyValue", "warningCriticalEmptyValue", "fuelTrailerConsumeCoeff",
            "fuelNoTrailerConsumeCoeff", "fuelRestoreEnabled", "fuelConsumeRate", "fuelRestorePerTick", "fuelRestoreTickIntervalSeconds",
        ],
        ["config_energy"] =
        [
            "upperCap", "warningDangerousEmptyValue", "warningCriticalEmptyValue", "lowSpeedConsumeRate", "highSpeedConsumeRate",
            "lowSpeedUpperCapValue", "consumeSpeedUnitPerSeconds",
        ],
        ["config_durability"] =
        [
            "damageRateSmallObject", "damageRateMediumObject", "damageRateBigObject", "smallHitUpperCap", "mediumHitUpperCap",
            "bigHitUpperCap", "minimalDamageValue", "damageCooldown", "warningDangerousEmptyValue", "warningCriticalEmptyValue",
        ],
        ["config_evacuator"] = ["truck.evacuation.max.speed", "truck.evacuation.max.collsion.count"],
    };

    /// <summary>These may be 0: off, the first of a list of ways, or a new driver's experience.</summary>
    private static readonly string[] MayBeZero = ["player.default.experience", "mission.finish_type.value", "mission.trigger_type_start.value", "mission.trigger_type_end.value"];

    /// <summary>
    /// The value of each key holds ids of rows in the table beside it. A key listed here must stand
    /// in Needed too, because the test of the ids passes over a missing key in silence.
    /// </summary>
    private static readonly (string Key, string File)[] Defaults =
    [
        ("default.patch.id", "patches"), ("default.license.id", "licenses"), ("default.truck.id", "trucks"), ("default.trailers.id", "trailers"),
    ];

    public static void Check(CheckedTables tables)
    {
        foreach (var (file, keys) in Needed)
        {
            var settings = Read(tables, file);
            // The value is judged as text: blank or "0", with spaces around it ignored, counts as
            // unset. The keys in MayBeZero are excused from both.
            foreach (var key in keys)
                if (!settings.TryGetValue(key, out var value)) tables.Report(file, $"\"{key}\" is missing");
                else if (value.Trim() is "" or "0" && !MayBeZero.Contains(key)) tables.Report(file, $"\"{key}\" is \"{value}\"");
            foreach (var key in settings.Keys.Except(keys)) tables.Report(file, $"nothing reads \"{key}\"");
        }

        var server = Read(tables, "config_gameserver");
        // A value may list several ids, and each one must exist: "3,7" needs both rows, and "3,,7"
        // fails because the empty piece is no number.
        foreach (var (key, file) in Defaults)
            if (server.TryGetValue(key, out var value) && !value.Split(',').All(id => int.TryParse(id, out var number) && tables.Has(file, number)))
                tables.Report("config_gameserver", $"\"{key}\": there is no {value} in {file}");

        Starts(tables);
        Weather(tables);
    }

    private static Dictionary<string, string> Read(CheckedTables tables, string file)
    {
        var settings = new Dictionary<string, string>();
        // Some tables write "Key" and "Value", others "key" and "value", and the presence of "Key"
        // decides for each row. When a key comes twice, the later row replaces the earlier, so
        // Check sees the last value.
        foreach (var row in tables.Rows(file))
            settings[row.Text(row.Fields.ContainsKey("Key") ? "Key" : "key")] = row.Text(row.Fields.ContainsKey("Key") ? "Value" : "value");
        return settings;
    }

    private static void Starts(CheckedTables tables)
    {
        // There must be exactly two rows, both with SavePoint; a third row fails as well. The
        // report goes to the table, since a wrong count belongs to no single row.
        if (!tables.Rows("config_game_start").Select(row => row.Text("spawn_id")).SequenceEqual(["SavePoint", "SavePoint"]))
            tables.Report("config_game_start", "the truck stands where it was left, after a long absence too");
    }

    private static void Weather(CheckedTables tables)
    {
        foreach (var world in tables.Rows("patches"))
        {
            // Only the first row of a world is looked at. Its three entries must also come in this
            // order: Overcast, Clear, Rainy is reported although nothing is missing.
            var climate = tables.Rows("config_environment").FirstOrDefault(row => row.Whole("patch_id") == world.Whole("id"));
            if (climate == null) world.Report("id", "the world has no row in config_environment");
            else if (!climate.List("patch_weather_config").Select(entry => entry!["weather_type"]!.ToString()).SequenceEqual(["Clear", "Overcast", "Rainy"]))
                climate.Report("patch_weather_config", "needs one entry each for clear, overcast and rainy");
            // This table is joined by title and not by id, so renaming a world means changing both
            // rows.
            if (!tables.Rows("config_maps").Any(row => row.Text("title") == world.Text("title")))
                world.Report("title", "the world has no row in config_maps");
        }
    }
}
