using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>The colours that a country's houses are painted and roofed in.</summary>
public sealed record HousePalette(Rgba[] Plaster, Rgba[] Tiles, Rgba[] Timber);

/// <summary>How a country builds and what it plants. What is listed twice is seen twice as often.</summary>
internal sealed record CountryStyle(HousePalette Colors)
{
    public required BuildingKind[] Centre { get; init; }
    public required BuildingKind[] Outskirts { get; init; }
    public BuildingKind[] Behind { get; init; } = [];
    public BuildingKind Farm { get; init; } = BuildingKind.Farm;
    public BuildingKind Barn { get; init; } = BuildingKind.Barn;
    public BuildingKind[] Lonely { get; init; } = [BuildingKind.Barn];
    public BuildingKind Inn { get; init; } = BuildingKind.Inn;

    /// <summary>In the valleys, and high up.</summary>
    public required Plant[] LowWoods { get; init; }
    public required Plant[] HighWoods { get; init; }
    public required Plant[] Gardens { get; init; }
    public Plant[] Lone { get; init; } = [Plant.Broadleaf];
    public Plant[] Avenues { get; init; } = [Plant.Broadleaf, Plant.Birch];

    /// <summary>Trees for each place where one could stand, outside of woods and towns.</summary>
    public float Openness { get; init; } = 0.035f;

    public BuildingShapes Houses { get; } = new(Colors);

    public static CountryStyle Of(Country country) => country switch
    {
        Country.Farmland => farmland,
        Country.Desert => desert,
        Country.Quay => quay,
        _ => alpine,
    };

    private static Rgba[] Paints(string hex) => [.. hex.Split(' ').Select(Rgba.Hex)];

    private static readonly CountryStyle alpine = new(new HousePalette(
        Paints("E9DFC8 EFE7D6 E3C99B D9B9A0 D5D3C3 E6D3B3 C9CFC9"), Paints("9E4E35 8A4633 A65F42 6E5247 77706B"), Paints("7A5233 8B6240 684630 96714C")))
    {
        Centre = [BuildingKind.Shop, BuildingKind.Shop, BuildingKind.TownHouse, BuildingKind.TownHouse, BuildingKind.Cottage, BuildingKind.Chalet],
        Outskirts = [BuildingKind.Chalet, BuildingKind.Chalet, BuildingKind.Chalet, BuildingKind.Cottage, BuildingKind.Cottage, BuildingKind.Cottage, BuildingKind.Barn, BuildingKind.Farm],
        Behind = [BuildingKind.Chalet, BuildingKind.Cottage],
        LowWoods = [Plant.Broadleaf, Plant.Broadleaf, Plant.Birch, Plant.Spruce, Plant.Spruce, Plant.Spruce, Plant.YoungSpruce],
        HighWoods = [Plant.Spruce, Plant.Spruce, Plant.Spruce, Plant.Spruce, Plant.Larch, Plant.Larch, Plant.YoungSpruce],
        Gardens = [Plant.FruitTree, Plant.FruitTree, Plant.Bush, Plant.Broadleaf, Plant.Birch],
        Lone = [Plant.Broadleaf, Plant.Broadleaf, Plant.Spruce, Plant.Bush],
    };

    private static readonly CountryStyle farmland = new(new HousePalette(
        Paints("E2C79B D9B888 E8D6B0 CFAE85 DDC6A4 C9B08C"), Paints("B0603E A3563A BC7048 96523A"), Paints("8A6A48 7A5B3E 9C7C58")))
    {
        Centre = [BuildingKind.Shop, BuildingKind.TownHouse, BuildingKind.TownHouse, BuildingKind.Cottage],
        Outskirts = [BuildingKind.Cottage, BuildingKind.Cottage, BuildingKind.Cottage, BuildingKind.Farm, BuildingKind.Barn],
        Behind = [BuildingKind.Cottage],
        LowWoods = [Plant.Broadleaf, Plant.Broadleaf, Plant.Broadleaf, Plant.Birch, Plant.Bush],
        HighWoods = [Plant.Broadleaf, Plant.Broadleaf, Plant.Larch],
        Gardens = [Plant.FruitTree, Plant.Poplar, Plant.Bush, Plant.Broadleaf],
        Lone = [Plant.Broadleaf, Plant.Broadleaf, Plant.Poplar, Plant.Bush],
        Avenues = [Plant.Poplar, Plant.Poplar, Plant.Broadleaf],
    };

    private static readonly CountryStyle desert = new(new HousePalette(
        Paints("C98F62 D3A074 BE8156 DBB187 B98A6A"), Paints("8C5B42 9A6B4C 6E6258 A37B58"), Paints("8B6240 9C7350 74543C")))
    {
        Centre = [BuildingKind.StoreFront, BuildingKind.StoreFront, BuildingKind.Adobe],
        Outskirts = [BuildingKind.Adobe, BuildingKind.Ranch, BuildingKind.Ranch, BuildingKind.Barn, BuildingKind.WaterTower],
        Behind = [BuildingKind.Adobe, BuildingKind.Ranch],
        Farm = BuildingKind.Ranch,
        Lonely = [BuildingKind.WaterTower, BuildingKind.Shed],
        Inn = BuildingKind.StoreFront,
        LowWoods = [Plant.Bush, Plant.Cactus, Plant.Rock],
        HighWoods = [Plant.Spruce, Plant.YoungSpruce, Plant.Spruce, Plant.Rock, Plant.Bush],
        Gardens = [Plant.Bush, Plant.Cactus, Plant.Bush, Plant.Rock],
        Lone = [Plant.Bush, Plant.Bush, Plant.Bush, Plant.Cactus, Plant.Cactus, Plant.Rock],
        Openness = 0.16f,
    };

    private static readonly CountryStyle quay = farmland with
    {
        Centre = [BuildingKind.Shed],
        Outskirts = [BuildingKind.Shed],
        Behind = [],
        Gardens = [Plant.Bush, Plant.Poplar],
        LowWoods = [Plant.Broadleaf, Plant.Poplar],
        HighWoods = [Plant.Broadleaf],
    };
}
