/*
 * Builds the window that asks about going to a garage, with a question, a price button and a close
 * button. The canvas is built first; then window, controller and socket controller are made,
 * joined and put on their objects. Presses go to the window's ClickToLobby and Close.
 */
using Haulvane.Engine;
using Haulvane.Game.Garage;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>Whether the player wants to go to that garage, and for what price.</summary>
internal static class TravelScreen
{
    public static SceneObject Make()
    {
        var question = new Text { Name = "Question", Place = Place.Across(0, 72), Style = TypeStyle.Body.Sized(22), Wraps = true };
        var travel = new PriceButton { Name = "Travel", Place = Place.AcrossBottom(0, 64) };
        var frame = new Window(Words.Capitals("label.garage"), 520, 288) { Name = "Travel to garage", Content = [question, travel] };
        var canvas = new ScreenCanvas { Name = "TravelScreen", Order = 104, Children = [frame] };
        canvas.Build(null);

        var controller = new UIConfirmationToLobbyController();
        // The controller exists first because window and socket take it on creation. Its own two
        // references are filled afterwards, before any of the three is added to an object.
        var window = new UIConfirmationToLobbyWindow { _canvas = canvas.Get<UiCanvas>(), _uiConfirmationToLobbyController = controller, _infoText = question.Get<UiLabel>(), _uiButtonCurrency = travel.Get<UIButtonCurrency>() };
        var socket = new GarageTeleportSocketController { _uiConfirmationToLobbyController = controller };
        (controller._uiConfirmationToLobbyWindow, controller._garageTeleportSocketController) = (window, socket);
        frame.Object.Add(window);
        canvas.Object.Add(socket);
        canvas.Object.Add(controller);
        travel.Get<UiButton>().Wired.To(window.ClickToLobby);
        frame.Get<UiButton>("Close").Wired.To(window.Close);
        return canvas.Object;
    }
}
