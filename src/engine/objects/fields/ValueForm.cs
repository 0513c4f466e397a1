using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using R3;

namespace Haulvane.Engine;

/// <summary>How values of one type are copied, written and read. Types without a form are no content: the fields that hold them are passed over.</summary>
internal abstract class ValueForm
{
    private static readonly ConcurrentDictionary<Type, ValueForm?> known = new();

    /// <summary>Stored beside the data, so that a program with another type in that place passes it over.</summary>
    public abstract string Signature { get; }

    public abstract object? CopyBoxed(object? value, object? present, TreeCopy copy);
    public abstract void WriteBoxed(object? value, TreeWriter writer);
    public abstract object? ReadBoxed(object? present, TreeReader reader);

    /// <summary>Whether a value is surely the one that a new object has anyway, and need not be stored.</summary>
    public virtual bool IsSame(object? value, object? fresh) => value == null && fresh == null;

    /// <summary>False for what belongs to the running program and travels neither into a copy nor into a file.</summary>
    public virtual bool Carries(object? value) => true;

    public static ValueForm? Of(Type type) => known.GetOrAdd(type, Make);

    private static ValueForm? Make(Type type)
    {
        if (type == typeof(string)) return new TextForm();
        if (type.IsPointer || type.IsByRefLike || type == typeof(nint) || type == typeof(nuint)) return null;
        if (type.IsArray) return type.IsSZArray ? Of(type.GetElementType()!) == null ? null : New(typeof(ArrayForm<>), type.GetElementType()!) : null;
        if (type.IsGenericType)
        {
            var (open, arguments) = (type.GetGenericTypeDefinition(), type.GetGenericArguments());
            var form = open == typeof(List<>) ? typeof(ListForm<>) : open == typeof(Dictionary<,>) ? typeof(MapForm<,>)
                : open == typeof(HashSet<>) ? typeof(SetForm<>) : open == typeof(ReactiveProperty<>) ? typeof(ObservableForm<>)
                : open == typeof(Nullable<>) ? typeof(MaybeForm<>) : null;
            if (form != null) return arguments.Any(a => Of(a) == null) ? null : New(form, arguments);
        }
        if (type.IsValueType) return IsBlock(type) ? New(typeof(BlockForm<>), type) : IsOwnStruct(type) ? New(typeof(StructForm<>), type) : null;
        return type == typeof(object) || !typeof(Delegate).IsAssignableFrom(type) && ContentTypes.IsOwn(type) ? New(typeof(LinkForm<>), type) : null;
    }

    private static ValueForm New(Type form, params Type[] arguments) => (ValueForm)Activator.CreateInstance(form.MakeGenericType(arguments))!;

    private static bool IsOwnStruct(Type type) => ContentTypes.IsOwn(type) || typeof(ITuple).IsAssignableFrom(type) ||
        type.IsGenericType && type.GetGenericTypeDefinition() == typeof(KeyValuePair<,>);

    /// <summary>Nothing but bits, without gaps whose content would be left to chance.</summary>
    private static bool IsBlock(Type type) => type.IsPrimitive || type.IsEnum || BlockSize(type) is > 0 and var size && size == SizeOf(type);

    private static int BlockSize(Type type)
    {
        if (type.IsPrimitive || type.IsEnum) return SizeOf(type);
        if (!type.IsValueType || type == typeof(nint)) return -1;
        var sum = 0;
        foreach (var field in type.GetFields(FieldSlot.Every))
        {
            var size = BlockSize(field.FieldType);
            if (size < 0) return -1;
            sum += size;
        }
        return sum;
    }

    private static int SizeOf(Type type) => (int)typeof(Unsafe).GetMethod(nameof(Unsafe.SizeOf))!.MakeGenericMethod(type).Invoke(null, null)!;
}

/// <typeparam name="T">Elements of arrays and lists pass through here without boxes.</typeparam>
internal abstract class ValueForm<T> : ValueForm
{
    public static ValueForm<T> Instance { get; } = (ValueForm<T>)Of(typeof(T))!;

    /// <param name="present">What a new object has in that place already.</param>
    public abstract T Copy(T value, T present, TreeCopy copy);
    public abstract void Write(T value, TreeWriter writer);
    public abstract T Read(T present, TreeReader reader);

    public override object? CopyBoxed(object? value, object? present, TreeCopy copy) => Copy((T)value!, (T)present!, copy);
    public override void WriteBoxed(object? value, TreeWriter writer) => Write((T)value!, writer);
    public override object? ReadBoxed(object? present, TreeReader reader) => Read((T)present!, reader);
}
