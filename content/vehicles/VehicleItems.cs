using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Content.Vehicles;

/// <summary>Trucks, trailers and what belongs to them.</summary>
public static class VehicleItems
{
    private static readonly string[] sources = ["vehicles"];

    private static readonly (string Name, string Color)[] trucks = [("Finch", "#E8642A"), ("Plover", "#E9E6DC")];

    public static IEnumerable<ContentItem> All =>
    [
        .. CameraItems.All,
        new("TruckPaint", () => new Shader { Name = "TruckPaint", BuiltIn = "Paint" }, sources) { IsResource = true },
        new("TruckPaintSimple", () => new Shader { Name = "TruckPaintSimple", BuiltIn = "Paint" }, sources) { IsResource = true },
        .. trucks.SelectMany(t => Truck(t.Name, t.Color)),
        .. Trailer("Curtain"),
        .. Enum.GetNames<SettingsData.Qualities>().SelectMany(Wheels),
    ];

    private static IEnumerable<ContentItem> Truck(string name, string color)
    {
        var path = $"Prefabs/Truck/TruckPrefabs/{name}/{name}";
        yield return new(path, new TruckRig { Name = name }.Make, sources);
        foreach (var quality in new[] { "Low", "Medium", "High" })
            yield return new($"{path}_Exterior_{quality}", () => PlainLooks.Truck($"{name}_Exterior_{quality}", color), sources);
    }

    private static IEnumerable<ContentItem> Trailer(string name)
    {
        var path = $"Prefabs/Trailer/{name}/{name}";
        yield return new(path, new TrailerRig { Name = name }.Make, sources);
        foreach (var quality in new[] { "Low", "Medium", "High" })
            yield return new($"{path}_Exterior_{quality}", () => PlainLooks.Trailer($"{name}_Exterior_{quality}"), sources);
    }

    private static IEnumerable<ContentItem> Wheels(string quality) =>
        from front in new[] { true, false }
        let name = $"Default_{(front ? "Front" : "Rear")}_{quality}"
        select new ContentItem($"Prefabs/Styling/Wheels/{quality}/{name}", () => PlainLooks.Wheel(name, front), sources);
}
