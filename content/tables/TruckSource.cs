using System.Text.Json.Nodes;

namespace Haulvane.Content;

/// <summary>What other tables need to know of a row of "trucks".</summary>
internal sealed class TruckSource(JsonNode row)
{
    public int Id => row["id"]!.GetValue<int>();
    public int StartLevel => row["start_level"]!.GetValue<int>();
    public bool IsAmerican => row["form"]!.GetValue<string>() == "AMERICAN";
    public int SoftPrice => row["price"]?["price_soft"]?["amount"]?.GetValue<int>() ?? 0;

    public float Stat(int id) =>
        row["truck_stats"]!.AsArray().First(bonus => bonus!["stat"]!.GetValue<int>() == id)!["stat_bonus"]!.GetValue<float>();

    public static IEnumerable<TruckSource> OnSale(JsonArray trucks) =>
        trucks.Where(row => row!["type"]!.GetValue<string>() != "UNDER_DEVELOPMENT").Select(row => new TruckSource(row!));
}
