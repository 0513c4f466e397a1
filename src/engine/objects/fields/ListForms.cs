/*
 * Copies, writes, reads and compares the collections that fields hold: arrays, lists, maps, sets
 * and observable values. Arrays, lists and sets pass their contents to Elements, which moves them
 * as one block or one by one through the form of the element type; maps and observables call the
 * inner forms directly. Collections are written as a number, 0 for null and otherwise the length
 * plus 1, followed by the contents, and Read must take everything in the order in which Write put
 * it.
 */
using System.Runtime.InteropServices;
using R3;

namespace Haulvane.Engine;

/// <summary>Elements one after the other; those that are nothing but bits as one block.</summary>
internal static class Elements<T>
{
    /// <summary>
    /// Must stand before isBlock, as static fields are initialized in the order of the text and
    /// isBlock looks at this one.
    /// </summary>
    private static readonly ValueForm<T> form = ValueForm<T>.Instance;
    private static readonly bool isBlock = form.GetType() is { IsGenericType: true } type && type.GetGenericTypeDefinition() == typeof(BlockForm<>);

    public static string Signature => form.Signature;

    public static void Copy(ReadOnlySpan<T> from, Span<T> to, TreeCopy copy)
    {
        // Plain bits hold no links that would have to point into the copy, so they need no form.
        // In both branches the target must be at least as long as the source.
        if (isBlock) { from.CopyTo(to); return; }
        for (var i = 0; i < from.Length; i++) to[i] = form.Copy(from[i], default!, copy);
    }

    public static void Write(ReadOnlySpan<T> from, TreeWriter writer)
    {
        if (isBlock) { writer.Block(from); return; }
        foreach (var x in from) form.Write(x, writer);
    }

    /// <summary>
    /// The length of the span decides how much is taken from the reader, so it must be the count
    /// that was written. The branch is the same as in Write because both depend on T alone.
    /// </summary>
    public static void Read(Span<T> to, TreeReader reader)
    {
        if (isBlock) { reader.Block(to); return; }
        for (var i = 0; i < to.Length; i++) to[i] = form.Read(default!, reader);
    }

    /// <summary>Checks a length from outside before memory is taken for it.</summary>
    public static int Count(TreeReader reader) => reader.Count(isBlock ? System.Runtime.CompilerServices.Unsafe.SizeOf<T>() : 0);

    /// <summary>
    /// Elements that are no block are not compared: two such lists with equal contents count as
    /// different unless both are empty.
    /// </summary>
    public static bool AreSame(ReadOnlySpan<T> a, ReadOnlySpan<T> b) => a.Length == b.Length && (a.Length == 0 || isBlock && a.SequenceEqual(b));
}

internal sealed class ArrayForm<T> : ValueForm<T[]?>
{
    /// <summary>
    /// Signatures nest: an array of links gives "[Link]", a list of such arrays "List[[Link]]".
    /// </summary>
    public override string Signature => $"[{Elements<T>.Signature}]";

    public override T[]? Copy(T[]? value, T[]? present, TreeCopy copy)
    {
        // An empty array has nothing that can be changed, so the copy may share it.
        if (value == null || value.Length == 0) return value;
        var result = new T[value.Length];
        Elements<T>.Copy(value, result, copy);
        return result;
    }

    public override void Write(T[]? value, TreeWriter writer)
    {
        // Null gives 0, an empty array 1 and three elements 4, so null and empty stay apart.
        writer.Number(value == null ? 0 : value.Length + 1);
        if (value != null) Elements<T>.Write(value, writer);
    }

    public override T[]? Read(T[]? present, TreeReader reader)
    {
        // A negative count stands for the null that was written as 0.
        if (Elements<T>.Count(reader) is var count && count < 0) return null;
        var result = count == 0 ? [] : new T[count];
        Elements<T>.Read(result, reader);
        return result;
    }

    public override bool IsSame(object? value, object? fresh) => value is T[] a ? fresh is T[] b && Elements<T>.AreSame(a, b) : fresh == null;
}

internal sealed class ListForm<T> : ValueForm<List<T>?>
{
    public override string Signature => $"List[{Elements<T>.Signature}]";

    public override List<T>? Copy(List<T>? value, List<T>? present, TreeCopy copy)
    {
        if (value == null) return null;
        var result = Sized(value.Count);
        // The spans look straight into the arrays behind the lists, so neither list may grow or
        // shrink until the copy is done.
        Elements<T>.Copy(CollectionsMarshal.AsSpan(value), CollectionsMarshal.AsSpan(result), copy);
        return result;
    }

    public override void Write(List<T>? value, TreeWriter writer)
    {
        writer.Number(value == null ? 0 : value.Count + 1);
        if (value != null) Elements<T>.Write(CollectionsMarshal.AsSpan(value), writer);
    }

    public override List<T>? Read(List<T>? present, TreeReader reader)
    {
        if (Elements<T>.Count(reader) is var count && count < 0) return null;
        var result = Sized(count);
        Elements<T>.Read(CollectionsMarshal.AsSpan(result), reader);
        return result;
    }

    public override bool IsSame(object? value, object? fresh) => value is List<T> a
        ? fresh is List<T> b && Elements<T>.AreSame(CollectionsMarshal.AsSpan(a), CollectionsMarshal.AsSpan(b))
        : fresh == null;

    /// <summary>
    /// Sets the count as well as the capacity, because AsSpan covers only the counted elements and
    /// would otherwise be empty. The caller has to fill each place.
    /// </summary>
    private static List<T> Sized(int count)
    {
        var list = new List<T>(count);
        CollectionsMarshal.SetCount(list, count);
        return list;
    }
}

/// <summary>Keeps the comparer that a new object's own map has.</summary>
internal sealed class MapForm<K, V> : ValueForm<Dictionary<K, V>?> where K : notnull
{
    private static ValueForm<K> Keys => ValueForm<K>.Instance;
    private static ValueForm<V> Values => ValueForm<V>.Instance;

    public override string Signature => $"Map[{Keys.Signature},{Values.Signature}]";

    public override Dictionary<K, V>? Copy(Dictionary<K, V>? value, Dictionary<K, V>? present, TreeCopy copy)
    {
        if (value == null) return null;
        // The comparer comes from the source here, whereas Read has only the one of the present
        // map, or the default when there is none.
        var result = new Dictionary<K, V>(value.Count, value.Comparer);
        foreach (var (k, v) in value) result.Add(Keys.Copy(k, default!, copy), Values.Copy(v, default!, copy));
        return result;
    }

    public override void Write(Dictionary<K, V>? value, TreeWriter writer)
    {
        writer.Number(value == null ? 0 : value.Count + 1);
        if (value == null) return;
        foreach (var (k, v) in value)
        {
            Keys.Write(k, writer);
            Values.Write(v, writer);
        }
    }

    public override Dictionary<K, V>? Read(Dictionary<K, V>? present, TreeReader reader)
    {
        if (reader.Count() is var count && count < 0) return null;
        var result = new Dictionary<K, V>(count, present?.Comparer);
        for (var i = 0; i < count; i++)
        {
            var key = Keys.Read(default!, reader);
            // Keys that were distinct when written may be equal under the present comparer, such
            // as "A" and "a" if it ignores case. The later entry then wins, where Add would throw.
            result[key] = Values.Read(default!, reader);
        }
        return result;
    }

    /// <summary>
    /// Two empty maps are the same whatever their comparers; a null map has no count and goes to
    /// the base with all other cases.
    /// </summary>
    public override bool IsSame(object? value, object? fresh) => (value as Dictionary<K, V>)?.Count == 0 && (fresh as Dictionary<K, V>)?.Count == 0 || base.IsSame(value, fresh);
}

internal sealed class SetForm<T> : ValueForm<HashSet<T>?>
{
    public override string Signature => $"Set[{Elements<T>.Signature}]";

    /// <summary>
    /// Elements whose copies are equal under the comparer merge into one.
    /// </summary>
    public override HashSet<T>? Copy(HashSet<T>? value, HashSet<T>? present, TreeCopy copy) =>
        value == null ? null : new HashSet<T>(value.Select(x => ValueForm<T>.Instance.Copy(x, default!, copy)), value.Comparer);

    public override void Write(HashSet<T>? value, TreeWriter writer)
    {
        writer.Number(value == null ? 0 : value.Count + 1);
        // A set has no span of its own, so its elements are first laid out in a row, in the order
        // of enumeration.
        if (value != null) Elements<T>.Write([.. value], writer);
    }

    public override HashSet<T>? Read(HashSet<T>? present, TreeReader reader)
    {
        if (Elements<T>.Count(reader) is var count && count < 0) return null;
        // Elements fills a span, so the set is built from an array afterwards; equal elements
        // merge, and the set may end up smaller than the count.
        var all = new T[count];
        Elements<T>.Read(all, reader);
        return new HashSet<T>(all, present?.Comparer);
    }
}

/// <summary>Carries its value, not its subscribers. One that a new object has made for itself stays in place.</summary>
internal sealed class ObservableForm<T> : ValueForm<ReactiveProperty<T>?>
{
    private static ValueForm<T> Inner => ValueForm<T>.Instance;

    public override string Signature => $"Observable[{Inner.Signature}]";

    /// <summary>
    /// A null source leaves the present property in place and does not clear it.
    /// </summary>
    public override ReactiveProperty<T>? Copy(ReactiveProperty<T>? value, ReactiveProperty<T>? present, TreeCopy copy) =>
        value == null ? present : Put(present, Inner.Copy(value.CurrentValue, default!, copy));

    public override void Write(ReactiveProperty<T>? value, TreeWriter writer)
    {
        // Here the number is only a flag: 0 for null, 1 when a value follows. Read answers 0 with
        // the present property.
        writer.Number(value == null ? 0 : 1);
        if (value != null) Inner.Write(value.CurrentValue, writer);
    }

    public override ReactiveProperty<T>? Read(ReactiveProperty<T>? present, TreeReader reader) =>
        reader.Number() == 0 ? present : Put(present, Inner.Read(default!, reader));

    /// <summary>
    /// Compares the values held, not the properties, so two separate ones with the same value can
    /// match.
    /// </summary>
    public override bool IsSame(object? value, object? fresh) => value is ReactiveProperty<T> a
        ? fresh is ReactiveProperty<T> b && Inner.IsSame(a.CurrentValue, b.CurrentValue)
        : fresh == null;

    private static ReactiveProperty<T> Put(ReactiveProperty<T>? place, T value)
    {
        if (place == null) return new ReactiveProperty<T>(value);
        // Setting the value inside the existing property keeps its subscribers; a new property
        // would leave them listening to the old one.
        place.Value = value;
        return place;
    }
}
