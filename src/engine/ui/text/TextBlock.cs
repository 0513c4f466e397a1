/*
 * Breaks shaped text into lines for one frame, all within the constructor. It cuts the glyphs into
 * paragraphs at line ends; AddParagraph then asks Fit repeatedly how much goes into the next line,
 * and AddLine measures it and stacks it below the earlier ones. Text read from the right is filled
 * from the paragraph's last glyph backwards, though glyphs within a line remain in screen order.
 * LabelLines looks at IsTorn, Width and Height to decide whether a smaller size is needed.
 */
namespace Haulvane.Engine;

/// <param name="First">Its first letter; letters of a line stand side by side.</param>
/// <param name="Baseline">Below the upper edge of the text.</param>
internal readonly record struct TextLine(int First, int Count, float Width, float Baseline, float Height);

/// <summary>What the lines of a text depend on. Lengths are units of the canvas.</summary>
internal readonly record struct TextFrame(float Width, float Size, float AskedSize, float LineHeight, bool FillsFromEnd);

/// <summary>A text in lines.</summary>
internal sealed class TextBlock
{
    private readonly ShapedText text;
    private readonly TextFrame frame;
    private readonly List<TextLine> lines = [];

    public TextBlock(ShapedText text, TextFrame frame)
    {
        (this.text, this.frame) = (text, frame);
        var start = 0;
        // Runs one step past the last glyph to close the last paragraph, so an empty text still
        // gets one empty line.
        for (var i = 0; i <= text.Glyphs.Count; i++)
        {
            if (i < text.Glyphs.Count && !IsBreak(i)) continue;
            AddParagraph(start, i);
            start = i + 1;
        }
    }

    public TextFrame Frame => frame;
    public List<TextLine> Lines => lines;
    public float Width { get; private set; }
    public float Height { get; private set; }

    /// <summary>A word had to be torn apart.</summary>
    public bool IsTorn { get; private set; }

    public bool IsReadFromRight => frame.FillsFromEnd || text.IsDisplayOrder;

    /// <summary>
    /// With a tag size of 30 and a frame shrunk from 20 to 16, the letter's size is 24, and an
    /// advance of 0.5 gives 12.
    /// </summary>
    public float AdvanceOf(int glyph) => text.Glyphs[glyph].Advance * text.Glyphs[glyph].Size(frame.Size, frame.AskedSize);

    /// <summary>
    /// Letter 0 is also what a font gives for a character it lacks, so the character itself is
    /// checked too.
    /// </summary>
    private bool IsBreak(int i) => text.Glyphs[i] is { Letter: 0, Style.Sprite: null } g && text.Plain[g.Character] == '\n';

    private void AddParagraph(int start, int end)
    {
        // An empty paragraph is added here because the loop below would not run for it, and its
        // blank line would be lost.
        if (frame.Width == float.PositiveInfinity || start == end) { AddLine(start, end); return; }
        var done = 0;
        while (done < end - start)
        {
            var count = Fit(start, end, done, out var next);
            // With 10 glyphs, a count of 4 and nothing done yet, this is glyphs 6 to 9 from the
            // right, or 0 to 3 from the left.
            if (IsReadFromRight) AddLine(end - done - count, end - done); else AddLine(start + done, start + done + count);
            done = next;
        }
    }

    /// <summary>How many letters fill the next line, counted in the direction of filling, and where the one after begins.</summary>
    private int Fit(int start, int end, int from, out int next)
    {
        var backwards = IsReadFromRight;
        int At(int k) => backwards ? end - 1 - k : start + k;
        var (total, good, possible) = (end - start, -1, -1);
        var width = 0f;
        for (var k = from; k < total; k++)
        {
            var c = CharacterAt(At(k));
            // Glyphs that stem from the same character are not parted.
            if (k > from && !IsSameCharacter(At(k - 1), At(k)))
            {
                var before = CharacterAt(At(k - 1));
                if (LineBreaks.IsGood(before, c)) good = k;
                if (LineBreaks.IsPossible(before, c)) possible = k;
            }
            width += AdvanceOf(At(k));
            // Blanks may hang over the edge, and the first glyph is taken however wide it is, so
            // that each line makes progress.
            if (width <= frame.Width + 0.01f || LineBreaks.IsBlank(c) || k == from) continue;
            if (good < 0) IsTorn = true;
            // For "ab cd" with letters and blank 10 wide and room for 35, the c overflows at k =
            // 3. The good break is 3, so the next line starts with c, and the blank is trimmed to
            // leave a count of 2.
            next = good > 0 ? good : possible > 0 ? possible : k;
            return WithoutBlanks(from, next, At) - from;
        }
        next = total;
        return total - from;
    }

    private int WithoutBlanks(int from, int end, Func<int, int> at)
    {
        while (end > from + 1 && LineBreaks.IsBlank(CharacterAt(at(end - 1)))) end--;
        return end;
    }

    private char CharacterAt(int glyph) => text.Plain[text.Glyphs[glyph].Character];

    private bool IsSameCharacter(int a, int b) => text.Glyphs[a].Character == text.Glyphs[b].Character;

    private void AddLine(int start, int end)
    {
        // An empty line has no letters to measure and takes the height of the text's own size.
        float width = 0, largest = start == end ? frame.Size : 0;
        for (var i = start; i < end; i++)
        {
            width += AdvanceOf(i);
            largest = MathF.Max(largest, text.Glyphs[i].Size(frame.Size, frame.AskedSize));
        }
        // The wanted font's measures count, so that lines stand alike in every script.
        var face = text.OwnFace;
        var height = largest * frame.LineHeight;
        // Half of the spare height goes above the letters. At size 20 with ascent 0.9, descent 0.3
        // and line height 1.5, the line is 30 high and the letters 24, so the baseline lies 3 + 18
        // = 21 below the line's top. Height must still be the sum of the earlier lines here.
        var baseline = Height + (height - (face.Ascent + face.Descent) * largest) / 2 + face.Ascent * largest;
        lines.Add(new TextLine(start, end - start, width, baseline, height));
        Width = MathF.Max(Width, width);
        Height += height;
    }
}
