using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

/// <summary>Shapes that vehicles are made of. All are flat-sided here; <see cref="Finish"/> makes round what shall look round.</summary>
internal static class Solids
{
    public static readonly Matrix4x4 Mirror = Matrix4x4.CreateScale(-1, 1, 1);

    /// <summary>The same on the left (-1) and on the right (1) side, modelled for the right.</summary>
    public static void BothSides(this MeshBuilder b, Action<int> make)
    {
        make(1);
        using (b.At(Mirror)) make(-1);
    }

    /// <summary>
    /// A plate on a surface, with sloping edges. <paramref name="place"/> puts a point of the outline's plane, and a height above it, into space;
    /// where the surface bends, cuts let the plate bend with it.
    /// </summary>
    public static void Plate(this MeshBuilder b, Vector2[] outline, float height, float bevel, Rgba color, Func<Vector2, float, Vector3> place, float[]? upright = null, float[]? level = null)
    {
        outline = Outline.Ordered(outline);
        if (b.WithoutBevels) bevel = 0;
        // A thin plate without bevel has edges that nobody sees.
        var flat = height <= 0 || b.WithoutBevels && height < 0.04f;
        var inner = bevel > 0 ? Outline.Inset(outline, bevel) : outline;
        var middle = inner.Aggregate(Vector2.Zero, (s, p) => s + p) / inner.Length;
        const float step = 0.01f;
        var origin = place(middle, height);
        var turned = Vector3.Dot(Vector3.Cross(place(middle + new Vector2(step, 0), height) - origin, place(middle + new Vector2(0, step), height) - origin), place(middle, height + step) - origin) < 0;

        void Face(Vector3 p, Vector3 q, Vector3 r) { if (turned) b.Triangle(p, r, q, color); else b.Triangle(p, q, r, color); }

        foreach (var piece in Outline.Cut(inner, upright ?? [], level ?? []))
            foreach (var (i, j, k) in Outline.Triangles(piece)) Face(place(piece[i], height), place(piece[j], height), place(piece[k], height));
        if (flat) return;
        for (var i = 0; i < outline.Length; i++)
        {
            var next = (i + 1) % outline.Length;
            var stops = Stops((outline[i], outline[next]), (inner[i], inner[next]), upright ?? [], level ?? []);
            for (var s = 1; s < stops.Count; s++)
            {
                Vector3 low1 = place(Vector2.Lerp(outline[i], outline[next], stops[s - 1].Outer), 0), low2 = place(Vector2.Lerp(outline[i], outline[next], stops[s].Outer), 0);
                Vector3 high1 = place(Vector2.Lerp(inner[i], inner[next], stops[s - 1].Inner), height), high2 = place(Vector2.Lerp(inner[i], inner[next], stops[s].Inner), height);
                Face(low1, low2, high2);
                Face(low1, high2, high1);
            }
        }
    }

    /// <summary>A side view (z, y) drawn out from x0 to x1, with cut edges at both ends.</summary>
    public static void Drawn(this MeshBuilder b, Vector2[] outline, float x0, float x1, float bevel, Rgba color)
    {
        var middle = (x0 + x1) / 2;
        b.Drawn(outline, MathF.Abs(x1 - x0) / 2, bevel, color, p => p with { X = p.X + middle });
    }

    /// <summary>The same about x = 0, and then bent: wide in the middle, narrow at the roof, and so on. Bends show at the cuts.</summary>
    public static void Drawn(this MeshBuilder b, Vector2[] outline, float half, float bevel, Rgba color, Func<Vector3, Vector3> bend, float[]? cuts = null)
    {
        if (b.WithoutBevels) bevel = 0;
        var collar = Outline.Divided(Outline.Ordered(outline), cuts ?? []);
        for (var i = 0; i < collar.Length; i++)
        {
            Vector2 p = collar[i], q = collar[(i + 1) % collar.Length];
            Vector3 At(Vector2 c, float x) => bend(new(x, c.Y, c.X));
            b.Quad(At(p, bevel - half), At(q, bevel - half), At(q, half - bevel), At(p, half - bevel), color, new(0, p.X - q.X, q.Y - p.Y));
        }
        foreach (var side in new[] { -1, 1 })
            b.Plate(outline, bevel, bevel, color, (p, h) => bend(new((half - bevel + h) * side, p.Y, p.X)), cuts);
    }

    /// <summary>Round about an axis, by stations along it: how far, and how thick. Open where the first or last radius is above 0 unless closed.</summary>
    public static void Turned(this MeshBuilder b, Vector3 origin, Vector3 axis, (float At, float Radius)[] stations, int sides, Rgba color, bool closed = true, float from = 0, float sweep = 360)
    {
        axis = Vector3.Normalize(axis);
        // Angles begin straight ahead for things that turn about x, as wheels do.
        var u = MathF.Abs(axis.Z) > 0.9f ? Vector3.UnitX : Num.Normalize(Vector3.UnitZ - axis * axis.Z);
        var v = MathF.Abs(axis.X) > 0.9f ? Vector3.UnitY : Vector3.Cross(axis, u);
        Vector3 Around(int i)
        {
            var a = float.DegreesToRadians(from + sweep * i / sides);
            return u * MathF.Cos(a) + v * MathF.Sin(a);
        }
        for (var i = 0; i < sides; i++)
        {
            Vector3 d1 = Around(i), d2 = Around(i + 1), middle = d1 + d2;
            for (var s = 1; s < stations.Length; s++)
            {
                var (at1, r1) = stations[s - 1];
                var (at2, r2) = stations[s];
                // The side away from the axis; on flat rings the side that the stations run round.
                var outwards = Vector3.Normalize(middle) * (at2 - at1) + axis * (r1 - r2);
                Vector3 a1 = origin + axis * at1, a2 = origin + axis * at2;
                if (r1 > 0) b.Triangle(a1 + d1 * r1, a1 + d2 * r1, a2 + d2 * r2, color, outwards);
                if (r2 > 0) b.Triangle(a1 + d1 * r1, a2 + d2 * r2, a2 + d1 * r2, color, outwards);
            }
            if (!closed || i == 0 || i == sides - 1) continue;
            foreach (var (station, side) in new[] { (stations[0], -1), (stations[^1], 1) })
                if (station.Radius > 0)
                    b.Triangle(origin + axis * station.At + Around(0) * station.Radius, origin + axis * station.At + d1 * station.Radius, origin + axis * station.At + d2 * station.Radius, color, axis * side * (stations[^1].At - stations[0].At));
        }
    }

    /// <summary>A bent pipe through points.</summary>
    public static void Pipe(this MeshBuilder b, float radius, int sides, Rgba color, params Vector3[] points)
    {
        var u = Vector3.Zero;
        var rings = points.Select((p, i) =>
        {
            var (from, to) = (i > 0 ? Vector3.Normalize(p - points[i - 1]) : default, i + 1 < points.Length ? Vector3.Normalize(points[i + 1] - p) : default);
            var along = Num.Normalize(from + to);
            // Each ring is turned like the one before, else the pipe is wrung between them.
            if (i == 0) u = MathF.Abs(along.X) > 0.9f ? Vector3.UnitY : Vector3.UnitX;
            u = Num.Normalize(u - along * Vector3.Dot(u, along));
            var v = Vector3.Cross(along, u);
            // In a bend the cut is longer than the pipe is thick.
            var (bend, longer) = (Num.Normalize(to - from), i == 0 || i + 1 == points.Length ? 0 : 1 / MathF.Max(0.5f, Vector3.Dot(along, to)) - 1);
            return Enumerable.Range(0, sides).Select(k =>
            {
                var spoke = radius * (u * MathF.Cos(k * MathF.Tau / sides) + v * MathF.Sin(k * MathF.Tau / sides));
                return p + spoke + bend * (Vector3.Dot(spoke, bend) * longer);
            }).ToArray();
        }).ToArray();
        for (var i = 1; i < rings.Length; i++)
            for (var k = 0; k < sides; k++)
            {
                var next = (k + 1) % sides;
                var outwards = rings[i][k] + rings[i][next] - 2 * points[i];
                b.Quad(rings[i - 1][k], rings[i - 1][next], rings[i][next], rings[i][k], color, outwards);
            }
        for (var k = 1; k < sides - 1; k++)
        {
            b.Triangle(rings[0][0], rings[0][k], rings[0][k + 1], color, points[0] - points[1]);
            b.Triangle(rings[^1][0], rings[^1][k], rings[^1][k + 1], color, points[^1] - points[^2]);
        }
    }

    /// <summary>Shares of the way at which an edge and its bevelled one cross the same cut, so that no gap opens where the surface bends.</summary>
    private static List<(float Outer, float Inner)> Stops((Vector2 From, Vector2 To) outer, (Vector2 From, Vector2 To) inner, float[] upright, float[] level)
    {
        List<(float Outer, float Inner)> stops = [(0, 0), (1, 1)];
        void Add(float o0, float o1, float i0, float i1, float at)
        {
            float o = (at - o0) / (o1 - o0), i = (at - i0) / (i1 - i0);
            if (o is > 0.0001f and < 0.9999f || i is > 0.0001f and < 0.9999f) stops.Add((Math.Clamp(o, 0, 1), Math.Clamp(i, 0, 1)));
        }
        foreach (var a in upright) Add(outer.From.X, outer.To.X, inner.From.X, inner.To.X, a);
        foreach (var b in level) Add(outer.From.Y, outer.To.Y, inner.From.Y, inner.To.Y, b);
        stops.Sort((a, b) => (a.Outer + a.Inner).CompareTo(b.Outer + b.Inner));
        return stops;
    }
}
