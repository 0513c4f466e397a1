using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.Traffic;
using Haulvane.Game.World;

namespace Haulvane.Game.Truck;

/// <summary>What other components of a world scene ask for: always the pair of the road, never the garage's.</summary>
public sealed class GameInstaller : Installer
{
    public VehicleChanger? _vehicleChanger;
    public SimpleSpawner? _simpleSpawner;
    public TrailerChanger? _trailerAttachController;
    public MSLoader? MSLoader;
    public FlyMod? FlyMod;

    public override void InstallBindings()
    {
        Container.Bind(_vehicleChanger);
        if (_simpleSpawner != null) Container.Bind(_simpleSpawner);
        Container.Bind(_trailerAttachController);
        if (MSLoader != null) Container.Bind(MSLoader);
        if (FlyMod != null) Container.Bind(FlyMod);
    }
}
