using System.Runtime.InteropServices;

namespace Haulvane.Engine;

/// <summary>Why the program ends, told where somebody reads it although no window can say it.</summary>
public static partial class LastWords
{
    private static bool isWatched = true;

    /// <summary>Whoever starts the game on Windows with a click sees no console.</summary>
    private static bool IsConsoleRead => !OperatingSystem.IsWindows() || Console.OpenStandardError() != Stream.Null;

    /// <summary>For a run without hands: nobody would close a box. On Windows the game has no console of its own, and writes to that of whoever started it.</summary>
    public static void GoToConsole()
    {
        isWatched = false;
        if (!IsConsoleRead) AttachConsole(uint.MaxValue);
    }

    public static void Say(string reason)
    {
        PlatformLog.Error(reason);
        Show(reason);
    }

    /// <summary>An error that nobody caught.</summary>
    public static void Say(Exception error)
    {
        PlatformLog.Exception(error, "Nobody caught");
        Show($"The game can't go on.\n{error.GetType().Name}: {error.Message}");
    }

    private static void Show(string reason)
    {
        const uint Error = 0x10;
        if (isWatched && !IsConsoleRead) MessageBoxW(0, reason, "Haulvane", Error);
    }

    [LibraryImport("kernel32")] private static partial int AttachConsole(uint process);
    [LibraryImport("user32", StringMarshalling = StringMarshalling.Utf16)] private static partial int MessageBoxW(nint owner, string text, string caption, uint kind);
}
