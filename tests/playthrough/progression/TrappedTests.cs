/*
 * Puts the truck into shallow water, where it must be offered a tow, and then drives it into a
 * lake, from which it must return by itself. Put places the truck and waits for it to stand, so
 * that Water.DepthAt is measured at rest.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Tests;
using Haulvane.Game.World;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Progression;

/// <summary>Off the road, nobody looks for a way out longer than ten seconds.</summary>
public sealed class TrappedTests
{
    private const float Ten = 10;

    [Fact]
    public void A_truck_in_a_stream_sees_the_tow_and_one_in_a_lake_comes_back()
    {
        using var driver = new InputDriver().StartGame();
        driver.WaitFor(() => !CanvasLoading.IsVisible && driver.Find("DrivingScreen/Driving") != null, "the road", 120);
        driver.Run(1);
        Put(driver, new(2400, 300, 2950));
        Assert.InRange(Water.DepthAt(TestRoad.Truck.Transform.Position), 0.4f, 2);
        driver.WaitFor(() => driver.Find("Evacuation") != null, "the tow's key in the stream", Ten);
        driver.Picture("trapped 1 stream");

        // From the beach into the lake.
        Put(driver, new(2420, 300, 1700));
        Assert.Equal(0, Water.DepthAt(TestRoad.Truck.Transform.Position));
        driver.Run(1);
        // Read at rest on dry ground, as the mark from which the return is measured: it may end up
        // to 60 away.
        var shore = TestRoad.Truck.Transform.Position;
        // The key stays down while the test waits, as the depth is reached only by driving on.
        SyntheticInput.Down(Key.W);
        driver.WaitFor(() => Water.DepthAt(TestRoad.Truck.Transform.Position) > 2, "deep water", 60);
        driver.Picture("trapped 2 lake");
        SyntheticInput.Up(Key.W);
        driver.WaitFor(() => TestRoad.Truck is { Active: true } truck && Water.DepthAt(truck.Transform.Position) < Sounding.Wet, "dry land", Ten);
        driver.Run(1);
        driver.Picture("trapped 3 shore");
        Assert.InRange(Vector3.Distance(shore, TestRoad.Truck.Transform.Position), 0, 60);
    }

    private static void Put(InputDriver driver, Vector3 place)
    {
        // A teleport may leave the truck inactive for a while, so the wait asks for an active
        // truck before it asks for the ground.
        WorldEvents.Teleport(place, Quaternion.Identity, true);
        driver.Run(0.5f);
        driver.WaitFor(() => TestRoad.Truck is { Active: true } truck && truck.IsGrounded(), "the ground", 60);
    }
}
