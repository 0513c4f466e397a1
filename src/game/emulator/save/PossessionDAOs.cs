/*
 * Tells for six kinds of possessions how a row becomes an item and back, while RowsDAO reads,
 * writes and keeps the rows without a template. A row holds the template's id and what the
 * template can't know, such as a level or a time. Make looks the id up in the tables and gives
 * null where nothing is found. Attach puts a new storage in place of the player's old one, so a
 * reference to the old one no longer shows what he has.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;

namespace Haulvane.Game.Emulator;

/// <summary>
/// The base has to be given GaragesDAO.SaveData with its full name: outside the class body a plain
/// SaveData is the one of the namespace, which belongs to the daily rewards.
/// </summary>
public sealed class GaragesDAO() : RowsDAO<GaragesDAO.SaveData, Garage>("Garages.bin"), IGaragesDAO
{
    [RecordName("Emulator.DAO.GaragesDAO+SaveData")]
    public sealed class SaveData { public int TemplateId; }

    /// <summary>
    /// UPDATED says that the item matches its row, so it does not count as new. Null makes RowsDAO
    /// keep the row and write it again.
    /// </summary>
    protected override Garage? Make(Player player, SaveData row) => GaragePointsTemplates.Instance.GetTemplate(row.TemplateId) is { } t ? new(t, PersistentState.UPDATED) : null;
    protected override SaveData Row(Garage item) => new() { TemplateId = item.getId() };
    protected override IEnumerable<Garage> Items(Player player) => player.garagesStorage.getList();
    protected override void Attach(Player player, OrderedDictionary<int, Garage> items) => player.garagesStorage = new(player, items);
}

public sealed class LicensesDAO() : RowsDAO<LicensesDAO.SaveData, License>("Licenses.bin"), ILicensesDAO
{
    [RecordName("Emulator.DAO.LicensesDAO+SaveData")]
    public sealed class SaveData { public int TemplateId; }

    protected override License? Make(Player player, SaveData row) => LicenseTemplates.Instance.GetLicense(row.TemplateId) is { } t ? new(t, PersistentState.UPDATED) : null;
    protected override SaveData Row(License item) => new() { TemplateId = item.getId() };
    protected override IEnumerable<License> Items(Player player) => player.licenseStorage.getList();
    protected override void Attach(Player player, OrderedDictionary<int, License> items) => player.licenseStorage = new(player, items);
}

public sealed class StylingDAO() : RowsDAO<StylingDAO.SaveData, StylingItem>("Styling.bin"), IStylingDAO
{
    [RecordName("Emulator.DAO.StylingDAO+SaveData")]
    public sealed class SaveData { public int TemplateId; public bool IsActive; }

    protected override StylingItem? Make(Player player, SaveData row) =>
        StylingTemplates.Instance.GetTemplate(row.TemplateId) is { } t ? new(t, row.IsActive, PersistentState.UPDATED) : null;

    /// <summary>
    /// Whether an item is worn is the player's choice and not in the template, so it has to travel
    /// in the row.
    /// </summary>
    protected override SaveData Row(StylingItem item) => new() { TemplateId = item.getId(), IsActive = item.IsActive() };
    protected override IEnumerable<StylingItem> Items(Player player) => player.stylingStorage.getList();
    protected override void Attach(Player player, OrderedDictionary<int, StylingItem> items) => player.stylingStorage = new(player, items);
}

public sealed class TrailersDAO() : RowsDAO<TrailersDAO.SaveData, Trailer>("Trailers.bin"), ITrailersDAO
{
    [RecordName("Emulator.DAO.TrailersDAO+SaveData")]
    public sealed class SaveData { public int TemplateId; public int Level; }

    protected override Trailer? Make(Player player, SaveData row) =>
        TrailerTemplates.Instance.GetTrailer(row.TemplateId) is { } t ? new(player, t, PersistentState.UPDATED, row.Level) : null;

    protected override SaveData Row(Trailer item) => new() { TemplateId = item.getId(), Level = item.level };
    protected override IEnumerable<Trailer> Items(Player player) => player.trailersStorage.getList();
    protected override void Attach(Player player, OrderedDictionary<int, Trailer> items) => player.trailersStorage = new(player, items);
}

public sealed class TrucksDAO() : RowsDAO<TrucksDAO.SaveData, Truck>("Trucks.bin"), ITrucksDAO
{
    [RecordName("Emulator.DAO.TrucksDAO+SaveData")]
    public sealed class SaveData
    {
        public int truckId, level, experience, integrity;
        public long maintenanceEndTime;
    }

    protected override Truck? Make(Player player, SaveData row)
    {
        // Has to come first, as the maintenance time below is read from the template.
        if (TruckTemplates.Instance.GetTruck(row.truckId) is not { } template) return null;
        // The stored end is not used as it is, but goes through WaitUntil with the minutes that
        // the template gives today. The cast drops a fraction, so 7.5 minutes would count as 7.
        var repairedAt = EmuUtil.WaitUntil(row.maintenanceEndTime, (int)template.GetStatContainer().GetStatValue(StatEnum.Maintenance_Time_Minutes));
        return new(player, template, PersistentState.UPDATED, row.experience, row.integrity, repairedAt);
    }

    protected override SaveData Row(Truck item) =>
        new() { truckId = item.getId(), level = item.level, experience = item.experience, integrity = item.integrity, maintenanceEndTime = item.maintenanceEndTime };

    protected override IEnumerable<Truck> Items(Player player) => player.trucksStorage.getList();
    /// <summary>
    /// The new trucks replace the old ones together with the improvements that hung on them, so
    /// TruckImprovementsDAO has to load after this.
    /// </summary>
    protected override void Attach(Player player, OrderedDictionary<int, Truck> items) => player.trucksStorage = new(player, items);
}

/// <summary>
/// Its rows are of the SaveData at the end, which is not nested like the others.
/// </summary>
public sealed class DailyOnlineRewardsDAO() : RowsDAO<SaveData, DailyOnlineReward>("DailyOnlineRewards.bin"), IDailyOnlineRewardsDAO
{
    protected override DailyOnlineReward? Make(Player player, SaveData row) =>
        DailyOnlineRewardTemplates.Instance.Get(row.TemplateId) is { } t ? new(t, row.Status, PersistentState.UPDATED) : null;

    /// <summary>
    /// TemplateId holds minutes here: a reward for 30 minutes is stored as 30, and Make finds its
    /// template by that number. RowsDAO still tells duplicates apart by getId().
    /// </summary>
    protected override SaveData Row(DailyOnlineReward item) => new() { TemplateId = item.getTimeMinutes(), Status = item.getStatus() };
    protected override IEnumerable<DailyOnlineReward> Items(Player player) => player.dailyOnlineRewardStorage.getList();
    protected override void Attach(Player player, OrderedDictionary<int, DailyOnlineReward> items) => player.dailyOnlineRewardStorage = new(player, items);
}

/// <summary>A bonus for time online: its minutes, and whether it was taken.</summary>
[RecordName("Emulator.SaveData")]
public sealed class SaveData { public int TemplateId; public int Status; }
