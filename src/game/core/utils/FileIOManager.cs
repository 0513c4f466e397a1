using System.Security.Cryptography;
using System.Text;
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>Whole small files. Paths use "/".</summary>
public static class FileIOManager
{
    public static byte[]? FileConvertToBytes(string filePath)
    {
        try { return File.ReadAllBytes(filePath.StartsWith("file://", StringComparison.Ordinal) ? new Uri(filePath).LocalPath : filePath); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException or UriFormatException) { return null; }
    }

    /// <summary>UTF-8 without its byte-order mark; the empty text when there is nothing to read.</summary>
    public static string FileConvertToString(string filePath) =>
        FileConvertToBytes(filePath) is { } bytes ? Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF') : "";

    /// <summary>False on any failure; the old content then stays.</summary>
    public static bool BytesConvertToFile(byte[] bytes, string filePath)
    {
        try
        {
            if (!filePath.Contains('/')) return false;
            Files.WriteWhole(filePath, bytes);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException) { return false; }
    }

    public static bool StringConvertToFile(string text, string filePath) => BytesConvertToFile(Encoding.UTF8.GetBytes(text), filePath);

    public static void CreateDirectory(string path, bool isFile) => Directory.CreateDirectory(isFile ? path[..path.LastIndexOf('/')] : path);

    public static bool CheckFileIsExist(string filePath) => File.Exists(filePath);

    /// <summary>Deletes the file and the folders that it leaves empty.</summary>
    /// <param name="deleteEmptyFolder">Not read.</param>
    public static void DeleteFile(string filePath, bool deleteEmptyFolder = true)
    {
        if (!File.Exists(filePath))
        {
            PlatformLog.Error($"The {filePath} you want to delete is not exist");
            return;
        }
        File.Delete(filePath);
        IfDeletedFileCurrentDirectoryIsEmptyDeleteRecursively(filePath);
    }

    /// <summary>With the folders above it that it leaves empty.</summary>
    public static void DeleteDirectory(string folderPath, bool isRecursive)
    {
        if (!Directory.Exists(folderPath)) return;
        Directory.Delete(folderPath, isRecursive);
        IfDeletedFileCurrentDirectoryIsEmptyDeleteRecursively(folderPath);
    }

    /// <summary>Climbs to the first folder that still holds something, and never to the persistent folder or above it.</summary>
    public static void IfDeletedFileCurrentDirectoryIsEmptyDeleteRecursively(string path)
    {
        var top = Path.GetFullPath(Folders.Persistent);
        while (path.Contains('/'))
        {
            path = path[..path.LastIndexOf('/')];
            if (path.Length == 0 || !Directory.Exists(path) || Directory.EnumerateFileSystemEntries(path).Any()) return;
            var full = Path.GetFullPath(path);
            if (top == full || top.StartsWith(full + Path.DirectorySeparatorChar, StringComparison.Ordinal)) return;
            Directory.Delete(path);
        }
    }

    /// <summary>32 lower-case hexadecimal digits.</summary>
    public static string CalculateMd5(byte[] bytes) => Convert.ToHexStringLower(MD5.HashData(bytes));

    /// <summary>The whole path when its last "/" stands at the start.</summary>
    public static string GetFileName(string path) => path.LastIndexOf('/') is > 0 and var at ? path[(at + 1)..] : path;

    /// <summary>The last component of a path.</summary>
    public static string GetDirectoryName(string path)
    {
        path = path.Replace('\\', '/');
        return path[(path.LastIndexOf('/') + 1)..];
    }
}
