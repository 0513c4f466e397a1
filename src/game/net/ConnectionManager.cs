using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Protocol;
using R3;
using static Haulvane.Game.Net.SocketController;

namespace Haulvane.Game.Net;

/// <summary>
/// The way into the game: the login server names a game server, the device's account logs in there and
/// receives its whole state. Callers decide about retries; the flow stops at its first failure.
/// </summary>
public sealed class ConnectionManager
{
    internal const float UsualProgressLimit = 10;

    private static ConnectionManager? _instance;

    private readonly SerialDisposable _watch = new();

    private SocketControllerLogin _controllerLogin = null!;
    private SocketControllerGame _controllerGame = null!;
    private string _loadBalancerHost = "";
    private int _loadBalancerPort;

    static ConnectionManager() => Services.OnReset(() =>
    {
        _instance?._watch.Dispose();
        (_instance, ProgressLimit) = (null, UsualProgressLimit);
    });

    /// <summary>Progress for the loading screen.</summary>
    public event Action<string>? OnConnectionMessage;

    public event Action<string>? OnConnectionError;

    public event Action? OnConnectionSuccess;

    public static ConnectionManager Instance => _instance ??= new ConnectionManager();

    /// <summary>Seconds for one step of the way; a server that accepts and never answers counts as none.</summary>
    internal static float ProgressLimit { get; set; } = UsualProgressLimit;

    /// <summary>On the way into the game, for the first time or again.</summary>
    public bool IsConnecting { get; private set; }

    /// <summary>From the server's confirmation until the return to the start screen.</summary>
    public bool InGame { get; private set; }

    public void Initialize(string loadBalancerHost, int loadBalancerPort)
    {
        (_loadBalancerHost, _loadBalancerPort) = (loadBalancerHost, loadBalancerPort);
        (_controllerLogin, _controllerGame) = (SocketControllerLogin.Get, SocketControllerGame.Get);
    }

    /// <summary>Starts the flow, or starts it anew. Connections that are open are used again.</summary>
    public void StartConnecton()
    {
        DropListeners();
        IsConnecting = true;
        Progress();
        Connect(_controllerLogin, _loadBalancerHost, _loadBalancerPort, LoginServerConnected);
    }

    public void ConnectionMessage(string msg) => OnConnectionMessage?.Invoke(msg);

    /// <summary>Leaves the game for the start screen; the reason is for the log alone.</summary>
    public void LoadStartScreen(string msg)
    {
        InGame = false;
        if (IsConnecting) DropListeners();
        End();
        SceneLoader.instance.LoadStartScreen();
        SocketControllerLogin.Get.ClearSocket(msg, false);
        SocketControllerGame.Get.ClearSocket(msg, false);
    }

    private static void Connect(SocketController endpoint, string host, int port, Action<SocketState> listener)
    {
        // An attempt that is under way already is waited for, and an open connection may still break.
        endpoint.Connected += listener;
        if (endpoint.state == SocketState.CONNECTED) listener(SocketState.CONNECTED);
        else if (endpoint.state == SocketState.NOT_CONNECTED)
        {
            (endpoint.HOST, endpoint.PORT) = (host, port);
            endpoint.ConnectToNewSocket(BuildSettings.Get.EmulatorOffline);
        }
    }

    private void Progress() => _watch.Disposable = Clocks.Unscaled.After(ProgressLimit, () =>
    {
        Log.Error("The server does not answer.");
        ConnectionError();
        // The next attempt begins with connections of its own.
        _controllerLogin.ClearSocket("NO_ANSWER", true);
        _controllerGame.ClearSocket("NO_ANSWER", true);
    });

    private void LoginServerConnected(SocketState state)
    {
        if (state == SocketState.NOT_CONNECTED) ConnectionError();
        else if (state == SocketState.CONNECTED)
        {
            _controllerLogin.PacketHandler.SERVER_LIST += GameServerNamed;
            _controllerLogin.PacketHandler.SERVER_STATUS += GameServerRefused;
            _controllerLogin.Send(new CM_SERVER_LIST(AccountManager.DeviceAccount.Uuid, ClientVersion, ModelManager.DeployVersion));
        }
    }

    private static string ClientVersion => BuildSettings.Get.GetMarket().Version;

    private void GameServerRefused(SM_SERVER_STATUS_DATA status) => ConnectionError();

    private void GameServerNamed(SM_SERVER_LIST_DATA server)
    {
        DropListeners();
        Progress();
        _controllerLogin.ClearSocket("START_CONNECTION_TO_GAME", true);
        Connect(_controllerGame, server.ServerHost, server.ServerPort, GameServerConnected);
    }

    private void GameServerConnected(SocketState state)
    {
        if (state == SocketState.NOT_CONNECTED) ConnectionError();
        else if (state == SocketState.CONNECTED)
        {
            Progress();
            ConnectionMessage(Localization.GetText("loading.connecnting.success", false, "Подключение прошло успешно"));
            _controllerGame.PacketHandler.ACCOUNT_LOGIN += LoggedIn;
            var account = AccountManager.DeviceAccount;
            _controllerGame.Send(new CM_ACCOUNT_LOGIN(
                account.Uuid, account.AccountId, account.AccountPassword, ClientVersion, ModelManager.DeployVersion));
        }
    }

    private void LoggedIn(SM_ACCOUNT_LOGIN_DATA answer)
    {
        DropPacketListeners();
        if (answer.LoginResult != SM_ACCOUNT_LOGIN_DATA.Types.LoginResult.Successfull)
        {
            ConnectionError();
            return;
        }

        Progress();
        _controllerGame.PacketHandler.ENTER_GAME_START += StateReceived;
        _controllerGame.Send(new CM_ENTER_GAME_START((int)WorldInfo.CurrentPatch));
    }

    private void StateReceived(SM_ENTER_GAME_START_DATA answer)
    {
        Progress();
        _controllerGame.PacketHandler.ENTER_GAME_DONE += Entered;
        _controllerGame.Send(new CM_ENTER_GAME_DONE());
    }

    private void Entered(SM_ENTER_GAME_DONE_DATA answer)
    {
        InGame = true;
        DropListeners();
        End();
        OnConnectionSuccess?.Invoke();
    }

    private void End()
    {
        IsConnecting = false;
        _watch.Disposable = null;
    }

    private void ConnectionError()
    {
        DropListeners();
        End();
        // Offline it is the disk that refuses a new player.
        OnConnectionError?.Invoke(Emulator.Saving.Failure ?? Localization.GetText("loading.connecting.error", false, "Ошибка при подключении к игровому серверу"));
    }

    private void DropListeners()
    {
        _controllerLogin.Connected -= LoginServerConnected;
        _controllerGame.Connected -= GameServerConnected;
        DropPacketListeners();
    }

    private void DropPacketListeners()
    {
        _controllerLogin.PacketHandler.SERVER_LIST -= GameServerNamed;
        _controllerLogin.PacketHandler.SERVER_STATUS -= GameServerRefused;
        _controllerGame.PacketHandler.ACCOUNT_LOGIN -= LoggedIn;
        _controllerGame.PacketHandler.ENTER_GAME_START -= StateReceived;
        _controllerGame.PacketHandler.ENTER_GAME_DONE -= Entered;
    }
}
