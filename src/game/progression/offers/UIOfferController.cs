/*
 * Chooses which special goods stand on the garage banners and carries out their purchase.
 * UpdateAvailableOffer filters one bank category and hands the result to the window; a banner's
 * good goes to OpenPopup and from there to BuyGoodSend. The socket controller reports changes to
 * trucks, hard currency and store purchases through OfferBuyed, which closes the popup and filters
 * anew.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.Publisher;
using Haulvane.Game.UI;
using Haulvane.Protocol;

namespace Haulvane.Game.Progression;

/// <summary>Special goods on banners in the garage: trucks not owned yet, adverts not watched too often, packs not bought yet.</summary>
public sealed class UIOfferController : Component
{
    /// <summary>
    /// Used twice: to find the category among the bank templates and to name it in the purchase
    /// request.
    /// </summary>
    public const int categoryId = 4;
    private const int MostAdvertsADay = 4;

    public bool hideAfterClose;

    /// <summary>Only goods of these ids are offered at all.</summary>
    public List<int> _availableBankItem = [];
    public UIOfferSocketController? _uiOfferSocketController;
    public UIOfferWindow? _uiOfferWindow;
    public UIOfferPopup? _uiOfferPopup;

    public void UpdateAvailableOffer()
    {
        // If the category is missing the list is empty, and the window is told to show no offers.
        var goods = Array.Find(BankTemplates.Instance.Templates, b => b.id == categoryId)?.bank_items ?? [];
        _uiOfferWindow!.UpdateOffers([.. goods.Where(g => _availableBankItem.Contains(g.id) && IsOffered(g))]);
    }

    public void OfferPopupClosed() { if (hideAfterClose) _uiOfferWindow!.Hide(); }

    public void OnOfferBuyed()
    {
        _uiOfferPopup!.OnClose();
        UpdateAvailableOffer();
    }

    public static bool HasTruck(int id) => PlayerTrucksList.GetTruck(id) != null;

    public static int WatchAdsCount(BankItem good) => AdsManager.GetWatchCount(Key(good));

    /// <summary>No pack is bought twice.</summary>
    public static bool CanBought(BankItem good) => !MyIAP.instance.GetPurchasedProduct().Contains(good.price?.price_inapp?.title ?? "");

    public void OpenPopup(BankItem good)
    {
        // The popup gets its controller and its good before it is switched on, so it never appears
        // without them.
        _uiOfferPopup!.Inject(this);
        _uiOfferPopup.Init(good);
        _uiOfferPopup.Object.SetActive(true);
    }

    /// <summary>
    /// Three ways to pay, one request at the end. A store purchase sends it from the OnBuy
    /// callback, an advert sends it once it was watched to the end of the callback's condition, and
    /// anything else sends it at once if the balance allows.
    /// </summary>
    public void BuyGoodSend(BankItem good)
    {
        if (good.IsIAP) MyIAP.instance.Buy(good.price!.price_inapp!.title).OnBuy(Send);
        else if (good.IsADS) AdsManager.Instance.ShowRewardedVideo(AdsPlacement.REWARD, watched =>
        {
            if (!watched) return;
            AdsManager.AddWatchCount(Key(good));
            Send();
            // The watch just counted may end this offer, so the popup is closed and the banners
            // are filtered here without waiting for a packet.
            OnOfferBuyed();
        });
        else if (Balance.CanBuy(good.price)) Send();
        else
        {
            // The bank opens below.
            _uiOfferPopup!.OnClose();
            UIHooks.ShowInsufficientFunds?.Invoke(Balance.CurrencyType(good.price!), "bank_item");
        }

        void Send() => _uiOfferSocketController!.SendServerMessage(new CM_BANK_BUY(categoryId, good.id));
    }

    protected override void OnStart()
    {
        // The premium edition leaves before anything is initialised or subscribed, so no offer is
        // ever worked out for it here.
        if (BuildSettings.Get.IsPremiumEdition) { Object.SetActive(false); return; }
        _uiOfferSocketController!.Init();
        _uiOfferSocketController.OfferBuyed += OnOfferBuyed;
        _uiOfferPopup!.Closed += OfferPopupClosed;
        _uiOfferPopup.Object.SetActive(false);
        UpdateAvailableOffer();
    }

    private static string Key(BankItem good) => good.id.ToString(System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>
    /// The rule depends on the id: 1 and 2 need a truck as their first reward that the player
    /// doesn't own, 3 goes by the count of adverts, 4 to 7 by earlier purchases. Another id is
    /// refused even when _availableBankItem lists it.
    /// </summary>
    private static bool IsOffered(BankItem good) => good.id switch
    {
        1 or 2 => good.bank_item_rewards.FirstOrDefault()?.item?.item_truck is { } truck && !HasTruck(truck.truck_id),
        3 => WatchAdsCount(good) <= MostAdvertsADay,
        >= 4 and <= 7 => CanBought(good),
        _ => false,
    };
}

/// <summary>Whatever may change what is offered.</summary>
public sealed class UIOfferSocketController : BaseGameSocketController
{
    /// <summary>
    /// Wider than its name: it is also raised when a truck or the hard balance changes without any
    /// offer having been bought.
    /// </summary>
    public event Action? OfferBuyed;

    /// <summary>
    /// Named methods are used so that RemoveStartListener can take off the same handlers; a source
    /// added here needs its counterpart there.
    /// </summary>
    public override void AddStartListener()
    {
        var server = _controllerGame!.PacketHandler;
        server.TRUCK_CHANGE += TruckChanged;
        server.TRUCK_ADD += TruckAdded;
        server.TRUCK_UPDATE += TruckUpdated;
        server.CHANGE_HARD += HardChanged;
        MyIAP.instance.PurchasedFinish += Tell;
    }

    public override void RemoveStartListener()
    {
        var server = _controllerGame!.PacketHandler;
        server.TRUCK_CHANGE -= TruckChanged;
        server.TRUCK_ADD -= TruckAdded;
        server.TRUCK_UPDATE -= TruckUpdated;
        server.CHANGE_HARD -= HardChanged;
        MyIAP.instance.PurchasedFinish -= Tell;
    }

    public override void AddListener() { }
    public override void RemoveListener() { }

    /// <summary>
    /// The packets serve only as a signal. Their data is dropped, and the listener works the offers
    /// out again from the player's present state.
    /// </summary>
    private void Tell() => OfferBuyed?.Invoke();
    private void TruckChanged(SM_TRUCK_CHANGE_DATA data) => Tell();
    private void TruckAdded(SM_TRUCK_ADD_DATA data) => Tell();
    private void TruckUpdated(SM_TRUCK_UPDATE_DATA data) => Tell();
    private void HardChanged(SM_CHANGE_HARD_DATA data) => Tell();
}
