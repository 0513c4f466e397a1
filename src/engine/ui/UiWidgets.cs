using System.Numerics;

namespace Haulvane.Engine;

/// <summary>One report of a pointer. Places are pixels from the bottom left.</summary>
public sealed class PointerEvent
{
    public int Pointer { get; internal set; }
    public Vector2 Position { get; internal set; }
    public Vector2 Movement { get; internal set; }

    /// <summary>Where it went down.</summary>
    public Vector2 PressPosition { get; internal set; }

    /// <summary>The topmost element under it now.</summary>
    public SceneObject? Hit { get; internal set; }
}

/// <summary>Takes pointers on any element. Handlers can be added and removed at any time. Up goes to the element that took down.</summary>
public sealed class UiPointer : Component
{
    [NotScene] public Action<PointerEvent>? Down, Up, Click, Enter, Exit, DragBegin, Drag, DragEnd;
}

/// <summary>A thing to press. Switched off it gives no click, but still pointer down and up.</summary>
public sealed class UiButton : Component
{
    public bool Interactable = true;
    public UiGraphic? Target;
    public Rgba Normal = Rgba.White, Highlighted = Rgba.White, PressedColor = new(0.8f, 0.8f, 0.8f), Selected = Rgba.White, Disabled = new(0.6f, 0.6f, 0.6f, 0.6f);
    public float Multiplier = 1;
    public float FadeSeconds = 0.1f;
    [NotScene] private Action? listeners;

    public bool IsPressed { get; internal set; }
    public bool IsHovered { get; internal set; }

    public void OnClick(Action listener) => listeners += listener;
    public void RemoveClick(Action listener) => listeners -= listener;
    public void RemoveAllClicks() => listeners = null;

    /// <summary>As if it had been clicked.</summary>
    public void Click()
    {
        if (!Interactable || listeners == null) return;
        foreach (var l in listeners.GetInvocationList()) Guard.Run((Action)l, this);
    }
}

public sealed class UiToggle : Component
{
    public UiToggleGroup? Group;
    public SceneObject? Mark;
    [NotScene] public Action<bool>? Changed;
    [Scene] private bool isOn;

    /// <summary>Setting the value that it has raises nothing.</summary>
    public bool IsOn { get => isOn; set { if (isOn == value) return; isOn = value; Mark?.SetActive(value); Group?.Turned(this); Changed?.Invoke(value); } }
}

/// <summary>At most one of its toggles is on.</summary>
public sealed class UiToggleGroup : Component
{
    public UiToggle? Active { get; private set; }

    internal void Turned(UiToggle t)
    {
        if (!t.IsOn) { if (Active == t) Active = null; return; }
        var before = Active;
        Active = t;
        if (before != null && before != t) before.IsOn = false;
    }
}

public sealed class UiSlider : Component
{
    public float Min, Max = 1;
    public bool WholeNumbers;
    public UiRect? FillRect, Knob;
    [NotScene] public Action<float>? Changed;
    [Scene] private float value;

    public float Value
    {
        get => value;
        set
        {
            value = Math.Clamp(WholeNumbers ? MathF.Round(value) : value, Min, Max);
            if (this.value == value) return;
            this.value = value;
            Changed?.Invoke(value);
        }
    }
}

public sealed class UiScrollBar : Component
{
    public UiScroll? Scroll;
    public UiRect? Handle;
    public bool Vertical = true;
}

/// <summary>A window onto larger content. Position 0..1 on both axes, from the lower left; dragging pulls past the ends by half.</summary>
public sealed class UiScroll : Component
{
    public UiRect? Content, View;
    public bool Horizontal, Vertical = true;
    [NotScene] public Action<Vector2>? Changed;
    [NotScene] public Action? DragStarted, DragEnded;

    public Vector2 Position { get; set; } = Vector2.UnitY;
    public void StopDrag() { }
}

public class UiDropdown : Component
{
    public List<string> Options = [];
    public SceneObject? List;
    public SceneObject? Row;
    public UiLabel? Caption;
    [NotScene] public Action<int>? Changed;
    [Scene] private int value;

    public int Value { get => value; set { if (this.value == value) return; this.value = value; if (Caption != null && value >= 0 && value < Options.Count) Caption.Text = Options[value]; Changed?.Invoke(value); } }
    public bool IsOpen { get; protected set; }
    public virtual void Open() { }
    public virtual void Close() { }
}

public sealed class UiTextField : Component
{
    public UiLabel? Label;
    public int MaxLength;
    [NotScene] public Action<string>? Changed, Ended;
    [Scene] private string text = "";

    public string Text { get => text; set { if (text == value) return; text = value; if (Label != null) Label.Text = value; Changed?.Invoke(value); } }
    public bool IsFocused { get; internal set; }
    public void Focus() { }
    public void SelectAll() { }
}
