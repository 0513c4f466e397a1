using System.Numerics;

namespace Haulvane.Engine;

/// <summary>On-screen wheel that is turned by dragging around its centre; right is positive. It stands on the object of its rectangle.</summary>
public sealed class SteeringWheel : Component
{
    /// <summary>Degrees either way.</summary>
    public float maximumSteeringAngle = 120;

    /// <summary>Whole deflections a second: towards the hand while held, and back to the middle.</summary>
    public float rotationSpeed = 4, returnToCenterSpeed = 2;

    /// <summary>What turns; the object itself when null.</summary>
    public SceneObject? graphic;

    [NotScene] public float wheelAngle, wheelAngleTarget;
    [NotScene] public bool wheelBeingHeld;

    /// <summary>-1 to 1: which way keys turn it while no hand does.</summary>
    [NotScene] public int keys;

    private Vector2 hand;

    /// <summary>-1 to 1.</summary>
    public float GetClampedValue() => maximumSteeringAngle > 0 ? Math.Clamp(wheelAngle / maximumSteeringAngle, -1, 1) : 0;

    /// <summary>Let go and in the middle at once.</summary>
    public void UnpressAll()
    {
        (wheelAngle, wheelAngleTarget, wheelBeingHeld, keys) = (0, 0, false, 0);
        Show();
    }

    protected internal override void OnWake()
    {
        var pointer = Get<UiPointer>() ?? Object.Add<UiPointer>();
        pointer.Down += e => (wheelBeingHeld, wheelAngleTarget, hand) = (true, wheelAngle, FromCenter(e));
        pointer.Drag += Turn;
        pointer.Up += _ => (wheelBeingHeld, wheelAngleTarget) = (false, 0);
    }

    protected internal override void OnDisable() => UnpressAll();

    protected internal override void OnFrame()
    {
        var step = (wheelBeingHeld || keys != 0 ? rotationSpeed : returnToCenterSpeed) * maximumSteeringAngle * Time.Delta;
        wheelAngle += Math.Clamp((wheelBeingHeld ? wheelAngleTarget : keys * maximumSteeringAngle) - wheelAngle, -step, step);
        Show();
    }

    private void Turn(PointerEvent e)
    {
        if (!wheelBeingHeld) return;
        var now = FromCenter(e);
        // Over the middle a direction means nothing.
        if (now.LengthSquared() < 25 || hand.LengthSquared() < 25) { hand = now; return; }
        var turned = MathF.Atan2(hand.Y * now.X - hand.X * now.Y, Vector2.Dot(hand, now)) * 180 / MathF.PI;
        wheelAngleTarget = Math.Clamp(wheelAngleTarget + turned, -maximumSteeringAngle, maximumSteeringAngle);
        hand = now;
    }

    private Vector2 FromCenter(PointerEvent e)
    {
        // Measured without the wheel's own turn, which changes under the hand.
        var corners = Get<UiRect>()!.WorldCorners();
        var center = (corners[0] + corners[2]) / 2;
        return e.Position - new Vector2(center.X, center.Y);
    }

    private void Show() => (graphic ?? Object).Transform.LocalRotation = Engine.Turn.About(Vector3.UnitZ, -wheelAngle);
}
