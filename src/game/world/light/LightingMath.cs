using Haulvane.Engine;

namespace Haulvane.Game.World;

/// <summary>From the clock to light.</summary>
public static class LightingMath
{
    /// <summary>1 at night, 0 by day; smooth through the morning and the last hour and a half before sunset.</summary>
    public static float HeadlightStrength(float hour, float morning, float day, float sunset)
    {
        const float evening = 1.5f;
        var h = Math.Clamp(hour - MathF.Floor(hour / 24) * 24, 0, 24);
        var byMorning = day == morning ? 0 : Smooth((h - morning) / (day - morning));
        var byEvening = Smooth((h - (sunset - evening)) / evening);
        return 1 - (1 - byEvening) * byMorning;
    }

    /// <summary>The largest part is held at 0.75, the hue stays.</summary>
    public static Rgba TextureAmbient(Rgba color)
    {
        var most = MathF.Max(color.R, MathF.Max(color.G, color.B));
        return (most > 0.75f ? color * (0.75f / most) : color) with { A = 1 };
    }

    public static float Luminance(Rgba c) => 0.299f * c.R + 0.587f * c.G + 0.114f * c.B;

    private static float Smooth(float t)
    {
        t = Math.Clamp(t, 0, 1);
        return t * t * (3 - 2 * t);
    }
}
