/*
 * Turns arcs, discs and triangles given in box coordinates into vertices of a UI mesh. Each shape
 * ends in Triangle, which appends three corners to the caller's list; Corner maps them onto the
 * rectangle and turns y over. Later shapes are added behind earlier ones in the list, so the order
 * of calls matters where they overlap.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Pellmark.Publisher;

/// <summary>Rings and dots, drawn in a square box with y down that is stretched over a rectangle. Angles are in degrees, clockwise from the top.</summary>
internal readonly struct RingMesh(List<UiVertex> triangles, Box2 rect, float box)
{
    /// <summary>
    /// Widest and faintest first, the full line last: a width of 2.4 is drawn as 3.6, 3.0 and 2.4.
    /// </summary>
    private static readonly (float Wider, float Opacity)[] feathers = [(1.2f, 0.12f), (0.6f, 0.22f), (0, 1)];

    /// <summary>
    /// Angle 0 gives (0, -1), up because y runs down; 90 gives (1, 0), to the right.
    /// </summary>
    public static Vector2 On(Vector2 center, float radius, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
        return center + new Vector2(sin, -cos) * radius;
    }

    /// <summary>An arc with soft edges.</summary>
    public void Feathered(Vector2 center, float radius, float width, float share, float start, Rgba color)
    {
        foreach (var (wider, opacity) in feathers) Arc(center, radius, width + wider, share, start, color.Fade(opacity));
    }

    public void Arc(Vector2 center, float radius, float width, float share, float start, Rgba color)
    {
        if (share <= 0) return;
        // A full circle has 96 pieces; a share of 0.25 has 24 of 3.75 degrees each.
        var count = Math.Max(1, (int)MathF.Ceiling(96 * share));
        var (inner, outer) = (radius - width / 2, radius + width / 2);
        for (var i = 0; i < count; i++)
        {
            float from = start + 360 * share * i / count, to = start + 360 * share * (i + 1) / count;
            var (a, b, c, d) = (On(center, inner, from), On(center, outer, from), On(center, outer, to), On(center, inner, to));
            Triangle(a, b, c, color);
            Triangle(a, c, d, color);
        }
        // Rounds the start only; a caller that wants a round end adds a Disc there, as the
        // launcher's ring does.
        if (share < 1) Disc(On(center, radius, start), width / 2, color);
    }

    public void Disc(Vector2 center, float radius, Rgba color)
    {
        for (var angle = 0; angle < 360; angle += 15) Triangle(center, On(center, radius, angle), On(center, radius, angle + 15), color);
    }

    public void Triangle(Vector2 a, Vector2 b, Vector2 c, Rgba color) => triangles.AddRange([Corner(a, color), Corner(b, color), Corner(c, color)]);

    /// <summary>
    /// In a box of 44, y = 0 lands on the rectangle's top and y = 44 on its bottom.
    /// </summary>
    private UiVertex Corner(Vector2 p, Rgba color) => new(new(rect.X + rect.Width * p.X / box, rect.Top - rect.Height * p.Y / box), color);
}
