/*
 * The constructor does all the work, in the order in which TreeWriter lays out its bytes: texts,
 * shapes, one table entry per object, then the bodies. Objects exist before any body is read, so
 * links may point forward or in circles. Finished objects are fetched by number through the
 * indexer. Lengths in front of bodies and fields let it jump over what the program cannot use,
 * while numbers out of range throw InvalidDataException.
 */
using System.Numerics;

namespace Haulvane.Engine;

/// <summary>
/// Makes the objects of a package: all of them first, then their fields, so that every link finds its end. Classes and fields that this
/// program does not know are passed over. Runs on any thread.
/// </summary>
internal sealed class TreeReader : ByteSource
{
    private readonly string[] texts;
    private readonly Shape[] shapes;
    private readonly object?[] objects;
    private readonly int[] kinds;

    public TreeReader(byte[] bytes) : base(bytes)
    {
        texts = ReadTexts(this);
        shapes = new Shape[Amount()];
        for (var i = 0; i < shapes.Length; i++) shapes[i] = ReadShape();
        objects = new object?[Amount()];
        kinds = new int[objects.Length];
        // Make may take further numbers from the table, so this loop must run in order and to its
        // end before the first body.
        for (var i = 0; i < objects.Length; i++) objects[i] = Make(kinds[i] = Number());
        for (var i = 0; i < objects.Length; i++)
        {
            // ReadNode also reads the bodies of the components, so i jumps to the last of them.
            // Objects from elsewhere have no body and are passed by.
            if (kinds[i] == TreeWriter.Node) i = ReadNode(i);
            else if (kinds[i] >= TreeWriter.FirstShape) ReadObject(i);
        }
    }

    public static string[] ClassesIn(byte[] bytes)
    {
        var source = new ByteSource(bytes);
        ReadTexts(source);
        var names = new string[source.Amount()];
        for (var i = 0; i < names.Length; i++)
        {
            names[i] = source.Words();
            // Two texts per field: its name and its signature.
            for (var left = source.Amount() * 2; left > 0; left--) source.Words();
        }
        return names;
    }

    /// <summary>
    /// Only the upper bound needs a check, as Number() never gives a negative.
    /// </summary>
    public object? this[int number] => number < objects.Length ? objects[number] : throw Damaged();

    /// <summary>-1 stands for null.</summary>
    public int Count(int size = 0) => Number() is var n && n == 0 ? -1 : (long)(n - 1) * Math.Max(1, size) <= Left ? n - 1 : throw Damaged();

    /// <summary>
    /// Numbers are stored one higher to leave 0 for null: 1 is the first text.
    /// </summary>
    public string? Text() => Number() is var n && n == 0 ? null : TextAt(n - 1);

    public object? Link() => Number() is var n && n == 0 ? null : this[n - 1];

    internal static string[] ReadTexts(ByteSource source)
    {
        var texts = new string[source.Amount()];
        for (var i = 0; i < texts.Length; i++) texts[i] = source.Words();
        return texts;
    }

    private string TextAt(int number) => number < texts.Length ? texts[number] : throw Damaged();

    private object? Make(int kind)
    {
        if (kind == TreeWriter.Node) return SceneObject.Alone("");
        if (kind == TreeWriter.Elsewhere) return SharedContent.Find(TextAt(Number()), TextAt(Number()));
        if (kind - TreeWriter.FirstShape >= shapes.Length) throw Damaged();
        // An unknown class gives null, but its place in the table remains, so later numbers still
        // fit.
        return shapes[kind - TreeWriter.FirstShape].Plan?.New();
    }

    private Shape ReadShape()
    {
        var name = Words();
        var plan = ContentTypes.Find(name) is { } type ? TypePlan.Of(type) : null;
        if (plan == null) PlatformLog.Warning($"Content names the class {name}, which this program does not have.");
        var fields = new FieldSlot?[Amount()];
        for (var i = 0; i < fields.Length; i++)
        {
            var (field, signature) = (Words(), Words());
            // Tries the same position first, then searches by name, so fields may change their
            // order in the class.
            fields[i] = i < plan?.Fields.Length && plan.Fields[i].Name == field ? plan.Fields[i] : plan?.Fields.FirstOrDefault(f => f.Name == field);
            // A field whose type has changed is dropped here and its stored bytes are skipped
            // later; the object keeps its own first value.
            if (fields[i]?.Form.Signature != signature) fields[i] = null;
        }
        return new Shape(plan, fields);
    }

    /// <summary>An object and its components, which follow it; answers the last one's number.</summary>
    private int ReadNode(int number)
    {
        var o = (SceneObject)objects[number]!;
        var flags = (NodeFlags)Number();
        // A distance back, not a number: 3 in object 7 means object 4 is the parent, 0 means none.
        // Parents therefore have to come before their children.
        var parent = Number();
        o.Name = Text() ?? "";
        if (flags.HasFlag(NodeFlags.Tag)) o.Tag = Text() ?? "";
        if (flags.HasFlag(NodeFlags.Layer)) o.Layer = Number();
        o.PresetActive(flags.HasFlag(NodeFlags.Active));
        o.Transform.Preset(
            flags.HasFlag(NodeFlags.Position) ? Value<Vector3>() : default,
            flags.HasFlag(NodeFlags.Rotation) ? Value<Quaternion>() : Quaternion.Identity,
            flags.HasFlag(NodeFlags.Scale) ? Value<Vector3>() : Vector3.One);
        if (parent != 0) o.Transform.Attach(((number >= parent ? objects[number - parent] : null) as SceneObject ?? throw Damaged()).Transform);
        // Components take the numbers right after their object: object 4 with two components ends
        // at 6.
        var last = number + Number();
        if (last >= objects.Length) throw Damaged();
        while (number < last)
        {
            // Runs for a component of unknown class too, because its bytes have to be passed.
            ReadObject(++number);
            if (objects[number] is Component c) o.Preset(c);
        }
        return last;
    }

    private void ReadObject(int number)
    {
        // Turns the length into an absolute end before anything else is read.
        var end = Number();
        end = end <= Left ? end + Position : throw Damaged();
        if (objects[number] is { } o && kinds[number] >= TreeWriter.FirstShape)
        {
            // TreeWriter puts this number in front of the fields of components only.
            if (o is Component c) c.Enabled = Number() != 0;
            ReadFields(o, shapes[kinds[number] - TreeWriter.FirstShape].Fields);
        }
        Position = end;
    }

    private void ReadFields(object o, FieldSlot?[] fields)
    {
        // Each entry is a field number plus one, a length and the content; 0 ends the list. The
        // number counts in the shape stored with the content, not in the present class.
        while (Number() is var n && n != 0)
        {
            if (n > fields.Length) throw Damaged();
            var length = Number();
            if (length > Left) throw Damaged();
            var end = Position + length;
            if (fields[n - 1] is { } field) field.Set(o, field.Form.ReadBoxed(field.Get(o), this));
            // Sets the position whether or not the field was read, so the next entry starts right.
            Position = end;
        }
    }

    private sealed record Shape(TypePlan? Plan, FieldSlot?[] Fields);
}
