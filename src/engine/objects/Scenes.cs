namespace Haulvane.Engine;

/// <summary>The loaded scenes. A scene is addressed by its name or its whole path.</summary>
public static class Scenes
{
    private static readonly List<Scene> loaded = [];
    private static readonly Dictionary<string, SceneSource> sources = new(StringComparer.OrdinalIgnoreCase);

    static Scenes() => Reset();

    /// <summary>For every scene; listeners added in a start hear only later ones.</summary>
    public static event Action<Scene, LoadMode>? SceneLoaded;

    public static event Action<Scene>? SceneUnloaded;

    /// <summary>The last one loaded singly.</summary>
    public static Scene Active { get; private set; } = null!;

    /// <summary>In loading order.</summary>
    public static IReadOnlyList<Scene> Loaded => loaded;

    /// <summary>Objects that survive every load.</summary>
    public static Scene Kept { get; private set; } = null!;

    /// <summary>Where loaded templates lie: alive as data only. An object made here is a template that others may point at.</summary>
    public static Scene Templates { get; private set; } = null!;

    /// <summary>Makes a scene known. The source makes its root objects anew at each load, on the main thread; they wake together afterwards.</summary>
    public static void Register(string path, Func<IEnumerable<SceneObject>> source) => Register(path, new SceneSource(source, AnyThread: false));

    public static Scene? Get(string nameOrPath) => loaded.Find(s => Matches(s.Path, nameOrPath));

    public static bool Knows(string nameOrPath) => SourceOf(nameOrPath) != null;

    /// <summary>Loads inside the call. A missing scene logs an error and answers null; all scenes stay as they are.</summary>
    public static Scene? LoadNow(string nameOrPath, LoadMode mode = LoadMode.Single)
    {
        if (mode == LoadMode.Additive && Get(nameOrPath) is { } there) return there;
        if (Find(nameOrPath) is not var (path, source)) return null;
        return Build(path, source) is { } scene ? Enter(scene, mode) : null;
    }

    /// <summary>Wait for it in a routine, or look at its state. Frames run while data is read; waking happens in one frame.</summary>
    public static SceneOperation Load(string nameOrPath, LoadMode mode = LoadMode.Single) => new LoadOperation(nameOrPath, mode);

    public static SceneOperation Unload(string nameOrPath) => new UnloadOperation(nameOrPath);

    /// <summary>False when it is not loaded, or the last one there is.</summary>
    public static bool UnloadNow(string nameOrPath)
    {
        if (Get(nameOrPath) is not { } scene || loaded.Count == 1) return false;
        using var part = FrameProfile.In(FramePart.Removing, scene.Name);
        Empty(scene);
        loaded.Remove(scene);
        if (scene == Active) Active = loaded[^1];
        Guard.Raise(SceneUnloaded, scene);
        return true;
    }

    public static void Keep(SceneObject o)
    {
        if (o.Doomed || o.Scene == Kept && o.Transform.Parent == null) return;
        o.Transform.SetParent(null);
        o.Scene.RemoveRoot(o);
        o.Transform.MoveTo(Kept);
        Kept.AddRoot(o);
    }

    internal static void Register(string path, SceneSource source) { lock (sources) sources[path] = source; }

    /// <summary>Only if it is still the one registered for that path.</summary>
    internal static void Forget(string path, SceneSource source)
    {
        lock (sources) if (sources.GetValueOrDefault(path) == source) sources.Remove(path);
    }

    /// <summary>The loaded ones and that of the kept objects, as they are now.</summary>
    internal static Scene[] EveryOne() => [.. loaded, Kept];

    /// <summary>Logs an error when there is none.</summary>
    internal static (string Path, SceneSource Source)? Find(string nameOrPath)
    {
        if (SourceOf(nameOrPath) is { } found) return found;
        PlatformLog.Error($"Scene \"{nameOrPath}\" does not exist.");
        return null;
    }

    /// <summary>Makes the objects; nothing wakes yet. Null when that fails.</summary>
    internal static Scene? Build(string path, SceneSource source)
    {
        var scene = new Scene(path, alive: false);
        using var bench = new Workbench(scene);
        try
        {
            foreach (var root in source.Make())
            {
                if (root.Scene == scene) continue;
                root.Transform.Detach();
                root.Transform.MoveTo(scene);
                scene.AddRoot(root);
            }
            // It only saves time later: a material that the game changes at this very moment must not cost the scene.
            if (source.AnyThread) foreach (var root in scene.RootList) Guard.Run(root, static x => x.Prepare(), root);
            return scene;
        }
        catch (Exception e) { PlatformLog.Exception(e, path); return null; }
    }

    internal static Scene Enter(Scene scene, LoadMode mode)
    {
        using var part = FrameProfile.In(FramePart.Waking, scene.Name);
        var old = mode == LoadMode.Single ? loaded.ToArray() : [];
        foreach (var s in old) Empty(s);
        loaded.RemoveAll(s => old.Contains(s));
        loaded.Add(scene);
        if (mode == LoadMode.Single) Active = scene;
        foreach (var s in old) Guard.Raise(SceneUnloaded, s);
        Bind(scene);
        scene.IsAlive = true;
        Lifecycle.WakeScene(scene);
        foreach (var listener in Delegate.EnumerateInvocationList(SceneLoaded)) Guard.Run(() => listener(scene, mode));
        return scene;
    }

    /// <summary>Disables and destroys every object there is, kept ones last.</summary>
    internal static void DestroyAll()
    {
        foreach (var scene in EveryOne()) Empty(scene, stays: true);
    }

    internal static void Reset()
    {
        loaded.Clear();
        lock (sources) sources.Clear();
        SceneLoaded = null;
        SceneUnloaded = null;
        Kept = new Scene("Kept", alive: true);
        Templates = new Scene("Templates", alive: false, listsRoots: false);
        Active = new Scene("Empty", alive: true);
        loaded.Add(Active);
    }

    /// <summary>Installers run first; then the marked members of all its objects are filled, inactive ones too.</summary>
    private static void Bind(Scene scene)
    {
        var installers = new List<Installer>();
        foreach (var root in scene.RootList) root.Collect(installers, inactiveToo: true);
        foreach (var installer in installers) Guard.Run(installer, x => x.Install(scene.Container), installer);
        foreach (var root in scene.RootList) scene.Inject(root);
    }

    private static void Empty(Scene scene, bool stays = false)
    {
        // What last callbacks make goes too; the bound is for those that never stop making more.
        for (var round = 0; scene.RootList.Count > 0 && round < 10; round++)
            foreach (var root in scene.RootList.ToArray()) Lifecycle.DestroyNow(root);
        if (!stays) scene.IsAlive = false;
    }

    private static (string, SceneSource)? SourceOf(string name)
    {
        lock (sources)
        {
            if (sources.TryGetValue(name, out var exact)) return (name, exact);
            foreach (var (path, source) in sources)
                if (Matches(path, name)) return (path, source);
        }
        return Resources.Scene(name);
    }

    private static bool Matches(string path, string name) =>
        path.EndsWith(name, StringComparison.OrdinalIgnoreCase) && name.Length > 0 &&
        (path.Length == name.Length || path[path.Length - name.Length - 1] == '/');
}

/// <summary>What makes the root objects of a scene; data from files may be read on any thread.</summary>
internal sealed record SceneSource(Func<IEnumerable<SceneObject>> Make, bool AnyThread);
