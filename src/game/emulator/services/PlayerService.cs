using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Emulator;

/// <summary>Loads, makes and saves the player of an account.</summary>
public static class PlayerService
{
    public static Player getPlayer(AccountDevice account)
    {
        var player = loadPlayer(account) ?? createPlayer(account);
        addDefaultItemsIfAbsent(player);
        return player;
    }

    public static Player? loadPlayer(AccountDevice account) => SaveFiles.Load(account) is { } player ? Finish(player, existingProfile: true) : null;

    public static Player createPlayer(AccountDevice account)
    {
        var player = NewRecord(account);
        foreach (var (itemId, count) in ConfigGameserver.Instance.getDefaultInventoryItems()) player.inventory.increaseItemCount(itemId, count);
        return Finish(player, existingProfile: false);
    }

    /// <summary>Writes everything, or leaves the old save whole. Online the server keeps the player, and nothing is written.</summary>
    public static void save(Player? player)
    {
        if (player == null || !BuildSettings.Get.EmulatorOffline || ServerEmulator.State == State.DISCONNECTED) return;
        SaveFiles.Store(player);
    }

    internal static Player NewRecord(AccountDevice account)
    {
        var player = new Player(account, PersistentState.NEW);
        player.setExperience(ConfigGameserver.Instance.PlayerDefaultExperience);
        player.setActiveTruckId(ConfigGameserver.Instance.DefaultTruckId);
        player.setActivePatchId(ConfigGameserver.Instance.DefaultPatchId);
        return player;
    }

    private static Player Finish(Player player, bool existingProfile)
    {
        RegionCampaign.Initialize(player, existingProfile);
        EmuServices.Experience.calculateLevelFromExp(player);
        return player;
    }

    /// <summary>Nobody drives without a truck, a licence and a trailer.</summary>
    private static void addDefaultItemsIfAbsent(Player player)
    {
        try
        {
            var config = ConfigGameserver.Instance;
            if (!player.trucksStorage.contains(config.DefaultTruckId) && TruckTemplates.Instance.GetTruck(config.DefaultTruckId) is { } truck)
                player.trucksStorage.add(truck.id, Truck.New(player, truck));
            if (!player.licenseStorage.contains(config.DefaultLicenseId))
                player.licenseStorage.add(config.DefaultLicenseId, new(LicenseTemplates.Instance.GetLicense(config.DefaultLicenseId) ?? throw Missing("licence", config.DefaultLicenseId), PersistentState.NEW));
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
