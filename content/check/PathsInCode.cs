using System.Text.RegularExpressions;

namespace Haulvane.Content;

/// <summary>Paths of content that stand in the program's sources.</summary>
internal static partial class PathsInCode
{
    /// <summary>Of a path that the program puts together, the part up to the first piece that it adds.</summary>
    public static IEnumerable<(string File, string Path, bool IsWhole)> In(string sources) =>
        from file in Directory.EnumerateFiles(sources, "*.cs", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
        where !file.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}", StringComparison.Ordinal)
        from line in File.ReadLines(file)
        from found in ContentPath().Matches(line).Concat(ResourceName().Matches(line))
        let path = found.Groups[1].Value
        select (Path.GetFileName(file), path.Split('{')[0], !path.Contains('{') && !path.EndsWith('/') && found.Groups[2].Value.Length == 0);

    [GeneratedRegex("""
        "((?:2D|[Cc]ubemap|Materials|Optimization|Prefabs|Sounds|Textures|UI)/[^"\\]*)"( \+)?
        """)]
    private static partial Regex ContentPath();

    [GeneratedRegex("""
        (?:fileName = |Resources\.Load<\w+>\()"([^"/]+)"()
        """)]
    private static partial Regex ResourceName();
}
