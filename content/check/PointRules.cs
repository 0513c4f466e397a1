/*
 * Checks the places that a truck can drive to, and the links between worlds and zones that depend
 * on them. Check first goes through yards and stops together, then compares each yard with its
 * zone and with the stops of its world. After that Worlds, Customs and Distances test whole
 * tables, independently of each other. Ids that lead nowhere are passed over here, because IdRules
 * reports them.
 */
using System.Numerics;

namespace Haulvane.Content;

/// <summary>Points lie in their world and zone, apart from each other, and every world has what a stranded driver needs.</summary>
internal static class PointRules
{
    /// <summary>
    /// Both are metres in the world and exclusive limits: a stop exactly 15 away from a yard
    /// passes.
    /// </summary>
    private const float Apart = 15, AroundGarageModel = 250;

    private static readonly string[] Stops =
    [
        "customs_waypoints", "garage_waypoints", "licenses_waypoints", "resource_restore_waypoint", "multi_resource_restore_waypoints",
    ];

    public static void Check(CheckedTables tables)
    {
        var stops = Stops.SelectMany(tables.Rows).ToList();
        var yards = tables.Rows("waypoints").ToList();
        foreach (var point in stops.Concat(yards))
        {
            // Height is dropped first, so a point high above the middle of the world does not
            // count as far away.
            if (Flat(point.Vector()).Length() < AroundGarageModel) point.Report("x", "lies where the garage model stands");
            // A missing field reads as 0 too, so a written 0 could not be told from a forgotten
            // direction. Writing 360 for north keeps the two apart.
            if (point.Number("Ry") == 0 && point.Number("truck_direction") == 0) point.Report("Ry", "north is written 360");
        }
        foreach (var yard in yards)
        {
            if (tables.Find("zones", yard.Whole("zone_id")) is { } zone) InZone(yard, zone);
            // Only yards are compared with stops; two yards or two stops may lie close together
            // without a finding.
            foreach (var stop in stops.Where(stop => stop.Whole("patch_id") == yard.Whole("patch_id")))
                if (Vector3.Distance(yard.Vector(), stop.Vector()) < Apart)
                    yard.Report("x", $"lies too close to row {stop.Key} of {stop.File}");
        }

        Worlds(tables);
        Customs(tables);
        Distances(tables);
    }

    private static void InZone(CheckedRow yard, CheckedRow zone)
    {
        // A zone may consist of several boxes, and lying in one is enough. Each box is wrapped in
        // a CheckedRow with a list of its own merely to read its numbers.
        if (zone.Whole("patch_id") != yard.Whole("patch_id")) yard.Report("zone_id", "the zone lies in another world");
        else if (!zone.List("zone_coords").Any(box => Holds(new CheckedRow(zone.File, box!.AsObject(), []), yard.Vector())))
            yard.Report("x", $"lies outside of its zone {zone.Key}");
    }

    private static bool Holds(CheckedRow box, Vector3 point)
    {
        // Turning the offset back by the box's rotation brings the point into the box's own axes,
        // where the sides can be compared one by one.
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, -box.Number("rotation") * (MathF.PI / 180));
        // The box is given by its centre and full sides, so the offset is doubled instead of
        // halving each side. With a length of 40, an offset of 20 gives 40 and is inside, while 21
        // gives 42 and is outside. Here width is measured along Y and heigth along Z.
        var inside = Vector3.Abs(Vector3.Transform(point - box.Vector(), turn)) * 2;
        return inside.X <= box.Number("length") && inside.Y <= box.Number("width") && inside.Z <= box.Number("heigth");
    }

    private static void Worlds(CheckedTables tables)
    {
        foreach (var world in tables.Rows("patches"))
        {
            // Without a condition any row of this world is enough; with one, the row must belong
            // to the world and meet it.
            bool Has(string file, Func<CheckedRow, bool>? which = null) =>
                tables.Rows(file).Any(row => row.Whole("patch_id") == world.Whole("id") && (which == null || which(row)));

            if (!Has("multi_resource_restore_waypoints")) world.Report("id", "a truck without supplies is stuck for good here: no truck stop");
            if (!Has("garage_waypoints")) world.Report("id", "the world has no garage");
            foreach (var resource in new[] { 1, 2, 3 })
                if (!Has("resource_restore_waypoint", row => row.Whole("resource_id") == resource))
                    world.Report("id", $"nobody sells resource {resource} here");
        }
        var signs = new HashSet<int>();
        foreach (var garage in tables.Rows("garage_waypoints"))
            if (!signs.Add(garage.Whole("signID"))) garage.Report("signID", "belongs to another garage too");
    }

    private static void Customs(CheckedTables tables)
    {
        // The link must be mutual and cross worlds: if post 3 names post 8, post 8 must name 3 and
        // have another patch_id.
        foreach (var post in tables.Rows("customs_waypoints"))
            if (tables.Find("customs_waypoints", post.Whole("linked_custom_id")) is { } other
                && (other.Whole("linked_custom_id") != post.Whole("id") || other.Whole("patch_id") == post.Whole("patch_id")))
                post.Report("linked_custom_id", "the way back does not lead here from another world");
    }

    private static void Distances(CheckedTables tables)
    {
        // Distances have a direction, so zones 1 and 2 need a row for 1 to 2 and another for 2 to
        // 1. A row with distance 0 counts as missing.
        var known = tables.Rows("distances_between_zones")
            .Where(row => row.Number("distance") > 0)
            .Select(row => (row.Whole("from_zone"), row.Whole("to_zone")))
            .ToHashSet();
        foreach (var from in tables.Rows("zones"))
            foreach (var to in tables.Rows("zones"))
                if (from.Key != to.Key && from.Whole("patch_id") == to.Whole("patch_id") && !known.Contains((from.Whole("id"), to.Whole("id"))))
                    tables.Report("distances_between_zones", $"no distance from {from.Key} to {to.Key}");
    }

    private static Vector2 Flat(Vector3 point) => new(point.X, point.Z);
}
