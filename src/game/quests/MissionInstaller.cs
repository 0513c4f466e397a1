/*
 * Puts a world's quest manager, navigation and points manager into the container, from which
 * injected fields such as UIDialogsWindow's _questNavigation are filled.
 */
using Haulvane.Engine;

namespace Haulvane.Game.Quests;

/// <summary>Lets the components of a world find its quests.</summary>
public sealed class MissionInstaller : Installer
{
    public QuestManager? _questManager;
    public QuestNavigation? _questNavigation;
    public QuestPointsManager? _questPointsManager;

    public override void InstallBindings()
    {
        Container.Bind(_questManager);
        Container.Bind(_questNavigation);
        Container.Bind(_questPointsManager);
    }
}
