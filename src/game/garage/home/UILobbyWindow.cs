/*
 * Runs the home screen in two states, the full interface and the view for turning the camera.
 * BeforeShow begins with the full one; a turn of the camera leads to ShowRotationInterface, and
 * the back button returns by ShowInterfaceAfterRotatation, which hands ShowInterface to the lobby
 * controller as a callback. Whether _rotationWindow is active tells the state. The top bar may be
 * missing, so calls to it are conditional.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.UI;

namespace Haulvane.Game.Garage;

/// <summary>The garage's home screen. While the player turns the camera, only the way back is left of it.</summary>
public sealed class UILobbyWindow : ManagedShowable
{
    [Inject, NotScene] public LobbyController _lobbyController = null!;
    public UILobbyBottomBar? _uiLobbyBottomBar;
    public SceneObject? _rotationWindow;
    public UiButton? RotationBackButton;
    public UILobbyTruckInfo? uiLobbyTruckInfo;

    public UILobbyTruckInfo UILobbyTruckInfo => uiLobbyTruckInfo!;

    private static UIMainTopBarController? TopBar => UIMainTopBarController.Instance;

    public void Init()
    {
        Type = CurrentWindow.WindowType.LOBBY_MAIN;
        _uiLobbyBottomBar!.QuickHide();
    }

    public override void BeforeShow()
    {
        ShowInterface();
        // This runs at each showing; without the removal the handlers would add up and one press
        // would run the return several times.
        RotationBackButton!.RemoveAllClicks();
        RotationBackButton.OnClick(ShowInterfaceAfterRotatation);
        _lobbyController.SetView(CurrentWindow.WindowType.LOBBY_MAIN);
        base.BeforeShow();
        TopBar?.SetActiveVinet(true);
        TopBar?.AutoOpenWindow();
    }

    public override void BeforeHide()
    {
        base.BeforeHide();
        // The base call is made in any case, but a window that isn't shown has nothing more to
        // undo, and GarageHomeShown isn't told false needlessly.
        if (!IsShown) return;
        if (uiLobbyTruckInfo.Exists()) uiLobbyTruckInfo.QuickHide();
        TopBar?.SetActiveVinet(false);
        UIHooks.GarageHomeShown?.Invoke(false);
    }

    public void ShowInterface()
    {
        _rotationWindow!.SetActive(false);
        TopBar?.ShowMainTopBarWithAnimation(true);
        UIHooks.GarageHomeShown?.Invoke(true);
        _uiLobbyBottomBar!.Show();
        UILobbyTruckInfo.Show();
    }

    /// <summary>The player begins to turn the camera.</summary>
    public void ShowRotationInterface()
    {
        // The camera may report a start again while this view is open; the engine sound and the
        // hiding must not be repeated.
        if (_rotationWindow!.ActiveSelf) return;
        AudioSoundsController.Instance.PlayEngine();
        TopBar?.HideMainTopBar();
        UIHooks.GarageHomeShown?.Invoke(false);
        _uiLobbyBottomBar!.Hide();
        _rotationWindow.SetActive(true);
        UILobbyTruckInfo.Hide();
    }

    public void ShowInterfaceAfterRotatation()
    {
        _rotationWindow!.SetActive(false);
        _lobbyController.ShowAfterRotate(ShowInterface);
    }

    public void ShowMap() => _lobbyController.StartDriving();

    public void ShowShop()
    {
        // What the top bar has open is closed first. Without a ShopObject in the scene, ShopBtn
        // gives the notice of work in development instead.
        TopBar?.HideCurrentWindow();
        _uiLobbyBottomBar!.ShopBtn();
    }

    public void Screenshot()
    {
        AudioSoundsController.Instance.PlayError();
        UISystemMessage.instance.ShowInTheDevelopment(Localization.GetText("lobby.screenshot"));
    }
}
