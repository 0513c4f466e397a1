using System.Collections.Concurrent;
using System.Numerics;

namespace Haulvane.Content;

/// <summary>The land of each cell painted from above, north at the top. The qualities share one painting.</summary>
internal sealed class GroundPictures(GroundPaint paint, Relief relief)
{
    private const int Size = 256;

    /// <summary>Nobody drives there, so a coarser painting will do.</summary>
    private const float Remote = 420;

    private readonly ConcurrentDictionary<(int, int), Lazy<byte[]>> painted = new();

    private readonly ConcurrentDictionary<(int, int, int), Lazy<byte[]>> packed = new();

    /// <summary>As a file. Two of the qualities show the same one.</summary>
    public byte[] Png(int cellX, int cellZ, int size) => packed.GetOrAdd((cellX, cellZ, size), cell => new(() => Pictures.Png(Of(cell.Item1, cell.Item2, cell.Item3)))).Value;

    /// <summary>Four bytes a pixel, red first, top row first.</summary>
    private byte[] Of(int cellX, int cellZ, int size)
    {
        var pixels = painted.GetOrAdd((cellX, cellZ), cell => new(() => Paint(cell.Item1, cell.Item2))).Value;
        for (var now = SizeOf(pixels); now > size; now /= 2) pixels = Halved(pixels, now);
        return pixels;
    }

    /// <summary>Along one side.</summary>
    public static int SizeOf(byte[] pixels) => (int)MathF.Sqrt(pixels.Length / 4f);

    private byte[] Paint(int cellX, int cellZ)
    {
        var middle = new Vector2(cellX + 0.5f, cellZ + 0.5f) * Terrain.CellSize + new Vector2(Terrain.Origin);
        var size = relief.RoadDistance(middle) > Remote ? Size / 2 : Size;
        var pixels = new byte[size * size * 4];
        for (var y = 0; y < size; y++)
            for (var x = 0; x < size; x++)
            {
                var p = new Vector2(cellX + Share(x, size), cellZ + 1 - Share(y, size)) * Terrain.CellSize + new Vector2(Terrain.Origin);
                BitConverter.TryWriteBytes(pixels.AsSpan((y * size + x) * 4), (paint.At(p) with { A = 1 }).Pack());
            }
        return pixels;
    }

    /// <summary>The outermost pixels show the very border, as the neighbour's do, or a seam would run through every field.</summary>
    private static float Share(int pixel, int size) => pixel == 0 ? 0 : pixel == size - 1 ? 1 : (pixel + 0.5f) / size;

    private static byte[] Halved(byte[] pixels, int size)
    {
        var half = new byte[pixels.Length / 4];
        for (var y = 0; y < size / 2; y++)
            for (var i = 0; i < size * 2; i++)
            {
                var ((left, right), (above, below)) = (Pair(i / 4, size), Pair(y, size));
                int At(int column, int row) => pixels[(row * size + column) * 4 + i % 4];
                half[y * size * 2 + i] = (byte)((At(left, above) + At(right, above) + At(left, below) + At(right, below) + 2) / 4);
            }
        return half;
    }

    /// <summary>The two pixels that become one; at the border the outer one alone.</summary>
    private static (int, int) Pair(int half, int size) => half == 0 ? (0, 0) : half == size / 2 - 1 ? (size - 1, size - 1) : (half * 2, half * 2 + 1);
}
