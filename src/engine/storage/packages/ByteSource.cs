/*
 * Walks a byte array from front to back, decoding numbers, texts and raw values. The reading
 * methods get their bytes from Take, which throws InvalidDataException rather than pass the end; a
 * subclass may also move Position itself to skip content.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Haulvane.Engine;

/// <summary>Reads what <see cref="ByteSink"/> wrote. Every length is checked against what is left.</summary>
internal class ByteSource(byte[] bytes, int position = 0)
{
    protected int Left => bytes.Length - Position;

    protected int Position { get; set; } = position;

    public int Number()
    {
        var (result, shift) = (0u, 0);
        while (true)
        {
            var b = Take(1)[0];
            // The lowest seven bits come first: 172, 2 gives 44 + (2 << 7) = 300.
            result |= (uint)(b & 127) << shift;
            if (b < 128) return result <= int.MaxValue ? (int)result : throw Damaged();
            if ((shift += 7) > 28) throw Damaged();
        }
    }

    /// <summary>A number of things that take at least that many bytes each.</summary>
    public int Amount(int size = 1)
    {
        var count = Number();
        // Checked before a caller allocates an array of that size; the product is a long so that
        // it cannot overflow.
        return (long)count * Math.Max(1, size) <= Left ? count : throw Damaged();
    }

    public string Words() => Encoding.UTF8.GetString(Take(Number()));

    public void Block<T>(Span<T> to)
    {
        if (to.Length == 0) return;
        // Copies raw memory, so T must hold no references.
        var size = checked(to.Length * Unsafe.SizeOf<T>());
        Take(size).CopyTo(MemoryMarshal.CreateSpan(ref Unsafe.As<T, byte>(ref MemoryMarshal.GetReference(to)), size));
    }

    public T Value<T>() where T : unmanaged => MemoryMarshal.Read<T>(Take(Unsafe.SizeOf<T>()));

    protected ReadOnlySpan<byte> Take(int count)
    {
        if (count < 0 || count > Left) throw Damaged();
        Position += count;
        return bytes.AsSpan(Position - count, count);
    }

    protected static InvalidDataException Damaged() => new("The content is damaged.");
}
