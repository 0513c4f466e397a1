/*
 * Gives a text that identifies this machine. Value asks the system once, by a way that depends on
 * the platform, and falls back on a text kept in the persistent folder when that yields nothing.
 */
using System.Runtime.Versioning;
using System.Text.RegularExpressions;

namespace Haulvane.Engine;

/// <summary>The system's own id of this machine; without one, a random text made once and kept.</summary>
internal static class DeviceId
{
    private static readonly Lazy<string?> system = new(FromSystem);

    public static string Value => system.Value ?? Kept();

    private static string? FromSystem()
    {
        try
        {
            var id = OperatingSystem.IsWindows() ? FromRegistry() : OperatingSystem.IsMacOS() ? FromHardware() : FromMachineFile();
            // A blank answer counts as none, so Value goes on to the kept text.
            return string.IsNullOrWhiteSpace(id) ? null : id.Trim();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or System.Security.SecurityException)
        {
            return null;
        }
    }

    /// <summary>
    /// The files are read lazily: the second is opened only when the first is missing or not 32
    /// characters long without its surrounding blanks.
    /// </summary>
    private static string? FromMachineFile() =>
        new[] { "/etc/machine-id", "/var/lib/dbus/machine-id" }.Where(File.Exists).Select(File.ReadAllText).FirstOrDefault(text => text.Trim().Length == 32);

    [SupportedOSPlatform("windows")]
    private static string? FromRegistry()
    {
        using var key = Microsoft.Win32.Registry.LocalMachine.OpenSubKey(@"SOFTWARE\Microsoft\Cryptography");
        return key?.GetValue("MachineGuid") as string;
    }

    private static string? FromHardware() =>
        SystemCommand.Ask("ioreg", "-rd1", "-c", "IOPlatformExpertDevice") is { } answer ? Regex.Match(answer, "\"IOPlatformUUID\" = \"([^\"]+)\"").Groups[1].Value : null;

    private static string Kept()
    {
        var path = Path.Combine(Folders.Persistent, "device-id");
        // Guid format N gives 32 digits without dashes, so a file of another length is not
        // accepted and gets replaced.
        if (File.Exists(path) && File.ReadAllText(path) is { Length: 32 } kept) return kept;
        var made = Guid.NewGuid().ToString("N");
        Files.WriteWhole(path, made);
        return made;
    }
}
