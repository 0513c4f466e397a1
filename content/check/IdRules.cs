/*
 * Checks the references between the tables by the names of fields. Check first tests the ids of
 * each file, then walks the values of all rows and looks up those whose field stands in Named, and
 * finishes with the rows that code needs, the range of generated paints and the car models.
 * Lookups go through CheckedTables, which keeps the first row of each number, so a repeated id has
 * to be found by Unique.
 */
using System.Text.Json.Nodes;

namespace Haulvane.Content;

/// <summary>Ids are whole, above 0 and given once; whatever a row names by id exists, and so do the rows that code relies on.</summary>
internal static class IdRules
{
    /// <summary>Fields that hold the id of a row in another table, wherever they stand.</summary>
    private static readonly Dictionary<string, string> Named = new()
    {
        ["truck_id"] = "trucks",
        ["trailer_id"] = "trailers",
        ["cargo_id"] = "cargos",
        ["quest_cargo"] = "cargos",
        ["trailer_skin_id"] = "trailer_skins",
        ["quest_trailer_skin"] = "trailer_skins",
        ["waypoint_id"] = "waypoints",
        ["license_id"] = "licenses",
        ["garage_id"] = "garage_waypoints",
        ["prequests"] = "quests",
        ["patch_id"] = "patches",
        ["patches"] = "patches",
        ["zone_id"] = "zones",
        ["from_zone"] = "zones",
        ["to_zone"] = "zones",
        ["linked_custom_id"] = "customs_waypoints",
        ["npc_id"] = "npcs",
        ["start_npc_id"] = "npcs",
        ["npc_state_id"] = "npcs_states",
        ["item_id"] = "items_templates",
        ["goods"] = "resource_restore_waypoints_goods",
        ["styling_id"] = "styling_items_templates",
        ["items"] = "styling_items_templates",
        ["shop_category"] = "styling_shop_categories",
        ["target_detail_id"] = "trucks_details_types",
        ["wheelbase"] = "trucks_wheelbases",
        ["stat"] = "trucks_stats_types",
        ["unique_stat"] = "trucks_stats_types",
        ["sign"] = "road_signs",
    };

    /// <summary>A random delivery has neither a cargo nor a paint of its own.</summary>
    private static readonly string[] MayBeNone = ["quest_cargo", "quest_trailer_skin"];

    /// <summary>
    /// Removing or renumbering one of these rows is reported even when no other row refers to it.
    /// </summary>
    private static readonly (string File, int[] Ids)[] NeededByCode =
    [
        ("trucks", [1, 10]),
        ("trailers", [6]),
        ("items_templates", [1, 2, 3]),
        ("resource_restore_waypoints_goods", [13, 14, 15]),
        ("waypoints_teleport_config", [1, 2, 3, 4, 5, 6, 7]),
        ("styling_shop_categories", [1, 2, 3, 4, 5, 6]),
        ("road_signs", [1]),
    ];

    /// <summary>
    /// The limit itself is already taken: 19,999,999 is the last id that a styling row may use.
    /// </summary>
    private const int FirstGeneratedPaint = 20_000_000;

    public static void Check(CheckedTables tables)
    {
        foreach (var file in DeployFiles.Tables) Unique(tables, file);
        // Everything yields a list and then its entries under the same name. For "prequests": [3,
        // 7] the array is passed over because it is no JsonValue, and 3 and 7 are each looked up
        // in quests.
        foreach (var row in tables.AllRows())
            foreach (var (field, value) in row.Everything())
                if (Named.TryGetValue(field, out var target) && value is JsonValue id) Exists(tables, row, field, target, id);

        foreach (var (file, ids) in NeededByCode)
            foreach (var id in ids)
                if (!tables.Has(file, id)) tables.Report(file, $"row {id} is missing, and the game relies on it");
        foreach (var item in tables.Rows("styling_items_templates"))
            if (item.Whole("id") >= FirstGeneratedPaint) item.Report("id", $"ids from {FirstGeneratedPaint} on belong to the generated paints");
        Models(tables);
    }

    private static void Unique(CheckedTables tables, string file)
    {
        var seen = new HashSet<string>();
        foreach (var row in tables.Rows(file))
        {
            // Whole turns text, fractions and null into 0, so this one comparison catches "abc"
            // and 1.5 as well as -3. Tables without an id field are left out.
            if (row.Fields.ContainsKey("id") && row.Whole("id") <= 0) row.Report("id", "is no whole number above 0");
            // Key is the first field that CheckedRow finds in its list of keys, so a table without
            // ids is compared by its level or type, for example.
            if (file != "distances_between_zones" && !seen.Add(row.Key)) row.Report("id", "stands twice in the file");
        }
    }

    private static void Exists(CheckedTables tables, CheckedRow row, string field, string target, JsonValue value)
    {
        // The order matters: id must be read before it is compared, the permitted 0 must leave
        // before the lookup, and Find may only be dereferenced once Has has succeeded. A target
        // without is_enabled counts as switched on, because null is not equal to false.
        if (!value.TryGetValue<int>(out var id)) row.Report(field, $"\"{value}\" is no whole number");
        else if (id == 0 && MayBeNone.Contains(field)) return;
        else if (!tables.Has(target, id)) row.Report(field, $"there is no {id} in {target}");
        else if (tables.Find(target, id)!.Fields["is_enabled"]?.GetValue<bool>() == false) row.Report(field, $"{id} in {target} is switched off");
    }

    private static void Models(CheckedTables tables)
    {
        // Traffic areas name their cars by title, not by id, so Named can't cover them and the
        // titles are compared here.
        var models = tables.Rows("traffic_models").Select(row => row.Text("title")).ToHashSet();
        foreach (var area in tables.Rows("traffic_locations"))
            foreach (var (field, value) in area.Everything())
                if (field == "model_name" && !models.Contains(value.ToString())) area.Report(field, $"there is no car \"{value}\"");
    }
}
