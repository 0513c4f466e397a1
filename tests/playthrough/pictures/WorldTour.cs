using System.Numerics;
using Haulvane.Content;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.World;
using Haulvane.Playthrough.Driver;
using Haulvane.Playthrough.Stages;

namespace Haulvane.Playthrough.Pictures;

/// <summary>
/// A photographer who travels through world 1 as players see it, with its streaming, clock and lamps, and who then photographs the vehicles.
/// The pictures land in artifacts: dotnet run --project tests/playthrough -- tour [part of a name]
/// </summary>
internal static class WorldTour
{
    private static readonly (string Name, float Hour)[] times = [("1 morning", 7), ("2 noon", 12.5f), ("3 dusk", 18.2f), ("4 night", 23)];

    public static int Run(string filter)
    {
        var world = WorldStages.Named("Switzerland");
        var shots = Shots(world).Where(shot => shot.Name.Contains(filter, StringComparison.OrdinalIgnoreCase)).ToArray();
        if (shots.Length > 0 && !Travel(shots)) return 1;
        VehicleTour.Run(filter);
        if ("world from above".Contains(filter, StringComparison.OrdinalIgnoreCase)) FromAbove(world);
        return 0;
    }

    private static IEnumerable<Shot> Shots(World world)
    {
        foreach (var town in world.Plan.Towns)
        {
            var street = world.Roads.Lines.First(line => line.Road.From == town.Name || line.Road.To == town.Name);
            var spot = street.At(street.Road.From == town.Name ? 85 : street.Length - 85);
            yield return new(town.Name, spot.Middle + Vector3.UnitY * 11, new(town.X, town.Height + 3, town.Z), times);
            // As high as the camera behind a truck.
            yield return new(town.Name + " street", spot.Middle + Vector3.UnitY * 4, new(town.X, town.Height + 2, town.Z), [times[1], times[3]]);
        }
        var pass = world.Roads.Lines.First(line => line.Road is { From: "Kaltbrugg", To: "Hochried" });
        yield return OnRoad("pass road", pass, 560, 14);
        yield return OnRoad("pass road above", pass, 1350, 20);
        yield return OnRoad("tunnel mouth", pass, 850, 4);
        yield return OnRoad("tunnel", pass, 960, 3);
        var shore = world.Roads.Lines.First(line => line.Road is { From: "Seewald", To: "Altmoos" }).At(850);
        yield return new("lake", shore.Middle + Vector3.UnitY * 14, new(1560, 20, 1700), times[..3]);
    }

    private static Shot OnRoad(string name, RoadLine line, float along, float height) =>
        new(name, line.At(along).Middle + Vector3.UnitY * height, line.At(along + 45).Middle + Vector3.UnitY * 2, times[1..2]);

    private static bool Travel(Shot[] shots)
    {
        using var driver = new InputDriver();
        if (!driver.HasWindow) return false;
        driver.StartGame();
        driver.WaitFor(() => !CanvasLoading.IsVisible && driver.Find("DrivingScreen/Driving") != null, "the road", 90);
        GameTime.IsActive = false;
        GameTime.SetWeather(WeatherType.Clear);
        foreach (var canvas in Objects.All<UiCanvas>()) canvas.Enabled = false;
        var seen = Camera.Main!.LayerMask;
        foreach (var other in Camera.All.ToArray()) other.Enabled = false;
        var eye = new SceneObject("Photographer") { Tag = "MainCamera" }.Add<Camera>();
        (eye.FieldOfView, eye.Near, eye.Far, eye.LayerMask) = (55, 0.3f, 4000, seen);
        Objects.Find<MSLoader>()!.TruckPosition = () => eye.Transform.Position;
        foreach (var shot in shots)
        {
            eye.Transform.Position = shot.From;
            eye.Transform.LookAt(shot.To);
            WaitForCells(driver);
            WorldEvents.TunnelTrigger(shot.Name == "tunnel");
            foreach (var (name, hour) in shot.Times)
            {
                GameTime.SetTimeSpan(TimeSpan.FromHours(hour));
                driver.Run(0.2f);
                driver.Picture($"tour {shot.Name} {name}");
            }
        }
        return true;
    }

    private static void WaitForCells(InputDriver driver)
    {
        for (var (count, calm) = (-1, 0); calm < 20; calm++)
        {
            driver.Run(0.03f);
            Thread.Sleep(15);
            if (count != Scenes.Loaded.Count) (count, calm) = (Scenes.Loaded.Count, 0);
        }
    }

    /// <summary>All of its cells at once, which no player ever sees.</summary>
    private static void FromAbove(World world)
    {
        using var driver = new InputDriver();
        GameLayers.Define();
        StageProgram.SetLight(10, 0);

        // Shadows are made for those who stand on the ground.
        Objects.Find<Sun>()!.ShadowStrength = 0;
        var eye = OrbitCamera.Place(new(2250, 40, 2250), 0, 62, 4300);
        (eye.Far, eye.Near, eye.SeesFog) = (9000, 20, false);
        IReadOnlyList<SceneObject> roots;
        using (var bench = new Workbench())
        {
            foreach (var (x, z) in world.CellsAround(new(2250, 2250), 9000)) world.MakeCell(x, z, "Low");
            world.MakeHorizon();
            roots = bench.Roots;
        }
        foreach (var root in roots) Objects.Clone(root);
        driver.Run(0.1f);
        driver.Picture("tour world from above");
    }

    private sealed record Shot(string Name, Vector3 From, Vector3 To, (string Name, float Hour)[] Times);
}
