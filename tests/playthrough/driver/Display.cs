using System.Globalization;

namespace Haulvane.Playthrough.Driver;

internal static class Display
{
    private static readonly string? wish = Environment.GetEnvironmentVariable("HAULVANE_SIZE");

    /// <summary>Whether a window can be expected; ./test brings a virtual screen along.</summary>
    public static bool IsThere => !OperatingSystem.IsLinux() || !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY"));

    /// <summary>Why a test that needs a window can't run here, or null where it can.</summary>
    public static string? WhyNot => IsThere ? null : "There is no display.";

    /// <summary>Of the window.</summary>
    public static (int Width, int Height) Size { get; set; } = wish?.Split('x') is [var width, var height] ? (Number(width), Number(height)) : (1280, 720);

    /// <summary>Pictures of another size have a folder of their own.</summary>
    public static string Folder => wish ?? "";

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
