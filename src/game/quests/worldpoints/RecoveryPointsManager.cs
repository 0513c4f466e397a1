/*
 * Places the markers where fuel, energy and durability are restored, and credits the player when
 * the server confirms the use of a point. OnStart makes the markers and then listens; OnDestroy
 * stops listening. ResourceOf turns the table's number into the player's resource.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.Truck;
using Haulvane.Protocol;

namespace Haulvane.Game.Quests;

public sealed class RecoveryWorldPoint : WorldPoint<RecoveryPointTemplate>;

/// <summary>Stations, cafés and workshops.</summary>
public sealed class RecoveryPointsManager : WorldPointsManager<RecoveryPointTemplate>
{
    [NotScene] private PacketHandlerGame? server;

    public void PacketReceived(SM_RECOVERY_POINT_USE_DATA message)
    {
        // An unknown point is ignored, and so is fuel: only resources 2 and 3 are credited here.
        if (Array.Find(RecoveryPointsTemplates.Instance.Templates, p => p.id == message.PointId) is not { resource_id: 2 or 3 } point) return;
        // The amount comes from the point's own row, not from the message.
        ResourceOf(point.resource_id)?.Add(point.price2_count, true, true);
    }

    /// <summary>1 fuel, 2 energy, 3 durability.</summary>
    public static AbstractResource? ResourceOf(int id) => id switch
    {
        1 => PlayerResourceData.FuelResource,
        2 => PlayerResourceData.EnergyResource,
        3 => PlayerResourceData.DurabilityResource,
        _ => null,
    };

    protected override void OnStart()
    {
        // Rows with any other resource get no marker.
        foreach (var row in RecoveryPointsTemplates.Instance.Templates)
            if (row.resource_id is 1 or 2 or 3) Make(row, "Prefabs/WorldPoints/RecoveryPointsMarkers/" + (row.resource_id == 1 ? "Marker_Fuel" : row.resource_id == 2 ? "Marker_Energy" : "Marker_Repair"));
        server = SocketControllerGame.Get.PacketHandler;
        server.RECOVERY_POINT_USE += PacketReceived;
    }

    protected override void OnDestroy()
    {
        // Still null if OnStart never ran, and then there is nothing to leave.
        if (server != null) server.RECOVERY_POINT_USE -= PacketReceived;
        base.OnDestroy();
    }
}
