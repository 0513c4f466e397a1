/*
 * Photographs a world from set places and hours, or hands over to VehicleTour when vehicles are
 * asked for. Shots derives the places from the world's towns, roads, tunnels and lakes, and Run
 * keeps those whose name and hour match the filter. Travel then starts the game once, swaps its
 * cameras for its own and goes from shot to shot, waiting at each until the cells around it have
 * loaded. FromAbove works without a started game: it builds the cells itself and takes them in one
 * picture.
 */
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
/// A photographer who travels through a world as players see it, with its streaming, clock and lamps.
/// The pictures land in artifacts: dotnet run --project tests/playthrough -- tour [world or "vehicles"] [part of a name] [weather] [quality]
/// </summary>
internal static class WorldTour
{
    /// <summary>
    /// Both a name for the picture and a mark: Travel compares with it to switch the tunnel on.
    /// </summary>
    private const string InTunnel = "in the tunnel";

    /// <summary>
    /// Shots picks from these by position, so their order matters: 1 is noon, 3 is night, and the
    /// first three leave out the night.
    /// </summary>
    private static readonly (string Name, float Hour)[] times = [("1 morning", 7), ("2 noon", 12.5f), ("3 dusk", 18.2f), ("4 night", 23)];

    public static int Run(string of, string filter, string weather = "Clear", string quality = "Medium")
    {
        if (of == "vehicles")
        {
            VehicleTour.Run(filter);
            return 0;
        }
        var world = WorldStages.Named(WorldStages.Plans.First(plan => plan.Name.Equals(of, StringComparison.OrdinalIgnoreCase)).Name);
        // The filter is held against place and hour together, so "street 4" keeps only the night
        // pictures of the town streets.
        Shot[] shots =
        [
            .. from shot in Shots(world)
               let times = shot.Times.Where(time => $"{shot.Name} {time.Name}".Contains(filter, StringComparison.OrdinalIgnoreCase)).ToArray()
               where times.Length > 0
               select shot with { Times = times },
        ];
        // With no shots left the game isn't started, and the names of weather and quality aren't
        // read.
        if (shots.Length > 0 && !Travel(world, shots, Enum.Parse<WeatherType>(weather), Enum.Parse<SettingsData.Qualities>(quality))) return 1;
        if ("from above".Contains(filter, StringComparison.OrdinalIgnoreCase)) FromAbove(world);
        return 0;
    }

    private static IEnumerable<Shot> Shots(World world)
    {
        foreach (var town in world.Plan.Towns)
        {
            var street = world.Roads.Lines.First(line => line.Road.From == town.Name || line.Road.To == town.Name);
            // Stands 85 metres from the town's end of the road, whichever end that is: on a road
            // of 1000 metres that leads to the town, at 915.
            var spot = street.At(street.Road.From == town.Name ? 85 : street.Length - 85);
            yield return new(town.Name, spot.Middle + Vector3.UnitY * 11, new(town.X, town.Height + 3, town.Z), times);
            // As high as the camera behind a truck.
            yield return new(town.Name + " street", spot.Middle + Vector3.UnitY * 4, new(town.X, town.Height + 2, town.Z), [times[1], times[3]]);
        }
        foreach (var line in world.Roads.Lines)
        {
            // Streets within a town are left out.
            if (line.Road.Kind == RoadKind.Town) continue;
            var name = $"{line.Road.From} to {line.Road.To}";
            yield return OnRoad(name, line, line.Length * 0.5f, 5);
            // Only roads with a tunnel go on. The first picture is taken 50 metres before its
            // beginning, the second 60 metres inside.
            if (RoadNetwork.CourseOf(world.Land, line.Road)?.Tunnel is not { } tunnel) continue;
            yield return OnRoad(name + " tunnel mouth", line, tunnel[0] - 50, 4);
            yield return OnRoad(InTunnel, line, tunnel[0] + 60, 3);
        }
        foreach (var lake in world.Land.Lakes)
        {
            var middle = new Vector2(lake.Circles[0][0], lake.Circles[0][1]);
            // The road point nearest to the lake, so that it is seen from where players drive.
            var shore = world.Roads.Lines.SelectMany(line => line.Points).MinBy(p => world.Relief.LakeDistance(p, out _));
            yield return new("lake", new(shore.X, world.GroundHeight(shore) + 14, shore.Y), new(middle.X, lake.Level, middle.Y), times[..3]);
        }
    }

    /// <summary>
    /// Looks at a point 45 metres further on, so the view follows the road through a bend.
    /// </summary>
    private static Shot OnRoad(string name, RoadLine line, float along, float height) =>
        new(name, line.At(along).Middle + Vector3.UnitY * height, line.At(along + 45).Middle + Vector3.UnitY * 2, times[1..2]);

    private static bool Travel(World world, Shot[] shots, WeatherType weather, SettingsData.Qualities quality)
    {
        using var driver = new InputDriver();
        if (!driver.HasWindow) return false;
        (SettingsData.Quality.Value, SettingsData.Language.Value) = (quality, SettingsData.Languages.EN);
        // Written before the game starts, so that it comes up with this quality and language.
        SettingsData.BinSerialize();
        driver.StartGame(world: world.Plan.Name);
        driver.WaitFor(() => !CanvasLoading.IsVisible && driver.Find("DrivingScreen/Driving") != null, "the road", 90);
        GameTime.IsActive = false;
        GameTime.SetWeather(weather);
        DayNightTool.Instance!.BeginWeather(weather, 0.1f);
        // Read while the game's own camera is still on; the photographer takes over its layers.
        var seen = Camera.Main!.LayerMask;
        foreach (var other in Camera.All.ToArray()) other.Enabled = false;
        var eye = new SceneObject("Photographer") { Tag = "MainCamera" }.Add<Camera>();
        (eye.FieldOfView, eye.Near, eye.Far, eye.LayerMask) = (55, 0.3f, 4000, seen);
        // Streaming now follows the photographer instead of the truck. Without this, the cells
        // around a distant shot would not be asked for.
        Objects.Find<MSLoader>()!.TruckPosition = () => eye.Transform.Position;
        foreach (var shot in shots)
        {
            eye.Transform.Position = shot.From;
            eye.Transform.LookAt(shot.To);
            WaitForCells(driver);
            // Called for each shot, so that the one after a tunnel switches it off again.
            WorldEvents.TunnelTrigger(shot.Name == InTunnel);
            foreach (var (name, hour) in shot.Times)
            {
                GameTime.SetTimeSpan(TimeSpan.FromHours(hour));
                driver.Run(0.2f);
                HideInterface();
                // Clear weather and medium quality are left out of the file name; others are
                // added, so their pictures don't replace the usual ones.
                driver.Picture($"tour {world.Plan.Name} {shot.Name} {name}{(weather == WeatherType.Clear ? "" : " " + weather)}{(quality == SettingsData.Qualities.Medium ? "" : " " + quality)}");
            }
        }
        return true;
    }

    /// <summary>Right before each picture: some of it comes late.</summary>
    internal static void HideInterface()
    {
        foreach (var canvas in Objects.All<UiCanvas>().ToArray()) canvas.Object.SetActive(false);
        // One more frame, so that the picture is taken without the canvases just hidden.
        Loop.Step();
    }

    private static void WaitForCells(InputDriver driver)
    {
        // Waits until the number of loaded scenes holds still. Each change starts the count again,
        // and 19 unchanged rounds in a row end it. The impossible -1 makes the first round count
        // as a change.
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
        // Aims at the middle of the world's square. The distance grows with its edge, so worlds of
        // other sizes fill the picture alike.
        var eye = OrbitCamera.Place(new(world.Plan.Edge / 2, 40, world.Plan.Edge / 2), 0, 62, world.Plan.Edge * 0.96f);
        (eye.Far, eye.Near, eye.SeesFog) = (9000, 20, false);
        // The roots are fetched while the workbench is open, and cloned into the scene after it
        // has closed.
        IReadOnlyList<SceneObject> roots;
        using (var bench = new Workbench())
        {
            foreach (var (x, z) in world.CellsAround(default, 9000)) world.MakeCell(x, z, "Low");
            world.MakeHorizon();
            roots = bench.Roots;
        }
        foreach (var root in roots) Objects.Clone(root);
        driver.Run(0.1f);
        driver.Picture($"tour {world.Plan.Name} from above");
    }

    private sealed record Shot(string Name, Vector3 From, Vector3 To, (string Name, float Hour)[] Times);
}
