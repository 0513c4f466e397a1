/*
 * Changes item counts in the player's inventory and sends the client the message that fits the
 * result: added, updated or deleted. useItem runs the action from the item's template and takes
 * one item through decreaseItemCount only if the action succeeds.
 */
using Haulvane.Game.Data;
using MessageId = Haulvane.Protocol.SM_SYSTEM_MESSAGE_DATA.Types.MessageId;

namespace Haulvane.Game.Emulator;

/// <summary>The player's consumable items.</summary>
public interface IItemService
{
    void increaseItemCount(Player player, int itemId, int amount);
    bool decreaseItemCount(Player player, int itemId, int amount);

    /// <summary>Consumes one. What it does to the truck is the client's part.</summary>
    bool useItem(Player player, int itemId);
}

public sealed class ItemService : IItemService
{
    public void increaseItemCount(Player player, int itemId, int amount)
    {
        // Asked before the increase, since afterwards the item is held in either case and a first
        // one could not be told from a further one.
        var held = player.inventory.hasItem(itemId);
        var item = player.inventory.increaseItemCount(itemId, amount);
        if (held) EmuPackets.SM_ITEM_UPDATE(item);
        else EmuPackets.SM_ITEM_ADD(item);
    }

    public bool decreaseItemCount(Player player, int itemId, int amount)
    {
        if (!player.inventory.decreaseItemCount(itemId, amount)) return false;
        // Asked after the removal: 2 less 1 sends an update, 1 less 1 a delete.
        if (player.inventory.hasItem(itemId)) EmuPackets.SM_ITEM_UPDATE(player.inventory.getItem(itemId)!);
        else EmuPackets.SM_ITEM_DELETE(itemId);
        return true;
    }

    public bool useItem(Player player, int itemId)
    {
        if (!player.inventory.hasItem(itemId)) return EmuPackets.Refuse(MessageId.CantUseItemNotFound);
        // The item is kept when it has no template or action, or when CanAct or Act says no. The
        // result is true even then.
        if (ItemTemplates.Instance.GetTemplate(itemId)?.action is { } action && action.CanAct(player) && action.Act(player)) decreaseItemCount(player, itemId, 1);
        return true;
    }
}
