/*
 * Tests the nodes of a world's traffic against the rectangles that traffic_locations plans for it,
 * and reports the first node that lies outside all of them.
 */
using Haulvane.Game.Traffic;

namespace Haulvane.Content;

/// <summary>Wherever cars may appear, a table says which and how many.</summary>
internal static class TrafficRules
{
    public static void Check(CheckedTables tables, CheckedRow world, GameData traffic, Action<string> report)
    {
        var areas = tables.Rows("traffic_locations").Where(row => row.Text("patch") == world.Text("title")).SelectMany(row => row.List("traffic_location_rectangles"))
            .Select(area => new CheckedRow("traffic_locations", area!.AsObject(), [])).ToList();
        // Edges count as inside, and one rectangle is enough. Without rectangles the first node is
        // reported; without nodes nothing is.
        foreach (var node in traffic.Nodes)
            if (!areas.Any(area => area.Number("Xmin") <= node.Position.X && node.Position.X <= area.Number("Xmax") && area.Number("Zmin") <= node.Position.Z && node.Position.Z <= area.Number("Zmax")))
            {
                report($"{world.Text("title")}: no traffic is planned at {node.Position}");
                return;
            }
    }
}
