/*
 * Offers the catalogue's products without taking money and reports to the listener given to Begin,
 * which must come before Buy. Begin builds the product list and reports a frame later. Buy asks
 * through Ask and, on a yes, writes the purchase into the preferences before the listener gets it.
 * It stays there until ProcessPurchase answers true or the game calls Finish; until then Begin
 * delivers it again, if its product is in the catalogue.
 */
using System.Text.Json;
using R3;

namespace Haulvane.Engine;

/// <summary>Stands where no real store is: it asks like one and takes no money. Prices lie in the packaged text "Store/prices".</summary>
public sealed class SimulatedStore : IStore, IStoreController
{
    private const string Currency = "USD";
    private const string UnfinishedKey = "SimulatedStore_Unfinished";
    private readonly List<StoreProduct> products = [];
    private IStoreListener? listener;

    /// <summary>How it asks the player; answers whether he agrees.</summary>
    public Action<StoreProduct, Action<bool>> Ask { get; set; } = StoreDialog.Show;

    public IReadOnlyList<StoreProduct> Products => products;

    public string LastErrorCode { get; private set; } = "None";

    public string? LastFailure { get; private set; }

    /// <summary>Reports in the next frame, as a real one reports later.</summary>
    public void Begin(IStoreListener listener, IReadOnlyList<CatalogueEntry> catalogue)
    {
        this.listener = listener;
        var prices = ReadPrices();
        products.Clear();
        // Of two entries with one id the first counts. A product without a price in the text gets
        // 0.
        foreach (var entry in catalogue)
            if (products.TrueForAll(p => p.Id != entry.Id)) products.Add(new StoreProduct(entry.Id, entry.Kind, prices.GetValueOrDefault(entry.Id), Currency));
        Observable.NextFrame().Subscribe(_ =>
        {
            if (!products.Exists(p => p.Price > 0)) { listener.OnInitializeFailed(StoreFailure.NoProducts, "No product has a price."); return; }
            listener.OnInitialized(this);
            // Unfinished gives an array of its own, so Deliver may rewrite the stored list within
            // this loop.
            foreach (var line in Unfinished())
                if (line.Split(' ') is [var id, var transaction] && products.Find(p => p.Id == id) is { } product) Deliver(new(transaction, product));
        });
    }

    public void Buy(StoreProduct product)
    {
        if (!products.Contains(product)) { Fail(product, PurchaseFailure.UnknownProduct); return; }
        Ask(product, agreed =>
        {
            if (!agreed) { Fail(product, PurchaseFailure.Cancelled); return; }
            product.IsOwned = product.Kind != ProductKind.Consumable;
            var purchase = new StorePurchase(Guid.NewGuid().ToString("N"), product);
            // Stored before it is delivered: if the game ends within ProcessPurchase, the next
            // Begin reports the same transaction again.
            Remember([.. Unfinished(), Line(purchase)]);
            Deliver(purchase);
        });
    }

    /// <summary>
    /// Compares the whole line, so another purchase of the same product stays. Finishing twice
    /// changes nothing.
    /// </summary>
    public void Finish(StorePurchase purchase) => Remember([.. Unfinished().Where(line => line != Line(purchase))]);

    private void Deliver(StorePurchase purchase)
    {
        if (listener!.ProcessPurchase(purchase)) Finish(purchase);
    }

    private static string Line(StorePurchase purchase) => $"{purchase.Product.Id} {purchase.Transaction}";

    private static string[] Unfinished() => Preferences.GetString(UnfinishedKey).Split('\n', StringSplitOptions.RemoveEmptyEntries);

    private static void Remember(string[] lines)
    {
        Preferences.SetString(UnfinishedKey, string.Join('\n', lines));
        Preferences.Save();
    }

    public void Restore(Action<bool> done) => Observable.NextFrame().Subscribe(_ => done(true));

    /// <summary>
    /// The last error is set before the report, so the listener can already read it, as in
    /// "Cancelled" and "gems: Cancelled".
    /// </summary>
    private void Fail(StoreProduct product, PurchaseFailure reason)
    {
        (LastErrorCode, LastFailure) = (reason.ToString(), $"{product.Id}: {reason}");
        listener?.OnPurchaseFailed(product, reason);
    }

    private static Dictionary<string, decimal> ReadPrices()
    {
        // A missing or damaged text gives no prices; all products then cost 0, and Begin reports
        // NoProducts.
        try { return JsonSerializer.Deserialize<Dictionary<string, decimal>>(Resources.Text("Store/prices") ?? "{}") ?? []; }
        catch (JsonException e) { PlatformLog.Exception(e, "Store/prices"); return []; }
    }
}
