/*
 * Hangs bullbars and roof parts on the truck's mount objects. Both InstallTemplate methods run the
 * same way: old references are dropped, StylingPart.Put empties the cache and the mount and clones
 * the named model, Place sets it in the mount's own space, and the light on it is remembered. A
 * null item, or one without a usable name, therefore takes the part off. StylingObjectsRoofObject
 * stands apart and only passes a material on to its pieces.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Truck;

[Serializable]
public sealed class StylingObjectsBullbar
{
    public SceneObject? ParentObject;
    [NotScene] public StylingLight? BullbarLight;
    private readonly AssetBundleCache _assetBundleCache = new();

    public void InstallTemplate(StylingItemBullbar? item)
    {
        if (ParentObject == null) return;
        BullbarLight = null;
        if (StylingPart.Put("Prefabs/Styling/Bullbars/", item?.bullbar_prefab, ParentObject, _assetBundleCache) is not { } part) return;
        // item cannot be null here: without it the name is null and Put has already returned
        // nothing.
        StylingPart.Place(part, item!.Offset, item.Scale, Quaternion.Identity);
        BullbarLight = part.Get<StylingLight>();
    }

    public void Release() => _assetBundleCache.Clear();
}

/// <summary>A light bar or the like, and the deflector that goes with some of them.</summary>
[Serializable]
public sealed class StylingObjectsRoof
{
    public SceneObject? _parentObject, _dolphine;
    [NotScene] public StylingLight? RoofLight;
    [NotScene] private StylingItemRoof? _currentRoofTemplate;
    [NotScene] private SceneObject? _currentRoof;
    private readonly AssetBundleCache _assetBundleCache = new();

    public void InstallTemplate(StylingItemRoof? item)
    {
        if (_parentObject == null) return;
        // The deflector is hidden before anything is loaded, so it does not stay behind when the
        // new roof is none or fails to load.
        _dolphine?.SetActive(false);
        (RoofLight, _currentRoof, _currentRoofTemplate) = (null, null, null);
        if (StylingPart.Put("Prefabs/Styling/Roof/", item?.roof_name, _parentObject, _assetBundleCache) is not { } part) return;
        StylingPart.Place(part, item!.Offset, item.Scale, item.Rotation);
        _dolphine?.SetActive(item.has_dolphin);
        (RoofLight, _currentRoof, _currentRoofTemplate) = (part.Get<StylingLight>(), part, item);
    }

    public void SetActiveRoof(bool isEnable)
    {
        if (_currentRoof == null) return;
        _currentRoof.SetActive(isEnable);
        // With has_dolphin false the deflector stays hidden even when the roof is shown.
        _dolphine?.SetActive(isEnable && _currentRoofTemplate!.has_dolphin);
    }

    public void Release() => _assetBundleCache.Clear();
}

/// <summary>On a roof part of which some pieces can wear the colour of the cabin.</summary>
public sealed class StylingObjectsRoofObject : Component
{
    public SceneObject[] _cabinParts = [];

    public void InstallMaterial(Material cabinMaterial)
    {
        // The whole material list gives way to a single entry, the cabin material itself; pieces
        // without a MeshRenderer are skipped.
        foreach (var part in _cabinParts)
            if (part.Get<MeshRenderer>() is { } renderer) renderer.SharedMaterials = [cabinMaterial];
    }
}

internal static class StylingPart
{
    public static bool IsNone(string? name) => name is null or "" or "null";

    /// <summary>Clears the mount at once, then hangs the named part on it.</summary>
    public static SceneObject? Put(string folder, string? name, SceneObject mount, AssetBundleCache cache)
    {
        cache.Clear();
        // The list is copied first because destroying a child changes the children being walked.
        foreach (var old in mount.Transform.Children.ToArray()) Objects.DestroyNow(old.Object);
        if (IsNone(name)) return null;
        var request = AssetBundleObjectLoader.LoadAsset<SceneObject>(folder + name);
        cache.Add(request);
        if (request?.GetObject<SceneObject>() is not { } model) return null;
        var part = Objects.Clone(model, mount.Transform);
        part.Name = model.Name;
        return part;
    }

    public static void Place(SceneObject part, Vector3 offset, Vector3 scale, Quaternion rotation)
    {
        part.Transform.LocalPosition = offset;
        part.Transform.LocalScale = scale;
        part.Transform.LocalRotation = rotation;
    }
}
