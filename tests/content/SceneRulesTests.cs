/*
 * Feeds the content rules with the smallest objects, ground cells and lane graphs that break them,
 * built in code without any content files. Small builders at the end make the things; the tests
 * pass them straight to the rules and compare the findings. Layers are defined before each test,
 * because the builders and the rules both use the game's layer numbers, and the workbench is
 * disposed after it.
 */
using System.Numerics;
using System.Text.Json.Nodes;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Traffic;
using Haulvane.Game.Truck;

namespace Haulvane.Content.Tests;

/// <summary>Whether the check sees what is wrong with objects and roads, shown on the smallest ones.</summary>
public sealed class SceneRulesTests : IDisposable
{
    private readonly Workbench bench = new();

    public SceneRulesTests() => GameLayers.Define();

    public void Dispose() => bench.Dispose();

    /// <summary>
    /// Each object is built to show one mistake, next to the exact problem text expected for it.
    /// </summary>
    [Fact]
    public void Objects_that_the_game_would_stumble_over_are_found()
    {
        (string Problem, SceneObject Object)[] mistakes =
        [
            ("CollisionHandlerVehicle.LightCollisionTags is not set", With(new CollisionHandlerVehicle())),
            ("a solid with the tag \"House\"", Solid("House", Layers.Default)),
            ("layer 30 has no name", Solid("Static", 30)),
            ("only what is \"Static\" stands on \"Bounds\"", Solid("HeavyObject", GameLayers.Bounds)),
            ("a trigger on \"Default\"", Solid("Static", Layers.Default, isTrigger: true)),
            ("a solid on \"Trigger\"", Solid("Static", GameLayers.Trigger)),
            ("has 2 probes", Truck([GameLayers.Player, GameLayers.Probe, GameLayers.Probe])),
            ("has 0 outlines", Truck([GameLayers.Probe])),
        ];
        // All three rule sets look at each object, and other findings are allowed beside the
        // expected one.
        foreach (var (problem, o) in mistakes)
            Assert.Contains(WiringRules.Check(o).Concat(LayerRules.Check(o)).Concat(VehicleRules.Check(o)), found => found.Problem == problem);
        // The counterpart to the "HeavyObject" case: on the same layer, the right tag gives no
        // finding.
        Assert.Empty(LayerRules.Check(Solid("Static", GameLayers.Bounds)));
    }

    [Fact]
    public void Roads_with_nothing_under_them_and_cells_that_do_not_meet_are_found()
    {
        var ground = new BuiltGround();
        // The cell covers x and z from 300 to 310. Its land is at 2 and its road at 2.1, so 305 is
        // the middle.
        ground.Add(Cell(0, height: 2, hasRoad: true));
        Assert.Equal((2.1f, GameLayers.Road), ground.Below(new(305, 9, 305)));
        // Begins between road and land, so the road above is not found.
        Assert.Equal((2, GameLayers.Land), ground.Below(new(305, 2.05f, 305)));
        // A node 0.3 m above the road is accepted.
        Assert.Empty(Findings(ground, new Vector3(305, 2.4f, 305)));

        // Covers x from 310 to 320 with land at 3, so the two cells differ by 1 m along their
        // common edge.
        ground.Add(Cell(1, height: 3, hasRoad: false));
        // One node for each fault: 315 is on the cell without a road, 4.4 is 2.30 above the road
        // at 2.1, and 290 lies outside both cells.
        var findings = string.Join('\n', Findings(ground, new(315, 2.4f, 305), new(305, 4.4f, 305), new(290, 2.4f, 305)));
        Assert.Contains("does not meet its neighbour", findings);
        Assert.Contains("stands over \"Land\"", findings);
        Assert.Contains("stands over \"Road\" 2.30 m below", findings);
        Assert.Contains("a hole under the road", findings);
    }

    /// <summary>
    /// Three nodes and a single edge from the first to the second, so neither the second nor the
    /// third leads anywhere.
    /// </summary>
    [Fact]
    public void Lanes_without_a_way_on_are_found()
    {
        // The number serves both as id and as x, so nodes of different numbers never coincide.
        NodeData Node(int number, PointType type) => new() { Id = new(number, 0, 0, new byte[8]), Position = new(number, 0, 0), PointType = type, AccessType = AccessType.PlayerAndBot };
        var graph = new GameData { Nodes = [Node(1, PointType.LocalPoint), Node(2, PointType.LocalPoint), Node(3, PointType.NodePoint)] };
        graph.Edges.Add(new() { StartId = graph.Nodes[0].Id, EndId = graph.Nodes[1].Id });
        var findings = new List<string>();
        RouteRules.Check(new(new Dictionary<string, JsonNode>(), []), new("patches", [], []), graph, new(), findings.Add);
        // The count matters as much as the texts: the first node, which has a way on, must not be
        // reported for lacking one.
        Assert.Equal(2, findings.Count);
        Assert.Contains("has 0 ways on", findings[0]);
        Assert.Contains("no lorry gets on", findings[1]);
    }

    /// <summary>
    /// Runs GroundRules with the given nodes in a world that is otherwise empty.
    /// </summary>
    private static List<string> Findings(BuiltGround ground, params Vector3[] nodes)
    {
        // The same list takes the complaints of the table readers and those of the rules, so an
        // empty result covers both.
        var (found, rows) = (new List<string>(), new Dictionary<string, JsonNode>());
        // Every table exists but has no rows, so only the nodes and the start can cause findings.
        foreach (var file in DeployFiles.Tables) rows[file] = new JsonArray();
        // The start lies on the road of cell 0, so that cell must be there, or the start itself
        // may be reported.
        var world = new JsonObject { ["id"] = 1, ["title"] = "Test", ["start_x"] = 305, ["start_y"] = 2.1, ["start_z"] = 305 };
        GroundRules.Check(new(rows, found), new("patches", world, found), ground, new(), new() { Nodes = [.. nodes.Select(node => new NodeData { Position = new(node.X, node.Y, node.Z) })] }, found.Add);
        return found;
    }

    /// <summary>10 x 10 m of level land, the whole under a road that is 10 cm thick.</summary>
    private static SceneObject Cell(int number, float height, bool hasRoad)
    {
        var cell = new SceneObject("Cell");
        // Number 0 starts at x 300 and number 1 at 310, so neighbours share an edge without a gap.
        cell.Transform.Position = new(300 + number * 10, 0, 300);
        new SceneObject("Land", cell.Transform) { Layer = GameLayers.Land }.Add<GroundCollider>().Set([height, height, height, height], 10);
        if (!hasRoad) return cell;
        // The road is one surface at this height, with nothing at its sides: height 2 gives 2.1.
        var top = height + 0.1f;
        Vertex[] corners = [new() { Position = new(0, top, 0) }, new() { Position = new(0, top, 10) }, new() { Position = new(10, top, 10) }, new() { Position = new(10, top, 0) }];
        new SceneObject("Road", cell.Transform) { Layer = GameLayers.Road }.Add<MeshCollider>().Mesh = new Mesh("Road", corners, [0, 1, 2, 0, 2, 3]);
        return cell;
    }

    private static SceneObject With(Component component)
    {
        var o = new SceneObject("Thing");
        o.Add(component);
        return o;
    }

    private static SceneObject Solid(string tag, int layer, bool isTrigger = false)
    {
        var o = new SceneObject("Thing") { Tag = tag, Layer = layer };
        o.Add<BoxCollider>().IsTrigger = isTrigger;
        return o;
    }

    /// <summary>
    /// One child with a box for each layer given. Leaving out Player leads to "has 0 outlines", and
    /// two Probe entries to "has 2 probes".
    /// </summary>
    private static SceneObject Truck(int[] colliders)
    {
        var truck = new SceneObject("Truck") { Tag = "Vehicle", Layer = GameLayers.Player };
        truck.Add<VehicleController>();
        foreach (var layer in colliders) new SceneObject("Part", truck.Transform) { Layer = layer }.Add<BoxCollider>();
        return truck;
    }
}
