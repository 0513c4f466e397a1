/*
 * Registers the login server's packets in the constructor, each tied to the event that its
 * listeners subscribe to.
 */
using Haulvane.Protocol;

namespace Haulvane.Game.Net;

/// <summary>What the login server sends, and who listens to it.</summary>
public sealed class PacketHandlerLogin : PacketHandler
{
    public PacketHandlerLogin()
    {
        // The lambda reads the event when a packet arrives; its value here is still null.
        register(new SM_ERROR_MESSAGE(), () => ERROR_MESSAGE);
        register(new SM_SERVER_LIST(), () => SERVER_LIST);
        register(new SM_SERVER_STATUS(), () => SERVER_STATUS);
    }

    public event Action<SM_ERROR_MESSAGE_DATA>? ERROR_MESSAGE;
    public event Action<SM_SERVER_LIST_DATA>? SERVER_LIST;
    public event Action<SM_SERVER_STATUS_DATA>? SERVER_STATUS;
}
