/*
 * Copies the real server's messages into the emulated account and player held by ServerEmulator.
 * The successful login answer creates both; the other handlers ask Mirror.Player first and do
 * nothing while it returns null. Lists whose entries have a table template go through
 * Mirror.Things, which builds the content of a new storage, while single values are set on the
 * player that is there. Templated objects built here start as PersistentState.UPDATED.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Protocol;

namespace Haulvane.Game.Net;

// What the emulator learns while it runs beside a real server. Nothing here answers the client.
// A list replaces what the emulated player had of its kind; ids that no table knows are left out.

public partial class SM_ACCOUNT_LOGIN
{
    public override void EmuImpl()
    {
        // A refused login leaves the emulator's account, player and state as they were.
        if (_protoData.LoginResult != SM_ACCOUNT_LOGIN_DATA.Types.LoginResult.Successfull) return;
        var account = AccountDevice.EmuAccount();
        account.Id = _protoData.AccountId;
        // The id comes from the message, but the uuid from AccountManager.DeviceAccount.
        account.Uuid = AccountManager.DeviceAccount.Uuid;
        account.IsOnline = true;
        account.LastLogin = EmuUtil.UnixTimeStampToDateTime(_protoData.AccountLastOnline);
        account.setCurrency(Emulator.CurrencyType.FUEL, _protoData.CurrencyGas);
        account.setCurrency(Emulator.CurrencyType.HARD, _protoData.CurrencyHard);
        account.setCurrency(Emulator.CurrencyType.SOFT, _protoData.CurrencySoft);
        ServerEmulator.Account = account;
        // From here on Mirror.Player returns a player, so later messages take effect; the account
        // is filled before it is handed over.
        ServerEmulator.Player = new(account, PersistentState.UPDATED);
        ServerEmulator.State = State.AUTHED;
    }
}

public partial class SM_CHANGE_FUEL
{
    /// <summary>
    /// FuelRest is set as the whole balance, not subtracted from the old one.
    /// </summary>
    public override void EmuImpl() => Mirror.Player(this)?.account.setCurrency(Emulator.CurrencyType.FUEL, _protoData.FuelRest);
}

public partial class SM_DAILY_GIFT
{
    public override void EmuImpl()
    {
        if (Mirror.Player(this) is not { account: var account }) return;
        account.SetDailyRewardNumber(_protoData.DayNumber);
        account.SetDailyRewardAvailable(_protoData.IsAvailable);
    }
}

public partial class SM_DAILY_ONLINE_REWARD
{
    public override void EmuImpl()
    {
        // Times and statuses are parallel lists matched by position; Zip stops at the shorter, so
        // a time without a status is dropped.
        if (Mirror.Player(this) is { } player)
            player.dailyOnlineRewardStorage = new(player, Mirror.Things(_protoData.RewardTime.Zip(_protoData.RewardStatus), r =>
                DailyOnlineRewardTemplates.Instance.Get(r.First) is { } t ? new Emulator.DailyOnlineReward(t, r.Second, PersistentState.UPDATED) : null));
    }
}

public partial class SM_ONLINE_TIME
{
    public override void EmuImpl()
    {
        if (Mirror.Player(this) is not { } player) return;
        player.accountVars.setVarInteger(AccountVarsInteger.DAILY_ONLINE_MINUTES, _protoData.DailyOnline);
        player.accountVars.setVarInteger(AccountVarsInteger.TOTAL_ONLINE_MINUTES, _protoData.TotalOnline);
        // The mediator is told last, when both counters in accountVars already hold the new
        // minutes.
        InstanceManager<PlayerOnlineTimeMediator>.GetInstance().onOnlineTimeChange(player, _protoData.DailyOnline, _protoData.TotalOnline);
    }
}

public partial class SM_ITEMS_LIST
{
    public override void EmuImpl()
    {
        if (Mirror.Player(this) is not { } player) return;
        // Starting from an empty inventory makes the increases below add up to the amounts in the
        // message instead of being added to the old stock.
        player.inventory = new();
        foreach (var item in _protoData.ItemInfo) player.inventory.increaseItemCount(item.ItemId, item.ItemAmount);
    }
}

public partial class SM_TRUCKS_LIST
{
    public override void EmuImpl()
    {
        if (Mirror.Player(this) is not { } player) return;
        player.setActiveTruckId(_protoData.ActiveTruckId);
        player.trucksStorage = new(player, Mirror.Things(_protoData.TrucksList, t => Make(player, t)));
    }

    /// <summary>
    /// Returns null for an unknown template, which makes Mirror.Things drop the truck. Otherwise
    /// the truck is built first, because its improvements storage takes it as an argument.
    /// </summary>
    private static Emulator.Truck? Make(Player player, TruckInfo info)
    {
        if (TruckTemplates.Instance.GetTruck(info.TemplateId) is not { } template) return null;
        var truck = new Emulator.Truck(player, template, PersistentState.UPDATED, info.Experience, info.Integrity, info.MaintenanceEndTime);
        truck.improvements = new(truck, Mirror.Things(info.Improvements, i =>
            TruckImprovementTemplates.Instance.GetImprovement(i.ImprovementId) is { } t ? new Emulator.TruckImprovement(t, PersistentState.UPDATED, i.InstallTime) : null));
        // Runs after the improvements are attached, so that the stats can take them into account.
        truck.GetStatContainer().CalculateStats();
        return truck;
    }
}

public partial class SM_LICENSE_LIST
{
    public override void EmuImpl()
    {
        if (Mirror.Player(this) is { } player)
            player.licenseStorage = new(player, Mirror.Things(_protoData.LicenseId, id =>
                LicenseTemplates.Instance.GetLicense(id) is { } t ? new License(t, PersistentState.UPDATED) : null));
    }
}

public partial class SM_PLAYER_INFO
{
    public override void EmuImpl()
    {
        if (Mirror.Player(this) is not { } player) return;
        player.setExperience(_protoData.Experience);
        player.setLevel(_protoData.Level);
        player.setName(_protoData.Name);
        player.setActivePatchId(_protoData.ActivePatchId);
    }
}

public partial class SM_STYLING_LIST
{
    public override void EmuImpl()
    {
        if (Mirror.Player(this) is { } player)
            player.stylingStorage = new(player, Mirror.Things(_protoData.StylingInfo, i =>
                StylingTemplates.Instance.GetTemplate(i.StylingId) is { } t ? new Emulator.StylingItem(t, i.IsActive, PersistentState.UPDATED) : null));
    }
}

public partial class SM_IMPROVEMENT_UPDATE
{
    public override void EmuImpl()
    {
        // The improvement is looked up by id in each truck, and trucks that lack it are passed
        // over; before the login the list is empty. setInstallTime also marks the improvement as
        // changed.
        foreach (var truck in Mirror.Player(this)?.trucksStorage.getList() ?? [])
            truck.improvements.get(_protoData.Improvement.ImprovementId)?.setInstallTime(_protoData.Improvement.InstallTime);
    }
}

public partial class SM_TRAILERS_LIST
{
    public override void EmuImpl()
    {
        if (Mirror.Player(this) is { } player)
            player.trailersStorage = new(player, Mirror.Things(_protoData.TrailerInfo, i =>
                TrailerTemplates.Instance.GetTrailer(i.TrailerId) is { } t ? new Trailer(player, t, PersistentState.UPDATED, i.TrailerLevel) : null));
    }
}

public partial class SM_QUESTS_LIST
{
    public override void EmuImpl()
    {
        if (Mirror.Player(this) is not { } player) return;
        player.questStateList = new();
        // LastUpdate counts seconds since the Unix epoch; it is turned into a point in time here,
        // and the cooldown of a repeatable quest is measured from such a time.
        foreach (var quest in _protoData.QuestInfo)
            player.questStateList.addQuest(new(quest.QuestId, quest.QuestStatus, PersistentState.UPDATED, new(quest.QuestVars.Span), EmuUtil.unixEpoch.AddSeconds(quest.LastUpdate)));
    }
}

public partial class SM_GARAGE_LIST
{
    public override void EmuImpl()
    {
        if (Mirror.Player(this) is { } player)
            player.garagesStorage = new(player, Mirror.Things(_protoData.GarageId, id =>
                GaragePointsTemplates.Instance.GetTemplate(id) is { } t ? new Emulator.Garage(t, PersistentState.UPDATED) : null));
    }
}

public partial class SM_EVENTS_LIST
{
    /// <summary>The message holds the marks alone; the whole numbers start anew.</summary>
    public override void EmuImpl()
    {
        if (Mirror.Player(this) is not { } player) return;
        player.accountVars = new();
        // Ids and values are parallel lists paired by position; a surplus on either side is
        // ignored.
        foreach (var (id, value) in _protoData.BoolEventIds.Zip(_protoData.BoolEventValues)) player.accountVars.setVarBoolean(id, value);
    }
}

/// <summary>
/// Holds the two steps the handlers share, so that they agree on what happens before the login and
/// with unknown or repeated ids.
/// </summary>
internal static class Mirror
{
    /// <summary>None, with a warning, before the login answer.</summary>
    public static Player? Player(SM_Packet packet)
    {
        if (ServerEmulator.Player == null) Log.Warning($"{packet.GetType().Name} came before the login answer; the emulator ignores it.");
        return ServerEmulator.Player;
    }

    /// <summary>Of a repeated id the first entry stays.</summary>
    public static OrderedDictionary<int, T> Things<TInfo, T>(IEnumerable<TInfo> infos, Func<TInfo, T?> make) where T : class, TemplateOwner<object>
    {
        // Insertion order is kept, so the things stand in the order of the message. OfType drops
        // the nulls that make returned. With ids 7, 9, 7 and 9 unknown, one thing remains: the
        // first 7.
        var things = new OrderedDictionary<int, T>();
        foreach (var thing in infos.Select(make).OfType<T>()) things.TryAdd(thing.getId(), thing);
        return things;
    }
}
