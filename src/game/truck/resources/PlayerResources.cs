using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using R3;

namespace Haulvane.Game.Truck;

/// <summary>Uses up what the truck carries, and stops its engine as long as something is missing.</summary>
public sealed class PlayerResources : Component
{
    [Inject, NotScene] public VehicleChanger VehicleChanger = null!;

    private IDisposable? _disposables;
    private VehicleController? vehicle;

    /// <summary>At least one is used up.</summary>
    public ReactiveProperty<bool> AreResourcesOver { get; } = new(false);

    /// <param name="isMax">Starts full, whatever was saved.</param>
    public void CreateResources(bool isMax)
    {
        if (PlayerTrucksList.GetActiveTruck()?.GetStatContainer() is not { } stats) return;
        PlayerResourceData.EnergyResource = new EnergyResource(stats.GetStatValueUI(StatEnum.max_energy));
        PlayerResourceData.FuelResource = new FuelResource(stats.GetStatValue(StatEnum.fuel_consume_rate));
        PlayerResourceData.DurabilityResource = new DurabilityResource(stats.GetStatValue(StatEnum.max_durability));
        PlayerResourceData.Refilled();
        if (isMax)
        {
            PlayerResourceData.EnergyResource.SetValueClamped(PlayerResourceData.EnergyResource.MaxValue);
            PlayerResourceData.DurabilityResource.SetValueClamped(PlayerResourceData.DurabilityResource.MaxValue);
        }
        PlayerResourceData.SaveResourcers();
    }

    /// <summary>From now on this vehicle uses them, and its hits wear it down.</summary>
    public void CreateInGameResources(VehicleController vehicleController)
    {
        if (vehicle.Exists() && vehicle.CollisionHandler is { } old) old.CollisionEvent -= TakeDamage;
        vehicle = vehicleController;
        if (vehicle.CollisionHandler is { } handler) handler.CollisionEvent += TakeDamage;
        PlayerResourceData.TellCreated();
    }

    public void TakeDamage(ContactPoint contact, CollisionHandler.CollisionWeight collisionWeight, float collisionForce) =>
        PlayerResourceData.DurabilityResource?.UpdateByDamage(contact, collisionWeight, collisionForce);

    protected override void OnWake() => PlayerResourceData.PlayerResources = this;

    protected override void OnStart()
    {
        CreateResources(false);
        SceneLoader.instance.AllSceneLoaded += AllSceneLoaded;
        SettingsData.Quality.Subscribe(static _ => PlayerResourceData.SaveResourcers()).AddTo(this);
    }

    protected override void OnFrame()
    {
        if (!vehicle.Exists() || PlayerResourceData.EnergyResource is not { } energy) return;
        var (fuel, durability) = (PlayerResourceData.FuelResource!, PlayerResourceData.DurabilityResource!);
        energy.Update(vehicle, Time.Delta);
        fuel.Update(vehicle, Time.Delta);
        durability.Update(vehicle, Time.Delta);
        var over = energy.Value.Value <= 0 || fuel.Value.Value <= 0 || durability.Value.Value <= 0;
        if (over) Stop(); else if (AreResourcesOver.Value) GoOn();
    }

    protected override void OnDestroy()
    {
        SceneLoader.instance.AllSceneLoaded -= AllSceneLoaded;
        _disposables?.Dispose();
        if (vehicle.Exists() && vehicle.CollisionHandler is { } handler) handler.CollisionEvent -= TakeDamage;
    }

    private void AllSceneLoaded(string sceneName, float delay)
    {
        SceneLoader.instance.AllSceneLoaded -= AllSceneLoaded;
        _disposables?.Dispose();
        _disposables = VehicleChanger.CurrentVehicle.Subscribe(v => { if (v != null) CreateInGameResources(v); });
        WorldInfo.IsFirstLoad = false;
        WorldInfo.SaveFirstGameStart();
    }

    private void Stop()
    {
        // A teleport or a new truck starts the engine by itself; with an empty tank it must not run on.
        if (vehicle!.engine.IsRunning) vehicle.StopEngine();
        if (AreResourcesOver.Value) return;
        AudioSoundsController.Instance.PlayError();
        PlayerResourceData.TellEnded();
        TruckHooks.InventoryOffered();
        AreResourcesOver.Value = true;
    }

    private void GoOn()
    {
        if (vehicle!.Active) vehicle.StartEngine();
        AreResourcesOver.Value = false;
    }
}

public sealed class PlayerResourcesInstaller : Installer
{
    public PlayerResources? PlayerResources;

    public override void InstallBindings() => Container.Bind(PlayerResources);
}
