namespace Haulvane.Engine;

public sealed class UiToggle : Component, IPointerTarget
{
    public UiToggleGroup? Group;

    /// <summary>Shown while it is on.</summary>
    public SceneObject? Mark;
    public bool Interactable = true;
    /// <summary>Listeners that belong to the content; they are given the new value.</summary>
    public Wiring Wired = new();
    [NotScene] public Action<bool>? Changed;
    [Scene] private bool isOn;

    /// <summary>Setting the value that it has raises nothing.</summary>
    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value) return;
            isOn = value;
            Mark?.SetActive(value);
            Group?.Turned(this);
            Wired.Raise(value);
            Guard.Raise(Changed, value, this);
        }
    }

    protected internal override void OnEnable()
    {
        Mark?.SetActive(isOn);
        if (isOn) Group?.Turned(this);
    }

    bool IPointerTarget.Takes(PointerKind kind) => kind == PointerKind.Click;

    void IPointerTarget.Tell(PointerKind kind, PointerEvent e)
    {
        // The one that is on in a group goes off only by another.
        if (kind == PointerKind.Click && Interactable && UiNode.IsUsable(this) && !(isOn && Group != null)) IsOn = !isOn;
    }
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
        if (before.Exists() && before != t) before!.IsOn = false;
    }
}
