/*
 * Lines the roads outside towns with the border of the world's style, in pieces of 6 on both
 * sides. Draw walks each line, and At decides for both ends of a piece whether a border may stand
 * there; if either end is null, the piece becomes a gap. The pieces go to Hedge, Fence or Block,
 * and the first road may also get a start arch. Neighbouring pieces share their end points and
 * count on consecutive numbers, so that heights and colours carry on from one to the next.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Hedges, wire fences or safe blocks along the open road, with gaps at houses and wherever one may want to drive out.</summary>
internal sealed class RoadBorders(World world, Group things, Group wires, Group solid, Func<Vector3, bool> isHere)
{
    private const float Piece = 6, FromHouse = 13, FromRoad = 7.4f, FromBlock = 1.35f, StartArch = 214;

    private static readonly Rgba leaf = Rgba.Hex("4F6B34"), wood = Rgba.Hex("8C745A"), red = Rgba.Hex("C2402F"), white = Rgba.Hex("E9E4DA");

    private readonly RoadBorder kind = world.Style.Border;

    public void Draw()
    {
        if (kind == RoadBorder.None) return;
        foreach (var line in world.Roads.Lines)
        {
            if (line.Road.Kind == RoadKind.Town) continue;
            if (kind == RoadBorder.Blocks && line == world.Roads.Lines[0] && isHere(line.At(StartArch).Middle)) Arch(line.At(StartArch));
            // Keeps both ends of the road free, for a longer way with hedges and wire than with
            // blocks.
            var until = WorldPlan.StreetLength + (kind == RoadBorder.Blocks ? 6 : 55);
            for (var along = until; along + Piece < line.Length - until; along += Piece)
            {
                // The middle decides for the whole piece, so one that crosses the border of the
                // area is not cut.
                if (!isHere(line.At(along + Piece / 2).Middle)) continue;
                for (var hand = -1; hand <= 1; hand += 2)
                {
                    if (Post(along) is not { } from || Post(along + Piece) is not { } to) continue;
                    // Right times -hand points from either side back to the road.
                    Draw(from, to, (int)(along / Piece), line.At(along).Right * -hand);
                    // The posts beyond both ends are passed too, null at a gap or past the range.
                    // Blocks lay rails of their own instead.
                    if (kind != RoadBorder.Blocks) things.Wall(from, to, Post(along - Piece), Post(along + 2 * Piece));

                    Vector3? Post(float at) => at >= until && at < line.Length - until ? At(line, at, hand) : null;
                }
            }
        }
    }

    private Vector3? At(RoadLine line, float along, int hand)
    {
        if (RoadSections.SideAt(world, line, along, hand > 0) != RoadSide.Verge) return null;
        var spot = line.At(along);
        var p = spot.Beside(hand * (spot.HalfWidth + (kind == RoadBorder.Blocks ? FromBlock : FromRoad)));
        // Blocks stand at the height of the road and skip the tests below, which are for borders
        // out on the terrain.
        if (kind == RoadBorder.Blocks) return p;
        var flat = new Vector2(p.X, p.Z);
        // Slow noise along the road opens gaps, with hand shifting it so that the two sides
        // differ. The lower limit for wire gives it fewer gaps than hedges.
        if (Noise.Smooth(along / 170, line.Length / 9 + hand * 3, 170) < (kind == RoadBorder.Wire ? -0.25f : -0.08f)) return null;
        if (world.Landscape.Wood(flat) > 0.45f || world.Relief.LakeDistance(flat, out _) < 8 || world.Terrain.Steepness(flat) > 0.4f || world.Terrain.RoadDistance(flat) < FromRoad - 1) return null;
        if (world.Streams.Any(stream => !float.IsInfinity(stream.Distance(flat, stream.HalfWidth + 12, out _)))) return null;
        // The plain test on X spares the full distance for buildings far off.
        if (world.Buildings.Any(building => MathF.Abs(building.Place.X - p.X) < 40 && building.Ground.Distance(flat) < FromHouse)) return null;
        return p with { Y = world.Terrain.Height(flat) };
    }

    private void Draw(Vector3 from, Vector3 to, int number, Vector2 toRoad)
    {
        var inwards = new Vector3(toRoad.X, 0, toRoad.Y);
        switch (kind)
        {
            case RoadBorder.Hedges: Hedge(from, to, inwards, number); break;
            case RoadBorder.Wire: Fence(from, to); break;
            default: Block(from, to, inwards, number); break;
        }
    }

    private void Hedge(Vector3 from, Vector3 to, Vector3 inwards, int number)
    {
        const float half = 0.62f;
        var b = things.Near(Surface.Leaves, 60);
        // The height hangs on the number alone, so the end of one piece matches the start of the
        // next.
        float High(int at) => 1.25f + 0.35f * Noise.Chance(at, 1, 171);
        Vector3 up1 = Vector3.UnitY * High(number), up2 = Vector3.UnitY * High(number + 1), foot = Vector3.UnitY * -0.4f;
        var color = (leaf * (0.9f + 0.2f * Noise.Chance(number, 2, 171))) with { A = 0.03f };
        // Round: from one foot over the top to the other.
        (float Out, float Up)[] profile = [(-1, 0), (-1.1f, 0.7f), (-0.5f, 1), (0.5f, 1), (1.1f, 0.7f), (1, 0)];
        Span<int> near = stackalloc int[profile.Length], next = stackalloc int[profile.Length];
        for (var i = 0; i < profile.Length; i++)
        {
            var out1 = inwards * (profile[i].Out * half);
            var (normal, light) = (Vector3.UnitY * (0.4f + profile[i].Up) + out1, 0.75f + 0.4f * profile[i].Up);
            // Up runs from the foot, 0.4 below ground, to the top: at height 1.25, an Up of 0.7
            // lies at -0.4 + 1.65 * 0.7 = 0.755.
            near[i] = b.Vertex(from + out1 + foot + (up1 - foot) * profile[i].Up, normal, (color * light) with { A = 0.03f });
            next[i] = b.Vertex(to + out1 + foot + (up2 - foot) * profile[i].Up, normal, (color * light) with { A = 0.03f });
        }
        // Inwards flips between the sides of the road, and the order of the corners must flip with
        // it, or the hedge would face inside out.
        var turned = Vector3.Cross(to - from, inwards).Y > 0;
        for (var i = 0; i + 1 < profile.Length; i++)
        {
            var (a, c) = turned ? (i, i + 1) : (i + 1, i);
            b.Triangle(near[a], next[a], next[c]);
            b.Triangle(near[a], next[c], near[c]);
        }
        // Closes both ends with a lower and an upper quad across the profile, since a gap may
        // follow.
        foreach (var (end, up, out1) in new[] { (from, up1, from - to), (to, up2, to - from) })
        {
            Vector3 At(int i) => end + inwards * (profile[i].Out * half) + foot + (up - foot) * profile[i].Up;
            b.Quad(At(0), At(1), At(4), At(5), color * 0.85f, out1);
            b.Quad(At(1), At(2), At(3), At(4), color, out1);
        }
        // From afar one upright quad along the middle stands for the hedge.
        things.Far(Surface.Leaves, 8).Quad(from + foot, to + foot, to + up2, from + up1, color, inwards);
    }

    private void Fence(Vector3 from, Vector3 to)
    {
        var b = things.Near(Surface.Solid, 60);
        // Posts at the start and halfway; the one at the end belongs to the next piece, or a
        // running fence would have it twice.
        for (var i = 0; i < 2; i++)
        {
            var p = Vector3.Lerp(from, to, i * 0.5f);
            b.Cylinder(p - Vector3.UnitY * 0.4f, p + Vector3.UnitY * 1.25f, 0.07f, 0.06f, 4, wood);
        }
        foreach (var up in new[] { 0.4f, 0.78f, 1.15f }) RoadFurniture.Wire(wires.Near(Surface.Wire, 8), from + Vector3.UnitY * up, to + Vector3.UnitY * up, 0.03f);
    }

    /// <summary>Red and white in turn, filled with water: nobody gets hurt.</summary>
    private void Block(Vector3 from, Vector3 to, Vector3 inwards, int number)
    {
        const int blocks = 3;
        var b = solid.Near(Surface.Solid, 200);
        for (var i = 0; i < blocks; i++)
        {
            // Each block fills 0.94 of its third: in a piece of 6 that is 1.88, with a gap of
            // 0.12.
            Vector3 p = Vector3.Lerp(from, to, i / (float)blocks), q = Vector3.Lerp(from, to, (i + 0.94f) / blocks);
            // Counts blocks across pieces: piece 4 has 12 to 14, red, white, red, and piece 5 goes
            // on with 15 in white.
            var color = (number * blocks + i) % 2 == 0 ? red : white;
            Vector3 low = Vector3.UnitY * -0.15f, middle = Vector3.UnitY * 0.35f, high = Vector3.UnitY * 0.85f;
            foreach (var side in new[] { -1, 1 })
            {
                var out1 = inwards * side;
                b.Quad(p + low + out1 * 0.3f, q + low + out1 * 0.3f, q + middle + out1 * 0.26f, p + middle + out1 * 0.26f, color, out1);
                b.Quad(p + middle + out1 * 0.26f, q + middle + out1 * 0.26f, q + high + out1 * 0.12f, p + high + out1 * 0.12f, color * 1.05f, out1 + Vector3.UnitY * 0.2f);
            }
            foreach (var side in new[] { -0.28f, 0.28f }) solid.Rail(p + inwards * side, q + inwards * side);
            b.Quad(p + high - inwards * 0.12f, q + high - inwards * 0.12f, q + high + inwards * 0.12f, p + high + inwards * 0.12f, color, Vector3.UnitY);
        }
    }

    /// <summary>Where the first way begins.</summary>
    private void Arch(RoadSpot spot)
    {
        var half = spot.HalfWidth + 2.6f;
        Rgba[] flags = [red, white, Rgba.Hex("E0A83A"), Rgba.Hex("3F7FA6")];
        var b = things.Near(Surface.Solid, 3000);
        // Local +z faces back to the start of the road, so the letters at z 0.36 are read by those
        // who set out.
        using (b.At(spot.Middle, MathF.Atan2(-spot.Forward.X, -spot.Forward.Y) * (180 / MathF.PI)))
        {
            // Six drums of 1.1 reach from -0.2 to 6.4, into the beam, whose underside is at 6.15.
            for (var side = -1; side <= 1; side += 2)
                for (var i = 0; i < 6; i++) b.Cylinder(new(side * half, i * 1.1f - 0.2f, 0), new(side * half, (i + 1) * 1.1f - 0.2f, 0), 0.3f, 0.3f, 10, i % 2 == 0 ? red : white, caps: false);
            b.Box(new(0, 7.1f, 0), new(half * 2 + 1, 1.9f, 0.5f), red, 0.15f);
            // Smaller but 0.06 deeper than the red beam, so it shows on both faces inside a red
            // rim.
            b.Box(new(0, 7.1f, 0), new(half * 2 + 0.5f, 1.5f, 0.56f), Rgba.Hex("8E2D22"), 0.1f);
            NeonLetters.Write(b, "START", new(0, 7.1f, 0.36f), 1.05f, Rgba.Hex("FFF3D8"));
            b.Part((int)Surface.Solid);
            for (var i = 0; i < 12; i++)
            {
                // Spreads twelve pennants evenly about the middle, half / 6 apart, the outermost
                // half a step inside the pillars.
                var x = (i + 0.5f - 6) * half * 2 / 12;
                foreach (var side in new[] { -1, 1 }) b.Triangle(new(x - 0.35f, 6.1f, side * 0.01f), new(x + 0.35f, 6.1f, side * 0.01f), new(x, 5.45f, side * 0.01f), flags[i % 4], new(0, 0, side));
            }
        }
    }
}
