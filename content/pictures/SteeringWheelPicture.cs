/*
 * Draws a steering wheel into a bitmap and hands it back as a sprite. One outline of rim, hub and
 * spokes is built first, and the shading, the paint mark and the ink line take their shape from
 * it. Coordinates lie in a square of 212 units, which the canvas scale turns into 424 pixels.
 */
using Haulvane.Engine;
using Haulvane.Game.UI;
using SkiaSharp;

namespace Haulvane.Content;

/// <summary>The wheel on the screen: cab plastic, three spokes, and a mark of paint that shows how far it is turned.</summary>
internal static class SteeringWheelPicture
{
    private const float PixelsPerUnit = 2, Size = 212, Middle = Size / 2, Rim = 92, RimWidth = 22, Hub = 34;

    public static Sprite Make()
    {
        using var bitmap = new SKBitmap(new SKImageInfo((int)(Size * PixelsPerUnit), (int)(Size * PixelsPerUnit), SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        canvas.Scale(PixelsPerUnit);
        using var body = Body();
        using (var fill = Paint(0)) { fill.Shader = Grade(Palette.Key); canvas.DrawPath(body, fill); }
        canvas.Save();
        canvas.ClipPath(body, antialias: true);
        // The arc runs from -97 to -83 degrees, so the mark sits at the top of the rim, and its
        // stroke is as wide as the rim. The ink line goes on afterwards, over the ends of the
        // mark.
        using (var mark = Paint(RimWidth)) { mark.Color = Color(Palette.Orange); canvas.DrawArc(Round(Rim), -97, 14, false, mark); }
        canvas.Restore();
        using (var edge = Paint(2)) { edge.Color = Color(Palette.Ink); canvas.DrawPath(body, edge); }
        using (var light = Paint(1)) { light.Color = Color(Palette.Chalk.Fade(0.22f)); canvas.DrawOval(Round(Rim + RimWidth / 2 - 2), light); canvas.DrawOval(Round(Hub - 3), light); }
        canvas.Flush();
        using var png = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return new Sprite { Name = "steering-wheel", Texture = Texture.FromPng("steering-wheel", png.ToArray()), PixelsPerUnit = PixelsPerUnit };
    }

    private static SKPath Body()
    {
        using var ring = Ring(Rim + RimWidth / 2);
        using var hole = Ring(Rim - RimWidth / 2);
        using var hub = Ring(Hub);
        using var rim = ring.Op(hole, SKPathOp.Difference);
        // The bar starts at x 14, inside the rim's band from 3 to 25, so the union joins spokes
        // and rim without a gap.
        using var spokes = SKPath.ParseSvgPathData("M14 98H198V120H119V198H93V120H14Z");
        using var inside = spokes.Op(hub, SKPathOp.Union);
        return rim.Op(inside, SKPathOp.Union);
    }

    /// <summary>
    /// Two half arcs are needed, since an SVG arc that ends where it starts draws nothing.
    /// Invariant formatting keeps a decimal point in cultures that write a comma.
    /// </summary>
    private static SKPath Ring(float r) =>
        SKPath.ParseSvgPathData(FormattableString.Invariant($"M{Middle - r} {Middle}a{r} {r} 0 1 0 {2 * r} 0a{r} {r} 0 1 0 {-2 * r} 0Z"));

    private static SKRect Round(float radius) => new(Middle - radius, Middle - radius, Middle + radius, Middle + radius);

    private static SKPaint Paint(float line) => new() { IsAntialias = true, Style = line > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill, StrokeWidth = line };

    private static SKShader Grade(Grade g) => SKShader.CreateLinearGradient(new(0, 0), new(0, Size), [Color(g.Upper), Color(g.Lower)], SKShaderTileMode.Clamp);

    private static SKColor Color(Rgba c) => new((byte)(c.R * 255), (byte)(c.G * 255), (byte)(c.B * 255), (byte)(c.A * 255));
}
