/*
 * Plays the server's part for the messages that open and run a session: server list, login,
 * entering the game, lobby and road, and the change of name. Login and CM_ENTER_GAME_START must
 * not leave the client waiting, so their failures are signalled before the exception goes on.
 * CM_ENTER_GAME_DONE needs the player to be loaded; the lobby, road and name handlers work on
 * ServerEmulator.Driver.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using MessageId = Haulvane.Protocol.SM_SYSTEM_MESSAGE_DATA.Types.MessageId;

namespace Haulvane.Game.Net;

// What the emulator does with each message of the client, in the server's place.

public sealed partial class CM_SERVER_LIST
{
    /// <summary>Offline nothing connects to it.</summary>
    public override void EmuImpl() => EmuPackets.SM_SERVER_LIST("offline", 666);
}

public sealed partial class CM_ACCOUNT_LOGIN
{
    public override void EmuImpl()
    {
        try
        {
            AccountService.Login(_protoData);
        }
        catch
        {
            // The client waits for an answer.
            EmuPackets.SM_ACCOUNT_LOGIN_FAIL_SERVER_ERROR();
            // Rethrown so that the caller still sees the failure; the answer above only releases
            // the client.
            throw;
        }
    }
}

public sealed partial class CM_ENTER_GAME_START
{
    public override void EmuImpl()
    {
        try
        {
            PlayerEnterGameService.onEnterGameStart();
        }
        catch
        {
            // There is no answer that says no: as after a lost connection, the start-up tries again.
            SocketControllerGame.Get.ClearSocket("CM_ENTER_GAME_START::EmuImpl", true);
            throw;
        }
    }
}

public sealed partial class CM_ENTER_GAME_DONE
{
    public override void EmuImpl()
    {
        // A missing player is logged as an error, and the message has no other effect.
        if (ServerEmulator.Player != null) PlayerEnterGameService.onEnterGamedDone();
        else Log.Error("Attempt to enter game without player object loaded!");
    }
}

public sealed partial class CM_ENTER_LOBBY
{
    /// <summary>
    /// Fuel added each time the client enters the lobby.
    /// </summary>
    private const int FuelGift = 100;

    public override void EmuImpl()
    {
        var player = ServerEmulator.Driver;
        player.activeWindow = ActiveWindow.LOBBY;
        EmuPackets.SM_ENTER_LOBBY();
        EmuServices.Currency.increase(player, Emulator.CurrencyType.FUEL, FuelGift);
        EmuServices.Quests.returnStartedQuests(player);
    }
}

public sealed partial class CM_ENTER_ROAD
{
    public override void EmuImpl()
    {
        ServerEmulator.Driver.activeWindow = ActiveWindow.ROAD;
        EmuPackets.SM_ENTER_ROAD();
    }
}

public sealed partial class CM_ENABLE_NOTIFICATIONS
{
    public override void EmuImpl() { }
}

public sealed partial class CM_PING
{
    public override void EmuImpl() { }
}

public sealed partial class CM_ADMIN_COMMAND
{
    public override void EmuImpl() => InstanceManager<IAdminCommandsService>.GetInstance().handleCommand(ServerEmulator.Driver, _protoData.Command, _protoData.Params);
}

public sealed partial class CM_CHANGE_NAME
{
    public override void EmuImpl()
    {
        var name = _protoData.Name;
        // Accepted names have from 1 to PlayerNameMaxLength - 1 characters: with a maximum of 16,
        // 15 pass and 16 are refused. Length counts UTF-16 units, and spaces count too.
        if (name.Length == 0) EmuPackets.SM_SYSTEM_MESSAGE(MessageId.NameTooShort);
        else if (name.Length >= ConfigGameserver.Instance.PlayerNameMaxLength) EmuPackets.SM_SYSTEM_MESSAGE(MessageId.NameTooLong);
        else
        {
            ServerEmulator.Driver.setName(name);
            EmuPackets.SM_CHANGE_NAME(name);
        }
    }
}
