/*
 * Keeps the amounts of consumables, each entry with its own DatabaseState. Adding raises a known
 * entry or creates one, and taking away succeeds only when enough is there. Since an entry at 0
 * stays in the table, ownership is judged by amount and not by the presence of the key.
 */
using Haulvane.Engine;
using Haulvane.Protocol;

namespace Haulvane.Game.Emulator;

/// <summary>Consumable items by id. One that has run out keeps its place.</summary>
[RecordName("Emulator.Inventory")]
public sealed class Inventory
{
    private readonly Dictionary<int, InventoryItem> items = [];

    /// <summary>
    /// For an unknown id the comparison is null &gt; 0, which is false.
    /// </summary>
    public bool hasItem(int itemId) => getItem(itemId)?.getAmount() > 0;
    public InventoryItem? getItem(int itemId) => items.GetValueOrDefault(itemId);
    public List<InventoryItem> getItems() => [.. items.Values];

    /// <summary>A stored one may hold anything.</summary>
    internal bool IsWhole => items?.Values.All(i => i?.getDatabaseState() != null) == true;

    public InventoryItem increaseItemCount(int itemId, int amount)
    {
        if (getItem(itemId) is { } known)
        {
            // The sum is made in long so that it can't wrap: 2,000,000,000 plus 500,000,000 is
            // stored as 2,147,483,647.
            known.setAmount((int)Math.Min((long)known.getAmount() + amount, int.MaxValue));
            return known;
        }
        var item = new InventoryItem(itemId, amount, PersistentState.NEW);
        items.Add(itemId, item);
        return item;
    }

    /// <summary>False, and nothing changes, when there are not that many.</summary>
    public bool decreaseItemCount(int itemId, int amount)
    {
        // Taking 5 from 3 fails here before anything is touched; taking 3 from 3 passes and leaves
        // 0.
        if (getItem(itemId) is not { } item || item.getAmount() < amount) return false;
        item.setAmount(item.getAmount() - amount);
        return true;
    }
}

[RecordName("Emulator.InventoryItem")]
public sealed class InventoryItem(int itemId, int amount, PersistentState persistentState) : Persistable
{
    private readonly int itemId = itemId;
    private int amount = amount;
    private readonly DatabaseState databaseState = new(persistentState);

    public int getItemId() => itemId;
    public int getAmount() => amount;
    public DatabaseState getDatabaseState() => databaseState;

    public void setAmount(int newAmount)
    {
        amount = newAmount;
        // At 0 a stored item becomes DELETED, while one never stored becomes NOACTION.
        if (amount <= 0) databaseState.MarkRemoved();
        else databaseState.MarkChanged();
    }

    public ItemInfo getItemInfo() => new() { ItemId = itemId, ItemAmount = amount };
}
