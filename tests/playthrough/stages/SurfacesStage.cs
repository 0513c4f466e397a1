/*
 * Lays out two still screens of interface pieces with made-up values, so that their look can be
 * judged without a running game. Surfaces and Road each describe a ScreenCanvas as one nested
 * expression, and the closing Build turns that tree into scene objects. The OnScreen numbers fit a
 * picture of 1280 by 720, the default --size, counted from the top left even for pieces tied to
 * another edge: the TAKE button ends at 904 + 352 = 1256, which leaves 24 at the right.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.UI;

namespace Haulvane.Playthrough.Stages;

/// <summary>What stands over the world: a window, a reward's head, instruments, signs, and the one great button.</summary>
public static class SurfacesStage
{
    /// <summary>
    /// The blocks keep a distance of 24: the top bar is 80 high and the windows start at 104; the
    /// shop covers x from 24 to 544 and the reward from 568 to 1256. Whoever widens one has to move
    /// its neighbour too. The three signs come from an array and step by 70, at 600, 670 and 740.
    /// The dial's needle, arc and digits are separate fixed values, so changing the speed shown
    /// means changing them together.
    /// </summary>
    [Stage("surfaces", Frames = 3)]
    private static void Surfaces() => new ScreenCanvas
    {
        Name = "Surfaces",
        Children =
        [
            new Piece { Name = "Top bar", Place = Place.Across(0, 80), Plate = "top-bar", Children = [new LevelPlate(12, 0.4f) { Place = Place.At(24, 12, 60, 56) }, new BalancePlate(CurrencyType.Hard, "265") { Place = Place.Hung(Edge.TopRight, 112, 16, 152, 48) }] },
            new Window("TRUCK SHOP", 520, 420)
            {
                Place = Place.OnScreen(24, 104, 520, 420),
                Content =
                [
                    new Scroller
                    {
                        // Eight rows of 60 need at least 480, more than the window's whole height
                        // of 420, so the list has something to scroll. The gauges rise from 0.1 to
                        // 0.8, which shows the bar at different fillings.
                        Rows = [.. Enumerable.Range(1, 8).Select(i => new ListSlot { Place = Place.Sized(0, 60), Children = [new Text("Engine " + i) { Place = Place.Inset(16, 0, 120, 0), Style = TypeStyle.Button }, new GaugeBar(i * 0.1f) { Place = Place.Hung(Edge.Right, 16, 0, 90, 10) }] })],
                    },
                ],
            },
            new Piece
            {
                Name = "Reward", Place = Place.OnScreen(568, 104, 688, 300), Plate = "window",
                Children =
                [
                    new Piece { Place = Place.Across(0, 116), Plate = "head", Children = [new Text("DELIVERY COMPLETE") { Place = Place.Inset(0, 0, 0, 20), Style = TypeStyle.Hero.Sized(42), Align = TextAlign.Center }] },
                    new Row
                    {
                        Place = Place.AcrossBottom(24, 136, 24, 24), Spacing = 16, Align = TextAlign.Center,
                        Children = [Card("card", "MONEY", "+1480"), Card("card-marked", "BONUS", "+300"), Card("card", "EXPERIENCE", "+240"), Card("card-dark", "GOLD", "+5")],
                    },
                ],
            },
            new Button("TAKE") { Kind = ButtonKind.Hero, Place = Place.OnScreen(904, 420, 352, 80, Edge.BottomRight), Style = TypeStyle.Title.Sized(40) },
            new Piece { Name = "Instruments", Place = Place.OnScreen(340, 632, 600, 64, Edge.Bottom), Plate = "glass" },
            new Dial { Place = Place.OnScreen(534, 550, Dial.Width, Dial.Height, Edge.Bottom), Needle = 0.3f, Arc = 0.4f, Digits = "036", Gear = 'D' },
            .. new[] { ("fuel", "sign"), ("garage", "sign-own"), ("lock", "sign-locked") }.Select<(string Icon, string Plate), Piece>((sign, i) =>
                new() { Place = Place.OnScreen(600 + i * 70, 440, 44, 52), Plate = sign.Plate, Children = [new Icon(sign.Icon) { Place = Place.Hung(Edge.Top, 0, 8, 28, 28), Color = Palette.Ink }] }),
            new Piece { Name = "Key", Place = Place.OnScreen(1192, 600, 64, 64, Edge.BottomRight), Plate = "glass", Children = [new Icon("handbrake") { Place = Place.Hung(Edge.Center, 0, 0, 36, 36) }, new Badge { Place = Place.Hung(Edge.TopRight, -4, -4, 16, 16) }] },
            new Piece { Name = "Hazard", Place = Place.OnScreen(24, 560, 200, 16, Edge.BottomLeft), Plate = "hazard" },
        ],
    }.Build(null);

    /// <summary>
    /// Makes one card for the reward row. Four cards of 140 with three gaps of 16 take 608, which
    /// fits the 640 left between the row's margins; a fifth would not. The amount reaches from 10
    /// to 48 above the bottom edge and the kind starts at 48, so the two lines touch without
    /// overlapping. The height of 136 equals that of the row.
    /// </summary>
    private static Piece Card(string plate, string kind, string amount) => new()
    {
        Place = Place.Sized(140, 136), Plate = plate,
        Children =
        [
            new Text(kind) { Place = Place.AcrossBottom(48, 24), Style = TypeStyle.Button, Align = TextAlign.Center, Color = Palette.Sand },
            new Text(amount) { Place = Place.AcrossBottom(10, 38), Style = TypeStyle.Title, Align = TextAlign.Center },
        ],
    };

    /// <summary>All that hangs on the edges while driving.</summary>
    [Stage("road-pieces", Frames = 3)]
    private static void Road() => new ScreenCanvas
    {
        Name = "Road",
        Children =
        [
            new MinimapFrame
            {
                // A plain image in the land colour fills the map, so no world has to be loaded.
                // The status text holds three lines, with sprite and colour tags inside them, and
                // so tests mixed icons and colours along with the line breaks.
                Name = "Minimap", Place = Place.OnScreen(24, 24, 256, 184), Map = [new UiImage { Color = MinimapColors.Land }],
                Status = "Timber for Northfield\n<sprite name=\"Icons/pin\"> <color=#E99107>Northfield Mill (4.2 km)</color>\n<sprite name=\"Icons/timer\"> <color=#E99107>12:40</color>  <sprite name=\"Icons/cargo-condition\"> <color=#E99107>87/100</color>",
            },
            new Toast("Arrival: Alder Freight Yard") { Place = Place.OnScreen(470, 24, 340, 48, Edge.Top) },
            new KeyBar("share-log", "control-arrows", "camera-mode", "garage", "pause") { Place = Place.OnScreen(968, 24, 288, 64, Edge.TopRight) },
            new Disc("music") { Place = Place.OnScreen(1194, 104, 58, 58, Edge.TopRight), IconSize = 26 },
            new GlassKey("steer-left", 48) { Place = Place.OnScreen(24, 600, 96, 96, Edge.BottomLeft) },
            new GlassKey("steer-right", 48) { Place = Place.OnScreen(128, 600, 96, 96, Edge.BottomLeft) },
            new GlassKey("horn") { Place = Place.OnScreen(240, 632, 64, 64, Edge.BottomLeft) },
            new Piece
            {
                Name = "Instruments", Place = Place.OnScreen(340, 632, 600, 64, Edge.Bottom), Plate = "glass",
                Children =
                [
                    .. new[] { "lights-low", "cruise", "wipers" }.Select((icon, i) => new Icon(icon) { Place = Place.At(22 + i * 60, 16, 32, 32), Color = Palette.Chalk.Fade(i == 0 ? 1 : 0.5f) }),
                    .. new[] { ("energy", 0.85f), ("durability", 0.6f), ("fuel", 0.2f) }.SelectMany<(string Icon, float Share), Piece>((g, i) =>
                        [new Icon(g.Icon) { Place = Place.At(427 + i * 61, 6, 28, 28) }, new GaugeBar(g.Share) { Place = Place.At(415 + i * 61, 42, 53, 10) }]),
                ],
            },
            new Dial { Place = Place.OnScreen(534, 550, Dial.Width, Dial.Height, Edge.Bottom), Needle = 0.49f, Arc = 0.53f, Digits = "078", Gear = 'D' },
            new GlassKey("handbrake") { Place = Place.OnScreen(976, 632, 64, 64, Edge.BottomRight) },
            new Pedal(4) { Name = "Brake", Place = Place.OnScreen(1056, 600, 96, 96, Edge.BottomRight) },
            new Pedal(5) { Name = "Gas", Place = Place.OnScreen(1160, 576, 96, 120, Edge.BottomRight) },
            new Button("HOLD") { Place = Place.OnScreen(1160, 512, 96, 52, Edge.BottomRight) },
        ],
    }.Build(null);
}
