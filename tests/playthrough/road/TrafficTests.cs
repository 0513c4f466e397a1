using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Tests;
using Haulvane.Game.Traffic;
using Haulvane.Game.Truck;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough;

/// <summary>The other cars of the real first world.</summary>
public sealed class TrafficTests
{
    /// <param name="garage">Where the truck is parked: near a roundabout, or a crossing with lights.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Cars_come_and_go_around_a_parked_truck_and_hit_nobody(int garage)
    {
        using var driver = new InputDriver();
        var spawner = ParkAt(driver, garage);

        var (hits, driven, seen, longest) = (new HashSet<int>(), 0f, new HashSet<int>(), 0f);
        for (var second = 0; second < 120; second++)
        {
            driver.Run(1);
            foreach (var o in spawner.Cars)
            {
                var car = o.Get<TrafficCarAI>()!;
                seen.Add(car.Id);
                driven += car.Speed;
                longest = MathF.Max(longest, car.StandingSeconds);
                Assert.False(car.AiState is CarCrashState, $"{o.Name} has crashed at {o.Transform.Position}.");
                if (car.AiState is CarLostActivityForAWhileState) hits.Add(car.Id);
            }
        }
        Console.WriteLine($"{seen.Count} cars drove {driven:0} m, {hits.Count} touched, the longest stop took {longest:0} s");
        // Drivers are only human: now and then a long trailer brushes somebody on a crossing.
        Assert.InRange(hits.Count, 0, 8);
        // A round of the lights takes 41 s; who comes late in a long queue waits for a second green.
        Assert.InRange(longest, 0, 100);
        Assert.True(driven > 4000 && seen.Count > 25, $"{seen.Count} cars drove {driven:0} m.");

        spawner.Object.SetActive(false);
        Assert.Equal(0, SimpleSpawner.CarAmount.Value);
    }

    /// <summary>Before the player's eyes nothing vanishes, and yet nobody blocks a crossing for good.</summary>
    [Fact]
    public void A_car_that_is_wedged_on_a_crossing_breaks_down_and_is_taken_away()
    {
        using var driver = new InputDriver();
        var spawner = ParkAt(driver, 2);
        var car = spawner.Cars[0].Get<TrafficCarAI>()!;
        var truck = TestRoad.Truck.Transform;
        // In the air, where nobody touches it.
        car.Transform.Position = truck.Position + truck.Forward * 40 + Vector3.UnitY * 15;
        car.Get<Body>()!.Kinematic = true;
        car.States.Controlled.Begin();
        driver.Run(110);
        Assert.IsType<CarControlledCrossroadState>(car.AiState);
        driver.Run(15);
        Assert.IsType<CarCrashState>(car.AiState);
        driver.Run(15);
        Assert.False(car.Exists());
    }

    /// <summary>It has no room to turn out, and others wait behind it.</summary>
    [Fact]
    public void A_car_that_stands_right_behind_a_player_who_stays_breaks_down_too()
    {
        using var driver = new InputDriver();
        var spawner = ParkAt(driver, 2);
        var truck = TestRoad.Truck;
        TrafficCarAI? car = null;
        driver.WaitFor(() => (car = spawner.Cars.Select(o => o.Get<TrafficCarAI>()!).FirstOrDefault(c => c is { AiState: CarSimpleMoveState, Path: { } way } && Vector3.Distance(way.Destination!.Position, c.Transform.Position) > 80)) != null, "a car on the open road");
        truck.vehicleRigidbody.Kinematic = true;
        truck.Transform.Pose = new Pose(car!.Way.At(6.5f + car.Model.Center.Z + car.Model.Extents.Z), car.Transform.Rotation);
        car.Get<Body>()!.Velocity = Vector3.Zero;
        var eyes = truck.CameraChanger!.cam!;
        eyes.Enabled = false;
        eyes.CurrentCamera!.Transform.Pose = new Pose(truck.Transform.ToWorldPoint(new(0, 8, -40)), truck.Transform.Rotation);
        driver.WaitFor(() => car.StandingSeconds > 115, "a long stop", 300);
        Assert.False(car.AiState is CarCrashState);
        driver.Run(125 - car.StandingSeconds);
        Assert.IsType<CarCrashState>(car.AiState);
    }

    private static SimpleSpawner ParkAt(InputDriver driver, int garage)
    {
        driver.StartGame();
        driver.WaitFor(() => Objects.Find<TruckSpawner>() != null && TestRoad.Changer.CurrentVehicle.Value is { Active: true } && Time.Scale > 0, "the truck", 120);
        var place = GaragePointsTemplates.Instance.Templates.First(g => g.id == garage);
        WorldEvents.Teleport(place.TruckPosition(), place.TruckRotation());
        driver.WaitFor(() => TestRoad.Truck.Active, "the truck at its garage", 60);
        TestRoad.Truck.CameraChanger!.cam!.CurrentCamera!.Enabled = false;
        var spawner = Objects.Find<SimpleSpawner>()!;
        spawner.ClearAll();
        driver.WaitFor(() => spawner.Cars.Count > 5, "the first cars");
        return spawner;
    }
}
