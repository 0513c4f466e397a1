/*
 * Describes the shop's categories and goods, and the consumable items, as table records with
 * lookups by id. GetGood goes from BankTemplates to the category and from there to the item, and
 * both steps pass over disabled records, so a disabled category hides its goods too. Lookups give
 * the first match or null.
 */
namespace Haulvane.Game.Data;

/// <summary>Goods sold for currency, money or adverts, by category.</summary>
public sealed class BankTemplates() : TemplateHolder<BankObject>("bank")
{
    private static readonly Table<BankTemplates> table = new(() => new());
    public static BankTemplates Instance => table.Get();

    public BankObject? GetBankObject(int categoryId) => Array.Find(Templates, b => b.is_enabled && b.id == categoryId);

    public BankItem? GetGood(int categoryId, int itemId) => GetBankObject(categoryId)?.GetGood(itemId);

    /// <summary>Store products of all goods, for the purchase service.</summary>
    public List<string> GetIAPsName() => [.. Templates.SelectMany(b => b.bank_items).Where(i => i.IsIAP).Select(i => i.price!.price_inapp!.title)];
}

public sealed class BankObject
{
    public bool is_enabled;
    public int id;
    public int priority;
    public string title = "";
    public BankItem[] bank_items = [];

    /// <summary>
    /// The flag is tested together with the id, so a disabled record doesn't block a later enabled
    /// one with the same id.
    /// </summary>
    public BankItem? GetGood(int itemId) => Array.Find(bank_items, i => i.is_enabled && i.id == itemId);

    /// <summary>Enabled goods by priority; equal ones keep their file order.</summary>
    public List<BankItem> GetGoods() => [.. bank_items.Where(i => i.is_enabled).OrderBy(i => i.priority)];
}

public sealed class BankItem
{
    /// <summary>
    /// Read again on each lookup, so a change after loading takes effect at once;
    /// PremiumContentPolicy.ApplyTemplates relies on that to withdraw goods.
    /// </summary>
    public bool is_enabled;
    public int id;
    public int priority;
    public string title = "";
    public string icon = "";
    public string label = "";
    public Price? price;
    public ItemRewardsRoot[] bank_item_rewards = [];

    /// <summary>
    /// True only when both price and its price_inapp are present. GetIAPsName filters by this
    /// before it dereferences both, so loosening the test would make it throw there.
    /// </summary>
    public bool IsIAP => price?.price_inapp != null;
    public bool IsADS => price?.price_ads != null;
}

/// <summary>Consumable items.</summary>
public sealed class ItemTemplates() : TemplateHolder<ItemTemplate>("items_templates")
{
    private static readonly Table<ItemTemplates> table = new(() => new());
    public static ItemTemplates Instance => table.Get();
    /// <summary>
    /// Items have no enabled flag; any listed id is found.
    /// </summary>
    public ItemTemplate? GetTemplate(int id) => Array.Find(Templates, t => t.id == id);
}

public sealed class ItemTemplate
{
    public int id;
    public string title = "";
    public string description = "";
    public string shop_icon = "";
    public int shop_priority;
    public int inventory_priority;
    public Price? price;
    public InventoryItemAction? action;
}

public sealed partial class InventoryItemAction { public ActionRestoreDynamicStat? action_restore_dynamic_stat; }

/// <summary>Adds to a resource: 1 fuel, 2 energy, 3 durability.</summary>
public sealed partial class ActionRestoreDynamicStat { public int stat_id, stat_bonus; }
