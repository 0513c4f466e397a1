using Google.Protobuf;
using Google.Protobuf.Reflection;
using Haulvane.Game.Core;

namespace Haulvane.Game.Net;

/// <summary>A message from a server. The registry of a connection makes one for each body received.</summary>
public abstract class SM_Packet
{
    private byte[] _content = [];
    private int _offset;

    public SM_Packet Clone() => (SM_Packet)MemberwiseClone();

    /// <summary>Takes a body as received: the packet id and the encoded message.</summary>
    public SM_Packet fill(byte[] content)
    {
        _content = content;
        _offset = sizeof(short);
        return this;
    }

    public abstract void ReadImplementation();

    public abstract void RunImplementation();

    /// <summary>What the emulator learns from this packet while it runs beside a real server.</summary>
    public virtual void EmuImpl()
    {
    }

    public void Execute()
    {
        // The emulator writes its own lines.
        if (!BuildSettings.Get.EmulatorEnabled) Log.Temp(ToString());

        RunImplementation();
    }

    public byte[] ToArray() => [.. _content];

    /// <summary>Whether this prediction of the emulator matches what the server sent.</summary>
    public sealed override bool Equals(object? obj) =>
        obj is SM_Packet other && other.GetType() == GetType() && Matches(other);

    // A packet may match another with different bytes, so only the class can count.
    public sealed override int GetHashCode() => GetType().GetHashCode();

    protected virtual bool Matches(SM_Packet other) => _content.AsSpan().SequenceEqual(other._content);

    protected ReadOnlySpan<byte> ReadByteToEnd()
    {
        var rest = _content.AsSpan(_offset);
        _offset = _content.Length;
        return rest;
    }
}

/// <summary>
/// A server packet that carries one message of the schema. Running it brings the player's mirrored
/// state up to date first and then calls the handlers, so every handler finds the new state.
/// </summary>
public abstract class SM_Packet<TData>(short id) : SM_Packet where TData : class, IMessage<TData>, new()
{
    private static readonly MessageParser<TData> Parser =
        new MessageParser<TData>(() => new TData()).WithDiscardUnknownFields(true);

    /// <summary>What the message is about, if that is one record.</summary>
    private static readonly FieldDescriptor? Record =
        new TData().Descriptor.Fields.InDeclarationOrder().Where(f => f is { FieldType: FieldType.Message, IsRepeated: false }).ToArray() is [var one] ? one : null;

    protected TData _protoData = null!;
    private Action<TData>? _packetAction;

    internal short Id => id;

    /// <summary>The name in the log: a few packets go by the name of their message.</summary>
    protected virtual string LogName => GetType().Name;

    public void SetAction(Action<TData>? action) => _packetAction = action;

    public sealed override void ReadImplementation() => _protoData = Parser.ParseFrom(ReadByteToEnd());

    public sealed override void RunImplementation()
    {
        if (Record != null && Record.Accessor.GetValue(_protoData) == null)
        {
            Log.Error($"{GetType().Name} comes without its {Record.Name} and is ignored.");
            return;
        }

        UpdateMirror(_protoData);
        foreach (var handler in Delegate.EnumerateInvocationList(_packetAction))
        {
            try
            {
                handler(_protoData);
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        }

        AfterHandlers(_protoData);
    }

    public sealed override string ToString() => $"[{LogName}] ID: {id} data: {_protoData}";

    /// <summary>Filled in beside the mirrored state, in another part of the packet's class.</summary>
    protected virtual void UpdateMirror(TData data)
    {
    }

    /// <summary>Filled in by the subsystem for which more follows from the message, in its own part of the class.</summary>
    protected virtual void AfterHandlers(TData data)
    {
    }
}
