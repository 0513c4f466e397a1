using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Tests;
using Haulvane.Game.Traffic;
using Haulvane.Game.Truck;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Road;

/// <summary>Drives the real truck through the real world 1 and tells what the frames cost.</summary>
public static class DriveMeter
{
    private static readonly Vector3 brunnfeld = new(3330, 34, 1240);

    public static int Run(float seconds)
    {
        using var driver = new InputDriver().StartGame();
        if (!driver.HasWindow) return 1;
        driver.WaitFor(() => Objects.Find<TruckSpawner>() != null && TestRoad.Changer.CurrentVehicle.Value is { Active: true } && Time.Scale > 0, "the truck", 120);
        var truck = TestRoad.Truck;
        var navigator = new Navigator(4, 4, true);
        var search = navigator.Calculate(truck.Transform.Position, brunnfeld, default);
        driver.WaitFor(() => search.IsCompleted, "a route");
        var way = navigator.Pathfinder.GetWaypointsFromShortestPath().Select(w => w.Position).Prepend(truck.Transform.Position).ToList();
        var road = new RoadDriver(truck, Objects.Find<ArrowManager>()!, way, 90);
        var times = new List<double>();
        var processor = Process.GetCurrentProcess().TotalProcessorTime;
        for (var t = 0f; t < seconds && road.Left > 8; t += 1f / 30)
        {
            road.Step();
            var start = Stopwatch.GetTimestamp();
            Loop.Step(1f / 30);
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            if (times[^1] > 50) Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{t:F1} s: {times[^1]:F0} ms"));
        }
        var work = (Process.GetCurrentProcess().TotalProcessorTime - processor).TotalMilliseconds / times.Count;
        road.LetGo();
        driver.Picture("measured drive");
        times.Sort();
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"{times.Count} frames: best {times[times.Count / 10]:F1} ms, middle {times[times.Count / 2]:F1} ms, worst {times[^1]:F1} ms, work {work:F0} ms"));
        return 0;
    }
}
