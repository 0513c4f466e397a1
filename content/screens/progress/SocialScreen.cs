/*
 * Builds the offer to follow the game on a social network as two canvases: a small banner key at
 * the top right, and the window it opens. Make describes both as trees of pieces, builds them, and
 * then looks up their labels and images by name for the game's components. Pressing the banner
 * opens the window, whose keys call Follow and Close. One controller is shared by the window and
 * the installer.
 */
using Haulvane.Engine;
using Haulvane.Game.Progression;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>The way to the game's page on a social network.</summary>
internal static class SocialScreen
{
    public static SceneObject[] Make()
    {
        var press = new UiButton { Highlighted = Palette.Pointed, PressedColor = Rgba.White };
        var banner = new Piece
        {
            Name = "Follow", Place = Place.OnScreen(1080, 176, 176, 64, Edge.TopRight), Plate = "glass-strong", Parts = [press], IsHidden = true,
            Children =
            [
                new Icon("letter-f") { Name = "Network", Place = Place.Hung(Edge.Left, 12, 0, 36, 36) },
                new Text { Name = "Words", Place = Place.Inset(56, 6, 8, 32), Style = TypeStyle.Caption },
                new Icon("currency-hard") { Place = Place.At(56, 35, 20, 20), Color = Palette.Gold }, new Text { Name = "Gold", Place = Place.At(82, 32, 80, 26), Style = TypeStyle.Button, Color = Palette.Gold },
            ],
        };
        var sign = new Icon("letter-f") { Name = "Network", Place = Place.Hung(Edge.Top, 0, 0, 96, 96), Color = Palette.Amber };
        var follow = new Button(Words.Capitals("social.follow.follow")) { Name = "Follow us", Kind = ButtonKind.Main, Place = Place.AcrossBottom(0, 64) };
        var frame = new Window("HAULVANE", 448, 360) { Name = "Social", Content = [sign, follow, new Text(Words.Key("social.follow.text")) { Name = "Text", Place = Place.Across(104, 56), Align = TextAlign.Center, Color = Palette.Sand, Wraps = true }] };
        // Two canvases with orders of their own: the window at 124 ranks far above the banner at
        // 23.
        var keys = new ScreenCanvas { Name = "SocialBanner", Order = 23, Children = [banner] };
        var canvas = new ScreenCanvas { Name = "SocialScreen", Order = 124, Children = [frame] };
        keys.Build(null);
        canvas.Build(null);

        var logic = new SocialBanner { _label = banner.Get<UiLabel>("Words"), _count = banner.Get<UiLabel>("Gold"), _socialIcon = banner.Get<UiImage>("Network"), _vk = Skin.Icon("letters-vk"), _fb = Skin.Icon("letter-f") };
        banner.Object.Add(logic);
        var controller = new SocialBannerController { _banner = logic };
        // The sprites come from the banner's logic, so key and window choose from the same pair.
        var window = new SocialBannerWindow { _canvas = canvas.Get<UiCanvas>(), _socialBannerController = controller, _socialIcon = sign.Get<UiImage>(), _vk = logic._vk, _fb = logic._fb };
        frame.Object.Add(window);
        // The window starts switched off. The controller is put on the banner's canvas, not on
        // this frame, so it is not switched off with it.
        frame.Object.SetActive(false);
        press.Wired.To(window.Open);
        follow.Get<UiButton>().Wired.To(window.Follow);
        frame.Get<UiButton>("Close").Wired.To(window.Close);
        keys.Object.Add(controller);
        keys.Object.Add(new SocialBannerInstaller { _socialBannerController = controller });
        return [keys.Object, canvas.Object];
    }
}
