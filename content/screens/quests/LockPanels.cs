/*
 * Builds three look-alike panels for a locked delivery and ties each to the component that runs
 * it. Make lays out the pieces, one for each entry of kinds; Wire reads panels.Object, so it can
 * run only once those pieces have been built. Wire finds the controls by the names Panel gave
 * them, so a name changed in one place must change in the other.
 */
using Haulvane.Engine;
using Haulvane.Game.Quests;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>Three panels of one look: a licence, a trailer or a truck that a delivery asks for.</summary>
internal static class LockPanels
{
    /// <summary>
    /// Wire casts the finished parts by position, 0 licence, 1 trailer, 2 truck, so swapping
    /// entries here makes those casts throw.
    /// </summary>
    private static readonly (string Name, Func<PanelMissionBlockPart> Make)[] kinds =
        [("Licence", () => new PanelMissionBlockLicense()), ("Trailer", () => new PanelMissionBlockTrailer()), ("Truck", () => new PanelMissionBlockTruck())];

    public static Piece Make() => new() { Name = "Locked", Place = Place.OnScreen(640, 190, 520, 380, Edge.Center), Children = [.. kinds.Select(kind => Panel(kind.Name))] };

    public static PanelMissionBlock Wire(Piece panels)
    {
        // ToArray runs this once for each kind; a lazy sequence would make and wire new parts each
        // time it was read.
        var parts = kinds.Select(kind =>
        {
            var panel = panels.Object.Child(kind.Name)!;
            T Part<T>(string name) where T : class => panel.Child(name)!.GetInChildren<T>(true)!;
            var part = kind.Make();
            (part._imgIcon, part._textHeader, part._textDescription, part._textCondition) = (Part<UiImage>("Icon"), Part<UiLabel>("Header"), Part<UiLabel>("Text"), Part<UiLabel>("Level"));
            (part._btnBuy, part._btnClose) = (Part<UIButtonCurrency>("Buy"), Part<UiButton>("Close"));
            // All three panels hold Brand, Model and Drive, but only the truck part takes them up.
            if (part is PanelMissionBlockTruck truck)
            {
                (truck._textBrandName, truck._textModelName, truck._btnDrive) = (Part<UiLabel>("Brand"), Part<UiLabel>("Model"), Part<UiButton>("Drive"));
                truck._btnDrive.Wired.To(truck.ClickDrive);
            }
            panel.Add(part);
            Part<UiButton>("Buy").Wired.To(part.ClickBtnBuy);
            return part;
        }).ToArray();
        var all = new PanelMissionBlock { _blockLicense = (PanelMissionBlockLicense)parts[0], _blockTrailer = (PanelMissionBlockTrailer)parts[1], _blockTruck = (PanelMissionBlockTruck)parts[2] };
        panels.Object.Add(all);
        // Close waits until here because its handler belongs to the block, which needs the
        // finished parts first.
        foreach (var part in parts) part._btnClose!.Wired.To(all.ClickClose);
        return all;
    }

    /// <summary>
    /// Buy, Drive and Close hang at the same spot, 24 above the foot, so visibility decides which
    /// one is seen; Drive starts hidden.
    /// </summary>
    private static Piece Panel(string name) => new()
    {
        Name = name, Plate = "window",
        Children =
        [
            new Text { Name = "Header", Place = Place.Across(18, 40, 24, 24), Style = TypeStyle.Title.Sized(28), Align = TextAlign.Center },
            new Picture(null) { Name = "Icon", Place = Place.Hung(Edge.Top, 0, 66, 300, 130) },
            new Text { Name = "Brand", Place = Place.Across(70, 24, 24, 24), Color = Palette.Sand },
            new Text { Name = "Model", Place = Place.Across(94, 30, 24, 24), Style = TypeStyle.Heading },
            new Text { Name = "Text", Place = Place.Across(204, 76, 24, 24), Align = TextAlign.Center, Wraps = true, Style = TypeStyle.Body.Sized(20) },
            new Text { Name = "Level", Place = Place.AcrossBottom(24, 64, 24, 24), Color = Palette.Amber, Align = TextAlign.Center, Wraps = true, Style = TypeStyle.Heading.Sized(20) },
            new PriceButton { Name = "Buy", Place = Place.Hung(Edge.Bottom, 0, 24, 300, 64), Style = TypeStyle.Button.Sized(24) },
            new Button(Words.Capitals("shop.drive")) { Name = "Drive", Place = Place.Hung(Edge.Bottom, 0, 24, 240, 64), Kind = ButtonKind.Main, Icon = "drive", IsHidden = true },
            new Button(Words.Capitals("label.close")) { Name = "Close", Place = Place.Hung(Edge.Bottom, 0, 24, 240, 64), Kind = ButtonKind.Main },
        ],
    };
}
