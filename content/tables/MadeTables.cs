/*
 * Gathers the generated tables under the names of their files. Make loads the plans of the worlds
 * and the quests once, reads the raw tables it needs through the given function, and shares them
 * between the table builders, so ids and places agree across tables.
 */
using System.Text.Json.Nodes;

namespace Haulvane.Content;

/// <summary>The tables that follow from a plan or a rule, by the name of their file. All others stand beside this one as they are.</summary>
internal static class MadeTables
{
    public static IReadOnlyDictionary<string, IEnumerable<object>> Make(string contentFolder, Func<string, JsonArray> read)
    {
        var worlds = WorldPlan.LoadAll(contentFolder);
        var quests = QuestPlan.Load(contentFolder);
        var points = new PointTables(worlds, quests, read("trailer_skins"));
        var trucks = read("trucks");
        // The rows from PointTables are queries that run only when they are enumerated, and again
        // at each further enumeration. A gap in the plans, such as a town without a yard,
        // therefore throws while the rows are read and not in here.
        return new Dictionary<string, IEnumerable<object>>
        {
            ["patches"] = points.Worlds(),
            ["zones"] = points.Zones(),
            ["distances_between_zones"] = points.Distances(),
            ["map_markers"] = points.MapMarkers(),
            ["waypoints"] = points.Yards(),
            ["garage_waypoints"] = points.Garages(),
            ["licenses_waypoints"] = points.LicenceOffices(),
            ["resource_restore_waypoint"] = points.Stations(),
            ["multi_resource_restore_waypoints"] = points.RescuePoints(),
            ["customs_waypoints"] = points.Customs(),
            ["road_pointers"] = worlds.SelectMany(RoadBoard.AllOf).Select(board => board.Row),
            ["traffic_locations"] = TrafficTable.Areas(worlds),
            ["quests"] = new QuestTable(quests, worlds).Rows(),
            ["trucks_improvements"] = UpgradeTable.Rows(trucks),
            ["styling_items_templates"] = StylingTable.Rows(trucks),
            ["styling_items_sets"] = StylingTable.SetRows(trucks),
        };
    }
}
