/*
 * Loads the world plans from the content folder and runs each theory once per plan name, building
 * a new world each time. The first tests sample the road lines in short steps against limits on
 * shape and land height; the others walk the traffic and GPS graphs. Links turns a graph into a
 * list of outgoing edges per node, which those walks share. OnRoad judges by road lines and
 * crossings whether a car's middle keeps clear of the edge. No state passes between tests, so they
 * may run in any order.
 */
using System.Numerics;
using Haulvane.Game.Traffic;

namespace Haulvane.Content.Tests.Worlds;

/// <summary>Whether one can drive through the worlds without falling into a gap, and whether their road graphs lead everywhere.</summary>
public class RoadTests
{
    /// <summary>
    /// The theories get a name and not a plan, so Named loads the plans again and takes the first
    /// match. Two plans of one name would test the first one twice.
    /// </summary>
    public static TheoryData<string> Worlds => [.. WorldPlan.LoadAll(ContentFolder).Select(plan => plan.Name)];

    private static World Named(string name) => World.Of(ContentFolder, WorldPlan.LoadAll(ContentFolder).First(plan => plan.Name == name));

    /// <summary>
    /// Climbs five folders from the test's output folder, so it depends on how deep the build puts
    /// its output.
    /// </summary>
    private static string ContentFolder => Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../../../content"));

    [Theory, MemberData(nameof(Worlds))]
    public void Roads_keep_to_the_bends_slopes_and_lengths_of_their_kind(string name)
    {
        var world = Named(name);
        foreach (var line in world.Roads.Lines)
        {
            // The tightest radius in metres and the steepest slope for each kind. A kind not
            // listed takes the last pair, so a new kind with other limits needs its own case.
            var (radius, slope) = line.Road.Kind switch
            {
                RoadKind.Dual => (150f, 0.05f),
                RoadKind.Country => (50f, 0.07f),
                RoadKind.Pass => (20f, 0.08f),
                RoadKind.Town => (15f, 0.05f),
                _ => (80f, 0.06f),
            };
            // Length is in metres and Km in kilometres: a road planned with 10 km may measure 8.5
            // to 11.7 km.
            Assert.InRange(line.Length / 1000, line.Road.Km * 0.85f, line.Road.Km * 1.17f);
            for (var along = 0f; along < line.Length; along += 3)
            {
                // Curvature is one over the radius, so a radius of 150 m allows about 0.0067 per
                // metre, to either side.
                Assert.True(MathF.Abs(line.Curvature(along)) <= 1 / radius, $"{line.Road.From} to {line.Road.To} bends too sharply at {along} m");
                Assert.True(MathF.Abs(line.Slope(along)) <= slope, $"{line.Road.From} to {line.Road.To} is too steep at {along} m");
            }
        }
    }

    [Theory, MemberData(nameof(Worlds))]
    public void The_land_never_reaches_through_a_road_and_always_meets_its_sides(string name)
    {
        var world = Named(name);
        var terrain = world.Terrain;
        foreach (var line in world.Roads.Lines)
            for (var along = 0f; along < line.Length; along += 2.5f)
            {
                var spot = line.At(along);
                for (var across = -1f; across <= 1; across += 0.5f)
                {
                    // Reaches 1.4 m past both edges: with a half width of 4 m the points lie at
                    // -5.4, -2.7, 0, 2.7 and 5.4 m. The land must stay more than 8 cm below each
                    // of them.
                    var p = spot.Beside(across * (spot.HalfWidth + 1.4f));
                    Assert.True(terrain.Height(new(p.X, p.Z)) < p.Y - 0.08f, $"Land on the road from {line.Road.From} to {line.Road.To} at {along} m");
                }
                // Beside a bridge and 6 m before and after it the land may fall away, so the check
                // for gaps is skipped there. The check above still holds under bridges.
                if (world.Bridges.Any(b => b.Line == line && along > b.From - 6 && along < b.To + 6)) continue;
                foreach (var across in new[] { -1, 1 })
                {
                    var p = spot.Beside(across * (spot.HalfWidth + 2.2f));
                    Assert.True(terrain.Height(new(p.X, p.Z)) > p.Y - 0.9f, $"A gap beside the road from {line.Road.From} to {line.Road.To} at {along} m");
                }
            }
    }

    [Theory, MemberData(nameof(Worlds))]
    public void Every_traffic_lane_ends_where_a_lorry_finds_a_way_on(string name)
    {
        var world = Named(name);
        var graph = Links(RoadGraphs.TrafficGraph(world));
        foreach (var (node, edges) in graph)
        {
            var on = edges.Where(e => e.Edge is { EdgeType: EdgeType.Local, DirectionType: DirectionType.Forward, TurnType: TurnType.Forward }).ToArray();
            if (node.PointType == PointType.LocalPoint)
            {
                // Inside a lane there is exactly one way on, and the node it leads to must have a
                // Back edge to this one.
                Assert.Single(on);
                Assert.Contains(graph[on[0].End], back => back.End == node && back.Edge.DirectionType == DirectionType.Back);
            }
            else
            {
                // A lane's last node has no way on along the lane. It needs a Node edge instead,
                // to an end that is open to all car sizes and to player and bots.
                Assert.Empty(on);
                Assert.Contains(edges, e => e.Edge.EdgeType == EdgeType.Node && e.End.CarSize == CarSize.All && e.End.AccessType == AccessType.PlayerAndBot);
            }
            // No ring without an end.
            var steps = 0;
            // Follows the lane until a node that is no local point. In a ring that would go on
            // forever, so a thousand steps count as a failure.
            for (var at = node; at.PointType == PointType.LocalPoint; steps++)
            {
                at = graph[at].First(e => e.Edge is { EdgeType: EdgeType.Local, DirectionType: DirectionType.Forward, TurnType: TurnType.Forward }).End;
                Assert.True(steps < 1000);
            }
        }
    }

    [Theory, MemberData(nameof(Worlds))]
    public void A_car_on_any_edge_stays_on_the_road(string name)
    {
        var world = Named(name);
        foreach (var graph in new[] { RoadGraphs.TrafficGraph(world), RoadGraphs.GpsGraph(world) })
            foreach (var (node, edges) in Links(graph))
                foreach (var (edge, end) in edges)
                {
                    // An edge is a straight line while the road may bend or arch between its
                    // nodes. Points at each fifth of the way show whether the chord cuts a corner,
                    // dips into the ground or floats too high.
                    var (a, b) = (Place(node), Place(end));
                    for (var t = 0f; t <= 1; t += 0.2f)
                    {
                        var p = Vector3.Lerp(a, b, t);
                        Assert.True(OnRoad(world, new(p.X, p.Z)), $"Off the road at {p}, {edge.TurnType}");
                        Assert.InRange(p.Y - world.GroundHeight(new(p.X, p.Z)), 0.1f, 0.6f);
                    }
                }
    }

    /// <summary>With a steering wheel, a wheelbase and a driver who looks a few metres ahead.</summary>
    [Theory, MemberData(nameof(Worlds))]
    public void A_car_drives_every_lane_to_its_end_without_leaving_the_road(string name)
    {
        // Lengths are in metres and the steering angle in radians. At 0.6 the curve is at most
        // tan(0.6) / 2.7 = 0.253 per metre, a turning radius of about 4 m.
        const float step = 0.25f, wheelbase = 2.7f, sharpest = 0.6f, ahead = 5;
        var world = Named(name);
        var graph = Links(RoadGraphs.TrafficGraph(world));
        // Nodes that some forward edge leads into. A lane begins at a node that is missing here
        // but has a way on, so lanes are driven whole and not again from their middle.
        var entered = graph.SelectMany(node => node.Value.Where(IsOn).Select(e => e.End)).ToHashSet();
        var lanes = 0;
        foreach (var first in graph.Keys.Where(node => !entered.Contains(node) && graph[node].Any(IsOn)))
        {
            var lane = new List<Vector2>();
            // Ends at the first node without a way on, so it relies on lanes having no rings. As
            // the first node has a way on, the list holds at least two points, which the heading
            // below needs.
            for (var node = first; ; node = graph[node].First(IsOn).End)
            {
                lane.Add(new(node.Position.X, node.Position.Z));
                if (!graph[node].Any(IsOn)) break;
            }
            lanes++;
            var (at, heading, next) = (lane[0], Vector2.Normalize(lane[1] - lane[0]), 1);
            for (var driven = 0f; Vector2.Distance(at, lane[^1]) > ahead; driven += step)
            {
                while (next < lane.Count - 1 && Vector2.Distance(at, lane[next]) < ahead) next++;
                var aim = PointAhead(lane[next - 1] - at, lane[next] - at, ahead);
                // The curve of the circle that touches the heading and passes through the aim.
                // Heading (1, 0) and aim (4, 3) give 2 * 3 / 25 = 0.24, just within the limit; aim
                // (3, 4) would give 0.32 and is cut to 0.253.
                var curve = Math.Clamp(2 * (heading.X * aim.Y - heading.Y * aim.X) / aim.LengthSquared(), -MathF.Tan(sharpest) / wheelbase, MathF.Tan(sharpest) / wheelbase);
                heading = Vector2.Transform(heading, Matrix3x2.CreateRotation(curve * step));
                at += heading * step;
                Assert.True(OnRoad(world, at), $"Off the road at {at} after {driven} m on the lane from {lane[0]}");
                // Stops a car that circles round a point it can't reach, which would otherwise
                // keep the loop running.
                Assert.True(driven < 20_000, $"Lost at {at} on the lane from {lane[0]}");
            }
        }
        // Without this a graph with few or no lanes would pass, since the loop above would have
        // little to check.
        Assert.True(lanes >= world.Roads.Lines.Count * 2, $"Only {lanes} lanes");

        static bool IsOn((EdgeData Edge, NodeData) e) => e.Edge is { EdgeType: EdgeType.Local, DirectionType: DirectionType.Forward, TurnType: TurnType.Forward };
    }

    /// <summary>Where the way from one point to the next is that far from here.</summary>
    private static Vector2 PointAhead(Vector2 last, Vector2 next, float reach)
    {
        // Goes back from the next point in steps of a fiftieth, so of two places at that distance
        // the one farther along the way wins. From (-2, 0) to (8, 0) with a reach of 5 it stops
        // near t = 0.7, at (5, 0), and not behind the car.
        var t = 1f;
        while (t > 0 && Vector2.Lerp(last, next, t).Length() > reach) t -= 0.02f;
        // If no part of the way is within reach, the car steers for the next point itself.
        return t > 0 ? Vector2.Lerp(last, next, t) : next;
    }

    [Theory, MemberData(nameof(Worlds))]
    public void Routes_lead_from_everywhere_to_everywhere(string name)
    {
        var world = Named(name);
        var data = RoadGraphs.GpsGraph(world);
        Assert.Equal(data.Nodes.Count, data.Nodes.Select(n => n.Position).Distinct().Count());
        var links = Links(data);
        Assert.All(links, node => Assert.InRange(node.Value.Count, 1, 8));
        Assert.All(data.Edges, e => Assert.True(e is { EdgeType: EdgeType.Local, DirectionType: DirectionType.Forward }));
        // Everything can be reached from the first node, and below, over reversed edges, the first
        // node can be reached from everything. Together this proves a route between any two nodes
        // without trying all pairs.
        Assert.Equal(data.Nodes.Count, Reached(links, data.Nodes[0]));
        var reversed = data.Nodes.ToDictionary(n => n, _ => new List<(EdgeData, NodeData)>());
        foreach (var (node, edges) in links)
            foreach (var (edge, end) in edges) reversed[end].Add((edge, node));
        Assert.Equal(data.Nodes.Count, Reached(reversed, data.Nodes[0]));
        foreach (var lot in world.Lots.Values)
            Assert.Contains(data.Nodes, n => Vector2.Distance(new(n.Position.X, n.Position.Z), lot.Middle) < 100);
    }

    private static bool OnRoad(World world, Vector2 p)
    {
        const float half = 0.9f;
        // The car's middle must stay 0.9 m inside the edge: on a road with a half width of 4 m,
        // less than 3.1 m from the line.
        if (world.Roads.Near(p, 12).Any(near => near.Distance < near.Line.At(near.Along).HalfWidth - half)) return true;
        foreach (var crossing in world.Roads.Crossings)
        {
            var d = Vector2.Distance(p, crossing.Place.Centre);
            // A round crossing is a ring, so its island is off the road too. Any other is open up
            // to its throat, except for the corners between its arms.
            if (crossing.IsRound ? d > crossing.InnerRadius + half && d < crossing.Throat : d < crossing.Throat && crossing.Arms.Count > 0 && InCorners(crossing, p, half)) return true;
        }
        return false;
    }

    /// <summary>Outside of all the rounded corners of a crossing.</summary>
    private static bool InCorners(Crossing crossing, Vector2 p, float half)
    {
        for (var i = 0; i < crossing.Arms.Count; i++)
        {
            // Where the next arm lies almost straight across or farther round, there is no corner
            // to cut off.
            if (crossing.AngleAfter(i) > 175) continue;
            var arm = crossing.Arms[i];
            // The middle of the circle that rounds the corner. It lies one corner radius beyond
            // the street's edge, so the circle touches that edge, and a car closer to it than its
            // own half width is off the road.
            var middle = crossing.Place.Centre + arm.Out * crossing.CornerReach(i) + WorldPlan.Right(arm.Out) * (WorldPlan.StreetWidth / 2 + crossing.Corner);
            if (Vector2.Distance(p, middle) < crossing.Corner + half) return false;
        }
        return true;
    }

    private static Dictionary<NodeData, List<(EdgeData Edge, NodeData End)>> Links(GameData graph)
    {
        // Ids must be unique here, and edges must name existing nodes, or the lookup throws and
        // fails the test. Nodes without edges still get an empty list.
        var nodes = graph.Nodes.ToDictionary(n => n.Id);
        var links = graph.Nodes.ToDictionary(n => n, _ => new List<(EdgeData, NodeData)>());
        foreach (var edge in graph.Edges) links[nodes[edge.StartId]].Add((edge, nodes[edge.EndId]));
        return links;
    }

    private static int Reached(Dictionary<NodeData, List<(EdgeData, NodeData End)>> links, NodeData start)
    {
        // A node is marked when it is pushed, not when it is popped, so it is expanded once and
        // rings come to an end. The count includes the start.
        var seen = new HashSet<NodeData> { start };
        var open = new Stack<NodeData>([start]);
        while (open.TryPop(out var node))
            foreach (var (_, end) in links[node])
                if (seen.Add(end)) open.Push(end);
        return seen.Count;
    }

    private static Vector3 Place(NodeData node) => new(node.Position.X, node.Position.Y, node.Position.Z);
}
