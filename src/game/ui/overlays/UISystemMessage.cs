/*
 * Takes the server's restart notice and counts down to it on a panel, then sends the player to the
 * start screen. Initialize subscribes to the packets once; the restart packet runs ShowLeft at
 * once and then in each frame until the time is over. Apart from that, callers reach two notices
 * through the shared instance: one shown immediately, and one that Warn holds back until the game
 * is seen.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.UI;

/// <summary>What the server has to say to everybody, and the notice for what does not exist yet.</summary>
public sealed class UISystemMessage : Component
{
    private static UISystemMessage? _instance;

    public SceneObject? _panelMessage, _panelRestart;
    public UiLabel? _textPanelMessage, _textPanelRestart;
    public UIInTheDevelopment? _uiInTheDevelopment, _warning;
    /// <summary>
    /// The first holds the countdown, the second a warning still waiting. Setting a new value
    /// disposes the old one, so a second Warn replaces a first that has not been shown yet.
    /// </summary>
    private readonly SerialDisposable _timerMessage = new(), _unseen = new();
    private SocketControllerGame? _controllerGame;
    private bool isInitialize;
    /// <summary>
    /// The seconds now on the label, so that the text is built only when they change and not in
    /// each frame; null forces the next writing.
    /// </summary>
    private long? shownSeconds;

    static UISystemMessage() => Services.OnReset(() => _instance = null);

    /// <summary>
    /// Makes a new overlay when there is none or the last one no longer exists.
    /// </summary>
    public static UISystemMessage instance => _instance.Exists() ? _instance : _instance = Overlay.Make<UISystemMessage>("Prefabs/UISystemMessage");

    public void Initialize()
    {
        if (isInitialize) return;
        isInitialize = true;
        Objects.Keep(Object);
        _controllerGame = SocketControllerGame.Get;
        _controllerGame.PacketHandler.ERROR_MESSAGE += PacketRecived;
        _controllerGame.PacketHandler.SYSTEM_MESSAGE += PacketRecived;
        _controllerGame.PacketHandler.SERVER_RESTART += PacketRecived;
    }

    public void ShowInTheDevelopment(string featureName) => _uiInTheDevelopment?.Show(featureName);

    public void ShowText(string text) => _uiInTheDevelopment?.ShowText(text);

    /// <summary>For what must not be missed: it waits until the player sees the game.</summary>
    /// <param name="text">Asked for only then; nothing is shown when it is empty.</param>
    public void Warn(Func<string> text) => _unseen.Disposable = Observable.EveryUpdate().Where(static _ => CanvasLoading.IsGameSeen).Take(1)
        .Subscribe(_ => { if (text() is { Length: > 0 } warning) _warning?.ShowText(warning); });

    public static void ConnectionError() => ConnectionManager.Instance.LoadStartScreen("SERVER_RESTART");

    public void ConnectionErrorMenu() => ConnectionError();

    /// <summary>Whole seconds.</summary>
    public static string SpanToString(TimeSpan span) => ((long)span.TotalSeconds).ToString(CultureInfo.InvariantCulture);

    protected override void OnDestroy()
    {
        _timerMessage.Dispose();
        _unseen.Dispose();
        // Null when Initialize never ran, and then there is nothing to unsubscribe.
        if (_controllerGame == null) return;
        _controllerGame.PacketHandler.ERROR_MESSAGE -= PacketRecived;
        _controllerGame.PacketHandler.SYSTEM_MESSAGE -= PacketRecived;
        _controllerGame.PacketHandler.SERVER_RESTART -= PacketRecived;
    }

    /// <summary>These two are for the log, which has them already.</summary>
    private void PacketRecived(SM_ERROR_MESSAGE_DATA data) { }

    private void PacketRecived(SM_SYSTEM_MESSAGE_DATA data) { }

    private void PacketRecived(SM_SERVER_RESTART_DATA data)
    {
        _panelRestart?.SetActive(true);
        _timerMessage.Disposable = null;
        shownSeconds = null;
        // The first call fills the label without waiting for a frame. If the time is already over,
        // it has left for the start screen and no countdown is begun.
        if (ShowLeft(data.RestartTime)) _timerMessage.Disposable = Observable.EveryUpdate().Subscribe(_ => ShowLeft(data.RestartTime));
    }

    /// <summary>False when the time has come.</summary>
    private bool ShowLeft(long restartTime)
    {
        // Both times are in milliseconds. With 2500 left the label says 2, and it changes to 1 at
        // 1999; from 999 down to 0 it says 0, and the first negative value ends the countdown.
        var span = TimeSpan.FromMilliseconds(restartTime - ServerTime.GetTime());
        if (_textPanelRestart != null && shownSeconds != (long)span.TotalSeconds)
        {
            shownSeconds = (long)span.TotalSeconds;
            _textPanelRestart.Text = Localization.Join($"{Localization.GetText("restart")} {SpanToString(span)}");
        }
        if (span.TotalSeconds >= 0) return true;
        _panelRestart?.SetActive(false);
        _timerMessage.Disposable = null;
        ConnectionError();
        return false;
    }
}
