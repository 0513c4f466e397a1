/*
 * Gives trucks, improvements, stylings, experience and items, each added to the player's storage
 * or handed to its service. Callers ask CanReward first, and some Reward methods rely on it for
 * templates they don't check again. Just the experience uses the rate.
 */
using Haulvane.Game.Core;
using Haulvane.Game.Emulator;

namespace Haulvane.Game.Data;

public sealed partial class ItemTruck : IReward
{
    /// <summary>
    /// A truck is given once; a player who owns it gets nothing for this row.
    /// </summary>
    public bool CanReward(Player player) => !player.trucksStorage.contains(truck_id);

    public bool Reward(Player player, float rate = 1)
    {
        // CanReward doesn't look for the template, so a missing one is caught here and reported as
        // not given.
        if (TruckTemplates.Instance.GetTruck(truck_id) is not { } template)
        {
            Log.Error("Can't create truck, template not found: " + truck_id);
            return false;
        }
        player.trucksStorage.add(template.id, Emulator.Truck.New(player, template));
        return true;
    }
}

public sealed partial class ItemTruckImprovements : IReward
{
    /// <summary>A refusal tells the client why.</summary>
    public bool CanReward(Player player) => AddConditionsService.canAdd(player, TruckImprovementTemplates.Instance.GetImprovement(improvement_id));

    public bool Reward(Player player, float rate = 1)
    {
        // CanReward has to come first: without a template the next line would throw.
        var template = TruckImprovementTemplates.Instance.GetImprovement(improvement_id)!;
        player.trucksStorage.get(template.truck_id)!.improvements.add(template.id, Emulator.TruckImprovement.New(template));
        return true;
    }
}

public sealed partial class ItemTruckStyling : IReward
{
    public bool CanReward(Player player) => StylingTemplates.Instance.GetTemplate(styling_id) != null;

    public bool Reward(Player player, float rate = 1)
    {
        // CanReward has made sure that this template exists.
        var template = StylingTemplates.Instance.GetTemplate(styling_id)!;
        // The styling is added but not put on, and marked as new for the save.
        player.stylingStorage.add(template.id, new(template, isActive: false, PersistentState.NEW));
        return true;
    }
}

public sealed partial class PlayerExperience : IReward
{
    public bool CanReward(Player player) => true;

    public bool Reward(Player player, float rate = 1)
    {
        // Rounded up like money: 15 at a rate of 1.5 is 22.5 and gives 23.
        EmuServices.Experience.addExperience(player, Money.Scale(experience_amount, rate));
        return true;
    }
}

public sealed partial class ItemInventory : IReward
{
    public bool CanReward(Player player) => true;

    public bool Reward(Player player, float rate = 1)
    {
        // The count is given as it stands, whatever the rate.
        EmuServices.Items.increaseItemCount(player, item_id, count);
        return true;
    }
}

/// <summary>Worlds open by deliveries; the record only announces one.</summary>
public sealed partial class ItemPatch : IReward
{
    public bool CanReward(Player player) => true;
    /// <summary>
    /// True, so the row counts as given although nothing changes for the player.
    /// </summary>
    public bool Reward(Player player, float rate = 1) => true;
}

public sealed partial class ItemAdsLevel : IReward
{
    public bool CanReward(Player player) => true;

    public bool Reward(Player player, float rate = 1)
    {
        // Sets the level and doesn't add to the one before.
        AdsManager.Instance.AdsLevel = (AdsLevel)level;
        return true;
    }
}

public sealed partial class InventoryItemAction
{
    public bool CanAct(Player player) => action_restore_dynamic_stat != null;

    /// <summary>Filling the truck's resource is the client's part.</summary>
    public bool Act(Player player) => CanAct(player);
}
