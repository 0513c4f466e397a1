/*
 * Makes the reward pictures in two ways. The experience star is painted flat on a canvas through
 * PaintedTexture, while money and gold are built as a StillLife of simple solids, which then
 * paints itself. Item and Thing wrap these two ways as content items, and the work is done only
 * when an item's function is called. Sizes count upwards from 1, and a larger one shows a richer
 * heap.
 */
using Haulvane.Engine;
using SkiaSharp;

namespace Haulvane.Content;

/// <summary>Money, gold and experience as things that one can get: small solids, lit from the upper left.</summary>
internal static class RewardPictures
{
    private const int Width = 336, Height = 236;

    public static IEnumerable<ContentItem> All =>
    [
        Item("UI/Reward/EXP", Star),
        .. Enumerable.Range(1, 5).Select(size => Thing($"UI/Bank/ProductIcon/soft-{size}", () => Money(size))),
        .. Enumerable.Range(1, 4).Select(size => Thing($"UI/Bank/ProductIcon/gold_naggets_0{size}", () => Gold(size))),
    ];

    /// <summary>
    /// The texture's name is what follows the last slash, so "UI/Reward/EXP" gives "EXP", the name
    /// that Make tests for.
    /// </summary>
    private static ContentItem Item(string path, Action<SKCanvas> paint) => new(path, () => Sprite.From(Make(path[(path.LastIndexOf('/') + 1)..], paint)), "pictures");

    private static ContentItem Thing(string path, Func<StillLife> make) => new(path, () => Sprite.From(make().Paint(path[(path.LastIndexOf('/') + 1)..], Width, Height)), "pictures");

    private static Texture Make(string name, Action<SKCanvas> paint)
    {
        var isSquare = name == "EXP";
        return PaintedTexture.Make(name, isSquare ? Height : Width, Height, canvas =>
        {
            // The star is laid out for the wide picture, with its middle at 168. Moving it by (236
            // - 336) / 2 = -50 puts that at 118, half of the square's width.
            if (isSquare) canvas.Translate((Height - Width) / 2f, 0);
            paint(canvas);
        });
    }

    private static void Star(SKCanvas c)
    {
        // Steps of 36 degrees, clockwise from the top: point 0 at reach 108 is (168, 14), and
        // point 10 falls on point 0 again, which closes the star.
        SKPoint At(int i, float reach) => new(168 + MathF.Sin(i * MathF.PI / 5) * reach, 122 - MathF.Cos(i * MathF.PI / 5) * reach);
        var middle = new SKPoint(168, 122);
        // Ten facets, each a little brighter or darker.
        for (var i = 0; i < 10; i++)
            Fill(c, i % 2 == 0 ? "#F6A24A" : "#DC7F26", At(i, i % 2 == 0 ? 108 : 47), At(i + 1, i % 2 == 0 ? 47 : 108), middle);
    }

    /// <summary>Bundles of notes, and coins beside them; much of it comes in a case.</summary>
    internal static StillLife Money(int size)
    {
        var s = new StillLife();
        (float X, float Y, float Z, float Turn)[] bundles = size switch
        {
            1 => [(0, 0, 0, 0)],
            2 => [(0, 0, 0, 0), (0.08f, 0.34f, 0, 8)],
            3 => [(-0.95f, 0, -0.5f, 0), (-0.95f, 0.34f, -0.5f, -4), (0.95f, 0, -0.5f, 0), (-0.5f, 0, 0.62f, 5), (-0.5f, 0.34f, 0.62f, 0)],
            4 => [.. Stack(2, 2, 3)],
            _ => [.. Stack(3, 3, 4)],
        };
        // The board is 0.3 high and starts at -0.3, so its top lies at 0, where the lowest bundles
        // stand.
        if (size == 5) s.At(0, 0, 0).Box("#9C7A4E", 5.9f, 0.3f, 3.2f, y: -0.3f);
        foreach (var (x, y, z, turn) in bundles) Bundle(s.At(x, y, z, turn));
        // Back to the middle without a turn, or the coins would be placed from the last bundle.
        s.At(0, 0, 0);
        var (right, front) = size switch { 1 or 2 => (1.35f, 0.35f), 3 => (1.55f, 0.8f), 4 => (2.4f, 0.8f), _ => (0, 0) };
        // Size 1 gets one pile of 3 coins, size 3 gets piles of 5 and 3, and size 5 gets none.
        if (size < 5) Coins(s, right, front, 2 + size);
        if (size is > 1 and < 5) Coins(s, right - 0.55f, front + 0.75f, size);
        return s;
    }

    /// <summary>
    /// Centres the stack on 0: two across stand at -0.95 and 0.95. The turn runs through -2, 0 and
    /// 2, so the bundles look laid by hand.
    /// </summary>
    private static IEnumerable<(float, float, float, float)> Stack(int across, int deep, int high) =>
        from y in Enumerable.Range(0, high)
        from z in Enumerable.Range(0, deep)
        from x in Enumerable.Range(0, across)
        select ((x - (across - 1) / 2f) * 1.9f, y * 0.34f, (z - (deep - 1) / 2f) * 1.02f, (x + y + z) % 3 * 2f - 2);

    /// <summary>
    /// The paper band is slightly higher and deeper than the notes, so it shows around them. Its
    /// height of 0.34 is also the step between layers in Money and Stack.
    /// </summary>
    private static void Bundle(StillLife s) => s.Box("#3FA65C", 1.8f, 0.32f, 0.94f).Box("#F3EADB", 0.44f, 0.34f, 0.97f);

    private static void Coins(StillLife s, float x, float z, int count)
    {
        // Each coin rises by its own thickness, and the two colours alternate so that single coins
        // can be told apart.
        for (var i = 0; i < count; i++) s.Drum(i % 2 == 0 ? "#E8DCC6" : "#CBBEA6", 0.34f, 0.13f, x, i * 0.13f, z);
    }

    /// <summary>Nuggets first, then bars, at last a chest full of them.</summary>
    internal static StillLife Gold(int size)
    {
        const string gold = "#F2C230";
        var s = new StillLife();
        if (size == 1) return s.Gem(gold, 0.62f, -0.55f, 0, -0.3f, 3).Gem(gold, 0.5f, 0.6f, 0, -0.2f, 7).Gem(gold, 0.4f, 0, 0, 0.75f, 12);
        if (size == 2)
            return s.Gem(gold, 0.62f, -0.9f, 0, -0.8f, 3).Gem(gold, 0.7f, 0.35f, 0, -0.9f, 21).Gem(gold, 0.56f, -0.2f, 0.75f, -0.5f, 5).Gem(gold, 0.55f, 1.3f, 0, -0.1f, 7).Gem(gold, 0.5f, -1.1f, 0, 0.5f, 9).Gem(gold, 0.58f, 0.1f, 0, 0.55f, 12).Gem(gold, 0.36f, 1, 0, 0.95f, 15);
        // The chest's body is 1.1 high, the same as the floor on which the bars are then stacked.
        if (size == 4) s.Box("#7A4A2A", 4.2f, 1.1f, 2.4f).Box("#5A341C", 4.3f, 0.16f, 2.5f, y: 0.46f).Box("#E3B53A", 0.5f, 0.5f, 0.12f, y: 0.36f, z: 1.26f);
        var (floor, rows) = size == 4 ? (1.1f, 3) : (0f, 3);
        // Layers of 3, 2 and 1 bars, each centred: z is -0.82, 0, 0.82, then -0.41, 0.41, then 0.
        for (var y = 0; y < rows; y++)
            for (var i = 0; i < rows - y; i++) s.Block(gold, 1.9f, 0.5f, 0.78f, 0.78f, (y % 2 == 0 ? 0 : 0.1f) + (size == 4 ? (i - (rows - y - 1) / 2f) * 0.1f : 0), floor + y * 0.5f, (i - (rows - y - 1) / 2f) * 0.82f);
        return s;
    }

    private static void Fill(SKCanvas c, string color, params SKPoint[] corners)
    {
        using var shape = new SKPathBuilder();
        shape.AddPoly(corners, true);
        using var path = shape.Detach();
        using var paint = Paint(color);
        c.DrawPath(path, paint);
    }

    private static SKPaint Paint(string color) => new() { Color = SKColor.Parse(color), IsAntialias = true };
}
