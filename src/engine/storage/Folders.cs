namespace Haulvane.Engine;

/// <summary>Where things lie, with "/" as separator. Each can be set for a test.</summary>
public static class Folders
{
    private static string? persistent, packaged, temporary;

    /// <summary>Saves, settings, logs.</summary>
    public static string Persistent
    {
        get => persistent ??= Make(Environment.GetEnvironmentVariable("HAULVANE_DATA") is { Length: > 0 } set
            ? set
            : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Haulvane"));
        set => persistent = Make(value);
    }

    /// <summary>Read-only content: the nearest folder "packaged" beside or above the program.</summary>
    public static string Packaged { get => packaged ??= FindPackaged(); set => packaged = Clean(value); }

    /// <summary>Among the user's own: the system's may be shared by all who play on the machine.</summary>
    public static string Temporary { get => Make(temporary ?? Persistent + "/Temporary"); set => temporary = value; }

    /// <summary>As the process found them; ends what a test has set.</summary>
    public static void Reset() => persistent = packaged = temporary = null;

    private static string FindPackaged()
    {
        for (var d = new DirectoryInfo(AppContext.BaseDirectory); d != null; d = d.Parent)
            if (Directory.Exists(Path.Combine(d.FullName, "packaged"))) return Clean(Path.Combine(d.FullName, "packaged"));
        return Clean(Path.Combine(AppContext.BaseDirectory, "packaged"));
    }

    private static string Make(string path)
    {
        Directory.CreateDirectory(path);
        return Clean(path);
    }

    private static string Clean(string path) => path.Replace('\\', '/').TrimEnd('/');
}
