/*
 * Tests route finding at three levels: the search itself on a random street grid, the questions a
 * path answers about its next edge, and the whole navigator with its threads and a road file on
 * disk. The search is judged by an independent flood fill, Reachable. The last test depends on
 * order: the file must be written and Folders.Packaged turned to it before a calculation starts,
 * and the loop is stepped while the test waits. Each test has its own temporary folder, which
 * Dispose deletes.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Tests.Data;
using Haulvane.Game.Traffic;

namespace Haulvane.Game.Tests.Traffic;

public sealed class RouteTests : IDisposable
{
    private readonly string packaged = Directory.CreateTempSubdirectory("haulvane-roads").FullName;

    public RouteTests()
    {
        Services.ResetAll();
        RealTables.Use(RealTables.Packed);
    }

    public void Dispose() => Directory.Delete(packaged, true);

    /// <summary>A town of crossing one-way streets with gaps, as the game's file.</summary>
    private static GameData Streets(int size, int seed)
    {
        // The same seed gives the same town, as long as the order of the Edge calls below stays
        // the same, since each call takes one throw.
        var dice = new Dice(seed);
        var data = new GameData();
        // Counting from n + 1 keeps point 0 from getting Guid.Empty.
        Guid Id(int n) => new(n + 1, 0, 0, new byte[8]);
        for (var i = 0; i < size * size; i++)
            data.Nodes.Add(new() { Id = Id(i), Position = new(i % size * 25, 0, i / size * 25), AccessType = AccessType.Gps });
        void Edge(int a, int b, TurnType turn)
        {
            // Edge Ids begin at 100000, clear of the point Ids for a town of up to 100000 points.
            // A throw of 0.75 or more leaves a gap.
            if (dice.Next() < 0.75f) data.Edges.Add(new() { Id = Id(100000 + data.Edges.Count), StartId = Id(a), EndId = Id(b), TurnType = turn });
        }
        for (var i = 0; i < size * size; i++)
        {
            // The last column has no neighbour to the right: with a size of 30, point 29 must not
            // be joined to 30, which begins the next row.
            if (i % size < size - 1) { Edge(i, i + 1, TurnType.Forward); Edge(i + 1, i, TurnType.Forward); }
            if (i / size < size - 1) { Edge(i, i + size, TurnType.Right); Edge(i + size, i, TurnType.Left); }
        }
        return data;
    }

    /// <summary>
    /// Breadth-first search along the edges. The start counts as reached, and Add returns false for
    /// a known point, so circles in the streets end by themselves.
    /// </summary>
    private static HashSet<Waypoint> Reachable(Waypoint from)
    {
        var seen = new HashSet<Waypoint> { from };
        var queue = new Queue<Waypoint>(seen);
        while (queue.TryDequeue(out var w)) foreach (var e in w.Edges) if (seen.Add(e.EndPoint)) queue.Enqueue(e.EndPoint);
        return seen;
    }

    [Fact]
    public void A_way_is_found_exactly_when_there_is_one_and_is_a_chain()
    {
        var points = NavigationGrid.InitializeWaypoints(Streets(30, 5));
        var dice = new Dice(6);
        var found = 0;
        for (var n = 0; n < 100; n++)
        {
            // Both throws may hit the same point; Reachable then contains it, so the finder must
            // report a way there too.
            Waypoint a = points[dice.Next(0, points.Count)], b = points[dice.Next(0, points.Count)];
            var info = new PathInfo();
            info.ClosestPoints.StartWaypoints.Add(a);
            info.ClosestPoints.FinishWaypoints.Add(b);
            var finder = new GPSPathfinder(info);
            finder.FindPaths(default);
            Assert.Equal(Reachable(a).Contains(b), info.PossiblePaths.Count == 1);
            if (info.PossiblePaths.Count == 0) continue;
            found++;
            var at = a;
            // Each edge must begin where the one before it ended, and the last must end at b.
            foreach (var e in info.ShortestPath!.Path) { Assert.Equal(at, e.StartPoint); at = e.EndPoint; }
            Assert.Equal(b, at);
            Assert.Equal(info.ShortestPath.Path, finder.FindPath(a, b)!.Path);
        }
        // With hardly any way found, the chain checks above would prove little, so at least half
        // of the pairs must be connected.
        Assert.InRange(found, 50, 100);
    }

    [Fact]
    public void A_way_tells_what_comes_next()
    {
        Waypoint Point(PointType type, AccessType access) => new(Guid.NewGuid(), 0, 0, 0, false, type, CrossroadType.None, access, CarSize.All);
        WaypointEdge Edge(Waypoint a, Waypoint b, EdgeType type)
        {
            // The edge is entered at its start alone, so it can be followed in one direction.
            var edge = new WaypointEdge(Guid.NewGuid(), a, b, 0, DirectionType.Forward, TurnType.Forward, type, AccessType.Gps, CarSize.All);
            a.Edges.Add(edge);
            return edge;
        }
        Waypoint start = Point(PointType.LocalPoint, AccessType.Gps), node = Point(PointType.NodePoint, AccessType.GpsNode), beyond = Point(PointType.LocalPoint, AccessType.Gps);
        WaypointEdge lane = Edge(start, node, EdgeType.Local), exit = Edge(node, beyond, EdgeType.Node);
        var path = new NavigationPath();
        Assert.Null(path.GetNextEdge());
        Assert.Null(path.GetNextNodeEdge(AccessType.Gps, false));
        path.Path.AddLast(lane);
        path.Set();
        // The path holds only the lane so far; the exit must therefore be found through the edges
        // of the point where the path ends.
        Assert.Equal((lane, exit), (path.GetNextEdge(), path.GetNextNodeEdge(AccessType.Gps, true)));
        Assert.True(GPSPathfinder.IsOnNodePath(path));
        // Once the path itself contains the node edge, it no longer counts as being on the way to
        // the node.
        path.Path.AddLast(exit);
        Assert.False(GPSPathfinder.IsOnNodePath(path));
        Assert.Equal(beyond, GPSPathfinder.GetNextPoint(start));
        var edges = new List<WaypointEdge>();
        node.GetComovingEdges(edges, EdgeType.Local);
        node.GetComovingEdges(edges, EdgeType.Node);
        // The calls add to the same list. The one for local edges adds nothing, as the node has
        // just the exit.
        Assert.Equal([exit], edges);
    }

    /// <summary>
    /// Counts how a calculation ended; values in between are ignored.
    /// </summary>
    private sealed class Listener : IObserver<PathInfo>
    {
        public int Completed, Failed;
        public void OnCompleted() => Completed++;
        public void OnError(Exception error) => Failed++;
        public void OnNext(PathInfo value) { }
    }

    [Fact]
    public void A_route_waits_for_its_roads_and_only_the_newest_one_reports()
    {
        NavigationGrid.ClearNavigation();
        using (var file = new MemoryStream())
        {
            // 100 points 25 apart reach from 0 to 2475 on both axes, so the destinations below lie
            // inside the town.
            NavigationGridBinary.Write(file, Streets(100, 7));
            Directory.CreateDirectory(packaged + "/Resources");
            File.WriteAllBytes(packaged + "/Resources/GpsGridSwitzerlandOcclusion.bytes", file.ToArray());
        }
        Assert.NotNull(PatchTemplates.Instance.GetPatch(1));
        Assert.Equal(1, ConfigGameserver.Instance.DefaultPatchId);
        // The tables above are read before this switch, since the temporary folder holds nothing
        // but the road file.
        Folders.Packaged = packaged;
        var old = new Listener();
        var (reports, completed) = (0, 0);
        var navigator = new NavigatorBuilder(5, 5).AddFindPathThread().AddFindPathLengthThread().Build();
        navigator.StartCalculation(new(10, 0, 10), new(2000, 0, 2000), old);
        // Started without a step in between, this request replaces the first one, whose listener
        // must then hear neither an end nor an error.
        navigator.StartCalculation(new(10, 0, 10), new(1500, 0, 1800), _ => reports++, () => completed++);
        var until = DateTime.UtcNow.AddSeconds(60);
        // Running out of time doesn't fail here but in the next check, where completed is still 0.
        // The sleep leaves the other threads time to work.
        while (completed == 0 && DateTime.UtcNow < until) { Loop.Step(); Thread.Sleep(1); }
        Assert.Equal((0, 0, 1, 1), (old.Completed, old.Failed, reports, completed));

        // On the way to the same place the journal also hears the points.
        var journal = new SceneObject("Journal").Add<JournalPathFinder>();
        (List<Waypoint> Points, string Distance)? told = null;
        journal.Completed += (points, distance) => told = (points, distance);
        journal.Initialize();
        journal.Find(new(10, 0, 10), new(1500, 0, 1800));
        for (until = DateTime.UtcNow.AddSeconds(60); told == null && DateTime.UtcNow < until; Thread.Sleep(1)) Loop.Step();
        Assert.Equal(SettingsData.GetDistanceString(navigator.PathInfo.PathLength), told!.Value.Distance);
        // A chain of n edges has n + 1 points.
        Assert.Equal(navigator.PathInfo.ShortestPath!.Path.Count + 1, told.Value.Points.Count);
        // The straight distance is about 2329, which makes the lower limit about 1863. The streets
        // run along the axes, so a way without detours measures about 3280.
        Assert.InRange(navigator.PathInfo.PathLength, Vector2.Distance(new(10, 10), new(1500, 1800)) * 0.8f, 6000);
    }
}
