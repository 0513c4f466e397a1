namespace Haulvane.Engine;

public enum ButtonState { Normal, Highlighted, Pressed, Selected, Disabled }

/// <summary>A thing to press. Switched off it gives no click, but still pointer down and up.</summary>
public sealed class UiButton : Component, IPointerTarget
{
    public bool Interactable = true;

    /// <summary>Takes the colour of the state, on top of its own; null: the graphic on the same object.</summary>
    public UiGraphic? Target;
    public Rgba Normal = Rgba.White, Highlighted = Rgba.White, PressedColor = new(0.8f, 0.8f, 0.8f), Selected = Rgba.White, Disabled = new(0.6f, 0.6f, 0.6f, 0.6f);
    public float Multiplier = 1;
    public float FadeSeconds = 0.1f;

    /// <summary>Listeners that belong to the content; they come before those added at run time.</summary>
    public Wiring Wired = new();

    private Action? listeners;
    private ButtonState shown;
    private Rgba from, to;
    private float faded = 1;

    public bool IsPressed { get; internal set; }
    public bool IsHovered { get; internal set; }

    /// <summary>Also no group above forbids it.</summary>
    public bool IsInteractive => Interactable && UiNode.IsUsable(this);

    public ButtonState State => !IsInteractive ? ButtonState.Disabled : IsPressed ? ButtonState.Pressed : IsHovered ? ButtonState.Highlighted
        : UiPointers.Selected == Object ? ButtonState.Selected : ButtonState.Normal;

    public void OnClick(Action listener) => listeners += listener;
    public void RemoveClick(Action listener) => listeners -= listener;
    public void RemoveAllClicks() => listeners = null;

    /// <summary>As if it had been clicked.</summary>
    public void Click()
    {
        if (!IsInteractive) return;
        Wired.Raise();
        Guard.Raise(listeners);
    }

    /// <summary>After a change of its colours.</summary>
    public void Repaint() => Show(State, FadeSeconds <= 0 ? 1 : 0);

    bool IPointerTarget.Takes(PointerKind kind) => kind is PointerKind.Down or PointerKind.Up or PointerKind.Click or PointerKind.Enter or PointerKind.Exit;

    void IPointerTarget.Tell(PointerKind kind, PointerEvent e)
    {
        if (kind == PointerKind.Click) { Click(); return; }
        if (kind is PointerKind.Down or PointerKind.Up) IsPressed = kind == PointerKind.Down;
        if (kind is PointerKind.Enter or PointerKind.Exit) IsHovered = kind == PointerKind.Enter;
    }

    protected internal override void OnEnable() => Show(State, 1);

    protected internal override void OnDisable() => IsPressed = IsHovered = false;

    protected internal override void OnFrame()
    {
        var state = State;
        if (state != shown) Show(state, FadeSeconds <= 0 ? 1 : 0);
        else if (faded < 1) Fade(faded + Time.UnscaledDelta / FadeSeconds);
    }

    private void Show(ButtonState state, float share)
    {
        shown = state;
        from = (Target ?? Get<UiGraphic>())?.Tint ?? Rgba.White;
        to = state switch
        {
            ButtonState.Highlighted => Highlighted,
            ButtonState.Pressed => PressedColor,
            ButtonState.Selected => Selected,
            ButtonState.Disabled => Disabled,
            _ => Normal,
        } * new Rgba(Multiplier, Multiplier, Multiplier);
        Fade(share);
    }

    private void Fade(float share)
    {
        faded = MathF.Min(1, share);
        if ((Target ?? Get<UiGraphic>()) is { } graphic) graphic.Tint = Rgba.Lerp(from, to, faded);
    }
}
