/*
 * Collects reported events in a queue and turns them into one frame's keys, buttons, pointer,
 * wheel and text. Advance clears what lasts a single frame, releases everything if focus was lost,
 * then folds events in order until one has to wait for the next frame. Only then do the wheel's
 * touches and the gestures advance, since they read the finished state. Input is the public face
 * and hides pointer, wheel and touches while it is disabled.
 */
using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Folds what devices reported since the last frame into the state of this one.</summary>
internal static class InputState
{
    /// <summary>
    /// Keys index the arrays directly, which works because Key counts up from 0 without gaps.
    /// </summary>
    private static readonly int keyCount = Enum.GetValues<Key>().Length;
    private static readonly bool[] held = new bool[keyCount], pressed = new bool[keyCount], released = new bool[keyCount], repeated = new bool[keyCount];
    private static readonly bool[] buttons = new bool[3], buttonsPressed = new bool[3], buttonsReleased = new bool[3];
    private static readonly List<InputEvent> queue = [];
    private static readonly List<Touch> none = [];
    private static readonly System.Text.StringBuilder typing = new();
    /// <summary>
    /// Where the pointer was when button 0 went down; WaitsForNext measures the drag from here.
    /// </summary>
    private static Vector2 pressedAt;
    private static float wheel;
    private static bool hadFocus = true;

    static InputState() => Services.OnReset(Reset);

    public static Vector2 Mouse { get; private set; }
    public static Vector2 MouseMovement { get; private set; }
    public static float Wheel => Input.Enabled ? wheel : 0;
    public static string Typed { get; private set; } = "";
    public static IReadOnlyList<Touch> Touches => Input.Enabled ? WheelTouches.Current : none;
    public static bool AnyKey { get; private set; }

    public static bool Pressed(Key key) => pressed[(int)key];
    public static bool Held(Key key) => held[(int)key];
    public static bool Released(Key key) => released[(int)key];
    public static bool Repeated(Key key) => pressed[(int)key] || repeated[(int)key];
    public static bool ButtonPressed(int b) => Input.Enabled && buttonsPressed[b];
    public static bool ButtonHeld(int b) => Input.Enabled && buttons[b];
    public static bool ButtonReleased(int b) => Input.Enabled && buttonsReleased[b];

    /// <summary>
    /// Held and Released are untouched, so a taken key still reads as down.
    /// </summary>
    public static void Take(Key key) => pressed[(int)key] = repeated[(int)key] = false;

    /// <summary>Counts in the next frame.</summary>
    public static void Report(InputEvent e) => queue.Add(e);

    public static void Advance()
    {
        // Must precede ReleaseAll, whose releases belong to this frame and would otherwise be
        // wiped.
        Clear();
        if (hadFocus && !Screen.IsFocused) ReleaseAll();
        hadFocus = Screen.IsFocused;
        var before = Mouse;
        // The first event that must wait holds back all behind it, which keeps their order. Down,
        // up, down on one button gives a press and a release now and the second press in the next
        // frame.
        var taken = 0;
        while (taken < queue.Count && !WaitsForNext(queue[taken])) Fold(queue[taken++]);
        queue.RemoveRange(0, taken);
        MouseMovement = Mouse - before;
        if (typing.Length > 0) Typed = typing.ToString();
        // Gets the field, not the property, so the touches run on and end even while Input is
        // disabled. Has to come before GestureReader, which reads them.
        WheelTouches.Advance(wheel, Mouse);
        GestureReader.Advance();
    }

    /// <summary>
    /// Within a slow frame the second click, and the pointer that moves on after a click or drags what it has pressed: each end counts where it was made.
    /// And the letter after a Backspace, which would delete it.
    /// </summary>
    private static bool WaitsForNext(InputEvent e) => e.Kind switch
    {
        InputKind.ButtonDown => buttonsPressed[e.Code],
        InputKind.Type => Repeated(Key.Backspace),
        InputKind.Move => buttonsReleased[0] || buttonsPressed[0] && Vector2.Distance(e.Position, pressedAt) >= GestureReader.SwipePixels,
        _ => false,
    };

    private static void Fold(InputEvent e)
    {
        switch (e.Kind)
        {
            case InputKind.KeyDown:
                // A repeated down is ignored, so Pressed is not raised again for a key already
                // held. Down and up in one frame leave both pressed and released set, with held
                // false.
                if (held[e.Code]) break;
                held[e.Code] = pressed[e.Code] = AnyKey = true;
                break;
            case InputKind.KeyUp:
                if (!held[e.Code]) break;
                held[e.Code] = false;
                released[e.Code] = true;
                break;
            case InputKind.KeyRepeat: repeated[e.Code] = true; break;
            case InputKind.ButtonDown:
                if (buttons[e.Code]) break;
                buttons[e.Code] = buttonsPressed[e.Code] = true;
                // Moves queued before the press are already folded, so this is the place of the
                // click itself.
                if (e.Code == 0) pressedAt = Mouse;
                break;
            case InputKind.ButtonUp:
                if (!buttons[e.Code]) break;
                buttons[e.Code] = false;
                buttonsReleased[e.Code] = true;
                break;
            case InputKind.Move: Mouse = e.Position; break;
            case InputKind.Wheel: wheel += e.Amount; break;
            case InputKind.Type: typing.Append(char.ConvertFromUtf32(e.Code)); break;
        }
    }

    private static void Clear()
    {
        Array.Clear(pressed);
        Array.Clear(released);
        Array.Clear(repeated);
        Array.Clear(buttonsPressed);
        Array.Clear(buttonsReleased);
        typing.Clear();
        (AnyKey, wheel, Typed) = (false, 0, "");
    }

    /// <summary>Keys let go while another window has the focus are never reported.</summary>
    private static void ReleaseAll()
    {
        // Events still waiting are dropped, or a queued press could leave a key held after the
        // release. The loops may cover all keys and buttons because Fold skips those that are not
        // down.
        queue.Clear();
        for (var i = 0; i < held.Length; i++) Fold(new InputEvent(InputKind.KeyUp, i));
        for (var i = 0; i < buttons.Length; i++) Fold(new InputEvent(InputKind.ButtonUp, i));
    }

    private static void Reset()
    {
        Clear();
        queue.Clear();
        Array.Clear(held);
        Array.Clear(buttons);
        (Mouse, MouseMovement, hadFocus, Input.Enabled, SyntheticInput.IsAlone) = (default, default, true, true, false);
        WheelTouches.Reset();
        // Ends a running gesture without reporting it; the next line then drops the listeners.
        GestureReader.Reset();
        Gestures.Reset();
    }
}
