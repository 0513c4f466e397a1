/*
 * Models a reward as a holder with one nullable field per kind, where a field that isn't null
 * means the reward contains that kind. RewardRoot adds an id and is the level at which rewards are
 * copied and compared. A copy runs from RewardRoot through the ItemRewards constructor to Copy on
 * each present part, so a changed amount in the copy doesn't reach the source record.
 */
namespace Haulvane.Game.Data;

/// <summary>One reward of one kind. How each kind is checked and granted stands with the emulated player.</summary>
public sealed partial class ItemRewards
{
    /// <summary>
    /// Null means that the kind is absent. Nothing here keeps several fields from being set at
    /// once, so readers should test each field on its own.
    /// </summary>
    public ItemTruck? item_truck;
    public ItemTruckImprovements? item_truck_improvement;
    public ItemTruckStyling? item_truck_styling;
    public ItemSoft? item_soft;
    public ItemHard? item_hard;
    public PlayerExperience? item_player_experience;
    public ItemInventory? item_inventory;
    public ItemFuel? item_fuel;
    public ItemResource? item_energy;
    public ItemResource? item_durability;
    public ItemAllResources? item_all_resources;
    public ItemSetSoft? item_set_soft;
    public ItemPatch? item_patch;
    public ItemAdsLevel? item_ads_level;

    /// <summary>
    /// Declaring the copying constructor removes the implicit one, so this one must be written out
    /// for an empty reward to be created.
    /// </summary>
    public ItemRewards() { }

    /// <summary>Every present kind with its own values.</summary>
    public ItemRewards(ItemRewards source)
    {
        // The conditional call leaves absent kinds null. A newly added kind needs its own line
        // here, or copies lose it without any error.
        item_truck = source.item_truck?.Copy();
        item_truck_improvement = source.item_truck_improvement?.Copy();
        item_truck_styling = source.item_truck_styling?.Copy();
        item_soft = source.item_soft?.Copy();
        item_hard = source.item_hard?.Copy();
        item_player_experience = source.item_player_experience?.Copy();
        item_inventory = source.item_inventory?.Copy();
        item_fuel = source.item_fuel?.Copy();
        item_energy = source.item_energy?.Copy();
        item_durability = source.item_durability?.Copy();
        item_all_resources = source.item_all_resources?.Copy();
        item_set_soft = source.item_set_soft?.Copy();
        item_patch = source.item_patch?.Copy();
        item_ads_level = source.item_ads_level?.Copy();
    }
}

/// <summary>Base of the kinds: plain values that copy as a whole.</summary>
public abstract class RewardKind<T> where T : RewardKind<T>
{
    /// <summary>
    /// MemberwiseClone copies field by field and keeps the runtime type, so a class derived from
    /// ItemSoft comes back as that class. Values such as amount become independent: a copy of count
    /// 3 set to 4 leaves the source at 3. A field of a reference type would be shared by both, so
    /// kinds should hold plain values. The cast holds as long as each kind names itself as T.
    /// </summary>
    public T Copy() => (T)MemberwiseClone();
}

public sealed partial class ItemTruck : RewardKind<ItemTruck> { public int truck_id; }

public sealed partial class ItemTruckImprovements : RewardKind<ItemTruckImprovements> { public int improvement_id; }

public sealed partial class ItemTruckStyling : RewardKind<ItemTruckStyling> { public int styling_id; }

public partial class ItemSoft : RewardKind<ItemSoft> { public int amount; }

public sealed partial class ItemHard : RewardKind<ItemHard> { public int amount; }

public sealed partial class PlayerExperience : RewardKind<PlayerExperience> { public int experience_amount; }

public sealed partial class ItemInventory : RewardKind<ItemInventory> { public int item_id, count; }

public sealed partial class ItemFuel : RewardKind<ItemFuel> { public int amount; }

/// <summary>Energy or durability; the screen that shows the reward adds it to the truck.</summary>
public sealed class ItemResource : RewardKind<ItemResource> { public int amount; }

public sealed partial class ItemAllResources : RewardKind<ItemAllResources> { public int data; }

public sealed partial class ItemSetSoft : RewardKind<ItemSetSoft> { public int amount; }

public sealed partial class ItemPatch : RewardKind<ItemPatch> { public int patch_id; }

public sealed partial class ItemAdsLevel : RewardKind<ItemAdsLevel> { public int level; }

public sealed partial class ItemRewardsRoot { public ItemRewards? item; }

public partial class RewardRoot
{
    public int id;
    public ItemRewards? reward;

    public RewardRoot() { }

    public RewardRoot(RewardRoot source)
    {
        id = source.id;
        // The null test is needed because the ItemRewards constructor dereferences its source at
        // once.
        reward = source.reward == null ? null : new ItemRewards(source.reward);
    }

    /// <summary>Both hold a part of the same kind; panels merge such rewards.</summary>
    public bool IsEqualsType(RewardRoot other)
    {
        // A missing reward on either side, or on both, counts as different. The patterns also bind
        // a and b as non-null for the comparison.
        if (reward is not { } a || other.reward is not { } b) return false;
        // Presence is compared, not content: 100 soft matches 5 soft, and truck 1 matches truck 2.
        // One shared kind is enough, so soft with fuel matches a reward of fuel alone. Code that
        // merges on this result must compare ids itself where they matter.
        return a.item_truck != null && b.item_truck != null || a.item_truck_improvement != null && b.item_truck_improvement != null ||
            a.item_soft != null && b.item_soft != null || a.item_hard != null && b.item_hard != null ||
            a.item_player_experience != null && b.item_player_experience != null || a.item_inventory != null && b.item_inventory != null ||
            a.item_fuel != null && b.item_fuel != null || a.item_energy != null && b.item_energy != null ||
            a.item_durability != null && b.item_durability != null || a.item_all_resources != null && b.item_all_resources != null ||
            a.item_set_soft != null && b.item_set_soft != null || a.item_patch != null && b.item_patch != null;
    }
}
