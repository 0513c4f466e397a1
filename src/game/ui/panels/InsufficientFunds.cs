/*
 * Hooks itself in at the start as the answer to a payment that fails for lack of money, and opens
 * the bank on the page of the missing currency.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.UI;

/// <summary>Who can't pay is led to the bank.</summary>
internal static class InsufficientFunds
{
    [AtStart(StartPhase.First)]
    private static void Register() => UIHooks.ShowInsufficientFunds = Show;

    /// <param name="fromWindow">Where he wanted to pay.</param>
    private static void Show(CurrencyType currency, string fromWindow)
    {
        // Without a bank to open, a short notice has to do.
        if (UIHooks.OpenBank is not { } bank) { UISystemMessage.instance.ShowText(Localization.GetText("need.money")); return; }
        var isSoft = currency == CurrencyType.Soft;
        // Whatever is not Soft goes to the Hard page.
        bank(isSoft ? CurrencyType.Soft : CurrencyType.Hard);
        TruckAnalytics.Instance.LogEvent("BANK_PAGE_OPEN", ("from", (isSoft ? "soft" : "hard") + "_insufficiently"), ("from_window", fromWindow));
    }
}
