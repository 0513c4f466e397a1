/*
 * Plays deliveries from the yard where they are offered to the payment, with the truck placed near
 * each point and driven the last stretch. Place, DriveTo, Point and WaitForRoad come from Steps;
 * QuestsData tells the state of the quest, and the trailer on the truck shows that it has really
 * begun or ended. One test follows a whole delivery and refuels, one restarts and gives the
 * delivery up, one repeats the core in other worlds. The helpers for the map and the station work
 * on the game as the calling test has left it, so their place in the order matters.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Map;
using Haulvane.Game.Quests;
using Haulvane.Game.Tests;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using Haulvane.Playthrough.Driver;
using Haulvane.Protocol;

namespace Haulvane.Playthrough.Quests;

using static Steps;

/// <summary>A whole delivery in the real game, from the sign at its start to the reward.</summary>
public sealed class DeliveryTests
{
    private const int Dairy = 101;

    [Fact]
    public void A_delivery_is_taken_driven_and_paid()
    {
        using var driver = new InputDriver().StartGame();
        WaitForRoad(driver);
        var bound = Scenes.Active.Container;
        // A missing binding would otherwise show up only later, as a click that does nothing, so
        // the scene's container is checked before the first step.
        Assert.All(new object?[]
        {
            bound.Resolve<UIGameController>(), bound.Resolve<MobileInputManager>(), bound.Resolve<QuestManager>(), bound.Resolve<QuestNavigation>(), bound.Resolve<QuestPointsManager>(),
            bound.Resolve<UIMissionController>(), bound.Resolve<UIWorldPointWindow>(), bound.Resolve<UIMapController>(),
        }, Assert.NotNull);
        var start = Point(Dairy);
        // A negative distance leaves the truck short of the point, so that the sign can be seen
        // and DriveTo has a way to drive.
        Place(driver, start, -14);
        driver.Picture("delivery 1 start in sight");
        DriveTo(driver, Dairy);
        driver.Picture("delivery 2 at the start");

        PinKeepsOff(driver, "TakeEnd/Slide/Button");
        driver.Click("TakeEnd/Slide/Button");
        driver.Run(1);
        driver.Picture("delivery 3 journal");
        // Fetched before the delivery is taken and kept: the same object must later show Started
        // and then Completed.
        var quest = QuestsData.GetQuestState(1001)!;
        driver.Click("Journal/List/Take");
        driver.Run(3.5f);
        driver.Picture("delivery 4 dialog");
        driver.Click("Menu/Skip");
        // The trailer arrives some time after the dialog is skipped, so the status is read only
        // once it hangs on the truck.
        driver.WaitFor(() => TestRoad.Truck.TrailerVC != null, "the trailer", 10);
        Assert.Equal(QuestStatusEnum.Started, quest.Status);
        driver.Run(6);
        driver.Picture("delivery 5 under way");

        // The end is asked from the running quest and not written down here, so the test follows
        // the quest's data.
        var finish = quest.GetNotVisitFinishPoints()![0];
        Place(driver, finish, -16);
        driver.Picture("delivery 6 end in sight");
        DriveTo(driver, finish.id);
        // Arriving only completes the delivery. The money comes later, with "Take" in the reward's
        // window, which is why the balance is read just before that click.
        Assert.Equal(QuestStatusEnum.Completed, quest.Status);
        driver.Picture("delivery 7 at the end");
        driver.Click("TakeEnd/Slide/Button");
        driver.Run(3);
        driver.Click("Menu/Skip");
        driver.Run(3);
        driver.Picture("delivery 8 reward");
        var money = Balance.Soft.Value;
        driver.Click("Reward/Take");
        driver.Run(1);
        Assert.Equal(money + 200, Balance.Soft.Value);
        Assert.Null(TestRoad.Truck.TrailerVC);
        // The trailer's removal must not throw the truck about: Up.Y above 0.9 allows a tilt of
        // about 25 degrees.
        Assert.True(TestRoad.Truck.Transform.Up.Y > 0.9f && TestRoad.Truck.IsGrounded());
        driver.Picture("delivery 9 free again");
        FillUp(driver);
    }

    /// <summary>
    /// One delivery is carried through a restart, looked at on the map, and then given up at
    /// another yard. The map is visited twice, with the delivery and without it, because travelling
    /// behaves differently.
    /// </summary>
    [Fact]
    public void A_delivery_survives_a_restart_and_can_be_left()
    {
        using var driver = new InputDriver().StartGame();
        WaitForRoad(driver);
        Place(driver, Point(106), 0);
        driver.Click("TakeEnd/Slide/Button");
        driver.Click("Journal/List/Take");
        driver.WaitFor(() => TestRoad.Truck.TrailerVC != null, "the trailer", 10);
        var id = QuestsData.GetCurrentMainQuest()!.Template.id;
        driver.Run(1);

        SceneLoader.instance.LoadStartScreen();
        // Waits for the loading screen to come before WaitForRoad; otherwise the road from before
        // the restart could pass for the new one.
        driver.WaitFor(() => CanvasLoading.IsVisible, "the start", 10);
        WaitForRoad(driver);
        driver.WaitFor(() => TestRoad.Truck.TrailerVC != null, "the trailer again", 10);
        // The id was noted before the restart: the same delivery must be tracked again, not merely
        // some delivery.
        Assert.Equal(id, QuestsData.CurrentTrackingQuest?.Template.id);
        driver.Run(3);
        driver.Picture("restart 1 goes on");
        Assert.Null(driver.Find("Truck stop"));
        LookAtMap(driver);

        Place(driver, Point(108), 0);
        driver.Run(1);
        driver.Picture("restart 2 another yard");
        driver.Click("TakeEnd/Slide/Button");
        driver.Run(1);
        driver.Picture("restart 3 under way");
        // Leaving makes the quest available again and takes the trailer away, so nothing of it is
        // left half done.
        driver.Click("Under way/Leave");
        driver.Run(1);
        Assert.Equal(QuestStatusEnum.Available, QuestsData.GetStatus(id));
        Assert.Null(TestRoad.Truck.TrailerVC);
        driver.Picture("restart 4 locked");
        driver.Click("Journal/List/Close");
        driver.Run(1);
        // Only now, with no delivery to lose, does "Travel" start the journey without asking.
        Travel(driver);
    }

    /// <summary>Whoever comes into another world can take work where he stands, and do it with what he owns. From elsewhere he is led there.</summary>
    [Theory]
    [InlineData("France", 201)]
    [InlineData("Arizona", 303)]
    [InlineData("FTUE", 401)]
    public void Every_world_has_work(string world, int yard)
    {
        using var driver = new InputDriver().StartGame(world: world);
        WaitForRoad(driver);
        Assert.Equal(yard, QuestsData.WayPoint.Value);
        // Moves the truck away from the yard where the player begins, to a point of the same
        // world, so that the way to the work has to be found.
        Place(driver, RecoveryPointsTemplates.Instance.Templates.First(p => p.patch_id == (int)WorldInfo.CurrentPatch), 20);
        driver.WaitFor(() => QuestsData.CurrentTrackingQuest?.GetStartPoint()?.id == yard && Objects.Find<QuestNavigation>()!.PathWaypoints.Length > 0, "the way to the work", 10);
        Place(driver, Point(yard), 0);
        driver.Click("TakeEnd/Slide/Button");
        driver.Click("Journal/List/Take");
        driver.Run(3.5f);
        // The dialog is skipped only where one has opened; a click on a missing key would not do.
        if (driver.Find("Menu/Skip") != null) driver.Click("Menu/Skip");
        driver.WaitFor(() => TestRoad.Truck.TrailerVC != null, "the trailer", 10);
        var quest = QuestsData.GetCurrentMainQuest()!;
        var finish = quest.GetNotVisitFinishPoints()![0];
        Place(driver, finish, -16);
        DriveTo(driver, finish.id);
        Assert.Equal(QuestStatusEnum.Completed, quest.Status);
        driver.Picture($"delivery in {world}");
    }

    private static void LookAtMap(InputDriver driver)
    {
        // Gold on both sides, for the journey that Travel pays for later in the same test.
        ServerEmulator.Player!.account.CurrencyHard = 10;
        Balance.SetHard(10);
        OpenNearest(driver);
        driver.Picture("map 1 place");
        driver.Click("Sign window/Keys/Travel");
        driver.Run(0.5f);
        driver.Picture("map 2 the delivery would be lost");
        // Escape must close just the question about the lost delivery. The sign's window has to
        // stay open beneath it, since "Route" is clicked there next.
        driver.Press(Key.Escape);
        driver.Run(0.3f);
        Assert.Null(driver.Find("Leave delivery"));
        driver.Click("Sign window/Keys/Route");
        driver.Run(0.5f);
        Assert.NotNull(QuestNavigation.WorldPointTarget);
        driver.Picture("map 3 way there");
        driver.Click("Ways/Back");
        driver.Run(0.5f);
    }

    private static void Travel(InputDriver driver)
    {
        OpenNearest(driver);
        var from = TestRoad.Truck.Transform.Position;
        driver.Click("Sign window/Keys/Travel");
        // More than 50 away and the driving screen back: distance alone would be met while the
        // journey is still going on.
        driver.WaitFor(() => Vector3.Distance(from, TestRoad.Truck.Transform.Position) > 50 && driver.Find("DrivingScreen/Driving") != null, "the other place", 15);
        driver.Run(3);
        driver.Picture("map 4 travelled");
    }

    /// <summary>The map, and on it the place in its middle.</summary>
    private static void OpenNearest(InputDriver driver)
    {
        driver.Click("Minimap/Map");
        driver.Run(1.5f);
        var places = Objects.All<UIMapMarkersManager>().First().WorldPointMarkers;
        // Picks the marker closest to the map's middle, (640, 360), and leaves out garages, whose
        // window is another one. It is renamed "Near" and then found by that name for the click.
        places.Where(m => m.PointTemplate is not GaragePointTemplate).MinBy(m => Vector2.Distance(m.RectTransform.Anchored, new(640, 360)))!.Object.Name = "Near";
        places.First(m => m.Object.Name == "Near").Click();
        driver.Run(0.5f);
    }

    private static void FillUp(InputDriver driver)
    {
        var fuel = PlayerResourceData.FuelResource!;
        // From 40 the tank is filled to over 99, roughly 60 units for 90, or about 1.5 each. The
        // tolerance of 3 in the price leaves room for fuel burnt before the purchase.
        fuel.Value.Value = 40;
        var station = RecoveryPointsTemplates.Instance.Templates.First(p => p is { patch_id: 1, resource_id: 1 });
        // Seen first from a distance, then entered: "Enter place" is clicked only with the truck
        // at the station itself.
        Place(driver, station, -12);
        driver.Picture("station 1 in sight");
        Place(driver, station, 0);
        driver.Run(1);
        driver.Picture("station 2 there");
        driver.Click("Enter place");
        driver.Run(0.5f);
        driver.Picture("station 3 window");
        var money = Balance.Soft.Value;
        driver.Click("Station/Content/Buy");
        driver.Run(0.5f);
        Assert.True(fuel.Value.Value > 99);
        Assert.Equal(money - 90, Balance.Soft.Value, 3f);
        driver.Picture("station 4 full");
        driver.Click("Station/Close");
    }
}
