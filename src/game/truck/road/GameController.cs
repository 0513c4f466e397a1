/*
 * Asks the server to enter the road and listens until the first answer. The listener is attached
 * before the request is sent, so the answer can't arrive unheard. StopListening may run twice, on
 * the answer and at destruction, because removing an absent handler does nothing.
 */
using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.Core;
using Haulvane.Game.Net;
using Haulvane.Protocol;

namespace Haulvane.Game.Truck;

/// <summary>Tells the server that a world was entered, also when the garage shows first.</summary>
public sealed class GameController : Component
{
    [NotScene] private SocketControllerGame? _controllerGame;

    protected override void OnStart()
    {
        _controllerGame = SocketControllerGame.Get;
        _controllerGame.PacketHandler.ENTER_ROAD += PacketRecived;
        _controllerGame.Send(new CM_ENTER_ROAD());
        if (!ArizonaFreeDriveSmoke.IsEnabled) AudioSoundsController.Instance.Initialize();
    }

    protected override void OnDestroy() => StopListening();

    private void PacketRecived(SM_ENTER_ROAD_DATA data) => StopListening();

    private void StopListening() { if (_controllerGame != null) _controllerGame.PacketHandler.ENTER_ROAD -= PacketRecived; }
}
