/*
 * Runs account events by number, each handled once. CallEvent looks the handler up in a
 * dictionary, and the handler asks Happens, which marks the event in the account's variables and
 * returns false from the second call on. An unknown number is only logged.
 */
using Haulvane.Game.Core;

namespace Haulvane.Game.Emulator;

/// <summary>
/// These numbers are also the keys of the flags in accountVars: with a changed number, an event
/// that has happened would count as new.
/// </summary>
public static class EventsIds
{
    public const int VkFirstOpenEventId = 1;
    public const int VKFirstOpenRewardId = 2;
}

/// <summary>Things that happen once in an account's life.</summary>
public interface IEventsService
{
    void CallEvent(Player player, int eventId);
}

public interface IEventHandler
{
    void Handle(Player player);
}

public sealed class EventsService : IEventsService
{
    /// <summary>
    /// One handler object serves all players, so what belongs to a player has to stay in
    /// accountVars.
    /// </summary>
    private readonly Dictionary<int, IEventHandler> events = new()
    {
        [EventsIds.VkFirstOpenEventId] = new VKFirstOpenEventHandler(),
        [EventsIds.VKFirstOpenRewardId] = new VKFirstOpenRewardHandler(),
    };

    public void CallEvent(Player player, int eventId)
    {
        if (events.TryGetValue(eventId, out var handler)) handler.Handle(player);
        else Log.Temp("{0} trying to call non-existing event: {1}", player, eventId);
    }

    /// <summary>False when it has happened before.</summary>
    internal static bool Happens(Player player, int eventId)
    {
        if (player.accountVars.getVarBoolean(eventId, false)) return false;
        // Set before the message and before the handler goes on to its reward, so a repeated call
        // stops at the check above.
        player.accountVars.setVarBoolean(eventId, true);
        EmuPackets.SM_EVENT_CALL(eventId, "OK");
        return true;
    }
}

/// <summary>The player has opened the game's social page.</summary>
public sealed class VKFirstOpenEventHandler : IEventHandler
{
    public void Handle(Player player)
    {
        if (EventsService.Happens(player, EventsIds.VkFirstOpenEventId)) Log.Temp(player + " called VKFirstOpenEventHandler");
    }
}

/// <summary>The player takes the reward for it.</summary>
public sealed class VKFirstOpenRewardHandler : IEventHandler
{
    private const int Reward = 10;

    public void Handle(Player player)
    {
        if (!EventsService.Happens(player, EventsIds.VKFirstOpenRewardId)) return;
        EmuServices.Currency.increase(player, CurrencyType.HARD, Reward);
        Log.Temp(player + " called VKFirstOpenRewardHandler");
    }
}
