using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Truck;

/// <summary>What shining parts mirror. Each vehicle gets it for itself, since one in the garage and one on the road share their materials.</summary>
public static class ChangeQubeMap
{
    private const string Trailer = "_CubeMapTrailer", Own = " (Instance)";

    /// <summary>By the place: displays stand on the garage's layer, all else is on the road.</summary>
    public static AssetBundleAssetRequest? SetCubeMap(SceneObject o) => IsInGarage(o) ? SetLobbyCubeMap(o) : SetWorldCubeMap(o);

    public static AssetBundleAssetRequest? SetWorldCubeMap(SceneObject o) => SetCubeMapForRenderer("Cubemap/WorldCubeMap", Trailer, o.AllInChildren<Renderer>(true));

    public static AssetBundleAssetRequest? SetLobbyCubeMap(SceneObject o) => SetCubeMapForRenderer("Cubemap/LobbyCubeMap", Trailer, o.AllInChildren<Renderer>(true));

    internal static AssetBundleAssetRequest? SetCubeMapForRenderer(string path, string property, IEnumerable<Renderer> renderers)
    {
        var mirroring = renderers.Where(r => r.SharedMaterials.Any(m => m?.Has(property) == true)).ToArray();
        if (mirroring.Length == 0) return null;
        var request = AssetBundleObjectLoader.LoadAsset<CubeMap>(path);
        if (request?.GetObject<CubeMap>() is not { } map) return request;
        var own = new Dictionary<Material, Material>();
        foreach (var renderer in mirroring)
            for (var i = 0; i < renderer.SharedMaterials.Length; i++)
            {
                if (renderer.SharedMaterials[i] is not { } material || !material.Has(property)) continue;
                if (!own.TryGetValue(material, out var copy)) own[material] = copy = OwnOf(material);
                copy.Set(property, map);
                renderer.SharedMaterials[i] = copy;
            }
        return request;
    }

    /// <summary>One copy for all parts of the vehicle that wear it, so that they are painted together later.</summary>
    private static Material OwnOf(Material material) => material.Name.EndsWith(Own, StringComparison.Ordinal) ? material : material.Copy(material.Name + Own);

    private static bool IsInGarage(SceneObject o)
    {
        for (var t = o.Transform; t != null; t = t.Parent)
            if (t.Object.Layer == Layers.UI) return true;
        return false;
    }
}
