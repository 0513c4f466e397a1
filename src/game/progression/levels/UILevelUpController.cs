/*
 * Prepares and hides the level-up window at start, then opens it on each OpenLevelUp event. It
 * passes false because no advert has been watched yet; the window itself calls again with true
 * after one.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.UI;

namespace Haulvane.Game.Progression;

/// <summary>Celebrates each new level.</summary>
public sealed class UILevelUpController : Component
{
    public UILevelUpWindow? _uiLevelUpWindow;

    protected override void OnStart()
    {
        _uiLevelUpWindow!.Init();
        _uiLevelUpWindow.Hide();
        Events.instance.AddListener<OpenLevelUp>(LevelReached);
    }

    protected override void OnDestroy() => Events.instance.RemoveListener<OpenLevelUp>(LevelReached);

    private void LevelReached(OpenLevelUp e) => _uiLevelUpWindow!.ShowNewLevelReward(false);
}

public sealed class UILevelUpInstaller : Installer
{
    public UILevelUpWindow? _uiLevelUpWindow;

    public override void InstallBindings() => Container.Bind(_uiLevelUpWindow);
}
