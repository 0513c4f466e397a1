/*
 * Packs one pose-and-action record into a little-endian layout and unpacks it again. Both methods
 * share the offsets: position at 0, 4 and 8, rotation at 12, time at 14, action at 18, armOverride
 * at 20, so a change on one side must be made on the other. Writing throws on numbers that don't
 * fit, while reading accepts a shortened record.
 */
using System.Buffers.Binary;
using System.Numerics;

namespace Haulvane.Game.Core;

public static partial class Utility
{
    /// <summary>Where something is and what it does, in 22 bytes. The rotation is kept to hundredths of a degree.</summary>
    public static void UpdateDataToBytes(Vector3 position, float rotation, float time, int action, int armOverride, byte[] data)
    {
        // One turn at most is added or taken: -90 becomes 270 and is stored as 27000, while 360
        // stays 360.
        var whole = rotation < 0 ? rotation + 360 : rotation > 360 ? rotation - 360 : rotation;
        BinaryPrimitives.WriteSingleLittleEndian(data, position.X);
        BinaryPrimitives.WriteSingleLittleEndian(data.AsSpan(4), position.Y);
        BinaryPrimitives.WriteSingleLittleEndian(data.AsSpan(8), position.Z);
        BinaryPrimitives.WriteUInt16LittleEndian(data.AsSpan(12), Short((int)MathF.Round(whole * 100), "ir"));
        BinaryPrimitives.WriteSingleLittleEndian(data.AsSpan(14), time);
        BinaryPrimitives.WriteUInt16LittleEndian(data.AsSpan(18), Short(action, nameof(action)));
        BinaryPrimitives.WriteUInt16LittleEndian(data.AsSpan(20), Short(armOverride, nameof(armOverride)));

        // Throws instead of letting the cast wrap, which would turn 70000 into 4464. Fields ahead
        // of the refused one are already in the buffer by then.
        static ushort Short(int value, string name) =>
            value is >= 0 and <= ushort.MaxValue ? (ushort)value : throw new ArgumentException($"{name} < 0 || {name} > ushort.MaxValue");
    }

    /// <summary>The reverse. A record that is cut short gives what it holds; the rest stays 0.</summary>
    public static void BytesToUpdateData(byte[] data, out Vector3 position, out float rotation, out float time, out int action, out int armOverride)
    {
        (position, rotation, time, action, armOverride) = (default, 0, 0, 0, 0);
        // Stops at the first field that is incomplete: 16 bytes give position and rotation, one
        // log entry and a time of 0.
        if (IsShort(12)) return;
        float Single(int at) => BinaryPrimitives.ReadSingleLittleEndian(data.AsSpan(at));
        position = new(Single(0), Single(4), Single(8));
        if (IsShort(14)) return;
        rotation = BinaryPrimitives.ReadUInt16LittleEndian(data.AsSpan(12)) / 100f;
        if (IsShort(18)) return;
        time = Single(14);
        if (IsShort(20)) return;
        action = BinaryPrimitives.ReadUInt16LittleEndian(data.AsSpan(18));
        // Only this field may be missing without a log entry.
        if (data.Length >= 22) armOverride = BinaryPrimitives.ReadUInt16LittleEndian(data.AsSpan(20));

        bool IsShort(int least)
        {
            if (data.Length >= least) return false;
            Log.Error("[Utility::BytesToUpdateData] ERROR data.Length < " + least + "  data.Length: {0}", data.Length);
            return true;
        }
    }
}
