/*
 * Base of the emulators, which handle packets from three sides: client, server and emulator.
 * Subclasses decide what happens to a packet, while SendPacket frames an outgoing message and
 * passes it to the socket controller's receive handler. Account, Player and State are the session
 * data they share.
 */
using System.Buffers.Binary;
using Haulvane.Game.Core;
using Haulvane.Game.Net;

namespace Haulvane.Game.Emulator;

public static class ServerEmulatorConfig
{
    public const short OpcodeFieldSize = 2;
    public const int GameServerId = 0;
}

public abstract class AbstractEmulator : IEmulator
{
    public AccountDevice? Account { get; set; }
    public Player? Player { get; set; }
    public State State { get; set; }

    public virtual void OnDisconnect() => State = State.DISCONNECTED;
    public abstract bool ProcessClientPacket(SocketController socketController, CM_Packet packet);
    public abstract bool ProcessServerPacket(SM_Packet packet);
    public abstract bool ProcessEmuPacket(SocketController socketController, SM_Packet packet);

    /// <summary>As a server's frame without its length. A message that is too long for a frame is dropped.</summary>
    public void SendPacket(SocketController socketController, short opcode, byte[] protobufData)
    {
        try
        {
            // The checked cast throws above 32767, so the largest payload is 32765 bytes: 32766 +
            // 2 overflows, and the catch below logs it.
            var frame = new byte[checked((short)(protobufData.Length + ServerEmulatorConfig.OpcodeFieldSize))];
            BinaryPrimitives.WriteInt16LittleEndian(frame, opcode);
            protobufData.CopyTo(frame, ServerEmulatorConfig.OpcodeFieldSize);
            socketController.OnEmuMessageRecived(frame);
        }
        catch (Exception e)
        {
            Log.Error($"Error in {GetType().Name}.SendPacket! Message: {e.Message}, Stack: {e.StackTrace}");
        }
    }
}
