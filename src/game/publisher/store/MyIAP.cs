using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Net;
using Haulvane.Game.UI;

namespace Haulvane.Game.Publisher;

/// <summary>
/// Goods for real money. The store takes the payment; the good itself is asked of the game server by whoever started the purchase,
/// or from here when nobody is left to do it: after a restart, say.
/// </summary>
public sealed class MyIAP : IStoreListener
{
    private const float ReinitDelay = 3;
    private readonly Dictionary<string, IapObject> requests = [];
    private IStoreController? _storeController;
    private bool isInitialize;

    static MyIAP() => Services.OnReset(static () => instance = new());

    private MyIAP() { }

    public static MyIAP instance { get; private set; } = new();

    /// <summary>After each purchase, when it is already among the bought ones.</summary>
    public event Action? PurchasedFinish;

    [AtStart(StartPhase.BeforeFirstScene)]
    public static void Install()
    {
        StoreDialog.Words = static product => (
            $"{Localization.GetText(GoodOf(product.Id)?.Item.title ?? product.Id)}\n{instance.GetLocalizedPriceString(product.Id)}\n\n{Localization.GetText("store.test")}",
            Localization.GetText("label.ok", true), Localization.GetText("label.cancel", true));
        StoreDialog.Plate = Skin.Plate;
        ProjectUpdater.Preparations.Add(static () =>
        {
            if (!BuildSettings.Get.IsPremiumEdition) instance.Init();
        });
    }

    /// <summary>Offers all priced goods of the bank to the store. A start that fails is tried again and again.</summary>
    public void Init()
    {
        try
        {
            var prefix = BuildSettings.Get.GetMarket().IAP_Prefix;
            Store.Service.Begin(this, [.. BankTemplates.Instance.GetIAPsName().Select(name => new CatalogueEntry(name, ProductKind.Consumable, new Dictionary<string, string>
            {
                ["GooglePlay"] = $"{prefix}.{name}",
                ["AppleAppStore"] = $"{prefix}.{name}",
            }))]);
        }
        catch (Exception e) { Log.Error(e.ToString()); }
    }

    /// <summary>The answer is the request: say what shall happen when it is paid.</summary>
    public IapObject Buy(string name)
    {
        if (!requests.TryGetValue(name, out var request)) requests[name] = request = new();
        if (isInitialize && _storeController?.Products.FirstOrDefault(p => p.Id == name) is { } product)
        {
            if (GoodOf(name) is { } good) PurchaseMemory.Request(name, good.Category.id, good.Item.id);
            _storeController.Buy(product);
        }
        return request;
    }

    public void RestorePurchase() => _storeController?.Restore(OnTransactionsRestored);

    public List<string> GetPurchasedProduct() => PurchaseMemory.Purchased();

    public void AddPurchasedProduct(string item) => PurchaseMemory.AddPurchased(item);

    /// <summary>Null also for what the store gives no price.</summary>
    public StoreProduct? GetInfo(string str) => isInitialize ? _storeController?.Products.FirstOrDefault(p => p.Price != 0 && p.Id == str) : null;

    public bool GetProductIsInit(string str) => GetInfo(str) != null;

    /// <summary>As in "1.99 USD"; empty without a price.</summary>
    public string GetLocalizedPriceString(string str) =>
        GetInfo(str) is { } product ? ((float)product.Price).ToString(Platform.Numbers) + " " + product.Currency : "";

    public void OnInitialized(IStoreController controller)
    {
        _storeController ??= controller;
        isInitialize = true;
    }

    public void OnInitializeFailed(StoreFailure reason, string message)
    {
        isInitialize = false;
        Clocks.Unscaled.After(ReinitDelay, Init);
        Log.Temp("Store start failed");
        switch (reason)
        {
            case StoreFailure.Unavailable: Log.Temp("Store is switched off"); break;
            case StoreFailure.NoProducts: Log.Temp("No product is on sale"); break;
            case StoreFailure.UnknownProgram: Log.Error("The store does not know this program"); break;
        }
    }

    public bool ProcessPurchase(StorePurchase purchase)
    {
        // What the disk refused may be gone at the next start; the payment must still be there then.
        if (PurchaseMemory.IsHandedOut(purchase.Transaction)) return Saving.Failure == null;
        // Nobody would take the order now. The store brings the purchase again at the next start.
        if (!SocketControllerGame.Get.IsAllNormal || ConnectionManager.Instance.IsConnecting) return false;
        var product = purchase.Product.Id;
        PurchaseMemory.HandingOut(purchase.Transaction);
        var isHandedOut = RunRequest(product) || HandOut(product);
        if (!isHandedOut)
        {
            PurchaseMemory.NotHandedOut(purchase.Transaction);
            Log.Error($"{product} is paid for, but no good of the bank belongs to it.");
        }
        var isSettled = isHandedOut && Saving.Failure == null;
        if (isSettled) PurchaseMemory.HandedOut(purchase.Transaction);
        Record(product);
        return isSettled;
    }

    public void OnPurchaseFailed(StoreProduct product, PurchaseFailure reason)
    {
        Log.Temp("Purchase failed: {0} failReason: {1}", product.Id, reason);
        Log.Temp("Store specific error code: " + _storeController?.LastErrorCode);
        if (_storeController?.LastFailure is { } failure) Log.Temp("Purchase failure description message: " + failure);
    }

    public void OnDeferred(StoreProduct product) => Log.Temp("Purchase deferred: " + product.Id);

    private void OnTransactionsRestored(bool success)
    {
        if (!success) return;
        foreach (var product in _storeController!.Products.Where(p => p.IsOwned).ToArray())
        {
            RunRequest(product.Id);
            Record(product.Id);
        }
    }

    private bool RunRequest(string product)
    {
        if (requests.GetValueOrDefault(product) is not { onFinished: not null } request) return false;
        request.Finished();
        return true;
    }

    private static bool HandOut(string product)
    {
        if (PurchaseMemory.Requested(product) is { } asked) return Order(asked.Category, asked.Item);
        return GoodOf(product) is { } good && Order(good.Category.id, good.Item.id);
    }

    private static bool Order(int category, int item) => SocketControllerGame.Get.Send(new CM_BANK_BUY(category, item));

    private void Record(string product)
    {
        AddPurchasedProduct(product);
        PurchasedFinish?.Invoke();
    }

    private static (BankObject Category, BankItem Item)? GoodOf(string product)
    {
        foreach (var category in BankTemplates.Instance.Templates)
            foreach (var item in category.bank_items)
                if (item.price?.price_inapp?.title == product) return (category, item);
        return null;
    }
}
