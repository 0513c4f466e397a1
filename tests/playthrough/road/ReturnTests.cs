/*
 * Drives away from the start, notes where the truck stands, quits, and starts the game again with
 * the same driver; the truck must then stand within half a metre and one degree of that pose.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Tests;
using Haulvane.Game.Truck;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Road;

/// <summary>The player closes the window on the road, and comes back.</summary>
public sealed class ReturnTests
{
    [Fact]
    public void The_truck_waits_where_it_was_left()
    {
        using var driver = new InputDriver().StartGame();
        WaitForTruck(driver);
        var start = TestRoad.Truck.Transform.Position;
        driver.Hold(7, Key.W);
        driver.Hold(4, Key.S);
        driver.Run(1);
        var left = TestRoad.Truck.Transform.Pose;
        // Without the 10 m at least, a truck that was merely put back at its start could pass the
        // check after the return.
        Assert.InRange(Vector3.Distance(start, left.Position), 10, 200);
        driver.Quit().StartGame();
        WaitForTruck(driver);
        driver.Run(1);
        Assert.Equal(0, Vector3.Distance(left.Position, TestRoad.Truck.Transform.Position), 0.5f);
        Assert.Equal(0, Turn.Angle(left.Rotation, TestRoad.Truck.Transform.Rotation), 1f);
    }

    private static void WaitForTruck(InputDriver driver) =>
        driver.WaitFor(() => Objects.Find<TruckSpawner>() != null && TestRoad.Changer.CurrentVehicle.Value is { Active: true } && Time.Scale > 0, "the truck", 120);
}
