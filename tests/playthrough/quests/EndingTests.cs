/*
 * Plays deliveries in the running game through simulated keys and clicks and checks what is left
 * when one is ruined, interrupted, given up or followed by another. Each test starts its own
 * driver, waits for the road and takes a delivery through Take, which returns only once the
 * trailer is coupled. IsFree is the shared check that no delivery, trailer or change of money
 * remains. The outcome is read from static game state such as QuestsData, Balance and TestRoad, so
 * whatever is compared later has to be saved before the step that may change it.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Garage;
using Haulvane.Game.Map;
using Haulvane.Game.Quests;
using Haulvane.Game.Tests;
using Haulvane.Game.Tests.Emulator;
using Haulvane.Game.Truck;
using Haulvane.Playthrough.Driver;
using Haulvane.Playthrough.Garage;
using Haulvane.Protocol;

namespace Haulvane.Playthrough.Quests;

using static Steps;
using QuestState = Haulvane.Game.Quests.QuestState;

/// <summary>Deliveries that end in other ways than with a reward, and those that follow each other. After each the road is as it was before.</summary>
public sealed class EndingTests
{
    /// <summary>
    /// The first is a way point, as QuestsData.WayPoint holds it, the second the id of a quest
    /// template. What a point offers depends on progress: 109 gives 1008 at the start, but 1002
    /// once 1001 has been delivered.
    /// </summary>
    private const int Joinery = 109, Fragile = 1008;

    /// <summary>
    /// Durability is written down directly, and the game's own rule then has to uncouple the
    /// trailer. Taking the delivery and ruining it a second time shows that the first ending left
    /// nothing behind that blocks it.
    /// </summary>
    [Fact]
    public void Ruined_cargo_ends_the_delivery()
    {
        using var driver = new InputDriver().StartGame();
        WaitForRoad(driver);
        var quest = Take(driver, Joinery);
        Assert.Equal(Fragile, quest.Template.id);
        // Saved once the delivery is taken, so that IsFree can tell that the ruin neither costs
        // nor pays anything.
        var money = Balance.Soft.Value;
        Ruin();
        driver.Run(0.3f);
        driver.Picture("ending 1 ruined");
        IsFree(driver, money);
        driver.Run(3);

        // It waits where it began.
        Place(driver, Point(Joinery), -20);
        Assert.Equal(Fragile, Take(driver, Joinery).Template.id);
        Ruin();

        // Expects a delivery under way whose reward depends on the cargo's durability, since both
        // are dereferenced unchecked. At 45 this delivery ends, and the vanished trailer is the
        // sign of it.
        void Ruin()
        {
            QuestsData.GetCurrentMainQuest()!.Progress.AdditionalRewardsCargoDurability!.Value.Value = 45;
            driver.WaitFor(() => TestRoad.Truck.TrailerVC == null, "the end", 10);
        }
    }

    /// <summary>
    /// Gives the player a destination of his own during a delivery and checks that the navigation
    /// comes back to the delivery by itself. The second half repeats this with the delivery
    /// Completed but its reward not taken, when the way has to lead back to the finish point.
    /// </summary>
    [Fact]
    public void The_delivery_is_followed_on_after_a_stop_and_beyond_its_end()
    {
        using var driver = new InputDriver().StartGame();
        WaitForRoad(driver);
        var quest = Take(driver, Joinery);
        var navigation = Objects.Find<QuestNavigation>()!;
        var status = Objects.Find<PanelMissionStatus>()!;
        var station = RecoveryPointsTemplates.Instance.Templates.First(p => p is { patch_id: 1, resource_id: 1 });
        Place(driver, station, -12);
        navigation.SetWorldPointTarget(station);
        driver.Run(0.5f);
        // The panel is hidden while another target is set, so its return further down proves that
        // the delivery is followed again.
        Assert.False(status.IsShown);
        SyntheticInput.Down(Key.W);
        // The game clears the target on arrival, not the test. W is released only afterwards, so
        // the truck is sure to drive up to the station.
        driver.WaitFor(() => QuestNavigation.WorldPointTarget == null, "the station", 10);
        SyntheticInput.Up(Key.W);
        // Tracking, path and panel are awaited together, as they need not come back in the same
        // step. More than two points rule out an empty path and a bare line from truck to target.
        driver.WaitFor(() => QuestsData.CurrentTrackingQuest == quest && navigation.PathWaypoints.Length > 2 && status.IsShown, "the way on", 10);
        driver.Run(1);
        driver.Picture("ending 8 way on");

        // Through the ring and out of it.
        var end = quest.GetNotVisitFinishPoints()![0];
        // The finish point was fetched while still unvisited, because the list names only points
        // not yet visited. IsLedBack needs it after the ring has been passed.
        Place(driver, end, -16);
        SyntheticInput.Down(Key.W);
        // Completion comes at the ring, and WayPoint falls to 0 only when the truck has left the
        // point. W stays down through both waits, or the truck might halt inside.
        driver.WaitFor(() => quest.Status == QuestStatusEnum.Completed, "the ring", 10);
        driver.WaitFor(() => QuestsData.WayPoint.Value == 0, "its far side", 10);
        SyntheticInput.Up(Key.W);
        driver.WaitFor(() => status.IsShown, "the status", 3);
        driver.Run(1.5f);
        driver.Picture("ending 9 past the ring");
        Assert.StartsWith(Localization.GetText("mission.arrive"), status._text!.Text);

        // Neither a stop on the way nor a way that he gives up makes him forget the reward.
        navigation.SetWorldPointTarget(station);
        // Put right at the station, the truck reaches the new target at once, and the finish point
        // has to take its place.
        Place(driver, station, 0);
        IsLedBack();
        // By now the target is the finish point itself. Removing even that must bring it back, as
        // the reward is still waiting.
        navigation.RemoveWorldPointTarget();
        IsLedBack();

        void IsLedBack() => driver.WaitFor(() => end.IsSamePlace(QuestNavigation.WorldPointTarget) && navigation.PathWaypoints.Length > 2 && status.IsShown, "the way back", 10);
    }

    /// <summary>Away for an hour, he finds the truck where he left it, and is rested: in the same run, and in the next.</summary>
    [Fact]
    public void A_long_break_moves_nobody()
    {
        using var driver = new InputDriver().StartGame();
        WaitForRoad(driver);
        var quest = Take(driver, Joinery).Template.id;
        // The truck has to leave its starting place, or being set back to the start would look the
        // same as staying. The pause afterwards lets it slow down before its position is saved.
        driver.Hold(3, Key.W);
        driver.Run(3);
        var place = TestRoad.Truck.Transform.Position;
        // Low enough that only a rest explains the share of at least 0.95 that IsThere demands.
        PlayerResourceData.EnergyResource!.SetValueClamped(40);
        Screen.PretendFocus(false);
        // Focus goes first and the clock moves second, so the hour passes while the player is
        // away.
        new TestClock { Now = DateTime.UtcNow.AddHours(1) }.Use();
        // The loop is stepped for 70 seconds without focus. Energy has to stay at 40 within 0.1:
        // it neither drains nor recovers until the player is back.
        for (var seconds = 0f; seconds < 70; seconds += 0.1f) Loop.Step(0.1f);
        Assert.Equal(40, PlayerResourceData.EnergyResource.Value.Value, 0.1f);
        Screen.PretendFocus(true);
        // Coming back after so long loads the game again. Without this wait, WaitForRoad could be
        // content with the road that is about to be replaced.
        driver.WaitFor(() => CanvasLoading.IsVisible, "the start", 10);
        IsThere();

        driver.Quit();
        // The clock is set between the two runs, so the new start already reads it. It stands
        // about an hour after the clock of the first break, which makes this a long absence too.
        new TestClock { Now = DateTime.UtcNow.AddHours(2) }.Use();
        driver.StartGame();
        IsThere();

        // Both returns must meet the same demands. The delivery is compared by its template's id,
        // which means the same in either run.
        void IsThere()
        {
            WaitForRoad(driver);
            driver.WaitFor(() => TestRoad.Truck.TrailerVC != null, "the trailer", 10);
            Assert.True(GameStartSettings.Instance.WasAwayLong);
            Assert.InRange(PlayerResourceData.EnergyResource!.Share, 0.95f, 1);
            Assert.InRange(Vector3.Distance(place, TestRoad.Truck.Transform.Position), 0, 10);
            Assert.Equal(quest, QuestsData.CurrentTrackingQuest?.Template.id);
        }
    }

    /// <summary>
    /// The sign on the map only asks, and the journey starts when the question is confirmed. It
    /// costs 2 of the hard currency, from 10 to 8, while the soft money stays untouched.
    /// </summary>
    [Fact]
    public void Travelling_gives_a_delivery_up_after_a_question()
    {
        using var driver = new InputDriver().StartGame();
        WaitForRoad(driver);
        // The emulated server and the client each keep a balance, so both are set to the same 10.
        ServerEmulator.Player!.account.CurrencyHard = 10;
        Balance.SetHard(10);
        var quest = Take(driver, Joinery);
        var money = Balance.Soft.Value;
        driver.Click("Minimap/Map");
        driver.Run(1);
        Objects.Find<UIMapMarkersManager>()!.WorldPointMarkers.First(m => m.PointTemplate is RecoveryPointTemplate).Click();
        driver.Run(0.5f);
        driver.Click("Sign window/Keys/Travel");
        driver.Run(0.3f);
        driver.Picture("ending 2 question");
        var from = TestRoad.Truck.Transform.Position;
        driver.Click("Leave delivery/Travel");
        // A jump of more than 100 is the proof of travel. The driving screen is awaited as well,
        // because IsFree looks for it.
        driver.WaitFor(() => Vector3.Distance(from, TestRoad.Truck.Transform.Position) > 100 && driver.Find("DrivingScreen/Driving") != null, "the other place", 15);
        driver.Run(2);
        driver.Picture("ending 3 travelled");
        // Available means that the delivery was given up and can be taken again.
        Assert.Equal(QuestStatusEnum.Available, QuestsData.GetStatus(quest.Template.id));
        Assert.Equal(8, Balance.Hard.Value);
        IsFree(driver, money);
    }

    [Fact]
    public void Travelling_to_a_garage_gives_a_delivery_up_after_a_question()
    {
        using var driver = new InputDriver().StartGame();
        WaitForRoad(driver);
        LobbyController.StartsInGarage = true;
        var garage = GaragePointsTemplates.Instance.GetTemplate(2)!;
        // The garage is put straight into the server's storage, so it counts as the player's own
        // without being bought.
        ServerEmulator.Player!.garagesStorage.add(garage.id, new(garage, PersistentState.NEW));
        // Only the server is told of these 5. The check after declining expects the client's
        // balance to show them too.
        InstanceManager<ICurrencyService>.GetInstance().increase(ServerEmulator.Player, Game.Emulator.CurrencyType.HARD, 5);
        var quest = Take(driver, Joinery).Template.id;
        var money = Balance.Soft.Value;
        driver.Click("Minimap/Map");
        driver.Run(1);
        Objects.Find<MapRule>()!.SetFocusOnPosition(garage.PointPosition(), 0.1f);
        driver.Run(1);
        // The driver clicks things by their names, so this garage's marker gets one that no other
        // bears. The map was centred on the garage before, to bring the marker within reach.
        Objects.Find<UIMapMarkersManager>()!.WorldPointMarkers.First(m => garage.IsSamePlace(m.PointTemplate)).Object.Name = "Own garage";

        // Declined, the delivery goes on.
        driver.Click("Own garage");
        driver.Click("Sign window/Keys/Travel");
        driver.Run(0.3f);
        driver.Picture("ending 5 garage question");
        driver.Click("Leave delivery/Stay");
        driver.Run(1);
        // Status and both balances are compared at once: staying costs nothing and leaves the
        // delivery Started.
        Assert.Equal((QuestStatusEnum.Started, 5, money), (QuestsData.GetStatus(quest), Balance.Hard.Value, Balance.Soft.Value));
        Assert.NotNull(TestRoad.Truck.TrailerVC);

        // The sign's window is still open after declining, so the marker need not be clicked
        // again.
        driver.Click("Sign window/Keys/Travel");
        driver.Click("Leave delivery/Travel");
        driver.WaitFor(() => GameHooks.IsGarageActive() && !CanvasLoading.IsVisible, "the garage", 120);
        IsGivenUp();
        // Travel to this garage costs 1, from 5 to 4.
        Assert.Equal((4, money), (Balance.Hard.Value, Balance.Soft.Value));
        GarageSteps.WaitForGarage(driver);
        driver.Picture("ending 6 in the garage");

        // So it stays tomorrow, and outside stands the truck alone.
        var (gold, coins) = (Balance.Hard.Value, Balance.Soft.Value);
        // The balances were saved just before, so a price charged again or a payment made at the
        // next start would show.
        driver.Quit().StartGame(inGarage: true);
        GarageSteps.WaitForGarage(driver);
        IsGivenUp();
        Assert.Equal((gold, coins), (Balance.Hard.Value, Balance.Soft.Value));
        GarageSteps.DriveOff(driver);
        WaitForRoad(driver);
        IsFree(driver, coins);
        Assert.True(Vector3.Distance(TestRoad.Truck.Transform.Position, garage.TruckPosition()) < 10);
        driver.Picture("ending 7 before the garage");

        // Called once after the journey and once after the restart, both times in the garage. That
        // is why the position comes from WorldInfo and not from the truck on the road.
        void IsGivenUp()
        {
            Assert.Equal(QuestStatusEnum.Available, QuestsData.GetStatus(quest));
            Assert.True(Vector3.Distance(WorldInfo.PlayerPosition, garage.TruckPosition()) < 10);
        }
    }

    /// <summary>
    /// Plays 1001 and 1002 in order and then follows the way to 1003 through a restart, a
    /// destination of the player's own and the arrival itself. Each delivery unlocks the next, so
    /// the order cannot be changed.
    /// </summary>
    [Fact]
    public void One_delivery_leads_to_the_next()
    {
        using var driver = new InputDriver().StartGame();
        WaitForRoad(driver);
        Deliver(1001, 101);
        // The reward has changed the money, so the present balance is passed in and the other
        // conditions of IsFree do the work.
        IsFree(driver, Balance.Soft.Value);
        driver.Picture("ending 4 next story");
        // The first delivery ends where the second begins: WayPoint is already 109, so the next
        // Take leaves the truck where it stands.
        Assert.Equal((QuestStatusEnum.Available, Joinery), (QuestsData.GetStatus(1002), QuestsData.WayPoint.Value));

        // The third begins in another town: the way leads there, tomorrow too.
        Deliver(1002, Joinery);
        IsLed();
        driver.Picture("ending 10 where the story goes on");
        driver.Quit().StartGame();
        WaitForRoad(driver);
        IsLed();
        // The path must start at the truck, within 10, and not at the place where it was worked
        // out in the run before.
        Assert.InRange(Vector3.Distance(TestRoad.Truck.Transform.Position, Objects.Find<QuestNavigation>()!.PathWaypoints[0].Position), 0, 10);

        // What the player chooses comes first, and in the yard itself there is nothing to lead to.
        Objects.Find<QuestNavigation>()!.SetWorldPointTarget(Point(Joinery));
        driver.Run(1);
        // While the player's own target stands, no delivery is tracked. Reaching it at 109 brings
        // the story's way back.
        Assert.Null(QuestsData.CurrentTrackingQuest);
        Place(driver, Point(Joinery), 0);
        IsLed();
        Place(driver, Point(106), 0);
        IsFree(driver, Balance.Soft.Value);
        // IsFree also accepts a story delivery that is being tracked, so its absence has to be
        // demanded separately.
        Assert.Null(QuestsData.CurrentTrackingQuest);

        // Takes the delivery, sets the truck on its first finish point and hands it over with the
        // same slide button that took it. The closing words are skipped without asking whether
        // there are some, so the delivery needs to have them.
        void Deliver(int id, int from)
        {
            var quest = Take(driver, from);
            Assert.Equal(id, quest.Template.id);
            Place(driver, quest.GetNotVisitFinishPoints()![0], 0);
            driver.Click("TakeEnd/Slide/Button");
            driver.Run(3);
            driver.Click("Menu/Skip");
            driver.Click("Reward/Take");
            driver.Run(2);
        }

        void IsLed() => driver.WaitFor(() => QuestsData.CurrentTrackingQuest?.Template.id == 1003 && Objects.Find<QuestNavigation>()!.PathWaypoints.Length > 2 && Objects.Find<PanelMissionStatus>()?.IsShown == true, "the way on", 10);
    }

    /// <summary>The first on offer, with its trailer coupled.</summary>
    private static QuestState Take(InputDriver driver, int point)
    {
        // A truck that already stands at the point is left alone, so a caller may arrive in his
        // own way.
        if (QuestsData.WayPoint.Value != point) Place(driver, Point(point), 0);
        driver.Click("TakeEnd/Slide/Button");
        driver.Click("Journal/List/Take");
        driver.Run(3);
        // Not every delivery opens with words. With no dialog quest the comparison is null > 0,
        // which is false, and nothing is clicked.
        if (QuestsData.CurrentDialogQuest?.Template.quest_start_dialogs.Length > 0) driver.Click("Menu/Skip");
        driver.WaitFor(() => TestRoad.Truck.TrailerVC != null, "the trailer", 10);
        driver.Run(0.5f);
        return QuestsData.GetCurrentMainQuest()!;
    }

    /// <summary>No trailer, no delivery, and the same money. The way leads to where the story goes on, if anywhere.</summary>
    private static void IsFree(InputDriver driver, int money)
    {
        Assert.Null(TestRoad.Truck.TrailerVC);
        Assert.Null(QuestsData.GetCurrentMainQuest());
        var story = QuestsData.CurrentTrackingQuest;
        Assert.True(story is null or { Status: QuestStatusEnum.Available, Template.is_storyline: true });
        if (story == null) Assert.Empty(Objects.Find<QuestNavigation>()!.PathWaypoints);
        // The panel has to be shown exactly when a story delivery is tracked, and a panel that
        // cannot be found counts as hidden.
        Assert.Equal(story != null, Objects.Find<PanelMissionStatus>()?.IsShown == true);
        Assert.Equal(money, Balance.Soft.Value);
        // An upward share of 0.9 allows a tilt of about 25 degrees, so a truck lying on its side
        // fails.
        Assert.True(TestRoad.Truck.Transform.Up.Y > 0.9f);
        Assert.NotNull(driver.Find("DrivingScreen/Driving"));
    }
}
