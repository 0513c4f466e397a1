using System.Runtime.InteropServices;

namespace Haulvane.Engine;

/// <summary>Which language the user reads. The program itself counts and sorts the same everywhere, so its own culture doesn't say.</summary>
internal static unsafe partial class SystemLanguage
{
    private const int NameLength = 85;
    private static readonly Lazy<string?> region = new(static () => OperatingSystem.IsWindows() ? Region() : OperatingSystem.IsMacOS() ? SystemCommand.Ask("defaults", "read", "-g", "AppleLocale") : null);

    /// <summary>"en", "de", ...; "unknown" when nobody says.</summary>
    public static string Code => CodeOf(Environment.GetEnvironmentVariable("LC_ALL")) ?? CodeOf(Environment.GetEnvironmentVariable("LC_MESSAGES")) ?? CodeOf(Named)
        ?? CodeOf(OperatingSystem.IsWindows() ? Display() : region.Value) ?? "unknown";

    /// <summary>"de_CH.UTF-8" or "de-CH": whose numbers and dates the user reads. On Windows that may be another country than the one whose language he sees.</summary>
    public static string? Locale => CodeOf(Named) != null ? Named : region.Value;

    private static string? Named => Environment.GetEnvironmentVariable("LANG");

    /// <summary>From "de_CH.UTF-8" or "de-CH"; null for names that stand for no language.</summary>
    internal static string? CodeOf(string? locale)
    {
        var end = locale?.IndexOfAny(['_', '-', '.', '@', '\n']) ?? -1;
        var code = end < 0 ? locale : locale![..end];
        return code is { Length: 2 or 3 } ? code.ToLowerInvariant() : null;
    }

    private static string? Region()
    {
        var name = stackalloc char[NameLength];
        return GetUserDefaultLocaleName(name, NameLength) > 0 ? new string(name) : null;
    }

    private static string? Display()
    {
        var name = stackalloc char[NameLength];
        return LCIDToLocaleName(GetUserDefaultUILanguage(), name, NameLength, 0) > 0 ? new string(name) : null;
    }

    [LibraryImport("kernel32")] private static partial int GetUserDefaultLocaleName(char* name, int length);
    [LibraryImport("kernel32")] private static partial ushort GetUserDefaultUILanguage();
    [LibraryImport("kernel32")] private static partial int LCIDToLocaleName(uint language, char* name, int length, uint flags);
}
