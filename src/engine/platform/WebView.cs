using System.Collections.Concurrent;

namespace Haulvane.Engine;

/// <summary>
/// A page that talks with the game. It opens in the system's own browser; there the page calls <c>host.send(text)</c>, and the game runs scripts in it.
/// All reports come on the main thread, also at time scale 0. Destroying the view ends the page.
/// </summary>
public sealed class WebView : Component
{
    private readonly ConcurrentQueue<Action> reports = new();
    private PageServer? server;
    private Action<string>? message, error;
    private Action? loaded;

    /// <summary>A page in a browser is seen at once; this only keeps what the game wants.</summary>
    [NotScene] public bool Visible;

    /// <summary>False, after a report of the error, when it can't be shown: a browser draws no page that the game shines through.</summary>
    public bool Begin(Action<string> onMessage, Action<string>? onError = null, Action? onLoaded = null, bool transparent = false)
    {
        (message, error, loaded) = (onMessage, onError, onLoaded);
        if (!transparent) return true;
        reports.Enqueue(() => error?.Invoke("Transparent pages can't be shown here."));
        return false;
    }

    /// <summary>A file by its path or its file address.</summary>
    public void LoadFile(string location)
    {
        var file = Web.Get(location, 10).Wait();
        if (file.Error is { } problem) reports.Enqueue(() => error?.Invoke(problem));
        else LoadText(file.Text);
    }

    /// <param name="html">The whole page.</param>
    /// <param name="baseAddress">What the page's own links start from.</param>
    public void LoadText(string html, string? baseAddress = null)
    {
        server?.Dispose();
        server = new PageServer(html, baseAddress)
        {
            Message = text => reports.Enqueue(() => message?.Invoke(text)),
            Loaded = () => reports.Enqueue(() => loaded?.Invoke()),
            Lost = reason => reports.Enqueue(() => error?.Invoke(reason)),
        };
        server.Start();
        try { Links.Browser(server.Address); }
        catch (Exception e)
        {
            // Its message names the address, and that is a secret.
            PlatformLog.Warning($"No browser opened the page: {e.GetType().Name}");
            reports.Enqueue(() => error?.Invoke(e.Message));
        }
    }

    /// <summary>Runs in the page, in the order of the calls; what comes early waits for it.</summary>
    public void Run(string script) => server?.Run(script);

    /// <summary>A browser places its pages itself.</summary>
    public void SetMargins(int left, int top, int right, int bottom) { }

    protected internal override void OnFrame()
    {
        for (var due = reports.Count; due > 0 && reports.TryDequeue(out var report); due--) Guard.Run(report, this);
    }

    protected internal override void OnDestroy() => server?.Dispose();
}
