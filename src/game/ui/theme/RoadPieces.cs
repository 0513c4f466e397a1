using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>A glass key over the road with one icon; lit while it is held.</summary>
public class GlassKey : Button
{
    public GlassKey(string icon, float iconSize = 36) { Icon = icon; IconSize = iconSize; }

    protected override float Lip => 0;
    protected override string PlateName => "glass";
    protected override string PressedName => "glass-pressed";
    protected override string BlockedName => "glass";
}

/// <summary>A pedal with ridges; lit while it is pressed.</summary>
public class Pedal(int ridges) : Button
{
    protected override float Lip => 0;
    protected override string PlateName => "pedal";
    protected override string PressedName => "pedal-pressed";
    protected override string BlockedName => "pedal";

    protected override IEnumerable<Piece> Legends()
    {
        yield return new Column
        {
            Name = "Ridges", Place = Place.Sized(56, ridges * 14 - 8), Spacing = 8,
            Children = [.. Enumerable.Range(1, ridges).Select(i => new Piece { Name = "Ridge " + i, Place = Place.Sized(56, 6), Parts = [new UiImage { Sprite = Skin.Shape("fill-4"), Kind = ImageKind.Sliced, TakesHits = false }] })],
        };
    }

    protected override Rgba Legend => Palette.Chalk.Fade(0.22f);
    protected override Rgba PressedLegend => Palette.Ink.Fade(0.3f);
}

/// <summary>Icons side by side on one glass plate, parted by thin lines. Each is a button named after its icon.</summary>
public class KeyBar(params string[] icons) : Piece
{
    public float KeyWidth { get; init; } = 56;

    /// <summary>For good: the first key goes with the line behind it, and the plate becomes narrower.</summary>
    public static void TakeOut(SceneObject first)
    {
        var keys = first.Transform.Parent!;
        first.SetActive(false);
        keys.Children[1].Object.SetActive(false);
        keys.Parent!.Object.Get<UiRect>()!.SizeDelta -= new Vector2(first.Get<UiRect>()!.SizeDelta.X + 1, 0);
    }

    protected override void Make(SceneObject o)
    {
        o.Add(new UiImage { Sprite = Skin.Plate("glass") });
        var row = new Row { Name = "Keys", Place = Place.Inset(4, 0, 4, 0), Spacing = 0, Align = TextAlign.Center, Stretches = true, Children = [.. icons.SelectMany(Key)] };
        row.Build(o.Transform);
    }

    private IEnumerable<Piece> Key(string icon, int index)
    {
        if (index > 0) yield return new Piece { Name = "Line", Place = Place.Sized(1, 0), Plate = "key-line" };
        yield return new IconKey(icon) { Name = icon, Place = Place.Sized(KeyWidth - 1, 0) };
    }
}

/// <summary>An icon to press on a plate that it shares with others. The button tints the icon: half opacity means off.</summary>
public class IconKey(string icon) : Piece
{
    public float IconSize { get; init; } = 28;

    protected override void Make(SceneObject o)
    {
        if (Plate == null) o.Add(new UiImage { Color = Rgba.Clear });
        var light = new UiImage { Sprite = Skin.Shape("fill-10"), Kind = ImageKind.Sliced, Color = Rgba.Clear, TakesHits = false };
        new Piece { Name = "Light", Place = Place.Inset(2, 6, 2, 6), Parts = [light] }.Build(o.Transform);
        var picture = new Icon(icon) { Name = "Icon", Place = Place.Hung(Edge.Center, 0, 0, IconSize, IconSize) };
        picture.Build(o.Transform);
        var button = new UiButton { Target = picture.Get<UiImage>(), PressedColor = Palette.Ink, FadeSeconds = 0 };
        o.Add(button);
        o.Add(new KeyLight { Button = button, Light = light });
    }
}

/// <summary>The plate behind an icon: faint when pointed at, lit when pressed.</summary>
public sealed class KeyLight : Component
{
    private const float Pointed = 0.1f;

    public UiButton? Button;
    public UiImage? Light;

    /// <summary>How bright it is when pressed; full light asks for dark legends.</summary>
    public float Pressed = 1;

    protected override void OnDisable() => Show(0);

    protected override void OnFrame() => Show(Button?.State switch { ButtonState.Pressed => Pressed, ButtonState.Highlighted => Pointed, _ => 0 });

    private void Show(float opacity) { if (Light != null) Light.Color = Palette.Chalk.Fade(opacity); }
}

/// <summary>The small map in its frame; the delivery's status hangs below it, as high as its text.</summary>
public class MinimapFrame : Piece
{
    /// <summary>What shows the map; fills the frame.</summary>
    public Component[] Map { get; init; } = [];
    public string Status { get; init; } = "";

    protected override void Make(SceneObject o)
    {
        o.Add(new UiImage { Sprite = Skin.Plate("map-frame") });
        new Piece { Name = "Map", Place = Place.Inset(5, 5, 5, 0), Parts = Map }.Build(o.Transform);
        new Piece
        {
            Name = "Status", Place = new(new(0, 0), new(1, 0), new(0.5f, 1), new(0, -80), default), Plate = "status",
            Parts = [new UiList { StretchesWidth = true, Margins = new(14, 9, 10, 9) }, new UiFit { Height = FitKind.Preferred }],
            Children = [new Text(Status) { Name = "Text", Place = Place.Sized(0, 0), Style = TypeStyle.Body with { LineHeight = 25 / 18f }, Wraps = true, Fits = true }],
        }.Build(o.Transform);
    }
}
