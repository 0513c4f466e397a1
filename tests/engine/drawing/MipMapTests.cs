/*
 * Fills an image with repeatable random bytes, lets MipMaps append its smaller copies, and works
 * out each copy again from the level before it. The levels lie one after another in one array,
 * four bytes to a pixel.
 */
namespace Haulvane.Engine.Tests;

public sealed class MipMapTests
{
    /// <summary>
    /// Sides halve, rounding down but not below 1, until both are 1: 5 by 3 gives 2 by 1, then 1 by
    /// 1, so three levels.
    /// </summary>
    [Theory]
    [InlineData(8, 4, 4)]
    [InlineData(1, 4, 3)]
    [InlineData(5, 3, 3)]
    public void Each_smaller_copy_averages_four_pixels(int width, int height, int count)
    {
        var dice = new Dice(7);
        var all = new byte[width * height * 4];
        for (var i = 0; i < all.Length; i++) all[i] = (byte)dice.Next(0, 256);
        var made = MipMaps.Append(all, width, height, out var levels);
        Assert.Equal(count, levels);
        var from = 0;
        for (var level = 1; level < levels; level++)
        {
            int w = Math.Max(1, width / 2), h = Math.Max(1, height / 2), to = from + width * height * 4;
            for (var y = 0; y < h; y++)
                for (var x = 0; x < w; x++)
                    for (var c = 0; c < 4; c++)
                    {
                        // Clamping matters on a side of length 1, where the same pixel is counted
                        // twice.
                        int x0 = x * 2, y0 = y * 2, x1 = Math.Min(x0 + 1, width - 1), y1 = Math.Min(y0 + 1, height - 1);
                        var sum = At(x0, y0) + At(x1, y0) + At(x0, y1) + At(x1, y1);
                        // Adding 2 rounds to the nearest, halves upwards: a sum of 6 gives 2, not
                        // 1.
                        Assert.Equal((sum + 2) / 4, made[to + (y * w + x) * 4 + c]);
                        int At(int px, int py) => made[from + (py * width + px) * 4 + c];
                    }
            (width, height, from) = (w, h, to);
        }
        Assert.Equal(from + 4, made.Length);
    }
}
