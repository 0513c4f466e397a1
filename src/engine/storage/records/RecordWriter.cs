/*
 * Turns an object graph into MS-NRBF bytes, breadth first. Write numbers the root 1 and queues it,
 * then takes objects from the queue until none is left. Object writes each as an array or as a
 * class with the members that MembersOf picks, and Member puts values in place or, for other
 * objects, writes a reference and queues those not met before. Numbers, queue, class descriptions
 * and stream belong to one graph, so an instance serves for a single Write.
 */
using System.Collections;
using System.Text;

namespace Haulvane.Engine;

/// <summary>Writes one object graph. Objects follow one another and refer to each other by number; structs and enumerations stand in place.</summary>
internal sealed class RecordWriter
{
    // Kinds of records.
    private const byte Header = 0, ClassAgain = 1, SystemClass = 4, ProgramClass = 5, Text = 6, AnyArray = 7, Reference = 9, Null = 10, End = 11, Library = 12, NumberArray = 15, TextArray = 17;

    // What a member is.
    private const byte IsPrimitive = 0, IsText = 1, IsObject = 2, IsSystemClass = 3, IsProgramClass = 4, IsTextArray = 6, IsNumberArray = 7;

    private const int LibraryNumber = 2;
    /// <summary>
    /// Must stay ascending, because TableMembers takes the first size that is large enough.
    /// </summary>
    private static readonly int[] tableSizes = [3, 7, 11, 17, 23, 29, 37, 47, 59, 71, 89, 107, 131, 163, 197, 239, 293, 353, 431, 521, 631, 761, 919, 1103, 1327, 1597, 1931, 2333, 2801, 3371, 4049, 4861, 5839, 7013, 8419, 10103];

    private readonly MemoryStream stream = new();
    private readonly BinaryWriter writer;
    /// <summary>
    /// Compares by reference: two objects that call themselves equal must still be written as two.
    /// </summary>
    private readonly Dictionary<object, int> numbers = new(ReferenceEqualityComparer.Instance);
    private readonly Queue<object> waiting = new();
    /// <summary>
    /// Number of the first object written with a layout. The member count is part of the key
    /// because an empty table has three members and a filled one four, under the same type.
    /// </summary>
    private readonly Dictionary<(Type, int), int> described = [];
    /// <summary>
    /// The root has 1 and the library 2, so the first number given out is 3.
    /// </summary>
    private int last = LibraryNumber;

    public RecordWriter() => writer = new BinaryWriter(stream, new UTF8Encoding(false));

    public byte[] Write(object root)
    {
        writer.Write(Header);
        // Number of the root, number of the header, then major and minor version of the format.
        // The first must agree with the number the root gets below.
        foreach (var x in new[] { 1, -1, 1, 0 }) writer.Write(x);
        writer.Write(Library);
        writer.Write(LibraryNumber);
        writer.Write(RecordNames.Library);
        numbers.Add(root, 1);
        waiting.Enqueue(root);
        while (waiting.TryDequeue(out var next)) Object(next, numbers[next]);
        writer.Write(End);
        return stream.ToArray();
    }

    private void Object(object value, int number)
    {
        var type = value.GetType();
        if (value is Array array) Elements(array, type.GetElementType()!, number);
        else Class(type, MembersOf(value, type), number);
    }

    private static (string Name, Type Type, object? Value)[] MembersOf(object value, Type type)
    {
        if (type.IsEnum) return [("value__", Enum.GetUnderlyingType(type), Convert.ChangeType(value, Enum.GetUnderlyingType(type)))];
        var open = type.IsGenericType ? type.GetGenericTypeDefinition() : null;
        if (open == typeof(List<>)) return ListMembers((IList)value, type.GetGenericArguments()[0]);
        if (open == typeof(Dictionary<,>)) return TableMembers((IDictionary)value, type.GetGenericArguments());
        // Platform classes other than lists and tables stop the write here; platform structs, such
        // as the pairs of a table, go on and are written by their fields.
        if (RecordNames.IsSystem(type) && open != typeof(KeyValuePair<,>) && open != typeof(GenericComparer<>) && !type.IsValueType) throw new NotSupportedException($"{type} has no form in records.");
        return [.. RecordPlan.Of(type).Fields.Select(f => (f.Name, f.Field.FieldType, f.Field.GetValue(value)))];
    }

    private static (string, Type, object?)[] ListMembers(IList list, Type element)
    {
        // The copy is exactly as long as the list, so no unused buffer places are written and
        // _size equals the array's length.
        var items = Array.CreateInstance(element, list.Count);
        list.CopyTo(items, 0);
        return [("_items", items.GetType(), items), ("_size", typeof(int), list.Count), ("_version", typeof(int), list.Count)];
    }

    private static (string, Type, object?)[] TableMembers(IDictionary table, Type[] types)
    {
        // The comparer has no fields; it is there so that the Comparer member refers to an object.
        // Each table gets a new one.
        var comparer = Activator.CreateInstance(typeof(GenericComparer<>).MakeGenericType(types[0]));
        (string, Type, object?)[] members = [("Version", typeof(int), table.Count), ("Comparer", typeof(IEqualityComparer<>).MakeGenericType(types[0]), comparer)];
        if (table.Count == 0) return [.. members, ("HashSize", typeof(int), 0)];
        var pair = typeof(KeyValuePair<,>).MakeGenericType(types);
        var pairs = Array.CreateInstance(pair, table.Count);
        ((ICollection)table).CopyTo(pairs, 0);
        // Five entries give 7. Beyond the last size the count itself is made odd: 10104 gives
        // 10105.
        var size = tableSizes.FirstOrDefault(s => s >= table.Count, table.Count | 1);
        return [.. members, ("HashSize", typeof(int), size), ("KeyValuePairs", pairs.GetType(), pairs)];
    }

    private void Class(Type type, (string Name, Type Type, object? Value)[] members, int number)
    {
        // The names and types of the members stand at the first object of a class only.
        if (described.TryGetValue((type, members.Length), out var first))
        {
            // Only numbers and values follow; a reader takes names and types from the object with
            // the number in first, which is already in the stream.
            writer.Write(ClassAgain);
            writer.Write(number);
            writer.Write(first);
        }
        else
        {
            described.Add((type, members.Length), number);
            // The comparer is a class of this program but goes out under a platform name, so it
            // must not carry the library number.
            var isSystem = RecordNames.IsSystem(type) || IsComparer(type);
            writer.Write(isSystem ? SystemClass : ProgramClass);
            writer.Write(number);
            writer.Write(NameOf(type));
            writer.Write(members.Length);
            // The format wants all names, then all kinds, then all details; joining these loops
            // would make the record unreadable.
            foreach (var m in members) writer.Write(m.Name);
            foreach (var m in members) writer.Write(KindOf(m.Type));
            foreach (var m in members) Details(m.Type);
            if (!isSystem) writer.Write(LibraryNumber);
        }
        foreach (var m in members) Member(m.Type, m.Value);
    }

    /// <summary>
    /// The declared type decides the form, since the class description has announced it: primitives
    /// stand bare, while anything else starts with a record byte. A struct or enumeration gets a
    /// negative number, for instance -5 when last was 4, and nothing refers to it as an object.
    /// </summary>
    private void Member(Type type, object? value)
    {
        if (PrimitiveCode(type) != 0) Primitive(value!);
        else if (value == null) writer.Write(Null);
        else if (value is string text)
        {
            writer.Write(Text);
            // Each text gets a new number and is written out again, even when the same string
            // occurs twice.
            writer.Write(++last);
            writer.Write(text);
        }
        else if (value is ValueType) Object(value, -++last);
        else
        {
            if (!numbers.TryGetValue(value, out var number))
            {
                // Numbered at the first meeting, before it is written, so cycles end here: a
                // second meeting only writes the reference.
                numbers.Add(value, number = ++last);
                waiting.Enqueue(value);
            }
            writer.Write(Reference);
            writer.Write(number);
        }
    }

    private void Elements(Array array, Type element, int number)
    {
        var primitive = PrimitiveCode(element);
        writer.Write(primitive != 0 ? NumberArray : element == typeof(string) ? TextArray : AnyArray);
        writer.Write(number);
        if (primitive == 0 && element != typeof(string))
        {
            // Only the general array record states its shape, single, and its rank, 1; the other
            // two imply both.
            writer.Write((byte)0);
            writer.Write(1);
        }
        writer.Write(array.Length);
        if (primitive != 0) writer.Write(primitive);
        else if (element != typeof(string))
        {
            writer.Write(KindOf(element));
            Details(element);
        }
        foreach (var x in array) Member(element, x);
    }

    private static byte KindOf(Type type)
    {
        // The order matters: int[] and string[] have kinds of their own and would otherwise pass
        // for system classes. Enumerations have no primitive code and fall through to the last
        // line.
        if (PrimitiveCode(type) != 0) return IsPrimitive;
        if (type == typeof(string)) return IsText;
        if (type == typeof(object)) return IsObject;
        if (type == typeof(string[])) return IsTextArray;
        if (type.IsArray && PrimitiveCode(type.GetElementType()!) != 0) return IsNumberArray;
        return RecordNames.IsSystem(type) ? IsSystemClass : IsProgramClass;
    }

    private void Details(Type type)
    {
        // Must write exactly what the kind calls for. Texts, plain objects and text arrays need
        // nothing more, so they have no case.
        switch (KindOf(type))
        {
            case IsPrimitive: writer.Write(PrimitiveCode(type)); break;
            case IsNumberArray: writer.Write(PrimitiveCode(type.GetElementType()!)); break;
            case IsSystemClass: writer.Write(RecordNames.Of(type)); break;
            case IsProgramClass: writer.Write(RecordNames.Of(type)); writer.Write(LibraryNumber); break;
        }
    }

    private void Primitive(object value)
    {
        switch (value)
        {
            case bool x: writer.Write(x); break;
            case byte x: writer.Write(x); break;
            case sbyte x: writer.Write(x); break;
            case char x: writer.Write(x); break;
            case short x: writer.Write(x); break;
            case ushort x: writer.Write(x); break;
            case int x: writer.Write(x); break;
            case uint x: writer.Write(x); break;
            case long x: writer.Write(x); break;
            case ulong x: writer.Write(x); break;
            case float x: writer.Write(x); break;
            case double x: writer.Write(x); break;
            case TimeSpan x: writer.Write(x.Ticks); break;
            // Ticks fill the lower 62 bits and the kind the upper two: Utc, which is 1, sets bit
            // 62.
            case DateTime x: writer.Write(x.Ticks | (long)x.Kind << 62); break;
        }
    }

    private static byte PrimitiveCode(Type type)
    {
        // GetTypeCode answers with the underlying type for an enumeration, which would then be
        // written as a bare number without its class.
        if (type.IsEnum) return 0;
        return Type.GetTypeCode(type) switch
        {
            TypeCode.Boolean => 1,
            TypeCode.Byte => 2,
            TypeCode.Char => 3,
            TypeCode.Double => 6,
            TypeCode.Int16 => 7,
            TypeCode.Int32 => 8,
            TypeCode.Int64 => 9,
            TypeCode.SByte => 10,
            TypeCode.Single => 11,
            TypeCode.DateTime => 13,
            TypeCode.UInt16 => 14,
            TypeCode.UInt32 => 15,
            TypeCode.UInt64 => 16,
            _ => (byte)(type == typeof(TimeSpan) ? 12 : 0),
        };
    }

    private static bool IsComparer(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(GenericComparer<>);

    /// <summary>
    /// Builds the name of a List with the same key type and swaps the class name, so the key's part
    /// is formed as everywhere else.
    /// </summary>
    private static string NameOf(Type type) => IsComparer(type)
        ? RecordNames.Of(typeof(List<>).MakeGenericType(type.GetGenericArguments())).Replace("Generic.List`1", "Generic.GenericEqualityComparer`1")
        : RecordNames.Of(type);

    /// <summary>Stands for the platform's own comparer, which each table names.</summary>
    private sealed class GenericComparer<T>;
}
