/*
 * Lays roads as flat strips of triangles and fills discs, both into a MeshBuilder that the caller
 * passes in. Road asks Step how far it may go before the next pair of edge points.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Draws roads as flat bands, for maps.</summary>
internal static class RibbonMesher
{
    public static void Road(MeshBuilder b, RoadLine line, float halfWidth, Func<Vector3, Vector3> place, Rgba color)
    {
        int lastLeft = 0, lastRight = 0;
        // The last step is cut to the line's length, so the end gets its own pair before the
        // return below. A line of length zero leaves two points and no triangle.
        for (var along = 0f; ; along = MathF.Min(line.Length, along + Step(line, along)))
        {
            var spot = line.At(along);
            int left = b.Vertex(place(spot.Beside(-halfWidth)), Vector3.UnitY, color), right = b.Vertex(place(spot.Beside(halfWidth)), Vector3.UnitY, color);
            if (along > 0) { b.Triangle(lastLeft, left, right); b.Triangle(lastLeft, right, lastRight); }
            (lastLeft, lastRight) = (left, right);
            if (along >= line.Length) return;
        }
    }

    public static void Disc(MeshBuilder b, Vector3 middle, float radius, Rgba color)
    {
        // The rim has 17 points, the last on top of the first, which gives 16 triangles.
        const int sides = 16;
        int center = b.Vertex(middle, Vector3.UnitY, color), last = 0;
        for (var i = 0; i <= sides; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
            var at = b.Vertex(middle + new Vector3(sin * radius, 0, cos * radius), Vector3.UnitY, color);
            if (i > 0) b.Triangle(center, last, at);
            last = at;
        }
    }

    /// <summary>
    /// Sharper bends get shorter steps: a curvature of 0.05 gives 7, one of 0.01 would give 35 and
    /// is held at 30. The floor of 0.002 keeps a straight line from dividing by zero.
    /// </summary>
    private static float Step(RoadLine line, float along) => Math.Clamp(0.35f / MathF.Max(0.002f, MathF.Abs(line.Curvature(along))), 6, 30);
}
