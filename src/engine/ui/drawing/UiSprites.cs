using SkiaSharp;

namespace Haulvane.Engine;

/// <summary>A sprite made for the size at which it is seen: its place in the atlas and how much of it stays whole, in pixels.</summary>
/// <param name="IsHollow">Nothing is to be seen in its middle, as in that of a frame.</param>
internal readonly record struct SpritePlace(AtlasPlace Place, int Left, int Top, int Right, int Bottom, bool IsHollow = false);

/// <summary>Brings sprites into the atlas at their real pixel size, so that they are never stretched or shrunk when drawn.</summary>
internal static class UiSprites
{
    private const int LargestShared = 640;

    /// <summary>Pixels of a picture that takes longer to shrink than a frame may last. The graphics card does it in no time.</summary>
    private const int MostToShrink = 512 * 512;

    private static readonly Dictionary<(Sprite, int, int), SpritePlace> known = [];

    static UiSprites() => UiAtlas.Cleared += known.Clear;

    /// <summary>Whether it is drawn straight from its own texture: large or changing pictures.</summary>
    public static bool IsApart(Sprite sprite, float width, float height) =>
        sprite.Texture is RenderTexture || sprite.Outline == null && (width > LargestShared || height > LargestShared || sprite.Texture is { } t && t.Width * t.Height > MostToShrink);

    /// <summary>Whole, at that size; never larger than the picture itself.</summary>
    public static AtlasPlace? Whole(Sprite sprite, int width, int height)
    {
        if (width <= 0 || height <= 0) return null;
        if (sprite.Outline != null) return Known(sprite, width, height) ?? Keep(sprite, width, height, Rasterise(sprite.Outline, sprite.OutlineBox, width, height)).Place;
        if (sprite.Texture is not { } texture || texture.ReadPixels() is not { } pixels) return null;
        // Photos of any size would fill the atlas while they grow or shrink, so they keep to steps.
        (width, height) = (Math.Min(Step(width), texture.Width), Math.Min(Step(height), texture.Height));
        return Known(sprite, width, height) ?? Keep(sprite, width, height,
            Resample.Run(pixels, texture.Width, Resample.Even(texture.Width, width), Resample.Even(texture.Height, height))).Place;
    }

    /// <summary>For stretching: borders at the scale of the screen, the middle as small as can be.</summary>
    public static SpritePlace? Sliced(Sprite sprite, float pixelsPerUnit)
    {
        if (sprite.Texture is not { } texture || texture.ReadPixels() is not { } pixels) return null;
        var scale = pixelsPerUnit / sprite.PixelsPerUnit;
        var key = (sprite, -1, (int)(scale * 1000));
        if (known.TryGetValue(key, out var found)) return found;
        var i = sprite.Insets;
        int left = Whole(i.X * scale), top = Whole(i.Y * scale), right = Whole(i.Z * scale), bottom = Whole(i.W * scale);
        var xs = Resample.Sliced(texture.Width, (int)i.X, (int)i.Z, left, right, scale);
        var ys = Resample.Sliced(texture.Height, (int)i.Y, (int)i.W, top, bottom, scale);
        var made = Resample.Run(pixels, texture.Width, xs, ys);
        var place = UiAtlas.Put(xs.Length - 1, ys.Length - 1, made);
        return known[key] = new SpritePlace(place, left, top, right, bottom, IsClear(made, place.Width, left, top, place.Width - right, place.Height - bottom));
    }

    private static bool IsClear(byte[] pixels, int stride, int left, int top, int right, int bottom)
    {
        for (var y = top; y < bottom; y++)
            for (var x = left; x < right; x++)
                if (pixels[(y * stride + x) * 4 + 3] != 0) return false;
        return true;
    }

    private static int Whole(float pixels) => (int)MathF.Round(pixels);

    private static int Step(int pixels) => pixels <= 96 ? pixels : (pixels + 7) / 8 * 8;

    private static AtlasPlace? Known(Sprite sprite, int width, int height) => known.TryGetValue((sprite, width, height), out var found) ? found.Place : null;

    private static SpritePlace Keep(Sprite sprite, int width, int height, byte[] pixels)
    {
        var place = UiAtlas.Put(width, height, pixels);
        return known[(sprite, width, height)] = new SpritePlace(place, 0, 0, 0, 0);
    }

    private static byte[] Rasterise(string outline, float box, int width, int height)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Alpha8, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        using var path = SKPath.ParseSvgPathData(outline);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        path.FillType = SKPathFillType.EvenOdd;
        canvas.Clear(SKColors.Transparent);
        canvas.Scale(width / box, height / box);
        canvas.DrawPath(path, paint);
        canvas.Flush();
        return Resample.WhiteFromAlpha(bitmap);
    }
}
