/*
 * Sells a tow for the price of the current patch, or gives it free to a player who can't pay. The
 * OpenEvacuator event shows the window, and BeforeShow fetches the price and sets the buttons. A
 * paid order only sends CM_EVACUATOR; the server's answer moves the truck and hides the window
 * through UIEvacuatorController. Free help hides it and moves the truck at once, without waiting
 * for an answer.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.UI;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.Progression;

/// <summary>Offers the tow and what it costs. Who can't pay it is pulled out for nothing.</summary>
public sealed class UIEvacuatorWindow : ManagedShowable
{
    /// <summary>Seconds after which an unanswered order may be repeated.</summary>
    private const float Patience = 5;

    public UIEvacuatorController? _uiEvacuatorController;
    public UIButtonCurrency? _btnBuy;

    /// <summary>Where the free help stands, with its words.</summary>
    public SceneObject? _freeHelp;

    private Price? _evacuatorPrice;
    private double orderedAt = double.MinValue;

    public void Init()
    {
        (Type, IsUseBlackout) = (WindowType.EVACUATOR, true);
        AddListener();
    }

    /// <summary>
    /// Stays on from Init until OnDestroy, because the event has to reach a hidden window in order
    /// to open it.
    /// </summary>
    public void AddListener() => Events.instance.AddListener<OpenEvacuator>(OpenEvacuatorListener);

    public void RemoveListener() => Events.instance.RemoveListener<OpenEvacuator>(OpenEvacuatorListener);

    public void OpenEvacuatorListener(OpenEvacuator e)
    {
        if (IsShown) return;
        AudioSoundsController.Instance.PlayClick1("evacuator");
        Show();
    }

    public override void BeforeShow()
    {
        base.BeforeShow();
        UIHooks.ShowTopBar?.Invoke(false);
        _evacuatorPrice = WorldInfo.GetCurrentPatch()?.evacuator_price;
        if (_evacuatorPrice == null) return;
        _btnBuy!.Set(_evacuatorPrice, Localization.GetText("evacuator.btn.onroad", true));
        // ClickBuyBtn plays its own sound, coins or error, so the button's is switched off.
        _btnBuy.SetSound(false);
        _freeHelp!.SetActive(!Balance.CanBuy(_evacuatorPrice));
        orderedAt = double.MinValue;
    }

    public override void BeforeHide()
    {
        // Read before the base call, which may change it. The controller hides the window at
        // start, and one that was never open must leave the top bar alone.
        var wasShown = IsShown;
        base.BeforeHide();
        if (wasShown) UIMainTopBarController.Instance?.HideMainTopBar();
    }

    public void ClickBuyBtn()
    {
        // Pressed twice, it is still one tow.
        if (_evacuatorPrice == null || Time.UnscaledNow - orderedAt < Patience) return;
        if (!Balance.CanBuy(_evacuatorPrice))
        {
            AudioSoundsController.Instance.PlayError();
            UIHooks.ShowInsufficientFunds?.Invoke(Balance.CurrencyType(_evacuatorPrice), "evacuator");
            return;
        }
        if (_evacuatorPrice.GetAmount() > 0) AudioSoundsController.Instance.PlayCoins();
        // Unscaled time, so a halted game doesn't lengthen the wait. After an order at 100, a
        // press at 103 is ignored and one at 105 goes through.
        orderedAt = Time.UnscaledNow;
        _uiEvacuatorController!.SendServerMessage(new CM_EVACUATOR());
    }

    /// <summary>A player without money must not be stuck for good.</summary>
    public void ClickFreeHelp()
    {
        // Asked again at the click, since money may have come in after BeforeShow decided whether
        // the help is shown.
        if (_evacuatorPrice != null && Balance.CanBuy(_evacuatorPrice)) return;
        AudioSoundsController.Instance.PlayAcceptPositive();
        Hide();
        _uiEvacuatorController!.Evacuation();
    }

    public void Close() => Hide();

    protected override void OnDestroy()
    {
        base.OnDestroy();
        RemoveListener();
    }
}
