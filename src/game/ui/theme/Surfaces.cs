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

/// <summary>A short message that a tap folds away.</summary>
public class Popup(Words title, Words text) : Piece
{
    protected override void Make(SceneObject o)
    {
        o.Add(new UiImage { Sprite = Skin.Plate("popup") });
        new Column
        {
            Name = "Content", Place = Place.Inset(82, 0, 16, 0), AlignV = TextAlignV.Middle, Spacing = 10, Stretches = true,
            Children =
            [
                new Text(title) { Name = "Title", Place = Place.Sized(0, 29), Style = TypeStyle.Name },
                new Text(text) { Name = "Text", Place = Place.Sized(0, 22), Color = Palette.Sand, Wraps = true, Fits = true },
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

/// <summary>An entry of a list along the edge. Its chosen look is another plate; the colours of its text stay.</summary>
public class ListSlot : Piece
{
    public bool IsChosen { get; init; }

    protected override void Make(SceneObject o)
    {
        o.Add(new UiImage { Sprite = Skin.Plate(IsChosen ? "slot-chosen" : "slot") });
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

/// <summary>A place on a map, 44 wide: the tip of its tail points at it.</summary>
public class MapSign(string icon) : Piece
{
    /// <summary>"sign" for services, "sign-own" for what belongs to the player, "sign-locked" for what is not open yet.</summary>
    public string Look { get; init; } = "sign";

    protected override void Make(SceneObject o)
    {
        var rect = o.Get<UiRect>()!;
        (rect.SizeDelta, rect.Pivot) = (new(44, 52), new(0.5f, 0));
        o.Add(new UiImage { Sprite = Skin.Plate(Look) });
        new Icon(icon) { Place = Place.Hung(Edge.Top, 0, 8, 28, 28), Color = Palette.Ink }.Build(o.Transform);
    }
}
