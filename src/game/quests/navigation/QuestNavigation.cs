using System.Collections;
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Traffic;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.Quests;

/// <summary>Leads to the place that the player has chosen, else to the quest that he follows.</summary>
public sealed partial class QuestNavigation : Component, IObserver<PathInfo>
{
    /// <summary>Below 25 m the place is in sight; below 100 m a straight line will do where no road leads.</summary>
    private const float ShortWay = 100, InSight = 25, CheckSeconds = 0.5f;

    /// <summary>Nearer to the middle of its lane the truck is on the road.</summary>
    private const float OnRoad = 6;
    private const string StoredTarget = "WorldPointTarget";
    private const int CandidateCount = 5, SegmentsPerFrame = 50;

    /// <summary>So far may the truck be from the way before another is looked for.</summary>
    public float RecalculatePathDistance = 60;

    [Inject, NotScene] public VehicleChanger VehicleChanger = null!;

    private readonly SerialDisposable CheckRecalculateDisposable = new(), CalculateDistanceDisposable = new();
    private readonly Navigator Nav = new NavigatorBuilder(CandidateCount, CandidateCount).AddFindPathThread().Build();

    /// <summary>The length of the present way has been told.</summary>
    private bool IsBuiltEventThrown;

    /// <summary>Where the truck was when a way was last looked for, and whether the present one is only a straight line.</summary>
    private Vector3 searchedFrom;
    private bool isStraight;

    private static WorldPointTemplate? worldPointTarget;

    static QuestNavigation() => Services.OnReset(static () => worldPointTarget = null);

    public delegate void PathBuilt(Waypoint[] pathWaypoints);
    public delegate void EventChangeTarget();

    /// <summary>Every change of the way; empty when there is none any more.</summary>
    public event PathBuilt? PathBuiltEvent;

    /// <summary>The player has given up the place that he chose.</summary>
    public event EventChangeTarget? WorldPointTargetRemoved;

    /// <summary>Wins over the followed quest, and stays across worlds and restarts.</summary>
    public static WorldPointTemplate? WorldPointTarget
    {
        get => worldPointTarget;
        private set
        {
            worldPointTarget = value;
            if (value != null) Preferences.SetString(StoredTarget, $"{(int)value.GetType()} {value.id}");
            else if (Preferences.Has(StoredTarget)) Preferences.Delete(StoredTarget);
        }
    }

    /// <summary>A place in another world waits until the player is there, and doesn't keep him from following a quest here.</summary>
    public static WorldPointTemplate? TargetHere => worldPointTarget is { } target && target.patch_id == (int)WorldInfo.CurrentPatch ? target : null;

    [field: NotScene] public Waypoint[] PathWaypoints { get; private set; } = [];
    [field: NotScene] public ClosestPoint ClosestWaypoint { get; } = new();

    /// <summary>The present way passes here.</summary>
    public bool IsOnWay => Vector3.Distance(GetPlayerPos(), ClosestWaypoint.PathPoint.Value) < RecalculatePathDistance;

    /// <summary>Metres along the way that is left.</summary>
    [field: NotScene] public float WaypointsDistance { get; private set; }
    public int DistanceToTarget => (int)WaypointsDistance;

    /// <summary>Where the present way leads.</summary>
    [field: NotScene] public Vector3 FinishPoint { get; private set; }

    public static void Reset() => WorldPointTarget = null;

    public void SetWorldPointTarget(WorldPointTemplate worldPointTemplate)
    {
        WorldPointTarget = worldPointTemplate;
        if (QuestsData.CurrentTrackingQuest != null) QuestsData.CurrentTrackingQuest = null;
        CalculatePath(true);
    }

    public void RemoveWorldPointTarget()
    {
        WorldPointTarget = null;
        QuestsData.QuestWithNotValidCondition = null;
        WorldPointTargetRemoved?.Invoke();
        CalculatePath(true);
    }

    public void SetTrackingQuest(QuestState? questState)
    {
        QuestsData.CurrentTrackingQuest = questState;
        if (TargetHere != null) WorldPointTarget = null;
        CalculatePath(true);
    }

    /// <summary>The truck is at a place: perhaps the one that it was led to.</summary>
    public void EnterWorldPointTarget(WorldPointTemplate worldPointTemplate)
    {
        if (!worldPointTemplate.IsSamePlace(WorldPointTarget)) return;
        UITextNotifyController.ShowMessage(Localization.Format("mission.destinationreached", Localization.GetText(worldPointTemplate.title)));
        WorldPointTarget = null;
        CalculatePath(true);
    }

    public Vector3 GetPlayerPos() =>
        WorldInfo.Status.Value == PlayerStatus.ROAD && VehicleChanger.CurrentVehicle.Value is { } truck && truck.Exists() ? truck.Transform.Position : WorldInfo.PlayerPosition;

    public static bool IsDistanceShortEnougn(Vector3 playerPos, Vector3 finishPoint) => MyUtils.getDistanceXZ(playerPos, finishPoint) < ShortWay * ShortWay;

    /// <summary>Nearest first.</summary>
    public List<Vector3> GetSortedPoints(List<QuestManager.QuestPosition> points)
    {
        var player = GetPlayerPos();
        points.Sort((a, b) => Vector3.DistanceSquared(a.Position, player).CompareTo(Vector3.DistanceSquared(b.Position, player)));
        return points.ConvertAll(p => p.Position);
    }

    /// <param name="isDeletePath">The old way goes at once; else it stays until the new one is there.</param>
    public void CalculatePath(bool isDeletePath)
    {
        if (isDeletePath) DropPath(); else StopCalculations();
        var (quest, isUnlocked) = (QuestsData.CurrentTrackingQuest, false);
        if (TargetHere is { } target)
        {
            LeadTo(target.PointPosition());
            return;
        }
        if (quest != null && (isUnlocked = quest.IsUnlock()) && QuestManager.GetQuestPosition(quest) is { } place)
        {
            LeadTo(place.Position);
            return;
        }
        if (isUnlocked && quest!.Status != QuestStatusEnum.Available) QuestsData.CurrentTrackingQuest = null;
        SetPath([]);
    }

    void IObserver<PathInfo>.OnNext(PathInfo value) { }

    /// <summary>It is tried again as soon as the truck has moved on.</summary>
    void IObserver<PathInfo>.OnError(Exception error) => WatchDeviation();

    /// <summary>Out to the road, and from where it ends, it is a straight line.</summary>
    void IObserver<PathInfo>.OnCompleted()
    {
        var way = Nav.Pathfinder.GetWaypointsFromShortestPath();
        if (way.Length > 0) Follow([End(GetPlayerPos()), .. WayOut(), .. way, End(FinishPoint)], false);
        else if (IsDistanceShortEnougn(GetPlayerPos(), FinishPoint)) SetShortPath(GetPlayerPos());
        else Follow([], false);
    }

    protected override void OnStart()
    {
        if (worldPointTarget == null && Preferences.GetString(StoredTarget).Split(' ') is [var type, var id] && int.TryParse(type, out var kind) && int.TryParse(id, out var number))
            worldPointTarget = WorldPointTemplate.Find((WorldPointType)kind, number);
        UIHooks.DistanceToTarget = () => DistanceToTarget;
        Events.instance.AddListener<MissionStart>(MissionStarted);
        Events.instance.AddListener<MissionsClientUpdate>(QuestsUpdated);
        Events.instance.AddListener<WorldPointTriggerEnter>(PlaceReached);
        WatchDeviation();
    }

    protected override void OnFrame() => CalculateClosestToPathIndex();

    protected override void OnDestroy()
    {
        Events.instance.RemoveListener<MissionStart>(MissionStarted);
        Events.instance.RemoveListener<MissionsClientUpdate>(QuestsUpdated);
        Events.instance.RemoveListener<WorldPointTriggerEnter>(PlaceReached);
        UIHooks.DistanceToTarget = null;
        DropPath();
    }

    private void MissionStarted(MissionStart e)
    {
        if (e.IsFirst)
        {
            QuestsData.CurrentTrackingQuest = e.QuestState;
            WorldPointTarget = null;
        }
        CalculatePath(true);
    }

    private void QuestsUpdated(MissionsClientUpdate e)
    {
        // He chose it in another world, and has followed a quest there since. Right after a start no quest is known yet.
        if (TargetHere != null && QuestsData.CurrentTrackingQuest != null) QuestsData.CurrentTrackingQuest = null;
        if (QuestsData.CurrentTrackingQuest is { } quest)
        {
            if (quest.Status is QuestStatusEnum.Completed or QuestStatusEnum.Rewarded or QuestStatusEnum.Failed or QuestStatusEnum.Cancelled) QuestsData.CurrentTrackingQuest = null;
            else if (QuestManager.GetQuestPosition(quest) is not { } place || Vector3.DistanceSquared(place.Position, FinishPoint) < 1e-10f) return;
        }
        CalculatePath(true);
    }

    private void PlaceReached(WorldPointTriggerEnter e) => EnterWorldPointTarget(e.WorldPointTemplate);

    private void LeadTo(Vector3 finish)
    {
        FinishPoint = finish;
        var player = searchedFrom = GetPlayerPos();
        if (IsInSight(player)) { SetShortPath(player); return; }
        IsBuiltEventThrown = false;
        Nav.StartCalculation(player, finish, this);
    }

    /// <summary>From a yard it leads straight out to the road: whoever aims at the end of the first piece may have a fence before him.</summary>
    private Waypoint[] WayOut()
    {
        var (player, first) = (GetPlayerPos(), Nav.Pathfinder.GetShortestPath().Path.First!.Value);
        var (start, piece) = (first.StartPoint.Position, first.EndPoint.Position - first.StartPoint.Position);
        var nearest = start + piece * Math.Clamp(Vector3.Dot(player - start, piece) / MathF.Max(piece.LengthSquared(), 1e-3f), 0, 1);
        return Vector3.DistanceSquared(player, nearest) > OnRoad * OnRoad ? [End(nearest)] : [];
    }

    private bool IsInSight(Vector3 player) => MyUtils.getDistanceXZ(player, FinishPoint) < InSight * InSight;

    private void SetShortPath(Vector3 playerPos) => Follow([End(playerPos), End(FinishPoint)], true);

    private static Waypoint End(Vector3 p) => new(Guid.Empty, p.X, p.Y, p.Z, false, Traffic.PointType.LocalPoint, CrossroadType.None, AccessType.Gps, CarSize.All);

    private void Follow(Waypoint[] path, bool straight)
    {
        isStraight = straight;
        SetPath(path);
        CalculateClosestToPathIndex();
        WatchDeviation();
        CalculateDistanceDisposable.Disposable = StartRoutine(PathLengthRoutine());
    }

    private void SetPath(Waypoint[] path)
    {
        PathWaypoints = path;
        PathBuiltEvent?.Invoke(path);
    }

    private void DropPath()
    {
        StopCalculations();
        SetPath([]);
        WaypointsDistance = 0;
        CalculateClosestToPathIndex();
    }

    private void StopCalculations()
    {
        Nav.StopCalculations();
        CheckRecalculateDisposable.Disposable = CalculateDistanceDisposable.Disposable = null;
    }

    private void WatchDeviation() =>
        CheckRecalculateDisposable.Disposable = Observable.Interval(TimeSpan.FromSeconds(CheckSeconds), Clocks.Unscaled).Subscribe(_ => CheckPathRecalculate());

    private void CheckPathRecalculate()
    {
        if (TargetHere == null && QuestsData.CurrentTrackingQuest == null) return;
        var player = GetPlayerPos();
        // Nothing is left of a way whose end lies behind the truck, but the place is not reached yet.
        var isLastPiece = isStraight || ClosestWaypoint.Index.Value == PathWaypoints.Length - 1;
        if (IsInSight(player) || isLastPiece && IsDistanceShortEnougn(player, FinishPoint)) { SetShortPath(player); return; }
        // What was searched from here leads to nothing better.
        var hasMoved = Vector3.DistanceSquared(player, searchedFrom) > RecalculatePathDistance * RecalculatePathDistance;
        if (!hasMoved) return;
        var next = ClosestWaypoint.Index.Value is var i and >= 0 && i < PathWaypoints.Length ? PathWaypoints[i].Position : FinishPoint;
        if (PathWaypoints.Length == 0 || Vector3.DistanceSquared(player, next) > RecalculatePathDistance * RecalculatePathDistance) CalculatePath(false);
    }

    /// <summary>Keeps the length of what is left; a long way takes several frames.</summary>
    private IEnumerator PathLengthRoutine()
    {
        while (true)
        {
            var (distance, path, first) = (0f, PathWaypoints, ClosestWaypoint.Index.Value);
            var quest = QuestsData.CurrentTrackingQuest;
            if ((TargetHere != null || quest != null) && first >= 0 && first < path.Length)
            {
                var from = ClosestWaypoint.PathPoint.Value;
                for (var i = first; i < path.Length - 1; i++)
                {
                    distance += Vector3.Distance(path[i].Position, path[i + 1].Position);
                    if ((i - first + 1) % SegmentsPerFrame == 0) yield return null;
                }
                distance += Vector3.Distance(from, path[first].Position);
            }
            WaypointsDistance = distance;
            TellLength(distance);
            yield return null;
        }
    }

    private void TellLength(float distance)
    {
        if (IsBuiltEventThrown) return;
        var quest = QuestsData.CurrentTrackingQuest;
        if (TargetHere == null && quest == null) return;
        IsBuiltEventThrown = true;
        if (TargetHere is { } target) QuestEvent.PathToWorldPointCalculated(target, distance); else QuestEvent.PathToQuestCalculated(quest!, distance);
    }
}
