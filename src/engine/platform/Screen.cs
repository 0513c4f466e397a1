namespace Haulvane.Engine;

/// <summary>The window. Without one (tests) it is as large as set by hand.</summary>
public static class Screen
{
    private const int FirstWidth = 1280, FirstHeight = 720;

    public static int Width { get; internal set; } = FirstWidth;
    public static int Height { get; internal set; } = FirstHeight;
    public static bool IsFocused { get; internal set; } = true;

    /// <summary>Minimised: there is nothing to see, and nothing is heard.</summary>
    public static bool IsPutAway { get; internal set; }

    /// <summary>The display that the window is on; 0 without a window.</summary>
    public static int DisplayWidth { get; internal set; }
    public static int DisplayHeight { get; internal set; }

    /// <summary>How much larger the player has the things of his desktop shown: 1 to 4.</summary>
    public static float Density { get; internal set; } = 1;

    /// <summary>Whether a window is open; without one nothing is drawn and all else runs.</summary>
    public static bool IsOpen { get; internal set; }

    /// <summary>Whether the window fills its display, without a border.</summary>
    public static bool IsFullScreen { get; internal set; }

    /// <summary>Counts from the next frame on.</summary>
    public static void SetSize(int width, int height, bool fullScreen = false) => WindowFrame.Request(width, height, fullScreen);

    /// <summary>Pretends a size, for tests without a window.</summary>
    public static void Pretend(int width, int height) { if (!IsOpen) (Width, Height) = (width, height); }

    /// <summary>Pretends that the window was left or entered, for tests: no real window is asked then.</summary>
    public static void PretendFocus(bool focused)
    {
        if (IsOpen && !SyntheticInput.IsAlone || focused == IsFocused) return;
        IsFocused = focused;
        Loop.TellFocus(focused);
    }

    internal static void Reset()
    {
        (IsFocused, IsPutAway) = (true, false);
        Pretend(FirstWidth, FirstHeight);
    }
}
