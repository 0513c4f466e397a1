/*
 * Holds the look of each country as data: its building kinds, plants, road surfaces and colours.
 * CountryStyle.Of goes from a country to its style, and With goes back from a building kind to a
 * style that uses it. The four styles are built once, as static fields, and shared by all callers.
 * Each sets what it needs on top of the record's defaults, so a changed default reaches the styles
 * that don't override it. MapPaint.Of and Paints turn strings of hex colours into the palettes.
 */
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>The colours that a country's houses are painted and roofed in.</summary>
public sealed record HousePalette(Rgba[] Plaster, Rgba[] Tiles, Rgba[] Timber);

/// <summary>The land on the full map, and on the small one.</summary>
public sealed record MapPaint(Rgba Land, Rgba Meadow, Rgba Woods, Rgba Rock, Rgba Heights, Rgba SmallLand, Rgba SmallWoods)
{
    /// <summary>
    /// The order of the words is that of the parameters, from Land to SmallWoods. Seven are needed:
    /// with fewer, an index runs past the array and throws, and an eighth would be ignored. A
    /// double space makes an empty word and shifts those after it. The pattern var c matches
    /// anything and serves to name the array within one expression.
    /// </summary>
    public static MapPaint Of(string hex) => hex.Split(' ') is var c ? new(Rgba.Hex(c[0]), Rgba.Hex(c[1]), Rgba.Hex(c[2]), Rgba.Hex(c[3]), Rgba.Hex(c[4]), Rgba.Hex(c[5]), Rgba.Hex(c[6])) : throw new InvalidOperationException();
}

/// <summary>What a country puts between its roads and its land.</summary>
public enum RoadBorder { None, Hedges, Wire, Blocks }

/// <summary>How a country builds and what it plants. What is listed twice is seen twice as often.</summary>
internal sealed record CountryStyle(HousePalette Colors)
{
    /// <summary>
    /// Required, as are Outskirts, LowWoods, HighWoods and Gardens: the compiler refuses a style
    /// that leaves one out.
    /// </summary>
    public required BuildingKind[] Centre { get; init; }
    public required BuildingKind[] Outskirts { get; init; }
    public BuildingKind[] Behind { get; init; } = [];
    public BuildingKind Farm { get; init; } = BuildingKind.Farm;
    /// <summary>
    /// Alpine and desert keep this default, while farmland and quay name their own.
    /// </summary>
    public BuildingKind Barn { get; init; } = BuildingKind.Barn;
    public BuildingKind[] Lonely { get; init; } = [BuildingKind.Barn];
    public BuildingKind Inn { get; init; } = BuildingKind.Inn;

    /// <summary>In the valleys, and high up.</summary>
    public required Plant[] LowWoods { get; init; }
    public required Plant[] HighWoods { get; init; }
    public required Plant[] Gardens { get; init; }
    public Plant[] Lone { get; init; } = [Plant.Broadleaf];
    public Plant[] Avenues { get; init; } = [Plant.Broadleaf, Plant.Birch];

    /// <summary>Of the open road that has trees on both sides.</summary>
    public float AvenueShare { get; init; } = 0.3f;

    /// <summary>Between the road and the land.</summary>
    public RoadBorder Border { get; init; }

    /// <summary>Trees for each place where one could stand, outside of woods and towns.</summary>
    public float Openness { get; init; } = 0.035f;

    public BuildingKind Church { get; init; } = BuildingKind.Church;
    public BuildingKind Cafe { get; init; } = BuildingKind.Chalet;
    /// <summary>
    /// Quay keeps this and Hotel, though it replaces the inn, the church and the café.
    /// </summary>
    public BuildingKind Office { get; init; } = BuildingKind.TownHouse;
    public BuildingKind Hotel { get; init; } = BuildingKind.Hotel;

    /// <summary>Small, beside the road, now and then.</summary>
    public BuildingKind[] Wayside { get; init; } = [BuildingKind.Chapel, BuildingKind.BusShelter, BuildingKind.BusShelter];

    /// <summary>Of the places along the open road where something stands at all.</summary>
    public float WaysideShare { get; init; } = 0.1f;

    /// <summary>
    /// Only desert swaps this and DualRoad, for the yellow ones; set both together so that its two
    /// kinds of road match.
    /// </summary>
    public Surface Road { get; init; } = Surface.Road;
    public Surface DualRoad { get; init; } = Surface.DualRoad;

    /// <summary>Beside the asphalt.</summary>
    public Rgba Gravel { get; init; } = Rgba.Hex("928A76");

    /// <summary>The ground inside a roundabout.</summary>
    public Rgba Island { get; init; } = Rgba.Hex("6F9A44");
    public Rgba Boards { get; init; } = Rgba.Hex("2B5C8A");
    public Rgba Signals { get; init; } = Rgba.Hex("2A2C2E");
    public bool HasSquareLimits { get; init; }

    public bool HasMaypoles { get; init; }

    /// <summary>The stripes of the flag that flies elsewhere, from the top, or from the pole if they are upright.</summary>
    public Rgba[] Flag { get; init; } = [];
    public bool HasUprightFlag { get; init; }
    public Plant SquareTree { get; init; } = Plant.Broadleaf;

    /// <summary>In tubs on the pavements.</summary>
    public Plant StreetTree { get; init; } = Plant.Birch;

    /// <summary>Within roundabouts: the middle one, and those around it.</summary>
    public Plant[] IslandPlants { get; init; } = [Plant.Spruce, Plant.YoungSpruce];
    public Plant Rock { get; init; } = Plant.Rock;

    public MapPaint Map { get; init; } = MapPaint.Of("C8BC9C D4C9AB A3AC7C B5A88C E4DDCC 4E5338 5C6340");

    /// <summary>
    /// Made from Colors when the style is constructed. A copy by "with" that changes Colors would
    /// still hold the old shapes, so new colours have to go through the constructor.
    /// </summary>
    public BuildingShapes Houses { get; } = new(Colors);

    /// <summary>The country that builds such houses.</summary>
    public static CountryStyle With(BuildingKind kind) => new[] { alpine, farmland, desert, quay }.FirstOrDefault(style => style.All.Contains(kind)) ?? alpine;

    /// <summary>
    /// What With searches, gathered anew at each call. A new property that holds building kinds
    /// belongs here too, or With misses the kinds found only there and falls back to alpine. A kind
    /// may be in several styles, and the first in With's order wins: Barn is in alpine and desert
    /// and gives alpine, while Warehouse is only in quay and gives quay.
    /// </summary>
    private IEnumerable<BuildingKind> All => [.. Centre, .. Outskirts, .. Behind, .. Lonely, Farm, Barn, Inn, Church, Cafe, Office, Hotel, .. Wayside];

    /// <summary>
    /// A country without an arm of its own gets alpine. A new style needs an arm here and a place
    /// in With's array, or its buildings are not traced back to it.
    /// </summary>
    public static CountryStyle Of(Country country) => country switch
    {
        Country.Farmland => farmland,
        Country.Desert => desert,
        Country.Quay => quay,
        _ => alpine,
    };

    /// <summary>
    /// One colour for each word, in the order written. In a palette the order carries no rank, but
    /// in Flag it is the order of the stripes, and a repeated word is one more stripe.
    /// </summary>
    private static Rgba[] Paints(string hex) => [.. hex.Split(' ').Select(Rgba.Hex)];

    /// <summary>
    /// Leaves farm, inn, church, wayside, roads, border and map to the defaults, so an edit to
    /// those is an edit to alpine. The four styles don't read one another while they are built, so
    /// their order is free.
    /// </summary>
    private static readonly CountryStyle alpine = new(new HousePalette(
        Paints("E9DFC8 EFE7D6 E3C99B D9B9A0 D5D3C3 E6D3B3 C9CFC9"), Paints("9E4E35 8A4633 A65F42 6E5247 77706B"), Paints("7A5233 8B6240 684630 96714C")))
    {
        // Of six entries two are shops and two town houses, so each of these weighs a third, and
        // cottage and chalet a sixth. One more entry thins out all the others.
        Centre = [BuildingKind.Shop, BuildingKind.Shop, BuildingKind.TownHouse, BuildingKind.TownHouse, BuildingKind.Cottage, BuildingKind.Chalet],
        Outskirts = [BuildingKind.Chalet, BuildingKind.Chalet, BuildingKind.Chalet, BuildingKind.Cottage, BuildingKind.Cottage, BuildingKind.Cottage, BuildingKind.Barn, BuildingKind.Farm],
        Behind = [BuildingKind.Chalet, BuildingKind.Cottage],
        LowWoods = [Plant.Broadleaf, Plant.Broadleaf, Plant.Birch, Plant.Spruce, Plant.Spruce, Plant.Spruce, Plant.YoungSpruce],
        HighWoods = [Plant.Spruce, Plant.Spruce, Plant.Spruce, Plant.Spruce, Plant.Larch, Plant.Larch, Plant.YoungSpruce],
        Gardens = [Plant.FruitTree, Plant.FruitTree, Plant.Bush, Plant.Broadleaf, Plant.Birch],
        Lone = [Plant.Broadleaf, Plant.Broadleaf, Plant.Spruce, Plant.Bush],
        HasMaypoles = true,
    };

    /// <summary>
    /// Among the six tiles 59636E stands twice, which gives it the weight of two.
    /// </summary>
    private static readonly CountryStyle farmland = new(new HousePalette(
        Paints("DCD2BC E2D9C6 D3C6AC E6DDCB CFC4AE D8CBB0"), Paints("59636E 626D78 525C67 6A7480 59636E B0704E"), Paints("8A6A48 7A5B3E 9C7C58")))
    {
        // The single kinds are replaced as well, since the defaults would put alpine buildings
        // here. MansardShop serves as shop, inn and café, and Manor is both a house in the
        // outskirts and the farm.
        Centre = [BuildingKind.MansardShop, BuildingKind.MansardShop, BuildingKind.Mansard, BuildingKind.Mansard, BuildingKind.StoneHouse],
        Outskirts = [BuildingKind.StoneHouse, BuildingKind.StoneHouse, BuildingKind.StoneHouse, BuildingKind.Mansard, BuildingKind.Manor, BuildingKind.StoneBarn],
        Behind = [BuildingKind.StoneHouse],
        Farm = BuildingKind.Manor,
        Barn = BuildingKind.StoneBarn,
        Lonely = [BuildingKind.StoneBarn, BuildingKind.Windmill, BuildingKind.StoneHouse],
        Inn = BuildingKind.MansardShop,
        Church = BuildingKind.StoneChurch,
        Cafe = BuildingKind.MansardShop,
        Office = BuildingKind.Mansard,
        Hotel = BuildingKind.GrandHotel,
        Wayside = [BuildingKind.Calvary, BuildingKind.BusShelter],
        LowWoods = [Plant.Broadleaf, Plant.Broadleaf, Plant.Broadleaf, Plant.Birch, Plant.Bush],
        HighWoods = [Plant.Broadleaf, Plant.Broadleaf, Plant.Larch],
        Gardens = [Plant.FruitTree, Plant.Poplar, Plant.Bush, Plant.Broadleaf],
        Lone = [Plant.Broadleaf, Plant.Broadleaf, Plant.Poplar, Plant.Bush],
        Avenues = [Plant.Poplar, Plant.Plane],
        AvenueShare = 0.75f,
        Map = MapPaint.Of("D2C997 DFD6AE A8B27C BDB38C D8CDAA 575A38 636A40"),
        Border = RoadBorder.Hedges,
        Gravel = Rgba.Hex("A39B86"),
        Flag = Paints("2F4F86 E9E2D2 B4342C"),
        HasUprightFlag = true,
        SquareTree = Plant.Plane,
        StreetTree = Plant.Plane,
        IslandPlants = [Plant.Poplar, Plant.Bush],
    };

    private static readonly CountryStyle desert = new(new HousePalette(
        Paints("C98F62 D3A074 BE8156 DBB187 B98A6A"), Paints("8C5B42 9A6B4C 6E6258 A37B58"), Paints("8B6240 9C7350 74543C")))
    {
        // Six of the ten entries in Lone are Sage, which makes it 60 percent, and an Openness of
        // 0.42 is twelve times the default of 0.035. The flag's five words are five stripes in
        // three colours.
        Centre = [BuildingKind.StoreFront, BuildingKind.StoreFront, BuildingKind.StoreFront, BuildingKind.Adobe, BuildingKind.Diner],
        Outskirts = [BuildingKind.Adobe, BuildingKind.Adobe, BuildingKind.Ranch, BuildingKind.Ranch, BuildingKind.Barn, BuildingKind.WaterTower, BuildingKind.Motel],
        Behind = [BuildingKind.Adobe, BuildingKind.Ranch],
        Farm = BuildingKind.Ranch,
        Lonely = [BuildingKind.WindPump, BuildingKind.WindPump, BuildingKind.WaterTower, BuildingKind.Shed],
        Inn = BuildingKind.Motel,
        Church = BuildingKind.Mission,
        Cafe = BuildingKind.Diner,
        Office = BuildingKind.StoreFront,
        Hotel = BuildingKind.Motel,
        Wayside = [BuildingKind.Billboard, BuildingKind.Billboard, BuildingKind.Diner],
        WaysideShare = 0.26f,
        LowWoods = [Plant.Sage, Plant.Cactus, Plant.RedRock],
        HighWoods = [Plant.Juniper, Plant.Juniper, Plant.Juniper, Plant.Spruce, Plant.RedRock, Plant.Sage],
        Gardens = [Plant.Sage, Plant.Cactus, Plant.PricklyPear, Plant.Palm, Plant.Yucca],
        Lone = [Plant.Sage, Plant.Sage, Plant.Sage, Plant.Sage, Plant.Sage, Plant.Sage, Plant.Yucca, Plant.Cactus, Plant.PricklyPear, Plant.RedRock],
        Openness = 0.42f,
        Map = MapPaint.Of("DDB78E E6C7A2 C4A678 C08A64 CF9F7A 63463A 70543F"),
        Border = RoadBorder.Wire,
        Road = Surface.YellowRoad,
        DualRoad = Surface.YellowDualRoad,
        Gravel = Rgba.Hex("A07A5C"),
        Island = Rgba.Hex("B4764A"),
        Boards = Rgba.Hex("2C6A4C"),
        Signals = Rgba.Hex("D9A21E"),
        HasSquareLimits = true,
        Flag = Paints("B4342C E9E2D2 B4342C E9E2D2 2F4A7A"),
        SquareTree = Plant.Palm,
        StreetTree = Plant.Palm,
        IslandPlants = [Plant.Cactus, Plant.PricklyPear],
        Rock = Plant.RedRock,
    };

    /// <summary>
    /// Keeps the default Lone, Gravel and road surfaces. It comes last in With's order, so a kind
    /// shared with another style never leads here: Shop gives alpine.
    /// </summary>
    private static readonly CountryStyle quay = new(new HousePalette(
        Paints("A65A42 B0664A 9C5340 B9785A E2D9C6"), Paints("5F6A72 6C7880 4F7A88 B0603E"), Paints("8A6A48 7A5B3E 9C7C58")))
    {
        // In the outskirts warehouses and containers weigh two fifths each and the crane one; in
        // Gardens Bush is two of four, so half.
        Centre = [BuildingKind.Warehouse, BuildingKind.Containers, BuildingKind.Shop],
        Outskirts = [BuildingKind.Warehouse, BuildingKind.Warehouse, BuildingKind.Containers, BuildingKind.Containers, BuildingKind.HarbourCrane],
        Behind = [BuildingKind.Containers, BuildingKind.Warehouse],
        Farm = BuildingKind.Warehouse,
        Barn = BuildingKind.Containers,
        Lonely = [BuildingKind.HarbourCrane, BuildingKind.Containers, BuildingKind.Lighthouse],
        Inn = BuildingKind.Shop,
        Church = BuildingKind.Lighthouse,
        Cafe = BuildingKind.Shop,
        Wayside = [BuildingKind.Containers],
        LowWoods = [Plant.Broadleaf, Plant.Poplar, Plant.Birch],
        HighWoods = [Plant.Broadleaf],
        Gardens = [Plant.Bush, Plant.Birch, Plant.Bush, Plant.Broadleaf],
        Border = RoadBorder.Blocks,
        Openness = 0.12f,
        Map = MapPaint.Of("C3CCB2 D0D8C0 A0B088 B5B8A4 DDE0D4 44553F 50634A"),
        Boards = Rgba.Hex("2F7F8C"),
        Flag = Paints("E0A83A 3F7FA6 E7E0D2 C8503A"),
        IslandPlants = [Plant.Birch, Plant.Bush],
    };
}
