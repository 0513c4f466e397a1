/*
 * Draws a cab without a bonnet into the builders of a shared Model. Three shells carry the rest:
 * the cab's skin goes to the body and moves on the springs, while bumper and valance go to the
 * chassis and stay still. The later steps lay panes, grille, lamps, door lines and footholds onto
 * these shells by OnFront and OnSide, or ask FrontPoint for a place, so they follow a change of
 * the plan. Outlines for a front are given as x and height, those for a side as z and height.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

/// <summary>The driver sits over the engine: an upright face with a wide screen, a bumper with the steps in it.</summary>
internal sealed class EuropeanCab(Model m, TruckPlan t)
{
    /// <summary>
    /// Belt is the height where valance and bumper meet, and both use it so that no gap opens.
    /// Floor lies 0.02 above the bumper's top at 1.12, which keeps the moving cab apart from the
    /// fixed bumper.
    /// </summary>
    private const float HalfWidth = 1.22f, Floor = 1.14f, Belt = 0.62f;

    private readonly Shell shell = Skin(t);
    /// <summary>
    /// Bumper and valance are fields because lamps and steps are laid onto them later. They begin
    /// at least 0.67 before the front axle, just clear of the wheel arch with its radius of 0.645.
    /// </summary>
    private readonly Shell bumper = new(
        new(Belt, 1.235f, t.Axles[0] + 0.67f, t.Nose + 0.06f, 0.26f, 0.02f, 0.06f),
        new(1.04f, 1.245f, t.Axles[0] + 0.67f, t.Nose + 0.075f, 0.26f, 0.02f, 0.06f),
        new(1.12f, 1.215f, t.Axles[0] + 0.67f, t.Nose + 0.035f, 0.25f, 0.02f, 0.06f));
    private readonly Shell valance = new(
        new(0.32f, 1.14f, t.Axles[0] + 0.70f, t.Nose - 0.04f, 0.24f, 0.02f, 0.06f),
        new(0.42f, 1.21f, t.Axles[0] + 0.68f, t.Nose + 0.04f, 0.26f, 0.02f, 0.06f),
        new(Belt, 1.22f, t.Axles[0] + 0.68f, t.Nose + 0.05f, 0.26f, 0.02f, 0.06f));

    public void Build()
    {
        shell.Build(m.BodyPaint, Tints.Paint, m.Steps(2, 3, 4), m.Steps(1, 2, 4));
        Screen();
        Fascia();
        Bumper();
        m.BothSides(Side);
        m.BothSides(HeadLamp);
        if (t.HasVisor) Visor();
        RoofLamps();
        if (t.Deflector > 0) Deflector(m, t);
        Back();
    }

    /// <summary>A fairing from the roof up to the trailer's height.</summary>
    public static void Deflector(Model m, TruckPlan t)
    {
        // The foot lies 0.12 below the roof, so the fairing grows out of the cab without a gap.
        // Its front moves back from 0.70 to 0.16 of the cab's length as it rises, which makes the
        // slope.
        float foot = t.Roof - 0.12f, top = t.Roof + t.Deflector, length = t.CabLength;
        new Shell(
            new(foot, 1.06f, t.CabBack + 0.06f, t.CabBack + length * 0.70f, 0.4f, 0.05f, 0.08f),
            new(foot + (top - foot) * 0.55f, 1.10f, t.CabBack + 0.03f, t.CabBack + length * 0.44f, 0.34f, 0.05f, 0.08f),
            new(top - 0.05f, 1.10f, t.CabBack + 0.02f, t.CabBack + length * 0.22f, 0.26f, 0.05f, 0.06f),
            new(top, 1.02f, t.CabBack + 0.04f, t.CabBack + length * 0.16f, 0.2f, 0.05f, 0.04f)).Build(m.BodyPaint, Tints.Paint, m.Steps(2, 3, 4), m.Steps(1, 2, 4), false);
    }

    private static Shell Skin(TruckPlan t)
    {
        // Above the screen, ring heights are shares of rise, so they stay in order for any roof
        // higher than ScreenTop. With a rise of 1.0 the front lies 0.20 behind lean at the 0.45
        // ring and 0.58 behind at the 0.84 ring.
        float n = t.Nose, b = t.CabBack, top = t.ScreenTop, lean = n - 0.02f - t.Rake, rise = t.Roof - top;
        return new Shell(
            new(Floor, 1.20f, b + 0.02f, n - 0.04f, 0.24f, 0.06f),
            new(Floor + 0.14f, HalfWidth, b, n - 0.01f, 0.24f, 0.07f),
            new(t.ScreenFoot - 0.06f, HalfWidth, b, n, 0.24f, 0.07f),
            new(t.ScreenFoot + 0.02f, HalfWidth - 0.005f, b, n - 0.02f, 0.24f, 0.07f),
            new(top, 1.175f, b, lean, 0.25f, 0.07f),
            new(top + rise * 0.45f, 1.15f, b, lean - 0.02f - rise * 0.18f, 0.27f, 0.08f),
            new(top + rise * 0.84f, 1.08f, b + 0.03f, lean - 0.06f - rise * 0.52f, 0.30f, 0.12f),
            new(t.Roof, 0.95f, b + 0.12f, t.RoofFront, 0.34f, 0.14f));
    }

    private void Screen()
    {
        float foot = t.ScreenFoot + 0.05f, top = t.ScreenTop - 0.02f;
        // One outline spans both halves, so the screen is drawn once and not through BothSides.
        // The glass gets a larger offset than its wider rim, 0.018 against 0.010, and so lies in
        // front of it.
        Vector2[] Edge(float wider) => Outline.Rounded(Outline.Of((-1.11f - wider, foot - wider), (1.11f + wider, foot - wider), (1.05f + wider, top + wider), (-1.05f - wider, top + wider)), 0.08f, m.Steps(1, 2, 3));
        shell.OnFront(m.Body, Edge(0.045f), 0.010f, 0.008f, Tints.Plastic);
        shell.OnFront(m.Body, Edge(0), 0.018f, 0.008f, Tints.Glass);
        if (m.Grade != Grade.High) return;
        foreach (var x in new[] { -0.82f, -0.02f })
        {
            // Both ends of a wiper are looked up on the shell, so it follows the curve. Lifting
            // them by 0.03 and more keeps the pipe in front of the glass.
            Vector3 foot1 = shell.FrontPoint(x, foot - 0.03f), tip = shell.FrontPoint(x + 0.72f, foot + 0.12f);
            m.Body.Pipe(0.012f, 4, Tints.Shade, foot1 + new Vector3(0, 0, 0.03f), tip + new Vector3(0, 0, 0.035f));
        }
    }

    private void Fascia()
    {
        float low = Floor + 0.10f, high = t.ScreenFoot - 0.22f;
        var field = Outline.Rounded(Outline.Of((-0.74f, low), (0.74f, low), (0.86f, high), (-0.86f, high)), 0.05f, m.Steps(1, 2, 2));
        shell.OnFront(m.Body, field, 0.012f, 0.01f, Tints.Shade);
        var count = t.Grille == Grille.Mesh ? 7 : 4;
        // Bars share the field's height less a margin of 0.04. For a ScreenFoot of 1.94 the field
        // is 0.48 high, which gives a pitch of 0.11 for four bars and about 0.063 for the seven of
        // a mesh.
        var pitch = (high - low - 0.04f) / count;
        for (var i = 0; i < count; i++)
        {
            // Half grows from 0.72 to 0.84 with height, as the field widens from 0.74 to 0.86, so
            // bars stay 0.02 inside its edge. Mesh bars fill 35 percent of the pitch, others 55.
            float y0 = low + 0.035f + i * pitch, y1 = y0 + pitch * (t.Grille == Grille.Mesh ? 0.35f : 0.55f), half = 0.72f + 0.12f * (y0 - low) / (high - low);
            var bar = Outline.Rectangle(-half, y0, half, y1);
            // Slats go to the painted builder and take the truck's colour; bars and mesh keep
            // their own tints.
            if (t.Grille == Grille.Slats) shell.OnFront(m.BodyPaint, bar, 0.035f, 0.012f, Tints.Paint);
            else shell.OnFront(m.Body, bar, 0.035f, 0.012f, t.Grille == Grille.Bars ? Tints.Chrome : Tints.Plastic);
        }
        // The maker's bar, with a shield in its middle.
        var badge = t.ScreenFoot - 0.12f;
        shell.OnFront(m.Body, Outline.Rectangle(-0.56f, badge - 0.035f, 0.56f, badge + 0.035f, 0.02f, 1), 0.02f, 0.008f, t.Trim);
        if (m.Grade != Grade.Low)
            shell.OnFront(m.Body, Outline.Of((-0.075f, badge + 0.06f), (-0.055f, badge - 0.05f), (0, badge - 0.09f), (0.055f, badge - 0.05f), (0.075f, badge + 0.06f)), 0.035f, 0.012f, Tints.Chrome);
    }

    private void Bumper()
    {
        // In the chassis builder, so bumper, valance and number plate do not rock with the cab.
        bumper.Build(m.Chassis, t.Trim, m.Steps(2, 3, 4), m.Steps(1, 2, 4));
        valance.Build(m.Chassis, Tints.Plastic, m.Steps(2, 3, 4), m.Steps(1, 2, 4));
        valance.OnFront(m.Chassis, Outline.Rectangle(-0.27f, 0.45f, 0.27f, 0.57f, 0.01f, 1), 0.015f, 0.004f, Tints.Cream);
        if (m.Grade != Grade.Low) bumper.OnFront(m.Chassis, Outline.Rectangle(-0.52f, 0.70f, 0.52f, 0.96f, 0.05f, 2), 0.008f, 0.006f, Tints.Plastic);
    }

    private void HeadLamp(int side)
    {
        bumper.OnFront(m.Chassis, Outline.Rounded(Outline.Of((0.60f, 0.69f), (1.17f, 0.69f), (1.19f, 0.99f), (0.66f, 0.99f)), 0.04f, m.Steps(1, 2, 2)), 0.014f, 0.008f, Tints.Shade);
        // Head and full beam lenses are centred at 0.98 and 0.77 across, and TruckLooks aims its
        // beams from almost the same points. Their offset is larger than that of the dark field
        // behind them, which would cover them otherwise.
        bumper.OnFront(m.Glass(Lamp.Head), Outline.Rectangle(0.89f, 0.76f, 1.07f, 0.95f, 0.035f, 2), 0.018f, 0.012f, Tints.WhiteLamp, 0.012f);
        bumper.OnFront(m.Glass(Lamp.FullBeam), Outline.Rectangle(0.68f, 0.76f, 0.86f, 0.95f, 0.035f, 2), 0.018f, 0.012f, Tints.WhiteLamp, 0.012f);
        bumper.OnFront(m.Glass(Lamp.Day), Outline.Rectangle(0.65f, 0.705f, 1.14f, 0.74f), 0.012f, 0.004f, Tints.WhiteLamp, 0.012f);
        valance.OnFront(m.Glass(Model.Blinker(side)), Outline.Rectangle(0.76f, 0.46f, 1.02f, 0.56f, 0.02f, 1), 0.02f, 0.008f, Tints.AmberLamp);
        // A second blinker for the same side, seen from beside the truck. This outline is given in
        // z, not x, since it lies on the side of the bumper.
        bumper.OnSide(m.Glass(Model.Blinker(side)), Outline.Rectangle(t.Nose - 0.46f, 0.93f, t.Nose - 0.30f, 0.99f), 0.02f, 0.008f, Tints.AmberLamp);
    }

    /// <summary>Door, steps, wheel arch and mirror.</summary>
    private void Side(int side)
    {
        float foot = t.ScreenFoot, top = t.ScreenTop - 0.02f, front = t.Nose - 0.36f, back = t.Nose - 1.24f;
        // The sill drops by 0.13 in the front part of the window, between back + 0.36 and back +
        // 0.50. The front edge leans by 0.95 of the rake to stay in line with the screen.
        Vector2[] Window(float wider) => Outline.Rounded(Outline.Of(
            (back - wider, foot + 0.03f - wider), (back + 0.36f, foot + 0.03f - wider), (back + 0.50f, foot - 0.10f - wider), (front + wider, foot - 0.10f - wider),
            (front - t.Rake * 0.95f + wider, top + wider), (back - wider, top + wider)), 0.06f, m.Steps(1, 2, 2));
        shell.OnSide(m.Body, Window(0.03f), 0.008f, 0.006f, Tints.Plastic);
        shell.OnSide(m.Body, Window(0), 0.014f, 0.006f, Tints.Glass);
        // A second window for long cabs. With the nose 2.15 before CabBack it would be 0.45 long,
        // and it shrinks with the cab, so shorter cabs go without.
        if (t.CabLength > 2.15f)
            shell.OnSide(m.Body, Outline.Rectangle(t.CabBack + 0.22f, foot + 0.25f, back - 0.24f, top - 0.05f, 0.06f, m.Steps(1, 2, 2)), 0.012f, 0.008f, Tints.Glass);

        float doorBack = back - 0.10f, doorFront = t.Nose - 0.26f;
        if (m.Grade != Grade.Low)
        {
            const float gap = 0.011f;
            // Three thin strips, 0.022 wide, draw the door's rear, front and top gaps. The front
            // one stops at the lowered sill, so it does not run over the glass.
            shell.OnSide(m.Body, Outline.Rectangle(doorBack - gap, Floor, doorBack + gap, t.ScreenTop + 0.06f), 0.003f, 0, Tints.Shade);
            shell.OnSide(m.Body, Outline.Rectangle(doorFront - gap, Floor, doorFront + gap, foot - 0.1f), 0.003f, 0, Tints.Shade);
            shell.OnSide(m.Body, Outline.Rectangle(doorBack, t.ScreenTop + 0.06f - gap, t.Nose - 0.36f - t.Rake, t.ScreenTop + 0.06f + gap), 0.003f, 0, Tints.Shade);
        }
        shell.OnSide(m.Body, Outline.Rectangle(doorBack + 0.06f, foot - 0.19f, doorBack + 0.27f, foot - 0.12f, 0.02f, 1), 0.03f, 0.012f, Tints.Plastic);
        if (t.HasStripes)
        {
            float low = Floor + 0.06f, high = foot - 0.24f;
            // A band leans forward by 0.30 and goes to m.Stripes, which TruckLooks shows apart
            // from the paint. The two bands leave 0.09 between them.
            void Band(float z, float wide, Rgba color) => shell.OnSide(m.Stripes, Outline.Of((z, low), (z + wide, low), (z + wide + 0.30f, high), (z + 0.30f, high)), 0.004f, 0, color);
            Band(doorBack + 0.12f, 0.19f, t.Trim);
            Band(doorBack + 0.40f, 0.12f, t.Stripe);
        }

        // Two steps, the lower on the valance and the upper on the bumper. Both are a dark recess
        // with an aluminium tread along its bottom edge, and both stay with the chassis.
        foreach (var (body, y, high) in new[] { (valance, 0.44f, 0.14f), (bumper, 0.68f, 0.18f) })
        {
            float from = t.Axles[0] + 0.74f, to = t.Nose - 0.14f;
            body.OnSide(m.Chassis, Outline.Rectangle(from, y, to, y + high, 0.03f, 1), 0.006f, 0.003f, Tints.Shade);
            body.OnSide(m.Chassis, Outline.Rectangle(from + 0.03f, y, to - 0.03f, y + 0.04f), 0.03f, 0.008f, Tints.Aluminium);
        }
        // Swept a little over half a turn about the front axle, from -2 to 184 degrees. It belongs
        // to the chassis, so its distance to the wheel does not change when the cab moves.
        m.Chassis.Turned(new(0, 0.5f, t.Axles[0]), Vector3.UnitX, [(0.72f, 0.60f), (0.72f, 0.645f), (1.225f, 0.645f), (1.245f, 0.63f), (1.245f, 0.60f), (0.72f, 0.60f)], m.Steps(6, 10, 14), Tints.Plastic, false, -2, 184);
        Mirrors();
    }

    private void Mirrors()
    {
        float z = t.Nose - 0.16f, low = t.ScreenFoot + 0.10f;
        m.Body.Pipe(0.018f, m.Steps(3, 4, 5), Tints.Plastic, new(1.15f, low + 0.74f, z - 0.12f), new(1.36f, low + 0.76f, z + 0.02f), new(1.42f, low + 0.70f, z + 0.02f));
        m.Body.Pipe(0.018f, m.Steps(3, 4, 5), Tints.Plastic, new(1.16f, low, z - 0.02f), new(1.36f, low - 0.03f, z + 0.02f), new(1.42f, low + 0.06f, z + 0.02f));
        // The casing spans low + 0.02 to low + 0.72. A dark back plate and two glasses follow,
        // each a little further to the rear, so that the glasses end up outermost for the driver
        // looking back.
        m.BodyPaint.Box(new(1.45f, low + 0.37f, z + 0.04f), new(0.25f, 0.70f, 0.10f), Tints.Paint, 0.035f);
        m.Body.Box(new(1.45f, low + 0.37f, z - 0.015f), new(0.23f, 0.68f, 0.03f), Tints.Plastic, 0.01f);
        m.Body.Box(new(1.45f, low + 0.47f, z - 0.032f), new(0.19f, 0.40f, 0.01f), Tints.Mirror);
        m.Body.Box(new(1.45f, low + 0.13f, z - 0.032f), new(0.19f, 0.16f, 0.01f), Tints.Mirror);
    }

    private void Visor()
    {
        // One depth, taken from the shell at x = 0.9, serves the whole width, because the visor is
        // straight while the cab's front may curve.
        float y = t.ScreenTop, z = shell.FrontPoint(0.9f, y).Z;
        m.Body.Drawn(Outline.Of((z - 0.06f, y + 0.15f), (z - 0.04f, y + 0.03f), (z + 0.26f, y - 0.08f), (z + 0.30f, y - 0.05f)), -1.10f, 1.10f, 0.02f, Tints.Plastic);
    }

    private void RoofLamps()
    {
        // The row sits 72 percent of the way from screen top to roof; for 2.6 and 3.4 that is
        // about 3.18.
        var y = t.ScreenTop + (t.Roof - t.ScreenTop) * 0.72f;
        foreach (var x in new[] { -0.86f, -0.43f, 0, 0.43f, 0.86f })
        {
            var at = shell.FrontPoint(x, y) + new Vector3(0, 0.02f, -0.02f);
            m.Glass(Lamp.Marker, true).Box(at, new(0.21f, 0.08f, 0.16f), Tints.AmberLamp, m.Grade == Grade.Low ? 0 : 0.02f);
        }
    }

    /// <summary>What one sees of the cab from the trailer: ribs, the air intake, and a window.</summary>
    private void Back()
    {
        var z = t.CabBack;
        m.Body.Box(new(0, 2.30f, z - 0.005f), new(1.0f, 0.42f, 0.03f), Tints.Glass, 0.012f);
        if (m.Grade == Grade.Low) return;
        // The ribs keep to 0.7 and 0.9 from the middle, clear of the window, which ends at 0.5.
        foreach (var x in new[] { -0.9f, -0.7f, 0.7f, 0.9f }) m.BodyPaint.Box(new(x, 2.0f, z), new(0.08f, 1.5f, 0.03f), Tints.Paint, 0.012f);
        m.Body.Box(new(-0.98f, 2.1f, z - 0.14f), new(0.30f, 1.75f, 0.20f), Tints.Plastic, 0.05f);
        // The slots lie on the rear face of the intake, at z - 0.24, and reach up to about 2.87,
        // below its top at 2.975.
        for (var i = 0; i < 5; i++) m.Body.Box(new(-0.98f, 2.62f + i * 0.06f, z - 0.245f), new(0.24f, 0.025f, 0.02f), Tints.Shade);
    }
}
