/*
 * Passes the client's purchases and the use of what it owns to the trade services and the player's
 * storages. The exception is CM_IMPROVEMENT_SKIP_TIMER, which is settled here: EmuImpl finds the
 * truck and the improvement, Pay charges for the time that is left, and install ends the wait,
 * tells the client and recalculates the truck.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;

namespace Haulvane.Game.Net;

public sealed partial class CM_BANK_BUY
{
    public override void EmuImpl() => InstanceManager<IBankTradeService>.GetInstance().buy(ServerEmulator.Driver, _protoData.CategoryId, _protoData.ItemId);
}

public sealed partial class CM_GARAGE_BUY
{
    public override void EmuImpl() => InstanceManager<IGarageTradeService>.GetInstance().buy(ServerEmulator.Driver, _protoData.GarageId);
}

public sealed partial class CM_LICENSE_BUY
{
    public override void EmuImpl() => InstanceManager<ILicensesTradeService>.GetInstance().buy(ServerEmulator.Driver, _protoData.LicenseId);
}

public sealed partial class CM_STYLING_BUY
{
    public override void EmuImpl() => InstanceManager<IStylingTradeService>.GetInstance().buy(ServerEmulator.Driver, _protoData.StylingId);
}

public sealed partial class CM_STYLING_USE
{
    public override void EmuImpl() => ServerEmulator.Driver.stylingStorage.useItem(_protoData.StylingId);
}

public sealed partial class CM_TRAILER_BUY
{
    public override void EmuImpl() => InstanceManager<ITrailersTradeService>.GetInstance().buy(ServerEmulator.Driver, _protoData.TrailerId, _protoData.TrailerLevel);
}

public sealed partial class CM_TRUCK_BUY
{
    public override void EmuImpl() => InstanceManager<ITrucksTradeService>.GetInstance().buy(ServerEmulator.Driver, _protoData.TruckId);
}

public sealed partial class CM_TRUCK_CHANGE
{
    public override void EmuImpl() => ServerEmulator.Driver.trucksStorage.changeActiveTruck(_protoData.TruckId);
}

public sealed partial class CM_TRUCK_INTEGRITY_CONSUME
{
    public override void EmuImpl()
    {
        // With maintenance switched off the message has no effect; a truck the storage does not
        // hold is ignored too.
        if (ConfigGameserver.Instance.IsTruckMaintenanceEnabled) ServerEmulator.Driver.trucksStorage.get(_protoData.TruckId)?.consumeIntegrity(_protoData.RestValue);
    }
}

public sealed partial class CM_TRUCK_INTEGRITY_RESTORE
{
    public override void EmuImpl() => ServerEmulator.Driver.trucksStorage.get(_protoData.TruckId)?.restoreIntegrity();
}

public sealed partial class CM_ITEM_USE
{
    public override void EmuImpl() => EmuServices.Items.useItem(ServerEmulator.Driver, _protoData.ItemId);
}

public sealed partial class CM_IMPROVEMENT_BUY
{
    public override void EmuImpl() => InstanceManager<IImprovementsTradeService>.GetInstance().buy(ServerEmulator.Driver, _protoData.ImprovementId);
}

public sealed partial class CM_IMPROVEMENT_SKIP_TIMER
{
    /// <summary>What is done is free, but only after this time: the client's clock may be a little ahead.</summary>
    private const long Grace = 5000;

    /// <summary>
    /// The tests run in order, and the first three end the request with a warning. An install time
    /// of 0 is refused before any charge, so asking again after a skip costs nothing. Pay is only
    /// reached when the end lies in the future or less than Grace ago.
    /// </summary>
    public override void EmuImpl()
    {
        var player = ServerEmulator.Driver;
        var (truckId, improvementId) = (_protoData.TruckId, _protoData.ImprovementId);
        if (player.trucksStorage.get(truckId) is not { } truck) Log.Warning($"{player}, truckId: {truckId}, truck: null");
        else if (truck.improvements.get(improvementId) is not { } improvement) Log.Warning($"{player}, improvementId: {improvementId}, improvement: null");
        else if (improvement.getInstallTime() == 0) Log.Warning($"{player}, improvementId: {improvementId}, isInstalled: true");
        else if (improvement.getInstallTime() <= ServerTime.GetTime() - Grace || Pay(player, improvement)) install(truck, improvement);
    }

    private static bool Pay(Player player, Emulator.TruckImprovement improvement)
    {
        var template = improvement.getTemplate();
        // Both divisions drop the remainder: with 12 minutes 40 seconds left and a unit of 5,
        // minutes is 12 and 2 units are charged. Just after the end, minutes is 0. A unit of 0
        // would divide by zero, so it counts as 0 units.
        var minutes = (int)((improvement.getInstallTime() - ServerTime.GetTime()) / EmuUtil.Minute);
        return EmuServices.Prices.charge(player, template.min_skip_minutes_unit_price, template.min_skip_minutes_unit == 0 ? 0 : minutes / template.min_skip_minutes_unit);
    }

    private static void install(Emulator.Truck truck, Emulator.TruckImprovement improvement)
    {
        // 0 makes isInstalled true; it is set before the improvement is handed to the packet.
        improvement.setInstallTime(0);
        EmuPackets.SM_IMPROVEMENT_UPDATE(improvement);
        truck.improvements.removeOld(improvement);
        // Comes last, so that it sees the improvements left after removeOld.
        truck.GetStatContainer().CalculateStats();
    }
}
