using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.UI;

namespace Haulvane.Game.Emulator;

/// <summary>Whether the disk takes what the player has earned, and gives it back. He is told while he plays, once for each trouble, and once more at the end if it lasts.</summary>
public static class Saving
{
    private static volatile string? failure, loss;
    private static volatile bool isTold;

    static Saving() => Services.OnReset(static () => (failure, loss, isTold) = (null, null, false));

    /// <summary>In the player's language; null when the last save went well.</summary>
    public static string? Failure => failure;

    /// <summary>From any thread.</summary>
    internal static bool Try(Action write)
    {
        try
        {
            write();
            (failure, isTold) = (null, false);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error("The player could not be saved: " + e.Message);
            failure = Localization.Format("save.failed", Folders.Persistent);
            if (isTold) return false;
            isTold = true;
            Tell();
            return false;
        }
    }

    /// <summary>The start tries again and again. Meanwhile its screen names the file, or the folder that lets nobody in.</summary>
    internal static Exception CantRead(string path)
    {
        var shut = new[] { path, Path.GetDirectoryName(path)! }.FirstOrDefault(Path.Exists, Folders.Persistent);
        failure = Localization.Format("save.unreadable", shut);
        return new UnauthorizedAccessException($"{path} can't be read, nor a copy of it.");
    }

    /// <summary>A part of the save is damaged or missing everywhere, or only an older one could be read. One notice speaks for all of them.</summary>
    internal static void TellLoss()
    {
        loss = Localization.Format("save.damaged", Folders.Persistent);
        Tell();
    }

    private static void Tell() => MainThread.Call(static () => UISystemMessage.instance.Warn(TakeNotice));

    /// <summary>What has mended itself before the player could see it is no news.</summary>
    private static string TakeNotice()
    {
        var notice = string.Join('\n', new[] { loss, failure }.OfType<string>());
        loss = null;
        return notice;
    }
}
