using Haulvane.Game.Core;
using Haulvane.Game.Net;

namespace Haulvane.Game.Emulator;

/// <summary>The emulator is the server: no network at all.</summary>
public sealed class OfflineEmulator : AbstractEmulator
{
    public override bool ProcessClientPacket(SocketController socketController, CM_Packet packet)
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

    public override bool ProcessServerPacket(SM_Packet packet) => true;

    public override bool ProcessEmuPacket(SocketController socketController, SM_Packet packet)
    {
        Log.Temp("OfflineEmulator.ProcessEmuPacket: " + packet);
        return true;
    }
}
