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

    /// <summary>Stands directly in something that clips.</summary>
    public bool IsInClip;

    /// <summary>A row that is scrolled out of sight: it has its place, and nothing below it is looked at.</summary>
    public bool IsAside;

    /// <summary>In this layout its place on the canvas or what is seen of it became another; its size did.</summary>
    public bool HasMoved = true, HasResized = true;
    public Box2 RectThen;

    /// <summary>What its list asks for it.</summary>
    public Vector2 ListSize;

    private Vector2 placedAt, placedAnchored;
    private bool isPlaced;
    private int gathered = -1;
    private (Vector2 Anchored, Vector2 Size) remembered;

    public bool IsWhereItWas => Rect.Anchored == remembered.Anchored && Rect.SizeDelta == remembered.Size;

    /// <summary>All that may be seen of it, in the space of its parent.</summary>
    public Box2 Reach { get; private set; }

    public void Remember(float overhang)
    {
        remembered = (Rect.Anchored, Rect.SizeDelta);
        var (place, scale) = (Rect.Transform.LocalPosition, Rect.Transform.LocalScale);
        Reach = Rect.Rect.Grown(overhang).Transformed(new Matrix3x2(scale.X, 0, 0, scale.Y, place.X, place.Y));
    }

    /// <summary>Whether it lies in a row that is scrolled out of sight.</summary>
    public static bool IsScrolledAway(Component part)
    {
        for (var t = part.Transform; t != null; t = t.Parent)
            if (t.Object.Node is { IsAside: true }) return true;
        return false;
    }

    /// <summary>Finds the parts and children anew; makes no garbage when nothing changed.</summary>
    public void Gather()
    {
        GatherParts();
        // A row as long as its content needs it all to be measured.
        if (!IsAside || Fit != null) GatherChildren();
    }

    public void GatherChildren()
    {
        var children = Rect.Transform.ChildList;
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

    private void GatherParts()
    {
        if (gathered == Rect.Object.PartsVersion) return;
        gathered = Rect.Object.PartsVersion;
        (Graphic, Group, Clip, List, Grid, Fit, Element, Aspect, Canvas) = (null, null, null, null, null, null, null, null, null);
        IsHidden = false;
        var components = Rect.Object.ComponentList;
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
    public static bool IsUsable(Component widget) => widget.Object.Node?.IsInteractive ?? true;

    public static UiNode? Of(SceneObject o)
    {
        if (o.Node is { Rect.Doomed: false } known) return known;
        var rect = o.Get<UiRect>();
        if (rect == null)
        {
            // An object between two rectangles counts as one that fills its parent.
            if (o.Transform.Children.Count == 0 && o.Get<UiGraphic>() == null) return null;
            rect = ((UiRect)o.Add(new UiRect())).Stretch();
        }
        return o.Node = rect.Node ??= new UiNode(rect);
    }
}
