/*
 * Brings the garage, fuel and map windows into a state worth showing, with a title on each method
 * by which it can be picked. The methods share no state and work on windows and controllers that
 * already exist, so the game's interface has to be loaded first. None of them closes what it
 * opens.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Map;
using Haulvane.Game.Quests;
using Haulvane.Playthrough.Screens;

namespace Haulvane.Playthrough.Quests;

/// <summary>Places beside the road and on the map, with something to show.</summary>
internal static class QuestSamples
{
    [Sample("Garage sale")]
    private static void GarageSale()
    {
        var window = Objects.Find<UIGaragePointBuyWindow>(true)!;
        window.OpenMenu(GaragePointsTemplates.Instance.GetTemplate(2)!);
        window.ShowBuyWindow();
    }

    [Sample("Truck stop")]
    private static void TruckStop() => Objects.All<UIRecoveryWindow>(true).First(w => w.Object.Name == "Truck stop").OpenRecoveryGas();

    [Sample("Fuel")]
    private static void Fuel() => UIWorldPointController.Instance!.OpenRecoveryGas();

    [Sample("Map")]
    private static void Map() => UIMapController.instance!.OpenPanelMap();

    [Sample("Place panel")]
    private static void Place()
    {
        UIMapController.instance!.OpenPanelMap();
        var panel = Objects.Find<UIWorldPointPanel>(true)!;
        // The marker has to be set before Show, and First throws if no garage point stands on the
        // map.
        panel.SetCurrentMarker(Objects.Find<UIMapMarkersManager>()!.WorldPointMarkers.First(m => m.PointTemplate is GaragePointTemplate));
        panel.Show();
    }

    [Sample("Worlds panel")]
    private static void Worlds()
    {
        UIMapController.instance!.OpenPanelMap();
        UIMapController.instance.OpenPatches();
    }
}
