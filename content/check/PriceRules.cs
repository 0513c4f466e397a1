/*
 * Finds prices and rewards by the names of their fields, wherever they are nested in a row, and
 * checks what they hold. Check sends both kinds to OneThing, and rewards also to the rules about
 * which file may give what. Bank then adds the rules for the goods of the bank. CheckStore is a
 * separate entry, as it needs the set of products that the store knows.
 */
using System.Text.Json.Nodes;

namespace Haulvane.Content;

/// <summary>A price asks for one thing, a reward gives one thing, and neither is nothing.</summary>
internal static class PriceRules
{
    /// <summary>Only these files may give what only their own screen can hand out.</summary>
    private static readonly Dictionary<string, string> OnlyIn = new()
    {
        ["item_energy"] = "player_levels",
        ["item_durability"] = "player_levels",
    };

    /// <summary>
    /// These kinds are refused in every file, whereas a kind in OnlyIn is refused everywhere but in
    /// the file named there.
    /// </summary>
    private static readonly string[] NeverGiven = ["item_fuel", "item_all_resources", "item_patch"];
    private static readonly string[] Money = ["item_soft", "item_hard"];
    /// <summary>
    /// The pair is the id of the bank row and the id of the good in it: good 3 of row 4 is the one
    /// that may have price_ads.
    /// </summary>
    private static readonly (int, int) AdvertOffer = (4, 3);
    private const int MoneyForGold = 2, GoldForMoney = 1, Supplies = 11;

    public static void Check(CheckedTables tables)
    {
        foreach (var row in tables.AllRows())
            foreach (var (field, value) in row.Everything())
                if (value is JsonObject record)
                {
                    // Records named "price" or "unlock_price" are whole prices. One named
                    // "price_soft" is a kind inside a price and holds fields such as an amount, so
                    // counting its members as things would give false findings.
                    if (field.StartsWith("price", StringComparison.Ordinal) && !IsPartOfPrice(field) || field.EndsWith("_price", StringComparison.Ordinal))
                        OneThing(row, field, record);
                    else if (field is "reward" || field is "item" && row.File == "bank")
                        Reward(row, field, record);
                }
        Bank(tables);
    }

    /// <summary>The simulated store knows what its products cost.</summary>
    public static void CheckStore(CheckedTables tables, IReadOnlySet<string> products)
    {
        // CheckedRow gives the title below price_inapp the name "product", which keeps it apart
        // from ordinary titles. The finding names price_inapp, the field that really stands in the
        // table.
        foreach (var row in tables.AllRows())
            foreach (var (field, value) in row.Everything())
                if (field == "product" && !products.Contains(value.ToString())) row.Report("price_inapp", $"the store does not sell \"{value}\"");
    }

    private static bool IsPartOfPrice(string field) =>
        field is "price_soft" or "price_hard" or "price_inapp" or "price_ads" or "price_free" or "price_fuel";

    private static void Reward(CheckedRow row, string field, JsonObject reward)
    {
        OneThing(row, field, reward);
        foreach (var (kind, _) in reward)
        {
            // An item_energy in player_levels passes, but the same kind in quests is reported,
            // because the file differs from the one in OnlyIn.
            if (NeverGiven.Contains(kind) || OnlyIn.TryGetValue(kind, out var file) && file != row.File)
                row.Report(field, $"{kind} is not handed out here");
            if (row.File == "daily_online_bonus" && !Money.Contains(kind))
                row.Report(field, "the online bonus shows only money and gold");
        }
    }

    private static void OneThing(CheckedRow row, string field, JsonObject record)
    {
        // An empty record is caught as 0 things. The loops still run when there are two, so each
        // amount of 0 or less gets its own finding; parts that are no numbers are passed over.
        if (record.Count != 1) row.Report(field, $"names {record.Count} things instead of one");
        foreach (var (kind, content) in record)
            foreach (var (part, value) in content!.AsObject())
                if (value is JsonValue number && number.TryGetValue<float>(out var amount) && amount <= 0)
                    row.Report(field, $"{kind}.{part} is {amount}");
    }

    private static void Bank(CheckedTables tables)
    {
        // The set spans all bank rows, so a product that appears in two categories is found as
        // well.
        var products = new HashSet<string>();
        foreach (var category in tables.Rows("bank"))
            foreach (var good in category.List("bank_items"))
            {
                var price = good!["price"]!.AsObject();
                if (price.ContainsKey("price_ads") && (category.Whole("id"), good["id"]!.GetValue<int>()) != AdvertOffer) category.Report("price", $"good {good["id"]} can't be had for an advert");
                if (price["price_inapp"]?["title"]?.ToString() is { } product && !products.Add(product))
                    category.Report("price", $"the product \"{product}\" is sold twice");
                // The pattern with its two "or" is tested as a whole before the "&&", so the
                // demand for gold or a store product applies to all three rows, and the other rows
                // are free of it.
                if (category.Whole("id") is GoldForMoney or MoneyForGold or Supplies && !price.ContainsKey("price_inapp") && !price.ContainsKey("price_hard"))
                    category.Report("price", $"good {good["id"]} must cost gold or be a product of the store");
            }
    }
}
