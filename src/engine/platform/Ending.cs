using System.Runtime.InteropServices;

namespace Haulvane.Engine;

/// <summary>Saves at loss of focus, and the orderly end of the program.</summary>
internal static class Ending
{
    private static readonly List<PosixSignalRegistration> signals = [];
    private static bool hadFocus = true;

    public static void Watch()
    {
        Loop.Input += WatchFocus;
        Loop.FrameEnd += EndWhenAsked;
    }

    /// <summary>The system's wish that the program stops is an ordinary quit; a second one ends it by force.</summary>
    public static void HeedSignals()
    {
        if (signals.Count > 0) return;
        foreach (var signal in new[] { PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP, PosixSignal.SIGQUIT })
            signals.Add(PosixSignalRegistration.Create(signal, static context =>
            {
                context.Cancel = !Platform.IsQuitting;
                Platform.Quit();
            }));
    }

    /// <summary>The next run starts with the window in front.</summary>
    public static void Reset() => hadFocus = true;

    private static void WatchFocus()
    {
        if (Screen.IsFocused == hadFocus) return;
        hadFocus = Screen.IsFocused;
        if (!hadFocus) Preferences.Save();
    }

    private static void EndWhenAsked()
    {
        if (!Platform.IsQuitting || Platform.HasEnded) return;
        // The same saves are made as when the player turns to another window.
        if (Screen.IsFocused)
        {
            Screen.IsFocused = hadFocus = false;
            Loop.TellFocus(false);
        }
        Loop.TellQuit();
        Scenes.DestroyAll();
        Preferences.Save();
        Platform.HasEnded = true;
    }
}
