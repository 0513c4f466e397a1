/*
 * Builds the bodies of flatbed, tanker, tipper, timber trailer and low loader, one method for
 * each, chosen by Build from the trailer's kind. Measures come from the plan, with z growing
 * towards t.Front, and from fixed numbers that have to fit each other. Side parts are modelled at
 * positive x and mirrored by BothSides, while parts that cross the middle are drawn once. Cargos
 * places its loads by the deck heights and stakes made here, so changes to those concern both.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

/// <summary>Trailers whose load one sees, and the tanker.</summary>
internal sealed class OpenBodies(Model m, TrailerPlan t)
{
    private static readonly Rgba Wood = MeshBuilder.Paint("#a07c52", 0.03f), OtherWood = MeshBuilder.Paint("#94724a", 0.03f);

    /// <summary>
    /// Other kinds fall through and add nothing.
    /// </summary>
    public void Build()
    {
        switch (t.Kind)
        {
            case TrailerKind.Flatbed: Flatbed(); break;
            case TrailerKind.Tanker: Tank(); break;
            case TrailerKind.Tipper: Tub(); break;
            case TrailerKind.Timber: Timber(); break;
            case TrailerKind.LowLoader: LowLoader(); break;
        }
    }

    private void Deck(float floor)
    {
        m.BodyPaint.Box(new(0, floor - 0.04f, 0), new(2.54f, 0.18f, t.Length), Tints.Paint, 0.02f);
        var boards = m.Steps(1, 4, 8);
        // Boards share a width of 2.40 and are centred as a group: four are 0.60 wide, at -0.9,
        // -0.3, 0.3 and 0.9. They touch, so only the change of tint shows where one ends.
        for (var i = 0; i < boards; i++) m.Body.Box(new((i - (boards - 1) / 2f) * 2.40f / boards, floor + 0.045f, 0), new(2.40f / boards, 0.02f, t.Length - 0.12f), i % 2 == 0 ? Wood : OtherWood);
    }

    private void Flatbed()
    {
        Deck(t.Floor);
        m.BodyPaint.Box(new(0, t.Floor + 0.75f, t.Front - 0.06f), new(2.46f, 1.4f, 0.08f), Tints.Paint, 0.02f);
        for (var i = 0; i < 6; i++) m.Body.Box(new((i - 2.5f) * 0.44f, t.Floor + 0.75f, t.Front - 0.01f), new(0.07f, 1.35f, 0.05f), Tints.Aluminium, 0.01f);
        if (m.Grade == Grade.Low) return;
        m.BothSides(_ => { for (var z = t.Back + 0.6f; z < t.Front - 0.4f; z += 1.5f) m.Body.Box(new(1.275f, t.Floor - 0.02f, z), new(0.03f, 0.09f, 0.12f), Tints.Plastic); });
    }

    private void Tank()
    {
        // The axis lies one radius and 0.02 above the floor, so the tank's belly just clears it.
        float r = 1.12f, y = t.Floor + r + 0.02f, back = t.Back + 0.25f, front = t.Front - 0.25f;
        var sides = m.Steps(12, 20, 30);
        // The origin is at z = 0, so the stations are places along the trailer. Radius 0 at both
        // ends closes the tank without end discs, and the steps between round off its heads. The
        // straight part needs a tank longer than 0.68.
        m.BodyPaint.Turned(new(0, y, 0), Vector3.UnitZ, [(back, 0), (back + 0.06f, r * 0.62f), (back + 0.20f, r * 0.93f), (back + 0.34f, r), (front - 0.34f, r), (front - 0.20f, r * 0.93f), (front - 0.06f, r * 0.62f), (front, 0)], sides, Tints.Paint, false);
        // The bands begin 0.01 inside the skin and rise 0.025 above it, so their edges leave no
        // slit.
        foreach (var share in new[] { 0.06f, 0.28f, 0.5f, 0.72f, 0.94f })
            m.Body.Turned(new(0, y, float.Lerp(back, front, share)), Vector3.UnitZ, [(-0.07f, r - 0.01f), (-0.06f, r + 0.025f), (0.06f, r + 0.025f), (0.07f, r - 0.01f)], sides, t.Trim, false);
        m.Body.Box(new(0, y + r + 0.05f, 0), new(0.56f, 0.05f, t.Length - 2.4f), Tints.Aluminium, 0.01f);
        // The number of lids follows the length: from -6 to 6 they stand at -4, -1.4, 1.2 and 3.8.
        for (var z = back + 2; z < front - 1.5f; z += 2.6f) m.Body.Turned(new(0.45f, y + r - 0.14f, z), Vector3.UnitY, [(0, 0.25f), (0.14f, 0.25f), (0.17f, 0.20f)], m.Steps(6, 10, 14), Tints.Steel);
        m.BothSides(_ =>
        {
            m.Body.Drawn(Outline.Of((back + 0.6f, t.Floor - 0.08f), (front - 0.6f, t.Floor - 0.08f), (front - 0.9f, t.Floor + 0.28f), (back + 0.9f, t.Floor + 0.28f)), 0.55f, 0.70f, 0.02f, Tints.Frame);
            m.Body.Box(new(0.78f, 0.80f, t.Axles[0] + 1.3f), new(0.44f, 0.40f, 0.9f), Tints.Aluminium, 0.03f);
            m.Body.Pipe(0.018f, 4, Tints.Steel, new(0.16f, 1.1f, t.Back + 0.18f), new(0.16f, y + r + 0.2f, t.Back + 0.30f), new(0.16f, y + r + 0.06f, t.Back + 0.9f));
        });
        // Rungs are 0.32 wide to reach both rails at x = 0.16 and -0.16, and each lies 0.012
        // further forward than the last because the rails lean that way.
        for (var i = 0; i < 8; i++) m.Body.Box(new(0, 1.25f + i * 0.28f, t.Back + 0.19f + i * 0.012f), new(0.32f, 0.025f, 0.025f), Tints.Steel);
    }

    /// <summary>A steel tub with sloping sides, open on top.</summary>
    private void Tub()
    {
        float low = t.Floor, high = t.Top, back = t.Back + 0.1f, front = t.Front - 0.25f;
        const float foot = 1.08f, rim = 1.24f, thick = 0.05f;
        m.BodyPaint.Box(new(0, low, (back + front) / 2), new(foot * 2, 0.08f, front - back), Tints.Paint);
        m.BothSides(_ =>
        {
            // Across the wall's height x goes from 1.08 at the floor to 1.24 at the rim, 1.16
            // halfway, and h is added level, not square to the slope. The top must lie above the
            // floor, as the difference is divided by.
            Vector3 Lean(Vector2 p, float h) => new(float.Lerp(foot, rim, (p.Y - low) / (high - low)) + h, p.Y, p.X);
            // Plate draws a raised face and its edges but no back, so the wall takes two. This one
            // faces out, with its height shifted to end on the slope; the next faces in, from the
            // slope to 0.05 inside it.
            m.BodyPaint.Plate(Outline.Of((back, low), (front - 0.25f, low), (front, high), (back, high)), thick, 0.01f, Tints.Paint, (p, h) => Lean(p, h - thick));
            m.BodyPaint.Plate(Outline.Of((back, low), (front - 0.25f, low), (front, high), (back, high)), thick, 0.01f, Tints.Paint, (p, h) => Lean(p, -h));
            // The front edge slopes, and its foot is at front - 0.25. A rib begun before front -
            // 0.4 ends before front - 0.26, so none stands out past it.
            for (var z = back + 0.5f; z < front - 0.4f; z += m.Grade == Grade.Low ? 2.8f : 1.4f) m.BodyPaint.Plate(Outline.Rectangle(z, low + 0.04f, z + 0.14f, high - 0.06f), 0.05f, 0.02f, Tints.Paint, Lean);
            m.Body.Box(new(rim, high + 0.02f, (back + front) / 2), new(0.13f, 0.10f, front - back), t.Trim, 0.025f);
        });
        m.BodyPaint.Drawn(Outline.Of((front - 0.30f, low), (front - 0.24f, low), (front + 0.03f, high), (front - 0.03f, high)), -rim, rim, 0.01f, Tints.Paint);
        m.BodyPaint.Box(new(0, (low + high) / 2, back), new(rim * 2 - 0.02f, high - low, 0.07f), Tints.Paint, 0.02f);
        foreach (var y in new[] { low + 0.3f, high - 0.4f }) m.BodyPaint.Box(new(0, y, back - 0.05f), new(rim * 2 - 0.2f, 0.12f, 0.06f), Tints.Paint, 0.02f);
        m.Body.Turned(new(0, low + 0.1f, front + 0.06f), Vector3.UnitY, [(0, 0.13f), (0.7f, 0.13f), (0.72f, 0.10f), (1.3f, 0.10f)], m.Steps(6, 10, 14), Tints.Steel);
    }

    private void Timber()
    {
        m.BodyPaint.Box(new(0, t.Floor - 0.04f, 0), new(1.1f, 0.16f, t.Length - 0.1f), Tints.Paint, 0.02f);
        m.BodyPaint.Box(new(0, (t.Floor + t.Top) / 2, t.Front - 0.1f), new(2.4f, t.Top - t.Floor, 0.08f), Tints.Paint, 0.02f);
        for (var i = 0; i < 6; i++)
        {
            // The float divisor matters: with whole numbers the first five shares would be 0.
            var z = float.Lerp(t.Back + 0.7f, t.Front - 1.0f, i / 5f);
            // The top at t.Floor + 0.13 carries the logs, whose lowest point in Cargos is t.Floor
            // + 0.135.
            m.BodyPaint.Box(new(0, t.Floor + 0.06f, z), new(2.5f, 0.14f, 0.16f), Tints.Paint, 0.02f);
            m.BothSides(_ =>
            {
                m.BodyPaint.Box(new(1.20f, (t.Floor + t.Top) / 2, z), new(0.10f, t.Top - t.Floor, 0.13f), Tints.Paint, 0.02f);
                m.Body.Box(new(1.20f, t.Top + 0.01f, z), new(0.11f, 0.10f, 0.14f), Tints.Cream, 0.02f);
            });
        }
    }

    /// <summary>A neck over the truck, a deck near the road, and a step over the wheels.</summary>
    private void LowLoader()
    {
        // Cargos.Draw repeats this height with the boards on top as 0.88.
        const float deck = 0.86f;
        // The first axle is taken as the foremost: the low deck begins 0.75 ahead of it. The neck
        // must lie further forward still, else the deck's length falls below zero.
        float over = t.Axles[0] + 0.75f, neck = t.Neck;
        m.BodyPaint.Drawn(Outline.Of((neck - 0.35f, 0.56f), (neck - 0.05f, 0.56f), (neck + 0.45f, 1.15f), (t.Front - 0.1f, 1.15f), (t.Front - 0.1f, 1.46f), (neck + 0.20f, 1.46f), (neck - 0.35f, deck)), -1.0f, 1.0f, 0.04f, Tints.Paint);
        // Shifted back by 0.1, the deck reaches from over - 0.1 to neck - 0.1. It thus overlaps
        // the rear step by 0.15 and the neck by 0.25, which hides both joints.
        m.BodyPaint.Box(new(0, deck - 0.13f, (neck + over) / 2 - 0.1f), new(2.54f, 0.26f, neck - over), Tints.Paint, 0.03f);
        m.Body.Box(new(0, deck + 0.005f, (neck + over) / 2 - 0.1f), new(2.40f, 0.03f, neck - over - 0.1f), Wood);
        m.BodyPaint.Drawn(Outline.Of((t.Back + 0.05f, 1.0f), (over - 0.55f, 1.0f), (over + 0.05f, 0.62f), (over + 0.05f, deck), (over - 0.45f, 1.16f), (t.Back + 0.05f, 1.16f)), -1.27f, 1.27f, 0.02f, Tints.Paint);
        m.BothSides(side =>
        {
            // Ramps stand up behind.
            m.Body.Drawn(Outline.Of((t.Back - 0.02f, 1.12f), (t.Back + 0.07f, 1.12f), (t.Back + 0.20f, 2.7f), (t.Back + 0.11f, 2.7f)), 0.50f, 1.15f, 0.01f, Tints.Frame);
            // Height and depth grow by the same share, so the rungs follow the ramp's slant.
            // Dividing by the full count leaves the last one a step short: seven rungs go from
            // 1.25 to 2.45, below the ramp's end at 2.7.
            for (var i = 0; i < m.Steps(3, 7, 10); i++) m.Body.Box(new(0.825f, 1.25f + i * 1.4f / m.Steps(3, 7, 10), t.Back + 0.0f + i * 0.11f / m.Steps(3, 7, 10)), new(0.66f, 0.045f, 0.05f), Tints.Steel);
            m.Body.Box(new(1.275f, deck - 0.13f, (neck + over) / 2), new(0.012f, 0.12f, neck - over - 0.4f), Tints.Reflector);
        });
        m.Body.Box(new(0, 1.75f, t.Front - 0.35f), new(1.6f, 0.5f, 0.5f), Tints.Plastic, 0.05f);
    }
}
