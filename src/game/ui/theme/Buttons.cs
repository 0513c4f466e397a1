using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>Main: the one orange button of a screen. Hero: its largest form, on the road and in the garage. Go: routes and deliveries. Advert: adverts and store prices.</summary>
public enum ButtonKind { Plain, Main, Hero, Go, Advert }

/// <summary>A rocker switch with caption, icon or both.</summary>
public class Button(Words caption = default) : Piece
{
    private const float LeastHit = 56;

    public ButtonKind Kind { get; init; }
    public string? Icon { get; init; }
    public float IconSize { get; init; } = 26;
    public TypeStyle Style { get; init; } = TypeStyle.Button;

    /// <summary>For screens made in the running game; content wires its buttons by components.</summary>
    public Action? Clicked { get; init; }

    /// <summary>The content is centred on the face, above the lip.</summary>
    protected virtual float Lip => 4;
    protected virtual string PlateName => "button-" + Kind.ToString().ToLowerInvariant();
    protected virtual string PressedName => Kind is ButtonKind.Main or ButtonKind.Hero ? "button-main-pressed" : "button-pressed";
    protected virtual string BlockedName => "button-blocked";
    protected virtual Rgba Legend => Kind is ButtonKind.Main or ButtonKind.Hero ? Palette.Ink : Kind == ButtonKind.Plain ? Palette.Chalk : Rgba.White;
    protected virtual Rgba PressedLegend => Palette.Ink;

    protected override void Make(SceneObject o)
    {
        var face = new UiImage { Sprite = Skin.Plate(PlateName), HitMargin = Place.Height > 0 ? MathF.Max(0, (LeastHit - Place.Height) / 2) : 0 };
        var button = new UiButton { PressedColor = Rgba.White, Disabled = Rgba.White };
        var group = new UiGroup();
        o.Add(face);
        o.Add(group);
        o.Add(button);
        if (Clicked != null) button.OnClick(Clicked);
        var (side, legends) = (Lip > 0 ? 8 : 0, Legends().ToArray());
        var inside = Place.Inset(side, 0, side, Lip);
        // Alone, a caption has the whole key to shrink into.
        var content = legends is [Text]
            ? new Piece { Name = "Content", Place = inside, Children = [new Text(caption) { Name = "Caption", Style = Style, Color = Legend, Align = TextAlign.Center }] }
            : new Row { Name = "Content", Place = inside, Spacing = 10, Align = TextAlign.Center, Children = legends };
        content.Build(o.Transform);
        o.Add(new ButtonLook
        {
            Button = button, Face = face, Group = group, Content = content.Object.Get<UiRect>(), Legends = [.. content.Object.AllInChildren<UiGraphic>(true)],
            Plain = face.Sprite, Pressed = Skin.Plate(PressedName), Blocked = Skin.Plate(BlockedName),
            Legend = Legend, PressedLegend = PressedLegend, BlockedLegend = BlockedName == "button-blocked" ? Palette.Chalk : Legend,
        });
    }

    protected virtual IEnumerable<Piece> Legends()
    {
        if (Icon != null) yield return new Icon(Icon) { Name = "Icon", Place = Place.Sized(IconSize, IconSize), Color = Legend };
        if (!caption.IsEmpty) yield return new Text(caption) { Name = "Caption", Place = Place.Sized(0, Style.Size * Style.LineHeight), Style = Style, Color = Legend, Fits = true, Shrinks = true };
    }
}
