/*
 * Computes a texture from hashed lattice values, with a different pattern in each channel. Make
 * fills the rows in parallel, which works because each row writes its own bytes and the helpers
 * share no state. Layers sums ever finer Smooth noise and Cells measures distances to scattered
 * points; both ways the lattice coordinates are wrapped before they reach Dice, which makes
 * opposite edges meet.
 */
namespace Haulvane.Engine;

/// <summary>The one texture behind all rough and cloudy things: r fine grain, g clouds, b blades of grass, a cells. It repeats without a seam.</summary>
internal static class Noise
{
    private const int Size = 256;

    public static Texture Make()
    {
        var pixels = new byte[Size * Size * 4];
        Parallel.For(0, Size, y =>
        {
            for (var x = 0; x < Size; x++)
            {
                var i = (y * Size + x) * 4;
                pixels[i] = Byte(Layers(x, y, 16, 16, 4, 0));
                pixels[i + 1] = Byte(Layers(x, y, 4, 4, 5, 100));
                pixels[i + 2] = Byte(Layers(x, y, 64, 16, 2, 200));
                pixels[i + 3] = (byte)(255 * Cells(x, y, 24));
            }
        });
        return new Texture { Name = "Noise", Width = Size, Height = Size, Pixels = pixels, Sampling = Sampling.Mipmapped, Repeats = true };
    }

    /// <summary>
    /// Spreads the middle: 0.47 becomes 127, and values below about 0.14 or above 0.80 are cut to 0
    /// or 255.
    /// </summary>
    private static byte Byte(float value) => (byte)Math.Clamp((value - 0.47f) * 1.5f * 255 + 127, 0, 255);

    private static float Layers(int x, int y, int across, int down, int layers, int seed)
    {
        // Each layer has twice the cells and half the weight, so four layers add up to at most
        // 0.9375.
        float sum = 0, weight = 0.5f;
        for (var k = 0; k < layers; k++, weight /= 2)
            sum += weight * Smooth(x * (across << k) / (float)Size, y * (down << k) / (float)Size, across << k, down << k, seed + 11 * k);
        return sum;
    }

    private static float Smooth(float x, float y, int across, int down, int seed)
    {
        int i = (int)x, j = (int)y;
        float u = x - i, v = y - j;
        // Eases the fractions, so that the slope is zero at the lattice points and no creases show
        // there.
        u = u * u * (3 - 2 * u);
        v = v * v * (3 - 2 * v);
        float At(int a, int b) => Dice(a % across, b % down, seed);
        return (At(i, j) * (1 - u) + At(i + 1, j) * u) * (1 - v) + (At(i, j + 1) * (1 - u) + At(i + 1, j + 1) * u) * v;
    }

    /// <summary>Distance to the nearest of scattered points, one in each square.</summary>
    private static float Cells(int x, int y, int squares)
    {
        float px = x * squares / (float)Size, py = y * squares / (float)Size, nearest = 4;
        int i = (int)px, j = (int)py;
        for (var b = j - 1; b <= j + 1; b++)
            for (var a = i - 1; a <= i + 1; a++)
            {
                // Only the dice get the wrapped square; the distance uses a and b as they are, or
                // points across the edge would seem far away.
                int wa = (a + squares) % squares, wb = (b + squares) % squares;
                float dx = a + Dice(wa, wb, 300) - px, dy = b + Dice(wa, wb, 301) - py;
                nearest = MathF.Min(nearest, dx * dx + dy * dy);
            }
        return Math.Clamp(MathF.Sqrt(nearest), 0, 1);
    }

    private static float Dice(int x, int y, int seed)
    {
        var h = (uint)(x * 374761393 + y * 668265263 + seed * 974711);
        h = (h ^ h >> 13) * 1274126177;
        return ((h ^ h >> 16) & 0xffff) / 65535f;
    }
}
