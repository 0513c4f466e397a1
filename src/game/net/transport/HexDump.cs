/*
 * Formats bytes as lines of offset, hexadecimal values and characters.
 */
using System.Globalization;
using System.Text;

namespace Haulvane.Game.Net;

/// <summary>Bytes for human eyes: where they stand, what they are, and what they spell.</summary>
public static class HexDump
{
    private const int GroupSize = 8;

    public static string Dump(byte[]? bytes, int bytesPerLine = 16)
    {
        if (bytes == null) return "<null>";

        var dump = new StringBuilder();
        // The line width must be positive, as it is the loop's step. Twenty bytes at width 16 give
        // lines at 00000000 and 00000010.
        for (var offset = 0; offset < bytes.Length; offset += bytesPerLine)
            AppendLine(dump, offset, bytes.AsSpan(offset, Math.Min(bytesPerLine, bytes.Length - offset)), bytesPerLine);

        return dump.ToString();
    }

    private static void AppendLine(StringBuilder dump, int offset, ReadOnlySpan<byte> line, int bytesPerLine)
    {
        dump.Append(CultureInfo.InvariantCulture, $"{offset:X8}  ");
        for (var i = 0; i < bytesPerLine; i++)
        {
            // Missing bytes become blanks, so a short last line keeps its text column aligned.
            dump.Append(i < line.Length ? line[i].ToString("X2", CultureInfo.InvariantCulture) : "  ").Append(' ');
            if (i % GroupSize == GroupSize - 1) dump.Append(' ');
        }

        dump.Append(' ');
        // Control bytes would break the layout, so they become dots.
        foreach (var single in line) dump.Append(single < ' ' ? '·' : (char)single);

        dump.Append('\n');
    }
}
