/*
 * Builds stages out of the game's own interface pieces, so that their looks can be compared in one
 * picture. The main one puts six groups on a sheet of 1280 by 720, each group returning pieces
 * with fixed places; they know nothing of each other, so a group that grows has to be checked
 * against its neighbours. Another stage shows fields in use, with one focused and one list open.
 * Fixed and Priced, at the end, hold buttons in a state that otherwise only a pointer would bring
 * about.
 */
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.UI;

namespace Haulvane.Playthrough.Stages;

/// <summary>Every piece of the design language side by side.</summary>
public static class ComponentsStage
{
    /// <summary>What a frame costs without any interface.</summary>
    [Stage("empty", Ground = false)]
    private static void Empty() { }

    /// <summary>
    /// The back has no place of its own, while the sheet hangs in the centre with a fixed size, so
    /// the numbers in the groups count within the sheet and not within the window.
    /// </summary>
    [Stage("components", Ground = false, Frames = 3)]
    private static void Components() => new ScreenCanvas
    {
        Name = "Components",
        Children =
        [
            new Piece { Name = "Back", Parts = [new UiImage { Color = Palette.Panel.Upper, LowerColor = Palette.Panel.Lower }] },
            new Piece { Name = "Sheet", Place = Place.Hung(Edge.Center, 0, 0, 1280, 720), Children = [.. Buttons(), .. Choices(), .. Controls(), .. Texts(), .. Surfaces(), .. Icons()] },
        ],
    }.Build(null);

    /// <summary>What is written and chosen, and pages that change by themselves.</summary>
    [Stage("fields", Ground = false, Frames = 3)]
    private static void Fields()
    {
        // This list and the field below are kept in variables because they are used again after
        // the build. Thirty options make a long list to look at once it is open.
        var list = new Dropdown([.. Enumerable.Range(1, 30).Select(i => "Option " + i)]) { Name = "Open", Place = Place.At(0, 160, 400, 56), Value = 4 };
        var written = new TextField { Name = "Written", Place = Place.At(0, 80, 400, 56), Value = "A text that is longer than the field in which it stands, by far" };
        new ScreenCanvas
        {
            Name = "Fields",
            Children =
            [
                new Window("FIELDS", 1000, 620)
                {
                    Content =
                    [
                        new TextField("Your name") { Place = Place.At(0, 0, 400, 56) }, written, new Dropdown("One", "Two") { Place = Place.AcrossBottom(0, 56, 0, 552) }, list,
                        new Pages(new Tabs { Place = Place.Across(0, 56), Items = [("TRUCKS", "truck"), ("TRAILERS", "trailer")] })
                        {
                            // The fields on the left are 400 wide, so the pages begin after a gap
                            // of 40.
                            Place = Place.Inset(440, 0, 0, 0),
                            Items = [.. new[] { "truck", "trailer" }.Select(icon => new Piece { Place = Place.Inset(0, 72, 0, 0), Plate = "card", Children = [new Icon(icon) { Place = Place.Hung(Edge.Center, 0, 0, 200, 200) }] })],
                        },
                    ],
                },
            ],
        }.Build(null);
        // The components can be fetched only after Build has made them. The layout is brought up
        // to date before the list opens, so that it opens from a field that has its place already.
        written.Get<UiTextField>().Focus();
        UiLayout.Now();
        list.Get<UiDropdown>().Open();
    }

    /// <summary>
    /// One row for each state: a caption, four kinds of button in columns 0 to 3 and, except in the
    /// pointed row, three prices in columns 4 to 6.
    /// </summary>
    private static IEnumerable<Piece> Buttons()
    {
        (string Name, ButtonState State)[] rows = [("Normal", ButtonState.Normal), ("Pointed", ButtonState.Highlighted), ("Pressed", ButtonState.Pressed), ("Blocked", ButtonState.Disabled)];
        for (var i = 0; i < rows.Length; i++)
        {
            // The rows begin at 10, 61, 112 and 163. The last one ends at 211, just above the tabs
            // at 214, so a fifth row would run into them.
            var y = 10 + i * 51;
            yield return new Text(rows[i].Name) { Place = Place.At(24, y, 70, 48), Style = TypeStyle.Caption, Color = Palette.Sand };
            // Columns are 146 apart and 138 wide, which leaves 8 between buttons; column 6 begins
            // at 972 and ends at 1110.
            Place At(int column) => Place.At(96 + column * 146, y, 138, 48);
            Piece[] buttons =
            [
                new Button("TAKE") { Kind = ButtonKind.Main, Place = At(0) }, new Button("BACK") { Place = At(1) }, new Button("ROUTE") { Kind = ButtonKind.Go, Place = At(2) },
                new Button("WATCH") { Kind = ButtonKind.Advert, Place = At(3) },
            ];
            // Wrapped, because a plain button would show its normal state in each row.
            foreach (var button in buttons) yield return new Fixed(button, rows[i].State);
            // A price lights up under the pointer like all that can be pressed.
            if (rows[i].State == ButtonState.Highlighted) continue;
            (string Caption, string Icon, Price Price)[] prices = [("BUY", "currency-soft", Price.Soft(620)), ("SKIP", "currency-hard", Price.Hard(4)), ("PAY", "currency-fuel", new() { price_fuel = new() { amount = 30 } })];
            // The columns go on after the four buttons, so another kind of button above would need
            // the 4 here to grow too.
            for (var p = 0; p < prices.Length; p++) yield return new Priced(prices[p].Caption, prices[p].Icon, prices[p].Price, rows[i].State) { Place = At(4 + p) };
        }
    }

    /// <summary>
    /// The first row of tabs has icons and is 56 high; the second has none, is 48 high and shows a
    /// choice other than the first. It ends at 330, above the slots at 342.
    /// </summary>
    private static Piece[] Choices() =>
    [
        new Tabs { Place = Place.At(24, 214, 396, 56), Items = [("TRUCKS", "truck"), ("TRAILERS", "trailer")] },
        new Tabs { Place = Place.At(24, 282, 396, 48), Items = [("Gold", null), ("Money", null), ("Supplies", null)], Chosen = 1 },
    ];

    /// <summary>
    /// The three gauges stand 44 apart, with shares from well filled to nearly empty. Each bar is
    /// 10 high and begins 9 below its icon of 28, so both have the same middle: 348 + 14 and 357 +
    /// 5 are 362.
    /// </summary>
    private static Piece[] Controls() =>
    [
        new Dropdown("High", "Low") { Place = Place.At(444, 214, 388, 56) },
        new SliderBar { Place = Place.At(444, 276, 388, 56), Value = 0.72f },
        .. new[] { ("fuel", 0.82f), ("energy", 0.23f), ("durability", 0.08f) }.SelectMany<(string Icon, float Share), Piece>((g, i) =>
            [new Icon(g.Icon) { Place = Place.At(444, 348 + i * 44, 28, 28) }, new GaugeBar(g.Share) { Place = Place.At(484, 357 + i * 44, 328, 10) }]),
        new ScrollRail(null) { Place = Place.At(824, 342, 8, 132) },
    ];

    /// <summary>
    /// One line for each style, from the largest down to the caption, then two lines that mix
    /// colours and icons within one text. The places follow the heights: the first line begins at
    /// 214, is 52 high, and the next begins at 266.
    /// </summary>
    private static Piece[] Texts() =>
    [
        new Text("DELIVERY COMPLETE") { Place = Place.At(856, 214, 400, 52), Style = TypeStyle.Hero },
        new Text("ALDER FREIGHT YARD") { Place = Place.At(856, 266, 400, 36), Style = TypeStyle.Title },
        new Text("Machine parts") { Place = Place.At(856, 305, 400, 30), Style = TypeStyle.Heading },
        new Text("Button and tab 20") { Place = Place.At(856, 338, 400, 24), Style = TypeStyle.Button },
        new Text("Body text for rows and messages") { Place = Place.At(856, 366, 400, 22) },
        new Text("Caption, the smallest size") { Place = Place.At(856, 391, 400, 20), Style = TypeStyle.Caption, Color = Palette.Sand },
        new Text("<sprite name=\"Icons/pin\"> <color=#E99107>4.2 km</color>  <sprite name=\"Icons/timer\"> <color=#E92207>No bonus</color>") { Place = Place.At(856, 420, 400, 24) },
        new Text("<color=#1CBD59><sprite name=\"Icons/currency-soft\"> 1480</color>  <color=#F4CC1A><sprite name=\"Icons/currency-hard\"> 5</color>  <sprite name=\"Icons/experience\"> 240") { Place = Place.At(856, 446, 400, 26), Style = TypeStyle.Heading.Sized(22) },
    ];

    /// <summary>
    /// The two slots show a chosen truck and a locked one, the latter in duller colours. Below them
    /// stand messages, lamps, level, balance and buttons with only an icon.
    /// </summary>
    private static Piece[] Surfaces() =>
    [
        new ListSlot
        {
            // Two slots of 194 with 8 between them fill 24 to 420, the same width as the tabs
            // above and the toast below.
            Place = Place.At(24, 342, 194, 132),
            Children =
            [
                new Piece { Plate = "slot-chosen" },
                new Piece { Place = Place.At(8, 8, 30, 26), Plate = "plate", Children = [new Text("4") { Style = TypeStyle.Button.Sized(18), Align = TextAlign.Center }] },
                new Disc("drive") { Place = Place.Hung(Edge.TopRight, 8, 8, 30, 30), Color = Palette.Orange, IconColor = Palette.Ink },
                new Text("TORVIK") { Place = Place.AcrossBottom(24, 20, 12, 12), Style = TypeStyle.Caption, Color = Palette.Sand },
                new Text("Fjell 480") { Place = Place.AcrossBottom(4, 24, 12, 12), Style = TypeStyle.Button },
            ],
        },
        new ListSlot
        {
            Place = Place.At(226, 342, 194, 132),
            Children =
            [
                new Disc("lock") { Place = Place.Hung(Edge.TopRight, 8, 8, 30, 30) },
                new Text("RANGEFIELD") { Place = Place.AcrossBottom(24, 20, 12, 12), Style = TypeStyle.Caption, Color = Palette.Dust },
                new Text("Mesa 700") { Place = Place.AcrossBottom(4, 24, 12, 12), Style = TypeStyle.Button, Color = Palette.Dust },
            ],
        },
        new Toast("Camera: behind the truck") { Place = Place.At(24, 490, 396, 48) },
        new Icon("lights-low") { Place = Place.At(36, 554, 28, 28) },
        new Icon("cruise") { Place = Place.At(92, 554, 28, 28), Color = Palette.Chalk.Fade(0.5f) },
        new Icon("wipers") { Place = Place.At(148, 554, 28, 28), Color = Palette.Chalk.Fade(0.5f) },
        new Popup("LEVEL 15 NEEDED", "Deliver more loads to get there") { Place = Place.At(444, 490, 388, 104) },
        new LevelPlate(12, 0.62f) { Place = Place.At(856, 494, 60, 56) },
        new BalancePlate(CurrencyType.Soft, "184500") { Place = Place.At(932, 498, 196, 48) },
        new Button { Place = Place.At(1140, 494, 56, 56), Icon = "close" },
        new Button { Place = Place.At(1202, 494, 54, 56), Icon = "back" },
    ];

    private static IEnumerable<Piece> Icons()
    {
        // Each line of names is one row of 33 on the sheet, so a name put in the middle moves all
        // that follow by one place.
        string[] names = ["currency-soft", "currency-hard", "currency-fuel", "advert", "experience", "level-up", "gift", "bonus", "fuel", "energy", "durability", "restore-all", "cargo-condition", "timer", "crate", "container", "timber", "tank", "pallet", "vehicle", "grain", "chilled", "parcel", "garage", "garage-buy", "customs", "licence", "truck-stop", "job", "finish", "pin", "route", "route-cancel",
            "player", "map", "worlds", "centre", "plus", "minus", "close", "check", "back", "next", "previous", "up", "down", "info", "pause", "drive", "camera-mode", "horn", "lights-low", "lights-full", "cruise", "wipers", "handbrake", "steer-right", "steer-left", "control-arrows", "control-free-wheel", "control-tilt", "tow", "share-log", "music", "truck", "trailer",
            "shop", "upgrade", "paint", "engine", "gearbox", "brakes", "tyre", "suspension", "speed", "capacity", "company", "photo", "styling", "light-bar", "vinyl", "settings", "driver", "clan", "rating", "news", "sound", "quality", "language", "windowed", "full-screen", "privacy", "edit", "lock", "warning", "in-development", "sunny", "cloudy", "rainy"];
        // The remainder gives the column and the whole division the row: icon 33 begins the second
        // row at 24, 642. The 99 names fill three rows, the last ending at 708; one more would
        // begin a fourth at 718 and leave the sheet.
        return names.Select((name, i) => new Icon(name) { Place = Place.At(24 + i % 33 * 37.6f, 604 + i / 33 * 38, 28, 28) });
    }

    /// <summary>Holds a button in one state, whatever the pointer does.</summary>
    private sealed class Fixed(Piece button, ButtonState state) : Piece
    {
        /// <summary>
        /// The look exists only once the button is built, so the state is set on the built object.
        /// </summary>
        protected override void Make(SceneObject o)
        {
            var look = button.Build(o.Transform).Get<ButtonLook>()!;
            look.Fixed = state;
        }
    }

    /// <summary>
    /// A price button with an icon from the skin, held in its state by the button's own methods
    /// rather than by Fixed. A highlighted state would change nothing here; Buttons leaves that row
    /// out.
    /// </summary>
    private sealed class Priced(string caption, string icon, Price price, ButtonState state) : Piece
    {
        protected override void Make(SceneObject o)
        {
            var button = new PriceButton().Build(o.Transform).Get<UIButtonCurrency>()!;
            // The price is set first and the icon after it, so that the icon chosen here is the
            // one that stays.
            button.Set(price, caption);
            // The game's own icons come with its data.
            button._iconCurency!.Sprite = Skin.Icon(icon);
            // A normal button needs no call; it stays as Set leaves it.
            if (state == ButtonState.Disabled) button.SetActivate(false);
            else if (state == ButtonState.Pressed) button.SetPressed();
        }
    }
}
