/*
 * Works out how large an element wants to be, from its explicit sizes, its list or grid, its
 * graphic or its plain SizeDelta. Width and Height go down through lists by way of OwnWidth and
 * OwnHeight, which call them again for children sized by content. Width comes first, since a
 * height can depend on the width it is asked for. Nothing is stored here, so the nodes must have
 * been gathered before.
 */
namespace Haulvane.Engine;

/// <summary>What an element's content asks for.</summary>
internal static class UiMeasure
{
    /// <summary>
    /// The first case that matches wins, and the least width is a floor under it: preferred 50 with
    /// least 80 gives 80. A graphic that answers below zero has no wish and falls through to
    /// SizeDelta.
    /// </summary>
    public static float Width(UiNode node) => MathF.Max(node.Element?.LeastWidth ?? -1, node switch
    {
        { Element.PreferredWidth: >= 0 } => node.Element.PreferredWidth,
        { List: { } list } => ListWidth(node, list),
        { Grid: { } grid } => GridWidth(node, grid),
        { Graphic: { } graphic } when graphic.PreferredWidth is >= 0 and var width => width,
        _ => node.Rect.SizeDelta.X,
    });

    public static float Height(UiNode node, float width) => MathF.Max(node.Element?.LeastHeight ?? -1, node switch
    {
        { Element.PreferredHeight: >= 0 } => node.Element.PreferredHeight,
        { List: { } list } => ListHeight(node, list, width),
        { Grid: { } grid } => GridHeight(node, grid, width),
        { Graphic: { } graphic } when graphic.PreferredHeight(width) is >= 0 and var height => height,
        _ => node.Rect.SizeDelta.Y,
    });

    /// <summary>The width that a list gives before it stretches.</summary>
    public static float OwnWidth(UiNode child) => child switch
    {
        { Element.PreferredWidth: >= 0 } or { Fit.Width: FitKind.Preferred } => Width(child),
        { Element.FlexibleWidth: > 0 } => MathF.Max(0, child.Element.LeastWidth),
        _ => MathF.Max(child.Element?.LeastWidth ?? 0, child.Rect.SizeDelta.X),
    };

    /// <summary>
    /// A flexible child counts only with its least height, or 0, because it lives from what is left
    /// over; a preferred or fitted height goes before that. By aspect, a width of 160 at ratio 2
    /// gives 80.
    /// </summary>
    public static float OwnHeight(UiNode child, float width) => child switch
    {
        { Element.PreferredHeight: >= 0 } => Height(child, width),
        { Fit.Height: FitKind.Preferred } => MathF.Max(child.Fit.LeastHeight, Height(child, width)),
        { Element.FlexibleHeight: > 0 } => MathF.Max(0, child.Element.LeastHeight),
        { Aspect.FillsParent: false } => width / MathF.Max(1e-4f, child.Aspect.Ratio),
        _ => MathF.Max(child.Element?.LeastHeight ?? 0, child.Rect.SizeDelta.Y),
    };

    public static bool IsLaidOut(UiNode child) => child.Element is not { Ignored: true };

    /// <summary>Columns that a grid has at a width.</summary>
    public static int Columns(UiGrid grid, float width) => grid.Columns > 0 ? grid.Columns
        : Math.Max(1, (int)((width - grid.Margins.X - grid.Margins.Z + grid.Spacing.X + 0.01f) / MathF.Max(1, grid.Cell.X + grid.Spacing.X)));

    private static float ListWidth(UiNode node, UiList list)
    {
        float sum = 0, widest = 0;
        var count = 0;
        foreach (var c in node.Children)
        {
            if (!IsLaidOut(c)) continue;
            var width = OwnWidth(c);
            (sum, widest, count) = (sum + width, MathF.Max(widest, width), count + 1);
        }
        // Three children of 50 with spacing 10 and margins of 5 need 10 + 150 + 20 = 180 in a row,
        // but 60 when stacked. An empty list needs only its margins.
        return list.Margins.X + list.Margins.Z + (list.Down ? widest : sum + MathF.Max(0, count - 1) * list.Spacing);
    }

    private static float ListHeight(UiNode node, UiList list, float width)
    {
        float sum = 0, highest = 0;
        var count = 0;
        foreach (var c in node.Children)
        {
            if (!IsLaidOut(c)) continue;
            // Asks for the height at the width the child will get: the list's inner width if it
            // stretches its children, else the child's own.
            var height = OwnHeight(c, list.Down && list.StretchesWidth ? width - list.Margins.X - list.Margins.Z : OwnWidth(c));
            (sum, highest, count) = (sum + height, MathF.Max(highest, height), count + 1);
        }
        return list.Margins.Y + list.Margins.W + (list.Down ? sum + MathF.Max(0, count - 1) * list.Spacing : highest);
    }

    private static float GridWidth(UiNode node, UiGrid grid)
    {
        // With no fixed number of columns, the grid wishes for all its cells in one row, and for
        // one column when empty.
        var columns = grid.Columns > 0 ? grid.Columns : Math.Max(1, CountOf(node));
        return grid.Margins.X + grid.Margins.Z + columns * (grid.Cell.X + grid.Spacing.X) - grid.Spacing.X;
    }

    private static float GridHeight(UiNode node, UiGrid grid, float width)
    {
        var columns = Columns(grid, width);
        // Rounds up: 7 cells in 3 columns make (7 + 2) / 3 = 3 rows. No cells make 0 rows, and the
        // Max below then keeps the spacing from turning negative.
        var rows = (CountOf(node) + columns - 1) / columns;
        return grid.Margins.Y + grid.Margins.W + MathF.Max(0, rows * (grid.Cell.Y + grid.Spacing.Y) - grid.Spacing.Y);
    }

    private static int CountOf(UiNode node)
    {
        var count = 0;
        foreach (var c in node.Children) if (IsLaidOut(c)) count++;
        return count;
    }
}
