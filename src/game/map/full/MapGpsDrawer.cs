using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Traffic;

namespace Haulvane.Game.Map;

/// <summary>The way on the large map, as wide at every zoom.</summary>
public sealed class MapGpsDrawer : GpsDrawer
{
    public MapRule? MapRule;
    public float ZoomCoeff = 1;

    protected override Vector3 WorldPositionToMap(Vector3 position) => MapRule!.WorldPositionToMap(position, true) + LineOnMap.Above;

    public void UpdateZoom() => LineWidth = (MapRule!.mapCamera!.HeightShare - 1) / ZoomCoeff + 1;
}

/// <summary>The whole way of a quest that the journal offers.</summary>
public sealed class JournalGpsDrawer : Component
{
    private const float _lineSegmentSize = 3;

    public MapRule? _mapRule;
    public LineRenderer? _lineRenderer;

    public void BuildLineFromWaypoints(List<Waypoint>? waypoints)
    {
        if (waypoints != null) _lineRenderer!.Points = LineSmoother.SmoothLine([.. waypoints.Select(w => _mapRule!.WorldPositionToMap(w.Position, true) + LineOnMap.Above)], _lineSegmentSize);
    }

    public void LineSetActive(bool isActive) => _lineRenderer!.Object.SetActive(isActive);

    protected override void OnFrame() => _lineRenderer!.WidthFactor = _mapRule!.mapCamera!.HeightShare;
}

internal static class LineOnMap
{
    /// <summary>Over the roads, whose edges are raised.</summary>
    public static readonly Vector3 Above = new(0, 6, 0);
}
