using Haulvane.Content.Quests;
using Haulvane.Engine;
using SkiaSharp;

namespace Haulvane.Content;

/// <summary>What one carries along, buys at stations or earns: flat solids with a lit and a shaded side, on a field of 100 x 100.</summary>
internal static class ThingPictures
{
    private const int Pixels = 256;

    private static readonly Dictionary<string, (string Color, string Shape)[]> things = new()
    {
        ["UI/InventoryIcons/FuelCan"] =
        [
            ("#8E2F1A", "M70 26 82 34V88L70 92Z"), ("#D4512E", "M20 26H70V92H20Z"), ("#E97A52", "M20 26H70V34H20Z"), ("#8E2F1A", "M32 12H60V18H38V26H32Z"),
            ("#F3EADB", "M60 10H76L78 26H62Z"), ("#B23E20", "M26 42 32 40 64 80 58 84ZM58 40 64 42 32 84 26 80Z"),
        ],
        ["UI/InventoryIcons/LargeCan"] =
        [
            ("#2C5560", "M66 18H84V90H66Z"), ("#4F8C9C", "M16 18H66V90H16Z"), ("#7FB6C2", "M16 14H84V24H16Z"), ("#2C5560", "M16 40H84V45H16ZM16 65H84V70H16Z"), ("#F3EADB", "M26 6H44V16H26Z"),
        ],
        ["UI/InventoryIcons/PackedLunch"] =
        [
            ("#2F6E8E", "M10 50H90V86H10Z"), ("#4C97BA", "M10 50H90V58H10Z"), ("#E9C27E", "M18 50 50 22 82 50Z"), ("#5E9A48", "M22 46 50 28 78 46 74 50H26Z"), ("#C98F4A", "M28 50 50 33 72 50Z"), ("#F3EADB", "M42 54H58V66H42Z"),
        ],
        ["UI/InventoryIcons/ThermosMeal"] =
        [
            ("#2F5246", "M24 28H48V92H24Z"), ("#4B8170", "M24 28H34V92H24Z"), ("#D8CBB6", "M22 10H50V30H22Z"), ("#F3EADB", "M22 10H34V30H22Z"), ("#B23E20", "M54 66H94L86 92H62Z"), ("#E97A52", "M52 60H96V68H52Z"), ("#D8CBB6", "M66 36C74 42 60 48 68 54H72C66 48 80 42 70 36ZM80 36C88 42 74 48 82 54H86C80 48 94 42 84 36Z"),
        ],
        ["UI/InventoryIcons/ToolKit"] =
        [
            ("#5B4636", "M34 20H66V42H60V27H40V42H34Z"), ("#B23E20", "M8 40H92V88H8Z"), ("#E0603A", "M8 40H92V56H8Z"), ("#F4B41F", "M26 52H36V64H26ZM64 52H74V64H64Z"), ("#8E2F1A", "M8 56H92V59H8Z"),
        ],
        ["UI/InventoryIcons/SpareParts"] =
        [
            ("#9C7A4E", "M14 54H86V92H14Z"), ("#C9A06A", "M14 54H86V62H14Z"),
            ("#8C9092", "M44 8H56L58 16 66 20 74 15 82 24 77 31 80 39 88 41V54H12V41L20 39 23 31 18 24 26 15 34 20 42 16Z"), ("#4B4F52", "M36 54C32 28 68 28 64 54Z"), ("#7D5F3A", "M40 70H60V76H40Z"),
        ],
        ["UI/RecoveryPoints/Goods/FullTank"] =
        [
            ("#B23E20", "M20 12H62V90H20Z"), ("#E0603A", "M20 12H32V90H20Z"), ("#23282B", "M28 22H54V44H28Z"), ("#7FC7D6", "M31 25H51V41H31Z"), ("#5B4636", "M14 88H68V94H14Z"), ("#23282B", "M62 40H72V72H78V36L66 24 70 20 84 33V78H66V46H62Z"),
        ],
        ["UI/RecoveryPoints/Goods/FullMeal"] =
        [
            ("#D8CBB6", "M50 16A34 34 0 1 0 50 84A34 34 0 1 0 50 16Z"), ("#F3EADB", "M50 24A26 26 0 1 0 50 76A26 26 0 1 0 50 24Z"), ("#B2683A", "M36 46C40 32 62 34 64 46S52 58 44 58 34 54 36 46Z"), ("#5E9A48", "M44 62C52 56 64 58 66 52 70 62 58 70 48 70Z"),
            ("#8C9092", "M4 18H7V36H9V18H12V36H14V42L11 46V84H7V46L2 42V18ZM90 16C98 24 98 44 94 50V84H90Z"),
        ],
        ["UI/RecoveryPoints/Goods/FullRepair"] =
        [
            ("#6F7679", "M66 8A22 22 0 0 0 46 38L10 74 26 90 62 54A22 22 0 0 0 92 34L76 40 62 38 60 24Z"), ("#A9B0B3", "M46 38 10 74 15 79 52 42ZM66 8C54 10 44 22 46 36L52 40C50 26 58 16 66 8Z"), ("#F4B41F", "M16 68 32 84 26 90 10 74Z"),
        ],
        ["2D/UI/Map/Patch_Flags/Switzerland"] = [("#8FC4DC", "M0 0H100V100H0Z"), ("#F3EADB", "M6 66 36 16 56 48 70 30 96 66Z"), ("#5C7F8E", "M18 66 36 36 46 54 58 66ZM62 66 70 50 84 66Z"), ("#6E9A48", "M0 62C30 52 60 72 100 58V100H0Z"), ("#3F7FA0", "M0 86C40 78 70 90 100 82V100H0Z")],
        ["2D/UI/Map/Patch_Flags/France"] = [("#F0C98A", "M0 0H100V100H0Z"), ("#E97A52", "M72 18A12 12 0 1 0 72 42A12 12 0 1 0 72 18Z"), ("#8FA05A", "M0 54C30 40 64 58 100 46V100H0Z"), ("#8E6AA8", "M0 100 30 62H42L26 100ZM44 100 50 62H60L64 100ZM80 100 68 62H78L100 92V100Z")],
        ["2D/UI/Map/Patch_Flags/Arizona"] = [("#F2B36A", "M0 0H100V100H0Z"), ("#B2502E", "M8 70V34H16V26H40V34H46V70ZM62 70V42H68V36H86V42H92V70Z"), ("#D98A4A", "M0 66H100V100H0Z"), ("#4F7A46", "M50 90V52H56V66H62V58H66V72H56V90ZM50 78H42V64H46V72H50Z")],
        ["2D/UI/Map/Patch_Flags/FTUE"] = [("#A9C3CC", "M0 0H100V100H0Z"), ("#4F8C9C", "M0 62H100V100H0Z"), ("#F4B41F", "M20 62V14H26V20H84V26H70V40H66V26H26V62Z"), ("#B23E20", "M52 48H82V62H52Z"), ("#5B4636", "M0 62H100V72H0Z")],
    };

    /// <summary>The card of a licence shows what it allows.</summary>
    private static readonly (string Name, string Icon, string Color)[] licences =
    [
        ("Valley", "truck", "#8FB86A"), ("Tank", "tank", "#7FB6C2"), ("Heavy", "pallet", "#E9C27E"), ("Oversize", "container", "#E0925A"), ("Desert", "sunny", "#F2B36A"), ("OversizeDesert", "container", "#D97A4A"), ("Yard", "crate", "#B9AE9E"),
    ];

    public static IEnumerable<ContentItem> All =>
    [
        .. things.Select(thing => Item(thing.Key, name => Paint(name, thing.Value, thing.Key.Contains("Flags", StringComparison.Ordinal)))),
        .. licences.Select(licence => Item("UI/License/" + licence.Name, _ => SignPictures.Make(licence.Icon, licence.Color, hasTail: false))),
    ];

    private static ContentItem Item(string path, Func<string, Texture> make) => new(path, () => Sprite.From(make(path[(path.LastIndexOf('/') + 1)..])), "pictures");

    private static Texture Paint(string name, (string Color, string Shape)[] parts, bool isFlag)
    {
        var high = isFlag ? Pixels * 5 / 8 : Pixels;
        return PaintedTexture.Make(name, Pixels, high, canvas => Paint(canvas, high, parts, isFlag));
    }

    private static void Paint(SKCanvas canvas, int high, (string Color, string Shape)[] parts, bool isFlag)
    {
        canvas.Scale(Pixels / 100f, high / 100f);
        if (isFlag) canvas.ClipRoundRect(new SKRoundRect(new(0, 0, 100, 100), 8, 12.8f), antialias: true);
        foreach (var (color, shape) in parts)
        {
            using var path = SKPath.ParseSvgPathData(shape);
            using var paint = new SKPaint { Color = SKColor.Parse(color), IsAntialias = true };
            canvas.DrawPath(path, paint);
        }
    }
}
