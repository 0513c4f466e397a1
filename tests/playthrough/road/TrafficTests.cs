using Haulvane.Engine;
using Haulvane.Game.Tests;
using Haulvane.Game.Traffic;
using Haulvane.Game.Truck;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough;

/// <summary>The other cars of the real first world.</summary>
public sealed class TrafficTests
{
    [Fact]
    public void Cars_come_and_go_around_a_parked_truck_and_hit_nobody()
    {
        using var driver = new InputDriver().StartGame();
        driver.WaitFor(() => Objects.Find<TruckSpawner>() != null && TestRoad.Changer.CurrentVehicle.Value is { Active: true } && Time.Scale > 0, "the truck", 120);
        TestRoad.Truck.CameraChanger!.cam!.CurrentCamera!.Enabled = false;
        var spawner = Objects.Find<SimpleSpawner>()!;
        driver.WaitFor(() => spawner.Cars.Count > 5, "the first cars");

        var (hits, driven, seen) = (new HashSet<string>(), 0f, new HashSet<int>());
        for (var second = 0; second < 90; second++)
        {
            driver.Run(1);
            foreach (var o in spawner.Cars)
            {
                var car = o.Get<TrafficCarAI>()!;
                seen.Add(car.Id);
                driven += car.Speed;
                if (car.AiState is CarCrashState or CarLostActivityForAWhileState) hits.Add($"{o.Name} at {o.Transform.Position}");
            }
        }
        Assert.Empty(hits);
        Assert.True(driven > 4000, $"Together they drove {driven:0} m.");
        Assert.True(seen.Count > spawner.Cars.Count + 10, $"{seen.Count} cars came by.");

        spawner.Object.SetActive(false);
        Assert.Equal(0, SimpleSpawner.CarAmount.Value);
    }
}
