/*
 * Draws small signs from SVG outlines and returns them as PNG bytes, or in one case as a sprite.
 * Each picture passes its own drawing function to a shared helper, which sets up a clear square
 * surface, runs the function and encodes the result.
 */
using Haulvane.Engine;
using SkiaSharp;

namespace Haulvane.Content;

/// <summary>The signs of the publisher and of the music service.</summary>
internal static class PublisherPictures
{
    private static readonly SKColor steel = new(0xE6, 0xEA, 0xF1), note = new(0xFF, 0xE0, 0xA3);

    /// <summary>A P cut from a plate.</summary>
    public static byte[] Mark() => Draw(256, canvas =>
    {
        Fill(canvas, "M36 20H170C214 20 236 52 236 92S214 164 170 164H110V236H36Z M110 74V112H160C172 112 178 104 178 93S172 74 160 74Z", steel);
        Fill(canvas, "M130 190H236V236H130Z", new SKColor(0xF4, 0x7B, 0x20));
    });

    /// <summary>Two notes whose beam burns.</summary>
    public static byte[] Note() => Draw(256, canvas => Fill(canvas, Notes, note));

    public static byte[] Logo() => Draw(96, canvas =>
    {
        canvas.Clear(new SKColor(0x1A, 0x14, 0x15));
        // The outline is made for a field of 256, so it shrinks by 0.375 here. The background
        // needs no scale, since Clear fills the whole canvas.
        canvas.Scale(96f / 256);
        Fill(canvas, Notes, note);
    });

    public static Sprite Disc() => new()
    {
        Name = "tf_disc",
        PixelsPerUnit = 1,
        Texture = Texture.FromPng("tf_disc", Draw(144, canvas =>
        {
            using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
            // A radius of 71 around 72 leaves one pixel on each side for the smoothed edge.
            canvas.DrawCircle(72, 72, 71, paint);
        })),
    };

    private const string Notes =
        "M92 58 Q150 62 206 28 Q196 54 206 78 V168 A34 27 -12 1 1 182 142 V92 Q146 106 116 106 V196 A34 27 -12 1 1 92 170Z";

    private static byte[] Draw(int size, Action<SKCanvas> draw)
    {
        using var surface = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear(SKColors.Transparent);
        draw(surface.Canvas);
        using var picture = surface.Snapshot();
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    private static void Fill(SKCanvas canvas, string outline, SKColor color)
    {
        using var path = SKPath.ParseSvgPathData(outline);
        // Even-odd filling turns an outline inside another into a hole, whichever way it runs; the
        // bowl of the P relies on this.
        path.FillType = SKPathFillType.EvenOdd;
        using var paint = new SKPaint { IsAntialias = true, Color = color };
        canvas.DrawPath(path, paint);
    }
}
