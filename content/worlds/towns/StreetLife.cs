/*
 * Furnishes the pavements along a town's roads and the middles of its roundabouts, and collects
 * blocks for the things that should stop a vehicle. Draw steps along every road line in fixed
 * slots on both sides; IsFree and NearLamp rule slots out, and Place picks what stands there from
 * a seed made of the position. The isHere test limits the work to places this object is
 * responsible for. StandAt is called with the new place before anything is drawn there.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>What stands on the pavements of a town, at their outer edge: trees, benches, flower tubs, bicycles, and a column with posters.</summary>
internal sealed class StreetLife(World world, Group things, Func<Vector3, bool> isHere)
{
    private const float Slot = 7.4f, FromKerb = 1.72f, LampPhase = 12, FromBoard = 24, BeforeCrossing = 16;

    private static readonly Rgba concrete = Rgba.Hex("A8A397"), wood = Rgba.Hex("8A6442"), iron = Rgba.Hex("4A5055"), soil = Rgba.Hex("5A4737"), leaf = Rgba.Hex("557A33"), cream = Rgba.Hex("E9DFC8");
    private static readonly Rgba[] blossoms = [Rgba.Hex("D8443C"), Rgba.Hex("E9B43A"), Rgba.Hex("E58AA8"), Rgba.Hex("F1EDE2"), Rgba.Hex("8F6BB8")],
        paints = [Rgba.Hex("B4432F"), Rgba.Hex("3F6A8C"), Rgba.Hex("DDA52E"), Rgba.Hex("4F7A58")];

    private readonly Vector3[] boards = [.. RoadBoard.AllOf(world.Plan).Select(board => board.Position)];
    /// <summary>
    /// Draw appends to this list and returns the list itself, so a second Draw on the same object
    /// would add its blocks again.
    /// </summary>
    private readonly List<Block> solids = [];

    /// <summary>Answers what one can run into.</summary>
    public IReadOnlyList<Block> Draw()
    {
        foreach (var line in world.Roads.Lines)
        {
            // Distances count from the line's start, so the far throat is taken off its length.
            // With a length of 200 and throats of 20, from is 20 and to is 180, and slots run from
            // 36 up to, but not including, 164.
            var (from, to) = (world.Roads.CrossingOf(line.Road.From).Throat, line.Length - world.Roads.CrossingOf(line.Road.To).Throat);
            for (var along = from + BeforeCrossing; along < to - BeforeCrossing; along += Slot)
                for (var hand = -1; hand <= 1; hand += 2)
                    if (IsFree(line, along, hand) && !NearLamp(along - from, hand)) Place(line, along, hand);
        }
        foreach (var crossing in world.Roads.Crossings)
            if (crossing.IsRound && isHere(crossing.Middle)) Island(crossing);
        return solids;
    }

    /// <summary>The middle of a roundabout: rocks and spruces in a ring of flowers.</summary>
    private void Island(Crossing crossing)
    {
        var (middle, radius) = (crossing.Middle, crossing.InnerRadius);
        things.StandAt(middle);
        for (var i = 0; i < 5; i++)
        {
            // The first plant stands in the middle, the other four at 72, 144, 216 and 288
            // degrees; the rocks are turned by 36 to fall between these directions.
            var place = On(i * 72, i == 0 ? 0 : 0.34f);
            PlantShapes.Draw(things, world.Style.IslandPlants[i == 0 ? 0 : 1], place, 0.7f + 0.1f * (i % 3), i);
            solids.Add(new(place, new(0.8f, 3, 0.8f), 0));
            PlantShapes.Draw(things, world.Style.Rock, On(i * 72 + 36, 0.42f), 0.8f + 0.15f * (i % 2), i + 9);
        }
        const int beds = 24;
        // The last argument changes the blossom after four tubs: 0 to 3 take the first colour, 4
        // to 7 the second.
        for (var i = 0; i < beds; i++) Tub(On(i * 360f / beds, 0.68f), i * 31, 0.75f, 0.22f, 8, i / 4);

        // It is a low mound.
        Vector3 On(float heading, float share)
        {
            // The share is a part of the inner radius, and the height falls with its square: 1.1
            // in the middle, about 0.71 at the flower ring's 0.68.
            var out1 = WorldPlan.Forward(heading) * radius * share;
            return middle + new Vector3(out1.X, 1.1f - 0.85f * share * share, out1.Y);
        }
    }

    /// <summary>Whole pavement before and behind, too: trucks swing out where they turn into a yard.</summary>
    private bool IsFree(RoadLine line, float along, int hand)
    {
        // Samples 6 behind, the slot itself and 6 ahead; one miss on this side rejects the slot.
        for (var ahead = -6; ahead <= 6; ahead += 6)
            if (line.TownShare(along + ahead) < 0.98f || RoadSections.SideAt(world, line, along + ahead, hand > 0) != RoadSide.Walk) return false;
        return true;
    }

    private static bool NearLamp(float sinceFirst, int hand)
    {
        // Lamps are taken to stand 12 past the throat and then every LampDistance, even ones at
        // hand 1 and odd ones at -1. Rounding finds the nearest, which blocks only its own side,
        // and only closer than 3. The first slot, at 16, is 4 from lamp 0.
        var lamp = MathF.Round((sinceFirst - LampPhase) / RoadFurniture.LampDistance);
        return hand == ((int)lamp % 2 == 0 ? 1 : -1) && MathF.Abs(sinceFirst - LampPhase - lamp * RoadFurniture.LampDistance) < 3;
    }

    private void Place(RoadLine line, float along, int hand)
    {
        var spot = line.At(along);
        var place = spot.Beside(hand * (spot.HalfWidth + FromKerb), 0.13f);
        if (!isHere(place)) return;
        things.StandAt(place);
        // The mask keeps the seed between 0 and 0xffffff, so the remainders that index the colour
        // arrays can't be negative.
        var seed = (int)Noise.Hash((int)place.X, (int)place.Z, 140) & 0xffffff;
        // Turns local +z back towards the road: with Right at (1, 0), hand 1 gives -90 degrees and
        // hand -1 gives 90. The bench relies on this, as its backrest is on the -z side.
        var heading = MathF.Atan2(-hand * spot.Right.X, -hand * spot.Right.Y) * (180 / MathF.PI);
        var choice = Noise.Chance(seed, 1, 140);
        // The choice must be drawn before this test, because a tree has to keep 24 from a road
        // board and anything else only 3.
        if (boards.Any(board => Vector3.Distance(board, place) < (choice < 0.36f ? FromBoard : 3))) return;
        // The limits are cumulative: the ranges are 0.36 wide for a tree, 0.18 for a tub, 0.14 for
        // a bench, 0.10 for bicycles and 0.04 for a column. From 0.82 up the slot stays empty.
        if (choice < 0.36f)
        {
            // A stem without branches below, so that one sees the houses behind.
            Tub(place, heading, 0.42f, 0.3f, 0, seed);
            PlantShapes.Draw(things, world.Style.StreetTree, place, 0.62f + 0.14f * Noise.Chance(seed, 2, 140), seed);
            solids.Add(new(place, new(0.8f, 3, 0.8f), heading));
        }
        else if (choice < 0.54f) Tub(place, heading, 0.55f, 0.5f, 9, seed);
        else if (choice < 0.68f) Bench(place, heading);
        else if (choice < 0.78f) Bicycles(place, heading, seed);
        else if (choice < 0.82f) Column(place, heading, seed);
    }

    private void Tub(Vector3 place, float heading, float radius, float height, int flowers, int seed)
    {
        var b = things.Near(Surface.Solid, 400);
        using (b.At(place, heading))
        {
            b.Cylinder(default, new(0, height, 0), radius * 0.85f, radius, 8, concrete, caps: false);
            b.Cylinder(new(0, height - 0.06f, 0), new(0, height - 0.04f, 0), radius * 0.95f, radius * 0.95f, 8, flowers > 0 ? leaf : soil);
            var color = blossoms[seed % blossoms.Length];
            for (var i = 0; i < flowers; i++)
            {
                var (sin, cos) = MathF.SinCos(i * 2.4f);
                // Turning 2.4 radians per flower while the distance grows with the root of i
                // spreads them evenly in a spiral. With a radius of 0.55, the ninth stands 0.44
                // out, still inside the rim.
                var p = new Vector3(sin, 0, cos) * radius * 0.28f * MathF.Sqrt(i) + Vector3.UnitY * (height - 0.05f);
                b.Cylinder(p, p + new Vector3(0, 0.24f, 0), 0.16f, 0.03f, 4, color * (0.9f + 0.05f * (i % 4)), caps: false);
            }
        }
    }

    private void Bench(Vector3 place, float heading)
    {
        var b = things.Near(Surface.Solid, 300);
        using (b.At(place, heading))
        {
            for (var i = 0; i < 3; i++) b.Box(new(0, 0.46f, -0.14f + i * 0.16f), new(1.8f, 0.05f, 0.13f), wood);
            for (var i = 0; i < 2; i++) b.Box(new(0, 0.68f + i * 0.17f, -0.24f), new(1.8f, 0.13f, 0.05f), wood);
            foreach (var x in new[] { -0.75f, 0.75f })
            {
                b.Box(new(x, 0.22f, 0), new(0.07f, 0.44f, 0.4f), iron);
                b.Box(new(x, 0.65f, -0.28f), new(0.06f, 0.5f, 0.05f), iron);
            }
            b.Cylinder(new(1.5f, 0.2f, 0), new(1.5f, 0.85f, 0), 0.2f, 0.22f, 8, paints[3] * 0.8f);
        }
    }

    /// <summary>Two or three in their stand.</summary>
    private void Bicycles(Vector3 place, float heading, int seed)
    {
        var b = things.Near(Surface.Solid, 900);
        for (var i = 0; i < 2 + seed % 2; i++)
            using (b.At(place, heading + 90))
            {
                var (x, paint) = ((i - 1) * 0.55f, paints[(seed + i) % paints.Length]);
                foreach (var z in new[] { -0.5f, 0.5f })
                {
                    b.Cylinder(new(x - 0.02f, 0.33f, z), new(x + 0.02f, 0.33f, z), 0.33f, 0.33f, 8, Works.Rubber);
                    // The steel disc is 0.005 wider than the tyre on each side, so it shows
                    // instead of vanishing inside.
                    b.Cylinder(new(x - 0.025f, 0.33f, z), new(x + 0.025f, 0.33f, z), 0.26f, 0.26f, 8, Works.Steel);
                }
                Vector3 rear = new(x, 0.33f, -0.5f), front = new(x, 0.33f, 0.5f), saddle = new(x, 0.82f, -0.22f), bar = new(x, 0.88f, 0.32f), pedal = new(x, 0.3f, -0.05f);
                foreach (var (p, q) in new[] { (rear, saddle), (rear, pedal), (pedal, saddle), (pedal, bar), (saddle, bar), (front, bar) }) b.Cylinder(p, q, 0.025f, 0.025f, 4, paint, caps: false);
                b.Box(saddle + new Vector3(0, 0.06f, 0), new(0.12f, 0.06f, 0.26f), Works.Rubber);
                b.Box(bar + new Vector3(0, 0.06f, 0), new(0.5f, 0.04f, 0.05f), iron);
            }
    }

    private void Column(Vector3 place, float heading, int seed)
    {
        solids.Add(new(place, new(1.2f, 3, 1.2f), heading));
        var b = things.Near(Surface.Solid, 500);
        using (b.At(place, heading))
        {
            b.Cylinder(default, new(0, 0.35f, 0), 0.6f, 0.58f, 10, concrete, caps: false);
            b.Cylinder(new(0, 0.35f, 0), new(0, 2.5f, 0), 0.54f, 0.54f, 10, cream, caps: false);
            b.Cylinder(new(0, 2.5f, 0), new(0, 2.62f, 0), 0.66f, 0.66f, 10, paints[3] * 0.7f);
            b.Cylinder(new(0, 2.62f, 0), new(0, 3, 0), 0.6f, 0.05f, 10, paints[3] * 0.8f, caps: false);
            for (var i = 0; i < 6; i++)
                using (b.At(default, i * 60))
                {
                    var (low, paint) = (0.6f + 0.3f * (i % 2), paints[(seed + i) % paints.Length]);
                    // This turn nests in the column's frame, so z points outwards. The poster's
                    // face is at 0.55, and the cream patches start exactly there.
                    b.Box(new(0, low + 0.55f, 0.54f), new(0.46f, 1.05f, 0.02f), paint);
                    b.Box(new(0, low + 0.72f, 0.555f), new(0.3f, 0.3f, 0.01f), cream);
                    b.Box(new(0, low + 0.3f, 0.555f), new(0.34f, 0.08f, 0.01f), cream);
                }
        }
    }
}
