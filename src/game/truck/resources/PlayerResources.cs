/*
 * Runs the truck's energy, fuel and durability while a world is open. OnStart creates them from
 * the active truck's stats, and once all scenes are loaded each new current vehicle is bound to
 * them. OnFrame then consumes; when one reaches zero the engine is stopped, and when all are above
 * zero again it is restarted. The resources themselves live in the static PlayerResourceData,
 * where a change of truck replaces them.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.Truck;

/// <summary>Uses up what the truck carries, and stops its engine as long as something is missing.</summary>
public sealed class PlayerResources : Component
{
    [Inject, NotScene] public VehicleChanger VehicleChanger = null!;

    [NotScene] private SocketControllerGame? _controllerGame;
    private IDisposable? _disposables;
    private VehicleController? vehicle;
    /// <summary>
    /// Template id from the latest TRUCK_ADD packet, or 0. It waits here until FitToTruck rebuilds
    /// the resources, which clears it.
    /// </summary>
    private int justBought;

    /// <summary>At least one is used up.</summary>
    public ReactiveProperty<bool> AreResourcesOver { get; } = new(false);

    /// <param name="isMax">Starts full, whatever was saved.</param>
    public void CreateResources(bool isMax)
    {
        if (PlayerTrucksList.GetActiveTruck()?.GetStatContainer() is not { } stats) return;
        PlayerResourceData.EnergyResource = new EnergyResource(stats.GetStatValueUI(StatEnum.max_energy));
        PlayerResourceData.FuelResource = new FuelResource(stats.GetStatValue(StatEnum.fuel_consume_rate));
        PlayerResourceData.DurabilityResource = new DurabilityResource(stats.GetStatValue(StatEnum.max_durability));
        // Set only after the constructors have run, because loading energy and durability asks
        // IsTimeout, which this flag turns off. A later creation therefore reads the saved values
        // even after a long absence.
        PlayerResourceData.IsRefilled = true;
        if (isMax)
        {
            // Fuel is left out here, since its constructor takes the amount from the balance.
            PlayerResourceData.EnergyResource.SetValueClamped(PlayerResourceData.EnergyResource.MaxValue);
            PlayerResourceData.DurabilityResource.SetValueClamped(PlayerResourceData.DurabilityResource.MaxValue);
        }
        PlayerResourceData.SaveResourcers();
    }

    /// <summary>The truck is another one by now, or has better parts. It is as worn and its driver as tired as before, in shares; one just bought starts full.</summary>
    public void FitToTruck()
    {
        if (PlayerTrucksList.GetActiveTruck() is not { } truck || PlayerResourceData.EnergyResource is not { } energy) return;
        // The old objects are kept in locals because CreateResources replaces the static ones, and
        // their amounts are needed afterwards.
        var (fuel, durability, isNew) = (PlayerResourceData.FuelResource!, PlayerResourceData.DurabilityResource!, truck.Template.id == justBought);
        if (!isNew && Fits(truck.GetStatContainer(), energy, fuel, durability)) return;
        CreateResources(isNew);
        if (isNew) PlayerResourceData.RestoreFuel();
        else
        {
            // CreateResources has read the saved amounts, which can lag behind the live ones, so
            // the old objects' state is put over them. Energy of 60 out of 120 becomes 100 when
            // the new maximum is 200; fuel moves over as an amount, not as a share.
            PlayerResourceData.EnergyResource.SetValueClamped(energy.Share * PlayerResourceData.EnergyResource.MaxValue);
            PlayerResourceData.FuelResource!.SetValueClamped(fuel.Value.Value);
            PlayerResourceData.DurabilityResource!.SetValueClamped(durability.Share * PlayerResourceData.DurabilityResource.MaxValue);
            PlayerResourceData.SaveResourcers();
        }
        justBought = 0;
        PlayerResourceData.TellCreated();
    }

    /// <summary>From now on this vehicle uses them, and its hits wear it down.</summary>
    public void CreateInGameResources(VehicleController vehicleController)
    {
        // Without this, hits on the former vehicle would go on wearing the truck down, and binding
        // the same vehicle twice would count each hit twice.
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
        _controllerGame = SocketControllerGame.Get;
        _controllerGame.PacketHandler.TRUCK_ADD += PacketRecived;
        SettingsData.Quality.Subscribe(static _ => PlayerResourceData.SaveResourcers()).AddTo(this);
    }

    protected override void OnFrame()
    {
        if (!vehicle.Exists() || PlayerResourceData.EnergyResource is not { } energy) return;
        // CreateResources sets all three together, so energy being there vouches for the other
        // two.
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
        if (_controllerGame != null) _controllerGame.PacketHandler.TRUCK_ADD -= PacketRecived;
        _disposables?.Dispose();
        if (vehicle.Exists() && vehicle.CollisionHandler is { } handler) handler.CollisionEvent -= TakeDamage;
    }

    /// <summary>
    /// The comparison is exact, so it must read the stats through the same getters as
    /// CreateResources; otherwise FitToTruck would rebuild the resources at each call.
    /// </summary>
    private static bool Fits(IStatContainer stats, EnergyResource energy, FuelResource fuel, DurabilityResource durability) =>
        (energy.MaxValue, fuel.TruckConsumptionCoeff, durability.MaxValue)
        == (stats.GetStatValueUI(StatEnum.max_energy), stats.GetStatValue(StatEnum.fuel_consume_rate), stats.GetStatValue(StatEnum.max_durability));

    private void PacketRecived(SM_TRUCK_ADD_DATA data) => justBought = data.TruckInfo.TemplateId;

    private void AllSceneLoaded(string sceneName, float delay)
    {
        // The handler takes itself off, so the vehicle is subscribed to once for this world.
        SceneLoader.instance.AllSceneLoaded -= AllSceneLoaded;
        _disposables?.Dispose();
        // A null between two vehicles is passed over, and the old binding stays until the next
        // vehicle comes.
        _disposables = VehicleChanger.CurrentVehicle.Subscribe(v => { if (v != null) CreateInGameResources(v); });
        WorldInfo.IsFirstLoad = false;
        WorldInfo.SaveFirstGameStart();
    }

    private void Stop()
    {
        // A teleport or a new truck starts the engine by itself; with an empty tank it must not run on.
        if (vehicle!.engine.IsRunning) vehicle.StopEngine();
        // Stop runs on each frame while something is missing, but the sound, the event and the
        // inventory offer belong to the first of them only.
        if (AreResourcesOver.Value) return;
        AudioSoundsController.Instance.PlayError();
        PlayerResourceData.TellEnded();
        TruckHooks.InventoryOffered();
        AreResourcesOver.Value = true;
    }

    private void GoOn()
    {
        // An inactive vehicle is not started, yet the flag still falls, so a later shortage is
        // announced again.
        if (vehicle!.Active) vehicle.StartEngine();
        AreResourcesOver.Value = false;
    }
}

public sealed class PlayerResourcesInstaller : Installer
{
    public PlayerResources? PlayerResources;

    public override void InstallBindings() => Container.Bind(PlayerResources);
}
