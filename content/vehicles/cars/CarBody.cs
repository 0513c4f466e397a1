/*
 * Turns one car plan into the meshes of a model. Build draws the lower body and the cabin as side
 * outlines across the width, then adds glass, side fittings, front, rear and extras. Half gives
 * the half width at a given z and y, and Bent, OnSide, Screen and OnEnd place points through it,
 * so glass, trim and lamps follow the paint. Corners of Body and Cabin are read by index, so plans
 * must keep the order of their points.
 */
using System.Numerics;

namespace Haulvane.Content.Vehicles;

/// <summary>Draws a car from its plan.</summary>
internal sealed class CarBody(Model m, CarPlan c)
{
    /// <summary>
    /// Seven z values at the eighths of the length: a hatchback from -2 to 2 gets -1.5 to 1.5 in
    /// steps of 0.5. Bending moves only points, so long faces need some between their ends to look
    /// curved.
    /// </summary>
    private readonly float[] cuts = [.. Enumerable.Range(1, 7).Select(i => c.Back + c.Length * i / 8)];

    public void Build()
    {
        m.BodyPaint.Drawn(Underside(), c.Width / 2, 0.07f, Tints.Paint, Bent, cuts);
        m.BodyPaint.Drawn(c.Cabin, c.Width / 2, 0.06f, Tints.Paint, Bent, cuts);
        m.Body.Box(new(0, c.Body[0].Y + 0.04f, (c.Front + c.Back) / 2), new(c.Width - 0.32f, 0.14f, c.Length - 0.3f), Tints.Shade);
        SideWindows();
        Screen(c.Cabin[0], c.Cabin[1], 0.86f, 0.05f);
        if (c.HasRearWindow) Screen(c.Cabin[3], c.Cabin[2], 0.82f, c.IsBus ? 0.35f : 0.10f);
        m.BothSides(Side);
        Face();
        Tail();
        if (c.HasBed) Bed();
        if (c.HasSpareWheel) SpareWheel();
    }

    /// <summary>From the middle to the outer face of a wheel.</summary>
    public float OuterTrack(float axle) => Half(axle, c.WheelRadius) - 0.02f;

    /// <summary>Half the width there.</summary>
    private float Half(float z, float y)
    {
        // 0 in the middle and 1 at the ends, which holds only while a plan is centred on z 0. The
        // fourth power keeps the flanks nearly straight until close to the ends: the hatchback's
        // half width at the belt is 0.89 in the middle, 0.884 at z 1 and 0.792 at z 2.
        var along = MathF.Abs(2 * z / c.Length);
        var up = MathF.Max(0, (y - c.Belt) / (c.Height - c.Belt));
        var low = MathF.Max(0, (0.62f - y) / 0.62f);
        return c.Width / 2 * (1 - c.Taper * along * along * along * along) * (1 - c.Tumble * up) * (1 - 0.06f * low * low);
    }

    /// <summary>
    /// Scales x so that the full half width lands on Half; points nearer the middle move in
    /// proportion.
    /// </summary>
    private Vector3 Bent(Vector3 p) => p with { X = p.X * 2 / c.Width * Half(p.Z, p.Y) };

    /// <summary>The lower body with its wheel arches.</summary>
    private Vector2[] Underside()
    {
        // The outline runs from lower back to lower front, and the arches lead back along the
        // underside. Axles must therefore be listed front first, or the outline crosses itself.
        var outline = new List<Vector2>(c.Body);
        foreach (var axle in c.Axles)
        {
            var radius = c.WheelRadius + 0.055f;
            var low = float.Lerp(c.Body[^1].Y, c.Body[0].Y, 0.5f);
            // The angle at which the arch meets the height of the underside. For the hatchback
            // that is asin((0.28 - 0.32) / 0.375), about -6 degrees, so the arc runs from -6 to
            // 186. The height must lie within one radius of the wheel's centre, else the angle is
            // not a number.
            var from = float.RadiansToDegrees(MathF.Asin((low - c.WheelRadius) / radius));
            outline.AddRange(Outline.Arc(new(axle, c.WheelRadius), radius, from, 180 - from, m.Steps(4, 7, 9)));
        }
        return [.. outline];
    }

    private void SideWindows()
    {
        var glass = Outline.Inset(Outline.Ordered(c.Cabin), c.IsBus ? 0.16f : 0.065f);
        // Each post gives two edges, 0.035 to either side. The hatchback's post at -0.32 cuts at
        // -0.355 and -0.285.
        var edges = c.Posts.SelectMany(z => new[] { z - 0.035f, z + 0.035f }).Append(c.GlassEnd).ToArray();
        foreach (var pane in Outline.Cut(glass, edges, []))
        {
            var middle = pane.Average(p => p.X);
            // Drops the strips that are the posts themselves and whatever lies behind GlassEnd.
            // Its default is the lowest float, which drops nothing.
            if (middle < c.GlassEnd || c.Posts.Any(z => MathF.Abs(z - middle) < 0.035f)) continue;
            m.BothSides(_ => m.Body.Plate(Outline.Rounded(pane, 0.04f, m.Steps(0, 1, 2)), 0.010f, 0.006f, Tints.Glass, OnSide, cuts));
        }
    }

    /// <summary>
    /// The plate's first coordinate runs along the car and h points outwards. X comes out positive,
    /// so the other side depends on BothSides.
    /// </summary>
    private Vector3 OnSide(Vector2 p, float h) => new(Half(p.X, p.Y) + h, p.Y, p.X);

    /// <summary>Glass on the slope between a foot and the roof.</summary>
    private void Screen(Vector2 foot, Vector2 roof, float wide, float edge)
    {
        // The slope turned by a right angle, with its sign chosen so that it points up and away
        // from the cabin for windscreen and rear window alike. Foot and roof must differ in z, as
        // the sign of 0 would leave no direction.
        var out1 = Vector2.Normalize(new Vector2(roof.Y - foot.Y, foot.X - roof.X)) * MathF.Sign(foot.X - roof.X);
        if (out1.X * foot.X < 0) out1 = -out1;
        m.Body.Plate(Outline.Rounded(Outline.Of((-wide, edge), (wide, edge), (wide, 0.93f), (-wide, 0.93f)), 0.06f, m.Steps(0, 1, 2)), 0.010f, 0.004f, Tints.Glass, (p, h) =>
        {
            // p.Y goes from 0 at the foot to 1 at the roof, and p.X is a share of the half width
            // at that height, so the glass narrows with the cabin.
            var at = Vector2.Lerp(foot, roof, p.Y) + out1 * h;
            return new(p.X * Half(at.X, at.Y), at.Y, at.X);
        });
    }

    private void Side(int side)
    {
        float sill = c.Body[0].Y;
        // Fills the sill between the wheels, 0.07 clear of each tyre: from -0.87 to 0.89 on the
        // hatchback.
        m.Body.Plate(Outline.Rectangle(c.Axles[1] + c.WheelRadius + 0.07f, sill + 0.0f, c.Axles[0] - c.WheelRadius - 0.07f, sill + 0.10f), 0.012f, 0.006f, Tints.Plastic, OnSide);
        if (c.IsBus)
        {
            m.Body.Plate(Outline.Rectangle(c.Back + 0.1f, c.Belt - 0.30f, c.Front - 0.1f, c.Belt - 0.16f), 0.008f, 0, Tints.Cream, OnSide, cuts);
            m.Body.Pipe(0.02f, 4, Tints.Plastic, new(1.12f, 2.9f, c.Front - 0.15f), new(1.36f, 2.8f, c.Front + 0.22f), new(1.36f, 2.5f, c.Front + 0.24f));
            m.Body.Box(new(1.36f, 2.32f, c.Front + 0.24f), new(0.22f, 0.42f, 0.08f), Tints.Plastic, 0.03f);
            // Doors go on one side only, hence the test of side.
            if (side > 0)
                foreach (var z in new[] { 4.62f, 0.65f })
                    m.Body.Plate(Outline.Rectangle(z - 0.55f, 0.5f, z + 0.55f, 2.75f, 0.06f, 2), 0.02f, 0.012f, Tints.Glass, OnSide);
            return;
        }
        var mirror = c.Cabin[0] + new Vector2(-0.20f, 0.07f);
        m.BodyPaint.Box(new(Half(mirror.X, mirror.Y) + 0.09f, mirror.Y + 0.03f, mirror.X), new(0.17f, 0.12f, 0.09f), Tints.Paint, 0.03f);
        // The lowest grade ends here, without door seams, handles and roof rails.
        if (m.Grade == Grade.Low) return;
        foreach (var post in c.Posts)
        {
            m.Body.Plate(Outline.Rectangle(post - 0.006f, sill + 0.11f, post + 0.006f, c.Belt - 0.01f), 0.003f, 0, Tints.Shade, OnSide);
            m.Body.Plate(Outline.Rectangle(post + 0.07f, c.Belt - 0.14f, post + 0.23f, c.Belt - 0.11f), 0.018f, 0.006f, Tints.Plastic, OnSide);
        }
        if (c.HasRoofRails)
        {
            float z0 = c.Cabin[2].X + 0.2f, z1 = c.Cabin[1].X - 0.1f, x = Half(0, c.Height) - 0.10f;
            m.Body.Pipe(0.014f, 4, Tints.Aluminium, new(x, c.Height - 0.01f, z0), new(x, c.Height + 0.055f, z0 + 0.1f), new(x, c.Height + 0.055f, z1 - 0.1f), new(x, c.Height - 0.03f, z1));
        }
    }

    /// <summary>A plate on the foremost or rearmost upright part; x as a share of the half width.</summary>
    private Func<Vector2, float, Vector3> OnEnd(bool front) => (p, h) =>
    {
        var z = EndAt(p.Y, front);
        return new(p.X * Half(z, p.Y), p.Y, z + (front ? h : -h));
    };

    private float EndAt(float y, bool front)
    {
        // Takes the body's points near that end, sorts them by height and interpolates z between
        // neighbours. On the hatchback's front, y 0.52 lies halfway from (2.0, 0.42) to (1.95,
        // 0.62), which gives 1.975. Heights beyond the points keep the z of the nearest one, and
        // the 0.001 prevents a division by zero at equal heights.
        var points = front ? c.Body.Where(p => p.X > c.Front - 0.8f).OrderBy(p => p.Y).ToArray() : [.. c.Body.Where(p => p.X < c.Back + 0.25f).OrderBy(p => p.Y)];
        for (var i = 1; i < points.Length; i++)
            if (y <= points[i].Y) return float.Lerp(points[i - 1].X, points[i].X, Math.Clamp((y - points[i - 1].Y) / MathF.Max(0.001f, points[i].Y - points[i - 1].Y), 0, 1));
        return points[^1].X;
    }

    private void Face()
    {
        // The third point from the end is the upper edge of the nose on cars. The bus has its belt
        // there, so it gets fixed heights below.
        var nose = c.Body[^3].Y;
        var place = OnEnd(true);
        float low = c.Body[^1].Y, bumper = float.Lerp(low, nose, 0.52f);
        if (c.IsBus) (nose, bumper) = (1.05f, 0.62f);
        m.Body.Plate(Outline.Rectangle(-0.56f, bumper + 0.02f, 0.56f, nose - 0.035f, 0.02f, 1), 0.012f, 0.008f, Tints.Shade, place);
        m.Body.Plate(Outline.Rectangle(-0.93f, low + 0.02f, 0.93f, low + 0.12f), 0.03f, 0.01f, Tints.Plastic, place);
        m.Body.Plate(Outline.Rectangle(-0.28f, bumper - 0.09f, 0.28f, bumper + 0.01f), 0.02f, 0.004f, Tints.Cream, place);
        m.BothSides(side =>
        {
            m.Glass(Lamp.Head).Plate(Outline.Rounded(Outline.Of((0.60f, bumper + 0.04f), (0.90f, bumper + 0.06f), (0.93f, nose), (0.62f, nose - 0.03f)), 0.02f, m.Steps(0, 1, 2)), 0.022f, 0.01f, Tints.WhiteLamp, place);
            m.Glass(Model.Blinker(side)).Plate(Outline.Rectangle(0.72f, bumper - 0.06f, 0.90f, bumper), 0.02f, 0.006f, Tints.AmberLamp, place);
        });
    }

    private void Tail()
    {
        var place = OnEnd(false);
        float high = c.IsBus ? 1.3f : c.Body[2].Y - 0.06f, low = c.Body[0].Y;
        // A set GlassEnd also counts as a tall rear, which is how the van gets the longer lamps.
        var tall = c.IsBus ? 0.42f : c.HasBed || c.HasSpareWheel || c.GlassEnd > float.MinValue ? 0.30f : 0.16f;
        m.Body.Plate(Outline.Rectangle(-0.93f, low + 0.04f, 0.93f, low + 0.16f), 0.035f, 0.012f, Tints.Plastic, place);
        m.Body.Plate(Outline.Rectangle(-0.28f, low + 0.20f, 0.28f, low + 0.31f), 0.012f, 0.004f, Tints.Cream, place);
        m.BothSides(side =>
        {
            // The rear lamp takes the lower 55 percent and the stop lamp the rest. They share the
            // edge at high - tall * 0.45, so change it in both.
            m.Glass(Lamp.Rear).Plate(Outline.Rectangle(0.72f, high - tall, 0.94f, high - tall * 0.45f), 0.022f, 0.008f, Tints.RedLamp, place);
            m.Glass(Lamp.Stop).Plate(Outline.Rectangle(0.72f, high - tall * 0.45f, 0.94f, high), 0.022f, 0.008f, Tints.RedLamp, place);
            m.Glass(Model.Blinker(side)).Plate(Outline.Rectangle(0.62f, high - tall, 0.71f, high), 0.02f, 0.006f, Tints.AmberLamp, place);
        });
    }

    /// <summary>A cover over the load, between painted edges.</summary>
    private void Bed()
    {
        // Measured at the rear, where the taper makes the bed narrowest, so the straight cover
        // stays within the sides along its whole length.
        float from = c.Back + 0.10f, to = c.Cabin[3].X - 0.06f, half = Half(from, c.Belt) - 0.09f;
        m.Body.Box(new(0, c.Belt + 0.015f, (from + to) / 2), new(half * 2, 0.04f, to - from), Tints.Plastic, 0.012f);
        foreach (var share in new[] { 0.33f, 0.66f }) m.Body.Box(new(0, c.Belt + 0.037f, float.Lerp(from, to, share)), new(half * 2 - 0.05f, 0.008f, 0.02f), Tints.Shade);
    }

    private void SpareWheel()
    {
        var z = c.Back - 0.04f;
        m.Body.Turned(new(0.1f, 0.98f, z), -Vector3.UnitZ, [(-0.02f, 0.34f), (0.02f, 0.37f), (0.14f, 0.37f), (0.18f, 0.33f), (0.17f, 0.22f), (0.15f, 0.20f)], m.Steps(8, 14, 18), Tints.Rubber);
        // The rim's radius of 0.21 is slightly more than the tyre's inner 0.20, which closes the
        // hole.
        m.Body.Turned(new(0.1f, 0.98f, z - 0.14f), -Vector3.UnitZ, [(0, 0.21f), (0.025f, 0.19f)], m.Steps(8, 14, 18), Tints.Rim);
    }
}
