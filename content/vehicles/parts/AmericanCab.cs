/*
 * Draws the cab of a bonneted truck into the builders of a shared Model. Build first makes the
 * painted shell from stacked rings, then lays panes, door gaps and stripes onto it through
 * OnFront, OnSide and FrontPoint, so these follow the shell when the plan changes. Most parts go
 * to the body builders and move with the cab; bumper and tanks go to the chassis and stay still.
 * Code run through BothSides is written at positive x for both sides and uses the side number just
 * to pick the blinker.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

/// <summary>A long face: chrome grille, a bonnet between round wings, stacks behind the cab.</summary>
internal sealed class AmericanCab(Model m, TruckPlan t)
{
    /// <summary>
    /// Half is the widest half-width of the shell, reached from 0.16 above Floor up to the foot of
    /// the screen; Floor is the height of its lowest ring.
    /// </summary>
    private const float Half = 1.15f, Floor = 1.02f;

    private readonly float screen = t.Nose - t.Bonnet;
    /// <summary>
    /// A field initializer may not read another instance field, so the sum for screen is repeated
    /// here and Skin is static. Change both together, or the shell and the parts placed from screen
    /// drift apart.
    /// </summary>
    private readonly Shell shell = Skin(t, t.Nose - t.Bonnet);

    public void Build()
    {
        shell.Build(m.BodyPaint, Tints.Paint, m.Steps(1, 3, 4), m.Steps(1, 2, 3));
        Bonnet();
        Grille();
        Screen();
        m.BothSides(Side);
        m.BothSides(Wing);
        m.BothSides(_ => Tank());
        // The first stack stands at positive x and the second at negative x. This loop does not go
        // through BothSides, because a truck may have just one.
        for (var i = 0; i < t.Stacks; i++) Stack(i == 0 ? 1 : -1);
        Bumper();
        RoofLamps();
        m.Body.Box(new(0, 2.35f, t.CabBack - 0.005f), new(0.9f, 0.42f, 0.03f), Tints.Glass, 0.012f);
    }

    /// <summary>
    /// Rings run from bottom to top, starting with height, half-width, back and front. Above the
    /// screen the front falls back with rise: for a rise of 1.0 it is 0.39 behind lean halfway up
    /// and 1.0 behind near the roof. The heights keep climbing only while rise is above 0.14, since
    /// the middle ring must stay below Roof - 0.07.
    /// </summary>
    private static Shell Skin(TruckPlan t, float screen)
    {
        float b = t.CabBack, top = t.ScreenTop, lean = screen - t.Rake, rise = t.Roof - top;
        return new Shell(
            new(Floor, 1.12f, b + 0.02f, screen - 0.02f, 0.12f, 0.06f, 0.02f),
            new(Floor + 0.16f, Half, b, screen, 0.14f, 0.07f, 0.02f),
            new(t.ScreenFoot, Half, b, screen, 0.16f, 0.07f, 0.04f),
            new(top, 1.11f, b, lean, 0.20f, 0.08f, 0.05f),
            new(top + rise * 0.5f, 1.09f, b, lean - 0.04f - rise * 0.35f, 0.24f, 0.10f, 0.05f),
            new(t.Roof - 0.07f, 1.04f, b + 0.01f, lean - 0.10f - rise * 0.9f, 0.28f, 0.14f, 0.05f),
            new(t.Roof, 0.93f, b + 0.10f, t.RoofFront, 0.30f, 0.16f, 0.05f));
    }

    private void Bonnet()
    {
        // The bonnet starts 0.05 behind the screen line, so it runs into the shell and leaves no
        // gap. Profile points are pairs of z and height.
        float back = screen - 0.05f, y = t.ScreenFoot;
        var profile = Outline.Of((back, 0.98f), (back, y + 0.02f), (screen + 0.30f, y - 0.03f), (t.Nose - 0.22f, y - 0.25f), (t.Nose - 0.02f, y - 0.40f), (t.Nose, 0.90f));
        // Narrows the bonnet towards the nose: a half-width of 1.0 becomes 1.03 at the back, 0.915
        // halfway and 0.80 at the nose.
        m.BodyPaint.Drawn(profile, 1.0f, 0.13f, Tints.Paint, p => p with { X = p.X * float.Lerp(1.03f, 0.80f, (p.Z - back) / (t.Nose - back)) });
        if (m.Grade == Grade.Low) return;
        // A ridge down the middle, and slots at the sides.
        m.BodyPaint.Drawn(Outline.Of((screen + 0.28f, y - 0.05f), (screen + 0.34f, y + 0.0f), (t.Nose - 0.24f, y - 0.22f), (t.Nose - 0.18f, y - 0.29f)), -0.22f, 0.22f, 0.025f, Tints.Paint);
        m.BothSides(_ =>
        {
            for (var i = 0; i < 4; i++)
            {
                var z = screen + 0.22f + i * 0.085f;
                // Repeats the narrowing of the bonnet to find its side at this z. The extra 0.002
                // and half the box's width let a slot stand 0.008 out of the paint; a change to
                // one formula needs the same change in the other.
                m.Body.Box(new(1.0f * float.Lerp(1.03f, 0.80f, (z - back) / (t.Nose - back)) + 0.002f, y - 0.42f, z), new(0.012f, 0.20f, 0.035f), Tints.Shade);
            }
        });
    }

    private void Grille()
    {
        // The height left for the grille is ScreenFoot - 1.28, and the dark field inside is 0.14
        // lower still, so ScreenFoot has to be above 1.42.
        float low = 0.86f, high = t.ScreenFoot - 0.42f, y = (low + high) / 2, tall = high - low, z = t.Nose + 0.02f;
        m.Body.Box(new(0, y, z), new(1.12f, tall, 0.10f), t.Chrome, 0.03f);
        m.Body.Box(new(0, y, z + 0.045f), new(0.98f, tall - 0.14f, 0.02f), Tints.Shade);
        var bars = m.Steps(5, 9, 13);
        // Bars are spread evenly about the middle and their width shrinks with their number, so
        // the covered share stays the same at any grade. Five bars stand 0.192 apart from -0.384
        // to 0.384, each 0.07 wide. Their faces lie 0.015 before the dark field, which itself lies
        // 0.005 before the frame.
        for (var i = 0; i < bars; i++) m.Body.Box(new((i - (bars - 1) / 2f) * 0.96f / bars, y, z + 0.055f), new(0.35f / bars, tall - 0.12f, 0.03f), t.Chrome, 0.004f);
        m.Body.Plate(Outline.Of((-0.09f, 0.05f), (0, 0.09f), (0.09f, 0.05f), (0.05f, -0.05f), (-0.05f, -0.05f)), 0.03f, 0.012f, t.Stripe, (p, h) => new(p.X, high - 0.02f + p.Y, z + 0.045f + h));
    }

    private void Screen()
    {
        float foot = t.ScreenFoot + 0.05f, top = t.ScreenTop - 0.03f;
        m.BothSides(_ =>
        {
            // Two panes with a post between them.
            Vector2[] Pane(float wider) => Outline.Rounded(Outline.Of((0.025f - wider * 0.3f, foot - wider), (1.02f + wider, foot - wider), (0.97f + wider, top + wider), (0.025f - wider * 0.3f, top + wider)), 0.05f, m.Steps(0, 1, 2));
            // The rim is the same pane made 0.03 wider, but its inner edge moves by just 0.3 of
            // that, to x = 0.016. Moved in full it would cross the middle and run into the rim of
            // the other pane.
            shell.OnFront(m.Body, Pane(0.03f), 0.010f, 0.008f, Tints.Plastic);
            shell.OnFront(m.Body, Pane(0), 0.018f, 0.006f, Tints.Glass);
        });
        if (!t.HasVisor) return;
        // The visor takes its depth from the shell at the top of the screen, so it follows the
        // rake of the plan.
        float y = t.ScreenTop, z = shell.FrontPoint(0.8f, y).Z;
        m.Body.Drawn(Outline.Of((z - 0.06f, y + 0.16f), (z - 0.03f, y + 0.04f), (z + 0.24f, y - 0.13f), (z + 0.28f, y - 0.09f)), -1.04f, 1.04f, 0.02f, t.Chrome);
    }

    private void Side(int side)
    {
        float foot = t.ScreenFoot, top = t.ScreenTop - 0.05f, front = screen - 0.24f, back = screen - 1.02f;
        var window = Outline.Rounded(Outline.Of((back, foot + 0.02f), (front, foot + 0.02f), (front - t.Rake * 0.9f, top), (back, top)), 0.06f, m.Steps(0, 1, 2));
        // A negative inset makes the window outline larger, which gives a rim 0.03 wide around the
        // glass.
        shell.OnSide(m.Body, Outline.Inset(Outline.Ordered(window), -0.03f), 0.008f, 0.006f, Tints.Plastic);
        shell.OnSide(m.Body, window, 0.014f, 0.006f, Tints.Glass);
        // A second window, for long cabs. The Min keeps it 0.35 clear of the door window: with the
        // screen 2.0 before CabBack it ends at CabBack + 0.63 instead of 0.85.
        if (t.CabLength > 1.9f) shell.OnSide(m.Body, Outline.Rectangle(t.CabBack + 0.35f, foot + 0.12f, MathF.Min(t.CabBack + 0.85f, back - 0.35f), top - 0.12f, 0.06f, m.Steps(0, 1, 2)), 0.014f, 0.008f, Tints.Glass);
        var doorBack = back - 0.09f;
        if (m.Grade != Grade.Low)
        {
            foreach (var z in new[] { doorBack, screen - 0.13f })
                shell.OnSide(m.Body, Outline.Rectangle(z - 0.011f, Floor + 0.1f, z + 0.011f, z == doorBack ? t.ScreenTop + 0.05f : foot), 0.003f, 0, Tints.Shade);
            shell.OnSide(m.Body, Outline.Rectangle(doorBack + 0.06f, foot - 0.18f, doorBack + 0.25f, foot - 0.13f, 0.015f, 1), 0.03f, 0.01f, t.Chrome);
        }
        if (t.HasStripes)
        {
            float low = Floor + 0.12f, high = foot - 0.26f;
            // A band leans forward by 0.32 from low to high. It goes to m.Stripes, which
            // TruckLooks shows as a separate object for styling.
            void Band(float z, float wide, Rgba color) => shell.OnSide(m.Stripes, Outline.Of((z, low), (z + wide, low), (z + wide + 0.32f, high), (z + 0.32f, high)), 0.004f, 0, color);
            var from = t.CabLength > 1.9f ? t.CabBack + 0.2f : doorBack + 0.15f;
            Band(from, 0.19f, t.Trim);
            Band(from + 0.28f, 0.12f, t.Stripe);
        }
        // The mirror stands on two bars.
        float at = screen - 0.10f, y = foot + 0.42f;
        // The bars meet the mirror 0.36 above and below its middle, just clear of the casing,
        // which reaches 0.31 each way.
        foreach (var up in new[] { -0.36f, 0.36f }) m.Body.Pipe(0.015f, m.Steps(3, 4, 5), t.Chrome, new(1.08f, y + up * 0.9f, at - 0.12f), new(1.40f, y + up, at + 0.02f));
        m.Body.Box(new(1.42f, y, at + 0.03f), new(0.23f, 0.62f, 0.08f), t.Chrome, 0.025f);
        m.Body.Box(new(1.42f, y, at - 0.015f), new(0.18f, 0.54f, 0.01f), Tints.Mirror);
    }

    private void Wing(int side)
    {
        var axle = t.Axles[0];
        // The profile gives x and radius and is swept half a turn about the axle, leaving the
        // wheel open below. Its last point repeats the first to close the section.
        m.BodyPaint.Turned(new(0, 0.5f, axle), Vector3.UnitX, [(0.60f, 0.61f), (0.60f, 0.76f), (1.12f, 0.76f), (1.20f, 0.73f), (1.235f, 0.66f), (1.235f, 0.61f), (0.60f, 0.61f)], m.Steps(7, 11, 16), Tints.Paint, false, 6, 186);
        m.BodyPaint.Box(new(0.98f, 1.06f, axle + 0.66f), new(0.46f, 0.40f, 0.36f), Tints.Paint, 0.06f);
        float z = axle + 0.86f;
        m.Body.Box(new(0.98f, 1.08f, z), new(0.42f, 0.26f, 0.06f), t.Chrome, 0.025f);
        // Lenses begin inside the chrome box and end 0.025 before its face. TruckLooks places
        // beams and flares by the same numbers.
        void Lens(Lamp lamp, float x, float r) => m.Glass(lamp, true).Turned(new(x, 1.08f, z + 0.02f), Vector3.UnitZ, [(0, r), (0.02f, r), (0.035f, r * 0.7f)], m.Steps(6, 10, 14), Tints.WhiteLamp);
        Lens(Lamp.Head, 1.08f, 0.085f);
        Lens(Lamp.FullBeam, 0.88f, 0.085f);
        m.Glass(Lamp.Day, true).Box(new(0.98f, 1.235f, z + 0.01f), new(0.38f, 0.028f, 0.03f), Tints.WhiteLamp);
        m.Glass(Model.Blinker(side), true).Box(new(1.215f, 1.08f, z - 0.06f), new(0.05f, 0.15f, 0.11f), Tints.AmberLamp, 0.015f);
    }

    private void Bumper()
    {
        float z = t.Nose + 0.20f;
        // Drawn into the chassis, so the bumper stays still while the cab rocks above it.
        new Shell(
            new(0.36f, 1.16f, z - 0.34f, z - 0.06f, 0.16f, 0.02f, 0.04f),
            new(0.44f, 1.22f, z - 0.34f, z, 0.18f, 0.02f, 0.05f),
            new(0.74f, 1.22f, z - 0.34f, z, 0.18f, 0.02f, 0.05f),
            new(0.80f, 1.17f, z - 0.34f, z - 0.05f, 0.16f, 0.02f, 0.04f)).Build(m.Chassis, t.Chrome, m.Steps(1, 3, 4), m.Steps(1, 2, 3));
        m.Chassis.Box(new(0, 0.58f, z + 0.005f), new(0.5f, 0.13f, 0.015f), Tints.Cream);
        m.BothSides(_ => m.Chassis.Turned(new(0.72f, 0.58f, z - 0.02f), Vector3.UnitZ, [(0, 0.075f), (0.03f, 0.07f)], m.Steps(6, 8, 12), Tints.WhiteLamp));
    }

    /// <summary>A round tank below the door, with the steps on it.</summary>
    private void Tank()
    {
        // The tank fills the room between the wheels but is never longer than 2.3. With axles at
        // 1.5 and -2.5, front is 0.68 and the axle would allow -1.72, so back becomes -1.62. At
        // least two axles are needed, the front one first.
        float front = t.Axles[0] - 0.82f, back = MathF.Max(t.Axles[1] + 0.78f, front - 2.3f), r = 0.32f, x = 0.86f, y = 0.68f;
        m.Chassis.Turned(new(x, y, 0), Vector3.UnitZ, [(back, r - 0.05f), (back + 0.03f, r), (front - 0.03f, r), (front, r - 0.05f)], m.Steps(8, 14, 20), t.Chrome);
        foreach (var z in new[] { back + 0.35f, front - 0.35f }) m.Chassis.Turned(new(x, y, z), Vector3.UnitZ, [(-0.03f, r + 0.01f), (0.03f, r + 0.01f)], m.Steps(8, 14, 20), Tints.Frame, false);
        m.Chassis.Box(new(x + 0.12f, y + r + 0.015f, front - 0.55f), new(0.44f, 0.04f, 0.66f), Tints.Aluminium, 0.01f);
        m.Chassis.Box(new(x + 0.28f, y - 0.12f, front - 0.55f), new(0.20f, 0.04f, 0.60f), Tints.Aluminium, 0.01f);
        // Lamps follow at steps of 0.75 from the back; a tank 2.3 long gets three.
        for (var z = back + 0.3f; z < front; z += 0.75f) m.Glass(Lamp.Marker).Box(new(x + r + 0.015f, y + 0.05f, z), new(0.03f, 0.04f, 0.09f), Tints.AmberLamp);
    }

    private void Stack(int side)
    {
        // Unlike parts drawn through BothSides, a stack multiplies x by side itself.
        float x = side * 0.98f, z = t.CabBack - 0.15f, top = t.Roof + 0.30f;
        var sides = m.Steps(6, 10, 14);
        m.Body.Turned(new(x, 0, z), Vector3.UnitY, [(0.95f, 0.07f), (top, 0.07f)], sides, t.Chrome);
        m.Body.Turned(new(x, 0, z), Vector3.UnitY, [(1.35f, 0.075f), (1.40f, 0.115f), (2.45f, 0.115f), (2.50f, 0.075f)], sides, t.Chrome, false);
        // The bend starts 0.02 below the pipe's end so that the two overlap, then turns to the
        // rear.
        m.Body.Pipe(0.07f, sides, t.Chrome, new(x, top - 0.02f, z), new(x, top + 0.10f, z - 0.02f), new(x, top + 0.18f, z - 0.12f));
        if (m.Grade != Grade.High) return;
        // Nine rows from 1.50 to 2.38 keep the slots on the wide part of the shield, which runs
        // from 1.40 to 2.45.
        for (var row = 0; row < 9; row++)
            for (var k = -1; k <= 1; k++) m.Body.Box(new(x + side * 0.112f, 1.5f + row * 0.11f, z + k * 0.04f), new(0.012f, 0.06f, 0.02f), Tints.Shade);
    }

    private void RoofLamps()
    {
        // Lamps sit 62 percent of the way from screen top to roof, at 3.12 for 2.5 and 3.5.
        // FrontPoint sets their depth, so the row follows the curve of the shell.
        var y = t.ScreenTop + (t.Roof - t.ScreenTop) * 0.62f;
        foreach (var x in new[] { -0.80f, -0.40f, 0, 0.40f, 0.80f })
            m.Glass(Lamp.Marker, true).Box(shell.FrontPoint(x, y) + new Vector3(0, 0.02f, 0), new(0.16f, 0.07f, 0.16f), Tints.AmberLamp, m.Grade == Grade.Low ? 0 : 0.025f);
    }
}
