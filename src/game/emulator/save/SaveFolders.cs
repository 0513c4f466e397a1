using Haulvane.Engine;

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

    /// <summary>All that there is of one file, the newest first.</summary>
    public IEnumerable<string> Find(string fileName) => NewestFirst.Select(folder => $"{folder}/{fileName}").Where(File.Exists);

    public IEnumerable<string> FileNames() => NewestFirst.Where(Directory.Exists).SelectMany(folder => Directory.EnumerateFiles(folder, "*.bin")).Select(file => Path.GetFileName(file));

    public bool IsOfLast(string path) => path.StartsWith(Last + "/", StringComparison.Ordinal);

    /// <summary>One file alone; the others stay.</summary>
    public void Write(string fileName, byte[] bytes)
    {
        FinishSwap();
        Files.WriteWhole($"{Now}/{fileName}", bytes);
    }

    public void Replace(Dictionary<string, byte[]> files)
    {
        FinishSwap();
        Delete(Next);
        Directory.CreateDirectory(Next);
        foreach (var (name, bytes) in files) File.WriteAllBytes($"{Next}/{name}", bytes);
        // Half the time of flushing each file as it is written.
        foreach (var name in files.Keys) Flush($"{Next}/{name}");
        Move(Next, Whole);
        FinishSwap();
    }

    private void FinishSwap()
    {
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
            if (!File.Exists(kept)) Files.Patiently(() => File.Move(file, kept));
        }
    }

    private static void Move(string from, string to) => Files.Patiently(() => Directory.Move(from, to));

    private static void Delete(string folder) => Files.Patiently(() => { if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true); });

    private static void Flush(string path)
    {
        using var file = File.OpenHandle(path, access: FileAccess.ReadWrite);
        RandomAccess.FlushToDisk(file);
    }
}
