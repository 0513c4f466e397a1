/*
 * Takes the player to a garage page through the UIHooks.OpenGaragePage hook, and tidies up when
 * the garage closes. Open enters the garage first, sends an active shop or improvements screen to
 * the lobby, and only then raises the asked page. Leaving is heard through GarageActivate:
 * GarageChanged closes those screens and hands the current truck to TruckCreater.
 */
using Haulvane.Engine;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.Garage;

/// <summary>Leads to a page of the garage from anywhere, and out of the garage with the truck as it was made there.</summary>
public sealed class GaragePages : Component
{
    [Inject, NotScene] public LobbyController lobbyController = null!;
    [Inject, NotScene] public UILobbyController UILobbyController = null!;
    [Inject, NotScene] public UIShopController uiShopController = null!;
    [Inject, NotScene] public UIImprovementsController UIImprovementsController = null!;
    [Inject, NotScene] public VehicleChanger _roadVehicleChanger = null!;

    /// <summary>Any other window type leads to the home screen.</summary>
    public void Open(WindowType page)
    {
        // Does nothing when the garage is already active, so Open also serves to move between its
        // pages.
        lobbyController.SetGarageActive(true);
        if (uiShopController.Object.ActiveSelf) uiShopController.uiShopWindow!.ToLobby();
        if (UIImprovementsController.Object.ActiveSelf) UIImprovementsController.ToLobby();
        if (page is WindowType.SHOP_TRUCK or WindowType.SHOP_TRAILER)
        {
            UILobbyController.SetActive(false);
            // Set before the object is activated, so code that runs on activation already finds
            // the asked page.
            uiShopController.uiShopWindow!.currentWindow = page;
            uiShopController.Object.SetActive(true);
        }
        else if (page is WindowType.SHOP_UPGRADE or WindowType.STYLING)
        {
            UILobbyController.SetActive(false);
            UIImprovementsController.Object.SetActive(true);
            if (page == WindowType.SHOP_UPGRADE) UIImprovementsController.OpenUpgradeWindow();
        }
    }

    protected override void OnWake()
    {
        UIHooks.OpenGaragePage = Open;
        lobbyController.GarageActivate += GarageChanged;
    }

    /// <summary>
    /// Clears the hook only while it still holds this instance's Open; one set since by another
    /// instance stays.
    /// </summary>
    protected override void OnDestroy() { if (UIHooks.OpenGaragePage == Open) UIHooks.OpenGaragePage = null; }

    private void GarageChanged(bool isActive)
    {
        if (isActive) return;
        if (uiShopController.Object.ActiveSelf) uiShopController.uiShopWindow!.Close();
        if (UIImprovementsController.Object.ActiveSelf) UIImprovementsController.Close();
        if (_roadVehicleChanger.CurrentVehicle.Value is { } truck && truck.Exists()) TruckCreater.TakeStats(truck);
    }
}
