/*
 * Chooses which markers belong to the world that MapRule shows, and hands them to
 * UIMapMarkersManager; the truck's sprite it places itself. Refresh rebuilds the choice, after
 * Init for a new world or when the component is enabled again. Project then hides distant small
 * jobs and has the markers placed anew; it also runs when missions change or the camera moves.
 * MapRule must have set its PatchID before Init, since the filters compare with it.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Game.Truck;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.Map;

/// <summary>What stands on the large map: places, deliveries, names, and the truck.</summary>
public sealed class MapMarkersManager : Component
{
    private const int TruckFrames = 5;
    private const float GarageFocusSeconds = 0.5f;

    public UIMapMarkersManager? uiManager;
    public MapRule? MapRule;
    public SpriteRenderer? truckMarker;

    /// <summary>Small jobs are shown only to those who are near; metres.</summary>
    public float AdditionalQuestsMarkerDistance = 250;

    [Inject, NotScene] public QuestManager QuestManager = null!;
    [Inject, NotScene] public VehicleChanger VehicleChanger = null!;
    /// <summary>
    /// Assigning a new subscription disposes the one before, so repeated refreshes don't pile up
    /// timers.
    /// </summary>
    private readonly SerialDisposable TruckMarkerPosDisposable = new(), Disposables = new();
    [NotScene] private MapTunnel[] Tunnels = [];

    public SpriteRenderer? TruckMarker => truckMarker;

    public void Init(MapTunnel[] tunnels)
    {
        Tunnels = tunnels;
        uiManager!.SetNodeMarkers(MapMarkers.Instance.Templates.Where(m => (int)m.patch_id == MapRule!.PatchID));
        Refresh();
    }

    public void UpdateZoom()
    {
        // Grows with the camera's height to look equally large: at twice MinY the share is 2.
        truckMarker!.Transform.LocalScale = new Vector3(MapRule!.mapCamera!.HeightShare);
        uiManager!.UpdateZoom();
    }

    /// <summary>All garages of the player in the world that is shown.</summary>
    public void MoveMapToAverageGaragePos()
    {
        var garages = uiManager!.SelectableGarageMarkers;
        // Garages at x 100 and 300 give 200. With none the map stays, and nothing is divided by
        // zero.
        if (garages.Count > 0) MapRule!.SetFocusOnPositionMinScale(garages.Aggregate(Vector3.Zero, (sum, marker) => sum + marker.MapPosition) / garages.Count, GarageFocusSeconds);
    }

    /// <summary>One delivery alone, with both its ends.</summary>
    public void SetJournalQuestMarkers(QuestState questState)
    {
        var ends = questState.FinishPoints.Select(p => (p, PointType.END));
        var points = questState.GetStartPoint() is { } start ? ends.Prepend((start, PointType.START)) : ends;
        uiManager!.SetJournalQuestMarkers(questState, points.Where(p => p.Item1.is_marker_visible && p.Item1.patch_id == MapRule!.PatchID));
    }

    protected override void OnEnable()
    {
        Events.instance.AddListener<MissionsClientUpdate>(MissionsUpdateListener);
        // While PatchID is 0 no world is loaded, and Init will refresh. Later openings of the same
        // world skip Init's work, so the refresh happens here.
        if (MapRule!.PatchID != 0) Refresh();
        Disposables.Disposable = Observable.EveryValueChanged(this, static m => m.MapRule!.mapCamera!.Camera!.Transform.Version, Frames.Late).Subscribe(_ => Project());
    }

    protected override void OnDisable()
    {
        Events.instance.RemoveListener<MissionsClientUpdate>(MissionsUpdateListener);
        // Null ends what runs but leaves both holders usable for the next OnEnable; disposing the
        // holders themselves would not.
        Disposables.Disposable = TruckMarkerPosDisposable.Disposable = null;
    }

    private void MissionsUpdateListener(MissionsClientUpdate e)
    {
        SetQuestMarkers();
        // New markers need their places even if the camera stands still.
        Project();
    }

    private void Refresh()
    {
        SetQuestMarkers();
        IEnumerable<WorldPointTemplate> places =
        [
            .. LicensePointsTemplates.Instance.Templates, .. CustomsPointsTemplates.Instance.Templates, .. RecoveryPointsTemplates.Instance.Templates,
            .. MultiResourceRestoreTemplates.Instance.Templates, .. GaragePointsTemplates.Instance.Templates,
        ];
        uiManager!.SetWorldPointMarkers(places.Where(p => p.CanCreateMarker(MapRule!.PatchID)));
        CreateUpdateTruckMarkerPos();
        Project();
    }

    /// <summary>
    /// At least one QuestState is required because CheckAdditionalQuestsVisibility reads the first.
    /// </summary>
    private void SetQuestMarkers() => uiManager!.SetQuestMarkers(QuestManager.GetQuestWorldPoints().OfType<QuestWorldPoint>()
        .Where(p => p.Exists() && p.QuestState.Count > 0 && p.WayPoint.is_marker_visible && p.WayPoint.patch_id == MapRule!.PatchID));

    private void Project()
    {
        CheckAdditionalQuestsVisibility();
        uiManager!.UpdateMarkersPositions();
        uiManager.UpdateMarkersDistance();
    }

    private void CheckAdditionalQuestsVisibility()
    {
        foreach (var marker in uiManager!.QuestMarkers)
        {
            if (marker.QuestWorldPoint is not { QuestType: QuestType.PASSENGER or QuestType.ADDITIONAL, PointType: PointType.START } point) continue;
            // Squares are compared to spare the root. At 150 and 200 metres along two axes, 22500
            // + 40000 equals 250 squared, so the marker is already hidden; a job in Routing stays
            // shown at any distance.
            marker.IsHidden = point.QuestState[0].Status != QuestStatusEnum.Routing &&
                Vector3.DistanceSquared(point.Transform.Position, VehicleChanger.CurrentPosition()) >= AdditionalQuestsMarkerDistance * AdditionalQuestsMarkerDistance;
        }
    }

    private void CreateUpdateTruckMarkerPos()
    {
        var isHere = MapRule!.PatchID == (int)WorldInfo.CurrentPatch;
        truckMarker!.Object.SetActive(isHere);
        TruckMarkerPosDisposable.Disposable = null;
        if (!isHere) return;
        // Placed at once, not only after the first five frames, because UncoverTruck reads the
        // marker's position.
        UpdateTruckMarkerPos();
        TruckMarkerPosDisposable.Disposable = Observable.IntervalFrame(TruckFrames, Frames.Late).Subscribe(_ => UpdateTruckMarkerPos());
        UncoverTruck();
    }

    private void UpdateTruckMarkerPos()
    {
        // Off the road, or without a living vehicle, the player's stored place and rotation are
        // used.
        var pose = WorldInfo.Status.Value == PlayerStatus.ROAD && VehicleChanger.CurrentVehicle.Value is { } truck && truck.Exists()
            ? truck.Transform.Pose
            : new Pose(WorldInfo.PlayerPosition, WorldInfo.PlayerRotation);
        // Without its height the direction ignores slopes, so the marker stays level.
        var forward = Vector3.Transform(Vector3.UnitZ, pose.Rotation) with { Y = 0 };
        // Twice Above is 12 over the roads, which keeps the truck over the way's line at 6. The
        // quarter turn about X lays the sprite flat.
        truckMarker!.Transform.Pose = new Pose(MapRule!.WorldPositionToMap(pose.Position, true) + LineOnMap.Above * 2, Turn.Look(forward, Vector3.UnitY) * Turn.FromEuler(90, 0, 0));
    }

    /// <summary>Land over a road is lifted off where the truck is below it.</summary>
    private void UncoverTruck()
    {
        var place = truckMarker!.Transform.Position;
        foreach (var tunnel in Tunnels)
        {
            if (!tunnel.Exists()) continue;
            // One collider around the truck is enough to hide the piece, and a piece without
            // colliders stays shown. Only X and Z are compared, so height plays no part, and a
            // truck exactly on an edge counts as outside.
            tunnel.SetActive(!Array.Exists(tunnel.Colliders, c => c.Bounds is var b && place.X > b.Min.X && place.X < b.Max.X && place.Z > b.Min.Z && place.Z < b.Max.Z));
        }
    }
}
