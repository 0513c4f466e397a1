/*
 * Builds a one-line text field and a dropdown key. Both build their child pieces first, because
 * Get and Object throw until a piece is built, then hand the finished labels and objects to an
 * engine component, UiTextField or UiDropdown, which is added last. The starting value is set
 * before the Changed handler is attached, so building never calls it.
 */
using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>One line to write in. The field in use has an orange frame; long text stays inside.</summary>
public class TextField(Words hint = default) : Piece
{
    public string Value { get; init; } = "";

    /// <summary>0: any.</summary>
    public int MaxLength { get; init; }
    public TextFilter Filter { get; init; }
    public TypeStyle Style { get; init; } = TypeStyle.Body.Sized(20);

    /// <summary>For screens made in the running game; content wires <see cref="UiTextField.Wired"/> and <see cref="UiTextField.WiredEnd"/>.</summary>
    public Action<string>? Changed { get; init; }

    protected override void Make(SceneObject o)
    {
        o.Add(new UiImage { Sprite = Skin.Plate("well-10"), Kind = ImageKind.Sliced });
        var mark = new Piece { Name = "Mark", Plate = "field-mark", IsHidden = true };
        var written = new Text { Name = "Text", Style = Style };
        var shownHint = new Text(hint) { Name = "Hint", Style = Style, Color = Palette.Dust };
        var view = new Piece { Name = "View", Place = Place.Inset(16, 4, 16, 4), Parts = [new UiClip()], Children = [shownHint, written] };
        mark.Build(o.Transform);
        view.Build(o.Transform);
        // Build makes this image from the plate name, so its hit setting can only be changed once
        // the mark is built.
        mark.Object.Get<UiImage>()!.TakesHits = false;
        // Wrapping and rich text are turned off so that what is typed stays one plain line; what
        // is longer than the view is cut off by its UiClip.
        var label = written.Get<UiLabel>();
        (label.Wraps, label.BestFitMin, label.Rich) = (false, 0, false);
        var field = new UiTextField { Label = label, Hint = shownHint.Get<UiLabel>(), Mark = mark.Object, MaxLength = MaxLength, Filter = Filter };
        field.Text = Value;
        if (Changed != null) field.Changed += Changed;
        o.Add(field);
    }
}

/// <summary>A key that shows one of several texts, and the list of all when pressed.</summary>
public class Dropdown(params string[] options) : Button
{
    private const float RowHeight = 56, Padding = 8;

    public int Value { get; init; }

    /// <summary>For screens made in the running game; content wires <see cref="UiDropdown.Wired"/>.</summary>
    public Action<int>? Changed { get; init; }

    protected override void Make(SceneObject o)
    {
        // Must come first: the Content child searched for a caption label below is made by the
        // base class.
        base.Make(o);
        new Icon("down") { Name = "Arrow", Place = Place.Hung(Edge.Right, 16, -2, 24, 24), Color = Palette.Sand }.Build(o.Transform);
        // The only row built, handed to UiDropdown as Row beside the full list of options. Its
        // Object can be read below because building the list builds the row too.
        var row = new DropdownRow { Name = "Row", Place = Place.Sized(0, RowHeight), Style = Style };
        // An offset of -200 with a height of 200 puts the list's upper edge on the key's lower
        // edge. Less 8 of padding above and below, 184 units remain, room for a little over three
        // rows of 56.
        var list = new Piece
        {
            Name = "List", Place = Place.AcrossBottom(-200, 200), Plate = "list", IsHidden = true,
            Children = [new Scroller { Name = "Scroller", Place = Place.Inset(Padding, Padding, Padding * 2, Padding), Spacing = 0, Rows = [row] }],
        };
        list.Build(o.Transform);
        var dropdown = new UiDropdown { Caption = o.Child("Content")!.GetInChildren<UiLabel>(true), List = list.Object, Row = row.Object, Options = [.. options] };
        // Set after Options, which it refers to.
        dropdown.Value = Value;
        if (Changed != null) dropdown.Changed += Changed;
        o.Add(dropdown);
    }

    /// <summary>
    /// Replaces the button's usual legend with an empty label, which becomes the dropdown's
    /// Caption.
    /// </summary>
    protected override IEnumerable<Piece> Legends()
    {
        yield return new Text { Name = "Caption", Style = Style, Color = Legend, Align = TextAlign.Center };
    }

    private sealed class DropdownRow : Piece
    {
        public TypeStyle Style { get; init; }

        protected override void Make(SceneObject o)
        {
            // Invisible, but it still takes hits, so the whole row can be pressed and not just its
            // icon and text.
            o.Add(new UiImage { Color = Rgba.Clear });
            var light = new UiImage { Sprite = Skin.Shape("fill-10"), Kind = ImageKind.Sliced, Color = Rgba.Clear, TakesHits = false };
            new Piece { Name = "Light", Parts = [light] }.Build(o.Transform);
            var button = new UiButton { PressedColor = Rgba.White };
            o.Add(button);
            // Sets the light on every frame: opacity 0.1 when pointed at, 0.25 when pressed,
            // otherwise 0. It stays well below the full light of 1 because nothing here darkens
            // the text on a press.
            o.Add(new KeyLight { Button = button, Light = light, Pressed = 0.25f });
            new Icon("check") { Name = "Chosen", Place = Place.Hung(Edge.Left, 14, 0, 24, 24), Color = Palette.Amber }.Build(o.Transform);
            new Text { Name = "Option", Place = Place.Inset(48, 0, 16, 0), Style = Style }.Build(o.Transform);
        }
    }
}
