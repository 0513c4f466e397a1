/*
 * Builds a zip archive in memory from pairs of name and text.
 */
using System.IO.Compression;

namespace Haulvane.Game.Tests.Core;

internal static class TestArchive
{
    public static byte[] Of(params (string Name, string Text)[] entries)
    {
        using var bytes = new MemoryStream();
        // The inner using closes the zip before ToArray, since its directory is written only then.
        using (var zip = new ZipArchive(bytes, ZipArchiveMode.Create))
            foreach (var (name, text) in entries)
            {
                using var entry = new StreamWriter(zip.CreateEntry(name).Open());
                entry.Write(text);
            }
        return bytes.ToArray();
    }
}
