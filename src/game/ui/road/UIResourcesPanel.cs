/*
 * Shows the player's energy, durability and fuel on three optional gauges. Waking prepares each
 * gauge's listeners and presses, while the resources themselves are attached in Bind, when
 * ResourcesCreated fires. A timer on the scaled clock also refreshes the fills four times a second
 * from waking on.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Truck;
using R3;

namespace Haulvane.Game.UI;

/// <summary>How much fuel, strength and durability are left. Each gauge leads to what fills it.</summary>
public sealed class UIResourcesPanel : Component
{
    public UIDashboardResourceIndicator? EnergyIndicator, DamageIndicator, FuelIndicator;

    protected override void OnWake()
    {
        PlayerResourceData.ResourcesCreated += Bind;
        SetUp(EnergyIndicator, PlayerResourceData.EnergyID);
        SetUp(DamageIndicator, PlayerResourceData.DurabilityID);
        SetUp(FuelIndicator, PlayerResourceData.FuelID);
        Observable.Interval(TimeSpan.FromSeconds(0.25), Clocks.Scaled).Subscribe(this, static (_, panel) => panel.UpdateFillAmounts()).AddTo(this);
    }

    protected override void OnDestroy() => PlayerResourceData.ResourcesCreated -= Bind;

    private static void SetUp(UIDashboardResourceIndicator? gauge, int resource)
    {
        if (gauge == null) return;
        gauge.InitializeListeners();
        // A key inside the gauge takes the presses for itself.
        if (gauge.Object.GetInChildren<UiButton>(true) is { } key) key.OnClick(Open);
        else (gauge.Get<UiPointer>() ?? gauge.Object.Add<UiPointer>()).Click += _ => Open();

        // Captures the resource id given to SetUp, so each gauge opens the inventory with its own
        // id, whichever of the two press routes was wired.
        void Open()
        {
            AudioSoundsController.Instance.PlayClick1();
            UIHooks.ShowInventory?.Invoke(resource);
        }
    }

    /// <summary>
    /// All three resources must be set by the time ResourcesCreated is raised. The refresh at the
    /// end spares the gauges a wait of up to 0.25 seconds for the next tick.
    /// </summary>
    private void Bind()
    {
        EnergyIndicator?.Initialize(PlayerResourceData.EnergyResource!);
        FuelIndicator?.Initialize(PlayerResourceData.FuelResource!);
        DamageIndicator?.Initialize(PlayerResourceData.DurabilityResource!);
        UpdateFillAmounts();
    }

    private void UpdateFillAmounts()
    {
        EnergyIndicator?.UpdateFillAmount();
        FuelIndicator?.UpdateFillAmount();
        DamageIndicator?.UpdateFillAmount();
    }
}
