/*
 * Keeps the buy button in step with the chosen trailer and plays the notice for a raised level.
 * UIShopTrailerWindow calls SetTrailer whenever it redraws; a press goes back to that window, to
 * buy if the button is active and otherwise to explain what is missing.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.UI;

namespace Haulvane.Game.Garage;

/// <summary>Buys the chosen trailer, or its next level.</summary>
public sealed class UIShopTrailerBtns : Component
{
    public UIShopTrailerWindow? shopTrailerWindowController;
    public UIButtonCurrency? btnBuy;

    public void SetTrailer(TrailerTemplate trailer)
    {
        var level = UIShopTrailerWindow.TargetLevel(trailer);
        var price = trailer.GetLevel(level)?.price;
        // At the highest level, say 5, the target is 6; a level without a price takes the button
        // away.
        btnBuy!.Object.SetActive(price != null);
        if (price == null) return;
        btnBuy.SetSound(false);
        btnBuy.Set(price, Localization.GetText(PlayerTrailerList.HasTrailer(trailer.id) ? "upgrade" : "purchase", true));
        btnBuy.SetActivate(trailer.IsAvailable(level));
    }

    public void ClickBtnBuy()
    {
        if (btnBuy!.IsDoublePress()) return;
        if (btnBuy.IsActive.Value) { shopTrailerWindowController!.BuySelectTrailer(); return; }
        AudioSoundsController.Instance.PlayError();
        shopTrailerWindowController!.ShowBlockAnimation();
    }
}

/// <summary>A word of joy over a trailer that has grown.</summary>
public sealed class UIShopTrailerLevelUp : Component
{
    /// <summary>
    /// In seconds. The fading out begins after 0.8 + 1.5 = 2.3, just when UIShopTrailerWindow.DELAY
    /// ends the display of the gain.
    /// </summary>
    private const float TIME_START = 0.8f, TIME_STAY = 1.5f, TIME_END = 2;

    public UiGroup? group;
    private Tween? fading;

    public void Show()
    {
        // Ends a notice that is still running, whose OnComplete would otherwise hide the new one
        // too early.
        Hide();
        Object.SetActive(true);
        group!.Opacity = 0;
        fading = Tweens.Sequence().Append(Tweens.Fade(group, 1, TIME_START)).Append(TIME_STAY).Append(Tweens.Fade(group, 0, TIME_END)).Unscaled().BindTo(this).OnComplete(Hide);
    }

    public void Hide()
    {
        fading?.Kill();
        fading = null;
        if (Object.Exists()) Object.SetActive(false);
    }
}
