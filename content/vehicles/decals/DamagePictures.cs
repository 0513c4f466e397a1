using Haulvane.Engine;
using SkiaSharp;

namespace Haulvane.Content.Vehicles;

/// <summary>Dents and scratches on one side of a cab. They lie on the same picture that vinyls do, each in its own part of it.</summary>
internal static class DamagePictures
{
    private static readonly (string Name, SKRect Place)[] sides =
    [
        ("Straight", new(340, 250, 684, 505)), ("Left", new(696, 260, 1018, 505)), ("Right", new(6, 260, 328, 505)),
    ];

    private static readonly string[] sizes = ["Small", "Medium", "Big"];

    public static IEnumerable<string> Names => from side in sides from size in sizes select $"Damage_{side.Name}_{size}";

    public static Texture Make(string name)
    {
        var words = name.Split('_');
        var place = sides.First(s => s.Name == words[1]).Place;
        var much = Array.IndexOf(sizes, words[2]) + 1;
        return Painting.Make(name, canvas =>
        {
            canvas.ClipRect(place);
            // The same dice for all sizes: a bigger one holds the smaller.
            var dice = new Dice(words[1].Length * 7);
            for (var i = 0; i < much * 2; i++) Dent(canvas, dice, place, 22 + much * 10);
            for (var i = 0; i < much * 3; i++) Scrape(canvas, dice, place, 0.7f + much * 0.2f);
            for (var i = 0; i < much * 6; i++) Chip(canvas, dice, place);
        });
    }

    /// <summary>Paint that is pressed in: its upper edge throws a shadow, the lower one catches the light. The colour stays to be seen.</summary>
    private static void Dent(SKCanvas canvas, Dice dice, SKRect place, float size)
    {
        float x = dice.Next(place.Left + 30, place.Right - 30), y = dice.Next(place.MidY, place.Bottom - 24), r = dice.Next(0.6f, 1.2f) * size, lean = dice.Next(-14, 14);
        canvas.Save();
        canvas.RotateDegrees(lean, x, y);
        var oval = new SKRect(x - r * 1.3f, y - r * 0.7f, x + r * 1.3f, y + r * 0.7f);
        using (var hollow = Soft(new(20, 16, 14, 95), r * 0.3f)) canvas.DrawOval(oval, hollow);
        using (var shade = Soft(new(10, 8, 7, 150), r * 0.08f, r * 0.16f)) canvas.DrawArc(oval, 195, 150, false, shade);
        using (var shine = Soft(new(255, 250, 240, 75), r * 0.07f, r * 0.1f)) canvas.DrawArc(oval, 25, 130, false, shine);
        // A crease runs out of it.
        using (var crease = Soft(new(15, 12, 10, 120), 1.5f, 3)) canvas.DrawLine(x + r * 0.8f, y - r * 0.2f, x + r * 1.9f, y - r * dice.Next(0.1f, 0.7f), crease);
        canvas.Restore();
    }

    /// <summary>Many fine lines that one wall has left, down to the primer here and there.</summary>
    private static void Scrape(SKCanvas canvas, Dice dice, SKRect place, float strength)
    {
        float x = dice.Next(place.Left, place.Right - 90), y = dice.Next(place.Top + 40, place.Bottom - 14), length = dice.Next(50, 150), fall = dice.Next(-0.08f, 0.1f);
        using (var smear = Soft(new(60, 54, 50, 60), 5, 12)) canvas.DrawLine(x, y, x + length, y + length * fall, smear);
        for (var i = 0; i < 9 * strength; i++)
        {
            float from = x + dice.Next(0, length * 0.4f), to = x + length * dice.Next(0.55f, 1), at = y + dice.Next(-7, 7);
            var grey = (byte)dice.Next(150, 205);
            using var line = Soft(new(grey, (byte)(grey - 5), (byte)(grey - 13), (byte)(dice.Next(60, 170) * strength / 1.3f)), 0.4f, dice.Next(0.7f, 1.9f));
            canvas.DrawLine(from, at + (from - x) * fall, to, at + (to - x) * fall, line);
        }
    }

    private static void Chip(SKCanvas canvas, Dice dice, SKRect place)
    {
        float x = dice.Next(place.Left + 8, place.Right - 8), y = dice.Next(place.MidY, place.Bottom - 8), r = dice.Next(0.8f, 2.2f);
        using var primer = Soft(new(166, 160, 150, 200), 0.5f);
        canvas.DrawOval(x, y, r * 1.4f, r, primer);
    }

    /// <param name="line">Its width; 0 fills.</param>
    private static SKPaint Soft(SKColor color, float blur, float line = 0) => new()
    {
        IsAntialias = true, Color = color, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur), StrokeWidth = line, StrokeCap = SKStrokeCap.Round,
        Style = line > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill,
    };
}
