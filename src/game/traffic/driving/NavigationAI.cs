using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Traffic;

/// <summary>Finds the ways of all traffic cars without any search: along the lane, and at random where there is a choice.</summary>
public sealed class NavigationAI
{
    private const float _speedStep = 5.56f;
    private const int Longest = 2000;
    private const float Shortest = 6;
    private static readonly Dice dice = new(Environment.TickCount + 8);

    /// <summary>All points of the roads, for who has to look for another lane.</summary>
    public Waypoint[] Roads { get; set; } = [];

    /// <summary>The end of the lane.</summary>
    public Waypoint? FindForwardNode(Waypoint start)
    {
        for (var i = 0; i < Longest; i++)
        {
            if (GetRandomEdgeByTurn(TurnType.Forward, start) is not { } edge) return null;
            start = edge.EndPoint;
            if (start.Type != PointType.LocalPoint) return start;
        }
        return null;
    }

    /// <summary>From a point of a lane to the lane's end; null when nothing leads on.</summary>
    public NavigationPath? FindPath(Waypoint start)
    {
        var path = new NavigationPath();
        FindForwardPath(path, start);
        return path.Path.Count == 0 ? null : Begun(path);
    }

    /// <summary>From here over to the lane that the edge leads to, and on to its end; null when that lane ends too soon.</summary>
    /// <param name="abreast">The point of the present lane beside which the car has to be on the other.</param>
    public NavigationPath? ChangeLane(Vector3 here, Vector3 abreast, WaypointEdge edge)
    {
        var beside = edge.EndPoint;
        while (beside.GetOncomingEdge(TurnType.Forward)?.EndPoint is { } back && IsNearer(back, beside, edge.StartPoint)) beside = back;
        var over = abreast + beside.Position - edge.StartPoint.Position;
        var next = beside;
        while (Vector3.Dot(next.Position - over, over - here) < Shortest * Vector3.Distance(over, here))
        {
            if (next.GetComovingEdge(TurnType.Forward) is not { } forward) return null;
            next = forward.EndPoint;
        }
        // Points for this one car.
        Waypoint start = new(Guid.Empty, here), end = new(Guid.Empty, over);
        var path = new NavigationPath();
        path.Path.AddLast(Piece(start, end, edge.TurnType));
        path.Path.AddLast(Piece(end, next, TurnType.Forward));
        if (next.Type == PointType.LocalPoint) FindForwardPath(path, next);
        return Begun(path);
    }

    /// <summary>Around somebody who stands on a road without a lane beside; null while there is no way past.</summary>
    public NavigationPath? Pass(Vector3 here, WaypointEdge lane, float metres, Func<Vector3, Vector3, bool> isFree)
    {
        if (WayPast.Find(Roads, here, lane, metres, isFree) is not { } way) return null;
        var path = new NavigationPath();
        Waypoint last = new(Guid.Empty, here);
        foreach (var place in way.OnOther)
        {
            Waypoint next = new(Guid.Empty, place);
            path.Path.AddLast(Piece(last, next, path.Path.Count == 0 ? TurnType.Left : TurnType.Forward));
            last = next;
        }
        path.Path.AddLast(Piece(last, way.Home, TurnType.Forward));
        FindForwardPath(path, way.Home);
        return Begun(path);
    }

    /// <summary>Over that edge and on to the end of the lane it leads to.</summary>
    public NavigationPath SetToNextForwardNode(WaypointEdge edge)
    {
        var path = new NavigationPath();
        path.Path.AddLast(edge);
        if (edge.EndPoint.Type == PointType.LocalPoint) FindForwardPath(path, edge.EndPoint);
        return Begun(path);
    }

    public WaypointEdge? GetRandomEdgeByTurn(TurnType turn, Waypoint point)
    {
        var count = 0;
        WaypointEdge? chosen = null;
        foreach (var e in point.Edges)
            if (e.TurnType == turn && IsOpen(e) && e.EndPoint.AccessType != AccessType.Player && dice.Next(0, ++count) == 0) chosen = e;
        return chosen;
    }

    /// <summary>To a lane beside, farther along it at speed; straight on when there is none or it is taken.</summary>
    public WaypointEdge? GetChangeLaneEdge(Waypoint start, float speed, TrafficCarAI.CheckLineFree checkFree)
    {
        var count = 0;
        WaypointEdge? forward = null, chosen = null;
        foreach (var e in start.Edges)
        {
            if (!IsOpen(e) || e.AccessType == AccessType.Player) continue;
            if (e.TurnType == TurnType.Forward) forward = e;
            else if (dice.Next(0, ++count) == 0) chosen = e;
        }
        if (chosen == null) return forward;
        if (speed > _speedStep) chosen = Stretched(chosen, GetRealChangeLaneJump(speed));
        return forward != null && !checkFree(chosen) ? forward : chosen;
    }

    /// <summary>How many points a change of lanes is longer at that speed.</summary>
    private static int GetRealChangeLaneJump(float speed)
    {
        var n = 1;
        while (_speedStep * (n + 1) * (n + 2) / 2 < speed) n++;
        return n;
    }

    private static WaypointEdge Stretched(WaypointEdge edge, int points)
    {
        var end = edge.EndPoint;
        for (var i = 0; i < points; i++) end = end.GetComovingEdge(TurnType.Forward)?.EndPoint ?? end;
        return Piece(edge.StartPoint, end, edge.TurnType);
    }

    private static bool IsNearer(Waypoint a, Waypoint b, Waypoint to) => Vector3.DistanceSquared(a.Position, to.Position) < Vector3.DistanceSquared(b.Position, to.Position);

    private static WaypointEdge Piece(Waypoint from, Waypoint to, TurnType turn) =>
        new(Guid.Empty, from, to, 0, DirectionType.Forward, turn, EdgeType.Local, AccessType.Bot, to.CarSize);

    private void FindForwardPath(NavigationPath path, Waypoint start)
    {
        while (path.Path.Count < Longest && GetRandomEdgeByTurn(TurnType.Forward, start) is { } edge)
        {
            path.Path.AddLast(edge);
            start = edge.EndPoint;
            if (start.Type != PointType.LocalPoint) return;
        }
    }

    private static NavigationPath Begun(NavigationPath path)
    {
        path.Set();
        path.SelectNextLineWaypoint();
        return path;
    }

    private static bool IsOpen(WaypointEdge e) => e.DirectionType == DirectionType.Forward && e.EdgeType == EdgeType.Local;
}
