/*
 * Paints decal pictures with SkiaSharp. Make passes its painter and the fixed size to
 * PaintedTexture, and the painter then calls the extension methods here for areas, disks, strokes
 * and words. Each of these parses its colour, makes a paint of its own and disposes of it, so
 * nothing but the canvas carries state from one call to the next. Clip and transform stay in force
 * on it, which is how one drawing routine can serve both halves of a picture.
 */
using Haulvane.Engine;
using SkiaSharp;

namespace Haulvane.Content.Vehicles;

/// <summary>A picture painted for a vehicle: 1024 x 512, clear where the paint shall show.</summary>
internal static class Painting
{
    public const int Width = 1024, Height = 512;

    /// <summary>
    /// Loaded when Words first asks for it and then kept, so pictures without words do not touch
    /// the font file.
    /// </summary>
    private static readonly Lazy<SKTypeface> bold = new(() => SKTypeface.FromFile(Path.Combine(ContentFolder.Path, "fonts", "Oswald_600SemiBold.ttf")));

    public static Texture Make(string name, Action<SKCanvas> paint) => PaintedTexture.Make(name, Width, Height, paint);

    public static void Fill(this SKCanvas canvas, string color, params (float X, float Y)[] corners)
    {
        using var shape = new SKPathBuilder();
        // True closes the outline, so callers need not repeat the first corner; Line passes false
        // and stays open.
        shape.AddPoly([.. corners.Select(c => new SKPoint(c.X, c.Y))], true);
        using var path = shape.Detach();
        canvas.Fill(color, path);
    }

    public static void Fill(this SKCanvas canvas, string color, SKPath path)
    {
        using var paint = new SKPaint { Color = SKColor.Parse(color), IsAntialias = true };
        canvas.DrawPath(path, paint);
    }

    public static void Disk(this SKCanvas canvas, string color, float x, float y, float radius)
    {
        using var paint = new SKPaint { Color = SKColor.Parse(color), IsAntialias = true };
        canvas.DrawCircle(x, y, radius, paint);
    }

    public static void Line(this SKCanvas canvas, string color, float width, params (float X, float Y)[] points)
    {
        using var paint = new SKPaint { Color = SKColor.Parse(color), IsAntialias = true, IsStroke = true, StrokeWidth = width, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        using var shape = new SKPathBuilder();
        shape.AddPoly([.. points.Select(c => new SKPoint(c.X, c.Y))], false);
        using var path = shape.Detach();
        canvas.DrawPath(path, paint);
    }

    /// <summary>Words that fill at most the given width; answers how wide they are.</summary>
    public static float Words(this SKCanvas canvas, string text, string color, float x, float baseline, float size, float most, bool centred = false)
    {
        using var font = new SKFont(bold.Value, size) { Edging = SKFontEdging.Antialias, Subpixel = true };
        using var paint = new SKPaint { Color = SKColor.Parse(color), IsAntialias = true };
        var wide = font.MeasureText(text);
        // Too wide a text shrinks in proportion: 500 wide where 400 is allowed takes size 50 to
        // 40. The width is then set to 400 without measuring again, and both the centring and the
        // answer use it.
        if (wide > most) { font.Size *= most / wide; wide = most; }
        canvas.DrawText(text, centred ? x - wide / 2 : x, baseline, SKTextAlign.Left, font, paint);
        return wide;
    }
}
