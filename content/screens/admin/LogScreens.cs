/*
 * Makes the two windows around sending a log: one that asks first and then shows progress, and one
 * that shows progress alone. Both go through Build, which creates the canvas with its frame,
 * builds the progress piece into that frame and fills in the fields that LogProgressWindow needs.
 * Only after Build do the callers wire the buttons and add their own component to the canvas,
 * because the objects and _btnClose are not there earlier.
 */
using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.Core;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>The log on its way to the server: first the question, then how it goes.</summary>
internal static class LogScreens
{
    public static SceneObject Catcher()
    {
        // Send and Close sit 122 to either side of the middle. At a width of 228 this leaves 16
        // between them and keeps both inside the frame of 560.
        var send = new Button(Words.Capitals("log.sender.send")) { Name = "Send", Kind = ButtonKind.Main, Place = Place.Hung(Edge.Bottom, -122, 24, 228, 64) };
        var cancel = new Button(Words.Capitals("label.close")) { Name = "Close", Place = Place.Hung(Edge.Bottom, 122, 24, 228, 64) };
        var question = new Piece
        {
            Name = "Question",
            Children =
            [
                new Text(Words.Capitals("log.sender.title")) { Name = "Title", Place = Place.Across(20, 44, 24, 24), Style = TypeStyle.Title.Sized(32), Align = TextAlign.Center },
                new Text(Words.Key("log.sender.question")) { Name = "Text", Place = Place.Inset(32, 76, 32, 104), Wraps = true, Align = TextAlign.Center, Color = Palette.Sand, Style = TypeStyle.Body.Sized(20) },
                send, cancel,
            ],
        };
        var window = new UILogSendQuestion();
        // Only the question is a child of the frame at this point; Build adds the progress piece
        // beside it, and the window gets both objects as its two panels.
        var (frame, progress) = (Frame("Log question", question), Progress());
        var canvas = Build("UILogCatcher", frame, progress, window);
        (window._panelQuestion, window._panelSend) = (question.Object, progress.Object);
        // There are two buttons named "Close", one in the question and one in the progress piece.
        // Each is fetched through its own piece, so the equal names do not collide, and both lead
        // to ClickClose.
        send.Get<UiButton>().Wired.To(window.ClickSend);
        cancel.Get<UiButton>().Wired.To(window.ClickClose);
        window._btnClose!.Wired.To(window.ClickClose);
        canvas.Add(new LogCatcher { UILogSendQuestion = window });
        return canvas;
    }

    public static SceneObject SyncError()
    {
        var window = new UILogSender();
        var canvas = Build("UISyncError", Frame("Log report"), Progress(), window);
        var error = new UISyncError { UILogSender = window };
        // Closing goes to the UISyncError component here, not to the window as it does in the
        // catcher.
        window._btnClose!.Wired.To(error.ClickClose);
        canvas.Add(error);
        return canvas;
    }

    private static Piece Frame(string name, params Piece[] children) => new() { Name = name, Place = Place.Hung(Edge.Center, 0, 0, 560, 280), Plate = "window", IsHidden = true, Children = children };

    /// <summary>
    /// The wheel and the close button overlap at the bottom edge. The window receives both, as
    /// _objWait and _btnClose.
    /// </summary>
    private static Piece Progress() => new()
    {
        Name = "Progress",
        Children =
        [
            new Text { Name = "Header", Place = Place.Across(28, 60, 24, 24), Style = TypeStyle.Heading, Align = TextAlign.Center, Wraps = true },
            new Text { Name = "File", Place = Place.Across(96, 48, 24, 24), Color = Palette.Sand, Align = TextAlign.Center, Wraps = true },
            new Piece { Name = "Wait", Place = Place.Hung(Edge.Bottom, 0, 36, 52, 52), Children = [new Icon("tyre") { Name = "Wheel", Color = Palette.Orange }] },
            new Button(Words.Capitals("label.close")) { Name = "Close", Place = Place.Hung(Edge.Bottom, 0, 24, 228, 64) },
        ],
    };

    private static SceneObject Build(string name, Piece frame, Piece progress, LogProgressWindow window)
    {
        var canvas = new ScreenCanvas { Name = name, Order = 190, Children = [frame] };
        canvas.Build(null);
        // The frame's object is the parent, so the canvas has to be built first. Progress is built
        // apart from the canvas, which keeps its lookups within its own names.
        progress.Build(frame.Object.Transform);
        var wait = progress.Get<UiRect>("Wait").Object;
        wait.Add(new SimpleRotation { _direction = new(0, 0, -360), _speed = 0.6f, _transforms = [progress.Get<UiImage>("Wheel").Transform], _unscaled = true });
        (window._canvas, window._textHeader, window._textFileName, window._btnClose, window._objWait) =
            (canvas.Get<UiCanvas>(), progress.Get<UiLabel>("Header"), progress.Get<UiLabel>("File"), progress.Get<UiButton>("Close"), wait);
        // Added last, when the fields above are already filled in.
        frame.Object.Add(window);
        return canvas.Object;
    }
}
