using Haulvane.Game.Core;

namespace Haulvane.Game.Emulator;

/// <summary>Sends a client that enters the game all that is the player's.</summary>
public static class PlayerEnterGameService
{
    public static void onEnterGameStart()
    {
        var account = ServerEmulator.Account ?? throw new InvalidOperationException("No account has logged in.");
        var player = PlayerService.getPlayer(account);
        player.activeWindow = ActiveWindow.LOBBY;
        ServerEmulator.Player = player;

        // A client waits for the last message, so no failure may keep it back.
        Action<Player>[] steps =
        [
            EmuPackets.SM_PLAYER_INFO, EmuPackets.SM_EVENTS_LIST, EmuPackets.SM_GARAGE_LIST, EmuPackets.SM_ITEMS_LIST, EmuPackets.SM_LICENSE_LIST,
            EmuPackets.SM_STYLING_LIST, EmuPackets.SM_TRAILERS_LIST, EmuPackets.SM_TRUCKS_LIST, EmuPackets.SM_DAILY_GIFT, EmuPackets.SM_DAILY_ONLINE_REWARD,
            EmuServices.Fuel.onEnterGame,
            EmuServices.OnlineTime.onEnterGame,
            p => EmuServices.QuestEvents.onEvent(p, new PlayerEnterGameEvent(p)),
            ResetOnANewDay,
            EmuServices.DailyGifts.onEnterGame,
        ];
        foreach (var step in steps) Guarded(step, player);
        EmuPackets.SM_ENTER_GAME_START();
    }

    public static void onEnterGamedDone()
    {
        var account = ServerEmulator.Driver.account;
        account.IsOnline = true;
        account.CurrentGameserver = ServerEmulatorConfig.GameServerId;
        account.UpdateLastLogin();
        ServerEmulator.State = State.IN_GAME;
        EmuPackets.SM_ENTER_GAME_DONE();
    }

    /// <summary>
    /// A counted day in the future comes from a clock that was once ahead: then each new day will do. Not at once, since it may be now that the clock is wrong,
    /// and right again in an hour.
    /// </summary>
    private static void ResetOnANewDay(Player player)
    {
        var (today, lastLogin) = (DeviceClock.LocalDay(DeviceClock.UtcNow).DayNumber, DeviceClock.LocalDay(player.account.LastLogin).DayNumber);
        // Former saves know no other day.
        var counted = player.accountVars.getVarInteger(AccountVarsInteger.DAILY_ONLINE_DAY, lastLogin);
        var isNew = today > counted || today < counted && today > lastLogin;
        player.accountVars.setVarInteger(AccountVarsInteger.DAILY_ONLINE_DAY, isNew ? today : counted);
        if (isNew) EmuServices.OnlineTime.resetDailyOnline(player);
    }

    private static void Guarded(Action<Player> step, Player player)
    {
        try { step(player); }
        catch (Exception e) { Log.Error($"Error while {player} enters the game.{EmuUtil.WrapError(e)}"); }
    }
}
