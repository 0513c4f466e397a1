using System.Text.RegularExpressions;

namespace Haulvane.Content;

/// <summary>Sounds of the interface that the program plays by name.</summary>
internal static partial class SoundsInCode
{
    private const string Player = "AudioSoundsController.cs";

    public static IEnumerable<string> In(string sources) =>
        from file in Directory.EnumerateFiles(sources, Player, SearchOption.AllDirectories)
        from found in Played().Matches(File.ReadAllText(file))
        select found.Groups[1].Value;

    [GeneratedRegex("""
        Play\("(\w+)"\)
        """)]
    private static partial Regex Played();
}
