namespace Haulvane.Engine;

/// <summary>A named thing in a scene: a place in the tree, a pose, and components that make it do something.</summary>
public sealed class SceneObject : Entity
{
    private string name;
    private string tag = "";
    private int layer;

    public SceneObject(string name = "", Transform? parent = null, Scene? scene = null)
    {
        this.name = name;
        Transform = new Transform(this);
        Scene = parent?.Object.Scene ?? scene ?? Workbench.Place ?? Scenes.Active;
        // Nothing can be hung on what is gone.
        if (parent is { Object.Gone: true }) { Doomed = Gone = true; return; }
        if (parent != null) Transform.Attach(parent);
        else Scene.AddRoot(this);
        Active = IsPlaceAlive;
    }

    /// <summary>On its own, for trees that are put together before anything in them wakes.</summary>
    private SceneObject(string name)
    {
        this.name = name;
        Transform = new Transform(this);
        Scene = Scenes.Templates;
    }

    public override string Name { get => name; set { if (!Doomed) name = value; } }

    /// <summary>One tag, "" by default.</summary>
    public string Tag { get => tag; set { if (!Doomed) tag = value; } }

    /// <summary>0 to 31; see <see cref="Layers"/>.</summary>
    public int Layer { get => layer; set { if (!Doomed) layer = value; } }

    public Transform Transform { get; }

    /// <summary>Never null: kept objects and templates lie in <see cref="Scenes.Kept"/> and <see cref="Scenes.Templates"/>.</summary>
    public Scene Scene { get; internal set; }

    public IReadOnlyList<Component> Components => ComponentList;

    public bool ActiveSelf { get; private set; } = true;

    /// <summary>Active itself, all its parents too, and not part of a template.</summary>
    public bool Active { get; internal set; }

    internal List<Component> ComponentList { get; } = [];

    /// <summary>Changes whenever a component comes, goes, or is switched.</summary>
    internal int PartsVersion { get; set; }

    /// <summary>What the interface knows of it, if it has a rectangle.</summary>
    internal UiNode? Node { get; set; }

    internal bool IsPlaceAlive => Transform.Parent?.Object.Active ?? Scene.IsAlive;

    public void SetActive(bool active)
    {
        if (Doomed || ActiveSelf == active) return;
        ActiveSelf = active;
        Lifecycle.Refresh(this);
    }

    /// <summary>Adds a component; bindings, wake and enable run inside the call.</summary>
    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Component component)
    {
        component.AttachTo(this);
        if (Doomed) { component.Doomed = component.Gone = true; return component; }
        ComponentList.Add(component);
        PartsVersion++;
        if (Scene.IsAlive) Scene.Inject(component);
        Lifecycle.Refresh(component);
        return component;
    }

    public T? Get<T>() where T : class
    {
        foreach (var c in ComponentList)
            if (c is T found && IsSeen(c)) return found;
        return null;
    }

    /// <summary>In it and its children, depth first.</summary>
    public T? GetInChildren<T>(bool inactiveToo = false) where T : class =>
        inactiveToo || IsShown ? Search<T>(inactiveToo) : null;

    public IEnumerable<T> AllInChildren<T>(bool inactiveToo = false) where T : class
    {
        var all = new List<T>();
        Collect(all, inactiveToo);
        return all;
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
        foreach (var child in Transform.ChildList)
            if (child.Object.Name == name && (!child.Object.Doomed || Doomed)) return child.Object;
        return null;
    }

    public IEnumerable<SceneObject> SelfAndDescendants()
    {
        var all = new List<SceneObject>();
        AddWithDescendants(all);
        return all;
    }

    public override string ToString() => Name;

    internal static SceneObject Alone(string name) => new(name);

    internal void Collect<T>(List<T> all, bool inactiveToo) where T : class
    {
        if (inactiveToo || IsShown) CollectTree(all, inactiveToo);
    }

    internal void Prepare()
    {
        foreach (var c in ComponentList) c.OnPrepare();
        foreach (var child in Transform.ChildList) child.Object.Prepare();
    }

    internal void Drop(Component component) => ComponentList.Remove(component);

    internal void PresetActive(bool active) => ActiveSelf = active;

    internal void Preset(Component component)
    {
        component.AttachTo(this);
        ComponentList.Add(component);
    }

    // In a tree that never wakes, the active flags alone say what counts as inactive.
    private bool IsShown => Scene.IsAlive ? Active : ActiveSelf;

    /// <summary>Marked for destruction it is not found from outside, but its own last callbacks still find their neighbours.</summary>
    private bool IsSeen(Component c) => !c.Doomed || Doomed;

    private T? Search<T>(bool inactiveToo) where T : class
    {
        if (Get<T>() is { } own) return own;
        foreach (var child in Transform.ChildList)
            if (IsSeen(child.Object, inactiveToo) && child.Object.Search<T>(inactiveToo) is { } found) return found;
        return null;
    }

    private void CollectTree<T>(List<T> all, bool inactiveToo) where T : class
    {
        CollectOwn(all);
        foreach (var child in Transform.ChildList)
            if (IsSeen(child.Object, inactiveToo)) child.Object.CollectTree(all, inactiveToo);
    }

    private void CollectOwn<T>(List<T> all) where T : class
    {
        foreach (var c in ComponentList)
            if (c is T found && IsSeen(c)) all.Add(found);
    }

    private bool IsSeen(SceneObject child, bool inactiveToo) => (inactiveToo || child.ActiveSelf) && (!child.Doomed || Doomed);

    private void AddWithDescendants(List<SceneObject> all)
    {
        all.Add(this);
        foreach (var child in Transform.ChildList) child.Object.AddWithDescendants(all);
    }
}
