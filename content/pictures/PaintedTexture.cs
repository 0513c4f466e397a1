/*
 * Hands the paint action a cleared canvas of the wanted size in pixels, then turns the result into
 * a mipmapped Texture by way of PNG bytes.
 */
using Haulvane.Engine;
using SkiaSharp;

namespace Haulvane.Content;

/// <summary>A picture that code paints on a clear ground.</summary>
internal static class PaintedTexture
{
    public static Texture Make(string name, int width, int height, Action<SKCanvas> paint)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear(SKColors.Transparent);
        paint(surface.Canvas);
        // Taken after paint has run, since it holds what is drawn by then.
        using var image = surface.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        var texture = Texture.FromPng(name, png.ToArray());
        texture.Sampling = Sampling.Mipmapped;
        return texture;
    }
}
