/*
 * Wraps one JSON row of the trucks table for the styling and upgrade tables, which get their
 * trucks through OnSale. Each property reads the row afresh, and a required column that is missing
 * throws on first use.
 */
using System.Text.Json.Nodes;
using Haulvane.Content.Vehicles;

namespace Haulvane.Content;

/// <summary>What other tables need to know of a row of "trucks".</summary>
internal sealed class TruckSource(JsonNode row)
{
    public int Id => row["id"]!.GetValue<int>();
    public int StartLevel => row["start_level"]!.GetValue<int>();
    public bool IsAmerican => row["form"]!.GetValue<string>() == "AMERICAN";
    /// <summary>
    /// A truck without a soft price gives 0, which the upgrade table takes as the mark of a premium
    /// truck.
    /// </summary>
    public int SoftPrice => row["price"]?["price_soft"]?["amount"]?.GetValue<int>() ?? 0;

    /// <summary>What its model is drawn from.</summary>
    public TruckPlan Plan => Trucks.All.FirstOrDefault(plan => plan.Name == Model)
        ?? throw new InvalidDataException($"trucks.json, row {Id}, truck_prefab: there is no \"{Model}\" in vehicles/trucks/Trucks.cs");

    private string Model => row["truck_prefab"]!.GetValue<string>();

    /// <summary>
    /// Throws if the truck has no such stat.
    /// </summary>
    public float Stat(int id) =>
        row["truck_stats"]!.AsArray().First(bonus => bonus!["stat"]!.GetValue<int>() == id)!["stat_bonus"]!.GetValue<float>();

    public static IEnumerable<TruckSource> OnSale(JsonArray trucks) =>
        trucks.Where(row => row!["type"]!.GetValue<string>() != "UNDER_DEVELOPMENT").Select(row => new TruckSource(row!));
}
