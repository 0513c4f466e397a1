/*
 * Builds the small objects beside and between the carriageways into the mesh groups of one cell.
 * Draw walks a road between the throats of its two crossings and hands that range to the posts,
 * guard rails and lamps, while middle rails and speed signs find their own places. PowerLines is
 * called apart from Draw, because the poles belong to the world and not to one road. Every loop
 * walks its whole range and asks isHere for each object, so positions don't depend on the cell
 * being drawn.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>What stands along the roads of one cell: marker posts, guard rails, street lamps, speed signs and power lines.</summary>
internal sealed class RoadFurniture(World world, Group things, Group rails, Func<Vector3, bool> isHere)
{
    /// <summary>From one street lamp to the next, on alternate sides.</summary>
    public const float LampDistance = 26;
    private const float Verge = 0.75f;

    private static readonly Rgba white = Rgba.Hex("ECE9E1"), black = Rgba.Hex("2E2D2C"), steel = Rgba.Hex("A7ACAE"), post = Rgba.Hex("8C9092"), reflector = Rgba.Hex("E5942E"),
        pole = Rgba.Hex("6B5340"), wire = Rgba.Hex("3B3A39"), red = Rgba.Hex("B93A2E");

    public void Draw(RoadLine line)
    {
        var (from, to) = (world.Roads.CrossingOf(line.Road.From).Throat, line.Length - world.Roads.CrossingOf(line.Road.To).Throat);
        Posts(line, from, to);
        for (var hand = -1; hand <= 1; hand += 2) GuardRail(line, from, to, hand);
        if (line.IsDual) MiddleRail(line);
        Lamps(line, from, to);
        SpeedSigns(line);
    }

    private bool IsVerge(RoadLine line, float along, int hand) => RoadSections.SideAt(world, line, along, hand > 0) == RoadSide.Verge && line.TownShare(along) < 0.9f;

    private void Posts(RoadLine line, float from, float to)
    {
        // Posts would stand inside the blocks.
        if (world.Style.Border == RoadBorder.Blocks) return;
        // The curvature at this post sets the way to the next: 25 metres where the radius is under
        // about 167 metres, else 50. Posts of other cells are counted too, or the row would shift
        // from cell to cell.
        for (var along = from; along < to; along += MathF.Abs(line.Curvature(along)) > 0.006f ? 25 : 50)
        {
            var spot = line.At(along);
            if (!isHere(spot.Middle)) continue;
            for (var hand = -1; hand <= 1; hand += 2)
            {
                // A guard rail takes the place of the posts on its side.
                if (!IsVerge(line, along, hand) || NeedsRail(line, along, hand)) continue;
                using (Near(spot.Beside(hand * (spot.HalfWidth + Verge)), spot.Forward, out var b))
                {
                    b.Box(new(0, 0.4f, 0), new(0.11f, 1.05f, 0.07f), white);
                    b.Box(new(0, 0.78f, 0), new(0.115f, 0.17f, 0.075f), black);
                    for (var side = -1; side <= 1; side += 2) b.Box(new(0, 0.78f, side * 0.04f), new(0.05f, 0.12f, 0.01f), reflector);
                }
            }
        }
    }

    /// <summary>Where the land falls away, and on the outside of narrow bends.</summary>
    private bool NeedsRail(RoadLine line, float along, int hand)
    {
        if (!IsVerge(line, along, hand) || line.Road.Kind == RoadKind.Town) return false;
        var spot = line.At(along);
        // Curvature is positive in a right turn, so the sign of hand picks the outer side. At a
        // radius of 100 metres to the right it is 0.01: the left side gets 0.01, above 1 / 135,
        // and a rail, the right side -0.01 and none. Otherwise the land 14 metres beyond the edge
        // must lie more than 2.1 metres below the road.
        var beyond = spot.Beside(hand * (spot.HalfWidth + 14));
        return -hand * line.Curvature(along) > 1 / 135f || world.Terrain.Height(new(beyond.X, beyond.Z)) < spot.Middle.Y - 2.1f;
    }

    private void GuardRail(RoadLine line, float from, float to, int hand)
    {
        const float step = 4;
        for (var along = from; along + step < to; along += step)
        {
            // Both ends must need the rail, so a single place in need gets no piece.
            if (!NeedsRail(line, along, hand) || !NeedsRail(line, along + step, hand)) continue;
            var (a, b) = (line.At(along), line.At(along + step));
            if (!isHere((a.Middle + b.Middle) / 2)) continue;
            Rail(rails, a.Beside(hand * (a.HalfWidth + Verge + 0.15f)), b.Beside(hand * (b.HalfWidth + Verge + 0.15f)), a.Right * -hand);
        }
    }

    private void MiddleRail(RoadLine line)
    {
        // Starts 45 metres beyond the street, where the 50 metres of widening in
        // RoadLine.TownShare are nearly done.
        const float step = 4, taper = WorldPlan.StreetLength + 45;
        for (var along = taper; along + step < line.Length - taper; along += step)
        {
            var (a, b) = (line.At(along), line.At(along + step));
            if (!isHere((a.Middle + b.Middle) / 2)) continue;
            // Two beams back to back, each facing its own carriageway.
            Rail(rails, a.Beside(-0.12f), b.Beside(-0.12f), -a.Right);
            Rail(rails, a.Beside(0.12f), b.Beside(0.12f), a.Right);
        }
    }

    /// <summary>A beam with a post behind it; it looks to the road.</summary>
    internal static void Rail(Group rails, Vector3 a, Vector3 b, Vector2 toRoad)
    {
        var builder = rails.Near(Surface.Solid, 40);
        // Expects toRoad of length 1; the folds of the beam then stand out 6 centimetres.
        var front = new Vector3(toRoad.X, 0, toRoad.Y) * 0.06f;
        (float Up, float Out)[] profile = [(0.46f, 0), (0.54f, 1), (0.62f, 0), (0.7f, 1), (0.78f, 0)];
        for (var i = 0; i + 1 < profile.Length; i++)
            builder.Quad(At(a, i), At(b, i), At(b, i + 1), At(a, i + 1), steel * (i % 2 == 0 ? 0.9f : 1.05f), front + Vector3.UnitY * (i % 2 == 0 ? -0.04f : 0.04f));
        builder.Quad(At(a, 0), At(b, 0), At(b, 4), At(a, 4), steel * 0.7f, -front);
        // Only the start gets a post: in a row of pieces the next one brings the post for this
        // end.
        builder.Box(a - front * 1.6f + new Vector3(0, 0.2f, 0), new(0.1f, 1.1f, 0.1f), post);
        rails.Rail(a + front, b + front);

        Vector3 At(Vector3 p, int i) => p + Vector3.UnitY * profile[i].Up + front * profile[i].Out;
    }

    private void Lamps(RoadLine line, float from, float to)
    {
        var hand = 1;
        // The side changes with each step, even where a lamp is left out, so lamps on one side
        // keep multiples of 52 metres between them whatever is skipped.
        for (var along = from + 12; along < to; along += LampDistance, hand = -hand)
        {
            if (line.TownShare(along) < 0.98f || RoadSections.SideAt(world, line, along, hand > 0) != RoadSide.Walk) continue;
            var spot = line.At(along);
            if (!isHere(spot.Middle)) continue;
            using (Near(spot.Beside(hand * (spot.HalfWidth + 1.9f), 0.12f), spot.Forward, out var b))
            {
                // Local x points to the right of the road, so the arm reaches back towards it and
                // ends 0.2 metres outside the edge (1.9 - 1.7).
                var arm = -hand * 1.7f;
                b.Cylinder(new(0, -0.2f, 0), new(0, 6.4f, 0), 0.1f, 0.07f, 6, Works.DarkSteel, caps: false);
                b.Cylinder(new(0, 6.3f, 0), new(arm, 6.7f, 0), 0.05f, 0.05f, 4, Works.DarkSteel, caps: false);
                b.Box(new(arm, 6.68f, 0), new(0.75f, 0.14f, 0.34f), Works.DarkSteel);
                StreetLamps.Light(b, new(arm, 6.6f, 0), 6.55f);
            }
        }
    }

    private void SpeedSigns(RoadLine line)
    {
        foreach (var limit in SpeedLimits.Of(line))
        {
            var spot = line.At(limit.Along);
            if (!isHere(spot.Middle)) continue;
            // Direction turns both side and heading: at -1 the sign stands left of the line, which
            // is the right-hand side for those driving against it.
            using (Near(spot.Beside(limit.Direction * (spot.HalfWidth + 1.4f)), spot.Forward * limit.Direction, out var b))
            {
                if (world.Style.HasSquareLimits) SquareSpeedSign(b, limit.Value);
                else SpeedSign(b, limit.Value);
            }
        }
    }

    private static void SpeedSign(MeshBuilder b, int value)
    {
        b.Cylinder(new(0, -0.4f, 0), new(0, 2.9f, 0), 0.05f, 0.05f, 5, post, caps: false);
        b.Cylinder(new(0, 2.5f, -0.05f), new(0, 2.5f, -0.07f), 0.45f, 0.45f, 16, post);
        b.Cylinder(new(0, 2.5f, -0.07f), new(0, 2.5f, -0.09f), 0.45f, 0.45f, 16, red);
        // Each disc begins where the one behind it ends, so no faces flicker; the smaller white
        // one leaves a red ring 0.1 wide.
        b.Cylinder(new(0, 2.5f, -0.09f), new(0, 2.5f, -0.1f), 0.35f, 0.35f, 16, white);
        Digits.Write(b, value.ToString(System.Globalization.CultureInfo.InvariantCulture), new(0, 2.5f, -0.115f), 0.34f, black);
    }

    private static void SquareSpeedSign(MeshBuilder b, int value)
    {
        b.Cylinder(new(0, -0.4f, 0), new(0, 3.1f, 0), 0.05f, 0.05f, 5, post, caps: false);
        b.Box(new(0, 2.5f, -0.06f), new(0.84f, 1.1f, 0.03f), black, 0.02f);
        // Lies 2 centimetres further forward than the black plate and leaves a border of 3
        // centimetres all round.
        b.Box(new(0, 2.5f, -0.08f), new(0.78f, 1.04f, 0.03f), white, 0.02f);
        // Two words that nobody reads at speed.
        foreach (var (y, wide) in new[] { (2.88f, 0.44f), (2.73f, 0.36f) }) b.Box(new(0, y, -0.1f), new(wide, 0.08f, 0.01f), black);
        Digits.Write(b, value.ToString(System.Globalization.CultureInfo.InvariantCulture), new(0, 2.34f, -0.115f), 0.42f, black);
    }

    /// <summary>Wooden poles with two wires, on one side of the smaller roads.</summary>
    public void PowerLines(Group wires)
    {
        foreach (var (foot, next, side) in world.PowerPoles)
        {
            // A span goes with the pole it starts from, so the wires are drawn whole even when the
            // next pole stands in another cell.
            if (!isHere(foot)) continue;
            var b = things.Near(Surface.Solid, 200);
            b.Cylinder(foot - Vector3.UnitY, foot + new Vector3(0, 8.4f, 0), 0.16f, 0.11f, 6, pole, caps: false);
            var across = new Vector3(side.X, 0, side.Y);
            b.Cylinder(foot + new Vector3(0, 7.9f, 0) - across * 0.9f, foot + new Vector3(0, 7.9f, 0) + across * 0.9f, 0.07f, 0.07f, 4, pole, caps: false);
            if (next is not { } end) continue;
            for (var wireSide = -1; wireSide <= 1; wireSide += 2)
            {
                Vector3 a = foot + across * (0.8f * wireSide) + new Vector3(0, 8.05f, 0), z = end + across * (0.8f * wireSide) + new Vector3(0, 8.05f, 0);
                // Five pieces need six pairs of vertices, hence 12.
                Wire(wires.Near(Surface.Wire, 12), a, z);
            }
        }

    }

    internal static void Wire(MeshBuilder b, Vector3 from, Vector3 to, float sag = 1.1f)
    {
        const float halfWidth = 0.025f;
        var pieces = sag > 0.5f ? 5 : 1;
        int lastLeft = 0, lastRight = 0;
        // The sag follows 4t(1 - t), which is 0 at both ends and 1 in the middle. A sag of 0.5 or
        // less gives one straight piece, since only the ends are drawn.
        for (var i = 0; i <= pieces; i++)
        {
            var t = i / (float)pieces;
            var p = Vector3.Lerp(from, to, t) - Vector3.UnitY * (sag * 4 * t * (1 - t));
            // Both vertices share one point and differ only in the signed half width passed along;
            // by position alone the strip has no width.
            int left = b.Vertex(p, to - from, wire, new(-halfWidth, 0)), right = b.Vertex(p, to - from, wire, new(halfWidth, 0));
            if (i > 0) { b.Triangle(lastLeft, left, right); b.Triangle(lastLeft, right, lastRight); }
            (lastLeft, lastRight) = (left, right);
        }
    }

    private IDisposable Near(Vector3 place, Vector2 forward, out MeshBuilder builder)
    {
        builder = things.Near(Surface.Solid, 600);
        // The angle is in degrees from +Z towards +X: forward (0, 1) gives 0 and (1, 0) gives 90.
        // Callers hold the result in a using, which ends the placement.
        return builder.At(place, MathF.Atan2(forward.X, forward.Y) * (180 / MathF.PI));
    }
}
