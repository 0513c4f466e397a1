using Haulvane.Engine;
using Haulvane.Game.Core;
using R3;

namespace Haulvane.Game.Net;

/// <summary>Keeps the game connection alive, and the server's clock fresh, while the player is in the game. A login that runs is left alone.</summary>
public sealed class ConnectionPing : Component
{
    private static readonly TimeSpan Period = TimeSpan.FromSeconds(30);
    private const float AfterFocus = 0.5f;

    private readonly SerialDisposable _repeating = new();
    private readonly SerialDisposable _focused = new();

    public static ConnectionPing instance => Persistent<ConnectionPing>.Get;

    /// <summary>Starts the period anew.</summary>
    public void Initialize() => PingPongLoop(forceSend: false);

    protected override void OnFocus(bool focused)
    {
        if (focused) _focused.Disposable = Clocks.Unscaled.After(AfterFocus, () => PingPongLoop(forceSend: true));
    }

    protected override void OnDestroy()
    {
        _repeating.Dispose();
        _focused.Dispose();
    }

    private static void SendPing()
    {
        if (SocketControllerGame.Get.IsAllNormal && ConnectionManager.Instance is { InGame: true, IsConnecting: false })
            SocketControllerGame.Get.Send(new CM_PING());
    }

    private void PingPongLoop(bool forceSend)
    {
        if (forceSend) SendPing();

        _repeating.Disposable = Observable.Interval(Period, Clocks.Unscaled).Subscribe(_ => SendPing());
    }
}
