/*
 * Builds a slider and a scrolling list with its bar out of pieces and engine components. Each Make
 * builds its child pieces first, because UiSlider, UiScroll and UiScrollBar are given the UiRects
 * of objects that Build has made. A vertical Scroller adds a ScrollRail, which in turn adds
 * ShownWhileMoving when it is to fade. That component then works out the bar's opacity frame by
 * frame.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>A value to set: orange up to a lit knob with three grooves.</summary>
public class SliderBar : Piece
{
    public float Min { get; init; }
    public float Max { get; init; } = 1;
    public float Value { get; init; }
    public Action<float>? Changed { get; init; }

    protected override void Make(SceneObject o)
    {
        // The whole height can be pressed, not only the narrow well.
        o.Add(new UiImage { Color = Rgba.Clear });
        var well = new Piece { Name = "Well", Place = AcrossMiddle(16), Plate = "well-8" };
        var fill = new Piece { Name = "Fill", Place = AcrossMiddle(16), Parts = [new UiImage { Sprite = Skin.Shape("fill-8"), Kind = ImageKind.Sliced, Color = Rgba.Hex("#FF9A45"), LowerColor = Palette.Orange }] };
        // The knob moves within this piece, drawn in at each side by half the knob's width of 32.
        // In a bar 300 wide it runs from 16 to 284, so a knob centred on either end still lies
        // inside the bar.
        var way = new Piece { Name = "Way", Place = Place.Inset(16, 0, 16, 0) };
        foreach (var piece in new[] { well, fill, way }) piece.Build(o.Transform);
        var knob = new Piece { Name = "Knob", Place = Place.Hung(Edge.Center, 0, 0, 32, 48), Plate = "knob" };
        knob.Build(way.Object.Transform);
        var slider = new UiSlider { Min = Min, Max = Max, FillRect = fill.Object.Get<UiRect>(), Knob = knob.Object.Get<UiRect>() };
        // Set before the listener is added, so Changed isn't called for the starting value.
        slider.Value = Value;
        if (Changed != null) slider.Changed += Changed;
        o.Add(slider);
    }

    /// <summary>
    /// Full width, centred on the middle line: a height of 16 reaches from 8 below it to 8 above.
    /// </summary>
    private static Place AcrossMiddle(float height) => new(new(0, 0.5f), new(1, 0.5f), new(0.5f), new(0, -height / 2), new(0, height / 2));
}

/// <summary>A list that scrolls, with a bar that shows only while it moves.</summary>
public class Scroller : Piece
{
    public float Spacing { get; init; } = 8;
    public bool Across { get; init; }
    public IReadOnlyList<Piece> Rows { get; init; } = [];

    protected override void Make(SceneObject o)
    {
        o.Add(new UiImage { Color = Rgba.Clear });
        // Along the way it scrolls, the list takes its length from its rows through UiFit; the
        // other way it is stretched to the view.
        var list = new Piece
        {
            Name = "List", Place = Across ? new(new(0, 0), new(0, 1), new(0, 0.5f), Vector2.Zero, Vector2.Zero) : Place.Across(0, 0),
            Parts = [new UiList { Down = !Across, Spacing = Spacing, StretchesWidth = !Across, StretchesHeight = Across }, new UiFit { Width = Across ? FitKind.Preferred : FitKind.None, Height = Across ? FitKind.None : FitKind.Preferred }],
            Children = Rows,
        };
        var view = new Piece { Name = "View", Parts = [new UiClip()], Children = [list] };
        view.Build(o.Transform);
        var scroll = new UiScroll { Content = list.Object.Get<UiRect>(), View = view.Object.Get<UiRect>(), Horizontal = Across, Vertical = !Across };
        o.Add(scroll);
        // The offsets 4 and 12 from the right edge make a bar 8 wide with a gap of 4. It lies
        // outside the Scroller, covers no row and needs 12 free beside it.
        if (!Across) new ScrollRail(scroll) { Name = "Bar", Place = new(new(1, 0), Vector2.One, new(1, 0.5f), new(4, 0), new(12, 0)), FadesAway = true }.Build(o.Transform);
    }
}

/// <summary>A dark rail 8 wide with a sand-coloured handle.</summary>
public class ScrollRail(UiScroll? scroll) : Piece
{
    public bool FadesAway { get; init; }

    protected override void Make(SceneObject o)
    {
        // The margin of 8 on each side makes the narrow rail 24 wide for the pointer. The handle
        // takes no hits, so presses on it reach the rail.
        o.Add(new UiImage { Sprite = Skin.Shape("fill-4"), Kind = ImageKind.Sliced, Color = Palette.Well, HitMargin = 8 });
        var handle = new Piece { Name = "Handle", Parts = [new UiImage { Sprite = Skin.Shape("fill-4"), Kind = ImageKind.Sliced, Color = Palette.Sand, TakesHits = false }] };
        handle.Build(o.Transform);
        o.Add(new UiScrollBar { Scroll = scroll, Handle = handle.Object.Get<UiRect>() });
        if (!FadesAway) return;
        var group = new UiGroup { Opacity = 0 };
        o.Add(group);
        o.Add(new ShownWhileMoving { Scroll = scroll, Group = group });
    }
}

/// <summary>Shows a scroll bar while its list moves, and a moment longer.</summary>
public sealed class ShownWhileMoving : Component
{
    private const float Stays = 0.6f, Fades = 0.3f;
    public UiScroll? Scroll;
    public UiGroup? Group;
    private Vector2 last;
    /// <summary>
    /// Seconds since the list last moved. It starts as if the fade were over, so the bar doesn't
    /// flash up when the screen opens.
    /// </summary>
    private float rested = Stays + Fades;

    /// <summary>
    /// Movement is measured from here, so a position changed while this was disabled doesn't show
    /// the bar.
    /// </summary>
    protected override void OnEnable() => last = Scroll?.Position ?? default;

    protected override void OnFrame()
    {
        if (Scroll == null || Group == null) return;
        var now = Scroll.Position;
        // A list held still by a drag counts as moving. Unscaled time lets the bar fade while the
        // game's time stands still.
        rested = now != last || Scroll.IsDragging ? 0 : rested + Time.UnscaledDelta;
        last = now;
        // Full up to 0.6 seconds of rest, then down to nothing at 0.9: at 0.75 it is 1 - 0.15 /
        // 0.3 = 0.5. A list seen whole in its height shows no bar, even when dragged.
        Group.Opacity = Scroll.SeenShare.Y >= 1 ? 0 : Math.Clamp(1 - (rested - Stays) / Fades, 0, 1);
    }
}
