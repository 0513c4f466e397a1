using System.Diagnostics;
using System.Numerics;
using Raylib_cs;

namespace Haulvane.Engine;

/// <summary>Reads keyboard and mouse of the open window, after each time that the library looked at them.</summary>
internal static class WindowInput
{
    private static readonly KeyboardKey[] codes = MakeCodes();
    private static readonly Dictionary<KeyboardKey, Key> keys = codes.Select((code, i) => (code, (Key)i)).Where(x => x.Item2 != Key.None).ToDictionary(x => x.code, x => x.Item2);
    private static readonly bool[] keysDown = new bool[codes.Length], buttonsDown = new bool[3], leftHeld = new bool[3];
    private static Vector2 lastMouse = new(-1);
    private static long uncovered;
    private static bool hadFocus, wasOver;

    public static void Read()
    {
        ReadKeys();
        for (int rune; (rune = Raylib.GetCharPressed()) != 0;)
            if (System.Text.Rune.IsValid(rune)) InputState.Report(new(InputKind.Type, rune));
        ReadMouse();
    }

    /// <summary>
    /// Before each look of the library. It compares states, and misses a click whose two ends come at once, as touchpads send a tap.
    /// Told that each button is the other way round, it finds them all.
    /// </summary>
    public static unsafe void Prepare()
    {
        const uint ButtonUp = 5, ButtonDown = 6;
        for (var i = 0; i < buttonsDown.Length; i++)
        {
            var opposite = new AutomationEvent { Type = buttonsDown[i] ? ButtonUp : ButtonDown };
            opposite.Params[0] = i;
            Raylib.PlayAutomationEvent(opposite);
        }
    }

    private static void ReadKeys()
    {
        // A key that went down and up since the last frame is only found here.
        for (int code; (code = Raylib.GetKeyPressed()) != 0;)
        {
            if (!keys.TryGetValue((KeyboardKey)code, out var key) || keysDown[(int)key] || Raylib.IsKeyDown((KeyboardKey)code)) continue;
            InputState.Report(new(InputKind.KeyDown, (int)key));
            InputState.Report(new(InputKind.KeyUp, (int)key));
        }
        for (var i = 1; i < codes.Length; i++)
        {
            bool down = Raylib.IsKeyDown(codes[i]);
            if (down != keysDown[i]) InputState.Report(new(down ? InputKind.KeyDown : InputKind.KeyUp, i));
            else if (down && Raylib.IsKeyPressedRepeat(codes[i])) InputState.Report(new(InputKind.KeyRepeat, i));
            keysDown[i] = down;
        }
    }

    private static void ReadMouse()
    {
        // The library counts in units of the desktop, which may be larger than pixels.
        var scale = new Vector2(Screen.Width / (float)Math.Max(1, Raylib.GetScreenWidth()), Screen.Height / (float)Math.Max(1, Raylib.GetScreenHeight()));
        var mouse = Raylib.GetMousePosition() * scale;
        mouse.Y = Screen.Height - mouse.Y;
        // A resting mouse moves too when the window changes its size.
        if (mouse != lastMouse) InputState.Report(new(InputKind.Move, Position: mouse));
        lastMouse = mouse;
        bool isOver = Raylib.IsCursorOnScreen();
        if (OperatingSystem.IsWindows() ? Raylib.IsWindowResized() : OperatingSystem.IsLinux() && isOver && !wasOver) uncovered = Stopwatch.GetTimestamp();
        wasOver = isOver;
        bool isFocused = Raylib.IsWindowFocused();
        for (var i = 0; i < buttonsDown.Length; i++) ReadButton(i, hadFocus && !isFocused);
        hadFocus = isFocused;
        // Its X is what two fingers do sideways.
        if (Raylib.GetMouseWheelMoveV().Y is var wheel && wheel != 0) InputState.Report(new(InputKind.Wheel, Amount: wheel));
    }

    private static void ReadButton(int i, bool losesFocus)
    {
        bool down = Raylib.IsMouseButtonPressed((MouseButton)i);
        if (!down && !Raylib.IsMouseButtonReleased((MouseButton)i)) return;
        var hasBothEnds = down == buttonsDown[i];
        if (hasBothEnds && !IsStray(i)) ReportButton(i, !down);
        ReportButton(i, down);
        (buttonsDown[i], leftHeld[i]) = (down, losesFocus && !hasBothEnds && !down);
    }

    /// <summary>
    /// The end of a press that was not for the game comes alone, and would pass for a whole click. Leaving the window lets go what is still held, and it really ends later.
    /// Under Windows two clicks on the title make the window larger, and the second one ends over the game.
    /// Under Linux a click closes another program's menu, which has the pointer for itself until then, and ends over the game.
    /// </summary>
    private static bool IsStray(int i) => leftHeld[i] || Stopwatch.GetElapsedTime(uncovered).TotalSeconds < 0.5;

    private static void ReportButton(int i, bool down) => InputState.Report(new(down ? InputKind.ButtonDown : InputKind.ButtonUp, i));

    private static KeyboardKey[] MakeCodes()
    {
        var all = new KeyboardKey[Enum.GetValues<Key>().Length];
        foreach (var key in Enum.GetValues<Key>())
            all[(int)key] = key switch
            {
                Key.None => KeyboardKey.Null,
                >= Key.A and <= Key.Z => KeyboardKey.A + (key - Key.A),
                >= Key.D0 and <= Key.D9 => KeyboardKey.Zero + (key - Key.D0),
                >= Key.F1 and <= Key.F12 => KeyboardKey.F1 + (key - Key.F1),
                Key.Plus => KeyboardKey.Equal,
                Key.Backquote => KeyboardKey.Grave,
                _ => Enum.Parse<KeyboardKey>(key.ToString()),
            };
        return all;
    }
}
