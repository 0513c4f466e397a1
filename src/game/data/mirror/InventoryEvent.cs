/*
 * Announces changes of the item counts through the shared event queue; PlayerInventory calls the
 * static methods after it has changed its counts.
 */
using Haulvane.Game.Core;
using Haulvane.Protocol;

namespace Haulvane.Game.Data;

/// <summary>What has happened to the player's consumable items; raised once the mirror knows it.</summary>
public abstract class InventoryEvent : GameEvent
{
    public static void ItemAdded(ItemInfo item) => Events.instance.Raise(new InventoryItemAdded(item));
    public static void ItemUpdated(ItemInfo item) => Events.instance.Raise(new InventoryItemUpdated(item));
    public static void ItemDeleted(int id) => Events.instance.Raise(new InventoryItemDeleted(id));
}

/// <summary>
/// ItemAmount in here is the amount that was added, not the new total.
/// </summary>
public sealed class InventoryItemAdded(ItemInfo item) : InventoryEvent { public ItemInfo ItemInfo { get; } = item; }

/// <summary>
/// ItemAmount in here is the new total.
/// </summary>
public sealed class InventoryItemUpdated(ItemInfo item) : InventoryEvent { public ItemInfo ItemInfo { get; } = item; }

public sealed class InventoryItemDeleted(int id) : InventoryEvent { public int ID { get; } = id; }
