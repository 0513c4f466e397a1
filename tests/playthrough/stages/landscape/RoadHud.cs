/*
 * Shows a dial, a chart of the road's heights, control buttons and small gauges over the picture.
 * Make builds the canvas, looks up the parts that change and stores them in a RoadHud on it. From
 * then on OnFrame reads the driver's speed and place and updates just those parts, while buttons
 * and gauges keep the values they were built with. The lookups go by name, so a name given in
 * Profile must match the one asked for in Make.
 */
using Haulvane.Engine;
using Haulvane.Game.UI;

namespace Haulvane.Playthrough.Stages.Landscape;

/// <summary>As much as on the fullest screens of the game, 300 pictures and their texts: instruments, and the heights of the road with the way already driven.</summary>
internal sealed class RoadHud : Component
{
    /// <summary>
    /// Each bar is 2 wide with a gap of 1, which makes the chart 260 * 3 = 780 wide.
    /// </summary>
    private const int Bars = 260, Pitch = 3;
    private const float High = 36;
    /// <summary>
    /// At is a share of the chart's width: 0.40 puts a name 312 from its left end.
    /// </summary>
    private static readonly (string Name, float At)[] places = [("Alder", 0.02f), ("Millford", 0.21f), ("Stonebridge", 0.40f), ("Larch Hill", 0.62f), ("Northfield", 0.90f)];

    /// <summary>Made once, so that a new speed costs no new text.</summary>
    private static readonly string[] digits = [.. Enumerable.Range(0, 10).Select(i => i.ToString())];

    private readonly UiImage[] bars = new UiImage[Bars];
    private readonly UiLabel[] speed = new UiLabel[3];
    private LorryDriver driver = null!;
    private Transform needle = null!;
    private UiImage arc = null!;
    /// <summary>
    /// Index of the bar reached in the last frame. It lets a frame repaint only the bars between
    /// there and the new position, mostly none.
    /// </summary>
    private int passed;

    public static void Make(LorryDriver driver)
    {
        var dial = new Dial { Place = Place.OnScreen(534, 550, Dial.Width, Dial.Height, Edge.Bottom), Gear = 'D' };
        var canvas = new ScreenCanvas
        {
            Name = "Road", Children = [Profile(), .. Keys(), Instruments(), dial],
        };
        var hud = canvas.Build(null).Add<RoadHud>();
        hud.driver = driver;
        (hud.needle, hud.arc) = (dial.Get<UiRect>("Needle").Transform, dial.Get<UiImage>("Arc"));
        for (var i = 0; i < 3; i++) hud.speed[i] = dial.Get<UiLabel>($"Digit {i + 1}");
        for (var i = 0; i < Bars; i++) hud.bars[i] = canvas.Get<UiImage>($"Height {i}");
    }

    protected override void OnFrame()
    {
        var kph = (int)MathF.Round(driver.Truck.SpeedKPH);
        // Fills the digits from the right: 65 gives 5, 6, 0. A digit is faded once nothing is left
        // of the number, so the leading 0 is dim, while the 0 in 105 stays bright because rest is
        // still 10. Speeds must lie within 0 to 999.
        for (int i = 2, rest = kph; i >= 0; i--, rest /= 10)
        {
            speed[i].Text = digits[rest % 10];
            speed[i].Color = rest > 0 ? Palette.Chalk : Palette.Chalk.Fade(0.25f);
        }
        // Full scale is 120 km/h for needle and arc alike: 60 turns the needle by -90 degrees and
        // fills half the arc.
        needle.LocalEuler = new(0, 0, -1.8f * kph * 100 / 120);
        arc.Fill = kph / 120f;

        // The clamp keeps the index within 0 to 259 even when the truck is at or past the end of
        // the road.
        var now = Math.Clamp((int)(Num.InverseLerp(Land.Start, Land.End, driver.Place.Z) * Bars), 0, Bars - 1);
        for (; passed < now; passed++) bars[passed].Color = Palette.Orange;
        for (; passed > now; passed--) bars[passed].Color = Palette.Sand;
    }

    private static Piece Profile()
    {
        // The range is found first, so that the lowest bar becomes 4 high and the highest 40
        // whatever the road's real heights. This needs a road that isn't flat, as the difference
        // is a divisor.
        float low = float.MaxValue, high = float.MinValue;
        for (var i = 0; i < Bars; i++) (low, high) = (MathF.Min(low, HeightOf(i)), MathF.Max(high, HeightOf(i)));
        // The left edge, 640 - 390 - 16 = 234, and the width of 812 centre the panel on 640, with
        // a margin of 16 at either side.
        return new Piece
        {
            Name = "Profile", Place = Place.OnScreen(640 - Bars * Pitch / 2 - 16, 24, Bars * Pitch + 32, High + 44, Edge.Top), Plate = "glass",
            Children =
            [
                .. Enumerable.Range(0, Bars).Select(i => new Piece
                {
                    Name = $"Height {i}", Place = Place.Hung(Edge.BottomLeft, 16 + i * Pitch, 10, Pitch - 1, 4 + High * (HeightOf(i) - low) / (high - low)), Parts = [new UiImage { Color = Palette.Sand, TakesHits = false }],
                }),
                .. places.Select(p => new Text(p.Name) { Place = Place.At(16 + p.At * Bars * Pitch, 6, 100, 20), Style = TypeStyle.Caption }),
            ],
        };
    }

    /// <summary>
    /// Dividing by Bars matches the index worked out in OnFrame, so the truck reaches a bar exactly
    /// where its height was sampled. The cast prevents whole-number division, which would give 0
    /// for every bar.
    /// </summary>
    private static float HeightOf(int bar) => Land.RoadY(float.Lerp(Land.Start, Land.End, (float)bar / Bars));

    private static IEnumerable<Piece> Keys() =>
    [
        new GlassKey("steer-left", 48) { Place = Place.OnScreen(24, 600, 96, 96, Edge.BottomLeft) },
        new GlassKey("steer-right", 48) { Place = Place.OnScreen(128, 600, 96, 96, Edge.BottomLeft) },
        new GlassKey("horn") { Place = Place.OnScreen(240, 632, 64, 64, Edge.BottomLeft) },
        new GlassKey("handbrake") { Place = Place.OnScreen(976, 632, 64, 64, Edge.BottomRight) },
        new Pedal(4) { Name = "Brake", Place = Place.OnScreen(1056, 600, 96, 96, Edge.BottomRight) },
        new Pedal(5) { Name = "Gas", Place = Place.OnScreen(1160, 576, 96, 120, Edge.BottomRight) },
    ];

    /// <summary>
    /// Index 1, the cruise icon, is the one at full strength. Each gauge yields two pieces, an icon
    /// and a bar below it, both centred near 441 for the first and 61 further on for each next one.
    /// </summary>
    private static Piece Instruments() => new()
    {
        Name = "Instruments", Place = Place.OnScreen(340, 632, 600, 64, Edge.Bottom), Plate = "glass",
        Children =
        [
            .. new[] { "lights-low", "cruise", "wipers" }.Select((icon, i) => new Icon(icon) { Place = Place.At(22 + i * 60, 16, 32, 32), Color = Palette.Chalk.Fade(i == 1 ? 1 : 0.5f) }),
            .. new[] { ("energy", 0.85f), ("durability", 0.6f), ("fuel", 0.7f) }.SelectMany<(string Icon, float Share), Piece>((g, i) =>
                [new Icon(g.Icon) { Place = Place.At(427 + i * 61, 6, 28, 28) }, new GaugeBar(g.Share) { Place = Place.At(415 + i * 61, 42, 53, 10) }]),
        ],
    };
}
