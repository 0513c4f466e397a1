/*
 * Turns names in table rows into the content paths that they stand for, without testing whether
 * anything lies there. Of goes through the places table first and fills each pattern with the
 * values found, then adds the paths whose folder depends on the row: styling icons, bank goods and
 * news. Each result keeps its row and field, so that a caller can report a missing path where the
 * name was written. The sequence is lazy, and the tables are read while it is enumerated.
 */
using System.Text.Json.Nodes;

namespace Haulvane.Content;

/// <summary>Where the game looks for what a row of a table names.</summary>
internal static class PathsInTables
{
    private const string TruckFolder = "Prefabs/Truck/TruckPrefabs/", TrailerFolder = "Prefabs/Trailer/";
    /// <summary>
    /// The finest list adds two steps that only the wheels use: five qualities with a front and a
    /// rear make ten paths for one disk_prefab. Elsewhere three qualities are joined to the name.
    /// </summary>
    private static readonly string[] qualities = ["Low", "Medium", "High"], finest = [.. qualities, "Very_High", "Ultra"];

    /// <summary>"{}" stands for the value of the field, or of one below it that has this name.</summary>
    private static readonly (string Table, string Field, string[] Paths)[] places =
    [
        ("trucks", "truck_icon", ["UI/TrucksIcons/{}"]),
        ("trucks", "brand_logo", ["UI/TrucksLogo/{}"]),
        ("trucks", "truck_prefab", [TruckFolder + "{}/{}", .. qualities.Select(q => TruckFolder + "{}/{}_Exterior_" + q)]),
        ("trucks", "cabin_prefab", [.. qualities.Select(q => TruckFolder + "{}/{}_Salon_" + q)]),
        ("trailers", "trailer_icon", ["UI/TrailerIcons/{}"]),
        ("trailers", "trailer_prefab", [TrailerFolder + "{}/{}", .. qualities.Select(q => TrailerFolder + "{}/{}_Exterior_" + q)]),
        ("trailer_skins", "trailer_skin", ["Textures/Companies_Logo/{}"]),
        ("traffic_models", "cargo_model", ["Prefabs/Autobot/{}"]),
        ("trucks_details_types", "icon_file_name", ["UI/ImprovementIcons/{}"]),
        ("items_templates", "shop_icon", ["UI/InventoryIcons/{}"]),
        ("resource_restore_waypoints_goods", "icon", ["UI/RecoveryPoints/Goods/{}"]),
        ("licenses", "icon", ["UI/License/{}"]),
        ("patches", "title", ["2D/UI/Map/Patch_Flags/{}", "Scenes/{}Occlusion", "Prefabs/Horizon/{}", "Prefabs/Map/Patch_MiniMap/{}", "Prefabs/Map/Patch_3D_Map/{}", "{}", "NavigationGrid{}Occlusion", "GpsGrid{}Occlusion"]),
        ("npcs", "icon_npc_small", ["UI/NPC/Quest/{}", "UI/NPC/Map/{}", "UI/NPC/Walkie_talkie/{}"]),
        ("npcs_states", "icon", ["UI/NPC/Dialogs/{}"]),
        ("map_markers", "icon", ["UI/MarkerIcons/{}"]),
        ("road_signs", "icon", ["Textures/RoadSigns/{}"]),
        ("daily_gifts", "icon", ["{}"]),
        ("news", "art", ["UI/News/TitleArt/{}"]),
        ("styling_shop_categories", "icon", ["UI/Styling/Categories/{}"]),
        ("styling_items_sets", "icon", ["UI/Styling/Sets/{}"]),
        ("styling_items_templates", "disk_prefab", [.. finest.SelectMany(q => new[] { $"Prefabs/Styling/Wheels/{q}/{{}}_Front_{q}", $"Prefabs/Styling/Wheels/{q}/{{}}_Rear_{q}" })]),
        ("styling_items_templates", "bullbar_prefab", ["Prefabs/Styling/Bullbars/{}"]),
        ("styling_items_templates", "roof_name", ["Prefabs/Styling/Roof/{}"]),
        ("styling_items_templates", "vinil_name", ["Prefabs/Styling/Vinyl/{}"]),
        ("styling_items_templates", "skin_name", ["Prefabs/Styling/Skin/{}"]),
    ];

    /// <summary>
    /// The index is the row's shop_category, so the order must follow those ids: category 2 with
    /// icon "A" gives UI/Styling/Bullbars/A. Categories past the end give an empty path. Category 4
    /// yields one only for the icon "None", since its other rows have no separate picture.
    /// </summary>
    private static readonly string[] stylingIcons = ["", "Weels", "Bullbars", "LightBars", "Vinyl", "Skins"];

    public static IEnumerable<(CheckedRow Row, string Field, string Path)> Of(CheckedTables tables)
    {
        // One value gives one result per pattern. A truck_prefab "T" gives four:
        // Prefabs/Truck/TruckPrefabs/T/T and the same folder with T_Exterior_Low,
        // T_Exterior_Medium and T_Exterior_High. Everything also reaches names in nested records
        // and lists, and IsName drops those that stand for nothing.
        foreach (var (table, field, paths) in places)
            foreach (var row in tables.Rows(table))
                foreach (var (_, value) in row.Everything().Where(found => found.Field == field && IsName(field, found.Value)))
                    foreach (var path in paths) yield return (row, field, path.Replace("{}", value.ToString()));
        // These three sources bypass the places table and IsName, so an empty path is their only
        // sign for "no picture" and has to be dropped here.
        foreach (var found in tables.Rows("styling_items_templates").Select(Styling).Concat(tables.Rows("bank").SelectMany(Shop)).Concat(tables.Rows("news").SelectMany(News)))
            if (found.Path.Length > 0) yield return found;
    }

    /// <summary>"null" means none. The row for "no trailer" has a picture, but nothing to pull.</summary>
    private static bool IsName(string field, JsonNode value) => value is JsonValue && value.ToString() is var name && name is not ("" or "null") && (field, name) != ("trailer_prefab", "None");

    /// <summary>A vinyl shows its own picture, a colour one that takes it.</summary>
    private static (CheckedRow, string, string Path) Styling(CheckedRow row) =>
        (row, "icon", row.Whole("shop_category") is var category && category < stylingIcons.Length && (category != 4 || row.Text("icon") == "None") ? $"UI/Styling/{stylingIcons[category]}/{row.Text("icon")}" : "");

    private static IEnumerable<(CheckedRow, string, string Path)> Shop(CheckedRow row)
    {
        // The folder hangs on the id of the bank row, not on the good. In row 4 each good needs
        // its icon in both banner folders and so yields two paths; elsewhere it yields one.
        string[] folders = row.Whole("id") switch { 4 => ["UI/Offers/Banners/", "UI/Offers/BannersOpen/"], 11 => ["UI/InventoryIcons/"], _ => ["UI/Bank/ProductIcon/"] };
        return from good in row.List("bank_items") from folder in folders select (row, "icon", folder + good!["icon"]);
    }

    private static IEnumerable<(CheckedRow, string, string Path)> News(CheckedRow row)
    {
        yield return (row, "icon", "UI/News/Icon/" + row.Text("icon"));
        // Both levels are optional: a news row without links, or with links but no
        // news_links_item, falls back to the empty list and adds nothing.
        foreach (var link in row.Fields["links"]?["news_links_item"]?.AsArray() ?? []) yield return (row, "links", "UI/News/Links/" + link!["icon"]);
    }
}
