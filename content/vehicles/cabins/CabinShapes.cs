/*
 * Models the fixed inside of a cab from a CabinPlan, in the truck's space: x to the right, y up, z
 * forwards. Inside draws the dashboard, glasses, roof, doors, mirrors and seats in one go, while
 * the steering wheel, mirror glass, wipers and windscreen have methods of their own. The matrices
 * and sizes at the top are shared with CabinInstruments, which lays the live displays on the same
 * places. Most measures hang on the windscreen's foot, its z and the driver's eyes, so a plan
 * moves whole groups at once. Parts for both sides are modelled for the right and mirrored.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

/// <summary>Dashboard, doors, pillars and seats around the driver.</summary>
internal sealed class CabinShapes(CabinPlan t)
{
    /// <summary>
    /// Floor is a height in the truck's space that no plan changes; Depth is how far the dashboard
    /// reaches back from the windscreen.
    /// </summary>
    private const float Floor = 1.30f, Depth = 0.44f;

    /// <summary>Where the dials are read, and how they lean.</summary>
    public Matrix4x4 Dials => Leaning(new(t.Eye.X, t.ScreenFoot + 0.015f, t.ScreenZ - Depth - 0.035f), 0, 32);
    /// <summary>
    /// With the default plan this is (0.01, 2.11, 2.475): right of the dials and turned towards the
    /// driver, as the resources on his left are turned the other way.
    /// </summary>
    public Matrix4x4 Navigator => Leaning(new(t.Eye.X + 0.56f, t.ScreenFoot + 0.05f, t.ScreenZ - Depth - 0.045f), 22, 24);
    public Matrix4x4 Resources => Leaning(new(t.Eye.X - 0.395f, t.ScreenFoot + 0.07f, t.ScreenZ - Depth - 0.03f), -16, 32);
    public Matrix4x4 SteeringWheel => Leaning(new(t.Eye.X, t.ScreenFoot - 0.225f, t.ScreenZ - Depth - 0.25f), 0, 38);

    /// <summary>Of the dials, the navigator, and each of the three resources.</summary>
    public static readonly Vector2 DialsSize = new(0.46f, 0.165f), NavigatorSize = new(0.26f, 0.165f), ResourceSize = new(0.085f, 0.10f);

    /// <summary>Left edge of the resources to the next.</summary>
    public const float ResourcePitch = 0.095f;

    public void Inside(MeshBuilder b)
    {
        Dashboard(b);
        Instruments(b);
        Roof(b);
        // Both doors are alike, so the side is ignored; the mirrors need it, because MirrorPlace
        // turns and places each one differently.
        b.BothSides(_ => Door(b));
        b.BothSides(side => Mirror(b, side));
        // The test also guards the taper in Bonnet, which divides by this length.
        if (t.Bonnet > 0) Bonnet(b);
        Seat(b, t.Eye.X);
        Seat(b, -t.Eye.X);
        // The top of the floor lies exactly at Floor: the middle is 0.03 lower and the board 0.06
        // thick.
        b.Box(new(0, Floor - 0.03f, t.ScreenZ - 1f), new(t.HalfWidth * 2, 0.06f, 2.0f), t.Upper);
        // It stands on the floor, from 1.30 to 3.20, and its front face reaches 0.03 over the
        // floor's rear edge, so no gap shows.
        b.Box(new(0, 2.25f, t.ScreenZ - 2.07f), new(t.HalfWidth * 2 + 0.3f, 1.9f, 0.2f), t.Lining);
        b.Box(new(t.Eye.X + 0.55f, Floor + 0.16f, t.ScreenZ - 1.1f), new(0.34f, 0.32f, 0.9f), t.Upper, 0.04f);
        b.Pipe(0.014f, 6, Tints.Steel, new(t.Eye.X + 0.46f, Floor + 0.3f, t.ScreenZ - 0.84f), new(t.Eye.X + 0.44f, Floor + 0.60f, t.ScreenZ - 0.90f));
        b.Turned(new(t.Eye.X + 0.44f, Floor + 0.58f, t.ScreenZ - 0.90f), Vector3.UnitY, [(0, 0.02f), (0.03f, 0.034f), (0.07f, 0.03f), (0.085f, 0.012f)], 10, t.Accent);
    }

    /// <summary>About its own middle; the driver looks at it along z.</summary>
    public void Wheel(MeshBuilder b)
    {
        // The rim is a ring of 28 segments with 8 faces around the tube. At(i, k) gives the corner
        // at angle i of the ring and k of the tube; index 28 or 8 lands on the start again, so the
        // ring closes without a remainder.
        const int sides = 28, around = 8;
        const float radius = 0.225f, thick = 0.016f;
        Vector3 At(int i, int k)
        {
            float a = i * MathF.Tau / sides, c = k * MathF.Tau / around;
            var outwards = new Vector3(MathF.Cos(a), MathF.Sin(a), 0);
            return outwards * (radius + thick * MathF.Cos(c)) + Vector3.UnitZ * (thick * MathF.Sin(c));
        }
        for (var i = 0; i < sides; i++)
        {
            var angle = (i + 0.5f) * MathF.Tau / sides;
            var middle = new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0) * radius;
            // The last argument points from the tube's core to the middle of the face, which tells
            // the builder where outside is. Segments 13 and 14 meet at 180°, 27 and 0 at 0°, so
            // the accent marks a grip of about 26° on the left and on the right.
            for (var k = 0; k < around; k++)
                b.Quad(At(i, k), At(i + 1, k), At(i + 1, k + 1), At(i, k + 1), i is 13 or 14 or 27 or 0 ? t.Accent : Tints.Plastic, At(i, k) + At(i + 1, k + 1) - 2 * middle);
        }
        // Turns a plate's outline to face the driver: more height means a smaller z, thus nearer
        // to him. The emblem's 0.052 therefore stands out beyond the pad's 0.045.
        Vector3 Flat(Vector2 p, float h) => new(p.X, p.Y, 0.03f - h);
        b.Plate(Outline.Rounded(Outline.Of((-0.09f, 0.05f), (0.09f, 0.05f), (0.07f, -0.08f), (-0.07f, -0.08f)), 0.03f), 0.045f, 0.015f, t.Upper, Flat);
        b.Plate(Outline.Of((-0.03f, 0.015f), (0.03f, 0.015f), (0, -0.035f)), 0.052f, 0.004f, Tints.Chrome, Flat);
        b.BothSides(_ => b.Plate(Outline.Of((0.06f, 0.03f), (0.22f, 0.02f), (0.22f, -0.015f), (0.06f, -0.03f)), 0.03f, 0.008f, Tints.Plastic, Flat));
        b.Plate(Outline.Of((-0.03f, -0.06f), (0.03f, -0.06f), (0.022f, -0.215f), (-0.022f, -0.215f)), 0.03f, 0.008f, Tints.Plastic, Flat);
        b.Turned(new(0, 0, 0.02f), Vector3.UnitZ, [(0, 0.05f), (0.30f, 0.04f)], 10, Tints.Plastic, false);
    }

    /// <summary>The glass of a mirror, with the picture turned round in it. Modelled for the right.</summary>
    public void MirrorGlass(MeshBuilder b, int side)
    {
        using (b.At(MirrorPlace(side)))
        {
            // The housing's face lies at z -0.03, so the glass sits 6 mm before it. Even for the
            // left the place has a positive x, so the builder must already be mirrored when this
            // is called for that side.
            const float x = 0.095f, y = 0.25f, z = -0.036f;
            var white = MeshBuilder.Paint("#ffffff");
            // On the left the shape is mirrored already.
            float near = side > 0 ? 1 : 0, far = 1 - near;
            // On the right u falls from 1 to 0 along x, which turns the picture round; v is 1 at
            // the bottom edge and 0 at the top.
            int p = b.Vertex(new(-x, -y, z), -Vector3.UnitZ, white, new(near, 1)), q = b.Vertex(new(x, -y, z), -Vector3.UnitZ, white, new(far, 1));
            int r = b.Vertex(new(x, y, z), -Vector3.UnitZ, white, new(far, 0)), s = b.Vertex(new(-x, y, z), -Vector3.UnitZ, white, new(near, 0));
            // Both triangles go round in the same sense, so their right-hand normal is -z like
            // that of the vertices.
            b.Triangle(p, r, q);
            b.Triangle(p, s, r);
        }
    }

    /// <summary>Modelled for the right. That one hangs further back, where the driver sees it past the pillar, and both below the small map.</summary>
    public Matrix4x4 MirrorPlace(int side) =>
        Matrix4x4.CreateFromQuaternion(Turn.FromEuler(0, side > 0 ? 32 : 14, 0)) * Matrix4x4.CreateTranslation(t.HalfWidth + 0.32f, t.Eye.Y - 0.13f, t.ScreenZ - (side > 0 ? 0.38f : 0.06f));

    /// <summary>Where a wiper turns; at rest it lies along x.</summary>
    public IEnumerable<Vector3> Wipers => [new(-0.95f, t.ScreenFoot, t.ScreenZ + 0.01f), new(0.02f, t.ScreenFoot, t.ScreenZ + 0.01f)];

    /// <summary>Its arm lies in the leaning screen.</summary>
    public void Wiper(MeshBuilder b) => b.Pipe(0.009f, 4, Tints.Shade, default, new(0.82f, 0.055f, -0.015f));

    /// <summary>
    /// Degrees from upright: a rake of 0.26 over a height of 0.86 gives about 16.8.
    /// </summary>
    public float ScreenLean => MathF.Atan2(t.Rake, t.ScreenTop - t.ScreenFoot) * 180 / MathF.PI;

    /// <summary>Clear as air until rain falls on it.</summary>
    public void Windscreen(MeshBuilder b)
    {
        float x = t.HalfWidth - 0.03f, low = t.ScreenFoot - 0.02f;
        b.Quad(new(-x, low, t.ScreenZ + 0.03f), new(x, low, t.ScreenZ + 0.03f), new(x, t.ScreenTop, t.ScreenZ - t.Rake + 0.03f), new(-x, t.ScreenTop, t.ScreenZ - t.Rake + 0.03f), Rgba.White, -Vector3.UnitZ);
    }

    /// <summary>
    /// Turns the part about its own origin and only then moves it; the other way round the turn
    /// would swing the place as well.
    /// </summary>
    private static Matrix4x4 Leaning(Vector3 place, float yaw, float pitch) => Matrix4x4.CreateFromQuaternion(Turn.FromEuler(pitch, yaw, 0)) * Matrix4x4.CreateTranslation(place);

    private void Dashboard(MeshBuilder b)
    {
        float z = t.ScreenZ, y = t.ScreenFoot, near = z - Depth;
        // The outline is a section in z and y, drawn out along x over the whole width of the cab.
        b.Drawn(Outline.Of((z, y - 0.02f), (near + 0.12f, y + 0.01f), (near, y - 0.02f), (near - 0.05f, y - 0.14f), (near - 0.01f, y - 0.22f), (z, y - 0.22f)), -t.HalfWidth, t.HalfWidth, 0, t.Upper);
        b.Drawn(Outline.Of((near - 0.015f, y - 0.22f), (near + 0.10f, Floor + 0.22f), (z, Floor + 0.1f), (z, y - 0.22f)), -t.HalfWidth, t.HalfWidth, 0, t.Lower);
        b.Box(new(0, y - 0.20f, near - 0.03f), new(t.HalfWidth * 2, 0.022f, 0.03f), t.Accent, 0.006f);
        foreach (var x in new[] { -1.0f, 0.34f, 0.98f })
        {
            b.Box(new(x, y - 0.085f, near - 0.03f), new(0.17f, 0.075f, 0.03f), Tints.Shade, 0.01f);
            // The slats lie at -0.11, -0.085 and -0.06 below the screen's foot, thus evenly about
            // the vent's middle.
            for (var i = 0; i < 3; i++) b.Box(new(x, y - 0.11f + i * 0.025f, near - 0.045f), new(0.15f, 0.006f, 0.012f), Tints.Steel);
        }
        b.Box(new(0.66f, y - 0.33f, near + 0.01f), new(0.55f, 0.17f, 0.05f), t.Upper, 0.02f);
    }

    /// <summary>Hoods and dark glasses; needles, digits and lamps are laid on them later.</summary>
    private void Instruments(MeshBuilder b)
    {
        Screen(b, Dials, DialsSize, 0.05f);
        Screen(b, Navigator, NavigatorSize, 0.02f);
        // Must stay the same product as in CabinInstruments.Supply, or the gauges would leave
        // their glasses.
        for (var i = -1; i <= 1; i++)
            Screen(b, Matrix4x4.CreateTranslation(i * ResourcePitch, 0, 0) * Resources, ResourceSize, 0.012f);
    }

    private void Screen(MeshBuilder b, Matrix4x4 place, Vector2 size, float hood)
    {
        using (b.At(place))
        {
            // Height runs towards the driver. The glass's 0.021 becomes z -0.001, which stays
            // behind the canvas at -0.004; raising it by more than 3 mm would cover the display.
            Vector3 Facing(Vector2 p, float h) => new(p.X, p.Y, 0.02f - h);
            var (x, y) = (size.X / 2, size.Y / 2);
            b.Plate(Outline.Rectangle(-x - 0.016f, -y - 0.016f, x + 0.016f, y + 0.016f, 0.02f), 0.018f, 0.006f, t.Upper, Facing);
            b.Plate(Outline.Rectangle(-x, -y, x, y, 0.012f), 0.021f, 0.002f, MeshBuilder.Paint("#0d1013", 0), Facing);
            // The hood ends at z -0.005 - hood: the dials' 0.05 shades them to 55 mm before the
            // panel, the resources' 0.012 just to 17 mm.
            b.Box(new(0, y + 0.014f, 0.02f - hood / 2), new(size.X + 0.05f, 0.016f, hood + 0.05f), t.Upper, 0.006f);
            // The casing behind the glass is smaller than the frame, so the driver doesn't see its
            // edges; it fills the space down to the dashboard.
            b.Box(new(0, 0, 0.06f), new(size.X * 0.8f, size.Y * 0.9f, 0.1f), t.Upper);
        }
    }

    private void Roof(MeshBuilder b)
    {
        float z = t.ScreenZ - t.Rake, y = t.ScreenTop;
        b.Drawn(Outline.Of((z + 0.04f, y), (z - 0.16f, y - 0.03f), (z - 0.42f, y + 0.03f), (z - 0.46f, y + 0.12f), (z + 0.04f, y + 0.14f)), -t.HalfWidth, t.HalfWidth, 0, t.Lining);
        b.Box(new(0, y + 0.215f, t.ScreenZ - 1.2f), new(t.HalfWidth * 2 + 0.3f, 0.2f, 1.9f), t.Lining);
        b.BothSides(_ => b.Box(new(0.56f, y - 0.05f, z - 0.10f), new(0.84f, 0.15f, 0.018f), t.Upper, 0.006f));
        // The bar between the two panes follows the screen's rake from foot to top, and is drawn
        // only for cabs with a bonnet.
        if (t.Bonnet > 0) b.Drawn(Outline.Of((t.ScreenZ, t.ScreenFoot - 0.03f), (t.ScreenZ - 0.05f, t.ScreenFoot - 0.03f), (z - 0.05f, y), (z, y)), -0.025f, 0.025f, 0, t.Upper);
    }

    /// <summary>Dull on top, so that the sun doesn't blind the driver.</summary>
    private void Bonnet(MeshBuilder b)
    {
        float z = t.ScreenZ + 0.04f, y = t.ScreenFoot - 0.03f, nose = z + t.Bonnet;
        // The taper scales x by 1.03 at the screen and by 0.80 at the nose, in a straight line
        // between them.
        b.Drawn(Outline.Of((z, y - 0.6f), (z, y), (z + 0.3f, y - 0.03f), (nose - 0.24f, y - 0.24f), (nose, y - 0.40f), (nose, y - 0.6f)), 1.0f, 0.13f, MeshBuilder.Paint("#3c3834", 0.08f),
            p => p with { X = p.X * float.Lerp(1.03f, 0.80f, (p.Z - z) / t.Bonnet) });
        b.Turned(new(0, y - 0.26f, nose - 0.2f), Vector3.UnitY, [(0, 0.03f), (0.05f, 0.02f), (0.11f, 0.035f), (0.14f, 0.005f)], 8, Tints.Chrome);
    }

    private void Door(MeshBuilder b)
    {
        float x = t.HalfWidth, z = t.ScreenZ, y = t.ScreenFoot - 0.09f, top = t.ScreenTop + 0.1f;
        // The front pillar leans with the windscreen: its upper end is moved back by the same
        // rake.
        b.Drawn(Outline.Of((z + 0.03f, y), (z - 0.08f, y), (z - t.Rake - 0.09f, top), (z - t.Rake + 0.03f, top)), x - 0.08f, x + 0.03f, 0.01f, t.Upper);
        b.Box(new(x + 0.01f, (Floor + y) / 2, z - 0.62f), new(0.09f, y - Floor, 1.24f), t.Lower, 0.02f);
        b.Box(new(x - 0.035f, y + 0.005f, z - 0.62f), new(0.10f, 0.04f, 1.20f), t.Upper, 0.015f);
        b.Box(new(x - 0.07f, y - 0.20f, z - 0.72f), new(0.10f, 0.06f, 0.46f), t.Upper, 0.02f);
        b.Box(new(x - 0.04f, y - 0.10f, z - 0.44f), new(0.02f, 0.035f, 0.14f), Tints.Chrome, 0.006f);
        b.Turned(new(x - 0.03f, Floor + 0.22f, z - 0.45f), -Vector3.UnitX, [(0, 0.09f), (0.015f, 0.085f)], 14, Tints.Shade);
        // Thick, and up into the roof: the sun finds every seam.
        float middle = (Floor + top) / 2 + 0.02f, height = top - Floor + 0.04f;
        // The offsets of 0.02 and 0.04 keep the foot at Floor and raise just the upper end, to
        // 0.04 above top.
        b.Box(new(x, middle, z - 1.30f), new(0.08f, height, 0.14f), t.Lining, 0.02f);
        // Reaches from behind the door pillar into the rear wall and overlaps both, so that the
        // corner is closed.
        b.Box(new(x + 0.06f, middle, z - 1.70f), new(0.18f, height, 0.7f), t.Lining);
        b.Box(new(x + 0.05f, top - 0.02f, z - 0.85f), new(0.17f, 0.14f, 0.95f), t.Lining, 0.02f);
    }

    private void Mirror(MeshBuilder b, int side)
    {
        // The same place as in MirrorGlass, so housing and glass stay together.
        using (b.At(MirrorPlace(side)))
        {
            b.Box(new(0, 0, 0.02f), new(0.235f, 0.56f, 0.10f), Tints.Plastic, 0.03f);
            foreach (var y in new[] { -0.29f, 0.29f }) b.Pipe(0.014f, 5, Tints.Plastic, new(0, y, 0.02f), new(-0.31f, y * 0.95f, 0.0f));
        }
    }

    private void Seat(MeshBuilder b, float x)
    {
        // The depth comes from the driver's eyes for both seats; x alone differs, so the
        // passenger's seat mirrors his.
        var z = t.Eye.Z - 0.16f;
        b.Box(new(x, Floor + 0.44f, z + 0.24f), new(0.50f, 0.13f, 0.52f), t.Upper, 0.05f);
        b.Drawn(Outline.Of((z + 0.06f, Floor + 0.46f), (z - 0.08f, Floor + 0.44f), (z - 0.24f, Floor + 1.16f), (z - 0.12f, Floor + 1.18f)), x - 0.24f, x + 0.24f, 0.04f, t.Upper);
        b.Drawn(Outline.Of((z + 0.065f, Floor + 0.56f), (z + 0.04f, Floor + 0.56f), (z - 0.125f, Floor + 1.10f), (z - 0.10f, Floor + 1.10f)), x - 0.13f, x + 0.13f, 0, t.Accent);
        b.Box(new(x, Floor + 0.2f, z + 0.2f), new(0.36f, 0.36f, 0.4f), Tints.Plastic);
    }
}
