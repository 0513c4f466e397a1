/*
 * Turns held arrows and keys into wheelAngle, which MobileInputManager reads through
 * GetClampedValue. Each frame OnFrame polls the keyboard, joins it with the on-screen arrows and
 * lets Steer move the angle by a step scaled with frame time. ArrowController keeps its pressed
 * flag from pointer events, while KeyboardController rewrites its flags at each poll.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;

namespace Haulvane.Game.Truck;

/// <summary>Steers by two arrows on the screen, or by A, D and the arrow keys.</summary>
public sealed class ArrowManager : Component
{
    public ArrowController? LeftArrow, RightArrow;

    [Inject, NotScene] public VehicleChanger _vehicleChanger = null!;
    [NotScene] public float SmoothingForward = 0.4f, SmoothingBack = 2.5f, ReturnToCenterSpeed = 1;

    /// <summary>-1 to 1.</summary>
    [NotScene] public float wheelAngle;

    public KeyboardController Keyboard { get; } = new();

    public float GetClampedValue() => wheelAngle;

    public void UnpressAll()
    {
        if (LeftArrow != null) LeftArrow.isPressed = false;
        if (RightArrow != null) RightArrow.isPressed = false;
        (Keyboard.isPressedLeft, Keyboard.isPressedRight) = (false, false);
    }

    protected override void OnStart()
    {
        // The configured values replace the defaults of the fields, with one rate for both
        // directions of travel.
        SmoothingForward = SmoothingBack = PhysicsConfig.Instance.ControllArrowSmoothing;
        ReturnToCenterSpeed = PhysicsConfig.Instance.ControllSteeringReturnSpeed;
    }

    protected override void OnFrame()
    {
        if (_vehicleChanger?.CurrentVehicle.Value is not { } truck || !truck.Exists()) return;
        Keyboard.KeyboardControl();
        var left = Keyboard.isPressedLeft || LeftArrow is { isPressed: true };
        var right = Keyboard.isPressedRight || RightArrow is { isPressed: true };
        // The rates are angle per second: at 2, the wheel goes from the centre to full lock in
        // half a second. Neutral takes the rate for reverse.
        Steer(left, right, (truck.transmission.Gear > 0 ? SmoothingForward : SmoothingBack) * Time.Delta, ReturnToCenterSpeed * Time.Delta);
    }

    internal void Steer(bool left, bool right, float step, float back)
    {
        if (left) wheelAngle -= step;
        if (right) wheelAngle += step;
        // Both sides held cancel out and the angle stays. With neither held, it shrinks by back
        // but cannot cross the centre: at step 0.04 and back 0.016, 0.3 becomes 0.284, while 0.03
        // is within one step and becomes 0.
        if (!left && !right) wheelAngle = MathF.Abs(wheelAngle) > step ? MathF.CopySign(MathF.Max(0, MathF.Abs(wheelAngle) - back), wheelAngle) : 0;
        wheelAngle = Math.Clamp(wheelAngle, -1, 1);
    }
}

public sealed class KeyboardController
{
    public bool isPressedLeft, isPressedRight;

    public void KeyboardControl()
    {
        isPressedLeft = Input.Held(Key.A) || Input.Held(Key.Left);
        isPressedRight = Input.Held(Key.D) || Input.Held(Key.Right);
    }
}

/// <summary>An arrow that is held down.</summary>
public sealed class ArrowController : Component
{
    [NotScene] public bool isPressed;

    protected override void OnStart()
    {
        var pointer = Get<UiPointer>() ?? Object.Add<UiPointer>();
        pointer.Down += _ => isPressed = true;
        pointer.Up += _ => isPressed = false;
        // A finger that slides off the arrow lets it go; otherwise the arrow could stay pressed
        // when the finger is lifted elsewhere.
        pointer.Exit += _ => isPressed = false;
    }
}
