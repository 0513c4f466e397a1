namespace Haulvane.Engine;

/// <summary>A named thing in a scene: a place in the tree, a pose, and components that make it do something.</summary>
public sealed class SceneObject : Entity
{
    private readonly List<Component> components = [];
    private bool activeSelf = true;

    public SceneObject(string name = "", Transform? parent = null, Scene? scene = null)
    {
        Name = name;
        Transform = new Transform(this);
        Scene = scene ?? parent?.Object.Scene ?? Scenes.Active;
        if (parent != null) Transform.Attach(parent);
        else Scene.AddRoot(this);
        Active = parent?.Object.Active ?? Scene.IsAlive;
    }

    public override string Name { get; set; }

    /// <summary>One tag, "" by default.</summary>
    public string Tag { get; set; } = "";

    /// <summary>0 to 31; see <see cref="Layers"/>.</summary>
    public int Layer { get; set; }

    public Transform Transform { get; }

    /// <summary>Null-like scenes exist too: <see cref="Scenes.Kept"/> and <see cref="Scenes.Templates"/>.</summary>
    public Scene Scene { get; internal set; }

    public IReadOnlyList<Component> Components => components;

    public bool ActiveSelf => activeSelf;

    /// <summary>Active itself, all its parents too, and not part of a template.</summary>
    public bool Active { get; private set; }

    public void SetActive(bool active)
    {
        if (Doomed || activeSelf == active) return;
        activeSelf = active;
        Lifecycle.Refresh(this);
    }

    /// <summary>Adds a component; bindings, wake and enable run inside the call.</summary>
    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Component component)
    {
        if (Doomed) return component;
        component.AttachTo(this);
        components.Add(component);
        if (Scene.IsAlive) Scene.Inject(component);
        Lifecycle.Refresh(this);
        return component;
    }

    public T? Get<T>() where T : class
    {
        foreach (var c in components)
            if (c is T found && !c.Doomed) return found;
        return null;
    }

    public IEnumerable<T> All<T>() where T : class
    {
        foreach (var c in components.ToArray())
            if (c is T found && !c.Doomed) yield return found;
    }

    /// <summary>In it and its children, depth first.</summary>
    public T? GetInChildren<T>(bool inactiveToo = false) where T : class => AllInChildren<T>(inactiveToo).FirstOrDefault();

    public IEnumerable<T> AllInChildren<T>(bool inactiveToo = false) where T : class
    {
        foreach (var o in SelfAndDescendants())
        {
            if (o.Doomed || !(inactiveToo || o.Active)) continue;
            foreach (var found in o.All<T>()) yield return found;
        }
    }

    /// <summary>In it or the nearest parent that has one.</summary>
    public T? GetUpwards<T>() where T : class
    {
        for (var t = Transform; t != null; t = t.Parent)
            if (t.Object.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>The direct child of that name, active or not.</summary>
    public SceneObject? Child(string name)
    {
        foreach (var child in Transform.Children)
            if (child.Object.Name == name && !child.Object.Doomed) return child.Object;
        return null;
    }

    public IEnumerable<SceneObject> SelfAndDescendants()
    {
        yield return this;
        foreach (var child in Transform.Children.ToArray())
            foreach (var o in child.Object.SelfAndDescendants()) yield return o;
    }

    public override string ToString() => Name;

    internal bool SetActiveState(bool active)
    {
        if (Active == active) return false;
        Active = active;
        return true;
    }

    internal void Drop(Component component) => components.Remove(component);

    internal void PresetActive(bool active) => activeSelf = active;
}
