/*
 * Compares the garages of one world with the sign boards found in it, in both directions. Each
 * garage of that world must own exactly one board and have a camera that is near it and turned
 * towards it. A board that no garage row claims is reported on the world's row instead.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Quests;

namespace Haulvane.Content;

/// <summary>Each garage has its board in the world, and whoever looks at it before buying sees it.</summary>
internal static class GarageRules
{
    private const float Farthest = 60, Aside = 25;

    public static void Check(CheckedTables tables, CheckedRow world, IReadOnlyCollection<GarageSign> signs)
    {
        foreach (var garage in tables.Rows("garage_waypoints").Where(row => row.Whole("patch_id") == world.Whole("id")))
            if (signs.Where(sign => sign.ID == garage.Whole("signID")).ToList() is not [var sign]) garage.Report("signID", "has no board of its own in the world");
            else
            {
                // The camera has to see a point given in the board's own axes, not the board's
                // origin, so the target moves and turns with the board.
                var way = sign.Transform.ToWorldPoint(new(18, 4, 0)) - garage.Vector("camera_");
                var look = Vector3.Transform(Vector3.UnitZ, Turn.FromEuler(garage.Vector("camera_direction_")));
                // The cosine shrinks as the angle grows: cos 25° is about 0.906, so a dot product
                // of 0.8, about 37° off, is reported.
                if (way.Length() > Farthest || Vector3.Dot(Vector3.Normalize(way), look) < MathF.Cos(Aside * MathF.PI / 180)) garage.Report("camera_x", "does not look at the garage");
            }
        foreach (var sign in signs)
            if (!tables.Rows("garage_waypoints").Any(row => row.Whole("signID") == sign.ID && row.Whole("patch_id") == world.Whole("id"))) world.Report("id", $"the garage board {sign.ID} belongs to no garage");
    }
}
