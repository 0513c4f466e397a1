/*
 * Loads single assets out of bundles and sees that each bundle is given back.
 * AssetBundleObjectLoader derives the bundle and asset name from a path and fills an
 * AssetBundleAssetRequest, at once or over frames. The bundle has to be loaded before the asset,
 * and a request that got its bundle holds one reference in AssetBundleManager until Unload.
 * AssetBundleCache releases several requests together, and AssetBundleComponentCache does so when
 * its object is destroyed.
 */
using System.Collections;
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>One asset taken from one bundle. Owners keep the request and release it when they end.</summary>
public sealed class AssetBundleAssetRequest(string assetPath, string fileName)
{
    /// <summary>
    /// The bundle is named after the whole asset path plus the ending, while the asset inside goes
    /// by the file name alone.
    /// </summary>
    public string AssetPath { get; } = assetPath + BundleNames.Ending;
    public string AssetName { get; } = fileName;
    public Bundle? AssetBundle { get; private set; }
    public object? Object { get; private set; }

    public void LoadAssetBundle() => AssetBundle = AssetBundleManager.LoadAssetBundleManually(AssetPath);

    public IEnumerator LoadAssetBundleAsync()
    {
        yield return AssetBundleManager.LoadAssetBundleAsyncManually(AssetPath);
        // The manager's routine has already taken the reference for this request, so this only
        // looks the bundle up. Taking another here would keep the bundle open after Unload. Null
        // when it could not be opened.
        AssetBundle = AssetBundleManager.GetAssetBundle(AssetPath);
    }

    public void LoadAsset<T>() where T : class
    {
        if (CanLoad()) Keep(AssetBundle!.Load<T>(AssetName));
    }

    public IEnumerator LoadAssetAsync<T>() where T : class
    {
        if (!CanLoad()) yield break;
        var load = AssetBundle!.LoadOverFrames<T>(AssetName);
        yield return load;
        Keep(load.Asset);
    }

    /// <summary>
    /// Null also when the asset is of another type than the one asked for.
    /// </summary>
    public T? GetObject<T>() where T : class => Object as T;

    public void Unload()
    {
        // Only a request that got its bundle gives a reference back. Clearing the field below
        // makes a second call harmless to the count, which other users of the same bundle share.
        if (AssetBundle != null) AssetBundleManager.UnloadAssetBundleManually(AssetPath);
        (AssetBundle, Object) = (null, null);
    }

    private void Keep(object? asset)
    {
        Object = asset;
        // A model is treated as a whole; anything else is tried as a material, so an asset that is
        // neither arrives there as null.
        if (asset is SceneObject model) ReApplyShaders.ApplySceneObject(model);
        else ReApplyShaders.ApplyMaterial(asset as Material);
    }

    private bool CanLoad()
    {
        if (AssetBundle != null && AssetName.Length > 0) return true;
        Log.Warning("assetBundlePath: {0} assetName: {1}", AssetPath, AssetName);
        return false;
    }
}

/// <summary>Turns the path of an asset into the asset.</summary>
public sealed class AssetBundleObjectLoader(string assetPath)
{
    public AssetBundleAssetRequest Request { get; } = new(assetPath, NameOf(assetPath));

    public static AssetBundleAssetRequest? LoadAsset<T>(string? assetPath) where T : class => LoadAsset<T>(assetPath ?? "", NameOf(assetPath ?? ""));

    /// <summary>At once; the request may hold nothing.</summary>
    public static AssetBundleAssetRequest? LoadAsset<T>(string assetPath, string fileName) where T : class
    {
        // No path, no file name or the text "null" means that no asset is wanted, and the answer
        // is null. An empty request, as below, means that one was wanted but bundles are not in
        // use.
        if (assetPath.Length == 0 || fileName is "" or "null") return null;
        var request = new AssetBundleAssetRequest(assetPath, fileName);
        if (!AssetBundleManager.IsInitialized || AssetBundleManager.Mode == AssetBundlesMode.NO_ASSET) return request;
        request.LoadAssetBundle();
        request.LoadAsset<T>();
        return request;
    }

    /// <summary>A copy of a packaged object, which keeps its bundle until it is destroyed. Null when there is none.</summary>
    public static SceneObject? CloneAsset(string assetPath, Transform? parent = null)
    {
        var request = LoadAsset<SceneObject>(assetPath);
        // The bundle may have opened although the model was not in it, so the request is released
        // before giving up.
        if (request?.GetObject<SceneObject>() is not { } model) { request?.Unload(); return null; }
        var made = Objects.Clone(model, parent);
        var cache = new AssetBundleCache();
        cache.Add(request);
        // From here the copy owns the request: destroying it clears the cache and returns the
        // reference.
        made.Add<AssetBundleComponentCache>().AssetBundleCache = cache;
        return made;
    }

    /// <summary>Over frames; disposing the answer ends it, and the action is not called.</summary>
    public static IDisposable LoadAssetAsync<T>(string assetPath, Action<AssetBundleAssetRequest> action) where T : class
    {
        IEnumerator Load()
        {
            var loader = new AssetBundleObjectLoader(assetPath);
            yield return loader.LoadAssetAsync<T>();
            // Called even when nothing was loaded, so the action has to check the object. It also
            // takes over the request and with it the duty to unload.
            action(loader.Request);
        }
        return Routines.Start(Load());
    }

    public IEnumerator LoadAssetAsync<T>() where T : class
    {
        if (AssetBundleManager.Mode == AssetBundlesMode.NO_ASSET) yield break;
        // The bundle has to come first, because LoadAssetAsync stops with a warning when there is
        // none.
        yield return Request.LoadAssetBundleAsync();
        yield return Request.LoadAssetAsync<T>();
    }

    /// <summary>
    /// Without a slash LastIndexOf gives -1, so the cut starts at 0 and the whole path is the name;
    /// "trucks/red/cab" gives "cab".
    /// </summary>
    private static string NameOf(string path) => path[(path.LastIndexOf('/') + 1)..];
}

/// <summary>Requests that one owner releases together.</summary>
public sealed class AssetBundleCache
{
    private readonly List<AssetBundleAssetRequest> _cache = [];

    public void Add(AssetBundleAssetRequest? request) { if (request != null) _cache.Add(request); }
    /// <summary>
    /// Compares the file name without its folder; of several equal names the first one added is
    /// found.
    /// </summary>
    public AssetBundleAssetRequest? Find(string fileName) => _cache.Find(r => r.AssetName == fileName);
    /// <summary>
    /// Only forgets the request without unloading it, so the caller has to release it from then on.
    /// </summary>
    public void Remove(AssetBundleAssetRequest request) => _cache.Remove(request);

    public void Clear()
    {
        foreach (var request in _cache) request.Unload();
        // Emptied so that a second Clear finds nothing to release.
        _cache.Clear();
    }
}

/// <summary>Releases what an object was made of when the object is destroyed.</summary>
public sealed class AssetBundleComponentCache : Component
{
    /// <summary>
    /// Null until the owner hands over a cache, as CloneAsset does right after adding the
    /// component; destroying the object before that releases nothing.
    /// </summary>
    [NotScene] public AssetBundleCache? AssetBundleCache;
    protected override void OnDestroy() => AssetBundleCache?.Clear();
}
