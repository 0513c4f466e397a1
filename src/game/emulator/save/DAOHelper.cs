using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Emulator;

/// <summary>
/// The save files. A whole save takes the old one's place at once, and the old one stays as a copy (<see cref="SaveFolders"/>).
/// So a crash leaves the old or the new save, and what is damaged or missing is taken from the copy.
/// </summary>
public static class DAOHelper
{
    private static readonly Lock gate = new();
    private static Dictionary<string, byte[]>? together;

    /// <summary>The newest save that waits for the one before it.</summary>
    private static (SaveFolders Folders, Dictionary<string, byte[]> Files)? waiting;
    private static Task writer = Task.CompletedTask;
    private static bool isWriting;

    /// <summary>Whether a file was refused for as long as any program holds one. All others may be too: each would stop the game for a second.</summary>
    private static bool hasWaited;

    static DAOHelper() => Services.OnReset(static () =>
    {
        Finish();
        hasWaited = false;
    });

    /// <summary>Whether there is a save with more in it than this file.</summary>
    public static bool HasMoreThan(string fileName) => Ready().FileNames().Any(name => name != fileName);

    /// <summary>False when there is nothing to store or the disk refuses; the old file then stays.</summary>
    public static bool Store(string fileName, object? entity)
    {
        if (entity == null) return false;
        var bytes = Records.Write(entity);
        if (together != null)
        {
            together[fileName] = bytes;
            return true;
        }
        return Saving.Try(() => Ready().Write(fileName, bytes));
    }

    /// <summary>All files that are stored meanwhile become the save at once. They are written beside the game; <see cref="Finish"/> waits for it.</summary>
    public static void StoreTogether(Action store)
    {
        Dictionary<string, byte[]> files = together = [];
        try { store(); }
        finally { together = null; }
        lock (gate)
        {
            waiting = (new(Folders.Persistent), files);
            if (isWriting) return;
            isWriting = true;
            writer = Task.Run(WriteWaiting);
        }
    }

    /// <summary>Until everything that was saved is on the disk.</summary>
    public static void Finish()
    {
        Task last;
        lock (gate) last = writer;
        last.Wait();
    }

    /// <summary>
    /// None when there is no such file, or only ones that can't be made out. Throws when the system lets none be read: then the game must not begin without it.
    /// </summary>
    /// <param name="isWhole">Whether nothing is missing in what was read.</param>
    public static T? Load<T>(string fileName, Func<T, bool>? isWhole = null) where T : class
    {
        var folders = Ready();
        List<string> damaged = [];
        string? refused = null;
        T? found = null;
        (T Data, string Path)? doubtful = null;
        foreach (var path in folders.Find(fileName))
        {
            try
            {
                var (data, fits) = Read(path, isWhole);
                if (!fits)
                {
                    doubtful ??= (data, path);
                    throw new InvalidDataException("It doesn't fit its sum.");
                }
                found = data;
                if (folders.IsOfLast(path)) Log.Error($"{fileName} is taken from the save before.");
                break;
            }
            catch (Exception e) when (e is InvalidDataException or IOException or UnauthorizedAccessException)
            {
                Log.Error($"{path}: {e.Message}");
                damaged.Add(path);
                if (e is InvalidDataException) continue;
                refused ??= path;
                hasWaited = true;
            }
        }
        // It may be whole: it stays where it is, until the player has found out why.
        if (found == null && refused != null) throw Saving.CantRead(refused);
        if (folders.IsNewestShut || found == null && (damaged.Count > 0 || folders.Knows(fileName))) Saving.TellLoss();
        if (found == null && doubtful is { } rest)
        {
            // Perhaps one number in it is wrong: better than none. It stays until the next save.
            found = rest.Data;
            damaged.Remove(rest.Path);
        }
        // Outside of the save's folders, which are replaced.
        foreach (var path in damaged) Log.Error($"The damaged file is kept as {Files.KeepAside(path, Folders.Persistent)}.");
        return found;
    }

    /// <returns>Also whether it fits its sum: if not, what reads well may still hold another number.</returns>
    private static (T Data, bool Fits) Read<T>(string path, Func<T, bool>? isWhole) where T : class
    {
        var bytes = hasWaited ? File.ReadAllBytes(path) : Files.ReadWhole(path);
        var found = Records.Read<T>(bytes);
        return isWhole?.Invoke(found) != false ? (found, SaveSums.Fits(path, bytes)) : throw new InvalidDataException("It lacks a part.");
    }

    private static SaveFolders Ready()
    {
        Finish();
        return new(Folders.Persistent);
    }

    private static void WriteWaiting()
    {
        while (true)
        {
            (SaveFolders Folders, Dictionary<string, byte[]> Files) save;
            lock (gate)
            {
                if (waiting == null) { isWriting = false; return; }
                (save, waiting) = (waiting.Value, null);
            }
            // What the truck keeps by itself lies in the preferences. It goes first: a crash between both gives the player something, and takes nothing.
            Preferences.Save();
            Saving.Try(() => save.Folders.Replace(save.Files));
        }
    }
}
