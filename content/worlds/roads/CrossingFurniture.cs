/*
 * Sets a signal post or sign beside each arm of a crossing that has lights, signs or a ring. Draw
 * takes foot and heading from Post, opens that frame on the builder and picks the shape by the
 * kind of crossing, so the shapes are written around the post, with y up and the face towards -z.
 * CrossingRules places its lit lamps by the same Post, Heads and Lens, so a change to these moves
 * lenses and lamps together.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Signal posts and signs where roads meet.</summary>
internal sealed class CrossingFurniture(CountryStyle style, Group things)
{
    private static readonly Rgba post = Rgba.Hex("8C9092"), red = Rgba.Hex("B93A2E"), white = Rgba.Hex("EFEDE6"), blue = Rgba.Hex("2B5C8A");
    private static readonly Rgba[] lenses = [Rgba.Hex("5A1F1B"), Rgba.Hex("5E4718"), Rgba.Hex("1E4A2C")];

    public void Draw(Crossing crossing)
    {
        foreach (var arm in crossing.Arms)
        {
            var (foot, heading) = Post(crossing, arm);
            var b = things.Near(Surface.Solid, 900);
            using (b.At(foot, heading))
                switch (crossing.Place.Crossing)
                {
                    case CrossingKind.Lights: Signal(b); break;
                    case CrossingKind.Signs: GiveWay(b); break;
                    // A kind without a case, such as Bend, leaves the arm bare.
                    case CrossingKind.Roundabout or CrossingKind.End: Ring(b); break;
                }
        }
    }

    /// <summary>The middles of the two signal heads on a post.</summary>
    public static readonly Vector3[] Heads = [new(0, 2.9f, 0), new(-3.3f, 5.6f, 0)];

    /// <summary>From the middle of a head; red is 0.</summary>
    public static Vector3 Lens(int number) => new(0, 0.33f - number * 0.33f, -0.135f);

    /// <summary>Cars come in on the left of who leaves; the post stands at their right, and looks where they look.</summary>
    public static (Vector3 Foot, float Heading) Post(Crossing crossing, Arm arm)
    {
        // Forward leads out of the crossing, so the negated vector turns local +z inwards, and
        // faces at -z meet the cars that come in.
        var spot = arm.At(crossing.Throat + 4.6f);
        return (spot.Beside(-spot.HalfWidth - 0.9f), MathF.Atan2(-spot.Forward.X, -spot.Forward.Y) * (180 / MathF.PI));
    }

    private void Signal(MeshBuilder b)
    {
        b.Cylinder(new(0, -0.3f, 0), new(0, 5.6f, 0), 0.09f, 0.08f, 6, post, caps: false);
        b.Cylinder(new(0, 5.5f, 0), new(-3.4f, 5.7f, 0), 0.07f, 0.06f, 5, post, caps: false);
        foreach (var head in Heads) Head(b, head);
    }

    private void Head(MeshBuilder b, Vector3 middle)
    {
        // Half the depth is 0.13; Lens sits at -0.135, just clear of the front.
        b.Box(middle, new(0.36f, 1.08f, 0.26f), style.Signals, 0.04f);
        for (var i = 0; i < 3; i++)
        {
            var lens = middle + Lens(i);
            b.Cylinder(lens, lens - Vector3.UnitZ * 0.01f, 0.12f, 0.12f, 10, lenses[i]);
            b.Box(lens + new Vector3(0, 0.13f, -0.07f), new(0.28f, 0.03f, 0.16f), style.Signals);
        }
    }

    private static void GiveWay(MeshBuilder b)
    {
        Pole(b);
        Triangle(b, 0.95f, -0.07f, red);
        // Both triangles share the centre at 2.5; the white one is smaller and 0.015 nearer the
        // driver, which leaves a red rim.
        Triangle(b, 0.62f, -0.085f, white);

        static void Triangle(MeshBuilder b, float side, float z, Rgba color) =>
            b.Triangle(new(-side / 2, 2.5f + side * 0.29f, z), new(side / 2, 2.5f + side * 0.29f, z), new(0, 2.5f - side * 0.58f, z), color, -Vector3.UnitZ);
    }

    private static void Ring(MeshBuilder b)
    {
        Pole(b);
        b.Cylinder(new(0, 2.5f, -0.06f), new(0, 2.5f, -0.08f), 0.42f, 0.42f, 16, blue);
        for (var i = 0; i < 3; i++)
        {
            // One bar each at 0, 120 and 240 degrees, the first straight up.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3);
            b.Box(new(sin * 0.22f, 2.5f + cos * 0.22f, -0.09f), new(0.16f, 0.1f, 0.01f), white);
        }
    }

    private static void Pole(MeshBuilder b) => b.Cylinder(new(0, -0.4f, 0), new(0, 2.9f, 0), 0.05f, 0.05f, 5, post, caps: false);
}
