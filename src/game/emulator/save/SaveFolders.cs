using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Emulator;

/// <summary>
/// The save, the one before it, and the one that comes. A new one is written as "Save.next" and counts once it is called "Save.whole": only then does
/// the oldest go, the one before take its place, and the new one theirs. A crash between any two steps leaves a whole save, and the next writing goes on there.
/// Reading moves nothing, so that it also works where nobody may write.
/// </summary>
internal readonly record struct SaveFolders(string Root)
{
    private string Now => Root + "/Save";
    private string Last => Root + "/Save.last";
    private string Next => Root + "/Save.next";
    private string Whole => Root + "/Save.whole";

    private string[] NewestFirst => [Whole, Now, Last];

    /// <summary>Whether the newest save lets nobody in, so that only an older one can be read.</summary>
    public bool IsNewestShut => NewestFirst.Where(Directory.Exists).Take(1).Any(IsShut);

    /// <summary>All that there is of one file, the newest first. Where every folder is shut, the file may be in each of them.</summary>
    public IEnumerable<string> Find(string fileName)
    {
        var isOpen = NewestFirst.Any(IsOpen);
        return NewestFirst.Where(isOpen ? IsOpen : IsShut).Select(folder => $"{folder}/{fileName}").Where(path => !isOpen || File.Exists(path));
    }

    /// <summary>Whether a save has had this file.</summary>
    public bool Knows(string fileName) => NewestFirst.Any(folder => SaveSums.Knows($"{folder}/{fileName}"));

    public IEnumerable<string> FileNames() => NewestFirst.Where(IsOpen).SelectMany(folder => Directory.EnumerateFiles(folder, "*.bin")).Select(file => Path.GetFileName(file));

    public bool IsOfLast(string path) => path.StartsWith(Last + "/", StringComparison.Ordinal);

    /// <summary>One file alone; the others stay.</summary>
    public void Write(string fileName, byte[] bytes)
    {
        FinishSwap();
        // Without a sum while it changes: a crash must not make it look damaged.
        var path = $"{Now}/{fileName}";
        SaveSums.Set(path, null);
        Files.WriteWhole(path, bytes);
        SaveSums.Set(path, SaveSums.Of(path, bytes));
    }

    public void Replace(Dictionary<string, byte[]> files)
    {
        FinishSwap();
        Delete(Next);
        Directory.CreateDirectory(Next);
        foreach (var (name, bytes) in files) File.WriteAllBytes($"{Next}/{name}", bytes);
        // Half the time of flushing each file as it is written.
        foreach (var name in files.Keys) Flush($"{Next}/{name}");
        var next = Next;
        SaveSums.Write(next, files.ToDictionary(f => f.Key, f => SaveSums.Of($"{next}/{f.Key}", f.Value)));
        Move(Next, Whole);
        FinishSwap();
    }

    private void FinishSwap()
    {
        foreach (var folder in NewestFirst)
            if (Directory.Exists(folder) && IsShut(folder)) KeepAside(folder);
        if (!Directory.Exists(Whole)) return;
        // Where the save has gone missing, the one before it stays.
        if (Directory.Exists(Now))
        {
            KeepWhatOnlyLastHas();
            Delete(Last);
            Move(Now, Last);
        }
        Move(Whole, Now);
    }

    /// <summary>Where a part of the save was damaged or missing, that of the one before it is the only copy.</summary>
    private void KeepWhatOnlyLastHas()
    {
        if (!Directory.Exists(Last)) return;
        foreach (var file in Directory.GetFiles(Last, "*.bin"))
        {
            var kept = $"{Now}/{Path.GetFileName(file)}";
            // Nothing can be moved out of a folder that is another user's.
            if (!File.Exists(kept)) Files.WriteWhole(kept, Files.ReadWhole(file));
        }
    }

    private static void Move(string from, string to) => Files.Patiently(() => Directory.Move(from, to));

    /// <summary>The folder of another user can't be emptied, but moved.</summary>
    private static void Delete(string folder)
    {
        try { Files.Patiently(() => { if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true); }); }
        catch (UnauthorizedAccessException) { KeepAside(folder); }
    }

    private static void KeepAside(string folder) => Log.Error($"{folder} belongs to somebody else; it is kept as {Files.KeepAside(folder)}.");

    private static bool IsOpen(string folder) => LetsIn(folder) == true;

    /// <summary>Also where the folder around it is, and nobody can tell whether there is one.</summary>
    private static bool IsShut(string folder) => LetsIn(folder) == false;

    /// <summary>Null when there is no such folder.</summary>
    private static bool? LetsIn(string folder)
    {
        try { return Directory.EnumerateFiles(folder).Take(1).All(File.Exists); }
        catch (DirectoryNotFoundException) { return null; }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return false; }
    }

    private static void Flush(string path)
    {
        using var file = File.OpenHandle(path, access: FileAccess.ReadWrite);
        RandomAccess.FlushToDisk(file);
    }
}
