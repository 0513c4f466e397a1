using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.UI;

namespace Haulvane.Game.Emulator;

/// <summary>Whether the disk takes what the player has earned. He is told once while he plays, and once more at the end.</summary>
public static class Saving
{
    private static volatile string? failure;
    private static volatile bool isTold;

    static Saving() => Services.OnReset(static () => (failure, isTold) = (null, false));

    /// <summary>In the player's language; null when the last save went well.</summary>
    public static string? Failure => failure;

    /// <summary>From any thread.</summary>
    internal static bool Try(Action write)
    {
        try
        {
            write();
            failure = null;
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error("The player could not be saved: " + e.Message);
            failure = Localization.Format("save.failed", Folders.Persistent);
            if (isTold) return false;
            isTold = true;
            MainThread.Call(static () => { if (failure is { } text) UISystemMessage.instance.ShowText(text); });
            return false;
        }
    }
}
