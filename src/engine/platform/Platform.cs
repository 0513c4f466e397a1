namespace Haulvane.Engine;

/// <summary>The machine and the process.</summary>
public static class Platform
{
    static Platform() => Services.OnReset(Reset);

    public static string[] Arguments { get; set; } = [];

    /// <summary>"en", "de", ...; "unknown" when the system doesn't say.</summary>
    public static string SystemLanguage => Engine.SystemLanguage.Code;

    /// <summary>For numbers in texts that the player reads.</summary>
    public static System.Globalization.CultureInfo Numbers { get; set; } = SystemNumbers.Read();

    public static int MemoryMegabytes => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    public static string SystemName => System.Runtime.InteropServices.RuntimeInformation.OSDescription;

    public static string GraphicsName { get; internal set; } = "none";

    /// <summary>0 = unknown.</summary>
    public static float DotsPerInch { get; internal set; }

    public static bool HasNetwork => System.Net.NetworkInformation.NetworkInterface.GetIsNetworkAvailable();

    /// <summary>Stable for this machine.</summary>
    public static string DeviceId => Engine.DeviceId.Value;

    /// <summary>Whether the program is about to end.</summary>
    public static bool IsQuitting { get; private set; }

    /// <summary>Whether all that an orderly end asks for is done: no frame may follow.</summary>
    public static bool HasEnded { get; internal set; }

    public static int ExitCode { get; private set; }

    /// <summary>This frame ends, quit callbacks run, all objects are destroyed, preferences saved; then the process ends with the code.</summary>
    public static void Quit(int code = 0)
    {
        if (IsQuitting) return;
        ExitCode = code;
        IsQuitting = true;
    }

    /// <summary>Absolute http and https addresses only; answers whether it was tried.</summary>
    public static bool OpenLink(string address) => Links.Open(address);

    /// <summary>The finished frame as PNG; the file exists when the call returns. False without a window.</summary>
    public static bool SavePicture(string path) => GameWindow.SavePicture(path);

    internal static void Reset()
    {
        IsQuitting = HasEnded = false;
        ExitCode = 0;
    }
}
