/*
 * Finish registers the roots, numbers their trees, writes the index, and then describes one object
 * after another while links add new ones to the list. Kinds, shapes and field contents go to three
 * sinks that are joined only at the end. Numbers for objects, texts and shapes are given at first
 * mention, and their order is the order in the file. The field forms write through Number, Text,
 * Block and Link. The state is never cleared, so an instance serves one Finish.
 */
using System.Runtime.InteropServices;

namespace Haulvane.Engine;

/// <summary>
/// Writes objects with all that they point at. Each object gets a number at its first mention; its fields follow in the order of the
/// numbers, less those that a new object has anyway. The same objects give the same bytes.
/// </summary>
internal sealed class TreeWriter
{
    /// <summary>
    /// Kinds in the object table, which TreeReader tells apart by the same constants. Shape 0 is
    /// written as 2, shape 1 as 3.
    /// </summary>
    public const byte Node = 0, Elsewhere = 1, FirstShape = 2;

    /// <summary>
    /// Kept apart because shapes and texts turn up while bodies are written, yet have to precede
    /// them in the file.
    /// </summary>
    private readonly ByteSink table = new(), shapeTable = new(), body = new();
    /// <summary>
    /// By identity: two equal objects stay two. The number is the index in the objects list.
    /// </summary>
    private readonly Dictionary<object, int> numbers = new(ReferenceEqualityComparer.Instance);
    private readonly List<object> objects = [];
    private readonly Dictionary<string, int> texts = [];
    private readonly Dictionary<Type, int> shapes = [];
    private readonly HashSet<string> elsewhere = [];
    /// <summary>
    /// What is to be written here in full, even if it has a shared path.
    /// </summary>
    private readonly HashSet<object> roots = new(ReferenceEqualityComparer.Instance);
    /// <summary>
    /// Where the writer is at present, for messages.
    /// </summary>
    private string place = "";

    /// <summary>Paths of assets that lie in other packages.</summary>
    public IReadOnlyCollection<string> Elsewheres => elsewhere;

    /// <returns>What is in it, by name; and the objects.</returns>
    public (byte[] Index, byte[] Objects) Finish(string name, IReadOnlyList<PackageEntry> entries)
    {
        // Has to finish before the first NumberOf, which would otherwise take a root with a shared
        // path for something elsewhere.
        foreach (var root in entries.SelectMany(e => e.Roots))
        {
            roots.Add(root);
            if (root is SceneObject o) Enter(o);
        }
        var index = new ByteSink();
        index.Text(name);
        index.Number(entries.Count);
        foreach (var entry in entries)
        {
            index.Text(entry.Name);
            index.Number(entry.IsScene ? 1 : 0);
            index.Number(entry.Roots.Length);
            foreach (var root in entry.Roots) index.Number(NumberOf(root));
        }
        // Describing an object can add others to the list, so the count is looked up at each turn;
        // a foreach would throw.
        for (var i = 0; i < objects.Count; i++) Describe(objects[i]);

        var file = new ByteSink();
        // TreeReader reads in just this order. The texts are complete only after the loop above,
        // and their keys must come in the order of their numbers, so nothing may be removed from
        // that dictionary.
        file.Number(texts.Count);
        foreach (var text in texts.Keys) file.Text(text);
        file.Number(shapes.Count);
        file.Add(shapeTable);
        file.Number(objects.Count);
        file.Add(table);
        file.Add(body);
        return (index.ToArray(), file.ToArray());
    }

    /// <summary>All fields of an untouched object, less what they point at.</summary>
    public static byte[] FirstValues(TypePlan plan)
    {
        // The body holds only the numbers of texts, so the texts are appended; otherwise a changed
        // first text could leave the same bytes.
        var writer = new TreeWriter();
        foreach (var f in plan.Fields) f.Form.WriteBoxed(f.Get(plan.Fresh), writer);
        foreach (var text in writer.texts.Keys) writer.body.Text(text);
        return writer.body.ToArray();
    }

    public void Number(int x) => body.Number(x);

    /// <summary>
    /// 0 is null, so text 4 is written as 5.
    /// </summary>
    public void Text(string? text) => body.Number(text == null ? 0 : TextNumber(text) + 1);

    public void Block<T>(ReadOnlySpan<T> values)
    {
        if (values.Length == 0) return;
        // Only called for what is nothing but bits; the compiler cannot know.
        body.Bytes(MemoryMarshal.CreateReadOnlySpan(
            ref System.Runtime.CompilerServices.Unsafe.As<T, byte>(ref MemoryMarshal.GetReference(values)),
            values.Length * System.Runtime.CompilerServices.Unsafe.SizeOf<T>()));
    }

    public void Link(object? value)
    {
        // A transform has no number of its own; the link goes to its object.
        if (value is Transform t) value = t.Object;
        body.Number(value == null ? 0 : NumberOf(value) + 1);
    }

    private int NumberOf(object value)
    {
        if (numbers.TryGetValue(value, out var number)) return number;
        if (PathElsewhere(value) == null && value is Entity entity)
        {
            // A link to any part of a template brings in the whole tree, hence the climb to its
            // root. A tree in another scene is refused, unless the part already has a number.
            var root = (entity is Component c ? c.Object : (SceneObject)entity).Transform;
            while (root.Parent != null) root = root.Parent;
            if (root.Object.Scene != Scenes.Templates) throw new InvalidDataException($"{place} points at \"{entity.Name}\", which is not part of what is saved.");
            Enter(root.Object);
            return numbers[value];
        }
        if (value is not (Entity or Asset) && !ContentTypes.Carries(value))
            throw new InvalidDataException($"{place} holds a {value.GetType().Name}, which is no data.");
        return Add(value);
    }

    /// <summary>Numbers a whole tree: each object, its components, then its children.</summary>
    private void Enter(SceneObject o)
    {
        // A tree can be met more than once, as a root and through links.
        if (numbers.ContainsKey(o)) return;
        Add(o);
        // Components must directly follow their object, since the body gives only their count.
        // Doomed ones are left out here and in that count alike.
        foreach (var c in o.ComponentList) if (!c.Doomed) Add(c);
        foreach (var child in o.Transform.ChildList) if (!child.Object.Doomed) Enter(child.Object);
    }

    private int Add(object value)
    {
        // The number is taken before the list grows, so it equals the index.
        numbers.Add(value, objects.Count);
        objects.Add(value);
        return objects.Count - 1;
    }

    private void Describe(object value)
    {
        // Three numbers in the table and no body: kind, class name and path. The fields stay in
        // the other package.
        if (PathElsewhere(value) is { } path)
        {
            table.Number(Elsewhere);
            table.Number(TextNumber(ContentTypes.NameOf(value.GetType())));
            table.Number(TextNumber(path));
            elsewhere.Add(path);
            return;
        }
        if (value is SceneObject o) { table.Number(Node); Describe(o); return; }
        place = value is Component c ? $"{c.GetType().Name} of \"{PathOf(c.Object)}\"" : value.GetType().Name;
        table.Number(ShapeOf(value.GetType()) + FirstShape);
        // The body is written first and its length put in front afterwards, so that a program
        // without the class can jump over it.
        var start = body.Length;
        if (value is Component part) body.Number(part.Enabled ? 1 : 0);
        if (value is Texture picture) picture.KeepAsPng();
        Fields(value);
        body.PutLengthBefore(start);
    }

    private void Describe(SceneObject o)
    {
        var t = o.Transform;
        // The distance back to the parent: object 9 under object 4 gives 5. A parent that is not
        // saved gives 0, and the object becomes a root when read.
        var parent = t.Parent != null && numbers.TryGetValue(t.Parent.Object, out var p) ? numbers[o] - p : 0;
        var (position, rotation, scale) = (t.LocalPosition, t.LocalRotation, t.LocalScale);
        // Only what differs from the defaults gets a flag and bytes; ReadNode fills in the same
        // defaults. An active object on a layer other than 0, with a scale of its own, has 1 + 4 +
        // 32 = 37.
        var flags = (o.ActiveSelf ? NodeFlags.Active : 0) | (o.Tag != "" ? NodeFlags.Tag : 0) | (o.Layer != 0 ? NodeFlags.Layer : 0) |
            (position != default ? NodeFlags.Position : 0) | (!rotation.IsIdentity ? NodeFlags.Rotation : 0) | (scale != System.Numerics.Vector3.One ? NodeFlags.Scale : 0);
        body.Number((int)flags);
        body.Number(parent);
        Text(o.Name);
        // Order and conditions from here on have to match ReadNode, as no length guards the body
        // of a node.
        if (o.Tag != "") Text(o.Tag);
        if (o.Layer != 0) Number(o.Layer);
        if (flags.HasFlag(NodeFlags.Position)) Block<System.Numerics.Vector3>([position]);
        if (flags.HasFlag(NodeFlags.Rotation)) Block<System.Numerics.Quaternion>([rotation]);
        if (flags.HasFlag(NodeFlags.Scale)) Block<System.Numerics.Vector3>([scale]);
        body.Number(o.ComponentList.Count(c => !c.Doomed));
    }

    private void Fields(object value)
    {
        var plan = TypePlan.Of(value.GetType());
        var whole = place;
        for (var i = 0; i < plan.Fields.Length; i++)
        {
            var field = plan.Fields[i];
            var content = field.Get(value);
            // An untouched value is skipped, because the reader starts from a new object that has
            // it already.
            if (field.Form.IsSame(content, field.Get(plan.Fresh))) continue;
            place = $"{whole}, field {field.Name},";
            // Decided before the field number is written, so a field left out leaves no trace in
            // the bytes.
            if (!field.Form.Carries(content))
            {
                PlatformLog.Warning($"{place} holds a {content!.GetType().Name}, which is no data and is left out. Mark the class [Serializable] or the field [NotScene].");
                continue;
            }
            body.Number(i + 1);
            var start = body.Length;
            field.Form.WriteBoxed(content, this);
            body.PutLengthBefore(start);
        }
        place = whole;
        // Ends the list; field numbers start at 1 for that reason.
        body.Number(0);
    }

    private int ShapeOf(Type type)
    {
        if (shapes.TryGetValue(type, out var number)) return number;
        // Registered as its description is appended, so numbers and shapeTable keep the same
        // order.
        shapes.Add(type, shapes.Count);
        var fields = TypePlan.Of(type).Fields;
        shapeTable.Text(ContentTypes.NameOf(type));
        shapeTable.Number(fields.Length);
        foreach (var f in fields) { shapeTable.Text(f.Name); shapeTable.Text(f.Form.Signature); }
        return shapes.Count - 1;
    }

    private int TextNumber(string text)
    {
        // The count before adding becomes the number: the first text gets 0.
        if (!texts.TryGetValue(text, out var number)) texts.Add(text, number = texts.Count);
        return number;
    }

    /// <summary>Null for what is saved here.</summary>
    private string? PathElsewhere(object value) => roots.Contains(value) ? null : SharedContent.PathOf(value);

    private static string PathOf(SceneObject o) => o.Transform.Parent == null ? o.Name : $"{PathOf(o.Transform.Parent.Object)}/{o.Name}";
}

/// <summary>
/// Stored as a number in the content, so a changed value would alter the meaning of packages
/// already written.
/// </summary>
[Flags]
internal enum NodeFlags { Active = 1, Tag = 2, Layer = 4, Position = 8, Rotation = 16, Scale = 32 }
