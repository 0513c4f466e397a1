/*
 * Turns whole coordinates and a seed into scrambled bits, and builds smooth fields on them. Smooth
 * blends the slopes at the four corners around a point, and Waves and Ridges add up ever finer
 * layers of it. There is no state, so changing a constant in Hash changes all that is built on it.
 */
using System.Numerics;

namespace Haulvane.Content;

/// <summary>Repeatable randomness that depends on a place alone, so that neighbours agree and every build gives the same world.</summary>
public static class Noise
{
    public static uint Hash(int x, int y, int seed = 0)
    {
        var h = (uint)x * 0x9E3779B1u ^ (uint)y * 0x85EBCA77u ^ (uint)seed * 0xC2B2AE3Du;
        h = (h ^ h >> 15) * 0x2C1B3C6Du;
        h = (h ^ h >> 12) * 0x297A2D39u;
        return h ^ h >> 15;
    }

    /// <summary>0 to 1, for a pair of whole numbers.</summary>
    public static float Chance(int x, int y, int seed = 0) => (Hash(x, y, seed) >> 8) / (float)(1 << 24);

    /// <summary>Smooth, -1 to 1, with waves about 1 long.</summary>
    public static float Smooth(float x, float y, int seed = 0)
    {
        // Floor rather than a cast, which would cut towards zero: -0.3 belongs to square -1, at
        // 0.7.
        var (fx, fy) = (MathF.Floor(x), MathF.Floor(y));
        var (ix, iy) = ((int)fx, (int)fy);
        var (u, v) = (x - fx, y - fy);
        // These curves are flat at 0 and 1, so no crease shows where squares meet.
        var (su, sv) = (u * u * u * (u * (u * 6 - 15) + 10), v * v * v * (v * (v * 6 - 15) + 10));
        float a = Slope(ix, iy, u, v, seed), b = Slope(ix + 1, iy, u - 1, v, seed);
        float c = Slope(ix, iy + 1, u, v - 1, seed), d = Slope(ix + 1, iy + 1, u - 1, v - 1, seed);
        return 1.5f * (a + (b - a) * su + (c + (d - c) * su - a - (b - a) * su) * sv);
    }

    /// <summary>Waves upon waves, about -1 to 1.</summary>
    public static float Waves(float x, float y, int octaves, int seed = 0)
    {
        float sum = 0, weight = 0.5f;
        for (var i = 0; i < octaves; i++)
        {
            // Each layer has its own seed, is turned by about 36 degrees and is about twice as
            // fine, so the grids do not line up.
            sum += Smooth(x, y, seed + i) * weight;
            (x, y) = (x * 1.62f + y * 1.2f + 17.3f, y * 1.62f - x * 1.2f - 9.1f);
            weight *= 0.5f;
        }
        return sum * 1.15f;
    }

    /// <summary>Sharp crests and round valleys, 0 to 1.</summary>
    public static float Ridges(float x, float y, int octaves, int seed = 0)
    {
        float sum = 0, weight = 0.55f, carry = 1;
        for (var i = 0; i < octaves; i++)
        {
            var crest = 1 - MathF.Abs(Smooth(x, y, seed + i));
            crest *= crest;
            sum += crest * weight * carry;
            // Finer ridges grow only where the coarser one is high.
            carry = Math.Clamp(crest * 1.4f, 0, 1);
            (x, y) = (x * 1.62f + y * 1.2f + 31.7f, y * 1.62f - x * 1.2f + 5.3f);
            weight *= 0.5f;
        }
        return sum;
    }

    /// <summary>
    /// With from above to it falls instead: Step(14, 4, 9) is 0.5. The two must differ, or it
    /// divides by zero.
    /// </summary>
    public static float Step(float from, float to, float x)
    {
        var t = Math.Clamp((x - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }

    public static Vector2 Turned(Vector2 v, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * (MathF.PI / 180));
        return new(v.X * cos + v.Y * sin, v.Y * cos - v.X * sin);
    }

    private static float Slope(int ix, int iy, float u, float v, int seed)
    {
        var h = Hash(ix, iy, seed);
        var gx = (h & 0xffff) / 32767.5f - 1;
        var gy = (h >> 16) / 32767.5f - 1;
        return gx * u + gy * v;
    }
}
