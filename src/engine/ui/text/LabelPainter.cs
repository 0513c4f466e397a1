/*
 * Draws a label from the lines that its LabelLines fits into the box: first a pass for the
 * outline, if there is one, then a pass for the letters on top. Letters walks along each line and
 * hands sprites to Picture and the rest to Letter. On the way x stays in canvas units until one of
 * these two scales it, while the baseline is already in pixels.
 */
namespace Haulvane.Engine;

/// <summary>Puts a label's letters in their places on whole pixels.</summary>
internal static class LabelPainter
{
    public static void Paint(UiLabel label, UiPen pen)
    {
        var box = label.Rect.Rect;
        var block = label.Lines.Fitted(label, box.Size);
        if (label.OutlineColor is { } outline && label.OutlineWidth > 0) Letters(label, pen, block, box, outline, label.OutlineWidth * pen.Scale);
        Letters(label, pen, block, box, null, 0);
    }

    private static void Letters(UiLabel label, UiPen pen, TextBlock block, Box2 box, Rgba? only, float outline)
    {
        var glyphs = label.Lines.Shaped(label).Glyphs;
        // Compared with a letter's index in the text without tags, so blanks, line ends and
        // sprites count too.
        var visible = label.VisibleCharacters < 0 ? int.MaxValue : label.VisibleCharacters;
        var top = UiText.TopOf(label, block, box.Height);
        pen.Recolor = label.Recolor;
        foreach (var line in block.Lines)
        {
            var x = UiText.LeftOf(label, block, line, box.Width);
            // All letters of a line share one row of pixels.
            var baseline = MathF.Round((top + line.Baseline) * pen.Scale);
            for (var i = line.First; i < line.First + line.Count; i++)
            {
                var g = glyphs[i];
                var size = g.Size(block.Frame.Size, block.Frame.AskedSize);
                if (g.Character < visible)
                {
                    var color = only ?? ColorOf(label, g.Style);
                    pen.Grade(color, color);
                    if (g.Style.Sprite is { } name) { if (only == null) Picture(pen, name, x, baseline, size, g.Advance); }
                    else Letter(pen, g, x + g.X * size, baseline - g.Y * size * pen.Scale, size, outline);
                }
                // Hidden letters move x as well, so the visible ones keep their places while a
                // text is being revealed.
                x += g.Advance * size;
            }
        }
        pen.Recolor = null;
    }

    private static void Letter(UiPen pen, in ShapedGlyph g, float x, float y, float size, float outline)
    {
        var pixels = size * pen.Scale;
        var place = x * pen.Scale;
        var whole = MathF.Floor(place);
        // A place of 10.6 becomes pixel 10 and phase 2, since 0.6 * 4 is cut to 2; a letter too
        // large for shifting is rounded to pixel 11 instead.
        var phase = pixels <= UiGlyphs.LargestShifted ? (int)((place - whole) * 4) : 0;
        if (pixels > UiGlyphs.LargestShifted) whole = MathF.Round(place);
        // The bold font is heavy by itself; fattening is for bold text whose letters come from
        // another font.
        var look = (g.Style.IsItalic ? GlyphStyle.Leaning : 0) | (g.Style.IsBold && g.Face.Name != UiFonts.Bold ? GlyphStyle.Fat : 0);
        var drawn = UiGlyphs.Get(g.Face, pixels, g.Letter, phase, look, outline);
        if (drawn.Place.Page == null) return;
        pen.Place(drawn.Place, whole + drawn.X, MathF.Round(y) + drawn.Y, drawn.Place.Width, drawn.Place.Height);
    }

    private static void Picture(UiPen pen, string name, float x, float baseline, float size, float width)
    {
        if (UiText.FindSprite(name) is not { } sprite) return;
        var height = MathF.Round(size * UiText.SpriteHeight * pen.Scale);
        // Centred on the capitals.
        pen.Whole(sprite, MathF.Round(x * pen.Scale), MathF.Round(baseline - size * 0.36f * pen.Scale - height / 2), MathF.Round(width * size * pen.Scale), height);
    }

    private static Rgba ColorOf(UiLabel label, TextStyle style)
    {
        // The label's alpha multiplies that of a tag, so fading the label fades coloured stretches
        // along with it.
        var color = style.Color is { } own ? own with { A = own.A * label.Color.A } : label.Color;
        return style.Alpha is { } alpha ? color with { A = alpha * label.Color.A } : color;
    }
}
