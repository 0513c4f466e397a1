using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Truck;

/// <summary>The resources of the present truck, for the whole game.</summary>
public static class PlayerResourceData
{
    public const int FuelID = 1, EnergyID = 2, DurabilityID = 3;
    private const string _energyPath = "Energy", _durabilityPath = "Durability", Whole = "Max";

    static PlayerResourceData()
    {
        Services.OnReset(Reset);
        OfferRestoring();
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    private static void OfferRestoring() => GameHooks.RestoreResources = () => RestoreAll();

    public static PlayerResources? PlayerResources { get; set; }
    public static EnergyResource? EnergyResource { get; set; }
    public static FuelResource? FuelResource { get; set; }
    public static DurabilityResource? DurabilityResource { get; set; }

    /// <summary>At each binding to a vehicle.</summary>
    public static event Action? ResourcesCreated;

    /// <summary>One has run out; tells the lowest.</summary>
    public static event Action<int>? ResourcesEnded;

    /// <summary>Time on the road is no absence: only the one before this start refills, and only once.</summary>
    internal static bool IsRefilled { get; set; }

    /// <summary>The player was away so long that he comes back rested.</summary>
    public static bool IsTimeout => !IsRefilled && GameStartSettings.Instance.WasAwayLong;

    /// <summary>Between equals fuel goes before energy, and both before durability.</summary>
    public static int LowestResourceID
    {
        get
        {
            float e = EnergyResource!.Value.Value, f = FuelResource!.Value.Value, d = DurabilityResource!.Value.Value;
            return e < f ? d < e ? DurabilityID : EnergyID : d < f ? DurabilityID : FuelID;
        }
    }

    public static void SaveResourcers()
    {
        Save(_energyPath, EnergyResource);
        Save(_durabilityPath, DurabilityResource);
    }

    /// <summary>-1: start full.</summary>
    /// <param name="maxValue">By now: the truck may have better parts, and is no more worn for that. 0: the value as it was saved.</param>
    public static float LoadEnergy(float maxValue = 0) => Load(_energyPath, maxValue);

    public static float LoadDurability(float maxValue = 0) => Load(_durabilityPath, maxValue);

    public static bool RestoreAll()
    {
        foreach (var resource in new AbstractResource?[] { EnergyResource, FuelResource, DurabilityResource }) resource?.Add(resource.MaxValue, true, true);
        return true;
    }

    public static void RestoreEnergy() => Fill(EnergyResource);
    public static void RestoreFuel() => Fill(FuelResource);
    public static void RestoreDurability() => Fill(DurabilityResource);
    public static void CheatRemoveQuaterEnergy() => TakeQuarter(EnergyResource);
    public static void CheatRemoveQuaterFuel() => TakeQuarter(FuelResource);
    public static void CheatRemoveQuaterDurability() => TakeQuarter(DurabilityResource);

    public static void CheatRestoreAll()
    {
        RestoreEnergy();
        RestoreFuel();
        RestoreDurability();
    }

    internal static void TellCreated() => ResourcesCreated?.Invoke();

    internal static void TellEnded() => ResourcesEnded?.Invoke(LowestResourceID);

    private static void Save(string key, AbstractResource? resource)
    {
        if (resource == null) return;
        Preferences.SetFloat(key, resource.Value.Value);
        Preferences.SetFloat(key + Whole, resource.MaxValue);
    }

    private static float Load(string key, float maxValue)
    {
        if (IsTimeout || !Preferences.Has(key)) return -1;
        var (value, whole) = (Preferences.GetFloat(key), Preferences.GetFloat(key + Whole));
        return whole > 0 && maxValue > 0 ? value / whole * maxValue : value;
    }

    private static void Fill(AbstractResource? resource)
    {
        resource?.Add(resource.MaxValue - resource.Value.Value, true, true);
        SaveResourcers();
    }

    private static void TakeQuarter(AbstractResource? resource)
    {
        resource?.Remove(resource.MaxValue * 0.25f);
        SaveResourcers();
    }

    private static void Reset()
    {
        (PlayerResources, EnergyResource, FuelResource, DurabilityResource) = (null, null, null, null);
        (ResourcesCreated, ResourcesEnded, IsRefilled) = (null, null, false);
    }
}
