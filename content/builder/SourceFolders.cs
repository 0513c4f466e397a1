/*
 * Gives each source folder a digest in two steps: a cheap hash over names, lengths and write times
 * decides whether the files must be read for the hash over what they hold. Digest goes through
 * StateOf to Look, which compares with the states handed in as before. New and reused states
 * gather in one dictionary, and States gives them out in ordinal order.
 */
using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Haulvane.Content;

/// <summary>Digests of the folders that content is made from. A folder whose files have kept their times and sizes is not read again.</summary>
internal sealed class SourceFolders(string root, Dictionary<string, FolderState> before)
{
    private readonly ConcurrentDictionary<string, FolderState> states = new();

    public Dictionary<string, FolderState> States => new(states.OrderBy(s => s.Key, StringComparer.Ordinal));

    /// <summary>Of what the files hold.</summary>
    public string Digest(string folder) => StateOf(folder).Digest;

    /// <summary>
    /// Threads that ask for a new folder together may each run Look, but the dictionary keeps one
    /// result for all.
    /// </summary>
    private FolderState StateOf(string folder) => states.GetOrAdd(folder, Look);

    private FolderState Look(string folder)
    {
        var files = Files(folder);
        var look = Hash(files.Select(f => $"{f.Name} {f.Info.Length} {f.Info.LastWriteTimeUtc.Ticks}"));
        // A known state is passed on whole, old digest included. A file that is saved again
        // unchanged gets a new Look but the same Digest.
        return before.GetValueOrDefault(folder) is { } known && known.Look == look
            ? known
            : new FolderState { Look = look, Digest = Hash(files.Select(f => $"{f.Name} {Convert.ToHexString(MD5.HashData(File.ReadAllBytes(f.Info.FullName)))}")) };
    }

    private (string Name, FileInfo Info)[] Files(string folder)
    {
        var path = Path.Combine(root, folder);
        if (!Directory.Exists(path)) throw new DirectoryNotFoundException($"content/{folder} does not exist.");
        // Both hashes depend on the order of lines, so the files are sorted by name.
        return [.. new DirectoryInfo(path).EnumerateFiles("*", SearchOption.AllDirectories)
            .Select(f => (Path.GetRelativePath(root, f.FullName).Replace('\\', '/'), f)).OrderBy(f => f.Item1, StringComparer.Ordinal)];
    }

    private static string Hash(IEnumerable<string> lines) => Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(string.Join('\n', lines))));
}
