using System.Numerics;
using Haulvane.Engine;
using SkiaSharp;

namespace Haulvane.Content;

/// <summary>White rounded rectangles, whole or as a line along their inner edge, for stretching.</summary>
internal static class RoundShapes
{
    /// <summary>Drawn finer than the screen needs, so that thin lines stay exact.</summary>
    private const int Scale = 4;

    /// <summary>Radius, and width of the line (0: filled), in units.</summary>
    public static readonly Dictionary<string, (float Radius, float Line)> All = new()
    {
        ["fill-8"] = (8, 0), ["fill-7"] = (7, 0), ["fill-5"] = (5, 0), ["fill-4"] = (4, 0),
        ["edge-8"] = (8, 1), ["edge-7"] = (7, 1), ["edge-6"] = (6, 1), ["edge-5"] = (5, 1), ["edge-4"] = (4, 1),
        ["frame-7"] = (7, 2), ["frame-14"] = (14, 2),
    };

    /// <summary>One square of the map's paper, with a cross in its middle.</summary>
    public static Sprite MakeCrosses()
    {
        const int square = 96, pixels = 2, arm = 5;
        using var bitmap = new SKBitmap(new SKImageInfo(square * pixels, square * pixels, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        canvas.Clear(SKColors.Transparent);
        canvas.Scale(pixels);
        canvas.DrawRect(square / 2f - arm, square / 2f - 0.75f, arm * 2, 1.5f, paint);
        canvas.DrawRect(square / 2f - 0.75f, square / 2f - arm, 1.5f, arm * 2, paint);
        canvas.Flush();
        using var png = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return new Sprite { Name = "crosses", Texture = Texture.FromPng("crosses", png.ToArray()), PixelsPerUnit = pixels };
    }

    public static Sprite Make(string name)
    {
        var (radius, line) = All[name];
        // A pill has no straight part, so the corners take the radius and not a hair more.
        var corner = (int)(radius * Scale);
        var size = corner * 2 + Scale * 2;
        using var bitmap = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        var half = line * Scale / 2;
        if (line > 0) (paint.Style, paint.StrokeWidth) = (SKPaintStyle.Stroke, line * Scale);
        canvas.Clear(SKColors.Transparent);
        canvas.DrawRoundRect(new SKRect(half, half, size - half, size - half), corner - half, corner - half, paint);
        canvas.Flush();
        using var png = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return new Sprite { Name = name, Texture = Texture.FromPng(name, png.ToArray()), PixelsPerUnit = Scale, Insets = new Vector4(corner) };
    }
}
