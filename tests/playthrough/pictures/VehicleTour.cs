/*
 * Takes review pictures of the vehicle samples, each in a studio of its own. Run goes through
 * trucks, trailers and cabs and leaves out names that don't contain the filter; its local Take
 * places four cameras around a vehicle, while Inside places one at the driver's eyes. Both get
 * light and ground from Studio and end in Shoot.
 */
using System.Numerics;
using Haulvane.Content.Vehicles;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Truck;
using Haulvane.Playthrough.Driver;
using Haulvane.Playthrough.Stages;

namespace Haulvane.Playthrough.Pictures;

/// <summary>Each truck and trailer from four sides in one picture, and each cab from its driver's seat.</summary>
internal static class VehicleTour
{
    private static readonly float[] sides = [150, 240, 330, 60];

    public static void Run(string filter)
    {
        foreach (var name in VehicleSamples.TruckNames) Take("truck " + name, new(0, 1.6f, 0), 7.5f, () => VehicleSamples.Truck(name));
        foreach (var name in VehicleSamples.TrailerNames) Take("trailer " + name, new(0, 1.7f, 0), 13, () => VehicleSamples.Trailer(name, cargo: 0));
        foreach (var name in new[] { "CabEurope", "CabAmerica" })
            if (IsWanted("cab " + name)) Inside(name);

        // The name is checked before the studio is set up, so unwanted vehicles cost nothing. It
        // includes the kind, so that "trailer" as a filter picks all trailers.
        void Take(string name, Vector3 middle, float distance, Func<SceneObject> make)
        {
            if (!IsWanted(name)) return;
            using var driver = Studio();
            make();
            // Each camera fills a quarter of the picture: number 1 starts at (0.5, 0.5), number 2
            // at (0, 0).
            for (var i = 0; i < sides.Length; i++)
            {
                var eye = OrbitCamera.Place(middle, sides[i], 10, distance);
                eye.Part = new Vector4(i % 2 * 0.5f, i < 2 ? 0.5f : 0, 0.5f, 0.5f);
            }
            Shoot(driver, name);
        }

        bool IsWanted(string name) => name.Contains(filter, StringComparison.OrdinalIgnoreCase);
    }

    private static void Inside(string name)
    {
        using var driver = Studio();
        var eyes = VehicleSamples.Cabin(name);
        var mirrors = Objects.Find<SalonMirrorsCamera>()!;
        // Both mirrors show the same texture.
        foreach (var glass in new[] { mirrors.LeftMirrorMesh!, mirrors.RightMirrorMesh! }) glass.Material!.Set("_MainTex", mirrors.GlassTexture);
        // With next to no distance the camera sits at the eyes themselves, and the near plane is
        // drawn in so that the cab close around it isn't cut away.
        OrbitCamera.Place(eyes, 4, 6, 0.001f, 62).Near = 0.05f;
        Shoot(driver, "cab " + name);
    }

    /// <summary>
    /// The caller owns the driver and has to dispose it.
    /// </summary>
    private static InputDriver Studio()
    {
        var driver = new InputDriver();
        GameLayers.Define();
        StageProgram.SetLight(9, 0.25f);
        StageProgram.LayGround();
        return driver;
    }

    private static void Shoot(InputDriver driver, string name)
    {
        driver.Run(0.1f);
        driver.Picture("tour " + name);
    }
}
