/*
 * Checks packets on both sides of the wire: the bytes and log text of client packets, and how
 * server packets are found by id, read, compared and handed to handlers. Server packets are built
 * from a protobuf message by the two helpers at the end. Read only parses, for comparisons, while
 * Run also binds the registry's handlers and executes the packet.
 */
using Google.Protobuf;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Protocol;

namespace Haulvane.Game.Tests.Net;

public class PacketTests : GameFixture
{
    /// <summary>
    /// The expected bytes are the length of the whole frame, the id, both little-endian, and the
    /// protobuf message. For waypoint 5 that is 12, 200, then field 1 as 08-05 and field 2 as four
    /// packed bytes, where 300 takes two: AC-02. A zero waypoint is left out, so its frame is the
    /// header alone. The admin command loses its outer spaces but keeps the inner ones.
    /// </summary>
    [Fact]
    public void ClientPacketsAreFramedWithLengthAndId()
    {
        (CM_Packet Packet, string Frame)[] cases =
        [
            (new CM_PING(), "04-00-1C-00"),
            (new CM_EVENT_CALL(2), "06-00-04-01-08-02"),
            (new CM_WAYPOINT_CHANGE(0), "04-00-C8-00"),
            (new CM_WAYPOINT_CHANGE(5, [7, 7, 300]), "0C-00-C8-00-08-05-12-04-07-07-AC-02"),
            (new CM_ADMIN_COMMAND(" a ", " 1  2 "), "0D-00-17-00-0A-01-61-12-04-31-20-20-32"),
        ];

        foreach (var (packet, frame) in cases)
        {
            packet.WriteImpl();
            Assert.Equal(frame, BitConverter.ToString(packet.ToArray()));
        }
    }

    /// <summary>
    /// The name in brackets can differ from the class name, as the teleport case shows.
    /// </summary>
    [Fact]
    public void TheLogTextNamesThePacketAndHidesSecrets()
    {
        Assert.Equal("""[CM_TRUCK_BUY] ID: 64 data: { "truckId": 7 }""", new CM_TRUCK_BUY(7).ToString());
        Assert.Equal("""[CM_GARAGE_TELEPORT_DATA] ID: 240 data: { "garageId": 1 }""", new CM_TELEPORT_GARAGE(1).ToString());
        Assert.DoesNotContain("hush", new CM_ACCOUNT_LOGIN("", 1, "hush", "1", "2").ToString());
    }

    [Fact]
    public void AnIdWithoutPrototypeGivesNoPacket()
    {
        var game = new PacketHandlerGame();

        // Ids are looked up per registry: 1 is a different packet on the game and on the login
        // connection.
        Assert.All([27, 104, 105, 220, 221, 222], id => Assert.Null(game.GetPacket(id, [0, 0])));
        Assert.IsType<SM_ACCOUNT_LOGIN>(game.GetPacket(1, [1, 0]));
        Assert.IsType<SM_SERVER_LIST>(new PacketHandlerLogin().GetPacket(1, [1, 0]));
    }

    /// <summary>
    /// The handler list is fixed before Execute: First still runs though it removes itself, and
    /// "late" is not called in this round. The exception in the middle must not keep "last" from
    /// running.
    /// </summary>
    [Fact]
    public void APacketCallsTheHandlersThatStoodThereWhenItWasRead()
    {
        var registry = new PacketHandlerGame();
        List<string> calls = [];
        void First(SM_TRUCK_CHANGE_DATA data)
        {
            calls.Add("first " + data.TruckId);
            registry.TRUCK_CHANGE -= First;
            registry.TRUCK_CHANGE += _ => calls.Add("late");
        }

        registry.TRUCK_CHANGE += First;
        registry.TRUCK_CHANGE += _ => throw new InvalidOperationException("a faulty listener");
        registry.TRUCK_CHANGE += _ => calls.Add("last");

        Run(registry, SM_TRUCK_CHANGE.PacketID, new SM_TRUCK_CHANGE_DATA { TruckId = 4 });

        Assert.Equal(["first 4", "last"], calls);
    }

    /// <summary>
    /// State is updated before the handlers run, so ENTER_ROAD already sees the road flag. A
    /// license marks new quests only once the road has been entered, which is why the first one
    /// reports false and the second true.
    /// </summary>
    [Fact]
    public void HandlersFindTheNewState()
    {
        var registry = new PacketHandlerGame();
        List<(bool OnRoad, bool News)> seen = [];
        registry.ENTER_ROAD += _ => seen.Add((WorldInfo.IsRoadEnter, QuestsData.NewQuestUnlocked));
        registry.LICENSE_ADD += _ => seen.Add((WorldInfo.IsRoadEnter, QuestsData.NewQuestUnlocked));

        Run(registry, SM_LICENSE_ADD.PacketID, new SM_LICENSE_ADD_DATA { LicenseId = 1 });
        Run(registry, SM_ENTER_ROAD.PacketID, new SM_ENTER_ROAD_DATA());
        Run(registry, SM_LICENSE_ADD.PacketID, new SM_LICENSE_ADD_DATA { LicenseId = 2 });

        Assert.Equal([(false, false), (true, false), (true, true)], seen);
    }

    /// <summary>
    /// Here the order is the other way round: the handler still finds no session, and it has
    /// started by the time Execute returns.
    /// </summary>
    [Fact]
    public void TheSessionIsCountedOnceTheFlowKnowsOfIt()
    {
        var registry = new PacketHandlerGame();
        List<bool> counted = [];
        registry.ENTER_GAME_DONE += _ => counted.Add(TruckAnalytics.Instance.SessionStarted);

        Run(registry, SM_ENTER_GAME_DONE.PacketID, new SM_ENTER_GAME_DONE_DATA());
        Assert.Equal([false, true], [.. counted, TruckAnalytics.Instance.SessionStarted]);
    }

    /// <summary>
    /// Times and statuses are paired by position: 30 with 0, 5 with 1, 15 with 5. The 60 has no
    /// status and is dropped.
    /// </summary>
    [Fact]
    public void TheBonusListHoldsWholeStepsOnly()
    {
        var rewards = new SM_DAILY_ONLINE_REWARD_DATA { RewardTime = { 30, 5, 15, 60 }, RewardStatus = { 0, 1, 5 } }.Rewards();

        Assert.Equal(
            [(5, DailyOnlineRewardStatus.Rewarded), (15, DailyOnlineRewardStatus.NotAvailable), (30, DailyOnlineRewardStatus.Available)],
            rewards.Order().Select(reward => (reward.TimeMinutes, reward.DailyOnlineRewardStatus)));
    }

    [Fact]
    public void PredictionsMatchWhatTheServerSends()
    {
        static SM_Packet Installing(long time) => Read(SM_IMPROVEMENT_ADD.PacketID, new SM_IMPROVEMENT_ADD_DATA
        {
            Improvement = new ImprovementInfo { ImprovementId = 1, InstallTime = time },
        });
        static SM_Packet Quests(params (int Id, int Update)[] quests) => Read(SM_QUESTS_LIST.PacketID, new SM_QUESTS_LIST_DATA
        {
            QuestInfo = { quests.Select(quest => new QuestInfo { QuestId = quest.Id, LastUpdate = quest.Update }) },
        });
        static SM_Packet Truck(int level, long maintenance) => Read(SM_TRUCK_UPDATE.PacketID, new SM_TRUCK_UPDATE_DATA
        {
            TruckInfo = new TruckInfo { Level = level, MaintenanceEndTime = maintenance },
        });

        // Install times may lie up to 20000 apart, and 20001 is too much. Quests are compared by
        // id alone, without order or update time, and a truck's level counts while a maintenance
        // end one later does not.
        Assert.Equal(Installing(50000), Installing(30000));
        Assert.NotEqual(Installing(50001), Installing(30000));
        Assert.Equal(Quests((1, 10), (2, 20)), Quests((2, 0), (1, 0)));
        Assert.NotEqual(Quests((1, 10)), Quests((2, 10)));
        Assert.Equal(Truck(1, 5), Truck(1, 6));
        Assert.NotEqual(Truck(1, 5), Truck(2, 5));
        Assert.NotEqual(Read(SM_CHANGE_SOFT.PacketID, new SM_CHANGE_SOFT_DATA()), Read(SM_CHANGE_HARD.PacketID, new SM_CHANGE_HARD_DATA()));
    }

    private static SM_Packet Read(short id, IMessage message)
    {
        // GetPacket expects the id in front of the message, low byte first: 260 becomes 4, 1.
        var packet = new PacketHandlerGame().GetPacket(id, [(byte)id, (byte)(id >> 8), .. message.ToByteArray()])!;
        packet.ReadImplementation();
        return packet;
    }

    private static void Run(PacketHandler registry, short id, IMessage message)
    {
        // SetAction has to come before Execute, as it gives the packet the registry's handlers.
        var packet = registry.SetAction(id, registry.GetPacket(id, [(byte)id, (byte)(id >> 8), .. message.ToByteArray()])!);
        packet.ReadImplementation();
        packet.Execute();
    }
}
