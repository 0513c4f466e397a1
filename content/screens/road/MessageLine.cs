/*
 * Builds a hidden toast on a canvas of its own and gives its image and label to
 * UITextNotifyWindow. The controller holds that window and sits with its installer on the canvas,
 * so hiding the toast does not hide them.
 */
using Haulvane.Engine;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>Short messages at the upper edge, above windows and their dim.</summary>
internal static class MessageLine
{
    public static SceneObject Make()
    {
        var line = new Toast { Name = "Message", Place = Place.Hung(Edge.Top, 0, 24, 300, 48), Fits = true, IsHidden = true };
        // 250 is above the consent screen's 240 and the pause screen's 100, so these do not cover
        // a message.
        var canvas = new ScreenCanvas { Name = "MessageLine", Order = 250, Children = [line] };
        canvas.Build(null);
        var window = new UITextNotifyWindow { _image = line.Object.Get<UiImage>(), _text = line.Get<UiLabel>() };
        line.Object.Add(window);
        var controller = new UITextNotifyController { _uiTextNotifyWindow = window };
        canvas.Object.Add(controller);
        canvas.Object.Add(new UITextNotifyInstaller { _controller = controller });
        return canvas.Object;
    }
}
