/*
 * Builds one canvas with two popups, a notice that something can't be had and a hidden question
 * asking for a rating, and hands both to a UIPopupController. The canvas is built first, since the
 * wiring reads the pieces' objects.
 */
using Haulvane.Engine;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>Why something is not to be had, and the question for a few kind words.</summary>
internal static class SmallPopups
{
    public static SceneObject Make()
    {
        var notice = new Notice { Name = "Notice" };
        var shown = new Piece { Name = "Not to be had", Children = [notice] };
        Button rate = new(Words.Capitals("label.ok")) { Name = "Rate", Kind = ButtonKind.Main, Place = Place.Hung(Edge.BottomRight, 0, 0, 200, 56) }, later = new(Words.Capitals("label.later")) { Name = "Later", Place = Place.Hung(Edge.BottomLeft, 0, 0, 200, 56) };
        var question = new Window(Words.Capitals("label.rate_us"), 560, 280)
        {
            Name = "Rate us", IsHidden = true, Content = [new Text(Words.Key("label.rate_us.text")) { Name = "Text", Place = Place.Across(0, 72), Style = TypeStyle.Body.Sized(20), Wraps = true }, rate, later],
        };
        var canvas = new ScreenCanvas { Name = "SmallPopups", Order = 230, Children = [shown, question] };
        canvas.Build(null);

        // The notice's own logic is reused: the window below borrows its two labels for title and
        // info, so both write to the same texts.
        var folding = notice.Wire<UIBlockWindow>();
        var poor = new UIInsufficientlyWindow { _uiPopupWindow = folding, _titleText = folding._text, _infoText = folding._text2 };
        shown.Object.Add(poor);
        var kind = new UIRateUsWindow();
        question.Object.Add(kind);
        rate.Get<UiButton>().Wired.To(kind.ClickRate);
        later.Get<UiButton>().Wired.To(kind.ClickClose);
        // Closing the window and choosing Later are the same answer; only Rate goes elsewhere.
        question.Object.Child("Close")!.Get<UiButton>()!.Wired.To(kind.ClickClose);
        canvas.Object.Add(new UIPopupController { _uiInsufficientlyWindow = poor, _uiRateUsWindow = kind });
        return canvas.Object;
    }
}
