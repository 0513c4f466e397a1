/*
 * Passes changes in a player's possessions on to what depends on them. The possession storages
 * call their mediator through InstanceManager, after the collection has changed and the client has
 * been told. Garages, licenses, trailers and trucks raise a quest event, while truck upgrades have
 * the truck's stats worked out again. The mediators hold no state and get the player with each
 * call.
 */
using Haulvane.Game.Data;

namespace Haulvane.Game.Emulator;

/// <summary>What follows when a player gets or loses a thing.</summary>
public interface IPossessionMediator<in T>
{
    void onAdd(Player player, T thing);
    void onDelete(Player player, T thing);
}

/// <summary>What the player owns may open or close quests.</summary>
public abstract class QuestMediator<T> : IPossessionMediator<T>
{
    public void onAdd(Player player, T thing) => EmuServices.QuestEvents.onEvent(player);
    public void onDelete(Player player, T thing) => EmuServices.QuestEvents.onEvent(player);
}

/// <summary>
/// Adds nothing to its base, but gives GaragesStorage a type of its own to ask InstanceManager for.
/// </summary>
public sealed class GaragesMediator : QuestMediator<Garage>;

public sealed class LicensesMediator : QuestMediator<License>;

public sealed class TrailersMediator : QuestMediator<Trailer>
{
    public void onLevelChange(Player player, Trailer trailer) => EmuServices.QuestEvents.onEvent(player);
}

public sealed class TrucksMediator : QuestMediator<Truck>
{
    public void OnActiveTruckChange(Player player) => EmuServices.QuestEvents.onEvent(player);
    public void onTruckLevelUp(Player player, Truck truck, TruckLevelTemplate level) => ChangeLevel(player, level.player_lvlup_exp);
    public void onTruckLevelDown(Player player, Truck truck, TruckLevelTemplate level) => ChangeLevel(player, -level.player_lvlup_exp);

    /// <summary>
    /// Going down takes back what the same level gave: with a player_lvlup_exp of 50, up adds 50
    /// and down adds -50. Experience goes first, so that the quest event comes after the change.
    /// </summary>
    private static void ChangeLevel(Player player, int experience)
    {
        EmuServices.Experience.addExperience(player, experience);
        EmuServices.QuestEvents.onEvent(player);
    }
}

public sealed class TruckImprovementsMediator
{
    /// <summary>
    /// The stats are rebuilt from the truck's whole list of upgrades, so the storage has to have
    /// changed before this call.
    /// </summary>
    public void onAdd(Player player, Truck truck, TruckImprovement improvement) => truck.GetStatContainer().CalculateStats();
    public void onDelete(Player player, Truck truck, TruckImprovement improvement) => truck.GetStatContainer().CalculateStats();
}

public sealed class StylingMediator : IPossessionMediator<StylingItem>
{
    public void onAdd(Player player, StylingItem item) { }
    public void onDelete(Player player, StylingItem item) { }
}

public sealed class DailyOnlineRewardsMediator : IPossessionMediator<DailyOnlineReward>
{
    public void onAdd(Player player, DailyOnlineReward reward) { }
    public void onDelete(Player player, DailyOnlineReward reward) { }
    public void onReset(Player player) { }
}

public sealed class PlayerOnlineTimeMediator
{
    public void onOnlineTimeChange(Player player, int dailyOnline, int totalOnline) => EmuServices.OnlineRewards.onOnlineTimeChange(player, dailyOnline);
}
