/*
 * Supplies the packets and log labels for a player's garages, licenses and daily rewards. The base
 * class calls TellAdded and TellRemoved after the collection has changed and before it calls the
 * mediator.
 */
namespace Haulvane.Game.Emulator;

public sealed class GaragesStorage(Player owner, OrderedDictionary<int, Garage>? items = null)
    : PossessionStorage<Garage, GaragesMediator>(owner, items, ", garageId: ")
{
    protected override void TellAdded(Garage item) => EmuPackets.SM_GARAGE_ADD(item.getId());
    protected override void TellRemoved(Garage item) => EmuPackets.SM_GARAGE_DELETE(item.getId());
}

public sealed class LicenseStorage(Player owner, OrderedDictionary<int, License>? items = null)
    : PossessionStorage<License, LicensesMediator>(owner, items, ", licenseId: ")
{
    protected override void TellAdded(License item) => EmuPackets.SM_LICENSE_ADD(item.getId());
    protected override void TellRemoved(License item) => EmuPackets.SM_LICENSE_DELETE(item.getId());
}

/// <summary>Today's bonuses. The client always gets the whole list.</summary>
public sealed class DailyOnlineRewardStorage(Player owner, OrderedDictionary<int, DailyOnlineReward>? items = null)
    : PossessionStorage<DailyOnlineReward, DailyOnlineRewardsMediator>(owner, items, ", rewardId: ")
{
    /// <summary>A new day.</summary>
    public void reset()
    {
        // Clears the base's collection directly and not through remove, so the rewards aren't
        // logged, told or noted for deletion one by one.
        items.Clear();
        // A key left in the deleted list would make a later reward with that key count as an
        // update and not as a new one.
        clearDeletedList();
        EmuPackets.SM_DAILY_ONLINE_REWARD(getOwner());
        InstanceManager<DailyOnlineRewardsMediator>.GetInstance().onReset(getOwner());
    }

    protected override void TellAdded(DailyOnlineReward item) => EmuPackets.SM_DAILY_ONLINE_REWARD(getOwner());
    protected override void TellRemoved(DailyOnlineReward item) => EmuPackets.SM_DAILY_ONLINE_REWARD(getOwner());
}
