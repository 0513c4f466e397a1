/*
 * Builds the whole large map as one canvas and connects it to its controllers. Make first lays out
 * pieces, then calls Build, and only then creates components, since these take live labels, images
 * and buttons from the built objects. Many components refer to one another, so some fields are
 * filled only after both sides exist, and the eight that sit on the canvas are added last. Markers
 * turns the four sample signs into templates for the marker manager. The layout methods only
 * describe pieces, whose parts are later found by name.
 */
using Haulvane.Engine;
using Haulvane.Game.Map;
using Haulvane.Game.Traffic;
using Haulvane.Game.UI;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>The large map: signs and names on the paper, keys at its edges, and the window of a sign.</summary>
internal static class MapScreen
{
    /// <summary>
    /// Used twice: the crosses reach this far past each edge of the paper, and their controller
    /// gets it as the square size. With 96 to spare on each side, a shift of less than one square
    /// bares no edge.
    /// </summary>
    private const float CrossSquare = 96;

    /// <summary>The keys of other screens that show over the map stand between its signs and their windows.</summary>
    private const int BelowKeys = 22;

    /// <summary>
    /// The rule must already have its MarkersManager with a truckMarker, as both are dereferenced
    /// here or in MapKeys.Wire and a null would throw. journalWay goes to the journal only, while
    /// rule.GpsDrawer goes to the map controller and the journal alike.
    /// </summary>
    public static SceneObject Make(MapRule rule, JournalGpsDrawer journalWay, out UIMapjournalController journal)
    {
        // A clear image over the whole paper gives the swipe part a surface to be touched; the
        // crosses, by contrast, take no hits.
        var touch = new Piece { Name = "Touch", Parts = [new UiImage { Color = Rgba.Clear }, new UIMapSwipe { MapRule = rule }] };
        Piece Layer(string name, Piece pattern) => new() { Name = name, Children = [pattern] };
        // One sample of each kind of sign. Each goes alone into its layer, and Markers later hands
        // it to the marker manager as a template.
        Piece node = Node(), place = Sign("Place"), quest = QuestSign("Delivery", false), end = QuestSign("End", true);
        var (names, places, quests, ends) = (Layer("Names", node), Layer("Places", place), Layer("Deliveries", quest), Layer("Ends", end));
        var dim = new Piece { Name = "Dim", Parts = [new UiImage { Color = Palette.Ink }] };
        var card = Card();
        var frame = Frame();
        var cancel = Cancel();
        var crosses = new Piece
        {
            Name = "Crosses", Place = Place.Inset(-CrossSquare, -CrossSquare, -CrossSquare, -CrossSquare),
            Parts = [new UiImage { Sprite = Skin.Shape("crosses"), Kind = ImageKind.Tiled, Color = MapPaper.Names.Fade(0.2f), TakesHits = false }],
        };
        Piece toTruck = MapKeys.ToTruck(), toGarage = MapKeys.ToGarage(), worlds = MapWorlds.Make(), inShort = MapPlacePanel.Make();
        // Order 22 here against 95 for the canvas around it splits the map in two: signs below,
        // frame, shade and windows above. Touch fills the paper, so it stands ahead of the signs
        // and edge keys in the list and does not cover them.
        var paper = new ScreenCanvas { Name = "Paper", Order = BelowKeys, Children = [crosses, touch, names, places, quests, ends, toGarage, toTruck] };
        var closed = new Notice { Name = "No garage there" };
        var map = new Piece { Name = "Map", Children = [paper, frame, dim, worlds, card, cancel, closed, inShort] };
        var canvas = new ScreenCanvas { Name = "MapScreen", Order = 95, Children = [map] };
        // The wiring below reads Object or calls Get on these pieces, which needs the built
        // objects, so none of it may move above this line.
        canvas.Build(null);

        // Starts with only what the rule offers; markers, socket, map window and marker windows
        // are made later and filled in once they exist.
        var controller = new UIMapController { _mapRule = rule, _mapMarkersManager = rule.MarkersManager, GpsDrawer = rule.GpsDrawer };
        var socket = new UIMapSocketController { _uiMapController = controller };
        var finder = new PathFinder();
        // One question window serves both the marker window and the map window. Get finds the
        // price button without a name because Cancel holds just one.
        var cancelWindow = new UIMissionCancelWindow
        {
            Type = CurrentWindow.WindowType.MISSION_CANCEL, _canvas = canvas.Get<UiCanvas>(), _titleText = cancel.Get<UiLabel>("Question"), _labelText = cancel.Get<UiLabel>("Text"), _teleportButton = cancel.Get<UIButtonCurrency>(),
        };
        cancel.Object.Add(cancelWindow);
        cancel.Get<UiButton>("Travel").Wired.To(cancelWindow.Teleport);
        cancel.Get<UiButton>("Stay").Wired.To(cancelWindow.Close);

        var window = new UIMapMarkerWindow
        {
            _UIMapController = controller, uiMissionCancelWindow = cancelWindow, _textHead = card.Get<UiLabel>("Head"), _textMsg = card.Get<UiLabel>("Message"), _teleportButton = card.Get<UIButtonCurrency>(),
            _calculatePathButton = card.Get<UiButton>("Route"), _cancelPathButton = card.Get<UiButton>("No route"),
        };
        card.Object.Add(window);
        var windows = new UIMapMarkerWindowManager { _blackoutImage = dim.Object.Get<UiImage>(), _pathFinder = finder, _window = window };
        // The window and its manager point at each other, so this half of the pair waits until the
        // manager exists.
        window._markerWindowManager = windows;
        card.Get<UiButton>("Travel").Wired.To(window.ClickTeleportToPoint);
        card.Get<UiButton>("Route").Wired.To(window.ClickBuildPath);
        card.Get<UiButton>("No route").Wired.To(window.ClickCancelPath);
        card.Get<UiButton>("Close").Wired.To(window.ClickClose);

        var markers = Markers(rule, windows, node, place, quest, end);
        rule.MarkersManager!.uiManager = markers;
        // The map window and the worlds panel both get this one object, so they work on the same
        // name and flag.
        var description = new UIMapDescription { PatchName = frame.Get<UiLabel>("World"), FlagImage = frame.Get<UiImage>("Flag") };
        frame.Object.Add(description);
        crosses.Object.Add(new UIMapCrossesPlaneController { MapCamera = rule.mapCamera, CrossesPlane = crosses.Object.Get<UiRect>(), SquareSize = new(CrossSquare) });
        var mapWindow = new UIMapWindow
        {
            _canvas = canvas.Get<UiCanvas>(), _scalerObject = frame.Object, MapDescription = description, _toCloseMapButtonText = frame.Get<UiButton>("Back").Object.GetInChildren<UiLabel>(true),
            _patchesButton = frame.Get<UiButton>("Worlds").Object, _textTime = frame.Get<UiLabel>("Time"),
            _textTemperature = frame.Get<UiLabel>("Temperature"), _iconWeather = frame.Get<UiImage>("Weather"), uiMissionCancelWindow = cancelWindow,
            _spriteSunny = Skin.Icon("sunny"), _spriteCloudy = Skin.Icon("cloudy"), _spriteRaining = Skin.Icon("rainy"),
        };
        map.Object.Add(mapWindow);
        (controller._UIMapMarkersManager, controller._uiMapSocketController, controller._mapWindow, controller._markerWindowManager) = (markers, socket, mapWindow, windows);
        frame.Get<UiButton>("Garage").Wired.To(controller.ToGarage);
        frame.Get<UiButton>("Back").Wired.To(controller.CloseAtGame);
        // The three zoom keys bear the names of their icons, set in Frame, so changing an icon
        // there changes the name to look up here.
        frame.Get<UiButton>("plus").Wired.To(controller.ZoomIn);
        frame.Get<UiButton>("minus").Wired.To(controller.ZoomOut);
        frame.Get<UiButton>("centre").Wired.To(controller.SetFocusOnPlayer);
        frame.Get<UiButton>("Worlds").Wired.To(controller.OpenPatches);
        rule.Paper = [paper.Object, dim.Object];
        rule.FocusOnPlayer = frame.Get<UiButton>("centre").Object;
        // Runs after controller and description exist, since the panel takes both; the notice is
        // wired on the way and passed on as its block window.
        controller.PatchesPanel = MapWorlds.Wire(worlds, frame, description, controller, closed.Wire<UIBlockWindow>());
        MapKeys.Wire(toTruck, toGarage, rule, controller);
        MapPlacePanel.Wire(inShort, canvas.Get<UiCanvas>());
        var journalFinder = new JournalPathFinder();
        // The journal has a path finder of its own but holds two drawers: journalWay and the one
        // the map uses.
        journal = new UIMapjournalController { _uiMapController = controller, _pathFinder = journalFinder, _gpsDrawer = journalWay, _mapGpsDrawer = rule.GpsDrawer };
        var installer = new UIMapInstaller
        {
            _uiMapController = controller, _mapRule = rule, _markerWindowManager = windows, _UIMapMarkersManager = markers, _mapMarkersManager = rule.MarkersManager, _UIMapjournalController = journal,
        };
        // Added only now, with their references filled, so that code run on adding would find them
        // complete. The installer comes last, as it refers to four of the others.
        foreach (var part in new Component[] { socket, finder, windows, markers, journalFinder, controller, journal, installer }) canvas.Object.Add(part);
        return canvas.Object;
    }

    /// <summary>
    /// Gives each built sample sign its component and images, and a handler where it can be
    /// pressed. The manager also receives the sprites for the kinds of service, since one place
    /// template stands for them all.
    /// </summary>
    private static UIMapMarkersManager Markers(MapRule rule, UIMapMarkerWindowManager windows, Piece node, Piece place, Piece quest, Piece end)
    {
        var name = new UINodeMarker { Text = node.Get<UiLabel>(), CanvasGroup = node.Get<UiGroup>() };
        node.Object.Add(name);
        var glint = new UIMapMarkerAnimation { ShineImage = place.Get<UiImage>("Shine") };
        var service = new UIWorldPointMarker { Plate = place.Object.Get<UiImage>(), Icon = place.Get<UiImage>("Icon"), Animation = glint };
        place.Object.Add(glint);
        place.Object.Add(service);
        place.Get<UiButton>().Wired.To(service.Click);
        var delivery = new UIMapQuestMarker();
        var journalEnd = new UIJournalQuestMarker { _textSimpleName = end.Get<UiLabel>("Name"), _textSimpleDistance = end.Get<UiLabel>("Distance") };
        // Both marker types have these fields, so one loop fills them. For Lock the whole object
        // is kept, not just an image, so disc and icon can be switched together.
        foreach (var (marker, piece) in new[] { (delivery, quest), (journalEnd, end) })
        {
            (marker._mainPlate, marker._icon, marker._iconCharacter, marker._lockedIcon) = (piece.Object.Get<UiImage>(), piece.Get<UiImage>("Icon"), piece.Get<UiImage>("Character"), piece.Get<UiRect>("Lock").Object);
            (marker._ownPlate, marker._lockedPlate, marker._startIcon, marker._finishIcon) = (Skin.Plate("sign-own"), Skin.Plate("sign-locked"), Skin.Icon("job"), Skin.Icon("finish"));
            piece.Object.Add(marker);
        }
        end.Get<UiList>("Label").Margins = new(12, 6, 12, 6);
        // QuestSign gives both signs a button, but only the delivery sign gets a handler here.
        quest.Get<UiButton>().Wired.To(delivery.Click);
        return new UIMapMarkersManager
        {
            MapRule = rule, MarkerWindowsManager = windows, NodeMarkerTemplate = name, WorldPointMarkerTemplate = service, QuestMarkerTemplate = delivery, JournalQuestMarkerTemplate = journalEnd,
            ServicePlate = Skin.Plate("sign"), OwnPlate = Skin.Plate("sign-own"), FuelIcon = Skin.Icon("fuel"), EnergyIcon = Skin.Icon("energy"), DurabilityIcon = Skin.Icon("durability"),
            MultiIcon = Skin.Icon("restore-all"), LicenseIcon = Skin.Icon("licence"), CustomsIcon = Skin.Icon("customs"), GarageIcon = Skin.Icon("garage"), GarageBuyIcon = Skin.Icon("garage-buy"),
        };
    }

    /// <summary>Hangs by its foot on the lower left corner of the screen, from where places are counted.</summary>
    private static Place Foot(float width, float height) => new(default, default, new(0.5f, 0), new(-width / 2, 0), new(width / 2, height));

    /// <summary>
    /// Foot(240, 30) spans -120 to 120 across and 0 to 30 upwards, so the name stands centred on
    /// its point.
    /// </summary>
    private static Piece Node() => new()
    {
        Name = "Name", Place = Foot(240, 30), Parts = [new UiGroup()],
        Children = [new Text { Name = "Text", Style = TypeStyle.Heading.Sized(22), Color = MapPaper.Names, Align = TextAlign.Center }],
    };

    /// <summary>
    /// The shine is white with no opacity, so it starts unseen and an animation need change only
    /// its opacity. It takes no hits, which leaves presses to the sign's own button.
    /// </summary>
    private static Piece Sign(string name) => new()
    {
        Name = name, Place = Foot(44, 52), Plate = "sign",
        Children =
        [
            new Icon("fuel") { Name = "Icon", Place = Place.Hung(Edge.Top, 0, 8, 28, 28), Color = Palette.Ink },
            new Piece { Name = "Shine", Place = Place.Across(3, 38, 3, 3), Parts = [new UiImage { Sprite = Skin.Shape("fill-7"), Kind = ImageKind.Sliced, Color = Rgba.Clear with { R = 1, G = 1, B = 1 }, TakesHits = false }] },
        ],
        Parts = [new UiButton { Highlighted = Palette.Pointed }],
    };

    /// <summary>
    /// With hasName false the spread adds nothing; with true it adds a label for name and distance
    /// above the sign. Lock hangs 8 beyond the top right corner by its negative offsets.
    /// </summary>
    private static Piece QuestSign(string name, bool hasName) => new()
    {
        Name = name, Place = Foot(52, 61), Plate = "sign-own",
        Children =
        [
            new Icon("job") { Name = "Icon", Place = Place.Hung(Edge.Top, 0, 10, 32, 32), Color = Palette.Ink },
            new Picture(null) { Name = "Character", Place = Place.Hung(Edge.Top, 0, 3, 46, 46) },
            new Disc("lock") { Name = "Lock", Place = Place.Hung(Edge.TopRight, -8, -8, 24, 24), IconColor = Palette.Amber, IconSize = 14 },
            .. hasName ? new Piece[]
            {
                new Column
                {
                    Name = "Label", Place = new(new(0.5f, 1), new(0.5f, 1), new(0.5f, 0), new(-95, 6), new(95, 62)), Stretches = true, Spacing = 0, Fits = true,
                    Parts = [new UiImage { Sprite = Skin.Plate("card-dark"), TakesHits = false }],
                    Children =
                    [
                        new Text { Name = "Name", Place = Place.Sized(0, 24), Align = TextAlign.Center, Style = TypeStyle.Body with { Font = UiFonts.Bold } },
                        new Text { Name = "Distance", Place = Place.Sized(0, 24), Align = TextAlign.Center, Color = Palette.Signal, Style = TypeStyle.Body with { Font = UiFonts.Bold } },
                    ],
                },
            } : [],
        ],
        Parts = [new UiButton { Highlighted = Palette.Pointed }],
    };

    /// <summary>
    /// The right-hand parts end on one line: 1056 + 200, 1192 + 64 and 936 + 320 all make 1256.
    /// Zoom is 192 high for three keys of 64, so another key needs more height. Ways groups the
    /// bottom keys so that the worlds panel can be given them as one object.
    /// </summary>
    private static Piece Frame() => new()
    {
        Name = "Frame",
        Children =
        [
            new Piece
            {
                Name = "Title", Place = Place.OnScreen(24, 24, 284, 56), Plate = "glass",
                Children = [new Picture(null) { Name = "Flag", Place = Place.Hung(Edge.Left, 10, 0, 58, 36) }, new Text { Name = "World", Place = Place.Inset(78, 0, 12, 0), Style = TypeStyle.Name }],
            },
            new Piece
            {
                Name = "Clock", Place = Place.OnScreen(1056, 24, 200, 56, Edge.TopRight), Plate = "glass",
                Children =
                [
                    new Text { Name = "Time", Place = Place.Hung(Edge.Left, 16, 0, 70, 40), Style = TypeStyle.Heading }, new Icon("sunny") { Name = "Weather", Place = Place.Hung(Edge.Left, 92, 0, 32, 32), Color = Palette.Amber },
                    new Text { Name = "Temperature", Place = Place.Hung(Edge.Right, 14, 0, 56, 40), Style = TypeStyle.Heading, Align = TextAlign.Right },
                ],
            },
            new Column
            {
                Name = "Zoom", Place = Place.OnScreen(1192, 328, 64, 192, Edge.Right), Spacing = 0, Stretches = true, Parts = [new UiImage { Sprite = Skin.Plate("glass") }],
                Children = [.. new[] { "plus", "minus", "centre" }.Select(icon => new IconKey(icon) { Name = icon, Place = Place.Sized(64, 64) })],
            },
            new Piece
            {
                Name = "Ways",
                Children =
                [
                    new Button(Words.Capitals("label.garage")) { Name = "Garage", Icon = "garage", Place = Place.OnScreen(24, 632, 200, 64, Edge.BottomLeft) },
                    new Button(Words.Capitals("label.worlds")) { Name = "Worlds", Icon = "worlds", Place = Place.OnScreen(240, 632, 200, 64, Edge.BottomLeft) },
                    new Button(" ") { Name = "Back", Kind = ButtonKind.Main, Icon = "drive", Place = Place.OnScreen(936, 632, 320, 64, Edge.BottomRight), Style = TypeStyle.Button.Sized(22) },
                ],
            },
        ],
    };

    /// <summary>
    /// Placed by Foot like the signs, so it too can stand over a point, from -220 to 220 across.
    /// Two keys of 200 and the gap of 8 make 408, the width less 16 at either side.
    /// </summary>
    internal static Piece Card() => new()
    {
        Name = "Sign window", Place = Foot(440, 164), Plate = "window",
        Children =
        [
            new Text { Name = "Head", Place = Place.Across(12, 30, 16, 60), Style = TypeStyle.Button }, new Text { Name = "Message", Place = Place.Across(44, 44, 16, 60), Color = Palette.Sand, Wraps = true },
            new Button { Name = "Close", Icon = "close", IconSize = 18, Place = Place.Hung(Edge.TopRight, 10, 10, 44, 40) },
            MapPlacePanel.Ways("Travel", Place.AcrossBottom(14, 52, 16, 16), Place.Sized(200, 52)),
        ],
    };

    /// <summary>Nothing else can be pressed while it asks.</summary>
    private static Piece Cancel() => new()
    {
        Name = "Leaving", Parts = [new UiImage { Color = Palette.Ink.Fade(0.4f) }], IsHidden = true,
        Children =
        [
            new Piece
            {
                // The two keys leave a gap of 16 between them: 24 + 248 + 16 + 248 + 24 = 560.
                Name = "Leave delivery", Place = Place.Hung(Edge.Center, 0, 0, 560, 260), Plate = "window",
                Children =
                [
                    new Text { Name = "Question", Place = Place.Across(20, 40, 24, 24), Style = TypeStyle.Title.Sized(28) }, new Text { Name = "Text", Place = Place.Across(72, 80, 24, 24), Style = TypeStyle.Body.Sized(20), Wraps = true },
                    new PriceButton { Name = "Travel", Place = Place.Hung(Edge.BottomLeft, 24, 24, 248, 64) }, new Button(Words.Capitals("label.go_on")) { Name = "Stay", Kind = ButtonKind.Go, Place = Place.Hung(Edge.BottomRight, 24, 24, 248, 64) },
                ],
            },
        ],
    };
}
