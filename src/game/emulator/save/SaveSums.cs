using System.Text;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Emulator;

/// <summary>
/// The sums of a save's files, in a file beside them: with one flipped bit a file may still read well, and hold other numbers.
/// What has no sum is read as it is, and so is everything where the sums themselves are damaged.
/// </summary>
internal static class SaveSums
{
    private const string FileName = "sums";

    public static string Of(byte[] bytes) => FileIOManager.CalculateMd5(bytes);

    public static string? Find(string path) => Read(Path.GetDirectoryName(path)!).GetValueOrDefault(Path.GetFileName(path));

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

    /// <summary>A line for each file, and before them the sum of these lines.</summary>
    public static void Write(string folder, Dictionary<string, string> sums)
    {
        string[] lines = [.. sums.Select(s => $"{s.Value} {s.Key}")];
        Files.WriteWhole($"{folder}/{FileName}", string.Join('\n', [OfLines(lines), .. lines]));
    }

    private static Dictionary<string, string> Read(string folder)
    {
        try
        {
            var lines = File.ReadAllLines($"{folder}/{FileName}");
            if (lines.Length > 0 && lines[0] == OfLines(lines[1..])) return lines[1..].Select(l => l.Split(' ', 2)).ToDictionary(l => l[1], l => l[0]);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
        return [];
    }

    private static string OfLines(string[] lines) => Of(Encoding.UTF8.GetBytes(string.Join('\n', lines)));
}
