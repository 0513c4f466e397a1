using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>A font and size with its use. No text is smaller than a caption.</summary>
public readonly record struct TypeStyle(string Font, float Size, float LineHeight = 1.2f)
{
    /// <summary>Reward title, speed.</summary>
    public static readonly TypeStyle Hero = new(UiFonts.Title, 48, 1.1f);

    /// <summary>Window titles, amounts on tiles.</summary>
    public static readonly TypeStyle Title = new(UiFonts.Title, 32, 1.1f);

    /// <summary>Names of trucks and worlds.</summary>
    public static readonly TypeStyle Name = new(UiFonts.Title, 26, 1.1f);

    /// <summary>Row and tile titles, balances.</summary>
    public static readonly TypeStyle Heading = new(UiFonts.Bold, 24);

    /// <summary>Buttons and tabs.</summary>
    public static readonly TypeStyle Button = new(UiFonts.Bold, 20);

    /// <summary>Everything read in sentences.</summary>
    public static readonly TypeStyle Body = new(UiFonts.Body, 18);
    public static readonly TypeStyle Caption = new(UiFonts.Body, 16);

    public TypeStyle Sized(float size) => this with { Size = size };
}

/// <summary>Text of one style. It may shrink by 4 for longer languages, never below 16.</summary>
public class Text(Words value = default) : Piece
{
    public TypeStyle Style { get; init; } = TypeStyle.Body;
    public Rgba Color { get; init; } = Palette.Chalk;
    public TextAlign Align { get; init; }
    public TextAlignV AlignV { get; init; } = TextAlignV.Middle;
    public bool Wraps { get; init; }

    /// <summary>Only for text that has no panel below it, as names on a map.</summary>
    public Rgba? Outline { get; init; }

    /// <summary>Takes the width, or with <see cref="Wraps"/> the height, of its text.</summary>
    public bool Fits { get; init; }

    /// <summary>With <see cref="Fits"/>, in a row: takes less and writes smaller where its neighbours leave no room.</summary>
    public bool Shrinks { get; init; }

    protected override void Make(SceneObject o)
    {
        o.Add(new UiLabel
        {
            Text = value.Text ?? "", Font = Style.Font, FontSize = Style.Size, LineHeight = Style.LineHeight, Color = Color, Align = Align, AlignV = AlignV, Wraps = Wraps,
            OutlineColor = Outline, OutlineWidth = Outline == null ? 0 : MathF.Max(1, Style.Size / 12), TakesHits = false, BestFitMin = Fits && !Shrinks ? 0 : MathF.Max(16, Style.Size - 4),
        });
        if (value.IsKey) o.Add(new LocalizationStaticText { IsUpperCase = value.IsCapitals });
        if (Fits) o.Add(Wraps ? new UiFit { Height = FitKind.Preferred } : new UiFit { Width = FitKind.Preferred, Shrinks = Shrinks });
    }
}

/// <summary>A pictogram in one colour; half opacity means off.</summary>
public class Icon(string name) : Piece
{
    public Rgba Color { get; init; } = Palette.Chalk;

    protected override void Make(SceneObject o) => o.Add(new UiImage { Sprite = Skin.Icon(name), Color = Color, TakesHits = false, KeepAspect = true, NeedsSprite = true });
}

/// <summary>Any picture, as large as fits; without one nothing is seen.</summary>
public class Picture(Sprite? sprite) : Piece
{
    public Rgba Color { get; init; } = Rgba.White;

    protected override void Make(SceneObject o) => o.Add(new UiImage { Sprite = sprite, Color = Color, TakesHits = false, KeepAspect = true, NeedsSprite = true });
}
