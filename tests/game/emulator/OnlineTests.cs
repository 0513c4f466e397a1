/*
 * Runs the client with its emulator in online mode against a test server on the local machine. The
 * constructor connects the two; Hear plays the server's side and waits until the client has
 * handled each message, and EnterGame uses it to bring in a whole player. The tests then compare
 * the emulator's player with what was sent, and check how a predicted answer is settled against
 * the server's. RunUntil and Lines come from the base fixture and keep the game stepping and its
 * log readable.
 */
using Google.Protobuf;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Net;
using Haulvane.Game.Tests.Data;
using Haulvane.Game.Tests.Net;
using Haulvane.Protocol;

namespace Haulvane.Game.Tests.Emulator;

/// <summary>The emulator beside a real server: it predicts, the server has the last word.</summary>
public sealed class OnlineTests : GameFixture
{
    private readonly TestServer server = new();
    private readonly TestClient client;
    private readonly List<string> reports = [];
    private readonly string folder = Directory.CreateTempSubdirectory("haulvane-online").FullName;
    private readonly string before = Folders.Persistent;

    public OnlineTests()
    {
        new TestClock().Use();
        Folders.Persistent = folder;
        // The game's data is linked into the empty folder instead of copied.
        Directory.CreateSymbolicLink(folder + "/deploys", RealTables.Packed + "/deploys");
        RealTables.Use(RealTables.Packed);
        (BuildSettings.Get.EmulatorEnabled, BuildSettings.Get.EmulatorOffline) = (true, false);
        BuildSettings.Get.markets.market = TargetMarket.GOOGLE_TEST;
        // A static hook: each disagreement between prediction and server lands in this test's list
        // until Dispose puts an empty handler in its place.
        SyncErrors.Report = reports.Add;

        var game = SocketControllerGame.Get;
        (game.HOST, game.PORT) = ("127.0.0.1", server.Port);
        // The value is not wanted; the access makes sure the class is initialised before the
        // connection starts.
        _ = ServerEmulator.State;
        game.ConnectToNewSocket(false);
        client = server.Accept();
        RunUntil(() => game.IsAllNormal);
    }

    public override void Dispose()
    {
        SyncErrors.Report = _ => { };
        client.Dispose();
        server.Dispose();
        base.Dispose();
        Folders.Persistent = before;
        // Removes the link to the packed data, not the data it leads to.
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>The server sends these; returns once the client has run the last of them.</summary>
    private void Hear(params (short Id, IMessage Message)[] answers)
    {
        // Counted before sending, so lines of earlier answers can't end the wait: with 10 seen and
        // 2 sent it waits for 12.
        var seen = Lines.Count(l => l.Contains("]OnlineEmulator.ProcessServerPacket: "));
        client.Send([.. answers.Select(a => TestServer.Frame(a.Id, a.Message))]);
        RunUntil(() => Lines.Count(l => l.Contains("]OnlineEmulator.ProcessServerPacket: ")) == seen + answers.Length);
    }

    /// <summary>
    /// The input is uneven on purpose of the checks that follow: two event ids but one value,
    /// garage 1 twice and an id 999, and four bytes of quest variables. The finishing message goes
    /// last, after all the lists it closes.
    /// </summary>
    private void EnterGame() => Hear(
        (SM_ACCOUNT_LOGIN.PacketID, new SM_ACCOUNT_LOGIN_DATA { AccountId = 1L << 40, CurrencySoft = 5000, CurrencyHard = 7, CurrencyGas = 50, AccountLastOnline = 86400000 }),
        (SM_PLAYER_INFO.PacketID, new SM_PLAYER_INFO_DATA { Name = "Vera", Level = 3, Experience = 150, ActivePatchId = 1 }),
        (SM_EVENTS_LIST.PacketID, new SM_EVENTS_LIST_DATA { BoolEventIds = { 1, 2 }, BoolEventValues = { true } }),
        (SM_GARAGE_LIST.PacketID, new SM_GARAGE_LIST_DATA { GarageId = { 1, 1, 999 } }),
        (SM_ITEMS_LIST.PacketID, new SM_ITEMS_LIST_DATA { ItemInfo = { new ItemInfo { ItemId = 1, ItemAmount = 4 } } }),
        (SM_LICENSE_LIST.PacketID, new SM_LICENSE_LIST_DATA { LicenseId = { 1 } }),
        (SM_TRAILERS_LIST.PacketID, new SM_TRAILERS_LIST_DATA { TrailerInfo = { new TrailerInfo { TrailerId = 6, TrailerLevel = 2 } } }),
        (SM_TRUCKS_LIST.PacketID, new SM_TRUCKS_LIST_DATA
        {
            ActiveTruckId = 1,
            TrucksList = { new TruckInfo { TemplateId = 1, Level = 2, Experience = 90, Integrity = 80, Improvements = { new ImprovementInfo { ImprovementId = 111 } } } },
        }),
        (SM_QUESTS_LIST.PacketID, new SM_QUESTS_LIST_DATA { QuestInfo = { new QuestInfo { QuestId = 1001, QuestStatus = QuestStatusEnum.Started, LastUpdate = 86400, QuestVars = ByteString.CopyFrom(0, 1, 255, 254) } } }),
        (SM_ENTER_GAME_DONE.PacketID, new SM_ENTER_GAME_DONE_DATA()));

    [Fact]
    public void The_emulated_player_equals_the_servers_lists()
    {
        EnterGame();
        var player = ServerEmulator.Player!;
        Assert.Equal((State.IN_GAME, 1L << 40, 5000, 7, 50), (ServerEmulator.State, player.account.Id, player.account.CurrencySoft, player.account.CurrencyHard, player.account.CurrencyGas));
        // 86400000 is read as milliseconds, one day after the epoch; the quest's 86400 below is
        // read as seconds and gives the same day.
        Assert.Equal(new DateTime(1970, 1, 2, 0, 0, 0, DateTimeKind.Utc), player.account.LastLogin);
        Assert.Equal(("Vera", 3, 150, 1), (player.name, player.level, player.experience, player.activePatchId));
        Assert.True(player.accountVars.getVarBoolean(1, false));
        // The second event came without a value, so it isn't stored at all, rather than stored as
        // false.
        Assert.False(player.accountVars.hasBoolVar(2));
        // Of 1, 1 and 999 one garage is left.
        Assert.Single(player.garagesStorage.getList());
        Assert.Equal((4, 2), (player.inventory.getItem(1)!.getAmount(), player.trailersStorage.get(6)!.level));
        Assert.True(player.trucksStorage.get(1)!.improvements.contains(111));
        var quest = player.questStateList.getQuestState(1001)!;
        // Two bytes make one signed variable, high byte first: 0, 1 gives 1, and 255, 254 gives
        // -2. A variable beyond the data reads as 0.
        Assert.Equal((1, -2, 0), (quest.vars.getVar(0), quest.vars.getVar(1), quest.vars.getVar(2)));
        Assert.Equal(new DateTime(1970, 1, 2, 0, 0, 0, DateTimeKind.Utc), quest.lastUpdate);

        Hear((SM_CHANGE_FUEL.PacketID, new SM_CHANGE_FUEL_DATA { FuelRest = 33 }), (SM_ONLINE_TIME.PacketID, new SM_ONLINE_TIME_DATA { DailyOnline = 4, TotalOnline = 9 }));
        Assert.Equal((33, 9), (player.account.CurrencyGas, player.accountVars.getVarInteger(AccountVarsInteger.TOTAL_ONLINE_MINUTES, 0)));
        // Online the server keeps the player: neither the messages nor an explicit save may create
        // the save folder.
        Assert.False(Directory.Exists(folder + "/Save"));
        PlayerService.save(player);
        Assert.False(Directory.Exists(folder + "/Save"));
    }

    [Fact]
    public void An_equal_answer_runs_once_and_a_differing_one_wins()
    {
        EnterGame();
        var added = new List<int>();
        SocketControllerGame.Get.PacketHandler.LICENSE_ADD += l => added.Add(l.LicenseId);

        SocketControllerGame.Get.Send(new CM_LICENSE_BUY(2));
        // The server hasn't replied yet, so this one comes from the prediction.
        RunUntil(() => added.Count == 1);
        // The request still went out to the server, with the same content.
        Assert.Equal((CM_LICENSE_BUY.PacketID, 2), (client.Receive() is var (id, body) ? id : 0, CM_LICENSE_BUY_DATA.Parser.ParseFrom(body).LicenseId));
        Assert.Equal(4700, Balance.Soft.Value);

        // The prediction took 300 from 5000. The server's 4650 differs from 4700, so it is applied
        // and reported; its licence equals the predicted one, so the listener isn't called a
        // second time.
        Hear((SM_CHANGE_SOFT.PacketID, new SM_CHANGE_SOFT_DATA { SoftRest = 4650 }), (SM_LICENSE_ADD.PacketID, new SM_LICENSE_ADD_DATA { LicenseId = 2 }));
        Assert.Equal(4650, Balance.Soft.Value);
        Assert.Equal([2], added);
        Assert.Contains("4650", Assert.Single(reports));

        // Nobody predicted this one.
        Hear((SM_CHANGE_HARD.PacketID, new SM_CHANGE_HARD_DATA { HardRest = 70 }));
        Assert.Equal(70, Balance.Hard.Value);
        Assert.Contains(Lines, l => l.Contains("local prediction packet absent for received server packet SM_CHANGE_HARD!"));

        SocketControllerGame.Get.ClearSocket("test", true);
        Assert.Equal(State.DISCONNECTED, ServerEmulator.State);
    }
}
