using Haulvane.Game.Core;
using Haulvane.Game.Net;

namespace Haulvane.Game.Emulator;

/// <summary>
/// Runs beside a real server. In the game, its answers reach the client at once, as predictions;
/// what the server then answers only counts where it differs.
/// </summary>
public sealed class OnlineEmulator : AbstractEmulator
{
    /// <summary>What nobody can predict: the server's word always counts, and the emulator learns from it.</summary>
    private static readonly HashSet<Type> filteredPackets =
    [
        typeof(SM_ERROR_MESSAGE), typeof(SM_CHANGE_FUEL), typeof(SM_SERVER_RESTART), typeof(SM_QUEST_CHANGE_STATE), typeof(SM_PONG),
        typeof(SM_ADMIN_COMMAND), typeof(SM_DAILY_GIFT), typeof(SM_DAILY_ONLINE_REWARD), typeof(SM_ONLINE_TIME),
    ];

    private readonly Queue<SM_Packet> localPackets = new();

    public OnlineEmulator() => SocketControllerGame.Get.Connected += OnConnectionChange;

    public override void OnDisconnect()
    {
        base.OnDisconnect();
        localPackets.Clear();
    }

    public override bool ProcessClientPacket(SocketController socketController, CM_Packet packet)
    {
        Log.Temp("OnlineEmulator.ProcessClientPacket: {0}, State: {1}", packet, State);
        if (State == State.IN_GAME) Predict(packet);
        packet.WriteImpl();
        socketController.Send(packet.ToArray());
        return true;
    }

    public override bool ProcessEmuPacket(SocketController socketController, SM_Packet packet)
    {
        Log.Temp("OnlineEmulator.ProcessEmuPacket: " + packet);
        if (State == State.IN_GAME && !filteredPackets.Contains(packet.GetType())) localPackets.Enqueue(packet);
        return true;
    }

    public override bool ProcessServerPacket(SM_Packet serverPacket)
    {
        Log.Temp($"OnlineEmulator.ProcessServerPacket: {serverPacket.GetType().Name} {serverPacket}");
        if (State == State.IN_GAME && !filteredPackets.Contains(serverPacket.GetType())) Compare(serverPacket);
        else
        {
            if (serverPacket is SM_ENTER_GAME_DONE) State = State.IN_GAME;
            serverPacket.Execute();
            serverPacket.EmuImpl();
        }
        return true;
    }

    public override string ToString() => $"{GetType().Name}, State:{State}";

    // A failed prediction must not keep the message from the server.
    private static void Predict(CM_Packet packet)
    {
        try { packet.EmuImpl(); }
        catch (Exception e) { Log.Error($"Error in OnlineEmulator.ProcessClientPacket!{EmuUtil.WrapError(e)}"); }
    }

    private void Compare(SM_Packet serverPacket)
    {
        if (!localPackets.TryDequeue(out var prediction))
        {
            serverPacket.Execute();
            Log.Error("Error in OnlineEmulator.ProcessServerPacket: local prediction packet absent for received server packet " +
                $"{serverPacket.GetType().Name}! Check log for errors above this line!!!");
            return;
        }
        if (prediction.Equals(serverPacket)) return;
        serverPacket.Execute();
        var difference = $"Packets equals:False, Emu: {prediction}, Server: {serverPacket}";
        Log.Error(difference);
        if (BuildSettings.Get.IsDevelopment) SyncErrors.Report(difference);
    }

    private void OnConnectionChange(SocketController.SocketState state)
    {
        if (state != SocketController.SocketState.CONNECTED) State = State.DISCONNECTED;
        localPackets.Clear();
    }
}

/// <summary>Who hears of a difference between emulator and server; a development build uploads its logs.</summary>
public static class SyncErrors
{
    public static Action<string> Report { get; set; } = _ => { };
}
