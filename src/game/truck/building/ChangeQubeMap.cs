using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Truck;

/// <summary>What shining parts mirror. Each vehicle gets it for itself, since one in the garage and one on the road share their materials.</summary>
public static class ChangeQubeMap
{
    private const string Trailer = "_CubeMapTrailer";

    /// <summary>By the place: displays stand on the garage's layer, all else is on the road.</summary>
    public static AssetBundleAssetRequest? SetCubeMap(SceneObject o) => IsInGarage(o) ? SetLobbyCubeMap(o) : SetWorldCubeMap(o);

    public static AssetBundleAssetRequest? SetWorldCubeMap(SceneObject o) => Set("Cubemap/WorldCubeMap", Trailer, o.AllInChildren<Renderer>(true));

    public static AssetBundleAssetRequest? SetLobbyCubeMap(SceneObject o) => Set("Cubemap/LobbyCubeMap", Trailer, o.AllInChildren<Renderer>(true));

    internal static AssetBundleAssetRequest? Set(string path, string property, IEnumerable<Renderer> renderers)
    {
        var mirroring = renderers.Where(r => r.SharedMaterial?.Has(property) == true).ToArray();
        if (mirroring.Length == 0) return null;
        var request = AssetBundleObjectLoader.LoadAsset<CubeMap>(path);
        if (request?.GetObject<CubeMap>() is { } map)
            foreach (var renderer in mirroring) renderer.Material!.Set(property, map);
        return request;
    }

    private static bool IsInGarage(SceneObject o)
    {
        for (var t = o.Transform; t != null; t = t.Parent)
            if (t.Object.Layer == Layers.UI) return true;
        return false;
    }
}
