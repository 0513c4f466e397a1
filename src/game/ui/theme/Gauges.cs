using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>How much of something is left. Amber, and red from the low level on.</summary>
public sealed class Gauge : Component
{
    public UiRect? Fill;
    public UiImage? Bar;
    public float LowLevel = 0.25f;
    [Scene] private float share = 1;

    /// <summary>0..1.</summary>
    public float Share { get => share; set { share = Math.Clamp(value, 0, 1); Show(); } }

    protected override void OnEnable() => Show();

    private void Show()
    {
        if (Fill != null) Fill.AnchorMax.X = share;
        if (Bar == null) return;
        (Bar.Color, Bar.LowerColor) = share <= LowLevel ? (Rgba.Hex("#FF7A7A"), Palette.Alarm) : (Rgba.Hex("#FFCE66"), Palette.Amber);
        Bar.Object.SetActive(share > 0);
    }
}

public class GaugeBar(float share) : Piece
{
    protected override void Make(SceneObject o)
    {
        o.Add(new UiImage { Sprite = Skin.Plate("well-5"), TakesHits = false });
        var bar = new UiImage { Sprite = Skin.Shape("fill-5"), Kind = ImageKind.Sliced, TakesHits = false };
        var fill = new Piece { Name = "Fill", Parts = [bar] };
        fill.Build(o.Transform);
        o.Add(new Gauge { Fill = fill.Object.Get<UiRect>(), Bar = bar, Share = share });
    }
}

/// <summary>Ten cells: light, red when low, blinking when critical; at zero the outlines blink too.</summary>
public sealed class CellGauge : Component
{
    private const float Blink = 0.4f;
    public UiImage[] Wells = [], Fills = [];
    public float LowLevel = 0.3f, CriticalLevel = 0.1f;
    [Scene] private float share = 1;

    public float Share { get => share; set { share = Math.Clamp(value, 0, 1); Show(); } }

    protected override void OnEnable() => Show();

    protected override void OnFrame()
    {
        if (share <= CriticalLevel) Show();
    }

    private void Show()
    {
        var lit = (int)MathF.Ceiling(share * Fills.Length - 0.001f);
        var phase = (float)(Time.UnscaledNow % (Blink * 2)) / Blink;
        var blink = share > CriticalLevel ? 1 : 0.35f + 0.65f * MathF.Abs(1 - phase);
        var color = (share <= LowLevel ? Palette.Alarm : Palette.Chalk).Fade(blink);
        for (var i = 0; i < Fills.Length; i++) Fills[i].Color = i < lit ? color : Rgba.Clear;
        // The edge of a well is all that a light tint can redden.
        foreach (var well in Wells) well.Color = share > LowLevel ? Rgba.White : new Rgba(1.2f, 0.9f, 0.9f, lit == 0 ? blink : 1);
    }
}

public class GaugeCells(float share) : Piece
{
    public float CellWidth { get; init; } = 14;
    public float CellHeight { get; init; } = 28;
    public float Spacing { get; init; } = 3;

    protected override void Make(SceneObject o)
    {
        var isLarge = CellHeight >= 40;
        o.Add(new UiList { Down = false, Spacing = Spacing });
        var wells = new UiImage[10];
        var fills = new UiImage[10];
        for (var i = 0; i < wells.Length; i++)
        {
            wells[i] = new UiImage { Sprite = Skin.Plate(isLarge ? "cell-large" : "cell"), TakesHits = false };
            fills[i] = new UiImage { Sprite = Skin.Shape("fill-4"), Kind = ImageKind.Sliced, TakesHits = false };
            new Piece
            {
                Name = "Cell " + (i + 1), Place = Place.Sized(CellWidth, CellHeight), Parts = [wells[i]],
                Children = [new Piece { Name = "Fill", Place = Place.Inset(isLarge ? 4 : 0), Parts = [fills[i]] }],
            }.Build(o.Transform);
        }
        o.Add(new CellGauge { Wells = wells, Fills = fills, Share = share });
    }
}

/// <summary>A value with what it would become: light up to the lower one, green or red up to the higher.</summary>
public sealed class StatBar : Component
{
    public UiLabel? Value;
    public UiRect? Light, Change;
    public UiImage? ChangeBar;

    /// <summary>Shares of the greatest value, and the text beside the name.</summary>
    public void Set(float now, float then, string text)
    {
        if (Value != null) Value.Text = text;
        if (Light != null) Light.AnchorMax.X = Math.Clamp(MathF.Min(now, then), 0, 1);
        if (Change == null || ChangeBar == null) return;
        (Change.AnchorMin.X, Change.AnchorMax.X) = (Math.Clamp(MathF.Min(now, then), 0, 1), Math.Clamp(MathF.Max(now, then), 0, 1));
        ChangeBar.Color = then > now ? Palette.Money : Palette.Alarm;
        ChangeBar.Object.SetActive(now != then);
    }
}

public class StatRow(string name, string value, float now, float then) : Piece
{
    protected override void Make(SceneObject o)
    {
        var text = new Text(value) { Name = "Value", Place = Place.Across(0, 24), Style = TypeStyle.Button, Align = TextAlign.Right };
        var light = Bar("Light", Palette.Chalk);
        var change = Bar("Change", Palette.Money);
        new Text(name) { Name = "Name", Place = Place.Across(0, 24), Color = Palette.Sand }.Build(o.Transform);
        text.Build(o.Transform);
        new Piece { Name = "Well", Place = Place.Across(28, 8), Children = [light, change], Parts = [new UiImage { Sprite = Skin.Shape("fill-4"), Kind = ImageKind.Sliced, Color = Palette.Well, TakesHits = false }] }.Build(o.Transform);
        var bar = new StatBar { Value = text.Object.Get<UiLabel>(), Light = light.Object.Get<UiRect>(), Change = change.Object.Get<UiRect>(), ChangeBar = change.Object.Get<UiImage>() };
        bar.Set(now, then, value);
        o.Add(bar);
    }

    private static Piece Bar(string name, Rgba color) => new() { Name = name, Parts = [new UiImage { Sprite = Skin.Shape("fill-4"), Kind = ImageKind.Sliced, Color = color, TakesHits = false }] };
}

/// <summary>Levels and steps as a row of marker lamps; one that is being installed is half lit.</summary>
public sealed class LampRow : Component
{
    public UiImage[] Lamps = [];
    public Sprite? Lit, Dark;
    [Scene] private int count, coming = -1;

    /// <param name="coming">The lamp that is half lit; -1: none.</param>
    public void Set(int count, int coming = -1)
    {
        (this.count, this.coming) = (count, coming);
        Show();
    }

    protected override void OnEnable() => Show();

    private void Show()
    {
        for (var i = 0; i < Lamps.Length; i++)
            (Lamps[i].Sprite, Lamps[i].Color) = (i < count || i == coming ? Lit : Dark, Rgba.White.Fade(i == coming ? 0.5f : 1));
    }
}

public class Lamps(int lit, int all) : Piece
{
    public float LampWidth { get; init; } = 62;

    protected override void Make(SceneObject o)
    {
        o.Add(new UiList { Down = false, Spacing = 9, AlignV = TextAlignV.Middle });
        var lamps = new UiImage[all];
        for (var i = 0; i < all; i++)
        {
            lamps[i] = new UiImage { TakesHits = false };
            new Piece { Name = "Lamp " + (i + 1), Place = Place.Sized(LampWidth, 14), Parts = [lamps[i]] }.Build(o.Transform);
        }
        var row = new LampRow { Lamps = lamps, Lit = Skin.Plate("lamp"), Dark = Skin.Plate("lamp-off") };
        row.Set(lit);
        o.Add(row);
    }
}
