namespace Haulvane.Engine;

/// <summary>One of several texts. Its list opens over everything else and closes at a choice or a press beside it.</summary>
public class UiDropdown : Component, IPointerTarget
{
    private const int OverOthers = 50;

    public List<string> Options = [];

    /// <summary>Holds the rows; hidden while closed.</summary>
    public SceneObject? List;

    /// <summary>The template of a row inside the list: an object with a label in it.</summary>
    public SceneObject? Row;
    public UiLabel? Caption;
    public bool Interactable = true;
    /// <summary>Listeners that belong to the content; they are given the new value.</summary>
    public Wiring Wired = new();
    [NotScene] public Action<int>? Changed;
    [Scene] private int value;
    private readonly List<SceneObject> rows = [];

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
        Row.SetActive(false);
        for (var i = 0; i < Options.Count; i++) AddRow(i);
        var canvas = List.Get<UiCanvas>() ?? List.Add<UiCanvas>();
        canvas.SortingOrder = UiLayout.RootOf(canvas).SortingOrder + OverOthers;
        List.SetActive(true);
    }

    public virtual void Close()
    {
        if (!IsOpen) return;
        IsOpen = false;
        foreach (var row in rows) Objects.Destroy(row);
        rows.Clear();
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
        if (!IsOpen || !Input.MousePressed(0)) return;
        var hit = UiHits.At(Input.MousePosition)?.Transform;
        if (hit == null || !hit.IsWithin(Transform) && !hit.IsWithin(List!.Transform)) Close();
    }

    bool IPointerTarget.Takes(PointerKind kind) => kind == PointerKind.Click;

    void IPointerTarget.Tell(PointerKind kind, PointerEvent e)
    {
        if (kind != PointerKind.Click || !Interactable || !UiNode.IsUsable(this)) return;
        if (IsOpen) Close(); else Open();
    }

    private void AddRow(int index)
    {
        var row = Objects.Clone(Row!, Row!.Transform.Parent);
        rows.Add(row);
        if (row.GetInChildren<UiLabel>(true) is { } label) label.Text = Options[index];
        (row.Get<UiPointer>() ?? row.Add<UiPointer>()).Click += _ => { Close(); Value = index; };
        row.SetActive(true);
    }

    private void ShowValue()
    {
        if (Caption != null && value >= 0 && value < Options.Count) Caption.Text = Options[value];
    }
}
