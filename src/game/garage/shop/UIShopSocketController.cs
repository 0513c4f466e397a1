/*
 * Connects the server's packets on trucks and trailers with the open tab of the shop.
 * SetPacketByWindowType detaches what was attached and then attaches the set for one tab, so the
 * two sets are never attached together. The PacketRecived overloads pass the news to the window of
 * their tab, and those for an added truck and for an added or updated trailer also report a
 * purchase to GameEvent.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.UI;
using Haulvane.Protocol;
using GameEvent = Haulvane.Game.UI.Admin.GameEvent;

namespace Haulvane.Game.Garage;

/// <summary>Lets the open tab hear of its own purchases, and of no others.</summary>
public sealed class UIShopSocketController : BaseGameSocketController
{
    private const string Source = "Shop";

    public UIShopController? uiShopController;

    private UIShopTrucksWindow Trucks => uiShopController!.uiShopWindow!.TruckWindow!;

    private UIShopTrailerWindow Trailers => uiShopController!.uiShopWindow!.TrailerWindow!;

    public override void AddStartListener() { }

    public override void RemoveStartListener() => ClearPacket();

    public override void AddListener() { }

    public override void RemoveListener() { }

    /// <summary>
    /// Needs the connection to be there already. Whatever isn't SHOP_TRUCK gets the trailer
    /// packets.
    /// </summary>
    public void SetPacketByWindowType(CurrentWindow.WindowType currentWindow)
    {
        // Without this, opening the same tab twice would attach its handlers twice, and one
        // purchase would be handled and reported twice.
        ClearPacket();
        var server = _controllerGame!.PacketHandler;
        if (currentWindow == CurrentWindow.WindowType.SHOP_TRUCK)
        {
            // The packet type of the event picks the PacketRecived overload.
            server.TRUCK_CHANGE += PacketRecived;
            server.TRUCK_ADD += PacketRecived;
            server.TRUCK_UPDATE += PacketRecived;
        }
        else
        {
            server.TRAILER_ADD += PacketRecived;
            server.TRAILER_UPDATE += PacketRecived;
        }
    }

    public void ClearPacket()
    {
        // The connection may be gone by the time the shop lets go. Removing a handler that isn't
        // attached does nothing, so the lines below needn't know which tab was open.
        if (!_controllerGame.Exists()) return;
        var server = _controllerGame.PacketHandler;
        server.TRUCK_CHANGE -= PacketRecived;
        server.TRUCK_ADD -= PacketRecived;
        server.TRUCK_UPDATE -= PacketRecived;
        server.TRAILER_ADD -= PacketRecived;
        server.TRAILER_UPDATE -= PacketRecived;
    }

    private void PacketRecived(SM_TRUCK_CHANGE_DATA data) => Trucks.ChangeActiveTruck(data.TruckId);
    private void PacketRecived(SM_TRUCK_ADD_DATA data)
    {
        // A template that isn't found is reported with an empty name rather than left out.
        GameEvent.BuyVehicleEvent(TruckTemplates.Instance.GetTruck(data.TruckInfo.TemplateId)?.GetFullName() ?? "", Source);
        Trucks.AddTruck(data.TruckInfo.TemplateId);
    }
    private void PacketRecived(SM_TRUCK_UPDATE_DATA data) => Trucks.UpdateVisual();
    private void PacketRecived(SM_TRAILER_ADD_DATA data)
    {
        TellPurchase(data.TrailerInfo);
        Trailers.AddTrailer(data.TrailerInfo.TrailerId);
    }
    private void PacketRecived(SM_TRAILER_UPDATE_DATA data)
    {
        TellPurchase(data.TrailerInfo);
        Trailers.UpdateTrailer(data.TrailerInfo.TrailerId);
    }

    /// <summary>Each level of a trailer is bought.</summary>
    private static void TellPurchase(TrailerInfo trailer) => GameEvent.BuyVehicleEvent(Localization.GetText(TrailerTemplates.Instance.GetTrailer(trailer.TrailerId)?.title), Source);
}
