/*
 * Paints sign textures from SVG icon outlines. Make draws an icon on a rimmed plate, with or
 * without a tail, and Edged draws the icon alone with a dark border. Both go through Paint, which
 * sets up a drawing space 52 units wide and high, and take their shapes from Outline.
 */
using System.Xml.Linq;
using Haulvane.Engine;
using SkiaSharp;

namespace Haulvane.Content.Quests;

/// <summary>Signs for places, as they stand in the world and on maps.</summary>
internal static class SignPictures
{
    /// <summary>
    /// The makers of marks and maps divide by this to get their scales, so it can change without
    /// changing the signs' size in the world.
    /// </summary>
    public const int Pixels = 192;
    private const string Ink = "#15100D";

    /// <summary>A plate with a dark rim whose tail points at the place.</summary>
    /// <param name="icon">Its name among the interface's icons; "" leaves the plate empty.</param>
    public static Texture Make(string icon, string face, string legend = Ink, bool hasTail = true) => Paint("Sign-" + icon, canvas =>
    {
        using (var rim = Fill(Ink))
        {
            // The tail starts at 40 while the rim reaches down to 44, and the overlap hides the
            // seam.
            using var tail = SKPath.ParseSvgPathData("M13 40H31L22 52Z");
            if (hasTail) canvas.DrawPath(tail, rim);
            canvas.DrawRoundRect(0, 0, 44, 44, 10, 10, rim);
        }
        using (var plate = Fill(face)) canvas.DrawRoundRect(3, 3, 38, 38, 7, 7, plate);
        if (icon.Length == 0) return;
        using var outline = Outline(icon);
        // Centres the icon: its grid of 24 becomes 28 units, from 8 to 36 on a plate of 44.
        canvas.Translate(8, 8);
        canvas.Scale(28 / 24f);
        using var ink = Fill(legend);
        canvas.DrawPath(outline, ink);
    });

    /// <summary>The icon alone, with a dark edge.</summary>
    public static Texture Edged(string icon, string color) => Paint(icon, canvas =>
    {
        using var outline = Outline(icon);
        canvas.Scale(44 / 24f);
        using SKPaint edge = Fill(Ink), face = Fill(color);
        (edge.IsStroke, edge.StrokeWidth, edge.StrokeJoin) = (true, 3, SKStrokeJoin.Round);
        // The edge goes first, so the face covers the inner half of the stroke and only the outer
        // half shows.
        canvas.DrawPath(outline, edge);
        canvas.DrawPath(outline, face);
    });

    private static Texture Paint(string name, Action<SKCanvas> paint) => PaintedTexture.Make(name, Pixels, Pixels, canvas =>
    {
        // Scaling comes first, so the shift counts in drawing units: 4 on either side of a plate
        // of 44.
        canvas.Scale(Pixels / 52f);
        canvas.Translate(4, 0);
        paint(canvas);
    });

    private static SKPaint Fill(string color) => new() { Color = SKColor.Parse(color), IsAntialias = true };

    private static SKPath Outline(string icon)
    {
        var file = Path.Combine(ContentFolder.Path, "pictures", "ui", "icons", icon + ".svg");
        // The file must hold exactly one path element with a d attribute; Single throws on none or
        // several. Comparing LocalName ignores the SVG namespace.
        var path = SKPath.ParseSvgPathData(XDocument.Load(file).Descendants().Single(e => e.Name.LocalName == "path").Attribute("d")!.Value);
        path.FillType = SKPathFillType.EvenOdd;
        return path;
    }
}
