using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>One of a choice: its button, and what shows whether it is chosen.</summary>
public sealed class ChoiceItem
{
    public UiButton? Button;
    public UiImage? Plate;
    public UiGraphic[] Legends = [];
}

/// <summary>Several buttons of which one is chosen: tabs. Choosing the chosen one again raises nothing.</summary>
public sealed class Choice : Component
{
    public List<ChoiceItem> Items = [];
    public Sprite? ChosenPlate;
    public Rgba ChosenLegend, OtherLegend;

    /// <summary>One for each item; only that of the chosen one is active.</summary>
    public SceneObject?[] Pages = [];

    /// <summary>Listeners that belong to the content; they are given the number of the new choice.</summary>
    public Wiring Wired = new();
    [NotScene] public Action<int>? Changed;
    [Scene] private int chosen;
    private Action[] clicks = [];

    public int Chosen
    {
        get => chosen;
        set
        {
            if (chosen == value) return;
            chosen = value;
            Show();
            Wired.Raise(value);
            Changed?.Invoke(value);
        }
    }

    protected override void OnEnable()
    {
        clicks = [.. Enumerable.Range(0, Items.Count).Select<int, Action>(i => () => Chosen = i)];
        for (var i = 0; i < Items.Count; i++) Items[i].Button?.OnClick(clicks[i]);
        Show();
    }

    protected override void OnDisable()
    {
        for (var i = 0; i < clicks.Length; i++) Items[i].Button?.RemoveClick(clicks[i]);
    }

    private void Show()
    {
        for (var i = 0; i < Items.Count; i++)
        {
            var isChosen = i == chosen;
            if (Items[i].Plate is { } plate) (plate.Sprite, plate.Color) = (isChosen ? ChosenPlate : null, isChosen ? Rgba.White : Rgba.Clear);
            foreach (var legend in Items[i].Legends) legend.Color = isChosen ? ChosenLegend : OtherLegend;
        }
        // Before the others go, the new one is there: nothing that listens to both sees neither.
        if (chosen >= 0 && chosen < Pages.Length) Pages[chosen]?.SetActive(true);
        for (var i = 0; i < Pages.Length; i++) if (i != chosen) Pages[i]?.SetActive(false);
    }
}

/// <summary>A dark rail with one lit plate: you are here.</summary>
public class Tabs : Piece
{
    /// <summary>Caption and icon of each; either may be missing.</summary>
    public (Words Caption, string? Icon)[] Items { get; init; } = [];
    public int Chosen { get; init; }
    public Action<int>? Changed { get; init; }

    protected override void Make(SceneObject o)
    {
        o.Add(new UiImage { Sprite = Skin.Plate("tabs") });
        var row = new SceneObject("Items", o.Transform) { Layer = Layers.UI };
        row.Add(new UiRect().Stretch(4, 4, 4, 4));
        row.Add(new UiList { Down = false, StretchesWidth = true, StretchesHeight = true });
        var choice = new Choice
        {
            ChosenPlate = Skin.Plate("tab-current"), ChosenLegend = Palette.Ink, OtherLegend = Palette.Sand,
            Items = [.. Items.Select(item => MakeItem(item.Caption, item.Icon, row.Transform))],
        };
        choice.Chosen = Chosen;
        if (Changed != null) choice.Changed += Changed;
        o.Add(choice);
    }

    private static ChoiceItem MakeItem(Words caption, string? icon, Transform row)
    {
        var plate = new UiImage();
        var button = new UiButton { Highlighted = Palette.Pointed, PressedColor = Rgba.White };
        var content = new Row
        {
            Name = "Content", Place = Place.Inset(4, 0, 4, 0), Spacing = 10, Align = TextAlign.Center,
            Children =
            [
                .. icon == null ? Array.Empty<Piece>() : [new Icon(icon) { Name = "Icon", Place = Place.Sized(24, 24) }],
                .. caption.IsEmpty ? Array.Empty<Piece>() : [new Text(caption) { Name = "Caption", Place = Place.Sized(0, 24), Style = TypeStyle.Button, Fits = true, Shrinks = true }],
            ],
        };
        new Piece { Name = !caption.IsEmpty ? caption.Text : icon ?? "", Children = [content], Parts = [plate, button] }.Build(row);
        return new ChoiceItem { Button = button, Plate = plate, Legends = [.. content.Object.AllInChildren<UiGraphic>(true)] };
    }
}

/// <summary>Tabs, and below them the page of the chosen one. They work by themselves, in packaged screens too.</summary>
public class Pages(Tabs tabs) : Piece
{
    /// <summary>One for each tab, in their order.</summary>
    public IReadOnlyList<Piece> Items { get; init; } = [];

    public Choice Choice => tabs.Get<Choice>();

    protected override void Make(SceneObject o)
    {
        tabs.Build(o.Transform);
        foreach (var page in Items) page.Build(o.Transform);
        var choice = tabs.Object.Get<Choice>()!;
        choice.Pages = [.. Items.Select(p => p.Object)];
        for (var i = 0; i < choice.Pages.Length; i++) choice.Pages[i]!.SetActive(i == choice.Chosen);
    }
}
