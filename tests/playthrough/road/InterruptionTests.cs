using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Tests;
using Haulvane.Game.Truck;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Road;

/// <summary>The way to the road is broken off again and again; in the end the truck stands on it all the same.</summary>
public sealed class InterruptionTests
{
    [Fact]
    public void Back_to_the_start_or_on_to_a_world_while_it_loads()
    {
        using var driver = new InputDriver().StartGame();
        var dice = new Dice(3);
        for (var i = 0; i < 12; i++)
        {
            // From the first cells on, or at any other moment.
            if (i % 3 == 0) driver.WaitFor(() => Cells().Length > 0, "the first cell", 120);
            driver.Run(dice.Next(0, 2f));
            if (i % 2 == 0) SceneLoader.instance.LoadStartScreen();
            else if (!WorldTravel.IsTravelling) WorldTravel.Travel(WorldInfo.CurrentPatch, false);
        }
        driver.WaitFor(() => !CanvasLoading.IsVisible && Objects.Find<TruckSpawner>() != null && TestRoad.Changer.CurrentVehicle.Value is { Active: true }, "the road", 120);
        driver.Run(2);
        Assert.Equal(Cells().Distinct(), Cells());
        Assert.InRange(Cells().Length, 8, 30);
        Assert.Single(Objects.All<TruckSpawner>());
        Assert.True(TestRoad.Truck.IsGrounded());
    }

    private static string[] Cells() => [.. Scenes.Loaded.Select(s => s.Path).Where(path => path.Contains("MapStreamer", StringComparison.Ordinal))];
}
