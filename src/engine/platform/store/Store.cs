namespace Haulvane.Engine;

public enum ProductKind { Consumable, NonConsumable, Subscription }

public enum StoreFailure { Unavailable, NoProducts, UnknownProgram }

public enum PurchaseFailure { Unavailable, UnknownProduct, Cancelled }

/// <summary>What the game wants to sell.</summary>
/// <param name="StoreIds">How each store, by its name, calls the product.</param>
public sealed record CatalogueEntry(string Id, ProductKind Kind, IReadOnlyDictionary<string, string> StoreIds);

/// <summary>What the store knows of a product.</summary>
public sealed class StoreProduct(string id, ProductKind kind, decimal price, string currency)
{
    public string Id => id;
    public ProductKind Kind => kind;

    /// <summary>0: the store has no price for it.</summary>
    public decimal Price => price;

    /// <summary>As in "USD".</summary>
    public string Currency => currency;
    public bool IsOwned { get; internal set; }
}

/// <summary>A product that somebody has paid for, once.</summary>
/// <param name="Transaction">Its own number: the same whenever the store reports this purchase again, another one for the next of the same product.</param>
public sealed record StorePurchase(string Transaction, StoreProduct Product);

/// <summary>A service that sells products for money. All calls and reports are on the main thread.</summary>
public interface IStore
{
    void Begin(IStoreListener listener, IReadOnlyList<CatalogueEntry> catalogue);
}

/// <summary>Given to the game once the store is ready.</summary>
public interface IStoreController
{
    IReadOnlyList<StoreProduct> Products { get; }

    void Buy(StoreProduct product);

    /// <summary>The goods of a purchase that was not done at once have been handed out.</summary>
    void Finish(StorePurchase purchase);

    /// <summary>Asks for what the player owns; products tell by <see cref="StoreProduct.IsOwned"/>.</summary>
    void Restore(Action<bool> done);

    string LastErrorCode { get; }

    /// <summary>Null when nothing has failed.</summary>
    string? LastFailure { get; }
}

/// <summary>The game's side of a store.</summary>
public interface IStoreListener
{
    void OnInitialized(IStoreController controller);
    void OnInitializeFailed(StoreFailure reason, string message);

    /// <summary>
    /// Paid for. True: the goods are handed out, and the store is done with it. Otherwise it comes again at each start,
    /// until <see cref="IStoreController.Finish"/>.
    /// </summary>
    bool ProcessPurchase(StorePurchase purchase);
    void OnPurchaseFailed(StoreProduct product, PurchaseFailure reason);

    /// <summary>The purchase waits for somebody's approval.</summary>
    void OnDeferred(StoreProduct product);
}

/// <summary>The store in use.</summary>
public static class Store
{
    static Store() => Services.OnReset(static () => Service = new SimulatedStore());

    public static IStore Service { get; set; } = new SimulatedStore();
}
