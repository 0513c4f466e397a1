using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.World;

/// <summary>The coarse landscape under and beyond the cells, so that the view never ends in nothing.</summary>
public sealed class Horizon : Component
{
    public string Path = "";
    private readonly AssetBundleCache cache = new();

    protected override void OnWake()
    {
        var request = AssetBundleObjectLoader.LoadAsset<SceneObject>(Path);
        cache.Add(request);
        if (request?.GetObject<SceneObject>() is { } landscape) Objects.Clone(landscape, Transform);
    }

    protected override void OnDestroy() => cache.Clear();
}
