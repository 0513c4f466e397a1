/*
 * Holds names alone: one constant for the texts and one fixed list for the tables. Nothing here
 * opens, checks or writes a file, so a name and the file it stands for must be kept in step by
 * hand.
 */
namespace Haulvane.Content;

/// <summary>The files of a data deploy, in the order in which the game reads them.</summary>
public static class DeployFiles
{
    /// <summary>
    /// Stands apart from Tables, so a loop over that list does not reach it.
    /// </summary>
    public const string Texts = "LocalizationData";

    /// <summary>
    /// The position carries meaning, so the list is not to be sorted: "trucks_details_types" comes
    /// before "trucks". Each name stands here once.
    /// </summary>
    public static readonly IReadOnlyList<string> Tables =
    [
        "bank", "cargos", "config_game_start", "customs_waypoints", "items_templates", "licenses", "npcs", "patches",
        "player_levels", "quests", "quest_types", "resource_restore_waypoint", "garage_waypoints", "licenses_waypoints",
        "resources_windows", "scenes", "styling_shop_categories", "styling_items_templates", "trailer_skins", "trailers",
        "trucks_details_types", "trucks_improvements", "trucks_levels", "trucks", "waypoints",
        "resource_restore_waypoints_goods", "trucks_stats_types", "waypoints_teleport_config", "config_environment", "zones",
        "config_client_common", "config_evacuator", "config_gameserver", "config_truck_physics",
        "config_fuel", "config_energy", "config_durability",
        "config_push_notifications", "config_tutorial", "news_types", "start_points", "dlcs",
        "config_maps", "daily_gifts", "daily_online_bonus", "distances_between_zones", "map_markers",
        "multi_resource_restore_waypoints", "news", "npcs_states", "road_pointers", "road_signs", "styling_items_sets",
        "traffic_characters", "traffic_lights", "traffic_locations", "traffic_models", "trucks_wheelbases",
        "localization_custom",
    ];
}
