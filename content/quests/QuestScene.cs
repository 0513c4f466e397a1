/*
 * Assembles the root objects a world needs for deliveries: the quest logic, the managers of the
 * other world points, the road arrows, both maps and their screens. The points manager and the
 * quest manager are created once and shared by the parts that need them.
 */
using Haulvane.Content.Screens;
using Haulvane.Engine;
using Haulvane.Game.Quests;

namespace Haulvane.Content.Quests;

/// <summary>What every world holds so that there are deliveries in it.</summary>
public static class QuestScene
{
    public static SceneObject[] Make()
    {
        var quests = new SceneObject("Quests");
        var points = quests.Add<QuestPointsManager>();
        var manager = new QuestManager { _pointsManager = points };
        var navigation = quests.Add<QuestNavigation>();
        quests.Add(manager);
        quests.Add(new QuestUpdater { _updaterTimer = quests.Add<QuestUpdaterTimer>(), _updaterCargoDurability = quests.Add<QuestUpdaterCargoDurability>() });
        quests.Add(new FirstDelivery { _questManager = manager, _pointsManager = points });
        quests.Add(new MissionInstaller { _questManager = manager, _questNavigation = navigation, _questPointsManager = points });
        var places = new SceneObject("Places");
        // The managers are added while the initializer runs, so all five are on the object before
        // the installer that refers to them.
        places.Add(new WorldPointsInstaller
        {
            RecoveryPointsManager = places.Add<RecoveryPointsManager>(), LicensePointsManager = places.Add<LicensePointsManager>(),
            CustomsPointsManager = places.Add<CustomsPointsManager>(), MultiRecoveryPointsManager = places.Add<MultiRecoveryPointsManager>(),
            GaragePointsManager = places.Add<GaragePointsManager>(),
        });
        var map = MapScene.Make(out var journalWay);
        var mapScreen = MapScreen.Make(map, journalWay, out var journalMap);
        // The elements are evaluated from left to right. MiniMapScene.Make must stay ahead of
        // QuestScreens.Make, because it assigns the eye that the latter takes.
        return [quests, places, RouteArrows.Make(), map.Object, mapScreen, .. MiniMapScene.Make(out var eye), .. QuestScreens.Make(points, eye, journalMap)];
    }
}
