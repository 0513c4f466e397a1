/*
 * Builds the running gear and lighting of one trailer as meshes in the model m, at places worked
 * out from the plan t. Build runs the parts in turn; each reads the plan for itself, so they share
 * only m and t. Parts passed to BothSides give positive x whichever side they are called for.
 * Axles must run from front to back, as the first is taken for the foremost and the last for the
 * rearmost.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

/// <summary>What all trailers stand on: rails, axles, legs, guards and the lamps at the end.</summary>
internal sealed class TrailerFrame(Model m, TrailerPlan t)
{
    /// <summary>Lower edge of the rails over the truck's plate.</summary>
    private const float Plate = 1.15f;

    public void Build()
    {
        // With its floor at 1.20, a low-loader's rails would have their upper edge at 1.14, under
        // the 1.15 of Plate, and the outline would cross itself.
        if (t.Kind != TrailerKind.LowLoader) Rails();
        foreach (var axle in t.Axles) Axle(axle);
        m.BothSides(Wings);
        m.BothSides(SideGuard);
        m.BothSides(SideLamps);
        m.BothSides(TailLamps);
        Tail();
        m.BothSides(_ => Leg(m.Chassis, t, 0.42f));
    }

    /// <summary>A leg on the right, down to that height.</summary>
    public static void Leg(MeshBuilder b, TrailerPlan t, float foot)
    {
        var z = t.Kingpin - 2.4f;
        // The top stays at 1.12 whatever the foot, which must be lower: for 0.42 the middle is
        // 0.77 and the height 0.70.
        b.Box(new(0.72f, (foot + 1.12f) / 2, z), new(0.12f, 1.12f - foot, 0.12f), Tints.Steel, 0.015f);
        b.Box(new(0.72f, foot + 0.03f, z), new(0.26f, 0.05f, 0.26f), Tints.Frame, 0.015f);
    }

    private void Rails()
    {
        var neck = t.Kingpin - 1.75f;
        float top = t.Floor - 0.06f;
        m.BothSides(_ =>
        {
            // Points are (z, y), from the upper rear corner along the lower edge. With the kingpin
            // at 5.3 and the floor at 1.30, the rail thins from 0.38 to 0.09 up to the neck at
            // 3.55.
            m.Chassis.Drawn(Outline.Of((t.Back + 0.1f, top), (t.Back + 0.1f, 0.98f), (t.Axles[^1] - 0.5f, 0.86f), (neck - 0.55f, 0.86f), (neck, Plate), (t.Front - 0.3f, Plate), (t.Front - 0.3f, top)), 0.44f, 0.50f, 0.008f, Tints.Frame);
            if (m.Grade != Grade.Low) m.Chassis.Drawn(Outline.Of((t.Axles[^1] - 0.4f, 0.86f), (t.Axles[^1] - 0.4f, 0.885f), (neck - 0.6f, 0.885f), (neck - 0.6f, 0.86f)), 0.39f, 0.55f, 0, Tints.Frame);
        });
        // The coarse step is twice the fine one, so lower grades keep every second beam: 6 instead
        // of 12 at 13.4 m.
        for (var z = t.Back + 0.5f; z < t.Front - 0.4f; z += m.Grade == Grade.High ? 1.05f : 2.1f)
            m.Chassis.Box(new(0, top - 0.05f, z), new(2.3f, 0.09f, 0.06f), Tints.Frame);
        m.Chassis.Box(new(0, Plate + 0.02f, t.Kingpin), new(1.0f, 0.03f, 1.4f), Tints.Steel);
    }

    private void Axle(float z)
    {
        var sides = m.Steps(5, 6, 8);
        m.Chassis.Turned(new(0, 0.5f, z), Vector3.UnitX, [(-0.9f, 0.075f), (0.9f, 0.075f)], sides, Tints.Frame, false);
        if (m.Grade == Grade.Low) return;
        m.BothSides(_ =>
        {
            // Its front end and the rubber bellows behind the axle both reach 0.86, the lower edge
            // of the rails, so these heights change together.
            m.Chassis.Drawn(Outline.Of((z - 0.32f, 0.62f), (z - 0.1f, 0.42f), (z + 0.1f, 0.42f), (z + 0.42f, 0.86f), (z + 0.30f, 0.86f), (z, 0.58f), (z - 0.3f, 0.68f)), 0.42f, 0.52f, 0, Tints.Frame);
            m.Chassis.Turned(new(0.47f, 0.66f, z - 0.32f), Vector3.UnitY, [(0, 0.10f), (0.04f, 0.13f), (0.16f, 0.13f), (0.20f, 0.10f)], sides, Tints.Rubber);
        });
    }

    private void Wings(int side)
    {
        if (t.Kind == TrailerKind.LowLoader) return;
        foreach (var axle in t.Axles)
            m.Chassis.Turned(new(0, 0.5f, axle), Vector3.UnitX, [(0.66f, 0.575f), (0.66f, 0.59f), (1.20f, 0.59f), (1.20f, 0.575f), (0.66f, 0.575f)], m.Steps(4, 6, 9), Tints.Plastic, false, 35, 110);
        // Once for each side, not for each axle: 0.68 behind the last one stays clear of the
        // wing's radius of 0.59.
        m.Chassis.Box(new(0.93f, 0.55f, t.Axles[^1] - 0.68f), new(0.54f, 0.44f, 0.015f), Tints.Rubber);
    }

    /// <summary>Rails that keep others out from under it, with a box for pallets behind the legs.</summary>
    private void SideGuard(int side)
    {
        float from = t.Axles[0] + 0.72f, to = t.Kingpin - 2.7f, middle = (from + to) / 2;
        if (t.Kind == TrailerKind.LowLoader) return;
        foreach (var y in new[] { 0.56f, 0.84f }) m.Chassis.Box(new(1.19f, y, middle), new(0.04f, 0.13f, to - from), Tints.Aluminium, 0.01f);
        // Three posts, the outer two about 0.3 from the ends: with the default axles and kingpin
        // at -0.88, 0.71 and 2.30. The guard must be longer than 0.6, or z would not move forward.
        for (var z = from + 0.3f; z < to; z += (to - from - 0.6f) / 2.001f) m.Chassis.Box(new(1.15f, 0.86f, z), new(0.05f, 0.72f, 0.06f), Tints.Frame);
        if (side > 0 || m.Grade == Grade.Low) return;
        m.Chassis.Box(new(0.82f, 0.74f, from + 0.75f), new(0.60f, 0.50f, 1.1f), Tints.Plastic, 0.03f);
    }

    /// <summary>In the edge of the floor. That of a low-loader lies higher over its wheels, and ends at the neck.</summary>
    private void SideLamps(int side)
    {
        var isLow = t.Kind == TrailerKind.LowLoader;
        for (var z = t.Back + 0.9f; z < (isLow ? t.Neck : t.Front - 0.5f); z += 2.3f)
        {
            // A low-loader's lamps at -5.8 and -3.5 lie behind its first axle at -3.3 and go up to
            // 1.08; the three further forward stay at 0.78.
            var y = !isLow ? t.Floor - 0.11f : z < t.Axles[0] ? 1.08f : 0.78f;
            m.Glass(Lamp.Marker).Box(new(1.265f, y, z), new(0.025f, 0.045f, 0.11f), Tints.AmberLamp, m.Grade == Grade.High ? 0.008f : 0);
        }
    }

    private void TailLamps(int side)
    {
        float z = t.Back - 0.03f, y = t.Kind == TrailerKind.LowLoader ? 0.70f : 0.93f;
        m.Chassis.Box(new(0.86f, y, z), new(0.72f, 0.19f, 0.08f), Tints.Plastic, 0.02f);
        // The axis points backwards, so the lens grows out of the housing; it starts 5 mm inside
        // it, which leaves no gap.
        void Lens(Lamp lamp, float x, Rgba color) => m.Glass(lamp).Turned(new(x, y, z - 0.035f), -Vector3.UnitZ, [(0, 0.068f), (0.016f, 0.066f), (0.028f, 0.05f)], m.Steps(6, 8, 12), color);
        Lens(Lamp.Stop, 0.64f, Tints.RedLamp);
        Lens(Lamp.Rear, 0.80f, Tints.RedLamp);
        Lens(Model.Blinker(side), 0.96f, Tints.AmberLamp);
        m.Chassis.Box(new(1.12f, y, z - 0.042f), new(0.12f, 0.12f, 0.01f), Tints.Reflector);
    }

    private void Tail()
    {
        var low = t.Kind == TrailerKind.LowLoader;
        // The stripes are placed against this bar: its rear face is at Back - 0.005, where they
        // begin, and 12 of 0.185 take up 2.22 of its 2.3 m.
        m.Chassis.Box(new(0, low ? 0.52f : 0.58f, t.Back + 0.04f), new(2.3f, 0.12f, 0.09f), t.Trim, 0.015f);
        m.BothSides(_ => m.Chassis.Box(new(0.5f, 0.80f, t.Back + 0.09f), new(0.06f, 0.44f, 0.08f), Tints.Frame));
        m.Chassis.Box(new(0, low ? 0.70f : 0.93f, t.Back - 0.02f), new(0.52f, 0.12f, 0.02f), Tints.Cream);
        // Stripes that shine back, in red and white.
        if (!low && m.Grade != Grade.Low)
            for (var i = 0; i < 12; i++) m.Chassis.Box(new((i - 5.5f) * 0.185f, 0.58f, t.Back - 0.008f), new(0.185f, 0.085f, 0.006f), i % 2 == 0 ? Tints.Reflector : Tints.Cream);
    }
}
