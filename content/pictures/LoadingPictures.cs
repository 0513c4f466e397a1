using Haulvane.Engine;
using SkiaSharp;

namespace Haulvane.Content;

/// <summary>Painted landscapes behind the loading screen: sky, ranges of mountains in haze, forest, a road towards the light.</summary>
internal static class LoadingPictures
{
    private const int Width = 1920, Height = 1080;

    private sealed record Mood(string Name, int Seed, string SkyTop, string SkyLow, string Sun, string Far, string Near, string Ground, float Peaks, bool HasForest);

    private static readonly Mood[] moods =
    [
        new("LoadingScreen_Garage", 3, "#263044", "#E0A07E", "#FFE0B0", "#C79A86", "#3B3A3C", "#2A3320", 1, true),
        new("LoadingScreen_Default", 8, "#31507A", "#E9D7B8", "#FFF3D0", "#A9B7C4", "#3C5548", "#39502A", 0.7f, true),
        new("LoadingScreen_Default_2", 15, "#5A3A4A", "#F0A860", "#FFE9B8", "#D98F62", "#6B3A2A", "#8A4F2E", 0.45f, false),
        new("LoadingScreen_Switzerland", 21, "#20324F", "#F2BFA0", "#FFE6C4", "#B9AFC0", "#31434A", "#2F4326", 1.25f, true),
    ];

    public static IEnumerable<ContentItem> All => moods.Select(m => new ContentItem("UI/Loading/" + m.Name, () => Sprite.From(Texture.FromPng(m.Name, Paint(m))), "pictures") { IsResource = true });

    private static byte[] Paint(Mood mood)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        using var canvas = new SKCanvas(bitmap);
        Sky(canvas, mood);
        var dice = new Dice(mood.Seed);
        const int ranges = 5;
        for (var i = 0; i < ranges; i++)
        {
            var near = i / (ranges - 1f);
            var color = Mix(SKColor.Parse(mood.Far), SKColor.Parse(mood.Near), near);
            Range(canvas, dice, Height * (0.50f + 0.07f * i), Height * (0.34f - 0.055f * i) * mood.Peaks, 1.5f + i * 1.6f, color, Mix(color, SKColor.Parse(mood.SkyLow), 0.45f));
        }
        Ground(canvas, mood);
        Road(canvas);
        if (mood.HasForest) Forest(canvas, dice, mood);
        using var png = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    private static void Sky(SKCanvas canvas, Mood mood)
    {
        using var sky = new SKPaint { Shader = SKShader.CreateLinearGradient(default, new(0, Height * 0.62f), [SKColor.Parse(mood.SkyTop), SKColor.Parse(mood.SkyLow)], SKShaderTileMode.Clamp) };
        canvas.DrawRect(0, 0, Width, Height, sky);
        var sun = SKColor.Parse(mood.Sun);
        using var glow = new SKPaint { Shader = SKShader.CreateRadialGradient(new(Width * 0.7f, Height * 0.5f), Width * 0.42f, [sun, sun.WithAlpha(90), sun.WithAlpha(0)], [0, 0.25f, 1], SKShaderTileMode.Clamp) };
        canvas.DrawRect(0, 0, Width, Height, glow);
    }

    /// <summary>A ridge of summed waves with sharp crests; lighter at its foot, where the haze lies.</summary>
    private static void Range(SKCanvas canvas, Dice dice, float foot, float height, float roughness, SKColor color, SKColor haze)
    {
        var phases = Enumerable.Range(0, 6).Select(_ => dice.Next(0, MathF.Tau)).ToArray();
        float Ridge(float x)
        {
            float sum = 0, size = 0.5f, step = roughness;
            for (var i = 0; i < phases.Length; i++, size *= 0.52f, step *= 2.1f) sum += size * (1 - MathF.Abs(MathF.Sin(x * step + phases[i])));
            return sum;
        }
        using var path = new SKPathBuilder();
        path.MoveTo(0, Height);
        for (var x = 0; x <= Width; x += 6) path.LineTo(x, foot - height * Ridge(x / (float)Width * MathF.PI));
        path.LineTo(Width, Height);
        path.Close();
        using var paint = new SKPaint { IsAntialias = true, Shader = SKShader.CreateLinearGradient(new(0, foot - height), new(0, foot + 60), [color, haze], SKShaderTileMode.Clamp) };
        Fill(canvas, path, paint);
    }

    private static void Ground(SKCanvas canvas, Mood mood)
    {
        var ground = SKColor.Parse(mood.Ground);
        using var path = new SKPathBuilder();
        path.MoveTo(0, Height * 0.80f);
        path.CubicTo(Width * 0.3f, Height * 0.73f, Width * 0.6f, Height * 0.79f, Width, Height * 0.75f);
        path.LineTo(Width, Height);
        path.LineTo(0, Height);
        path.Close();
        using var paint = new SKPaint { IsAntialias = true, Shader = SKShader.CreateLinearGradient(new(0, Height * 0.74f), new(0, Height), [Mix(ground, SKColor.Parse(mood.Sun), 0.3f), Mix(ground, SKColors.Black, 0.5f)], SKShaderTileMode.Clamp) };
        Fill(canvas, path, paint);
    }

    /// <summary>A road that winds towards the sun.</summary>
    private static void Road(SKCanvas canvas)
    {
        static (float X, float Y) At(float t) => (Width * (0.40f + 0.30f * t + 0.07f * MathF.Sin(t * 5.5f)), Height * (1.02f - 0.25f * MathF.Sqrt(t)));
        static float Half(float t) => 330 * MathF.Pow(1 - t, 2.2f) + 2.5f;
        void Strip(float from, float to, float left, float right, SKColor color)
        {
            using var path = new SKPathBuilder();
            const int steps = 60;
            for (var i = 0; i <= steps; i++) { var t = from + (to - from) * i / steps; var (x, y) = At(t); if (i == 0) path.MoveTo(x + left * Half(t), y); else path.LineTo(x + left * Half(t), y); }
            for (var i = steps; i >= 0; i--) { var t = from + (to - from) * i / steps; var (x, y) = At(t); path.LineTo(x + right * Half(t), y); }
            path.Close();
            using var paint = new SKPaint { IsAntialias = true, Color = color };
            Fill(canvas, path, paint);
        }
        Strip(0, 1, -1.12f, 1.12f, new(0x8C, 0x7A, 0x5E));
        Strip(0, 1, -1, 1, new(0x3A, 0x33, 0x35));
        Strip(0, 1, -0.93f, -0.89f, new(0xE8, 0xDC, 0xC8));
        Strip(0, 1, 0.89f, 0.93f, new(0xE8, 0xDC, 0xC8));
        for (var i = 0; i < 11; i++) { var t = 1 - MathF.Pow(0.80f, i); Strip(t, t + (1 - t) * 0.09f, -0.02f, 0.02f, new(0xE8, 0xDC, 0xC8)); }
    }

    private static void Forest(SKCanvas canvas, Dice dice, Mood mood)
    {
        var trees = Enumerable.Range(0, 150).Select(_ => (X: dice.Next(0f, 1f), Depth: dice.Next(0f, 1f), Size: dice.Next(0.7f, 1.25f))).OrderBy(t => t.Depth);
        foreach (var (x, depth, size) in trees)
        {
            var at = x * Width;
            if (at > Width * (0.36f - depth * 0.22f) && at < Width * (0.80f + depth * 0.06f)) continue;
            var color = Mix(Mix(SKColor.Parse(mood.Ground), new SKColor(0x20, 0x4A, 0x28), 0.6f), SKColor.Parse(mood.SkyLow), 0.35f * (1 - depth));
            Conifer(canvas, at, Height * (0.775f + 0.2f * depth * depth), (46 + 190 * depth * depth) * size, color);
        }
    }

    private static void Conifer(SKCanvas canvas, float x, float foot, float height, SKColor color)
    {
        using var trunk = new SKPaint { IsAntialias = true, Color = new(0x3A, 0x2A, 0x20) };
        canvas.DrawRect(x - height * 0.025f, foot - height * 0.16f, height * 0.05f, height * 0.16f, trunk);
        for (var tier = 0; tier < 4; tier++)
        {
            float low = foot - height * (0.12f + tier * 0.2f), top = low - height * 0.34f, half = height * (0.24f - tier * 0.048f);
            using var lit = new SKPaint { IsAntialias = true, Color = Mix(color, SKColors.White, 0.10f + tier * 0.035f) };
            using var shaded = new SKPaint { IsAntialias = true, Color = Mix(color, SKColors.Black, 0.25f) };
            using var left = new SKPathBuilder();
            left.MoveTo(x - half, low); left.LineTo(x, top); left.LineTo(x + half * 0.15f, low); left.Close();
            using var right = new SKPathBuilder();
            right.MoveTo(x + half * 0.15f, low); right.LineTo(x, top); right.LineTo(x + half, low); right.Close();
            Fill(canvas, left, shaded);
            Fill(canvas, right, lit);
        }
    }

    private static void Fill(SKCanvas canvas, SKPathBuilder shape, SKPaint paint)
    {
        using var path = shape.Detach();
        canvas.DrawPath(path, paint);
    }

    private static SKColor Mix(SKColor a, SKColor b, float t) => new(
        (byte)(a.Red + (b.Red - a.Red) * t), (byte)(a.Green + (b.Green - a.Green) * t), (byte)(a.Blue + (b.Blue - a.Blue) * t));
}
