using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Traffic;

/// <summary>A point of the road network with the edges that leave it. Never changed once the grid is built.</summary>
public sealed class Waypoint(Guid id, float positionX, float positionY, float positionZ, bool spawnPoint, PointType type, CrossroadType crossroadType, AccessType accessType, CarSize carSize)
{
    private static readonly Dice dice = new(Environment.TickCount + 5);

    /// <summary>A plain point of a lane, half as large.</summary>
    public Waypoint(Guid id, SerializableVector3 position)
        : this(id, position.x, position.y, position.z, false, PointType.LocalPoint, CrossroadType.None, AccessType.Bot, CarSize.All) =>
        PointBounds = new(position, new(0.5f));

    public Guid Id { get; } = id;
    public Vector3 Position { get; } = new(positionX, positionY, positionZ);
    public List<WaypointEdge> Edges { get; } = [];
    public Bounds PointBounds { get; } = new(new(positionX, positionY, positionZ), Vector3.One);
    public bool SpawnPoint { get; } = spawnPoint;
    public PointType Type { get; } = type;
    public CrossroadType CrossroadType { get; } = crossroadType;
    public AccessType AccessType { get; } = accessType;
    public CarSize CarSize { get; } = carSize;

    /// <summary>The edge that goes on along the lanes with that turn.</summary>
    public WaypointEdge? GetComovingEdge(TurnType turnType) => First(DirectionType.Forward, turnType);

    public WaypointEdge? GetComovingWaypoint(TurnType turnType) => GetComovingEdge(turnType);

    public WaypointEdge? GetOncomingEdge(TurnType turnType) => First(DirectionType.Back, turnType);

    public void GetComovingEdges(List<WaypointEdge> list, EdgeType edgeType) =>
        list.AddRange(Edges.Where(e => e.DirectionType == DirectionType.Forward && e.EdgeType == edgeType));

    /// <summary>Forward edges along lanes that end where that access may go.</summary>
    public void GetComovingEdges(List<WaypointEdge> list, AccessType accessType)
    {
        foreach (var e in Edges)
            if (e.DirectionType == DirectionType.Forward && e.EdgeType == EdgeType.Local && Admits(e, accessType)) list.Add(e);
    }

    /// <summary>One of the ways to leave the end of a lane, at random; null when there is none.</summary>
    public WaypointEdge? GetNodeEdge(AccessType access, bool isBig)
    {
        var count = 0;
        WaypointEdge? chosen = null;
        foreach (var e in Edges)
        {
            if (e.EdgeType != EdgeType.Node || !Admits(e, access) || isBig && e.EndPoint.CarSize != CarSize.All) continue;
            if (dice.Next(0, ++count) == 0) chosen = e;
        }
        return chosen;
    }

    public Waypoint? GetNextNodeWaypoint(AccessType access, bool isBig) => GetNodeEdge(access, isBig)?.EndPoint;

    private static bool Admits(WaypointEdge e, AccessType access) => e.EndPoint.AccessType == access || e.EndPoint.AccessType == AccessType.PlayerAndBot;

    private WaypointEdge? First(DirectionType direction, TurnType turn)
    {
        foreach (var e in Edges)
            if (e.DirectionType == direction && e.TurnType == turn && e.EdgeType == EdgeType.Local) return e;
        return null;
    }
}

/// <summary>A directed way from one point to the next.</summary>
public sealed class WaypointEdge(Guid id, Waypoint startPoint, Waypoint endPoint, float risk, DirectionType directionType, TurnType turnType, EdgeType edgeType, AccessType accessType, CarSize carSize)
{
    public Guid Id { get; } = id;
    public Waypoint StartPoint { get; } = startPoint;
    public Waypoint EndPoint { get; } = endPoint;
    public float Risk { get; } = risk;
    public DirectionType DirectionType { get; } = directionType;
    public TurnType TurnType { get; } = turnType;
    public EdgeType EdgeType { get; } = edgeType;
    public AccessType AccessType { get; } = accessType;
    public CarSize CarSize { get; } = carSize;
}

/// <summary>The edges still ahead, the next one first.</summary>
public sealed class NavigationPath
{
    public LinkedList<WaypointEdge> Path { get; } = [];
    public WaypointEdge? CurrentEdge { get; set; }
    public Waypoint? Destination { get; set; }

    /// <summary>The edge to take at the destination.</summary>
    public WaypointEdge? NodeEdge { get; set; }

    public void Set()
    {
        CurrentEdge = Path.First!.Value;
        Destination = Path.Last!.Value.EndPoint;
    }

    /// <summary>Takes the next edge; false at the end of the way.</summary>
    public bool SelectNextLineWaypoint()
    {
        if (Path.First is not { } next) return false;
        CurrentEdge = next.Value;
        Path.RemoveFirst();
        return true;
    }

    public WaypointEdge? GetNextEdge() => Path.First?.Value;

    /// <summary>One of the ways on from the destination, at random; null when no lane ends there.</summary>
    public WaypointEdge? GetNextNodeEdge(AccessType access, bool isBig) => Destination?.Type == PointType.NodePoint ? Destination.GetNodeEdge(access, isBig) : null;
}
