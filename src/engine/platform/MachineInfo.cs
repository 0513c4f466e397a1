/*
 * Describes the machine from three sources: the system files of Linux, what .NET knows of the
 * process and its environment, and the graphics driver. The file readers answer null for a file
 * that is missing or closed to them, and the properties built on them turn that into another
 * source, "unknown", -1 or 0. The driver is asked for all its values in one go, and they are kept
 * for the life of the process.
 */
using System.Runtime.InteropServices;

namespace Haulvane.Engine;

/// <summary>What the machine is made of, for reports. "unknown" where the system doesn't say.</summary>
public static class MachineInfo
{
    private const string Unknown = "unknown";
    /// <summary>
    /// Parts of device names, compared with their case. A device that is "unknown" matches none of
    /// them, and so counts as a card.
    /// </summary>
    private static readonly string[] softwareNames = ["llvmpipe", "softpipe", "swrast", "Software", "SwiftShader", "Basic Render"];
    private const uint GlVendor = 0x1F00, GlRenderer = 0x1F01, GlVersion = 0x1F02, GlMaxTextureSize = 0x0D33, GlMaxCubeSize = 0x851C;

    public static string Family => OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "MacOSX" : "Linux";

    public static string Model => ReadFirstLine("/sys/devices/virtual/dmi/id/product_name") ?? Unknown;

    /// <summary>0 to 1; -1 without a battery.</summary>
    public static float BatteryLevel => float.TryParse(ReadFirstLine("/sys/class/power_supply/BAT0/capacity"), out var percent) ? percent / 100 : -1;

    public static string BatteryStatus => ReadFirstLine("/sys/class/power_supply/BAT0/status") ?? Unknown;

    /// <summary>
    /// The first source that answers wins: without /proc/cpuinfo or such a line in it, the
    /// environment is asked, and last the architecture.
    /// </summary>
    public static string Processor => OfProcessor("model name") ?? Environment.GetEnvironmentVariable("PROCESSOR_IDENTIFIER") ?? RuntimeInformation.ProcessArchitecture.ToString();

    /// <summary>In megahertz; 0 when unknown.</summary>
    public static int ProcessorFrequency =>
        float.TryParse(OfProcessor("cpu MHz"), System.Globalization.CultureInfo.InvariantCulture, out var frequency) ? (int)frequency : 0;

    public static string GraphicsDevice => Graphics.Device;
    public static string GraphicsVendor => Graphics.Vendor;
    public static string GraphicsVersion => Graphics.Version;

    /// <summary>No graphics card draws, but the processor.</summary>
    public static bool DrawsInSoftware => Array.Exists(softwareNames, GraphicsDevice.Contains);

    public static int LargestTexture => Graphics.LargestTexture;
    public static int LargestCubeMap => Graphics.LargestCubeMap;

    /// <summary>
    /// Device is null until the first question and not after it, since AskGraphics puts "unknown"
    /// in place of null. So the first answer stays, whatever it was: ask once Screen.IsOpen is set,
    /// as GameWindow.Open does.
    /// </summary>
    private static (string Device, string Vendor, string Version, int LargestTexture, int LargestCubeMap) Graphics => field.Device == null ? field = AskGraphics() : field;

    /// <summary>Only where a picture is drawn, and on its thread.</summary>
    private static unsafe (string, string, string, int, int) AskGraphics()
    {
        var getString = (delegate* unmanaged<uint, nint>)OpenGl.Find("glGetString");
        var getNumber = (delegate* unmanaged<uint, int*, void>)OpenGl.Find("glGetIntegerv");
        if (!Screen.IsOpen || getString == null || getNumber == null) return (Unknown, Unknown, Unknown, 0, 0);
        string Text(uint name) => Marshal.PtrToStringUTF8(getString(name)) ?? Unknown;
        int Number(uint name)
        {
            int value;
            getNumber(name, &value);
            return value;
        }
        return (Text(GlRenderer), Text(GlVendor), Text(GlVersion), Number(GlMaxTextureSize), Number(GlMaxCubeSize));
    }

    private static string? OfProcessor(string name)
    {
        // From "cpu MHz : 2400.000" comes "2400.000", the part after the last colon; with several
        // cores the first one's line counts.
        try { return File.ReadLines("/proc/cpuinfo").FirstOrDefault(line => line.StartsWith(name, StringComparison.Ordinal))?.Split(':')[^1].Trim(); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return null; }
    }

    private static string? ReadFirstLine(string path)
    {
        try { return File.ReadLines(path).FirstOrDefault(); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return null; }
    }
}
