/*
 * Lays a vinyl and a skin over the truck as textures in the material of a target renderer.
 * InstallTemplate clears the old decal, has Decal.Load fetch the named texture through the cache,
 * and passes it to Set, which records IsWorn and lets Decal.Set write texture and area. The two
 * classes use different shader properties, so both decals can sit in one material at once.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Truck;

[Serializable]
public sealed class StylingObjectsVinil
{
    public MeshRenderer? _targetObject;
    [field: NotScene] public bool IsWorn { get; private set; }
    private readonly AssetBundleCache _assetBundleCache = new();

    public void InstallTemplate(StylingItemVinil? item)
    {
        // Cleared first, so that a null item, an unusable name or a failed load leaves no decal
        // and IsWorn false.
        Clear();
        if (Decal.Load("Prefabs/Styling/Vinyl/", item?.vinil_name, _assetBundleCache) is { } texture) Set(texture, item!.Offset, item.Scale);
    }

    public void Set(Texture? texture, Vector2 offset, Vector2 scale)
    {
        // Tells whether a texture was given, even if there is no target to show it.
        IsWorn = texture != null;
        Decal.Set(_targetObject, "_VinilTex", texture, offset, scale);
    }

    public void Clear() { _assetBundleCache.Clear(); Set(null, default, default); }
}

[Serializable]
public sealed class StylingObjectsSkin
{
    public MeshRenderer? _targetObject;
    [field: NotScene] public bool IsWorn { get; private set; }
    private readonly AssetBundleCache _assetBundleCache = new();

    public void InstallTemplate(StylingItemSkin? item)
    {
        Clear();
        if (Decal.Load("Prefabs/Styling/Skin/", item?.skin_name, _assetBundleCache) is { } texture) Set(texture, item!.Offset, item.Scale);
    }

    public void Set(Texture? texture, Vector2 offset, Vector2 scale)
    {
        IsWorn = texture != null;
        Decal.Set(_targetObject, "_SkinTex", texture, offset, scale);
    }

    public void Clear() { _assetBundleCache.Clear(); Set(null, default, default); }
}

internal static class Decal
{
    public static Texture? Load(string folder, string? name, AssetBundleCache cache)
    {
        if (StylingPart.IsNone(name)) return null;
        var request = AssetBundleObjectLoader.LoadAsset<Texture>(folder + name);
        cache.Add(request);
        return request?.GetObject<Texture>();
    }

    public static void Set(MeshRenderer? target, string property, Texture? texture, Vector2 offset, Vector2 scale)
    {
        // The shared material is changed, so every renderer that wears it is affected.
        if (target?.SharedMaterial is not { } material) return;
        material.Set(property, texture);
        material.SetArea(property, offset, scale);
    }
}
