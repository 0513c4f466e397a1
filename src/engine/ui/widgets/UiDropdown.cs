using System.Numerics;

namespace Haulvane.Engine;

/// <summary>
/// One of several texts. Its list opens over everything else, below the field or above it, never past the canvas, and closes at a choice,
/// at a press beside it, and when the field is scrolled away.
/// </summary>
public class UiDropdown : Component, IPointerTarget
{
    private const int OverOthers = 50;
    private const float Gap = 4, FromEdge = 8;

    /// <summary>May change at any time, also while the list is open.</summary>
    public List<string> Options = [];

    /// <summary>Holds the rows; hidden while closed. What doesn't fit is scrolled when there is a <see cref="UiScroll"/> in it.</summary>
    public SceneObject? List;

    /// <summary>The template of a row inside the list: an object with a label in it. Its child "Chosen" shows in the row of the value.</summary>
    public SceneObject? Row;
    public UiLabel? Caption;
    public float MostHeight = 352;
    public bool Interactable = true;
    /// <summary>Listeners that belong to the content; they are given the new value.</summary>
    public Wiring Wired = new();
    [NotScene] public Action<int>? Changed;
    [Scene] private int value;
    private readonly List<string> shown = [];
    private bool wasOpen;
    private UiRows<UiRect>? rows;

    /// <summary>Ahead of those who close windows by a key.</summary>
    protected internal override int Order => -500;

    public int Value
    {
        get => value;
        set
        {
            if (this.value == value) return;
            this.value = value;
            ShowValue();
            Wired.Raise(value);
            Guard.Raise(Changed, value, this);
        }
    }

    public bool IsOpen { get; protected set; }

    public virtual void Open()
    {
        if (IsOpen || List == null || Row == null) return;
        IsOpen = true;
        List.SetActive(true);
        var canvas = List.Get<UiCanvas>() ?? List.Add<UiCanvas>();
        canvas.SortingOrder = UiLayout.RootOf(canvas).SortingOrder + OverOthers;
        ShowRows();
        PlaceList();
        if (List.GetInChildren<UiScroll>() is { } scroll && Options.Count > 1) scroll.Position = new Vector2(0, 1 - value / (Options.Count - 1f));
    }

    public virtual void Close()
    {
        if (!IsOpen) return;
        IsOpen = false;
        List?.SetActive(false);
    }

    protected internal override void OnEnable()
    {
        if (!IsOpen) List?.SetActive(false);
        ShowValue();
    }

    protected internal override void OnDisable() => Close();

    protected internal override void OnFrame()
    {
        if (!shown.SequenceEqual(Options))
        {
            ShowValue();
            if (IsOpen) ShowRows();
        }
        if (!IsOpen) return;
        if (Input.TakePressed(Key.Escape))
        {
            Close();
            return;
        }
        if (!Input.MousePressed(0)) return;
        var hit = UiHits.At(Input.MousePosition)?.Transform;
        if (hit == null || !hit.IsWithin(Transform) && !hit.IsWithin(List!.Transform)) Close();
    }

    protected internal override void OnLate()
    {
        if (IsOpen) PlaceList();
    }

    bool IPointerTarget.Takes(PointerKind kind) => kind is PointerKind.Down or PointerKind.Click;

    /// <summary>The press itself may open the list, when it ends a search.</summary>
    void IPointerTarget.Tell(PointerKind kind, PointerEvent e)
    {
        if (kind == PointerKind.Down) wasOpen = IsOpen;
        if (kind != PointerKind.Click || !Interactable || !UiNode.IsUsable(this)) return;
        if (wasOpen) Close(); else Open();
    }

    private void ShowRows()
    {
        rows ??= new UiRows<UiRect>(Row!.Get<UiRect>()!, row =>
            (row.Get<UiPointer>() ?? row.Object.Add<UiPointer>()).Click += _ => { Value = rows!.IndexOf(row); Close(); });
        rows.Show(Options.Index(), (row, option) =>
        {
            if (row.Object.GetInChildren<UiLabel>(true) is { } label) label.Text = option.Item;
            row.Object.Child("Chosen")?.SetActive(option.Index == value);
        });
    }

    /// <summary>Where there is more room, and no longer than that.</summary>
    private void PlaceList()
    {
        if (List?.Get<UiRect>() is not { } list || Get<UiRect>() is not { Node: { } node } own || UiLayout.CanvasOf(own)?.Object.Get<UiRect>() is not { } canvas) return;
        if (List.GetInChildren<UiScroll>() is not { Content: { } content, View: { } view }) return;
        var place = own.Rect.Transformed(node.ToCanvas);
        if (UiNode.IsScrolledAway(this) || node.Visible.Cut(place).Height < 1) { Close(); return; }
        var (below, above) = (place.Y - canvas.Rect.Y - Gap - FromEdge, canvas.Rect.Top - place.Top - Gap - FromEdge);
        var wanted = MathF.Min(MostHeight, content.PreferredSize.Y + list.Size.Y - view.Size.Y);
        var isBelow = wanted <= below || below >= above;
        var height = MathF.Min(wanted, isBelow ? below : above);
        (list.AnchorMin, list.AnchorMax) = isBelow ? (Vector2.Zero, Vector2.UnitX) : (Vector2.UnitY, Vector2.One);
        (list.Pivot, list.SizeDelta, list.Anchored) = (new(0.5f, isBelow ? 1 : 0), new(0, height), new(0, isBelow ? -Gap : Gap));
    }

    private void ShowValue()
    {
        shown.Clear();
        shown.AddRange(Options);
        if (Caption != null && value >= 0 && value < Options.Count) Caption.Text = Options[value];
    }
}
