using System.Numerics;
using Haulvane.Content;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Tests;
using Haulvane.Game.Traffic;
using Haulvane.Game.Truck;
using Haulvane.Game.World;
using Haulvane.Playthrough.Driver;
using Haulvane.Playthrough.Stages;

namespace Haulvane.Playthrough.Road;

/// <summary>The real truck on its way through the world that it is in, from one place to another.</summary>
public sealed class Journey
{
    /// <summary>The way leaves the town that it begins in by so much.</summary>
    private const float FromTown = 60;
    private readonly MSParent cells;

    public Journey(InputDriver driver, string from, string to, float topSpeed)
    {
        WaitForTruck(driver);
        cells = MSCollection.Load(WorldInfo.CurrentPatch.ToString())!.parents.First(p => p.Quality == SettingsData.Quality.Value);
        var way = Way(driver, Near(from, to), Near(to, from));
        WorldEvents.Teleport(way[0], Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(way[1].X - way[0].X, way[1].Z - way[0].Z)));
        driver.Run(0.1f);
        WaitForTruck(driver);
        // The driver knows the road, not the others on it: he passes through them.
        foreach (var own in new[] { GameLayers.Player, GameLayers.Trailer, GameLayers.Cabin }) Physics.SetMeets(own, GameLayers.Traffic, false);
        Road = new RoadDriver(Truck, Objects.Find<ArrowManager>()!, way, topSpeed);
        Road.Step();
    }

    public RoadDriver Road { get; }
    public VehicleController Truck => TestRoad.Truck;

    /// <summary>Metres to the nearest place whose cell is not there.</summary>
    public float NearestGap
    {
        get
        {
            var (place, nearest) = (Truck.Transform.Position, 300f);
            foreach (var cell in cells.cells)
            {
                var away = MathF.Sqrt(MyUtils.getDistanceXZ(place, cell.bounds.ClosestPoint(place)));
                if (away < nearest && Scenes.Get(cell.sceneName) == null) nearest = away;
            }
            return nearest;
        }
    }

    /// <summary>Metres of the truck above whatever carries it; negative when it fell through.</summary>
    public float AboveGround =>
        Truck.Transform.Position is var place && Physics.Ray(place + Vector3.UnitY * 2.5f, -Vector3.UnitY, 60, GameLayers.Ground, false) is { } hit ? place.Y - hit.Point.Y : -1;

    public static void WaitForTruck(InputDriver driver) =>
        driver.WaitFor(() => Objects.Find<TruckSpawner>() != null && TestRoad.Changer.CurrentVehicle.Value is { Active: true } && Time.Scale > 0 && !CanvasLoading.IsVisible, "the truck", 120);

    /// <summary>On the street that leads from a place straight to another, if there is one, else on any.</summary>
    private static Vector3 Near(string name, string other)
    {
        var world = WorldStages.Plans.First(plan => plan.Id == (int)WorldInfo.CurrentPatch);
        var place = world.PlaceOf(name);
        var street = world.StreetsOf(name).OrderByDescending(s => s.To.Name == other).First();
        var spot = place.Centre + WorldPlan.Forward(street.Heading) * FromTown;
        return new(spot.X, place.Height, spot.Y);
    }

    private static List<Vector3> Way(InputDriver driver, Vector3 from, Vector3 to)
    {
        var navigator = new Navigator(4, 4, true);
        var search = navigator.Calculate(from, to, default);
        driver.WaitFor(() => search.IsCompleted, "a route");
        return [.. navigator.Pathfinder.GetWaypointsFromShortestPath().Select(w => w.Position)];
    }
}
