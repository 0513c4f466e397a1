/*
 * Keeps a handful of offer banners filled from a list of bank items, and shows a single offer in
 * full in a popup built on the same slot class. UpdateOffers clones the template, hands the clone
 * its controller through Inject, and then calls Init, which writes title, picture, contents and
 * price. Init asks the virtual GetIconPath for the folder, so banner and popup share the rest of
 * the code. A press goes to the controller: the banner asks it to open the popup, the popup asks
 * it to buy. Inject must therefore come before a press, and Init must bear being repeated, since a
 * change of language runs it again.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Publisher;
using Haulvane.Game.UI;

namespace Haulvane.Game.Progression;

/// <summary>Up to three banners beside the garage's home screen. They lie outside the window stack, since they belong to that screen.</summary>
public sealed class UIOfferWindow : BaseShowable
{
    private static readonly Dice dice = new(Environment.TickCount);

    public int _maxSlotCount = 3;
    public UIOfferController? _uiOfferController;
    public UIOfferSlot? _template;
    private readonly List<UIOfferSlot> _slots = [];

    /// <summary>Banners whose offers still hold keep their places; free ones are drawn from the rest.</summary>
    public void UpdateOffers(List<BankItem> offers)
    {
        // The template is only a source for clones and stays hidden, so a clone has to be switched
        // on by itself further down.
        _template!.Object.SetActive(false);
        // ToArray takes a copy of the matches, because the loop removes from the very list that
        // the query reads.
        foreach (var gone in _slots.Where(s => !offers.Contains(s.BankItem!)).ToArray())
        {
            _slots.Remove(gone);
            Objects.DestroyNow(gone.Object);
        }
        // This works on the caller's own list. With five offers, one of them already on a banner,
        // and three places, four remain here, two are drawn below, and the caller gets back a list
        // of the two that found no place.
        offers.RemoveAll(o => _slots.Exists(s => s.BankItem == o));
        while (offers.Count > 0 && _slots.Count < _maxSlotCount)
        {
            var offer = offers[dice.Next(0, offers.Count)];
            offers.Remove(offer);
            var slot = Objects.Clone(_template, _template.Transform.Parent);
            slot.Object.Name = "Offer_" + offer.id;
            // OnEnable passes over a slot whose BankItem is still null, so the texts come from
            // Init below.
            slot.Object.SetActive(true);
            slot.Inject(_uiOfferController!);
            slot.Init(offer);
            _slots.Add(slot);
        }
    }
}

/// <summary>A banner; a press opens the offer.</summary>
public class UIOfferSlot : Component
{
    public UiLabel? _textName, _textDescription, _textCurency, _textInapp;
    public UiImage? _icon, _iconCurency;
    public UiButton? _adsButton, _inappButton;

    /// <summary>For what is paid in the game's own currencies.</summary>
    public UIButtonCurrency? _currencyButton;

    /// <summary>The first thing of a pack is told by the currency's sign and number, all others by one of these each.</summary>
    public UIOfferContent? _other;
    /// <summary>
    /// Made by the first Init that finds _other set, then kept, so that later calls reuse the same
    /// rows.
    /// </summary>
    [NotScene] private UiRows<UIOfferContent>? others;
    [NotScene] protected UIOfferController? _uiOfferController;

    [field: NotScene] public BankItem? BankItem { get; private set; }

    public void Inject(UIOfferController controller) => _uiOfferController = controller;

    public void Init(BankItem offer)
    {
        BankItem = offer;
        _textName!.Text = Localization.GetText(offer.title, true);
        _icon!.Sprite = Icons.Load(GetIconPath(offer.icon));
        var description = Localization.GetText(offer.label, true);
        var first = offer.bank_item_rewards.FirstOrDefault()?.item;
        // Soft money is tried before hard, and an amount must be above zero. A first reward of 500
        // soft gives (Soft, 500) and the text "+500"; a truck, or an empty pack, gives (None, 0).
        var (currency, amount) = first switch { { item_soft.amount: > 0 } => (CurrencyType.Soft, first.item_soft!.amount), { item_hard.amount: > 0 } => (CurrencyType.Hard, first.item_hard!.amount), _ => (CurrencyType.None, 0) };
        // Description and amount take turns: the description is visible only when the first reward
        // is not money.
        if (_textDescription != null)
        {
            _textDescription.Text = description;
            _textDescription.Object.SetActive(currency == CurrencyType.None);
        }
        if (_iconCurency != null && _textCurency != null)
        {
            _iconCurency.Object.SetActive(currency != CurrencyType.None);
            _textCurency.Object.SetActive(currency != CurrencyType.None);
            _iconCurency.Sprite = CurrencyIcon.CurrencySprite(currency);
            _textCurency.Text = "+" + amount.ToString(CultureInfo.InvariantCulture);
            _iconCurency.Color = _textCurency.Color = CurrencyIcon.CurrencyColor(currency);
        }
        // The first reward is skipped because the sign and number, or the description, already
        // stand for it.
        if (_other != null) (others ??= new(_other)).Show(offer.bank_item_rewards.Skip(1), (content, reward) => content.CreateSlot(reward.item));
        ShowPrice(offer.price);
    }

    public virtual void OnClick()
    {
        AudioSoundsController.Instance.PlayClick1("offer");
        _uiOfferController!.OpenPopup(BankItem!);
    }

    public virtual string GetIconPath(string iconName) => "UI/Offers/Banners/" + iconName;

    public void SetBtnInapp(string text, bool interactable)
    {
        ShowButton(_inappButton);
        if (_inappButton != null) _inappButton.Interactable = interactable;
        if (_textInapp != null) _textInapp.Text = text;
    }

    public void SetBtnAds() => ShowButton(_adsButton);

    /// <summary>
    /// Adds the handler that OnDisable removes. The direct call after it catches up with a language
    /// that changed while the slot was off.
    /// </summary>
    protected override void OnEnable()
    {
        Localization.instance.UpdateLanguage.Add(UpdateLanguage);
        UpdateLanguage();
    }

    protected override void OnDisable() => Localization.instance.UpdateLanguage.Remove(UpdateLanguage);

    private void UpdateLanguage() { if (BankItem != null) Init(BankItem); }

    /// <summary>
    /// One way to pay is shown, in the order store, advert, currency, even if the price holds
    /// several.
    /// </summary>
    private void ShowPrice(Price? price)
    {
        if (price?.price_inapp is { } store)
        {
            var text = MyIAP.instance.GetLocalizedPriceString(store.title);
            // An empty price string means there is nothing to sell under that title: the button
            // then says that the product was not found and can't be pressed.
            SetBtnInapp(text.Length > 0 ? text : Localization.GetText("iap.product.not_found", true), text.Length > 0);
        }
        else if (price?.price_ads != null) SetBtnAds();
        else
        {
            // Null matches neither button, so all are put away, and an offer without a price stays
            // like that.
            ShowButton(null);
            if (price == null || _currencyButton == null) return;
            _currencyButton.Object.SetActive(true);
            _currencyButton.SetSound(false);
            _currencyButton.Set(price);
        }
    }

    /// <summary>
    /// Leaves only the given button on. The currency button is switched off here in any case, which
    /// is why ShowPrice turns it on after this call and not before.
    /// </summary>
    private void ShowButton(UiButton? shown)
    {
        foreach (var button in new[] { _adsButton, _inappButton }) button?.Object.SetActive(button == shown);
        _currencyButton?.Object.SetActive(false);
    }
}

/// <summary>A sign for one thing in a pack, with a number where there is room.</summary>
public sealed class UIOfferContent : UIRewardSlot
{
    public UiLabel? _amount;

    /// <summary>
    /// The base method refuses null and zero, and &amp;&amp; stops there, so Say never meets a
    /// missing item.
    /// </summary>
    public override bool CreateItemSoft(ItemSoft? item) => base.CreateItemSoft(item) && Say(item!.amount, CurrencyType.Soft);
    public override bool CreateItemHard(ItemHard? item) => base.CreateItemHard(item) && Say(item!.amount, CurrencyType.Hard);
    public override bool CreateItemInventory(ItemInventory? item) => base.CreateItemInventory(item) && Say(item!.count, CurrencyType.None);

    /// <summary>
    /// The constant true lets it close the &amp;&amp; chains above and tells CreateSlot that the
    /// kind was found.
    /// </summary>
    private bool Say(int amount, CurrencyType currency)
    {
        var color = CurrencyIcon.CurrencyColor(currency);
        _imgIcon!.Color = color;
        if (_amount != null) (_amount.Text, _amount.Color) = ("+" + amount.ToString(CultureInfo.InvariantCulture), color);
        return true;
    }
}

/// <summary>One offer in full, with the key that buys it.</summary>
public sealed class UIOfferPopup : UIOfferSlot
{
    public event Action? Closed;

    public override void OnClick()
    {
        // Store and hard prices get the big sound; soft money, adverts and a missing price get the
        // coins.
        if (BankItem!.price is { price_inapp: not null } or { price_hard: not null }) AudioSoundsController.Instance.PlayBigPurchase(); else AudioSoundsController.Instance.PlayCoins();
        _uiOfferController!.BuyGoodSend(BankItem);
    }

    public override string GetIconPath(string iconName) => "UI/Offers/BannersOpen/" + iconName;

    /// <summary>
    /// The check on ActiveSelf makes a second call do nothing, so Closed is raised once for each
    /// time the popup was open. The popup is off before the event, so a handler may open it again
    /// without that being undone.
    /// </summary>
    public void OnClose()
    {
        if (!Object.ActiveSelf) return;
        Object.SetActive(false);
        Closed?.Invoke();
    }

    protected override void OnFrame() { if (Input.TakePressed(Key.Escape)) OnClose(); }
}
