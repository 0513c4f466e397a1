/*
 * Makes and reshapes closed outlines and splits them into pieces or triangles. A shape is an array
 * of corners whose last joins the first, so loops wrap round by the remainder. Inset and Triangles
 * rely on corners that run against the clock, which Ordered ensures by the sign of Area. Cut
 * passes its pieces through Halves and Half line by line, while Triangles takes off one corner at
 * a time as BestEar picks it.
 */
using System.Numerics;

namespace Haulvane.Content.Vehicles;

/// <summary>Closed shapes in a plane, as corners in a row.</summary>
internal static class Outline
{
    public static Vector2[] Of(params (float A, float B)[] corners) => [.. corners.Select(c => new Vector2(c.A, c.B))];

    /// <summary>
    /// The corners run against the clock if a0 &lt; a1 and b0 &lt; b1; swapping one pair turns the
    /// direction round.
    /// </summary>
    public static Vector2[] Rectangle(float a0, float b0, float a1, float b1, float radius = 0, int steps = 3) =>
        Rounded(Of((a0, b0), (a1, b0), (a1, b1), (a0, b1)), radius, steps);

    /// <summary>Every corner becomes an arc that begins that far from it.</summary>
    public static Vector2[] Rounded(Vector2[] corners, float radius, int steps = 3)
    {
        // The caller gets its own array back here, not a copy.
        if (radius <= 0 || steps < 1) return corners;
        var result = new List<Vector2>();
        for (var i = 0; i < corners.Length; i++)
        {
            Vector2 before = corners[(i + corners.Length - 1) % corners.Length], c = corners[i], after = corners[(i + 1) % corners.Length];
            // Towards stops at the middle of a side, so neighbouring arcs can meet but not
            // overlap. On a 10 by 1 rectangle a radius of 2 begins 2 from the corner on long
            // sides, but 0.5 on short ones.
            Vector2 a = Towards(c, before, radius), b = Towards(c, after, radius);
            for (var s = 0; s <= steps; s++)
            {
                var t = s / (float)steps;
                // A quadratic Bézier curve with the corner as its control point, not a true
                // circle. For corner (0, 0), a = (1, 0) and b = (0, 1) its middle is (0.25, 0.25).
                // Each corner yields steps + 1 points.
                result.Add((1 - t) * (1 - t) * a + 2 * t * (1 - t) * c + t * t * b);
            }
        }
        return [.. result];
    }

    /// <summary>Points on a circle; 0° along the first axis, 90° along the second.</summary>
    public static IEnumerable<Vector2> Arc(Vector2 center, float radius, float from, float to, int steps) =>
        Enumerable.Range(0, steps + 1).Select(i => float.DegreesToRadians(from + (to - from) * i / steps)).Select(a => center + radius * new Vector2(MathF.Cos(a), MathF.Sin(a)));

    /// <summary>The same going round against the clock, whichever way it went before.</summary>
    public static Vector2[] Ordered(Vector2[] outline) => Area(outline) < 0 ? [.. outline.Reverse()] : outline;

    /// <summary>The same shape with further corners where its sides cross upright lines.</summary>
    public static Vector2[] Divided(Vector2[] outline, IEnumerable<float> upright)
    {
        var result = new List<Vector2>();
        for (var i = 0; i < outline.Length; i++)
        {
            Vector2 p = outline[i], q = outline[(i + 1) % outline.Length];
            result.Add(p);
            // An upright side divides by zero, and the range test drops the infinity or NaN. The
            // test also skips lines that meet a corner, which would double it. Sorting by t keeps
            // the new corners in the side's direction: from 4 to 0, a cut at 3 comes before one at
            // 1.
            result.AddRange(upright.Select(a => (a - p.X) / (q.X - p.X)).Where(t => t is > 0.0001f and < 0.9999f).Order().Select(t => Vector2.Lerp(p, q, t)));
        }
        return [.. result];
    }

    /// <summary>Every side moved inwards; below 0 outwards. The corners keep their order.</summary>
    public static Vector2[] Inset(Vector2[] outline, float distance)
    {
        var result = new Vector2[outline.Length];
        for (var i = 0; i < outline.Length; i++)
        {
            var p = outline[i];
            Vector2 along1 = Direction(outline[(i + outline.Length - 1) % outline.Length], p), along2 = Direction(p, outline[(i + 1) % outline.Length]);
            // A quarter turn to the left points inwards only if the corners run against the clock;
            // otherwise the shape would grow.
            Vector2 in1 = new(-along1.Y, along1.X), in2 = new(-along2.Y, along2.X);
            // Dividing by 1 + dot moves both sides by the full distance: at a right angle the
            // corner travels 1.41 times as far. The floor of 0.35 keeps very sharp corners from
            // shooting far out.
            result[i] = p + (in1 + in2) * (distance / MathF.Max(0.35f, 1 + Vector2.Dot(in1, in2)));
        }
        return result;
    }

    /// <summary>Triangles between the corners of a shape without crossings, going round against the clock.</summary>
    public static List<(int A, int B, int C)> Triangles(IReadOnlyList<Vector2> outline)
    {
        // Holds the indices of corners not yet cut off, so the triangles refer to the outline as
        // it was passed in. n corners give n - 2 triangles; fewer than three throw at the last
        // step.
        var left = Enumerable.Range(0, outline.Count).ToList();
        var result = new List<(int, int, int)>();
        while (left.Count > 3)
        {
            var ear = BestEar(outline, left);
            result.Add((left[(ear + left.Count - 1) % left.Count], left[ear], left[(ear + 1) % left.Count]));
            left.RemoveAt(ear);
        }
        result.Add((left[0], left[1], left[2]));
        return result;
    }

    /// <summary>The pieces between upright and level lines through the shape.</summary>
    public static List<Vector2[]> Cut(Vector2[] outline, IEnumerable<float> upright, IEnumerable<float> level)
    {
        List<Vector2[]> pieces = [outline];
        foreach (var a in upright) pieces = [.. pieces.SelectMany(p => Halves(p, new(1, 0), a))];
        foreach (var b in level) pieces = [.. pieces.SelectMany(p => Halves(p, new(0, 1), b))];
        return pieces;
    }

    /// <summary>
    /// Positive when the corners run against the clock, negative the other way.
    /// </summary>
    private static float Area(IReadOnlyList<Vector2> p) => Enumerable.Range(0, p.Count).Sum(i => Cross(p[i], p[(i + 1) % p.Count])) / 2;

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary>
    /// Normalizing a zero vector would give NaN, which Inset would carry into its corners.
    /// </summary>
    private static Vector2 Direction(Vector2 from, Vector2 to) => from == to ? Vector2.Zero : Vector2.Normalize(to - from);

    private static Vector2 Towards(Vector2 from, Vector2 to, float distance)
    {
        var length = Vector2.Distance(from, to);
        return Vector2.Lerp(from, to, MathF.Min(0.5f, distance / length));
    }

    /// <summary>Of all corners that can be cut off, the one with the widest triangle: thin ones shade badly.</summary>
    private static int BestEar(IReadOnlyList<Vector2> outline, List<int> left)
    {
        // Index 0 stands if no corner qualifies, so Triangles still removes one each round and
        // comes to an end.
        var (best, quality) = (0, float.MinValue);
        for (var i = 0; i < left.Count; i++)
        {
            Vector2 a = outline[left[(i + left.Count - 1) % left.Count]], b = outline[left[i]], c = outline[left[(i + 1) % left.Count]];
            var area = Cross(b - a, c - b);
            if (area <= 0 || left.Any(p => Inside(outline[p], a, b, c))) continue;
            var longest = MathF.Max(Vector2.DistanceSquared(a, b), MathF.Max(Vector2.DistanceSquared(b, c), Vector2.DistanceSquared(c, a)));
            // Dividing by the longest side squared leaves size out and rates shape alone: a right
            // triangle with legs 1 and 1 scores 0.5, one with legs 1 and 10 about 0.1.
            if (area / longest > quality) (best, quality) = (i, area / longest);
        }
        return best;
    }

    /// <summary>
    /// Points on an edge count as inside, but corners that coincide with a, b or c do not. The
    /// triangle must run against the clock, which BestEar checks first.
    /// </summary>
    private static bool Inside(Vector2 p, Vector2 a, Vector2 b, Vector2 c) =>
        p != a && p != b && p != c && Cross(b - a, p - a) >= 0 && Cross(c - b, p - b) >= 0 && Cross(a - c, p - c) >= 0;

    private static IEnumerable<Vector2[]> Halves(Vector2[] outline, Vector2 axis, float at)
    {
        // Turning the axis and the position round lets Half serve both sides: for x at 2, side -1
        // keeps -x >= -2, that is x <= 2.
        foreach (var side in new[] { -1f, 1f })
            if (Half(outline, axis * side, at * side) is { Length: > 2 } half) yield return half;
    }

    private static Vector2[] Half(Vector2[] outline, Vector2 axis, float at)
    {
        var result = new List<Vector2>();
        for (var i = 0; i < outline.Length; i++)
        {
            Vector2 p = outline[i], q = outline[(i + 1) % outline.Length];
            float dp = Vector2.Dot(p, axis) - at, dq = Vector2.Dot(q, axis) - at;
            if (dp >= -1e-5f) result.Add(p);
            // Corners on the line, within 1e-5, go to both halves above, so a crossing is added
            // just where the ends lie clearly apart. With dp = -1 and dq = 3 it falls at -1 / -4 =
            // 0.25 of the side.
            if (dp < -1e-5f && dq > 1e-5f || dp > 1e-5f && dq < -1e-5f) result.Add(Vector2.Lerp(p, q, dp / (dp - dq)));
        }
        // A shape that only touches the line leaves nothing on its other side.
        return result.Count > 2 && MathF.Abs(Area(result)) > 1e-6f ? [.. result] : [];
    }
}
