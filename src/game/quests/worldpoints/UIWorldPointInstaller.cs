using Haulvane.Engine;

namespace Haulvane.Game.Quests;

/// <summary>Lets the components of a world find the key into a place and the window of a station.</summary>
public sealed class UIWorldPointInstaller : Installer
{
    public UIWorldPointEnterButton? _UIWorldPointEnterButton;
    public UIWorldPointWindow? _UIWorldPointWindow;

    public override void InstallBindings()
    {
        Container.Bind(_UIWorldPointEnterButton);
        Container.Bind(_UIWorldPointWindow);
    }
}
