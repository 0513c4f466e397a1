/*
 * Draws what lies below and behind the cab into the chassis builders of a shared Model, which
 * TruckLooks shows on the root, apart from the moving cab. Build lays the frame and axles, then
 * lets the plan decide: a truck with Box at zero gets a coupling and air lines, another gets its
 * own load box. Axles run from front to back and z grows towards the nose, so lengths are taken as
 * front minus back. Parts run through BothSides are written at positive x, and the side number
 * matters for blinkers and for the tank layout.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

/// <summary>Frame, axles, tanks, coupling and tail of a truck.</summary>
internal sealed class Chassis(Model m, TruckPlan t)
{
    /// <summary>
    /// Top of the frame rails: their middle at 0.89 plus half their height of 0.26. The walkway and
    /// the coupling's feet start from it.
    /// </summary>
    private const float Deck = 1.02f;

    public void Build()
    {
        Frame();
        // The first axle gets leaf springs and no drive housing; an axle at any other position
        // counts as driven.
        foreach (var axle in t.Axles) Axle(axle, axle != t.Axles[0]);
        if (t.Box == 0) Coupling(); else Box();
        m.BothSides(RearGuards);
        m.BothSides(TailLamp);
        // A bonneted truck is left out because AmericanCab draws its own round tanks in this
        // space.
        if (!t.HasBonnet) m.BothSides(BetweenAxles);
        Tail();
        if (m.Grade != Grade.Low && t.Box == 0) AirLines();
    }

    private void Frame()
    {
        float back = t.Tail, front = t.HasBonnet ? t.Nose - 0.25f : t.Nose - 0.5f;
        m.BothSides(_ =>
        {
            // One upright web and two flanges make a channel that opens towards the middle of the
            // truck.
            m.Chassis.Box(new(0.42f, 0.89f, (back + front) / 2), new(0.03f, 0.26f, front - back), Tints.Frame);
            m.Chassis.Box(new(0.385f, 1.01f, (back + front) / 2), new(0.10f, 0.02f, front - back), Tints.Frame);
            m.Chassis.Box(new(0.385f, 0.77f, (back + front) / 2), new(0.10f, 0.02f, front - back), Tints.Frame);
        });
        // Cross members reach ±0.42, the middle of both webs, and stop at the cab's back.
        for (var z = back + 0.25f; z < t.CabBack; z += 0.85f) m.Chassis.Box(new(0, 0.89f, z), new(0.84f, 0.18f, 0.10f), Tints.Frame);
        // Engine and gearbox hide the light under the cab.
        m.Chassis.Box(new(0, 0.85f, (t.CabBack + t.Nose) / 2), new(0.70f, 0.56f, t.Nose - t.CabBack - 0.5f), Tints.Shade);
        var walk = t.CabBack - 0.06f;
        var end = t.Coupling + 0.62f;
        // The walkway fills the gap between coupling and cab. With CabBack at 1.0 and Coupling at
        // -1.0 it is 1.32 long; at 0.3 or less it is left out, which also keeps a negative length
        // from being drawn.
        if (walk - end > 0.3f) m.Chassis.Box(new(0, Deck + 0.03f, (walk + end) / 2), new(1.0f, 0.03f, walk - end), Tints.Aluminium, 0.008f);
    }

    private void Axle(float z, bool driven)
    {
        var sides = m.Steps(5, 8, 10);
        m.Chassis.Turned(new(0, 0.5f, z), Vector3.UnitX, [(-0.9f, 0.07f), (0.9f, 0.07f)], sides, Tints.Frame, false);
        if (driven) m.Chassis.Turned(new(0, 0.5f, z), Vector3.UnitX, [(-0.26f, 0.08f), (-0.16f, 0.21f), (0.16f, 0.21f), (0.26f, 0.08f)], sides, Tints.Frame, false);
        if (m.Grade == Grade.Low) return;
        m.BothSides(_ =>
        {
            // Driven axles rest on rubber bellows behind the axle, the front one on three leaves.
            // The leaves shorten upwards from 1.1 to 0.85 and 0.6, and a step of 0.022 for a
            // thickness of 0.018 keeps a thin line between them.
            if (driven) m.Chassis.Turned(new(0.42f, 0.62f, z - 0.28f), Vector3.UnitY, [(0, 0.11f), (0.04f, 0.14f), (0.18f, 0.14f), (0.22f, 0.11f)], sides, Tints.Rubber);
            else for (var i = 0; i < 3; i++) m.Chassis.Box(new(0.42f, 0.56f + i * 0.022f, z), new(0.09f, 0.018f, 1.1f - i * 0.25f), Tints.Frame);
        });
    }

    /// <summary>The plate that carries the trailer, with its slot to the back.</summary>
    private void Coupling()
    {
        float y = 1.10f, z = t.Coupling;
        // The arc covers 304 degrees and leaves the rear open. The four points after it cut the
        // slot, 0.24 wide at its mouth and 0.10 at its inner end.
        var plate = Outline.Ordered([.. Outline.Arc(new(0, 0.02f), 0.46f, -62, 242, m.Steps(10, 16, 22)), new(-0.12f, -0.55f), new(-0.05f, -0.05f), new(0.05f, -0.05f), new(0.12f, -0.55f)]);
        // The flat outline is laid down, with its y running along the truck. Behind -0.3 the plate
        // slopes down by a quarter of the distance, so the tips at -0.55 lie about 0.06 lower and
        // form a ramp.
        m.Chassis.Plate(plate, 0.05f, 0.012f, Tints.Steel, (p, h) => new(p.X, y + h - 0.05f + MathF.Min(0, p.Y + 0.3f) * 0.25f, z + p.Y));
        m.BothSides(_ => m.Chassis.Drawn(Outline.Of((z - 0.22f, Deck), (z + 0.22f, Deck), (z + 0.10f, y - 0.04f), (z - 0.10f, y - 0.04f)), 0.30f, 0.40f, 0.01f, Tints.Frame));
    }

    /// <summary>A lorry's own load: plain walls, a shutter behind.</summary>
    private void Box()
    {
        // t.Box is the height of the load's roof above the ground, not its size. Walls start at
        // low, so a value must be above 1.40 to leave the shutter, which is 0.24 lower than the
        // walls, any height.
        float back = t.Tail - 0.08f, front = t.CabBack - 0.16f, middle = (back + front) / 2, length = front - back, low = 1.16f;
        m.Chassis.Box(new(0, low - 0.04f, middle), new(2.46f, 0.10f, length), Tints.Plastic, 0.01f);
        m.Chassis.Box(new(0, (low + t.Box) / 2, middle), new(2.46f, t.Box - low, length), Tints.Cream, 0.04f);
        // Slightly wider than the walls, so the stripe stands 0.0075 out at the sides, and
        // shorter, so it does not show at the ends.
        m.Chassis.Box(new(0, low + 0.30f, middle), new(2.475f, 0.26f, length - 0.1f), t.Stripe, 0.004f);
        m.Chassis.Box(new(0, (low + t.Box) / 2, back - 0.01f), new(2.2f, t.Box - low - 0.24f, 0.03f), Tints.Aluminium, 0.008f);
        if (m.Grade == Grade.Low) return;
        for (var y = low + 0.35f; y < t.Box - 0.2f; y += 0.3f) m.Chassis.Box(new(0, y, back - 0.026f), new(2.18f, 0.015f, 0.006f), Tints.Shade);
    }

    private void RearGuards(int side)
    {
        foreach (var axle in t.Axles[1..])
        {
            var arc = m.Steps(5, 8, 12);
            // The guard covers 138 degrees over the wheel; the repeated last point closes its
            // section.
            m.Chassis.Turned(new(0, 0.5f, axle), Vector3.UnitX, [(0.62f, 0.60f), (0.62f, 0.63f), (1.20f, 0.63f), (1.215f, 0.62f), (1.215f, 0.57f), (1.20f, 0.60f), (0.62f, 0.60f)], arc, Tints.Plastic, false, 14, 152);
        }
        // One flap hangs behind the last axle, however many axles there are.
        var flap = t.Axles[^1] - 0.63f;
        m.Chassis.Box(new(0.92f, 0.44f, flap), new(0.56f, 0.36f, 0.015f), Tints.Rubber);
    }

    private void TailLamp(int side)
    {
        float z = t.Tail - 0.05f, y = 0.80f;
        m.Chassis.Box(new(0.86f, y, z), new(0.54f, 0.18f, 0.09f), Tints.Plastic, 0.02f);
        // Half of a lens sits in the housing and 0.015 stands out. TruckLooks puts the stop flares
        // at the same 0.70 across and 0.80 up.
        void Lens(Lamp lamp, float x, float wide, Rgba color) => m.Glass(lamp).Box(new(x, y, z - 0.045f), new(wide, 0.12f, 0.03f), color, 0.01f);
        Lens(Lamp.Stop, 0.70f, 0.13f, Tints.RedLamp);
        Lens(Lamp.Rear, 0.85f, 0.13f, Tints.RedLamp);
        Lens(Model.Blinker(side), 1.01f, 0.15f, Tints.AmberLamp);
        m.Chassis.Box(new(0.52f, 0.83f, t.Tail), new(0.2f, 0.06f, 0.05f), Tints.Frame);
    }

    private void Tail()
    {
        m.Chassis.Box(new(0, 0.89f, t.Tail + 0.02f), new(0.92f, 0.26f, 0.06f), Tints.Frame, 0.01f);
        m.Chassis.Box(new(0, 0.62f, t.Tail - 0.04f), new(0.52f, 0.12f, 0.015f), Tints.Cream);
    }

    /// <summary>Tank and batteries, behind painted skirts or open.</summary>
    private void BetweenAxles(int side)
    {
        // The room left between the wheels: axles 4.0 apart give a length of 2.58. The second axle
        // has to be more than 1.42 behind the first, or length is not positive.
        float front = t.Axles[0] - 0.70f, back = t.Axles[1] + 0.72f, middle = (front + back) / 2, length = front - back;
        if (t.HasSkirts)
        {
            m.Chassis.Box(new(0.80f, 0.73f, middle), new(0.66f, 0.50f, length - 0.1f), Tints.Shade);
            m.ChassisPaint.Box(new(1.165f, 0.76f, middle), new(0.10f, 0.50f, length), Tints.Paint, 0.03f);
            m.Chassis.Box(new(1.165f, 0.44f, middle), new(0.104f, 0.13f, length), t.Trim, 0.02f);
            m.ChassisPaint.Box(new(0.90f, 1.0f, middle), new(0.56f, 0.03f, length), Tints.Paint, 0.01f);
            if (m.Grade == Grade.High)
                foreach (var share in new[] { -0.17f, 0.17f }) m.Chassis.Box(new(1.2165f, 0.76f, middle + share * length), new(0.003f, 0.46f, 0.012f), Tints.Shade);
        }
        else if (side > 0) Tank(back + 0.02f, back + length * 0.62f);
        else
        {
            Tank(back + length * 0.5f, front - 0.02f);
            m.Chassis.Box(new(0.84f, 0.70f, back + length * 0.22f), new(0.62f, 0.46f, length * 0.38f), Tints.Plastic, 0.03f);
        }
        foreach (var z in new[] { back + 0.25f, front - 0.25f })
            m.Glass(Lamp.Marker).Box(new(1.222f, 0.56f, z), new(0.02f, 0.045f, 0.10f), Tints.AmberLamp);
    }

    private void Tank(float back, float front)
    {
        var outline = Outline.Rectangle(0.54f, 0.42f, 1.18f, 1.0f, 0.12f, m.Steps(1, 3, 4));
        var middle = (back + front) / 2;
        var half = (front - back) / 2;
        // Two halves are drawn from the middle outwards, one towards each end, so the rounded
        // edges land at the ends of the tank.
        foreach (var end in new[] { -1, 1 }) m.Chassis.Plate(outline, half, 0.03f, Tints.Aluminium, (p, h) => new(p.X, p.Y, middle + end * h));
        foreach (var at in new[] { -0.6f, 0.6f }) m.Chassis.Plate(Outline.Inset(Outline.Ordered(outline), -0.012f), 0.03f, 0.004f, Tints.Frame, (p, h) => new(p.X, p.Y, middle + at * half + h));
    }

    /// <summary>Red, yellow and blue lines from the cab to where the trailer will be.</summary>
    private void AirLines()
    {
        var z = t.CabBack - 0.05f;
        // The three lines start 0.10 apart and shift inwards by the same amounts, so they never
        // cross. They sag to 1.22 before rising to their ends at 1.25.
        foreach (var (x, color) in new[] { (0.30f, "#c8321e"), (0.40f, "#e0b020"), (0.50f, "#2f62a0") })
            m.Chassis.Pipe(0.016f, 4, MeshBuilder.Paint(color, 0.3f), new(x, 1.95f, z), new(x, 1.75f, z - 0.16f), new(x - 0.05f, 1.35f, z - 0.20f), new(x - 0.1f, 1.22f, z - 0.34f), new(x - 0.15f, 1.25f, z - 0.55f));
    }
}
