/*
 * Paints a two-part sign on a clear square and wraps it as a sprite. The grey V goes on first and
 * the orange road over it, both through one helper that shades an outline from top to bottom.
 */
using Haulvane.Engine;
using SkiaSharp;

namespace Haulvane.Content;

/// <summary>The studio's sign: a road that runs between two slopes, which make a V.</summary>
internal static class StudioLogo
{
    private const int Size = 256;

    public static Sprite Make() => new() { Name = "vornic-logo", Texture = Texture.FromPng("vornic-logo", Draw()), PixelsPerUnit = 2 };

    private static byte[] Draw()
    {
        using var surface = SKSurface.Create(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Premul));
        var canvas = surface.Canvas;
        canvas.Clear(SKColors.Transparent);
        Fill(canvas, "M20 44H78L128 168L178 44H236L152 228H104Z", new SKColor(0xDC, 0xE0, 0xE9), new SKColor(0x8E, 0x98, 0xA8));
        // Must follow the V: at y 118 the road reaches out to x 106, while the V's inner edge lies
        // near 107.8, so they overlap a little.
        Fill(canvas, "M117 40H139L144 74H112Z M110 90H146L150 118L128 150L106 118Z", new SKColor(0xFF, 0x93, 0x40), new SKColor(0xF0, 0x72, 0x1A));
        using var picture = surface.Snapshot();
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    private static void Fill(SKCanvas canvas, string outline, SKColor upper, SKColor lower)
    {
        using var path = SKPath.ParseSvgPathData(outline);
        // The shade runs from 40, the road's top, to 228, the foot of the V, so both shapes share
        // one range of heights.
        using var shade = SKShader.CreateLinearGradient(new(0, 40), new(0, 228), [upper, lower], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shade };
        canvas.DrawPath(path, paint);
    }
}
