/*
 * Builds two helpers for the map: the panel that lists worlds, and the keys that point to the
 * truck and the garage. In both classes the pieces are laid out first, and Wire adds the
 * components after MapScreen has built the whole canvas. The list is laid out with a single entry,
 * which becomes the template for its rows. The pointing keys start unseen and take no hits, and
 * their components receive the group that holds both settings.
 */
using Haulvane.Engine;
using Haulvane.Game.Map;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>Slides in from the left of the map: all worlds, to look for the garages there.</summary>
internal static class MapWorlds
{
    public static Piece Make() => new()
    {
        Name = "Worlds panel", Place = Place.OnScreen(24, 96, 336, 348, Edge.Left), Plate = "window", IsHidden = true,
        Children =
        [
            new Text(Words.Capitals("label.worlds")) { Name = "Title", Place = Place.Across(16, 40, 20, 72), Style = TypeStyle.Name },
            new Button { Name = "Close", Icon = "close", IconSize = 18, Place = Place.Hung(Edge.TopRight, 12, 12, 52, 48) },
            new Scroller
            {
                Name = "List", Place = Place.Inset(16, 76, 16, 16),
                Rows =
                [
                    new ListSlot
                    {
                        Name = "Entry", Place = Place.Sized(0, 76), Parts = [new UiGroup()],
                        Children =
                        [
                            new Picture(null) { Name = "Flag", Place = Place.Hung(Edge.Left, 12, 0, 58, 36) }, new Text { Name = "World", Place = Place.Inset(84, 0, 52, 0), Style = TypeStyle.Heading },
                            new Icon("lock") { Name = "Status", Place = Place.Hung(Edge.Right, 14, 0, 28, 28) },
                        ],
                    },
                ],
            },
        ],
    };

    /// <summary>
    /// Searching the whole panel for Flag, World and Status is enough while the list is laid out
    /// with one entry; a second sample row would make these names ambiguous.
    /// </summary>
    public static UIMapPatchesPanel Wire(Piece worlds, Piece frame, UIMapDescription description, UIMapController controller, UIBlockWindow notice)
    {
        var entry = worlds.Get<UiButton>("Entry").Object;
        var unit = new UIPatchUnit
        {
            Button = entry.Get<UiButton>(), Plate = entry.Get<UiImage>(), CanvasGroup = entry.Get<UiGroup>(), FlagImage = worlds.Get<UiImage>("Flag"), PatchName = worlds.Get<UiLabel>("World"),
            StatusImage = worlds.Get<UiImage>("Status"), Plain = Skin.Plate("slot"), Chosen = Skin.Plate("slot-chosen"),
            SelectedSprite = Skin.Icon("pin"), LockedSprite = Skin.Icon("lock"), AvailableSprite = Skin.Icon("garage"),
        };
        entry.Add(unit);
        var list = new UIPatchUnitsList { PatchTemplate = unit };
        var move = new UIPanelMove { _direction = UIPanelMove.Direction.Left };
        var panel = new UIMapPatchesPanel { MapController = controller, PanelMove = move, PatchesList = list, MapBottomButtons = frame.Get<UiRect>("Ways").Object, MapDescription = description, BlockWindow = notice };
        foreach (var part in new Component[] { list, move, panel }) worlds.Object.Add(part);
        worlds.Get<UiButton>("Close").Wired.To(panel.StartHide);
        return panel;
    }
}

/// <summary>Keys at the edge of the map that point to what lies out of view.</summary>
internal static class MapKeys
{
    public static Piece ToTruck() => Make("To truck", "player");
    public static Piece ToGarage() => Make("To garage", "garage");

    public static void Wire(Piece toTruck, Piece toGarage, MapRule rule, UIMapController controller)
    {
        // The garage button comes first because the truck button takes it as GarageButton.
        var garage = new UIMapCenteringButton { ObjectToCenter = rule.GarageMarker };
        // The truck marker must exist by now; a null manager or marker would throw at this line.
        var truck = new UIMapPlayerCenteringButton { ObjectToCenter = rule.MarkersManager!.truckMarker!.Object, GarageButton = garage };
        // Typed this way, the truck's button passes as a plain UIMapCenteringButton, so one loop
        // fills the fields they share.
        foreach (var (button, piece) in new (UIMapCenteringButton, Piece)[] { (garage, toGarage), (truck, toTruck) })
        {
            (button.MapCamera, button.CanvasGroup, button.ArrowImage) = (rule.mapCamera, piece.Object.Get<UiGroup>(), piece.Get<UiRect>("Arrow"));
            piece.Object.Add(button);
        }
        toTruck.Get<UiButton>("Key").Wired.To(controller.SetFocusOnPlayer);
        toGarage.Get<UiButton>("Key").Wired.To(controller.SetFocusOnGarage);
    }

    /// <summary>
    /// Anchored to the lower left corner, as the signs are, with a square from -28 to 28 about its
    /// point. Arrow has a name of its own because Wire hands over its rectangle apart from the key.
    /// </summary>
    private static Piece Make(string name, string icon) => new()
    {
        Name = name, Place = new(default, default, new(0.5f), new(-28), new(28)), Parts = [new UiGroup { Opacity = 0, TakesHits = false }],
        Children = [new IconKey(icon) { Name = "Key", Plate = "glass" }, new Icon("steer-right") { Name = "Arrow", Place = Place.Hung(Edge.Center, 0, 0, 20, 20), Color = Palette.Orange }],
    };
}
