/*
 * Paints the portraits of the quest givers from SVG path strings, in a square of 100 by 100 units
 * that is scaled to each picture's size. All lists the content items, and Item ties each to a
 * function that looks up the Person and paints only when called. Paint builds the figure from back
 * to front and leaves the features to Face. The small helpers each make and dispose of their own
 * paint, so a call leaves only pixels behind.
 */
using Haulvane.Engine;
using SkiaSharp;

namespace Haulvane.Content;

/// <summary>The people who give deliveries: flat shapes, each known by hair, hat and shirt.</summary>
internal static class Portraits
{
    /// <summary>
    /// Colours are hex strings. A null Hat means none, and WideHat only matters when there is a
    /// Hat.
    /// </summary>
    private sealed record Person(string Ground, string Skin, string Hair, string Shirt, string? Hat = null, bool LongHair = false, bool Beard = false, bool Bun = false, bool Glasses = false, bool WideHat = false);

    private static readonly Dictionary<string, Person> people = new()
    {
        ["Marta"] = new("#E9C27E", "#F0C09A", "#8A4B2A", "#2F6E8E", Bun: true),
        ["Beppo"] = new("#C9B79A", "#E2A878", "#5B4636", "#C8482A", Hat: "#F4B41F", Beard: true),
        ["Colette"] = new("#9DC3CC", "#EDBB95", "#2E2320", "#F3EADB", LongHair: true),
        ["Ruth"] = new("#E3A46B", "#9A6243", "#3A2B26", "#6B4A8A", Glasses: true, Bun: true),
        ["Emmett"] = new("#D9A25E", "#D79A6C", "#D8D0C4", "#7A4A2A", Hat: "#A9743C", WideHat: true, Beard: true),
        ["Pim"] = new("#A9C08A", "#F1C6A2", "#E08A2E", "#F47B20", Hat: "#2F5246"),
        ["default"] = new("#B9AE9E", "#CDBBA6", "#8C8177", "#6A5F55"),
    };

    /// <summary>
    /// Each named person yields five items, with a calm and a glad picture for dialogs; "default"
    /// yields four, as its one dialog picture has no suffix. With six named people that makes 34.
    /// </summary>
    public static IEnumerable<ContentItem> All =>
        from person in people.Keys
        from item in new[] { Item("UI/NPC/Quest/", person, person, 256, false), Item("UI/NPC/Map/", person, person, 128, false), Item("UI/NPC/Walkie_talkie/", person, person, 256, false) }
            .Concat(person == "default" ? [Item("UI/NPC/Dialogs/", person, person, 512, false)] : [Item("UI/NPC/Dialogs/", person + "_Calm", person, 512, false), Item("UI/NPC/Dialogs/", person + "_Glad", person, 512, true)])
        select item;

    /// <summary>
    /// The name may carry a suffix such as "_Glad", so the key for the lookup comes separately. A
    /// key missing from people throws only when the picture is made.
    /// </summary>
    private static ContentItem Item(string folder, string name, string person, int size, bool isGlad) =>
        new(folder + name, () => Sprite.From(Make(name, people[person], size, isGlad)), "pictures");

    private static Texture Make(string name, Person p, int size, bool isGlad) => PaintedTexture.Make(name, size, size, c => Paint(c, p, size, isGlad));

    private static void Paint(SKCanvas c, Person p, int size, bool isGlad)
    {
        // Scaling comes before the clip, because the frame is given in the same 100 units: at size
        // 512 one unit is 5.12 pixels.
        c.Scale(size / 100f);
        using var frame = new SKRoundRect(new(2, 2, 98, 98), 14);
        // The clip holds for everything painted afterwards, and keeps 2 units clear around the
        // picture.
        c.ClipRoundRect(frame, antialias: true);
        Path(c, p.Ground, "M0 0H100V100H0Z");
        // Long hair and bun come before shoulders and head, so that they lie behind them.
        if (p.LongHair) Path(c, p.Hair, "M26 44C26 20 38 12 50 12S74 20 74 44V78H26Z");
        if (p.Bun) Circle(c, p.Hair, 50, 13, 10);
        // Shoulders, neck and head; the right half lies in shade.
        Path(c, p.Shirt, "M10 100C10 80 26 74 40 71H60C74 74 90 80 90 100Z");
        Path(c, Dark(p.Skin), "M41 58H59V72C59 79 41 79 41 72Z");
        Path(c, p.Skin, "M31 42C31 26 39 20 50 20S69 26 69 42C69 58 60 67 50 67S31 58 31 42Z");
        // Retraces the right side of the head at half opacity, so the skin shows through the
        // shade.
        Path(c, Dark(p.Skin), "M50 20C61 20 69 26 69 42C69 58 60 67 50 67C60 60 63 50 62 40C61 30 57 23 50 20Z", 0.5f);
        Path(c, p.Hair, p.LongHair ? "M29 46C28 24 38 14 50 14S72 24 71 46C68 38 64 32 58 28C50 34 38 35 33 34C31 38 30 42 29 46Z" : "M30 40C28 22 38 14 50 14S72 22 70 40C68 34 66 31 62 29C54 32 42 32 37 29C33 31 31 35 30 40Z");
        // The beard goes on before Face, or it would cover the mouth.
        if (p.Beard) Path(c, p.Hair, "M31 44C33 52 38 53 42 52C46 50 54 50 58 52C62 53 67 52 69 44C70 62 60 72 50 72S30 62 31 44Z");
        Face(c, p, isGlad);
        // The hat comes last, to lie over the hair.
        if (p.Hat is { } hat) Path(c, hat, p.WideHat ? "M14 31C22 26 30 27 34 27L38 10C44 6 56 6 62 10L66 27C70 27 78 26 86 31C76 36 24 36 14 31Z" : "M28 30C28 14 38 8 50 8S72 14 72 30L78 33H22Z");
    }

    private static void Face(SKCanvas c, Person p, bool isGlad)
    {
        const string ink = "#2B211C";
        Circle(c, ink, 42, 42, 2.3f);
        Circle(c, ink, 58, 42, 2.3f);
        // Glad brows sit 1.5 units higher than calm ones.
        Line(c, Dark(p.Hair), 1.8f, isGlad ? "M37.5 35.5Q42 33 46 35.5M54 35.5Q58 33 62.5 35.5" : "M37.5 37Q42 35.5 46 37M54 37Q58 35.5 62.5 37");
        Line(c, Dark(p.Skin), 1.8f, "M50 43V49.5H47.5");
        if (isGlad) Path(c, "#FFF8EE", "M42.5 54.5Q50 57 57.5 54.5Q55 62 50 62T42.5 54.5Z"); else Line(c, "#8E3F33", 2, "M44.5 56.5Q50 59 55.5 56.5");
        // Two rings of radius 6 around the eyes at 42 and 58, joined by a bridge; moving the eyes
        // means moving these too.
        if (p.Glasses) Line(c, ink, 1.4f, "M36 42A6 6 0 1 0 48 42A6 6 0 1 0 36 42M52 42A6 6 0 1 0 64 42A6 6 0 1 0 52 42M48 41.5H52");
    }

    /// <summary>
    /// Red is lowered a little less than green and blue, which keeps the shade warm, and fractions
    /// are cut off: #F0C09A becomes 196, 153, 123. The result is a string again, for the helpers to
    /// parse.
    /// </summary>
    private static string Dark(string color)
    {
        var c = SKColor.Parse(color);
        return new SKColor((byte)(c.Red * 0.82f), (byte)(c.Green * 0.8f), (byte)(c.Blue * 0.8f)).ToString();
    }

    private static void Path(SKCanvas c, string color, string shape, float opacity = 1)
    {
        using var path = SKPath.ParseSvgPathData(shape);
        using var paint = Paint(color, opacity);
        c.DrawPath(path, paint);
    }

    private static void Line(SKCanvas c, string color, float width, string shape)
    {
        using var path = SKPath.ParseSvgPathData(shape);
        using var paint = Paint(color, 1);
        (paint.IsStroke, paint.StrokeWidth, paint.StrokeCap) = (true, width, SKStrokeCap.Round);
        c.DrawPath(path, paint);
    }

    private static void Circle(SKCanvas c, string color, float x, float y, float radius)
    {
        using var paint = Paint(color, 1);
        c.DrawCircle(x, y, radius, paint);
    }

    /// <summary>
    /// Opacity has to lie within 0 to 1 to fit a byte; 0.5 gives 127. The caller disposes of the
    /// paint.
    /// </summary>
    private static SKPaint Paint(string color, float opacity) => new() { Color = SKColor.Parse(color).WithAlpha((byte)(255 * opacity)), IsAntialias = true };
}
