/*
 * Builds the scene objects of the large map and ties them together around one MapRule. Make hangs
 * the camera on an eye inside a rig, gives the rig its mover, and adds the rule, route drawers,
 * markers and extension to the map object itself. What is drawn here lies on the Map layer, the
 * only one in the camera's mask. The caller gets the rule back, and the journal's route drawer
 * through the out parameter.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Map;
using Haulvane.Game.UI;

namespace Haulvane.Content.Quests;

/// <summary>The large map in its own space: the eye over it, the ways on it, and the truck.</summary>
internal static class MapScene
{
    private const float TruckSize = 30;

    public static MapRule Make(out JournalGpsDrawer journalWay)
    {
        var map = new SceneObject("Map") { Layer = GameLayers.Map };
        var rig = new SceneObject("Rig", map.Transform);
        var eye = new SceneObject("Eye", rig.Transform);
        var camera = new Camera
        {
            FieldOfView = 55, Near = 20, Far = 9000, Depth = 50, Clear = ClearKind.Color, ClearColor = MapPaper.Land, LayerMask = 1 << GameLayers.Map, PostEffects = false, SeesFog = false,
        };
        eye.Add(camera);
        var mover = new MapCamera { Camera = camera };
        rig.Add(mover);

        var drawer = new MapGpsDrawer { LineRenderer = Line(map, "Way") };
        var truck = new SceneObject("Truck", map.Transform) { Layer = GameLayers.Map };
        var arrow = new SceneObject("Arrow", truck.Transform) { Layer = GameLayers.Map };
        // The scale divides the wanted size by the picture's width at 100 pixels per unit: 192
        // pixels make 1.92 units, and 30 / 1.92 = 15.625.
        arrow.Transform.LocalScale = new Vector3(TruckSize / (SignPictures.Pixels / 100f));
        arrow.Add(new SpriteRenderer { Sprite = Sprite.From(SignPictures.Edged("player", "#FFFFFF")), SortingOrder = 9, CastsShadow = false });
        var truckMarker = new SpriteRenderer { CastsShadow = false };
        truck.Add(truckMarker);
        var markers = new MapMarkersManager { truckMarker = truckMarker };
        var extension = new MapExtension();
        // The rule holds the mover, the drawer and the markers, while each of them points back at
        // the rule. The back references can therefore be set only once the rule exists, which the
        // next statement does.
        var rule = new MapRule { mapCamera = mover, GpsDrawer = drawer, MarkersManager = markers, Ex = extension, GarageMarker = new SceneObject("Garage", map.Transform) };
        (mover.MapRule, drawer.MapRule, markers.MapRule) = (rule, rule, rule);
        journalWay = new JournalGpsDrawer { _mapRule = rule, _lineRenderer = Line(map, "Way of the journal") };
        foreach (var part in new Component[] { extension, rule, drawer, markers, journalWay }) map.Add(part);
        return rule;
    }

    private static LineRenderer Line(SceneObject map, string name)
    {
        var line = new LineRenderer { Width = 10, Color = Rgba.Hex("#F47B20") };
        new SceneObject(name, map.Transform) { Layer = GameLayers.Map }.Add(line);
        return line;
    }
}
