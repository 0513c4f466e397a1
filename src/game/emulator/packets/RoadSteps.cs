/*
 * Answers what the client does on the road: fuel use, recovery points, evacuation, teleports and
 * changing the patch. The plain requests pass straight to a service with ServerEmulator.Driver as
 * the player. The waypoint teleport and the patch change are decided here: each checks its
 * condition first, and a refusal by that check sends a system message and changes nothing.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using MessageId = Haulvane.Protocol.SM_SYSTEM_MESSAGE_DATA.Types.MessageId;

namespace Haulvane.Game.Net;

public sealed partial class CM_FUEL_CONSUME
{
    public override void EmuImpl() => EmuServices.Currency.decrease(ServerEmulator.Driver, Emulator.CurrencyType.FUEL, _protoData.ConsumeValue);
}

public sealed partial class CM_RECOVERY_POINT_USE
{
    public override void EmuImpl() => InstanceManager<IRecoveryPointsService>.GetInstance()
        .usePoint(ServerEmulator.Driver, _protoData.PointId, _protoData.TradeItemId, _protoData.PriceIndex, _protoData.RestoreCount);
}

public sealed partial class CM_EVACUATOR
{
    public override void EmuImpl() => InstanceManager<IEvacuatorService>.GetInstance().callEvacuator(ServerEmulator.Driver);
}

public sealed partial class CM_CUSTOMS_TELEPORT
{
    public override void EmuImpl() => InstanceManager<ITeleportCustomsService>.GetInstance().teleport(ServerEmulator.Driver, _protoData.CustomsId);
}

public sealed partial class CM_TELEPORT_GARAGE
{
    public override void EmuImpl() => InstanceManager<ITeleportGarageService>.GetInstance().teleport(ServerEmulator.Driver, _protoData.GarageId);
}

public sealed partial class CM_TELEPORT
{
    public override void EmuImpl()
    {
        var player = ServerEmulator.Driver;
        var (id, type) = (_protoData.WaypointId, _protoData.WaypointType);
        var target = $"WaypointId: {id}, waypointType: {type}";
        var rule = ConfigWorldPointTeleports.Instance.GetTemplate(type);
        // The pattern fails both for a missing rule and for a disabled one; the warning then tells
        // which it was.
        if (rule is not { is_teleport_enabled: true })
        {
            Log.Warning($"{player}, trying to teleport to {(rule == null ? "non existing" : "disabled")} waypoint! {target}");
            EmuPackets.SM_SYSTEM_MESSAGE(MessageId.WrongRequest);
            return;
        }
        // Payment comes before the effects: if the charge fails, started quests stay as they are
        // and no teleport is sent.
        if (!EmuServices.Prices.charge(player, rule.teleport_price)) return;
        EmuServices.Quests.returnStartedQuests(player);
        EmuPackets.SM_TELEPORT(id, type);
        Log.Temp($"{player}, waypointId: {id}, waypointType: {type}");
    }
}

public sealed partial class CM_PATCH_BUY
{
    /// <summary>Worlds open by deliveries.</summary>
    public override void EmuImpl() { }
}

public sealed partial class CM_PATCH_CHANGE
{
    public override void EmuImpl()
    {
        var player = ServerEmulator.Driver;
        if (!RegionCampaign.IsUnlocked(player, (PatcheType)_protoData.PatchId))
        {
            EmuPackets.SM_SYSTEM_MESSAGE(MessageId.ConditionFailed);
            return;
        }
        // The patch must be set before the quest event, since patch conditions are judged by
        // player.activePatchId.
        player.setActivePatchId(_protoData.PatchId);
        EmuPackets.SM_PATCH_CHANGE(_protoData.PatchId);
        EmuServices.QuestEvents.onEvent(player);
    }
}
