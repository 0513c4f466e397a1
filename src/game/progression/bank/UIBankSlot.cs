/*
 * Draws one good of the bank and starts its purchase. The scroll calls SetBankGood and then
 * UpdateVisual, which picks the layout by the window's active tab: ShowItem for supplies,
 * ShowCurrency for money or gold, and ShowPrice for the key in either case. A click goes back to
 * the window's BuyGoodSend, which decides how the good is paid for. UIBankButton switches between
 * its two keys, one with plain text and one with a currency amount.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Publisher;
using Haulvane.Game.UI;

namespace Haulvane.Game.Progression;

/// <summary>One good: its picture, what it gives, and the key with its price.</summary>
public sealed class UIBankSlot : Component
{
    /// <summary>
    /// The smallest count that gets a label: one piece shows none, two show it.
    /// </summary>
    private const int WorthCounting = 2;

    public UiLabel? _textName, _textCount, _textItemCount, _itemsCount, _textOffer;
    public UiImage? _icon, _iconCurrencySlot, _iconItemSlot;

    /// <summary>The line about a currency, and the one about an item; only one of them is seen.</summary>
    public SceneObject? _currencyContainer, _itemContainer;

    /// <summary>How many pieces there are; and what is special about the good.</summary>
    public SceneObject? _itemLabel, _offer;
    public UIBankButton? _buyBtn;
    [NotScene] private BankItem? _product;
    [NotScene] private UIBankWindow? _uiBankWindow;

    public void SetBankGood(BankItem good, UIBankWindow window) => (_product, _uiBankWindow) = (good, window);

    /// <summary>
    /// Without a product both UpdateVisual and OnClick return at once, so a cleared slot stays
    /// inert.
    /// </summary>
    public void Clear() => _product = null;

    public void UpdateVisual()
    {
        if (_product is not { } good) return;
        // Read from the window and not from the good, so the window must have set its tab before
        // the slots are drawn.
        var tab = _uiBankWindow!.GetActiveStateMenu;
        _textName!.Text = Localization.GetText(good.title);
        _icon!.Sprite = Icons.Load((tab == BankTopBarTab.ITEM ? "UI/InventoryIcons/" : "UI/Bank/ProductIcon/") + good.icon);
        _currencyContainer!.SetActive(tab != BankTopBarTab.ITEM);
        _itemContainer!.SetActive(tab == BankTopBarTab.ITEM);
        // Hidden first on every redraw; ShowItem alone turns it on again.
        _itemLabel!.SetActive(false);
        var label = Localization.GetText(good.label);
        _textOffer!.Text = label;
        _offer!.SetActive(label.Length > 0);
        if (tab == BankTopBarTab.ITEM) ShowItem();
        else if (tab == BankTopBarTab.SOFT) ShowCurrency(CurrencyType.Soft, Amount(r => r.item_soft?.amount) ?? "Ревард денег не найден");
        else if (tab == BankTopBarTab.HARD) ShowCurrency(CurrencyType.Hard, Amount(r => r.item_hard?.amount) ?? "Ревард золота не найден");
        ShowPrice(good.price, tab);
    }

    public void OnClick()
    {
        // The product is tested first, so an empty slot does not reach the double press check.
        if (_product is not { } good || _buyBtn!._uiButtonCurrency!.IsDoublePress()) return;
        if (good.price is { price_inapp: not null } or { price_hard: not null }) AudioSoundsController.Instance.PlayBigPurchase(); else AudioSoundsController.Instance.PlayCoins();
        _uiBankWindow!.BuyGoodSend(good);
    }

    /// <summary>
    /// Takes the first reward that has the wanted part and skips those without it. An amount of 0
    /// counts as found; null comes back when no reward fits, and the caller then shows its own
    /// text.
    /// </summary>
    private string? Amount(Func<ItemRewards, int?> part) =>
        _product!.bank_item_rewards.Select(r => r.item == null ? null : part(r.item)).FirstOrDefault(a => a != null)?.ToString(CultureInfo.InvariantCulture);

    private void ShowCurrency(CurrencyType currency, string count)
    {
        _iconCurrencySlot!.Sprite = CurrencyIcon.CurrencySprite(currency);
        _iconCurrencySlot.Color = _textCount!.Color = CurrencyIcon.CurrencyColor(currency);
        _textCount.Text = count;
    }

    /// <summary>
    /// Shows what the item restores: the icon is that of the stat and the number is its bonus. For
    /// instance, a count of 3 with a bonus of 50 shows 50 on the item line and 3 on the pieces
    /// label.
    /// </summary>
    private void ShowItem()
    {
        var held = _product!.bank_item_rewards.Select(r => r.item?.item_inventory).FirstOrDefault(i => i != null);
        // A gap anywhere in the chain, from the reward to the template's action, hides the whole
        // item line instead of showing old values.
        if (held == null || ItemTemplates.Instance.GetTemplate(held.item_id)?.action?.action_restore_dynamic_stat is not { } restores)
        {
            _itemContainer!.SetActive(false);
            return;
        }
        _iconItemSlot!.Sprite = ItemIcon.ItemSprite(restores.stat_id);
        _textItemCount!.Text = restores.stat_bonus.ToString(CultureInfo.InvariantCulture);
        _itemLabel!.SetActive(held.count >= WorthCounting);
        _itemsCount!.Text = Localization.Join($"{held.count} {Localization.GetText("inventory.piece")}");
    }

    /// <summary>
    /// The first kind of payment found wins, in the order store, gold, advert, free. A good with
    /// none of them loses its key and is logged.
    /// </summary>
    private void ShowPrice(Price? price, BankTopBarTab tab)
    {
        // Switched on again at each redraw, because the last branch may have hidden it for an
        // earlier good.
        _buyBtn!.Object.SetActive(true);
        if (price?.price_inapp is { } store)
        {
            var text = MyIAP.instance.GetLocalizedPriceString(store.title);
            // An empty price text means the store does not know the product: the key then says so
            // and cannot be pressed. A later UpdateVisual asks again and can enable it.
            _buyBtn.SetBtnInapp(text.Length > 0 ? text : Localization.GetText("iap.product.not_found"), text.Length > 0);
        }
        else if (price?.price_hard != null) _buyBtn.SetBtnCurrency(price);
        else if (price?.price_ads is { } advert) _buyBtn.SetBtnInapp(Localization.GetText(advert.button_text), true);
        else if (price?.price_free is { } free) _buyBtn.SetBtnInapp(free.button_text, true);
        else
        {
            _buyBtn.Object.SetActive(false);
            Log.Error($"Для слота раздела {tab} отсутствует информация о типе оплаты");
        }
    }
}

/// <summary>The key with the price: a store's text, or an amount of a currency.</summary>
public sealed class UIBankButton : Component
{
    public UiButton? _inappButton;
    public UiLabel? _textInapp;
    public UIButtonCurrency? _uiButtonCurrency;

    public void SetBtnInapp(string text, bool interactable)
    {
        _uiButtonCurrency!.Object.SetActive(false);
        _inappButton!.Object.SetActive(true);
        _inappButton.Interactable = interactable;
        _textInapp!.Text = text;
    }

    public void SetBtnCurrency(Price price)
    {
        _inappButton!.Object.SetActive(false);
        _uiButtonCurrency!.Object.SetActive(true);
        _uiButtonCurrency.Set(price);
        // The key's own sound is off, since UIBankSlot.OnClick plays the one for the purchase.
        _uiButtonCurrency.SetSound(false);
        _uiButtonCurrency.SetShineOff();
        _uiButtonCurrency.OneShine();
    }
}
