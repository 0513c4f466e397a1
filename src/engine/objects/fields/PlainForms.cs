/*
 * Copies, writes and reads values held in place: raw bits, strings, nullables and structs of
 * several fields. Typed callers use Copy, Write and Read, while values reached through reflection
 * go boxed through FieldSlot, which pairs a field with its form. MaybeForm and StructForm hand
 * their contents on to the forms of the inner types, and Read must take parts in the order Write
 * put them.
 */
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Haulvane.Engine;

/// <summary>Numbers, flags, enums, vectors, colours: what is nothing but bits.</summary>
internal sealed class BlockForm<T> : ValueForm<T> where T : unmanaged
{
    /// <summary>
    /// Every enum of one size shares a signature, so one backed by a byte gives "Enum1" whatever
    /// its name, while an int gives "Int324", its type name followed by its size.
    /// </summary>
    public override string Signature { get; } = typeof(T).IsEnum ? $"Enum{Unsafe.SizeOf<T>()}" : $"{typeof(T).Name}{Unsafe.SizeOf<T>()}";
    public override T Copy(T value, T present, TreeCopy copy) => value;
    public override object? CopyBoxed(object? value, object? present, TreeCopy copy) => value;
    public override void Write(T value, TreeWriter writer) => writer.Block(new ReadOnlySpan<T>(in value));
    public override T Read(T present, TreeReader reader) => reader.Value<T>();
    public override bool IsSame(object? value, object? fresh) => Equals(value, fresh);
}

internal sealed class TextForm : ValueForm<string?>
{
    public override string Signature => "Text";
    public override string? Copy(string? value, string? present, TreeCopy copy) => value;
    public override void Write(string? value, TreeWriter writer) => writer.Text(value);
    public override string? Read(string? present, TreeReader reader) => reader.Text();
    public override bool IsSame(object? value, object? fresh) => Equals(value, fresh);
}

internal sealed class MaybeForm<T> : ValueForm<T?> where T : struct
{
    private static ValueForm<T> Inner => ValueForm<T>.Instance;

    public override string Signature => Inner.Signature + "?";
    public override T? Copy(T? value, T? present, TreeCopy copy) => value is { } v ? Inner.Copy(v, default, copy) : null;

    public override void Write(T? value, TreeWriter writer)
    {
        writer.Number(value == null ? 0 : 1);
        if (value is { } v) Inner.Write(v, writer);
    }

    public override T? Read(T? present, TreeReader reader) => reader.Number() == 0 ? null : Inner.Read(default, reader);
    /// <summary>
    /// A boxed nullable is either null or a plain boxed T, so the inner form can compare both boxes
    /// directly once neither is null.
    /// </summary>
    public override bool IsSame(object? value, object? fresh) => value == null ? fresh == null : fresh != null && Inner.IsSame(value, fresh);
}

/// <summary>A value of several parts, some of them texts or links.</summary>
internal sealed class StructForm<T> : ValueForm<T> where T : struct
{
    /// <summary>
    /// Looked up on first use, because a struct holding a list of itself would otherwise ask for
    /// its own form without end while that form is being made. Fields without a form drop out here.
    /// </summary>
    private readonly Lazy<FieldSlot[]> fields = new(() => [.. typeof(T).GetFields(FieldSlot.Every).Select(FieldSlot.Of).OfType<FieldSlot>()]);

    public override string Signature => typeof(T).Name + fields.Value.Length;

    public override T Copy(T value, T present, TreeCopy copy)
    {
        // Both must be boxes: SetValue changes the box in place, whereas a variable of type T
        // would be boxed anew for each call and lose the change. Fields without a form stay at
        // their default.
        object from = value, to = default(T);
        foreach (var f in fields.Value) f.Set(to, f.Form.CopyBoxed(f.Get(from), f.Get(to), copy));
        return (T)to;
    }

    public override void Write(T value, TreeWriter writer)
    {
        object box = value;
        foreach (var f in fields.Value) f.Form.WriteBoxed(f.Get(box), writer);
    }

    public override T Read(T present, TreeReader reader)
    {
        object box = default(T);
        foreach (var f in fields.Value) f.Set(box, f.Form.ReadBoxed(f.Get(box), reader));
        return (T)box;
    }
}

/// <summary>One field of a class or struct that travels.</summary>
internal sealed record FieldSlot(FieldInfo Field, ValueForm Form)
{
    public const BindingFlags Every = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public string Name => Field.Name;

    public object? Get(object owner) => Field.GetValue(owner);
    public void Set(object owner, object? value) => Field.SetValue(owner, value);

    public static FieldSlot? Of(FieldInfo field) => ValueForm.Of(field.FieldType) is { } form ? new FieldSlot(field, form) : null;
}
