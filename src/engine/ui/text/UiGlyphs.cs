using SkiaSharp;

namespace Haulvane.Engine;

[Flags]
internal enum GlyphStyle { Plain = 0, Fat = 1, Leaning = 2 }

/// <summary>A drawn letter and where it stands from the pen's place, in pixels, y down. Blanks have no page.</summary>
internal readonly record struct Glyph(AtlasPlace Place, int X, int Y);

/// <summary>Letters drawn at their real pixel size, for four places within a pixel.</summary>
internal static class UiGlyphs
{
    /// <summary>Larger letters sit on whole pixels.</summary>
    public const int LargestShifted = 48;

    private static readonly Dictionary<(int Face, int Size, int Letter, int Phase, int Look), Glyph> known = [];
    private static readonly Dictionary<(int, int, GlyphStyle), SKFont> fonts = [];
    private static readonly ushort[] one = new ushort[1];
    private static readonly SKPoint[] at = new SKPoint[1];

    static UiGlyphs() => UiAtlas.Cleared += known.Clear;

    /// <param name="phase">Quarters of a pixel to the right.</param>
    /// <param name="outline">Pixels that it is fatter on every side.</param>
    public static Glyph Get(FontFace face, float size, ushort letter, int phase, GlyphStyle style, float outline)
    {
        var key = (face.Number, (int)MathF.Round(size * 4), letter, phase, (int)style | (int)MathF.Round(outline * 4) << 4);
        if (known.TryGetValue(key, out var glyph)) return glyph;
        return known[key] = Draw(FontOf(face, key.Item2, style), letter, phase / 4f, outline);
    }

    private static SKFont FontOf(FontFace face, int quarters, GlyphStyle style)
    {
        if (fonts.TryGetValue((face.Number, quarters, style), out var font)) return font;
        return fonts[(face.Number, quarters, style)] = new SKFont(face.Typeface, quarters / 4f)
        {
            Subpixel = true,
            Hinting = SKFontHinting.Slight,
            Edging = SKFontEdging.Antialias,
            Embolden = style.HasFlag(GlyphStyle.Fat),
            SkewX = style.HasFlag(GlyphStyle.Leaning) ? -0.2f : 0,
        };
    }

    private static Glyph Draw(SKFont font, ushort letter, float shift, float outline)
    {
        // The weight of letters depends on the colour they are drawn in; grey suits light and dark ones.
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.Gray };
        one[0] = letter;
        font.GetGlyphWidths(one, out var boxes, paint);
        var box = boxes[0];
        if (box.Width <= 0 || box.Height <= 0) return default;
        if (outline > 0) (paint.Style, paint.StrokeWidth, paint.StrokeJoin) = (SKPaintStyle.StrokeAndFill, outline * 2, SKStrokeJoin.Round);
        var (left, top) = ((int)MathF.Floor(box.Left - outline) - 1, (int)MathF.Floor(box.Top - outline) - 1);
        var (width, height) = ((int)MathF.Ceiling(box.Right + outline) + 2 - left, (int)MathF.Ceiling(box.Bottom + outline) + 1 - top);
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Alpha8, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        using var builder = new SKTextBlobBuilder();
        at[0] = new SKPoint(shift - left, -top);
        builder.AddPositionedRun(one, font, at);
        using var blob = builder.Build();
        canvas.DrawText(blob, 0, 0, paint);
        canvas.Flush();
        return new Glyph(UiAtlas.Put(width, height, Resample.WhiteFromAlpha(bitmap)), left, top);
    }
}
