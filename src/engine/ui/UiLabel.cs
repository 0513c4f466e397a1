using System.Numerics;

namespace Haulvane.Engine;

public enum TextAlign { Left, Center, Right }

public enum TextAlignV { Top, Middle, Bottom }

/// <summary>A text in one style; <see cref="Rich"/> reads tags, plain shows them.</summary>
/// <remarks>Tags: b, i, size=, link=, color=#RRGGBB or #RRGGBBAA, the short #RRGGBBAA (ended by /color), alpha=#AA, sprite name="".</remarks>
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
    public float FittedSize => BestFitMin > 0 ? Lines.Fitted(this, Rect.Size).Frame.Size : FontSize;

    /// <summary>Around the text as it is shown, in its own space. It may reach past the rectangle.</summary>
    public Box2 TextBox => UiText.BoxOf(this);

    /// <summary>A word is longer than a line.</summary>
    public bool IsTorn => Lines.Fitted(this, Rect.Size).IsTorn;

    /// <summary>Text lies in display order already: wrapped lines are filled from its end. Arabic always is.</summary>
    public bool RightToLeft;

    /// <summary>UTF-16 units without tags; more than there are shows all; -1: all.</summary>
    public int VisibleCharacters = -1;

    /// <summary>Changes the colour of each corner of each letter, by its place in the rectangle.</summary>
    [NotScene] public Func<Vector2, Rgba, Rgba>? Recolor;

    /// <summary>In one line, or in as many as the rectangle's width asks for.</summary>
    public Vector2 PreferredSize => UiText.Measure(this, Get<UiRect>()?.Size.X ?? 0);

    [NotScene] internal readonly LabelLines Lines = new();
    private State drawn;

    /// <summary>The link under a point of the screen, or null.</summary>
    public string? LinkAt(Vector2 pixel) => UiText.LinkAt(this, pixel);

    /// <summary>Puts a player's text in without markup.</summary>
    public static string Escape(string text) => text.Replace("<", "<\u200b");

    /// <summary>Length of the text without tags.</summary>
    public int CharacterCount => Lines.Shaped(this).Plain.Length;

    internal override float PreferredWidth => Lines.Block(this, float.PositiveInfinity, FontSize).Width;
    internal override float PreferredHeight(float width) => Lines.Block(this, Wraps ? width : float.PositiveInfinity, FontSize).Height;

    internal override bool TakeChange()
    {
        var now = new State(Text, Font, FontSize, LineHeight, Rich, Wraps, Align, AlignV, OutlineColor, OutlineWidth, BestFitMin, RightToLeft, VisibleCharacters, Color, Recolor);
        if (now == drawn) return false;
        drawn = now;
        return true;
    }

    internal override void Paint(UiPen pen) => LabelPainter.Paint(this, pen);

    private readonly record struct State(string Text, string Font, float Size, float LineHeight, bool Rich, bool Wraps, TextAlign Align, TextAlignV AlignV,
        Rgba? Outline, float OutlineWidth, float BestFit, bool RightToLeft, int Visible, Rgba Color, Func<Vector2, Rgba, Rgba>? Recolor);
}
