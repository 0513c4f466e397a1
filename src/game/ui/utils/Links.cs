using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.UI;

/// <summary>The game's pages on social networks, as the build names them: an address for the network's own app, and one for a browser.</summary>
public static class GameURL
{
    public static string UrlINST(bool inApp) => Of(l => l.Instagram, inApp);
    public static string UrlFB(bool inApp) => Of(l => l.Facebook, inApp);
    public static string UrlVK(bool inApp) => Of(l => l.VK, inApp);
    public static string UrlDiscord(bool inApp) => Of(l => l.Discord, inApp);
    public static string UrlTelegram(bool inApp) => Of(l => l.Telegram, inApp);

    private static string Of(Func<SocialLinks, SocialLink> network, bool inApp) =>
        network(BuildSettings.Get.SocialLinks) is var link && inApp ? link.App : link.Web;
}

/// <summary>Tries an app first, and the browser when the game is still in front after a second.</summary>
public sealed class OpenURL
{
    private const int Patience = 1000;
    private static OpenURL? instance;

    private bool _isWaiting;
    private Timer? _timer;
    private Action<bool>? _lastAction;

    static OpenURL() => Services.OnReset(static () =>
    {
        instance?._timer?.Dispose();
        instance = null;
    });

    private static OpenURL Instance => instance ??= new();

    /// <param name="action">Opens the app's address when it is given true, else the page.</param>
    public static void OpenUrl(Action<bool> action) => Instance.Open(action);

    /// <summary>The window lost its focus to what has opened.</summary>
    public static void FocusChanged(bool focused) { if (!focused) Instance._isWaiting = false; }

    private void Open(Action<bool> action)
    {
        if (_isWaiting) return;
        (_lastAction, _isWaiting) = (action, true);
        action(true);
        _timer?.Dispose();
        _timer = new Timer(_ => MainThread.Call(OpenPage), null, Patience, Timeout.Infinite);
    }

    private void OpenPage()
    {
        if (!_isWaiting) return;
        _isWaiting = false;
        _lastAction?.Invoke(false);
    }
}

/// <summary>Links in a text open the browser.</summary>
public sealed class OpenHyperlinks : Component
{
    private UiLabel? Text;

    protected override void OnWake()
    {
        Text = Get<UiLabel>();
        var pointer = Get<UiPointer>() ?? Object.Add<UiPointer>();
        pointer.Click += e => { if (Text?.LinkAt(e.Position) is { } address) Platform.OpenLink(address); };
    }
}
