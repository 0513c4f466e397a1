/*
 * Lists the content items for vehicles: shaders, cube maps, trucks, trailers, traffic cars,
 * styling parts, decals, particles, cabins and wheels. All joins them into one sequence, where an
 * item pairs a path with a function that makes the object and the names of its sources. The making
 * calls sit in delegates, so listing an item doesn't run them. Truck, Trailer and Wheels each turn
 * one plan or quality into several items, and All flattens their results with SelectMany.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Content.Vehicles;

/// <summary>Trucks, trailers and what belongs to them.</summary>
public static class VehicleItems
{
    private static readonly string[] sources = ["vehicles"];

    /// <summary>
    /// For items whose making also draws on the fonts, such as decals, haulier logos and the
    /// painted trailer exteriors.
    /// </summary>
    private static readonly string[] decalSources = ["vehicles", "fonts"];
    private static readonly Grade[] grades = Enum.GetValues<Grade>();

    /// <summary>
    /// Each read runs the whole expression again and gives a new collection, so keep the result
    /// where it is needed more than once.
    /// </summary>
    public static IEnumerable<ContentItem> All =>
    [
        .. CameraItems.All,
        new("TruckPaint", () => new Shader { Name = "TruckPaint", BuiltIn = "Paint" }, sources) { IsResource = true },
        new("TruckPaintSimple", () => new Shader { Name = "TruckPaintSimple", BuiltIn = "Paint" }, sources) { IsResource = true },
        new("PlayerHeadlight", () => new Shader { Name = "PlayerHeadlight", BuiltIn = "Projector" }, sources) { IsResource = true },
        new("PlayerHeadlightDepth", () => new Shader { Name = "PlayerHeadlightDepth", BuiltIn = "LampDepth" }, sources) { IsResource = true },
        new("TrafficGroundLight", () => new Material("Projector", "TrafficGroundLight"), sources) { IsResource = true },
        new("Cubemap/WorldCubeMap", Mirrored.Road, sources),
        new("Cubemap/LobbyCubeMap", Mirrored.Garage, sources),
        .. Trucks.All.SelectMany(Truck),
        .. Trailers.All.SelectMany(Trailer),
        .. CarLooks.All.Select(car => new ContentItem($"Prefabs/Autobot/{car.Name}", () => TrafficCars.Make(car), sources)),
        .. StylingShapes.Bullbars.Select(name => new ContentItem("Prefabs/Styling/Bullbars/" + name, () => StylingLooks.Make(name), sources)),
        .. StylingShapes.Roofs.Select(name => new ContentItem("Prefabs/Styling/Roof/" + name, () => StylingLooks.Make(name), sources)),
        .. TruckDecalPictures.Vinyls.Select(name => new ContentItem("Prefabs/Styling/Vinyl/" + name, () => TruckDecalPictures.Make(name), decalSources)),
        .. TruckDecalPictures.Skins.Select(name => new ContentItem("Prefabs/Styling/Skin/" + name, () => TruckDecalPictures.Make(name), decalSources)),
        .. HaulierPictures.Names.Select(name => new ContentItem("Textures/Companies_Logo/" + name, () => HaulierPictures.Make(name), decalSources)),
        .. DamagePictures.Names.Select(name => new ContentItem("Textures/CollisionVisual/" + name, () => DamagePictures.Make(name), decalSources)),
        .. CollisionBursts.Names.Select(name => new ContentItem("Prefabs/Particles/CollisionParticle" + name, () => CollisionBursts.Make(name), sources)),
        .. from cabin in Cabins.All
           from grade in grades
           select new ContentItem($"Prefabs/Truck/TruckPrefabs/{cabin.Name}/{cabin.Name}_Salon_{grade}", () => CabinLooks.Make(cabin, grade), sources),
        .. Enum.GetNames<SettingsData.Qualities>().SelectMany(Wheels),
    ];

    private static IEnumerable<ContentItem> Truck(TruckPlan plan)
    {
        var path = $"Prefabs/Truck/TruckPrefabs/{plan.Name}/{plan.Name}";
        // The rig is created while the list is built and the delegate holds on to it: repeated
        // calls of this item's maker run on the same TruckRig.
        yield return new(path, new TruckRig { Plan = plan }.Make, sources);
        foreach (var grade in grades) yield return new($"{path}_Exterior_{grade}", () => TruckLooks.Make(plan, grade), sources);
    }

    private static IEnumerable<ContentItem> Trailer(TrailerPlan plan)
    {
        var path = $"Prefabs/Trailer/{plan.Name}/{plan.Name}";
        yield return new(path, new TrailerRig { Plan = plan }.Make, sources);
        // One exterior for each grade, beside the rig's own path. Unlike the truck's exteriors
        // these name the fonts among their sources.
        foreach (var grade in grades) yield return new($"{path}_Exterior_{grade}", () => TrailerLooks.Make(plan, grade), decalSources);
    }

    /// <summary>
    /// Every disk comes as front and rear wheel in the given quality. A quality without a Grade of
    /// the same name keeps its own name in the path but is modelled as Grade.High, so a new quality
    /// still gets wheels.
    /// </summary>
    private static IEnumerable<ContentItem> Wheels(string quality) =>
        from disk in Enum.GetValues<Disk>()
        from isFront in new[] { true, false }
        let name = $"{WheelLooks.NameOf(disk)}_{(isFront ? "Front" : "Rear")}_{quality}"
        let grade = Enum.TryParse<Grade>(quality, out var same) ? same : Grade.High
        select new ContentItem($"Prefabs/Styling/Wheels/{quality}/{name}", () => WheelLooks.Make(name, disk, isFront, grade), sources);
}
