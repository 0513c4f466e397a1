using SkiaSharp;

namespace Haulvane.Content;

internal static class Pictures
{
    /// <summary>A square picture from pixels of four bytes, red first, top row first.</summary>
    public static byte[] Png(byte[] pixels)
    {
        var size = GroundPictures.SizeOf(pixels);
        using var image = SKImage.FromPixelCopy(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Opaque), pixels);
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
