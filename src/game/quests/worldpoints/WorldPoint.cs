/*
 * Places the markers of each kind in the current world and keeps track of which one the truck is
 * at. A manager walks through its rows on start, and Make clones the model and ties the point on
 * it to its row and manager. From then on the point's triggers write to the manager's
 * CurrentWorldPoint, which others subscribe to and may also empty or set again. HasTruck is
 * therefore kept apart from it and changes only with the triggers.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using R3;

namespace Haulvane.Game.Quests;

/// <summary>A place beside the road that serves the truck. Its signs make way while the truck stands there.</summary>
public abstract class WorldPoint<T> : Component where T : WorldPointTemplate
{
    public SceneObject[] _meshsIcon = [];

    [NotScene] private WorldPointsManager<T>? _manager;

    [field: NotScene] public T PointTemplate { get; private set; } = null!;

    /// <summary>The truck stands here, whatever window covers the road.</summary>
    public bool HasTruck { get; private set; }

    public void Initialize(T point, WorldPointsManager<T> manager) => (PointTemplate, _manager) = (point, manager);

    public void SetMeshEnable(bool enable) { foreach (var o in _meshsIcon) o.SetActive(enable); }

    /// <summary>
    /// Multiplies the scale the model already has, so a second call adds to the first: 2 and then 3
    /// make it six times as large.
    /// </summary>
    public virtual void SetScale(float value) => Transform.LocalScale *= value;

    protected override void OnTriggerEnter(Collider other)
    {
        // The clone is active before Make calls Initialize; until then there is no manager to
        // report to, and a trigger is passed over.
        if (_manager == null) return;
        HasTruck = true;
        SetMeshEnable(false);
        _manager.CurrentWorldPoint.Value = this;
        WorldEvents.WorldPointTriggerEnter(PointTemplate);
    }

    protected override void OnTriggerExit(Collider other)
    {
        if (_manager == null) return;
        HasTruck = false;
        SetMeshEnable(true);
        // Where two places of a kind overlap, the truck may enter B before it leaves A. B is
        // current by then, and leaving A must not clear it.
        if (_manager.CurrentWorldPoint.Value == this) _manager.CurrentWorldPoint.Value = null;
    }
}

/// <summary>Puts all places of one kind into the world.</summary>
public abstract class WorldPointsManager<T> : Component where T : WorldPointTemplate
{
    private readonly AssetBundleCache _assetBundleCache = new();

    /// <summary>Where the truck stands.</summary>
    [field: NotScene] public ReactiveProperty<WorldPoint<T>?> CurrentWorldPoint { get; } = new(null);

    /// <summary>Null when it belongs to another world, is closed, or has no model.</summary>
    public SceneObject? CreateWorldPoint(WorldPointTemplate point, string path)
    {
        if (WorldInfo.GetCurrentPatch() is not { } world || !point.CanCreatePoint(world.id)) return null;
        var request = AssetBundleObjectLoader.LoadAsset<SceneObject>(path);
        // Kept before the model is checked, so that OnDestroy clears the request even if no marker
        // came of it.
        _assetBundleCache.Add(request);
        if (request?.GetObject<SceneObject>() is not { } model) return null;
        var made = Objects.Clone(model, Transform, new Pose(point.PointPosition(), Quaternion.Identity));
        made.SetActive(true);
        return made;
    }

    protected WorldPoint<T>? Make(T row, string path)
    {
        // Null passes through: a row without a marker, or a model without a matching point, gives
        // null, and callers have to allow for that.
        var point = CreateWorldPoint(row, path)?.Get<WorldPoint<T>>();
        point?.Initialize(row, this);
        return point;
    }

    protected override void OnDestroy() => _assetBundleCache.Clear();
}

/// <summary>
/// Has no code of its own; it closes the generic type, and Make finds it on the model as
/// WorldPoint&lt;CustomsPointTemplate&gt;.
/// </summary>
public sealed class CustomsWorldPoint : WorldPoint<CustomsPointTemplate>;

public sealed class CustomsPointsManager : WorldPointsManager<CustomsPointTemplate>
{
    /// <summary>
    /// The rows of all worlds are tried; CreateWorldPoint turns down those that do not belong here.
    /// </summary>
    protected override void OnStart() { foreach (var row in CustomsPointsTemplates.Instance.Templates) Make(row, "Prefabs/WorldPoints/CustomsPointsMarkers/Marker_Customs"); }
}

public sealed class LicenseWorldPoint : WorldPoint<LicensePointTemplate>;

public sealed class LicensePointsManager : WorldPointsManager<LicensePointTemplate>
{
    protected override void OnStart() { foreach (var row in LicensePointsTemplates.Instance.Templates) Make(row, "Prefabs/WorldPoints/LicensePointsMarkers/Marker_License"); }
}

public sealed class MultiRecoveryWorldPoint : WorldPoint<MultiResourceRestoreTemplate>;

public sealed class MultiRecoveryPointsManager : WorldPointsManager<MultiResourceRestoreTemplate>
{
    protected override void OnStart()
    {
        // The row's radius serves as the factor for the scale, so a radius of 1 leaves the model
        // at its own size.
        foreach (var row in MultiResourceRestoreTemplates.Instance.Templates) Make(row, "Prefabs/WorldPoints/MultiRecoveryPointsMarkers/Marker_MultiRecovery")?.SetScale(row.radius);
    }
}
