/*
 * Lays out the small window for one place on the map and joins its keys to a UIWorldPointPanel.
 * Make gives the hidden pieces, and Wire runs after they are built, as it looks the controls up on
 * live objects. Ways, the row of travel and route keys, also serves the sign window of the map
 * screen, so a change to it shows in both.
 */
using Haulvane.Engine;
using Haulvane.Game.Map;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>In the middle of the map: one garage or licence office, and the ways there.</summary>
internal static class MapPlacePanel
{
    /// <summary>
    /// The key row is measured for two keys: 216 + 8 + 216 = 440, the 480 of the window less 20 on
    /// either side.
    /// </summary>
    public static Piece Make() => new()
    {
        Name = "Place panel", Place = Place.Hung(Edge.Center, 0, 0, 480, 212), Plate = "window", IsHidden = true,
        Children =
        [
            new Disc("garage") { Name = "Sign", Place = Place.At(20, 20, 88, 88), Color = Palette.Orange, IconColor = Palette.Ink, IconSize = 52 },
            new Text { Name = "Upper", Place = Place.Across(22, 32, 124, 76), Style = TypeStyle.Name },
            new Text { Name = "Lower", Place = Place.Across(56, 28, 124, 24), Style = TypeStyle.Heading },
            new Text { Name = "Kind", Place = Place.Across(84, 28, 124, 24), Color = Palette.Sand },
            new Button { Name = "Close", Icon = "close", IconSize = 18, Place = Place.Hung(Edge.TopRight, 10, 10, 44, 40) },
            Ways("To garage", Place.AcrossBottom(20, 56, 20, 20), Place.Sized(216, 56)),
        ],
    };

    /// <summary>The keys of a place: travel there, follow the way, give it up.</summary>
    public static Row Ways(string travel, Place place, Place key) => new()
    {
        Name = "Keys", Place = place, Spacing = 8, Stretches = true,
        Children =
        [
            new PriceButton { Name = travel, Place = key },
            new Button(Words.Capitals("mission.btn.startroute")) { Name = "Route", Kind = ButtonKind.Go, Icon = "route", Place = key },
            new Button(Words.Capitals("mission.btn.breakroute")) { Name = "No route", Icon = "route-cancel", Place = key },
        ],
    };

    public static void Wire(Piece place, UiCanvas canvas)
    {
        // Image is found by position, not by name: child 0 of the panel is the Sign disc and child
        // 0 of that is its icon, so Sign must stay first in Make.
        var panel = new UIWorldPointPanel
        {
            _canvas = canvas, UpperLabel = place.Get<UiLabel>("Upper"), LowerLabel = place.Get<UiLabel>("Lower"), Label = place.Get<UiLabel>("Kind"), Image = place.Object.Transform.Children[0].Children[0].Object.Get<UiImage>(),
            ToLobbyButton = place.Get<UIButtonCurrency>("To garage"), CalculatePathButton = place.Get<UiButton>("Route"), CancelPathButton = place.Get<UiButton>("No route"),
            AvailableGarageSprite = Skin.Icon("garage"), LicenseSprite = Skin.Icon("licence"),
        };
        place.Object.Add(panel);
        place.Get<UiButton>("Close").Wired.To(panel.Close);
        // This name is the one Make passes to Ways as travel; the two must match.
        place.Get<UiButton>("To garage").Wired.To(panel.ToLobby);
        place.Get<UiButton>("Route").Wired.To(panel.BuildPathToCurrentMarker);
        place.Get<UiButton>("No route").Wired.To(panel.CancelPathToCurrentMarker);
    }
}
