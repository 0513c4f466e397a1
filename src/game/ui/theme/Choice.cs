using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>One of a choice: its button, and what shows whether it is chosen.</summary>
public sealed class ChoiceItem
{
    public UiButton? Button;
    public UiImage? Plate;
    public UiGraphic[] Legends = [];
}

/// <summary>Several buttons of which one is chosen: tabs and options. Choosing the chosen one again raises nothing.</summary>
public sealed class Choice : Component
{
    public List<ChoiceItem> Items = [];
    public Sprite? ChosenPlate, OtherPlate;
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
            if (Items[i].Plate is { } plate) (plate.Sprite, plate.Color) = (isChosen ? ChosenPlate : OtherPlate, isChosen || OtherPlate != null ? Rgba.White : Rgba.Clear);
            foreach (var legend in Items[i].Legends) legend.Color = isChosen ? ChosenLegend : OtherLegend;
        }
        // Before the others go, the new one is there: nothing that listens to both sees neither.
        if (chosen >= 0 && chosen < Pages.Length) Pages[chosen]?.SetActive(true);
        for (var i = 0; i < Pages.Length; i++) if (i != chosen) Pages[i]?.SetActive(false);
    }
}

/// <summary>Buttons side by side, as wide as the row, of which one is chosen.</summary>
public abstract class ChoiceRow : Piece
{
    /// <summary>Caption and icon of each; either may be missing.</summary>
    public (Words Caption, string? Icon)[] Items { get; init; } = [];
    public int Chosen { get; init; }
    public Action<int>? Changed { get; init; }

    protected abstract float Spacing { get; }
    protected virtual float Padding => 0;
    protected virtual float Above => 0;
    protected virtual TypeStyle Style => TypeStyle.Button;
    protected abstract (string? Chosen, string? Other) Looks { get; }
    protected abstract (Rgba Chosen, Rgba Other) Legends { get; }

    protected override void Make(SceneObject o)
    {
        var row = new SceneObject("Items", o.Transform) { Layer = Layers.UI };
        row.Add(new UiRect().Stretch(Padding, Padding, Padding, Padding));
        row.Add(new UiList { Down = false, Spacing = Spacing, StretchesWidth = true, StretchesHeight = true });
        var choice = new Choice
        {
            ChosenPlate = Looks.Chosen == null ? null : Skin.Plate(Looks.Chosen), OtherPlate = Looks.Other == null ? null : Skin.Plate(Looks.Other),
            ChosenLegend = Legends.Chosen, OtherLegend = Legends.Other,
            Items = [.. Items.Select(item => MakeItem(item.Caption, item.Icon, row.Transform))],
        };
        choice.Chosen = Chosen;
        if (Changed != null) choice.Changed += Changed;
        o.Add(choice);
    }

    private ChoiceItem MakeItem(Words caption, string? icon, Transform row)
    {
        var plate = new UiImage();
        var button = new UiButton { Highlighted = Palette.Pointed, PressedColor = Rgba.White };
        var content = new Row
        {
            Name = "Content", Place = Place.Inset(4, Above, 4, 0), Spacing = 10, Align = TextAlign.Center,
            Children =
            [
                .. icon == null ? Array.Empty<Piece>() : [new Icon(icon) { Name = "Icon", Place = Place.Sized(24, 24) }],
                .. caption.IsEmpty ? Array.Empty<Piece>() : [new Text(caption) { Name = "Caption", Place = Place.Sized(0, 24), Style = Style, Fits = true, Shrinks = true }],
            ],
        };
        new Piece { Name = !caption.IsEmpty ? caption.Text : icon ?? "", Children = [content], Parts = [plate, button] }.Build(row);
        return new ChoiceItem { Button = button, Plate = plate, Legends = [.. content.Object.AllInChildren<UiGraphic>(true)] };
    }
}

/// <summary>Tabs, and below them the page of the chosen one. They work by themselves, in packaged screens too.</summary>
public class Pages(ChoiceRow tabs) : Piece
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

/// <summary>A dark rail with one lit plate: you are here.</summary>
public class Tabs : ChoiceRow
{
    protected override float Spacing => 0;
    protected override float Padding => 4;
    protected override (string?, string?) Looks => ("tab-current", null);
    protected override (Rgba, Rgba) Legends => (Palette.Ink, Palette.Sand);

    protected override void Make(SceneObject o)
    {
        o.Add(new UiImage { Sprite = Skin.Plate("tabs") });
        base.Make(o);
    }
}

/// <summary>Plates with rounded tops; the current one's name is golden.</summary>
public class ShopTabs : ChoiceRow
{
    protected override float Spacing => 6;
    protected override (string?, string?) Looks => ("shop-tab-current", "shop-tab");
    protected override (Rgba, Rgba) Legends => (Rgba.Hex("#F5CC1A"), Palette.Chalk);
}

/// <summary>Switches with a lamp each; the chosen one is pushed in and lit.</summary>
public class OptionRow : ChoiceRow
{
    protected override float Spacing => 8;
    protected override float Above => 4;
    protected override (string?, string?) Looks => ("option-chosen", "option");
    protected override (Rgba, Rgba) Legends => (Palette.Chalk, Palette.Chalk);
}
