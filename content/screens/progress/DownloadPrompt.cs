/*
 * Puts together a question window and an answer window, each on its own canvas, under one root
 * object. The pieces are described first, then built under the root, and only then are their
 * components fetched and given to the logic. The controller holds both windows, and the question
 * window holds the controller, so a press on Download can reach the controller through its window.
 */
using Haulvane.Engine;
using Haulvane.Game.Progression;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>Asks whether more content may be fetched. Part of the program, for any scene.</summary>
internal static class DownloadPrompt
{
    public static SceneObject Make()
    {
        var question = new Text { Name = "Question", Place = Place.Across(0, 88), Style = TypeStyle.Body.Sized(20), Wraps = true };
        var accept = new Button(Words.Capitals("dlc.download")) { Name = "Download", Kind = ButtonKind.Main, Place = Place.AcrossBottom(0, 64) };
        var ask = new Window(Words.Capitals("dlc.title"), 560, 288) { Name = "Ask", Content = [question, accept] };
        var answer = new Text { Name = "Answer", Place = Place.Across(0, 88), Style = TypeStyle.Body.Sized(20), Wraps = true };
        var message = new Window(" ", 560, 288) { Name = "Message", Content = [answer, new Button("OK") { Name = "OK", Place = Place.AcrossBottom(0, 64) }] };
        var first = new ScreenCanvas { Name = "Ask first", Order = 140, Children = [ask] };
        var second = new ScreenCanvas { Name = "Say so", Order = 141, Children = [message] };
        var root = new SceneObject("DLCController");
        first.Build(root.Transform);
        second.Build(root.Transform);

        // Controller and question window refer to each other, so the controller is made empty and
        // gets its windows once both exist. It joins the root last, with its references and
        // buttons set.
        var controller = new UIDownloadDLCController();
        var download = new UIDownloadWindow { _canvas = first.Get<UiCanvas>(), _controller = controller, textMsg = question.Get<UiLabel>() };
        var said = new UIDownloadMsgWindow { _canvas = second.Get<UiCanvas>(), _headText = message.Get<UiLabel>("Title"), _msgText = answer.Get<UiLabel>() };
        ask.Object.Add(download);
        message.Object.Add(said);
        (controller._downloadWindow, controller._msgWindow) = (download, said);
        accept.Get<UiButton>().Wired.To(download.ClickDownload);
        ask.Get<UiButton>("Close").Wired.To(download.Close);
        // Both ways out of the answer end in the same Close.
        foreach (var key in new[] { "OK", "Close" }) message.Get<UiButton>(key).Wired.To(said.Close);
        root.Add(controller);
        return root;
    }
}
