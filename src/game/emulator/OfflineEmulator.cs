using Haulvane.Game.Core;
using Haulvane.Game.Net;

namespace Haulvane.Game.Emulator;

/// <summary>The emulator is the server: no network at all.</summary>
public sealed class OfflineEmulator : AbstractEmulator
{
    /// <summary>After these there is nothing to lose but a minute of the road. After all others the player is saved.</summary>
    private static readonly HashSet<Type> unsaved =
    [
        typeof(CM_SERVER_LIST), typeof(CM_ACCOUNT_LOGIN), typeof(CM_ENTER_GAME_START), typeof(CM_ENTER_GAME_DONE), typeof(CM_ENTER_ROAD), typeof(CM_PING),
        typeof(CM_FUEL_CONSUME), typeof(CM_TRUCK_INTEGRITY_CONSUME), typeof(CM_QUEST_DISTANCE), typeof(CM_QUEST_TIMER), typeof(CM_QUEST_CARGO_DAMAGE),
    ];

    public override bool ProcessClientPacket(SocketController socketController, CM_Packet packet)
    {
        try
        {
            Log.Temp("OfflineEmulator received packet: {0}", packet);
            packet.EmuImpl();
            if (!unsaved.Contains(packet.GetType())) PlayerKeeper.SaveAfterAnswers();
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
