/*
 * Checks the exact bytes of protocol messages in three ways. Fixed messages are compared with
 * listed bytes, lists are read from several encodings and must come out packed, and each message
 * type is read and rewritten from an example embedded in the test assembly. Hex and Bytes
 * translate between byte arrays and the text used in the tables. A changed field number or type
 * shows up here as different bytes.
 */
using Google.Protobuf;

namespace Haulvane.Protocol.Tests;

/// <summary>The bytes that the servers and the emulator's comparison rely on, message by message.</summary>
public class WireFormTests
{
    /// <summary>
    /// Each field starts with a tag, its number times 8 plus the wire type. In 10 9A 05 the tag 10
    /// is hex for field 2 as a varint, and 9A 05 carries seven bits a byte, lowest first: 26 + 5 *
    /// 128 = 666. Default values write nothing, negative zero included, while a nested message that
    /// is set but empty writes a tag and length 0. A negative integer such as -1 takes ten bytes.
    /// </summary>
    private static readonly (IMessage Message, string Bytes)[] Cases =
    [
        (new SM_ERROR_MESSAGE_DATA { ErrorId = SM_ERROR_MESSAGE_DATA.Types.ErrorId.Unauthorized }, ""),
        (new CM_SERVER_LIST_DATA { Platform = PlatformEnum.Android }, ""),
        (new SM_SERVER_LIST_DATA { ServerPort = 666 }, "10 9A 05"),
        (new SM_SERVER_STATUS_DATA { StatusId = SM_SERVER_STATUS_DATA.Types.StatusId.WrongClientOrDeployVersion }, "08 02"),
        (new SM_SYSTEM_MESSAGE_DATA { MessageId = SM_SYSTEM_MESSAGE_DATA.Types.MessageId.NotEnoughMoney }, "08 08"),
        (new SM_ACCOUNT_LOGIN_DATA { LoginResult = SM_ACCOUNT_LOGIN_DATA.Types.LoginResult.FailWrongPassword }, "08 05"),
        (new CM_ENTER_GAME_START_DATA { PatchId = 3 }, "08 03"),
        (new SM_CHANGE_SOFT_DATA { SoftRest = 1500 }, "08 DC 0B"),
        (new SM_ONLINE_TIME_DATA { DailyOnline = 35, TotalOnline = 1200 }, "08 23 10 B0 09"),
        (new SM_DAILY_ONLINE_REWARD_DATA { RewardTime = { 5, 15 }, RewardStatus = { 1, 0 } }, "0A 02 05 0F 12 02 01 00"),
        (new CM_RECOVERY_POINT_USE_DATA { PointId = -1, TradeItemId = 2 }, "08 FF FF FF FF FF FF FF FF FF 01 10 02"),
        (new VarInteger { Id = new VarInteger() }, "0A 00"),
        (new VarBoolean { Id = (VarBoolean.Types.BooleanVarId)7 }, "08 07"),
        (new CM_TRUCK_BUY_DATA { TruckId = 7 }, "08 07"),
        (new SM_TRUCKS_LIST_DATA { ActiveTruckId = 3, TrucksList = { new TruckInfo { TemplateId = 3, Level = 1, Integrity = 100 } } }, "08 03 12 06 08 03 10 01 20 64"),
        (new TruckInfo { MaintenanceEndTime = 1000 }, "28 E8 07"),
        (new TruckInfo { TemplateId = 5, Improvements = { new ImprovementInfo { ImprovementId = 1 }, new ImprovementInfo { InstallTime = 2 } } }, "08 05 32 02 08 01 32 02 10 02"),
        (new SM_TRUCK_ADD_DATA { TruckInfo = new TruckInfo() }, "0A 00"),
        (new SM_LICENSE_LIST_DATA { LicenseId = { 1, 2, 3 } }, "0A 03 01 02 03"),
        (new CM_BANK_BUY_DATA { CategoryId = 4, ItemId = 12 }, "08 04 10 0C"),
        (new StylingInfo { StylingId = 3, IsActive = true }, "08 03 10 01"),
        (new SM_IMPROVEMENT_ADD_DATA { Improvement = new ImprovementInfo { ImprovementId = 5 } }, "0A 02 08 05"),
        (new CM_TRAILER_BUY_DATA { TrailerId = 2, TrailerLevel = 1 }, "08 02 10 01"),
        (new SM_TRAILER_STATS_DATA { TrailerId = 1, Value = { 1f, 0.5f } }, "08 01 12 08 00 00 80 3F 00 00 00 3F"),
        (new CM_QUEST_TIMER_DATA { QuestId = 12, TimeInSeconds = 300 }, "08 0C 10 AC 02"),
        (new CM_WAYPOINT_CHANGE_DATA { WaypointId = 5, QuestIds = { 7, 300 } }, "08 05 12 03 07 AC 02"),
        (new CM_QUEST_FINISH_DATA { QuestId = 3, WithAds = true, RewardRate = 1.5f }, "08 03 10 01 1D 00 00 C0 3F"),
        (new QuestInfo { QuestId = 9, QuestStatus = QuestStatusEnum.Started, QuestVars = ByteString.CopyFrom([1, 44, .. new byte[14]]), LastUpdate = 1000 },
            "08 09 10 04 1A 10 01 2C 00 00 00 00 00 00 00 00 00 00 00 00 00 00 20 E8 07"),
        (new SM_PATCH_CHANGE_DATA { PatchId = 3 }, "08 03"),
        (new SM_GARAGE_LIST_DATA { GarageId = { 5, 300 } }, "0A 03 05 AC 02"),
        (new SM_EVENT_CALL_DATA { EventId = 2, EventResponse = "OK" }, "08 02 12 02 4F 4B"),
        (new SM_EVENTS_LIST_DATA { BoolEventIds = { 1, 2 }, BoolEventValues = { true, false } }, "0A 02 01 02 12 02 01 00"),
        (new SM_GET_FAT_SAVE_DATA { Garage = new SM_GARAGE_LIST_DATA() }, "22 00"),
        (new SM_PLAYER_STAT_CHANGE_DATA { Value = -0f }, ""),
    ];

    [Fact]
    public void MessagesHaveTheBytesThatPeersExpect()
    {
        foreach (var (message, bytes) in Cases)
        {
            // The name is on both sides only so that a failure tells which message differs.
            Assert.Equal((message.Descriptor.Name, bytes), (message.Descriptor.Name, Hex(message.ToByteArray())));
            // Reading the bytes and writing them again must change nothing, which shows that the
            // parser loses no field.
            Assert.Equal(bytes, Hex(message.Descriptor.Parser.ParseFrom(message.ToByteArray()).ToByteArray()));
        }
    }

    /// <summary>
    /// A sender may give a list as one tag for each value or as one or more packed runs. All values
    /// must be kept in order and merged into a single run: 15 is field 2 as a lone float, and two
    /// of them become tag 12 with length 8.
    /// </summary>
    [Theory]
    [InlineData("SM_DAILY_ONLINE_REWARD_DATA", "08 05 08 0F 10 01 10 00", "0A 02 05 0F 12 02 01 00")] // one tag a value
    [InlineData("SM_DAILY_ONLINE_REWARD_DATA", "0A 01 05 48 63 0A 01 0F 12 02 01 00", "0A 02 05 0F 12 02 01 00")] // two runs, and field 9 between them
    [InlineData("SM_TRAILER_STATS_DATA", "08 01 15 00 00 80 3F 15 00 00 00 3F", "08 01 12 08 00 00 80 3F 00 00 00 3F")]
    [InlineData("SM_EVENTS_LIST_DATA", "08 01 08 02 10 01 10 00", "0A 02 01 02 12 02 01 00")]
    public void ListsAreReadInEveryFormAndWrittenPacked(string name, string received, string written)
    {
        // Single throws unless exactly one type has the name, so a misspelt row fails at once.
        // Only messages of the game server's file can be used here.
        var parser = GameserverReflection.Descriptor.MessageTypes.Single(type => type.Name == name).Parser;
        // Unknown fields would otherwise be kept and written back, and field 9 of the second row
        // would appear in the result.
        var message = parser.WithDiscardUnknownFields(true).ParseFrom(Bytes(received));

        Assert.Equal(written, Hex(message.ToByteArray()));
    }

    /// <summary>Each message with random content in every field, as another library encodes it.</summary>
    [Fact]
    public void EveryMessageReadsAndWritesWhatAnotherLibraryWrites()
    {
        // ToDictionary throws on a repeated key, so message names must be unique across the three
        // files.
        var messages = new[] { CommonsReflection.Descriptor, LoginserverReflection.Descriptor, GameserverReflection.Descriptor }
            .SelectMany(file => file.MessageTypes)
            .ToDictionary(message => message.Name);
        using var examples = new StreamReader(GetType().Assembly.GetManifestResourceStream("examples.txt")!);

        // Expects a name and its bytes as hex, parted by one space. The loop ends at the end of
        // the text or at the first line of another shape, and types not reached by then fail the
        // last check.
        while (examples.ReadLine()?.Split(' ') is [var name, var bytes])
        {
            // Remove both finds the type and ticks it off, so an unknown name or a second example
            // for the same type fails, with the name as the message.
            Assert.True(messages.Remove(name, out var message), name);
            var written = message.Parser.WithDiscardUnknownFields(true).ParseFrom(Bytes(bytes)).ToByteArray();
            // The examples are in lower case without spaces and the comparison minds case, hence
            // not Hex.
            Assert.Equal((name, bytes), (name, Convert.ToHexStringLower(written)));
        }

        // Whatever is left has no example, so a new message type needs a line in examples.txt.
        Assert.Empty(messages);
    }

    /// <summary>
    /// ToString gives pairs in upper case joined by hyphens, such as 08-DC-0B, and an empty text
    /// for no bytes.
    /// </summary>
    private static string Hex(byte[] bytes) => BitConverter.ToString(bytes).Replace('-', ' ');

    /// <summary>
    /// Takes hex with or without spaces and in either case, but throws on an odd number of digits.
    /// </summary>
    private static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));
}
