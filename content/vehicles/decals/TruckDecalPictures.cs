using Haulvane.Engine;
using SkiaSharp;

namespace Haulvane.Content.Vehicles;

/// <summary>
/// Vinyls (stuck on) and skins (all over) for cabs. Both leave enough of the paint to be seen: the player has paid for it. The picture goes round the cab: its outer thirds are the sides with the front towards the middle,
/// so each is painted for one half and mirrored. Windows lie between 70 and 300 from the top.
/// </summary>
internal static class TruckDecalPictures
{
    /// <summary>Where the side ends and the front begins.</summary>
    private const float Corner = 333, Middle = 512, High = Painting.Height;

    public static readonly string[] Vinyls = ["Stripes", "Peaks", "Flames"], Skins = ["Postcard", "Circuit"];

    public static Texture Make(string name) => Painting.Make(name, canvas =>
    {
        Action<SKCanvas> half = name switch { "Stripes" => Stripes, "Peaks" => Peaks, "Flames" => Flames, "Postcard" => Postcard, _ => Circuit };
        canvas.Save();
        canvas.ClipRect(new(0, 0, Middle, High));
        half(canvas);
        canvas.Restore();
        canvas.Translate(Painting.Width, 0);
        canvas.Scale(-1, 1);
        canvas.ClipRect(new(0, 0, Middle, High));
        half(canvas);
    });

    private static void Stripes(SKCanvas c)
    {
        foreach (var (color, from, thick) in new[] { ("#F3ECDC", 318f, 30f), ("#E8642A", 354f, 16f), ("#2B2725", 376f, 8f) })
            c.Fill(color, (0, from - 10), (120, from - 10), (Corner - 40, from + 74), (Middle, from + 74), (Middle, from + 74 + thick), (Corner - 46, from + 74 + thick), (112, from - 10 + thick), (0, from - 10 + thick));
    }

    private static void Peaks(SKCanvas c)
    {
        c.Fill("#8FB0C4", (0, 400), (70, 322), (130, 372), (205, 306), (280, 392), (340, 350), (430, 420), (Middle, 380), (Middle, High), (0, High));
        c.Fill("#F3F1EA", (205, 306), (232, 337), (214, 344), (198, 336), (180, 346), (174, 334));
        c.Fill("#F3F1EA", (70, 322), (92, 340), (76, 348), (58, 342), (50, 344));
        c.Fill("#4F7A8C", (0, 440), (60, 400), (150, 450), (230, 386), (320, 452), (400, 410), (Middle, 460), (Middle, High), (0, High));
        c.Fill("#2F5247", (0, 474), (110, 448), (240, 480), (360, 452), (Middle, 486), (Middle, High), (0, High));
        for (var i = 0; i < 16; i++)
        {
            float x = 14 + i * 31, y = 478 + i * 37 % 14, tall = 30 + i * 53 % 18;
            c.Fill("#1F3B33", (x - 9, y + 8), (x, y - tall), (x + 9, y + 8));
        }
    }

    private static void Flames(SKCanvas c)
    {
        foreach (var (color, inset) in new[] { ("#C8321E", 0f), ("#F08A24", 9f), ("#F8D04A", 19f) })
        {
            using var flame = new SKPathBuilder();
            // They rise before the face, hottest at its foot.
            float Crest(float x) => 326 + inset + inset * 5 * Math.Clamp((x - Corner + 10) / 70, 0, 1);
            const float wide = 47;
            flame.MoveTo(Middle, Crest(Middle));
            for (var x = Middle; x > Corner; x -= wide)
            {
                var tip = Crest(x - wide / 2) - 26 - inset * 0.5f;
                flame.CubicTo(x - 6, Crest(x) + 16, x - wide * 0.45f, Crest(x) + 4, x - wide * 0.62f, tip);
                flame.CubicTo(x - wide * 0.60f, Crest(x) - 2, x - wide * 0.8f, Crest(x - wide) + 16, x - wide, Crest(x - wide));
            }
            flame.LineTo(Corner - 10, 326 + inset);
            // Tongues lick back along the door, long and short by turns.
            float[] tips = [40, 150, 70, 190, 110];
            var y = 326 + inset;
            var step = (High - 8 - inset * 2 - 318) / tips.Length;
            foreach (var tip in tips)
            {
                flame.CubicTo(230 + inset, y + 2, 200, y + 8, tip + inset * 3.2f, y - 12 + inset * 0.3f);
                y += step;
                flame.CubicTo(170, y - step * 0.35f, 200, y - 4, 258 + inset * 1.5f, y - 2);
            }
            flame.LineTo(Middle, High);
            flame.Close();
            using var path = flame.Detach();
            c.Fill(color, path);
        }
    }

    /// <summary>The truck's own colour is the sky, with the rays of a low sun in it.</summary>
    private static void Postcard(SKCanvas c)
    {
        using (var glow = new SKPaint { Shader = SKShader.CreateLinearGradient(new(0, 290), new(0, 410), [SKColor.Parse("#00FF9E5C"), SKColor.Parse("#B0FF9E5C"), SKColor.Parse("#FFFFD08A")], [0, 0.5f, 1], SKShaderTileMode.Clamp) })
            c.DrawRect(0, 290, Middle, High, glow);
        for (var i = 0; i < 9; i++)
        {
            var (from, to) = (MathF.SinCos(-1.5f + i * 0.36f), MathF.SinCos(-1.36f + i * 0.36f));
            c.Fill("#70FFD89A", (110, 338), (110 + from.Sin * 700, 338 - from.Cos * 700), (110 + to.Sin * 700, 338 - to.Cos * 700));
        }
        c.Disk("#FFE7B0", 110, 338, 44);
        c.Fill("#7C5A6B", (0, 380), (70, 330), (140, 384), (230, 318), (330, 396), (420, 352), (Middle, 390), (Middle, High), (0, High));
        c.Fill("#4A4A5C", (0, 430), (90, 396), (200, 436), (300, 400), (420, 442), (Middle, 420), (Middle, High), (0, High));
        c.Fill("#2C3440", (0, 470), (Middle, 458), (Middle, High), (0, High));
        c.Fill("#E9DCC0", (0, 488), (Middle, 478), (Middle, 483), (0, 493));
    }

    /// <summary>Conductors on a board of the truck's own colour; a dark edge keeps them readable on any.</summary>
    private static void Circuit(SKCanvas c)
    {
        const string Edge = "#1C2430";
        var dice = new Dice(11);
        for (var i = 0; i < 34; i++)
        {
            float x = dice.Next(0, 32) * 16, y = dice.Next(0, 32) * 16, along = dice.Next(2, 9) * 16, up = dice.Next(-3, 4) * 16;
            var color = i % 5 == 0 ? "#5FC3C9" : i % 3 == 0 ? "#F3ECDC" : "#E8642A";
            (float, float)[] way = [(x, y), (x + along, y), (x + along + MathF.Abs(up), y + up), (x + along * 1.6f + MathF.Abs(up), y + up)];
            c.Line(Edge, 10, way);
            c.Disk(Edge, x, y, 10);
            c.Line(color, 4, way);
            c.Disk(color, x, y, 7);
            c.Disk(Edge, x, y, 3);
        }
    }
}
