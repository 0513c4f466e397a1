using Haulvane.Engine;

namespace Haulvane.Game.Quests;

/// <summary>Lets the components of a world find the screens of deliveries.</summary>
public sealed class UIMissionInstaller : Installer
{
    public UIMissionController? _uiMissionController;

    public override void InstallBindings() => Container.Bind(_uiMissionController);
}
