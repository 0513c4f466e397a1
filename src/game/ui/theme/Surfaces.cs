using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>A window in the middle of the screen: livery, title, and a key that closes it.</summary>
public class Window(Words title, float width, float height) : Piece
{
    public Action? Closed { get; init; }

    /// <summary>Below the head, inside the padding.</summary>
    public IReadOnlyList<Piece> Content { get; init; } = [];

    protected override void Make(SceneObject o)
    {
        var rect = o.Get<UiRect>()!;
        if (Place == Place.Fill) rect.Hang(0.5f, 0.5f, 0, 0, width, height);
        o.Add(new UiImage { Sprite = Skin.Plate("window") });
        new Picture(Skin.Shape("livery")) { Name = "Livery", Place = Place.At(24, 34, 43, 36) }.Build(o.Transform);
        new Text(title) { Name = "Title", Place = Place.Across(24, 56, 73, 96), Style = TypeStyle.Title }.Build(o.Transform);
        new Button { Name = "Close", Place = Place.Hung(Edge.TopRight, 24, 24, 56, 56), Icon = "close", Clicked = Closed }.Build(o.Transform);
        new Piece { Name = "Content", Place = Place.Inset(24, 96, 24, 24), Children = Content }.Build(o.Transform);
    }
}

/// <summary>A strip that says what is in the way: a title, and the words below it.</summary>
public class Popup(Words title = default, Words text = default) : Piece
{
    protected override void Make(SceneObject o)
    {
        o.Add(new UiImage { Sprite = Skin.Plate("popup"), Kind = ImageKind.Sliced });
        new Piece
        {
            Name = "Content",
            Children =
            [
                new Text(title) { Name = "Title", Place = Place.Across(18, 32, 82, 16), Style = TypeStyle.Name },
                new Text(text) { Name = "Text", Place = Place.Inset(82, 54, 16, 16), Color = Palette.Sand, Wraps = true },
            ],
        }.Build(o.Transform);
    }
}

/// <summary>A line of news over the road; hangs below the upper edge.</summary>
public class Toast(Words text = default) : Piece
{
    /// <summary>As wide as its text.</summary>
    public bool Fits { get; init; }

    protected override void Make(SceneObject o)
    {
        o.Add(new UiImage { Sprite = Skin.Plate("toast"), TakesHits = false });
        new Text(text) { Name = "Text", Place = Fits ? Place.Sized(0, 24) : Place.Inset(16, 0, 16, 0), Style = TypeStyle.Body.Sized(20), Align = TextAlign.Center, Fits = Fits }.Build(o.Transform);
        if (!Fits) return;
        o.Add(new UiList { Down = false, Margins = new(20, 0, 20, 0), AlignV = TextAlignV.Middle });
        o.Add(new UiFit { Width = FitKind.Preferred });
    }
}

/// <summary>An entry of a list, to be pressed.</summary>
public class ListSlot : Piece
{
    /// <summary>The first child of a slot: its other look, while it is the chosen one.</summary>
    public static Piece Chosen => new() { Name = "Chosen", IsHidden = true, Parts = [new UiImage { Sprite = Skin.Plate("slot-chosen"), Kind = ImageKind.Sliced, TakesHits = false }] };

    protected override void Make(SceneObject o)
    {
        o.Add(new UiImage { Sprite = Skin.Plate("slot"), Kind = ImageKind.Sliced });
        o.Add(new UiButton { Highlighted = Palette.Pointed, PressedColor = Rgba.White });
    }
}

/// <summary>A round mark with an icon: in use, locked.</summary>
public class Disc(string icon) : Piece
{
    public Rgba Color { get; init; } = Palette.Ink;
    public Rgba IconColor { get; init; } = Palette.Chalk;
    public float IconSize { get; init; } = 20;

    protected override void Make(SceneObject o)
    {
        o.Add(new UiImage { Sprite = Skin.Shape("disc"), Color = Color });
        new Icon(icon) { Place = Place.Hung(Edge.Center, 0, 0, IconSize, IconSize), Color = IconColor }.Build(o.Transform);
    }
}
