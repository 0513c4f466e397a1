using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Keys that the game uses.</summary>
public enum Key
{
    None, A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    Space, Enter, Escape, Tab, Backspace, Delete, Insert, Home, End, PageUp, PageDown,
    Left, Right, Up, Down, LeftShift, RightShift, LeftControl, RightControl, LeftAlt, RightAlt,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12, Plus, Minus, Comma, Period, Slash, Backquote,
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
    public static bool AnyKey => InputState.AnyKey;

    /// <summary>The key reads as not pressed for the rest of the frame.</summary>
    public static void Take(Key key) => InputState.Take(key);

    public static Vector2 MousePosition => InputState.Mouse;
    public static Vector2 MouseMovement => InputState.MouseMovement;

    /// <summary>0 left, 1 right, 2 middle.</summary>
    public static bool MousePressed(int button) => InputState.ButtonPressed(button);
    public static bool MouseHeld(int button) => InputState.ButtonHeld(button);
    public static bool MouseReleased(int button) => InputState.ButtonReleased(button);

    /// <summary>Notches forwards.</summary>
    public static float Wheel => InputState.Wheel;

    public static IReadOnlyList<Touch> Touches => InputState.Touches;

    /// <summary>Text typed in this frame.</summary>
    public static string Typed => InputState.Typed;

    /// <summary>Tilt is 0 on a desktop.</summary>
    public static Vector3 Tilt => Vector3.Zero;

    /// <summary>Does nothing on a desktop.</summary>
    public static void Haptic(float strength) { }
}

/// <summary>What the window reported, or what a test pretends.</summary>
internal static class InputState
{
    private static readonly HashSet<Key> held = [], pressed = [], released = [];
    private static readonly bool[] buttons = new bool[3], buttonsPressed = new bool[3], buttonsReleased = new bool[3];

    public static Vector2 Mouse { get; private set; }
    public static Vector2 MouseMovement { get; private set; }
    public static float Wheel { get; private set; }
    public static string Typed { get; private set; } = "";
    public static List<Touch> Touches { get; } = [];
    public static bool AnyKey => held.Count > 0;

    public static bool Pressed(Key key) => pressed.Contains(key);
    public static bool Held(Key key) => held.Contains(key);
    public static bool Released(Key key) => released.Contains(key);
    public static void Take(Key key) => pressed.Remove(key);
    public static bool ButtonPressed(int b) => Input.Enabled && buttonsPressed[b];
    public static bool ButtonHeld(int b) => Input.Enabled && buttons[b];
    public static bool ButtonReleased(int b) => Input.Enabled && buttonsReleased[b];
}
