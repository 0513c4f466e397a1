/*
 * Binds the three cabin gauges to the player's resources and lets presses reported by the
 * surrounding VehicleSalon open the inventory for the matching resource. Listeners are initialised
 * before any resource is bound.
 */
using Haulvane.Engine;
using Haulvane.Game.Truck;

namespace Haulvane.Game.UI;

/// <summary>The three gauges on the dashboard. Touched, each leads to what fills it.</summary>
public sealed class UISalonResourcesPanel : Component
{
    public UISalonResourceIndicator? FuelIndicator, EnergyIndicator, DurabilityIndicator;

    protected override void OnWake()
    {
        foreach (var gauge in new[] { FuelIndicator, EnergyIndicator, DurabilityIndicator }) gauge?.InitializeListeners();
        PlayerResourceData.ResourcesCreated += Bind;
        // The resources may already exist when the panel wakes, so it binds at once; those still
        // null are skipped and wait for ResourcesCreated.
        Bind();
        // Stays after the binding, so a panel outside a salon still shows its values and only
        // lacks the presses.
        if (Object.GetUpwards<VehicleSalon>() is not { } salon) return;
        salon.ResourcedPressedFuel += static () => UIHooks.ShowInventory?.Invoke(PlayerResourceData.FuelID);
        salon.ResourcedPressedEnergy += static () => UIHooks.ShowInventory?.Invoke(PlayerResourceData.EnergyID);
        salon.ResourcedPressedDamage += static () => UIHooks.ShowInventory?.Invoke(PlayerResourceData.DurabilityID);
    }

    protected override void OnDestroy() => PlayerResourceData.ResourcesCreated -= Bind;

    private void Bind()
    {
        Bind(EnergyIndicator, PlayerResourceData.EnergyResource);
        Bind(FuelIndicator, PlayerResourceData.FuelResource);
        Bind(DurabilityIndicator, PlayerResourceData.DurabilityResource);
    }

    private static void Bind(UISalonResourceIndicator? gauge, AbstractResource? resource) { if (resource != null) gauge?.Initialize(resource); }
}
