/*
 * Lays a fixed set of arrow clones on the road along the quest route. The setting decides whether
 * new routes are listened to; each one is smoothed, cut into spaced points and kept in
 * _pathPoints. While there are points, a frame timer moves the arrows to those that begin nearest
 * to the navigation's closest place on the path. An empty route stops the timer and hides the
 * arrows.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Game.Traffic;
using R3;

namespace Haulvane.Game.Map;

/// <summary>Arrows on the road ahead that show the way, for those who want them.</summary>
public sealed class WorldGpsDrawer : Component
{
    /// <summary>Above the lane's points.</summary>
    private const float Height = 0.1f, BendStep = 0.1f;
    private const int RefreshFrames = 2;

    public int _arrowsCount = 10;
    public float _distanceBetweenArrows = 8;
    public WorldGpsArrow? _arrowTemplate;

    [Inject, NotScene] public QuestNavigation _questNavigation = null!;
    private readonly List<WorldGpsArrow> _gpsArrows = [];
    private readonly SerialDisposable _recalculateDisposable = new();
    private List<Vector3> _pathPoints = [];

    protected override void OnStart()
    {
        _arrowTemplate!.Object.SetActive(false);
        if (!ConfigClientCommon.Instance.NavigationArrowEnabled) { Object.SetActive(false); return; }
        for (var i = 0; i < _arrowsCount; i++) _gpsArrows.Add(Objects.Clone(_arrowTemplate, _arrowTemplate.Transform.Parent));
        SettingsData.NavigationArrowEnable.Subscribe(Switch).AddTo(this);
    }

    protected override void OnDestroy()
    {
        _recalculateDisposable.Dispose();
        if (_questNavigation.Exists()) _questNavigation.PathBuiltEvent -= PathBuiltEvent;
    }

    private void Switch(bool isOn)
    {
        // Removing first keeps a repeated "on" from adding the handler twice; removing one that
        // isn't there does nothing.
        _questNavigation.PathBuiltEvent -= PathBuiltEvent;
        if (isOn) _questNavigation.PathBuiltEvent += PathBuiltEvent;
        // A route built before the switch raises no new event, so it is taken here. Off goes the
        // same way with an empty route.
        PathBuiltEvent(isOn ? _questNavigation.PathWaypoints : []);
    }

    private void PathBuiltEvent(Waypoint[] waypoints)
    {
        var line = MyUtils.GetBezie([.. waypoints.Select(w => w.Position + new Vector3(0, Height, 0))], BendStep);
        _pathPoints = MyUtils.GetPointsWithDistance(line, _distanceBetweenArrows);
        SetArrowsPositionsInit();
    }

    private void SetArrowsPositionsInit()
    {
        // The serial disposable ends its former timer when it takes a new one, so one at most runs
        // however often routes arrive; null leaves none.
        _recalculateDisposable.Disposable = _pathPoints.Count > 0 ? Observable.IntervalFrame(RefreshFrames).Subscribe(_ => UpdateNearPoint()) : null;
        if (_pathPoints.Count > 0) return;
        foreach (var arrow in _gpsArrows) if (arrow.Exists()) arrow.Object.SetActive(false);
    }

    private void UpdateNearPoint()
    {
        var first = GetNearPointIndex(_questNavigation.ClosestWaypoint.PathPoint.Value, _pathPoints);
        for (var k = 0; k < _gpsArrows.Count; k++)
        {
            var at = first + k;
            // The last point only gives a direction, so no arrow stands on it. With 12 points and
            // first at 5, arrows 0 to 5 take points 5 to 10 and the other four are hidden.
            var isSeen = at <= _pathPoints.Count - 2;
            if (isSeen) _gpsArrows[k].Init(_pathPoints[at], Turn.Look(_pathPoints[at + 1] - _pathPoints[at], Vector3.UnitY), 0, 0);
            _gpsArrows[k].Object.SetActive(isSeen);
        }
    }

    private static int GetNearPointIndex(Vector3 position, List<Vector3> list)
    {
        // An empty list gives -1, but the timer runs only while there are points. On a tie the
        // earlier point wins.
        var (nearest, least) = (-1, float.MaxValue);
        for (var i = 0; i < list.Count; i++)
            if (Vector3.DistanceSquared(list[i], position) is var d && d < least) (nearest, least) = (i, d);
        return nearest;
    }
}

/// <summary>One of the arrows; it points along its z axis.</summary>
public sealed class WorldGpsArrow : Component
{
    public int BackWaypointIndex = -1, FrontWaypointIndex = -1;

    public Vector3 Position => Transform.Position;

    public void Init(Vector3 position, Quaternion rotation, int backIndex, int frontIndex)
    {
        Transform.Pose = new Pose(position, rotation);
        (BackWaypointIndex, FrontWaypointIndex) = (backIndex, frontIndex);
    }
}
