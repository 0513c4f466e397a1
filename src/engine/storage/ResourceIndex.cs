/*
 * The constructor walks the folder once and fills two dictionaries that ignore case; lookups never
 * touch the disk, so a file added later is not found.
 */
namespace Haulvane.Engine;

/// <summary>The files of the resource folder by their names, with and without ending. Only what was found there can be named.</summary>
internal sealed class ResourceIndex
{
    public const string PackageEnding = ".asset";
    private readonly Dictionary<string, string> objects = new(StringComparer.OrdinalIgnoreCase), plain = new(StringComparer.OrdinalIgnoreCase);

    public ResourceIndex(string folder)
    {
        Folder = folder;
        if (!Directory.Exists(folder)) return;
        // Order decides who gets a bare name, as TryAdd keeps the first: with "a.asset" and
        // "a.png", the object "a" is the ".asset" file.
        foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var name = Path.GetRelativePath(folder, file).Replace('\\', '/');
            var ending = Path.GetExtension(name);
            var bare = name[..^ending.Length];
            if (ending is PackageEnding or ".png") objects.TryAdd(bare, file);
            // Packages are reachable as objects only, not as plain files.
            if (ending == PackageEnding) continue;
            plain[name] = file;
            plain.TryAdd(bare, file);
        }
    }

    public string Folder { get; }

    public string? Object(string name) => objects.GetValueOrDefault(name);

    public string? Plain(string name) => plain.GetValueOrDefault(name);
}
