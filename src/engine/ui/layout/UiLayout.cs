/*
 * Lays out the tree of rectangles under each outermost canvas. Now calls Run for each root, which
 * gathers the nodes, settles the canvas's own rectangle and then goes down through ArrangeChildren
 * and Arrange in turn, so that a parent's rectangle, matrix and visible box are final before a
 * child reads them. Sizes that follow content come from UiMeasure on the way. The results stay in
 * UiRect and UiNode, where UiHits reads them and the next layout compares against them. FromScreen
 * and ToScreen convert between pixels and a rectangle's own space.
 */
using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Gives every rectangle its size and place: sizes by content first, then from the canvas down.</summary>
public static class UiLayout
{
    /// <summary>How far shadows, badges and the like may reach past a row.</summary>
    private const float Overhang = 64;

    /// <summary>
    /// Stands for "not clipped": from -1,000,000 to 1,000,000 on both axes, as Box2 takes its
    /// lowest corner and then its size.
    /// </summary>
    private static readonly Box2 everything = new(-1e6f, -1e6f, 2e6f, 2e6f);

    /// <summary>After it sizes and preferred sizes are right in the same call.</summary>
    public static void Now()
    {
        var canvases = UiCanvas.All;
        for (var i = 0; i < canvases.Count; i++)
            if (IsRoot(canvases[i])) Run(canvases[i]);
    }

    /// <summary>The outermost canvas, of which it is a part or which it is itself.</summary>
    internal static UiCanvas RootOf(UiCanvas canvas)
    {
        // Climbs to the top without stopping at the first canvas it meets, so the last one found,
        // the outermost, wins.
        for (var t = canvas.Transform.Parent; t != null; t = t.Parent) canvas = t.Object.Get<UiCanvas>() ?? canvas;
        return canvas;
    }

    /// <summary>Not a part of another canvas.</summary>
    internal static bool IsRoot(UiCanvas canvas) => RootOf(canvas) == canvas;

    internal static void Run(UiCanvas canvas)
    {
        var rect = canvas.Object.Get<UiRect>() ?? canvas.Object.Add<UiRect>();
        var node = UiNode.Of(canvas.Object)!;
        // Measuring reads the parts of whole subtrees, so they are gathered before anything is
        // arranged.
        node.Gather();
        canvas.ScaleFactor = canvas.FittingScale();
        // Divides by the ScaleFactor set just before. A world canvas skips this and keeps its own
        // size and transform.
        if (canvas.Kind != CanvasKind.World) FitToPicture(canvas, rect);
        rect.Rect = new Box2(-rect.Pivot.X * rect.SizeDelta.X, -rect.Pivot.Y * rect.SizeDelta.Y, rect.SizeDelta.X, rect.SizeDelta.Y);
        node.ToCanvas = Matrix3x2.Identity;
        node.Visible = everything;
        (node.TakesHits, node.IsInteractive) = (node.Group?.TakesHits ?? true, node.Group?.Interactive ?? true);
        ArrangeChildren(node);
    }

    internal static Vector2 PreferredSize(UiRect rect)
    {
        var node = rect.Node ??= new UiNode(rect);
        node.Gather();
        var width = UiMeasure.Width(node);
        // The height is taken at the width the text or rows really get: content 300 wide in a
        // rectangle of 200 gives 300 by the height at 200. A rectangle without a width yet uses
        // the preferred one.
        return new Vector2(width, UiMeasure.Height(node, rect.Rect.Width > 0 ? MathF.Min(width, rect.Rect.Width) : width));
    }

    internal static Vector2 FromScreen(UiRect rect, Vector2 pixel, Camera? camera)
    {
        if (!Matrix4x4.Invert(rect.Transform.Matrix, out var inverse)) return default;
        if (CanvasOf(rect) is not { Kind: CanvasKind.World } canvas)
        {
            pixel -= CanvasOf(rect)?.PixelOrigin ?? default;
            var flat = Vector3.Transform(new Vector3(pixel, rect.Transform.Position.Z), inverse);
            return new Vector2(flat.X, flat.Y);
        }
        if ((camera ?? canvas.Camera ?? Camera.Main) is not { } eye) return default;
        var (origin, direction) = eye.ScreenToRay(pixel);
        var (o, d) = (Vector3.Transform(origin, inverse), Vector3.TransformNormal(direction, inverse));
        // Follows the ray to the rectangle's plane, z = 0: with o.Z = -10 and d.Z = 2 the factor
        // is -5, so the hit is o + 5d. A ray parallel to the plane yields its origin, which avoids
        // dividing by zero.
        var hit = o - d * (d.Z == 0 ? 0 : o.Z / d.Z);
        return new Vector2(hit.X, hit.Y);
    }

    internal static Vector2 ToScreen(UiRect rect, Vector2 local, Camera? camera)
    {
        var world = rect.Transform.ToWorldPoint(new Vector3(local, 0));
        var canvas = CanvasOf(rect);
        if (canvas is { Kind: CanvasKind.World } && (camera ?? canvas.Camera ?? Camera.Main) is { } eye) world = eye.WorldToScreen(world);
        return new Vector2(world.X, world.Y) + (canvas?.PixelOrigin ?? default);
    }

    internal static UiCanvas? CanvasOf(UiRect rect)
    {
        UiCanvas? outermost = null;
        for (var t = rect.Transform; t != null; t = t.Parent) outermost = t.Object.Get<UiCanvas>() ?? outermost;
        return outermost;
    }

    /// <summary>The canvas's own space is scaled so that the world's units are pixels from the bottom left.</summary>
    private static void FitToPicture(UiCanvas canvas, UiRect rect)
    {
        var pixels = canvas.PixelSize;
        // 1920 x 1080 pixels at scale 2 give a size of 960 x 540. With the pivot in the middle,
        // the position at (960, 540) and the scale of 2, the bottom left corner lands on pixel (0,
        // 0).
        rect.SizeDelta = pixels / canvas.ScaleFactor;
        rect.Pivot = new Vector2(0.5f);
        rect.Transform.Position = new Vector3(pixels / 2, 0);
        rect.Transform.LocalScale = new Vector3(canvas.ScaleFactor);
    }

    private static void ArrangeChildren(UiNode node)
    {
        if (node.List != null) UiArrange.List(node, node.List);
        if (node.Grid != null) UiArrange.Grid(node, node.Grid);
        // The visible box in this node's own space, worked out only if the node moved inside a
        // clip, as when scrolling. Rows set aside are arranged again only if they reach into it,
        // their own place or size changed, or this node was resized; the others cost no more than
        // this test.
        var seen = node.HasMoved && node.IsInClip && Matrix3x2.Invert(node.ToCanvas, out var inverse) ? node.Visible.Transformed(inverse) : default;
        foreach (var child in node.Children)
            if (!child.IsAside || node.HasResized || !child.IsWhereItWas || !seen.IsEmpty && !seen.Cut(child.Reach).IsEmpty) Arrange(child, node);
    }

    private static void Arrange(UiNode node, UiNode parent)
    {
        if (node.Canvas is { } inner) inner.ScaleFactor = RootOf(inner).ScaleFactor;
        var (r, box) = (node.Rect, parent.Rect.Rect);
        var anchored = (r.AnchorMax - r.AnchorMin) * box.Size;
        // The pivot's point between the anchors: in a box from -100, 200 wide, anchors 0.25 and
        // 0.75 with pivot 0.5 give -100 + 200 * 0.5 = 0, and the anchored width is 100.
        var anchorPoint = box.Min + box.Size * (r.AnchorMin + (r.AnchorMax - r.AnchorMin) * r.Pivot);
        // Must come before Anchored is used below, since it may rewrite Anchored from a transform
        // that was moved directly.
        node.TakeOverMove(anchorPoint);
        FitToContent(node, anchored, parent);
        // Comes after the fit, so a height that follows the aspect replaces one that follows the
        // content.
        if (node.Aspect != null) KeepAspect(node, box, ref anchored, ref anchorPoint);
        var size = Vector2.Max(Vector2.Zero, anchored + r.SizeDelta);
        r.Rect = new Box2(-r.Pivot.X * size.X, -r.Pivot.Y * size.Y, size.X, size.Y);
        node.Place(anchorPoint + r.Anchored);
        Inherit(node, parent);
        var wasAside = node.IsAside;
        // Needs the matrix and visible box that Inherit has just set. Only rows of a list or grid
        // that itself stands directly in a clip can be set aside; a row with its own canvas never
        // is.
        node.IsAside = parent.IsInClip && (parent.List != null || parent.Grid != null) && node.Canvas == null
            && node.Visible.Cut(r.Rect.Grown(Overhang).Transformed(node.ToCanvas)).IsEmpty;
        if (node.IsAside) { node.Remember(Overhang); return; }
        // Gather passes over the children of a row set aside unless it has a UiFit, so they may be
        // out of date when it comes back into sight.
        if (wasAside) node.GatherChildren();
        ArrangeChildren(node);
    }

    private static void FitToContent(UiNode node, Vector2 anchored, UiNode parent)
    {
        if (node.Fit is not { } fit) return;
        var r = node.Rect;
        // SizeDelta is what the anchors do not already give: 160 preferred over an anchored 100
        // leaves 60. A shrinking element in a horizontal list keeps the width it has. Width goes
        // first because the height below is measured at it.
        if (fit.Width == FitKind.Preferred && !(fit.Shrinks && parent.List is { Down: false })) r.SizeDelta.X = UiMeasure.Width(node) - anchored.X;
        if (fit.Height == FitKind.Preferred) r.SizeDelta.Y = MathF.Max(fit.LeastHeight, UiMeasure.Height(node, anchored.X + r.SizeDelta.X)) - anchored.Y;
    }

    private static void KeepAspect(UiNode node, Box2 parent, ref Vector2 anchored, ref Vector2 anchorPoint)
    {
        var (r, ratio) = (node.Rect, MathF.Max(1e-4f, node.Aspect!.Ratio));
        if (!node.Aspect.FillsParent) { r.SizeDelta.Y = (anchored.X + r.SizeDelta.X) / ratio - anchored.Y; return; }
        r.AnchorMin = r.AnchorMax = r.Pivot = new Vector2(0.5f);
        r.Anchored = anchored = Vector2.Zero;
        anchorPoint = parent.Center;
        // Takes the larger of the two sizes so that the parent is covered: in 200 x 100, ratio 1
        // gives 200 x 200 and ratio 3 gives 300 x 100.
        r.SizeDelta = parent.Width > parent.Height * ratio ? new Vector2(parent.Width, parent.Width / ratio) : new Vector2(parent.Height * ratio, parent.Height);
    }

    private static void Inherit(UiNode node, UiNode parent)
    {
        var own = node.Rect.Transform;
        var (place, scale) = (own.LocalPosition, own.LocalScale);
        var m = new Matrix3x2(scale.X, 0, 0, scale.Y, place.X, place.Y);
        if (own.LocalRotation != Quaternion.Identity)
        {
            var turned = Matrix4x4.CreateFromQuaternion(own.LocalRotation);
            // Scale first, then rotation, then place. Only the x and y parts of the rotation
            // count, so a tilt out of the plane is flattened.
            m = new Matrix3x2(turned.M11 * scale.X, turned.M12 * scale.X, turned.M21 * scale.Y, turned.M22 * scale.Y, place.X, place.Y);
        }
        var (before, seen) = (node.ToCanvas, node.Visible);
        node.ToCanvas = m * parent.ToCanvas;
        // What draws in an order of its own lies over the clip too.
        node.Visible = node.Canvas is { SortingOrder: not 0 } ? everything : parent.Clip == null ? parent.Visible : parent.Visible.Cut(parent.Rect.Rect.Transformed(parent.ToCanvas));
        node.HasMoved = node.ToCanvas != before || node.Visible != seen;
        node.HasResized = node.Rect.Rect != node.RectThen;
        node.RectThen = node.Rect.Rect;
        node.IsInClip = parent.Clip != null;
        // Both flags are joined by "and" on the way down: a group can forbid what lies below it,
        // but cannot allow again what one above forbade.
        node.TakesHits = parent.TakesHits && (node.Group?.TakesHits ?? true);
        node.IsInteractive = parent.IsInteractive && (node.Group?.Interactive ?? true);
    }
}
