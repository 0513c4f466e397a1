/*
 * Draws a composed sprite as a stack of layers in array order, so later ones lie over earlier
 * ones. Paint moves the pen's area to a layer's place, sets cut and colours there, and fills it
 * with a picture, a plain rectangle or slanted bars. The pen is shared state: cuts are taken back
 * before the next layer, and the area is restored at the end.
 */
using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Draws composed sprites.</summary>
internal static class LayerPainter
{
    /// <summary>Each pass of a bar is a quarter pixel narrower and covers more: that smooths its edges.</summary>
    private static readonly (float Farther, float Opacity)[] passes = [(0.375f, 0.25f), (0.125f, 1 / 3f), (-0.125f, 0.5f), (-0.375f, 1)];

    public static void Paint(SpriteLayer[] layers, UiPen pen, Rgba upper, Rgba lower)
    {
        var whole = pen.Area;
        foreach (var layer in layers)
        {
            pen.Area = Place(layer, whole, pen.Scale);
            // Tested before the cut is made, since leaving after it would skip the matching Uncut.
            if (pen.Area.IsEmpty) continue;
            if (layer.Until > 0) pen.Cut(Vector2.UnitX, pen.Area.X + MathF.Round(layer.Until * pen.Scale));
            // Bars replace this grade with their stripe colours, tinted by the upper colour alone.
            pen.Grade(layer.Upper * upper, (layer.Lower ?? layer.Upper) * lower);
            if (layer.Stripes is { } stripes) Bars(pen, layer, stripes, upper);
            else Picture(pen, layer.Picture, layer.IsHollow);
            if (layer.Until > 0) pen.Uncut(1);
        }
        pen.Area = whole;
    }

    private static void Picture(UiPen pen, Sprite? picture, bool isHollow = false)
    {
        if (picture == null) pen.Plain();
        else if (picture.Insets != Vector4.Zero) pen.Sliced(picture, isHollow);
        else pen.Whole(picture, pen.Area.X, pen.Area.Y, pen.Area.Width, pen.Area.Height);
    }

    private static Box2 Place(SpriteLayer layer, Box2 whole, float scale)
    {
        var m = layer.Margins * scale;
        var (left, top, right, bottom) = (whole.X + MathF.Round(m.X), whole.Y + MathF.Round(m.Y), whole.Right - MathF.Round(m.Z), whole.Top - MathF.Round(m.W));
        var size = new Vector2(MathF.Round(layer.Size.X * scale), MathF.Round(layer.Size.Y * scale));
        if (size.X > 0) (left, right) = Hung(left, right, size.X, layer.Hang.X);
        if (size.Y > 0) (top, bottom) = Hung(top, bottom, size.Y, layer.Hang.Y);
        return new Box2(left, top, MathF.Max(0, right - left), MathF.Max(0, bottom - top));
    }

    private static (float, float) Hung(float from, float to, float size, float share)
    {
        // 20 wide between 10 and 110 with share 0.5 starts at 10 + 40 and ends at 70.
        var start = from + MathF.Round((to - from - size) * share);
        return (start, start + size);
    }

    private static void Bars(UiPen pen, SpriteLayer layer, Stripes s, Rgba tint)
    {
        var (area, x) = (pen.Area, s.Start * pen.Scale);
        // A bar's ends lie height * slant apart, so repeats run on past the width: 100 wide, 20
        // high, slant 0.5 gives 110.
        var reach = area.Width + area.Height * MathF.Abs(s.Slant);
        for (var i = 0; s.Repeats ? x < reach : i < s.Widths.Length; i++)
        {
            var width = s.Widths[i % s.Widths.Length] * pen.Scale;
            var left = s.FromRight ? area.Right - x - width : area.X + x - (s.Repeats ? area.Height * s.Slant : 0);
            Bar(pen, layer, left, left + width, s.Slant, s.Colors[i % s.Colors.Length] * tint);
            x += width + s.Gap * pen.Scale;
        }
    }

    /// <param name="left">At the lower edge; from the right end, at the upper one.</param>
    private static void Bar(UiPen pen, SpriteLayer layer, float left, float right, float slant, Rgba color)
    {
        // Points to the right of a bar's edge have x + slant * y above that of its foot.
        var normal = Vector2.Normalize(new Vector2(1, slant));
        var foot = (layer.Stripes!.FromRight ? pen.Area.Y : pen.Area.Top) * slant;
        // Cuts compare distances along the normal, so both edges are projected onto it.
        var (from, to) = ((left + foot) * normal.X, (right + foot) * normal.X);
        // With ordinary blending the passes add up to even steps: 0.25, then 0.25 + 0.75 / 3 =
        // 0.5, then 0.75, then 1.
        foreach (var (farther, opacity) in passes)
        {
            pen.Cut(-normal, -from + farther);
            pen.Cut(normal, to + farther);
            pen.Grade(color.Fade(opacity), color.Fade(opacity));
            Picture(pen, layer.Picture);
            // Takes back this bar's two edges; a cut made for Until stays in force.
            pen.Uncut(2);
        }
    }
}
