/*
 * Opens and closes the styling page with its object and passes the server's styling packets to the
 * window. OnEnable prepares the socket, resets the window and shows it; OnDisable hides it. The
 * socket controller hears four packets: a list, an update or a delete makes the window refresh,
 * while an addition makes it ask to wear the new item. The installer binds the controller in the
 * container.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Net;
using Haulvane.Game.UI;
using Haulvane.Protocol;

namespace Haulvane.Game.Garage;

/// <summary>A page of looks alone, without upgrades beside it: open exactly while its object is active.</summary>
public sealed class UIStylingController : Component
{
    public UIStylingWindow? uiStylingWindow;
    public UIStylingSocketController? uiStylingSocketController;

    public void SelectCurrentCategory() => uiStylingWindow!.Refresh();

    public void StylingTemplateSelect() => uiStylingWindow!.StylingTemplateSelect();

    public void SendServerMessage(CM_Packet message) => uiStylingSocketController!.SendServerMessage(message);

    protected override void OnEnable()
    {
        uiStylingSocketController!.Init();
        // Goes back to the list of categories before Show, so the page never opens inside the
        // category it was left in.
        uiStylingWindow!.Init();
        uiStylingWindow.Show();
        TruckAnalytics.Instance.LogEvent("STYLING_PAGE_VIEWED");
    }

    protected override void OnDisable()
    {
        uiStylingWindow!.Hide();
        TruckAnalytics.Instance.LogEvent("STYLING_PAGE_CLOSED");
    }
}

public sealed class UIStylingSocketController : BaseGameSocketController
{
    public UIStylingController? uiStylingController;

    public override void AddStartListener()
    {
        var server = _controllerGame!.PacketHandler;
        // The delegate type of the event picks the overload of PacketRecived, so the same name
        // leads to four methods. Each line needs its counterpart in RemoveStartListener, or
        // packets would still reach a closed page.
        server.STYLING_LIST += PacketRecived;
        server.STYLING_ADD += PacketRecived;
        server.STYLING_UPDATE += PacketRecived;
        server.STYLING_DELETE += PacketRecived;
    }

    public override void RemoveStartListener()
    {
        // On closing, the game controller may be gone already, and then there is no handler to
        // unsubscribe from.
        if (!_controllerGame.Exists()) return;
        var server = _controllerGame.PacketHandler;
        server.STYLING_LIST -= PacketRecived;
        server.STYLING_ADD -= PacketRecived;
        server.STYLING_UPDATE -= PacketRecived;
        server.STYLING_DELETE -= PacketRecived;
    }

    /// <summary>
    /// The start pair holds all subscriptions, so this pair has nothing to do.
    /// </summary>
    public override void AddListener() { }

    public override void RemoveListener() { }

    protected override void OnDisable() => RemoveStartListener();

    /// <summary>
    /// The content isn't read: Refresh looks up again what the player owns and wears.
    /// </summary>
    private void PacketRecived(SM_STYLING_LIST_DATA data) => uiStylingController!.SelectCurrentCategory();
    private void PacketRecived(SM_STYLING_UPDATE_DATA data) => uiStylingController!.SelectCurrentCategory();
    private void PacketRecived(SM_STYLING_DELETE_DATA data) => uiStylingController!.SelectCurrentCategory();

    /// <summary>What is new is put on at once.</summary>
    private void PacketRecived(SM_STYLING_ADD_DATA data) => uiStylingController!.uiStylingWindow!.Use(data.StylingInfo.StylingId);
}

public sealed class UIStylingInstaller : Installer
{
    public UIStylingController? stylingController;

    public override void InstallBindings() => Container.Bind(stylingController);
}
