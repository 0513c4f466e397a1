using Haulvane.Game.Core;
using MessageId = Haulvane.Protocol.SM_SYSTEM_MESSAGE_DATA.Types.MessageId;

namespace Haulvane.Game.Emulator;

public sealed class TrailersStorage(Player owner, OrderedDictionary<int, Trailer>? items = null) : PlayerDatabaseStorage<int, Trailer>(owner, items, ", trailerId: ")
{
    public void changeTrailerLevel(int trailerId, int newLevel)
    {
        if (get(trailerId) is not { } trailer)
        {
            Log.Temp($"Attempt to change level for non existing trailer: {trailerId}, player: {getOwner()}");
            return;
        }
        trailer.setLevel(newLevel);
        trailer.GetStatContainer().CalculateStats();
        EmuPackets.SM_TRAILER_UPDATE(trailer);
        InstanceManager<TrailersMediator>.GetInstance().onLevelChange(getOwner(), trailer);
    }

    protected override int IdOf(Trailer item) => item.getId();

    protected override void Added(Trailer item)
    {
        EmuPackets.SM_TRAILER_ADD(item);
        InstanceManager<TrailersMediator>.GetInstance().onAdd(getOwner(), item);
    }

    protected override void Removed(Trailer item)
    {
        EmuPackets.SM_TRAILER_DELETE(item.getId());
        InstanceManager<TrailersMediator>.GetInstance().onDelete(getOwner(), item);
    }
}

public sealed class TrucksStorage(Player owner, OrderedDictionary<int, Truck>? items = null) : PlayerDatabaseStorage<int, Truck>(owner, items, ", truckId: ")
{
    public bool changeActiveTruck(int truckId)
    {
        if (get(truckId) is not { } truck) return EmuPackets.Refuse(MessageId.GarageTruckNotFound);
        if (getOwner().activeTruckId == truckId) return EmuPackets.Refuse(MessageId.GarageTruckAlreadyActive);
        if (truck.isOnMaintenance()) return EmuPackets.Refuse(MessageId.CantChangeTruckLowIntegrity);
        getOwner().setActiveTruckId(truckId);
        EmuPackets.SM_SYSTEM_MESSAGE(MessageId.GarageTruckChanged);
        EmuPackets.SM_TRUCK_CHANGE(truckId);
        InstanceManager<TrucksMediator>.GetInstance().OnActiveTruckChange(getOwner());
        return true;
    }

    protected override int IdOf(Truck item) => item.getId();

    protected override void Added(Truck item)
    {
        EmuPackets.SM_TRUCK_ADD(item);
        InstanceManager<TrucksMediator>.GetInstance().onAdd(getOwner(), item);
    }

    protected override void Removed(Truck item)
    {
        EmuPackets.SM_TRUCK_DELETE(item.getId());
        InstanceManager<TrucksMediator>.GetInstance().onDelete(getOwner(), item);
    }
}

/// <summary>The upgrades of one truck.</summary>
public sealed class TruckImprovementsStorage(Truck truck, OrderedDictionary<int, TruckImprovement>? items = null)
    : PlayerDatabaseStorage<int, TruckImprovement>(truck.getOwner(), items, ", improvementId: ")
{
    public Truck getTruck() => truck;

    /// <summary>An installed upgrade takes the place of the lower ones on the same part; a higher one may be on its way already.</summary>
    public void removeOld(TruckImprovement newImprovement)
    {
        var template = newImprovement.getTemplate();
        foreach (var old in getList())
            if (old.getTemplate().target_detail_id == template.target_detail_id && old.getTemplate().level < template.level) remove(old.getId());
    }

    public override string ToString() => "[" + string.Join(", ", items.Keys) + "]";

    protected override int IdOf(TruckImprovement item) => item.getId();

    protected override void onAdd(TruckImprovement item) => Added(item);
    protected override void onDelete(TruckImprovement item) => Removed(item);
    protected override void onDeleteFail(int key) { }

    protected override void Added(TruckImprovement item)
    {
        truck.increaseExperience(item.getTemplate().exp);
        EmuPackets.SM_IMPROVEMENT_ADD(item);
        if (item.isInstalled()) removeOld(item);
        InstanceManager<TruckImprovementsMediator>.GetInstance().onAdd(getOwner(), truck, item);
    }

    protected override void Removed(TruckImprovement item)
    {
        EmuPackets.SM_IMPROVEMENT_DELETE(item.getId());
        InstanceManager<TruckImprovementsMediator>.GetInstance().onDelete(getOwner(), truck, item);
    }
}
