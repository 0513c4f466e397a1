/*
 * Draws each truck maker's sign from vector shapes, looked up in All by the maker's name. An entry
 * paints straight onto the canvas it is given, through Fill, Line and Ring; Fill and Line get
 * their outlines from Path. Coordinates lie within -1 to 1 around the middle, with y growing
 * downwards, so the caller has to move and scale the canvas first. Within a sign, later shapes
 * cover earlier ones.
 */
using SkiaSharp;

namespace Haulvane.Content;

/// <summary>Signs of the invented truck makers, in chalk and orange on nothing, each within -1 to 1.</summary>
internal static class MakersSigns
{
    private static readonly SKColor chalk = SKColor.Parse("#F3ECDC"), orange = SKColor.Parse("#E8642A");

    public static readonly Dictionary<string, Action<SKCanvas>> All = new()
    {
        // A shield with a bird's wing.
        ["Brenholt"] = c =>
        {
            Fill(c, chalk, (-0.72f, -0.80f), (0.72f, -0.80f), (0.72f, 0.05f), (0, 0.88f), (-0.72f, 0.05f));
            Fill(c, orange, (-0.46f, 0.0f), (0.50f, -0.58f), (0.30f, -0.20f), (0.44f, -0.20f), (0.16f, 0.12f), (0.26f, 0.14f), (-0.04f, 0.46f));
        },
        // Three waves in a ring.
        ["Ostrand"] = c =>
        {
            // Half the stroke lies on each side of the radius, so the ring reaches from 0.735 to
            // 0.865.
            Ring(c, chalk, 0.80f, 0.13f);
            // The test y > 0.3 picks only the lowest wave, at 0.34, for orange; each wave swings
            // 0.08 above and below its y.
            foreach (var y in new[] { -0.30f, 0.02f, 0.34f })
                Line(c, y > 0.3f ? orange : chalk, 0.13f, (-0.48f, y + 0.08f), (-0.24f, y - 0.08f), (0, y + 0.08f), (0.24f, y - 0.08f), (0.48f, y + 0.08f));
        },
        // Antlers over a bar.
        ["Stagmoor"] = c =>
        {
            // Each x is multiplied by side, so -1 draws the left antler and 1 its mirror image.
            foreach (var side in new[] { -1f, 1f })
            {
                Line(c, chalk, 0.14f, (side * 0.08f, 0.42f), (side * 0.34f, 0.05f), (side * 0.42f, -0.70f));
                Line(c, chalk, 0.12f, (side * 0.36f, 0.0f), (side * 0.78f, -0.40f));
                Line(c, chalk, 0.12f, (side * 0.24f, 0.20f), (side * 0.12f, -0.36f));
            }
            Fill(c, orange, (-0.62f, 0.56f), (0.62f, 0.56f), (0.50f, 0.80f), (-0.50f, 0.80f));
        },
        // A blackbird's beak: two slanted blades.
        ["Quistel"] = c =>
        {
            Fill(c, chalk, (-0.84f, -0.62f), (-0.30f, -0.62f), (0.20f, 0.70f), (-0.10f, 0.70f));
            Fill(c, orange, (0.02f, -0.62f), (0.84f, -0.62f), (0.34f, 0.36f));
        },
        // The sun behind a table mountain.
        ["Dustwell"] = c =>
        {
            // The sun goes first: it reaches down to 0.32, and the mountain, whose top lies at
            // 0.02, then hides its lower part.
            using var sun = new SKPaint { Color = orange, IsAntialias = true };
            c.DrawCircle(0, -0.16f, 0.48f, sun);
            Fill(c, chalk, (-0.90f, 0.62f), (-0.58f, 0.02f), (-0.16f, 0.02f), (-0.06f, 0.20f), (0.22f, 0.20f), (0.32f, 0.02f), (0.60f, 0.02f), (0.90f, 0.62f));
        },
    };

    private static void Fill(SKCanvas c, SKColor color, params (float X, float Y)[] corners)
    {
        using var paint = new SKPaint { Color = color, IsAntialias = true };
        using var path = Path(corners, true);
        c.DrawPath(path, paint);
    }

    private static void Line(SKCanvas c, SKColor color, float width, params (float X, float Y)[] points)
    {
        using var paint = new SKPaint { Color = color, IsAntialias = true, IsStroke = true, StrokeWidth = width, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        using var path = Path(points, false);
        c.DrawPath(path, paint);
    }

    private static void Ring(SKCanvas c, SKColor color, float radius, float width)
    {
        using var paint = new SKPaint { Color = color, IsAntialias = true, IsStroke = true, StrokeWidth = width };
        c.DrawCircle(0, 0, radius, paint);
    }

    /// <summary>
    /// The caller owns the path and disposes of it; closed joins the last point to the first.
    /// </summary>
    private static SKPath Path((float X, float Y)[] points, bool closed)
    {
        using var shape = new SKPathBuilder();
        shape.AddPoly([.. points.Select(p => new SKPoint(p.X, p.Y))], closed);
        return shape.Detach();
    }
}
