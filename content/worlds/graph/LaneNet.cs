/*
 * Lays driving lanes along the roads of a world and joins them at its crossings. The constructor
 * goes over the road lines first: Drive makes the lanes of both directions and hands back the one
 * that leaves a crossing and the one that comes to the next. Each crossing then looks up those
 * lanes for its arms, and Across or Around adds the ways between them, a roundabout with ring
 * lanes of its own. The roads must come first, since a way may join lanes of any two lines at a
 * crossing.
 */
using System.Numerics;
using Haulvane.Game.Traffic;

namespace Haulvane.Content;

/// <summary>All lanes of a world and how they join at its crossings. Both road graphs are made from it.</summary>
internal sealed class LaneNet
{
    /// <summary>
    /// In metres: the longest gap between points along a road, the stretch before a stop that
    /// counts as crossing, the lift of the points, and what a street needs to widen.
    /// </summary>
    private const float Spacing = 23, Approach = 15, Up = 0.3f, Taper = 50;

    private readonly List<Lane> lanes = [];

    public LaneNet(World world)
    {
        // Entries come to the crossing at that end of the line, exits leave it. The lane driven
        // forward therefore goes out at true and comes in at false.
        var entries = new Dictionary<(RoadLine, bool AtStart), Lane>();
        var exits = new Dictionary<(RoadLine, bool AtStart), Lane>();
        foreach (var line in world.Roads.Lines)
        {
            var (from, to) = (world.Roads.CrossingOf(line.Road.From), world.Roads.CrossingOf(line.Road.To));
            (exits[(line, true)], entries[(line, false)]) = Drive(line, from, to, 1);
            (exits[(line, false)], entries[(line, true)]) = Drive(line, to, from, -1);
        }
        foreach (var crossing in world.Roads.Crossings)
        {
            if (crossing.IsRound) Around(crossing, entries, exits);
            else Across(crossing, entries, exits);
        }
    }

    public IReadOnlyList<Lane> Lanes => lanes;

    /// <summary>Metres from the middle of a crossing to where cars wait before it.</summary>
    public static float StopAt(Crossing crossing) => crossing.Throat + (crossing.IsRound || crossing.Place.Crossing == CrossingKind.Bend ? 1 : 7.5f);

    /// <summary>
    /// A bend gives None, so a lane that ends there marks no points as crossing.
    /// </summary>
    public static CrossroadType TypeOf(Crossing crossing) => crossing.Place.Crossing switch
    {
        CrossingKind.Lights => CrossroadType.Controlled,
        CrossingKind.Signs => CrossroadType.Uncontrolled,
        CrossingKind.Bend => CrossroadType.None,
        _ => CrossroadType.Roundabout,
    };

    /// <summary>The lanes of one direction, from the first that leaves a crossing to the last that comes to the next.</summary>
    private (Lane First, Lane Last) Drive(RoadLine line, Crossing from, Crossing to, int direction)
    {
        // Counted in driving direction. On a line of 200 m with throats of 10 m and lights at its
        // end, the lanes run from 11.5 to 182.5.
        float begin = from.Throat + 1.5f, end = line.Length - StopAt(to);
        if (!line.IsDual)
        {
            var only = Approaching(begin, end);
            return (only, only);
        }

        // A lane of each street widens into two and narrows again.
        float widened = WorldPlan.StreetLength + Taper, narrowing = line.Length - widened;
        // Gaps of 28 and 30 m stay between the street lanes and the dual ones. The ways over them
        // hold no points, so a car shifts sideways in one straight step.
        var first = Add(Pieces(begin, widened - 20, 0.25f), CrossroadType.None);
        var right = Add(Pieces(widened + 8, narrowing, DualOffset(1)), CrossroadType.None);
        var left = Add(Pieces(widened + 8, narrowing, DualOffset(0)), CrossroadType.None);
        var last = Approaching(narrowing + 30, end);
        // Set on the right lane alone; RoadGraphs makes the changes both ways from it.
        right.OnLeft = left;
        first.Ways.Add(new(right, TurnType.Forward, []));
        first.Ways.Add(new(left, TurnType.Forward, []));
        right.Ways.Add(new(last, TurnType.Forward, []));
        left.Ways.Add(new(last, TurnType.Forward, []));
        return (first, last);

        Lane Approaching(float start, float stop)
        {
            // The last even point lies 15 m before the stop. It and the stop itself are the two
            // that belong to the crossing, hence Count - 2.
            var points = Pieces(start, stop - Approach, 0.25f);
            points.Add(At(stop, 0.25f));
            return Add(points, TypeOf(to), points.Count - 2);
        }

        Lane Add(List<Vector3> points, CrossroadType crossing, int crossingFrom = int.MaxValue)
        {
            var lane = new Lane(points) { Crossing = crossing, CrossingFrom = crossing == CrossroadType.None ? int.MaxValue : crossingFrom };
            lanes.Add(lane);
            return lane;
        }

        List<Vector3> Pieces(float start, float stop, float share)
        {
            // Equal pieces, both ends kept: 100 m gives 5 pieces of 20 m and 6 points. At least
            // one piece, or the division by count would fail.
            var count = Math.Max(1, (int)MathF.Ceiling((stop - start) / Spacing));
            return [.. Enumerable.Range(0, count + 1).Select(i => At(start + (stop - start) * i / count, share))];
        }

        // The share of the carriageway's whole width that lies between its middle and the lane's.
        Vector3 At(float along, float share)
        {
            // The way back counts from the other end and takes the opposite side. On a road 8 m
            // wide a share of 0.25 lies 2 m from the middle.
            var spot = line.At(direction > 0 ? along : line.Length - along);
            return spot.Beside(direction * spot.HalfWidth * 2 * share, Up);
        }
    }

    /// <summary>
    /// Lane 0 is next to the middle, lane 1 outside it. At multiplies by the full width again, so
    /// on a finished dual road this comes out in plain metres.
    /// </summary>
    private static float DualOffset(int lane) =>
        (RoadMesher.DualMiddle + RoadMesher.DualLaneWidth * (lane + 0.5f)) / (2 * RoadMesher.DualHalfWidth);

    /// <summary>Every way over an ordinary crossing, but never back.</summary>
    private void Across(Crossing crossing, Dictionary<(RoadLine, bool), Lane> entries, Dictionary<(RoadLine, bool), Lane> exits)
    {
        for (var i = 0; i < crossing.Arms.Count; i++)
            for (var j = 0; j < crossing.Arms.Count; j++)
            {
                var (from, to) = (crossing.Arms[i], crossing.Arms[j]);
                // A lone arm is let through, so that its lane still leads somewhere: its turn is
                // -180, which counts as left.
                if (i == j && crossing.Arms.Count > 1) continue;
                // Headings of arms point outwards, so one drives in at from.Heading + 180. From an
                // arm at 0 to one at 180 the turn is 0, to one at 270 it is 90, a right turn.
                var turn = MathF.IEEERemainder(to.Heading - from.Heading - 180, 360);
                var (entry, exit) = (entries[(from.Line, from.AtStart)], exits[(to.Line, to.AtStart)]);
                var type = turn > 45 ? TurnType.Right : turn < -45 ? TurnType.Left : TurnType.Forward;
                // To the right, the arc keeps a quarter of the street's width from the kerb's
                // corner; to the left in a bend it runs around the same corner on the far lane,
                // three quarters away.
                entry.Ways.Add(new(exit, type, Bend(entry.Points[^1], -from.Out, exit.Points[0], to.Out, turn > 0 ? crossing.Corner + WorldPlan.StreetWidth / 4 : crossing.Place.Crossing == CrossingKind.Bend ? crossing.Corner + WorldPlan.StreetWidth * 0.75f : 16)));
            }
    }

    /// <summary>Right into the ring, which runs to the left; at each arm out of it or on.</summary>
    private void Around(Crossing crossing, Dictionary<(RoadLine, bool), Lane> entries, Dictionary<(RoadLine, bool), Lane> exits)
    {
        var beside = crossing.Place.Crossing == CrossingKind.End ? 36 : 30;
        var count = crossing.Arms.Count;
        var ring = new Lane[count];

        // A route comes and goes around the rounded kerb between the ring and an arm, and so touches the ring farther out.
        const float kerb = Crossing.RingFillet, half = WorldPlan.StreetWidth / 2, bend = kerb + half / 2;
        var (away, aside) = (crossing.OuterRadius + kerb, half + kerb);
        for (var i = 0; i < count; i++)
        {
            var start = crossing.Arms[i].Heading - beside;
            // Ring lane i runs with falling heading from arm i to the one before it, keeping clear
            // of both. An angle of 90 degrees leaves 90 - 2 * 30 = 30, which makes one step.
            var sweep = crossing.AngleAfter((i + count - 1) % count) - 2 * beside;
            var steps = Math.Max(1, (int)MathF.Round(sweep / 22));
            Vector3[] Ring(float ends) => [.. Enumerable.Range(0, steps + 1).Select(step => On(start - sweep * step / steps, step == 0 || step == steps ? ends : crossing.LaneRadius))];
            ring[i] = new Lane(Ring(crossing.LaneRadius)) { Route = Ring(away - bend), Crossing = CrossroadType.Roundabout, CrossingFrom = 0 };
            lanes.Add(ring[i]);
        }
        // A loop of its own, since a ring lane may lead into one with a higher index.
        for (var i = 0; i < count; i++)
        {
            var out_ = (i + count - 1) % count;
            var arm = crossing.Arms[out_];
            // Coming in is going out mirrored to the arm's other side and driven backwards.
            entries[(crossing.Arms[i].Line, crossing.Arms[i].AtStart)].Ways.Add(new(ring[i], TurnType.Right, []) { Route = [.. AroundKerb(crossing.Arms[i], -1).Reverse()] });
            ring[i].Ways.Add(new(exits[(arm.Line, arm.AtStart)], TurnType.Right, []) { Route = AroundKerb(arm, 1) });
            // With a single arm the ring lane would lead into itself.
            if (count > 1) ring[i].Ways.Add(new(ring[out_], TurnType.Forward, []));
        }

        // From the ring outwards.
        Vector3[] AroundKerb(Arm arm, int hand)
        {
            // Middle of the kerb's circle, along the arm and beside it. It lies away from the
            // crossing's middle and aside from the arm's axis, which gives the root.
            var center = new Vector2(MathF.Sqrt(away * away - aside * aside), aside);
            // Share 0 would be the point at radius away - bend, which the ring's route already
            // has. At share 1 the arc has reached the middle of the arm's lane, half / 2 from its
            // axis.
            return [.. new[] { 0.5f, 1 }.Select(share =>
            {
                var angle = float.Lerp(MathF.Asin(aside / away), MathF.PI / 2, share);
                var p = center - bend * new Vector2(MathF.Cos(angle), MathF.Sin(angle));
                return Raised(arm.Out * p.X + WorldPlan.Right(arm.Out) * p.Y * hand);
            })];
        }

        Vector3 On(float heading, float radius) => Raised(WorldPlan.Forward(heading) * radius);

        Vector3 Raised(Vector2 fromMiddle) => new(crossing.Place.X + fromMiddle.X, crossing.Place.Height + Up, crossing.Place.Z + fromMiddle.Y);
    }

    /// <summary>Points of a rounded way between two directions, both ends left out.</summary>
    private static List<Vector3> Bend(Vector3 a, Vector2 out_, Vector3 b, Vector2 in_, float radius)
    {
        const float step = 7;
        Vector2 p = new(a.X, a.Z), q = new(b.X, b.Z);
        var cross = out_.X * in_.Y - out_.Y * in_.X;
        List<Vector2> line = [p];
        // Directions within about 11 degrees of parallel meet far off or nowhere; then the
        // straight line from a to b is used.
        if (MathF.Abs(cross) > 0.2f)
        {
            // Where the two straights meet, less what the arc cuts off.
            var d = q - p;
            var reach = (d.X * in_.Y - d.Y * in_.X) / cross;
            var corner = p + out_ * reach;
            var half = MathF.Acos(Math.Clamp(Vector2.Dot(out_, in_), -1, 1)) / 2;
            // At a right angle the tangent is 1, so the arc begins radius metres before the
            // corner. The cap keeps it from using up either straight when a or b is close.
            var cut = MathF.Min(radius * MathF.Tan(half), MathF.Min(reach, Vector2.Distance(corner, q)) * 0.98f);
            const int steps = 6;
            Vector2 start = corner - out_ * cut, end = corner + in_ * cut;
            var middle = (start + end) / 2;
            var center = corner + Vector2.Normalize(middle - corner) * (cut / MathF.Sin(half));
            var (from, to) = (start - center, end - center);
            for (var i = 0; i <= steps; i++) line.Add(center + Vector2.Normalize(Vector2.Lerp(from, to, i / (float)steps)) * from.Length());
        }
        line.Add(q);

        List<Vector3> points = [];
        var length = 0f;
        for (var i = 1; i < line.Count; i++) length += Vector2.Distance(line[i - 1], line[i]);
        // Spread anew at even distances: 30 m gives 4 pieces of 7.5 m and so 3 points. Two pieces
        // at least, so that one point lies between.
        var pieces = Math.Max(2, (int)MathF.Round(length / step));
        var along = 0f;
        for (int i = 1, next = 1; i < line.Count && next < pieces; i++)
        {
            var size = Vector2.Distance(line[i - 1], line[i]);
            // One long straight can hold several points, and a short piece of the arc none.
            while (next < pieces && along + size >= length * next / pieces)
            {
                var at = Vector2.Lerp(line[i - 1], line[i], (length * next / pieces - along) / size);
                points.Add(new(at.X, a.Y, at.Y));
                next++;
            }
            along += size;
        }
        return points;
    }
}
