/*
 * Builds the objects that a delivery shows and joins them to one UIMissionController. The delivery
 * canvas comes first, because it yields the take and status panels that the journal, the
 * controller and the autopick are given. The controller's own components are added to that canvas,
 * and the place screens are made under it.
 */
using Haulvane.Engine;
using Haulvane.Game.Map;
using Haulvane.Game.Quests;

namespace Haulvane.Content.Screens;

/// <summary>All that a delivery shows on the screen, from the button at its start to the reward.</summary>
internal static class QuestScreens
{
    public static SceneObject[] Make(QuestPointsManager points, Camera map, UIMapjournalController journalMap)
    {
        var canvas = DeliveryScreen.Make(points, map, out var take, out var status);
        var journal = JournalScreen.Make(points, take, journalMap);
        var reward = RewardScreen.Make();
        var socket = new UIMissionSocketController();
        var controller = new UIMissionController
        {
            _uiMissionSocketController = socket, _panelMissionTakeEnd = take, _panelMissionStatus = status, _panelMissionJournal = journal.GetInChildren<PanelMissionJournal>(true),
            _panelMissionEndReward = reward.GetInChildren<PanelMissionEndReward>(true),
        };
        // The reward panel is made inside RewardScreen.Make, before there is a controller, so its
        // link back is set afterwards.
        controller._panelMissionEndReward!._uiMissionController = controller;
        foreach (var part in new Component[] { socket, controller, new UIMissionAutopick { _panelMissionStatus = status }, new UIMissionTextNotify(), new UIMissionInstaller { _uiMissionController = controller } }) canvas.Add(part);
        return [canvas, journal, reward, DialogScreen.Make(), .. PlaceScreens.Make(canvas.Transform, controller)];
    }
}
