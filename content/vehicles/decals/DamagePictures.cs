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
            for (var i = 0; i < much * 3; i++) Dent(canvas, dice, place, 26 + much * 9);
            for (var i = 0; i < much * 9; i++) Scratch(canvas, dice, place);
        });
    }

    private static void Dent(SKCanvas canvas, Dice dice, SKRect place, float size)
    {
        float x = dice.Next(place.Left + 30, place.Right - 30), y = dice.Next(place.MidY, place.Bottom - 24), r = dice.Next(0.6f, 1.2f) * size;
        using var paint = new SKPaint { IsAntialias = true, Shader = SKShader.CreateRadialGradient(new(x, y), r, [new(32, 26, 23, 190), new(46, 38, 33, 120), new(46, 38, 33, 0)], [0, 0.55f, 1], SKShaderTileMode.Clamp) };
        canvas.DrawOval(x, y, r * 1.3f, r * 0.8f, paint);
        canvas.Line("#A0AAA39A", 3, (x - r * 0.5f, y + r * 0.1f), (x - r * 0.1f, y - r * 0.2f), (x + r * 0.5f, y + r * 0.05f));
    }

    private static void Scratch(SKCanvas canvas, Dice dice, SKRect place)
    {
        float x = dice.Next(place.Left, place.Right - 60), y = dice.Next(place.Top + 30, place.Bottom - 10), along = dice.Next(24, 110), down = dice.Next(-10, 14);
        canvas.Line("#C0342C28", dice.Next(3, 6), (x, y), (x + along * 0.6f, y + down * 0.4f), (x + along, y + down));
        canvas.Line("#E0B4AEA4", 1.6f, (x + 4, y - 1), (x + along * 0.6f, y + down * 0.4f - 1), (x + along - 8, y + down - 1));
    }
}
