using Haulvane.Game.Data;

namespace Haulvane.Game.Emulator;

// What follows when a player's things change. Most of it may open or close quests.

public sealed class GaragesMediator
{
    public void onAdd(Player player, Garage garage) => EmuServices.QuestEvents.onEvent(player);
    public void onDelete(Player player, Garage garage) => EmuServices.QuestEvents.onEvent(player);
}

public sealed class LicensesMediator
{
    public void onAdd(Player player, License license) => EmuServices.QuestEvents.onEvent(player);
    public void onDelete(Player player, License license) => EmuServices.QuestEvents.onEvent(player);
}

public sealed class TrailersMediator
{
    public void onAdd(Player player, Trailer trailer) => EmuServices.QuestEvents.onEvent(player);
    public void onDelete(Player player, Trailer trailer) => EmuServices.QuestEvents.onEvent(player);
    public void onLevelChange(Player player, Trailer trailer) => EmuServices.QuestEvents.onEvent(player);
}

public sealed class TrucksMediator
{
    public void onAdd(Player player, Truck truck) => EmuServices.QuestEvents.onEvent(player);
    public void onDelete(Player player, Truck truck) => EmuServices.QuestEvents.onEvent(player);
    public void OnActiveTruckChange(Player player) => EmuServices.QuestEvents.onEvent(player);

    public void onTruckLevelUp(Player player, Truck truck, TruckLevelTemplate level)
    {
        EmuServices.Experience.addExperience(player, level.player_lvlup_exp);
        EmuServices.QuestEvents.onEvent(player);
    }

    public void onTruckLevelDown(Player player, Truck truck, TruckLevelTemplate level)
    {
        EmuServices.Experience.addExperience(player, -level.player_lvlup_exp);
        EmuServices.QuestEvents.onEvent(player);
    }
}

public sealed class TruckImprovementsMediator
{
    public void onAdd(Player player, Truck truck, TruckImprovement improvement) => truck.GetStatContainer().CalculateStats();
    public void onDelete(Player player, Truck truck, TruckImprovement improvement) => truck.GetStatContainer().CalculateStats();
}

public sealed class StylingMediator
{
    public void onAdd(Player player, StylingItem item) { }
    public void onDelete(Player player, StylingItem item) { }
}

public sealed class DailyOnlineRewardsMediator
{
    public void onAdd(Player player, DailyOnlineReward reward) { }
    public void onDelete(Player player, DailyOnlineReward reward) { }
    public void onReset(Player player) { }
}

public sealed class PlayerOnlineTimeMediator
{
    public void onOnlineTimeChange(Player player, int dailyOnline, int totalOnline) => EmuServices.OnlineRewards.onOnlineTimeChange(player, dailyOnline);
}
