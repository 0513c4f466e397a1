using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Game.Tests;
using Haulvane.Game.Traffic;
using Haulvane.Game.World;
using Haulvane.Playthrough.Driver;
using Haulvane.Playthrough.Road;
using Haulvane.Playthrough.Stages;
using SkiaSharp;

namespace Haulvane.Playthrough.Pictures;

/// <summary>
/// Takes the pictures behind the loading screen in the running game, into content/pictures/loading: a truck on a road of each world, in evening light.
/// To be run when a world or truck has changed: HAULVANE_SIZE=1920x1080 dotnet run --project tests/playthrough -- photos [part of a name]
/// </summary>
internal static class LoadingPhotos
{
    private const int Quality = 88;

    /// <summary>Where the truck stands, as metres along a road or before its end, and where the photographer does: turned from the truck's nose, up, away, and how much he looks beside it.</summary>
    private sealed record Photo(string Name, string World, string From, string To, float Along, float Turn, float Up, float Away, float Beside, float Hour);

    private static readonly Photo[] photos =
    [
        new("LoadingScreen_Garage", "Switzerland", "Seewald", "Altmoos", 860, -28, 2.4f, 17, 0, 17.1f),
        new("LoadingScreen_Switzerland", "Switzerland", "Kaltbrugg", "Hochried", 620, -30, 2.6f, 18, 0, 17.1f),
        // Behind the border post, since other worlds than this one show it too.
        new("LoadingScreen_Default", "France", "Ferrancourt", "North Border", -78, -36, 2.3f, 19, 0, 17.45f),
        new("LoadingScreen_Default_2", "Arizona", "Tinaja Flats", "Sundial", 1150, -30, 2.2f, 18, 0, 17.3f),
    ];

    public static int Run(string filter)
    {
        foreach (var photo in photos.Where(photo => photo.Name.Contains(filter, StringComparison.OrdinalIgnoreCase)))
            if (!Take(photo)) return 1;
        return 0;
    }

    private static bool Take(Photo photo)
    {
        using var driver = new InputDriver();
        if (!driver.HasWindow) return false;
        driver.StartGame(world: photo.World);
        Journey.WaitForTruck(driver);
        TestRoad.Trailers.AttachTrailerByName("Curtain", "", "");
        Objects.Find<SimpleSpawner>()!.Object.SetActive(false);
        var line = WorldStages.Named(photo.World).Roads.Lines.First(line => line.Road.From == photo.From && line.Road.To == photo.To);
        var spot = line.At(photo.Along < 0 ? line.Length + photo.Along : photo.Along);
        WorldEvents.Teleport(spot.Beside(spot.HalfWidth * 0.48f, 0.3f), Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(spot.Forward.X, spot.Forward.Y)));
        driver.Run(0.1f);
        Journey.WaitForTruck(driver);
        GameTime.IsActive = false;
        GameTime.SetWeather(WeatherType.Clear);
        GameTime.SetTimeSpan(TimeSpan.FromHours(photo.Hour));
        driver.Run(2.5f);
        var seen = Camera.Main!.LayerMask;
        foreach (var other in Camera.All.ToArray()) other.Enabled = false;
        var eye = new SceneObject("Photographer") { Tag = "MainCamera" }.Add<Camera>();
        (eye.FieldOfView, eye.Near, eye.Far, eye.LayerMask) = (42, 0.3f, 4000, seen);
        var truck = TestRoad.Truck.Transform;
        var out1 = Vector3.Transform(truck.Forward, Quaternion.CreateFromAxisAngle(Vector3.UnitY, photo.Turn * (MathF.PI / 180)));
        eye.Transform.Position = truck.Position + out1 * photo.Away + Vector3.UnitY * photo.Up;
        eye.Transform.LookAt(truck.Position + Vector3.UnitY * 2.6f - Vector3.Cross(out1, Vector3.UnitY) * photo.Beside);
        driver.Run(1);
        foreach (var mark in Objects.All<CustomsWorldPoint>().ToArray()) mark.Object.SetActive(false);
        WorldTour.HideInterface();
        if (driver.Picture(photo.Name) is not { } file) return false;
        var folder = Path.Combine(WorldStages.ContentFolder, "pictures", "loading");
        Directory.CreateDirectory(folder);
        using var picture = SKBitmap.Decode(file);
        using var packed = picture.Encode(SKEncodedImageFormat.Jpeg, Quality);
        File.WriteAllBytes(Path.Combine(folder, photo.Name + ".jpg"), packed.ToArray());
        return true;
    }
}
