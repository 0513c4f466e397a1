/*
 * Builds the ground of a crossing from its arms, which must follow one another clockwise. Draw
 * sends a bend of two arms to Bend, which carries the road and its lines around the corner.
 * Otherwise Corner gives the edge between each arm and the next; the pieces join into one closed
 * outline, each also gets its side strip, and Surface fills the whole. A round crossing then gets
 * its Island in the hole that Surface leaves, and the others get stop lines.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Draws the surface on which roads meet, with rounded corners and, on a roundabout, the island.</summary>
internal sealed class CrossingMesher(World world, Group group)
{
    private const int Steps = 8;

    private static readonly Rgba white = Rgba.Hex("E9E6DC"), kerb = Rgba.Hex("B9B5AC"), apron = Rgba.Hex("9A7F6C");

    public void Draw(Crossing crossing)
    {
        if (crossing.Place.Crossing == CrossingKind.Bend && crossing.Arms.Count == 2)
        {
            Bend(crossing);
            return;
        }
        var outline = new List<Vector2>();
        for (var i = 0; i < crossing.Arms.Count; i++)
        {
            // The modulo closes the circle; a single arm is its own next.
            var (arm, next) = (crossing.Arms[i], crossing.Arms[(i + 1) % crossing.Arms.Count]);
            var corner = Corner(crossing, i);
            outline.AddRange(corner);
            // A line's right is the arm's right if the arm begins at the line's start, and its
            // left otherwise. The next arm is asked for its left side, hence the negation below.
            var side = RoadSections.SideAt(world, arm.Line, arm.Along(crossing.Throat), right: arm.AtStart);
            var nextSide = RoadSections.SideAt(world, next.Line, next.Along(crossing.Throat), right: !next.AtStart);
            // The first half of the points takes this arm's side, the rest the next one's: of 11
            // points, 0 to 5 and 6 to 10.
            SideStrip.Draw(world, group, corner.Select((p, at) => new SideCut(At(crossing, p), Outwards(corner, at), at * 2 < corner.Count ? side : nextSide)), leftHand: true);
        }
        Surface(crossing, outline);
        if (crossing.IsRound) Island(crossing);
        else foreach (var arm in crossing.Arms) StopLine(crossing, arm);
    }

    /// <summary>No crossing at all: the road goes on around the corner, with its lines.</summary>
    private void Bend(Crossing crossing)
    {
        const int pieces = 14;
        const float half = WorldPlan.StreetWidth / 2;
        // Begin at the arm whose clockwise angle to the other is below 180, so that the inner side
        // of the bend lies on its right. With angles of 270 and 90 that is arm 1.
        var first = crossing.AngleAfter(0) < 180 ? 0 : 1;
        var (arm, next) = (crossing.Arms[first], crossing.Arms[1 - first]);
        // Centre of the corner's circle: the inner edge runs around it at Corner, the middle of
        // the road at Corner + half.
        var middle = crossing.Place.Centre + arm.Out * crossing.CornerReach(first) + WorldPlan.Right(arm.Out) * (half + crossing.Corner);
        // The road turns by what the angle lacks of 180: arms 120 degrees apart give a sweep of
        // 60.
        var sweep = (180 - crossing.AngleAfter(first)) * (MathF.PI / 180);
        // Each cut holds a point on the middle line and the unit vector towards the inner side.
        // One cut at either throat and 15 on the arc make 17.
        List<(Vector2 Middle, Vector2 In)> way = [(crossing.Place.Centre + arm.Out * crossing.Throat, WorldPlan.Right(arm.Out))];
        for (var i = 0; i <= pieces; i++)
        {
            var inwards = Swing(WorldPlan.Right(arm.Out), arm.Out, sweep * i / pieces);
            way.Add((middle - inwards * (crossing.Corner + half), inwards));
        }
        way.Add((crossing.Place.Centre + next.Out * crossing.Throat, -WorldPlan.Right(next.Out)));

        var builder = group.Near(world.Style.Road, way.Count * 2);
        var along = 0f;
        int lastLeft = 0, lastRight = 0;
        for (var i = 0; i < way.Count; i++)
        {
            // Corner below reads this running length as the texture's second coordinate, so it
            // must grow before the two vertices of the cut are made.
            if (i > 0) along += Vector2.Distance(way[i - 1].Middle, way[i].Middle);
            // Towards the corner the inner edge lies on the left.
            int left = Corner(way[i].Middle + way[i].In * half, -RoadMesher.HalfWidth), right = Corner(way[i].Middle - way[i].In * half, RoadMesher.HalfWidth);
            if (i > 0) { builder.Triangle(lastLeft, left, right); builder.Triangle(lastLeft, right, lastRight); }
            (lastLeft, lastRight) = (left, right);
        }
        // Both kinds of side are read once, at the first arm's throat, and hold for the whole
        // bend.
        var sides = (RoadSections.SideAt(world, arm.Line, arm.Along(crossing.Throat), right: arm.AtStart), RoadSections.SideAt(world, arm.Line, arm.Along(crossing.Throat), right: !arm.AtStart));
        SideStrip.Draw(world, group, way.Select(cut => new SideCut(At(crossing, cut.Middle + cut.In * half), cut.In, sides.Item1)), leftHand: true);
        SideStrip.Draw(world, group, way.Select(cut => new SideCut(At(crossing, cut.Middle - cut.In * half), -cut.In, sides.Item2)), leftHand: false);

        int Corner(Vector2 p, float across) => builder.Vertex(At(crossing, p), Vector3.UnitY, Rgba.White with { A = 0.1f }, new(across, along));
    }

    /// <summary>The edge from the right side of an arm, inwards and around to the left side of the next.</summary>
    private static List<Vector2> Corner(Crossing crossing, int index)
    {
        const float half = WorldPlan.StreetWidth / 2;
        var (arm, next) = (crossing.Arms[index], crossing.Arms[(index + 1) % crossing.Arms.Count]);
        var center = crossing.Place.Centre;
        Vector2 a = arm.Out, b = next.Out, right = WorldPlan.Right(a), left = -WorldPlan.Right(b);
        List<Vector2> points = [center + a * crossing.Throat + right * half];
        if (crossing.IsRound)
        {
            var (outer, fillet) = (crossing.OuterRadius, Crossing.RingFillet);
            // The fillet's circle touches the arm's edge and the ring from outside, so its centre
            // is outer + fillet from the middle and half + fillet from the arm's axis; reach is
            // the third side of that triangle. With outer 16, fillet 4 and half 8 that is 20, 12
            // and 16, and turn is 53 degrees. The ring must be wider than the street, or the root
            // fails.
            var reach = MathF.Sqrt((outer + fillet) * (outer + fillet) - (half + fillet) * (half + fillet));
            var turn = MathF.Acos((half + fillet) / (outer + fillet));
            for (var i = 0; i <= Steps; i++) points.Add(center + a * reach + right * (half + fillet) - Swing(right, a, turn * i / Steps) * fillet);
            var from = Angle(points[^1] - center);
            List<Vector2> other = [];
            for (var i = 0; i <= Steps; i++) other.Add(center + b * reach + left * (half + fillet) - Swing(left, b, turn * i / Steps) * fillet);
            // Clockwise from the first fillet to the second. The remainder keeps the sign in C#,
            // so 720 is added first: from 170 to -100 gives 450, thus 90.
            var sweep = (Angle(other[^1] - center) - from + 720) % 360;
            // Points on the ring every 9 degrees, stopping 4 short of the end to avoid a sliver: a
            // sweep of 30 gets 9 and 18.
            for (var at = 9f; at < sweep - 4; at += 9) points.Add(center + WorldPlan.Forward(from + at) * outer);
            // These ran from the next arm towards the ring; the outline needs them the other way.
            other.Reverse();
            points.AddRange(other);
        }
        else if (crossing.AngleAfter(index) < 175)
        {
            // Arms less than 175 degrees apart get a rounded inner corner. From 175 to 185 no
            // branch applies, and the two throat points make a straight edge.
            var (reach, radius) = (crossing.CornerReach(index), crossing.Corner);
            var middle = center + a * reach + right * (half + radius);
            var angle = (180 - crossing.AngleAfter(index)) * (MathF.PI / 180);
            for (var i = 0; i <= Steps; i++) points.Add(middle - Swing(right, a, angle * i / Steps) * radius);
        }
        else if (crossing.AngleAfter(index) > 185)
        {
            // On the wide side the street edges part, and an arc of radius half around the centre
            // joins them: 270 degrees between the arms leaves 90 to fill.
            var sweep = crossing.AngleAfter(index) - 180;
            for (var i = 0; i <= Steps; i++) points.Add(center + WorldPlan.Forward(arm.Heading + 90 + sweep * i / Steps) * half);
        }
        points.Add(center + b * crossing.Throat + left * half);
        return points;
    }

    /// <summary>From one direction towards another that stands square to it.</summary>
    private static Vector2 Swing(Vector2 from, Vector2 towards, float angle) => from * MathF.Cos(angle) + towards * MathF.Sin(angle);

    /// <summary>
    /// Heading in degrees from -180 to 180, the inverse of WorldPlan.Forward: (0, 1) is 0 and (1,
    /// 0) is 90.
    /// </summary>
    private static float Angle(Vector2 v) => MathF.Atan2(v.X, v.Y) * (180 / MathF.PI);

    /// <summary>
    /// Takes the direction from the point before to the point after, which softens the turn at a
    /// corner; at the ends the point itself stands in for the missing neighbour.
    /// </summary>
    private static Vector2 Outwards(List<Vector2> edge, int at)
    {
        // The edge runs clockwise around the crossing, so its outside lies on the left.
        var along = edge[Math.Min(at + 1, edge.Count - 1)] - edge[Math.Max(at - 1, 0)];
        return -WorldPlan.Right(Vector2.Normalize(along));
    }

    private void Surface(Crossing crossing, List<Vector2> outline)
    {
        var builder = group.Near(Content.Surface.Paving, outline.Count * 2 + 4);
        var center = crossing.Place.Centre;
        // At 0 the inner points fall together in the centre and the triangles form a fan; on a
        // roundabout they form a band around the island. Either way the outline must be visible
        // from the centre all round.
        var inner = crossing.IsRound ? crossing.InnerRadius : 0;
        int first = 0, firstInner = 0, last = 0, lastInner = 0;
        for (var i = 0; i <= outline.Count; i++)
        {
            var p = outline[i % outline.Count];
            var q = center + Vector2.Normalize(p - center) * inner;
            // The last pass comes back to point 0 and reuses its vertices, which closes the
            // surface.
            int a = i == outline.Count ? first : Corner(p), b = i == outline.Count ? firstInner : Corner(q);
            if (i == 0) (first, firstInner) = (a, b);
            else
            {
                builder.Triangle(lastInner, last, a);
                if (inner > 0) builder.Triangle(lastInner, a, b);
            }
            (last, lastInner) = (a, b);
        }

        int Corner(Vector2 at) => builder.Vertex(At(crossing, at), Vector3.UnitY, Rgba.White with { A = 0.1f }, at - center);
    }

    private void Island(Crossing crossing)
    {
        // The rings below run from the edge to the middle, and their radii must shrink: 0.4 of
        // InnerRadius is less than InnerRadius - 2.1 just while InnerRadius is above 3.5.
        var grass = world.Style.Island;
        (float Radius, float Up, Rgba Color)[] rings =
        [
            (crossing.InnerRadius, 0, kerb), (crossing.InnerRadius - 0.05f, 0.12f, kerb), (crossing.InnerRadius - 0.3f, 0.13f, apron),
            (crossing.InnerRadius - 2, 0.22f, apron), (crossing.InnerRadius - 2.1f, 0.34f, grass), (crossing.InnerRadius * 0.4f, 1, grass), (0, 1.15f, grass),
        ];
        const int sides = 28;
        var builder = group.Near(Content.Surface.Ground, rings.Length * sides * 4);
        for (var ring = 0; ring + 1 < rings.Length; ring++)
            for (var i = 0; i < sides; i++)
            {
                var (a, b) = (WorldPlan.Forward(i * 360f / sides), WorldPlan.Forward((i + 1) * 360f / sides));
                var (low, high) = (rings[ring], rings[ring + 1]);
                // A band takes the colour of its outer ring. The last ring has radius 0, so its
                // quads narrow to triangles.
                builder.Quad(P(a, low), P(b, low), P(b, high), P(a, high), low.Color, new Vector3((a + b).X, 3, (a + b).Y));
            }

        Vector3 P(Vector2 d, (float Radius, float Up, Rgba) ring) => crossing.Middle + new Vector3(d.X * ring.Radius, ring.Up, d.Y * ring.Radius);
    }

    /// <summary>Across the lane that comes in, with stripes for people on foot behind it.</summary>
    private void StopLine(Crossing crossing, Arm arm)
    {
        if (crossing.Place.Crossing == CrossingKind.Bend) return;
        // Negative offsets are the lane of the cars that come in; the line ends 0.3 before the
        // middle.
        Mark(arm, crossing.Throat + 5.2f, crossing.Throat + 5.7f, -arm.At(0).HalfWidth + 0.4f, -0.3f);
        if (crossing.Place.Zone == 0) return;
        // Nine stripes 0.52 wide, from -4.25 to 4.25; the limit of 4.3 lets the last one in.
        for (var x = -4.25f; x < 4.3f; x += 1.0625f) Mark(arm, crossing.Throat + 1, crossing.Throat + 4, x - 0.26f, x + 0.26f);
    }

    private void Mark(Arm arm, float near, float far, float left, float right)
    {
        // Lifted a little, or the paint would flicker against the road in the same plane.
        const float up = 0.03f;
        var (a, b) = (arm.At(near), arm.At(far));
        group.Near(Content.Surface.Solid, 4).Quad(a.Beside(left, up), a.Beside(right, up), b.Beside(right, up), b.Beside(left, up), white, Vector3.UnitY);
    }

    private static Vector3 At(Crossing crossing, Vector2 p) => new(p.X, crossing.Place.Height, p.Y);
}
