/*
 * Builds the screen that shows what a delivery earned: a window with a heading, a row for reward
 * tiles, and keys to take the reward or watch an advert. Make describes the pieces, builds the
 * canvas and then creates the components, since these are handed objects and images that exist
 * after the build. Tile describes one tile and WireTile binds its parts to a slot component by
 * name, so the names in the two must agree.
 */
using Haulvane.Engine;
using Haulvane.Game.Progression;
using Haulvane.Game.Quests;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>The reward of a delivery, in large tiles.</summary>
internal static class RewardScreen
{
    /// <summary>
    /// Four tiles fill the row exactly: 4 × 208 plus three gaps of 16 is 880, which is the window's
    /// 944 less a margin of 32 on either side.
    /// </summary>
    internal const float TileWidth = 208, TileHeight = 248;

    public static SceneObject Make()
    {
        var header = new Text { Name = "Header", Place = Place.Across(10, 54, 200, 200), Style = TypeStyle.Hero, Align = TextAlign.Center };
        var label = new Text { Name = "Label", Place = Place.Across(74, 28, 200, 200), Style = TypeStyle.Heading.Sized(22) with { Font = UiFonts.Body }, Color = Palette.Sand, Align = TextAlign.Center };
        var head = new Piece { Name = "Head", Place = Place.Across(0, 116), Plate = "head", Children = [header, label] };
        var tile = Tile();
        var tiles = new Row { Name = "Tiles", Place = Place.Across(140, TileHeight, 32, 32), Spacing = 16, Align = TextAlign.Center, Children = [tile] };
        Button Take(string name, float x) => new(Words.Capitals("label.take")) { Name = name, Kind = ButtonKind.Main, Place = Place.Hung(Edge.Bottom, x, 28, 280, 64), Style = TypeStyle.Button.Sized(26) };
        // The left key spans -288 to -8 and the advert 8 to 288, so these two fit side by side.
        // The middle key spans -140 to 140 and overlaps both, so it suits the case where it stands
        // alone. The panel gets the three as separate objects.
        Button left = Take("Take left", -148), middle = Take("Take", 0);
        Button advert = new(Words.Capitals("label.watch_advert")) { Name = "Advert", Kind = ButtonKind.Advert, Icon = "advert", Place = Place.Hung(Edge.Bottom, 148, 28, 280, 64), Style = TypeStyle.Button.Sized(22) };
        var window = new Piece { Name = "Reward", Place = Place.Hung(Edge.Center, 0, 28, 944, 520), Plate = "window", Children = [head, tiles, left, middle, advert] };
        var canvas = new ScreenCanvas { Name = "RewardScreen", Order = 101, Children = [window] };
        canvas.Build(null);

        // PanelReward is pointed at the row and at the single tile built in it; no other tile is
        // made here.
        var rewards = new PanelReward { ListParentObject = tiles.Object, SlotObject = tile.Object };
        tiles.Object.Add(rewards);
        WireTile(tile);
        var panel = new PanelMissionEndReward
        {
            _canvas = canvas.Get<UiCanvas>(), IsUseBlackout = true, IsStack = true, _header = header.Get<UiLabel>(), _label = label.Get<UiLabel>(), _panelReward = rewards,
            _btnTakeLeft = left.Object, _btnTakeCenter = middle.Object, _btnAds = advert.Object,
        };
        window.Object.Add(panel);
        // The left and middle keys lead to the same method, so taking the reward works alike from
        // either place.
        left.Get<UiButton>().Wired.To(panel.ClickTakeBtn);
        middle.Get<UiButton>().Wired.To(panel.ClickTakeBtn);
        advert.Get<UiButton>().Wired.To(panel.ClickShowAds);
        return canvas.Object;
    }

    /// <summary>
    /// Gives a fresh description at each call; tile.Object can be used once the tile is built.
    /// Later children lie over earlier ones, so the advert veil covers the card, the icons and the
    /// texts, while the rank plate stays above the veil.
    /// </summary>
    internal static Piece Tile() => new()
    {
        Name = "Tile", Place = Place.Sized(TileWidth, TileHeight),
        Children =
        [
            new Piece { Name = "Card", Plate = "card" },
            new Piece { Name = "Shine", Plate = "glow", IsHidden = true },
            new Text { Name = "Status", Place = Place.Across(10, 24, 10, 10), Align = TextAlign.Center },
            new Picture(null) { Name = "Icon", Place = Place.Hung(Edge.Top, 0, 42, 168, 118) },
            new Picture(null) { Name = "BigIcon", Place = Place.Hung(Edge.Top, 0, 42, 188, 118) },
            new Text { Name = "Kind", Place = Place.Across(164, 26, 6, 6), Style = TypeStyle.Button, Color = Palette.Sand, Align = TextAlign.Center },
            new Text { Name = "Amount", Place = Place.Across(192, 42, 8, 8), Style = TypeStyle.Title.Sized(34), Align = TextAlign.Center },
            new Disc("level-up") { Name = "Lock", Place = Place.Hung(Edge.Bottom, 0, 14, 36, 36), Color = Palette.Amber, IconColor = Palette.Ink, IsHidden = true },
            new Piece { Name = "Advert", Parts = [new UiImage { Sprite = Skin.Shape("fill-14"), Kind = ImageKind.Sliced, Color = Palette.Ink.Fade(0.72f), TakesHits = false }], IsHidden = true, Children = [new Disc("advert") { Place = Place.Hung(Edge.Center, 0, 0, 72, 72), Color = Palette.Advert.Lower, IconSize = 36 }] },
            new Piece { Name = "Rank", Place = Place.At(8, 40, 36, 30), Plate = "level", IsHidden = true, Children = [new Text { Name = "Number", Style = TypeStyle.Button, Color = Palette.Ink, Align = TextAlign.Center }] },
        ],
    };

    /// <summary>
    /// Needs a tile that is already built, as it adds to tile.Object and looks the parts up in it.
    /// Add hands back the component it was given, and the cast restores its type for the caller.
    /// </summary>
    internal static UILevelUpRewardSlot WireTile(Piece tile) => (UILevelUpRewardSlot)tile.Object.Add(new UILevelUpRewardSlot
    {
        _imgIcon = tile.Get<UiImage>("Icon"), _imgBigIcon = tile.Get<UiImage>("BigIcon"), _headText = tile.Get<UiLabel>("Status"), _typeText = tile.Get<UiLabel>("Kind"),
        _textDescription = tile.Get<UiLabel>("Amount"), _slot = tile.Get<UiImage>("Card"), LockImage = tile.Get<UiImage>("Lock"), ShineImage = tile.Get<UiImage>("Shine"),
        _slotBlackAds = tile.Get<UiRect>("Advert").Object, _slotRank = tile.Get<UiRect>("Rank").Object, _textRank = tile.Get<UiLabel>("Number"), _receivedColor = Palette.Chalk,
    });
}
