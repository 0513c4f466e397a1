/*
 * Runs the upgrade page on its own and feeds it the server's improvement packets. Enabling
 * prepares the window, initialises the socket controller and then shows the window; disabling
 * hides it, and the socket controller drops its handlers when it is disabled itself. Packets pass
 * from the socket controller through UIUpgradeController to the window, which reads the truck's
 * data again.
 */
using Haulvane.Engine;
using Haulvane.Game.Net;
using Haulvane.Game.UI;
using Haulvane.Protocol;

namespace Haulvane.Game.Garage;

/// <summary>A page of upgrades alone, without looks beside it: open exactly while its object is active.</summary>
public sealed class UIUpgradeController : Component
{
    public UIUpgradeWindow? _uiUpgradeWindow;
    public UIUpgradeSocketController? _uiUpgradeSocketController;

    public void UpdateImprovement(ImprovementInfo improvement) => _uiUpgradeWindow!.UpdateImprovement(improvement);

    public void UpdateImprovements() => _uiUpgradeWindow!.UpdateImprovements();

    public void SendServerMessage(CM_Packet message) => _uiUpgradeSocketController!.SendServerMessage(message);

    protected override void OnEnable()
    {
        // Init builds the slots before Show, whose BeforeShow fills them with the active truck's
        // levels.
        _uiUpgradeWindow!.Init();
        _uiUpgradeSocketController!.Init();
        _uiUpgradeWindow.Show();
    }

    protected override void OnDisable() => _uiUpgradeWindow!.Hide();
}

public sealed class UIUpgradeSocketController : BaseGameSocketController
{
    public UIUpgradeController? _uiUpgradeController;

    public override void AddStartListener()
    {
        var server = _controllerGame!.PacketHandler;
        server.IMPROVEMENT_ADD += PacketRecived;
        server.IMPROVEMENT_DELETE += PacketRecived;
        server.IMPROVEMENT_UPDATE += PacketRecived;
    }

    public override void RemoveStartListener()
    {
        // Without the game controller there is no PacketHandler to take the handlers from.
        if (!_controllerGame.Exists()) return;
        var server = _controllerGame.PacketHandler;
        server.IMPROVEMENT_ADD -= PacketRecived;
        server.IMPROVEMENT_DELETE -= PacketRecived;
        server.IMPROVEMENT_UPDATE -= PacketRecived;
    }

    public override void AddListener() { }

    public override void RemoveListener() { }

    /// <summary>
    /// Handlers left on would go on redrawing a page that is switched off.
    /// </summary>
    protected override void OnDisable() => RemoveStartListener();

    private void PacketRecived(SM_IMPROVEMENT_ADD_DATA data) => _uiUpgradeController!.UpdateImprovement(data.Improvement);
    private void PacketRecived(SM_IMPROVEMENT_DELETE_DATA data) => _uiUpgradeController!.UpdateImprovements();
    private void PacketRecived(SM_IMPROVEMENT_UPDATE_DATA data) => _uiUpgradeController!.UpdateImprovements();
}
