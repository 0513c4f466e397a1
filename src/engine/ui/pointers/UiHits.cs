/*
 * Finds the object under a pixel by searching the node trees that the last layout left behind. At
 * goes through the canvases from the end of the list, PlaceOn turns the pixel into the outermost
 * canvas's space, and Search goes down to the topmost graphic there.
 */
using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Finds the topmost element under a pixel: by canvas order, then by tree order, last child on top.</summary>
internal static class UiHits
{
    public static SceneObject? At(Vector2 pixel)
    {
        var canvases = UiCanvas.All;
        for (var i = canvases.Count - 1; i >= 0; i--)
        {
            var canvas = canvases[i];
            // A nested canvas without an order of its own is searched as part of its root's tree;
            // one with an order is searched here and left out there.
            if (canvas.Doomed || !UiLayout.IsRoot(canvas) && canvas.SortingOrder == 0) continue;
            if (canvas.Object.Get<UiRect>()?.Node is not { } node || node.IsHidden) continue;
            if (Search(canvas, node, PlaceOn(canvas, pixel)) is { } found) return found;
        }
        return null;
    }

    /// <summary>In the space of the outermost canvas.</summary>
    private static Vector2 PlaceOn(UiCanvas canvas, Vector2 pixel)
    {
        var root = UiLayout.RootOf(canvas);
        return root.Object.Get<UiRect>()!.FromScreen(pixel);
    }

    private static SceneObject? Search(UiCanvas canvas, UiNode node, Vector2 place)
    {
        if (node.IsHidden || node.IsAside || !node.Rect.Object.Active || node.Rect.Doomed) return null;
        if (node.Canvas is { } inner && inner != canvas && inner.SortingOrder != 0) return null;
        for (var i = node.Children.Count - 1; i >= 0; i--)
            if (Search(canvas, node.Children[i], place) is { } found) return found;
        if (node.Graphic is not { TakesHits: true, Doomed: false } || !node.TakesHits || !node.Visible.Contains(place)) return null;
        // HitMargin widens the rectangle, but the visible box tested above still limits it. A
        // matrix without an inverse, as at scale 0, is never hit.
        return Matrix3x2.Invert(node.ToCanvas, out var inverse) && node.Rect.Rect.Grown(node.Graphic.HitMargin).Contains(Vector2.Transform(place, inverse)) ? node.Rect.Object : null;
    }
}
