using System.Text.Json;
using System.Text.Json.Serialization;

namespace Haulvane.Content;

public enum Bonus { None, Time, Cargo }

/// <summary>What both kinds of quest ask for. A trailer without a level is lent to the player.</summary>
public abstract record QuestSource
{
    public required int Id { get; init; }
    public required int From { get; init; }
    public required int Trailer { get; init; }
    public int Licence { get; init; }
    public int TrailerLevel { get; init; }
    public int TruckLevel { get; init; }

    [JsonIgnore]
    public int World => Id / 1000;
}

/// <summary>One load from one place to another, for a fixed pay.</summary>
public sealed record Delivery : QuestSource
{
    public required int To { get; init; }
    public required int Cargo { get; init; }
    public required int Skin { get; init; }
    public required int Soft { get; init; }
    public required int Experience { get; init; }
    public bool Story { get; init; }
    public Bonus Bonus { get; init; }

    /// <summary>Cargo that is worth nothing once it is damaged too much: then the delivery has failed.</summary>
    public bool Fragile { get; init; }
}

/// <summary>Work that never runs out: any load that fits the trailer, to one of several places, paid by the kilometre.</summary>
public sealed record Round : QuestSource
{
    public required IReadOnlyList<int> ToOneOf { get; init; }
    public required float Rate { get; init; }
}

/// <summary>All quests as a person writes them, in "quests.json".</summary>
public sealed record QuestPlan(IReadOnlyList<Delivery> Deliveries, IReadOnlyList<Round> Rounds)
{
    private static readonly JsonSerializerOptions Format = new(JsonSerializerDefaults.Web)
    {
        Converters = { new JsonStringEnumConverter() },
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectRequiredConstructorParameters = true,
    };

    public static QuestPlan Load(string contentFolder)
    {
        try
        {
            return JsonSerializer.Deserialize<QuestPlan>(File.ReadAllText(Path.Combine(contentFolder, "tables", "quests.json")), Format) ?? throw new JsonException("there is nothing in it");
        }
        catch (JsonException error)
        {
            throw new InvalidDataException($"quests.json: {error.Message}", error);
        }
    }
}
