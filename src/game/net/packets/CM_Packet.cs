using System.Buffers.Binary;
using Google.Protobuf;
using Haulvane.Game.Core;

namespace Haulvane.Game.Net;

/// <summary>
/// A message to a server: built for one request, sent once and forgotten. The packet classes are
/// partial: the emulator adds to each what the server would do with it, as <see cref="EmuImpl"/>.
/// </summary>
public abstract class CM_Packet
{
    private readonly MemoryStream mstream = new();

    /// <summary>Appends the body: the packet id and the encoded message.</summary>
    public abstract void WriteImpl();

    /// <summary>What the emulator does with this packet in the server's place.</summary>
    public virtual void EmuImpl() => Log.Error("{0} : don't implement EmuImpl()!", GetType().Name);

    /// <summary>The written body as a frame: its whole length, then the body.</summary>
    public byte[] ToArray()
    {
        var length = checked((short)(mstream.Length + sizeof(short)));
        var frame = new byte[length];
        BinaryPrimitives.WriteInt16LittleEndian(frame, length);
        mstream.GetBuffer().AsSpan(0, length - sizeof(short)).CopyTo(frame.AsSpan(sizeof(short)));
        return frame;
    }

    protected void Write(short value)
    {
        Span<byte> bytes = stackalloc byte[sizeof(short)];
        BinaryPrimitives.WriteInt16LittleEndian(bytes, value);
        mstream.Write(bytes);
    }

    protected void Write(long value)
    {
        Span<byte> bytes = stackalloc byte[sizeof(long)];
        BinaryPrimitives.WriteInt64LittleEndian(bytes, value);
        mstream.Write(bytes);
    }

    protected void WriteByte(byte[] value) => mstream.Write(value);
}

/// <summary>A client packet that carries one message of the schema.</summary>
public abstract class CM_Packet<TData>(short id, TData data) : CM_Packet where TData : IMessage
{
    protected readonly TData _protoData = data;

    /// <summary>The name in the log: a few packets go by the name of their message.</summary>
    protected virtual string LogName => GetType().Name;

    public sealed override void WriteImpl()
    {
        Write(id);
        WriteByte(_protoData.ToByteArray());
    }

    public sealed override string ToString() => $"[{LogName}] ID: {id} data: {_protoData}";
}
