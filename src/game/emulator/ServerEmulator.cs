/*
 * Gives the rest of the game one static way to the emulator in use. Calls go through Active, which
 * picks the offline or the online emulator at the first access and keeps it until the services are
 * reset. Account, player and state therefore live in the chosen emulator, not here.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Net;

namespace Haulvane.Game.Emulator;

/// <summary>The emulator of this process. It is chosen at its first use and outlives returns to the start screen.</summary>
public static class ServerEmulator
{
    private static IEmulator? active;

    static ServerEmulator() => Services.OnReset(() => active = null);

    public static AccountDevice? Account { get => Active.Account; set => Active.Account = value; }
    public static Player? Player { get => Active.Player; set => Active.Player = value; }
    public static State State { get => Active.State; set => Active.State = value; }

    /// <summary>The player that a client message acts on.</summary>
    internal static Player Driver => Player ?? throw new InvalidOperationException("No player has entered the game.");

    /// <summary>
    /// Even reading State makes the choice, so the build settings have to be ready by then. A later
    /// change of EmulatorOffline has no effect until the reset clears the field.
    /// </summary>
    private static IEmulator Active => active ??= BuildSettings.Get.EmulatorOffline
        ? InstanceManager<OfflineEmulator>.GetInstance()
        : InstanceManager<OnlineEmulator>.GetInstance();

    public static void OnDisconnect() => Active.OnDisconnect();
    public static bool ProcessClientPacket(SocketController socketController, CM_Packet packet) => Active.ProcessClientPacket(socketController, packet);
    public static bool ProcessServerPacket(SM_Packet packet) => Active.ProcessServerPacket(packet);
    public static bool ProcessEmuPacket(SocketController socketController, SM_Packet packet) => Active.ProcessEmuPacket(socketController, packet);

    public static void SendPacket(SocketController socketController, short opcode, byte[] protobufData) =>
        Active.SendPacket(socketController, opcode, protobufData);
}
