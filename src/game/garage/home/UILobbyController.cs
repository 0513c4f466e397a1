/*
 * Switches the home screen with the garage: GarageActivate of the lobby controller leads to
 * SetActive, which toggles LobbyObject and shows or hides the window. Packets about the truck, a
 * new SettingsData.Scale and a new active window all end in ShowLobbyTruckInfo, which redraws the
 * plate. The subscriptions to the garage and to the packets last from OnWake to OnDestroy, so they
 * still work while the object is switched off; the one to the camera lasts from OnEnable to
 * OnDisable.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Protocol;
using R3;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.Garage;

/// <summary>Shows the garage's home screen while the player is in the garage and no shop has taken over, and keeps the plate about the truck up to date. It sits on the screen's own object and switches it off by itself.</summary>
public sealed class UILobbyController : Component
{
    [Inject, NotScene] public LobbyController _lobbyController = null!;
    public UILobbyWindow? _uiLobbyWindow;
    public SceneObject? LobbyObject;
    [NotScene] private SocketControllerGame? _controllerGame;

    public void SetActive(bool isActive)
    {
        LobbyObject!.SetActive(isActive);
        if (isActive) _uiLobbyWindow!.Show(); else _uiLobbyWindow!.Hide();
    }

    /// <summary>About the truck that the player drives.</summary>
    public void ShowLobbyTruckInfo()
    {
        // Packets also arrive while the shop is open, and the plate is shared with it through
        // ShowShopTruckInfo; without the check on the window they would replace the shop's truck.
        // With no active truck the plate stays as it was.
        if (ActiveWindowType.Value == WindowType.LOBBY_MAIN && PlayerTrucksList.GetActiveTruck() is { } truck) Info.ShowInfo(truck.Template, truck);
    }

    /// <summary>About a truck in the shop, owned or not.</summary>
    public void ShowShopTruckInfo(TruckTemplate param) => Info.ShowInfo(param, PlayerTrucksList.GetTruck(param.id));

    public void HideAllInfo() => Info.Hide();

    public void HideAllInfoQuick() => Info.QuickHide();

    protected override void OnWake()
    {
        _lobbyController.GarageActivate += SetActive;
        _uiLobbyWindow!.Init();
        _controllerGame = SocketControllerGame.Get;
        _controllerGame.PacketHandler.TRUCK_CHANGE += TruckChanged;
        _controllerGame.PacketHandler.TRUCK_CHANGE_EXPERIENCE += ExperienceChanged;
        _controllerGame.PacketHandler.TRUCK_CHANGE_LEVEL += LevelChanged;
        // The garage may have become active before the subscription above, so its present state is
        // read once here.
        LobbyObject!.SetActive(_lobbyController.IsGarageActive);
    }

    protected override void OnStart()
    {
        // Skip(1) passes over the value sent on subscribing; the next subscription delivers the
        // present window at once and so does the first drawing.
        SettingsData.Scale.Skip(1).Subscribe(_ => ShowLobbyTruckInfo()).AddTo(this);
        Observable.EveryValueChanged(this, static _ => ActiveWindowType.Value).Subscribe(_ => ShowLobbyTruckInfo()).AddTo(this);
    }

    protected override void OnEnable() => _lobbyController._lobbyCamera!.onCameraRotateStart += _uiLobbyWindow!.ShowRotationInterface;

    protected override void OnDisable() => _lobbyController._lobbyCamera!.onCameraRotateStart -= _uiLobbyWindow!.ShowRotationInterface;

    protected override void OnDestroy()
    {
        _lobbyController.GarageActivate -= SetActive;
        // Still null if OnWake never got as far as taking the connection; then no packet handler
        // was added either.
        if (_controllerGame == null) return;
        _controllerGame.PacketHandler.TRUCK_CHANGE -= TruckChanged;
        _controllerGame.PacketHandler.TRUCK_CHANGE_EXPERIENCE -= ExperienceChanged;
        _controllerGame.PacketHandler.TRUCK_CHANGE_LEVEL -= LevelChanged;
    }

    private UILobbyTruckInfo Info => _uiLobbyWindow!.UILobbyTruckInfo;

    private void TruckChanged(SM_TRUCK_CHANGE_DATA data) => ShowLobbyTruckInfo();

    private void ExperienceChanged(SM_TRUCK_CHANGE_EXPERIENCE_DATA data) => ShowLobbyTruckInfo();

    private void LevelChanged(SM_TRUCK_CHANGE_LEVEL_DATA data) => ShowLobbyTruckInfo();
}

public sealed class UILobbyInstaller : Installer
{
    public UILobbyController? _uiLobbyController;
    public UILobbyBottomBar? _uiLobbyBottomBar;

    public override void InstallBindings()
    {
        Container.Bind(_uiLobbyController);
        Container.Bind(_uiLobbyBottomBar);
    }
}
