/*
 * Tests the built ground of one world against everything that has to rest on it. Check first
 * compares the cells with each other, then probes downwards under the nodes of the traffic and GPS
 * graphs, and at last under the start and the points that the tables place in this world. Problems
 * of cells and nodes go through the report delegate, while those of table points go to their own
 * row through Stand.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Traffic;

namespace Haulvane.Content;

/// <summary>Under every point of the roads lies a road, under every truck that the tables put somewhere solid ground, and the cells fit together.</summary>
internal static class GroundRules
{
    private const float WheelReach = 0.3f, HighestDrop = 3, FirstCell = 250;

    private static readonly string[] points = ["waypoints", "customs_waypoints", "garage_waypoints", "licenses_waypoints", "resource_restore_waypoint", "multi_resource_restore_waypoints"];

    public static void Check(CheckedTables tables, CheckedRow world, BuiltGround ground, GameData traffic, GameData gps, Action<string> report)
    {
        Cells(ground, world, report);
        // The probe starts 1 m above the node, so a road slightly higher than the node is still
        // found and then reported by its height. A node at 10.5 over road at 10.0 passes, since
        // 0.5 lies between 0.05 and 0.7.
        foreach (var node in traffic.Nodes.Concat(gps.Nodes))
            if (ground.Below(new(node.Position.X, node.Position.Y + 1, node.Position.Z)) is not { } found) report($"{world.Text("title")}: a hole under the road at {node.Position}");
            else if (found.Layer != GameLayers.Road || node.Position.Y - found.Height is < 0.05f or > 0.7f)
                report($"{world.Text("title")}: the road's point at {node.Position} stands over \"{Layers.NameOf(found.Layer)}\" {node.Position.Y - found.Height:0.00} m below");

        Stand(world, "start_x", world.Vector("start_"), ground);
        foreach (var row in points.SelectMany(tables.Rows).Where(row => row.Whole("patch_id") == world.Whole("id")))
        {
            Stand(row, "x", row.Vector(), ground);
            // Missing fields read as 0, so a zero vector means that the row places no truck or
            // trailer, and there is nothing to probe.
            if (row.Vector("truck_") != default) Stand(row, "truck_x", row.Vector("truck_"), ground);
            if (row.Vector("trailer_") != default) Stand(row, "trailer_x", row.Vector("trailer_"), ground);
        }
    }

    private static void Stand(CheckedRow row, string field, Vector3 place, BuiltGround ground)
    {
        // Starting 3 m above the place also finds ground that buries the point. Ground is a bit
        // mask while Layer is a number, hence the shift before the two are compared.
        if (ground.Below(place + Vector3.UnitY * HighestDrop) is not { } found) row.Report(field, "there is no ground");
        else if ((1 << found.Layer & GameLayers.Ground) == 0) row.Report(field, $"stands on \"{Layers.NameOf(found.Layer)}\"");
        else if (MathF.Abs(found.Height - place.Y) > WheelReach) row.Report(field, $"lies {place.Y - found.Height:0.0} m above the ground");
    }

    private static void Cells(BuiltGround ground, CheckedRow world, Action<string> report)
    {
        // Cells are looked up by the exact X and Z of their corner, and two cells on one corner
        // would make ToDictionary throw.
        var fields = ground.Fields.ToDictionary(field => (field.Corner.X, field.Corner.Z), field => field.Ground);
        foreach (var (corner, here) in fields)
        {
            var (quads, length) = (here.Quads, here.Quads * here.Step);
            if (new Vector2(corner.X, corner.Z).Length() < FirstCell) report($"{world.Text("title")}: the cell at {corner} lies where the garage stands");
            // Looking only towards +X and +Z visits each shared edge once. At the rim of the world
            // the lookup gives null, which Differ takes as a match.
            for (var i = 0; i <= quads; i++)
                if (Differ(here, (quads, i), fields.GetValueOrDefault((corner.X + length, corner.Z)), (0, i)) || Differ(here, (i, quads), fields.GetValueOrDefault((corner.X, corner.Z + length)), (i, 0)))
                {
                    report($"{world.Text("title")}: the cell at {corner} does not meet its neighbour");
                    break;
                }
        }
    }

    /// <summary>
    /// Heights lie row by row with Quads + 1 samples each: with 4 quads, X 2 and Z 1 is index 7.
    /// Both sides use the same edge index, so neighbours need equally many quads.
    /// </summary>
    private static bool Differ(GroundCollider a, (int X, int Z) at, GroundCollider? b, (int X, int Z) there) =>
        b != null && MathF.Abs(a.Heights[at.Z * (a.Quads + 1) + at.X] + a.Transform.Position.Y - b.Heights[there.Z * (b.Quads + 1) + there.X] - b.Transform.Position.Y) > 0.01f;
}
