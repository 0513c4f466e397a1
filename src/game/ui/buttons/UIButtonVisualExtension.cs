using Haulvane.Engine;
using R3;

namespace Haulvane.Game.UI;

/// <summary>
/// Three looks of a button: active, blocked, and pressed for as long as the pointer is down. A blocked button still gives its click,
/// unless interactability is on.
/// </summary>
public abstract class UIButtonVisualExtension : Component
{
    private const float Sunk = 3;

    /// <summary>What counts: the look is put on again whenever the button comes back.</summary>
    public ReactiveProperty<bool> IsActive { get; set; } = new(true);
    public UiLabel? _label;
    public UiImage? _buttonImage;
    public Sprite? _defaultSprite, _pressedSprite, _disableSprite;
    public UiGraphic[] _additionalGraphics = [];
    public float _blockAlpha = 0.55f;
    public bool _useInteractable;

    /// <summary>Sinks with the pressed face, when there is one.</summary>
    public UiRect? _content;

    /// <summary>Everything that fades with the button.</summary>
    protected UiGraphic[] _graphics = [];
    protected bool _isPressed;
    private float restingHeight;

    public UiButton? Button { get; private set; }

    public virtual void Initialize()
    {
        if (_label != null) AddGrapic(_label);
        AddGrapic(_additionalGraphics);
    }

    public void AddGrapic(params UiGraphic[] graphics) => _graphics = [.. _graphics, .. graphics];

    public virtual void SetActive() => Look(true, _defaultSprite, 1);

    public virtual void SetBlock() => Look(false, _disableSprite, _blockAlpha);

    public abstract void SetPressed();
    public abstract void SetDefault();
    public virtual void SetLabel(string text) { if (_label != null) _label.Text = text; }

    public void SetActivate(bool value)
    {
        if (value) SetActive(); else SetBlock();
        if (_useInteractable) SetInteractable(value);
    }

    public void SetUseInteractable(bool value) => _useInteractable = value;

    public void SetInteractable(bool value) { if ((Button ?? Get<UiButton>()) is { } button) button.Interactable = value; }

    public void SetSprites(Sprite? standard, Sprite? pressed, Sprite? disable) => (_defaultSprite, _pressedSprite, _disableSprite) = (standard, pressed, disable);

    public void Show() => Object.SetActive(true);
    public void Hide() => Object.SetActive(false);

    protected override void OnWake()
    {
        Button = Get<UiButton>();
        var pointer = Get<UiPointer>() ?? Object.Add<UiPointer>();
        pointer.Down += _ => { if (IsActive.Value) Press(true); };
        pointer.Up += _ => { if (IsActive.Value) Press(false); };
        if (_content != null) restingHeight = _content.Anchored.Y;
        Initialize();
    }

    protected override void OnEnable() => SetActivate(IsActive.Value);

    protected override void OnDisable() { if (_isPressed) Press(false); }

    protected void ShowSprite(Sprite? sprite) { if (_buttonImage != null) _buttonImage.Sprite = sprite; }

    private void Press(bool down)
    {
        _isPressed = down;
        if (_content != null) _content.Anchored.Y = restingHeight - (down ? Sunk : 0);
        if (down) SetPressed(); else SetDefault();
    }

    private void Look(bool active, Sprite? sprite, float opacity)
    {
        // Blocked under the finger, it would never hear of the pointer's end.
        if (!active && _isPressed) Press(false);
        IsActive.Value = active;
        ShowSprite(sprite);
        // Seen through, a plate would show its layers.
        if (_buttonImage != null) _buttonImage.Color = new(opacity, opacity, opacity);
        foreach (var graphic in _graphics) graphic.SetFade(opacity);
    }
}
