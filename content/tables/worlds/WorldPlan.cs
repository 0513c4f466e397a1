using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Haulvane.Content;

public enum RoadKind { Dual, Main, Country, Pass, Town, Border }

/// <summary><see cref="Bend"/> is no crossing at all, <see cref="End"/> a turning loop.</summary>
public enum CrossingKind { Lights, Signs, Roundabout, Bend, End }

public enum SiteKind { Yard, Garage, Licences, Fuel, Cafe, Workshop, Rescue, Customs }

public enum Side { Right, Left }

/// <summary>
/// A town or the end of a road. Only a place with a zone is a town; <see cref="Label"/> is the text key of another place
/// that the map names, <see cref="Sign"/> of one that only road boards name.
/// </summary>
public sealed record Place(
    string Name, float X, float Z, float Height, CrossingKind Crossing, int Zone = 0, string? Label = null, string? Sign = null)
{
    public string Text => Zone > 0 ? $"zone.{Zone}" : Label ?? Sign ?? throw new InvalidDataException($"{Name} has no text");

    public Vector2 Centre => new(X, Z);
}

/// <summary>A road between two places; <see cref="Leave"/> and <see cref="Arrive"/> are the headings in which it leaves each of them.</summary>
public sealed record Road(string From, string To, RoadKind Kind, float Km, float Leave, float Arrive);

/// <summary>
/// A piece of level ground beside a street: <see cref="Along"/> metres from the middle of the place, on the right or left
/// hand of who leaves it.
/// </summary>
public sealed record Site(SiteKind Kind, int Id, string Place, string Street, float Along, Side Side, string? Name = null)
{
    public int LinkedId { get; init; }
    public int Price { get; init; }
    public int PlayerLevel { get; init; }
}

public sealed record WorldPrices(int Evacuator, int Fuel, int Cafe, int Workshop);

/// <summary>
/// The plan of one world: its towns, the roads between them and the sites along the streets. The world's ground is built
/// after it and the tables take all positions from it, so the two cannot drift apart.
/// </summary>
public sealed class WorldPlan
{
    /// <summary>Every street leaves its place straight and level for this long, and this is where all sites lie.</summary>
    public const float StreetLength = 220;
    public const float StreetWidth = 10;

    private const float Verge = 2;
    private static readonly JsonSerializerOptions Format = new(JsonSerializerDefaults.Web)
    {
        Converters = { new JsonStringEnumConverter() },
        RespectRequiredConstructorParameters = false,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    public required int Id { get; init; }
    public required string Name { get; init; }
    /// <summary>The world reaches from 300 to this in x and z.</summary>
    public required float Edge { get; init; }
    public required WorldPrices Prices { get; init; }
    public required IReadOnlyList<Place> Places { get; init; }
    public required IReadOnlyList<Road> Roads { get; init; }
    public required IReadOnlyList<Site> Sites { get; init; }

    public static IReadOnlyList<WorldPlan> LoadAll(string contentFolder) =>
        [.. Directory.GetFiles(Path.Combine(contentFolder, "tables", "worlds"), "*.json").Select(Load).OrderBy(world => world.Id)];

    public Place PlaceOf(string name) =>
        Places.FirstOrDefault(place => place.Name == name) ?? throw new InvalidDataException($"{Name} has no place \"{name}\"");

    public IEnumerable<Place> Towns => Places.Where(place => place.Zone > 0);

    /// <summary>The places to which a road leads from here, each with the heading in which the road leaves.</summary>
    public IEnumerable<(Place To, float Heading, Road Road)> StreetsOf(string place)
    {
        foreach (var road in Roads)
        {
            if (road.From == place) yield return (PlaceOf(road.To), road.Leave, road);
            if (road.To == place) yield return (PlaceOf(road.From), road.Arrive, road);
        }
    }

    /// <summary>Width along the road and depth away from it, in metres.</summary>
    public static Vector2 SizeOf(SiteKind kind) => kind switch
    {
        SiteKind.Yard => new(68, 40),
        SiteKind.Garage => new(40, 36),
        SiteKind.Customs => new(30, 20),
        _ => new(30, 24),
    };

    /// <summary>The driving direction on the site's side of the street, in degrees.</summary>
    public float Heading(Site site) => Turn(StreetHeading(site.Place, site.Street) + (site.Side == Side.Left ? 180 : 0));

    /// <summary>The middle of the site's ground. It begins right at the kerb for a lay-by, behind a verge for a yard.</summary>
    public Vector2 Middle(Site site) => Point(site, 0, SizeOf(site.Kind).Y / 2);

    /// <summary>A point of the site: so far ahead of its middle in driving direction, and so far behind its edge at the road.</summary>
    public Vector2 Point(Site site, float ahead, float behindEdge)
    {
        var street = Forward(StreetHeading(site.Place, site.Street));
        var forward = Forward(Heading(site));
        var verge = site.Kind is SiteKind.Yard or SiteKind.Garage ? Verge : 0;
        return PlaceOf(site.Place).Centre + street * site.Along
            + forward * ahead + Right(forward) * (StreetWidth / 2 + verge + behindEdge);
    }

    /// <summary>A point in the right-hand lane of a street, for who leaves the place.</summary>
    public Vector2 Lane(string place, string street, float along)
    {
        var forward = Forward(StreetHeading(place, street));
        return PlaceOf(place).Centre + forward * along + Right(forward) * (StreetWidth / 4);
    }

    public float StreetHeading(string place, string street)
    {
        foreach (var (to, heading, _) in StreetsOf(place))
            if (to.Name == street) return heading;
        throw new InvalidDataException($"{Name}: no road leads from {place} to {street}");
    }

    /// <summary>The shortest way between two places over the planned lengths of the roads, in metres.</summary>
    public float Distance(string from, string to)
    {
        var reached = Places.ToDictionary(place => place.Name, _ => float.PositiveInfinity);
        reached[from] = 0;
        for (var round = 1; round < Places.Count; round++)
            foreach (var road in Roads)
            {
                reached[road.To] = Math.Min(reached[road.To], reached[road.From] + road.Km * 1000);
                reached[road.From] = Math.Min(reached[road.From], reached[road.To] + road.Km * 1000);
            }
        return MathF.Round(reached[to]);
    }

    public static Vector2 Forward(float heading)
    {
        var (sin, cos) = MathF.SinCos(heading * (MathF.PI / 180));
        return new(sin, cos);
    }

    public static Vector2 Right(Vector2 forward) => new(forward.Y, -forward.X);

    /// <summary>A heading in (0, 360]: a heading of 0 counts as none in the tables, so north is 360.</summary>
    public static float Turn(float degrees)
    {
        var turned = degrees % 360;
        return turned <= 0 ? turned + 360 : turned;
    }

    private static WorldPlan Load(string path)
    {
        try
        {
            var world = JsonSerializer.Deserialize<WorldPlan>(File.ReadAllText(path), Format)!;
            var clashes = world.Clashes().ToList();
            return clashes.Count == 0 ? world : throw new InvalidDataException($"{Path.GetFileName(path)}: {string.Join(", ", clashes)}");
        }
        catch (JsonException error)
        {
            throw new InvalidDataException($"{Path.GetFileName(path)}: {error.Message}", error);
        }
    }

    /// <summary>Yards and stations that would stand in each other.</summary>
    private IEnumerable<string> Clashes()
    {
        const float touching = -0.05f;
        var lots = Sites.Select(site => (Name: $"{site.Kind} {site.Id}", Ground: Lots.Of(this, site))).ToList();
        return from one in Enumerable.Range(0, lots.Count)
               from other in lots.Skip(one + 1)
               where lots[one].Ground.Overlaps(other.Ground, touching)
               select $"{lots[one].Name} overlaps {other.Name}";
    }
}
