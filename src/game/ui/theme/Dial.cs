using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>
/// The round instrument, 212 x 146: an arc for the engine, a needle for the speed, three digits and the gear.
/// Its parts are found by name: "Arc", "Needle", "Digit 1" to "Digit 3", "Unit", "Lit P" and "Text P", and so on for R, N and D.
/// </summary>
public class Dial : Piece
{
    public const float Width = 212, Height = 146;
    private const float Radius = Width / 2;

    /// <summary>What the needle and the arc show at first, 0..1.</summary>
    public float Needle { get; init; }
    public float Arc { get; init; }
    public string Digits { get; init; } = "000";
    public string Unit { get; init; } = "KM/H";
    public char Gear { get; init; } = 'P';

    protected override void Make(SceneObject o)
    {
        o.Add(new UiImage { Sprite = Skin.Shape("dial-body"), Color = Palette.Glass.Upper, LowerColor = Palette.Glass.Lower });
        Piece[] parts =
        [
            new() { Name = "Track", Place = Place.Across(0, Radius), Parts = [Whole("dial-arc", Palette.Well)] },
            new() { Name = "Arc", Place = Place.Across(0, Radius), Parts = [new UiImage { Sprite = Skin.Shape("dial-arc"), Kind = ImageKind.Filled, FillKind = FillKind.Half, Fill = Arc, Color = Palette.Orange, TakesHits = false }] },
            new() { Name = "Scale", Place = Place.Across(0, Radius), Parts = [Whole("dial-scale", Rgba.White)] },
            .. Digits.Select((digit, i) => new Text(digit.ToString())
            {
                Name = "Digit " + (i + 1), Place = Place.Hung(Edge.Top, (i - 1) * 32, 44, 32, 56), Style = TypeStyle.Hero, Align = TextAlign.Center,
                Color = Digits[..(i + 1)].Trim('0') == "" && i < 2 ? Palette.Chalk.Fade(0.25f) : Palette.Chalk,
            }),
            new Text(Unit) { Name = "Unit", Place = Place.Hung(Edge.Top, 0, 92, 80, 20), Style = TypeStyle.Caption, Align = TextAlign.Center, Color = Palette.Sand },
            new Row { Name = "Gears", Place = Place.AcrossBottom(6, 25, 10, 10), Spacing = 4, Align = TextAlign.Center, Children = [.. "PRND".Select(GearPlate)] },
            NeedlePiece(),
        ];
        foreach (var part in parts) part.Build(o.Transform);
    }

    private Piece GearPlate(char gear) => new()
    {
        Name = gear.ToString(), Place = Place.Sized(45, 25), Plate = "gear",
        Children =
        [
            new Piece { Name = "Lit " + gear, Parts = [new UiImage { Sprite = Skin.Plate("gear-current"), TakesHits = false, Enabled = gear == Gear }] },
            new Text(gear.ToString()) { Name = "Text " + gear, Style = TypeStyle.Button.Sized(18), Align = TextAlign.Center, Color = gear == Gear ? Palette.Ink : Palette.Chalk },
        ],
    };

    /// <summary>Turns about the dial's centre: 0 degrees points left, -180 right.</summary>
    private Piece NeedlePiece()
    {
        var turning = new TurningPiece(-180 * Needle) { Name = "Needle", Place = new(new(0.5f, 1), new(0.5f, 1), new(0.5f), new(-Radius, -Radius * 2), new(Radius, 0)) };
        return new Piece { Name = "Needle axis", Children = [turning] };
    }

    private static UiImage Whole(string shape, Rgba color) => new() { Sprite = Skin.Shape(shape), Color = color, TakesHits = false };

    private sealed class TurningPiece(float degrees) : Piece
    {
        protected override void Make(SceneObject o)
        {
            o.Transform.LocalEuler = new(0, 0, degrees);
            new Piece { Name = "Hand", Place = Place.Hung(Edge.Left, 3, 0, 37, 12), Parts = [Whole("needle", Rgba.White)] }.Build(o.Transform);
        }
    }
}
