/*
 * Builds the small map as one object tree: a camera that sees only the MiniMap layer, the route
 * line, and a pattern for each kind of sign. Make hands the patterns, the camera's follower and
 * the route drawer to MiniMapWorldRoad, which sits on the map object. Marker and QuestMarker build
 * the patterns, and both draw through Renderer, which sets layer and scale. The camera goes out to
 * the caller, since QuestScene passes it on to the quest screens.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Map;
using Haulvane.Game.UI;

namespace Haulvane.Content.Quests;

/// <summary>The small map: its eye, the way on it, and the patterns of its signs.</summary>
internal static class MiniMapScene
{
    private const float SignSize = 21;
    private const string Chalk = "#F3EADB", Orange = "#F47B20", Grey = "#8C8177", Green = "#2E9B5E";

    public static SceneObject[] Make(out Camera eye)
    {
        var map = new SceneObject("MiniMap") { Layer = GameLayers.MiniMap };
        var eyeObject = new SceneObject("Eye", map.Transform);
        eye = new Camera { FieldOfView = 48, Near = 20, Far = 900, Depth = -20, Clear = ClearKind.Color, ClearColor = MinimapColors.Land, LayerMask = 1 << GameLayers.MiniMap, PostEffects = false, SeesFog = false };
        eyeObject.Add(eye);
        var follower = eyeObject.Add<MiniMapCamera>();
        var way = new SceneObject("Way", map.Transform) { Layer = GameLayers.MiniMap };
        var line = new LineRenderer { Width = 11, Color = Rgba.Hex(Orange) };
        way.Add(line);
        var drawer = new MiniMapWorldRoadGpsDrawer { LineRenderer = line, RoadHeight = 4 };
        way.Add(drawer);
        map.Add<UIMapRoadController>();
        map.Add(new MiniMapWorldRoad
        {
            Camera = follower, GpsDrawer = drawer, PlayerArrowSprite = Renderer("Truck", map.Transform, SignPictures.Edged("player", "#FFFFFF"), SignSize * 1.15f),
            GarageMarkerTemplate = Marker<UIMiniMapGarageMarker>(map, "Garage", "garage", Orange), GarageBuyMarkerTemplate = Marker<UIMiniMapGarageMarker>(map, "Garage for sale", "garage-buy", Chalk),
            LicenseMarkerTemplate = Marker<UIMiniMapMarker>(map, "Licences", "licence", Chalk), CustomsMarkerTemplate = Marker<UIMiniMapMarker>(map, "Customs", "customs", Chalk),
            SingleMarkerTemplate = Marker<UIMiniMapMarker>(map, "Station", "fuel", Chalk), TripleMarkerTemplate = Marker<UIMiniMapMarker>(map, "Truck stop", "truck-stop", Chalk),
            QuestMarkerTemplate = QuestMarker(map),
        });
        return [map];
    }

    /// <summary>
    /// T decides which component the pattern carries: garages get UIMiniMapGarageMarker, the other
    /// signs UIMiniMapMarker. The picture's scale sits on the child named Sign, so the marker
    /// object itself stays unscaled.
    /// </summary>
    private static T Marker<T>(SceneObject map, string name, string icon, string face) where T : UIMiniMapMarker, new()
    {
        var o = new SceneObject(name, map.Transform) { Layer = GameLayers.MiniMap };
        var marker = new T { SpriteRenderers = [Renderer("Sign", o.Transform, SignPictures.Make(icon, face, hasTail: false), SignSize)] };
        o.Add(marker);
        return marker;
    }

    private static UIMiniMapQuestMarker QuestMarker(SceneObject map)
    {
        // The four plates have the same pixel size as the picture that _questMarker starts with,
        // so its scale fits each of them. Story plates pass an empty icon name and stay bare,
        // which leaves room for the portrait; grey stands for locked.
        static Sprite Plate(string icon, string face) => Sprite.From(SignPictures.Make(icon, face, hasTail: false));
        var o = new SceneObject("Delivery", map.Transform) { Layer = GameLayers.MiniMap };
        var plate = Renderer("Plate", o.Transform, SignPictures.Make("job", Orange, hasTail: false), SignSize * 1.1f);
        // Starts without a sprite, which Renderer allows. The scale set below is 23.1 * 38 / 52 /
        // 1.28, about 13.19: SignPictures draws the plate's coloured face 38 units wide in a
        // picture of 52.
        var character = Renderer("Character", o.Transform, null, SignSize * 0.8f);
        // Portraits are as large as their pictures; the plate's middle lies a little above that of its own.
        character.Transform.LocalScale = new Vector3(SignSize * 1.1f * 38 / 52 / 1.28f);
        // The plate spans 0 to 44 of the 52 units, so its middle is at 22 and the picture's at 26.
        // Those 4 units become 23.1 * 4 / 52, about 1.78.
        character.Transform.LocalPosition = new(0, SignSize * 1.1f * 4 / 52, 0);
        var marker = new UIMiniMapQuestMarker
        {
            _questMarker = plate, _iconCharacter = character, _simpleMarker = Renderer("End", o.Transform, SignPictures.Make("finish", Green, "#FFFFFF", hasTail: false), SignSize * 1.2f),
            _lockedIcon = Renderer("Lock", o.Transform, SignPictures.Edged("lock", "#FFBD2E"), SignSize * 0.5f),
            _storyPlateSprite = Plate("", Orange), _storyLockedPlateSprite = Plate("", Grey), _otherPlateSprite = Plate("job", Orange), _otherLockedPlateSprite = Plate("job", Grey),
        };
        // Moves the lock 8.82 units along both axes, close to the corner of a plate that reaches
        // about 9.8 units from its middle.
        marker._lockedIcon.Transform.LocalPosition = new(SignSize * 0.42f, SignSize * 0.42f, 0);
        o.Add(marker);
        return marker;
    }

    /// <summary>
    /// Turns a wanted size into a scale, as 21 / 1.92 = 10.94 for a picture of 192 pixels. A null
    /// picture leaves the renderer without a sprite but still scaled. The layer must be MiniMap, or
    /// the small map's camera would not see the object.
    /// </summary>
    private static SpriteRenderer Renderer(string name, Transform parent, Texture? picture, float size)
    {
        var o = new SceneObject(name, parent) { Layer = GameLayers.MiniMap };
        o.Transform.LocalScale = new Vector3(size / (SignPictures.Pixels / 100f));
        var renderer = new SpriteRenderer { Sprite = picture == null ? null : Sprite.From(picture), CastsShadow = false };
        o.Add(renderer);
        return renderer;
    }
}
