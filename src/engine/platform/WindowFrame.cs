using System.Diagnostics;
using System.Numerics;
using Raylib_cs;

namespace Haulvane.Engine;

/// <summary>How large the window is, where it lies, and whether it fills its display. The game counts pixels.</summary>
internal static class WindowFrame
{
    /// <summary>What the window's title and the desktop's own bar take of a display's height.</summary>
    private const int Bars = 80;

    private static (int Width, int Height, bool FullScreen)? request;
    private static long displayRead, moving;

    /// <summary>The library counts a Mac's windows and displays in units that may hold several pixels.</summary>
    private static float Unit => OperatingSystem.IsMacOS() ? Screen.Density : 1;

    /// <summary>A wish is due. Whoever left the full screen of a Mac gets there after a second, and no size is heeded on the way.</summary>
    public static bool IsAsked => request != null && Stopwatch.GetElapsedTime(moving).TotalSeconds > 2;

    public static void Request(int width, int height, bool fullScreen) => request = (width, height, fullScreen);

    public static void Forget() => (request, Screen.IsFullScreen) = (null, false);

    public static void Apply()
    {
        if (request is not { } wish) return;
        request = null;
        displayRead = 0;
        if (wish.FullScreen != Screen.IsFullScreen)
        {
            Fill(wish.FullScreen);
            Screen.IsFullScreen = wish.FullScreen;
            if (OperatingSystem.IsMacOS())
            {
                displayRead = moving = Stopwatch.GetTimestamp();
                if (!wish.FullScreen) request = wish;
                return;
            }
        }
        if (!wish.FullScreen) Resize((int)(wish.Width / Unit), (int)(wish.Height / Unit));
    }

    public static void Read()
    {
        // Put away it has no size under Windows, and the layout would follow.
        if (Raylib.IsWindowMinimized()) return;
        Screen.Width = Math.Max(1, Raylib.GetRenderWidth());
        Screen.Height = Math.Max(1, Raylib.GetRenderHeight());
        // The display answers slowly, and rarely anything new.
        if (displayRead != 0 && Stopwatch.GetElapsedTime(displayRead).TotalSeconds < 2) return;
        displayRead = Stopwatch.GetTimestamp();
        Screen.Density = Math.Clamp(Raylib.GetWindowScaleDPI().X, 1, 4);
        var monitor = Raylib.GetCurrentMonitor();
        Screen.DisplayWidth = (int)(Raylib.GetMonitorWidth(monitor) * Unit);
        Screen.DisplayHeight = (int)(Raylib.GetMonitorHeight(monitor) * Unit);
        // The window's own green button leads there and back too.
        if (OperatingSystem.IsMacOS()) Screen.IsFullScreen = NativeWindow.HasOwnSpace;
    }

    /// <summary>The library puts a new window into the middle without its title, which on a small display would lie above it.</summary>
    public static void MakeRoomForTitle()
    {
        if (Screen.Width < Screen.DisplayWidth && Screen.Height + Bars <= Screen.DisplayHeight || OperatingSystem.IsLinux() && !LinuxDesktop.HasTitles()) return;
        var monitor = Raylib.GetCurrentMonitor();
        var corner = Raylib.GetMonitorPosition(monitor);
        // What the player gets who makes it smaller.
        Raylib.SetWindowSize(Raylib.GetMonitorWidth(monitor) - 2 * Bars, Raylib.GetMonitorHeight(monitor) - 2 * Bars);
        Raylib.SetWindowPosition((int)corner.X + Bars, (int)corner.Y + Bars);
        Raylib.MaximizeWindow();
        // The desktop answers after a moment.
        for (var i = 0; i < 20; i++)
        {
            Thread.Sleep(10);
            Raylib.PollInputEvents();
        }
        Read();
    }

    private static void Fill(bool fullScreen)
    {
        if (OperatingSystem.IsMacOS()) { NativeWindow.ToggleOwnSpace(); return; }
        bool isBare = Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);
        if (!isBare && OperatingSystem.IsLinux() && LinuxDesktop.FillDisplay(fullScreen)) return;
        // The size to come back to is not that of a maximised one.
        if (fullScreen && Raylib.IsWindowMaximized()) Raylib.RestoreWindow();
        if (isBare != fullScreen) Raylib.ToggleBorderlessWindowed();
        // Else it would lie over whatever the player turns to.
        Raylib.ClearWindowState(ConfigFlags.TopmostWindow);
    }

    private static void Resize(int width, int height)
    {
        var monitor = Raylib.GetCurrentMonitor();
        var corner = Raylib.GetMonitorPosition(monitor);
        var free = new Vector2(Raylib.GetMonitorWidth(monitor) - width, Raylib.GetMonitorHeight(monitor) - height);
        bool wasMaximized = Raylib.IsWindowMaximized();
        if (wasMaximized) Raylib.RestoreWindow();
        var place = Raylib.GetWindowPosition() - corner;
        Raylib.SetWindowSize(width, height);
        if (!wasMaximized && place.X <= free.X && place.Y <= free.Y) return;
        // It would reach beyond the display, with its title perhaps.
        var middle = corner + Vector2.Max(Vector2.Zero, free / 2);
        Raylib.SetWindowPosition((int)middle.X, (int)middle.Y);
    }
}
