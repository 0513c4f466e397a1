/*
 * Gathers the picture items for supplies, flags and licences in one sequence. An item holds a path
 * and a function; drawing happens when that function is called. Flags are coloured SVG outlines
 * laid over one another, while licence cards are left to SignPictures.
 */
using Haulvane.Content.Quests;
using Haulvane.Engine;
using SkiaSharp;

namespace Haulvane.Content;

/// <summary>Flags of the worlds, painted flat on a field of 100 x 100, and the cards of licences.</summary>
internal static class ThingPictures
{
    private const int Pixels = 256;

    /// <summary>
    /// Shapes are painted in the order listed: the first fills the whole field and later ones cover
    /// it, so moving an entry changes the picture.
    /// </summary>
    private static readonly Dictionary<string, (string Color, string Shape)[]> things = new()
    {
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
        .. SupplyPictures.All,
        .. things.Select(thing => Item(thing.Key, name => Paint(name, thing.Value, thing.Key.Contains("Flags", StringComparison.Ordinal)))),
        .. licences.Select(licence => Item("UI/License/" + licence.Name, _ => SignPictures.Make(licence.Icon, licence.Color, hasTail: false))),
    ];

    /// <summary>
    /// The last part of the path becomes the name, so Patch_Flags/France is painted as France.
    /// </summary>
    private static ContentItem Item(string path, Func<string, Texture> make) => new(path, () => Sprite.From(make(path[(path.LastIndexOf('/') + 1)..])), "pictures");

    private static Texture Paint(string name, (string Color, string Shape)[] parts, bool isFlag)
    {
        // A flag is 256 * 5 / 8 = 160 pixels high. Multiplying before dividing keeps the
        // whole-number result exact.
        var high = isFlag ? Pixels * 5 / 8 : Pixels;
        return PaintedTexture.Make(name, Pixels, high, canvas => Paint(canvas, high, parts, isFlag));
    }

    private static void Paint(SKCanvas canvas, int high, (string Color, string Shape)[] parts, bool isFlag)
    {
        // Stretches the field over the picture. For a flag that is 2.56 across and 1.6 down, so
        // shapes come out flatter than their numbers suggest.
        canvas.Scale(Pixels / 100f, high / 100f);
        // The two radii make up for the uneven scale: 8 * 2.56 and 12.8 * 1.6 both give 20.48
        // pixels, a round corner. The clip must be set before the shapes are drawn.
        if (isFlag) canvas.ClipRoundRect(new SKRoundRect(new(0, 0, 100, 100), 8, 12.8f), antialias: true);
        foreach (var (color, shape) in parts)
        {
            using var path = SKPath.ParseSvgPathData(shape);
            using var paint = new SKPaint { Color = SKColor.Parse(color), IsAntialias = true };
            canvas.DrawPath(path, paint);
        }
    }
}
