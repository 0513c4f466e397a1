using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>In a window or over the whole display: remembered with the last size of the window.</summary>
public static class DesktopDisplaySettings
{
    public const string ModeKey = "DesktopDisplay.Windowed", WidthKey = "DesktopDisplay.WindowWidth", HeightKey = "DesktopDisplay.WindowHeight";
    private const float LargestShare = 0.85f;
    private const int WidestAtFirst = 1600;

    /// <summary>The window's size when the player had not yet pulled at it.</summary>
    private static (int Width, int Height) given;

    public static bool IsSupported => OperatingSystem.IsWindows() || OperatingSystem.IsMacOS() || OperatingSystem.IsLinux();
    public static bool IsWindowed => !Screen.IsFullScreen;

    /// <summary>All else on the desktop is shown larger. A Mac does that to the window too.</summary>
    private static bool IsTiny => Screen.Density > 1 && !OperatingSystem.IsMacOS();

    [AtStart(StartPhase.BeforeFirstScene)]
    public static void Restore()
    {
        given = (Screen.Width, Screen.Height);
        if (!IsSupported) return;
        if (Preferences.Has(ModeKey)) Apply(Preferences.GetInt(ModeKey) == 1);
        else if (Screen.DisplayWidth > 0 && (IsTiny || Screen.Width > Screen.DisplayWidth || Screen.Height > Screen.DisplayHeight)) Apply(windowed: true);
    }

    /// <summary>At the end of the program. A window that nobody has touched opens next time as on the first day.</summary>
    public static void KeepSize()
    {
        if (!IsSupported || !IsWindowed || (Screen.Width, Screen.Height) == given) return;
        StoreSize();
        Preferences.SetInt(ModeKey, 1);
    }

    public static void Select(bool windowed)
    {
        if (!IsSupported) return;
        if (IsWindowed && !windowed) StoreSize();
        Preferences.SetInt(ModeKey, windowed ? 1 : 0);
        Preferences.Save();
        Apply(windowed);
    }

    public static void Apply(bool windowed)
    {
        var (width, height) = (Screen.DisplayWidth > 0 ? Screen.DisplayWidth : Screen.Width, Screen.DisplayHeight > 0 ? Screen.DisplayHeight : Screen.Height);
        if (windowed) given = (width, height) = WindowSize(width, height, Screen.Density);
        Screen.SetSize(width, height, !windowed);
    }

    /// <summary>The stored size, or a wide one that leaves the edges of the display free.</summary>
    internal static (int Width, int Height) WindowSize(int displayWidth, int displayHeight, float density)
    {
        var (mostWidth, mostHeight) = (Math.Max(1, Nearest(displayWidth * LargestShare)), Math.Max(1, Nearest(displayHeight * LargestShare)));
        var width = Math.Min(Nearest(WidestAtFirst * density), Math.Min(mostWidth, Nearest(mostHeight * 16 / 9f)));
        var height = Nearest(width * 9 / 16f);
        return (Stored(WidthKey, width, mostWidth), Stored(HeightKey, height, mostHeight));
    }

    private static void StoreSize()
    {
        Preferences.SetInt(WidthKey, Screen.Width);
        Preferences.SetInt(HeightKey, Screen.Height);
    }

    private static int Stored(string key, int fallback, int most) => Preferences.GetInt(key, fallback) is var value && value > 0 ? Math.Min(value, most) : fallback;

    private static int Nearest(float x) => (int)MathF.Round(x);
}
