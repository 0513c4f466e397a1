/*
 * Turns packets about styling and improvements into changes on the two garage pages and on the
 * truck in the world. SetPacketByWindowType takes the handlers of both pages off and puts on the
 * group of the page just opened. Improvement packets go straight to the upgrade page. Styling
 * lists, updates and deletions go through RefreshSoon, which waits for the packets to settle, then
 * dresses the truck and redraws the page; a new styling is handed to the page to be used.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using Haulvane.Protocol;
using R3;
using MessageId = Haulvane.Protocol.SM_SYSTEM_MESSAGE_DATA.Types.MessageId;

namespace Haulvane.Game.Garage;

/// <summary>Lets the open page hear of its own purchases, and dresses the player's truck wherever it stands.</summary>
public sealed class UIImprovementsSocketController : BaseGameSocketController
{
    /// <summary>A part that is put on first takes others off, and each of them is told.</summary>
    private const int FramesUntilAllIsTold = 2;

    public UIImprovementsController? UIImprovementsController;
    /// <summary>
    /// A new timer put in here disposes the one before it: packets in frames 10, 10 and 11 give one
    /// refresh, two frames after the last.
    /// </summary>
    private readonly SerialDisposable _sylingUpdateDisposable = new();

    [Inject, NotScene] public VehicleChanger _roadVehicleChanger = null!;

    private UIStylingWindow Styling => UIImprovementsController!._uiStylingWindow!;

    private UIUpgradeWindow Upgrades => UIImprovementsController!._uiUpgradeWindow!;

    public override void AddStartListener() { }

    public override void RemoveStartListener() { }

    public override void AddListener()
    {
        AddStyling();
        AddUpgrades();
    }

    public override void RemoveListener()
    {
        // Without the game controller there is no PacketHandler left to unsubscribe from.
        if (!_controllerGame.Exists()) return;
        var server = _controllerGame.PacketHandler;
        server.STYLING_LIST -= PacketRecived;
        server.STYLING_ADD -= PacketRecived;
        server.STYLING_UPDATE -= PacketRecived;
        server.STYLING_DELETE -= PacketRecived;
        server.IMPROVEMENT_ADD -= PacketRecived;
        server.IMPROVEMENT_DELETE -= PacketRecived;
        server.IMPROVEMENT_UPDATE -= PacketRecived;
        server.SYSTEM_MESSAGE -= PacketRecived;
    }

    public void SetPacketByWindowType(CurrentWindow.WindowType type)
    {
        // Taking off a handler that is not on does nothing, so both groups can go without asking
        // which is on. Without this step a page opened twice would hear each packet twice.
        RemoveListener();
        if (type == CurrentWindow.WindowType.STYLING) AddStyling();
        else if (type == CurrentWindow.WindowType.SHOP_UPGRADE) AddUpgrades();
    }

    protected override void OnDisable() => RemoveListener();

    private void AddStyling()
    {
        var server = _controllerGame!.PacketHandler;
        server.STYLING_LIST += PacketRecived;
        server.STYLING_ADD += PacketRecived;
        server.STYLING_UPDATE += PacketRecived;
        server.STYLING_DELETE += PacketRecived;
    }

    private void AddUpgrades()
    {
        var server = _controllerGame!.PacketHandler;
        server.IMPROVEMENT_ADD += PacketRecived;
        server.IMPROVEMENT_DELETE += PacketRecived;
        server.IMPROVEMENT_UPDATE += PacketRecived;
        server.SYSTEM_MESSAGE += PacketRecived;
    }

    private void PacketRecived(SM_STYLING_LIST_DATA data) => RefreshSoon();
    private void PacketRecived(SM_STYLING_UPDATE_DATA data) => RefreshSoon();
    private void PacketRecived(SM_STYLING_DELETE_DATA data) => RefreshSoon();

    /// <summary>What is new is put on at once.</summary>
    private void PacketRecived(SM_STYLING_ADD_DATA data) => Styling.Use(data.StylingInfo.StylingId);

    /// <summary>
    /// The added improvement is passed along because the page checks whether it belongs to the
    /// active truck; the other two redraw without that check.
    /// </summary>
    private void PacketRecived(SM_IMPROVEMENT_ADD_DATA data) => Upgrades.UpdateImprovement(data.Improvement);
    private void PacketRecived(SM_IMPROVEMENT_DELETE_DATA data) => Upgrades.UpdateImprovements();
    private void PacketRecived(SM_IMPROVEMENT_UPDATE_DATA data) => Upgrades.UpdateImprovements();

    private void PacketRecived(SM_SYSTEM_MESSAGE_DATA data)
    {
        if (data.MessageId == MessageId.CantInstallImprovementLowTruckLevel) Upgrades.ShowLowTruckLevel();
    }

    /// <summary>
    /// RemoveListener does not cancel a waiting refresh: the truck is still dressed, while the page
    /// is redrawn only if it is shown.
    /// </summary>
    private void RefreshSoon() => _sylingUpdateDisposable.Disposable = Observable.TimerFrame(FramesUntilAllIsTold).Subscribe(_ =>
    {
        DressRoadTruck();
        if (Styling.IsShown) Styling.Refresh();
    });

    private void DressRoadTruck()
    {
        if (_roadVehicleChanger.CurrentVehicle.Value is not { Template: { } template } truck || !truck.Exists()) return;
        truck.vehicleQualityController?.StylingInstal(PlayerStyling.GetActiveTuckStyling(template.id));
        // Read after StylingInstal, so that the lights come from the styling just put on; without
        // a cabin both arguments are null.
        var cabin = truck.vehicleQualityController?.CabineController()?.StylingObjects;
        truck.effects.lights.SetStylingLight(cabin?.BullbarLights(), cabin?.RoofLights());
    }
}
