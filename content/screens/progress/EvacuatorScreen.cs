/*
 * Builds the tow window, with free help above and a paid tow at the bottom, and returns its canvas
 * object. The pieces are built first, then three logic objects are chained: the socket controller
 * goes into the controller, the controller into the window, and the way back is set afterwards.
 * Presses enter at the window, which holds the controller for further work.
 */
using Haulvane.Engine;
using Haulvane.Game.Progression;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>The tow truck for who is stuck.</summary>
internal static class EvacuatorScreen
{
    public static SceneObject Make()
    {
        var sign = new Disc("tow") { Name = "Sign", Place = Place.At(0, 4, 112, 112), Color = Palette.Well, IconColor = Palette.Amber, IconSize = 64 };
        var text = new Text(Words.Key("evacuator.text")) { Name = "Text", Place = Place.Across(0, 120, 136, 0), Style = TypeStyle.Body.Sized(20), AlignV = TextAlignV.Middle, Wraps = true };
        // The button is 196 wide and sits 8 from the right edge, so it begins 204 from that edge.
        // The text stops at 216, which leaves 12 between them.
        var free = new Piece
        {
            Name = "Free help", Place = Place.Across(140, 72), Plate = "inset",
            Children =
            [
                new Text(Words.Key("evacuator.free.text")) { Name = "Text", Place = Place.Inset(20, 4, 216, 4), Color = Palette.Sand, AlignV = TextAlignV.Middle, Wraps = true },
                new Button(Words.Capitals("evacuator.free.btn")) { Name = "Ask", Place = Place.Hung(Edge.Right, 8, 0, 196, 56), Kind = ButtonKind.Go },
            ],
        };
        var buy = new PriceButton { Name = "Buy", Place = Place.Hung(Edge.Bottom, 0, 0, 432, 64) };
        var frame = new Window(Words.Capitals("evacuator.title"), 704, 416) { Name = "Evacuator", Content = [sign, text, free, buy] };
        var canvas = new ScreenCanvas { Name = "EvacuatorScreen", Order = 104, Children = [frame] };
        canvas.Build(null);

        var socket = new UIEvacuatorSocketController();
        var controller = new UIEvacuatorController { _uiEvacuatorSocketController = socket };
        // The window gets the whole free help strip as an object, not just its button, so text and
        // button can be switched together.
        var window = new UIEvacuatorWindow { _canvas = canvas.Get<UiCanvas>(), _uiEvacuatorController = controller, _btnBuy = buy.Get<UIButtonCurrency>(), _freeHelp = free.Object };
        (controller._uiEvacuatorWindow, socket._uiEvacuatorController) = (window, controller);
        frame.Object.Add(window);
        buy.Get<UiButton>().Wired.To(window.ClickBuyBtn);
        free.Get<UiButton>("Ask").Wired.To(window.ClickFreeHelp);
        frame.Get<UiButton>("Close").Wired.To(window.Close);
        canvas.Object.Add(socket);
        canvas.Object.Add(controller);
        return canvas.Object;
    }
}
