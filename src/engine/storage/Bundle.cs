namespace Haulvane.Engine;

/// <summary>One file with assets and scenes, known by its name. Unloading leaves what was taken from it alive.</summary>
public sealed class Bundle
{
    private static readonly Dictionary<string, Bundle> open = [];
    private readonly Lock gate = new();
    private readonly List<(string Path, SceneSource Source)> scenes = [];
    private Package? package;
    private PackageEntry[]? assets;

    static Bundle() => Services.OnReset(static () => { lock (open) open.Clear(); });

    private Bundle(Package package)
    {
        this.package = package;
        Name = package.Name;
        SceneNames = [.. package.Contents.Where(c => c.IsScene).Select(c => c.Name)];
        foreach (var path in SceneNames)
        {
            var source = new SceneSource(() => package.Read().First(e => e.IsScene && e.Name == path).Roots.Cast<SceneObject>(), AnyThread: true);
            Scenes.Register(path, source);
            scenes.Add((path, source));
        }
    }

    public string Name { get; }

    /// <summary>Paths of the scenes in it; <see cref="Scenes"/> knows them while it is open.</summary>
    public IReadOnlyList<string> SceneNames { get; }

    /// <summary>Opening an open one gives the same; null when missing or damaged.</summary>
    public static Bundle? Open(string path)
    {
        if (path.Split('/', '\\').Contains("..")) return null;
        var key = Path.GetFullPath(path);
        lock (open) if (open.TryGetValue(key, out var there)) return there;
        byte[] bytes;
        try { bytes = File.ReadAllBytes(key); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return null; }
        lock (open)
        {
            if (open.TryGetValue(key, out var there)) return there;
            if (Open(bytes, key) is not { } bundle) return null;
            return open[key] = bundle;
        }
    }

    /// <param name="source">Where they come from, for the log.</param>
    public static Bundle? Open(byte[] bytes, string source = "from memory")
    {
        if (Package.Open(bytes) is { } package) return new Bundle(package);
        PlatformLog.Error($"A bundle is damaged: {source}");
        return null;
    }

    public static BundleOperation OpenOverFrames(string path) => new(() => Open(path));

    public static BundleOperation OpenOverFrames(byte[] bytes) => new(() => Open(bytes));

    /// <summary>By name without regard to case; the same object at every call.</summary>
    public T? Load<T>(string asset) where T : class => (T?)Load(asset, typeof(T));

    public AssetOperation<T> LoadOverFrames<T>(string asset) where T : class => new(() =>
    {
        var loaded = Load<T>(asset);
        (loaded as SceneObject)?.Prepare();
        return loaded;
    });

    public void Unload()
    {
        lock (open)
            foreach (var (key, bundle) in open)
                if (bundle == this) { open.Remove(key); break; }
        foreach (var (path, source) in scenes) Scenes.Forget(path, source);
        scenes.Clear();
        lock (gate) (package, assets) = (null, assets ?? []);
    }

    /// <summary>For links from one bundle into another: the last segments of the path name the asset, the whole of it the bundle.</summary>
    internal static object? FindInOpen(string path, Type type)
    {
        var name = BundleNames.Of(path);
        Bundle? found;
        lock (open) found = open.Values.FirstOrDefault(b => b.Name == name);
        return found?.Load(path[(path.LastIndexOf('/') + 1)..], type);
    }

    private object? Load(string asset, Type type)
    {
        lock (gate)
        {
            if (assets == null)
            {
                try { assets = package!.Read(); }
                catch (InvalidDataException e) { PlatformLog.Exception(e, Name); assets = []; }
                package = null;
            }
            foreach (var entry in assets)
                if (!entry.IsScene && entry.Name.Equals(asset, StringComparison.OrdinalIgnoreCase) && entry.Roots.Length > 0) return AssetViews.As(entry.Roots[0], type);
            return null;
        }
    }
}

/// <summary>How the bundle of an asset path is called.</summary>
public static class BundleNames
{
    public const string Ending = ".assetBundle";

    /// <summary>Lower case, the ending too, with "_" for blanks.</summary>
    public static string Of(string assetPath) => (assetPath + Ending).ToLowerInvariant().Replace(' ', '_');
}
