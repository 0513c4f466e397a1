namespace Haulvane.Engine;

public enum LoadMode { Single, Additive }

/// <summary>A tree of objects that came together, with one container of bindings.</summary>
public sealed class Scene
{
    private readonly List<SceneObject> roots = [];

    internal Scene(string path, bool alive)
    {
        Path = path;
        IsAlive = alive;
    }

    public string Path { get; }

    /// <summary>The text after the last "/".</summary>
    public string Name => Path[(Path.LastIndexOf('/') + 1)..];

    public IReadOnlyList<SceneObject> Roots => roots;

    public Container Container { get; } = new();

    /// <summary>Templates lie in a scene that is not alive: nothing in it ever wakes.</summary>
    internal bool IsAlive { get; set; }

    internal bool IsGone { get; set; }

    internal void AddRoot(SceneObject o) { roots.Add(o); o.Scene = this; }
    internal void RemoveRoot(SceneObject o) => roots.Remove(o);
    internal int IndexOf(SceneObject o) => roots.IndexOf(o);

    internal void MoveRoot(SceneObject o, int index)
    {
        roots.Remove(o);
        roots.Insert(Math.Clamp(index, 0, roots.Count), o);
    }

    /// <summary>From the scene's own container, then from the active scene's.</summary>
    internal void Inject(object target) => Container.Fill(target, Scenes.Active.Container);

    public override string ToString() => Name;
}

/// <summary>The loaded scenes. A scene is addressed by its name or its whole path.</summary>
public static class Scenes
{
    private static readonly List<Scene> loaded = [];
    private static readonly Dictionary<string, Func<IEnumerable<SceneObject>>> sources = new(StringComparer.OrdinalIgnoreCase);

    static Scenes() => Reset();

    /// <summary>Name and mode, for every scene; listeners added in a start hear only later ones.</summary>
    public static event Action<Scene, LoadMode>? SceneLoaded;

    public static event Action<Scene>? SceneUnloaded;

    /// <summary>The last one loaded singly.</summary>
    public static Scene Active { get; private set; } = null!;

    /// <summary>In loading order.</summary>
    public static IReadOnlyList<Scene> Loaded => loaded;

    /// <summary>Objects that survive every load.</summary>
    public static Scene Kept { get; private set; } = null!;

    /// <summary>Loaded templates: alive as data only.</summary>
    public static Scene Templates { get; private set; } = null!;

    /// <summary>Makes a scene known. The source builds its objects inactive in <see cref="Templates"/>, or anew at each load.</summary>
    public static void Register(string path, Func<IEnumerable<SceneObject>> source) => sources[path] = source;

    public static void Forget(string path) => sources.Remove(path);

    public static Scene? Get(string nameOrPath) => loaded.FirstOrDefault(s => Matches(s.Path, nameOrPath));

    public static bool Knows(string nameOrPath) => SourceOf(nameOrPath) != null;

    /// <summary>Loads inside the call. A missing scene logs an error and answers null; all scenes stay as they are.</summary>
    public static Scene? LoadNow(string nameOrPath, LoadMode mode = LoadMode.Single)
    {
        if (mode == LoadMode.Additive && Get(nameOrPath) is { } there) return there;
        if (SourceOf(nameOrPath) is not { } source)
        {
            PlatformLog.Error($"Scene \"{nameOrPath}\" does not exist.");
            return null;
        }
        return Enter(source.Key, source.Value, mode);
    }

    /// <summary>A waitable load: yield it from a routine. Frames run while data is read; waking happens in one frame.</summary>
    public static SceneOperation Load(string nameOrPath, LoadMode mode = LoadMode.Single) => new(() => LoadNow(nameOrPath, mode) != null);

    public static SceneOperation Unload(string nameOrPath) => new(() => UnloadNow(nameOrPath));

    public static bool UnloadNow(string nameOrPath)
    {
        if (Get(nameOrPath) is not { } scene || scene == Active && loaded.Count == 1) return false;
        Leave(scene);
        if (scene == Active) Active = loaded[^1];
        return true;
    }

    public static void Keep(SceneObject o)
    {
        if (o.Doomed || o.Scene == Kept) return;
        o.Transform.SetParent(null);
        o.Scene.RemoveRoot(o);
        o.Transform.MoveTo(Kept);
        Kept.AddRoot(o);
    }

    internal static IEnumerable<SceneObject> EveryRoot() =>
        loaded.SelectMany(s => s.Roots).Concat(Kept.Roots).ToArray();

    internal static void Reset()
    {
        loaded.Clear();
        sources.Clear();
        SceneLoaded = null;
        SceneUnloaded = null;
        Kept = new Scene("Kept", true);
        Templates = new Scene("Templates", false);
        Active = new Scene("Empty", true);
        loaded.Add(Active);
    }

    private static Scene Enter(string path, Func<IEnumerable<SceneObject>> source, LoadMode mode)
    {
        var scene = new Scene(path, false);
        var old = mode == LoadMode.Single ? loaded.ToArray() : [];
        foreach (var root in source().ToArray())
        {
            if (root.Scene == scene) continue;
            root.Transform.Detach();
            root.Transform.MoveTo(scene);
            scene.AddRoot(root);
        }
        foreach (var s in old) Leave(s);
        loaded.Add(scene);
        if (mode == LoadMode.Single) Active = scene;
        scene.IsAlive = true;
        var everything = scene.Roots.SelectMany(r => r.SelfAndDescendants()).SelectMany(o => o.Components).ToArray();
        foreach (var installer in everything.OfType<Installer>()) Guard.Run(() => installer.Install(scene.Container), installer);
        foreach (var c in everything) scene.Inject(c);
        Lifecycle.WakeScene(scene);
        Raise(() => SceneLoaded?.Invoke(scene, mode));
        return scene;
    }

    private static void Leave(Scene scene)
    {
        foreach (var root in scene.Roots.ToArray()) Lifecycle.DestroyNow(root);
        scene.IsAlive = false;
        scene.IsGone = true;
        loaded.Remove(scene);
        Raise(() => SceneUnloaded?.Invoke(scene));
    }

    private static void Raise(Action notice) => Guard.Run(notice);

    private static KeyValuePair<string, Func<IEnumerable<SceneObject>>>? SourceOf(string name)
    {
        if (sources.TryGetValue(name, out var exact)) return new(name, exact);
        foreach (var pair in sources)
            if (Matches(pair.Key, name)) return pair;
        return null;
    }

    private static bool Matches(string path, string name) =>
        path.Equals(name, StringComparison.OrdinalIgnoreCase) || path.EndsWith("/" + name, StringComparison.OrdinalIgnoreCase);
}

/// <summary>A load or unload under way.</summary>
public sealed class SceneOperation(Func<bool> work) : Operation
{
    internal override void Step()
    {
        if (Done) return;
        Succeeded = work();
        Done = true;
    }
}
