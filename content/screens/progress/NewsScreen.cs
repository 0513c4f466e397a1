/*
 * Builds the news board and links its window, controller and installer. One headline row and one
 * link button are made as templates for the window logic, which also gets the picture, the labels
 * and the scroller of the chosen piece. References run one way, from installer to controller to
 * window. Presses on headlines and links go to the logic of the item itself.
 */
using Haulvane.Engine;
using Haulvane.Game.Progression;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>The news board: headlines on the left, the chosen piece on the right.</summary>
internal static class NewsScreen
{
    public static SceneObject Make()
    {
        var row = Row();
        var link = Link();
        // The list is 336 wide and the piece beside it begins at 360, so a wider list needs a
        // larger inset there.
        var list = new Scroller { Name = "Headlines", Place = Place.At(0, 0, 336, 472), Rows = [row] };
        var art = new Picture(null) { Name = "Art", Place = Place.Sized(0, 256) };
        var title = new Text { Name = "Title", Place = Place.Sized(0, 44), Style = TypeStyle.Title };
        var words = new Text { Name = "Words", Place = Place.Sized(0, 80), Style = TypeStyle.Body.Sized(20), Color = Palette.Sand, Wraps = true, Fits = true };
        var links = new Row { Name = "Links", Place = Place.Sized(0, 64), Children = [link] };
        // Picture, title, words and links are rows of one scroller, so they move together when a
        // long piece is scrolled.
        var text = new Scroller { Name = "Piece", Place = Place.Inset(360, 0, 0, 0), Spacing = 16, Rows = [art, title, words, links] };
        var content = new Piece { Name = "News content", Children = [list, text] };
        var frame = new Window(Words.Capitals("maintopbar.news"), 1232, 592) { Name = "News", Place = Place.Hung(Edge.Center, 0, 40, 1232, 592), Content = [content] };
        var canvas = new ScreenCanvas { Name = "NewsScreen", Order = 121, Children = [frame] };
        canvas.Build(null);

        // There are two scrollers here; VerticalScroll is the one with the chosen piece, not the
        // headlines.
        var window = new UINewsWindow
        {
            _canvas = canvas.Get<UiCanvas>(), ItemTemplate = row.Get<UINewsItem>(), LinkTemplate = link.Get<UINewsLink>(), Content = content.Object, TitleArt = art.Get<UiImage>(),
            MainText = words.Get<UiLabel>(), TitleText = title.Get<UiLabel>(), VerticalScroll = text.Get<UiScroll>(), CloseButton = frame.Get<UiButton>("Close"),
        };
        frame.Object.Add(window);
        window.CloseButton.Wired.To(window.Close);
        var controller = new UINewsController { UINewsWindow = window };
        canvas.Object.Add(controller);
        canvas.Object.Add(new UINewsInstaller { UINewsController = controller });
        return canvas.Object;
    }

    /// <summary>
    /// The slot brings its own button, so none is made here, unlike in Link. The lookup of "Chosen"
    /// relies on the name of the marker that ListSlot.Chosen supplies. Title and date share the 96
    /// of height: the title ends 36 above the bottom and the date reaches up to 34.
    /// </summary>
    private static ListSlot Row() => new()
    {
        Name = "Headline", Place = Place.Sized(0, 96),
        Children =
        [
            ListSlot.Chosen,
            new Picture(Skin.Icon("news")) { Name = "Icon", Place = Place.Hung(Edge.Left, 14, 0, 68, 68) },
            new Text { Name = "Title", Place = Place.Inset(96, 12, 28, 36), Style = TypeStyle.Button, Wraps = true, AlignV = TextAlignV.Top }, new Text { Name = "Date", Place = Place.AcrossBottom(10, 24, 96, 16), Style = TypeStyle.Caption, Color = Palette.Dust },
            new Badge { Name = "New", Place = Place.Hung(Edge.TopRight, 10, 10, 16, 16) },
        ],
        Logic = row =>
        {
            var logic = new UINewsItem { Title = row.Get<UiLabel>("Title"), Date = row.Get<UiLabel>("Date"), Icon = row.Get<UiImage>("Icon"), NotifCircle = row.Get<UiRect>("New").Object, _selected = row.Get<UiRect>("Chosen").Object };
            row.Get<UiButton>().Wired.To(logic.Click);
            return [logic];
        },
    };

    private static Piece Link()
    {
        var button = new UiButton { Highlighted = Palette.Pointed, PressedColor = Rgba.White };
        // The insets leave a sign of 40 by 40 in the 64 by 64 button, set 2 above the middle.
        return new()
        {
            Name = "Link", Place = Place.Sized(64, 64), Plate = "button-plain", Parts = [button], Children = [new Picture(null) { Name = "Sign", Place = Place.Inset(12, 10, 12, 14) }],
            Logic = link =>
            {
                var logic = new UINewsLink { Icon = link.Get<UiImage>("Sign") };
                button.Wired.To(logic.Click);
                return [logic];
            },
        };
    }
}
