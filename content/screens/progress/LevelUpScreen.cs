/*
 * Builds the level-up window, hidden at first, and returns its canvas as the only root object of a
 * scene. The reward tile comes from RewardScreen and serves as the template for the window logic,
 * which also gets the labels, the scroller and the button objects. Both take buttons lead to the
 * same method, while the advert button has its own. Controller and installer sit on the canvas and
 * hold the window logic.
 */
using Haulvane.Engine;
using Haulvane.Game.Progression;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>A new level, with what it brings and opens. A scene of its own that comes along with every world.</summary>
internal static class LevelUpScreen
{
    public const string Scene = "UI_LevelUp";

    /// <summary>Five cards have room. Of a sixth one half is seen, so that nobody overlooks it.</summary>
    private const float Gap = 10, Cards = 5 * (RewardScreen.TileWidth + Gap) + RewardScreen.TileWidth / 2, Margin = 20;

    public static SceneObject[] Make()
    {
        var header = new Text { Name = "Header", Place = Place.Across(2, 48, 200, 200), Style = TypeStyle.Hero.Sized(40), Align = TextAlign.Center };
        var number = new Text { Name = "Number", Style = TypeStyle.Title.Sized(36), Color = Palette.Ink, Align = TextAlign.Center };
        var plate = new Piece { Name = "Level", Place = Place.Hung(Edge.Top, 0, 60, 88, 58), Plate = "level", Children = [number] };
        var head = new Piece { Name = "Head", Place = Place.Across(0, 116), Plate = "head", Children = [header] };
        var tile = RewardScreen.Tile();
        // The scroller is inset by Margin on both sides of a window that is Cards + 2 * Margin
        // wide, so exactly Cards remains to be seen. Its Spacing must be the Gap that Cards counts
        // with.
        var tiles = new Scroller { Name = "Tiles", Place = Place.Across(140, RewardScreen.TileHeight, Margin, Margin), Across = true, Spacing = Gap, Rows = [tile] };
        Button Take(string name, float x) => new(Words.Capitals("label.take")) { Name = name, Kind = ButtonKind.Main, Place = Place.Hung(Edge.Bottom, x, 28, 280, 64), Style = TypeStyle.Button.Sized(26) };
        // Left and advert are 280 wide and centred 148 to either side, so they cover -288 to -8
        // and 8 to 288. The middle one covers -140 to 140 and would overlap both, so it is meant
        // to stand alone, without the pair.
        Button left = Take("Take left", -148), middle = Take("Take", 0);
        var advert = new Button(Words.Capitals("label.watch_advert")) { Name = "Advert", Kind = ButtonKind.Advert, Icon = "advert", Place = Place.Hung(Edge.Bottom, 148, 28, 280, 64), Style = TypeStyle.Button.Sized(22) };
        var window = new Piece { Name = "LevelUp", Place = Place.Hung(Edge.Center, 0, 28, Cards + 2 * Margin, 520), Plate = "window", Children = [head, plate, tiles, left, middle, advert], IsHidden = true };
        var canvas = new ScreenCanvas { Name = "LevelUpScreen", Order = 130, Children = [window] };
        canvas.Build(null);

        // WireTile is called after the build, and what it returns becomes the template.
        var logic = new UILevelUpWindow
        {
            _canvas = canvas.Get<UiCanvas>(), IsUseBlackout = true, IsStack = true, TemplateObject = RewardScreen.WireTile(tile), _scrollRect = tiles.Get<UiScroll>(),
            _textNewLevelHeader = header.Get<UiLabel>(), _textNewLevel = number.Get<UiLabel>(), _btnTakeLeft = left.Object, _btnTakeCenter = middle.Object, _btnAds = advert.Object,
        };
        window.Object.Add(logic);
        left.Get<UiButton>().Wired.To(logic.ButtonTakeAll);
        middle.Get<UiButton>().Wired.To(logic.ButtonTakeAll);
        advert.Get<UiButton>().Wired.To(logic.ClickShowAds);
        canvas.Object.Add(new UILevelUpController { _uiLevelUpWindow = logic });
        canvas.Object.Add(new UILevelUpInstaller { _uiLevelUpWindow = logic });
        return [canvas.Object];
    }
}
