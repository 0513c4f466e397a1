/*
 * Builds the messages that the emulator sends to the client. A public method fills one protobuf
 * message from its arguments or from the player's current state, and Send serializes it and passes
 * it with its opcode to ServerEmulator for the game connection. The server list is the exception
 * and goes to the login connection. Nothing here changes the player or the account, so callers
 * update those first and send afterwards. Lists carry a whole collection, while the add, update,
 * change and delete messages keep the client in step from then on.
 */
using Google.Protobuf;
using Haulvane.Game.Net;
using Haulvane.Protocol;
using MessageId = Haulvane.Protocol.SM_SYSTEM_MESSAGE_DATA.Types.MessageId;

namespace Haulvane.Game.Emulator;

/// <summary>
/// Every answer of the emulator. Each method builds one message and hands it over; the client runs it
/// after the step that sent it, in the order of sending.
/// </summary>
public static class EmuPackets
{
    /// <summary>
    /// Bypasses Send because this answer belongs to the login connection, not the game one. The
    /// Net. prefix is needed here and below: inside this class the bare name SM_SERVER_LIST means
    /// the method, not the packet class that holds PacketID.
    /// </summary>
    public static void SM_SERVER_LIST(string url, int port) => ServerEmulator.SendPacket(SocketControllerLogin.Get, Net.SM_SERVER_LIST.PacketID,
        new SM_SERVER_LIST_DATA { ServerHost = url, ServerPort = port }.ToByteArray());

    public static void SM_ERROR_MESSAGE(SM_ERROR_MESSAGE_DATA.Types.ErrorId msgId) => Send(Net.SM_ERROR_MESSAGE.PacketID, new SM_ERROR_MESSAGE_DATA { ErrorId = msgId });
    public static void SM_SYSTEM_MESSAGE(MessageId msgId) => Send(Net.SM_SYSTEM_MESSAGE.PacketID, new SM_SYSTEM_MESSAGE_DATA { MessageId = msgId });

    /// <summary>Tells the client why not; answers false, for the check that refuses.</summary>
    internal static bool Refuse(MessageId msgId)
    {
        SM_SYSTEM_MESSAGE(msgId);
        // The result is fixed and says nothing about delivery. It lets a check refuse in one
        // statement: return Refuse(id).
        return false;
    }

    /// <summary>
    /// The three failures use the same opcode as a successful login, so the client can tell them
    /// apart only by LoginResult.
    /// </summary>
    public static void SM_ACCOUNT_LOGIN_FAIL_WRONG_ACCOUNT_FORMAT() => Fail(SM_ACCOUNT_LOGIN_DATA.Types.LoginResult.FailWrongAccountFormat);
    public static void SM_ACCOUNT_LOGIN_FAIL_SERVER_ERROR() => Fail(SM_ACCOUNT_LOGIN_DATA.Types.LoginResult.FailServerError);
    public static void SM_ACCOUNT_LOGIN_FAIL_WRONG_PASSWORD() => Fail(SM_ACCOUNT_LOGIN_DATA.Types.LoginResult.FailWrongPassword);

    /// <summary>
    /// The one login answer that fills more than LoginResult. The balances are those of this
    /// moment; later ones go out through the SM_CHANGE_ messages for soft, hard and fuel.
    /// </summary>
    public static void SM_ACCOUNT_LOGIN_SUCCESSFULL(AccountDevice account) => Send(Net.SM_ACCOUNT_LOGIN.PacketID, new SM_ACCOUNT_LOGIN_DATA
    {
        LoginResult = SM_ACCOUNT_LOGIN_DATA.Types.LoginResult.Successfull,
        ServerTime = EmuUtil.CurrentTimeMillis(),
        AccountId = account.Id,
        Password = account.Password,
        AccessLevel = account.AccessLevel,
        CurrencyHard = account.CurrencyHard,
        CurrencySoft = account.CurrencySoft,
        CurrencyGas = account.CurrencyGas,
        AccountLastOnline = EmuUtil.DateTimeToUnixTimeStamp(account.LastLogin),
    });

    /// <summary>
    /// A message without fields serializes to zero bytes, so the opcode is all that these signals
    /// say.
    /// </summary>
    public static void SM_ENTER_GAME_START() => Send(Net.SM_ENTER_GAME_START.PacketID, new SM_ENTER_GAME_START_DATA());
    public static void SM_ENTER_GAME_DONE() => Send(Net.SM_ENTER_GAME_DONE.PacketID, new SM_ENTER_GAME_DONE_DATA());
    public static void SM_ENTER_LOBBY() => Send(Net.SM_ENTER_LOBBY.PacketID, new SM_ENTER_LOBBY_DATA());
    public static void SM_ENTER_ROAD() => Send(Net.SM_ENTER_ROAD.PacketID, new SM_ENTER_ROAD_DATA());
    public static void SM_SERVER_RESTART() => Send(Net.SM_SERVER_RESTART.PacketID, new SM_SERVER_RESTART_DATA());

    /// <summary>The new balance.</summary>
    public static void SM_CHANGE_SOFT(int value) => Send(Net.SM_CHANGE_SOFT.PacketID, new SM_CHANGE_SOFT_DATA { SoftRest = value });
    /// <summary>
    /// The rest after the change, not the difference: spending 30 out of 100 sends 70. The same
    /// holds for fuel.
    /// </summary>
    public static void SM_CHANGE_HARD(int value) => Send(Net.SM_CHANGE_HARD.PacketID, new SM_CHANGE_HARD_DATA { HardRest = value });
    public static void SM_CHANGE_FUEL(int value) => Send(Net.SM_CHANGE_FUEL.PacketID, new SM_CHANGE_FUEL_DATA { FuelRest = value });

    /// <summary>
    /// Protobuf string fields throw on null, so pass an empty string when there is no response.
    /// </summary>
    public static void SM_ADMIN_COMMAND(string cmdName, string responseString) =>
        Send(Net.SM_ADMIN_COMMAND.PacketID, new SM_ADMIN_COMMAND_DATA { Command = cmdName, Response = responseString });

    public static void SM_RECOVERY_POINT_USE(int pointId, int tradeItemId) =>
        Send(Net.SM_RECOVERY_POINT_USE.PacketID, new SM_RECOVERY_POINT_USE_DATA { PointId = pointId, TradeItemId = tradeItemId });

    public static void SM_EVACUATOR() => Send(Net.SM_EVACUATOR.PacketID, new SM_EVACUATOR_DATA());
    public static void SM_SKIP_TUTORIAL() => Send(Net.SM_SKIP_TUTORIAL.PacketID, new SM_SKIP_TUTORIAL_DATA());
    public static void SM_CUSTOMS_TELEPORT(int customsId) => Send(Net.SM_CUSTOMS_TELEPORT.PacketID, new SM_CUSTOMS_TELEPORT_DATA { CustomsId = customsId });

    public static void SM_TELEPORT(int waypointId, int waypointType) =>
        Send(Net.SM_TELEPORT.PacketID, new SM_TELEPORT_DATA { WaypointId = waypointId, WaypointType = waypointType });

    /// <summary>
    /// Both values are read from the account at the call, so a claimed gift has to be recorded
    /// there before this is sent.
    /// </summary>
    public static void SM_DAILY_GIFT(Player player) => Send(Net.SM_DAILY_GIFT.PacketID,
        new SM_DAILY_GIFT_DATA { DayNumber = player.account.DailyRewardNumber, IsAvailable = player.account.IsDailyRewardAvailable });

    public static void SM_DAILY_ONLINE_REWARD(Player player)
    {
        // Fetched once because the two repeated fields below are parallel: RewardTime[i] and
        // RewardStatus[i] describe the same reward. Rewards at 10 and 30 minutes give times [10,
        // 30] and two statuses in that order. A filter or a sort must therefore apply to both.
        var rewards = player.dailyOnlineRewardStorage.getList();
        Send(Net.SM_DAILY_ONLINE_REWARD.PacketID, new SM_DAILY_ONLINE_REWARD_DATA
        {
            RewardTime = { rewards.Select(r => r.getTimeMinutes()) },
            RewardStatus = { rewards.Select(r => r.getStatus()) },
        });
    }

    /// <summary>
    /// Sends the stored minute counts as they stand, so bring accountVars up to date first.
    /// </summary>
    public static void SM_ONLINE_TIME(Player player) => Send(Net.SM_ONLINE_TIME.PacketID, new SM_ONLINE_TIME_DATA
    {
        DailyOnline = player.accountVars.getVarInteger(AccountVarsInteger.DAILY_ONLINE_MINUTES, 0),
        TotalOnline = player.accountVars.getVarInteger(AccountVarsInteger.TOTAL_ONLINE_MINUTES, 0),
    });

    /// <summary>With the items that have run out.</summary>
    public static void SM_ITEMS_LIST(Player player) =>
        Send(Net.SM_ITEMS_LIST.PacketID, new SM_ITEMS_LIST_DATA { ItemInfo = { player.inventory.getItems().Select(i => i.getItemInfo()) } });

    public static void SM_ITEM_ADD(InventoryItem item) => Send(Net.SM_ITEM_ADD.PacketID, new SM_ITEM_ADD_DATA { ItemInfo = item.getItemInfo() });
    /// <summary>
    /// Carries the item's full info, as SM_ITEM_ADD does, not just what changed.
    /// </summary>
    public static void SM_ITEM_UPDATE(InventoryItem item) => Send(Net.SM_ITEM_UPDATE.PacketID, new SM_ITEM_UPDATE_DATA { ItemInfo = item.getItemInfo() });
    /// <summary>
    /// Needs only the id, so it can be sent after the item object is gone.
    /// </summary>
    public static void SM_ITEM_DELETE(int itemId) => Send(Net.SM_ITEM_DELETE.PacketID, new SM_ITEM_DELETE_DATA { ItemId = itemId });

    /// <summary>
    /// The braces around the sequence add its elements to the message's repeated field, which has
    /// no setter. ActiveTruckId is sent as it stands, with no check that the list contains that
    /// truck.
    /// </summary>
    public static void SM_TRUCKS_LIST(Player player) => Send(Net.SM_TRUCKS_LIST.PacketID, new SM_TRUCKS_LIST_DATA
    {
        ActiveTruckId = player.activeTruckId,
        TrucksList = { player.trucksStorage.getList().Select(t => t.getProtoInfo()) },
    });

    public static void SM_TRUCK_ADD(Truck truck) => Send(Net.SM_TRUCK_ADD.PacketID, new SM_TRUCK_ADD_DATA { TruckInfo = truck.getProtoInfo() });
    public static void SM_TRUCK_DELETE(int truckId) => Send(Net.SM_TRUCK_DELETE.PacketID, new SM_TRUCK_DELETE_DATA { TruckId = truckId });
    /// <summary>
    /// Names a truck and carries none of its data; changed data goes out through SM_TRUCK_UPDATE.
    /// </summary>
    public static void SM_TRUCK_CHANGE(int truckId) => Send(Net.SM_TRUCK_CHANGE.PacketID, new SM_TRUCK_CHANGE_DATA { TruckId = truckId });
    public static void SM_TRUCK_UPDATE(Truck truck) => Send(Net.SM_TRUCK_UPDATE.PacketID, new SM_TRUCK_UPDATE_DATA { TruckInfo = truck.getProtoInfo() });

    /// <summary>
    /// Reads the total from the truck, so add the gain to it before the call.
    /// </summary>
    public static void SM_TRUCK_CHANGE_EXPERIENCE(Truck truck) =>
        Send(Net.SM_TRUCK_CHANGE_EXPERIENCE.PacketID, new SM_TRUCK_CHANGE_EXPERIENCE_DATA { TruckId = truck.getId(), Experience = truck.experience });

    /// <summary>
    /// Carries the level without the experience. When both have changed, SM_TRUCK_CHANGE_EXPERIENCE
    /// has to be sent as well.
    /// </summary>
    public static void SM_TRUCK_CHANGE_LEVEL(Truck truck) =>
        Send(Net.SM_TRUCK_CHANGE_LEVEL.PacketID, new SM_TRUCK_CHANGE_LEVEL_DATA { TruckId = truck.getId(), Level = truck.level });

    public static void SM_LICENSE_ADD(int licenseId) => Send(Net.SM_LICENSE_ADD.PacketID, new SM_LICENSE_ADD_DATA { LicenseId = licenseId });
    public static void SM_LICENSE_DELETE(int licenseId) => Send(Net.SM_LICENSE_DELETE.PacketID, new SM_LICENSE_DELETE_DATA { LicenseId = licenseId });

    /// <summary>
    /// Licences travel as bare ids, here as in the add and delete messages.
    /// </summary>
    public static void SM_LICENSE_LIST(Player player) =>
        Send(Net.SM_LICENSE_LIST.PacketID, new SM_LICENSE_LIST_DATA { LicenseId = { player.licenseStorage.getList().Select(l => l.getId()) } });

    /// <summary>
    /// The player's whole summary in one message. The level, experience, name and patch messages
    /// below each replace one of these values.
    /// </summary>
    public static void SM_PLAYER_INFO(Player player) => Send(Net.SM_PLAYER_INFO.PacketID, new SM_PLAYER_INFO_DATA
    {
        Level = player.level,
        Experience = player.experience,
        Name = player.name,
        ActivePatchId = player.activePatchId,
    });

    /// <summary>
    /// Expects the new total, the same figure that SM_PLAYER_INFO takes from player.experience, not
    /// the gain.
    /// </summary>
    public static void SM_PLAYER_CHANGE_EXPERIENCE(int newExpValue) =>
        Send(Net.SM_PLAYER_CHANGE_EXPERIENCE.PacketID, new SM_PLAYER_CHANGE_EXPERIENCE_DATA { Experience = newExpValue });

    public static void SM_PLAYER_CHANGE_LEVEL(int newLevel) => Send(Net.SM_PLAYER_CHANGE_LEVEL.PacketID, new SM_PLAYER_CHANGE_LEVEL_DATA { Level = newLevel });
    public static void SM_CHANGE_NAME(string name) => Send(Net.SM_CHANGE_NAME.PacketID, new SM_CHANGE_NAME_DATA { Name = name });

    public static void SM_STYLING_LIST(Player player) =>
        Send(Net.SM_STYLING_LIST.PacketID, new SM_STYLING_LIST_DATA { StylingInfo = { player.stylingStorage.getList().Select(i => i.getStylingInfo()) } });

    public static void SM_STYLING_ADD(StylingItem item) => Send(Net.SM_STYLING_ADD.PacketID, new SM_STYLING_ADD_DATA { StylingInfo = item.getStylingInfo() });
    /// <summary>
    /// Like the item update, this repeats the full info rather than a difference.
    /// </summary>
    public static void SM_STYLING_UPDATE(StylingItem item) => Send(Net.SM_STYLING_UPDATE.PacketID, new SM_STYLING_UPDATE_DATA { StylingInfo = item.getStylingInfo() });
    public static void SM_STYLING_DELETE(int stylingId) => Send(Net.SM_STYLING_DELETE.PacketID, new SM_STYLING_DELETE_DATA { StylingId = stylingId });

    /// <summary>
    /// No method here sends a list of improvements, so several new ones take one call each.
    /// </summary>
    public static void SM_IMPROVEMENT_ADD(TruckImprovement improvement) =>
        Send(Net.SM_IMPROVEMENT_ADD.PacketID, new SM_IMPROVEMENT_ADD_DATA { Improvement = improvement.toProtoInfo() });

    public static void SM_IMPROVEMENT_DELETE(int improvementId) =>
        Send(Net.SM_IMPROVEMENT_DELETE.PacketID, new SM_IMPROVEMENT_DELETE_DATA { ImprovementId = improvementId });

    public static void SM_IMPROVEMENT_UPDATE(TruckImprovement improvement) =>
        Send(Net.SM_IMPROVEMENT_UPDATE.PacketID, new SM_IMPROVEMENT_UPDATE_DATA { Improvement = improvement.toProtoInfo() });

    public static void SM_TRAILER_ADD(Trailer trailer) => Send(Net.SM_TRAILER_ADD.PacketID, new SM_TRAILER_ADD_DATA { TrailerInfo = trailer.getProtoInfo() });
    public static void SM_TRAILER_DELETE(int trailerId) => Send(Net.SM_TRAILER_DELETE.PacketID, new SM_TRAILER_DELETE_DATA { TrailerId = trailerId });

    public static void SM_TRAILERS_LIST(Player player) =>
        Send(Net.SM_TRAILERS_LIST.PacketID, new SM_TRAILERS_LIST_DATA { TrailerInfo = { player.trailersStorage.getList().Select(t => t.getProtoInfo()) } });

    public static void SM_TRAILER_UPDATE(Trailer trailer) => Send(Net.SM_TRAILER_UPDATE.PacketID, new SM_TRAILER_UPDATE_DATA { TrailerInfo = trailer.getProtoInfo() });

    /// <summary>
    /// The keys of the state map are left out and only the values are sent, so the client has to
    /// recognise a quest by what getProtoInfo puts in.
    /// </summary>
    public static void SM_QUESTS_LIST(Player player) =>
        Send(Net.SM_QUESTS_LIST.PacketID, new SM_QUESTS_LIST_DATA { QuestInfo = { player.questStateList.getQuestStates().Values.Select(q => q.getProtoInfo()) } });

    /// <summary>
    /// Uses the same quest info as the list, for a single quest.
    /// </summary>
    public static void SM_QUEST_CHANGE_STATE(QuestState questState) =>
        Send(Net.SM_QUEST_CHANGE_STATE.PacketID, new SM_QUEST_CHANGE_STATE_DATA { QuestInfo = questState.getProtoInfo() });

    public static void SM_PATCH_ADD(int patchId) => Send(Net.SM_PATCH_ADD.PacketID, new SM_PATCH_ADD_DATA { PatchId = patchId });
    public static void SM_PATCH_DELETE(int patchId) => Send(Net.SM_PATCH_DELETE.PacketID, new SM_PATCH_DELETE_DATA { PatchId = patchId });
    public static void SM_PATCH_CHANGE(int patchId) => Send(Net.SM_PATCH_CHANGE.PacketID, new SM_PATCH_CHANGE_DATA { PatchId = patchId });

    /// <summary>
    /// The message class has its words in another order than the packet: SM_GARAGE_TELEPORT_DATA
    /// goes with SM_TELEPORT_GARAGE.
    /// </summary>
    public static void SM_TELEPORT_GARAGE(int garageId) => Send(Net.SM_TELEPORT_GARAGE.PacketID, new SM_GARAGE_TELEPORT_DATA { GarageId = garageId });
    /// <summary>
    /// In the initializer the left GarageId is the message's field and the right one is the
    /// parameter.
    /// </summary>
    public static void SM_GARAGE_ADD(int GarageId) => Send(Net.SM_GARAGE_ADD.PacketID, new SM_GARAGE_ADD_DATA { GarageId = GarageId });
    public static void SM_GARAGE_DELETE(int GarageId) => Send(Net.SM_GARAGE_DELETE.PacketID, new SM_GARAGE_DELETE_DATA { GarageId = GarageId });

    public static void SM_GARAGE_LIST(Player player) =>
        Send(Net.SM_GARAGE_LIST.PacketID, new SM_GARAGE_LIST_DATA { GarageId = { player.garagesStorage.getList().Select(g => g.getId()) } });

    public static void SM_EVENT_CALL(int eventId, string responseStr) =>
        Send(Net.SM_EVENT_CALL.PacketID, new SM_EVENT_CALL_DATA { EventId = eventId, EventResponse = responseStr });

    public static void SM_EVENTS_LIST(Player player)
    {
        // One copy feeds both fields, so ids and values line up by index: keys 3 and 7 holding
        // true and false give [3, 7] and [true, false]. Fetching the variables twice could break
        // that pairing if they changed in between.
        var marks = player.accountVars.getboolVarsCopy();
        Send(Net.SM_EVENTS_LIST.PacketID, new SM_EVENTS_LIST_DATA { BoolEventIds = { marks.Keys }, BoolEventValues = { marks.Values.Select(v => v.get()) } });
    }

    /// <summary>
    /// Leaves the other login fields unset, so they arrive with their default values.
    /// </summary>
    private static void Fail(SM_ACCOUNT_LOGIN_DATA.Types.LoginResult result) => Send(Net.SM_ACCOUNT_LOGIN.PacketID, new SM_ACCOUNT_LOGIN_DATA { LoginResult = result });

    /// <summary>
    /// Serializes at once, so the bytes hold the state at the time of the call. Changing the truck,
    /// item or player afterwards doesn't alter a message already sent and needs a new one.
    /// </summary>
    private static void Send(short opcode, IMessage message) => ServerEmulator.SendPacket(SocketControllerGame.Get, opcode, message.ToByteArray());
}
