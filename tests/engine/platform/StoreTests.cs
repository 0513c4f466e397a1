/*
 * Plays through purchases in the simulated store, with the test class itself as the listener.
 * Prices come from a file in a temporary packaged folder that the constructor writes. The store's
 * answers arrive during loop steps and are collected in controller and reports, which the tests
 * then compare.
 */
namespace Haulvane.Engine.Tests;

public sealed class StoreTests : IStoreListener, IDisposable
{
    /// <summary>
    /// Read before the constructor changes it, so that Dispose can put it back.
    /// </summary>
    private readonly string packaged = Folders.Packaged;
    private readonly string folder = Directory.CreateTempSubdirectory("haulvane-store-").FullName;
    private readonly List<string> reports = [];
    private IStoreController? controller;

    public StoreTests()
    {
        Services.ResetAll();
        Directory.CreateDirectory(folder + "/Resources/Store");
        File.WriteAllText(folder + "/Resources/Store/prices.json", "{ \"gold\": 1.99 }");
        Folders.Packaged = folder;
    }

    public void Dispose()
    {
        Services.ResetAll();
        Folders.Packaged = packaged;
        Directory.Delete(folder, true);
    }

    [Fact]
    public void SimulatedStoreAsksThePlayer()
    {
        Store.Service.Begin(this, [Entry("gold"), Entry("unpriced"), Entry("gold")]);
        // Begin only starts the work; the listener is called in a later frame.
        Assert.Null(controller);
        Loop.StepUntil(() => controller != null, 3);
        // The repeated entry is merged, and a product missing from the price file costs 0.
        Assert.Equal([("gold", 1.99m), ("unpriced", 0m)], controller!.Products.Select(p => (p.Id, p.Price)));

        Answer("No");
        Answer("Yes");
        controller.Buy(controller.Products[0]);
        // Escape has to close the dialog just as "No" does, and count as cancelled.
        SyntheticInput.Down(Key.Escape);
        SyntheticInput.Up(Key.Escape);
        Loop.Step();
        Assert.Equal(["failed gold Cancelled", "bought gold", "failed gold Cancelled"], reports);
        Assert.Equal("Cancelled", controller.LastErrorCode);
        Assert.Null(Objects.Named("Store dialog"));
    }

    [Fact]
    public void NothingWithAPriceIsAFailedStart()
    {
        Store.Service.Begin(this, [Entry("unpriced")]);
        Loop.StepUntil(() => reports.Count > 0, 3);
        // With no price for any entry the start fails, whereas one priced product was enough
        // above.
        Assert.Equal(["start failed NoProducts"], reports);
    }

    void IStoreListener.OnInitialized(IStoreController controller) => this.controller = controller;
    void IStoreListener.OnInitializeFailed(StoreFailure reason, string message) => reports.Add($"start failed {reason}");
    bool IStoreListener.ProcessPurchase(StorePurchase purchase) { reports.Add($"bought {purchase.Product.Id}"); return true; }
    void IStoreListener.OnPurchaseFailed(StoreProduct product, PurchaseFailure reason) => reports.Add($"failed {product.Id} {reason}");
    void IStoreListener.OnDeferred(StoreProduct product) => reports.Add("deferred");

    private void Answer(string button)
    {
        // Buying opens the dialog whose button is looked up by name; the step afterwards lets the
        // result reach the listener.
        controller!.Buy(controller.Products[0]);
        Objects.Named(button)!.Get<UiButton>()!.Click();
        Loop.Step();
    }

    private static CatalogueEntry Entry(string id) => new(id, ProductKind.Consumable, new Dictionary<string, string>());
}
