/*
 * Lets the player browse styling categories, try items on the displayed truck, and buy or wear
 * them. SelectCategory fills the item list, works out the default and the installed item and
 * passes one to SelectTemplate, which dresses only the display. Buying and wearing send messages,
 * and the server's answer comes back through Refresh. BtnLobby goes back one level at a time and
 * has DressDisplays replace the trial with what is really worn. The choice in template also tells
 * whether a trial is on, so leaving a category must clear it.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.UI;
using R3;

namespace Haulvane.Game.Garage;

/// <summary>The looks of the player's truck. A category shows its parts, and the truck tries on what is chosen; leaving the category takes the trial off.</summary>
public sealed class UIStylingWindow : ManagedShowable
{
    public UIImprovementsController? UIImprovementsController;
    public UIStylingCategorySlotScroll? categoryScroll;
    public UIStylingTemplateSlotScroll? templateScroll;
    public UIStylingBtns? stylingBtns;
    public UIShopSwitcherButton? StylingButton;

    /// <summary>The tabs between looks and upgrades; gone while a category is open.</summary>
    public SceneObject? TabButtons;
    public SceneObject? StylingBottomScroll;

    /// <summary>
    /// Stays set after the return to the list; whether a category is open is read from the list's
    /// object instead.
    /// </summary>
    [NotScene] private StylingCategory? category;
    /// <summary>
    /// template is what is tried on, defaultStying what the truck came with in this category, and
    /// installStying what it wears. The last two hold only for the category opened last.
    /// </summary>
    [NotScene] private StylingTemplate? template, defaultStying, installStying;
    private readonly SerialDisposable reloadDisposables = new();

    public StylingCategory? CurrentCategory => category;

    private LobbyController Lobby => UIImprovementsController!.lobbyController;

    public void Init()
    {
        Type = CurrentWindow.WindowType.STYLING;
        template = null;
        categoryScroll!.Initialized(StylingCategoryTemplates.Instance.Templates);
        ShowCategories();
    }

    public override void BeforeShow()
    {
        Lobby.SetView(CurrentWindow.WindowType.STYLING);
        // Another quality builds another truck.
        reloadDisposables.Disposable = SettingsData.Quality.Subscribe(_ => { if (template != null) SelectTemplate(template); });
        StylingButton!.Activate();
        StylingBottomScroll!.SetActive(true);
        base.BeforeShow();
    }

    public override void BeforeHide()
    {
        StylingButton?.Deactivate();
        StylingBottomScroll?.SetActive(false);
        base.BeforeHide();
        // Ends the subscription to the quality setting, so a change can't dress the truck while
        // the window is hidden.
        reloadDisposables.Disposable = null;
    }

    /// <summary>
    /// True while the list of categories shows, which means that no single category is open.
    /// </summary>
    public bool IsCategoryOpen() => categoryScroll!.Object.ActiveSelf;

    /// <summary>What the server has changed.</summary>
    public void Refresh()
    {
        // In an open category everything is worked out anew, and the choice returns to the
        // installed item, or to the first one if that isn't listed.
        if (IsCategoryOpen()) DressDisplays(); else SelectCategory(category);
    }

    public void SelectCategory(StylingCategory? chosen)
    {
        if (chosen == null) return;
        var truck = PlayerTrucksList.ActiveTruckId;
        var items = StylingTemplates.Instance.GetTemplateInCategory(chosen.id, truck);
        // A category with nothing for this truck is ignored before any state changes, so the list
        // stays on screen.
        if (items.Count == 0) return;
        category = chosen;
        categoryScroll!.Object.SetActive(false);
        templateScroll!.SetActive(true);
        stylingBtns!.Show();
        TabButtons!.SetActive(false);
        // Comes before UpdateVisual, SetSelect and GetTemplateFirst, which all work on the filled
        // slots.
        templateScroll.Initialized(chosen, items);

        var defaults = TruckTemplates.Instance.GetTruck(truck)?.truck_default_stying ?? [];
        // A truck's defaults span several categories, so the first one found among these items
        // counts. With defaults 11 and 42 and items 40, 41 and 42, it is 42; with no match it is
        // null.
        defaultStying = defaults.Select(d => items.Find(i => i.id == d.styling_id)).FirstOrDefault(i => i != null);
        // A colour of another finish is worn too.
        var rivals = TruckPaintCatalog.IsPaintCategory(chosen.id) ? StylingTemplates.Instance.Templates.Where(t => t.truck_id == truck && t.shop_category == StylingType.Colour) : items;
        // Without an active item the truck wears its default, which may be null.
        installStying = rivals.FirstOrDefault(t => PlayerStyling.GetStyling(t.id) is { IsActive: true }) ?? defaultStying;
        templateScroll.UpdateVisual(installStying);
        // A worn colour of another finish isn't in this list, and then the first slot is tried on
        // instead.
        var first = installStying != null && items.Contains(installStying) ? installStying : templateScroll.GetTemplateFirst()!;
        SelectTemplate(first);
        Lobby._lobbyCamera!.ZoomCamera(first.shop_category);
    }

    /// <summary>Tries it on.</summary>
    public void SelectTemplate(StylingTemplate chosen)
    {
        Log.Temp($"{chosen.id} {Localization.GetText(chosen.title)}");
        template = chosen;
        // Needs the default and installed items of this category, so SelectCategory sets both
        // before it comes here.
        stylingBtns!.Set(chosen, defaultStying, installStying);
        templateScroll!.SetSelect(chosen);
        if (Lobby.lobbyView!.GetVehicleByWindow(CurrentWindow.WindowType.STYLING) is { } truck && truck.Exists())
        {
            // Changes the display only; nothing goes to the server until the player buys or
            // selects.
            truck.vehicleQualityController?.StylingInstal(chosen);
            // Follows the dressing, so that parts just added get the layer too.
            TagsAndLayers.SetLayerRecursively(truck.Object, Layers.UI);
        }
        TruckAnalytics.Instance.StylingSelect(chosen);
    }

    public void StylingTemplateBuy()
    {
        // Stops when nothing is tried on or the item has no price.
        if (template is not { price: { } price }) return;
        if (!Balance.CanBuy(price))
        {
            AudioSoundsController.Instance.PlayError();
            UIHooks.ShowInsufficientFunds?.Invoke(Balance.CurrencyType(price), "buy_styling");
            return;
        }
        AudioSoundsController.Instance.PlayInstallTuningEvent();
        TruckAnalytics.Instance._CurrentPurchase = CurrentPurchase.Styling;
        UIImprovementsController!.SendServerMessage(new CM_STYLING_BUY(template.id));
    }

    /// <summary>Puts the chosen item on. To wear what the truck came with, the present one is taken off.</summary>
    public void StylingTemplateSelect()
    {
        if (template == null) return;
        // The server is asked to take an item off by its own id. With default 10 and 25 worn,
        // choosing 10 sends 25, while choosing 30 sends 30. If the default is worn already,
        // nothing is sent.
        if (template.id != defaultStying?.id) Use(template.id);
        else if (installStying != null && installStying != defaultStying) Use(installStying.id);
    }

    public void Use(int stylingId) => UIImprovementsController!.SendServerMessage(new CM_STYLING_USE(stylingId));

    public void BtnLobby()
    {
        // From the list this leaves for the lobby; from an open category it only returns to the
        // list.
        if (IsCategoryOpen())
        {
            UIImprovementsController!.ToLobby();
            DressDisplays();
            return;
        }
        // Cleared so that a later change of quality or language doesn't bring the trial back.
        template = null;
        Lobby.SetCameraAfterRotateStyling();
        ShowCategories();
        DressDisplays();
    }

    protected override void OnEnable() => Localization.instance.UpdateLanguage.Add(UpdateLanguage);

    protected override void OnDisable() => Localization.instance.UpdateLanguage.Remove(UpdateLanguage);

    private void UpdateLanguage()
    {
        categoryScroll!.Initialized(StylingCategoryTemplates.Instance.Templates);
        // The item list translates itself; only the categories and the buttons are left to do
        // here.
        if (template != null) stylingBtns!.Set(template, defaultStying, installStying);
    }

    private void ShowCategories()
    {
        TabButtons!.SetActive(true);
        categoryScroll!.Object.SetActive(true);
        templateScroll!.SetActive(false);
        templateScroll.ResetHorizontalNormalizedPosition();
        // Hides the block message along with the buttons.
        stylingBtns!.Hide();
    }

    /// <summary>All displays of the player's truck wear what it really wears.</summary>
    private void DressDisplays()
    {
        var worn = PlayerStyling.GetActiveTuckStyling(PlayerTrucksList.ActiveTruckId);
        foreach (var window in new[] { CurrentWindow.WindowType.LOBBY_MAIN, CurrentWindow.WindowType.SHOP_UPGRADE, CurrentWindow.WindowType.STYLING })
        {
            // A display without a vehicle is skipped, and the others are still dressed.
            if (Lobby.lobbyView!.GetVehicleByWindow(window) is not { } truck || !truck.Exists()) continue;
            truck.vehicleQualityController?.StylingInstal(worn);
            TagsAndLayers.SetLayerRecursively(truck.Object, Layers.UI);
        }
    }
}
