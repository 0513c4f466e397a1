/*
 * Plays both servers of the login while the client runs in the same process. The login server
 * names the game server's port, the client connects there, and account login, enter start and
 * enter done follow in that order until the flow reports success. Blocking socket calls run on a
 * worker task while the test thread steps the engine, so the client goes on working during each
 * wait.
 */
using Google.Protobuf;
using Haulvane.Game.Core;
using Haulvane.Game.Net;
using Haulvane.Protocol;

namespace Haulvane.Game.Tests.Net;

/// <summary>A login server and a game server on loopback, and the client's way to them.</summary>
public abstract class LoginFixture : GameFixture
{
    private protected readonly TestServer _loginServer = new();
    private readonly TestServer _gameServer = new();
    protected readonly ConnectionManager _flow;
    protected readonly List<string> _outcomes = [];

    protected LoginFixture()
    {
        WorldInfo.CurrentPatch = PatcheType.France;
        _flow = ConnectionManager.Instance;
        _flow.Initialize("127.0.0.1", _loginServer.Port);
        _flow.OnConnectionError += _ => _outcomes.Add("error");
        _flow.OnConnectionSuccess += () => _outcomes.Add("success");
    }

    private protected void StopServers()
    {
        _loginServer.Dispose();
        _gameServer.Dispose();
    }

    /// <summary>
    /// The client's sockets are cleared first, while the servers still stand and before the base
    /// class resets the services.
    /// </summary>
    public override void Dispose()
    {
        SocketControllerGame.Get.ClearSocket("test", true);
        SocketControllerLogin.Get.ClearSocket("test", true);
        StopServers();
        base.Dispose();
    }

    private protected static void Send(TestClient client, short id, IMessage message) => client.Send(TestServer.Frame(id, message));

    private protected static T Receive<T>(TestClient client) where T : IMessage, new()
    {
        // The id is not compared, so T must be the packet that is due next. A failed read also
        // completes the task, and Result then throws.
        var received = Task.Run(client.Receive);
        RunUntil(() => received.IsCompleted);
        var message = new T();
        message.MergeFrom(received.Result.Message);
        return message;
    }

    private protected static TestClient Accept(TestServer server)
    {
        var accepted = Task.Run(server.Accept);
        RunUntil(() => accepted.IsCompleted);
        return accepted.Result;
    }

    private protected TestClient NameGameServer(bool accept = true)
    {
        using var login = Accept(_loginServer);
        Receive<CM_SERVER_LIST_DATA>(login);
        Send(login, SM_SERVER_LIST.PacketID, new SM_SERVER_LIST_DATA { ServerHost = "127.0.0.1", ServerPort = _gameServer.Port });
        if (accept)
        {
            return Accept(_gameServer);
        }

        // The server's end is still open here, so the wait ends when the client itself leaves. The
        // caller gets null and must not use it.
        RunUntil(() => SocketControllerLogin.Get.state == SocketController.SocketState.NOT_CONNECTED);
        return null!;
    }

    /// <summary>The whole way into the game.</summary>
    /// <param name="start">False when the client sets out by itself.</param>
    private protected TestClient LogIn(bool start = true)
    {
        // An old "success" would end the wait in EnterGame too early.
        _outcomes.Clear();
        if (start) _flow.StartConnecton();
        var game = NameGameServer();
        Receive<CM_ACCOUNT_LOGIN_DATA>(game);
        Send(game, SM_ACCOUNT_LOGIN.PacketID, new SM_ACCOUNT_LOGIN_DATA());
        EnterGame(game);
        return game;
    }

    private protected void EnterGame(TestClient game)
    {
        Assert.Equal((int)PatcheType.France, Receive<CM_ENTER_GAME_START_DATA>(game).PatchId);
        Send(game, SM_ENTER_GAME_START.PacketID, new SM_ENTER_GAME_START_DATA());
        Receive<CM_ENTER_GAME_DONE_DATA>(game);
        Send(game, SM_ENTER_GAME_DONE.PacketID, new SM_ENTER_GAME_DONE_DATA());
        RunUntil(() => _outcomes.Contains("success"));
    }
}
