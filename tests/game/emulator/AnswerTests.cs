/*
 * Sends single client messages to the offline emulator and checks the answers, the player's state
 * and the client mirrors those answers fill. The tests enter the game first, then shape the player
 * or tables as the case needs, and use Send for full answers or Names for just the message names.
 * Two tables drive the bulk: Refusals pairs a message with the code it is refused with, Services
 * with the answers it gets. The remaining tests cover what needs several messages in a row.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Net;
using Haulvane.Protocol;

namespace Haulvane.Game.Tests.Emulator;

/// <summary>One message of the client each, and what comes back.</summary>
public class AnswerTests : EmulatorFixture
{
    /// <summary>
    /// These hold for the player as he stands right after entering, and would change with the
    /// starting tables. Trailer 6 at level 1, for example, is "already purchased" because it is the
    /// default trailer.
    /// </summary>
    public static TheoryData<CM_Packet, string> Refusals => new()
    {
        { new CM_TRUCK_BUY(999), "TRUCK_WITH_THIS_ID_DOESNT_EXISTS" },
        { new CM_TRUCK_CHANGE(999), "GARAGE_TRUCK_NOT_FOUND" },
        { new CM_TRUCK_CHANGE(1), "GARAGE_TRUCK_ALREADY_ACTIVE" },
        { new CM_IMPROVEMENT_BUY(999), "IMPROVEMENT_WITH_THIS_ID_DOESNT_EXISTS" },
        { new CM_IMPROVEMENT_BUY(211), "HAVENT_TRUCK_FOR_THIS_IMPROVEMENT" },
        { new CM_BANK_BUY(999, 1), "INVALID_BANK_CATEGORY" },
        { new CM_BANK_BUY(2, 999), "INVALID_BANK_ITEM_ID" },
        { new CM_BANK_BUY(2, 1), "NOT_ENOUGH_MONEY" },
        { new CM_TRAILER_BUY(999, 1), "CANT_PURCHASE_TRAILER_WRONG_TRAILER_ID" },
        { new CM_TRAILER_BUY(6, 99), "CANT_PURCHASE_TRAILER_WRONG_TRAILER_LEVEL" },
        { new CM_TRAILER_BUY(6, 1), "CANT_PURCHASE_TRAILER_ALREADY_PURCHASED" },
        { new CM_TRAILER_BUY(6, 2), "CONDITION_FAILED" },
        { new CM_LICENSE_BUY(999), "CANT_PURCHASE_LICENSE_WRONG_LICENSE_ID" },
        { new CM_LICENSE_BUY(2), "CANT_PURCHASE_LICENSE_LOW_PLAYER_LEVEL" },
        { new CM_LICENSE_BUY(1), "CANT_PURCHASE_LICENSE_ALREADY_PURCHASED" },
        { new CM_GARAGE_BUY(999), "WRONG_REQUEST" },
        { new CM_GARAGE_BUY(2), "CONDITION_FAILED" },
        { new CM_GARAGE_BUY(1), "NOT_ENOUGH_MONEY" },
        { new CM_STYLING_BUY(999999), "WRONG_REQUEST" },
        { new CM_STYLING_USE(999999), "WRONG_REQUEST" },
        { new CM_ITEM_USE(4), "CANT_USE_ITEM_NOT_FOUND" },
        { new CM_RECOVERY_POINT_USE(-1, 999, 0, 1), "WRONG_REQUEST" },
        { new CM_RECOVERY_POINT_USE(999, 0, 0, 1), "WRONG_REQUEST" },
        { new CM_RECOVERY_POINT_USE(3, 14, 0, 0), "NOT_ENOUGH_MONEY" },
        { new CM_TELEPORT(1, 7), "WRONG_REQUEST" },
        { new CM_TELEPORT(1, 99), "WRONG_REQUEST" },
        { new CM_TELEPORT(1, 1), "NOT_ENOUGH_MONEY" },
        { new CM_TELEPORT_GARAGE(1), "NOT_ENOUGH_MONEY" },
        { new CM_CUSTOMS_TELEPORT(1), "CONDITION_FAILED" },
        { new CM_CUSTOMS_TELEPORT(2), "CONDITION_FAILED" },
        { new CM_PATCH_CHANGE(5), "CONDITION_FAILED" },
        { new CM_QUEST_START(999), "CANT_START_QUEST_CONDITION_FAILED" },
        { new CM_QUEST_CANCEL(999), "CANT_CANCEL_QUEST_WRONG_STATE" },
        { new CM_QUEST_FINISH(999, false, 1), "CANT_REWARD_QUEST_WRONG_STATE" },
        { new CM_CHANGE_NAME(""), "NAME_TOO_SHORT" },
        { new CM_CHANGE_NAME(new string('x', 17)), "NAME_TOO_LONG" },
        { new CM_ADMIN_COMMAND("Add_Currency_Soft", "10"), "Error occured" },
    };

    /// <summary>
    /// Discovery enumeration is off because xUnit can't serialize packet objects; the cases are
    /// made when the test runs.
    /// </summary>
    [Theory]
    [MemberData(nameof(Refusals), DisableDiscoveryEnumeration = true)]
    public void A_refusal_says_why_and_changes_nothing(CM_Packet packet, string code)
    {
        EnterGame();
        // Only soft is remembered, as its starting amount comes from elsewhere; hard 0, gas 100
        // and patch 1 are written out below.
        var soft = Player.account.CurrencySoft;
        // Exactly one message may come back, since a second would mean that something was done
        // after all. The quotes keep a code from matching as part of a longer one.
        Assert.Contains($"\"{code}\"", Assert.Single(Send(packet)));
        Assert.Equal((soft, 0, 100, 1), (Player.account.CurrencySoft, Player.account.CurrencyHard, Player.account.CurrencyGas, Player.activePatchId));
    }

    /// <summary>
    /// Expected names stand in the order of arrival, divided by spaces; an empty text means that no
    /// answer comes. Money is set to 5000 soft and 50 hard first, so some messages refused above
    /// succeed here.
    /// </summary>
    public static TheoryData<CM_Packet, string> Services => new()
    {
        { new CM_SERVER_LIST("", "", ""), "SM_SERVER_LIST" },
        { new CM_PING(), "" },
        { new CM_PATCH_BUY(2), "" },
        { new CM_ENABLE_NOTIFICATIONS("", 0), "" },
        { new CM_FUEL_CONSUME(30), "SM_CHANGE_FUEL" },
        { new CM_ENTER_LOBBY(), "SM_ENTER_LOBBY" },
        { new CM_BANK_BUY(1, 1), "SM_CHANGE_HARD" },
        { new CM_BANK_BUY(2, 1), "SM_CHANGE_HARD SM_CHANGE_SOFT" },
        { new CM_TRAILER_BUY(2, 1), "SM_CHANGE_SOFT SM_TRAILER_ADD SM_QUEST_CHANGE_STATE" },
        { new CM_GARAGE_BUY(1), "SM_CHANGE_SOFT SM_GARAGE_ADD_DATA" },
        { new CM_ITEM_USE(1), "SM_ITEM_UPDATE" },
        { new CM_RECOVERY_POINT_USE(3, 14, 0, 50), "SM_CHANGE_SOFT SM_SYSTEM_MESSAGE SM_RECOVERY_POINT_USE" },
        { new CM_RECOVERY_POINT_USE(1, 15, 0, 50), "SM_CHANGE_SOFT" },
        { new CM_EVACUATOR(), "SM_CHANGE_SOFT SM_EVACUATOR" },
        { new CM_TELEPORT(7, 1), "SM_CHANGE_HARD SM_TELEPORT" },
        { new CM_TELEPORT_GARAGE(1), "SM_CHANGE_HARD SM_GARAGE_TELEPORT_DATA" },
        { new CM_CHANGE_NAME("Anna"), "SM_CHANGE_NAME" },
        { new CM_GET_DAILY_GIFT(), "SM_CHANGE_SOFT SM_DAILY_GIFT" },
        { new CM_GET_DAILY_ONLINE_REWARD(5), "" },
        { new CM_GET_ADS_PLAYER_LEVEL_REWARD(2), "" },
        { new CM_EVENT_CALL(1), "SM_EVENT_CALL" },
        { new CM_EVENT_CALL(2), "SM_EVENT_CALL SM_CHANGE_HARD" },
        { new CM_EVENT_CALL(3), "" },
        { new CM_SKIP_TUTORIAL(), "" },
        { new CM_TRUCK_INTEGRITY_CONSUME(1, 50), "" },
        { new CM_TRUCK_INTEGRITY_RESTORE(1), "" },
        { new CM_QUEST_CANCEL(1001), "SM_QUEST_CHANGE_STATE" },
    };

    [Theory]
    [MemberData(nameof(Services), DisableDiscoveryEnumeration = true)]
    public void Each_message_gets_its_answers_in_order(CM_Packet packet, string expected)
    {
        EnterGame();
        (Player.account.CurrencySoft, Player.account.CurrencyHard) = (5000, 50);
        // Distinct keeps the first of repeated names, so a purchase that changes several quests
        // still lists SM_QUEST_CHANGE_STATE once.
        Assert.Equal(expected, string.Join(' ', Names(packet).Distinct()));
        // Needed for the rows expecting nothing: a message that failed or has no implementation
        // would be just as silent.
        Assert.DoesNotContain(Log, line => line.Contains("Error") || line.Contains("don't implement"));
    }

    /// <summary>
    /// Looks by reflection for concrete messages whose EmuImpl is still the one declared in
    /// CM_Packet, that is, not overridden. A new message without its own answer makes this test
    /// fail. Sorting by name keeps the comparison independent of the order of types.
    /// </summary>
    [Fact]
    public void Only_the_two_foreign_accounts_are_left_to_a_real_server() => Assert.Equal(
        [typeof(CM_ACCOUNT_ATTACH_FACEBOOK), typeof(CM_ACCOUNT_ATTACH_GMAIL)],
        typeof(CM_Packet).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(CM_Packet)) && !t.IsAbstract && t.GetMethod(nameof(CM_Packet.EmuImpl))!.DeclaringType == typeof(CM_Packet)).OrderBy(t => t.Name));

    /// <summary>The present tables lead to none of these.</summary>
    [Fact]
    public void Rarer_refusals_say_why_too()
    {
        EnterGame();
        (Player.account.CurrencySoft, Player.account.CurrencyHard) = (1_000_000, 1000);
        // The player was made rich above, so that lack of money can't be the reason for a refusal.
        void Refused(string code, CM_Packet packet) => Assert.Contains($"\"{code}\"", Assert.Single(Send(packet)));

        Send(new CM_GARAGE_BUY(1));
        Refused("ALREADY_HAS_THIS", new CM_GARAGE_BUY(1));
        // The item is switched off while its category is still open; the category follows
        // afterwards, so each refusal is seen for its own cause.
        BankTemplates.Instance.Templates.First(b => b.id == 2).bank_items[0].is_enabled = false;
        Refused("BANK_ITEM_DISABLED", new CM_BANK_BUY(2, BankTemplates.Instance.Templates.First(b => b.id == 2).bank_items[0].id));
        BankTemplates.Instance.Templates.First(b => b.id == 2).is_enabled = false;
        Refused("BANK_CATEGORY_DISABLED", new CM_BANK_BUY(2, 1));
        // A truck that exists but has no price can't be bought, which is told apart from an
        // unknown id.
        TruckTemplates.Instance.GetTruck(10)!.price = null;
        Refused("WRONG_REQUEST", new CM_TRUCK_BUY(10));
        var truck = Player.trucksStorage.get(1)!;
        // Improvement 112 is put straight into the storage, without buying it. Its presence is
        // what makes 111 the lesser one and gets it refused.
        truck.improvements = new(truck, new() { [112] = new(TruckImprovementTemplates.Instance.GetImprovement(112)!, PersistentState.NEW, 0) });
        Refused("BETTER_IMPROVEMENT_ALREADY_INSTALLED", new CM_IMPROVEMENT_BUY(111));

        // As many as one may drive at once are under way.
        var quests = QuestTemplates.Instance.Templates.Where(q => q is { type: QuestType.MAIN, patch_id: 1 } && Player.questStateList.getQuestState(q.id)?.status == QuestStatusEnum.Available).Take(2).ToArray();
        // With a limit of 1, the first quest started below already fills it.
        QuestTypeTemplates.Instance.GetQuestType(QuestType.MAIN).max_quests_per_player = 1;
        // Without start conditions nothing else can refuse the start, so the limit alone decides.
        foreach (var quest in quests) quest.start_condition = null;
        Send(new CM_QUEST_START(quests[0].id));
        Refused("CANT_START_QUEST_LIMIT_EXCEEDED", new CM_QUEST_START(quests[1].id));
    }

    [Fact]
    public void Rewards_that_come_once_come_once()
    {
        EnterGame();
        Assert.Single(Send(new CM_EVENT_CALL(1)));
        // A repeated event is passed over in silence, whereas a repeated daily gift is refused
        // with a code. Callers can't expect the same behaviour from both.
        Assert.Empty(Send(new CM_EVENT_CALL(1)));
        Send(new CM_GET_DAILY_GIFT());
        Assert.Contains("CONDITION_FAILED", Assert.Single(Send(new CM_GET_DAILY_GIFT())));
        // The reward for a level needs that level to be reached: Services asks for level 2 right
        // after entering and gets nothing.
        Player.setLevel(3);
        Assert.Equal(["SM_CHANGE_SOFT"], Names(new CM_GET_ADS_PLAYER_LEVEL_REWARD(3)));
        Assert.Empty(Send(new CM_GET_ADS_PLAYER_LEVEL_REWARD(3)));
    }

    [Fact]
    public void A_station_sells_the_share_of_its_price()
    {
        EnterGame();
        // With the starting gas of 100 the same message is answered by SM_CHANGE_SOFT alone, as
        // Services shows. The tank has to be below full for the fuel answer to come.
        Player.account.CurrencyGas = 70;
        Assert.Equal(["SM_CHANGE_SOFT", "SM_CHANGE_FUEL", "SM_SYSTEM_MESSAGE", "SM_RECOVERY_POINT_USE"], Names(new CM_RECOVERY_POINT_USE(1, 15, 0, 50)));
        // Read from the client's mirror, not from the account, so this also proves that the
        // answers arrived: 75 of 400 soft are gone and gas is up from 70 to 100.
        Assert.Equal((400 - 75, 100), (Balance.Soft.Value, Balance.Gas.Value));
    }

    [Fact]
    public void Styling_is_bought_fitted_and_replaced()
    {
        EnterGame();
        Player.account.CurrencySoft = 1_000_000;
        var wheels = StylingTemplates.Instance.Templates.Where(t => t.truck_id == 1 && t.shop_category == StylingType.Wheels).Take(2).Select(t => t.id).ToArray();
        // Buying only adds the styling; fitting it takes a message of its own.
        foreach (var id in wheels) Assert.Equal(["SM_CHANGE_SOFT", "SM_STYLING_ADD"], Names(new CM_STYLING_BUY(id)));
        Assert.Single(Send(new CM_STYLING_USE(wheels[0])));
        // Two answers this time, as the wheels fitted before are switched off and the new ones on.
        // A category holds one active styling at a time.
        Assert.Equal(2, Send(new CM_STYLING_USE(wheels[1])).Count);
        Assert.Equal((false, true), (PlayerStyling.GetStyling(wheels[0])!.IsActive, PlayerStyling.GetStyling(wheels[1])!.IsActive));
        // Using what is already fitted takes it off again, with nothing put in its place.
        Assert.Single(Send(new CM_STYLING_USE(wheels[1])));
        Assert.False(PlayerStyling.GetStyling(wheels[1])!.IsActive);
    }

    [Fact]
    public void The_admin_panel_works_in_development_builds()
    {
        // Set before entering, since the access level is checked right afterwards. In the ordinary
        // build the same command is refused, as the last row of Refusals shows.
        BuildSettings.Get.markets.market = TargetMarket.GOOGLE_TEST;
        EnterGame();
        // A command may send changes ahead of its verdict, so the last message is taken. No answer
        // at all becomes an empty text, which fails the comparison.
        string Answer(string command, string parameters) => Send(new CM_ADMIN_COMMAND(command, parameters)) is [.., var last] ? last : "";
        Assert.Equal(AccessLevelType.ADMIN, Profile.AccessLevel.Value);
        Assert.Equal(["SM_CHANGE_SOFT", "SM_ADMIN_COMMAND"], Names(new CM_ADMIN_COMMAND("Add_Currency_Soft", "10")));
        // The rows run in order on one player and build on each other: item 5 and improvement 211
        // are added before they are deleted, so moving a row can break later ones. Command names
        // are case-sensitive, and the doubled space in "2  1" makes the parameters invalid.
        foreach (var (command, parameters, text) in new[]
        {
            ("Add_Currency_Soft", "ten", "Error occured"), ("Add_Currency_Soft", "0", "Wrong currency value"), ("Add_Currency_Soft", "", "Error occured"),
            ("add_currency_soft", "10", "Command not found"), ("Substract_Currency_Hard", "5", "Not enough hard"), ("Add_Truck", "1", "successfull"),
            ("Change_Truck", "2", "successfull"), ("Add_Truck_Level", "2 1", "successfull"), ("Substract_Truck_Level", "2 5", "is lower that start level"),
            ("Add_Truck_Level", "2  1", "Error occured"), ("Add_Trailer", "999", "Wrong trailer id"), ("Add_Trailer_Level", "6 1", "successfull"),
            ("Add_Improvement", "211", "successfull"), ("Delete_Improvement", "211", "successfull"), ("Add_Item", "5 3", "successfull"), ("Delete_Item", "5", "successfull"),
            ("Add_Player_Level", "2", "successfull"), ("Unlock_Quest", "1010", "successfull"), ("Complete_Quest", "1010", "successfull"), ("DeleteQuest", "1010", "successfull"),
            ("Start_Quest", "1001", "successfull"), ("Cancel_All_Quests", "", "successfull"), ("Complete_All_Quests", "", "successfull"), ("Delete_All_Quests", "", "successfull"),
            ("Delete_All_Licenses", "", "successfull"), ("Decrease_Fuel", "50", "successfull"), ("Restore_Fuel", "", "successfull"), ("Increase_Daily_Gift", "", "successfull"),
            ("Skip_Tutorial", "", "Tutorial already completed"), ("Delete_Truck", "2", "successfull"), ("Reset", "", "successfull"),
        }) Assert.Contains(text, Answer(command, parameters));
        // Item 5 was added three times over and lost one, leaving 2, and level 3 comes from the 2
        // levels added. These are read after "Reset", which must leave them standing.
        Assert.Equal((2, 2, 3), (Player.inventory.getItem(5)!.getAmount(), Player.account.DailyRewardNumber, Player.level));
    }
}
