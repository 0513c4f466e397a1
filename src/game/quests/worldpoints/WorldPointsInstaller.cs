/*
 * Binds the five managers of places in the container, which is where the injected fields of
 * UIWorldPointController get them from. That controller subscribes to all five on start, so each
 * of them needs its binding here.
 */
using Haulvane.Engine;

namespace Haulvane.Game.Quests;

/// <summary>Lets the components of a world find what stands on which place.</summary>
public sealed class WorldPointsInstaller : Installer
{
    public RecoveryPointsManager? RecoveryPointsManager;
    public LicensePointsManager? LicensePointsManager;
    public CustomsPointsManager? CustomsPointsManager;
    public MultiRecoveryPointsManager? MultiRecoveryPointsManager;
    public GaragePointsManager? GaragePointsManager;

    public override void InstallBindings()
    {
        Container.Bind(RecoveryPointsManager);
        Container.Bind(LicensePointsManager);
        Container.Bind(CustomsPointsManager);
        Container.Bind(MultiRecoveryPointsManager);
        Container.Bind(GaragePointsManager);
    }
}
