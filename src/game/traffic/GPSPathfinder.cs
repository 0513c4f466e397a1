using System.Numerics;

namespace Haulvane.Game.Traffic;

/// <summary>One calculation: candidates near both ends, all ways found between them, and the chosen one with its driving length.</summary>
public sealed class PathInfo
{
    public ClosestPoints ClosestPoints { get; } = new();
    public List<NavigationPath> PossiblePaths { get; } = [];
    public NavigationPath? ShortestPath { get; set; }

    /// <summary>Metres.</summary>
    public float PathLength { get; set; }
}

public sealed class ClosestPoints
{
    public List<Waypoint> StartWaypoints { get; } = [];
    public List<Waypoint> FinishWaypoints { get; } = [];
}

/// <summary>A best-first search that hurries towards its goal: quick, and not always the shortest way.</summary>
public sealed class GPSPathfinder(PathInfo pathInfo)
{
    private const int kPreallocatedNodes = 100000, kPreallocatedNeighbourSlots = 8;
    private const float _approximatelyHighwayPoindDistance = 9, _shortWayTurn = 0.8f, _diagonalDistance = 7;

    [ThreadStatic] private static List<PathNode>? pool;
    private readonly List<PathNode> openSet = new(32);
    private readonly Dictionary<Waypoint, PathNode> openByPoint = [];
    private readonly HashSet<Waypoint> closedSet = new(256);
    private readonly List<WaypointEdge> candidates = new(kPreallocatedNeighbourSlots);
    private List<PathNode> nodes = [];
    private int _allocatedNodes;

    public PathInfo PathInfo { get; } = pathInfo;

    /// <summary>Searches every pair of candidates and chooses the best way found.</summary>
    public void FindPaths(CancellationToken cancelled)
    {
        foreach (var start in PathInfo.ClosestPoints.StartWaypoints)
            foreach (var finish in PathInfo.ClosestPoints.FinishWaypoints)
            {
                if (FindPath(start, finish, cancelled) is { } path) PathInfo.PossiblePaths.Add(path);
                cancelled.ThrowIfCancellationRequested();
            }
        PathInfo.ShortestPath = GetShortestPath();
    }

    /// <summary>
    /// The hurried search follows the road that lies nearest to the goal, and may end up at a detour. This adds the best way of all
    /// from any candidate to any other, and chooses again.
    /// </summary>
    public void AddBestPath(CancellationToken cancelled)
    {
        if (PathInfo.PossiblePaths.Count == 0) return;
        ClearData();
        var goals = PathInfo.ClosestPoints.FinishWaypoints.ToHashSet();
        var open = new PriorityQueue<PathNode, float>();
        foreach (var start in PathInfo.ClosestPoints.StartWaypoints) open.Enqueue(new() { PathWaypoint = start }, 0);
        while (open.TryDequeue(out var n, out var length))
        {
            cancelled.ThrowIfCancellationRequested();
            if (!closedSet.Add(n.PathWaypoint)) continue;
            if (goals.Contains(n.PathWaypoint))
            {
                PathInfo.PossiblePaths.Add(GetPathForNode(n));
                PathInfo.ShortestPath = GetShortestPath();
                return;
            }
            candidates.Clear();
            n.PathWaypoint.GetComovingEdges(candidates, AccessType.Gps);
            // Nobody changes lanes to save a metre in a bend.
            foreach (var edge in candidates)
                if (!closedSet.Contains(edge.EndPoint))
                    open.Enqueue(new() { PathWaypoint = edge.EndPoint, CameFrom = n, Edge = edge }, length + Vector3.DistanceSquared(edge.StartPoint.Position, edge.EndPoint.Position) * GetDistanceBetweenNeighbours(edge));
        }
    }

    /// <summary>Measures from one point of the way to its end.</summary>
    public void FindPathLength(int startIndex)
    {
        var points = WaypointsFromPath(PathInfo.ShortestPath!);
        var sum = 0f;
        for (var i = Math.Max(0, startIndex); i < points.Length - 1; i++) sum += Vector3.Distance(points[i].Position, points[i + 1].Position);
        PathInfo.PathLength = sum;
    }

    /// <summary>The first of the smallest; an empty one when nothing was found.</summary>
    public NavigationPath GetShortestPath() => PathInfo.PossiblePaths.MinBy(p => PathLength(p.Path)) ?? new();

    public static float PathLength(LinkedList<WaypointEdge> path) => path.Sum(e => Vector3.DistanceSquared(e.StartPoint.Position, e.EndPoint.Position));

    /// <summary>The end of every edge; the start of the first one is not among them.</summary>
    public static Waypoint[] WaypointsFromPath(NavigationPath path) => [.. path.Path.Select(e => e.EndPoint)];

    public Waypoint[] GetWaypointsFromShortestPath() => WaypointsFromPath(GetShortestPath());

    public static float GetHeuristicPathLength(Waypoint from, Waypoint to) => Vector3.DistanceSquared(from.Position, to.Position) / _approximatelyHighwayPoindDistance;

    public static float GetDistanceBetweenNeighbours(WaypointEdge edge) => edge.TurnType == TurnType.Forward ? _shortWayTurn : _diagonalDistance;

    /// <summary>A way from one point to another; null when there is none.</summary>
    public NavigationPath? FindPath(Waypoint start, Waypoint goal, CancellationToken cancelled = default)
    {
        ClearData();
        AddToSortedOpenList(GetPathNode(start, null, null, 0, goal)!);
        while (openSet.Count > 0)
        {
            var n = openSet[0];
            if (n.PathWaypoint == goal) return GetPathForNode(n);
            openSet.RemoveAt(0);
            openByPoint.Remove(n.PathWaypoint);
            closedSet.Add(n.PathWaypoint);
            if (!Expand(n, goal)) return null;
            if (cancelled.IsCancellationRequested) return null;
        }
        return null;
    }

    /// <summary>To anywhere on the player's roads.</summary>
    public NavigationPath? RandomPath(Waypoint start) => FindPath(start, NavigationGrid.GpsInstance.GetRandomWaypoint());

    /// <summary>Five points further on, or the last one before.</summary>
    public static Waypoint GetNextPoint(Waypoint startWaypoint)
    {
        for (var i = 0; i < 5 && startWaypoint.Edges is [var first, ..]; i++) startWaypoint = first.EndPoint;
        return startWaypoint;
    }

    /// <summary>False when the way leaves a node for a plain point anywhere.</summary>
    public static bool IsOnNodePath(NavigationPath path) =>
        !path.Path.Any(e => e is { StartPoint.AccessType: AccessType.GpsNode, EndPoint.AccessType: AccessType.Gps });

    /// <summary>False when the pool is used up: this pair then has no way.</summary>
    private bool Expand(PathNode n, Waypoint goal)
    {
        candidates.Clear();
        n.PathWaypoint.GetComovingEdges(candidates, AccessType.Gps);
        for (var i = 0; i < Math.Min(candidates.Count, kPreallocatedNeighbourSlots); i++)
        {
            var edge = candidates[i];
            var length = n.PathLengthFromStart + GetDistanceBetweenNeighbours(edge);
            if (closedSet.Contains(edge.EndPoint)) continue;
            if (openByPoint.TryGetValue(edge.EndPoint, out var known))
            {
                // It keeps its place in the list.
                if (known.PathLengthFromStart > length) (known.CameFrom, known.Edge, known.PathLengthFromStart) = (n, edge, length);
                continue;
            }
            if (GetPathNode(edge.EndPoint, n, edge, length, goal) is not { } m) return false;
            AddToSortedOpenList(m);
        }
        return true;
    }

    /// <summary>Behind all with an equal estimate.</summary>
    private void AddToSortedOpenList(PathNode node)
    {
        var i = 0;
        while (i < openSet.Count && openSet[i].EstimateFullPathLength <= node.EstimateFullPathLength) i++;
        openSet.Insert(i, node);
        openByPoint[node.PathWaypoint] = node;
    }

    private PathNode? GetPathNode(Waypoint point, PathNode? cameFrom, WaypointEdge? edge, float fromStart, Waypoint goal)
    {
        if (_allocatedNodes >= kPreallocatedNodes) return null;
        if (_allocatedNodes == nodes.Count) nodes.Add(new());
        var node = nodes[_allocatedNodes++];
        (node.PathWaypoint, node.CameFrom, node.Edge, node.PathLengthFromStart) = (point, cameFrom, edge, fromStart);
        node.HeuristicEstimatePathLength = GetHeuristicPathLength(point, goal);
        return node;
    }

    private static NavigationPath GetPathForNode(PathNode last)
    {
        var path = new NavigationPath { Destination = last.PathWaypoint };
        for (var n = last; n != null; n = n.CameFrom)
            if (n.Edge != null) path.Path.AddFirst(n.Edge);
        path.CurrentEdge = path.Path.First?.Value;
        return path;
    }

    private void ClearData()
    {
        nodes = pool ??= [];
        openSet.Clear();
        openByPoint.Clear();
        closedSet.Clear();
        _allocatedNodes = 0;
    }

    private sealed class PathNode
    {
        public Waypoint PathWaypoint = null!;
        public float PathLengthFromStart;
        public PathNode? CameFrom;
        public WaypointEdge? Edge;
        public float HeuristicEstimatePathLength;
        public float EstimateFullPathLength => PathLengthFromStart + HeuristicEstimatePathLength;
    }
}
