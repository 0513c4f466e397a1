using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.Core;
using Haulvane.Game.Traffic;
using Haulvane.Game.Truck;
using Haulvane.Game.World;

namespace Haulvane.Content.Vehicles;

/// <summary>What every world scene holds so that the player's truck stands and drives in it.</summary>
public static class RoadScene
{
    /// <param name="streamer">None where the ground is part of the scene.</param>
    /// <param name="traffic">None on an empty road.</param>
    public static SceneObject[] Make(MSLoader? streamer, SimpleSpawner? traffic = null)
    {
        var road = new SceneObject("Road");
        var vehicles = road.Add<VehicleChanger>();
        var trailers = new TrailerChanger { _vehicleChanger = vehicles };
        road.Add(trailers);
        var spawner = new TruckSpawner { _vehicleChanger = vehicles, _msLoader = streamer, _layerMask = GameLayers.Ground, _raycastHight = 3, _hightCorrection = 0.05f };
        road.Add(spawner);
        road.Add(new TruckChanger { _vehicleChanger = vehicles, _trailerChanger = trailers, _truckSpawner = spawner });
        road.Add(new TruckRescue { _vehicleChanger = vehicles });
        road.Add<GameController>();
        var resources = road.Add<PlayerResources>();

        // Staff switch it on.
        var flying = new FlyMod { _vehicleChanger = vehicles, Enabled = false };
        road.Add(flying);

        var installers = new SceneObject("Installers");
        installers.Add(new GameInstaller { _vehicleChanger = vehicles, _simpleSpawner = traffic, _trailerAttachController = trailers, MSLoader = streamer, FlyMod = flying });
        installers.Add(new PlayerResourcesInstaller { PlayerResources = resources });
        return [installers, road];
    }
}
