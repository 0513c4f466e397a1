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
        .. Enumerable.Range(1, 5).Select(size => Item($"UI/Bank/ProductIcon/soft-{size}", c => Money(c, size))),
        .. Enumerable.Range(1, 4).Select(size => Item($"UI/Bank/ProductIcon/gold_naggets_0{size}", c => Gold(c, size))),
    ];

    private static ContentItem Item(string path, Action<SKCanvas> paint) => new(path, () => Sprite.From(Make(path[(path.LastIndexOf('/') + 1)..], paint)), "pictures");

    private static Texture Make(string name, Action<SKCanvas> paint)
    {
        var isSquare = name == "EXP";
        return PaintedTexture.Make(name, isSquare ? Height : Width, Height, canvas =>
        {
            if (isSquare) canvas.Translate((Height - Width) / 2f, 0);
            paint(canvas);
        });
    }

    private static void Star(SKCanvas c)
    {
        SKPoint At(int i, float reach) => new(168 + MathF.Sin(i * MathF.PI / 5) * reach, 122 - MathF.Cos(i * MathF.PI / 5) * reach);
        var middle = new SKPoint(168, 122);
        // Ten facets, each a little brighter or darker.
        for (var i = 0; i < 10; i++)
            Fill(c, i % 2 == 0 ? "#F6A24A" : "#DC7F26", At(i, i % 2 == 0 ? 108 : 47), At(i + 1, i % 2 == 0 ? 47 : 108), middle);
    }

    /// <summary>The more it is, the higher it lies.</summary>
    private static void Money(SKCanvas c, int size)
    {
        (float X, float Y)[] bundles = [(44, 126), (70, 94), (30, 62), (58, 30), (36, 0)];
        foreach (var (x, y) in bundles[..size]) Bundle(c, x, y);
        for (var i = 0; i < 3 + size; i++) Coin(c, 272, 186 - i * 14);
        for (var i = 0; i < 1 + size; i++) Coin(c, 232, 208 - i * 14);
    }

    private static void Gold(SKCanvas c, int size)
    {
        (float X, float Y)[][] rows = [[(20, 150), (160, 150), (90, 76)], [(20, 150), (160, 150), (20, 76), (160, 76)], [(20, 150), (160, 150), (20, 76), (160, 76), (90, 2)], [(0, 150), (90, 150), (180, 150), (45, 76), (135, 76), (90, 2)]];
        foreach (var (x, y) in rows[size - 1]) Bar(c, x, y);
    }

    /// <summary>Notes with a band around them.</summary>
    private static void Bundle(SKCanvas c, float x, float y)
    {
        Fill(c, "#7CC487", new(x, y + 26), new(x + 112, y), new(x + 190, y + 24), new(x + 76, y + 56));
        Fill(c, "#2F8C4A", new(x, y + 26), new(x + 76, y + 56), new(x + 76, y + 86), new(x, y + 56));
        Fill(c, "#3FA65C", new(x + 76, y + 56), new(x + 190, y + 24), new(x + 190, y + 54), new(x + 76, y + 86));
        Fill(c, "#F3EADB", new(x + 44, y + 16), new(x + 68, y + 10), new(x + 146, y + 36), new(x + 120, y + 44));
        Fill(c, "#D8CBB6", new(x + 120, y + 44), new(x + 146, y + 36), new(x + 146, y + 66), new(x + 120, y + 74));
    }

    private static void Coin(SKCanvas c, float x, float y)
    {
        using SKPaint side = Paint("#9A8D79"), top = Paint("#D8CBB6"), edge = Paint("#F3EADB");
        c.DrawOval(x, y + 9, 32, 13, side);
        c.DrawRect(x - 32, y, 64, 9, side);
        c.DrawOval(x, y, 32, 13, edge);
        c.DrawOval(x, y, 26, 10, top);
    }

    private static void Bar(SKCanvas c, float x, float y)
    {
        Fill(c, "#FFE27A", new(x + 34, y), new(x + 118, y), new(x + 136, y + 20), new(x + 18, y + 20));
        Fill(c, "#F4C21A", new(x + 18, y + 20), new(x + 136, y + 20), new(x + 154, y + 76), new(x, y + 76));
        Fill(c, "#D49B10", new(x + 118, y), new(x + 136, y + 20), new(x + 154, y + 76), new(x + 136, y + 44));
        Fill(c, "#E0AC14", new(x + 42, y + 36), new(x + 112, y + 36), new(x + 118, y + 58), new(x + 36, y + 58));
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
