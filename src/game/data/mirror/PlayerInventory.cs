/*
 * Mirrors the counts of consumable items and raises an InventoryEvent after each change. The full
 * list must come first, as it builds the entries that the later messages look up by id.
 */
using Haulvane.Engine;
using Haulvane.Protocol;

namespace Haulvane.Game.Data;

/// <summary>Consumable items that the player holds.</summary>
public static class PlayerInventory
{
    public const int FuelID = 1, EnergyID = 2, DurabilityID = 3;

    static PlayerInventory() => Services.OnReset(static () => Items = []);

    /// <summary>One entry for each row of the item table.</summary>
    public static ItemCount[] Items { get; private set; } = [];

    /// <summary>Held items that restore a resource.</summary>
    public static ItemCount[] GetItemsByResourceID(int resourceID) =>
        Array.FindAll(Items, i => i.Count > 0 && i.Item.action?.action_restore_dynamic_stat?.stat_id == resourceID);

    public static void PacketRecived(SM_ITEMS_LIST_DATA data)
    {
        // The old array is kept to find losses. The new one has fresh entries at 0, so the old
        // counts stay readable: an item at 3 before and missing from the list now raises
        // ItemDeleted.
        var before = Items;
        Items = [.. ItemTemplates.Instance.Templates.Select(t => new ItemCount(t))];
        foreach (var info in data.ItemInfo)
        {
            // An id without a row in the item table is skipped, without an event.
            if (Find(info.ItemId) is not { } item) continue;
            item.Count = info.ItemAmount;
            InventoryEvent.ItemUpdated(info);
        }
        // The last of it was used as the connection broke.
        foreach (var item in before) if (item.Count > 0 && Find(item.Item.id) is not { Count: > 0 }) InventoryEvent.ItemDeleted(item.Item.id);
    }

    public static void PacketRecived(SM_ITEM_ADD_DATA data)
    {
        // The amount is added to the count here, while an update replaces it. The event is raised
        // even when the id has no entry.
        if (Find(data.ItemInfo.ItemId) is { } item) item.Count += data.ItemInfo.ItemAmount;
        InventoryEvent.ItemAdded(data.ItemInfo);
    }

    public static void PacketRecived(SM_ITEM_UPDATE_DATA data)
    {
        if (Find(data.ItemInfo.ItemId) is { } item) item.Count = data.ItemInfo.ItemAmount;
        InventoryEvent.ItemUpdated(data.ItemInfo);
    }

    /// <summary>The player holds none of it any more.</summary>
    public static void PacketRecived(SM_ITEM_DELETE_DATA data)
    {
        // The entry stays in Items with a count of 0, so a later add finds it.
        if (Find(data.ItemId) is { } item) item.Count = 0;
        InventoryEvent.ItemDeleted(data.ItemId);
    }

    private static ItemCount? Find(int id) => Array.Find(Items, i => i.Item.id == id);
}

public sealed class ItemCount(ItemTemplate item)
{
    public ItemTemplate Item { get; } = item;
    public int Count { get; set; }
}
