/*
 * Finds out what a reward holds and shows its picture. CreateSlot asks the CreateItem methods in a
 * fixed order, and the first to return true ends the search. A subclass overrides a kind, calls
 * the base method first, and adds its texts only when that returned true. The return value thus
 * steers the search, and an override that gives a wrong one shows the wrong kind or hides the
 * tile.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;

namespace Haulvane.Game.Progression;

/// <summary>A tile that shows one reward. This decides which kind it is and sets the picture; each screen adds its own texts.</summary>
public abstract class UIRewardSlot : Component
{
    /// <summary>For amounts, and for things.</summary>
    public UiImage? _imgIcon, _imgBigIcon;

    /// <summary>
    /// The pattern fails for null as well as for zero, so an empty entry lets the search go on to
    /// the next kind.
    /// </summary>
    public virtual bool CreateItemHard(ItemHard? item) => item is { amount: not 0 } && ShowIcon("UI/Reward/HARD");
    public virtual bool CreateItemSoft(ItemSoft? item) => item is { amount: not 0 } && ShowIcon("UI/Reward/SOFT");
    public virtual bool CreatePlayerExperience(PlayerExperience? item) => item is { experience_amount: not 0 } && ShowIcon("UI/Reward/EXP");
    /// <summary>
    /// Only the id decides the result. An id without a template still returns true, with no sprite.
    /// </summary>
    public virtual bool CreateItemTruck(ItemTruck? item) => item is { truck_id: not 0 } && ShowBigIcon(TruckTemplates.Instance.GetTruck(item.truck_id)?.GetIcon());

    public virtual bool CreateItemTruckImprovements(ItemTruckImprovements? item) => item is { improvement_id: not 0 } && ShowBigIcon(Icons.Load("UI/ImprovementIcons/" + DetailIcon(item.improvement_id)));

    public virtual bool CreateItemInventory(ItemInventory? item) =>
        item is { item_id: not 0 } && ShowBigIcon(Icons.Load("UI/InventoryIcons/" + ItemTemplates.Instance.GetTemplate(item.item_id)?.shop_icon));

    public virtual bool CreateItemFuel(ItemFuel? item) => item is { amount: not 0 } && ShowBigIcon(Icons.Load("UI/ResourceIcons/gas_icon"));
    public virtual bool CreateItemResourceEnergy(ItemResource? item) => item is { amount: not 0 } && ShowBigIcon(Icons.Load("UI/ResourceIcons/rest_icon"));
    public virtual bool CreateItemResourceDurability(ItemResource? item) => item is { amount: not 0 } && ShowBigIcon(Icons.Load("UI/ResourceIcons/durability_icon"));
    public virtual bool CreateItemAllResources(ItemAllResources? item) => item is { data: not 0 } && ShowBigIcon(Icons.Load("UI/ResourceIcons/recovery_all_icon"));

    public virtual void Clear() { }

    /// <summary>Shows the first kind that the reward holds; a tile for nothing is put away.</summary>
    public virtual void CreateSlot(ItemRewards? reward)
    {
        // A null reward leaves the tile as it stands, on or off.
        if (reward is not { } r) return;
        // Switched on before the search, so that a tile put away by an earlier reward comes back.
        Object.SetActive(true);
        // The order is a rule: a reward with 10 hard and 500 soft shows only the hard part, since
        // || stops at the first true.
        var isFilled = CreateItemHard(r.item_hard) || CreateItemSoft(r.item_soft) || CreatePlayerExperience(r.item_player_experience) || CreateItemTruck(r.item_truck) ||
            CreateItemTruckImprovements(r.item_truck_improvement) || CreateItemInventory(r.item_inventory) || CreateItemFuel(r.item_fuel) || CreateItemResourceEnergy(r.item_energy) ||
            CreateItemResourceDurability(r.item_durability) || CreateItemAllResources(r.item_all_resources);
        if (!isFilled) Object.SetActive(false);
    }

    protected bool ShowIcon(string path) => Show(Icons.Load(path), _imgIcon, _imgBigIcon);

    protected bool ShowBigIcon(Sprite? sprite) => Show(sprite, _imgBigIcon, _imgIcon);

    /// <summary>
    /// Uses one of the two images and switches the other off, so a refilled tile does not show
    /// both. It returns true even when the image is not set, because the answer is about the reward
    /// and not about the picture.
    /// </summary>
    private static bool Show(Sprite? sprite, UiImage? shown, UiImage? other)
    {
        other?.Object.SetActive(false);
        if (shown == null) return true;
        shown.Object.SetActive(true);
        shown.Sprite = sprite;
        return true;
    }

    /// <summary>
    /// Goes from the improvement to the part it belongs to and takes that part's icon name; null if
    /// either row is missing.
    /// </summary>
    private static string? DetailIcon(int improvement) =>
        TruckImprovementTemplates.Instance.GetImprovement(improvement) is { } row ? TruckDetailTypeTemplates.Instance.GetDetailType(row.target_detail_id)?.icon_file_name : null;
}
