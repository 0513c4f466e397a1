namespace Haulvane.Engine;

/// <summary>Whole files: a reader or a crash sees the old or the new one, never a mixture.</summary>
public static class Files
{
    /// <summary>Written beside the old one, flushed, and swapped in.</summary>
    /// <param name="onlyForUser">Nobody but the user may read it, not even while it is written.</param>
    public static void WriteWhole(string path, ReadOnlySpan<byte> bytes, bool onlyForUser = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var beside = path + ".new";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, Share = FileShare.None };
        if (onlyForUser)
        {
            // A file left over from a crash would keep its own rights.
            File.Delete(beside);
            if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }
        using (var stream = new FileStream(beside, options))
        {
            stream.Write(bytes);
            stream.Flush(flushToDisk: true);
        }
        Patiently(() => File.Move(beside, path, overwrite: true));
    }

    public static void WriteWhole(string path, string text) => WriteWhole(path, System.Text.Encoding.UTF8.GetBytes(text));

    /// <summary>Waits for other programs as <see cref="Patiently"/> does: what is only held for a moment must not count as damaged.</summary>
    public static byte[] ReadWhole(string path)
    {
        // Neither a missing file nor a shut folder is worth a wait.
        if (!File.Exists(path)) return File.ReadAllBytes(path);
        byte[] bytes = [];
        Patiently(() => bytes = File.ReadAllBytes(path));
        return bytes;
    }

    /// <summary>Whether an error says that there is no such file. <see cref="File.Exists"/> says so of all that lies in a shut folder, too.</summary>
    public static bool IsMissing(Exception e) => e is FileNotFoundException or DirectoryNotFoundException;

    /// <summary>A damaged file or folder goes out of the way under another name, for whoever wants to look; answers the new name, or the old one where nothing can be moved.</summary>
    /// <param name="folder">Where to; null: it stays in its own.</param>
    public static string KeepAside(string path, string? folder = null)
    {
        var name = $"{folder ?? Path.GetDirectoryName(path)}/{Path.GetFileName(path)}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss-fff}";
        var aside = name;
        // Two of one name may come within a moment.
        for (var number = 2; Path.Exists(aside); number++) aside = $"{name}-{number}";
        try { Patiently(() => { if (Directory.Exists(path)) Directory.Move(path, aside); else File.Move(path, aside); }); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            PlatformLog.Exception(e, path);
            return path;
        }
        return aside;
    }

    /// <summary>Reads, moves or deletes what another program, such as a virus scanner, may be looking at: Windows refuses that meanwhile. Tries again for a second.</summary>
    public static void Patiently(Action change)
    {
        for (var left = 20; ; left--)
        {
            try
            {
                change();
                return;
            }
            catch (Exception e) when (left > 0 && e is (IOException or UnauthorizedAccessException)) { Thread.Sleep(50); }
        }
    }
}
