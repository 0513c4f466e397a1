/*
 * Turns a run of AMF3 bytes into .NET values, starting at Read, which picks a method by the marker
 * byte and is called again for array elements and object members. Texts, traits and the values
 * that can be referred to enter their tables on first appearance, and a later reference is an
 * index into one of these. An entry added, dropped or moved would therefore shift the meaning of
 * the references after it. Objects are begun by a class descriptor before their members are read
 * and finished by it afterwards.
 */
using System.Buffers.Binary;
using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Haulvane.Game.Net;

/// <summary>
/// Reads one value in Action Message Format 3. The bytes come from the web: nothing is made before the
/// bytes that it announces are there, and nesting ends at a fixed depth.
/// </summary>
internal ref struct AmfReader
{
    /// <summary>
    /// The depth limit holds for nested values and for XML elements alike. The XML limit is
    /// 1,048,576 bytes of encoded text.
    /// </summary>
    private const int MaxDepth = 64, LongestXml = 1 << 20;

    private readonly ReadOnlySpan<byte> _bytes;
    private readonly AmfRegistry? _registry;
    private readonly IDictionary<string, byte[]>? _binaries;
    private readonly List<string> _stringTable = [];
    /// <summary>
    /// Arrays, objects, dates, documents and byte arrays share this one numbering, so a date also
    /// moves the places of the objects after it.
    /// </summary>
    private readonly List<object?> _objectTable = [];
    private readonly List<AmfTraits> _traitsTable = [];

    /// <summary>What was read as bytes, by its place among the texts.</summary>
    private readonly Dictionary<int, byte[]> _byteTable = [];
    private int _depth;

    /// <param name="registry">Without one, every object is read as its named values, whatever its class.</param>
    /// <param name="binaries">Is given the bytes that stand for themselves in texts with a mark before them.</param>
    public AmfReader(ReadOnlySpan<byte> bytes, AmfRegistry? registry = null, IDictionary<string, byte[]>? binaries = null)
    {
        _bytes = bytes;
        _registry = registry;
        _binaries = binaries;
    }

    /// <summary>
    /// A copy of this struct would share the tables but not the position, so a reader has to be
    /// passed on by reference.
    /// </summary>
    public int Position { get; private set; }

    private static ReadOnlySpan<byte> BinaryMark => "<binary/>"u8;

    private readonly int Left => _bytes.Length - Position;

    /// <param name="byteKey">Texts that objects hold under this name are read as bytes.</param>
    /// <exception cref="AmfException">The bytes are no value.</exception>
    public object? Read(string? byteKey = null)
    {
        if (_depth == MaxDepth) throw new AmfException("The values are nested too deeply.");

        _depth++;
        // A byte that the enum doesn't name still casts, and then falls to the last arm, as
        // Undefined and XmlDoc do.
        var marker = (AmfMarker)Take(1)[0];
        object? value = marker switch
        {
            AmfMarker.Null => null,
            AmfMarker.False => false,
            AmfMarker.True => true,
            AmfMarker.Integer => ReadPackedInteger(),
            AmfMarker.Double => ReadNetworkDouble(),
            AmfMarker.String => ReadString(),
            AmfMarker.Date => ReadDate(),
            AmfMarker.Array => ReadArray(byteKey),
            AmfMarker.Object => ReadObject(byteKey),
            AmfMarker.Xml => ReadXml(),
            AmfMarker.ByteArray => ReadByteArray(),
            _ => throw new AmfException($"Values of the kind {marker} are not read."),
        };
        _depth--;
        return value;
    }

    private object ReadDate()
    {
        if (IsReference(out var entry)) return Referred<DateTime>(entry);

        // A half rounds away from zero, so 0.5 gives 1. NaN, infinities and results beyond the
        // range of DateTime throw in the step below and come out as AmfException.
        var milliseconds = Math.Round(ReadNetworkDouble(), MidpointRounding.AwayFromZero);
        try
        {
            return Enter(DateTime.UnixEpoch.AddTicks(checked((long)milliseconds * TimeSpan.TicksPerMillisecond)));
        }
        catch (Exception e) when (e is OverflowException or ArgumentOutOfRangeException)
        {
            throw new AmfException("A date is out of range.", e);
        }
    }

    private AmfArray ReadArray(string? byteKey)
    {
        if (IsReference(out var count)) return Referred<AmfArray>(count);

        Expect(count);
        // Entered while still empty: the array takes its place before its parts take theirs, and a
        // part may refer back to it.
        var array = Enter(new AmfArray());
        // The byte key isn't handed on to these named members, but it does reach the dense
        // elements.
        ReadMembers(array.AssociativeElements);
        for (var i = 0; i < count; i++) array.DenseElements.Add(Read(byteKey));

        return array;
    }

    private object? ReadObject(string? byteKey)
    {
        if (IsReference(out var header)) return At(_objectTable, header);

        var traits = ReadObjectTraits(header);
        // GetByAlias throws for an unknown name, so the anonymous descriptor steps in just where
        // there is no registry.
        var descriptor = _registry?.GetByAlias(traits.ClassName) ?? AmfAnonymousClassDescriptor.Instance;
        var result = Enter(descriptor.BeginDeserialization(traits));
        var sealedMembers = new OrderedDictionary<string, object?>();
        // The values follow in the order of the names in the traits, with no names between them. A
        // repeated name keeps its last value.
        foreach (var name in traits.MemberNames) sealedMembers[name] = Read();

        var dynamicMembers = traits.Kind == AmfTraitsKind.Dynamic ? ReadMembers([], byteKey) : null;
        descriptor.EndDeserialization(result, new AmfContent(traits, sealedMembers, dynamicMembers));
        return result;
    }

    private AmfTraits ReadObjectTraits(int header)
    {
        // IsReference has already dropped the lowest bit. Of 0x0B, binary 1011, it leaves 101: new
        // traits, dynamic, with 0 fixed names. Of 0x05 it leaves 10: a reference to traits entry
        // 1.
        if ((header & 0b001) == 0) return At(_traitsTable, header >> 1);
        if ((header & 0b010) != 0) throw new AmfException("Objects that write themselves are not read.");

        var count = header >> 3;
        var className = ReadString();
        Expect(count);
        var names = new string[count];
        for (var i = 0; i < count; i++) names[i] = ReadString();

        var traits = new AmfTraits(className, (header & 0b100) != 0 ? AmfTraitsKind.Dynamic : AmfTraitsKind.Static, names);
        _traitsTable.Add(traits);
        return traits;
    }

    /// <summary>
    /// An empty name ends the list. A repeated name takes the later value.
    /// </summary>
    private OrderedDictionary<string, object?> ReadMembers(OrderedDictionary<string, object?> members, string? byteKey = null)
    {
        while (ReadString() is { Length: > 0 } name) members[name] = name == byteKey ? ReadStringToByte() : Read(byteKey);

        return members;
    }

    private object? ReadStringToByte()
    {
        // Looks at the marker without consuming it, so that Read can still handle a value that is
        // no text, or report the end of the bytes.
        if (Left == 0 || _bytes[Position] != (byte)AmfMarker.String) return Read();

        Position++;
        if (IsReference(out var length))
            return _byteTable.GetValueOrDefault(length) ?? Encoding.UTF8.GetBytes(length < _stringTable.Count ? _stringTable[length] : "");

        var bytes = Take(length).ToArray();
        if (length > 0)
        {
            // The count before the text is added is the place it is about to get, so this line
            // must come first. Later references that want a text find the Base64 form there, and
            // those that want bytes find the bytes here.
            _byteTable.Add(_stringTable.Count, bytes);
            _stringTable.Add(Convert.ToBase64String(bytes));
        }

        return bytes;
    }

    private XDocument ReadXml()
    {
        if (IsReference(out var length)) return Referred<XDocument>(length);

        try
        {
            if (length > LongestXml) throw new AmfException("A document is too long.");
            // Document types, and with them outside entities, are refused by default.
            var text = Encoding.UTF8.GetString(Take(length));
            // A first pass measures the depth without building anything; the tree is then loaded
            // through a second reader, since this one is used up.
            using (var levels = XmlReader.Create(new StringReader(text)))
                while (levels.Read())
                    if (levels.Depth > MaxDepth) throw new AmfException("A document is nested too deeply.");
            using var reader = XmlReader.Create(new StringReader(text));
            return Enter(XDocument.Load(reader));
        }
        catch (XmlException e)
        {
            throw new AmfException("A document is malformed.", e);
        }
    }

    private byte[] ReadByteArray() => IsReference(out var length) ? Referred<byte[]>(length) : Enter(Take(length).ToArray());

    private string ReadString()
    {
        if (IsReference(out var length)) return length < _stringTable.Count ? _stringTable[length] : "";

        var bytes = Take(length);
        var text = Encoding.UTF8.GetString(bytes);
        if (text.Length > 0) _stringTable.Add(text);
        // The key is the whole decoded text with its mark, while the value is the raw bytes behind
        // the mark, which decoding might have altered.
        if (_binaries != null && bytes.StartsWith(BinaryMark)) _binaries[text] = bytes[BinaryMark.Length..].ToArray();

        return text;
    }

    private bool IsReference(out int value)
    {
        var packed = ReadPackedInteger();
        // A packed 7 gives 3 with the low bit set, so three bytes or parts follow; a packed 6
        // gives 3 as a table entry.
        value = packed >> 1;
        return (packed & 1) == 0;
    }

    /// <summary>Seven bits a byte, but a fourth byte gives all its eight. Never negative.</summary>
    private int ReadPackedInteger()
    {
        var value = 0;
        for (var i = 0; i < 3; i++)
        {
            var next = Take(1)[0];
            // A set high bit means that another byte follows: 0x82 0x01 gives 2 << 7 | 1, which is
            // 257.
            value = value << 7 | next & 0x7F;
            if (next < 0x80) return value;
        }

        return value << 8 | Take(1)[0];
    }

    private double ReadNetworkDouble() => BinaryPrimitives.ReadDoubleBigEndian(Take(sizeof(double)));

    /// <summary>
    /// Gives a view into the input, not a copy; callers that keep the bytes copy them. The count
    /// can't be negative, as it is a constant or comes from a packed integer.
    /// </summary>
    private ReadOnlySpan<byte> Take(int count)
    {
        Expect(count);
        var taken = _bytes.Slice(Position, count);
        Position += count;
        return taken;
    }

    /// <summary>Whatever is announced takes a byte at least.</summary>
    private readonly void Expect(int count)
    {
        if (count > Left) throw new AmfException("The bytes end too early.");
    }

    private readonly T Enter<T>(T value)
    {
        _objectTable.Add(value);
        return value;
    }

    private readonly T Referred<T>(int entry) =>
        At(_objectTable, entry) is T value ? value : throw new AmfException("A reference leads to a value of another kind.");

    private static T At<T>(List<T> table, int entry) =>
        entry < table.Count ? table[entry] : throw new AmfException("A reference leads nowhere.");
}
