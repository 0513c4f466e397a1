/*
 * Loads each low-quality cell of packaged Switzerland, then the traffic waypoints, and probes the
 * scene with rays. From each waypoint a ray goes down to find the road, and along its forward
 * edges a line looks for obstacles. Findings are collected rather than asserted one by one, so
 * that one run names many bad places.
 */
using System.Diagnostics;
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Tests.Data;
using Haulvane.Game.Traffic;

namespace Haulvane.Game.Tests.World;

/// <summary>All of world 1 as it is packaged, under the wheels of who follows its lanes.</summary>
public sealed class LanesInCellsTests : IDisposable
{
    private const int Ground = 1 << GameLayers.Road | 1 << GameLayers.Land, Solid = 1 << Layers.Default | 1 << GameLayers.Bounds;

    public LanesInCellsTests()
    {
        Services.ResetAll();
        Folders.Reset();
        RealTables.Use(Folders.Packaged);
        GameLayers.Define();
    }

    public void Dispose()
    {
        NavigationGrid.ClearNavigation();
        Services.ResetAll();
    }

    [Fact]
    public void There_is_road_below_every_lane_and_nothing_in_the_way()
    {
        foreach (var cell in Directory.EnumerateFiles(Path.Combine(Folders.Packaged, "AssetBundles/Android/scenes/mapstreamer/switzerland"), "*_low*").Order(StringComparer.Ordinal))
            Scenes.LoadNow(Bundle.Open(cell)!.SceneNames[0], LoadMode.Additive);
        var grid = NavigationGrid.TrafficInstance;
        var load = grid.LoadWaypoints(true);
        // At least once, so that the ground is there.
        var time = Stopwatch.StartNew();
        do Loop.Step(); while (!load.IsCompleted && time.Elapsed.TotalSeconds < 60);

        var problems = new List<string>();
        foreach (var point in grid.Waypoints!)
        {
            // The ray begins 3 m above the point and ends 3 m below it. Solid is in the mask too,
            // so an object lying over the road is hit first and named. A hit at 3.3 m means road
            // 0.3 m below the point; 3.15 to 3.45 m passes.
            if (Physics.Ray(point.Position + Vector3.UnitY * 3, -Vector3.UnitY, 6, Ground | Solid, triggers: false) is not { } below) problems.Add($"a hole at {point.Position}");
            else if (below.Object.Layer != GameLayers.Road || MathF.Abs(below.Distance - 3.3f) > 0.15f) problems.Add($"{below.Object.Name} {below.Distance - 3.3f} m below {point.Position}");
            foreach (var edge in point.Edges)
                if (edge.DirectionType == DirectionType.Forward && Physics.Line(edge.StartPoint.Position + Vector3.UnitY, edge.EndPoint.Position + Vector3.UnitY, Solid, triggers: false) is { } hit)
                    problems.Add($"{hit.Object.Name} in the way at {hit.Point}");
        }
        // Lists at most 30 different problems, while the count at the end includes repeated ones.
        Assert.True(problems.Count == 0, string.Join("\n", problems.Distinct().Take(30)) + $"\n{problems.Count} in all of {grid.Waypoints.Length} points");
    }
}
