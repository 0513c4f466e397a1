/*
 * Urges a hidden web view to start its music by running the page's retry script. Attach arms the
 * component; OnFrame then tries up to three times, a second apart, unless HandleMessage learns
 * that the music plays. After that a mouse press or key triggers the script.
 */
using Haulvane.Engine;

namespace Pellmark.Publisher;

/// <summary>Browsers start no music by themselves: tries a few times, and then at each press of a key.</summary>
public sealed class TunefoldNativePlayback : Component
{
    private const int StartTries = 3;
    private WebView? web;
    private double nextRetry;
    private bool playbackStarted, ready;
    private int startupRetries;

    public static TunefoldNativePlayback For(WebView view) => view.Get<TunefoldNativePlayback>() ?? view.Object.Add<TunefoldNativePlayback>();

    public static void LoadHTML(WebView view, string html, string? baseUrl)
    {
        For(view).web = view;
        view.LoadText(html, baseUrl);
    }

    /// <summary>Whether the message was meant for it.</summary>
    public static bool HandleMessage(WebView view, string message)
    {
        // Ends only the automatic tries; presses still run the script.
        if (message == "tunefold:playing") For(view).playbackStarted = true;
        return message is "tunefold:playing" or "tunefold:host-ready";
    }

    public static void Attach(WebView view)
    {
        var playback = For(view);
        (playback.web, playback.ready, playback.Enabled, playback.nextRetry) = (view, true, true, Time.UnscaledNow + 1);
    }

    public void RetryPlayback()
    {
        // Pushed on with each try, so OnFrame makes at most one a second, however often keys are
        // pressed.
        nextRetry = Time.UnscaledNow + 1;
        web?.Run(PlayerPage.RetryScript);
    }

    protected override void OnFrame()
    {
        // Nothing happens before Attach, without a view, or while the view is visible.
        if (!ready || Time.UnscaledNow < nextRetry || web is not { Visible: false }) return;
        if (!playbackStarted && startupRetries < StartTries)
        {
            startupRetries++;
            RetryPlayback();
        }
        else if (Input.MousePressed(0) || Input.AnyKey) RetryPlayback();
    }
}
