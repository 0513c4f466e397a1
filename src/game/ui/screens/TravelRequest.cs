using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Net;
using Haulvane.Protocol;
using MessageId = Haulvane.Protocol.SM_SYSTEM_MESSAGE_DATA.Types.MessageId;

namespace Haulvane.Game.UI;

/// <summary>A paid travel that the server was asked for. When it refuses, or never answers, the player is told and may ask again.</summary>
public sealed class TravelRequest : IDisposable
{
    /// <summary>Seconds after which an unanswered request counts as refused.</summary>
    private const float Patience = 5;

    private PacketHandlerGame? server;
    private IDisposable? waiting;

    /// <summary>A second request would pay twice.</summary>
    public bool IsWaiting => waiting != null;

    /// <summary>The request goes out right after.</summary>
    public void Begin()
    {
        Dispose();
        waiting = Clocks.Unscaled.After(Patience, Refuse);
        server = SocketControllerGame.Get.PacketHandler;
        server.SYSTEM_MESSAGE += PacketRecived;
    }

    /// <summary>The server has agreed, or nobody waits any more.</summary>
    public void Dispose()
    {
        if (waiting == null) return;
        waiting.Dispose();
        waiting = null;
        server!.SYSTEM_MESSAGE -= PacketRecived;
    }

    public static void SayRefused()
    {
        AudioSoundsController.Instance.PlayError();
        UISystemMessage.instance.ShowText(Localization.GetText("travel.refused"));
    }

    private void Refuse()
    {
        Dispose();
        SayRefused();
    }

    private void PacketRecived(SM_SYSTEM_MESSAGE_DATA data)
    {
        if (data.MessageId is MessageId.ConditionFailed or MessageId.NotEnoughMoney or MessageId.WrongRequest) Refuse();
    }
}
