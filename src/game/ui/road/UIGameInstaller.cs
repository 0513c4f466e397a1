using Haulvane.Engine;
using Haulvane.Game.Truck;

namespace Haulvane.Game.UI;

/// <summary>Lets the components of a world find the road screen and the controls on it.</summary>
public sealed class UIGameInstaller : Installer
{
    public UIGameController? _uiGameController;
    public MobileInputManager? _mobileInputManager;

    public override void InstallBindings()
    {
        Container.Bind(_uiGameController);
        Container.Bind(_mobileInputManager);
    }
}
