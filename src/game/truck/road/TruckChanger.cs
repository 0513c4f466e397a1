/*
 * Replaces the player's truck while keeping its place in the world. A truck change from the server
 * and a new quality setting take the same path: read the pose, let VehicleChanger build the truck,
 * then raise a teleport. TruckSpawner answers the teleport by placing the new truck and making it
 * active; without it the truck would stay at rest. A lost connection or a server restart just
 * saves the position, and a timer refreshes the present truck's stats.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Net;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.Truck;

/// <summary>Builds the truck anew when the player takes another one or another quality, and saves its place when the connection ends.</summary>
public sealed class TruckChanger : Component
{
    public TruckSpawner? _truckSpawner;
    public TrailerChanger? _trailerChanger;
    public VehicleChanger? _vehicleChanger;

    [NotScene] private SocketControllerGame? _controllerGame;
    /// <summary>
    /// InstalledCount at the last taking of stats. With 2 installed, the first tick compares 2 with
    /// 0 and takes them; later ticks do nothing until the count changes, say to 3.
    /// </summary>
    private int installed;

    public void SavePosition() { if (_truckSpawner?.SavePlayerPosition() == true) WorldInfo.IsFirstTrailerLoad = true; }

    public void ReloadTruck()
    {
        SavePosition();
        // Of a truck in the air an older place is stored.
        var pose = _vehicleChanger?.CurrentVehicle.Value is { } truck && truck.Exists() ? truck.Transform.Pose : new(WorldInfo.PlayerPosition, WorldInfo.PlayerRotation);
        _trailerChanger?.Reload();
        _vehicleChanger?.ChangeActiveVehicle();
        WorldEvents.Teleport(pose.Position, pose.Rotation, true);
    }

    protected override void OnStart()
    {
        _controllerGame = SocketControllerGame.Get;
        _controllerGame.Connected += SocketState;
        _controllerGame.PacketHandler.TRUCK_CHANGE += PacketRecived;
        _controllerGame.PacketHandler.SERVER_RESTART += PacketRecived;
        SceneLoader.instance.AllSceneLoaded += AllSceneLoaded;
        Observable.Interval(TimeSpan.FromSeconds(1)).Subscribe(_ => TakeFinishedUpgrades()).AddTo(this);
    }

    protected override void OnDestroy()
    {
        SceneLoader.instance.AllSceneLoaded -= AllSceneLoaded;
        if (_controllerGame == null) return;
        _controllerGame.Connected -= SocketState;
        _controllerGame.PacketHandler.TRUCK_CHANGE -= PacketRecived;
        _controllerGame.PacketHandler.SERVER_RESTART -= PacketRecived;
    }

    private void AllSceneLoaded(string sceneName, float delay)
    {
        SceneLoader.instance.AllSceneLoaded -= AllSceneLoaded;
        // A reactive property hands over its present value on subscribing. Skip(1) drops it, or
        // the truck would be rebuilt without any change of quality.
        SettingsData.Quality.Skip(1).Subscribe(_ => ReloadTruck()).AddTo(this);
    }

    /// <summary>An installation that ends on the road counts there at once.</summary>
    private void TakeFinishedUpgrades()
    {
        if (_vehicleChanger?.CurrentVehicle.Value is not { } truck || !truck.Exists() || Data.PlayerTrucksList.GetActiveTruck() is not { InstalledCount: var now } || now == installed) return;
        installed = now;
        TruckCreater.TakeStats(truck);
    }

    private void PacketRecived(SM_TRUCK_CHANGE_DATA data)
    {
        // Read before the rebuild, which destroys the old truck's object. A current truck must
        // exist here. The list takes the packet before ChangeActiveVehicle, which asks it for the
        // active truck.
        var pose = _vehicleChanger!.CurrentVehicle.Value!.Transform.Pose;
        Data.PlayerTrucksList.PacketRecived(data);
        _vehicleChanger.ChangeActiveVehicle();
        WorldEvents.Teleport(pose.Position, pose.Rotation, true);
        TruckHooks.TruckSelected(data.TruckId);
    }

    private void PacketRecived(SM_SERVER_RESTART_DATA data) => SavePosition();

    private void SocketState(SocketController.SocketState state) { if (state == SocketController.SocketState.NOT_CONNECTED) SavePosition(); }
}
