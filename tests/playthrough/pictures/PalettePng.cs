/*
 * Writes RGBA pixels as a PNG with a palette. Save counts the colours, has Choose reduce them to
 * at most 256 groups, replaces each pixel by the number of its group and writes the chunks in the
 * order that PNG demands: header, palette, opacities, pixels, end. Colours travel between the
 * methods as one uint with red in the lowest byte and opacity in the highest, and At, Channel and
 * Average must agree on that.
 */
using System.Buffers.Binary;
using System.IO.Compression;

namespace Haulvane.Playthrough.Pictures;

/// <summary>Small files for pictures with few colours: at most 256, each with its own opacity.</summary>
internal static class PalettePng
{
    private static readonly byte[] signature = [0x89, (byte)'P', (byte)'N', (byte)'G', 0x0D, 0x0A, 0x1A, 0x0A];

    /// <param name="rgba">Four bytes a pixel, red first, top row first.</param>
    public static void Save(string path, int width, int height, byte[] rgba)
    {
        var colors = new Dictionary<uint, int>();
        for (var i = 0; i < rgba.Length; i += 4) colors[At(rgba, i)] = colors.GetValueOrDefault(At(rgba, i)) + 1;
        var (palette, index) = Choose(colors);
        // Each row is one byte longer than the picture is wide. That first byte stays 0, which
        // tells PNG that the row is unfiltered. With a width of 3, pixel x = 1 of row 2 lands at 2
        // * 4 + 1 + 1 = 10.
        var rows = new byte[height * (width + 1)];
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++) rows[y * (width + 1) + 1 + x] = index[At(rgba, (y * width + x) * 4)];

        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = File.Create(path);
        file.Write(signature);
        // The last three bytes stay 0: the standard compression and filter methods, and no
        // interlacing.
        var head = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(head, width);
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(4), height);
        (head[8], head[9]) = (8, 3);
        Chunk(file, "IHDR", head);
        Chunk(file, "PLTE", [.. palette.SelectMany(c => new[] { (byte)c, (byte)(c >> 8), (byte)(c >> 16) })]);
        Chunk(file, "tRNS", [.. palette.Select(c => (byte)(c >> 24))]);
        Chunk(file, "IDAT", Packed(rows));
        Chunk(file, "IEND", []);
    }

    /// <summary>Halves the group that differs most until there are enough; each then shares its average.</summary>
    private static (List<uint> Palette, Dictionary<uint, byte> Index) Choose(Dictionary<uint, int> colors)
    {
        List<uint[]> groups = [[.. colors.Keys.Order()]];
        while (groups.Count < 256)
        {
            var (worst, channel, spread) = (-1, 0, 0.0);
            for (var g = 0; g < groups.Count; g++)
                for (var c = 0; c < 4; c++)
                {
                    var wide = groups[g].Max(p => Channel(p, c)) - groups[g].Min(p => Channel(p, c));
                    // Many pixels make a group more urgent, but far less than in proportion. A
                    // spread of 20 over 10000 pixels weighs about 317 and goes before a spread of
                    // 100 in a single pixel, which weighs 100.
                    var weight = wide * Math.Pow(groups[g].Sum(p => (double)colors[p]), 0.3);
                    if (wide > 0 && weight > spread) (worst, channel, spread) = (g, c, weight);
                }
            // No group has two different colours left, so a picture with fewer than 256 colours
            // keeps them exactly.
            if (worst < 0) break;
            var sorted = groups[worst].OrderBy(p => Channel(p, channel)).ThenBy(p => p).ToArray();
            // Half of the pixels, not of the colours. Counts of 2, 2 and 4 have a half of 4 and
            // are cut after the second colour.
            long half = sorted.Sum(p => (long)colors[p]) / 2, count = 0;
            var cut = 0;
            while (cut < sorted.Length - 1 && (count += colors[sorted[cut]]) <= half) cut++;
            // Neither side may be empty. With counts of 5, 1, 1 and 1 the first colour alone
            // exceeds the half of 4, and the cut would stay at 0.
            cut = Math.Clamp(cut, 1, sorted.Length - 1);
            groups[worst] = sorted[..cut];
            groups.Add(sorted[cut..]);
        }
        var index = new Dictionary<uint, byte>();
        for (var g = 0; g < groups.Count; g++) foreach (var p in groups[g]) index[p] = (byte)g;
        return ([.. groups.Select(g => Average(g, colors))], index);
    }

    private static uint Average(uint[] group, Dictionary<uint, int> colors)
    {
        // Weighted by pixels: a channel of 10 in three pixels and 20 in one gives 12.5, which
        // Math.Round takes to the even 12.
        var all = group.Sum(p => (double)colors[p]);
        uint result = 0;
        for (var c = 0; c < 4; c++) result |= (uint)Math.Round(group.Sum(p => (double)Channel(p, c) * colors[p]) / all) << c * 8;
        return result;
    }

    private static int Channel(uint color, int channel) => (int)(color >> channel * 8 & 255);

    private static uint At(byte[] rgba, int i) => BinaryPrimitives.ReadUInt32LittleEndian(rgba.AsSpan(i));

    private static byte[] Packed(byte[] data)
    {
        using var packed = new MemoryStream();
        // The stream must be closed before the bytes are taken, because closing it writes the end
        // of the compressed data.
        using (var zlib = new ZLibStream(packed, CompressionLevel.SmallestSize)) zlib.Write(data);
        return packed.ToArray();
    }

    private static void Chunk(Stream file, string name, byte[] data)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        // The length written before counts the data alone, while the checksum covers the name too.
        byte[] body = [.. name.Select(c => (byte)c), .. data];
        file.Write(body);
        BinaryPrimitives.WriteUInt32BigEndian(number, Check(body));
        file.Write(number);
    }

    /// <summary>
    /// The CRC-32 that PNG asks for, bit by bit with the lowest bit first; it starts with all bits
    /// set and is inverted at the end.
    /// </summary>
    private static uint Check(byte[] data)
    {
        var sum = uint.MaxValue;
        foreach (var b in data)
        {
            sum ^= b;
            for (var i = 0; i < 8; i++) sum = (sum & 1) != 0 ? sum >> 1 ^ 0xEDB88320 : sum >> 1;
        }
        return ~sum;
    }
}
