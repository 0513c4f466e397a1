/*
 * Switches between the styling page and the upgrade page and keeps the packet handlers in step
 * with the one that is open. Opening a page first hides the other, then initialises and shows its
 * own, and last tells the socket controller which group of packets to hear. Enabling the component
 * opens the styling page; ToLobby closes both and switches the lobby on. The upgrade page sends
 * its purchases to the server through SendServerMessage here.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Net;
using Haulvane.Game.UI;

namespace Haulvane.Game.Garage;

/// <summary>What the player makes of his truck: its looks and its parts, a page for each. Opens with the looks whenever its object is switched on.</summary>
public sealed class UIImprovementsController : Component
{
    public UIStylingWindow? _uiStylingWindow;
    public UIUpgradeWindow? _uiUpgradeWindow;
    public UIImprovementsSocketController? UIImprovementsSocketController;
    public UIPanelMove? bottom;
    public SceneObject? ImprovementsObject;

    [Inject, NotScene] public LobbyController lobbyController = null!;
    [Inject, NotScene] public UILobbyController UILobbyController = null!;

    public void OpenStylingWindow()
    {
        CloseUpgradeWindow();
        _uiStylingWindow!.Init();
        _uiStylingWindow.Show();
        UIImprovementsSocketController!.SetPacketByWindowType(CurrentWindow.WindowType.STYLING);
        TruckAnalytics.Instance.LogEvent("STYLING_PAGE_VIEWED");
    }

    public void OpenUpgradeWindow()
    {
        CloseStylingWindow();
        // Init forgets the chosen part and builds the slots for the active truck, so a truck
        // changed since the last visit gets its own parts.
        _uiUpgradeWindow!.Init();
        _uiUpgradeWindow.Show();
        UIImprovementsSocketController!.SetPacketByWindowType(CurrentWindow.WindowType.SHOP_UPGRADE);
        TruckAnalytics.Instance.LogEvent("UPGRADE_PAGE_VIEWED");
    }

    public void CloseStylingWindow()
    {
        _uiStylingWindow!.Hide();
        TruckAnalytics.Instance.LogEvent("STYLING_PAGE_CLOSED");
    }

    public void CloseUpgradeWindow()
    {
        _uiUpgradeWindow!.Hide();
        TruckAnalytics.Instance.LogEvent("UPGRADE_PAGE_CLOSED");
    }

    public void ClickStyling()
    {
        AudioSoundsController.Instance.PlayClick1("styling");
        OpenStylingWindow();
    }

    public void ClickUpgrade()
    {
        AudioSoundsController.Instance.PlayClick1("upgrade");
        OpenUpgradeWindow();
    }

    /// <summary>Each page has a way back of its own: from a category it leads to the list of categories.</summary>
    public void ClickBack()
    {
        AudioSoundsController.Instance.PlayClick1("improvements back");
        // With neither page shown, the styling page answers.
        if (_uiUpgradeWindow!.IsShown) _uiUpgradeWindow.BtnLobby(); else _uiStylingWindow!.BtnLobby();
    }

    public void SendServerMessage(CM_Packet message) => UIImprovementsSocketController!.SendServerMessage(message);

    /// <summary>
    /// Hides the pages directly, so the closing events of CloseStylingWindow and CloseUpgradeWindow
    /// are not logged on this way.
    /// </summary>
    public void Close()
    {
        _uiStylingWindow!.Hide();
        _uiUpgradeWindow!.Hide();
        ImprovementsObject!.SetActive(false);
    }

    public void ToLobby()
    {
        Close();
        UILobbyController.SetActive(true);
    }

    protected override void OnWake()
    {
        UIImprovementsSocketController!.Init();
        _uiUpgradeWindow!.Init();
    }

    protected override void OnEnable()
    {
        UIHooks.ShowTopBar?.Invoke(true);
        bottom!.Show();
        OpenStylingWindow();
    }

    protected override void OnDisable() => bottom!.SetHide();
}

public sealed class UIImprovementsInstaller : Installer
{
    public UIImprovementsController? _controller;

    public override void InstallBindings() => Container.Bind(_controller);
}
