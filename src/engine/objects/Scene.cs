namespace Haulvane.Engine;

public enum LoadMode { Single, Additive }

/// <summary>A tree of objects that came together, with one container of bindings.</summary>
public sealed class Scene
{
    private readonly bool listsRoots;

    /// <param name="listsRoots">Loaded templates live as long as somebody holds them, so their scene keeps no list.</param>
    internal Scene(string path, bool alive, bool listsRoots = true)
    {
        Path = path;
        IsAlive = alive;
        this.listsRoots = listsRoots;
    }

    public string Path { get; }

    /// <summary>The text after the last "/".</summary>
    public string Name => Path[(Path.LastIndexOf('/') + 1)..];

    public IReadOnlyList<SceneObject> Roots => RootList;

    public Container Container { get; } = new();

    internal List<SceneObject> RootList { get; } = [];

    /// <summary>Templates lie in a scene that is not alive: nothing in it ever wakes. A scene under way is not alive yet.</summary>
    internal bool IsAlive { get; set; }

    internal void AddRoot(SceneObject o)
    {
        o.Scene = this;
        if (listsRoots) RootList.Add(o);
    }

    internal void RemoveRoot(SceneObject o) => RootList.Remove(o);

    internal void MoveRoot(SceneObject o, int index)
    {
        if (RootList.Remove(o)) RootList.Insert(Math.Clamp(index, 0, RootList.Count), o);
    }

    /// <summary>From the scene's own container, then from the active scene's; once for each component.</summary>
    internal void Inject(Component target)
    {
        if (target.IsInjected) return;
        target.IsInjected = true;
        Container.Fill(target, Scenes.Active.Container);
    }

    internal void Inject(SceneObject tree)
    {
        foreach (var c in tree.ComponentList) Inject(c);
        foreach (var child in tree.Transform.ChildList) Inject(child.Object);
    }

    public override string ToString() => Name;
}
