using Haulvane.Engine;

namespace Haulvane.Game.Quests;

/// <summary>Lets the components of a world find its quests.</summary>
public sealed class QuestsInstaller : Installer
{
    public QuestManager? _questManager;
    public QuestPointsManager? _questPointsManager;
    public QuestNavigation? _questNavigation;

    public override void InstallBindings()
    {
        Container.Bind(_questManager);
        Container.Bind(_questPointsManager);
        Container.Bind(_questNavigation);
    }
}
