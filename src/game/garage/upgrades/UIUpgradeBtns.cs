/*
 * Drives the one button for the chosen part. SetImprovement decides whether it buys the next level
 * or skips the wait; a click goes back to UIUpgradeWindow, which checks the balance and sends the
 * message. While a skip is offered, OnFrame works out the units of time left and redraws the price
 * when their number changes.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.UI;

namespace Haulvane.Game.Garage;

public enum UpgradeButtonState { Buy = 0, Skip = 1 }

/// <summary>Sells the next level of the chosen part, or the end of the wait for the last one.</summary>
public sealed class UIUpgradeBtns : Component
{
    public UIUpgradeWindow? _upgradeWindow;
    public UIButtonCurrency? _btnUpgrade;

    [NotScene] private UIUpgradeUnit? _currentUnit;
    private UpgradeButtonState _currentState;
    private int _shownUnits;

    public void SetImprovement(UIUpgradeUnit? unit)
    {
        _currentUnit = unit;
        // Hidden first, so the early returns below leave no button: for no part, and for a part
        // without a priced next level, such as level 3 of 3, where level 4 is not in the table.
        _btnUpgrade!.Hide();
        if (unit == null) return;
        _currentState = unit.IsInWorkshop ? UpgradeButtonState.Skip : UpgradeButtonState.Buy;
        var next = unit.ImprovementTemplates.GetValueOrDefault(unit.CurrentImprovementLevel + 1);
        if (_currentState == UpgradeButtonState.Buy && next?.price == null) return;
        _btnUpgrade.Show();
        _btnUpgrade.SetSound(false);
        _btnUpgrade.SetActivate(true);
        if (_currentState == UpgradeButtonState.Buy) _btnUpgrade.Set(next!.price!, Localization.GetText("upgrade", true));
        else ShowSkip(unit);
    }

    /// <summary>Whole units of time that are left. Less than one is free.</summary>
    public static int SkipUnits(TruckImprovementTemplate template, int secondsLeft) => template.min_skip_minutes_unit == 0 ? 0 : Math.Max(0, secondsLeft) / 60 / template.min_skip_minutes_unit;

    /// <summary>
    /// With a unit of 10 minutes at 5 hard, 1500 seconds are 25 minutes, two whole units, so 10
    /// hard; 590 seconds are 9 minutes, no whole unit, so 0. A currency that the unit price lacks
    /// stays null.
    /// </summary>
    public static Price SkipPrice(TruckImprovementTemplate template, int secondsLeft)
    {
        var (unit, units) = (template.min_skip_minutes_unit_price, SkipUnits(template, secondsLeft));
        return new()
        {
            price_hard = unit?.price_hard is { } hard ? new() { amount = hard.amount * units } : null,
            price_soft = unit?.price_soft is { } soft ? new() { amount = soft.amount * units } : null,
        };
    }

    /// <summary>
    /// The skip price is worked out anew at the click, so the balance is checked against the time
    /// left now and not against the label.
    /// </summary>
    public void ClickBtnBuy()
    {
        if (_btnUpgrade!.IsDoublePress()) return;
        if (_currentState == UpgradeButtonState.Buy) _upgradeWindow!.BuySelectImprovement();
        else if (_currentUnit is { } unit && Price(unit) is { } price) _upgradeWindow!.SkipSelectImprovement(price);
    }

    /// <summary>The price falls while one looks at it.</summary>
    protected override void OnFrame()
    {
        if (_currentState != UpgradeButtonState.Skip || _currentUnit is not { IsInWorkshop: true } unit || !unit.Exists()) return;
        if (unit.GetCurrentImprovement() is { } current && SkipUnits(current, ServerTime.GetTimeToInstall(unit.LastInstallTime)) != _shownUnits) ShowSkip(unit);
    }

    private static Price? Price(UIUpgradeUnit unit) => unit.GetCurrentImprovement() is { } current ? SkipPrice(current, ServerTime.GetTimeToInstall(unit.LastInstallTime)) : null;

    private void ShowSkip(UIUpgradeUnit unit)
    {
        if (unit.GetCurrentImprovement() is not { } current || Price(unit) is not { } price) return;
        _shownUnits = SkipUnits(current, ServerTime.GetTimeToInstall(unit.LastInstallTime));
        _btnUpgrade!.Set(price, Localization.GetText("integrity.finish", true));
    }
}
