/*
 * Links the gift calendar's window to the hook that opens it and to the server's DAILY_GIFT
 * packet. What a packet holds isn't read here: its arrival makes an open window redraw, and
 * UIDailyGiftsAvailable sets its marker again from PlayerDailyGifts. The marker listens on its
 * own, so it doesn't need the calendar's controller.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.UI;
using Haulvane.Protocol;

namespace Haulvane.Game.Progression;

/// <summary>The calendar of daily gifts. The server alone knows which day it is for the player, and whether a gift waits.</summary>
public sealed class UIDailyGiftsController : Component
{
    public UIDailyGiftsWindow? _uiWindow;
    public UIDailyGiftsSocketController? _uiSocketController;

    public UIDailyGiftsWindow? Window => _uiWindow;

    public void Show() { if (!_uiWindow!.IsShown) _uiWindow.Show(); }

    public void UpdateVisual() { if (_uiWindow!.IsShown) _uiWindow.UpdateVisual(); }

    public void SendServerMessage(CM_Packet message) => _uiSocketController!.SendServerMessage(message);

    protected override void OnStart()
    {
        _uiSocketController!.Init();
        (_uiWindow!.Type, _uiWindow.IsUseBlackout) = (CurrentWindow.WindowType.DAILY_GIFTS, true);
        _uiWindow.Hide();
        UIHooks.OpenDailyGifts = Open;
    }

    /// <summary>
    /// Delegates are equal when target and method are, so a handler that another controller has put
    /// in meanwhile is left in place.
    /// </summary>
    protected override void OnDestroy() { if (UIHooks.OpenDailyGifts == Open) UIHooks.OpenDailyGifts = null; }

    private void Open(bool byItself)
    {
        // The window is told before it is shown that it opens by itself. If it is already open it
        // is still told, while Show does nothing.
        if (byItself) _uiWindow!.AutoOpen();
        Show();
    }
}

public sealed class UIDailyGiftsSocketController : BaseGameSocketController
{
    public UIDailyGiftsController? _uiController;

    public override void AddStartListener() => _controllerGame!.PacketHandler.DAILY_GIFT += PacketRecived;
    public override void RemoveStartListener() => _controllerGame!.PacketHandler.DAILY_GIFT -= PacketRecived;
    public override void AddListener() { }
    public override void RemoveListener() { }

    private void PacketRecived(SM_DAILY_GIFT_DATA data) => _uiController!.UpdateVisual();
}

public sealed class UIDailyGiftsInstaller : Installer
{
    public UIDailyGiftsController? _uiController;

    public override void InstallBindings() => Container.Bind(_uiController);
}

/// <summary>A mark that stays as long as a gift waits.</summary>
public sealed class UIDailyGiftsAvailable : Component
{
    public SceneObject? _markerAvilable;
    /// <summary>
    /// Kept so that OnDestroy takes the handler off the same object it was put on; null if OnWake
    /// never ran.
    /// </summary>
    [NotScene] private SocketControllerGame? _controllerGame;

    protected override void OnWake()
    {
        _controllerGame = SocketControllerGame.Get;
        _controllerGame.PacketHandler.DAILY_GIFT += PacketRecived;
        // Set at once, so the marker doesn't have to wait for the next packet.
        Show();
    }

    protected override void OnDestroy() { if (_controllerGame != null) _controllerGame.PacketHandler.DAILY_GIFT -= PacketRecived; }

    private void PacketRecived(SM_DAILY_GIFT_DATA data) => Show();

    private void Show() => _markerAvilable!.SetActive(PlayerDailyGifts.IsAvailable);
}
