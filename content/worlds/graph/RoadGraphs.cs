/*
 * Turns lanes and ways into nodes and edges, once for traffic and once for routes, with the gps
 * flag choosing between them. The constructor makes a chain of nodes for each lane first, because
 * lane changes and ways then look up the nodes of other lanes. Traffic follows Points and gets
 * crossing types, turns and edges for driving back; routes follow Route and get forward edges
 * without these types. The finished graph is returned as it is or written to bytes.
 */
using System.Numerics;
using Haulvane.Game.Traffic;

namespace Haulvane.Content;

/// <summary>Writes the lanes of a world as the two road graphs that the game reads: one for its traffic, one for the player's routes.</summary>
internal sealed class RoadGraphs
{
    private readonly World world;
    private readonly bool gps;
    private readonly GameData graph = new();
    private readonly Dictionary<Lane, NodeData[]> nodes = [];

    private RoadGraphs(World world, bool gps)
    {
        (this.world, this.gps) = (world, gps);
        foreach (var lane in world.Lanes) nodes[lane] = Chain(lane);
        foreach (var lane in world.Lanes)
        {
            if (lane.OnLeft is { } left) Beside(nodes[lane], nodes[left]);
            foreach (var way in lane.Ways) Onwards(lane, way);
        }
    }

    public static byte[] Traffic(World world) => Written(TrafficGraph(world));

    public static byte[] Gps(World world) => Written(GpsGraph(world));

    public static GameData TrafficGraph(World world) => new RoadGraphs(world, gps: false).graph;

    public static GameData GpsGraph(World world) => new RoadGraphs(world, gps: true).graph;

    private static byte[] Written(GameData graph)
    {
        var stream = new MemoryStream();
        NavigationGridBinary.Write(stream, graph);
        return stream.ToArray();
    }

    private NodeData[] Chain(Lane lane)
    {
        // Points from CrossingFrom on carry the crossing's type, earlier ones None.
        var chain = (gps ? lane.Route : lane.Points).Select((p, i) => Node(p, i >= lane.CrossingFrom ? lane.Crossing : CrossroadType.None)).ToArray();
        if (!gps) chain[^1].PointType = PointType.NodePoint;
        for (var i = 0; i + 1 < chain.Length; i++) Along(chain[i], chain[i + 1]);
        return chain;
    }

    /// <summary>Where lanes run side by side, one changes over to the next point of the other.</summary>
    private void Beside(NodeData[] right, NodeData[] left)
    {
        // Each change also moves one point ahead. Two lanes of 5 points get changes from points 0
        // to 3; where one is longer, its rest gets none.
        for (var i = 0; i + 1 < Math.Min(right.Length, left.Length); i++)
        {
            Edge(right[i], left[i + 1], EdgeType.Local, TurnType.Left);
            Edge(left[i], right[i + 1], EdgeType.Local, TurnType.Right);
        }
    }

    private void Onwards(Lane lane, Way way)
    {
        var (last, target) = (nodes[lane][^1], nodes[way.To][0]);
        var between = (gps ? way.Route : way.Between).Select(p => Node(p, lane.Crossing)).ToArray();
        var next = between.Length > 0 ? between[0] : target;
        // For traffic the turn stands only on the first edge out of the lane, the one of type
        // Node. The points after it are joined like those of a lane.
        if (gps) Along(last, next);
        else Edge(last, next, EdgeType.Node, way.Turn);
        for (var i = 0; i < between.Length; i++) Along(between[i], i + 1 < between.Length ? between[i + 1] : target);
    }

    private void Along(NodeData from, NodeData to)
    {
        Edge(from, to, EdgeType.Local, TurnType.Forward);
        // The way back is an edge of its own, marked Back, so that it differs from driving
        // forward.
        if (!gps) Edge(to, from, EdgeType.Local, TurnType.Forward, DirectionType.Back);
    }

    private NodeData Node(Vector3 p, CrossroadType crossing)
    {
        // The count before adding is the number in the Id, so each node must be added at once or
        // two would share one. Traffic may spawn only off the crossings.
        var node = new NodeData
        {
            Id = Id(graph.Nodes.Count, isNode: true), Position = new(p.X, p.Y, p.Z), CrossroadType = gps ? CrossroadType.None : crossing,
            AccessType = gps ? AccessType.Gps : AccessType.PlayerAndBot, SpawnPoint = !gps && crossing == CrossroadType.None,
        };
        graph.Nodes.Add(node);
        return node;
    }

    /// <summary>
    /// Weight is the straight distance in metres between the two nodes, and access follows the node
    /// it leads to.
    /// </summary>
    private void Edge(NodeData from, NodeData to, EdgeType type, TurnType turn, DirectionType direction = DirectionType.Forward) =>
        graph.Edges.Add(new EdgeData
        {
            Id = Id(graph.Edges.Count, isNode: false), StartId = from.Id, EndId = to.Id, EdgeType = type, TurnType = turn, DirectionType = direction,
            AccessType = to.AccessType, Weight = Vector3.Distance(Place(from), Place(to)),
        });

    private static Vector3 Place(NodeData node) => new(node.Position.X, node.Position.Y, node.Position.Z);

    /// <summary>The same in every build.</summary>
    private Guid Id(int number, bool isNode) => new(number, (short)world.Plan.Id, (short)((gps ? 2 : 0) + (isNode ? 1 : 0)), "Haulvane"u8.ToArray());
}
