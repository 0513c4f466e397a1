using System.Numerics;

namespace Haulvane.Engine;

/// <summary>On-screen wheel that comes to the finger and is steered by sideways drags. It stands on the zone that is touched.</summary>
public sealed class SteeringWheelSimple : Component
{
    /// <summary>Whole deflections a second.</summary>
    private const float KeySpeed = 2.5f;

    /// <summary>Seconds back to the middle after a key: whoever taps one to stay in his lane must not go on turning.</summary>
    private const float KeyReturn = 0.25f;

    /// <summary>Pixels to the side for the whole deflection, and degrees of the picture.</summary>
    public float maximumSteeringAngle = 200;

    public float _fadeTime = 1;
    public Rgba _activeColor = Rgba.White;
    public Rgba _deactiveColor = Rgba.White.Fade(0.85f);

    /// <summary>The wheel that is seen.</summary>
    public UiGraphic? graphic;

    [NotScene] public float wheelAngle;
    [NotScene] public Vector2 centerPoint;
    [NotScene] public bool _wheelBeingHeld;

    /// <summary>-1 to 1: which way keys turn it while no finger does.</summary>
    [NotScene] public int keys;

    private Tween? returning, fading;
    private bool isTurnedByKeys;

    public float GetClampedValue() => maximumSteeringAngle > 0 ? wheelAngle / maximumSteeringAngle : 0;

    public void UnpressAll()
    {
        returning?.Kill();
        (wheelAngle, _wheelBeingHeld, keys, isTurnedByKeys) = (0, false, 0, false);
        Fade(_deactiveColor);
        Show();
    }

    protected internal override void OnWake()
    {
        var pointer = Get<UiPointer>() ?? Object.Add<UiPointer>();
        pointer.Down += Press;
        pointer.Drag += Follow;
        pointer.Up += Release;
    }

    protected internal override void OnEnable()
    {
        if (graphic != null) graphic.Color = graphic.Color with { A = _activeColor.A };
        Fade(_deactiveColor);
    }

    protected internal override void OnDisable()
    {
        returning?.Kill();
        fading?.Kill();
        (wheelAngle, _wheelBeingHeld, keys, isTurnedByKeys) = (0, false, 0, false);
    }

    protected internal override void OnFrame()
    {
        if (!_wheelBeingHeld) TurnByKeys();
        Show();
    }

    private void TurnByKeys()
    {
        if (keys != 0)
        {
            returning?.Kill();
            wheelAngle = Math.Clamp(wheelAngle + keys * KeySpeed * maximumSteeringAngle * Time.Delta, -maximumSteeringAngle, maximumSteeringAngle);
        }
        else if (isTurnedByKeys) Return(KeyReturn);
        isTurnedByKeys = keys != 0;
    }

    private void Press(PointerEvent e)
    {
        returning?.Kill();
        (centerPoint, wheelAngle, _wheelBeingHeld, isTurnedByKeys) = (e.Position, 0, true, false);
        BringTo(e.Position);
        Fade(_activeColor);
    }

    private void Follow(PointerEvent e)
    {
        if (_wheelBeingHeld) wheelAngle = Math.Clamp(e.Position.X - centerPoint.X, -maximumSteeringAngle, maximumSteeringAngle);
    }

    private void Release(PointerEvent e)
    {
        Follow(e);
        _wheelBeingHeld = false;
        Fade(_deactiveColor);
        Return(_fadeTime);
    }

    private void Return(float seconds)
    {
        returning?.Kill();
        returning = Tweens.To(() => wheelAngle, v => wheelAngle = v, 0, seconds).BindTo(this);
    }

    private void BringTo(Vector2 pixel)
    {
        if (graphic?.Transform.Parent?.Object.Get<UiRect>() is not { } parent) return;
        var rect = graphic.Rect;
        var anchor = new Vector2(parent.Rect.X, parent.Rect.Y) + rect.AnchorMin * parent.Size;
        rect.Anchored = parent.FromScreen(pixel) - anchor;
    }

    private void Fade(Rgba color)
    {
        fading?.Kill();
        if (graphic != null) fading = Tweens.Fade(graphic, color.A, _fadeTime);
    }

    private void Show()
    {
        if (graphic != null) graphic.Transform.LocalRotation = Turn.About(Vector3.UnitZ, -wheelAngle);
    }
}
