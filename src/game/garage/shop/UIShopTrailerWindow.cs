/*
 * Runs the trailer tab: the list, the values, the buy button and the trailer on view. BeforeShow
 * fills the list and makes a first choice; SelectTrailer keeps it, has the trailer created and
 * redraws through UpdateVisual. BuySelectTrailer just sends a request: the server's answer comes
 * through UIShopSocketController to AddTrailer or UpdateTrailer, which redraw. For a turn of the
 * camera the panels are hidden, and ShowAfterRotation brings them back.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.UI;
using R3;

namespace Haulvane.Game.Garage;

/// <summary>Trailers are bought at their lowest level and raised by one at a time.</summary>
public sealed class UIShopTrailerWindow : ManagedShowable
{
    /// <summary>How long the gain of a new level is shown.</summary>
    public const float DELAY = 2.3f;

    public UIShopWindow? uiShopWindow;
    public UIShopTrailerSlotScroll? slotScroll;
    public UIShopTrailerBtns? ShopBtns;
    public UIShopTrailerLevelUp? levelUp;
    public UITrailerCharacteristic? characteristic;
    public SceneObject? trailerWindows, trailerBottom;
    public UIBlockWindow? uiBlockWindow;

    /// <summary>Holds the values.</summary>
    public UIPanelMove? UIPanelMove;

    /// <summary>
    /// Null from Init until the first choice; redrawing, buying and explaining then do nothing.
    /// </summary>
    [NotScene] private TrailerTemplate? selectTrailer;
    /// <summary>
    /// Holds the timer that ends the display of a gain.
    /// </summary>
    private readonly SerialDisposable disposables = new();

    private LobbyController Lobby => uiShopWindow!.lobbyController;

    /// <summary>The level that a purchase would bring.</summary>
    public static int TargetLevel(TrailerTemplate trailer) => PlayerTrailerList.GetTrailer(trailer.id) is { } owned ? owned.Level.Value + 1 : trailer.GetMinLevel();

    public void Init()
    {
        Type = CurrentWindow.WindowType.SHOP_TRAILER;
        selectTrailer = null;
    }

    public override void BeforeShow()
    {
        levelUp!.Hide();
        trailerWindows!.SetActive(true);
        trailerBottom!.SetActive(true);
        uiShopWindow!.UILobbyController.HideAllInfoQuick();
        Lobby.SetView(CurrentWindow.WindowType.SHOP_TRAILER);
        slotScroll!.SetTrailers(TrailerTemplates.Instance.Templates);
        Localization.instance.UpdateLanguage.Add(UpdateLanguage);
        var shown = Lobby.lobbyView!.CurrentTrailerID;
        // The trailer already on view is kept if it has a template and a model; otherwise the
        // first of the list is taken, and with an empty list nothing is chosen.
        if ((shown > 0 ? TrailerTemplates.Instance.GetTrailer(shown) : null) is { trailer_prefab: not "None" } there) SelectTrailer(there, false);
        else if (slotScroll.GetFirstTrailer() is { } first) SelectTrailer(first, false);
        UIPanelMove!.Show();
        // The button belongs to the shop window and outlasts the tab, so older handlers are
        // cleared before this tab adds its own.
        uiShopWindow.RotationBackButton!.RemoveAllClicks();
        uiShopWindow.RotationBackButton.OnClick(ShowInterfaceAfterRotatation);
        base.BeforeShow();
    }

    public override void BeforeHide()
    {
        base.BeforeHide();
        Localization.instance.UpdateLanguage.Remove(UpdateLanguage);
        // Stops the timer of UpdateTrailer, which would otherwise redraw a closed tab.
        disposables.Disposable = null;
        levelUp?.Hide();
        uiBlockWindow?.Hide();
        trailerWindows?.SetActive(false);
        trailerBottom?.SetActive(false);
        slotScroll?.Clear();
        UIPanelMove?.SetHide();
    }

    /// <param name="showDelta">What the last level has brought, not what the next one would.</param>
    public void SelectTrailer(TrailerTemplate trailer, bool showDelta)
    {
        // Choosing the same trailer again just redraws; it isn't created anew.
        if (selectTrailer?.id != trailer.id) Lobby.CreateTrailer(trailer.id);
        selectTrailer = trailer;
        UpdateVisual(showDelta);
        // The target is one above the owned level, so it passes the end at the highest: owned at 5
        // of 5 gives 6, which is brought back to 5. ShowBlockAnimation limits it in the same way.
        if (trailer.IsAvailable(Math.Min(TargetLevel(trailer), trailer.GetMaxLevel()))) uiBlockWindow!.Hide(); else ShowBlockAnimation();
    }

    public void SelectTrailerForce(int trailerId) { if (TrailerTemplates.Instance.GetTrailer(trailerId) is { } trailer) SelectTrailer(trailer, false); }

    public void UpdateVisual(bool showDelta)
    {
        if (selectTrailer is not { } trailer) return;
        slotScroll!.SelectTrailer(trailer);
        ShopBtns!.SetTrailer(trailer);
        characteristic!.SetTrailer(trailer, showDelta, true);
    }

    public void BuySelectTrailer()
    {
        // Stops here if nothing is chosen or the target level has no entry or no price, as when
        // the trailer is fully raised.
        if (selectTrailer is not { } trailer || trailer.GetLevel(TargetLevel(trailer)) is not { price: { } price } target) return;
        if (!Balance.CanBuy(price))
        {
            AudioSoundsController.Instance.PlayError();
            UIHooks.ShowInsufficientFunds?.Invoke(Balance.CurrencyType(price), "buy_trailer");
            return;
        }
        var analytics = TruckAnalytics.Instance;
        if (PlayerTrailerList.HasTrailer(trailer.id))
        {
            AudioSoundsController.Instance.PlayInstallTuningEvent();
            (analytics._SoftSpentReason, analytics._CurrentPurchase) = (SoftSpentReason.buy_trailer_upgrade, CurrentPurchase.TrailerUpgrade);
        }
        else
        {
            AudioSoundsController.Instance.PlayBigPurchasePricep();
            (analytics._SoftSpentReason, analytics._CurrentPurchase) = (SoftSpentReason.buy_trailer, CurrentPurchase.Trailer);
        }
        // Nothing is marked as owned here; list and values change when the server's packet
        // arrives.
        uiShopWindow!.uiShopController!.SendServerMessage(new CM_TRAILER_BUY(trailer.id, target.level));
    }

    /// <summary>Says why the trailer can't be bought or raised.</summary>
    public void ShowBlockAnimation()
    {
        if (selectTrailer is not { } trailer) return;
        var level = Math.Min(TargetLevel(trailer), trailer.GetMaxLevel());
        var unavailable = Localization.GetText("truckshop.trailer.unavailable");
        // The first reason that applies is the one told: a world not yet opened, then the player's
        // level, then money. If none applies, the block window is left as it is.
        if (trailer.GetMissingPatch is { } world) uiBlockWindow!.Show(unavailable, Localization.Format("need_to_open", Localization.GetText("patches." + world.title)));
        else if (!trailer.IsAvailableForPlayerLevel(level))
        {
            var isOwned = PlayerTrailerList.HasTrailer(trailer.id);
            uiBlockWindow!.Show(isOwned ? Localization.GetText(trailer.title) : unavailable, Localization.Format(isOwned ? "trailer.next_upgrade" : "truck.need.player.level", trailer.GetUnlockConditionsMinLevel(level)));
        }
        else if (!Balance.CanBuy(trailer.GetLevel(level)?.price)) uiBlockWindow!.Show(Localization.GetText("need.money"), Localization.GetText("need.money.do.quest"));
    }

    public void AddTrailer(int trailerId)
    {
        // Slots must learn of the new ownership before UpdateVisual colours them by it.
        slotScroll!.UpdateContent();
        Preferences.SetInt("Last_Trailer_Bought", trailerId);
        // The player may look at another one by now.
        UpdateVisual(false);
    }

    public void UpdateTrailer(int trailerId)
    {
        slotScroll!.UpdateContent();
        // The packet may concern a trailer that is no longer chosen; then there is a plain redraw,
        // without notice or gain.
        if (selectTrailer?.id != trailerId) { UpdateVisual(false); return; }
        levelUp!.Show();
        UpdateVisual(true);
        // A further level within the 2.3 seconds replaces the timer, so its gain is shown for the
        // full time.
        disposables.Disposable = Clocks.Unscaled.After(DELAY, () => UpdateVisual(false));
    }

    /// <summary>
    /// Hides this tab's own panels and nothing else; ShowAfterRotation also brings back the top bar
    /// and the shop's bottom.
    /// </summary>
    public void HideWindowsBeforeRotation()
    {
        UIPanelMove!.Hide();
        uiBlockWindow!.Hide();
        trailerWindows!.SetActive(false);
    }

    public void ShowWindowsAfterRotation() => trailerWindows!.SetActive(true);

    public void ShowInterfaceAfterRotatation()
    {
        uiShopWindow!.rotationWindow!.SetActive(false);
        Lobby.ShowAfterRotate(ShowAfterRotation);
    }

    public void ShowAfterRotation()
    {
        UIHooks.ShowTopBar?.Invoke(true);
        uiShopWindow!.bottom!.Show();
        ShowWindowsAfterRotation();
        UIPanelMove!.Show();
    }

    private void UpdateLanguage()
    {
        slotScroll!.UpdateContent();
        UpdateVisual(false);
    }
}
