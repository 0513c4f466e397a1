using System.Text.Json;
using Haulvane.Engine;
using Haulvane.Game.Emulator;

namespace Haulvane.Game.Publisher;

/// <summary>What has been bought for money, what is to be handed out for it, and which payments are settled. Outlives the process.</summary>
internal static class PurchaseMemory
{
    private const string purchasedProductKey = "IAP_PurchasedProduct";
    private const string RequestedKey = "IAP_RequestedGood_";
    private const string HandedOutKey = "IAP_HandedOut";

    public static List<string> Purchased()
    {
        try { return JsonSerializer.Deserialize<List<string>>(Preferences.GetString(purchasedProductKey, "[]")) ?? []; }
        catch (JsonException) { return []; }
    }

    public static void AddPurchased(string item)
    {
        var all = Purchased();
        if (all.Contains(item)) return;
        all.Add(item);
        Preferences.SetString(purchasedProductKey, JsonSerializer.Serialize(all));
        Preferences.Save();
    }

    /// <summary>The good of the bank that a product stood for when it was last asked for: tables may change before it is paid.</summary>
    public static void Request(string product, int category, int item)
    {
        Preferences.SetString(RequestedKey + product, $"{category}:{item}");
        Preferences.Save();
    }

    public static (int Category, int Item)? Requested(string product) =>
        Preferences.GetString(RequestedKey + product).Split(':') is [var c, var i] && int.TryParse(c, out var category) && int.TryParse(i, out var item)
            ? (category, item) : null;

    public static bool IsHandedOut(string transaction) => Transactions().Contains(transaction) || ServerEmulator.Player?.payments.Contains(transaction) == true;

    /// <summary>Before the order. The emulated player is saved with the goods, and a crash may come before <see cref="HandedOut"/>.</summary>
    public static void HandingOut(string transaction) => ServerEmulator.Player?.payments.Add(transaction);

    public static void NotHandedOut(string transaction) => ServerEmulator.Player?.payments.Remove(transaction);

    /// <summary>For good: no store promises to report a purchase once only.</summary>
    public static void HandedOut(string transaction)
    {
        Preferences.SetString(HandedOutKey, string.Join('\n', Transactions().Append(transaction)));
        Preferences.Save();
    }

    private static string[] Transactions() => Preferences.GetString(HandedOutKey).Split('\n', StringSplitOptions.RemoveEmptyEntries);
}
