/*
 * Scales four-byte pixels in two steps. Even or Sliced lists the borders of the new pixels along
 * one axis, measured in old pixels; Run takes such a list for each axis and averages what lies
 * between neighbouring borders. The last border has to be the old picture's size, because Run
 * keeps its windows inside it. WhiteFromAlpha turns one-byte alpha into the same four-byte layout.
 */
using SkiaSharp;

namespace Haulvane.Engine;

/// <summary>Shrinks pictures by the exact average of what each new pixel covers.</summary>
internal static class Resample
{
    /// <summary>Borders of the new pixels in the old picture.</summary>
    public static float[] Even(int from, int to)
    {
        var borders = new float[to + 1];
        // From 10 to 4 the borders are 0, 2.5, 5, 7.5 and 10.
        for (var i = 0; i <= to; i++) borders[i] = (float)i * from / to;
        return borders;
    }

    /// <summary>Both ends get whole pixels of their own, and the middle at least one.</summary>
    public static float[] Sliced(int size, int start, int end, int newStart, int newEnd, float scale)
    {
        var middle = size - start - end;
        // The middle is never enlarged. Size 100 with ends of 10, new ends of 5 and scale 0.5
        // gives 40 middle pixels, with borders 5 at 10, 45 at 90 and 50 at 100.
        var newMiddle = Math.Max(1, (int)MathF.Round(middle * MathF.Min(1, scale)));
        var borders = new float[newStart + newMiddle + newEnd + 1];
        // A new end of 0 never reaches its own branch, so nothing is divided by zero.
        for (var i = 0; i < borders.Length; i++)
            borders[i] = i < newStart ? (float)i * start / newStart
                : i <= newStart + newMiddle ? start + (float)(i - newStart) * middle / newMiddle
                : size - end + (float)(i - newStart - newMiddle) * end / newEnd;
        return borders;
    }

    /// <summary>
    /// The stride counts pixels, not bytes; the result has no gaps between rows.
    /// </summary>
    public static byte[] Run(byte[] pixels, int stride, float[] xs, float[] ys)
    {
        int width = xs.Length - 1, height = ys.Length - 1;
        var result = new byte[width * height * 4];
        for (var y = 0; y < height; y++)
        {
            var (top, bottom) = AtLeastOne(ys[y], ys[y + 1], ys[^1]);
            for (var x = 0; x < width; x++)
            {
                var (left, right) = AtLeastOne(xs[x], xs[x + 1], xs[^1]);
                Average(pixels, stride, left, right, top, bottom, result.AsSpan((y * width + x) * 4, 4));
            }
        }
        return result;
    }

    /// <summary>Where pixels are made larger, the average over one old pixel blends its neighbours evenly.</summary>
    private static (float, float) AtLeastOne(float from, float to, float size)
    {
        if (to - from >= 1) return (from, to);
        // Centred on the new pixel, then pushed inside the picture. From 4 to 8, new pixel 1 spans
        // 0.5 to 1 and reads 0.25 to 1.25: three quarters of old pixel 0, one quarter of pixel 1.
        var start = Math.Clamp((from + to) / 2 - 0.5f, 0, MathF.Max(0, size - 1));
        return (start, start + 1);
    }

    public static byte[] WhiteFromAlpha(SKBitmap bitmap)
    {
        var source = bitmap.GetPixelSpan();
        var (width, height) = (bitmap.Width, bitmap.Height);
        var result = new byte[width * height * 4];
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                var i = (y * width + x) * 4;
                result[i] = result[i + 1] = result[i + 2] = 255;
                // Expects one byte per pixel; rows are stepped by RowBytes because they may be
                // padded.
                result[i + 3] = source[y * bitmap.RowBytes + x];
            }
        return result;
    }

    private static void Average(byte[] pixels, int stride, float left, float right, float top, float bottom, Span<byte> result)
    {
        float r = 0, g = 0, b = 0, a = 0, plainR = 0, plainG = 0, plainB = 0, area = 0;
        for (var y = (int)top; y < bottom; y++)
        {
            // Border pixels count by the part covered: from 2.5 to 5, row 2 counts half, rows 3
            // and 4 fully.
            var high = MathF.Min(y + 1, bottom) - MathF.Max(y, top);
            for (var x = (int)left; x < right; x++)
            {
                var share = high * (MathF.Min(x + 1, right) - MathF.Max(x, left));
                var i = (y * stride + x) * 4;
                // Colour is weighted by alpha, so clear pixels don't darken edges: opaque red
                // beside clear black, in equal shares, stays full red with alpha 128.
                var alpha = pixels[i + 3] * share;
                (r, g, b, a) = (r + pixels[i] * alpha, g + pixels[i + 1] * alpha, b + pixels[i + 2] * alpha, a + alpha);
                (plainR, plainG, plainB, area) = (plainR + pixels[i] * share, plainG + pixels[i + 1] * share, plainB + pixels[i + 2] * share, area + share);
            }
        }
        // Clear pixels keep a colour too: it shows when a neighbour is blended in.
        var (weight, sumR, sumG, sumB) = a > 0 ? (a, r, g, b) : (MathF.Max(area, 1e-6f), plainR, plainG, plainB);
        (result[0], result[1], result[2]) = (Byte(sumR / weight), Byte(sumG / weight), Byte(sumB / weight));
        result[3] = Byte(a / MathF.Max(area, 1e-6f));
    }

    /// <summary>
    /// Adding a half makes the cast round to nearest instead of cutting off.
    /// </summary>
    private static byte Byte(float x) => (byte)Math.Clamp(x + 0.5f, 0, 255);
}
