/*
 * Lists the interface's content: shapes and icons read from files, round shapes drawn by code,
 * plates, shines and film grain. All pairs each path with a function, and a picture is made when
 * that function runs. Shape loads a PNG with its stretching edges; Icon takes the outline from an
 * SVG and also draws it to a texture, and RoadSign rescales such an icon for the world. The tables
 * give several paths to one icon, each making its own sprite.
 */
using System.Numerics;
using System.Xml.Linq;
using Haulvane.Engine;
using SkiaSharp;

namespace Haulvane.Content;

/// <summary>All pictures of the interface: drawn shapes and icons, and plates composed of them.</summary>
internal static class InterfacePictures
{
    private const string Source = "pictures";
    /// <summary>
    /// Icons are designed on a grid of 24, so this gives 4 pixels for each of its units.
    /// </summary>
    private const int IconPixels = 96;

    /// <summary>The design draws two pixels for each unit of the screen.</summary>
    private const float PixelsPerUnit = 2;

    /// <summary>What stays whole at the edges when a shape is stretched.</summary>
    private static readonly Dictionary<string, int> insets = new()
    {
        ["18"] = 38, ["14"] = 30, ["12"] = 26, ["10"] = 22, ["6"] = 14, ["button"] = 22, ["shadow"] = 86, ["glow"] = 94,
    };

    /// <summary>Names under which tables and code ask for an icon.</summary>
    private static readonly (string Path, string Icon)[] otherNames =
    [
        ("UI/currency_soft_new", "currency-soft"), ("UI/currency_hard_new", "currency-hard"), ("UI/currency_fuel_new", "currency-fuel"), ("UI/currency_ads", "advert"),
        ("UI/Styling/Categories/Wheels", "tyre"), ("UI/Styling/Categories/Bullbars", "truck"), ("UI/Styling/Categories/LightBars", "light-bar"),
        ("UI/Styling/Categories/Vinyl", "vinyl"), ("UI/Styling/Categories/Skins", "styling"), ("UI/Styling/Categories/Colour", "paint"),
        ("UI/ResourceIcons/fuel_icon", "fuel"), ("UI/ResourceIcons/energy_icon", "energy"), ("UI/ResourceIcons/durability_icon_new", "durability"),
        ("UI/ResourceIcons/gas_icon", "fuel"), ("UI/ResourceIcons/rest_icon", "energy"), ("UI/ResourceIcons/durability_icon", "durability"), ("UI/ResourceIcons/recovery_all_icon", "restore-all"),
        ("UI/News/Links/Page", "news"), ("UI/Reward/HARD", "currency-hard"), ("UI/Reward/SOFT", "currency-soft"),
        ("UI/ImprovementIcons/Engine", "engine"), ("UI/ImprovementIcons/Brakes", "brakes"), ("UI/ImprovementIcons/Gearbox", "gearbox"), ("UI/ImprovementIcons/Chassis", "suspension"), ("UI/ImprovementIcons/Cab", "truck"),
    ];

    /// <summary>On the boards beside the road, and on the map.</summary>
    private static readonly (string Name, string Icon)[] roadSigns =
        [("town", "company"), ("industry", "industry"), ("harbour", "harbour"), ("quarry", "quarry"), ("border", "customs"), ("garage", "garage"), ("fuel", "fuel")];

    /// <summary>Signs between words.</summary>
    private static readonly (string Name, string Icon)[] inText =
    [
        ("distance", "pin"), ("timer", "timer"), ("durability", "cargo-condition"), ("customs", "customs"), ("license", "licence"), ("multi_recovery", "truck-stop"),
        ("asz", "fuel"), ("cofe", "energy"), ("sto", "durability"), ("garage", "garage"), ("garage_buy", "garage-buy"),
    ];

    /// <summary>Under trucks in the shop.</summary>
    private static readonly (string Name, string Plate)[] shopPlates = [("Plate_inv", "slot"), ("Plate_inv_premium", "slot-premium"), ("plate_inv_wip", "slot-unfinished")];

    private static readonly (string Name, Rgba Light)[] shines = [("Soft", Rgba.Hex("#4DF9B3").Fade(0.4f)), ("Hard", Rgba.Hex("#FFDB4A").Fade(0.4f)), ("White", Rgba.White.Fade(0.3f))];

    /// <summary>
    /// Each read lists the folders again, so a new file in shapes or icons needs no entry here.
    /// Item marks everything as a resource, and the entries that must not be one take that back
    /// through with.
    /// </summary>
    public static IEnumerable<ContentItem> All =>
    [
        .. Files("shapes").Select(f => Item("UI/Shapes/" + Path.GetFileNameWithoutExtension(f), () => Shape(f))),
        .. RoundShapes.All.Keys.Select(name => Item("UI/Shapes/" + name, () => RoundShapes.Make(name))),
        Item("UI/Shapes/steering-wheel", SteeringWheelPicture.Make), Item("UI/Shapes/crosses", RoundShapes.MakeCrosses),
        .. Files("icons").Select(f => Item("UI/Icons/" + Path.GetFileNameWithoutExtension(f), () => Icon(f))),
        .. otherNames.Select(o => Item(o.Path, () => Icon(Path.Combine(Folder, "icons", o.Icon + ".svg"))) with { IsResource = false }),
        .. roadSigns.Select(r => Item("Textures/RoadSigns/" + r.Name, () => RoadSign(r.Icon)) with { IsResource = false }),
        .. inText.Select(t => Item("UI/" + t.Name, () => Icon(Path.Combine(Folder, "icons", t.Icon + ".svg")))),
        Item("UI/FilmGrain", FilmGrain.Make),
        .. shines.Select(s => Item("UI/Shine/" + s.Name, () => Shine(s.Name, s.Light))),
        .. Plates.All.Select(p => Item("UI/Plates/" + p.Key, () => Plate(p.Key))),
        .. shopPlates.Select(p => Item("UI/ShopTrucks/" + p.Name, () => Plate(p.Plate)) with { IsResource = false }),
    ];

    private static string Folder => Path.Combine(ContentFolder.Path, Source, "ui");

    /// <summary>
    /// Sorted by plain character codes, so the order depends on neither the file system nor the
    /// language of the machine.
    /// </summary>
    private static IEnumerable<string> Files(string kind) => Directory.EnumerateFiles(Path.Combine(Folder, kind)).Order(StringComparer.Ordinal);

    /// <summary>
    /// Takes the function and not its result, which keeps listing the items cheap.
    /// </summary>
    private static ContentItem Item(string path, Func<object> make) => new(path, make, Source) { IsResource = true };

    /// <summary>
    /// Calls the plate's function anew, so the name must be a key of Plates.All.
    /// </summary>
    private static Sprite Plate(string name) => new() { Name = name, Layers = Plates.All[name]() };

    private static Material Shine(string name, Rgba light)
    {
        var material = new Material("Shine", name);
        material.Set("_Color", light);
        return material;
    }

    private static Sprite Shape(string file)
    {
        var name = Path.GetFileNameWithoutExtension(file);
        // Takes what follows the last hyphen: a name ending in -18 gets 38. Without a hyphen
        // LastIndexOf gives -1, so the whole name is looked up, as for button. An ending that
        // isn't in the table gives 0, and the shape then stretches as a whole.
        var inset = insets.GetValueOrDefault(name[(name.LastIndexOf('-') + 1)..]);
        // The one number serves all four edges.
        return new Sprite { Name = name, Texture = Texture.FromPng(name, File.ReadAllBytes(file)), PixelsPerUnit = PixelsPerUnit, Insets = new Vector4(inset) };
    }

    /// <summary>The interface draws the outline itself; the picture serves signs in the world.</summary>
    private static Sprite Icon(string file)
    {
        var name = Path.GetFileNameWithoutExtension(file);
        // The file must hold exactly one path with a d attribute; with none or two, Single throws.
        // LocalName is compared because SVG elements carry a namespace. Other shapes, such as
        // circles, and any transform are not read.
        var outline = XDocument.Load(file).Descendants().Single(e => e.Name.LocalName == "path").Attribute("d")!.Value;
        // 96 / 24 makes 4 pixels per unit, so the sprite measures 24 units, the size of the grid
        // its outline is in.
        return new Sprite { Name = name, Outline = outline, Texture = Texture.FromPng(name, Draw(outline)), PixelsPerUnit = IconPixels / 24f };
    }

    /// <summary>One metre high in the world.</summary>
    private static Sprite RoadSign(string icon)
    {
        var sprite = Icon(Path.Combine(Folder, "icons", icon + ".svg"));
        // 96 pixels at 96 per unit make one unit. Icon returns a new sprite at each call, so this
        // leaves the interface's icon at its own scale.
        sprite.PixelsPerUnit = IconPixels;
        return sprite;
    }

    /// <summary>
    /// Returns the bytes of a PNG of 96 by 96, white on a clear ground.
    /// </summary>
    private static byte[] Draw(string outline)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(IconPixels, IconPixels, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        using var path = SKPath.ParseSvgPathData(outline);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        // With even-odd filling an outline inside another becomes a hole, whichever way it runs:
        // two circles, one within the other, give a ring.
        path.FillType = SKPathFillType.EvenOdd;
        canvas.Clear(SKColors.Transparent);
        // Must come before the path is drawn: the grid's middle, 12 and 12, then falls on pixel 48
        // and 48.
        canvas.Scale(IconPixels / 24f);
        canvas.DrawPath(path, paint);
        canvas.Flush();
        using var png = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        // Copies the bytes out, since the encoded data is released on return.
        return png.ToArray();
    }
}
