/*
 * Builds a closed trailer body from overlapping boxes and plates, with z growing from t.Back
 * towards t.Front and the right side at positive x. Build works from the inside out: floor, core
 * box and roof, then walls, doors and frame, and last a front that differs for the cooled kind.
 * Side parts are modelled once at positive x and mirrored by BothSides. Parts are not joined, so
 * what shall be seen has to stand a few millimetres proud of what lies behind it.
 */
using System.Numerics;

namespace Haulvane.Content.Vehicles;

/// <summary>Closed trailers: curtains or cold walls around the load, doors behind.</summary>
internal sealed class BoxBody(Model m, TrailerPlan t)
{
    private const float Half = 1.25f;

    /// <summary>
    /// Floor, core and roof are centred on z = 0 while other parts count from t.Back and t.Front,
    /// so they fit together only where those two lie half of t.Length to either side.
    /// </summary>
    public void Build()
    {
        float floor = t.Floor, top = t.Top;
        var cold = t.Kind == TrailerKind.Reefer;
        m.Body.Box(new(0, floor - 0.02f, 0), new(Half * 2 + 0.02f, 0.14f, t.Length), t.Trim, 0.015f);
        // Walls inside the skin, so that no gap shows the sky.
        m.BodyPaint.Box(new(0, (floor + top) / 2, 0), new(Half * 2 - 0.06f, top - floor - 0.02f, t.Length - 0.06f), Tints.Paint);
        m.BodyPaint.Box(new(0, top - 0.02f, 0), new(Half * 2 - 0.02f, 0.10f, t.Length), Tints.Paint, 0.03f);
        if (cold) m.BothSides(_ => ColdWall(floor, top)); else m.BothSides(_ => CurtainWall(floor, top));
        m.BothSides(_ => Door(floor, top));
        Frame(floor, top);
        if (cold) CoolingUnit(); else FrontWall(floor, top);
    }

    /// <summary>Cloth between straps, a little fuller in the middle of each field.</summary>
    private void CurtainWall(float floor, float top)
    {
        var fields = m.Steps(6, 12, 16);
        // A quarter of a metre stays free at each end. A length of 12.5 with 12 fields gives 12 /
        // 12 = 1 for each field.
        float low = floor + 0.06f, high = top - 0.14f, wide = (t.Length - 0.5f) / fields;
        for (var i = 0; i < fields; i++)
        {
            var z = t.Back + 0.25f + i * wide;
            // The foot lies at x = 1.222, just outside the core's 1.22, and the face at 1.244.
            // Above the low grade the bevel is wider than the plate is high, and this gentle slope
            // makes the cloth look full.
            m.BodyPaint.Plate(Outline.Rectangle(z, low, z + wide, high), 0.022f, m.Grade == Grade.Low ? 0.01f : 0.05f, Tints.Paint, (p, h) => new(Half - 0.028f + h, p.Y, p.X));
            if (m.Grade != Grade.High) continue;
            m.Body.Box(new(Half - 0.012f, low + 0.10f, z), new(0.03f, 0.30f, 0.045f), Tints.Plastic);
            m.Body.Box(new(Half + 0.002f, low + 0.14f, z), new(0.02f, 0.07f, 0.06f), Tints.Steel);
        }
    }

    private void ColdWall(float floor, float top)
    {
        m.BodyPaint.Plate(Outline.Rectangle(t.Back + 0.12f, floor + 0.05f, t.Front - 0.12f, top - 0.07f), 0.025f, 0.01f, Tints.Paint, (p, h) => new(Half - 0.03f + h, p.Y, p.X));
        m.Body.Box(new(Half, floor + 0.16f, 0), new(0.02f, 0.16f, t.Length - 0.3f), Tints.Aluminium, 0.006f);
    }

    private void Frame(float floor, float top)
    {
        m.BothSides(_ =>
        {
            var middle = (floor + top) / 2;
            // Posts span x from 1.135 to 1.265, so the ends of the cold wall, at most 1.245 out,
            // vanish inside them.
            foreach (var z in new[] { t.Back + 0.08f, t.Front - 0.08f }) m.Body.Box(new(Half - 0.05f, middle, z), new(0.13f, top - floor, 0.17f), Tints.Aluminium, 0.02f);
            m.Body.Box(new(Half - 0.04f, top - 0.07f, 0), new(0.11f, 0.13f, t.Length - 0.1f), Tints.Aluminium, 0.02f);
            m.Glass(Lamp.Marker).Box(new(1.16f, top - 0.07f, t.Back - 0.005f), new(0.12f, 0.06f, 0.03f), Tints.RedLamp);
            m.Glass(Lamp.Marker).Box(new(1.16f, top - 0.07f, t.Front + 0.005f), new(0.12f, 0.06f, 0.03f), Tints.WhiteLamp);
        });
    }

    private void Door(float floor, float top)
    {
        float low = floor + 0.07f, high = top - 0.13f;
        // Height counts backwards here, from t.Back + 0.03 to t.Back - 0.01; Plate finds the
        // facing from the placement itself. Starting at x = 0.012 leaves a slit of 0.024 between
        // the two leaves.
        m.BodyPaint.Plate(Outline.Rectangle(0.012f, low, 1.13f, high), 0.04f, 0.015f, Tints.Paint, (p, h) => new(p.X, p.Y, t.Back + 0.03f - h));
        var z = t.Back - 0.04f;
        foreach (var x in new[] { 0.24f, 0.80f })
        {
            if (m.Grade == Grade.Low) { m.Body.Box(new(x, (low + high) / 2, z), new(0.04f, high - low, 0.04f), Tints.Steel); continue; }
            m.Body.Turned(new(x, low - 0.02f, z), Vector3.UnitY, [(0, 0.018f), (high - low + 0.04f, 0.018f)], m.Steps(3, 4, 6), Tints.Steel, false);
            foreach (var y in new[] { low + 0.08f, (low + high) / 2, high - 0.08f }) m.Body.Box(new(x, y, z + 0.01f), new(0.11f, 0.07f, 0.05f), Tints.Steel);
            m.Body.Box(new(x + 0.12f, low + 0.62f, z - 0.01f), new(0.30f, 0.04f, 0.025f), Tints.Steel, 0.006f);
        }
        if (m.Grade == Grade.Low) return;
        // Four hinges need three gaps: the first is 0.25 above the door's foot, the last 0.25
        // below its top.
        for (var i = 0; i < 4; i++) m.Body.Box(new(1.13f, low + 0.25f + i * (high - low - 0.5f) / 3, t.Back - 0.015f), new(0.15f, 0.09f, 0.04f), Tints.Steel, 0.01f);
    }

    private void FrontWall(float floor, float top)
    {
        for (var i = 0; i < 6; i++)
            m.BodyPaint.Box(new((i - 2.5f) * 0.38f, (floor + top) / 2, t.Front - 0.01f), new(0.30f, top - floor - 0.3f, 0.05f), Tints.Paint, 0.02f);
        m.Body.Box(new(0.55f, floor + 0.25f, t.Front + 0.02f), new(0.5f, 0.14f, 0.06f), Tints.Plastic, 0.01f);
    }

    private void CoolingUnit()
    {
        // The unit hangs from the roof: its outline reaches from 1.80 to 0.15 below t.Top.
        float z = t.Front, y = t.Top - 0.95f;
        m.Body.Drawn(Outline.Rounded(Outline.Of((z - 0.05f, y - 0.85f), (z + 0.30f, y - 0.80f), (z + 0.46f, y - 0.45f), (z + 0.46f, y + 0.62f), (z + 0.36f, y + 0.80f), (z - 0.05f, y + 0.80f)), 0.08f, m.Steps(1, 2, 3)), -0.98f, 0.98f, 0.05f, Tints.Cream);
        m.Body.Box(new(0, y + 0.18f, z + 0.455f), new(1.5f, 0.70f, 0.03f), Tints.Shade, 0.01f);
        // Dividing by the count less one puts the last bar exactly 0.60 above the first, so the
        // count must stay above 1. Three bars are 0.30 apart.
        for (var i = 0; i < m.Steps(3, 6, 9); i++) m.Body.Box(new(0, y - 0.12f + i * 0.60f / (m.Steps(3, 6, 9) - 1), z + 0.48f), new(1.46f, 0.028f, 0.03f), Tints.Steel);
        m.Body.Box(new(0, y - 0.36f, z + 0.47f), new(1.9f, 0.05f, 0.02f), Tints.Red);
        m.Body.Turned(new(-0.75f, 0.78f, t.Kingpin - 3.6f), Vector3.UnitZ, [(-0.5f, 0.24f), (-0.47f, 0.28f), (0.47f, 0.28f), (0.5f, 0.24f)], m.Steps(8, 12, 16), Tints.Aluminium);
    }
}
