using System.Numerics;

namespace Haulvane.Engine;

/// <summary>What the interface knows of an object with a rectangle: its parts, and the rectangles below it.</summary>
internal sealed class UiNode(UiRect rect)
{
    public readonly UiRect Rect = rect;
    public readonly List<UiNode> Children = [];
    public UiGraphic? Graphic;
    public UiGroup? Group;
    public UiClip? Clip;
    public UiList? List;
    public UiGrid? Grid;
    public UiFit? Fit;
    public UiElement? Element;
    public UiAspect? Aspect;
    public UiCanvas? Canvas;

    /// <summary>From its own space to its canvas's.</summary>
    public Matrix3x2 ToCanvas = Matrix3x2.Identity;

    /// <summary>What clips above leave of the canvas, in its space.</summary>
    public Box2 Visible;
    public bool TakesHits, IsInteractive = true;

    /// <summary>Its canvas is switched off.</summary>
    public bool IsHidden;

    private Vector2 placedAt, placedAnchored;
    private bool isPlaced;

    /// <summary>Finds the parts and children anew; makes no garbage when nothing changed.</summary>
    public void Gather()
    {
        (Graphic, Group, Clip, List, Grid, Fit, Element, Aspect, Canvas) = (null, null, null, null, null, null, null, null, null);
        IsHidden = false;
        var components = Rect.Object.Components;
        for (var i = 0; i < components.Count; i++)
        {
            var c = components[i];
            if (!c.IsRunning || c.Doomed) { IsHidden |= c is UiCanvas; continue; }
            switch (c)
            {
                case UiGraphic x: Graphic ??= x; break;
                case UiGroup x: Group = x; break;
                case UiClip x: Clip = x; break;
                case UiList x: List = x; break;
                case UiGrid x: Grid = x; break;
                case UiFit x: Fit = x; break;
                case UiElement x: Element = x; break;
                case UiAspect x: Aspect = x; break;
                case UiCanvas x: Canvas = x; break;
            }
        }
        var children = Rect.Transform.Children;
        var count = 0;
        for (var i = 0; i < children.Count; i++)
        {
            var o = children[i].Object;
            if (!o.Active || o.Doomed || Of(o) is not { } node) continue;
            if (count == Children.Count) Children.Add(node); else if (Children[count] != node) Children[count] = node;
            count++;
            node.Gather();
        }
        if (count < Children.Count) Children.RemoveRange(count, Children.Count - count);
    }

    /// <summary>Whoever moved the object itself since the last layout meant its place on the parent.</summary>
    public void TakeOverMove(Vector2 anchorPoint)
    {
        if (!isPlaced || Rect.Anchored != placedAnchored) return;
        var now = Rect.Transform.LocalPosition;
        if (now.X != placedAt.X || now.Y != placedAt.Y) Rect.Anchored = new Vector2(now.X, now.Y) - anchorPoint;
    }

    public void Place(Vector2 at)
    {
        var t = Rect.Transform;
        t.LocalPosition = new Vector3(at, t.LocalPosition.Z);
        (placedAt, placedAnchored, isPlaced) = (at, Rect.Anchored, true);
    }

    /// <summary>Whether no group above forbids to use it.</summary>
    public static bool IsUsable(Component widget) => widget.Get<UiRect>()?.Node?.IsInteractive ?? true;

    public static UiNode? Of(SceneObject o)
    {
        var rect = o.Get<UiRect>();
        if (rect == null)
        {
            // An object between two rectangles counts as one that fills its parent.
            if (o.Transform.Children.Count == 0 && o.Get<UiGraphic>() == null) return null;
            rect = ((UiRect)o.Add(new UiRect())).Stretch();
        }
        return rect.Node ??= new UiNode(rect);
    }
}
