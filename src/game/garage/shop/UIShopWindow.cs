/*
 * Switches the shop between its truck and trailer tabs and clears the screen while the camera
 * turns. Every opening or change of tab ends in Switch, which first calls off a turn that has
 * begun, then hides one tab and shows the other. A turn starts in ShowRotationInterface: the
 * bottom panel hides, the tab's panels follow after a short delay, and AfterRotationInterface
 * shows the way back once the bottom panel has closed. The subscription in hiding tells that such
 * a start is under way.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.UI;
using R3;
using WindowType = Haulvane.Game.UI.CurrentWindow.WindowType;

namespace Haulvane.Game.Garage;

/// <summary>Trucks and trailers, a tab for each, and the way back to the garage. It opens on the tab on which it was left.</summary>
public sealed class UIShopWindow : Component
{
    /// <summary>
    /// Delay between the hiding of the bottom panel and that of the tab's panels. Keep it shorter
    /// than the bottom panel takes to close, because AfterRotationInterface cancels what is still
    /// waiting.
    /// </summary>
    private const float PanelsFollow = 0.1f;

    public UIShopController? uiShopController;
    public UIShopTrucksWindow? TruckWindow;
    public UIShopTrailerWindow? TrailerWindow;
    public UIShopSwitcherButton? BtnTruck, BtnTrailer;

    /// <summary>Shown while the player turns the camera; its button leads back.</summary>
    public SceneObject? rotationWindow;
    public UiButton? RotationBackButton;
    public UIPanelMove? bottom;
    public SceneObject? ShopObject;

    [NotScene] public WindowType currentWindow = WindowType.SHOP_TRUCK;
    /// <summary>
    /// Holds the delayed hiding and also serves as a flag: it stays filled after the delay has run,
    /// until AfterRotationInterface, Switch or OnDisable empties it. Setting it to null disposes
    /// the timer.
    /// </summary>
    private readonly SerialDisposable hiding = new();

    [Inject, NotScene] public LobbyController lobbyController = null!;
    [Inject, NotScene] public UILobbyController UILobbyController = null!;

    public void Init()
    {
        // Must run before Show, because the truck tab looks up the active truck here and draws
        // nothing without it.
        TruckWindow!.Init();
        TrailerWindow!.Init();
    }

    public void Show() => SetActiveCurrent();

    public void SetActiveCurrent()
    {
        // Any value other than SHOP_TRUCK opens the trailers.
        if (currentWindow == WindowType.SHOP_TRUCK) SetActiveShopTruck(); else SetActiveShopTrailer();
    }

    public void ClickShopTruck()
    {
        AudioSoundsController.Instance.PlayClick1("shop truck");
        SetActiveShopTruck();
    }

    public void ClickShopTrailer()
    {
        AudioSoundsController.Instance.PlayClick1("shop trailer");
        SetActiveShopTrailer();
    }

    public void SetActiveShopTruck()
    {
        Switch(WindowType.SHOP_TRUCK, TrailerWindow!, BtnTrailer!, TruckWindow!, BtnTruck!);
        TruckAnalytics.Instance.LogEvent("TRUCKSHOP_TRAILER_PAGE_CLOSED");
        TruckAnalytics.Instance.LogEvent("TRUCKSHOP_TRUCK_PAGE_VIEWED");
    }

    public void SetActiveShopTrailer()
    {
        Switch(WindowType.SHOP_TRAILER, TruckWindow!, BtnTruck!, TrailerWindow!, BtnTrailer!);
        TruckAnalytics.Instance.LogEvent("TRUCKSHOP_TRUCK_PAGE_CLOSED");
        TruckAnalytics.Instance.LogEvent("TRUCKSHOP_TRAILER_PAGE_VIEWED");
    }

    /// <summary>The player begins to look at the vehicle from all sides: everything makes way.</summary>
    public void ShowRotationInterface()
    {
        // A second call during the start or the turn itself would subscribe AfterRotationInterface
        // twice.
        if (rotationWindow!.ActiveSelf || hiding.Disposable != null) return;
        if (TruckWindow!.IsShown) AudioSoundsController.Instance.PlayEngine();
        UIMainTopBarController.Instance?.HideMainTopBar();
        // Subscribed before Hide, so that a close reported at once isn't missed.
        bottom!.closeWindow += AfterRotationInterface;
        bottom.Hide();
        hiding.Disposable = Clocks.Unscaled.After(PanelsFollow, () =>
        {
            // The open tab is looked up when the delay ends, not when it starts.
            if (TruckWindow.IsShown) TruckWindow.HideWindowsBeforeRotation();
            if (TrailerWindow!.IsShown) TrailerWindow.HideWindowsBeforeRotation();
        });
        UILobbyController.HideAllInfo();
    }

    public void AfterRotationInterface()
    {
        // Serves one closing only. Left subscribed, it would bring up the rotation view whenever
        // the bottom panel closes.
        bottom!.closeWindow -= AfterRotationInterface;
        hiding.Disposable = null;
        rotationWindow!.SetActive(true);
    }

    public void BtnToLobby() => ToLobby();

    public void Close()
    {
        TruckWindow!.Hide();
        TrailerWindow!.Hide();
        ShopObject!.SetActive(false);
    }

    public void ToLobby()
    {
        // Both tabs close before the lobby's interface and truck info appear. ChangeActiveTruck
        // ends here too.
        Close();
        UILobbyController.SetActive(true);
        UILobbyController._uiLobbyWindow!.ShowInterface();
        UILobbyController.ShowLobbyTruckInfo();
    }

    public void Screenshot()
    {
        AudioSoundsController.Instance.PlayError();
        UISystemMessage.instance.ShowInTheDevelopment(Localization.GetText("lobby.screenshot"));
    }

    protected override void OnDisable()
    {
        // Drops the waiting timer, so it can't reach for the tabs after the shop has gone.
        hiding.Disposable = null;
        // Comes off before SetHide, so a close reported by that can't open the rotation view.
        bottom!.closeWindow -= AfterRotationInterface;
        uiShopController!.uiShopSocketController!.ClearPacket();
        bottom.SetHide();
    }

    private void Switch(WindowType type, ManagedShowable other, UIShopSwitcherButton otherButton, ManagedShowable own, UIShopSwitcherButton ownButton)
    {
        // Also while everything still makes way for a turn: the new tab's vehicle isn't turned.
        hiding.Disposable = null;
        // Removing a handler that isn't subscribed does nothing, so this is right with or without
        // a turn under way.
        bottom!.closeWindow -= AfterRotationInterface;
        rotationWindow!.SetActive(false);
        UIHooks.ShowTopBar?.Invoke(true);
        bottom.Show();
        // Kept while the shop is closed; Show reads it to open the same tab again.
        currentWindow = type;
        other.Hide();
        otherButton.Deactivate();
        own.Show();
        ownButton.Activate();
        uiShopController!.uiShopSocketController!.SetPacketByWindowType(type);
    }
}
