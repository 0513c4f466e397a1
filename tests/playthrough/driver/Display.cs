namespace Haulvane.Playthrough.Driver;

internal static class Display
{
    /// <summary>Whether a window can be expected; ./test brings a virtual screen along.</summary>
    public static bool IsThere => !OperatingSystem.IsLinux() || !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY"));
}
