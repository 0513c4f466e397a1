/*
 * Fills the small map with signs cloned from templates and keeps them in step with the game. Each
 * kind of place has its own list, and AllMarkers is the union that scaling, turning and sorting
 * work on, so a change to one of the lists must be followed by UpdateAllMarkersList. Signs for
 * recovery, licences and customs are made once at the start; those for quests and garages are
 * brought up to date by events. While the road window is active, OnLate moves the camera first and
 * then fits the arrow, the signs and the path line to it.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using R3;

namespace Haulvane.Game.Map;

/// <summary>What lies on the small map: the truck, the way ahead, and signs for all places. They stand where the real ones are.</summary>
public sealed class MiniMapWorldRoad : Component
{
    /// <summary>Signs hover, so that no slope cuts them.</summary>
    private static readonly Vector3 raised = new(0, 12, 0);

    public MiniMapCamera? Camera;
    public SpriteRenderer? PlayerArrowSprite;
    public MiniMapWorldRoadGpsDrawer? GpsDrawer;
    public UIMiniMapGarageMarker? GarageMarkerTemplate, GarageBuyMarkerTemplate;
    public UIMiniMapMarker? LicenseMarkerTemplate, CustomsMarkerTemplate, SingleMarkerTemplate, TripleMarkerTemplate;
    public UIMiniMapQuestMarker? QuestMarkerTemplate;

    /// <summary>How much larger things are drawn at full speed.</summary>
    public float MarkersScalingCoeff = 1.7f, PathLineScalingCoeff = 1.6f;
    /// <summary>
    /// OverlapDistance is both the limit below which two quest signs count as overlapping and their
    /// gap at the lowest camera. ZoomCoeff is the share added to that gap at the highest.
    /// </summary>
    public float OverlapDistance = 22, ZoomCoeff = 0.9f;

    [Inject, NotScene] public VehicleChanger VehicleChanger = null!;
    [Inject, NotScene] public QuestManager QuestManager = null!;
    [Inject, NotScene] public QuestPointsManager QuestPointsManager = null!;

    private readonly List<UIMiniMapMarker> AllMarkers = [], LicenseMarkers = [], CustomsMarkers = [], RecoveryMarkers = [];
    private readonly List<UIMiniMapGarageMarker> GarageMarkers = [];
    private readonly List<UIMiniMapQuestMarker> QuestMarkers = [];
    private readonly SerialDisposable _garageDisposable = new();
    /// <summary>
    /// All signs and the arrow share one eased scale, so a sign made later has the size of the
    /// others after the next UpdateContentScale.
    /// </summary>
    private float arrowInitScale = 1, scale = 1;
    private Comparison<UIMiniMapMarker>? farthestFirst;

    protected override void OnStart()
    {
        foreach (var template in new UIMiniMapMarker?[] { GarageMarkerTemplate, GarageBuyMarkerTemplate, LicenseMarkerTemplate, CustomsMarkerTemplate, SingleMarkerTemplate, TripleMarkerTemplate, QuestMarkerTemplate })
            template?.Object.SetActive(false);
        // X stands for all axes, since UpdateContentScale writes one number to all three.
        arrowInitScale = PlayerArrowSprite!.Transform.LocalScale.X;
        // The arguments are swapped to sort by falling distance. The camera's position is read at
        // each comparison, so the same delegate serves every frame.
        farthestFirst = (a, b) => Vector3.DistanceSquared(b.Transform.Position, Camera!.Transform.Position).CompareTo(Vector3.DistanceSquared(a.Transform.Position, Camera.Transform.Position));
        SetRestoreMarkers(RecoveryPointsTemplates.Instance.Templates);
        SetRestoreMarkers(MultiResourceRestoreTemplates.Instance.Templates);
        SceneLoader.instance.AllSceneLoaded += AllScenesLoaded;
        Events.instance.AddListener<MissionsClientUpdate>(QuestsUpdated);
        Events.instance.AddListener<MissionDialogClosed>(DialogClosed);
        Events.instance.AddListener<TeleportTruck>(Teleported);
        _garageDisposable.Disposable = Disposable.Combine(
            ConditionChecker.ConditionUpdate.Subscribe(_ => UpdateGarages()),
            PlayerGarage.UpdateGarages.Subscribe(_ => UpdateGarages()));
        UpdateGarages();
        SetMarkers(LicensePointsTemplates.Instance.Templates, LicenseMarkers, LicenseMarkerTemplate!);
        SetMarkers(CustomsPointsTemplates.Instance.Templates, CustomsMarkers, CustomsMarkerTemplate!);
        // This comes last because SetMarkers doesn't touch AllMarkers: the licence and customs
        // signs get in through the merge at the end of this call.
        SetQuestMarkers();
    }

    protected override void OnDestroy()
    {
        SceneLoader.instance.AllSceneLoaded -= AllScenesLoaded;
        Events.instance.RemoveListener<MissionsClientUpdate>(QuestsUpdated);
        Events.instance.RemoveListener<MissionDialogClosed>(DialogClosed);
        Events.instance.RemoveListener<TeleportTruck>(Teleported);
        _garageDisposable.Dispose();
    }

    protected override void OnLate()
    {
        // Nobody looks at it behind another window.
        var isSeen = CurrentWindow.ActiveWindowType.Value == CurrentWindow.WindowType.ROAD;
        var eye = Camera!.Get<Camera>()!;
        // Behind a dialog, only its own points counted.
        if (isSeen && !eye.Enabled) SetQuestMarkers();
        eye.Enabled = isSeen;
        if (!isSeen) return;
        // The order matters: UpdatePosition uses the distance eased here, the signs copy the
        // rotation it sets, and sorting needs the final places of camera and signs.
        Camera.UpdateDistToCamera();
        Camera.UpdatePosition();
        UpdateArrowPosition();
        UpdateContentScale();
        UpdateContentRotation();
        UpdateQuestMarkersDistance();
        UpdateMarkersDrawOrder();
    }

    private void AllScenesLoaded(string sceneName, float delay)
    {
        // The handler removes itself, so only the first report sets the camera; OnDestroy may
        // remove it again without harm.
        SceneLoader.instance.AllSceneLoaded -= AllScenesLoaded;
        Camera!.SetInitialRotation();
    }

    /// <summary>
    /// The camera turns only while the truck drives forwards, so after a jump it would keep the old
    /// heading until then. This sets the heading at once and returns the camera to its lowest
    /// distance.
    /// </summary>
    private void Teleported(TeleportTruck e) => Camera!.SetInitialRotation();
    private void QuestsUpdated(MissionsClientUpdate e) => SetQuestMarkers();
    private void DialogClosed(MissionDialogClosed e) => SetQuestMarkers();

    private void UpdateArrowPosition()
    {
        if (VehicleChanger.CurrentVehicle.Value is not { } truck || !truck.Exists()) return;
        // The quarter turn about x lays the upright sprite flat in the truck's own frame, so it
        // follows heading and slope alike.
        PlayerArrowSprite!.Transform.Pose = new Pose(truck.Transform.Position + raised, truck.Transform.Rotation * Turn.FromEuler(90, 0, 0));
    }

    private void UpdateContentRotation()
    {
        var facing = Camera!.Transform.Rotation;
        foreach (var marker in AllMarkers) marker.Transform.Rotation = facing;
    }

    private void UpdateContentScale()
    {
        var (share, speed) = (Camera!.EaseShare, Camera.SpeedShare);
        // Moves a share of the way to the wanted scale. At 52.5 km/h the speed share is 0.5 and
        // the goal 1.35; with an ease share of 0.024 a scale of 1 becomes 1.0084. The share never
        // exceeds 1, so it can't overshoot.
        scale += ((MarkersScalingCoeff - 1) * speed + 1 - scale) * share;
        PlayerArrowSprite!.Transform.LocalScale = new Vector3(arrowInitScale * scale);
        foreach (var marker in AllMarkers) marker.Transform.LocalScale = new Vector3(scale);
        GpsDrawer!.LineWidth += (GpsDrawer.InitWidth * ((PathLineScalingCoeff - 1) * speed + 1) - GpsDrawer.LineWidth) * share;
    }

    private void SetQuestMarkers()
    {
        // All are hidden first, and SetQuestPoint shows those whose point still counts. The rest
        // stay in the list, to be found by id when their point returns.
        foreach (var marker in QuestMarkers) marker.Hide();
        foreach (var point in QuestManager.GetQuestWorldPoints())
        {
            if (!point.Exists() || point.QuestState.Count == 0 || !point.WayPoint.is_marker_visible || point.WayPoint.patch_id != (int)WorldInfo.CurrentPatch) continue;
            var marker = QuestMarkers.Find(m => m.QuestWorldPoint?.Id == point.Id);
            if (marker == null)
            {
                marker = Objects.Clone(QuestMarkerTemplate!, QuestMarkerTemplate!.Transform.Parent);
                marker.Object.Name = point.Name;
                // MapCoords keeps the true place, because UpdateQuestMarkersDistance moves
                // LocalPosition. Both are set only here, so a known point keeps its first place.
                marker.MapCoords = marker.Transform.LocalPosition = point.Transform.Position + raised;
                QuestMarkers.Add(marker);
            }
            marker.SetQuestPoint(point);
        }
        UpdateAllMarkersList();
    }

    /// <summary>Two signs that would cover each other move apart, the farther the higher the camera is.</summary>
    private void UpdateQuestMarkersDistance()
    {
        var camera = Camera!;
        // With the defaults the gap is 22 at a camera distance of 130, 31.9 at 190 and 41.8 at
        // 250. The two limits must differ, as their difference is the divisor.
        var gap = OverlapDistance * (ZoomCoeff * (camera.CurrentCameraDist - camera.MinCameraDist) / (camera.MaxCameraDist - camera.MinCameraDist) + 1);
        for (var i = 0; i < QuestMarkers.Count; i++)
            for (var j = i + 1; j < QuestMarkers.Count; j++)
            {
                var (a, b) = (QuestMarkers[i], QuestMarkers[j]);
                // Measured between the true places, not the shifted ones, so the shift doesn't add
                // up from frame to frame and a pair doesn't flip in and out as the gap grows.
                if (Vector3.DistanceSquared(a.MapCoords, b.MapCoords) >= OverlapDistance * OverlapDistance) continue;
                // Each sign goes half the gap from the middle: two that are 10 apart, at a gap of
                // 22, end up 11 to either side.
                var (way, middle) = (Num.Normalize(b.MapCoords - a.MapCoords) * gap / 2, (a.MapCoords + b.MapCoords) / 2);
                (a.Transform.LocalPosition, b.Transform.LocalPosition) = (middle - way, middle + way);
            }
    }

    private void UpdateMarkersDrawOrder()
    {
        AllMarkers.Sort(farthestFirst!);
        // The counter runs on through all signs: one with three renderers takes 1 to 3 and the
        // next starts at 4. Nearer signs so cover farther ones, and the arrow gets the last
        // number, above them all.
        var order = 1;
        foreach (var marker in AllMarkers) marker.UpdateSpriteOrder(ref order);
        PlayerArrowSprite!.SortingOrder = order;
    }

    private void UpdateAllMarkersList()
    {
        AllMarkers.Clear();
        AllMarkers.AddRange([.. RecoveryMarkers, .. QuestMarkers, .. LicenseMarkers, .. CustomsMarkers, .. GarageMarkers]);
    }

    /// <summary>Bought ones change their sign; others appear when the player may see them.</summary>
    private void UpdateGarages()
    {
        foreach (var garage in GaragePointsTemplates.Instance.Templates)
        {
            var type = PlayerGarage.Type(garage);
            if (GarageMarkers.Find(m => m.Template?.id == garage.id) is { } known)
            {
                // A sign of unchanged type stays as it is. Otherwise it is destroyed and made anew
                // below, since owned garages and those for sale have different templates.
                if (known.Type == type) continue;
                GarageMarkers.Remove(known);
                Objects.Destroy(known.Object);
            }
            if (!garage.CanCreatePoint((int)WorldInfo.CurrentPatch)) continue;
            var marker = Make((PlayerGarage.HasGarage(garage) ? GarageMarkerTemplate : GarageBuyMarkerTemplate)!, garage);
            // Stores the id and type that the next update compares with.
            marker.Initialize(garage, type);
            GarageMarkers.Add(marker);
        }
        UpdateAllMarkersList();
    }

    private void SetMarkers(IEnumerable<WorldPointTemplate> rows, List<UIMiniMapMarker> list, UIMiniMapMarker template)
    {
        foreach (var marker in list) Objects.Destroy(marker.Object);
        list.Clear();
        list.AddRange(rows.Where(row => row.CanCreatePoint((int)WorldInfo.CurrentPatch)).Select(row => Make(template, row)));
    }

    private void SetRestoreMarkers(IEnumerable<WorldPointTemplate> rows)
    {
        foreach (var row in rows)
        {
            if (row.patch_id != (int)WorldInfo.CurrentPatch || !row.is_enabled) continue;
            // Rows of the other table restore several things and get the triple sign. A recovery
            // point needs show_on_map and a resource from 1 to 3, or it gets no sign.
            if (row is not RecoveryPointTemplate point) { RecoveryMarkers.Add(Make(TripleMarkerTemplate!, row)); continue; }
            if (!point.show_on_map || IconOf(point.resource_id) is not { } icon) continue;
            var marker = Make(SingleMarkerTemplate!, row);
            // The template must list at least one renderer, and the first one carries the icon.
            marker.SpriteRenderers[0].Sprite = icon;
            RecoveryMarkers.Add(marker);
        }
    }

    private static Sprite? IconOf(int resource) => resource switch { 1 => Icons.Load("UI/MarkerIcons/ico_AZS"), 2 => Icons.Load("UI/MarkerIcons/ico_cafe"), 3 => Icons.Load("UI/MarkerIcons/ico_STO"), _ => null };

    private static T Make<T>(T template, WorldPointTemplate row) where T : UIMiniMapMarker
    {
        var marker = Objects.Clone(template, template.Transform.Parent);
        // The templates were switched off in OnStart, so a clone has to be switched on.
        marker.Object.SetActive(true);
        marker.Transform.LocalPosition = row.PointPosition() + raised;
        return marker;
    }
}
