/*
 * Turns a planned road into evenly spaced points with a height for each, from which RoadLine is
 * built. Lay runs the steps in order: Curve gives a dense line through the course's points, Ease
 * softens its bends, Spaced cuts it into equal steps, and Heights works on those final points. The
 * step must travel with the points, since from there on distance along the road is index times
 * step.
 */
using System.Numerics;

namespace Haulvane.Content;

/// <summary>Lays the course of a road: straight and level along its two streets, a smooth curve through its points between them.</summary>
internal static class RoadCourse
{
    /// <summary>
    /// In metres: the upper bound for a piece of the spline's chord, the window that softens bends
    /// and the window that rounds heights.
    /// </summary>
    private const float Fine = 0.5f, Easing = 18, Rounding = 45;

    public static RoadLine Lay(Road road, Place from, Place to, Course? course)
    {
        var line = Spaced(Ease(Curve(road, from, to, course)), out var step);
        return new RoadLine(road, line, Heights(line, step, road, from, to, course), step);
    }

    /// <summary>Level and without a bend, for the yards of a town; the end of a road has but a station or two.</summary>
    private static float Straight(Place place) => place is { Crossing: CrossingKind.End, Zone: 0 } ? 105 : WorldPlan.StreetLength;

    /// <summary>
    /// With under 20 metres left between the two straights the road is one line and its course
    /// points are ignored. Heights asks again with the laid length, which is no shorter than the
    /// direct distance, so a curved road counts as curved there too.
    /// </summary>
    private static bool IsStraight(Place from, Place to, float length) => length < Straight(from) + Straight(to) + 20;

    private static List<Vector2> Curve(Road road, Place from, Place to, Course? course)
    {
        var (a, b) = (from.Centre, to.Centre);
        var (leave, arrive) = (WorldPlan.Forward(road.Leave), WorldPlan.Forward(road.Arrive));
        if (IsStraight(from, to, Vector2.Distance(a, b))) return [a, b];

        List<Vector2> knots = [a + leave * Straight(from)];
        foreach (var via in course?.Via ?? []) knots.Add(new(via[0], via[1]));
        knots.Add(b + arrive * Straight(to));
        List<Vector2> curve = [a];
        // Arrive points out of the far place, so its minus sign gives the direction of travel at
        // the spline's end.
        curve.AddRange(Spline(knots, leave, -arrive));
        curve.Add(b);
        return curve;
    }

    /// <summary>A curve without kinks in direction or bend through all knots, with given directions at its ends.</summary>
    private static IEnumerable<Vector2> Spline(List<Vector2> knots, Vector2 start, Vector2 end)
    {
        var n = knots.Count;
        var length = new float[n - 1];
        for (var i = 0; i < n - 1; i++) length[i] = Vector2.Distance(knots[i], knots[i + 1]);

        // Tangents from a tridiagonal system: the second derivative is the same on both sides of each inner knot.
        var tangent = new Vector2[n];
        var upper = new float[n];
        (tangent[0], tangent[n - 1]) = (start, end);
        // Forward sweep over q * T[i-1] + 2 * (p + q) * T[i] + p * T[i+1] = right. Three knots in
        // line, 100 metres apart, with unit direction d at both ends: right is 600d, pivot 400,
        // upper 0.25 and the tangent 1.25d, which the sweep back brings to d. Neighbouring knots
        // must not coincide, as their distance divides.
        for (var i = 1; i < n - 1; i++)
        {
            float p = length[i - 1], q = length[i];
            var right = 3 * ((knots[i] - knots[i - 1]) * (q / p) + (knots[i + 1] - knots[i]) * (p / q));
            var pivot = 2 * (p + q) - q * upper[i - 1];
            upper[i] = p / pivot;
            tangent[i] = (right - q * tangent[i - 1]) / pivot;
        }
        for (var i = n - 2; i > 0; i--) tangent[i] -= upper[i] * tangent[i + 1];

        for (var i = 0; i < n - 1; i++)
        {
            var pieces = (int)(length[i] / Fine) + 1;
            for (var j = i == 0 ? 0 : 1; j <= pieces; j++)
            {
                float t = j / (float)pieces, t2 = t * t, t3 = t2 * t;
                yield return knots[i] * (2 * t3 - 3 * t2 + 1) + tangent[i] * ((t3 - 2 * t2 + t) * length[i])
                    + knots[i + 1] * (3 * t2 - 2 * t3) + tangent[i + 1] * ((t3 - t2) * length[i]);
            }
        }
    }

    /// <summary>Equal steps of about that length, both ends included.</summary>
    private static Vector2[] Spaced(IReadOnlyList<Vector2> curve, out float step, float wanted = RoadLine.Step)
    {
        var along = new float[curve.Count];
        for (var i = 1; i < curve.Count; i++) along[i] = along[i - 1] + Vector2.Distance(curve[i - 1], curve[i]);
        // At least two steps. A curve of 101 metres at a wanted 2 gives 50 steps of 2.02, so the
        // last point falls on the end.
        var count = Math.Max(2, (int)MathF.Round(along[^1] / wanted));
        step = along[^1] / count;
        var points = new Vector2[count + 1];
        // The search only moves forward, because i * step grows; the clamp and the least divisor
        // cover rounding and curve points that coincide.
        for (int i = 0, at = 0; i <= count; i++)
        {
            while (at < curve.Count - 2 && along[at + 1] < i * step) at++;
            points[i] = Vector2.Lerp(curve[at], curve[at + 1], Math.Clamp((i * step - along[at]) / MathF.Max(1e-6f, along[at + 1] - along[at]), 0, 1));
        }
        return points;
    }

    /// <summary>Lets the steering wheel turn slowly: no bend begins at once. Straights stay where they are.</summary>
    private static Vector2[] Ease(List<Vector2> curve)
    {
        var points = Spaced(curve, out _, 1);
        for (var round = 0; round < 3; round++)
        {
            var eased = (Vector2[])points.Clone();
            for (var i = 1; i < points.Length - 1; i++)
            {
                // The window shrinks evenly towards the ends: point 3 averages points 0 to 6
                // instead of 19 points. Being symmetric, it leaves evenly spaced points of a
                // straight in place.
                var reach = Math.Min((int)(Easing / 2), Math.Min(i, points.Length - 1 - i));
                var sum = Vector2.Zero;
                for (var j = -reach; j <= reach; j++) sum += points[i + j];
                eased[i] = sum / (2 * reach + 1);
            }
            points = eased;
        }
        return points;
    }

    private static float[] Heights(Vector2[] line, float step, Road road, Place from, Place to, Course? course)
    {
        var length = (line.Length - 1) * step;
        // Marks must come in rising distance, as the search below only moves forward; course
        // points without a third number set no height.
        List<(float Along, float Height)> marks = [(0, from.Height)];
        if (!IsStraight(from, to, length))
        {
            marks.Add((Straight(from), from.Height));
            foreach (var via in course?.Via ?? [])
                if (via.Length > 2) marks.Add((Nearest(line, new(via[0], via[1])) * step, via[2]));
            marks.Add((length - Straight(to), to.Height));
        }
        marks.Add((length, to.Height));

        var heights = new float[line.Length];
        for (int i = 0, mark = 0; i < line.Length; i++)
        {
            while (mark < marks.Count - 2 && marks[mark + 1].Along < i * step) mark++;
            var (a, b) = (marks[mark], marks[mark + 1]);
            heights[i] = a.Height + (b.Height - a.Height) * Math.Clamp((i * step - a.Along) / (b.Along - a.Along), 0, 1);
        }
        // At a step of 2 the reach is 11 points, so two rounds carry a change of slope up to 44
        // metres into a level street.
        for (var round = 0; round < 2; round++) heights = Rounded(heights, (int)(Rounding / 2 / step));

        // A road that follows the land is never quite even.
        var sway = road.Kind switch { RoadKind.Country => 2.2f, RoadKind.Main => 1.6f, RoadKind.Dual => 1.2f, RoadKind.Border => 1, _ => 0 };
        var climb = MathF.Abs(to.Height - from.Height) / MathF.Max(1, length - 2 * WorldPlan.StreetLength);
        // Full sway up to a mean climb of 1 %, none from 6 %. At 4 % the factor is 0.4, which
        // leaves a main road 0.64 of its 1.6.
        sway *= Math.Clamp(1.2f - climb / 0.05f, 0, 1);
        for (var i = 0; i < line.Length; i++)
        {
            var along = i * step;
            // Sway comes after the rounding and fades in over 160 metres beyond each street, so it
            // leaves the streets alone.
            var free = Noise.Step(WorldPlan.StreetLength, WorldPlan.StreetLength + 160, along) * Noise.Step(WorldPlan.StreetLength, WorldPlan.StreetLength + 160, length - along);
            heights[i] += sway * free * Noise.Smooth(along / 260, road.Km * 7.3f);
        }
        return heights;
    }

    private static float[] Rounded(float[] heights, int reach)
    {
        var rounded = new float[heights.Length];
        for (var i = 0; i < heights.Length; i++)
        {
            var near = Math.Min(reach, Math.Min(i, heights.Length - 1 - i));
            var sum = 0f;
            for (var j = -near; j <= near; j++) sum += heights[i + j];
            rounded[i] = sum / (2 * near + 1);
        }
        return rounded;
    }

    private static int Nearest(Vector2[] line, Vector2 p)
    {
        var best = 0;
        for (var i = 1; i < line.Length; i++)
            if (Vector2.DistanceSquared(line[i], p) < Vector2.DistanceSquared(line[best], p)) best = i;
        return best;
    }
}
