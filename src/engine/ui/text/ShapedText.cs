/*
 * Turns a text into positioned glyphs that do not depend on the font size, so that one shaping
 * serves all sizes and widths. The constructor takes the styles from RichText and goes through
 * them in order: a sprite becomes a single glyph, and other stretches are cut by AddStretch at
 * line ends and changes of font. Shape runs HarfBuzz on each piece and appends the result. Each
 * glyph keeps its index into Plain, by which TextBlock finds line ends and places to break.
 */
using System.Globalization;
using System.Text;
using HarfBuzzSharp;
using HBuffer = HarfBuzzSharp.Buffer;

namespace Haulvane.Engine;

/// <summary>A letter with its measures; all lengths are shares of the font's size.</summary>
internal record struct ShapedGlyph(FontFace Face, ushort Letter, int Character, TextStyle Style, float Advance, float X, float Y)
{
    /// <summary>Of the text's own size, or as the style says.</summary>
    public readonly float Size(float own, float asked) => Style.Size > 0 ? Style.Size * own / asked : own;
}

/// <summary>A text as letters of fonts, in reading order of the screen: left to right.</summary>
internal sealed class ShapedText
{
    /// <summary>
    /// Shared by all texts and refilled for each piece, so two texts must not be shaped at the same
    /// time.
    /// </summary>
    private static readonly HBuffer buffer = new();
    private readonly List<ShapedGlyph> glyphs = [];

    public ShapedText(string text, string font, bool withTags)
    {
        var rich = RichText.Read(text, withTags);
        Plain = rich.Plain;
        // A single Arabic character is enough to make the whole text count as such.
        IsDisplayOrder = Plain.Any(IsArabic);
        var own = OwnFace = UiFonts.Of(font);
        for (var i = 0; i < rich.Styles.Count; i++)
        {
            var (start, style) = rich.Styles[i];
            var end = i + 1 < rich.Styles.Count ? rich.Styles[i + 1].Start : Plain.Length;
            if (style.Sprite != null) AddSprite(own, start, style);
            else AddStretch(own, start, end, style);
        }
    }

    public string Plain { get; }
    public FontFace OwnFace { get; }
    public List<ShapedGlyph> Glyphs => glyphs;

    /// <summary>Arabic lies in the order of display, so that lines are filled from its end.</summary>
    public bool IsDisplayOrder { get; }

    /// <summary>Cuts a stretch where another font has to take over.</summary>
    private void AddStretch(FontFace own, int start, int end, TextStyle style)
    {
        var wanted = style.IsBold ? UiFonts.BoldOf(own) ?? own : own;
        var face = wanted;
        var from = start;
        for (var i = start; i < end;)
        {
            // Half a surrogate pair counts as the replacement character, which is one char long,
            // so the loop still moves on.
            if (!Rune.TryGetRuneAt(Plain, i, out var rune)) rune = Rune.ReplacementChar;
            if (Plain[i] == '\n')
            {
                Shape(face, from, i, style);
                // A line end gets a glyph without width or letter, which TextBlock recognises as
                // the end of a paragraph.
                glyphs.Add(new ShapedGlyph(wanted, 0, i, style, 0, 0, 0));
                from = ++i;
                continue;
            }
            var next = FaceFor(rune, face, wanted);
            // In "ab漢" with a wanted font that lacks the last character, "ab" is shaped here and a
            // new piece starts at index 2.
            if (next != face) { Shape(face, from, i, style); (from, face) = (i, next); }
            i += rune.Utf16SequenceLength;
        }
        Shape(face, from, end, style);
    }

    private static FontFace FaceFor(Rune rune, FontFace present, FontFace wanted)
    {
        var kind = Rune.GetUnicodeCategory(rune);
        // Marks and signs between words stay with the letters before them.
        var joins = kind is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format or UnicodeCategory.SpaceSeparator;
        // Format characters stay even if the font lacks them, since a cut there would keep the
        // neighbours from being shaped together.
        if (joins && (present.Has(rune.Value) || kind == UnicodeCategory.Format)) return present;
        return UiFonts.For(rune.Value, wanted);
    }

    private void Shape(FontFace face, int start, int end, TextStyle style)
    {
        if (end <= start) return;
        buffer.ClearContents();
        // Passing the whole text with an offset makes each cluster an index into Plain rather than
        // into the piece.
        buffer.AddUtf16(Plain.AsSpan(), start, end - start);
        buffer.GuessSegmentProperties();
        // Overrides the guess, which would be right to left for Arabic and would turn the glyphs
        // around.
        buffer.Direction = Direction.LeftToRight;
        face.Shaper.Shape(buffer);
        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        // In a font of 2000 units an advance of 1200 becomes 0.6, which is 12 at size 20.
        var em = 1f / face.UnitsPerEm;
        for (var i = 0; i < infos.Length; i++)
            glyphs.Add(new ShapedGlyph(face, (ushort)infos[i].Codepoint, (int)infos[i].Cluster, style, places[i].XAdvance * em, places[i].XOffset * em, places[i].YOffset * em));
    }

    private void AddSprite(FontFace own, int at, TextStyle style)
    {
        var sprite = UiText.FindSprite(style.Sprite!);
        // A sprite of 64 by 32 is twice as wide as high; an unknown one takes no room.
        var width = sprite == null ? 0 : sprite.Size.X / MathF.Max(1, sprite.Size.Y);
        glyphs.Add(new ShapedGlyph(own, 0, at, style, width * UiText.SpriteHeight, 0, 0));
    }

    private static bool IsArabic(char c) => c is >= '\u0600' and <= '\u06FF' or >= '\u0750' and <= '\u077F' or >= '\uFB50' and <= '\uFDFF' or >= '\uFE70' and <= '\uFEFC';
}
