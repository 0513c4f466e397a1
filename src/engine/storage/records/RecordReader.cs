/*
 * Rebuilds an object of a type the caller names from the bytes of an MS-NRBF stream. Read decodes
 * the records and hands the root to Value, which walks records and expected types side by side:
 * the types come from the caller's class and its fields, and type names in the stream are only
 * compared with them. Value gives classes, lists, tables and arrays to a method each, and these
 * call it again for their contents. They share the objects made so far, so two references to one
 * class record give one object.
 */
using System.Collections;
using System.Formats.Nrbf;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.Serialization;

namespace Haulvane.Engine;

/// <summary>Fills objects of given classes with the data of a stream.</summary>
internal sealed class RecordReader(byte[] bytes)
{
    /// <summary>
    /// Holds class instances, lists and tables by record id. Arrays are not entered, so two fields
    /// that share one get a copy each.
    /// </summary>
    private readonly Dictionary<SerializationRecordId, object> made = [];

    public object Read(Type type)
    {
        try { return Value(NrbfDecoder.Decode(new MemoryStream(bytes)), type, "The file") ?? throw new InvalidDataException("The file is empty."); }
        catch (Exception e) when (e is SerializationException or NotSupportedException or InvalidOperationException or IOException or ArgumentException or OverflowException or KeyNotFoundException or InvalidCastException)
        {
            throw e as InvalidDataException ?? new InvalidDataException($"The file is damaged: {e.Message}", e);
        }
    }

    private object? Value(object? raw, Type type, string place)
    {
        if (raw is PrimitiveTypeRecord primitive) raw = primitive.Value;
        if (raw == null) return type.IsValueType ? throw Wrong(place, type, "nothing") : null;
        // The type must be exact: an int in the stream is not widened for a long field but ends in
        // Wrong.
        if (raw.GetType() == type) return raw;
        if (raw is ArrayRecord array) return Array(array, type, place);
        // Names are compared before the lookup in made, so an object already built is still
        // refused for a field of another class.
        if (raw is not ClassRecord record || !RecordNames.Match(record.TypeName, type)) throw Wrong(place, type, (raw as SerializationRecord)?.TypeName.FullName ?? raw.GetType().Name);
        if (made.TryGetValue(record.Id, out var known)) return known;
        if (type.IsEnum)
        {
            var value = Enum.ToObject(type, record.GetRawValue("value__")!);
            // A combination of flags passes only when it has a name of its own.
            return Enum.IsDefined(type, value) ? value : throw new InvalidDataException($"{place} is {value}, which means nothing.");
        }
        var open = type.IsGenericType ? type.GetGenericTypeDefinition() : null;
        if (open == typeof(List<>)) return List(record, type, place);
        if (open == typeof(Dictionary<,>)) return Table(record, type, place);
        return Fields(record, type, place);
    }

    private object Fields(ClassRecord record, Type type, string place)
    {
        var hasConstructor = type.IsValueType || type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []) != null;
        // A parameterless constructor runs the field initializers, which gives absent fields their
        // first values; without one they stay zero or null.
        var result = hasConstructor ? Activator.CreateInstance(type, nonPublic: true)! : RuntimeHelpers.GetUninitializedObject(type);
        // Entered before its fields are read, so that a field pointing back here finds this object
        // instead of building it without end.
        if (!type.IsValueType) made.Add(record.Id, result);
        // Take a class of three fields. Two known members and an unknown one give known 2 of 3
        // with a name absent, which is refused; the two alone give 2 of 2 and pass, as do all
        // three with an extra fourth.
        var (known, absent) = (0, "");
        foreach (var (name, field) in RecordPlan.Of(type).Fields)
        {
            // Other writers have no fields behind properties; what a file lacks keeps its first value.
            var member = record.HasMember(name) ? name : RecordPlan.PlainName(name) is { } plain && record.HasMember(plain) ? plain : null;
            if (member == null) { absent = name; continue; }
            known++;
            field.SetValue(result, Value(record.GetRawValue(member), field.FieldType, $"{type.Name}.{member}"));
        }
        // An older or newer program writes fewer or more; one in the other's place is a name that was damaged.
        if (absent.Length > 0 && known < record.MemberNames.Count()) throw new InvalidDataException($"{place} lacks {absent} and holds something unknown instead.");
        return result;
    }

    private object List(ClassRecord record, Type type, string place)
    {
        var items = (Array?)Value(record.GetRawValue("_items"), type.GetGenericArguments()[0].MakeArrayType(), place);
        var count = record.GetInt32("_size");
        // A buffer of four places with _size 3 gives three items; _size 5 is refused. A null
        // buffer counts as length 0.
        if (count < 0 || count > (items?.Length ?? 0)) throw new InvalidDataException($"{place} has a list of a wrong length.");
        var list = (IList)Activator.CreateInstance(type)!;
        made.Add(record.Id, list);
        for (var i = 0; i < count; i++) list.Add(items!.GetValue(i));
        return list;
    }

    private object Table(ClassRecord record, Type type, string place)
    {
        // The new table uses the default comparer; the stored comparer, version and hash size are
        // not read.
        var table = (IDictionary)Activator.CreateInstance(type)!;
        made.Add(record.Id, table);
        // RecordWriter leaves KeyValuePairs out of an empty table, so its absence is no damage.
        if (!record.HasMember("KeyValuePairs") || record.GetArrayRecord("KeyValuePairs") is not { } pairs) return table;
        var types = type.GetGenericArguments();
        foreach (var raw in Items(pairs, place))
        {
            if (raw is not ClassRecord pair || Value(pair.GetRawValue("key"), types[0], place) is not { } key) throw new InvalidDataException($"{place} has a table with a gap.");
            // When a key comes twice, the later value replaces the earlier.
            table[key] = Value(pair.GetRawValue("value"), types[1], place);
        }
        return table;
    }

    private Array Array(ArrayRecord record, Type type, string place)
    {
        if (!type.IsArray) throw Wrong(place, type, "a list");
        var element = type.GetElementType()!;
        var items = Items(record, place);
        var result = System.Array.CreateInstance(element, items.Length);
        // A list's buffer is longer than the list; what lies behind its end is nothing.
        for (var i = 0; i < items.Length; i++)
            if (items.GetValue(i) is { } item) result.SetValue(Value(item, element, place), i);
        return result;
    }

    private Array Items(ArrayRecord record, string place)
    {
        // A few bytes can stand for millions of empty places.
        if (record.Rank != 1 || record.Lengths[0] > bytes.Length + 1024) throw new InvalidDataException($"{place} has a list that is too long.");
        // The length had to be checked before this, since GetArray allocates every place: a file
        // of 500 bytes may have arrays of up to 1524.
        return record switch
        {
            SZArrayRecord<SerializationRecord> r => r.GetArray(),
            SZArrayRecord<string> r => r.GetArray(),
            SZArrayRecord<object> r => r.GetArray(),
            SZArrayRecord<bool> r => r.GetArray(),
            SZArrayRecord<byte> r => r.GetArray(),
            SZArrayRecord<short> r => r.GetArray(),
            SZArrayRecord<int> r => r.GetArray(),
            SZArrayRecord<long> r => r.GetArray(),
            SZArrayRecord<float> r => r.GetArray(),
            SZArrayRecord<double> r => r.GetArray(),
            SZArrayRecord<DateTime> r => r.GetArray(),
            _ => throw new InvalidDataException($"{place} has a list of {record.TypeName.FullName}."),
        };
    }

    private static InvalidDataException Wrong(string place, Type type, string found) => new($"{place} should hold {RecordNames.Of(type)}, not {found}.");
}
