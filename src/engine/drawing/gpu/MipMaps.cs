using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Haulvane.Engine;

/// <summary>Ever smaller copies of a picture, for looking at it from afar.</summary>
internal static class MipMaps
{
    /// <summary>The picture with its copies behind it, each half as large, down to a single pixel.</summary>
    public static byte[] Append(byte[] rgba, int width, int height, out int levels)
    {
        var size = 0;
        levels = 0;
        for (int w = width, h = height; ; w = Math.Max(1, w / 2), h = Math.Max(1, h / 2))
        {
            size += w * h * 4;
            levels++;
            if (w == 1 && h == 1) break;
        }
        var all = new byte[size];
        rgba.AsSpan(0, width * height * 4).CopyTo(all);
        for (int level = 1, from = 0; level < levels; level++)
        {
            var to = from + width * height * 4;
            Halve(all.AsSpan(from, to - from), width, height, all.AsSpan(to));
            (width, height, from) = (Math.Max(1, width / 2), Math.Max(1, height / 2), to);
        }
        return all;
    }

    /// <summary>Two channels at a time, each with room above it for the sum of four.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Halve(ReadOnlySpan<byte> large, int width, int height, Span<byte> small)
    {
        const uint Channels = 0x00ff00ff, Half = 0x00020002;
        var from = MemoryMarshal.Cast<byte, uint>(large);
        var to = MemoryMarshal.Cast<byte, uint>(small);
        int right = width > 1 ? 1 : 0, below = height > 1 ? width : 0, at = 0;
        for (var y = 0; y < Math.Max(1, height / 2); y++)
            for (var x = 0; x < Math.Max(1, width / 2); x++)
            {
                var i = y * 2 * width + x * 2;
                uint a = from[i], b = from[i + right], c = from[i + below], d = from[i + right + below];
                var even = (a & Channels) + (b & Channels) + (c & Channels) + (d & Channels) + Half;
                var odd = (a >> 8 & Channels) + (b >> 8 & Channels) + (c >> 8 & Channels) + (d >> 8 & Channels) + Half;
                to[at++] = even >> 2 & Channels | (odd >> 2 & Channels) << 8;
            }
    }
}
