/*
 * Builds the daily gifts screen: seven day tiles in a row, a wide tile for the best gift, and a
 * hidden info panel. Every tile comes from Tile, which makes the picture and links it to the logic
 * object it is given. That linking needs no window, so Make hands the window to the tiles and the
 * info panel after the build. A press goes from the tile's button to its logic, which can then
 * reach the window.
 */
using Haulvane.Engine;
using Haulvane.Game.Progression;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>A week of daily gifts, with its best one below.</summary>
internal static class GiftsScreen
{
    private const float TileWidth = 158, TileHeight = 272;

    public static SceneObject Make()
    {
        // ToArray is needed because the query would otherwise run again on each use. The frame
        // would then hold one set of tiles, and the later search for reward slots would run over
        // another set that was never built.
        var days = Enumerable.Range(0, 7).Select(Day).ToArray();
        var best = Best();
        var info = Info();
        var week = new Text { Name = "Week", Place = Place.Hung(Edge.TopRight, 96, 24, 240, 56), Style = TypeStyle.Name, Color = Palette.Amber, Align = TextAlign.Right };
        var frame = new Window(Words.Capitals("daily_gifts.title"), 1232, 592) { Name = "Gifts", Place = Place.Hung(Edge.Center, 0, 40, 1232, 592), Children = [week, .. days, best, info] };
        // The dimming layer stands before the frame in the list, so it lies behind it. It starts
        // hidden, and its image goes to the window as _imgFullBack.
        var back = new Piece { Name = "Back", Place = Place.Inset(0, 80, 0, 0), Parts = [new UiImage { Color = Palette.Ink.Fade(0.7f) }], IsHidden = true };
        var screen = new Piece { Name = "Daily gifts", Children = [back, frame] };
        var canvas = new ScreenCanvas { Name = "GiftsScreen", Order = 122, Children = [screen] };
        canvas.Build(null);

        var socket = new UIDailyGiftsSocketController();
        var controller = new UIDailyGiftsController { _uiSocketController = socket };
        var window = new UIDailyGiftsWindow
        {
            _canvas = canvas.Get<UiCanvas>(), _uiController = controller, _imgFullBack = back.Get<UiImage>(), _slotsReward = [.. days.Select(d => d.Get<UIDailyGiftsRewardSlot>())],
            _specialSlotReward = best.Get<UIDailyGiftsSpecialReward>(), _rewardInfo = info.Get<UIDailyGiftsRewardInfo>(), _textWeek = week.Get<UiLabel>(), _btnClose = frame.Get<UiButton>("Close"),
        };
        // The tiles' logic was made before the window existed, so it gets it here. The search goes
        // by the base class and so finds the day slots as well as the best gift.
        foreach (var tile in screen.Object.AllInChildren<UIDailyGiftsRewardRoot>(true)) tile._window = window;
        (window._rewardInfo._window, controller._uiWindow, socket._uiController) = (window, window, controller);
        screen.Object.Add(window);
        window._btnClose.Wired.To(window.Close);
        foreach (var part in new Component[] { socket, controller, new UIDailyGiftsInstaller { _uiController = controller } }) canvas.Object.Add(part);
        return canvas.Object;
    }

    /// <summary>
    /// The number counts from 0, the name from 1. Number 6 becomes "Day 7" at 24 + 6 * 171 = 1050
    /// and ends at 1208, which leaves the same 24 at the right of the 1232 wide window as at the
    /// left. A change of TileWidth or of the gap of 13 must keep that sum.
    /// </summary>
    private static Piece Day(int number) => Tile(new UIDailyGiftsRewardSlot(), "Day " + (number + 1), Place.At(24 + number * (TileWidth + 13), 92, TileWidth, TileHeight), "card", "card-today",
    [
        new Text { Name = "Day", Place = Place.Across(12, 32, 8, 8), Style = TypeStyle.Heading.Sized(22), Align = TextAlign.Center },
        new Picture(null) { Name = "Picture", Place = Place.Hung(Edge.Top, 0, 58, 128, 128) },
        new Text { Name = "Count", Place = Place.AcrossBottom(14, 52, 8, 8), Style = TypeStyle.Title.Sized(38), Align = TextAlign.Center },
        Accept(Place.Hung(Edge.Bottom, 0, 14, 56, 56), 28),
    ]);

    private static Piece Best()
    {
        // The tile spans the same 24 to 1208 as the row of days. It has no lit plate, hence the
        // null.
        return Tile(new UIDailyGiftsSpecialReward(), "Best", Place.At(24, 384, 1184, 184), "card-best", null,
        [
            new Text { Name = "Day", Place = Place.At(228, 0, 320, 184), Style = TypeStyle.Hero },
            new Picture(null) { Name = "Picture", Place = Place.Hung(Edge.Center, 40, 0, 232, 156) },
            new Text { Name = "Count", Place = Place.Hung(Edge.Right, 44, 0, 360, 120), Style = TypeStyle.Hero.Sized(72), Color = Palette.Amber, Align = TextAlign.Right },
            Accept(Place.Hung(Edge.Right, 44, 0, 88, 88), 44),
        ]);
    }

    /// <summary>
    /// In a day tile the check covers 14 to 70 from the bottom and the count 14 to 66, so they
    /// share one spot and only one can be read at a time. The best gift does the same at its right
    /// edge.
    /// </summary>
    private static Disc Accept(Place place, float icon) => new("check") { Name = "Accept", Place = place, Color = Palette.Go.Upper, IconSize = icon };

    /// <summary>The card is a part of its own: it jumps when the gift is taken, while the tile keeps its place.</summary>
    private static Piece Tile(UIDailyGiftsRewardRoot logic, string name, Place place, string plate, string? lit, Piece[] content)
    {
        var (button, glow) = (new UiButton { PressedColor = Rgba.White }, new UiImage { Sprite = Skin.Plate("glow"), Kind = ImageKind.Sliced, TakesHits = false });
        // Without a lit plate no piece named "Lit" is made, and the lookup below is skipped on the
        // same condition. Both tests must stay alike.
        var plates = lit == null ? Array.Empty<Piece>() : [new Piece { Name = "Lit", Plate = lit }];
        // Faded cards shall not let the light behind them through.
        var ground = new Piece { Name = "Ground", Parts = [new UiImage { Sprite = Skin.Shape("fill-14"), Kind = ImageKind.Sliced, Color = Palette.Panel.Lower, TakesHits = false }] };
        // Later children lie over earlier ones: glow, opaque ground, plate, lit plate, then the
        // content.
        var card = new Piece { Name = "Card", Children = [new Piece { Name = "Today", Parts = [glow] }, ground, new Piece { Name = "Back", Plate = plate }, .. plates, .. content] };
        // Button and clear image belong to the tile and not to the card, so the area that takes
        // the press stays put while the card moves.
        return new()
        {
            Name = name, Place = place, Parts = [new UiImage { Color = Rgba.Clear }, button], Children = [card],
            Logic = tile =>
            {
                // The pulse and the logic share the one glow image. The other parts are found by
                // name beneath this tile, so renaming a piece above means renaming it here too.
                var pulse = new UIDailyGiftsSimpleAnimation { _img = glow };
                (logic._card, logic._imgBack, logic._imgShine, logic._lit) = (card.Object, tile.Get<UiImage>("Back"), glow, lit == null ? null : tile.Get<UiRect>("Lit").Object);
                (logic._dayName, logic._textCount, logic.SmolImage, logic._imgAccept, logic._animation) = (tile.Get<UiLabel>("Day"), tile.Get<UiLabel>("Count"), tile.Get<UiImage>("Picture"), tile.Get<UiImage>("Accept"), pulse);
                button.Wired.To(logic.ClickOnSlot);
                return [pulse, logic];
            },
        };
    }

    /// <summary>
    /// One panel serves all the tiles and starts hidden. Its two icons share a centre 56 from the
    /// left (20 + 36 and 16 + 40), so they are laid one over the other and the text can begin at
    /// 112 for either.
    /// </summary>
    private static Piece Info()
    {
        var button = new UiButton { PressedColor = Rgba.White };
        return new()
        {
            Name = "Info", Place = Place.Hung(Edge.Center, 0, 0, 336, 128), Plate = "window", Parts = [button], IsHidden = true,
            Children =
            [
                new Picture(null) { Name = "Icon", Place = Place.Hung(Edge.Left, 20, 0, 72, 72), Color = Palette.Amber }, new Picture(null) { Name = "BigIcon", Place = Place.Hung(Edge.Left, 16, 0, 80, 80) },
                new Text { Name = "Text", Place = Place.Inset(112, 12, 16, 12), Wraps = true },
            ],
            Logic = info =>
            {
                var logic = new UIDailyGiftsRewardInfo { _imgIcon = info.Get<UiImage>("Icon"), _imgBigIcon = info.Get<UiImage>("BigIcon"), _textInfo = info.Get<UiLabel>("Text") };
                button.Wired.To(logic.ClickOnSlot);
                return [logic];
            },
        };
    }
}
