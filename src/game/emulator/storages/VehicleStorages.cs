/*
 * Keeps a player's trailers and trucks, and changes a trailer's level or the active truck. Both
 * changes go the same way: look the vehicle up, set the new value, tell the client, then call the
 * mediator, which raises a quest event. Adding and removing vehicles is left to the base class.
 */
using Haulvane.Game.Core;
using MessageId = Haulvane.Protocol.SM_SYSTEM_MESSAGE_DATA.Types.MessageId;

namespace Haulvane.Game.Emulator;

public sealed class TrailersStorage(Player owner, OrderedDictionary<int, Trailer>? items = null)
    : PossessionStorage<Trailer, TrailersMediator>(owner, items, ", trailerId: ")
{
    public void changeTrailerLevel(int trailerId, int newLevel)
    {
        if (get(trailerId) is not { } trailer)
        {
            Log.Temp($"Attempt to change level for non existing trailer: {trailerId}, player: {getOwner()}");
            return;
        }
        trailer.setLevel(newLevel);
        // The stats are looked up by the trailer's level, so this has to follow setLevel; a level
        // without a row leaves them as they were.
        trailer.GetStatContainer().CalculateStats();
        EmuPackets.SM_TRAILER_UPDATE(trailer);
        InstanceManager<TrailersMediator>.GetInstance().onLevelChange(getOwner(), trailer);
    }

    protected override void TellAdded(Trailer item) => EmuPackets.SM_TRAILER_ADD(item);
    protected override void TellRemoved(Trailer item) => EmuPackets.SM_TRAILER_DELETE(item.getId());
}

public sealed class TrucksStorage(Player owner, OrderedDictionary<int, Truck>? items = null)
    : PossessionStorage<Truck, TrucksMediator>(owner, items, ", truckId: ")
{
    public bool changeActiveTruck(int truckId)
    {
        if (get(truckId) is not { } truck) return EmuPackets.Refuse(MessageId.GarageTruckNotFound);
        if (getOwner().activeTruckId == truckId) return EmuPackets.Refuse(MessageId.GarageTruckAlreadyActive);
        if (truck.isOnMaintenance()) return EmuPackets.Refuse(MessageId.CantChangeTruckLowIntegrity);
        // Set only after all three checks, and before the quest event, which is given the player
        // and not the truck.
        getOwner().setActiveTruckId(truckId);
        EmuPackets.SM_SYSTEM_MESSAGE(MessageId.GarageTruckChanged);
        EmuPackets.SM_TRUCK_CHANGE(truckId);
        InstanceManager<TrucksMediator>.GetInstance().OnActiveTruckChange(getOwner());
        return true;
    }

    protected override void TellAdded(Truck item) => EmuPackets.SM_TRUCK_ADD(item);
    protected override void TellRemoved(Truck item) => EmuPackets.SM_TRUCK_DELETE(item.getId());
}
