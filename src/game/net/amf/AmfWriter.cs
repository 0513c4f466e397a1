/*
 * Encodes a value and whatever it holds into AMF3 bytes. Write makes a writer for one message, and
 * WriteValue puts down a marker and hands over to the method for that kind, which calls it again
 * for nested values. The tables number texts, traits and referable values in the order in which a
 * reader will meet them, so content must go out in the same order as it is entered. Containers are
 * entered before their parts, and a cycle thus ends in a reference.
 */
using System.Buffers;
using System.Buffers.Binary;
using System.Text;

namespace Haulvane.Game.Net;

/// <summary>
/// Writes one value in Action Message Format 3. Texts, and everything that is more than a plain value,
/// are written once and referred to afterwards by their place in the order of first appearance.
/// </summary>
internal sealed class AmfWriter(AmfRegistry? registry)
{
    /// <summary>
    /// Four bytes hold 7 + 7 + 7 + 8 = 29 bits.
    /// </summary>
    private const int LargestInteger = 0x1FFFFFFF;

    private readonly ArrayBufferWriter<byte> _output = new();
    private readonly Dictionary<string, int> _stringTable = [];
    /// <summary>
    /// Compared by identity: two byte arrays with equal content are both written in full, and no
    /// Equals of a registered class is called.
    /// </summary>
    private readonly Dictionary<object, int> _objectTable = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<DateTime, int> _dateTimeTable = [];
    /// <summary>
    /// AmfTraits compares by content, so objects of one class share an entry even if each brings a
    /// new record.
    /// </summary>
    private readonly Dictionary<AmfTraits, int> _traitsTable = [];

    /// <summary>
    /// Dates and objects share one numbering on the wire but need different comparisons, hence two
    /// tables and a common count. An array, a date in it and an object after that get 0, 1 and 2.
    /// </summary>
    private int NextEntry => _objectTable.Count + _dateTimeTable.Count;

    /// <exception cref="AmfException">The format, or this writer, has no form for a value.</exception>
    /// <param name="registry">Without one, every object is written as its named values.</param>
    public static byte[] Write(object? value, AmfRegistry? registry = null)
    {
        var writer = new AmfWriter(registry);
        writer.WriteValue(value);
        return writer._output.WrittenSpan.ToArray();
    }

    private void WriteValue(object? value)
    {
        switch (value)
        {
            case null:
                Write(AmfMarker.Null);
                break;
            case bool flag:
                Write(flag ? AmfMarker.True : AmfMarker.False);
                break;
            // WritePackedInteger throws for an int below 0 or above 0x1FFFFFFF; such a number can
            // travel as a double.
            case int number:
                Write(AmfMarker.Integer);
                WritePackedInteger(number);
                break;
            case double number:
                Write(AmfMarker.Double);
                WriteNetworkDouble(number);
                break;
            case string text:
                Write(AmfMarker.String);
                WriteBareString(text);
                break;
            case DateTime date:
                Write(AmfMarker.Date);
                WriteDate(date);
                break;
            case AmfArray array:
                Write(AmfMarker.Array);
                WriteArray(array);
                break;
            case byte[] bytes:
                Write(AmfMarker.ByteArray);
                WriteByteArray(bytes);
                break;
            // Types without a case above, such as long or float, land here too, and the look-up of
            // a descriptor throws unless they are registered.
            default:
                Write(AmfMarker.Object);
                WriteObject(value);
                break;
        }
    }

    private void WriteDate(DateTime date)
    {
        if (TryWriteReference(_dateTimeTable, date)) return;

        // A date has no length, so this is just the flag, a single byte 0x01.
        WriteFlaggedInteger(0);
        WriteNetworkDouble((date.Ticks - DateTime.UnixEpoch.Ticks) / (double)TimeSpan.TicksPerMillisecond);
    }

    private void WriteArray(AmfArray array)
    {
        if (TryWriteReference(_objectTable, array)) return;

        WriteFlaggedInteger(array.DenseElements.Count);
        // Named members and their closing empty text come before the dense elements, as ReadArray
        // in AmfReader expects.
        WriteMembers(array.AssociativeElements);
        foreach (var element in array.DenseElements) WriteValue(element);
    }

    private void WriteObject(object value)
    {
        if (TryWriteReference(_objectTable, value)) return;

        var content = Descriptor(value).SerializeObject(value);
        WriteObjectTraits(content.Traits);
        // The values go out without names, so their order must match the member names in the
        // traits.
        foreach (var member in content.SealedMembers.Values) WriteValue(member);
        // A reader learns from the kind in the traits whether named members follow, so they must
        // be present for dynamic traits and null for others.
        if (content.DynamicMembers != null) WriteMembers(content.DynamicMembers);
    }

    private IAmfClassDescriptor Descriptor(object value) =>
        registry?.GetByType(value.GetType())
        ?? (value is AmfObject
            ? AmfAnonymousClassDescriptor.Instance
            : throw new AmfException($"There is no form for a value of the type {value.GetType().Name}."));

    private void WriteObjectTraits(AmfTraits traits)
    {
        if (_traitsTable.TryGetValue(traits, out var entry))
        {
            // Entry 2 becomes 9, binary 1001: the lowest bit says that this is no object
            // reference, and the clear bit above it that the traits are known.
            WritePackedInteger(entry << 2 | 0b01);
            return;
        }

        _traitsTable.Add(traits, _traitsTable.Count);
        // From the lowest bit up: no reference, new traits, a clear bit, whether they are dynamic,
        // then the count. Two names in dynamic traits give 2 << 4 | 11 = 43.
        WritePackedInteger(traits.MemberNames.Length << 4 | (traits.Kind == AmfTraitsKind.Dynamic ? 0b1011 : 0b0011));
        WriteBareString(traits.ClassName);
        foreach (var name in traits.MemberNames) WriteBareString(name);
    }

    private void WriteByteArray(byte[] bytes)
    {
        if (!TryWriteReference(_objectTable, bytes))
        {
            // The flag takes one of the 29 bits, so lengths up to 0x0FFFFFFF fit;
            // WritePackedInteger throws for more.
            WriteFlaggedInteger(bytes.Length);
            _output.Write(bytes);
        }
    }

    private void WriteMembers(OrderedDictionary<string, object?> members)
    {
        foreach (var (name, value) in members)
        {
            WriteBareString(name);
            WriteValue(value);
        }

        // The empty text closes the list, so no member may have it as its name.
        WriteBareString("");
    }

    private void WriteBareString(string text)
    {
        if (_stringTable.TryGetValue(text, out var entry))
        {
            WritePackedInteger(entry << 1);
            return;
        }

        // The empty text takes no place in the table, just as in AmfReader, and goes out as 0x01
        // each time.
        if (text.Length > 0) _stringTable.Add(text, _stringTable.Count);

        // The length counts encoded bytes, not characters: a lone é takes two and is announced as
        // 5.
        WriteFlaggedInteger(Encoding.UTF8.GetByteCount(text));
        Encoding.UTF8.GetBytes(text, _output);
    }

    private bool TryWriteReference<T>(Dictionary<T, int> table, T value) where T : notnull
    {
        if (table.TryGetValue(value, out var entry))
        {
            WritePackedInteger(entry << 1);
            return true;
        }

        // A miss enters the value at once, so after false the caller has to write the content. The
        // place is worked out before the entry is added.
        table.Add(value, NextEntry);
        return false;
    }

    /// <summary>A number that announces content; without the low bit it would be a reference.</summary>
    private void WriteFlaggedInteger(int value) => WritePackedInteger(checked((value << 1) | 1));

    private void WritePackedInteger(int value)
    {
        switch (value)
        {
            case < 0:
                throw new AmfException("An attempt was made to serialize a negative integer.");
            case > LargestInteger:
                throw new AmfException("An integer too large to serialize was serialized.");
            case <= 0x7F:
                _output.Write([(byte)value]);
                break;
            case <= 0x3FFF:
                // Bytes before the last carry a set high bit: 300 becomes 0x82 0x2C, that is 2 <<
                // 7 | 44.
                _output.Write([(byte)(value >> 7 | 0x80), (byte)(value & 0x7F)]);
                break;
            case <= 0x1FFFFF:
                _output.Write([(byte)(value >> 14 | 0x80), (byte)(value >> 7 | 0x80), (byte)(value & 0x7F)]);
                break;
            default:
                // The last byte gives all eight bits, hence shifts by 8, 15 and 22. The cast drops
                // higher bits, so 0x200000 becomes 80 C0 80 00.
                _output.Write([(byte)(value >> 22 | 0x80), (byte)(value >> 15 | 0x80), (byte)(value >> 8 | 0x80), (byte)value]);
                break;
        }
    }

    private void WriteNetworkDouble(double value)
    {
        BinaryPrimitives.WriteDoubleBigEndian(_output.GetSpan(sizeof(double)), value);
        _output.Advance(sizeof(double));
    }

    private void Write(AmfMarker marker) => _output.Write([(byte)marker]);
}
