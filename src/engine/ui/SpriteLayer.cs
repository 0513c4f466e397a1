using System.Numerics;

namespace Haulvane.Engine;

/// <summary>One picture of a composed sprite. Lengths are units of the canvas.</summary>
public sealed class SpriteLayer
{
    /// <summary>Stretched by its insets when it has some; null: a plain rectangle.</summary>
    public Sprite? Picture;
    public Rgba Upper = Rgba.White;

    /// <summary>Colour at the lower edge; null: the same.</summary>
    public Rgba? Lower;

    /// <summary>Distance from the edges: left, top, right, bottom; below 0 it reaches out.</summary>
    public Vector4 Margins;

    /// <summary>Fixed instead of stretched, where not 0.</summary>
    public Vector2 Size;

    /// <summary>Where a fixed size hangs: 0 left or top, 1 right or bottom.</summary>
    public Vector2 Hang = new(0.5f);

    /// <summary>Its middle is hidden by the layers above, so it is left out: a shadow below a window.</summary>
    public bool IsHollow;

    /// <summary>Nothing is drawn farther than this from the left edge; 0: all.</summary>
    public float Until;

    /// <summary>Draws these bars in the form of the picture, in place of one colour.</summary>
    public Stripes? Stripes;
}

/// <summary>Slanted bars side by side.</summary>
public sealed class Stripes
{
    public float[] Widths = [];
    public Rgba[] Colors = [];
    public float Gap;

    /// <summary>How far the upper end leans to the right, for each unit of height.</summary>
    public float Slant = 0.414f;

    /// <summary>Where the lower end of the first one begins.</summary>
    public float Start;

    /// <summary>Counted from the right end, in mirrored order; they lean the same way.</summary>
    public bool FromRight;

    /// <summary>Over the whole width.</summary>
    public bool Repeats;
}
