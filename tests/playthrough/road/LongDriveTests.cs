/*
 * Drives the truck along a route of the navigator, once alone and once with a trailer, and counts
 * the frames in which a wheel stands on something other than road. The route is calculated from
 * where the game puts the truck; the truck is then moved to its first waypoint, and RoadDriver is
 * stepped after each thirtieth of a second until the end is near.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Tests;
using Haulvane.Game.Traffic;
using Haulvane.Game.Truck;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Road;

/// <summary>From Altmoos to Brunnfeld along the navigator's route, with the keys of the keyboard alone.</summary>
public sealed class LongDriveTests
{
    private static readonly Vector3 brunnfeld = new(3330, 34, 1240);

    [Theory]
    [InlineData("")]
    [InlineData("Curtain")]
    public void The_truck_stays_on_the_road(string trailer)
    {
        using var driver = new InputDriver().StartGame();
        driver.WaitFor(() => Objects.Find<TruckSpawner>() != null && TestRoad.Changer.CurrentVehicle.Value is { Active: true } && Time.Scale > 0, "the truck", 120);
        // This driver knows the road, not the traffic.
        Objects.Find<SimpleSpawner>()!.Object.SetActive(false);
        var truck = TestRoad.Truck;
        if (trailer.Length > 0) TestRoad.Trailers.AttachTrailerByName(trailer, "", "");
        var navigator = new Navigator(4, 4, true);
        var search = navigator.Calculate(truck.Transform.Position, brunnfeld, default);
        driver.WaitFor(() => search.IsCompleted, "a route");
        var way = navigator.Pathfinder.GetWaypointsFromShortestPath().Select(w => w.Position).ToList();
        // The journey begins on the road, not in the yard where the game does.
        WorldEvents.Teleport(way[0], Turn.Look((way[1] - way[0]) with { Y = 0 }, Vector3.UnitY), true);
        driver.Run(0.1f);
        driver.WaitFor(() => truck.Active && Time.Scale > 0, "the truck on the road", 60);
        Assert.InRange(navigator.PathInfo.PathLength, 1800, 3500);

        var road = new RoadDriver(truck, Objects.Find<ArrowManager>()!, way, 80);
        var (seconds, beside, fastest, sideways, nextPicture) = (0f, 0, 0f, 0f, 300f);
        road.Step();
        var full = road.Left;
        // Either 8 m are left or 400 s of driving have passed; the check of road.Left after the
        // loop tells which.
        while (road.Left > 8 && seconds < 400)
        {
            // Looking costs most of the time: the eyes open for the pictures only.
            var looks = full - road.Left > nextPicture || seconds < 1;
            truck.CameraChanger!.cam!.CurrentCamera!.Enabled = looks;
            driver.Run(1f / 30);
            road.Step();
            // During the first second the camera is on without a picture. After that one is due at
            // 300 m, then at 900 m, 1500 m and so on.
            if (looks && seconds > 1)
            {
                driver.Picture($"drive {(trailer.Length > 0 ? "with trailer" : "alone")} {nextPicture:0000} m");
                nextPicture += 600;
            }
            seconds += 1f / 30;
            fastest = MathF.Max(fastest, truck.SpeedKPH);
            sideways = MathF.Max(sideways, MathF.Abs(truck.acceleration.X));
            // A frame counts once, even when truck and trailer are both off the road.
            if (OffTheRoad(truck) || truck.TrailerVC is { } towed && OffTheRoad(towed)) beside++;
        }
        road.LetGo();
        Console.WriteLine($"{full:0} m in {seconds:0} s, at most {fastest:0} km/h, {road.Farthest:0.0} m off the line, {beside} frames beside the road");
        Assert.True(road.Left <= 8, $"{road.Left:0} m are left after {seconds:0} s; the truck is at {truck.Transform.Position}");
        Assert.Equal(0, beside);
        // The driver is given 80 as top speed: 82 leaves a little room above it, and 60 proves
        // that the truck got going.
        Assert.InRange(fastest, 60, 82);
    }

    /// <summary>
    /// A wheel in the air does not count. A grounded wheel without a Ground does, because null
    /// differs from the road's layer.
    /// </summary>
    private static bool OffTheRoad(VehicleController vehicle) =>
        vehicle.wheels.Count(w => w.IsGrounded && w.wheelController.Ground?.Object.Layer != GameLayers.Road) > 0;
}
