/*
 * Paints the banners of offers and news from two tables of scenes. All turns each scene into two
 * content items of different size, and the picture is painted when an item's function is called.
 * Paint then works from back to front: sky, slanted livery stripes, a shadow on the ground, the
 * truck and the things beside it. Positions are shares of the width and height, so one scene
 * serves wide banners and small icons. A square picture has room for one subject and shows the
 * truck first.
 */
using Haulvane.Engine;
using SkiaSharp;

namespace Haulvane.Content;

/// <summary>Pictures of offers and news: the livery, and before it a truck or a heap of what one gets.</summary>
internal static class BannerPictures
{
    /// <summary>
    /// Truck is the name of a picture file, or null for none. Things holds functions, so a still
    /// life is made when it is painted and not when the table is.
    /// </summary>
    private sealed record Scene(string Name, string Upper, string Lower, string? Truck, Func<StillLife>[] Things);

    /// <summary>
    /// The supplies are looked up while this table is being built, so their keys must exist by
    /// then; the money and gold lambdas run later. A scene's name is also the last part of its
    /// content path.
    /// </summary>
    private static readonly Scene[] offers =
    [
        new("Fjord", "#7FA9C4", "#33536B", "Fjord", []), new("Coulee", "#E3A566", "#8A4A2A", "Coulee", []),
        new("Advert", "#4F93C6", "#1E4E78", null, [() => RewardPictures.Money(2)]),
        new("FirstMiles", "#8FB86A", "#3F5F33", null, [() => RewardPictures.Money(3), () => RewardPictures.Gold(1), SupplyPictures.Things["UI/InventoryIcons/FuelCan"]]),
        new("LongHaul", "#D98A4A", "#6B3A22", null, [() => RewardPictures.Money(4), SupplyPictures.Things["UI/InventoryIcons/ThermosMeal"], SupplyPictures.Things["UI/InventoryIcons/LargeCan"]]),
        new("Workshop", "#C25A48", "#5E2420", null, [() => RewardPictures.Money(3), SupplyPictures.Things["UI/InventoryIcons/SpareParts"], SupplyPictures.Things["UI/InventoryIcons/ToolKit"]]),
        new("FleetOwner", "#E0B84A", "#7A5A1C", null, [() => RewardPictures.Gold(4), () => RewardPictures.Money(5), SupplyPictures.Things["UI/InventoryIcons/SpareParts"]]),
    ];

    private static readonly Scene[] news = [new("Welcome", "#8FC4DC", "#4E7A4A", "Finch", []), new("Upgrades", "#E3A566", "#7A3F2A", "Merle", [SupplyPictures.Things["UI/InventoryIcons/ToolKit"]])];

    /// <summary>
    /// Seven offers and two news give 18 items, listed anew at each read. The last number is the
    /// radius of the corners, in pixels.
    /// </summary>
    public static IEnumerable<ContentItem> All =>
    [
        .. offers.SelectMany(o => new[] { Item("UI/Offers/Banners/", o, 224, 188, 20), Item("UI/Offers/BannersOpen/", o, 1344, 576, 28) }),
        .. news.SelectMany(n => new[] { Item("UI/News/TitleArt/", n, 1648, 512, 28), Item("UI/News/Icon/", n, 160, 160, 24) }),
    ];

    private static ContentItem Item(string folder, Scene scene, int width, int height, int round) =>
        new(folder + scene.Name, () => Sprite.From(PaintedTexture.Make(scene.Name, width, height, canvas => Paint(canvas, scene, width, height, round))), "pictures");

    private static void Paint(SKCanvas canvas, Scene scene, int width, int height, int round)
    {
        // Comes first, since a clip cuts only what is drawn after it.
        canvas.ClipRoundRect(new SKRoundRect(new(0, 0, width, height), round), antialias: true);
        using var sky = new SKPaint { Shader = SKShader.CreateLinearGradient(default, new(0, height), [SKColor.Parse(scene.Upper), SKColor.Parse(scene.Lower)], SKShaderTileMode.Clamp) };
        canvas.DrawRect(0, 0, width, height, sky);
        Livery(canvas, width, height);
        using var shade = new SKPaint { IsAntialias = true, Shader = SKShader.CreateRadialGradient(new(width / 2f, height * 0.93f), width * 0.4f, [SKColors.Black.WithAlpha(110), SKColors.Black.WithAlpha(0)], SKShaderTileMode.Clamp) };
        canvas.Save();
        // Flattens circle and gradient alike around the shadow's own centre, to an ellipse.
        // Restore has to follow before the truck, or that would be flattened too.
        canvas.Scale(1, 0.18f, width / 2f, height * 0.93f);
        canvas.DrawCircle(width / 2f, height * 0.93f, width * 0.4f, shade);
        canvas.Restore();

        var count = scene.Things.Length + (scene.Truck == null ? 0 : 1);
        // Square means an icon; of the sizes above that is only the 160 by 160 one.
        var isSmall = width == height;
        // Width for one subject, limited so that a single one doesn't spread. At 1344 by 576,
        // three things get about 421 each and start at 40; a truck alone gets 864 and starts at
        // 240.
        var room = MathF.Min(width * 0.94f / (isSmall ? 1 : count), height * 1.5f);
        var left = (width - room * (isSmall ? 1 : count)) / 2;
        if (scene.Truck != null)
        {
            // Truck and things both end at 0.94 of the height, just below the shadow's centre at
            // 0.93, so they stand on it.
            Truck(canvas, scene.Truck, left, height * 0.08f, room, height * 0.86f);
            left += room;
        }
        if (isSmall && scene.Truck != null) return;
        // The range needs at least one thing, so a square scene must have a truck or a thing.
        foreach (var thing in isSmall ? scene.Things[..1] : scene.Things)
        {
            canvas.Save();
            // A thing paints from its own origin, so the canvas is moved to its place and set back
            // afterwards.
            canvas.Translate(left, height * 0.12f);
            thing().Paint(canvas, room, height * 0.82f);
            canvas.Restore();
            left += room;
        }
    }

    private static void Livery(SKCanvas canvas, int width, int height)
    {
        // A unit is a hundredth of the height, so the stripes keep their shape in every format. At
        // height 576 the first is about 196 pixels wide.
        var (x, unit) = (width * 0.12f, height / 100f);
        foreach (var (color, size) in new[] { ("#F47B20", 34f), ("#D93B1C", 20f), ("#F3EADB", 9f) })
        {
            using var bar = new SKPathBuilder();
            // The upper edge lies half the height further right than the lower one, which gives
            // the slant.
            bar.AddPoly([new(x + height * 0.5f, 0), new(x + height * 0.5f + size * unit, 0), new(x + size * unit, height), new(x, height)], true);
            using var path = bar.Detach();
            using var paint = new SKPaint { Color = SKColor.Parse(color).WithAlpha(150), IsAntialias = true };
            canvas.DrawPath(path, paint);
            // The stripe's width and a gap of 10 units.
            x += (size + 10) * unit;
        }
    }

    private static void Truck(SKCanvas canvas, string name, float x, float y, float width, float height)
    {
        using var picture = SKImage.FromEncodedData(Path.Combine(ContentFolder.Path, "pictures", "vehicles", "trucks", name + ".png"));
        // The smaller ratio fits the whole picture in without distorting it. What is left over is
        // split evenly left and right, and the wheels stay on the lower edge.
        var scale = MathF.Min(width / picture.Width, height / picture.Height);
        var (w, h) = (picture.Width * scale, picture.Height * scale);
        canvas.DrawImage(picture, new SKRect(x + (width - w) / 2, y + height - h, x + (width + w) / 2, y + height), new SKSamplingOptions(SKCubicResampler.Mitchell));
    }
}
