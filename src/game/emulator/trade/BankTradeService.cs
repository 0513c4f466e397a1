using Haulvane.Game.Data;
using MessageId = Haulvane.Protocol.SM_SYSTEM_MESSAGE_DATA.Types.MessageId;

namespace Haulvane.Game.Emulator;

public interface IBankTradeService
{
    void buy(Player player, int categoryId, int itemId);
}

public sealed class BankTradeService : IBankTradeService
{
    /// <summary>A good that can't be given is refused without a word.</summary>
    public void buy(Player player, int categoryId, int itemId)
    {
        if (checkPreconditions(categoryId, itemId) is not { } item) return;
        if (!Array.TrueForAll(item.bank_item_rewards, r => r.CanReward(player)) || !EmuServices.Prices.charge(player, item.price)) return;
        foreach (var reward in item.bank_item_rewards) reward.Reward(player);
        if (!item.IsIAP && !item.IsADS) return;
        // The store forgets a purchase that has been handed out: by then it has to be on the disk. And a watched advert is counted already.
        PlayerService.save(player);
        DAOHelper.Finish();
    }

    // The table's own look-ups pass over what is switched off; here the client is told.
    private static BankItem? checkPreconditions(int categoryId, int itemId)
    {
        var category = Array.Find(BankTemplates.Instance.Templates, b => b.id == categoryId);
        var item = category == null ? null : Array.Find(category.bank_items, i => i.id == itemId);
        MessageId? refusal = category switch
        {
            null => MessageId.InvalidBankCategory,
            { is_enabled: false } => MessageId.BankCategoryDisabled,
            _ when item == null => MessageId.InvalidBankItemId,
            _ when !item.is_enabled => MessageId.BankItemDisabled,
            _ => null,
        };
        if (refusal is not { } code) return item;
        EmuPackets.SM_SYSTEM_MESSAGE(code);
        return null;
    }
}
