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
        File.Move(beside, path, overwrite: true);
    }

    public static void WriteWhole(string path, string text) => WriteWhole(path, System.Text.Encoding.UTF8.GetBytes(text));

    /// <summary>A damaged file goes out of the way under another name, for whoever wants to look; answers the new name, or the old one where nothing can be moved.</summary>
    /// <param name="folder">Where to; null: it stays in its own.</param>
    public static string KeepAside(string path, string? folder = null)
    {
        var aside = $"{folder ?? Path.GetDirectoryName(path)}/{Path.GetFileName(path)}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss-fff}";
        try { File.Move(path, aside, overwrite: true); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            PlatformLog.Exception(e, path);
            return path;
        }
        return aside;
    }
}
