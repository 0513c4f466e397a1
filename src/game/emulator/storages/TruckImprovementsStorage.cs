namespace Haulvane.Game.Emulator;

/// <summary>The upgrades of one truck.</summary>
public sealed class TruckImprovementsStorage(Truck truck, OrderedDictionary<int, TruckImprovement>? items = null)
    : PlayerDatabaseStorage<int, TruckImprovement>(truck.getOwner(), items, ", improvementId: ")
{
    public Truck getTruck() => truck;

    /// <summary>The upgrade that counts for a part; one that is still being installed doesn't.</summary>
    public TruckImprovement? GetCurrentImprovementForDetail(int detailId) =>
        getList().Where(i => i.isInstalled() && i.getTemplate().target_detail_id == detailId).MaxBy(i => i.getTemplate().level);

    /// <summary>An installed upgrade takes the place of the lower ones on the same part; a higher one may be on its way already.</summary>
    public void removeOld(TruckImprovement newImprovement)
    {
        var template = newImprovement.getTemplate();
        foreach (var old in getList())
            if (old.getTemplate().target_detail_id == template.target_detail_id && old.getTemplate().level < template.level) remove(old.getId());
    }

    /// <summary>An installation ends without a word; what it replaces leaves when somebody looks next.</summary>
    public void removeReplaced()
    {
        foreach (var improvement in getList())
            if (improvement.isInstalled()) removeOld(improvement);
    }

    public override string ToString() => "[" + string.Join(", ", items.Keys) + "]";

    protected override void onAdd(TruckImprovement item)
    {
        truck.increaseExperience(item.getTemplate().exp);
        EmuPackets.SM_IMPROVEMENT_ADD(item);
        if (item.isInstalled()) removeOld(item);
        InstanceManager<TruckImprovementsMediator>.GetInstance().onAdd(getOwner(), truck, item);
    }

    protected override void onDelete(TruckImprovement item)
    {
        EmuPackets.SM_IMPROVEMENT_DELETE(item.getId());
        InstanceManager<TruckImprovementsMediator>.GetInstance().onDelete(getOwner(), truck, item);
    }

    protected override void onDeleteFail(int key) { }
}
