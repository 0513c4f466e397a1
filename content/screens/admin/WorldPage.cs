/*
 * Describes the page of settings for the running game: teleport, switches, traffic, clock,
 * quality, truck resources, trailer, resolution and tuning. As on the other pages, each card's
 * logic creates its components, finds the controls by name, wires them and returns what is to be
 * added to the card. Unlike there, no card takes the admin window. Some cards reach outside the
 * page instead: Switches works on the free camera and the two movable buttons, and Resources on
 * the damage cubes, all of them handed in through Make.
 */
using Haulvane.Content.Vehicles;
using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.UI;
using static Haulvane.Content.Screens.AdminPieces;

namespace Haulvane.Content.Screens;

using Place = Haulvane.Game.UI.Place;

/// <summary>What changes this client alone: place, clock, weather, truck and traffic.</summary>
internal static class WorldPage
{
    /// <summary>
    /// The clock slider counts seconds, so its end is 24 * 3600 = 86400.
    /// </summary>
    private const float SecondsInDay = 86400, MostCars = 40, MostRays = 24, LeastDpi = 20, MostDpi = 300;

    /// <summary>
    /// One entry per tuning field: the name is used as label, as name of the text field and for the
    /// lookup, and the setter stores the found field in the component. Because the card's lines and
    /// its wiring both run through this table, a new setting needs only a new entry.
    /// </summary>
    private static readonly (string Name, Action<UIAdminVehicleSettings, UiTextField> Set)[] tuning =
    [
        ("Smoothing A", (l, f) => l._inputSmoothingA = f), ("Smoothing B", (l, f) => l._inputSmoothingB = f), ("Smoothing C", (l, f) => l._inputSmoothingC = f),
        ("Steering smoothing", (l, f) => l._inputSteeringSmoothing = f), ("In reverse", (l, f) => l._inputSteeringSmoothingReverse = f), ("Least angle", (l, f) => l._inputSteeringMinAngle = f),
        ("Most power", (l, f) => l._inputStatMaxPower = f), ("Speed limiter", (l, f) => l._inputStatSpeedLimiter = f), ("Arrow smoothing", (l, f) => l._inputArrowSmoothing = f),
        ("Wheel returns", (l, f) => l._inputSteeringReturnSpeed = f), ("Wheel turns", (l, f) => l._inputSteeringRotationSpeed = f), ("Tilt", (l, f) => l._inputAccelerationSensitivity = f),
    ];

    /// <summary>
    /// The pieces open and lights are passed as pieces and not as objects, since their objects are
    /// read only later, when the logic of the Switches card runs.
    /// </summary>
    public static Piece Make(SceneObject cubes, SceneObject eye, Piece open, Piece lights) => Page("WorldPage", [Teleport(), Switches(eye, open, lights), Traffic()], [Clock(), Quality(), Resources(cubes), Trailer()], [Resolution(), Tuning()]);

    private static Piece Teleport() => Card("Teleport", p =>
    {
        // The list also takes the three coordinate fields, so "Go" is wired to this controller and
        // not to a component of its own.
        var places = p.Searches(new UIAdminTeleportDropdown { _positionX = p.Get<UiTextField>("X"), _positionY = p.Get<UiTextField>("Y"), _positionZ = p.Get<UiTextField>("Z") }, "Place");
        // _block is the object of the "No road" text at the end of the card, which lets the
        // component show or hide the warning as a whole.
        var flags = new UIAdminTeleport { _uiAdminTeleportDropdown = places, _mapPoint = p.Get<UiToggle>("On the map"), _mapPointAll = p.Get<UiToggle>("All places"), _block = p.Get<UiRect>("No road").Object };
        var home = new UIAdminToTheStartPosition();
        flags._mapPoint.Wired.To(flags.SetActiveMapPoint);
        flags._mapPointAll.Wired.To(flags.SetActiveMapPointAll);
        p.Press("Go", places.Teleport);
        p.Press("To the start", home.Warp);
        return [places, flags, home, new UICoordinate { _text = p.Get<UiLabel>("Here") }];
    }, [.. Search("Place"), Across(Field("X"), Field("Y"), Field("Z")), Across(Key("Go", ButtonKind.Main), Key("To the start")), Across(Switch("On the map"), Switch("All places")), Note("Here"),
        new Text("There is no road here") { Name = "No road", Place = Place.Sized(0, 24), Color = Palette.Amber, Style = TypeStyle.Caption }]);

    /// <summary>
    /// Its logic reads open.Object and lights.Object, so both buttons must be built before this
    /// card's logic runs.
    /// </summary>
    private static Piece Switches(SceneObject eye, Piece open, Piece lights) => Card("Switches", p =>
    {
        var (god, traffic, control, fly, adverts) = (new UIAdminGOD { _godToggle = p.Get<UiToggle>("Invulnerable") }, new UIAdminTraffic(), new UIAdminChangeControll(),
            new UIAdminSetActiveFlyMod { _toggle = p.Get<UiToggle>("Flying truck") }, new UIAdminAds());
        var light = new UIAdminSetActiveLight { _toggle = p.Get<UiToggle>("Key for roof lights"), _button = lights.Object };
        // The same component type is used twice, once for the panel's button and once for the free
        // camera; each toggles just the object it was given.
        var (admin, free) = (new UIAdminSetActive { _object = open.Object }, new UIAdminSetActive { _object = eye });
        god._godToggle.Wired.To(god.SetActiveGOD);
        fly._toggle.Wired.To(fly.OnValueChange);
        p.Press("Traffic", traffic.OnValueChange);
        p.Press("Steering", control.ChangeControll);
        light._toggle.Wired.To(light.OnValueChange);
        // The button for the lights lives outside this page, so it is wired through its own piece
        // and not through Press.
        lights.Get<UIMoveBtn>().Pressed.To(light.OnClick);
        // Turned on before the handler is wired, so this first setting does not call
        // OnValueChange.
        p.Get<UiToggle>("Key of this panel").IsOn = true;
        p.Get<UiToggle>("Key of this panel").Wired.To(admin.OnValueChange);
        p.Press("Advert", adverts.ShowInterstitial);
        p.Press("Paid advert", adverts.ShowRewardedVideo);
        p.Get<UiToggle>("Free camera").Wired.To(free.OnValueChange);
        return [god, traffic, control, fly, adverts, light, admin, free];
    }, Across(Switch("Invulnerable")), Across(Switch("Flying truck"), Switch("Free camera")), Across(Switch("Key for roof lights"), Switch("Key of this panel")),
        Across(Key("Traffic"), Key("Steering")), Across(Key("Advert"), Key("Paid advert")));

    private static Piece Traffic() => Card("Traffic", p =>
    {
        // These two parts are added to the objects of their own sliders in the loop below. That is
        // why the card returns an empty list: returning them too would add them a second time.
        var (cars, rays) = (new CarAmountSlider { CarAmountText = p.Get<UiLabel>("Cars"), CarCapacityText = p.Get<UiLabel>("Capacity") }, new RaySlider { RayCountText = p.Get<UiLabel>("Rays") });
        foreach (var (name, part) in new (string, Component)[] { ("Most cars", cars), ("Most rays", rays) }) p.Get<UiSlider>(name).Object.Add(part);
        p.Get<UiSlider>("Most cars").Wired.To<float>(cars.SetCapacityCount);
        p.Get<UiSlider>("Most rays").Wired.To<float>(rays.SetRayCount);
        return [];
    }, Across(Label("Cars now"), Value("Cars"), Value("Capacity")), Across(new SliderBar { Name = "Most cars", Max = MostCars }), Across(Label("Rays of a car"), Value("Rays")), Across(new SliderBar { Name = "Most rays", Max = MostRays }));

    private static Piece Resolution() => Card("Points to the inch", p =>
    {
        // Two sliders with the same range of 20 to 300 share this component, each with its own
        // value label and its own handler.
        var logic = new UIAdminResolution
        {
            _sliderMain = p.Get<UiSlider>("Main"), _textMainValue = p.Get<UiLabel>("Main value"), _sliderSecond = p.Get<UiSlider>("Second"), _textSecondValue = p.Get<UiLabel>("Second value"),
        };
        logic._sliderMain.Wired.To(logic.ValueChangeMainCheck);
        logic._sliderSecond.Wired.To(logic.ValueChangeSecondCheck);
        return [logic];
    }, Across(Label("Split camera"), Value("Main value")), Across(new SliderBar { Name = "Main", Min = LeastDpi, Max = MostDpi }), Across(Label("Reduced camera"), Value("Second value")), Across(new SliderBar { Name = "Second", Min = LeastDpi, Max = MostDpi }));

    /// <summary>
    /// The name matters here because the logic writes to this text through a lookup. Texts from
    /// Label all carry the name "Label" and are only for reading.
    /// </summary>
    private static Text Value(string name) => new() { Name = name, Style = TypeStyle.Caption, Color = Palette.Sand };

    private static Text Label(string text) => new(text) { Name = "Label", Style = TypeStyle.Caption };

    private static Piece Clock() => Card("Clock and weather", p =>
    {
        // "State" is the small icon laid over the "Clock" key. The component gets it along with
        // both sprites, so it can switch between the signs for play and pause.
        var logic = new UIAdminTime { _timeSlider = p.Get<UiSlider>("Time"), _btnImage = p.Get<UiImage>("State"), _play = Skin.Icon("next"), _pause = Skin.Icon("pause") };
        logic._timeSlider.Wired.To(logic.ValueChangeCheck);
        foreach (var (key, action) in new (string, Action)[] { ("Clock", logic.SetActiveTime), ("Clear", logic.SetWeatherClear), ("Clouds", logic.SetWeatherOvercast), ("Rain", logic.SetWeatherRainy) }) p.Press(key, action);
        return [logic];
    }, Across(new SliderBar { Name = "Time", Max = SecondsInDay }), Across(new Piece { Children = [Key("Clock"), new Icon("next") { Name = "State", Place = Place.Hung(Edge.Left, 8, -2, 20, 20) }] }, Key("Clear"), Key("Clouds"), Key("Rain")));

    private static Piece Quality() => Card("Quality", p =>
    {
        string[] names = ["Low", "Medium", "High", "Higher", "Ultra"];
        // The images are the plates of the options, in the order of names, so that the component
        // can tint the chosen one.
        var logic = new UIAdminGraphicsSettings { _buttons = [.. names.Select(p.Get<UiImage>)] };
        // Names and actions are paired by position: "Higher" is fourth and gets SetVeryHigh. Zip
        // stops at the shorter list without an error, so a name without an action would leave a
        // dead key.
        foreach (var (key, action) in names.Zip<string, Action>([logic.SetLow, logic.SetMiddle, logic.SetHigh, logic.SetVeryHigh, logic.SetUltra])) p.Press(key, action);
        return [logic];
    }, Across(Option("Low"), Option("Medium"), Option("High"), Option("Higher"), Option("Ultra")));

    private static Piece Resources(SceneObject cubes) => Card("Fuel, rest and repair", p =>
    {
        // The cubes are the inactive parent object made with the panel; the component keeps it for
        // "Damage cubes". The note of 62 is tall enough to wrap its values.
        var logic = new UIAdminResources { ValuesText = p.Get<UiLabel>("Values"), _damageCubes = cubes };
        foreach (var (key, action) in new (string, Action)[]
        {
            ("Rest +", logic.ButtonRestoreEnergy), ("Fuel +", logic.ButtonRestoreFuel), ("Repair +", logic.ButtonRestoreDurability), ("Rest -", logic.ButtonRemoveQuaterEnergy),
            ("Fuel -", logic.ButtonRemoveQuaterFuel), ("Repair -", logic.ButtonRemoveQuaterDurability), ("Fill everything", logic.ButtonRestoreAll), ("Damage cubes", logic.ButtonSpawnDamageCubes),
        }) p.Press(key, action);
        return [logic];
    }, Note("Values", 62), Across(Key("Rest +"), Key("Fuel +"), Key("Repair +")), Across(Key("Rest -"), Key("Fuel -"), Key("Repair -")), Across(Key("Fill everything"), Key("Damage cubes")));

    private static Piece Trailer() => Card("Trailer, here alone", p =>
    {
        // This card has two separate ways to choose: the searchable list goes to
        // UIAdminTrailersSwitch, the plain dropdown "Kind" to this component. "None" takes entry 0
        // of the dropdown, so the first of Trailers.All is entry 1.
        var simple = new UIAdminTrailerSimpleAttach { TrailerDropdown = p.Get<UiDropdown>("Kind") };
        simple.TrailerDropdown.Wired.To(simple.TrailerAttachDropdownChange);
        return [p.Searches(new UIAdminTrailersSwitch(), "Trailer"), simple];
    }, [.. Search("Trailer"), Across(new Dropdown(["None", .. Trailers.All.Select(t => t.Name)]) { Name = "Kind", Style = TypeStyle.Button.Sized(16) })]);

    private static Piece Tuning() => Card("Tuning of this truck", p =>
    {
        var logic = new UIAdminVehicleSettings();
        // Must run before "Apply" can be used, since it hands the component its fields. The twelve
        // entries and the line of keys make a card of 40 + 13 * 50 + 6 = 696 in height.
        foreach (var (name, set) in tuning) set(logic, p.Get<UiTextField>(name));
        p.Press("Apply", logic.ApplySettings);
        p.Press("As built", logic.ResetValue);
        return [logic];
    }, [.. tuning.Select(t => Across(Label(t.Name), Field(t.Name))), Across(Key("Apply", ButtonKind.Main), Key("As built"))]);
}
