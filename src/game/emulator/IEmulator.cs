using Haulvane.Game.Net;

namespace Haulvane.Game.Emulator;

public enum State
{
    /// <summary>Not logged in yet.</summary>
    CONNECTED = 0,
    AUTHED = 1,
    IN_GAME = 2,
    DISCONNECTED = 3,
}

/// <summary>The game server inside the client: alone, or beside a real one.</summary>
public interface IEmulator
{
    AccountDevice? Account { get; set; }
    Player? Player { get; set; }
    State State { get; set; }
    void OnDisconnect();

    /// <summary>What the client sends; answers whether it went well.</summary>
    bool ProcessClientPacket(SocketController socketController, CM_Packet packet);

    /// <summary>What a real server sent. The client has not run it yet.</summary>
    bool ProcessServerPacket(SM_Packet packet);

    /// <summary>What the emulator itself sent, after the client has run it.</summary>
    bool ProcessEmuPacket(SocketController socketController, SM_Packet packet);

    /// <summary>Delivers an answer.</summary>
    void SendPacket(SocketController socketController, short opcode, byte[] protobufData);
}
