/*
 * Opens the shop together with its object: OnWake prepares the packet handling once, and each
 * OnEnable hooks the camera, sets instance, then initialises and shows the window. If the current
 * delivery condition asks for a trailer, the trailer tab is opened with that trailer chosen.
 * Purchases go to the server through SendServerMessage.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Net;

namespace Haulvane.Game.Garage;

/// <summary>The shop as a whole: open exactly while its object is active.</summary>
public sealed class UIShopController : Component
{
    public UIShopWindow? uiShopWindow;
    public UIShopSocketController? uiShopSocketController;

    /// <summary>Which was open last.</summary>
    public static UIShopController? instance { get; private set; }

    [Inject, NotScene] public LobbyController lobbyController = null!;

    public void SendServerMessage(CM_Packet message) => uiShopSocketController!.SendServerMessage(message);

    static UIShopController() => Services.OnReset(() => instance = null);

    protected override void OnWake() => uiShopSocketController!.Init();

    protected override void OnEnable()
    {
        lobbyController._lobbyCamera!.onCameraRotateStart += uiShopWindow!.ShowRotationInterface;
        instance = this;
        uiShopWindow.Init();
        uiShopWindow.Show();
        // He was sent here for a trailer that a delivery asks for.
        if (QuestsData.CurrentCondition is not QuestConditionsTruckTrailer wanted) return;
        // Opening the tab chooses a trailer by itself, so the wanted one has to be chosen
        // afterwards or it would be replaced.
        uiShopWindow.SetActiveShopTrailer();
        uiShopWindow.TrailerWindow!.SelectTrailerForce(wanted.trailer_id);
        QuestsData.QuestWithNotValidCondition = null;
    }

    protected override void OnDisable()
    {
        // When the scene is torn down, the controller or its camera may be destroyed before the
        // shop; then there is nothing to unhook from.
        if (lobbyController.Exists() && lobbyController._lobbyCamera.Exists()) lobbyController._lobbyCamera.onCameraRotateStart -= uiShopWindow!.ShowRotationInterface;
    }
}

public sealed class UIShopTrucksInstaller : Installer
{
    public UIShopController? _shopController;

    public override void InstallBindings() => Container.Bind(_shopController);
}
