/*
 * Checks the two road graphs of one world: the traffic lanes by counting the edges at each node,
 * the gps routes by running the game's own pathfinder over them. The waypoints built from the gps
 * data serve first for random samples, then for the distance of each place to the road, and last
 * for the routes of the quests. Problems of a graph go to the report action under the world's
 * title, those of a place or quest to its own row.
 */
using System.Numerics;
using Haulvane.Game.Traffic;

namespace Haulvane.Content;

/// <summary>The road graphs as the game will read them: lanes lead on, and from each place of a delivery one finds to all others.</summary>
internal static class RouteRules
{
    private const int Samples = 200, MostEdges = 8;
    private const float FromRoad = 100;

    public static void Check(CheckedTables tables, CheckedRow world, GameData traffic, GameData gps, Action<string> report)
    {
        void Report(string problem) => report($"{world.Text("title")}: {problem}");
        Lanes(traffic, Report);

        var points = NavigationGrid.InitializeWaypoints(gps);
        if (points.Any(point => point.Edges.Count is 0 or > MostEdges)) Report("a point of the routes has no way on, or too many");
        if (points.Select(point => point.Position).Distinct().Count() < points.Count) Report("two points of the routes lie at one place");
        // Without points there is nothing to draw from or to be nearest to, and the steps below
        // would fail.
        if (points.Count == 0) return;

        // Any two are joined when one reaches all and all reach it; the search must find it, too.
        var dice = new Random(world.Whole("id"));
        // The dice are seeded with the world's id, so the same graph is probed with the same pairs
        // on each run. A pair is tried in one direction only.
        for (var i = 0; i < Samples; i++)
            if (Route(points[dice.Next(points.Count)], points[dice.Next(points.Count)]) is { } missing) Report(missing);

        // Gives each place of this world its nearest route point, which stands in for the place in
        // the quest routes below. Ids must be unique, or ToDictionary throws.
        var yards = tables.Rows("waypoints").Where(row => row.Whole("patch_id") == world.Whole("id")).ToDictionary(row => row.Whole("id"), row => points.MinBy(point => Vector3.Distance(point.Position, row.Vector()))!);
        foreach (var row in tables.Rows("waypoints").Where(row => yards.ContainsKey(row.Whole("id"))))
            if (Vector3.Distance(yards[row.Whole("id")].Position, row.Vector()) > FromRoad) row.Report("x", $"lies more than {FromRoad} m from any road");
        foreach (var quest in tables.Rows("quests").Where(row => row.Whole("patch_id") == world.Whole("id")))
        {
            // Ids that have no yard, because they are unknown or belong to another world, drop out
            // here without a report.
            var places = quest.Everything().Where(found => found.Field == "waypoint_id").Select(found => yards.GetValueOrDefault((int)found.Value)).OfType<Waypoint>().ToList();
            // Routes run from the first place found to each later one: A, B, C tries A to B and A
            // to C.
            foreach (var finish in places.Skip(1))
                if (Route(places[0], finish) is { } missing) quest.Report("waypoint_id", missing);
        }
    }

    /// <summary>Null when there is one.</summary>
    private static string? Route(Waypoint from, Waypoint to)
    {
        // PathInfo carries the question in and the answer out, so each search needs a fresh one,
        // filled before FindPaths and read after it.
        var way = new PathInfo();
        way.ClosestPoints.StartWaypoints.Add(from);
        way.ClosestPoints.FinishWaypoints.Add(to);
        new GPSPathfinder(way).FindPaths(default);
        return way.PossiblePaths.Count > 0 ? null : $"no route from {from.Position} to {to.Position}";
    }

    private static void Lanes(GameData traffic, Action<string> report)
    {
        var edges = traffic.Edges.ToLookup(edge => edge.StartId);
        var nodes = traffic.Nodes.ToDictionary(node => node.Id);
        foreach (var node in traffic.Nodes)
        {
            var on = edges[node.Id].Count(edge => edge is { EdgeType: EdgeType.Local, DirectionType: DirectionType.Forward, TurnType: TurnType.Forward });
            var isEnd = node.PointType == PointType.NodePoint;
            // A lane point leads on by exactly one local forward edge, and the end of a lane by
            // none, as it goes on through a Node edge instead.
            if (on != (isEnd ? 0 : 1)) report($"the lane at {node.Position} has {on} ways on");
            // One fitting edge is enough: its target must admit all car sizes, and either the
            // target is open to player and bot or this end is for the player alone.
            if (isEnd && !edges[node.Id].Any(edge => edge.EdgeType == EdgeType.Node && nodes[edge.EndId].CarSize == CarSize.All && (nodes[edge.EndId].AccessType == AccessType.PlayerAndBot || node.AccessType == AccessType.Player)))
                report($"no lorry gets on from the end of the lane at {node.Position}");
        }
    }
}
