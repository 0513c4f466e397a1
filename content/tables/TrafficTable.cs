/*
 * Describes the traffic of each world as areas made of rectangles, each with a density and a
 * weighted choice of car models. AreasOf lays a thin area over the whole world and denser ones
 * over main roads and towns, relying on the rule that the densest counts. Area turns each of them
 * into a row and takes the models from the world's line in Weights.
 */
using System.Numerics;

namespace Haulvane.Content;

/// <summary>Which cars drive where, and how many. Where areas overlap the densest one counts.</summary>
internal static class TrafficTable
{
    private const int Town = 20, Main = 16, Country = 9, TrainingGround = 4;
    private const float Edge = 300, Beside = 150;

    /// <summary>
    /// The order ties each model to its column in Weights. Zip stops at the shorter list without an
    /// error, so a new model needs a weight in each line.
    /// </summary>
    private static readonly string[] Models =
        ["Hatchback", "Saloon", "Estate", "Van", "Pickup", "OffRoader", "Bus", "Lorry", "LorryTrailer", "BonnetLorry", "BonnetLorryTrailer"];

    private static readonly Dictionary<int, int[]> Weights = new()
    {
        [1] = [20, 20, 20, 8, 8, 8, 4, 6, 6, 0, 0],
        [2] = [20, 20, 20, 8, 8, 8, 4, 6, 6, 0, 0],
        [3] = [12, 12, 12, 18, 18, 18, 2, 0, 0, 8, 12],
        [4] = [0, 0, 0, 10, 10, 10, 0, 10, 5, 0, 0],
    };

    public static IEnumerable<object> Areas(IReadOnlyList<WorldPlan> worlds) => worlds.SelectMany(AreasOf);

    private static IEnumerable<object> AreasOf(WorldPlan world)
    {
        var everywhere = (new Vector2(Edge), new Vector2(world.Edge));
        // All is also true for a world without towns, which then counts as a training ground too.
        if (world.Towns.All(town => town.Crossing == CrossingKind.Bend))
            return [Area(world, "training ground", TrainingGround, [everywhere])];
        return
        [
            Area(world, "country", Country, [everywhere]),
            Area(world, "main roads", Main, Around(world, RoadKind.Main, RoadKind.Dual)),
            Area(world, "border roads", Country, Around(world, RoadKind.Border)),
            Area(world, "towns", Town, world.Towns.Select(town =>
                (town.Centre - new Vector2(WorldPlan.StreetLength), town.Centre + new Vector2(WorldPlan.StreetLength)))),
        ];
    }

    /// <summary>
    /// Takes the box around both ends, whichever way the road runs, and widens it by 150 m. Ends at
    /// (1000, 2000) and (3000, 2000) give x 850 to 3150 and z 1850 to 2150.
    /// </summary>
    private static IEnumerable<(Vector2, Vector2)> Around(WorldPlan world, params RoadKind[] kinds) =>
        from road in world.Roads
        where kinds.Contains(road.Kind)
        let a = world.PlaceOf(road.From).Centre
        let b = world.PlaceOf(road.To).Centre
        select (Vector2.Min(a, b) - new Vector2(Beside), Vector2.Max(a, b) + new Vector2(Beside));

    /// <summary>
    /// The Y of these flat vectors is the world's z.
    /// </summary>
    private static object Area(WorldPlan world, string title, int density, IEnumerable<(Vector2 Min, Vector2 Max)> rectangles) => new
    {
        title = $"{world.Name}, {title}",
        patch = world.Name,
        traffic_density = density,
        traffic_location_models = Models.Zip(Weights[world.Id])
            .Where(model => model.Second > 0)
            .Select(model => new { model_name = model.First, appearance_chance_weight = model.Second }),
        traffic_location_characters = Array.Empty<object>(),
        traffic_location_rectangles = rectangles.Select(area => new
        {
            Xmin = area.Min.X,
            Xmax = area.Max.X,
            Zmin = area.Min.Y,
            Zmax = area.Max.Y,
        }),
    };
}
