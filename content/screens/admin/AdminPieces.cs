/*
 * Builds the layout pieces that the staff's pages share, and connects them to controllers. A page
 * splits into columns of cards, a card stacks lines below its title, and a line divides its width
 * among keys, fields, switches or options. Controls are not handed around by reference: a card's
 * logic finds them by the name they were made with, so a name here and its lookup in a page must
 * change together. Search makes a field and a list, and Searches later joins that pair to a
 * controller.
 */
using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>The parts of the staff's pages: cards in columns, each with lines of keys and fields.</summary>
internal static class AdminPieces
{
    private const float Line = 44, Gap = 6;
    private static readonly TypeStyle small = TypeStyle.Button.Sized(16);

    /// <summary>Cards below each other; each column scrolls by itself.</summary>
    public static Piece Page(string name, params Piece[][] columns) => new()
    {
        Name = name, IsHidden = true,
        Children = [.. columns.Select((cards, i) => new Piece
        {
            Name = "Column", Place = Part(i, columns.Length, 6), Children = [new Scroller { Name = "Cards", Place = Place.Inset(0, 0, 10, 0), Spacing = 10, Rows = cards }],
        })],
    };

    /// <summary>
    /// The height is summed from the lines, so each line needs a fixed height in its offsets. Two
    /// lines of 44 give 40 + 50 + 50 + 6 = 146, where 50 is a line plus its gap.
    /// </summary>
    public static Piece Card(string title, Func<Piece, Component[]> logic, params Piece[] lines) => new()
    {
        Name = title, Plate = "card-dark", Logic = logic, Place = Place.Sized(0, 40 + lines.Sum(l => l.Place.OffsetMax.Y - l.Place.OffsetMin.Y + Gap) + 6),
        Children =
        [
            new Text(title) { Name = "Title", Place = Place.Across(6, 28, 12, 12), Style = TypeStyle.Button.Sized(18), Color = Palette.Amber },
            new Column { Name = "Lines", Place = Place.Inset(10, 38, 10, 6), Spacing = Gap, Stretches = true, Children = lines },
        ],
    };

    /// <summary>Side by side, equally wide.</summary>
    public static Piece Across(params Piece[] pieces) => new()
    {
        Name = "Line", Place = Place.Sized(0, Line),
        Children = [.. pieces.Select((piece, i) => new Piece { Name = "Part", Place = Part(i, pieces.Length, 3), Children = [piece] })],
    };

    /// <summary>
    /// The caption is also the name, so renaming a key breaks the Press call that looks for it.
    /// </summary>
    public static Piece Key(string name, ButtonKind kind = ButtonKind.Plain) => new Button(name) { Name = name, Kind = kind, Style = small };

    /// <summary>One of a choice; whoever works with it tints the chosen one.</summary>
    public static Piece Option(string name) => new()
    {
        Name = name, Plate = "option", Parts = [new UiButton()], Children = [new Text(name) { Name = "Caption", Place = Place.Inset(4, 4, 4, 0), Style = small, Align = TextAlign.Center }],
    };

    /// <summary>
    /// A height above 30 switches to wrapped text aligned to the top; the default of 22 stays a
    /// single line, centred.
    /// </summary>
    public static Piece Note(string name, float height = 22, TypeStyle? style = null) =>
        new Text { Name = name, Place = Place.Sized(0, height), Style = style ?? TypeStyle.Caption, Color = Palette.Sand, Wraps = height > 30, AlignV = height > 30 ? TextAlignV.Top : TextAlignV.Middle };

    public static Piece Field(string name, string value = "") => new TextField(name) { Name = name, Value = value, Style = TypeStyle.Body };

    public static Piece Switch(string name) => new()
    {
        Name = name, Parts = [new UiImage { Color = Rgba.Clear }],
        Children =
        [
            new Piece { Name = "Box", Place = Place.Hung(Edge.Left, 4, 0, 28, 28), Plate = "well-10", Children = [new Icon("check") { Name = "Mark", Place = Place.Inset(4), Color = Palette.Amber }] },
            new Text(name) { Name = "Label", Place = Place.Inset(40, 0, 0, 0), Style = TypeStyle.Caption },
        ],
        Logic = p => [new UiToggle { Mark = p.Object.SelfAndDescendants().First(o => o.Name == "Mark") }],
    };

    /// <summary>A field to search in, and the list below it.</summary>
    public static Piece[] Search(string name) =>
    [
        new TextField("Search") { Name = name + " field", Place = Place.Sized(0, Line), Style = TypeStyle.Body },
        new SearchList { Name = name + " list", Place = Place.Sized(0, Line), Style = small },
    ];

    /// <summary>
    /// Needs the lines of Search with the same name in this card. It returns the controller so that
    /// the caller can list it among the card's components; it does not add it itself.
    /// </summary>
    public static T Searches<T>(this Piece card, T controller, string name) where T : UIDropdownController
    {
        var (bar, field) = (card.Get<UIDropdownSearchBar>(name + " list"), card.Get<UiTextField>(name + " field"));
        (bar._inputField, controller._uiDropdownSearchBar) = (field, bar);
        bar.Wired.To(controller.OnDropdownChange);
        field.WiredEnd.To(controller.OnEndEdit);
        return controller;
    }

    public static void Press(this Piece card, string key, Action action) => card.Get<UiButton>(key).Wired.To(action);

    /// <summary>
    /// The gap is left out at the outer edges. For i = 1 of 3 with gap 6 the part spans 1/3 to 2/3,
    /// drawn in by 6 on both sides, so neighbours stand 12 apart. The float operands prevent
    /// integer division.
    /// </summary>
    private static Place Part(int i, int of, float gap) => new(new((float)i / of, 0), new((i + 1f) / of, 1), new(0.5f), new(i == 0 ? 0 : gap, 0), new(i == of - 1 ? 0 : -gap, 0));

    /// <summary>The theme's list with the staff's search in it.</summary>
    private sealed class SearchList() : Dropdown("")
    {
        protected override void Make(SceneObject o)
        {
            base.Make(o);
            // The caption, list and row that the base made are taken over by the search bar before
            // the plain dropdown is destroyed, so the object ends up with the bar in its place.
            var plain = o.Get<UiDropdown>()!;
            var bar = new UIDropdownSearchBar { Caption = plain.Caption, List = plain.List, Row = plain.Row };
            Objects.DestroyNow(plain);
            o.Add(bar);
        }
    }
}
