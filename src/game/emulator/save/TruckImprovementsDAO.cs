/*
 * Gathers the improvements of all trucks into one list of rows, and deals them out again on
 * loading. Make needs the player's trucks to decide whether a row has a place, and Attach fills
 * them, so with no trucks loaded no improvement is attached.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Emulator;

/// <summary>The upgrades of all trucks in one file. Load the trucks first.</summary>
public sealed class TruckImprovementsDAO() : RowsDAO<TruckImprovementsDAO.SaveData, TruckImprovement>("TrucksImprovements.bin"), ITruckImprovementsDAO
{
    [RecordName("Emulator.DAO.TruckImprovementsDAO+SaveData")]
    public sealed class SaveData { public int id; public long installTime; }

    protected override TruckImprovement? Make(Player player, SaveData row)
    {
        var template = TruckImprovementTemplates.Instance.GetImprovement(row.id);
        // Both warnings end in null, so the row is skipped for play only; RowsDAO keeps it and
        // writes it back.
        if (template == null) Log.Warning($"{player}, improvementId: {row.id}, template: null. Loading skipped.");
        else if (!player.trucksStorage.contains(template.truck_id)) Log.Warning($"{player}, truckId: {template.truck_id}, contains: false. Loading skipped.");
        else return new(template, PersistentState.UPDATED, EmuUtil.WaitUntil(row.installTime, template.install_delay_min));
        return null;
    }

    protected override SaveData Row(TruckImprovement item) => new() { id = item.getId(), installTime = item.getInstallTime() };
    protected override IEnumerable<TruckImprovement> Items(Player player) => player.trucksStorage.getList().SelectMany(t => t.improvements.getList());

    protected override void Attach(Player player, OrderedDictionary<int, TruckImprovement> items)
    {
        foreach (var truck in player.trucksStorage.getList())
        {
            // A row names no truck; the template's truck_id decides which one gets the
            // improvement.
            truck.improvements = new(truck, new(items.Where(i => i.Value.getTemplate().truck_id == truck.getId())));
            // A time that has run out becomes 0, and the next Store writes it so.
            foreach (var improvement in truck.improvements.getList())
                if (improvement.getInstallTime() != 0 && improvement.isInstalled()) improvement.setInstallTime(0);
            truck.improvements.removeReplaced();
            // Comes last, so that the stats are worked out from what removeReplaced has left.
            truck.GetStatContainer().CalculateStats();
        }
    }
}
