/*
 * Places animals and hay bales on the fields of one terrain cell, and piers with boats on its
 * shores. Draw walks a loose grid, asks the landscape what grows at each spot and lets the field's
 * number decide whether anything stands there. Each bale or cow goes into the mesh and, as a box
 * with the same heading, into the list that is returned. Boats runs last and adds to the mesh
 * only. Places and looks come from noise on the position, so a cell drawn twice comes out the
 * same.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Cows on the pastures, bales of hay on the mown fields, and boats by the shore.</summary>
internal sealed class FarmLife(World world, Group group, Vector3 corner)
{
    private const float Spacing = 27;

    private static readonly Rgba straw = Rgba.Hex("B79F5C"), strawEnd = Rgba.Hex("A48C4E"), horn = Rgba.Hex("D9CDB4"), plank = Rgba.Hex("8A6B4C");
    private static readonly Rgba[] coats = [Rgba.Hex("7A5338"), Rgba.Hex("8C6446"), Rgba.Hex("E4DDD0"), Rgba.Hex("4A3A30")], hulls = [Rgba.Hex("B4432F"), Rgba.Hex("E4E0D6"), Rgba.Hex("3F6A8C"), Rgba.Hex("4F7A58")];

    /// <summary>Answers what one can run into.</summary>
    public List<Block> Draw()
    {
        var solids = new List<Block>();
        for (var z = Spacing / 2; z < Terrain.CellSize; z += Spacing)
            for (var x = Spacing / 2; x < Terrain.CellSize; x += Spacing)
            {
                // The mask clears the sign bit, so the seed is never negative and can index the
                // coats by its remainder.
                var seed = (int)Noise.Hash((int)(corner.X + x), (int)(corner.Z + z), 130) & 0xffffff;
                // With chances from 0 to 1, a spot moves up to 4.5 metres each way on both axes,
                // so neighbours in the grid stay at least 18 apart.
                var p = new Vector2(corner.X + x, corner.Z + z) + 9 * new Vector2(Noise.Chance(seed, 1, 130) - 0.5f, Noise.Chance(seed, 2, 130) - 0.5f);
                var field = world.Landscape.FieldAt(p);
                if (field.Edge < 7 || world.Terrain.RoadDistance(p) < 7 || world.Buildings.Any(b => b.Ground.Distance(p) < 3)) continue;
                var place = new Vector3(p.X, world.Terrain.Height(p), p.Y);
                var heading = 360 * Noise.Chance(seed, 3, 130);
                // The field's number decides for the whole field: hay on fields 3, 6 or 9 has
                // bales at each free spot, pasture on fields 2, 5 or 8 has cows at some of them.
                if (field.Crop == Crop.Hay && field.Id % 3 == 0)
                {
                    Bale(place, heading);
                    solids.Add(new(place, new(1.3f, 1.5f, 1.5f), heading));
                }
                else if (field.Crop == Crop.Pasture && field.Id % 3 == 2 && Noise.Chance(seed, 4, 130) < 0.55f)
                {
                    Cow(place, heading, seed);
                    solids.Add(new(place, new(0.8f, 1.5f, 2.3f), heading));
                }
            }
        Boats();
        return solids;
    }

    private void Bale(Vector3 place, float heading)
    {
        var b = group.Near(Surface.Solid, 120);
        using (b.At(place, heading))
        {
            // The bale lies along x with its middle at 0.7 and a radius of 0.75, so it sinks 5
            // centimetres into the ground and leaves no gap on uneven land.
            b.Cylinder(new(-0.62f, 0.7f, 0), new(0.62f, 0.7f, 0), 0.75f, 0.75f, 11, straw, caps: false);
            // The ends are very flat cones that run to a point over 4 centimetres, in place of
            // caps.
            for (var side = -1; side <= 1; side += 2) b.Cylinder(new(side * 0.62f, 0.7f, 0), new(side * 0.66f, 0.7f, 0), 0.75f, 0, 11, strawEnd, caps: false);
        }
    }

    private void Cow(Vector3 place, float heading, int seed)
    {
        var b = group.Near(Surface.Solid, 500);
        // There are four coats and the head below also goes by seed % 4, so coat and pose are
        // tied: the cows that look up wear the first coat.
        var coat = coats[seed % coats.Length];
        using (b.At(place, heading))
        {
            b.Box(new(0, 1, 0), new(0.68f, 0.72f, 1.65f), coat, 0.13f);
            // One centimetre wider than the body but lower than its back, so this darker patch
            // shows on the flanks alone.
            b.Box(new(0, 1.1f, 0.3f), new(0.69f, 0.4f, 0.5f), coat * 0.82f);
            // Some look up, most of them graze.
            var head = seed % 4 == 0 ? new Vector3(0, 1.45f, 1.25f) : new Vector3(0, 0.5f, 1.3f);
            b.Cylinder(new(0, 1.15f, 0.7f), head, 0.24f, 0.17f, 6, coat);
            b.Box(head + new Vector3(0, 0, 0.12f), new(0.3f, 0.32f, 0.5f), coat * 0.94f, 0.07f);
            b.Box(head + new Vector3(0, 0.16f, 0), new(0.62f, 0.06f, 0.08f), horn);
            // The legs reach from 2 centimetres below ground to 0.68, just inside the belly, which
            // begins at 0.64.
            foreach (var (x, z) in new[] { (-0.24f, -0.66f), (0.24f, -0.66f), (-0.24f, 0.62f), (0.24f, 0.62f) }) b.Box(new(x, 0.33f, z), new(0.16f, 0.7f, 0.17f), coat * 0.8f);
            b.Cylinder(new(0, 1.3f, -0.85f), new(0, 0.6f, -0.95f), 0.04f, 0.03f, 4, coat * 0.7f, caps: false);
        }
    }

    /// <summary>A pier where the shore is nearest to a town, with boats on both sides.</summary>
    private void Boats()
    {
        foreach (var pier in world.Piers)
        {
            // The cell that holds the shore point draws the whole pier, even where it reaches into
            // the next cell.
            if (!IsHere(pier.Shore)) continue;
            var b = group.Near(Surface.Solid, 3000);
            // Turns local z towards the open water: an Out of (0, 1) gives 0 degrees, (1, 0) gives
            // 90. Heights inside this scope count from the pier's level.
            using (b.At(new Vector3(pier.Shore.X, pier.Level, pier.Shore.Y), MathF.Atan2(pier.Out.X, pier.Out.Y) * (180 / MathF.PI)))
            {
                const float length = 26;
                // The planks run from 4 metres behind the shore point to 22 beyond it.
                b.Box(new(0, 0.75f, length / 2 - 4), new(2.2f, 0.16f, length), plank);
                for (var z = -2f; z < length - 4; z += 4)
                    for (var side = -1; side <= 1; side += 2) b.Cylinder(new(side, -3, z), new(side, 1.25f, z), 0.12f, 0.12f, 6, plank * 0.7f);
                // Even numbers lie on one side and odd ones on the other, in pairs at 4, 10 and 16
                // metres, since i / 2 is a whole division. Each is turned 4 degrees one way or the
                // other, and the last carries the sail.
                for (var i = 0; i < 6; i++) Boat(b, new((i % 2 * 2 - 1) * 2.6f, 0, 4 + i / 2 * 6), i % 2 * 8 - 4, i, sail: i == 5);
            }
        }
    }

    private static void Boat(MeshBuilder b, Vector3 place, float heading, int number, bool sail)
    {
        var paint = hulls[number % hulls.Length];
        using (b.At(place, heading, sail ? 1.7f : 1))
        {
            // The outline seen from above, as x and z, going round once from the stern with the
            // bow at 2.4. The loop closes it by wrapping the index.
            Vector2[] deck = [new(0, -2.1f), new(0.75f, -1.9f), new(0.85f, 0), new(0.55f, 1.5f), new(0, 2.4f), new(-0.55f, 1.5f), new(-0.85f, 0), new(-0.75f, -1.9f)];
            for (var i = 0; i < deck.Length; i++)
            {
                var (p, q) = (deck[i], deck[(i + 1) % deck.Length]);
                // The hull narrows towards its bottom. The sum of both corners serves as the
                // normal, as it points away from the middle of the boat.
                b.Quad(new(p.X * 0.6f, -0.25f, p.Y * 0.85f), new(q.X * 0.6f, -0.25f, q.Y * 0.85f), new(q.X, 0.45f, q.Y), new(p.X, 0.45f, p.Y), paint, new(p.X + q.X, 0, p.Y + q.Y));
                // A fan around a point lower than the rim forms the hollow inside.
                b.Triangle(new(0, 0.2f, 0), new(p.X * 0.95f, 0.34f, p.Y * 0.95f), new(q.X * 0.95f, 0.34f, q.Y * 0.95f), plank, Vector3.UnitY);
            }
            for (var seat = -1; seat <= 1; seat++) b.Box(new(0, 0.4f, seat * 1.1f), new(1.3f, 0.06f, 0.3f), plank * 1.1f);
            if (!sail) return;
            b.Cylinder(new(0, 0, 0.5f), new(0, 6, 0.5f), 0.06f, 0.04f, 5, plank, caps: false);
            // Two sheets a little apart, each with its own normal, so that both sides of the sail
            // are lit for themselves.
            foreach (var side in new[] { -1, 1 }) b.Triangle(new(side * 0.01f, 0.9f, 0.4f), new(side * 0.01f, 5.8f, 0.45f), new(side * 0.01f, 0.9f, -2), Rgba.Hex("F2EEE4"), new(side, 0, 0));
        }
    }

    /// <summary>
    /// Lower borders count and upper ones do not, so a point on a border belongs to one cell.
    /// </summary>
    private bool IsHere(Vector2 p) => p.X >= corner.X && p.Y >= corner.Z && p.X < corner.X + Terrain.CellSize && p.Y < corner.Z + Terrain.CellSize;
}
