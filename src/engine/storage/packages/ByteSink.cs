/*
 * Appends numbers, texts and raw bytes to an array that is enlarged on demand. Each writer asks
 * Room for space, fills it and only then advances Length.
 */
using System.Text;

namespace Haulvane.Engine;

/// <summary>Bytes that grow.</summary>
internal sealed class ByteSink
{
    private byte[] bytes = new byte[256];

    public int Length { get; private set; }

    /// <summary>Seven bits a byte, small numbers first; never negative.</summary>
    public void Number(int x)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(x);
        // Five bytes of seven bits cover an int. 300 becomes 172, 2: the low bits 44 plus 128 for
        // "more follows", then 300 >> 7.
        var room = Room(5);
        var n = 0;
        for (var rest = (uint)x; ; rest >>= 7)
        {
            room[n++] = (byte)(rest < 128 ? rest : rest & 127 | 128);
            if (rest < 128) break;
        }
        Length += n;
    }

    public void Text(string text)
    {
        var size = Encoding.UTF8.GetByteCount(text);
        Number(size);
        Encoding.UTF8.GetBytes(text, Room(size));
        Length += size;
    }

    public void Bytes(ReadOnlySpan<byte> more)
    {
        more.CopyTo(Room(more.Length));
        Length += more.Length;
    }

    public void Add(ByteSink other) => Bytes(other.bytes.AsSpan(0, other.Length));

    /// <summary>What has been written from there on is preceded by its length, so that a reader can pass over it.</summary>
    public void PutLengthBefore(int start)
    {
        // With start 10 and Length 310, the size 300 is first written at 310 in two digits. They
        // are saved aside, the content moves to 12, and they land at 10.
        var size = Length - start;
        Number(size);
        var digits = Length - start - size;
        Span<byte> length = stackalloc byte[digits];
        bytes.AsSpan(start + size, digits).CopyTo(length);
        bytes.AsSpan(start, size).CopyTo(bytes.AsSpan(start + digits));
        length.CopyTo(bytes.AsSpan(start));
    }

    public byte[] ToArray() => bytes.AsSpan(0, Length).ToArray();

    /// <summary>
    /// Does not advance Length. Use the span before the next call, which may replace the array.
    /// </summary>
    private Span<byte> Room(int size)
    {
        if (bytes.Length - Length < size) Array.Resize(ref bytes, Math.Max(bytes.Length * 2, Length + size));
        return bytes.AsSpan(Length);
    }
}
