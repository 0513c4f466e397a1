/*
 * Drives the game's socket controller over loopback sockets and checks framing, order and how its
 * state is reported. The constructor hooks two lists to the controller: _states takes what
 * Connected reports, failures included, and _balances the amount from each SM_CHANGE_HARD that is
 * handled. Connect names the address, starts the attempt, accepts it and steps the loop until the
 * state is CONNECTED. What the network does shows up through the loop, so the tests wait with
 * RunUntil before they look at the lists.
 */
using System.Diagnostics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Net;
using Haulvane.Protocol;

namespace Haulvane.Game.Tests.Net;

public class ConnectionTests : GameFixture
{
    private readonly SocketControllerGame _game;
    private readonly List<SocketController.SocketState> _states = [];
    private readonly List<int> _balances = [];

    public ConnectionTests()
    {
        _game = SocketControllerGame.Get;
        _game.Connected += _states.Add;
        _game.PacketHandler.CHANGE_HARD += data => _balances.Add(data.HardRest);
    }

    public override void Dispose()
    {
        // The controller comes from a static property, so its socket is closed here before the
        // fixture is taken down.
        _game.ClearSocket("test", true);
        base.Dispose();
    }

    [Fact]
    public void PacketsArriveInOrderHoweverTheStreamIsCut()
    {
        using var server = new TestServer();
        using var client = Connect(server);

        client.SendByteByByte([.. Hard(1), .. Hard(2)]);
        RunUntil(() => _balances.Count == 2);
        // A frame is a length that counts its own two bytes, low byte first, then a two-byte id
        // and the message. [4, 0, 20, 0] is therefore a whole SM_CHANGE_HARD with an empty
        // message, which gives the 0 among the balances. [3, 0, 7] has one byte where the id needs
        // two, and [5, 0, 20, 0, 8] ends after a field's tag, without its value.
        client.Send(Hard(3), TestServer.Frame(104), [4, 0, 20, 0], [3, 0, 7], [5, 0, 20, 0, 8], Hard(4));
        RunUntil(() => _balances.Count == 5);

        // An unknown id, a body without a whole id and a broken message cost no more than themselves.
        Assert.Equal([1, 2, 3, 0, 4], _balances);
        Assert.Contains(Lines, line => line.EndsWith("unk packet #104"));
        Assert.Equal(SocketController.SocketState.CONNECTED, _game.state);
    }

    [Fact]
    public void ClientPacketsReachTheServerInOrder()
    {
        using var server = new TestServer();
        // Refused and not kept for later: the first packet the server receives below is the
        // purchase, not this ping.
        Assert.False(_game.Send(new CM_PING()));
        using var client = Connect(server);

        _game.Send([new CM_TRUCK_BUY(7), new CM_PING()]);

        Assert.Equal((CM_TRUCK_BUY.PacketID, "0807"), (client.Receive() is var (id, message) ? id : 0, Convert.ToHexString(message)));
        Assert.Equal(CM_PING.PacketID, client.Receive().Id);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(0x8000)]
    public void AnImpossibleLengthEndsTheConnection(int length)
    {
        using var server = new TestServer();
        using var client = Connect(server);

        // 0 and 1 are less than the length field itself takes up, and 0x8000 is negative as a
        // signed 16-bit number.
        client.Send([(byte)length, (byte)(length >> 8)]);

        RunUntil(() => _game.state == SocketController.SocketState.NOT_CONNECTED);
    }

    [Fact]
    public void AServerThatHangsUpIsNoticedAfterItsLastWord()
    {
        using var server = new TestServer();
        using (var client = Connect(server))
        {
            client.Send(Hard(1));
        }

        RunUntil(() => _game.state == SocketController.SocketState.NOT_CONNECTED);
        // Two more steps give a second report of the same end the chance to appear; _states must
        // still hold two entries.
        Loop.Step();
        Loop.Step();
        Assert.Equal([1], _balances);
        Assert.Equal([SocketController.SocketState.CONNECTED, SocketController.SocketState.NOT_CONNECTED], _states);
        Assert.False(_game.Send(new CM_PING()));
    }

    [Fact]
    public void ARefusedConnectionIsReportedOnceAndANewAttemptIsNotDisturbed()
    {
        using (var gone = new TestServer())
        {
            (_game.HOST, _game.PORT) = ("127.0.0.1", gone.Port);
        }

        // The server was disposed after its port was read, so nothing listens there.
        _game.ConnectToNewSocket(false);
        RunUntil(() => _states.Count > 0);
        Assert.Equal([SocketController.SocketState.NOT_CONNECTED], _states);

        // The old attempt's end is still on its way when the new one begins.
        _game.ConnectToNewSocket(false);
        // Lets the attempt fail without stepping the loop, so its result is still undelivered when
        // Connect begins. Taken for the new attempt's result, it would turn the state to
        // NOT_CONNECTED.
        Thread.Sleep(100);
        using var server = new TestServer();
        using var client = Connect(server);
        Loop.Step();
        Loop.Step();
        Assert.Equal(SocketController.SocketState.CONNECTED, _game.state);
    }

    [Fact]
    public void ASilentServerEndsTheAttemptAfterASecond()
    {
        using var server = new SilentServer();
        TcpIpNetwork.ConnectLimit = TcpIpNetwork.UsualConnectLimit;

        var started = Stopwatch.GetTimestamp();
        (_game.HOST, _game.PORT) = ("127.0.0.1", server.Port);
        _game.ConnectToNewSocket(false);
        // This works because the state leaves NOT_CONNECTED when the attempt begins; otherwise the
        // wait would end at once and the check for 0.9 seconds would fail.
        RunUntil(() => _game.state == SocketController.SocketState.NOT_CONNECTED);

        Assert.True(Stopwatch.GetElapsedTime(started).TotalSeconds > 0.9);
        Assert.Contains(Lines, line => line.Contains("Connection TimeOut"));
    }

    [Fact]
    public void OfflineTheEndpointIsConnectedAtOnce()
    {
        BuildSettings.Get.EmulatorEnabled = true;

        _game.ConnectToNewSocket(emulatorOffline: true);

        // No server and no loop step: the report is made before ConnectToNewSocket returns.
        Assert.Equal([SocketController.SocketState.CONNECTED], _states);
    }

    private static byte[] Hard(int rest) => TestServer.Frame(SM_CHANGE_HARD.PacketID, new SM_CHANGE_HARD_DATA { HardRest = rest });

    private TestClient Connect(TestServer server)
    {
        (_game.HOST, _game.PORT) = ("127.0.0.1", server.Port);
        _game.ConnectToNewSocket(false);
        var client = server.Accept();
        RunUntil(() => _game.state == SocketController.SocketState.CONNECTED);
        return client;
    }
}
