/*
 * Connects the licence window with the server. Purchases go from the window through the controller
 * to the socket controller, and licence packets come back the same way as a request to redraw. The
 * window switches the listening on when it opens and off when it hides. At start the socket
 * controller and the window are initialised before Show is published through UIHooks.
 */
using Haulvane.Engine;
using Haulvane.Game.Net;
using Haulvane.Game.UI;
using Haulvane.Protocol;

namespace Haulvane.Game.Progression;

public sealed class UILicenseController : Component
{
    public UILicenseWindow? _uiLicenseWindow;
    public UILicenseSocketController? _uiLicenseSocketController;

    public UILicenseWindow? Window => _uiLicenseWindow;

    public void Show() { if (!_uiLicenseWindow!.IsShown) _uiLicenseWindow.Show(); }

    public void UpdateVisual() => _uiLicenseWindow!.UpdateVisual();

    public void SendServerMessage(CM_Packet message) => _uiLicenseSocketController!.SendServerMessage(message);

    public void AddCustomListener() => _uiLicenseSocketController!.AddListener();

    public void RemoveCustomListener() => _uiLicenseSocketController!.RemoveListener();

    protected override void OnStart()
    {
        _uiLicenseSocketController!.Init();
        _uiLicenseWindow!.Init();
        _uiLicenseWindow.Hide();
        UIHooks.OpenLicenses = Show;
    }

    /// <summary>
    /// Delegates are equal when target and method are, so this clears the hook only while it still
    /// points to this instance; one set by another controller stays.
    /// </summary>
    protected override void OnDestroy() { if (UIHooks.OpenLicenses == Show) UIHooks.OpenLicenses = null; }
}

/// <summary>Hears of licences that come and go while the window is open.</summary>
public sealed class UILicenseSocketController : BaseGameSocketController
{
    public UILicenseController? _uiLicenseController;
    private bool isListening;

    public override void AddStartListener() { }
    public override void RemoveStartListener() { }

    public override void AddListener()
    {
        // Keeps the subscription single. Two would redraw twice per packet, and one RemoveListener
        // would leave a handler behind.
        if (isListening) return;
        isListening = true;
        _controllerGame!.PacketHandler.LICENSE_ADD += PacketRecived;
        _controllerGame.PacketHandler.LICENSE_DELETE += PacketRecived;
    }

    public override void RemoveListener()
    {
        if (!isListening) return;
        isListening = false;
        _controllerGame!.PacketHandler.LICENSE_ADD -= PacketRecived;
        _controllerGame.PacketHandler.LICENSE_DELETE -= PacketRecived;
    }

    /// <summary>
    /// The packet's data isn't read: the redraw asks PlayerLicense again for what is owned.
    /// </summary>
    private void PacketRecived(SM_LICENSE_ADD_DATA data) => _uiLicenseController!.UpdateVisual();
    private void PacketRecived(SM_LICENSE_DELETE_DATA data) => _uiLicenseController!.UpdateVisual();
}

public sealed class UILicenseInstaller : Installer
{
    public UILicenseController? _uiLicenseController;

    public override void InstallBindings() => Container.Bind(_uiLicenseController);
}
