using System.Numerics;
using Haulvane.Engine;

namespace Pellmark.Publisher;

/// <summary>The publisher's word as a solid body: letters behind letters, the face on top. Its material makes it steel.</summary>
public sealed class PellmarkWordGraphic : UiMeshGraphic
{
    private const string Word = "PELLMARK", Font = "Publisher/WordBold";
    private const int FontSize = 128, Depth = 16;

    /// <summary>What the letters stand on lies that far below the middle of the rectangle, at the font's size.</summary>
    private const float Lowered = 45;
    private Texture? atlas;

    public override Texture? Texture => atlas;

    protected override void Fill(List<UiVertex> triangles)
    {
        if (!UiFonts.Knows(Font)) return;
        var glyphs = Word.Select(letter => UiFonts.Glyph(Font, letter, FontSize)).OfType<GlyphPicture>().ToArray();
        var advance = glyphs.Sum(g => g.Advance);
        if (advance <= 0) return;
        atlas = glyphs[0].Page;

        var size = Rect.Size;
        var scale = MathF.Min(0.947f * size.X / advance, 0.872f * size.Y / FontSize);
        var deep = new Vector2(26 * size.X / 1800, 20 * size.Y / 250);
        for (var n = Depth; n >= 0; n--)
        {
            var pen = -advance * scale / 2;
            foreach (var glyph in glyphs)
            {
                Letter(triangles, glyph, pen, scale, advance, deep * n / Depth, n == 0);
                pen += scale * glyph.Advance;
            }
        }
    }

    private void Letter(List<UiVertex> triangles, GlyphPicture glyph, float pen, float scale, float advance, Vector2 shift, bool isFace)
    {
        var (b, min, max) = (glyph.Bounds, glyph.TexCoordMin, glyph.TexCoordMax);
        // The second coordinate: how far along the word, and whether it is face (0 to 1) or side (-1, -2).
        var (low, high) = isFace ? (0f, 1f) : (-1f, -2f);
        UiVertex Corner(float x, float y, float u, float v, float layer) => new(
            new Vector2(pen + scale * x + shift.X, scale * (y - Lowered) - shift.Y), Color, new(u, v),
            new((pen + scale * x + advance * scale / 2) / (advance * scale), layer));

        var a = Corner(b.X, b.Y, min.X, max.Y, low);
        var c = Corner(b.Right, b.Top, max.X, min.Y, high);
        triangles.AddRange([a, Corner(b.X, b.Top, min.X, min.Y, high), c, a, c, Corner(b.Right, b.Y, max.X, max.Y, low)]);
    }
}
