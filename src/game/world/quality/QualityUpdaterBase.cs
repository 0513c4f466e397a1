using System.Collections;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.World;

/// <summary>A thing that looks different at each quality. What it has loaded is released with it.</summary>
public abstract class QualityUpdaterBase : Component
{
    protected readonly AssetBundleCache _assetBundleCache = new();

    /// <summary>The model that it placed.</summary>
    [NotScene] protected SceneObject? obj;

    /// <summary>Loads a model over frames and hangs it below this object.</summary>
    protected IEnumerator SetModelAsync(string path)
    {
        var loader = new AssetBundleObjectLoader(path);
        _assetBundleCache.Add(loader.Request);
        yield return loader.LoadAssetAsync<SceneObject>();
        if (loader.Request.GetObject<SceneObject>() is { } model)
        {
            obj = Objects.Clone(model, Transform);
            ReApplyShaders.ApplySceneObject(obj);
        }
        yield return null;
    }

    protected override void OnDestroy() => _assetBundleCache.Clear();
}
