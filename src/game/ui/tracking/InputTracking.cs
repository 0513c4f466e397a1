using Haulvane.Engine;

namespace Haulvane.Game.UI;

// For controls that a scene adds. The road's steering has its own, of the same names: see Truck.ArrowManager.

/// <summary>Knows whether a finger is on an element. One that slides off lets go.</summary>
public sealed class ArrowController : Component
{
    [NotScene] public bool isPressed;

    public void InitEventsSystem()
    {
        var pointer = Get<UiPointer>() ?? Object.Add<UiPointer>();
        pointer.Down += PressEvent;
        pointer.Up += ReleaseEvent;
        pointer.Exit += ReleaseEvent;
    }

    protected override void OnStart() => InitEventsSystem();

    private void PressEvent(PointerEvent e) => isPressed = true;
    private void ReleaseEvent(PointerEvent e) => isPressed = false;
}

/// <summary>Follows presses and releases of the keys for left and right, not how many of them are held.</summary>
public sealed class KeyboardController : Component
{
    [NotScene] public bool isPressedLeft, isPressedRight;

    /// <summary>Once a frame.</summary>
    public void KeyboardControl()
    {
        Follow(ref isPressedLeft, Key.A, Key.Left);
        Follow(ref isPressedRight, Key.D, Key.Right);
    }

    private static void Follow(ref bool isPressed, Key letter, Key arrow)
    {
        if (Input.Pressed(letter) || Input.Pressed(arrow)) isPressed = true;
        if (Input.Released(letter) || Input.Released(arrow)) isPressed = false;
    }
}

/// <summary>Holds what a test of two fingers shows.</summary>
public sealed class EditorDoubleTouchTest : Component
{
    public enum State { Idle = 0, WaitForZero = 1, WaitForOne = 2, One = 3 }

    public UiCanvas? Canvas;
    public UiImage? ZeroTapImage, OneTapImage;
    public State CurrentState;

    [field: NotScene] public bool IsDoubleTouch { get; set; }
    [field: NotScene] public Touch ZeroTouch { get; set; }
    [field: NotScene] public Touch OneTouch { get; set; }
}
