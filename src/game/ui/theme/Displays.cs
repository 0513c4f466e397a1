/*
 * Draws three small readouts: a level with its progress bar, a currency balance with a key beside
 * it, and a badge. Piece.Build calls each Make once the object and its rect exist, so the plate
 * image goes on that object and the rest is built beneath it. Values are read once while building,
 * so a later change has to go to the built labels and images.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;

namespace Haulvane.Game.UI;

/// <summary>The player's level on a lit plate, with the way to the next one below.</summary>
public class LevelPlate(int level, float progress) : Piece
{
    protected override void Make(SceneObject o)
    {
        o.Add(new UiImage { Sprite = Skin.Plate("level") });
        new Text(level.ToString(System.Globalization.CultureInfo.InvariantCulture))
        {
            Name = "Level", Place = Place.Inset(6, 2, 6, 18), Style = TypeStyle.Title.Sized(28), Color = Palette.Ink, Align = TextAlign.Center,
        }.Build(o.Transform);
        var fill = new UiImage { Sprite = Skin.Shape("fill-4"), Kind = ImageKind.Filled, Fill = progress, Color = Rgba.Hex("#A9470B"), TakesHits = false };
        new Piece
        {
            // The strip runs from 9 to 16 units above the lower edge, just under the number, whose
            // margin ends at 18. The track is a part of this piece and the bar a child that fills
            // it, so the track shows wherever the bar is not filled.
            Name = "Progress", Place = Place.AcrossBottom(9, 7, 9, 9),
            Parts = [new UiImage { Sprite = Skin.Shape("fill-4"), Kind = ImageKind.Sliced, Color = Palette.Ink.Fade(0.28f), TakesHits = false }],
            Children = [new Piece { Name = "Fill", Parts = [fill] }],
        }.Build(o.Transform);
    }
}

/// <summary>A balance with the key that leads to the bank.</summary>
public class BalancePlate(CurrencyType kind, string amount) : Piece
{
    public Action? Clicked { get; init; }

    protected override void Make(SceneObject o)
    {
        // Any kind other than Hard gets the soft currency's look.
        var (icon, color) = kind == CurrencyType.Hard ? ("currency-hard", Palette.Gold) : ("currency-soft", Palette.Money);
        o.Add(new UiImage { Sprite = Skin.Plate("inset") });
        new Icon(icon) { Name = "Currency", Place = Place.Hung(Edge.Left, 9, 0, 30, 30), Color = color }.Build(o.Transform);
        // The margins clear both neighbours: the icon ends at 9 + 30 = 39 from the left, the key
        // at 4 + 40 = 44 from the right.
        new Text(amount) { Name = "Amount", Place = Place.Inset(44, 0, 52, 0), Style = TypeStyle.Heading, Color = color }.Build(o.Transform);
        new Button { Name = "Add", Place = Place.Hung(Edge.Right, 4, 0, 40, 40), Icon = "plus", IconSize = 20, Clicked = Clicked }.Build(o.Transform);
    }
}

/// <summary>A red dot with a ring: something new.</summary>
public class Badge : Piece
{
    protected override void Make(SceneObject o) => o.Add(new UiImage { Sprite = Skin.Plate("badge"), TakesHits = false });
}
