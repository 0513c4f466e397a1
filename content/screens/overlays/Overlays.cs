/*
 * Builds two canvases for high layers: 900 for the lost connection and 910 for messages, so a
 * message stays readable over the connection panel. Both methods lay out hidden panels, build
 * them, and then give panels and labels to a component on the canvas, which itself stays shown.
 * Line, Notice and Blocking make the repeated pieces.
 */
using Haulvane.Engine;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>What stands above every scene: the lost connection, and what the server has to say.</summary>
internal static class Overlays
{
    public static SceneObject Connection()
    {
        var (headline, attempt) = (Line("Headline", TypeStyle.Name, Palette.Chalk), Line("Attempt", TypeStyle.Body, Palette.Sand));
        // The dim image that takes the presses is part of this panel, so hiding the panel also
        // gives the scene below its presses back.
        var panel = Blocking("Lost connection", new Piece
        {
            Name = "Notice", Place = Place.Hung(Edge.Center, 0, 0, 660, 120), Plate = "popup",
            Children = [new Column { Place = Place.Inset(82, 0, 24, 0), AlignV = TextAlignV.Middle, Spacing = 8, Stretches = true, Children = [headline, attempt] }],
        });
        var canvas = new ScreenCanvas { Name = "UIConnectionError", Order = 900, Children = [panel] };
        canvas.Build(null);
        canvas.Object.Add(new UIConnectionError { _panelNoConnection = panel.Object, _textNoConnection = headline.Get<UiLabel>(), _textTry = attempt.Get<UiLabel>() });
        return canvas.Object;
    }

    public static SceneObject Messages()
    {
        Toast message = Notice("Message", 84), restart = Notice("Restart", 84);
        var development = new Toast { Name = "In development", Place = Place.Hung(Edge.Top, 0, 144, 300, 48), Fits = true, IsHidden = true };
        // The list and the fit take the height from the text plus 22 above and below, so 100 does
        // not stay fixed. The text wraps at 760 - 82 - 24 = 654.
        var warning = new Piece
        {
            Name = "Warning", Place = Place.Hung(Edge.Top, 0, 96, 760, 100), Plate = "popup", IsHidden = true,
            Parts = [new UiList { StretchesWidth = true, Margins = new(82, 22, 24, 22) }, new UiFit { Height = FitKind.Preferred }],
            Children = [new Text { Name = "Text", Place = Place.Sized(0, 0), Style = TypeStyle.Body.Sized(20), Wraps = true, Fits = true }],
        };
        var canvas = new ScreenCanvas { Name = "UISystemMessage", Order = 910, Children = [message, restart, development, warning] };
        canvas.Build(null);
        var notice = new UIInTheDevelopment { _message = development.Get<UiLabel>() };
        development.Object.Add(notice);
        // The same component as for the development toast, but with its own Stay of 12 and put on
        // the warning.
        var worry = new UIInTheDevelopment { _message = warning.Get<UiLabel>(), Stay = 12 };
        warning.Object.Add(worry);
        canvas.Object.Add(new UISystemMessage
        {
            _panelMessage = message.Object, _textPanelMessage = message.Get<UiLabel>(), _panelRestart = restart.Object, _textPanelRestart = restart.Get<UiLabel>(),
            _uiInTheDevelopment = notice, _warning = worry,
        });
        return canvas.Object;
    }

    /// <summary>
    /// The height is 1.2 times the type size, so 24 for a size of 20. The width can be 0 because
    /// the column in Connection stretches its lines.
    /// </summary>
    private static Text Line(string name, TypeStyle style, Rgba color) => new() { Name = name, Place = Place.Sized(0, style.Size * 1.2f), Style = style, Color = color };

    private static Toast Notice(string name, float y) => new() { Name = name, Place = Place.Hung(Edge.Top, 0, y, 300, 48), Fits = true, IsHidden = true };

    /// <summary>Takes all presses away from what lies below.</summary>
    private static Piece Blocking(string name, Piece window) => new() { Name = name, Parts = [new UiImage { Color = Palette.DimRoad }], Children = [window], IsHidden = true };
}
