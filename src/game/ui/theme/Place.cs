using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>The nearest edge or corner, on which an element hangs when the canvas grows.</summary>
public enum Edge { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }

/// <summary>Where an element lies on its parent. Lengths count from the upper left corner, downwards, in units of the 1280 x 720 reference.</summary>
public readonly record struct Place(Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Pivot, Vector2 OffsetMin, Vector2 OffsetMax)
{
    private static readonly Vector2 reference = new(1280, 720);

    /// <summary>As large as the parent.</summary>
    public static readonly Place Fill = Inset(0, 0, 0, 0);

    /// <summary>As large as the parent, less margins.</summary>
    public static Place Inset(float left, float top, float right, float bottom) =>
        new(Vector2.Zero, Vector2.One, new(0.5f), new(left, bottom), new(-right, -top));

    public static Place Inset(float margin) => Inset(margin, margin, margin, margin);

    /// <summary>From the parent's upper left corner.</summary>
    public static Place At(float x, float y, float width, float height) => Hung(Edge.TopLeft, x, y, width, height);

    /// <summary>Inwards from an edge or corner; from the middle to the right and downwards.</summary>
    public static Place Hung(Edge edge, float x, float y, float width, float height)
    {
        var share = ShareOf(edge);
        var at = new Vector2(share.X == 1 ? -x : x, share.Y == 0 ? y : -y);
        var size = new Vector2(width, height);
        return new(share, share, share, at - size * share, at + size * (Vector2.One - share));
    }

    /// <summary>Where it lies on a screen of the reference size, and the edge that it keeps to on larger ones.</summary>
    public static Place OnScreen(float x, float y, float width, float height, Edge edge = Edge.TopLeft)
    {
        var share = ShareOf(edge);
        var anchor = reference * share;
        var min = new Vector2(x, reference.Y - y - height);
        return new(share, share, share, min - anchor, min + new Vector2(width, height) - anchor);
    }

    /// <summary>Across the parent, so far below its upper edge.</summary>
    public static Place Across(float y, float height, float left = 0, float right = 0) =>
        new(new(0, 1), new(1, 1), new(0.5f, 1), new(left, -y - height), new(-right, -y));

    /// <summary>Across the parent, so far above its lower edge.</summary>
    public static Place AcrossBottom(float y, float height, float left = 0, float right = 0) =>
        new(new(0, 0), new(1, 0), new(0.5f, 0), new(left, y), new(-right, y + height));

    /// <summary>For the child of a list, which places it.</summary>
    public static Place Sized(float width, float height) => At(0, 0, width, height);

    internal float Width => AnchorMin.X == AnchorMax.X ? OffsetMax.X - OffsetMin.X : 0;
    internal float Height => AnchorMin.Y == AnchorMax.Y ? OffsetMax.Y - OffsetMin.Y : 0;

    internal UiRect Make()
    {
        var size = OffsetMax - OffsetMin;
        return new UiRect { AnchorMin = AnchorMin, AnchorMax = AnchorMax, Pivot = Pivot, SizeDelta = size, Anchored = OffsetMin + size * Pivot };
    }

    private static Vector2 ShareOf(Edge edge) => new((int)edge % 3 / 2f, 1 - (int)edge / 3 / 2f);
}
