/*
 * Gives the settings their two building blocks. SettingRow is pure layout: its constructor sets
 * the place and children, and whatever pieces it is given share one box at the right.
 * SettingPlates makes its plates only in Make, from the options it was constructed with, so its
 * buttons can be asked for only after it has been built.
 */
using Haulvane.Engine;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>One setting: its sign and name at the left, what changes it at the right, and a thin line below.</summary>
internal sealed class SettingRow : Piece
{
    public const float RowHeight = 76, ControlLeft = 290;

    /// <summary>
    /// The caption runs from 52 to 282, 8 short of where the control begins. The control's box
    /// reaches 28 above and below the middle, so it is 56 high and leaves 10 free at the top and
    /// bottom of a 76 row.
    /// </summary>
    public SettingRow(string icon, string caption, params Piece[] control)
    {
        Place = Place.Sized(0, RowHeight);
        Children =
        [
            new Icon(icon) { Name = "Icon", Place = Place.Hung(Edge.Left, 10, 0, 26, 26), Color = Palette.Sand },
            new Text(Words.Key(caption)) { Name = "Caption", Place = Place.Inset(52, 0, 0, 0) with { AnchorMax = new(0, 1), OffsetMax = new(ControlLeft - 8, 0) }, Style = TypeStyle.Body.Sized(22) },
            new Piece { Name = "Control", Place = new(new(0, 0.5f), new(1, 0.5f), new(0.5f), new(ControlLeft, -28), new(-6, 28)), Children = control },
            new Piece { Name = "Line", Place = Place.AcrossBottom(0, 1), Parts = [new UiImage { Color = Palette.Chalk.Fade(0.11f), TakesHits = false }] },
        ];
    }
}

/// <summary>Plates side by side for the values of one setting.</summary>
internal sealed class SettingPlates(params (Words Caption, string? Icon)[] options) : Piece
{
    /// <summary>Tall ones have their picture over the words; 0 for those that stand in a row.</summary>
    public float Height { get; init; }

    /// <summary>
    /// Searches the built object anew at each call, so it must not be read before Build; the
    /// settings windows read it while wiring.
    /// </summary>
    public UiButton[] Buttons => [.. Object.AllInChildren<UiButton>(true)];

    protected override void Make(SceneObject o)
    {
        o.Add(new UiList { Down = false, Spacing = 8, StretchesWidth = true, StretchesHeight = true });
        foreach (var (caption, icon) in options) MakePlate(caption, icon).Build(o.Transform);
    }

    /// <summary>
    /// Height is tested first, and above 0 it demands an icon for every option. At Height 200 the
    /// icon is 86 square and starts 43 down, ending at 129, while the caption starts at 160. With
    /// Height 0, an option without an icon gets words alone, and one with an icon gets both in a
    /// row.
    /// </summary>
    private Piece MakePlate(Words caption, string? icon) => new()
    {
        Name = caption.Text,
        Parts =
        [
            new UiImage { Sprite = Skin.Plate("option") }, new UiButton { Highlighted = Palette.Pointed, PressedColor = Rgba.White },
            new UiSettingsToggleButton { ActiveSprite = Skin.Plate("option-chosen"), InactiveSprite = Skin.Plate("option") },
        ],
        Children = Height > 0
            ?
            [
                new Icon(icon!) { Name = "Icon", Place = Place.Hung(Edge.Top, 0, Height * 0.215f, Height * 0.43f, Height * 0.43f) },
                new Text(caption) { Name = "Caption", Place = Place.AcrossBottom(14, 26, 8, 8), Style = TypeStyle.Button, Align = TextAlign.Center },
            ]
            : icon == null
            ? [new Text(caption) { Name = "Caption", Place = Place.Inset(8, 6, 8, 0), Style = TypeStyle.Button, Align = TextAlign.Center }]
            :
            [
                new Row
                {
                    Name = "Content", Place = Place.Inset(8, 6, 8, 0), Spacing = 10, Align = TextAlign.Center,
                    Children = [new Icon(icon) { Name = "Icon", Place = Place.Sized(24, 24) }, new Text(caption) { Name = "Caption", Place = Place.Sized(0, 24), Style = TypeStyle.Button, Fits = true, Shrinks = true }],
                },
            ],
    };
}
