using System.Buffers.Binary;

namespace Haulvane.Game.Net;

/// <summary>
/// Cuts a byte stream into frame bodies, however the network has split or joined them. A frame begins
/// with its whole length as a signed 16-bit number, which counts itself.
/// </summary>
internal sealed class FrameReader(Action<byte[]> onBody)
{
    /// <summary>More frames than this in one read are taken for a fault of the server.</summary>
    public const int MaxFramesPerRead = 254;

    private readonly byte[] _length = new byte[sizeof(short)];
    private byte[]? _body;
    private int _filled;

    /// <exception cref="InvalidDataException">A length that no frame can have.</exception>
    /// <exception cref="InvalidOperationException">Too many frames at once.</exception>
    public void Read(ReadOnlySpan<byte> data)
    {
        var frames = 0;
        while (!data.IsEmpty)
        {
            if (!TryFill(_body ?? _length, ref data)) return;

            if (_body == null)
            {
                _body = new byte[BodyLength()];
                continue;
            }

            onBody(_body);
            _body = null;
            if (++frames > MaxFramesPerRead) throw new InvalidOperationException("Too many frames in one read.");
        }
    }

    private int BodyLength()
    {
        var length = BinaryPrimitives.ReadInt16LittleEndian(_length);
        return length >= sizeof(short)
            ? length - sizeof(short)
            : throw new InvalidDataException($"A frame cannot be {length} bytes long.");
    }

    private bool TryFill(byte[] target, ref ReadOnlySpan<byte> data)
    {
        var count = Math.Min(target.Length - _filled, data.Length);
        data[..count].CopyTo(target.AsSpan(_filled));
        data = data[count..];
        _filled += count;
        if (_filled < target.Length) return false;

        _filled = 0;
        return true;
    }
}
