/*
 * Connects incoming messages to the static classes that mirror the player's state. Most of the
 * classes override UpdateMirror and pass the data on, where the data type picks the right
 * PacketRecived overload. Some then start follow-up work in QuestsData or QuestEvent, which has to
 * come second so that it meets the new state. SM_ENTER_GAME_DONE uses the AfterHandlers hook
 * instead, as it has analytics to start and no mirror to fill.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Truck;
using Haulvane.Protocol;

namespace Haulvane.Game.Net;

// Each message brings the player's mirrored state up to date before any screen hears of it.

public partial class SM_ACCOUNT_LOGIN
{
    /// <summary>
    /// Login fills several mirrors from one answer. An access level above 0 also switches analytics
    /// off; a level of 0 leaves the switch as it was, so this method does not turn it on again.
    /// </summary>
    protected override void UpdateMirror(SM_ACCOUNT_LOGIN_DATA data)
    {
        AccountManager.DeviceAccount.TakeAnswer(data);
        Balance.PacketRecived(data);
        ServerTime.PacketRecived(data);
        // Profile's login entry is spelled PacketReceived, while the later Profile messages below
        // go to overloads named PacketRecived; a search for one spelling misses the other.
        Profile.PacketReceived(data);
        // What staff does says nothing about players.
        if (data.AccessLevel > 0) TruckAnalytics.Instance.IsActive = false;
    }
}

public partial class SM_ENTER_GAME_DONE
{
    /// <summary>
    /// Changes no mirrored value, which is why it sits in AfterHandlers and not in UpdateMirror.
    /// Login has come to its decision about TruckAnalytics.IsActive in a message of its own, and
    /// the session is started before the app start is reported.
    /// </summary>
    protected override void AfterHandlers(SM_ENTER_GAME_DONE_DATA data)
    {
        TruckAnalytics.Instance.StartSession();
        TruckAnalytics.Instance.AppStart();
    }
}

public partial class SM_CHANGE_SOFT { protected override void UpdateMirror(SM_CHANGE_SOFT_DATA data) => Balance.PacketRecived(data); }
public partial class SM_CHANGE_HARD { protected override void UpdateMirror(SM_CHANGE_HARD_DATA data) => Balance.SetHard(data.HardRest); }

public partial class SM_CHANGE_FUEL
{
    /// <summary>
    /// The fuel level is kept in two places, the balance and the fuel resource, and both have to
    /// take the same FuelRest or they would drift apart.
    /// </summary>
    protected override void UpdateMirror(SM_CHANGE_FUEL_DATA data)
    {
        Balance.SetGas(data.FuelRest);
        // FuelResource may be null; then the balance alone takes the new level. The inner Value is
        // the property that is written, the outer one belongs to the resource that holds it.
        if (PlayerResourceData.FuelResource is { } tank) tank.Value.Value = data.FuelRest;
    }
}

public partial class SM_PONG { protected override void UpdateMirror(SM_PONG_DATA data) => ServerTime.PacketRecived(data); }
public partial class SM_PLAYER_INFO { protected override void UpdateMirror(SM_PLAYER_INFO_DATA data) => Profile.PacketRecived(data); }
public partial class SM_PLAYER_CHANGE_EXPERIENCE { protected override void UpdateMirror(SM_PLAYER_CHANGE_EXPERIENCE_DATA data) => Profile.PacketRecived(data); }
public partial class SM_PLAYER_CHANGE_LEVEL { protected override void UpdateMirror(SM_PLAYER_CHANGE_LEVEL_DATA data) => Profile.PacketRecived(data); }
public partial class SM_CHANGE_NAME { protected override void UpdateMirror(SM_CHANGE_NAME_DATA data) => Profile.PacketRecived(data); }
public partial class SM_TRUCKS_LIST { protected override void UpdateMirror(SM_TRUCKS_LIST_DATA data) => PlayerTrucksList.PacketRecived(data); }
public partial class SM_TRUCK_ADD { protected override void UpdateMirror(SM_TRUCK_ADD_DATA data) => PlayerTrucksList.PacketRecived(data); }
public partial class SM_TRUCK_DELETE { protected override void UpdateMirror(SM_TRUCK_DELETE_DATA data) => PlayerTrucksList.PacketRecived(data); }
public partial class SM_TRUCK_CHANGE { protected override void UpdateMirror(SM_TRUCK_CHANGE_DATA data) => PlayerTrucksList.PacketRecived(data); }
public partial class SM_TRUCK_UPDATE { protected override void UpdateMirror(SM_TRUCK_UPDATE_DATA data) => PlayerTrucksList.PacketRecived(data); }
public partial class SM_TRUCK_CHANGE_EXPERIENCE { protected override void UpdateMirror(SM_TRUCK_CHANGE_EXPERIENCE_DATA data) => PlayerTrucksList.PacketRecived(data); }
public partial class SM_TRUCK_CHANGE_LEVEL { protected override void UpdateMirror(SM_TRUCK_CHANGE_LEVEL_DATA data) => PlayerTrucksList.PacketRecived(data); }
public partial class SM_IMPROVEMENT_ADD { protected override void UpdateMirror(SM_IMPROVEMENT_ADD_DATA data) => PlayerTrucksList.PacketRecived(data); }
public partial class SM_IMPROVEMENT_UPDATE { protected override void UpdateMirror(SM_IMPROVEMENT_UPDATE_DATA data) => PlayerTrucksList.PacketRecived(data); }
public partial class SM_IMPROVEMENT_DELETE { protected override void UpdateMirror(SM_IMPROVEMENT_DELETE_DATA data) => PlayerTrucksList.PacketRecived(data); }

public partial class SM_TRAILER_ADD
{
    /// <summary>
    /// A new trailer can open content, so the quests are told as well. Deletion and the full list
    /// further down update the trailer list and stop there.
    /// </summary>
    protected override void UpdateMirror(SM_TRAILER_ADD_DATA data)
    {
        PlayerTrailerList.PacketRecived(data);
        // Comes after the list has taken the trailer, so that a look into PlayerTrailerList from
        // here finds it.
        QuestsData.ContentUnlocked();
    }
}

public partial class SM_TRAILER_DELETE { protected override void UpdateMirror(SM_TRAILER_DELETE_DATA data) => PlayerTrailerList.PacketRecived(data); }
public partial class SM_TRAILERS_LIST { protected override void UpdateMirror(SM_TRAILERS_LIST_DATA data) => PlayerTrailerList.PacketRecived(data); }

public partial class SM_TRAILER_UPDATE
{
    /// <summary>
    /// Handled like an added trailer: PlayerTrailerList replaces its entry with one of the new
    /// level, then the quests are told, since a higher level can open content too.
    /// </summary>
    protected override void UpdateMirror(SM_TRAILER_UPDATE_DATA data)
    {
        PlayerTrailerList.PacketRecived(data);
        QuestsData.ContentUnlocked();
    }
}

public partial class SM_GARAGE_ADD
{
    protected override void UpdateMirror(SM_GARAGE_ADD_DATA data)
    {
        // Adds the garage and also pushes its id through PlayerGarage.UpdateGarages, so those
        // subscribers run before the quests are told in the next step.
        PlayerGarage.PacketRecived(data);
        QuestsData.ContentUnlocked();
    }
}

public partial class SM_GARAGE_DELETE { protected override void UpdateMirror(SM_GARAGE_DELETE_DATA data) => PlayerGarage.PacketRecived(data); }
public partial class SM_GARAGE_LIST { protected override void UpdateMirror(SM_GARAGE_LIST_DATA data) => PlayerGarage.PacketRecived(data); }

public partial class SM_LICENSE_ADD
{
    /// <summary>
    /// HasLicenses must already answer true for the new id when the quests are told, hence the
    /// mirror first. Removing a license, or loading the list of them, skips the quest step.
    /// </summary>
    protected override void UpdateMirror(SM_LICENSE_ADD_DATA data)
    {
        PlayerLicense.PacketRecived(data);
        QuestsData.ContentUnlocked();
    }
}

public partial class SM_LICENSE_DELETE { protected override void UpdateMirror(SM_LICENSE_DELETE_DATA data) => PlayerLicense.PacketRecived(data); }
public partial class SM_LICENSE_LIST { protected override void UpdateMirror(SM_LICENSE_LIST_DATA data) => PlayerLicense.PacketRecived(data); }
public partial class SM_STYLING_LIST { protected override void UpdateMirror(SM_STYLING_LIST_DATA data) => PlayerStyling.PacketRecived(data); }
public partial class SM_STYLING_ADD { protected override void UpdateMirror(SM_STYLING_ADD_DATA data) => PlayerStyling.PacketRecived(data); }
public partial class SM_STYLING_UPDATE { protected override void UpdateMirror(SM_STYLING_UPDATE_DATA data) => PlayerStyling.PacketRecived(data); }
public partial class SM_STYLING_DELETE { protected override void UpdateMirror(SM_STYLING_DELETE_DATA data) => PlayerStyling.PacketRecived(data); }
public partial class SM_ITEMS_LIST { protected override void UpdateMirror(SM_ITEMS_LIST_DATA data) => PlayerInventory.PacketRecived(data); }
public partial class SM_ITEM_ADD { protected override void UpdateMirror(SM_ITEM_ADD_DATA data) => PlayerInventory.PacketRecived(data); }
public partial class SM_ITEM_UPDATE { protected override void UpdateMirror(SM_ITEM_UPDATE_DATA data) => PlayerInventory.PacketRecived(data); }
public partial class SM_ITEM_DELETE { protected override void UpdateMirror(SM_ITEM_DELETE_DATA data) => PlayerInventory.PacketRecived(data); }
public partial class SM_DAILY_GIFT { protected override void UpdateMirror(SM_DAILY_GIFT_DATA data) => PlayerDailyGifts.PacketRecived(data); }
public partial class SM_DAILY_ONLINE_REWARD { protected override void UpdateMirror(SM_DAILY_ONLINE_REWARD_DATA data) => PlayerOnlineBonus.PacketRecived(data); }
public partial class SM_ONLINE_TIME { protected override void UpdateMirror(SM_ONLINE_TIME_DATA data) => PlayerOnlineTime.PacketRecived(data); }
public partial class SM_EVENTS_LIST { protected override void UpdateMirror(SM_EVENTS_LIST_DATA data) => PlayerVars.PacketRecived(data); }
public partial class SM_EVENT_CALL { protected override void UpdateMirror(SM_EVENT_CALL_DATA data) => PlayerVars.PacketRecived(data); }

public partial class SM_QUESTS_LIST
{
    /// <summary>
    /// The full list: QuestsData takes it before QuestEvent.UpdateServer is raised, because whoever
    /// reacts to that would otherwise read the quests as they were before the message.
    /// </summary>
    protected override void UpdateMirror(SM_QUESTS_LIST_DATA data)
    {
        QuestsData.PacketRecived(data);
        Quests.QuestEvent.UpdateServer();
    }
}

public partial class SM_QUEST_CHANGE_STATE
{
    /// <summary>
    /// The same two steps for a change in the state of a quest, in the same order. A reaction to
    /// UpdateServer thus need not know which of the two messages caused it.
    /// </summary>
    protected override void UpdateMirror(SM_QUEST_CHANGE_STATE_DATA data)
    {
        QuestsData.PacketRecived(data);
        Quests.QuestEvent.UpdateServer();
    }
}

public partial class SM_ENTER_ROAD { protected override void UpdateMirror(SM_ENTER_ROAD_DATA data) => Core.WorldInfo.RoadEntered(); }
public partial class SM_ENTER_LOBBY { protected override void UpdateMirror(SM_ENTER_LOBBY_DATA data) => Core.WorldInfo.LobbyEntered(); }
public partial class SM_PATCH_CHANGE { protected override void UpdateMirror(SM_PATCH_CHANGE_DATA data) => Core.WorldInfo.WorldChanged(data.PatchId); }
