using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Quests;
using Haulvane.Game.Traffic;
using R3;

namespace Haulvane.Game.Map;

/// <summary>Draws what is left of the present way as a smooth line. Subclasses tell where a place of the world lies on their map.</summary>
public abstract class GpsDrawer : Component
{
    private const float RedrawSeconds = 0.2f;

    public LineRenderer? LineRenderer;
    public float LineSegmentSize = 3;

    [Inject, NotScene] public QuestNavigation QuestNavigation = null!;
    private Vector3[] LinePoints = [];

    public float LineWidth { get => LineRenderer!.WidthFactor; set => LineRenderer!.WidthFactor = value; }

    /// <summary>The way that is there already; from now on the line follows the truck, also while the world stands still.</summary>
    public virtual void Init()
    {
        BuildLineFromWaypoints(QuestNavigation.PathWaypoints);
        Observable.Interval(TimeSpan.FromSeconds(RedrawSeconds), Clocks.Unscaled).Subscribe(_ => DrawLine()).AddTo(this);
    }

    public void BuildLineFromWaypoints(Waypoint[]? waypoints)
    {
        if (waypoints != null) LinePoints = Array.ConvertAll(waypoints, w => WorldPositionToMap(w.Position));
    }

    public void LineSetActive(bool isActive) { if (LineRenderer.Exists()) LineRenderer.Object.SetActive(isActive); }

    protected abstract Vector3 WorldPositionToMap(Vector3 position);

    protected override void OnWake()
    {
        LineRenderer!.WorldSpace = false;
        QuestNavigation.PathBuiltEvent += BuildLineFromWaypoints;
    }

    protected override void OnDestroy() => QuestNavigation.PathBuiltEvent -= BuildLineFromWaypoints;

    private void DrawLine()
    {
        var (count, next) = (LinePoints.Length, QuestNavigation.ClosestWaypoint.Index.Value);
        if (count == 0) { LineRenderer!.Points = []; return; }
        if (next < 0 || next >= count) return;
        Vector3[] left = next == 0 && count > 1 ? LinePoints : [WorldPositionToMap(QuestNavigation.ClosestWaypoint.PathPoint.Value), .. LinePoints.AsSpan(next)];
        LineRenderer!.Points = LineSmoother.SmoothLine(left, LineSegmentSize);
    }
}

/// <summary>On a flat map that is a fixed share of the world.</summary>
public sealed class MiniMapGpsDrawer : GpsDrawer
{
    public Vector3 TerrainCenter;
    public float MapRatio = 1;

    protected override Vector3 WorldPositionToMap(Vector3 position) => new((position.X - TerrainCenter.X) * MapRatio, (position.Z - TerrainCenter.Z) * MapRatio, 0);

    protected override void OnStart() => Init();
}

/// <summary>Above the roads of the small map, which lie where the real ones are.</summary>
public sealed class MiniMapWorldRoadGpsDrawer : GpsDrawer
{
    public float RoadHeight;

    public float InitWidth { get; private set; }

    protected override Vector3 WorldPositionToMap(Vector3 position) => position + new Vector3(0, RoadHeight, 0);

    protected override void OnStart()
    {
        Init();
        InitWidth = LineWidth;
    }
}
