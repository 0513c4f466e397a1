/*
 * Builds the privacy window and hands its parts to a GDPRCanvas, which the caller gets through the
 * out parameter. A click on the row with the box goes to ClickBtnAccept; the OK key and the
 * window's Close key both go to ClickBtnOk. The logic sits on the canvas and not on the screen
 * piece, which starts hidden.
 */
using Haulvane.Engine;
using Haulvane.Game.UI;
using TARNOQ.GDPR;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>May the player's data be processed?</summary>
internal static class ConsentScreen
{
    public static SceneObject Make(out GDPRCanvas logic)
    {
        var text = new Text { Name = "Text", Place = Place.Across(0, 176), Style = TypeStyle.Body.Sized(20), Wraps = true, AlignV = TextAlignV.Top };
        var tick = new Piece { Name = "Tick", Place = Place.Hung(Edge.Center, 0, 0, 32, 32), Children = [new Icon("check") { Name = "Icon", Color = Palette.Amber }] };
        // The clear image makes the whole row of 300 by 56 answer the click, and not just the box
        // of 44.
        var box = new Piece
        {
            Name = "Agree", Place = Place.Hung(Edge.BottomLeft, 0, 4, 300, 56), Parts = [new UiImage { Color = Rgba.Clear }, new UiButton()],
            Children = [new Piece { Name = "Box", Place = Place.Hung(Edge.Left, 0, 0, 44, 44), Plate = "well-10", Children = [tick] }, new Text(Words.Key("gdpr.agree")) { Name = "Caption", Place = Place.Inset(60, 0, 0, 0), Style = TypeStyle.Button.Sized(22) }],
        };
        // The plain key always closes; the orange face over it comes with the tick.
        Text Caption(Rgba color) => new(Words.Capitals("label.ok")) { Name = "Caption", Place = Place.Inset(8, 0, 8, 4), Style = TypeStyle.Button.Sized(24), Color = color, Align = TextAlign.Center };
        var enabled = new Piece { Name = "Enabled", Plate = "button-main", Children = [Caption(Palette.Ink)] };
        var ok = new Piece
        {
            Name = "OK", Place = Place.Hung(Edge.BottomRight, 0, 0, 240, 64), Plate = "button-plain", Children = [Caption(Palette.Chalk), enabled],
            Parts = [new UiButton { Highlighted = Palette.Pointed }],
        };
        var window = new Window(Words.Capitals("label.settings.privacy"), 720, 420) { Name = "Consent", Content = [text, box, ok] };
        var screen = new Piece { Name = "Screen", IsHidden = true, Parts = [new UiImage { Color = Palette.DimGarage }], Children = [window] };
        // 240 is above the reward screen's 101 and below the message line's 250, so messages still
        // show over the question.
        var canvas = new ScreenCanvas { Name = "ConsentScreen", Order = 240, Children = [screen] };
        canvas.Build(null);
        // The orange face covers the whole OK key; without this it would catch presses meant for
        // the button under it.
        enabled.Object.Get<UiImage>()!.TakesHits = false;
        logic = new GDPRCanvas { _screen = screen.Object, _textHead = text.Get<UiLabel>(), imageAccept = tick.Object, btnOkEnable = enabled.Object };
        canvas.Object.Add(logic);
        // The label has to take hits, or a press on the text would not reach the component added
        // to the same object below.
        text.Get<UiLabel>().TakesHits = true;
        text.Object.Add(new OpenUrlRichText { _GDPR = logic });
        box.Object.Get<UiButton>()!.Wired.To(logic.ClickBtnAccept);
        ok.Object.Get<UiButton>()!.Wired.To(logic.ClickBtnOk);
        window.Object.Child("Close")!.Get<UiButton>()!.Wired.To(logic.ClickBtnOk);
        return canvas.Object;
    }
}
