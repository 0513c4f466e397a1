using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Traffic;

/// <summary>The way past somebody who stands on a road with one lane each way: over to the other lane, along it, and back.</summary>
/// <param name="OnOther">Points on the lane of those who come towards.</param>
/// <param name="Home">Where the car's own lane goes on.</param>
public sealed record WayPast(Vector3[] OnOther, Waypoint Home)
{
    /// <summary>Metres from a car that waits to where it is on the other lane, past a truck, and past one with its trailer.</summary>
    private const float Over = 11;
    public const float Truck = 25, TruckAndTrailer = 41;

    /// <summary>Metres that it takes to come back, and that others come nearer meanwhile.</summary>
    private const float Return = 12, Approach = 88, BeforeEnd = 4;
    private const float Nearest = 2, Farthest = 8, Above = 4;

    /// <summary>Null when there is no other lane, when a crossing is near, or when somebody comes.</summary>
    /// <param name="past">After how many metres what stands there lies behind.</param>
    public static WayPast? Find(Waypoint[] roads, Vector3 here, WaypointEdge lane, float past, Func<Vector3, Vector3, bool> isFree)
    {
        if (HomeOf(here, lane.EndPoint, past + Return) is not { } home || OtherLane(roads, here, lane) is not { } first) return null;
        List<Vector3> line = [Foot(here, first)];
        var (length, sight) = (0f, past + Approach);
        for (var edge = first; edge != null && length < sight; edge = edge.EndPoint.GetOncomingEdge(TurnType.Forward))
        {
            if (edge.EndPoint.CrossroadType != CrossroadType.None) break;
            var (from, to) = (line[^1], edge.EndPoint.Position);
            var piece = Vector3.Distance(from, to);
            if (!isFree(from, Vector3.Lerp(from, to, MathF.Min(1, (sight - length) / piece)))) return null;
            length += piece;
            line.Add(to);
        }
        if (length <= past + Return) return null;
        var way = Between(line, past);
        return HasRoom(way[^1], home, isFree) ? new(way, home) : null;
    }

    /// <summary>Whoever stands in a queue is not passed, for those before him leave no gap.</summary>
    private static bool HasRoom(Vector3 from, Waypoint home, Func<Vector3, Vector3, bool> isFree) =>
        isFree(from, home.Position) && (home.GetComovingEdge(TurnType.Forward) is not { } on || isFree(home.Position, on.EndPoint.Position));

    /// <summary>The first point of the lane that is so far away; where only its end is left, a place before that.</summary>
    private static Waypoint? HomeOf(Vector3 here, Waypoint point, float away)
    {
        var length = Vector3.Distance(here, point.Position);
        while (length < away)
        {
            if (point.GetComovingEdge(TurnType.Forward) is not { } on) return null;
            var piece = Vector3.Distance(point.Position, on.EndPoint.Position);
            if (on.EndPoint.Type != PointType.LocalPoint && length + piece > away + BeforeEnd) return Before(on, (away - length) / piece);
            length += piece;
            point = on.EndPoint;
        }
        return point.Type == PointType.LocalPoint ? point : null;
    }

    private static Waypoint Before(WaypointEdge last, float share)
    {
        var (end, place) = (last.EndPoint, Vector3.Lerp(last.StartPoint.Position, last.EndPoint.Position, share));
        var point = new Waypoint(Guid.Empty, place.X, place.Y, place.Z, false, PointType.LocalPoint, end.CrossroadType, end.AccessType, end.CarSize);
        point.Edges.Add(new(Guid.Empty, point, end, 0, DirectionType.Forward, TurnType.Forward, EdgeType.Local, end.AccessType, end.CarSize));
        return point;
    }

    /// <summary>The piece beside the car of the lane that runs against its own, turned the car's way.</summary>
    private static WaypointEdge? OtherLane(Waypoint[] roads, Vector3 here, WaypointEdge lane)
    {
        var ahead = Num.Normalize((lane.EndPoint.Position - lane.StartPoint.Position) with { Y = 0 });
        var left = new Vector3(-ahead.Z, 0, ahead.X);
        foreach (var point in roads)
        {
            if (MathF.Abs(point.Position.Y - here.Y) > Above || point.GetOncomingEdge(TurnType.Forward) is not { } back) continue;
            var (from, to) = (point.Position - here, back.EndPoint.Position - here);
            if (Vector3.Dot(from, ahead) <= 0 && Vector3.Dot(to, ahead) > 0 && Vector3.Dot(Foot(here, back) - here, left) is > Nearest and < Farthest) return back;
        }
        return null;
    }

    private static Vector3 Foot(Vector3 here, WaypointEdge edge)
    {
        var (from, line) = (edge.StartPoint.Position, edge.EndPoint.Position - edge.StartPoint.Position);
        return from + line * Math.Clamp(Vector3.Dot(here - from, line) / MathF.Max(line.LengthSquared(), 1e-3f), 0, 1);
    }

    private static Vector3[] Between(List<Vector3> line, float past)
    {
        List<Vector3> points = [];
        var length = 0f;
        for (var i = 1; i < line.Count && length < past; i++)
        {
            var piece = Vector3.Distance(line[i - 1], line[i]);
            Vector3 At(float metres) => Vector3.Lerp(line[i - 1], line[i], (metres - length) / piece);
            if (length <= Over && length + piece > Over) points.Add(At(Over));
            if (length + piece >= past) points.Add(At(past));
            else if (length + piece > Over) points.Add(line[i]);
            length += piece;
        }
        return [.. points];
    }
}
