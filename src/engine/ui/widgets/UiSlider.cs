namespace Haulvane.Engine;

/// <summary>A value set by pressing or dragging along its rectangle.</summary>
public sealed class UiSlider : Component, IPointerTarget
{
    public float Min, Max = 1;
    public bool WholeNumbers;
    public bool Interactable = true;

    /// <summary>Reaches from the left to the value; the knob stands at it. Both hang on a rectangle as wide as the way.</summary>
    public UiRect? FillRect, Knob;
    /// <summary>Listeners that belong to the content; they are given the new value.</summary>
    public Wiring Wired = new();
    [NotScene] public Action<float>? Changed;
    [Scene] private float value;

    /// <summary>Held between least and greatest. Setting the value that it has raises nothing.</summary>
    public float Value
    {
        get => value;
        set
        {
            var held = Math.Clamp(WholeNumbers ? MathF.Round(value) : value, Min, MathF.Max(Min, Max));
            if (this.value == held) return;
            this.value = held;
            Show();
            Wired.Raise(held);
            Guard.Raise(Changed, held, this);
        }
    }

    private bool IsInteractive => Interactable && UiNode.IsUsable(this);

    private float Share => Max > Min ? (value - Min) / (Max - Min) : 0;

    protected internal override void OnEnable() => Show();

    bool IPointerTarget.Takes(PointerKind kind) => IsInteractive && kind is PointerKind.Down or PointerKind.DragBegin or PointerKind.Drag;

    void IPointerTarget.Tell(PointerKind kind, PointerEvent e)
    {
        if (!IsInteractive || kind is not (PointerKind.Down or PointerKind.Drag)) return;
        var way = Knob?.Transform.Parent?.Object.Get<UiRect>() ?? Get<UiRect>()!;
        var share = (way.FromScreen(e.Position).X - way.Rect.X) / MathF.Max(1, way.Rect.Width);
        Value = Min + (Max - Min) * Math.Clamp(share, 0, 1);
    }

    private void Show()
    {
        var share = Share;
        if (FillRect != null) FillRect.AnchorMax.X = share;
        if (Knob != null) Knob.AnchorMin.X = Knob.AnchorMax.X = share;
    }
}
