using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Emulator;

/// <summary>
/// The save files. A whole save is written into a folder of its own and takes the old one's place by renaming; the old one
/// stays as the last good copy. So a crash leaves the old or the new save, and a damaged file costs at most its own part.
/// </summary>
public static class DAOHelper
{
    private static string Folder => Folders.Persistent + "/Save";
    private static string NextFolder => Folder + ".next";
    private static string LastFolder => Folder + ".last";

    private static bool isSavingTogether;

    public static bool Exists(string fileName)
    {
        FinishSwap();
        return File.Exists($"{Folder}/{fileName}");
    }

    /// <summary>False when there is nothing to store or the disk refuses; the old file then stays.</summary>
    public static bool Store(string fileName, object? entity)
    {
        if (entity == null) return false;
        FinishSwap();
        var bytes = Records.Write(entity);
        if (!isSavingTogether) return Succeeds(() => Files.WriteWhole($"{Folder}/{fileName}", bytes));
        // One failure ends the whole save.
        File.WriteAllBytes($"{NextFolder}/{fileName}", bytes);
        return true;
    }

    /// <summary>All files that are stored meanwhile become the save at once.</summary>
    public static bool StoreTogether(Action store) => Succeeds(() =>
    {
        FinishSwap();
        Directory.CreateDirectory(NextFolder);
        isSavingTogether = true;
        try { store(); }
        finally { isSavingTogether = false; }
        // Half the time of flushing each file as it is written.
        foreach (var file in Directory.GetFiles(NextFolder)) Flush(file);
        Delete(LastFolder);
        if (Directory.Exists(Folder)) Directory.Move(Folder, LastFolder);
        Directory.Move(NextFolder, Folder);
    });

    /// <summary>None when there is no such file, or only a damaged one.</summary>
    /// <param name="isWhole">Whether nothing is missing in what was read.</param>
    public static T? Load<T>(string fileName, Func<T, bool>? isWhole = null) where T : class
    {
        FinishSwap();
        var path = $"{Folder}/{fileName}";
        if (!File.Exists(path)) return null;
        if (Read(path, isWhole) is { } found) return found;
        // Outside of the folder, which the next save replaces.
        Log.Error($"The damaged file is kept as {Files.KeepAside(path, Folders.Persistent)}.");
        var copy = $"{LastFolder}/{fileName}";
        if (!File.Exists(copy) || Read(copy, isWhole) is not { } last) return null;
        Log.Error($"{fileName} is taken from the save before.");
        return last;
    }

    private static T? Read<T>(string path, Func<T, bool>? isWhole) where T : class
    {
        try
        {
            var found = Records.Read<T>(File.ReadAllBytes(path));
            if (isWhole?.Invoke(found) != false) return found;
            Log.Error($"{path} lacks a part.");
        }
        catch (InvalidDataException e) { Log.Error($"{path}: {e.Message}"); }
        return null;
    }

    /// <summary>
    /// The old folder only leaves when the next one is complete: without it, a crash came between the two renames. With it, the next one
    /// was never finished, and must not wait for the day on which the old one is deleted.
    /// </summary>
    private static void FinishSwap()
    {
        if (isSavingTogether || !Directory.Exists(NextFolder)) return;
        if (Directory.Exists(Folder)) Delete(NextFolder);
        else Directory.Move(NextFolder, Folder);
    }

    private static bool Succeeds(Action write)
    {
        try
        {
            write();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error("The player could not be saved: " + e.Message);
            return false;
        }
    }

    private static void Flush(string path)
    {
        using var file = File.OpenHandle(path, access: FileAccess.ReadWrite);
        RandomAccess.FlushToDisk(file);
    }

    private static void Delete(string folder)
    {
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
    }
}
