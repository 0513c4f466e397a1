using Haulvane.Engine;
using Haulvane.Game.Net;

namespace Haulvane.Game.UI;

/// <summary>The side of a screen that talks to the game server. Its handlers are called PacketRecived, one for each message.</summary>
public abstract class BaseGameSocketController : Component
{
    protected SocketControllerGame? _controllerGame;

    /// <summary>Once for each feature: a second call hears every message twice.</summary>
    public void Init()
    {
        _controllerGame = SocketControllerGame.Get;
        AddStartListener();
    }

    public virtual void SendServerMessage(CM_Packet message) => _controllerGame!.Send(message);

    /// <summary>What the feature hears as long as it exists.</summary>
    public abstract void AddStartListener();
    public abstract void RemoveStartListener();

    /// <summary>What it hears only while its screen is in use; the feature itself calls these.</summary>
    public abstract void AddListener();
    public abstract void RemoveListener();

    protected override void OnDestroy()
    {
        if (!_controllerGame.Exists()) return;
        RemoveStartListener();
        RemoveListener();
    }
}
