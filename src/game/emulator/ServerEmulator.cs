using System.Buffers.Binary;
using Haulvane.Game.Core;
using Haulvane.Game.Net;

namespace Haulvane.Game.Emulator;

/// <summary>Stands in the servers' place: runs what the client sends and answers it.</summary>
public static class ServerEmulator
{
    public static bool ProcessClientPacket(SocketController socketController, CM_Packet packet)
    {
        try
        {
            Log.Temp("OfflineEmulator received packet: {0}", packet);
            packet.EmuImpl();
            return true;
        }
        catch (Exception e)
        {
            Log.Error("Error in OfflineEmulator.ProcessPacket! Message: {0}, Stack: {1}", e.Message, e.StackTrace);
            return false;
        }
    }

    /// <summary>Offline there is no real server to hear from.</summary>
    public static bool ProcessServerPacket(SM_Packet packet) => true;

    public static bool ProcessEmuPacket(SocketController socketController, SM_Packet packet)
    {
        Log.Temp("OfflineEmulator.ProcessEmuPacket: " + packet);
        return true;
    }

    /// <summary>Delivers an answer. It runs on the main thread after the step that sent it.</summary>
    public static void SendPacket(SocketController socketController, short opcode, byte[] protobufData)
    {
        var frame = new byte[checked((short)(protobufData.Length + sizeof(short)))];
        BinaryPrimitives.WriteInt16LittleEndian(frame, opcode);
        protobufData.CopyTo(frame, sizeof(short));
        socketController.OnEmuMessageRecived(frame);
    }
}
