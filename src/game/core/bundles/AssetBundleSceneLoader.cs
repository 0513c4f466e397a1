using System.Collections;
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>Scenes out of bundles. A scene's bundle is held until the scene is unloaded.</summary>
public static class AssetBundleSceneLoader
{
    private static readonly string[] _sceneInResources = [SceneLoader.StartScreen];
    private static readonly AssetBundleCache _assetBundleCache = new();
    private static bool listens;

    static AssetBundleSceneLoader() => Services.OnReset(() => { listens = false; _assetBundleCache.Clear(); });

    /// <summary>One load; yield it from a routine, then ask whether it succeeded.</summary>
    public sealed class Load(string assetPath, string fileName, LoadMode mode)
    {
        public bool Succeeded { get; private set; }

        public IEnumerator Run()
        {
            if (mode == LoadMode.Additive && Scenes.Get(fileName) != null)
            {
                Succeeded = true;
                yield break;
            }
            Listen();
            var request = new AssetBundleAssetRequest(assetPath, fileName);
            SceneOperation? load = null;
            try
            {
                if (AssetBundleManager.Mode != AssetBundlesMode.NO_ASSET && !_sceneInResources.Contains(fileName)) yield return request.LoadAssetBundleAsync();
                _assetBundleCache.Add(request);
                load = Scenes.Load(fileName, mode);
                yield return load;
                Succeeded = load.Succeeded;
            }
            finally
            {
                // Also when nobody waits for it any more: a scene that was given up must not come after the one that took its place.
                if (!Succeeded)
                {
                    load?.Cancel();
                    _assetBundleCache.Remove(request);
                    request.Unload();
                }
            }
        }
    }

    public static bool Exists(string sceneName) => Scenes.Knows(sceneName) || AssetBundleManager.Exists("Scenes/" + sceneName + BundleNames.Ending);

    /// <summary>Waits for the unload of a scene; ends at once when it is not loaded.</summary>
    public static IEnumerator UnloadSceneAsync(string assetPath)
    {
        var name = assetPath[(assetPath.LastIndexOf('/') + 1)..];
        if (Scenes.Get(name) != null) yield return Scenes.Unload(name);
    }

    /// <summary>Follows the scenes no more, until the next load.</summary>
    public static void Destroy()
    {
        listens = false;
        Scenes.SceneLoaded -= OnSceneLoaded;
        Scenes.SceneUnloaded -= OnSceneUnloaded;
    }

    private static void Listen()
    {
        if (listens) return;
        listens = true;
        Scenes.SceneLoaded += OnSceneLoaded;
        Scenes.SceneUnloaded += OnSceneUnloaded;
    }

    private static void OnSceneLoaded(Scene scene, LoadMode mode) => ReApplyShaders.ApplyScene(scene);

    private static void OnSceneUnloaded(Scene scene)
    {
        if (_assetBundleCache.Find(scene.Name) is not { } request) return;
        request.Unload();
        _assetBundleCache.Remove(request);
    }
}
