/*
 * Shows the parts of the active truck, lets one be chosen, and asks the server to raise it or to
 * cut its wait short. UpdateImprovements is the centre: it reads the truck from PlayerTrucksList,
 * fills the units and the characteristics, and chooses the same part again through SetUnit, which
 * sets button and preview. Sending a purchase changes no level here; the page follows when a
 * packet leads to UpdateImprovement or UpdateImprovements. Init has to run before the first show,
 * because it builds the units that are filled then.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.UI;
using Haulvane.Protocol;

namespace Haulvane.Game.Garage;

/// <summary>The parts of the player's truck. Each is raised level by level; the best levels stay in the workshop for a while.</summary>
public sealed class UIUpgradeWindow : ManagedShowable
{
    public UIImprovementsController? UIImprovementsController;
    public UIUpgradeUnitController? _upgradeUnitController;
    public UITruckCharacteristic? _truckCharacteristic;
    public UIUpgradeBtns? _uiUpgradeBtns;
    public UIMoveWindowHorizontal? _characteristicsWindow;
    public UIShopSwitcherButton? UpgradeButton;

    public UIBlockWindow? uiBlockWindow;

    /// <summary>The strip of parts.</summary>
    public SceneObject? UpgradeBottomScroll;

    [NotScene] private PlayerTruckInfo? _truckData;
    [NotScene] private UIUpgradeUnit? _currentUnit;

    public void Init()
    {
        Type = CurrentWindow.WindowType.SHOP_UPGRADE;
        _currentUnit = null;
        _upgradeUnitController!.CreateUpgradeUnit();
        _characteristicsWindow!.Initialize(true);
        _characteristicsWindow.CloseWindowImmediately(false);
    }

    public override void BeforeShow()
    {
        UpdateImprovements();
        UIImprovementsController!.lobbyController.SetView(CurrentWindow.WindowType.SHOP_UPGRADE);
        UpgradeButton!.Activate();
        UpgradeBottomScroll!.SetActive(true);
        ShowCharacteristics();
        base.BeforeShow();
    }

    public override void BeforeHide()
    {
        base.BeforeHide();
        UpgradeButton?.Deactivate();
        UpgradeBottomScroll?.SetActive(false);
        _characteristicsWindow?.CloseWindowImmediately(true);
        uiBlockWindow?.Hide();
    }

    /// <summary>Everything as the server has said it last; the chosen part stays chosen.</summary>
    public void UpdateImprovements()
    {
        _truckData = PlayerTrucksList.GetActiveTruck();
        if (_truckData == null) return;
        _upgradeUnitController!.SetTruck(_truckData);
        _truckCharacteristic!.SetImprovement(_truckData, null);
        var chosen = _currentUnit;
        // Cleared first, because SetUnit takes the chosen part given again as a wish to drop it:
        // the choice would be lost at a redraw.
        _currentUnit = null;
        SetUnit(chosen);
    }

    /// <summary>One for another truck is of no concern here.</summary>
    public void UpdateImprovement(ImprovementInfo improvement)
    {
        // Looks the id up among the active truck's improvements, so the player data must hold the
        // new one before this is called; with no active truck nothing is redrawn.
        if (PlayerTrucksList.GetActiveTruck()?.Improvements.ContainsKey(improvement.ImprovementId) == true) UpdateImprovements();
    }

    /// <summary>The chosen one again: none is chosen any more.</summary>
    public void SetUnit(UIUpgradeUnit? unit)
    {
        if (_currentUnit != null && unit == _currentUnit)
        {
            _currentUnit = null;
            // The redraw runs with no part chosen, so the button is hidden and the characteristics
            // lose their preview.
            UpdateImprovements();
            return;
        }
        _currentUnit?.SelectDetailType(false);
        _currentUnit = unit;
        // A notice about a low truck level belongs to the part chosen before, so it goes with a
        // new choice or a redraw.
        uiBlockWindow!.Hide();
        _uiUpgradeBtns!.SetImprovement(unit);
        if (unit == null) return;
        unit.SelectDetailType(true);
        // Previews the next level; at the top GetNextImprovement gives the held level itself.
        _truckCharacteristic!.SetImprovement(_truckData!, unit.GetNextImprovement() is { } next ? new(next, 0) : null);
    }

    public void BuySelectImprovement()
    {
        // CanPay stands last because it plays sounds and may report missing funds. At the top
        // level next is the held level, but UIUpgradeBtns shows no buy button then.
        if (_currentUnit?.GetNextImprovement() is not { price: { } price } next || !CanPay(price)) return;
        TruckAnalytics.Instance._SoftSpentReason = SoftSpentReason.buy_upgrade;
        UIImprovementsController!.SendServerMessage(new CM_IMPROVEMENT_BUY(next.id));
    }

    /// <summary>Takes the chosen part out of the workshop before its time.</summary>
    public void SkipSelectImprovement(Price price)
    {
        if (_currentUnit?.GetCurrentImprovement() is { } current && CanPay(price))
            UIImprovementsController!.SendServerMessage(new CM_IMPROVEMENT_SKIP_TIMER(PlayerTrucksList.ActiveTruckId, current.id));
    }

    /// <summary>The server has refused: better parts need a truck that has seen more of the road.</summary>
    public void ShowLowTruckLevel()
    {
        AudioSoundsController.Instance.PlayError();
        if (_currentUnit?.GetNextImprovement() is { } next && _truckData != null)
            uiBlockWindow!.Show(Localization.GetText("truckshop.trailer.unavailable"), Localization.Format("upgrade_need_truck_level", _truckData.Template.GetFullName(), next.truck_level_required));
    }

    public void ShowCharacteristics() => _characteristicsWindow!.MoveWindow(null);

    public void BtnLobby() => UIImprovementsController!.ToLobby();

    /// <summary>
    /// A redraw sets the names and captions again in the new language.
    /// </summary>
    protected override void OnEnable() => Localization.instance.UpdateLanguage.Add(UpdateImprovements);

    protected override void OnDisable() => Localization.instance.UpdateLanguage.Remove(UpdateImprovements);

    /// <summary>
    /// Answers and also reacts: the install sound on yes, the error sound and the call for missing
    /// funds on no. It deducts nothing itself.
    /// </summary>
    private static bool CanPay(Price price)
    {
        if (Balance.CanBuy(price))
        {
            AudioSoundsController.Instance.PlayInstallTuningEvent();
            return true;
        }
        AudioSoundsController.Instance.PlayError();
        UIHooks.ShowInsufficientFunds?.Invoke(Balance.CurrencyType(price), "buy_improvement");
        return false;
    }
}
