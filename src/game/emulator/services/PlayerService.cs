/*
 * Builds an account's player from its saved parts or from the configured defaults, and writes it
 * back. getPlayer tries loadPlayer, turns to createPlayer when that gives null, and then adds
 * whatever default truck, licence or trailer is absent. Both ways set up RegionCampaign and derive
 * the level from the experience. save stores the account and the parts together.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Emulator;

/// <summary>Loads, makes and saves the player of an account.</summary>
public static class PlayerService
{
    public static Player getPlayer(AccountDevice account)
    {
        var player = loadPlayer(account) ?? createPlayer(account);
        // Runs for loaded and new players alike, and before the truck check below, which may fall
        // back on the default truck that is added here.
        addDefaultItemsIfAbsent(player);
        // Nobody can drive what no table knows.
        if (!player.trucksStorage.contains(player.activeTruckId)) player.setActiveTruckId(ConfigGameserver.Instance.DefaultTruckId);
        return player;
    }

    /// <summary>None when there is no save. A lost player record costs only itself.</summary>
    public static Player? loadPlayer(AccountDevice account)
    {
        var record = InstanceManager<IPlayersDAO>.GetInstance().Load(account);
        // A missing record is replaced by a default one, so that the other parts have a player to
        // load into. He loses experience and the active truck and patch, but keeps what the other
        // files hold.
        var player = record ?? NewRecord(account);
        // Upgrades need their trucks.
        IPlayerPartDAO[] parts =
        [
            Vars, InstanceManager<IGaragesDAO>.GetInstance(), InstanceManager<IInventoryDAO>.GetInstance(), InstanceManager<ILicensesDAO>.GetInstance(),
            InstanceManager<IStylingDAO>.GetInstance(), InstanceManager<ITrailersDAO>.GetInstance(), InstanceManager<ITrucksDAO>.GetInstance(),
            InstanceManager<ITruckImprovementsDAO>.GetInstance(), InstanceManager<IPlayerQuestsDAO>.GetInstance(), InstanceManager<IDailyOnlineRewardsDAO>.GetInstance(),
            InstanceManager<IPaymentsDAO>.GetInstance(),
        ];
        foreach (var part in parts) part.Load(player);
        // Damaged files have gone aside by now: where nothing else is left, he begins anew with all that a new player gets.
        if (record == null && !DAOHelper.HasMoreThan(AccountsDeviceDAO.FileName)) return null;
        // Has to follow the loading: it looks in the variables for an earlier setup and counts the
        // rewarded quests. A save without a campaign gets all released worlds.
        RegionCampaign.Initialize(player, existingProfile: true);
        // Writes the variables that Initialize may just have set, without waiting for the next
        // full save.
        Vars.Store(player);
        EmuServices.Experience.calculateLevelFromExp(player);
        return player;
    }

    /// <summary>A new one is saved whole at once, so that a crash can't leave half of him.</summary>
    public static Player createPlayer(AccountDevice account)
    {
        var player = NewRecord(account);
        // Given only here and not in addDefaultItemsIfAbsent, so a returning player who has used
        // them up doesn't get them again.
        foreach (var (itemId, count) in ConfigGameserver.Instance.getDefaultInventoryItems()) player.inventory.increaseItemCount(itemId, count);
        RegionCampaign.Initialize(player, existingProfile: false);
        EmuServices.Experience.calculateLevelFromExp(player);
        // The default truck, licence and trailers are added after this, in getPlayer. If the game
        // ends before another save, the next load finds them absent and adds them again.
        save(player);
        return player;
    }

    /// <summary>Writes everything, or leaves the old save whole. Online the server keeps the player, and nothing is written.</summary>
    public static void save(Player? player)
    {
        // Returns without a sign to the caller, so a normal return doesn't prove that anything was
        // written.
        if (player == null || !BuildSettings.Get.EmulatorOffline || ServerEmulator.State == State.DISCONNECTED) return;
        // A new kind of player data needs its DAO both here and in the list in loadPlayer, or it
        // is lost at the next start.
        DAOHelper.StoreTogether(() =>
        {
            InstanceManager<IAccountsDeviceDAO>.GetInstance().Store(player.account);
            Vars.Store(player);
            InstanceManager<IPlayersDAO>.GetInstance().Store(player);
            InstanceManager<IGaragesDAO>.GetInstance().Store(player);
            InstanceManager<IInventoryDAO>.GetInstance().Store(player);
            InstanceManager<ILicensesDAO>.GetInstance().Store(player);
            InstanceManager<ITrailersDAO>.GetInstance().Store(player);
            InstanceManager<ITrucksDAO>.GetInstance().Store(player);
            InstanceManager<IPlayerQuestsDAO>.GetInstance().Store(player);
            InstanceManager<IStylingDAO>.GetInstance().Store(player);
            InstanceManager<ITruckImprovementsDAO>.GetInstance().Store(player);
            InstanceManager<IDailyOnlineRewardsDAO>.GetInstance().Store(player);
            InstanceManager<IPaymentsDAO>.GetInstance().Store(player);
        });
    }

    private static IAccountsVarsDAO Vars => InstanceManager<IAccountsVarsDAO>.GetInstance();

    /// <summary>
    /// Serves new players and those whose record was lost, so a default set here reaches both.
    /// </summary>
    private static Player NewRecord(AccountDevice account)
    {
        var player = new Player(account, PersistentState.NEW);
        player.setExperience(ConfigGameserver.Instance.PlayerDefaultExperience);
        player.setActiveTruckId(ConfigGameserver.Instance.DefaultTruckId);
        player.setActivePatchId(ConfigGameserver.Instance.DefaultPatchId);
        return player;
    }

    /// <summary>Nobody drives without a truck, a licence and a trailer.</summary>
    private static void addDefaultItemsIfAbsent(Player player)
    {
        try
        {
            var config = ConfigGameserver.Instance;
            // A default truck that no table knows is passed over, and the licence and trailers
            // still follow. An unknown licence or trailer throws instead, which skips the
            // remaining defaults and is logged below; the player enters all the same.
            if (!player.trucksStorage.contains(config.DefaultTruckId) && TruckTemplates.Instance.GetTruck(config.DefaultTruckId) is { } truck)
                player.trucksStorage.add(truck.id, Truck.New(player, truck));
            if (!player.licenseStorage.contains(config.DefaultLicenseId))
            {
                var license = LicenseTemplates.Instance.GetLicense(config.DefaultLicenseId) ?? throw Missing("licence", config.DefaultLicenseId);
                player.licenseStorage.add(license.id, new(license, PersistentState.NEW));
            }
            foreach (var id in config.DefaultTrailersId)
                if (!player.trailersStorage.contains(id))
                    player.trailersStorage.add(id, Trailer.New(player, TrailerTemplates.Instance.GetTrailer(id) ?? throw Missing("trailer", id)));
        }
        catch (Exception e)
        {
            Log.Error($"Error in PlayerEnterGameService.addDefaultItemsIfNotExists! Player: {player}{EmuUtil.WrapError(e)}");
        }
    }

    private static InvalidOperationException Missing(string what, int id) => new($"No table knows the default {what} {id}.");
}
