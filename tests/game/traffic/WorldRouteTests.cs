/*
 * Loads the packaged roads and tables and checks routes, the distances between zones and the way a
 * navigator picks from beside a road. Loading and searching go on while the loop runs, so the
 * tests wait with Until, which steps frames until a result is there. Leads says which edges may be
 * driven; it builds the library's graph and also checks the routes found, so that both sides keep
 * one rule. The waypoints hang on a static grid, which Dispose clears for the next test.
 */
using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Haulvane.Content;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Tests.Data;
using Haulvane.Game.Traffic;
using QuikGraph;
using QuikGraph.Algorithms;

namespace Haulvane.Game.Tests.Traffic;

/// <summary>Routes over the roads of world 1 as they are packaged, beside those that a public graph library finds.</summary>
public sealed class WorldRouteTests : IDisposable
{
    public WorldRouteTests()
    {
        Services.ResetAll();
        Folders.Reset();
        // Comes after Folders.Reset, so that the tables are read from the standard folder and not
        // from one that another test has set.
        RealTables.Use(Folders.Packaged);
    }

    public void Dispose() => NavigationGrid.ClearNavigation();

    [Fact]
    public void Two_hundred_routes_are_whole_and_take_no_time()
    {
        var grid = NavigationGrid.GpsInstance;
        var load = grid.LoadWaypoints(true);
        Assert.True(Until(() => load.IsCompleted), "The roads don't load.");
        // A load that failed counts as completed too, so its exception is looked at before the
        // waypoints are used.
        Assert.Null(load.Exception);
        var all = grid.Waypoints!;
        // The graph knows a waypoint only if a drivable edge touches it, hence the ContainsVertex
        // check before the search below.
        var known = all.SelectMany(w => w.Edges).Where(Leads).Select(e => new TaggedEdge<Waypoint, WaypointEdge>(e.StartPoint, e.EndPoint, e)).ToAdjacencyGraph<Waypoint, TaggedEdge<Waypoint, WaypointEdge>>();
        static double Length(TaggedEdge<Waypoint, WaypointEdge> e) => Vector3.Distance(e.Source.Position, e.Target.Position);

        // The fixed seed draws the same 200 pairs in every run.
        var dice = new Dice(11);
        var slowest = TimeSpan.Zero;
        for (var n = 0; n < 200; n++)
        {
            Waypoint from = all[dice.Next(0, all.Length)], to = all[dice.Next(0, all.Length)];
            var info = new PathInfo();
            info.ClosestPoints.StartWaypoints.Add(from);
            info.ClosestPoints.FinishWaypoints.Add(to);
            var time = Stopwatch.StartNew();
            new GPSPathfinder(info).FindPaths(default);
            // The first route is left out, since it also pays for compiling the code. The time is
            // only printed at the end, so a slow machine fails nothing here.
            if (n > 0 && time.Elapsed > slowest) slowest = time.Elapsed;

            IEnumerable<TaggedEdge<Waypoint, WaypointEdge>>? shortest = null;
            if (known.ContainsVertex(from)) known.ShortestPathsDijkstra(Length, from)(to, out shortest);
            // A route from a waypoint to itself needs no edge and still counts as one path.
            // Otherwise a path must exist just when the library finds one.
            Assert.Equal(from == to || shortest != null, info.PossiblePaths.Count == 1);
            if (shortest == null) continue;
            Assert.True(shortest.Sum(Length) <= info.ShortestPath!.Path.Sum(e => Vector3.Distance(e.StartPoint.Position, e.EndPoint.Position)) + 0.1);
            // Follows the route edge by edge: one that starts elsewhere than the last one ended,
            // or that may not be driven, breaks the chain.
            var at = from;
            foreach (var edge in info.ShortestPath.Path)
            {
                Assert.True(edge.StartPoint == at && Leads(edge));
                at = edge.EndPoint;
            }
            Assert.Equal(to, at);
        }
        Console.WriteLine($"Slowest of 200 routes: {slowest.TotalMilliseconds:0.0} ms");
    }

    [Fact]
    public void Deliveries_are_paid_for_ways_without_a_detour()
    {
        var finder = new SceneObject("Distances").Add<ZonePathDistanceFinder>();
        finder.Path = PatcheType.Switzerland;
        finder.Initialize();
        Assert.True(Until(() => finder.Result != null), "The ways are not measured.");
        // The first line holds headings and is dropped. The invariant culture reads the decimal
        // point alike on any machine.
        var rows = finder.Result!.Split('\n')[1..].Select(row => row.Split(',').Select(cell => float.Parse(cell, CultureInfo.InvariantCulture)).ToArray()).ToArray();
        var zones = ZoneTemplates.Instance.GetZones((int)PatcheType.Switzerland);
        // Both directions are measured separately: 5 zones would give 5 * 4 = 20 rows.
        Assert.Equal(zones.Length * (zones.Length - 1), rows.Length);
        var plan = WorldPlan.LoadAll(RealTables.ContentFolder()).First(world => world.Id == (int)PatcheType.Switzerland);
        string Town(float zone) => plan.Towns.First(town => town.Zone == (int)zone).Name;
        Assert.All(rows, row =>
        {
            Assert.Equal(5, row.Length);
            // Columns 1 and 2 hold the two zones, column 4 the length in units. Turned into metres
            // it may differ from the table by 1.
            Assert.Equal(row[4] * ZonePathDistanceFinder.MetresInUnit, DistancesBetweenZonesTemplates.Instance.GetDistance((int)row[1], (int)row[2]), 1f);
            // Where the plan says 2000 m, a way of 1600 to 2500 m passes.
            Assert.InRange(row[4] * ZonePathDistanceFinder.MetresInUnit / plan.Distance(Town(row[1]), Town(row[2])), 0.8f, 1.25f);
        });
    }

    /// <summary>From the meadow all points of the near lane are nearer than the other lane, and it may lead away.</summary>
    [Theory]
    [InlineData(1235, 20, 1754, 102, 1500)]
    [InlineData(901, 26, 2127, 108, 600)]
    [InlineData(3150, 40, 2160, 103, 1200)]
    public void Beside_the_road_the_way_leads_towards_its_end(float x, float y, float z, int point, float most)
    {
        var navigator = new NavigatorBuilder(5, 5).AddFindPathThread().AddFindPathLengthThread().Build();
        var isDone = false;
        navigator.StartCalculation(new(x, y, z), QuestPointTemplates.Instance.Templates.First(p => p.id == point).PointPosition(), () => isDone = true);
        Assert.True(Until(() => isDone), "No way is found.");
        // The lower bound rejects a way that is hardly there, the upper one a start on the lane
        // that leads off the wrong way round.
        Assert.InRange(navigator.PathInfo.PathLength, 100, most);
    }

    /// <summary>
    /// An edge without an end point fails the pattern instead of throwing.
    /// </summary>
    private static bool Leads(WaypointEdge e) => e is { DirectionType: DirectionType.Forward, EdgeType: EdgeType.Local, EndPoint.AccessType: AccessType.Gps or AccessType.PlayerAndBot };

    private static bool Until(Func<bool> condition)
    {
        // Counts real seconds, not game time, and sleeps 1 ms between frames to let other threads
        // work. The condition is asked once more at the end, so a result from the last frame still
        // counts.
        for (var time = Stopwatch.StartNew(); !condition() && time.Elapsed.TotalSeconds < 60; Thread.Sleep(1)) Loop.Step();
        return condition();
    }
}
