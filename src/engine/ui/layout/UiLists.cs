using System.Numerics;

namespace Haulvane.Engine;

public enum FitKind { None, Preferred }

/// <summary>Lays its active children out one after the other.</summary>
public sealed class UiList : Component
{
    public bool Down = true;
    public float Spacing;

    /// <summary>Left, bottom, right, top.</summary>
    public Vector4 Margins;
    public TextAlign Align;
    public TextAlignV AlignV;

    /// <summary>Children are made as wide or high as the list.</summary>
    public bool StretchesWidth, StretchesHeight;
}

/// <summary>Rows and columns of equal cells.</summary>
public sealed class UiGrid : Component
{
    public Vector2 Cell = new(100);
    public Vector2 Spacing;

    /// <summary>Left, bottom, right, top.</summary>
    public Vector4 Margins;

    /// <summary>0: as many as fit.</summary>
    public int Columns;
}

/// <summary>Takes the size that its content prefers.</summary>
public sealed class UiFit : Component
{
    public FitKind Width, Height;

    /// <summary>In a row that is too short it gives up width, so that its neighbours keep their place.</summary>
    public bool Shrinks;
    public float LeastHeight;
}

/// <summary>What a list may know of an element besides its rectangle; -1: not said. Flexible ones share what is left over.</summary>
public sealed class UiElement : Component
{
    public float PreferredWidth = -1, PreferredHeight = -1, FlexibleWidth = -1, FlexibleHeight = -1, LeastWidth = -1, LeastHeight = -1;
    public bool Ignored;
}

/// <summary>Keeps an aspect, its height following its width, or fills the parent at it and lets the rest stick out.</summary>
public sealed class UiAspect : Component
{
    public float Ratio = 1;
    public bool FillsParent;
}
