using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Keys that the game uses.</summary>
public enum Key
{
    None, A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    Space, Enter, Escape, Tab, Backspace, Delete, Insert, Home, End, PageUp, PageDown,
    Left, Right, Up, Down, LeftShift, RightShift, LeftControl, RightControl, LeftAlt, RightAlt,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12, Plus, Minus, Comma, Period, Slash, Backquote, LeftSuper, RightSuper,
}

public enum TouchPhase { Began, Moved, Resting, Ended }

public readonly record struct Touch(int Id, Vector2 Position, TouchPhase Phase);

/// <summary>Keys, pointer and touches of this frame. Places are pixels from the bottom left.</summary>
public static class Input
{
    /// <summary>Switches pointers and gestures off as a whole; keys go on.</summary>
    public static bool Enabled { get; set; } = true;

    /// <summary>Went down in this frame; true for exactly one frame.</summary>
    public static bool Pressed(Key key) => InputState.Pressed(key);
    public static bool Held(Key key) => InputState.Held(key);
    public static bool Released(Key key) => InputState.Released(key);

    /// <summary>Went down in this frame, or is held so long that it repeats, as in typing.</summary>
    public static bool Repeated(Key key) => InputState.Repeated(key);

    /// <summary>Any key went down in this frame.</summary>
    public static bool AnyKey => InputState.AnyKey;

    /// <summary>The key reads as not pressed for the rest of the frame.</summary>
    public static void Take(Key key) => InputState.Take(key);

    /// <summary>Pressed in this frame, and now for nobody else.</summary>
    public static bool TakePressed(Key key)
    {
        if (!Pressed(key)) return false;
        Take(key);
        return true;
    }

    public static Vector2 MousePosition => InputState.Mouse;
    public static Vector2 MouseMovement => InputState.MouseMovement;

    /// <summary>0 left, 1 right, 2 middle.</summary>
    public static bool MousePressed(int button) => InputState.ButtonPressed(button);
    public static bool MouseHeld(int button) => InputState.ButtonHeld(button);
    public static bool MouseReleased(int button) => InputState.ButtonReleased(button);

    /// <summary>Notches forwards in this frame.</summary>
    public static float Wheel => InputState.Wheel;

    /// <summary>The wheel makes two touches around the pointer, which part or close; the left button is none.</summary>
    public static IReadOnlyList<Touch> Touches => InputState.Touches;

    /// <summary>Text typed in this frame.</summary>
    public static string Typed => InputState.Typed;

    /// <summary>Tilt is 0 on a desktop.</summary>
    public static Vector3 Tilt => Vector3.Zero;

    /// <summary>Does nothing on a desktop.</summary>
    public static void Haptic(float strength) { }
}
