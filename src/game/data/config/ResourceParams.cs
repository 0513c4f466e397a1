/*
 * Holds the tuning of fuel, energy and durability, read from JSON key/value tables. Each concrete
 * constructor loads its table with ParseJsonFile and copies the values out by key, so an object
 * keeps its numbers even if the file changes later. A missing key is logged and leaves 0 or false,
 * while text that can't be parsed throws out of the constructor and no object comes about. Fuel
 * also has a shared Instance; energy and durability objects belong to whoever constructs them.
 */
using System.Globalization;
using Haulvane.Game.Core;

namespace Haulvane.Game.Data;

/// <summary>Tuning of one of the truck's resources. Keys match by exact letter case.</summary>
public abstract class ResourceParams
{
    /// <summary>
    /// The source differs by resource: fuel reads "playerFuelUpperCap", energy reads "upperCap",
    /// and durability takes the constructor's argument instead of a table value.
    /// </summary>
    public float UpperCup { get; protected set; }

    /// <summary>At or below it the resource counts as dangerously low.</summary>
    public float DangerousEmptyValue { get; protected set; }
    public float CriticalEmptyValue { get; protected set; }

    public static JsonKeyValue[] ParseJsonFile(string deployPath, string configName) => TableFile.Read<JsonKeyValue>(deployPath, configName);

    /// <summary>
    /// Only a point serves as decimal sign: "0.5" gives 0.5, while "0,5" throws a FormatException.
    /// A row that is there but has a null value gives 0 as well, without a log entry.
    /// </summary>
    public static float GetFloatValue(JsonKeyValue[] array, string key) =>
        Find(array, key) is { } v ? float.Parse(v, NumberStyles.Float, CultureInfo.InvariantCulture) : 0;

    /// <summary>
    /// A null from Find ends the expression before bool.Parse, so a missing key is false. Text
    /// other than true or false, such as "1", throws.
    /// </summary>
    public static bool GetBoolValue(JsonKeyValue[] array, string key) => Find(array, key) is { } v && bool.Parse(v);

    /// <summary>
    /// The first row with the key wins. Null stands both for no such row and for a row without a
    /// value, but only the former is logged.
    /// </summary>
    private static string? Find(JsonKeyValue[] array, string key)
    {
        var found = Array.Find(array, r => r.Key == key);
        if (found == null) Log.Error("JSON key " + key + " doesn't exist!");
        return found?.Value;
    }
}

public sealed class FuelParams : ResourceParams
{
    private static readonly Table<FuelParams> table = new(() => new());

    /// <summary>
    /// Table's factory calls this without arguments, so the shared Instance reads from
    /// ModelManager.DeployPath; the other constructor serves a caller that has its own path.
    /// </summary>
    public FuelParams() : this(ModelManager.DeployPath) { }

    public FuelParams(string deployPath)
    {
        var a = ParseJsonFile(deployPath, "config_fuel");
        DangerousEmptyValue = GetFloatValue(a, "warningDangerousEmptyValue");
        CriticalEmptyValue = GetFloatValue(a, "warningCriticalEmptyValue");
        UpperCup = GetFloatValue(a, "playerFuelUpperCap");
        FuelRestorePerTick = GetFloatValue(a, "fuelRestorePerTick");
        FuelRestoreTickIntervalSeconds = GetFloatValue(a, "fuelRestoreTickIntervalSeconds");
        FuelTrailerConsumeCoeff = GetFloatValue(a, "fuelTrailerConsumeCoeff");
        FuelNoTrailerConsumeCoeff = GetFloatValue(a, "fuelNoTrailerConsumeCoeff");
        FuelConsumeRate = GetFloatValue(a, "fuelConsumeRate");
        FuelRestoreEnabled = GetBoolValue(a, "fuelRestoreEnabled");
    }

    /// <summary>The emulated server's copy.</summary>
    public static FuelParams Instance => table.Get();
    public float FuelRestorePerTick { get; }
    public float FuelRestoreTickIntervalSeconds { get; }
    public float FuelTrailerConsumeCoeff { get; }
    public float FuelNoTrailerConsumeCoeff { get; }
    public float FuelConsumeRate { get; }
    public bool FuelRestoreEnabled { get; }
}

/// <summary>
/// There is no constructor without a path and no shared Instance here, so the creator chooses the
/// folder and passes the object on.
/// </summary>
public sealed class EnergyParams : ResourceParams
{
    public EnergyParams(string deployPath)
    {
        var a = ParseJsonFile(deployPath, "config_energy");
        DangerousEmptyValue = GetFloatValue(a, "warningDangerousEmptyValue");
        CriticalEmptyValue = GetFloatValue(a, "warningCriticalEmptyValue");
        UpperCup = GetFloatValue(a, "upperCap");
        LowSpeedConsumeRate = GetFloatValue(a, "lowSpeedConsumeRate");
        HighSpeedConsumeRate = GetFloatValue(a, "highSpeedConsumeRate");
        LowSpeedUpperCapValue = GetFloatValue(a, "lowSpeedUpperCapValue");
        ConsumeSpeedUnitPerSeconds = GetFloatValue(a, "consumeSpeedUnitPerSeconds");
    }

    public float LowSpeedConsumeRate { get; }
    public float HighSpeedConsumeRate { get; }

    /// <summary>The km/h that part the two rates.</summary>
    public float LowSpeedUpperCapValue { get; }
    public float ConsumeSpeedUnitPerSeconds { get; }
}

public sealed class DurabilityParams : ResourceParams
{
    public DurabilityParams(string deployPath, float truckDurability)
    {
        var a = ParseJsonFile(deployPath, "config_durability");
        // The cap is the truck's own and is copied here once. A truck with another durability
        // needs a new DurabilityParams, while the rates and limits from the table are the same for
        // all trucks.
        UpperCup = truckDurability;
        DamageRateSmallObject = GetFloatValue(a, "damageRateSmallObject");
        DamageRateMediumObject = GetFloatValue(a, "damageRateMediumObject");
        DamageRateBigObject = GetFloatValue(a, "damageRateBigObject");
        SmallHitUpperCap = GetFloatValue(a, "smallHitUpperCap");
        MediumHitUpperCap = GetFloatValue(a, "mediumHitUpperCap");
        BigHitUpperCap = GetFloatValue(a, "bigHitUpperCap");
        DangerousEmptyValue = GetFloatValue(a, "warningDangerousEmptyValue");
        CriticalEmptyValue = GetFloatValue(a, "warningCriticalEmptyValue");
        // The table key is "minimalDamageValue", so a search for the property's name won't find
        // the row.
        HitMinFloorValue = GetFloatValue(a, "minimalDamageValue");
        DamageCooldown = GetFloatValue(a, "damageCooldown");
    }

    public float DamageRateSmallObject { get; }
    public float DamageRateMediumObject { get; }
    public float DamageRateBigObject { get; }
    public float SmallHitUpperCap { get; }
    public float MediumHitUpperCap { get; }
    public float BigHitUpperCap { get; }

    /// <summary>A hit does damage only above it.</summary>
    public float HitMinFloorValue { get; }

    /// <summary>Seconds after a hit without further damage.</summary>
    public float DamageCooldown { get; }
}
