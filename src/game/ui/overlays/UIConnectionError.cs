/*
 * Listens to the game socket and, when it reports NOT_CONNECTED during play, pauses the game,
 * shows the panel and starts an attempt through ConnectionManager. Each Try ends in Succeeded or
 * Failed; Failed waits and tries again up to the limit, after which GiveUp leads to the start
 * screen. Outside the loading screen a success is not yet the end: panel and pause stay until the
 * server answers the request to enter the road or the lobby. Initialize has to run first, since it
 * fetches the controller that the later steps use.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Protocol;
using R3;
using static Haulvane.Game.Net.SocketController;

namespace Haulvane.Game.UI;

/// <summary>Stands over everything while the connection to the server is gone, and brings it back, or gives up and returns to the start.</summary>
public sealed class UIConnectionError : Component
{
    public const float DELAY_TO_RECONNECT = 1;
    /// <summary>
    /// Counts the retries after the first attempt, which runs at once. In one unbroken row the 30th
    /// failure still starts a retry, and the 31st finds the counter at 30 and gives up.
    /// </summary>
    public const int MAX_RECONNECTION = 30;
    private static UIConnectionError? _instance;

    public SceneObject? _panelNoConnection;
    public UiLabel? _textNoConnection, _textTry;
    /// <summary>
    /// Holds a single pending delay: setting another one, or null, cancels the former.
    /// </summary>
    private readonly SerialDisposable _disposables = new();
    private SocketControllerGame? _controllerGame;
    private int _noConnectionCounter;

    /// <summary>An attempt is running; the next one is being waited for.</summary>
    private bool _isInitialize, _isConnecting, _waitReconect;

    static UIConnectionError() => Services.OnReset(() => _instance = null);

    public static UIConnectionError Instance => _instance.Exists() ? _instance : _instance = Overlay.Make<UIConnectionError>("Prefabs/UIConnectionError");

    public static bool OnLoadingScreen => Scenes.Get(SceneLoader.StartScreen) != null;

    /// <summary>Without a network there is nothing to lose.</summary>
    public void Initialize()
    {
        // A second pass would subscribe again and handle each break twice. Offline,
        // _controllerGame stays null, which OnDestroy allows for.
        if (_isInitialize || BuildSettings.Get.EmulatorOffline) return;
        _isInitialize = true;
        Objects.Keep(Object);
        _controllerGame = SocketControllerGame.Get;
        _controllerGame.Connected += ConnectionChanged;
    }

    protected override void OnDestroy()
    {
        _disposables.Dispose();
        DropAttemptListeners();
        if (_controllerGame != null) _controllerGame.Connected -= ConnectionChanged;
    }

    private static void Log(string text) => MainThread.Call(() => Core.Log.Temp(text));

    private void ConnectionChanged(SocketState state)
    {
        // What becomes of an attempt is told by the connection manager alone.
        if (_isConnecting || _waitReconect) return;
        if (!ConnectionManager.Instance.InGame) { End(); return; }
        if (state != SocketState.NOT_CONNECTED) return;
        Pause.IsHeld = true;
        Pause.PauseStart();
        _panelNoConnection?.SetActive(true);
        ShowAttempt(1);
        Try();
    }

    private void Try()
    {
        // Set before the attempt starts, so that ConnectionChanged ignores what the socket reports
        // during it.
        _isConnecting = true;
        // An outcome may come inside of the call.
        ConnectionManager.Instance.OnConnectionSuccess += Succeeded;
        ConnectionManager.Instance.OnConnectionError += Failed;
        ConnectionManager.Instance.StartConnecton();
    }

    private void Succeeded()
    {
        Log("Restore Connection Success:");
        _disposables.Disposable = null;
        (_isConnecting, _waitReconect) = (false, false);
        DropAttemptListeners();
        if (OnLoadingScreen)
        {
            End();
            ConnectionManager.Instance.LoadStartScreen("RESTORE_CONNECTION_ON_LOADING");
            return;
        }
        // The link may have broken again before the server's answer.
        DropAnswerListeners();
        var isOnRoad = WorldInfo.Status.Value == PlayerStatus.ROAD;
        if (isOnRoad) _controllerGame!.PacketHandler.ENTER_ROAD += PacketRecived;
        else _controllerGame!.PacketHandler.ENTER_LOBBY += PacketRecived;
        // Sent only after the listener is in place, so that the answer finds it; End then lifts
        // the panel and the pause.
        _controllerGame.Send(isOnRoad ? new CM_ENTER_ROAD() : new CM_ENTER_LOBBY());
    }

    private void PacketRecived(SM_ENTER_ROAD_DATA data) => End();

    private void PacketRecived(SM_ENTER_LOBBY_DATA data)
    {
        ServerTime.UpdateEnterLobbyTime();
        End();
    }

    private void Failed(string message)
    {
        _isConnecting = false;
        // Try adds both again; if they stayed, the next outcome would be handled twice.
        DropAttemptListeners();
        if (_noConnectionCounter >= MAX_RECONNECTION) { GiveUp(); return; }
        if (_waitReconect) return;
        _waitReconect = true;
        ShowAttempt(++_noConnectionCounter);
        _disposables.Disposable = Clocks.Unscaled.After(DELAY_TO_RECONNECT, () =>
        {
            // Try raises _isConnecting right after this, so ConnectionChanged stays shut from the
            // waiting into the attempt.
            _waitReconect = false;
            Try();
        });
    }

    private void GiveUp()
    {
        (_waitReconect, _noConnectionCounter) = (true, 0);
        SetTexts(Localization.GetText("loading.lostconnection", "Connection to server has been lost."), "");
        // The message stands for this one second, and _waitReconect keeps socket reports from
        // opening a new round meanwhile.
        _disposables.Disposable = Clocks.Unscaled.After(DELAY_TO_RECONNECT, () =>
        {
            End();
            ConnectionManager.Instance.LoadStartScreen("CANT_RESTORE_CONNECTION");
        });
    }

    private void End()
    {
        // An active panel is the sign that a restoration is running. Without it there is nothing
        // to undo, as when ConnectionChanged comes here outside the game.
        if (_panelNoConnection is not { ActiveSelf: true }) return;
        Log("Disposables Clear");
        (_waitReconect, _noConnectionCounter) = (false, 0);
        DropAnswerListeners();
        _disposables.Disposable = null;
        Pause.IsHeld = false;
        Pause.PauseEnd();
        _panelNoConnection.SetActive(false);
    }

    private void ShowAttempt(int number)
    {
        SetTexts(Localization.GetText("loading.restore"), Localization.Join($"{Localization.GetText("loading.trying")} {number}"));
        Log(string.Create(CultureInfo.InvariantCulture, $"Restore Connection trying:{_noConnectionCounter}"));
    }

    private void SetTexts(string headline, string attempt)
    {
        if (_textNoConnection != null) _textNoConnection.Text = headline;
        if (_textTry == null) return;
        _textTry.Text = attempt;
        // An empty text hides the whole line, which GiveUp uses when there is no attempt left to
        // number.
        _textTry.Object.SetActive(attempt.Length > 0);
    }

    private void DropAnswerListeners()
    {
        // Removing a handler that was not added does nothing, so both can go without asking which
        // one was chosen.
        _controllerGame!.PacketHandler.ENTER_ROAD -= PacketRecived;
        _controllerGame.PacketHandler.ENTER_LOBBY -= PacketRecived;
    }

    private void DropAttemptListeners()
    {
        ConnectionManager.Instance.OnConnectionSuccess -= Succeeded;
        ConnectionManager.Instance.OnConnectionError -= Failed;
    }
}
