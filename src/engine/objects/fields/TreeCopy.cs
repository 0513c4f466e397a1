/*
 * Clones a scene object and its subtree in two passes. Node first builds the objects and bare
 * components and notes which copy stands for which original; only then does Make fill in the
 * component fields, so a reference can point to a component that comes later in the tree. Link
 * decides what a reference becomes, by way of the same map.
 */
namespace Haulvane.Engine;

/// <summary>One cloning under way: which copy stands for which original.</summary>
internal sealed class TreeCopy
{
    /// <summary>
    /// A stack, since a clone begun on this thread while another is under way needs maps of its
    /// own.
    /// </summary>
    [ThreadStatic] private static Stack<TreeCopy>? spare;
    private readonly Dictionary<object, object> copies = new(ReferenceEqualityComparer.Instance);
    private readonly List<(Component From, Component To)> components = [];

    /// <summary>A whole tree, on its own and asleep; also what became of one of its components.</summary>
    public static SceneObject Make(SceneObject template, Component? wanted, out Component? found)
    {
        var copy = (spare ??= new()).TryPop(out var used) ? used : new TreeCopy();
        try
        {
            var root = copy.Node(template, template.Name + "(Clone)");
            foreach (var (from, to) in copy.components) TypePlan.Of(from.GetType()).Copy(from, to, copy);
            found = wanted == null ? null : copy.copies.GetValueOrDefault(wanted) as Component;
            return root;
        }
        finally
        {
            copy.copies.Clear();
            copy.components.Clear();
            spare.Push(copy);
        }
    }

    public object? Link(object? value)
    {
        switch (value)
        {
            case null or string or Asset: return value;
            // Transforms are not in the map themselves; they are found through their object, and
            // one outside the tree stays as it is.
            case Transform t: return copies.TryGetValue(t.Object, out var o) ? ((SceneObject)o).Transform : t;
        }
        if (copies.TryGetValue(value, out var copied)) return copied;
        // Entities without a copy stay shared with the original, plain data goes on to be copied,
        // and anything else becomes null.
        if (value is Entity || TypePlan.Of(value.GetType()) is not { IsData: true } plan) return value is Entity ? value : null;
        var data = plan.New();
        // Entered before its fields are copied, so an object that refers back to itself gets its
        // own copy instead of endless recursion, and one referred to twice is copied once.
        copies.Add(value, data);
        plan.Copy(value, data, this);
        return data;
    }

    private SceneObject Node(SceneObject from, string name)
    {
        var to = SceneObject.Alone(name);
        copies.Add(from, to);
        to.Tag = from.Tag;
        to.Layer = from.Layer;
        to.PresetActive(from.ActiveSelf);
        to.Transform.Preset(from.Transform.LocalPosition, from.Transform.LocalRotation, from.Transform.LocalScale);
        foreach (var c in from.ComponentList)
        {
            if (c.Doomed) continue;
            var twin = (Component)TypePlan.Of(c.GetType()).New();
            twin.Enabled = c.Enabled;
            to.Preset(twin);
            copies.Add(c, twin);
            components.Add((c, twin));
        }
        foreach (var child in from.Transform.ChildList)
            if (!child.Object.Doomed) Node(child.Object, child.Object.Name).Transform.Attach(to.Transform);
        return to;
    }
}
