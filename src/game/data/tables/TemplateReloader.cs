/*
 * Checks the data tables before a login and reads many of them anew after it. Require touches the
 * holders and then the entries of "others", so that a broken table stops the login with its name.
 * Reload goes through "holders" alone, one table a frame, and finishes with the two policies. Both
 * lists store functions, so nothing is read until an entry is called, and the order of "holders"
 * is the order of loading.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Data;

/// <summary>Reads 30 tables anew after each login, one a frame, then puts prices right.</summary>
public static class TemplateReloader
{
    // Styling comes before trucks: it expands with the truck records from before.
    private static readonly Func<ITemplateHolder>[] holders =
    [
        () => BankTemplates.Instance, () => CargoTemplates.Instance, () => ConfigGameStartTemplates.Instance, () => CustomsPointsTemplates.Instance,
        () => ItemTemplates.Instance, () => LicenseTemplates.Instance, () => NpcTemplates.Instance, () => PatchTemplates.Instance,
        () => PlayerLevelTemplates.Instance, () => QuestTemplates.Instance, () => QuestTypeTemplates.Instance, () => RecoveryPointsTemplates.Instance,
        () => GaragePointsTemplates.Instance, () => LicensePointsTemplates.Instance, () => ResourceWindowTemplates.Instance, () => SceneTemplates.Instance,
        () => StylingCategoryTemplates.Instance, () => StylingTemplates.Instance, () => TrailersSkinTemplates.Instance, () => TrailerTemplates.Instance,
        () => TruckDetailTypeTemplates.Instance, () => TruckImprovementTemplates.Instance, () => TruckLevelTemplates.Instance, () => TruckTemplates.Instance,
        () => QuestPointTemplates.Instance, () => RecoveryPointsGoodTemplates.Instance, () => StatsTemplates.Instance, () => ConfigWorldPointTeleports.Instance,
        () => ConfigEnvironmentTemplates.Instance, () => ZoneTemplates.Instance,
    ];

    /// <summary>Those that stay as they are at their first use, and those that are read where they are needed.</summary>
    private static readonly (string Name, Action Read)[] others =
    [
        ("config_client_common", static () => _ = ConfigClientCommon.Instance), ("config_evacuator", static () => _ = ConfigEvacuator.Instance),
        ("config_gameserver", static () => _ = ConfigGameserver.Instance.DefaultTrailersId), ("config_truck_physics", static () => _ = PhysicsConfig.Instance),
        ("daily_gifts", static () => _ = DailyGiftsTemplates.Instance), ("daily_online_bonus", static () => _ = DailyOnlineRewardTemplates.Instance),
        ("distances_between_zones", static () => _ = DistancesBetweenZonesTemplates.Instance), ("dlcs", static () => _ = DLCTemplates.Instance),
        ("map_markers", static () => _ = MapMarkers.Instance), ("multi_resource_restore_waypoints", static () => _ = MultiResourceRestoreTemplates.Instance),
        ("news", static () => _ = NewsTemplates.Instance), ("road_pointers", static () => _ = RoadPointerTemplates.Instance),
        ("road_signs", static () => _ = RoadSignTemplates.Instance), ("styling_items_sets", static () => _ = StylingItemsSetTemplates.Instance),
        ("trucks_wheelbases", static () => _ = WheelBaseTemplates.Instance), ("npcs_states", static () => _ = NPCStates.Instance),
        ("config_fuel", static () => _ = FuelParams.Instance), ("config_energy", static () => _ = new EnergyParams(ModelManager.DeployPath)),
        ("config_durability", static () => _ = new DurabilityParams(ModelManager.DeployPath, 0)), ("config_maps", static () => _ = new ConfigMaps(ModelManager.DeployPath)),
        ("traffic_locations", static () => _ = new SpawnLocCollection(ModelManager.DeployPath)),
        ("traffic_lights", static () => ReadRows("traffic_lights")), ("traffic_models", static () => ReadRows("traffic_models")), ("traffic_characters", static () => ReadRows("traffic_characters")),
        ("trucks", static () => NeedRows(TruckTemplates.Instance, 1)), ("config_game_start", static () => NeedRows(ConfigGameStartTemplates.Instance, 2)),
        ("LocalizationData", static () => System.Text.Json.JsonDocument.Parse(FileIOManager.FileConvertToString(ModelManager.DeployPath + "/LocalizationData")).Dispose()),
    ];

    /// <summary>Reads all tables before the login: a player who is made out of broken ones would stay broken, and a world would stand half built.</summary>
    /// <exception cref="TableException">Names the first one that can't be read.</exception>
    public static void Require()
    {
        // Getting the Instance is enough: the constructor reads the file if the holder doesn't
        // exist yet, and one that exists is not read again. Errors need no wrapping here, as they
        // come out as a TableException that names the table.
        foreach (var holder in holders) holder();
        foreach (var (name, read) in others)
        {
            // Entries outside TableFile fail in their own ways, such as a JsonException for
            // LocalizationData or the InvalidDataException of NeedRows; wrapping gives them the
            // table's name.
            try { read(); }
            catch (Exception e) when (e is not TableException) { throw new TableException(name, e.Message, e); }
        }
    }

    /// <summary>
    /// A table that fails ends the reload at that point: those before it are new, those after it
    /// keep their records, and the policies don't run.
    /// </summary>
    public static async Task Reload()
    {
        Localization.instance.SetDelpoy(ModelManager.DeployPath);
        await Await.NextFrame();
        foreach (var holder in holders)
        {
            // The holder object stays and its Templates are replaced, so a reference to the holder
            // remains good while a record kept from before is an old one.
            holder().Reload();
            // Other code runs during this frame and can meet new tables next to ones not yet read.
            await Await.NextFrame();
        }
        // The policies have to follow the loop, since each Reload replaces the records and would
        // discard what was changed in them.
        PurchasePricePolicy.ApplyTemplates();
        PremiumContentPolicy.ApplyTemplates();
    }

    private static void NeedRows<T>(TemplateHolder<T> holder, int least)
    {
        // A holder keeps what it read first, so a short table gets a second read in case the file
        // has been filled since. An empty array is valid JSON and passes TableFile, which is why
        // rows are counted.
        if (holder.Templates.Length < least) holder.Reload();
        if (holder.Templates.Length < least) throw new InvalidDataException($"it needs {least} rows and has {holder.Templates.Length}");
    }

    /// <summary>
    /// The rows are thrown away: this proves that the file is there and holds a JSON array, not
    /// that the fields in it make sense.
    /// </summary>
    private static void ReadRows(string name) => TableFile.Read<System.Text.Json.JsonElement>(ModelManager.DeployPath, name);
}
