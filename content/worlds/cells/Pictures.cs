using Haulvane.Engine;
using SkiaSharp;

namespace Haulvane.Content;

internal static class Pictures
{
    /// <summary>A square picture from pixels of four bytes, red first, top row first.</summary>
    public static Texture Png(string name, byte[] pixels)
    {
        var size = GroundPictures.SizeOf(pixels);
        using var image = SKImage.FromPixelCopy(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Opaque), pixels);
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        var texture = Texture.FromPng(name, data.ToArray());
        texture.Sampling = Sampling.Mipmapped;
        return texture;
    }
}
