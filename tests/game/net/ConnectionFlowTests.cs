/*
 * Plays both servers by hand against the client's login flow and checks what the client sends,
 * keeps and reports. A test starts _flow, accepts the connection, answers the requests and steps
 * the loop until the state or the list of outcomes shows the result. The stages build on each
 * other: the login server names a game server, that server accepts the account, and then the game
 * is entered. Skip passes time through the loop, so limits of many seconds need no real waiting.
 */
using Haulvane.Engine;
using Haulvane.Game.Net;
using Haulvane.Protocol;
using LoginResult = Haulvane.Protocol.SM_ACCOUNT_LOGIN_DATA.Types.LoginResult;

namespace Haulvane.Game.Tests.Net;

/// <summary>The way into the game against a login server and a game server on loopback.</summary>
public sealed class ConnectionFlowTests : LoginFixture
{
    private const string Password = "issued-by-the-server";

    [Fact]
    public void ADeviceLogsInAndKeepsWhatTheServerIssued()
    {
        _flow.StartConnecton();
        using var game = NameGameServer();
        var first = Receive<CM_ACCOUNT_LOGIN_DATA>(game);
        Assert.Equal((0L, "", 32), (first.AccountId, first.Password, first.Uuid.Length));
        // The id is 4294967301, above 32 bits; cut to an int anywhere on its way out and back, it
        // would return as 5.
        Send(game, SM_ACCOUNT_LOGIN.PacketID, new SM_ACCOUNT_LOGIN_DATA { AccountId = (1L << 32) + 5, Password = Password });
        EnterGame(game);
        Assert.True(_flow.InGame);

        // The server restarts, and the next login goes by what was issued.
        var restart = 0L;
        SocketControllerGame.Get.PacketHandler.SERVER_RESTART += notice => restart = notice.RestartTime;
        Send(game, SM_SERVER_RESTART.PacketID, new SM_SERVER_RESTART_DATA { RestartTime = 7 });
        game.Dispose();
        RunUntil(() => SocketControllerGame.Get.state == SocketController.SocketState.NOT_CONNECTED);
        Assert.Equal(7, restart);
        // Initialize runs again before the second login, so the id, password and Uuid checked
        // below must outlast it.
        AccountManager.Initialize();
        _flow.StartConnecton();
        using var again = NameGameServer();
        var second = Receive<CM_ACCOUNT_LOGIN_DATA>(again);
        Assert.Equal((first.Uuid, (1L << 32) + 5, Password), (second.Uuid, second.AccountId, second.Password));

        Assert.DoesNotContain(Lines, line => line.Contains(Password) || line.Contains(first.Uuid));
    }

    [Fact]
    public void AWrongPasswordIsForgottenAndTheNextLoginGoesByTheDevice()
    {
        (AccountManager.DeviceAccount.AccountId, AccountManager.DeviceAccount.AccountPassword) = (5, "old");
        _flow.StartConnecton();
        using var game = NameGameServer();
        Receive<CM_ACCOUNT_LOGIN_DATA>(game);
        Send(game, SM_ACCOUNT_LOGIN.PacketID, new SM_ACCOUNT_LOGIN_DATA { LoginResult = LoginResult.FailServerFull });
        RunUntil(() => _outcomes.Count == 1);
        // A full server says nothing against the account, so it stays. FailWrongPassword, further
        // down, is the result that clears it.
        Assert.Equal(5, AccountManager.DeviceAccount.AccountId);

        // The game connection has stayed open and is used again, whatever address is named now.
        _flow.StartConnecton();
        // No new connection will arrive to be accepted, because the next login comes over the one
        // already open.
        NameGameServer(accept: false);
        Receive<CM_ACCOUNT_LOGIN_DATA>(game);
        Send(game, SM_ACCOUNT_LOGIN.PacketID, new SM_ACCOUNT_LOGIN_DATA { LoginResult = LoginResult.FailWrongPassword });
        RunUntil(() => _outcomes.Count == 2);

        Assert.Equal(["error", "error"], _outcomes);
        Assert.Equal((0L, ""), (AccountManager.DeviceAccount.AccountId, AccountManager.DeviceAccount.AccountPassword));
    }

    [Fact]
    public void ARefusalEndsTheFlowAndTheOpenConnectionIsAskedAgain()
    {
        _flow.StartConnecton();
        _flow.StartConnecton(); // while the first attempt is still under way
        using var login = Accept(_loginServer);
        // The login connection is accepted once, before the loop, so both requests must arrive on
        // it. An empty SM_SERVER_STATUS_DATA ends each attempt with "error", and StartConnecton
        // can then begin another.
        for (var attempt = 1; attempt <= 2; attempt++)
        {
            Receive<CM_SERVER_LIST_DATA>(login);
            Send(login, SM_SERVER_STATUS.PacketID, new SM_SERVER_STATUS_DATA());
            RunUntil(() => _outcomes.Count == attempt);
            _flow.StartConnecton();
        }

        Assert.Equal(["error", "error"], _outcomes);
    }

    [Fact]
    public void PingsGoOutWhileInGameOnly()
    {
        ConnectionPing.instance.Initialize();
        Skip(25);
        _flow.StartConnecton();
        using var game = NameGameServer();
        Receive<CM_ACCOUNT_LOGIN_DATA>(game);
        Skip(6);
        Send(game, SM_ACCOUNT_LOGIN.PacketID, new SM_ACCOUNT_LOGIN_DATA());
        EnterGame(game);

        Skip(31);
        Assert.Equal(CM_PING.PacketID, game.Receive().Id);

        // Back in the window there is one at once, and the period begins anew.
        Skip(25);
        Screen.PretendFocus(false);
        Screen.PretendFocus(true);
        Skip(0.4f);
        // Sent 0.4 seconds after the focus returns and received before the ping, which must follow
        // within the next 0.3. The packet thus marks a point in time on the wire.
        SocketControllerGame.Get.Send(new CM_EVACUATOR());
        Skip(0.3f);
        Assert.Equal((CM_EVACUATOR.PacketID, CM_PING.PacketID), (game.Receive().Id, game.Receive().Id));
        Skip(29);
        // Nothing may precede this packet. Had the old period run on from the ping before the
        // focus changed, 25 + 0.7 + 29 seconds would have passed and another ping would be waiting
        // here.
        SocketControllerGame.Get.Send(new CM_EVACUATOR());
        Assert.Equal(CM_EVACUATOR.PacketID, game.Receive().Id);
    }

    [Fact]
    public void AServerThatAcceptsAndNeverAnswersCountsAsNone()
    {
        _flow.StartConnecton();
        using var silent = Accept(_loginServer);
        Receive<CM_SERVER_LIST_DATA>(silent);
        // The limit for an answer lies between 9 and 11 seconds: no outcome yet here, an error two
        // seconds later.
        Skip(9);
        Assert.Empty(_outcomes);
        Skip(2);
        Assert.Equal(["error"], _outcomes);
        using var game = LogIn();
        // Longer than that limit, to show that it no longer runs once the login has succeeded.
        Skip(20);
        Assert.Equal(["success"], _outcomes);
    }

    [Fact]
    public void AMessageWithoutItsRecordIsLeftOut()
    {
        using var game = LogIn();
        // Counted after the login, so that both checks look at lines logged since then.
        var before = Lines.Count;
        Send(game, SM_TRUCK_ADD.PacketID, new SM_TRUCK_ADD_DATA());
        RunUntil(() => Lines.Skip(before).Any(l => l.Contains("without its truckInfo")));
        Assert.DoesNotContain(Lines.Skip(before), l => l.Contains("Exception"));
    }

    private static void Skip(float seconds)
    {
        // Ten frames to the second, each step telling the loop that a tenth has passed; Skip(25)
        // is 250 steps.
        for (var frame = 0; frame < seconds * 10; frame++)
        {
            Loop.Step(0.1f);
        }
    }
}
