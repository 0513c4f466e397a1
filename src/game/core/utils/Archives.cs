using System.IO.Compression;
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>Zip archives from servers.</summary>
public static class Archives
{
    /// <summary>Unpacks over what is there; no entry leaves the folder.</summary>
    /// <exception cref="InvalidDataException">The archive is no use; its fault is found before the first file is written, when it lies in its list.</exception>
    public static void Unpack(Stream archive, string folder)
    {
        using var zip = new ZipArchive(archive);
        var root = Path.GetFullPath(folder) + Path.DirectorySeparatorChar;
        var targets = zip.Entries.Select(entry => (Entry: entry, Path: Path.GetFullPath(Path.Combine(root, entry.FullName.Replace('\\', '/'))))).ToList();
        foreach (var (entry, path) in targets)
            if (!(path + Path.DirectorySeparatorChar).StartsWith(root, StringComparison.Ordinal)) throw new InvalidDataException($"\"{entry.FullName}\" leads out of the folder.");
        foreach (var (entry, path) in targets)
        {
            // Folders have entries of their own, without a name.
            if (path.Length <= root.Length || entry.FullName[^1] is '/' or '\\') continue;
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            Write(entry, path);
        }
    }

    /// <summary>Everything in a folder, under a path of its own in the archive.</summary>
    public static void CompressDirectory(string directory, string zipFileOutputPath, string pathInArchive, bool deleteDirectory)
    {
        PlatformLog.Info($"attempting to compress {directory} into {zipFileOutputPath}");
        // Listed first: the archive may come to lie in the folder itself.
        var files = Directory.GetFiles(directory, "*", SearchOption.AllDirectories);
        using (var zip = new ZipArchive(File.Create(zipFileOutputPath), ZipArchiveMode.Create))
            foreach (var file in files)
                zip.CreateEntryFromFile(file, Path.Combine(pathInArchive, Path.GetRelativePath(directory, file)).Replace('\\', '/'));
        if (deleteDirectory) FileIOManager.DeleteDirectory(directory, isRecursive: true);
        PlatformLog.Info("Compress complited");
    }

    private static void Write(ZipArchiveEntry entry, string path)
    {
        var beside = path + ".new";
        using (var file = File.Create(beside))
        using (var content = entry.Open())
        {
            content.CopyTo(file);
            if (file.Length != entry.Length) throw new InvalidDataException($"\"{entry.FullName}\" is not whole.");
        }
        File.Move(beside, path, overwrite: true);
    }
}
