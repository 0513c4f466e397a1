using System.Text.Json;

namespace Haulvane.Content;

/// <summary>Where a road runs between its two streets: points [x, z] or [x, z, height].</summary>
public sealed record Course(string From, string To)
{
    public float[][] Via { get; init; } = [];

    /// <summary>Metres from the start, and its length; null when the road has none.</summary>
    public float[]? Tunnel { get; init; }

    /// <summary>Metres from the start at which rocks fall beside the road.</summary>
    public float? RockFall { get; init; }
}

/// <summary>Still water over circles [x, z, radius] that flow into each other.</summary>
public sealed record Lake(float Level, float[][] Circles);

/// <summary>A stream from its source to its mouth. Roads cross it on bridges.</summary>
public sealed record River(float Width, float[][] Points)
{
    /// <summary>From the land down to the water.</summary>
    public float Depth { get; init; } = 2.5f;

    /// <summary>Rise of its banks for each metre.</summary>
    public float Bank { get; init; } = 0.62f;

    /// <summary>Of a deep one: it has steps in its walls.</summary>
    public bool IsCanyon => Depth > 15;
}

/// <summary>A chain of summits along points [x, z], so high above the land and so wide to each side.</summary>
public sealed record Mountain(float Height, float Width, float[][] Crest)
{
    /// <summary>Flat on top, with steep sides.</summary>
    public bool Table { get; init; }
}

/// <summary>Land, woods and houses of one kind of country.</summary>
public enum Country { Alpine, Farmland, Desert, Quay }

/// <summary>The landscape of one world, beside the plan of its towns and roads.</summary>
public sealed class LandPlan
{
    private static readonly JsonSerializerOptions Format = new(JsonSerializerDefaults.Web)
    {
        Converters = { new System.Text.Json.Serialization.JsonStringEnumConverter() },
        RespectRequiredConstructorParameters = false,
        UnmappedMemberHandling = System.Text.Json.Serialization.JsonUnmappedMemberHandling.Disallow,
        ReadCommentHandling = JsonCommentHandling.Skip,
    };

    public required Country Country { get; init; }

    /// <summary>False while it is being worked on: tests and stages show it, the game does not get it yet.</summary>
    public bool Ready { get; init; } = true;
    public IReadOnlyList<Course> Courses { get; init; } = [];
    public IReadOnlyList<Lake> Lakes { get; init; } = [];
    public IReadOnlyList<River> Rivers { get; init; } = [];
    public IReadOnlyList<Mountain> Mountains { get; init; } = [];

    /// <summary>Woods that the country would not have by itself: [x, z, radius].</summary>
    public float[][] Woods { get; init; } = [];

    /// <summary>What the yards are, by their number; a plain store when it is not said.</summary>
    public IReadOnlyDictionary<int, YardKind> Yards { get; init; } = new Dictionary<int, YardKind>();

    /// <summary>Sound banks of those yards that are heard to work.</summary>
    public IReadOnlyDictionary<int, string> Sounds { get; init; } = new Dictionary<int, string>();

    /// <summary>Height of hills away from the roads, and of the mountains around the world.</summary>
    public float Hills { get; init; } = 12;
    public float Rim { get; init; } = 260;

    public static string PathOf(string contentFolder, string world) => Path.Combine(contentFolder, "worlds", "plans", world.ToLowerInvariant() + ".json");

    public static LandPlan Load(string contentFolder, string world)
    {
        var path = PathOf(contentFolder, world);
        try
        {
            return JsonSerializer.Deserialize<LandPlan>(File.ReadAllText(path), Format)!;
        }
        catch (JsonException error)
        {
            throw new InvalidDataException($"{Path.GetFileName(path)}: {error.Message}", error);
        }
    }
}
