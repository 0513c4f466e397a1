using System.Runtime.InteropServices;

namespace Haulvane.Engine;

/// <summary>Which language the user reads. The program itself counts and sorts the same everywhere, so its own culture doesn't say.</summary>
internal static unsafe partial class SystemLanguage
{
    private static readonly Lazy<string?> system = new(static () => OperatingSystem.IsWindows() ? FromWindows() : OperatingSystem.IsMacOS() ? SystemCommand.Ask("defaults", "read", "-g", "AppleLocale") : null);

    /// <summary>"en", "de", ...; "unknown" when nobody says.</summary>
    public static string Code => CodeOf(Environment.GetEnvironmentVariable("LC_ALL")) ?? CodeOf(Environment.GetEnvironmentVariable("LC_MESSAGES")) ?? CodeOf(Locale) ?? "unknown";

    /// <summary>"de_CH.UTF-8" or "de-CH".</summary>
    public static string? Locale => Environment.GetEnvironmentVariable("LANG") is { } named && CodeOf(named) != null ? named : system.Value;

    /// <summary>From "de_CH.UTF-8" or "de-CH"; null for names that stand for no language.</summary>
    internal static string? CodeOf(string? locale)
    {
        var end = locale?.IndexOfAny(['_', '-', '.', '@', '\n']) ?? -1;
        var code = end < 0 ? locale : locale![..end];
        return code is { Length: 2 or 3 } ? code.ToLowerInvariant() : null;
    }

    private static string? FromWindows()
    {
        var name = stackalloc char[85];
        return GetUserDefaultLocaleName(name, 85) > 0 ? new string(name) : null;
    }

    [LibraryImport("kernel32")] private static partial int GetUserDefaultLocaleName(char* name, int length);
}
