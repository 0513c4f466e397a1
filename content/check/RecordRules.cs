/*
 * Tries to read each row as the record type that the game declares for its table, and reports the
 * row when that fails. Check finds the type in records by the name in row.File and leaves the
 * comparing to the serializer, which works under the options in strict. The object that comes out
 * is dropped, as only the exception matters here.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using Haulvane.Game.Data;
using Haulvane.Game.Traffic;

namespace Haulvane.Content;

/// <summary>Each row is what the game takes it for: a member that it does not know is a slip of the pen, and so is a text where a number belongs.</summary>
internal static class RecordRules
{
    /// <summary>
    /// IncludeFields belongs together with Disallow: without it, a value that a record keeps in a
    /// public field would count as unknown and be refused. Letter case is ignored, so "Key" and
    /// "key" fit the same member. A number may stand in quotes, so "12" passes where "twelve"
    /// fails, and an enum may be given by its name.
    /// </summary>
    private static readonly JsonSerializerOptions strict = new()
    {
        IncludeFields = true, PropertyNameCaseInsensitive = true, UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        NumberHandling = JsonNumberHandling.AllowReadingFromString, Converters = { new JsonStringEnumConverter() },
    };

    /// <summary>
    /// Maps the name of a table, in exact case, to the type of its rows. A new table needs an entry
    /// here, or all its rows are reported as unread. Tables of plain settings share a type,
    /// KeyValue or JsonKeyValue, so this check sees only the form of their rows and not which keys
    /// they hold.
    /// </summary>
    private static readonly Dictionary<string, Type> records = new()
    {
        ["bank"] = typeof(BankObject), ["cargos"] = typeof(CargoTemplate), ["config_game_start"] = typeof(ConfigGameStartTemplate), ["customs_waypoints"] = typeof(CustomsPointTemplate),
        ["items_templates"] = typeof(ItemTemplate), ["licenses"] = typeof(LicenseTemplate), ["npcs"] = typeof(NPCTemplate), ["patches"] = typeof(PatchTemplate),
        ["player_levels"] = typeof(PlayerLevelTemplate), ["quests"] = typeof(QuestTemplate), ["quest_types"] = typeof(QuestTypeTemplate), ["resource_restore_waypoint"] = typeof(RecoveryPointTemplate),
        ["garage_waypoints"] = typeof(GaragePointTemplate), ["licenses_waypoints"] = typeof(LicensePointTemplate), ["resources_windows"] = typeof(ResourceWindowTemplate), ["scenes"] = typeof(SceneTemplate),
        ["styling_shop_categories"] = typeof(StylingCategory), ["styling_items_templates"] = typeof(StylingTemplate), ["trailer_skins"] = typeof(TrailerSkinTemplate), ["trailers"] = typeof(TrailerTemplate),
        ["trucks_details_types"] = typeof(TruckDetailType), ["trucks_improvements"] = typeof(TruckImprovementTemplate), ["trucks_levels"] = typeof(TruckLevelTemplate), ["trucks"] = typeof(TruckTemplate),
        ["waypoints"] = typeof(QuestPointTemplate), ["resource_restore_waypoints_goods"] = typeof(RecoveryPointsGoodTemplate), ["trucks_stats_types"] = typeof(StatTemplate),
        ["waypoints_teleport_config"] = typeof(ConfigWorldPointTeleport), ["config_environment"] = typeof(ConfigEnvironmentTemplate), ["zones"] = typeof(ZoneTemplate), ["config_maps"] = typeof(ConfigMap),
        ["daily_gifts"] = typeof(DailyGiftsTemplate), ["daily_online_bonus"] = typeof(DailyOnlineRewardTemplate), ["distances_between_zones"] = typeof(DistancesBetweenZonesTemplate), ["map_markers"] = typeof(MapMarker),
        ["multi_resource_restore_waypoints"] = typeof(MultiResourceRestoreTemplate), ["news"] = typeof(NewsTemplate), ["npcs_states"] = typeof(NPCSState), ["road_pointers"] = typeof(RoadPointerTemplate),
        ["road_signs"] = typeof(RoadSignTemplate), ["styling_items_sets"] = typeof(StylingItemsSetTemplate), ["traffic_characters"] = typeof(TrafficCharacter), ["traffic_lights"] = typeof(LightTypeData),
        ["traffic_locations"] = typeof(SpawnLocData), ["traffic_models"] = typeof(TrafficCarModel), ["trucks_wheelbases"] = typeof(WheelBaseTemplate), ["dlcs"] = typeof(DLCTemplate),
        ["config_client_common"] = typeof(KeyValue), ["config_evacuator"] = typeof(KeyValue), ["config_gameserver"] = typeof(KeyValue), ["config_truck_physics"] = typeof(KeyValue),
        ["config_fuel"] = typeof(JsonKeyValue), ["config_energy"] = typeof(JsonKeyValue), ["config_durability"] = typeof(JsonKeyValue),
    };

    /// <summary>
    /// Only a JsonException becomes a report. Any other exception, such as one for a type that the
    /// serializer cannot handle, goes up to the caller and ends the check.
    /// </summary>
    public static void Check(CheckedTables tables)
    {
        // The reader stops at its first error, so a row gets at most one report per run and may
        // show another once that is mended. The path loses its leading "$.", so "$.stats[0].stat"
        // is reported as "stats[0].stat"; a bare "$" points at no member and becomes "row".
        foreach (var row in tables.AllRows())
            if (!records.TryGetValue(row.File, out var record)) row.Report("id", "nothing reads the rows of this file");
            else
                try { row.Fields.Deserialize(record, strict); }
                catch (JsonException e) { row.Report(e.Path is { Length: > 2 } path ? path[2..] : "row", e.Message); }
    }
}
