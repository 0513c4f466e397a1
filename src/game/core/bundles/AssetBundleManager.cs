using System.Collections;
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>Where the bundles of this build lie.</summary>
public static class ConfigureManager
{
    public const string AssetBundlesFolderName = "Android";

    static ConfigureManager() => Services.OnReset(static () => AssetBundlesVersion = AssetBundlesUrl = "");

    public static string AssetBundlesVersion { get; set; } = "";
    public static string AssetBundlesUrl { get; set; } = "";
    public static AssetBundlesMode AssetBundleMode => BuildSettings.Get.AssetBundlesMode;
    public static string AssetBundlesServerPath => AssetBundlesUrl + AssetBundlesFolderName;
    public static string AssetBundlesStreamingPath => $"{Folders.Packaged}/AssetBundles/{AssetBundlesFolderName}";

    public static string AssetBundlesLocalPath => AssetBundleMode switch
    {
        AssetBundlesMode.COMPLETE => $"{Folders.Persistent}/{AssetBundlesFolderName}",
        AssetBundlesMode.DEBUG => AssetBundlesStreamingPath,
        _ => "",
    };
}

/// <summary>Keeps every open bundle once, with a count of those who use it, and brings along what it depends on.</summary>
public static class AssetBundleManager
{
    private const int MostPending = 16;
    private static readonly Dictionary<string, LoadedAssetBundle> _loadedAssetBundleDictionary = [];
    private static readonly List<string> m_AsyncLoadAssetTaskList = [];
    private static BundleManifest manifest = new();
    private static string folder = "";

    static AssetBundleManager() => Services.OnReset(Reset);

    /// <summary>An asynchronous load ended and no other is pending.</summary>
    public static event Action? AssetBundleLoaded;

    public static bool IsInitialized { get; private set; }

    public static AssetBundlesMode Mode { get; private set; }

    public static int LoadedCount => _loadedAssetBundleDictionary.Count;

    public static void Initialize(AssetBundlesMode bundleMode, string assetBundleLocalPath, string assetBundleManifestName)
    {
        if (IsInitialized) return;
        (IsInitialized, Mode, folder) = (true, bundleMode, assetBundleLocalPath);
        Log.Temp("[AssetBundleManager: Init] AssetBundleMode: " + bundleMode);
        if (bundleMode == AssetBundlesMode.NO_ASSET) return;
        var bundle = Bundle.Open($"{folder}/{assetBundleManifestName}");
        if (bundle?.Load<BundleManifest>("AssetBundleManifest") is { } found) manifest = found;
        else Log.Error("The bundle manifest is missing; bundles load without what they depend on.");
        bundle?.Unload();
    }

    public static string EditAssetBundleName(string name) => name.ToLowerInvariant().Replace(' ', '_');

    /// <summary>Whether there is a file for it.</summary>
    public static bool Exists(string name) => PathOf(EditAssetBundleName(name)) is { } path && File.Exists(path);

    public static Bundle? GetAssetBundle(string name) => _loadedAssetBundleDictionary.GetValueOrDefault(EditAssetBundleName(name))?.Bundle;

    /// <summary>Opens a bundle and all that it depends on, or takes one more reference.</summary>
    public static Bundle? LoadAssetBundleManually(string name)
    {
        name = EditAssetBundleName(name);
        if (LoadAssetBundle(name) is not { } entry) return null;
        LoadAssetBundleDependencies(name, entry);
        return entry.Bundle;
    }

    /// <summary>Gives one reference back; the last one closes the bundle. What was taken from it lives on.</summary>
    public static void UnloadAssetBundleManually(string name)
    {
        name = EditAssetBundleName(name);
        if (!_loadedAssetBundleDictionary.TryGetValue(name, out var entry) || --entry.referenceCount > 0) return;
        _loadedAssetBundleDictionary.Remove(name);
        foreach (var dependency in entry.Dependencies ?? []) UnloadAssetBundleManually(dependency);
        entry.Bundle.Unload();
    }

    /// <summary>The same over frames; the files are read on another thread.</summary>
    public static IEnumerator LoadAssetBundleAsyncManually(string name)
    {
        name = EditAssetBundleName(name);
        while (m_AsyncLoadAssetTaskList.Count > MostPending || m_AsyncLoadAssetTaskList.Contains(name)) yield return null;
        if (!_loadedAssetBundleDictionary.ContainsKey(name))
        {
            // Runs to its end even when nobody waits for it any more, so that the list of pending loads always empties.
            Routines.Start(Open(name));
            while (m_AsyncLoadAssetTaskList.Contains(name)) yield return null;
        }
        LoadAssetBundleManually(name);
    }

    private static IEnumerator Open(string name)
    {
        m_AsyncLoadAssetTaskList.Add(name);
        var held = new List<string>();
        foreach (var needed in DependenciesOf(name).Append(name))
        {
            if (!_loadedAssetBundleDictionary.ContainsKey(needed) && PathOf(needed) is { } path)
            {
                var work = Bundle.OpenOverFrames(path);
                yield return work;
                if (work.Bundle is { } bundle) _loadedAssetBundleDictionary.TryAdd(needed, new(bundle));
            }
            if (!_loadedAssetBundleDictionary.TryGetValue(needed, out var entry)) continue;
            entry.referenceCount++;
            held.Add(needed);
        }
        m_AsyncLoadAssetTaskList.Remove(name);
        if (m_AsyncLoadAssetTaskList.Count == 0) AssetBundleLoaded?.Invoke();

        // Whoever asked takes them in the next frame, or is gone by now.
        yield return null;
        yield return null;
        foreach (var needed in held) UnloadAssetBundleManually(needed);
    }

    private static LoadedAssetBundle? LoadAssetBundle(string name)
    {
        if (!_loadedAssetBundleDictionary.TryGetValue(name, out var entry))
        {
            if (PathOf(name) is not { } path || Bundle.Open(path) is not { } bundle) return null;
            _loadedAssetBundleDictionary[name] = entry = new(bundle);
        }
        entry.referenceCount++;
        return entry;
    }

    private static void LoadAssetBundleDependencies(string name, LoadedAssetBundle entry)
    {
        if (entry.Dependencies != null) return;
        entry.Dependencies = DependenciesOf(name);
        foreach (var dependency in entry.Dependencies) LoadAssetBundle(dependency);
    }

    private static string[] DependenciesOf(string name) => manifest.Bundles.TryGetValue(name, out var info) ? info.Dependencies : [];

    /// <summary>Names come from data tables: only files inside the bundle folder are opened.</summary>
    private static string? PathOf(string name)
    {
        if (Mode == AssetBundlesMode.NO_ASSET || name.Length == 0 || Path.IsPathRooted(name) || name.Split('/', '\\').Contains("..")) return null;
        return $"{folder}/{name}";
    }

    private static void Reset()
    {
        _loadedAssetBundleDictionary.Clear();
        m_AsyncLoadAssetTaskList.Clear();
        (manifest, folder, IsInitialized, Mode, AssetBundleLoaded) = (new(), "", false, AssetBundlesMode.NO_ASSET, null);
    }

    private sealed class LoadedAssetBundle(Bundle bundle)
    {
        public Bundle Bundle => bundle;
        public int referenceCount;
        public string[]? Dependencies;
    }
}
