/*
 * Keeps three layers of layout results for a label: its shaped letters, blocks of lines for up to
 * four frames, and the last result of the search for a fitting size. Fitted asks Block for lines,
 * and Block asks Shaped for letters. A change of text, font or tag setting makes Shaped empty the
 * other two layers, so it has to run before a kept block is returned.
 */
using System.Numerics;

namespace Haulvane.Engine;

/// <summary>A label's letters and lines, kept for the few widths that a layout asks for.</summary>
internal sealed class LabelLines
{
    private const int Kept = 4;
    private readonly TextBlock?[] blocks = new TextBlock?[Kept];
    private int next;
    private (string Text, string Font, bool Rich) shapedFor;
    private ShapedText? shaped;
    private (Vector2 Size, TextFrame Wanted, float Least, TextBlock Block) fitted;

    public ShapedText Shaped(UiLabel label)
    {
        var now = (label.Text, label.Font, label.Rich);
        if (shaped != null && shapedFor == now) return shaped;
        (shapedFor, fitted) = (now, default);
        Array.Clear(blocks);
        return shaped = new ShapedText(label.Text ?? "", label.Font, label.Rich);
    }

    public TextBlock Block(UiLabel label, float width, float size)
    {
        var text = Shaped(label);
        var frame = new TextFrame(width, size, label.FontSize, label.LineHeight, label.RightToLeft);
        foreach (var block in blocks)
            if (block != null && block.Frame == frame) return block;
        next = (next + 1) % Kept;
        return blocks[next] = new TextBlock(text, frame);
    }

    /// <summary>The lines as they are shown in that room.</summary>
    public TextBlock Fitted(UiLabel label, Vector2 room)
    {
        var width = label.Wraps ? room.X : float.PositiveInfinity;
        if (label.BestFitMin <= 0 || label.BestFitMin >= label.FontSize) return Block(label, width, label.FontSize);
        // Called for its side effect: the test below does not compare the text, so a changed one
        // must have emptied the fitted entry first.
        Shaped(label);
        var wanted = new TextFrame(width, label.FontSize, label.FontSize, label.LineHeight, label.RightToLeft);
        if (fitted.Block != null && fitted.Size == room && fitted.Wanted == wanted && fitted.Least == label.BestFitMin) return fitted.Block;
        var size = label.FontSize;
        var block = Block(label, width, size);
        // From 14 down to 11.5 the sizes tried are 14, 13, 12 and 11.5; the last is kept even if
        // it overflows.
        while (size > label.BestFitMin && (block.IsTorn || block.Height > room.Y + 0.5f || block.Width > room.X + 0.5f))
            block = Block(label, width, size = MathF.Max(label.BestFitMin, size - 1));
        fitted = (room, wanted, label.BestFitMin, block);
        return block;
    }
}
