using System.Text.Json;
using Haulvane.Engine;

namespace Haulvane.Game.Publisher;

/// <summary>What has been bought for money, and what has been paid for but not yet handed out. Outlives the process.</summary>
internal static class PurchaseMemory
{
    private const string purchasedProductKey = "IAP_PurchasedProduct";
    private const string RequestedKey = "IAP_RequestedGood_";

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

    /// <summary>The good of the bank that a product stands for; kept until it is handed out, since tables may change meanwhile.</summary>
    public static void Request(string product, int category, int item)
    {
        Preferences.SetString(RequestedKey + product, $"{category}:{item}");
        Preferences.Save();
    }

    public static (int Category, int Item)? Requested(string product) =>
        Preferences.GetString(RequestedKey + product).Split(':') is [var c, var i] && int.TryParse(c, out var category) && int.TryParse(i, out var item)
            ? (category, item) : null;

    public static void Forget(string product)
    {
        Preferences.Delete(RequestedKey + product);
        Preferences.Save();
    }
}
