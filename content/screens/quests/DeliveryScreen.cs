using Haulvane.Engine;
using Haulvane.Game.Quests;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>On the road: the delivery's status below the small map, and the large button at its places.</summary>
internal static class DeliveryScreen
{
    public static SceneObject Make(QuestPointsManager points, out PanelMissionTakeEnd take, out PanelMissionStatus status)
    {
        var map = new MinimapFrame { Name = "Minimap", Place = Place.OnScreen(24, 24, 256, 184) };
        var canvas = new ScreenCanvas { Name = "DeliveryScreen", Order = 1, Children = [map] };
        canvas.Build(null);
        map.Object.Get<UiImage>()!.Enabled = false;
        status = new PanelMissionStatus { _panel = map.Get<UiImage>("Status"), _text = map.Get<UiLabel>() };
        status._panel.Object.Add(status);
        take = MakeButton(canvas.Object.Transform, points);
        return canvas.Object;
    }

    /// <summary>It slides up from below the screen.</summary>
    private static PanelMissionTakeEnd MakeButton(Transform canvas, QuestPointsManager points)
    {
        const float width = 352, height = 80, belowScreen = -142;
        var glow = new Piece { Name = "Glow", Plate = "glow" };
        var button = new Button { Name = "Button", Kind = ButtonKind.Hero, Place = Place.Sized(width, height) };
        var caption = new Text { Name = "Caption", Place = Place.Inset(84, 0, 84, 4), Style = TypeStyle.Title.Sized(36), Align = TextAlign.Center };
        var slide = new Piece { Name = "Slide", Place = Place.Hung(Edge.Bottom, 0, -80, width, height), Children = [glow, button, caption] };
        var panel = new Piece { Name = "TakeEnd", Place = Place.Hung(Edge.BottomRight, 24, belowScreen, width, 8), Children = [slide] };
        panel.Build(canvas);
        var (face, light) = (button.Object.Get<UiImage>()!, glow.Get<UiImage>());
        (face.Kind, face.FillKind, light.TakesHits) = (ImageKind.Filled, FillKind.Across, false);
        var take = new PanelMissionTakeEnd
        {
            _pointsManager = points, _panel = panel.Object, _button = button.Get<UiButton>(), _look = button.Get<ButtonLook>(), _panelRectTransform = slide.Object.Get<UiRect>(),
            _imgBtn = face, _shineImage = light, _textOnBtn = caption.Get<UiLabel>(), _disableImages = [face],
            _startFace = Skin.Plate("button-hero"), _endFace = Skin.Plate("button-go"), _colorStartText = Palette.Ink, _colorEndText = Rgba.White,
        };
        panel.Object.Add(take);
        return take;
    }
}
