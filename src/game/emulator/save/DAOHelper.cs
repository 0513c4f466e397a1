using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Emulator;

/// <summary>
/// The save files. A whole save is written into a folder of its own and takes the old one's place by renaming; the old one
/// stays as the last good copy. So a crash leaves the old or the new save, and a damaged or missing file costs at most its own part.
/// </summary>
public static class DAOHelper
{
    private static readonly Lock gate = new();
    private static Dictionary<string, byte[]>? together;

    /// <summary>The newest save that waits for the one before it.</summary>
    private static (SaveFolders Folders, Dictionary<string, byte[]> Files)? waiting;
    private static Task writer = Task.CompletedTask;
    private static bool isWriting;

    static DAOHelper() => Services.OnReset(Finish);

    /// <summary>Whether there is a save with more in it than the files named.</summary>
    public static bool HasMoreThan(params string[] fileNames) => Ready() is var folders && folders.Files().Any(f => !fileNames.Contains(Path.GetFileName(f)));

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
        return Saving.Try(() =>
        {
            var folders = Ready();
            // A new save begins: the copy is another one's.
            if (!folders.Files().Any()) SaveFolders.Delete(folders.Last);
            Files.WriteWhole($"{folders.Now}/{fileName}", bytes);
        });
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

    /// <summary>None when there is no such file, or only a damaged one.</summary>
    /// <param name="isWhole">Whether nothing is missing in what was read.</param>
    public static T? Load<T>(string fileName, Func<T, bool>? isWhole = null) where T : class
    {
        var folders = Ready();
        var path = $"{folders.Now}/{fileName}";
        if (File.Exists(path))
        {
            if (Read(path, isWhole) is { } found) return found;
            // Outside of the folder, which the next save replaces.
            Log.Error($"The damaged file is kept as {Files.KeepAside(path, Folders.Persistent)}.");
        }
        // Without any file there is no save, whatever lies in the copy.
        else if (!folders.Files().Any()) return null;
        var copy = $"{folders.Last}/{fileName}";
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

    private static SaveFolders Ready()
    {
        Finish();
        var folders = new SaveFolders(Folders.Persistent);
        folders.FinishSwap();
        return folders;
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

    /// <summary>The save, the one before it, and the one that is being written.</summary>
    private readonly record struct SaveFolders(string Root)
    {
        public string Now => Root + "/Save";
        public string Last => Root + "/Save.last";
        private string Next => Root + "/Save.next";

        public IEnumerable<string> Files() => Directory.Exists(Now) ? Directory.EnumerateFiles(Now) : [];

        public void Replace(Dictionary<string, byte[]> files)
        {
            FinishSwap();
            Directory.CreateDirectory(Next);
            foreach (var (name, bytes) in files) File.WriteAllBytes($"{Next}/{name}", bytes);
            // Half the time of flushing each file as it is written.
            foreach (var name in files.Keys) Flush($"{Next}/{name}");
            Delete(Last);
            if (Directory.Exists(Now)) Directory.Move(Now, Last);
            Directory.Move(Next, Now);
        }

        /// <summary>
        /// The old folder only leaves when the next one is complete: without it, a crash came between the two renames. With it, the next one
        /// was never finished, and must not wait for the day on which the old one is deleted.
        /// </summary>
        public void FinishSwap()
        {
            if (!Directory.Exists(Next)) return;
            if (Directory.Exists(Now)) Delete(Next);
            else Directory.Move(Next, Now);
        }

        public static void Delete(string folder)
        {
            if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
        }

        private static void Flush(string path)
        {
            using var file = File.OpenHandle(path, access: FileAccess.ReadWrite);
            RandomAccess.FlushToDisk(file);
        }
    }
}
