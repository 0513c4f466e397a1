/*
 * A small tool behind the tests: it starts the game in one world, sets weather and hour for the
 * whole run, then goes through the places one by one. At each it puts the truck on the ground, may
 * drive it a little, prints speed, position and uprightness, and takes a picture.
 */
using System.Globalization;
using System.Numerics;
using Haulvane.Content;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Tests;
using Haulvane.Game.Truck;
using Haulvane.Game.World;
using Haulvane.Playthrough.Driver;
using Haulvane.Playthrough.Stages;

namespace Haulvane.Playthrough.Road;

/// <summary>Puts the real truck at places of a world, lets it drive a little, and takes a picture of each.</summary>
public static class Spots
{
    /// <param name="args">The world, if not the first; x,z,heading and, if wanted, seconds of full throttle, for each place, else a spot on each road; "rain", "cab" and "night" for all.</param>
    public static int Run(string[] args)
    {
        var plan = WorldStages.Plans.FirstOrDefault(plan => args.Contains(plan.Name, StringComparer.OrdinalIgnoreCase)) ?? WorldStages.Plans.First();
        // An argument with a comma is a place, the others are words. Without a place, a spot on
        // each road outside the towns is added.
        if (!args.Any(a => a.Contains(','))) args = [.. args, .. OnRoads(WorldStages.Named(plan.Name))];
        using var driver = new InputDriver().StartGame(world: plan.Name);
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
            // The height of 500 serves only as the start of the ray. The first teleport brings the
            // truck near, at height 30, and after the wait the ray looks for the ground; if it
            // hits nothing, the truck is not moved again.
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
            // The fourth number is optional: seconds with W held down.
            if (numbers.Length > 3) driver.Hold(numbers[3], Key.W);
            Console.WriteLine($"{arg}: {TestRoad.Truck.SpeedKPH:F0} km/h at {TestRoad.Truck.Transform.Position}, upright {TestRoad.Truck.Transform.Up.Y:F2}");
            driver.Picture($"spot {plan.Name} {i + 1}");
        }
        return 0;
    }

    /// <summary>
    /// Writes places in the form that Run reads: x, z, heading in degrees and 3 seconds of
    /// throttle. The spot lies 35% along the road and half of HalfWidth beside its line. A forward
    /// of (1, 0) gives a heading of 90, one of (0, 1) gives 0.
    /// </summary>
    private static IEnumerable<string> OnRoads(World world) =>
        from line in world.Roads.Lines
        where line.Road.Kind != RoadKind.Town
        let spot = line.At(line.Length * 0.35f)
        let place = spot.Beside(spot.HalfWidth / 2)
        select FormattableString.Invariant($"{place.X:F0},{place.Z:F0},{MathF.Atan2(spot.Forward.X, spot.Forward.Y) * 180 / MathF.PI:F0},3");
}
