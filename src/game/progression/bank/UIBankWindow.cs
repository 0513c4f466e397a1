/*
 * Holds the bank's current category and keeps tabs, goods and top bar in step with it. ShowBank
 * opens the window and selects by id; tab clicks and pulls of the row arrive at the overload that
 * takes a BankObject, where the selection really changes. BuyGoodSend sends a purchase through the
 * controller, after the store's payment or a check of the balance.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.Publisher;
using Haulvane.Game.UI;

namespace Haulvane.Game.Progression;

/// <summary>Gold for money, money for gold, and supplies. The premium edition has no bank.</summary>
public sealed class UIBankWindow : ManagedShowable
{
    public UIBankController? _uiBankController;
    public UIBankTopBar? _topBar;
    public UIBankSlotScroll? _slotScroll;
    private bool _isInitialize;

    [field: NotScene] public BankTopBarTab GetActiveStateMenu { get; private set; }
    [field: NotScene] public BankObject? SelectedBankObj { get; private set; }

    public void Init()
    {
        // Both the controller and SelectBankObject call this; the flag makes the later calls do
        // nothing.
        if (_isInitialize) return;
        _isInitialize = true;
        Type = CurrentWindow.WindowType.BANK;
        _topBar!.Initialize(BankTemplates.Instance.Templates);
    }

    public void ShowBank(BankTopBarTab tab)
    {
        if (BuildSettings.Get.IsPremiumEdition) return;
        if (!IsShown) Show();
        UIHooks.ShowTopBar?.Invoke(GameHooks.IsGarageActive());
        SelectBankObject((int)tab);
    }

    /// <summary>Also one that is switched off; an unknown id leads to the first tab.</summary>
    public void SelectBankObject(int tab)
    {
        Init();
        var category = Array.Find(BankTemplates.Instance.Templates, b => b.id == tab) ?? _topBar!.Categories.FirstOrDefault();
        // The category already open keeps its slots and gets new texts and prices; another one
        // refills the row.
        if (category == SelectedBankObj) _slotScroll!.UpdateVisual(); else if (category != null) SelectBankObject(category);
        _topBar!.UpdateVisual();
        LightKey();
    }

    public void SelectBankObject(BankObject category)
    {
        // A second click on the open tab changes nothing, so the row is not filled anew.
        if (category == SelectedBankObj) return;
        (SelectedBankObj, GetActiveStateMenu) = (category, (BankTopBarTab)category.id);
        _topBar!.SetSelect(category);
        // Comes after the new selection is stored, because the slots read GetActiveStateMenu while
        // they are filled.
        _slotScroll!.SetBankGoods(category);
        LightKey();
    }

    public void NextSelect() => Step(1);
    public void PreviousSelect() => Step(-1);

    /// <summary>What is paid for in the store is asked of the server once it is paid, be this window open or not.</summary>
    public void BuyGoodSend(BankItem good)
    {
        if (BuildSettings.Get.IsPremiumEdition || SelectedBankObj is not { } category) return;
        // Copied now, because Send may run after the store's payment, when another category may be
        // selected.
        var (categoryId, itemId) = (category.id, good.id);
        if (good.IsIAP) MyIAP.instance.Buy(good.price!.price_inapp!.title).OnBuy(Send);
        else if (Balance.CanBuy(good.price)) Send();
        else UIHooks.ShowInsufficientFunds?.Invoke(Balance.CurrencyType(good.price!), "bank_item");

        void Send() => _uiBankController!.SendServerMessage(new CM_BANK_BUY(categoryId, itemId));
    }

    public void ClickClose()
    {
        Hide();
        AudioSoundsController.Instance.PlayClick1("bank close");
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _topBar?.Clear();
        _slotScroll?.Clear();
    }

    /// <summary>
    /// Categories that are neither money nor gold, such as ITEM, pass None.
    /// </summary>
    private void LightKey() => UIMainTopBarController.Instance?.UIMainTopBarWindow!.SetBankCounter(this, GetActiveStateMenu switch
    {
        BankTopBarTab.SOFT => CurrencyType.Soft,
        BankTopBarTab.HARD => CurrencyType.Hard,
        _ => CurrencyType.None,
    });

    private void Step(int by)
    {
        var categories = _topBar!.Categories;
        // -1 also for a selected category that has no tab; stepping from there does nothing.
        var place = SelectedBankObj == null ? -1 : categories.IndexOf(SelectedBankObj);
        // The ends do not wrap: with three categories, a step of 1 from place 2 gives 3 and is
        // ignored.
        if (place >= 0 && place + by >= 0 && place + by < categories.Count) SelectBankObject(categories[place + by]);
    }
}
