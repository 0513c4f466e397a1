using System.Diagnostics;

namespace Haulvane.Engine;

/// <summary>Pages outside the game, shown by the system's own browser.</summary>
public static class Links
{
    /// <summary>Shows a page; a test puts its own in.</summary>
    public static Action<Uri> Browser { get; set; } = ShowInSystemBrowser;

    /// <summary>Anything but an absolute http or https address could start a program.</summary>
    internal static bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme != Uri.UriSchemeHttp && uri.Scheme != Uri.UriSchemeHttps)
        {
            PlatformLog.Warning($"Not a link to a page: \"{address}\"");
            return false;
        }
        try { Browser(uri); }
        catch (Exception e) { PlatformLog.Warning($"No browser opened {uri.AbsoluteUri}: {e.Message}"); }
        return true;
    }

    private static void ShowInSystemBrowser(Uri page) => Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true })?.Dispose();
}
