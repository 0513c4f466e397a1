/*
 * Gives each child of a list or grid its size and its place from the parent's upper left corner.
 * For a list, Sum first measures the children and leaves the result in their ListSize, Shrink may
 * then narrow those in a row that is too long, and a last pass shares out what is left and places
 * them. A grid needs no measuring, as its cells are equal. Every pass skips children that aren't
 * laid out, so that sums and places agree.
 */
using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Puts the children of lists and grids in their places.</summary>
internal static class UiArrange
{
    public static void List(UiNode node, UiList list)
    {
        // Margins are left, bottom, right, top, as the corner handed to Put adds X and W.
        var inner = node.Rect.Size - new Vector2(list.Margins.X + list.Margins.Z, list.Margins.Y + list.Margins.W);
        var (total, shares, count) = Sum(node, list, inner);
        total += MathF.Max(0, count - 1) * list.Spacing;
        var length = list.Down ? inner.Y : inner.X;
        if (!list.Down && total > length) total -= Shrink(node, total - length);
        var left = MathF.Max(0, length - total);
        // When children share the rest nothing is left to align; otherwise 60 left over and
        // centred begins at 30.
        var at = shares > 0 ? 0 : left * (list.Down ? ShareOf(list.AlignV) : ShareOf(list.Align));
        foreach (var c in node.Children)
        {
            if (!UiMeasure.IsLaidOut(c)) continue;
            var size = c.ListSize;
            // With 90 left and shares of 1 and 2, the children grow by 30 and 60.
            var grown = shares > 0 ? left * FlexOf(c, list) / shares : 0;
            size += list.Down ? new Vector2(0, grown) : new Vector2(grown, 0);
            var aside = list.Down ? (inner.X - size.X) * ShareOf(list.Align) : (inner.Y - size.Y) * ShareOf(list.AlignV);
            var corner = list.Down ? new Vector2(aside, at) : new Vector2(at, aside);
            Put(c.Rect, corner + new Vector2(list.Margins.X, list.Margins.W), size);
            at += (list.Down ? size.Y : size.X) + list.Spacing;
        }
    }

    public static void Grid(UiNode node, UiGrid grid)
    {
        var columns = UiMeasure.Columns(grid, node.Rect.Size.X);
        var i = 0;
        foreach (var c in node.Children)
        {
            if (!UiMeasure.IsLaidOut(c)) continue;
            // Whole division gives the row: with 3 columns, child 5 goes to column 2, row 1,
            // counted from 0.
            Put(c.Rect, new Vector2(grid.Margins.X, grid.Margins.W) + new Vector2(i % columns, i / columns) * (grid.Cell + grid.Spacing), grid.Cell);
            i++;
        }
    }

    private static (float Length, float Shares, int Count) Sum(UiNode node, UiList list, Vector2 inner)
    {
        float length = 0, shares = 0;
        var count = 0;
        foreach (var c in node.Children)
        {
            if (!UiMeasure.IsLaidOut(c)) continue;
            var size = c.ListSize = SizeOf(c, list, inner);
            (length, shares, count) = (length + (list.Down ? size.Y : size.X), shares + FlexOf(c, list), count + 1);
        }
        return (length, shares, count);
    }

    /// <summary>Takes from those that may shrink, the wider ones more; answers how much that was.</summary>
    private static float Shrink(UiNode node, float excess)
    {
        var all = 0f;
        foreach (var c in node.Children) if (c.Fit is { Shrinks: true } && UiMeasure.IsLaidOut(c)) all += c.ListSize.X;
        if (all <= 0) return 0;
        // Widths of 100 and 50 with 30 too much give 0.2, so 80 and 40 remain. The limit of 1
        // keeps widths from going below 0.
        var share = MathF.Min(1, excess / all);
        foreach (var c in node.Children) if (c.Fit is { Shrinks: true } && UiMeasure.IsLaidOut(c)) c.ListSize.X *= 1 - share;
        return all * share;
    }

    private static float FlexOf(UiNode c, UiList list)
    {
        var own = list.Down ? c.Element?.FlexibleHeight ?? -1 : c.Element?.FlexibleWidth ?? -1;
        // A child's own value wins, even 0, which keeps it from growing; below 0 or missing, the
        // list decides.
        return own >= 0 ? own : (list.Down ? list.StretchesHeight : list.StretchesWidth) ? 1 : 0;
    }

    /// <summary>Before what is left over along the list is shared out.</summary>
    private static Vector2 SizeOf(UiNode c, UiList list, Vector2 inner)
    {
        // A stretched child's own size is what the last layout gave it, so it doesn't count.
        var width = !list.StretchesWidth ? UiMeasure.OwnWidth(c) : list.Down ? inner.X : Said(c.Element?.PreferredWidth, c.Element?.LeastWidth);
        // Comes after the width, on which a child's own height may depend.
        var height = !list.StretchesHeight ? UiMeasure.OwnHeight(c, width) : !list.Down ? inner.Y : Said(c.Element?.PreferredHeight, c.Element?.LeastHeight);
        return new Vector2(width, height);
    }

    /// <summary>
    /// The larger of the two, with a missing one as 0: preferred 40 and least 60 give 60.
    /// </summary>
    private static float Said(float? preferred, float? least) => MathF.Max(0, MathF.Max(preferred ?? 0, least ?? 0));

    /// <summary>The corner counts from the parent's upper left, downwards.</summary>
    private static void Put(UiRect r, Vector2 corner, Vector2 size)
    {
        // Both anchors in one point make SizeDelta the size itself, whatever the parent's size.
        r.AnchorMin = r.AnchorMax = new Vector2(0, 1);
        r.SizeDelta = size;
        // Places the pivot, y up: corner (10, 20), size (100, 40) and a pivot in the middle give
        // (60, -40).
        r.Anchored = new Vector2(corner.X + size.X * r.Pivot.X, -corner.Y - size.Y * (1 - r.Pivot.Y));
    }

    private static float ShareOf(TextAlign a) => a switch { TextAlign.Left => 0, TextAlign.Center => 0.5f, _ => 1 };
    private static float ShareOf(TextAlignV a) => a switch { TextAlignV.Top => 0, TextAlignV.Middle => 0.5f, _ => 1 };
}
