using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>How much of something is left: an amber line in a dark well.</summary>
public class GaugeBar(float share = 1) : Piece
{
    protected override void Make(SceneObject o)
    {
        o.Add(new UiImage { Sprite = Skin.Plate("well-5"), TakesHits = false });
        var line = new UiImage { Sprite = Skin.Shape("fill-4"), Kind = ImageKind.Filled, FillKind = FillKind.Length, Fill = share, Color = Palette.Amber, TakesHits = false };
        new Piece { Name = "Line", Place = Place.Inset(1), Parts = [line] }.Build(o.Transform);
    }
}
