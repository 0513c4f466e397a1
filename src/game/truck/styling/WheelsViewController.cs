/*
 * Puts wheel models on the front and rear disks of a truck. SetWheelsView picks one disk item from
 * the templates and passes it to SetWheelView, which turns quality and disk name into a path and,
 * if that path is new, empties the cache and has Put refill both lists. The lists share this
 * cache, which takes the load requests and what SetCubeMap returns.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Truck;

/// <summary>The wheels that one sees.</summary>
public sealed class WheelsViewController : Component
{
    public WheelView _wheelView = new();

    public WheelView WheelView => _wheelView;

    /// <summary>Several disks: the last one wins. None: the truck's own.</summary>
    public void SetWheelsView(SettingsData.Qualities quality, StylingTemplate[] templates) =>
        _wheelView.SetWheelView(quality, templates.Select(t => t.item?.styling_item_wheel_disk).LastOrDefault(d => d != null));

    public Vector3 GetWheelsPosition() => Transform.Position;

    protected override void OnDestroy() => _wheelView.Release();
}

[Serializable]
public sealed class WheelView
{
    public List<WheelDisk> _frontWheels = [], _backWheels = [];

    private readonly AssetBundleCache _assetBundleCache = new();
    [NotScene] private string shown = "";

    public enum WheelSide { LEFT = 0, RIGHT = 1 }

    public void SetWheelView(SettingsData.Qualities quality, StylingItemWheelDisk? wheelDisk)
    {
        var name = wheelDisk?.disk_prefab is { Length: > 0 } disk && disk != "null" ? disk : "Default";
        // Quality is part of the path, so a change of quality swaps the wheels even if the disk
        // stays. High without a disk gives Prefabs/Styling/Wheels/High/Default, to which
        // _Front_High and _Rear_High are added.
        var path = $"Prefabs/Styling/Wheels/{quality}/{name}";
        if (path == shown) return;
        shown = path;
        // Emptied once before both calls: done inside Put, the rear wheels would drop what the
        // front ones had just added.
        Release();
        Put(_frontWheels, $"{path}_Front_{quality}");
        Put(_backWheels, $"{path}_Rear_{quality}");
    }

    public MeshRenderer[] GetWheelMeshes() =>
        [.. _frontWheels.Concat(_backWheels).Select(d => d.Parent?.GetInChildren<MeshRenderer>(true)).OfType<MeshRenderer>()];

    public void Release() => _assetBundleCache.Clear();

    private void Put(List<WheelDisk> disks, string path)
    {
        if (disks.Count == 0) return;
        var request = AssetBundleObjectLoader.LoadAsset<SceneObject>(path);
        _assetBundleCache.Add(request);
        foreach (var disk in disks)
        {
            if (disk.Parent == null) continue;
            foreach (var old in disk.Parent.Transform.Children.ToArray()) Objects.DestroyNow(old.Object);
            if (request?.GetObject<SceneObject>() is not { } model) continue;
            var wheel = Objects.Clone(model, disk.Parent.Transform);
            wheel.Name = model.Name;
            wheel.Transform.LocalPosition = default;
            wheel.Transform.LocalRotation = Quaternion.Identity;
            // One model serves both sides; on the right it is mirrored across x, so a scale of (1,
            // 1, 1) becomes (-1, 1, 1).
            if (disk.Side == WheelSide.RIGHT) wheel.Transform.LocalScale *= new Vector3(-1, 1, 1);
            _assetBundleCache.Add(ChangeQubeMap.SetCubeMap(wheel));
        }
    }

    [Serializable]
    public sealed class WheelDisk
    {
        public WheelSide Side;
        public SceneObject? Parent;
    }
}
