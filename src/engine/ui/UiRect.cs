using System.Numerics;

namespace Haulvane.Engine;

/// <summary>
/// A rectangle that hangs on its parent's. Anchors are shares of the parent, y up; with equal anchors <see cref="SizeDelta"/> is the size,
/// else what is added to the stretched one. The pivot is the point that <see cref="Anchored"/> places, turns and scales about.
/// </summary>
public class UiRect : Component
{
    public Vector2 AnchorMin = new(0.5f), AnchorMax = new(0.5f);
    public Vector2 Pivot = new(0.5f);
    public Vector2 Anchored;
    public Vector2 SizeDelta = new(100);

    /// <summary>What stands on the same object and below, as the last layout found it.</summary>
    [NotScene] internal UiNode? Node;

    /// <summary>From the lower left and upper right anchor to the rectangle's corners.</summary>
    public Vector2 OffsetMin { get => Anchored - SizeDelta * Pivot; set { var max = OffsetMax; SizeDelta = max - value; Anchored = value + SizeDelta * Pivot; } }
    public Vector2 OffsetMax { get => Anchored + SizeDelta * (Vector2.One - Pivot); set { var min = OffsetMin; SizeDelta = value - min; Anchored = min + SizeDelta * Pivot; } }

    /// <summary>Its own rectangle in its own space, the pivot at 0, 0. Right after <see cref="UiLayout.Now"/> or one frame after a change.</summary>
    public Box2 Rect { get; internal set; }

    public Vector2 Size => new(Rect.Width, Rect.Height);

    /// <summary>What its content asks for: texts, lists and pictures; its own size when it has none.</summary>
    public Vector2 PreferredSize => UiLayout.PreferredSize(this);

    /// <summary>Lower left, upper left, upper right, lower right. On a canvas over the screen these are pixels from the bottom left.</summary>
    public Vector3[] WorldCorners() =>
    [
        Transform.ToWorldPoint(new(Rect.X, Rect.Y, 0)), Transform.ToWorldPoint(new(Rect.X, Rect.Top, 0)),
        Transform.ToWorldPoint(new(Rect.Right, Rect.Top, 0)), Transform.ToWorldPoint(new(Rect.Right, Rect.Y, 0)),
    ];

    /// <summary>From pixels of the screen to its own space.</summary>
    public Vector2 FromScreen(Vector2 pixel, Camera? camera = null) => UiLayout.FromScreen(this, pixel, camera);

    /// <summary>From its own space to pixels of the screen.</summary>
    public Vector2 ToScreen(Vector2 local, Camera? camera = null) => UiLayout.ToScreen(this, local, camera);

    /// <summary>Fills its parent, less the margins.</summary>
    public UiRect Stretch(float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        (AnchorMin, AnchorMax) = (Vector2.Zero, Vector2.One);
        (OffsetMin, OffsetMax) = (new(left, bottom), new(-right, -top));
        return this;
    }

    /// <summary>Hangs on an edge or corner of its parent (shares 0..1) with the same pivot.</summary>
    public UiRect Hang(float shareX, float shareY, float x, float y, float width, float height)
    {
        AnchorMin = AnchorMax = Pivot = new(shareX, shareY);
        (Anchored, SizeDelta) = (new(x, y), new(width, height));
        return this;
    }
}

/// <summary>Counts for everything below it.</summary>
public sealed class UiGroup : Component
{
    public float Opacity = 1;
    public bool Interactive = true;
    public bool TakesHits = true;
}

/// <summary>Cuts off what reaches past its rectangle.</summary>
public sealed class UiClip : Component;
