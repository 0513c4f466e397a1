using System.Globalization;
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Tests;
using Haulvane.Game.Truck;
using Haulvane.Game.World;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Road;

/// <summary>Puts the real truck at places of the first world, lets it drive a little, and takes a picture of each.</summary>
public static class Spots
{
    /// <param name="args">x,z,heading and, if wanted, seconds of full throttle, for each place; "rain", "cab" and "night" for all.</param>
    public static int Run(string[] args)
    {
        using var driver = new InputDriver().StartGame();
        Journey.WaitForTruck(driver);
        if (args.Contains("rain"))
        {
            GameTime.SetWeather(WeatherType.Rainy);
            DayNightTool.Instance!.BeginWeather(WeatherType.Rainy, 0.1f);
        }
        GameTime.SetTimeSpan(TimeSpan.FromHours(args.Contains("night") ? 23 : 12));
        foreach (var (i, arg) in args.Where(a => a.Contains(',')).Index())
        {
            var numbers = arg.Split(',').Select(n => float.Parse(n, CultureInfo.InvariantCulture)).ToArray();
            var place = new Vector3(numbers[0], 500, numbers[1]);
            WorldEvents.Teleport(place with { Y = 30 }, Turn.FromEuler(0, numbers[2], 0), true);
            driver.Run(0.1f);
            Journey.WaitForTruck(driver);
            if (Physics.Ray(place, -Vector3.UnitY, layers: GameLayers.Ground, triggers: false) is { } ground) WorldEvents.Teleport(ground.Point, Turn.FromEuler(0, numbers[2], 0), true);
            driver.Run(0.1f);
            Journey.WaitForTruck(driver);
            driver.Run(1);
            if (args.Contains("cab")) TestRoad.Truck.CameraChanger!.cam!.SwitchCamMode(CamMode.Cockpit);
            TestRoad.Truck.input.lowBeamLights = args.Contains("night");
            driver.Run(1.5f);
            if (numbers.Length > 3) driver.Hold(numbers[3], Key.W);
            Console.WriteLine($"{arg}: {TestRoad.Truck.SpeedKPH:F0} km/h at {TestRoad.Truck.Transform.Position}, upright {TestRoad.Truck.Transform.Up.Y:F2}");
            driver.Picture($"spot-{i + 1}");
        }
        return 0;
    }
}
