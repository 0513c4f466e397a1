using System.Diagnostics;

namespace Haulvane.Engine;

/// <summary>Small programs of the system that know what no library tells.</summary>
internal static class SystemCommand
{
    /// <summary>What it writes; null when there is no such program.</summary>
    public static string? Ask(string program, params string[] arguments)
    {
        try
        {
            using var process = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true });
            return process?.StandardOutput.ReadToEnd();
        }
        catch (System.ComponentModel.Win32Exception) { return null; }
    }
}
