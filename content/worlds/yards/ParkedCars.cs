/*
 * Draws a parked car twice at the same place: a detailed body into the near builder and one plain
 * box into the far one. Paint and body shape follow from the seed alone, so a seed gives the same
 * car each time.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Cars that nobody drives: beside houses and shops.</summary>
internal static class ParkedCars
{
    private static readonly Rgba glass = Rgba.Hex("2F3B45") with { A = 0.8f }, rubber = Rgba.Hex("262525") with { A = 0 }, lamp = Rgba.Hex("E8E6DA") with { A = 0.6f }, tail = Rgba.Hex("8E2A24") with { A = 0.6f };
    private static readonly Rgba[] paints = [Rgba.Hex("B8BCC0"), Rgba.Hex("E4E3DE"), Rgba.Hex("2E3B4E"), Rgba.Hex("8F2F2A"), Rgba.Hex("3E5B45"), Rgba.Hex("45484C"), Rgba.Hex("C49A3A"), Rgba.Hex("5F7F9A")];

    public static readonly Vector3 Size = new(1.8f, 1.5f, 4.3f);

    /// <summary>Its front looks along +z.</summary>
    public static void Draw(MeshBuilder near, MeshBuilder far, Vector3 place, float heading, int seed)
    {
        var paint = paints[(int)(Noise.Hash(seed, 1, 110) % (uint)paints.Length)] with { A = 0.45f };
        var estate = Noise.Chance(seed, 2, 110) < 0.4f;
        using (near.At(place, heading))
        {
            near.Part((int)Surface.Lacquer);
            // Profile points are distance along the car, then height; the two numbers after them
            // are the sides between which the outline is stretched.
            near.Extrude([new(-2.12f, 0.3f), new(-2.15f, 0.85f), new(1.05f, 0.92f), new(2.08f, 0.74f), new(2.14f, 0.35f)], -0.88f, 0.88f, paint);
            // An estate's cabin ends further back, and the side and rear windows below repeat the
            // choice; change them together or the glass leaves the body.
            var rear = estate ? -2.02f : -1.75f;
            Vector2[] cabin = [new(rear, 0.85f), new(estate ? -1.8f : -1.1f, 1.42f), new(0.05f, 1.45f), new(0.95f, 0.88f)];
            near.Extrude(cabin, -0.72f, 0.72f, paint);
            for (var side = -1; side <= 1; side += 2)
            {
                // The glass sits at 0.735, just outside the cabin's side at 0.72, so the paint
                // doesn't cover it.
                near.Quad(new(side * 0.735f, 0.92f, rear + 0.25f), new(side * 0.735f, 1.36f, estate ? -1.65f : -1), new(side * 0.735f, 1.38f, 0), new(side * 0.735f, 0.92f, 0.72f), glass, new(side, 0, 0));
                foreach (var z in new[] { -1.3f, 1.35f }) near.Cylinder(new(side * 0.7f, 0.32f, z), new(side * 0.9f, 0.32f, z), 0.32f, 0.32f, 9, rubber);
                near.Box(new(side * 0.62f, 0.68f, 2.1f), new(0.36f, 0.16f, 0.06f), lamp);
                near.Box(new(side * 0.64f, 0.72f, -2.14f), new(0.32f, 0.16f, 0.05f), tail);
            }
            near.Quad(new(-0.66f, 0.95f, 0.9f), new(0.66f, 0.95f, 0.9f), new(0.62f, 1.4f, 0.16f), new(-0.62f, 1.4f, 0.16f), glass, new(0, 1, 1));
            near.Quad(new(-0.66f, 0.95f, rear - 0.03f), new(0.66f, 0.95f, rear - 0.03f), new(0.62f, 1.38f, (estate ? -1.86f : -1.2f)), new(-0.62f, 1.38f, estate ? -1.86f : -1.2f), glass, new(0, 0.5f, -1));
        }
        // One box in the same paint, from 0.25 to 1.25 high, stands in for the whole car at a
        // distance.
        using (far.At(place, heading)) far.Part((int)Surface.Lacquer).Box(new(0, 0.75f, 0), new(1.7f, 1, 4.2f), paint);
    }
}
