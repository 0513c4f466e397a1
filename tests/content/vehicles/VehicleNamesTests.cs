/*
 * Compares the asset paths that the JSON tables lead to with the paths of the items that the
 * content code makes. Named joins the paths from trucks, trailers, styling and traffic, each built
 * from table rows by its own iterator, and the test lists those that are not in the made set. A
 * new column that names an asset needs its path pattern added here, or a missing asset goes
 * unnoticed.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Haulvane.Content.Vehicles;

namespace Haulvane.Content.Tests;

public class VehicleNamesTests
{
    private static readonly HashSet<string> made = VehicleItems.All.Concat(VehiclePictureItems.All).Concat(InterfacePictures.All).Select(item => item.Path).ToHashSet();

    [Fact]
    public void All_that_tables_name_is_made()
    {
        // The sorted set drops repeats, since several rows may share an asset, and keeps the
        // message in a stable order.
        var missing = new SortedSet<string>(Named().Where(path => !made.Contains(path)), StringComparer.Ordinal);
        Assert.True(missing.Count == 0, "Nobody makes " + string.Join(", ", missing));
    }

    private static IEnumerable<string> Named() => [.. Trucks(), .. Trailers(), .. Styling(), .. Table("traffic_models").Select(row => "Prefabs/Autobot/" + row["cargo_model"])];

    private static IEnumerable<string> Trucks()
    {
        foreach (var row in Table("trucks"))
        {
            yield return "UI/TrucksIcons/" + row["truck_icon"];
            yield return "UI/TrucksLogo/" + row["brand_logo"];
            yield return $"Prefabs/Truck/TruckPrefabs/{row["truck_prefab"]}/{row["truck_prefab"]}";
            yield return $"Prefabs/Truck/TruckPrefabs/{row["truck_prefab"]}/{row["truck_prefab"]}_Exterior_High";
            yield return $"Prefabs/Truck/TruckPrefabs/{row["cabin_prefab"]}/{row["cabin_prefab"]}_Salon_Low";
        }
    }

    private static IEnumerable<string> Trailers()
    {
        // Trailer rows refer to cargos by id, so this maps id to model name. A duplicate id throws
        // here.
        var cargos = Table("cargos").ToDictionary(row => row["id"]!.GetValue<int>(), row => row["cargo_model"]!.GetValue<string>());
        foreach (var row in Table("trailers"))
        {
            var name = row["trailer_prefab"]!.GetValue<string>();
            yield return "UI/TrailerIcons/" + row["trailer_icon"];
            // A trailer named None needs its icon but has no prefab and carries no cargo.
            if (name == "None") continue;
            yield return $"Prefabs/Trailer/{name}/{name}";
            var shown = Cargos.On(Vehicles.Trailers.All.First(t => t.Name == name).Kind);
            // The text yielded here is not an asset path but a message: a cargo that the trailer's
            // kind doesn't show ends up in the missing list as "cargo on trailer". A model of
            // "null" means there is nothing to show.
            foreach (var id in row["trailer_random_cargos"]!.AsArray())
                if (cargos[id!.GetValue<int>()] is var cargo && cargo != "null" && !shown.Contains(cargo)) yield return $"{cargo} on {name}";
        }
        foreach (var row in Table("trailer_skins")) yield return "Textures/Companies_Logo/" + row["trailer_skin"];
    }

    private static IEnumerable<string> Styling()
    {
        // Indexed by shop_category, so the order matters: category 1 looks in Weels. Categories
        // from 6 up get no icon check.
        string[] icons = ["", "Weels", "Bullbars", "LightBars", "Vinyl", "Skins"];
        (string Field, string Path)[] parts =
        [
            ("disk_prefab", "Prefabs/Styling/Wheels/Ultra/{0}_Rear_Ultra"), ("bullbar_prefab", "Prefabs/Styling/Bullbars/{0}"), ("roof_name", "Prefabs/Styling/Roof/{0}"),
            ("vinil_name", "Prefabs/Styling/Vinyl/{0}"), ("skin_name", "Prefabs/Styling/Skin/{0}"),
        ];
        // A JsonNode can have only one parent, and these rows already belong to the parsed table,
        // so they must be cloned before they go into a new array. The results are turned back into
        // JSON to read their fields by name.
        foreach (var row in StylingTable.Rows(new JsonArray([.. Table("trucks").Select(t => t.DeepClone())])).Select(o => JsonSerializer.SerializeToNode(o)!))
        {
            var category = row["shop_category"]!.GetValue<int>();
            // A vinyl shows its own picture, a colour one that takes it.
            if (category < icons.Length && (category != 4 || row["icon"]!.GetValue<string>() == "None")) yield return $"UI/Styling/{icons[category]}/{row["icon"]}";
            // The parts sit in the value of the item's first property. An absent field and the
            // text "null" both mean no part; a disk_prefab of "A" asks for
            // Prefabs/Styling/Wheels/Ultra/A_Rear_Ultra.
            foreach (var (field, path) in parts)
                if (row["item"]!.AsObject().First().Value![field] is { } name && name.GetValue<string>() != "null") yield return string.Format(path, name);
        }
        foreach (var row in Table("styling_shop_categories")) yield return "UI/Styling/Categories/" + row["icon"];
    }

    private static IEnumerable<JsonNode> Table(string name) => JsonNode.Parse(File.ReadAllText(Path.Combine(TableTests.ContentFolder, "tables", name + ".json")))!.AsArray().Select(row => row!);
}
