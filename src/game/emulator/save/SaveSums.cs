using System.Globalization;
using System.Text;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Emulator;

/// <summary>
/// The sums of a save's files, in a file beside them: with one flipped bit a file may still read well, and hold other numbers.
/// Each sum remembers when its file was written: one with another time was put there by somebody, and has none.
/// What has no sum is read as it is, and so is everything where the sums themselves are damaged.
/// </summary>
internal static class SaveSums
{
    private const string FileName = "sums";

    /// <summary>Older sums lack the time. They were written right after their files.</summary>
    private const int MostSecondsAfter = 10;

    /// <summary>Once the file is there.</summary>
    public static string Of(string path, byte[] bytes) => $"{FileIOManager.CalculateMd5(bytes)} {WrittenAt(path).Ticks}";

    /// <summary>Whether a file is as it was written.</summary>
    public static bool Fits(string path, byte[] bytes) =>
        Find(path) is not { } sum || sum.StartsWith(FileIOManager.CalculateMd5(bytes), StringComparison.Ordinal) || !IsOf(path, sum);

    public static bool Knows(string path) => Find(path) != null;

    /// <param name="sum">None: the file may hold anything from now on.</param>
    public static void Set(string path, string? sum)
    {
        var (folder, fileName) = (Path.GetDirectoryName(path)!, Path.GetFileName(path));
        var sums = Read(folder);
        if (sums.GetValueOrDefault(fileName) == sum) return;
        if (sum == null) sums.Remove(fileName);
        else sums[fileName] = sum;
        Write(folder, sums);
    }

    /// <summary>A line for each file, with its name at the end, and before them the sum of these lines.</summary>
    public static void Write(string folder, Dictionary<string, string> sums)
    {
        string[] lines = [.. sums.Select(s => $"{s.Value} {s.Key}")];
        Files.WriteWhole($"{folder}/{FileName}", string.Join('\n', [OfLines(lines), .. lines]));
    }

    private static bool IsOf(string path, string sum) => sum.Split(' ') is [_, var time]
        ? time == WrittenAt(path).Ticks.ToString(CultureInfo.InvariantCulture)
        : (WrittenAt($"{Path.GetDirectoryName(path)}/{FileName}") - WrittenAt(path)).Duration().TotalSeconds < MostSecondsAfter;

    private static DateTime WrittenAt(string path) => File.GetLastWriteTimeUtc(path);

    private static string? Find(string path) => Read(Path.GetDirectoryName(path)!).GetValueOrDefault(Path.GetFileName(path));

    private static Dictionary<string, string> Read(string folder)
    {
        try
        {
            var lines = File.ReadAllLines($"{folder}/{FileName}");
            if (lines.Length > 0 && lines[0] == OfLines(lines[1..])) return lines[1..].ToDictionary(l => l[(l.LastIndexOf(' ') + 1)..], l => l[..l.LastIndexOf(' ')]);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
        return [];
    }

    private static string OfLines(string[] lines) => FileIOManager.CalculateMd5(Encoding.UTF8.GetBytes(string.Join('\n', lines)));
}
