using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Something drawn in a rectangle.</summary>
public abstract class UiGraphic : Component
{
    public Rgba Color = Rgba.White;
    public bool TakesHits = true;
    public Material? Material;
    public UiRect Rect => Get<UiRect>()!;
}

public enum ImageKind { Whole, Sliced, Filled, Tiled }

public enum FillKind { Across, Up, Round }

public sealed class UiImage : UiGraphic
{
    public Sprite? Sprite;
    public ImageKind Kind;
    public FillKind FillKind;

    /// <summary>Starts at the other end: right, top, or clockwise from below.</summary>
    public bool FillReversed;

    /// <summary>Where a round fill starts, in degrees clockwise from the top.</summary>
    public float FillStart;

    /// <summary>0..1.</summary>
    public float Fill = 1;
    public bool KeepAspect;

    /// <summary>Colour at the lower edge when graded; the own colour is at the upper one.</summary>
    public Rgba? LowerColor;

    /// <summary>Stands in for the sprite; null gives the first back.</summary>
    public Sprite? Replacement;

    internal Sprite? Shown => Replacement ?? Sprite;
}

/// <summary>Own vertices with colour, drawn anew only when marked.</summary>
public abstract class UiMeshGraphic : UiGraphic
{
    public void MarkChanged() => Stale = true;
    internal bool Stale = true;

    /// <summary>Triangles in the own space of the rectangle.</summary>
    protected internal abstract void Fill(List<UiVertex> triangles);
}

public readonly record struct UiVertex(Vector2 Position, Rgba Color, Vector2 TexCoord = default, Vector2 TexCoord2 = default);

public enum TextAlign { Left, Center, Right }

public enum TextAlignV { Top, Middle, Bottom }

/// <summary>A text in one style; <see cref="Rich"/> reads tags, plain shows them.</summary>
public sealed class UiLabel : UiGraphic
{
    public string Text { get; set; } = "";

    /// <summary>"RobotoCondensed_500Medium", "RobotoCondensed_700Bold", "Oswald_600SemiBold" ...; a list of names by comma, the first known one wins.</summary>
    public string Font = UiFonts.Body;
    public float FontSize = 18;
    public float LineHeight = 1.2f;
    public bool Rich = true;
    public bool Wraps = true;
    public TextAlign Align;
    public TextAlignV AlignV = TextAlignV.Middle;
    public Rgba? OutlineColor;
    public float OutlineWidth;

    /// <summary>Shrinks down to this size to fit; 0: never.</summary>
    public float BestFitMin;

    /// <summary>The size in use after best fit.</summary>
    public float FittedSize { get; internal set; }

    /// <summary>Text lies in display order already: wrapped lines are filled from its end.</summary>
    public bool RightToLeft;

    /// <summary>UTF-16 units without tags; more than there are shows all; -1: all.</summary>
    public int VisibleCharacters = -1;

    public Vector2 PreferredSize => UiText.Measure(this, Rect?.Size.X ?? 0);

    /// <summary>The link under a point of the screen, or null.</summary>
    public string? LinkAt(Vector2 pixel) => UiText.LinkAt(this, pixel);

    /// <summary>Puts a player's text in without markup.</summary>
    public static string Escape(string text) => text.Replace("<", "<\u200b");
}

public static class UiFonts
{
    public const string Body = "RobotoCondensed_500Medium", Bold = "RobotoCondensed_700Bold", Title = "Oswald_600SemiBold";
}

/// <summary>Shapes, measures and finds text.</summary>
internal static class UiText
{
    public static Vector2 Measure(UiLabel label, float width) => new(label.Text.Length * label.FontSize * 0.45f, label.FontSize * label.LineHeight);
    public static string? LinkAt(UiLabel label, Vector2 pixel) => null;
}
