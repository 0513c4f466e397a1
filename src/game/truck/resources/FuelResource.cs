using Haulvane.Game.Data;

namespace Haulvane.Game.Truck;

/// <summary>Burnt by distance, in whole units. The server's balance wins at each start.</summary>
public sealed class FuelResource : AbstractResource
{
    public FuelResource(float fuelConsumeRate)
    {
        ResourceParams = new FuelParams(ModelManager.DeployPath);
        TruckConsumptionCoeff = fuelConsumeRate;
        SetCurrentAndMaxValues(Balance.Gas.Value, ResourceParams.UpperCup);
        ToZeroValue += static () => TruckHooks.ResourceEnded("GASOLINE");
    }

    public override int ID => PlayerResourceData.FuelID;
    public float TruckConsumptionCoeff { get; }

    /// <summary>Burnt, but less than a unit yet.</summary>
    public float ConsumedValue { get; private set; }

    public override void Update(VehicleController vehicleController, float deltaTime)
    {
        if (TruckHooks.IsGOD() || deltaTime <= 0 || Value.Value <= 0) return;
        var tuning = (FuelParams)ResourceParams;
        var coefficient = vehicleController.trailer.attached ? tuning.FuelTrailerConsumeCoeff : tuning.FuelNoTrailerConsumeCoeff;
        ConsumedValue += TruckConsumptionCoeff * coefficient * vehicleController.SpeedKPH * deltaTime;
        var whole = MathF.Floor(ConsumedValue);
        if (whole < 1) return;
        Remove(whole);
        ConsumedValue -= whole;
    }

    /// <summary>In the garage the server's balance is all that counts.</summary>
    public void UpdateInLobby() => Value.Value = Balance.Gas.Value;

    /// <summary>A full tank never takes more.</summary>
    public override void Add(float addValue, bool isClamped, bool isRestricted) => base.Add(addValue, isClamped, true);
}

/// <summary>The driver's strength. It goes with time, on a standing truck too.</summary>
public sealed class EnergyResource : AbstractResource
{
    public EnergyResource(float comfort)
    {
        ResourceParams = new EnergyParams(ModelManager.DeployPath);
        SetCurrentAndMaxValues(PlayerResourceData.LoadEnergy(comfort), comfort);
        ToZeroValue += static () => TruckHooks.ResourceEnded("ENERGY");
    }

    public override int ID => PlayerResourceData.EnergyID;

    public override void Update(VehicleController vehicleController, float deltaTime)
    {
        if (TruckHooks.IsGOD() || Value.Value <= 0) return;
        var tuning = (EnergyParams)ResourceParams;
        var rate = vehicleController.SpeedKPH > tuning.LowSpeedUpperCapValue ? tuning.HighSpeedConsumeRate : tuning.LowSpeedConsumeRate;
        Remove(rate * tuning.ConsumeSpeedUnitPerSeconds * deltaTime);
    }
}
