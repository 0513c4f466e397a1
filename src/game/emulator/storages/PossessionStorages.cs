namespace Haulvane.Game.Emulator;

public sealed class GaragesStorage(Player owner, OrderedDictionary<int, Garage>? items = null) : PlayerDatabaseStorage<int, Garage>(owner, items, ", garageId: ")
{
    protected override int IdOf(Garage item) => item.getId();

    protected override void Added(Garage item)
    {
        EmuPackets.SM_GARAGE_ADD(item.getId());
        InstanceManager<GaragesMediator>.GetInstance().onAdd(getOwner(), item);
    }

    protected override void Removed(Garage item)
    {
        EmuPackets.SM_GARAGE_DELETE(item.getId());
        InstanceManager<GaragesMediator>.GetInstance().onDelete(getOwner(), item);
    }
}

public sealed class LicenseStorage(Player owner, OrderedDictionary<int, License>? items = null) : PlayerDatabaseStorage<int, License>(owner, items, ", licenseId: ")
{
    protected override int IdOf(License item) => item.getId();

    protected override void Added(License item)
    {
        EmuPackets.SM_LICENSE_ADD(item.getId());
        InstanceManager<LicensesMediator>.GetInstance().onAdd(getOwner(), item);
    }

    protected override void Removed(License item)
    {
        EmuPackets.SM_LICENSE_DELETE(item.getId());
        InstanceManager<LicensesMediator>.GetInstance().onDelete(getOwner(), item);
    }
}

/// <summary>Today's bonuses. The client always gets the whole list.</summary>
public sealed class DailyOnlineRewardStorage(Player owner, OrderedDictionary<int, DailyOnlineReward>? items = null)
    : PlayerDatabaseStorage<int, DailyOnlineReward>(owner, items, ", rewardId: ")
{
    /// <summary>A new day.</summary>
    public void reset()
    {
        items.Clear();
        clearDeletedList();
        EmuPackets.SM_DAILY_ONLINE_REWARD(getOwner());
        InstanceManager<DailyOnlineRewardsMediator>.GetInstance().onReset(getOwner());
    }

    protected override int IdOf(DailyOnlineReward item) => item.getId();

    protected override void Added(DailyOnlineReward item)
    {
        EmuPackets.SM_DAILY_ONLINE_REWARD(getOwner());
        InstanceManager<DailyOnlineRewardsMediator>.GetInstance().onAdd(getOwner(), item);
    }

    protected override void Removed(DailyOnlineReward item)
    {
        EmuPackets.SM_DAILY_ONLINE_REWARD(getOwner());
        InstanceManager<DailyOnlineRewardsMediator>.GetInstance().onDelete(getOwner(), item);
    }
}
