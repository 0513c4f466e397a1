/*
 * Plays through the staff's panel in the running game, roughly one page or topic to a test. A test
 * builds a StaffPanel on its own driver, opens a page, and gives Try the keys together with the
 * game state each must bring about. That state is read from the game's own data, such as Balance,
 * Profile, QuestsData or the truck itself, not from the panel. Keys often build on the ones before
 * them, so their order matters. Faults found by Try come out only at panel.Check.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Garage;
using Haulvane.Game.Quests;
using Haulvane.Game.Traffic;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using Haulvane.Game.World;
using Haulvane.Playthrough.Driver;
using Haulvane.Protocol;

namespace Haulvane.Playthrough.Admin;

/// <summary>Every key and switch of the staff's panel, pressed in the real game, changes what the player has, where he is, or what he sees.</summary>
public sealed class StaffTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test, so each has a driver of its own, and Dispose ends
    /// it.
    /// </summary>
    private readonly InputDriver driver = new();

    public void Dispose() => driver.Dispose();

    /// <summary>
    /// Looked up afresh at each use, because the tests change the active truck and an older
    /// reference could be the wrong one.
    /// </summary>
    private static VehicleController Truck => Objects.Find<TruckSpawner>()!._vehicleChanger!.CurrentVehicle.Value!;

    /// <summary>
    /// Within 5 m is near enough, and a truck that is switched off doesn't count as having arrived.
    /// </summary>
    private static bool Stands(WorldPointTemplate place) => Truck.Active && Vector3.Distance(Truck.Transform.Position, place.TruckPosition()) < 5;

    [Fact]
    public void The_page_of_the_player_gives_and_takes()
    {
        var panel = new StaffPanel(driver);
        Assert.NotNull(driver.Find("TunefoldButton"));
        panel.Open("PLAYER");
        // The same button was found a moment ago, so its absence shows that the open panel has
        // taken its place.
        Assert.Null(driver.Find("TunefoldButton"));
        driver.Picture("staff 1 player");
        // Start values are kept because money and level are judged by their change. In each pair
        // "+" goes first: "-" must lead back to the start, which Try would otherwise find true
        // beforehand.
        var (soft, level) = (Balance.Soft.Value, Profile.Level.Value);
        panel.Try("Money", ("+", () => Balance.Soft.Value == soft + 100), ("-", () => Balance.Soft.Value == soft));
        panel.Try("Gold", ("+", () => Balance.Hard.Value == 100), ("-", () => Balance.Hard.Value == 0));
        panel.Try("Experience", ("+", () => Profile.Experience.Value == 100), ("-", () => Profile.Experience.Value == 0));
        panel.Try("Level", ("+", () => Profile.Level.Value == level + 1), ("-", () => Profile.Level.Value == level));
        // Takes 20 off first, so that "Fill fuel" has something to fill. The amount read next is
        // the lowered one.
        panel.Command("Decrease_Fuel", "20");
        var fuel = Balance.Gas.Value;
        panel.Try("Gifts", ("Fill fuel", () => Balance.Gas.Value >= fuel + 20), ("Next gift", () => PlayerDailyGifts.DayNumber == 2), ("No licences", () => PlayerLicense.GetAllLicenses().Count == 0));

        panel.Write("Push message", "Headline", "Road works");
        // The answer expected here is the line that the command was not found; it shows that the
        // key did send it.
        panel.Try("Push message", ("Send", () => panel.Lines.Exists(l => l.EndsWith("ADMIN Send_Push Command not found"))));
        panel.Try("Build", ("Send log", () => LogCatcher.Instance.UILogSendQuestion!._panelQuestion!.Active));
        // Comes before the log is sent, so errors logged by that sending are not counted as
        // faults.
        panel.Check();
        // Without an address nothing can arrive, and it says so.
        driver.Click("Question/Send");
        driver.Click("Progress/Close");
    }

    [Fact]
    public void Deliveries_are_taken_done_and_forgotten_and_the_reset_makes_a_new_player()
    {
        var panel = new StaffPanel(driver);
        // Two quick presses at the upper edge, beside the button.
        SyntheticInput.Move(new(900, Screen.Height - 6));
        // This test never calls Open, so these two short presses alone must bring up the panel.
        for (var i = 0; i < 2; i++)
        {
            SyntheticInput.ButtonDown();
            driver.Run(0.03f);
            SyntheticInput.ButtonUp();
            driver.Run(0.03f);
        }
        driver.Run(0.2f);
        // Must match the text of the options in the list, for example "1002. " followed by the
        // title in the current language.
        static string Title(int id) => $"{id}. " + Localization.GetText(QuestTemplates.Instance.GetQuestTemplate(id)!.title);
        // Returns a function, as Try asks for the status again and again while it waits.
        static Func<bool> Is(int id, QuestStatusEnum status) => () => QuestsData.GetStatus(id) == status;
        // The second one asks for the first.
        panel.Write("Deliveries", "Delivery field", Title(1002));
        panel.Try("Deliveries", ("Unlock", Is(1002, QuestStatusEnum.Available)));
        // Try demands that 1001 is not Available beforehand, so unlocking 1002 must have moved
        // 1001 on, and this key must bring it back.
        panel.Try("Deliveries", ("Delete all", Is(1001, QuestStatusEnum.Available)));
        void Choose(int id) => panel.Write("Deliveries", "Delivery field", Title(id));
        static bool IsThere(int id) => Stands(QuestCollection.Instance.GetStartPoint(QuestTemplates.Instance.GetQuestTemplate(id)!, [])!);
        Choose(1004);
        // A start is more than a status: the truck must stand at the start point, and the delivery
        // must be the current one in the dialog and in tracking.
        panel.Try("Deliveries", ("Start", () => Is(1004, QuestStatusEnum.Started)() && IsThere(1004) && QuestsData.CurrentDialogQuest?.Template.id == 1004 && QuestsData.CurrentTrackingQuest?.Template.id == 1004), ("Complete", Is(1004, QuestStatusEnum.Completed)));
        // One that is offered already begins where it waits.
        Choose(1001);
        // For 1001 only the truck's place is checked. "Delete all" then makes 1004 Invisible
        // again, which the later starts of 1004 rely on.
        panel.Try("Deliveries", ("Start", () => IsThere(1001)), ("Delete all", Is(1004, QuestStatusEnum.Invisible)));
        // The truck doesn't go to where another world has a yard.
        Choose(2001);
        panel.Try("Deliveries", ("Start", () => panel.Lines.Exists(l => l.EndsWith("begins in another world: France"))));
        // The refused start must have left the truck where the start of 1001 put it.
        Assert.True(IsThere(1001));
        Choose(1004);
        // Cancel, "Cancel all" and "Complete all" each need a delivery under way, so 1004 is
        // chosen and started anew before each of them.
        panel.Try("Deliveries", ("Start", Is(1004, QuestStatusEnum.Started)), ("Cancel", Is(1004, QuestStatusEnum.Invisible)));
        Choose(1004);
        panel.Try("Deliveries", ("Start", Is(1004, QuestStatusEnum.Started)), ("Cancel all", Is(1004, QuestStatusEnum.Invisible)));
        Choose(1004);
        // "Complete all" goes one step further than "Complete" did above: the delivery ends as
        // Rewarded, not Completed.
        panel.Try("Deliveries", ("Start", Is(1004, QuestStatusEnum.Started)), ("Complete all", Is(1004, QuestStatusEnum.Rewarded)));
        // With no passenger mission to go to, the key has to say so in the log; the Russian text
        // means that there are none.
        panel.Try("Deliveries", ("To the next passenger", () => panel.Lines.Exists(l => l.EndsWith("Миссий с попутчиками нет"))), ("Ids in journal", () => UIAdminQuest.ShowQuestIdInJournal.Value));
        panel.Check();
        panel.Press("Deliveries", "Done ones");
        // Only 1004 was brought to its end after everything was deleted, so it must be the one
        // option left.
        Assert.Equal([Title(1004)], Objects.Find<UIAdminQuestSelectQuest>()!._uiDropdownSearchBar!.Options);
        driver.Picture("staff 6 done ones");
        panel.Check();

        // Moves the balance first, so that finding DefaultSoft below says something about the
        // reset.
        panel.Press("Money", "+");
        panel.Press("Any command", "Reset account");
        // The loading screen has to be seen before the wait for the road, which would otherwise be
        // met at once by the game that is about to end.
        driver.WaitFor(() => CanvasLoading.IsVisible, "the start");
        driver.WaitFor(() => !CanvasLoading.IsVisible && WorldInfo.Status.Value == PlayerStatus.ROAD, "the road again", 90);
        Assert.Equal(ConfigGameserver.Instance.DefaultSoft, Balance.Soft.Value);
        Assert.True(File.Exists(Folders.Persistent + "/Logs/log.txt"));
    }

    [Fact]
    public void The_page_of_the_shop_gives_and_takes()
    {
        var panel = new StaffPanel(driver);
        panel.Open("PLAYER");
        static int Upgrades() => PlayerTrucksList.GetActiveTruck()!.Improvements.Count;
        // Three parts for three different details. The field below chooses by detail, so taking
        // one out must lower the count from 3 to 2 and no further.
        var parts = TruckImprovementTemplates.Instance.Templates.Where(t => t.truck_id == PlayerTrucksList.ActiveTruckId).DistinctBy(t => t.target_detail_id).Take(3).ToArray();
        foreach (var part in parts) panel.Command("Add_Improvement", part.id.ToString());
        Assert.Equal(3, Upgrades());
        panel.Turn("SHOP");
        panel.Write("Upgrades", "Part field", TruckDetailTypeTemplates.Instance.Templates.First(d => d.id == parts[1].target_detail_id).detail);
        // The count alone would not show which part went, so the chosen one is looked for as well.
        panel.Try("Upgrades", ("Take out", () => Upgrades() == 2 && !PlayerTrucksList.GetActiveTruck()!.Improvements.ContainsKey(parts[1].id)), ("Take out all", () => Upgrades() == 0));
        // A part of the name leaves one in the list, and the whole name takes it.
        var wanted = TruckTemplates.Instance.Templates.First(t => t.type != TruckType.UNDER_DEVELOPMENT && PlayerTrucksList.GetTruck(t.id) == null);
        // Null means that the player doesn't have the truck, which is how "Delete" is recognised.
        int? TruckLevel() => PlayerTrucksList.GetTruck(wanted.id)?.Level.Value;
        // Typed in small letters, to check that the search doesn't mind the case.
        panel.Write("Trucks", "Trucks field", wanted.GetFullName().ToLowerInvariant());
        panel.Try("Trucks", ("Add", () => TruckLevel() == wanted.start_level), ("Level +", () => TruckLevel() == wanted.start_level + 1), ("Level -", () => TruckLevel() == wanted.start_level));
        driver.Picture("staff 3 shop");
        panel.Try("Trucks", ("Delete", () => TruckLevel() == null));
        // The truck was deleted a moment ago, and choosing it here must still make it the active
        // one, both on the road and in the player's data.
        panel.Write("Active truck", "Active field", wanted.GetFullName());
        driver.WaitFor(() => Truck.Template!.id == wanted.id, "the other truck");
        Assert.Equal(wanted.id, PlayerTrucksList.ActiveTruckId);

        static int? TrailerLevel() => PlayerTrailerList.GetTrailer(2)?.Level.Value;
        panel.Write("Trailers", "Trailers field", "Flatbed");
        // The second "Add" brings the trailer back, because the card of trailer levels below needs
        // one to work on.
        panel.Try("Trailers", ("Add", () => TrailerLevel() == 1), ("Level +", () => TrailerLevel() == 2), ("Level -", () => TrailerLevel() == 1), ("Delete", () => TrailerLevel() == null), ("Add", () => TrailerLevel() == 1));
        panel.Write("Trailer levels", "Levels field", "Flatbed");
        panel.Try("Trailer levels", ("+", () => TrailerLevel() == 2), ("-", () => TrailerLevel() == 1), ("Delete", () => TrailerLevel() == null));
        panel.Try("Supplies", ("+", () => PlayerInventory.Items[0].Count == 3), ("-", () => PlayerInventory.Items[0].Count == 2));
        panel.Check();
    }

    [Fact]
    public void The_page_of_the_world_changes_truck_and_surroundings()
    {
        var panel = new StaffPanel(driver);
        panel.Open("WORLD");
        // The filled share of a resource, from 0 to 1, so one set of limits fits all three.
        static float Part(AbstractResource? resource) => resource!.Value.Value / resource.MaxValue;
        const string Resources = "Fuel, rest and repair";
        // Functions rather than values, so that each check looks the resource up anew.
        foreach (var (name, resource) in new (string, Func<AbstractResource?>)[] { ("Rest", () => PlayerResourceData.EnergyResource), ("Fuel", () => PlayerResourceData.FuelResource), ("Repair", () => PlayerResourceData.DurabilityResource) })
        {
            // One press takes about a quarter: from full to 0.75, with room on both sides of it.
            panel.Try(Resources, (name + " -", () => Part(resource()) is > 0.7f and < 0.8f));
            panel.Try(Resources, (name + " +", () => Part(resource()) > 0.97f));
            // Lowered once more and left so, or "Fill everything" below would find its effect true
            // before the press.
            panel.Press(Resources, name + " -");
        }
        panel.Try(Resources, ("Fill everything", () => Part(PlayerResourceData.EnergyResource) > 0.97f && Part(PlayerResourceData.FuelResource) > 0.97f && Part(PlayerResourceData.DurabilityResource) > 0.97f));
        // Pressed twice, yet exactly one heavy body may be found afterwards.
        for (var i = 0; i < 2; i++) panel.Press(Resources, "Damage cubes");
        Assert.Single(Objects.All<Body>(), b => b.Object.Tag == "HeavyObject");

        // Each weather differs from the one before it, so every press has a change to show. The
        // same holds for the steps of quality below.
        panel.Try("Clock and weather", ("Rain", () => GameTime.Weather == WeatherType.Rainy), ("Clouds", () => GameTime.Weather == WeatherType.Overcast), ("Clear", () => GameTime.Weather == WeatherType.Clear));
        // The clock is stopped first, so that the time set by the next key doesn't run on while it
        // is checked.
        panel.Try("Clock and weather", ("Clock", () => !GameTime.IsActive), ("Time", () => GameTime.HourFloat is > 11.5f and < 12.5f));
        panel.Try("Quality", ("Ultra", () => SettingsData.Quality.Value == SettingsData.Qualities.Ultra), ("Higher", () => SettingsData.Quality.Value == SettingsData.Qualities.Very_High),
            ("High", () => SettingsData.Quality.Value == SettingsData.Qualities.High), ("Medium", () => SettingsData.Quality.Value == SettingsData.Qualities.Medium), ("Low", () => SettingsData.Quality.Value == SettingsData.Qualities.Low));

        var rays = Objects.Find<RaySlider>()!;
        panel.Try("Traffic", ("Most cars", () => SimpleSpawner.CarCapacity is > 18 and < 22));
        // It stands in its middle already.
        rays.Get<UiSlider>()!.Value = 7.2f;
        // The slider takes fractions, but rays are counted whole: 7.2 gives 7 rays, while the
        // label keeps the decimal.
        Assert.Equal((7, "7.2"), (SimpleCarPhysics.RayCount, rays.RayCountText!.Text));
        var sharp = Objects.Find<ChangeCamResolution>(true)!;
        panel.Try("Points to the inch", ("Second", () => sharp is { Enabled: true, TargetDpi: > 150 and < 170 }));
        // "Flying truck" is pressed twice, as the truck's controller must go off and come back on
        // for the steps below.
        panel.Try("Switches", ("Invulnerable", () => TruckHooks.IsGOD()), ("Traffic", () => Objects.Find<SimpleSpawner>() == null), ("Flying truck", () => !Truck.Enabled), ("Flying truck", () => Truck.Enabled));
        var steering = SettingsData.InputType.Value;
        panel.Try("Switches", ("Steering", () => SettingsData.InputType.Value != steering), ("Paid advert", () => panel.Lines.Exists(l => l.EndsWith("ShowRewardedVideo result: True"))));
        // Pressed without Try, as no effect is named for it; only an error in the log would count
        // against it.
        panel.Press("Switches", "Advert");
        // Switched off and on again, because Open below needs the AdminButton.
        panel.Try("Switches", ("Key of this panel", () => driver.Find("AdminButton") == null), ("Key of this panel", () => driver.Find("AdminButton") != null));

        panel.Try("Switches", ("Free camera", () => Objects.Find<FlyCamera>() != null));
        var eye = Objects.Find<FlyCamera>()!.Transform;
        // Both places are noted before the keys are held, to show afterwards that they moved the
        // camera and not the truck.
        var (from, truck) = (eye.Position, Truck.Transform.Position);
        driver.Click("Panel/Close");
        driver.Hold(0.5f, Key.W, Key.E);
        driver.Picture("staff 2 free camera");
        panel.Open("WORLD");
        // Half a second of flight must cover 15 to 30 m, while the truck may shift by half a metre
        // at most.
        Assert.InRange(Vector3.Distance(from, eye.Position), 15, 30);
        Assert.InRange(Vector3.Distance(truck, Truck.Transform.Position), 0, 0.5f);
        panel.Try("Switches", ("Free camera", () => Objects.Find<FlyCamera>() == null));

        // Written with a comma, which has to be read as 12.5.
        panel.Write("Tuning of this truck", "Most power", "12,5");
        panel.Try("Tuning of this truck", ("Apply", () => Truck.engine.maxPower == 12.5f), ("As built", () => Truck.engine.maxPower != 12.5f));
        driver.Picture("staff 2 world");
        panel.Write("Trailer, here alone", "Trailer field", "Flatbed");
        Assert.True(Truck.trailer.attached);
        panel.Press("Trailer, here alone", "Kind");
        driver.Run(0.2f);
        driver.Picture("staff 2 trailers");
        // The list closes first, then the panel; the road below goes on.
        driver.Press(Key.Escape);
        driver.Run(0.1f);
        Assert.True(UIAdminWindow.IsOpen);
        driver.Press(Key.Escape);
        driver.Run(0.1f);
        // The second Escape must be used up by the panel: the game's own window is still ROAD.
        Assert.Equal((false, CurrentWindow.WindowType.ROAD), (UIAdminWindow.IsOpen, CurrentWindow.ActiveWindowType.Value));
        panel.Check();
    }

    [Fact]
    public void The_truck_goes_where_the_staff_want_it()
    {
        var panel = new StaffPanel(driver);
        panel.Open("WORLD");
        // Only main points of patch 1 are taken, and the last of them is the goal. Its name is
        // typed without the world in front.
        var places = QuestPointTemplates.Instance.GetWayPointsTemplateInPatch(1).Where(p => p.waypoint_type == WayPointType.MAIN).ToArray();
        var place = places[^1];
        panel.Write("Teleport", "Place field", place.name.Replace("Switzerland: ", ""));
        panel.Press("Teleport", "Go");
        // The truck doesn't have to arrive in the frame of the press, so this waits for it.
        driver.WaitFor(() => Stands(place), "the truck at " + place.name);
        panel.Press("Teleport", "To the start");
        driver.WaitFor(() => Vector3.Distance(Truck.Transform.Position, WorldInfo.GetCurrentPatch()!.StartPosition) < 5, "the truck at its start");

        panel.Try("Teleport", ("On the map", () => UIAdminTeleport.IsMapPoint.Value), ("All places", () => UIAdminTeleport.IsMapPointAll.Value));
        driver.Click("Panel/Close");
        UIHooks.OpenMap!();
        driver.Run(1);
        driver.Picture("staff 4 map");
        // The sign itself decides which place it means: the first template its Compare accepts.
        WorldPointTemplate PlaceOf(UIAdminMapPoint sign) => QuestPointTemplates.Instance.Templates.First(sign.Compare);
        static Vector2 Middle(UIAdminMapPoint sign) => sign.Get<UiRect>()!.ToScreen(sign.Get<UiRect>()!.Rect.Center);
        // Looks for a sign away from the truck, so that arriving there proves something. Its
        // middle must also be the topmost element, since the press goes to a point on the screen
        // and a sign lying over it would take it.
        var sign = Objects.All<UIAdminMapPoint>().First(s => !Stands(PlaceOf(s)) && Gestures.ElementUnder(Middle(s))?.Transform.IsWithin(s.Transform) == true);
        SyntheticInput.Move(Middle(sign));
        SyntheticInput.ButtonDown();
        driver.Run(0.1f);
        SyntheticInput.ButtonUp();
        driver.WaitFor(() => Stands(PlaceOf(sign)), "the truck at the place of the sign");
        panel.Check();
    }

    [Fact]
    public void Events_and_errors_are_collected_in_two_lists()
    {
        var panel = new StaffPanel(driver);
        panel.Open("LOG");
        // Collecting is switched on before the two lines are written, so that they find their way
        // into the list.
        driver.Click("Collect");
        PlatformLog.Info("a line for the staff");
        PlatformLog.Error("an error for the staff");
        driver.Run(0.2f);
        driver.Picture("staff 5 log");
        driver.Click("Panel/Close");
        driver.Run(0.2f);
        driver.Picture("staff 5 small log");
        driver.Click("Entry(Clone)");
        // The opened entry must show more than one line of text.
        Assert.Contains("\n", Objects.Find<UIAdminWindow>()!.Object.SelfAndDescendants().First(o => o.Name == "Info" && o.Active).Get<UiLabel>()!.Text);
        bool Says(string text) => Objects.All<AdminLogLine>().Any(l => l._text!.Text.Contains(text));
        // Hides the plain messages; the error must stay, which shows that the two kinds are
        // filtered apart.
        driver.Click("Messages");
        driver.Run(0.15f);
        Assert.Equal((false, true), (Says("a line for the staff"), Says("an error for the staff")));
        driver.Click("Errors");
        driver.Run(0.15f);
        Assert.False(Says("an error for the staff"));
        // Errors are shown again before "Clear", or their absence afterwards would come from the
        // filter and not from the clearing.
        driver.Click("Errors");
        driver.Click("Clear");
        driver.Run(0.15f);
        Assert.False(Says("an error for the staff"));

        // The events have a list and a "Collect" of their own. Money is then given on another
        // page, and the event must be waiting here on return; its Russian text says that 100 Soft
        // were received.
        panel.Turn("EVENTS");
        driver.Click("Collect");
        panel.Turn("PLAYER");
        panel.Press("Money", "+");
        panel.Turn("EVENTS");
        Assert.True(Says("Получено 100ед. Soft"));
    }

    [Fact]
    public void The_roof_lights_of_the_truck_on_display_have_a_key_of_their_own()
    {
        var panel = new StaffPanel(driver, inGarage: true);
        panel.Open("WORLD");
        // Try also makes sure that the button is not there before the switch is pressed.
        panel.Try("Switches", ("Key for roof lights", () => driver.Find("LightButton") != null));
        driver.Click("Panel/Close");
        driver.Picture("staff 7 garage");
        var truck = Objects.Find<LobbyController>()!.lobbyView!.GetVehicleByWindow(CurrentWindow.ActiveWindowType.Value)!.vehicleQualityController!;
        // Fits a roof styling by hand, so that the truck on display has lights to switch.
        truck.StylingInstal(StylingTemplates.Instance.Templates.First(t => t.item?.styling_item_roof is { roof_name: "Valley" }));
        driver.Click("LightButton");
        Assert.True(truck.CabineController()!.StylingObjects!.RoofLights()!.active);
        driver.Click("LightButton");
        Assert.False(truck.CabineController()!.StylingObjects!.RoofLights()!.active);
        panel.Check();
    }

    [Fact]
    public void Players_neither_see_it_nor_may_they_use_it()
    {
        // Built only for its constructor, which starts the game with the players' market.
        _ = new StaffPanel(driver, TargetMarket.GOOGLE);
        Assert.Null(driver.Find("AdminButton"));
        var money = Balance.Soft.Value;
        // Sends the command past the missing button. The balance must stay as it was, so hiding
        // the panel can't be all that keeps players out.
        Objects.Find<UIAdminWindow>(true)!.SendPacket("Add_Currency_Soft", "100");
        driver.Run(0.2f);
        Assert.Equal(money, Balance.Soft.Value);
    }
}
