/*
 * Lists which vehicle pictures there are, and for each how its model is made, how large it may
 * become and from where it is seen. VehicleShots.All puts the list together from the names in
 * VehicleSamples, plus a few fixed sets. A shot holds a function instead of a model, so nothing is
 * built until Make is called, and shots that a filter leaves out cost no model.
 */
using System.Numerics;
using Haulvane.Content.Vehicles;
using Haulvane.Engine;
using SkiaSharp;

namespace Haulvane.Playthrough.Pictures;

/// <param name="Name">Folder and file under content/pictures/vehicles.</param>
/// <param name="Most">The picture fits into that.</param>
internal sealed record VehicleShot(string Name, Func<SceneObject> Make, SKSizeI Most)
{
    /// <summary>
    /// The defaults frame a whole truck, and the shots of trucks, skins and sets use them
    /// unchanged. Trailers, wheels and bars bring their own.
    /// </summary>
    public Vector3 Middle { get; init; } = new(0, 1.7f, 0);
    public float Yaw { get; init; } = 221;
    public float Pitch { get; init; } = 8;
    public float Distance { get; init; } = 34;
}

/// <summary>All pictures that are taken of vehicles and their parts.</summary>
internal static class VehicleShots
{
    private static readonly SKSizeI wide = new(512, 256), square = new(128, 128);

    /// <summary>
    /// Put together anew at each reading.
    /// </summary>
    public static IEnumerable<VehicleShot> All =>
    [
        .. VehicleSamples.TruckNames.Select(name => new VehicleShot("trucks/" + name, () => VehicleSamples.Truck(name), wide)),
        .. VehicleSamples.TrailerNames.Select(name => new VehicleShot("trailers/" + name, () => VehicleSamples.Trailer(name, cargo: 0, skin: name + "_Plain"), wide) { Yaw = 236, Pitch = 11, Distance = 62, Middle = new(0, 2, 0) }),
        // The wheels that a truck comes with are sold under the name of none.
        .. VehicleSamples.WheelNames.Select(name => new VehicleShot("wheels/" + (name == "Default" ? "None" : name), () => VehicleSamples.Wheel(name), square) { Yaw = 112, Pitch = 6, Distance = 6, Middle = default }),
        .. VehicleSamples.Bars.Select(bar => new VehicleShot($"{(bar.IsRoof ? "lightbars" : "bullbars")}/{bar.Name}", () => VehicleSamples.Bar(bar.Name), square) { Yaw = 205, Pitch = 10, Distance = 13, Middle = new(0, 0.2f, 0) }),
        .. VehicleSamples.SkinNames.Select(name => new VehicleShot("skins/" + name, () => VehicleSamples.Truck("Fjord", 2, name), square)),
        new("sets/NightHaul", () => VehicleSamples.Truck("Fjord", 2, "Summit", "Stripes"), square),
        new("sets/ShowTruck", () => VehicleSamples.Truck("Merle", 2, "Circuit"), square),
        new("sets/WorkHorse", () => VehicleSamples.Truck("Finch", 2, "Alpine", "Valley"), square),
    ];
}
