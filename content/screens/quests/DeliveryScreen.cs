/*
 * Builds the display used while driving: the small map with its status, a marker that shows a
 * distance, and the large key for taking or ending a delivery. Make builds the canvas with the
 * map, links the map to the camera, and then builds the key and the marker under the same canvas.
 * The key comes before the marker, because the marker's logic holds the key's object. The key's
 * panel and the status are handed out to the caller.
 */
using Haulvane.Engine;
using Haulvane.Game.Map;
using Haulvane.Game.Quests;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>On the road: the delivery's status below the small map, and the large button at its places.</summary>
internal static class DeliveryScreen
{
    /// <summary>
    /// The journal's Make asks for a PanelMissionTakeEnd too, so this screen has to be made before
    /// it if both are to share the same key.
    /// </summary>
    public static SceneObject Make(QuestPointsManager points, Camera eye, out PanelMissionTakeEnd take, out PanelMissionStatus status)
    {
        var map = new MinimapFrame { Name = "Minimap", Place = Place.OnScreen(24, 24, 256, 184), Map = [new UiImage(), new UiButton { Highlighted = Palette.Pointed, PressedColor = Rgba.White }] };
        var canvas = new ScreenCanvas { Name = "DeliveryScreen", Order = 1, Children = [map] };
        canvas.Build(null);
        LinkMap(canvas.Object, map, eye);
        status = new PanelMissionStatus { _panel = map.Get<UiImage>("Status"), _text = map.Get<UiLabel>() };
        // The status logic is attached to the very object whose image it holds as its panel.
        status._panel.Object.Add(status);
        take = MakeButton(canvas.Object.Transform, points);
        MakePin(canvas.Object, take.Object);
        return canvas.Object;
    }

    /// <summary>
    /// The UIPanelMiniMap sits on the canvas, not on the map it handles. It gets both frame plates,
    /// with and without room for the distance, and a press on the picture goes to its
    /// ClickOnMiniMap.
    /// </summary>
    private static void LinkMap(SceneObject canvas, MinimapFrame map, Camera eye)
    {
        var picture = map.Object.Child("Map")!;
        var panel = new UIPanelMiniMap
        {
            MiniMapObject = map.Object, Frame = map.Object.Get<UiImage>(), DistMask = Skin.Plate("map-frame"), NoDistMask = Skin.Plate("map-frame-closed"), Picture = picture.Get<UiImage>(), MapCamera = eye,
            Status = map.Get<UiImage>("Status"),
        };
        canvas.Add(panel);
        picture.Get<UiButton>()!.Wired.To(panel.ClickOnMiniMap);
    }

    /// <summary>Over the place to which the player is led.</summary>
    private static void MakePin(SceneObject canvas, SceneObject takeKey)
    {
        var distance = new Text { Name = "Distance", Style = TypeStyle.Body with { Font = UiFonts.Bold }, Align = TextAlign.Center };
        // Both anchors lie in the canvas's lower left corner and the pivot in the middle, so the
        // marker's position is counted from that corner to its centre. It measures 96 by 72: 40
        // for the pin, 28 for the plate and 4 between them.
        var pin = new Piece
        {
            Name = "Target", Place = new(default, default, new(0.5f), new(-48, -36), new(48, 36)),
            Children =
            [
                new Icon("pin") { Name = "Pin", Place = Place.Hung(Edge.Top, 0, 0, 40, 40), Color = Palette.Orange },
                new Piece { Name = "Plate", Place = Place.AcrossBottom(0, 28), Plate = "toast", Children = [distance] },
            ],
        };
        pin.Build(canvas.Transform);
        // The plate moves about over the screen and must not catch presses meant for what lies
        // under it.
        pin.Object.Child("Plate")!.Get<UiImage>()!.TakesHits = false;
        // Built last, the marker would come after the map and the key; here it is put before them
        // in the canvas's order.
        pin.Object.Transform.SetFirst();
        canvas.Add(new TargetUI { _mainCanvasTransform = canvas.Get<UiRect>(), _markerTransform = pin.Object.Get<UiRect>(), _textMarker = distance.Get<UiLabel>(), _takeKey = takeKey });
    }

    /// <summary>It slides up from below the screen.</summary>
    private static PanelMissionTakeEnd MakeButton(Transform canvas, QuestPointsManager points)
    {
        // The panel hangs 142 below the screen's lower edge, and the slide, 80 high, hangs 80
        // below the panel's foot. The key's top therefore starts at -222 + 80 = -142, wholly out
        // of sight.
        const float width = 352, height = 80, belowScreen = -142;
        var glow = new Piece { Name = "Glow", Plate = "glow" };
        var button = new Button { Name = "Button", Kind = ButtonKind.Hero, Place = Place.Sized(width, height) };
        var caption = new Text { Name = "Caption", Place = Place.Inset(84, 0, 84, 4), Style = TypeStyle.Title.Sized(36), Align = TextAlign.Center };
        Icon Mark(string icon, Rgba color) => new(icon) { Name = icon, Place = Place.OnScreen(26, 18, 40, 40), Color = color };
        // Both marks have the same place, one for the start of a delivery and one for its end;
        // they go to the logic as _panelMain and _panelEnd.
        Icon start = Mark("job", Palette.Ink), end = Mark("finish", Rgba.White);
        var slide = new Piece { Name = "Slide", Place = Place.Hung(Edge.Bottom, 0, -80, width, height), Children = [glow, button, caption, start, end] };
        var panel = new Piece { Name = "TakeEnd", Place = Place.Hung(Edge.BottomRight, 24, belowScreen, width, 8), Children = [slide] };
        panel.Build(canvas);
        var (face, light) = (button.Object.Get<UiImage>()!, glow.Get<UiImage>());
        (face.Kind, face.FillKind, light.TakesHits) = (ImageKind.Filled, FillKind.Across, false);
        // The outer panel is given as _panel and the slide as _panelRectTransform, so the key can
        // move while its panel stays. Plate and text colour come in pairs: ink on the hero plate
        // for the start, white on the go plate for the end.
        var take = new PanelMissionTakeEnd
        {
            _pointsManager = points, _panel = panel.Object, _button = button.Get<UiButton>(), _look = button.Get<ButtonLook>(), _panelRectTransform = slide.Object.Get<UiRect>(),
            _imgBtn = face, _shineImage = light, _textOnBtn = caption.Get<UiLabel>(), _disableImages = [face], _panelMain = start.Object, _panelEnd = end.Object,
            _startFace = Skin.Plate("button-hero"), _endFace = Skin.Plate("button-go"), _colorStartText = Palette.Ink, _colorEndText = Rgba.White,
        };
        panel.Object.Add(take);
        return take;
    }
}
