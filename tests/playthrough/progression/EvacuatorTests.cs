using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Progression;
using Haulvane.Game.Quests;
using Haulvane.Game.Tests;
using Haulvane.Game.Traffic;
using Haulvane.Playthrough.Driver;
using Haulvane.Playthrough.Road;

namespace Haulvane.Playthrough.Progression;

/// <summary>Wherever a truck is stuck, the tow truck is offered, comes once, and brings it back to the road.</summary>
public sealed class EvacuatorTests
{
    private const float Ten = 10;
    private SceneObject? walls;

    [Fact]
    public void A_stuck_truck_gets_back_to_the_road()
    {
        using var driver = new InputDriver().StartGame();
        driver.WaitFor(() => !CanvasLoading.IsVisible && driver.Find("DrivingScreen/Driving") != null, "the road", 120);
        driver.Run(1);
        TestRoad.Trailers.AttachTrailerByName("Curtain", "", "");
        driver.Run(1);
        ServerEmulator.Player!.account.CurrencySoft = 1000;
        Balance.SetSoft(1000);

        // He is on his way somewhere, and the way begins where he stands now: the tow goes to its first point on the road.
        var way = Objects.Find<QuestNavigation>()!;
        way.SetWorldPointTarget(RecoveryPointsTemplates.Instance.Templates.First(p => p is { patch_id: 1, resource_id: 3 }));
        driver.WaitFor(() => way.PathWaypoints.Length > 10, "the way", Ten);
        Assert.Contains(Objects.Find<UIEvacuatorController>()!.FindClosestPoint(TestRoad.Truck.Transform.Position), NavigationGrid.TrafficInstance.PlayerWaypoints!.Concat(way.PathWaypoints[1..^1]));
        WallIn();
        SyntheticInput.Down(Key.W);
        driver.WaitFor(() => driver.Find("Evacuation") != null, "the tow's key", Ten);
        driver.Run(0.5f);
        driver.Picture("evacuator 1 stuck");
        SyntheticInput.Up(Key.W);
        driver.Click("Evacuation");
        driver.Run(0.5f);
        driver.Picture("evacuator 2 offer");
        Assert.Null(driver.Find("Free help"));
        driver.Click("Evacuator/Content/Buy");
        driver.WaitFor(() => Balance.Soft.Value == 700, "the bill");
        driver.Run(0.1f);
        // After a crash he stands where he has paid to stand.
        var saved = StoredValues.GetVector("PlayerPosition")!.Value;
        driver.WaitFor(IsOnRoad, "the road", Ten);
        Assert.InRange(Vector3.Distance(saved, TestRoad.Truck.Transform.Position), 0, 3);
        driver.Run(2);
        driver.Picture("evacuator 3 back");
        Assert.Equal(700, Balance.Soft.Value);
        Assert.Null(driver.Find("Evacuation"));
        DriveOn(driver);

        // Broke.
        ServerEmulator.Player.account.CurrencySoft = ServerEmulator.Player.account.CurrencyHard = 0;
        Balance.SetSoft(0);
        Balance.SetHard(0);
        WallIn();
        SyntheticInput.Down(Key.W);
        driver.WaitFor(() => driver.Find("Evacuation") != null, "the tow's key", Ten);
        SyntheticInput.Up(Key.W);
        driver.Click("Evacuation");
        driver.Run(0.5f);
        driver.Picture("evacuator 4 no money");
        driver.Click("Free help/Ask");
        driver.WaitFor(IsOnRoad, "the road", Ten);
        driver.Run(2);
        DriveOn(driver);
    }

    /// <summary>Twenty-two hits that follow each other within a second; a pause begins anew, and driving on ends it.</summary>
    [Fact]
    public void A_series_of_bumps_lets_the_key_pulse()
    {
        using var driver = new InputDriver().StartGame();
        driver.WaitFor(() => !CanvasLoading.IsVisible && driver.Find("DrivingScreen/Driving") != null, "the road", 120);
        driver.Run(1);
        var controller = Objects.Find<UIEvacuatorController>()!;
        void Bump(int times) { for (var i = 0; i < times; i++) controller.TakeDamage(default, default, 0); }
        bool IsOffered()
        {
            driver.Hold(0.1f, Key.W);
            return driver.Find("Evacuation") != null;
        }
        Bump(15);
        driver.Run(1.5f);
        Bump(21);
        Assert.False(IsOffered());
        Bump(1);
        Assert.True(IsOffered());
        TestRoad.Roll(30);
        driver.Run(0.2f);
        Assert.Null(driver.Find("Evacuation"));

        // So does a journey.
        Bump(22);
        driver.WaitFor(IsOffered, "the tow's key", Ten);
        WorldEvents.Teleport(TestRoad.Truck.Transform.Position, TestRoad.Truck.Transform.Rotation);
        driver.Run(0.1f);
        Assert.Null(driver.Find("Evacuation"));
    }

    /// <summary>In a bend a guard rail takes the room on the truck's own lane, at the edge of a road the nearest point may lie on the other one, and in a crossing nobody may stand.</summary>
    [Fact]
    public void Nobody_is_towed_onto_the_lane_that_leads_back()
    {
        using var driver = new InputDriver().StartGame(world: "France");
        Journey.WaitForTruck(driver);
        TestRoad.Trailers.AttachTrailerByName("Curtain", "", "");
        foreach (var (x, z, heading) in new[] { (4198, 857, -11), (4170, 888, -35), (4215, 627, 180), (3385, 4170, 116), (2510, 1504, 257), (900, 2905, 150) })
        {
            WorldEvents.Teleport(new(x, 60, z), Turn.FromEuler(0, heading, 0), true);
            driver.Run(0.1f);
            Journey.WaitForTruck(driver);
            driver.Run(0.5f);
            var (from, ahead) = (TestRoad.Truck.Transform.Position, TestRoad.Truck.Transform.Forward);
            var tow = Objects.Find<UIEvacuatorController>()!;
            tow.Evacuation();
            driver.Run(0.1f);
            Journey.WaitForTruck(driver);
            Assert.True(Vector3.Dot(ahead, TestRoad.Truck.Transform.Forward) > 0, $"towed from {x}, {z} onto the other lane");
            Assert.InRange(Vector3.Distance(from, TestRoad.Truck.Transform.Position), 2, 90);
            // At the point before this one the trailer ends.
            var point = tow.FindClosestPoint(TestRoad.Truck.Transform.Position)!;
            Assert.Equal((CrossroadType.None, CrossroadType.None), (point.CrossroadType, point.GetOncomingEdge(TurnType.Forward)!.EndPoint.CrossroadType));
        }

        // The way that he follows is still the one from here when he is towed at once after a journey.
        var way = Objects.Find<QuestNavigation>()!;
        way.SetWorldPointTarget(RecoveryPointsTemplates.Instance.Templates.First(p => p is { patch_id: 2, resource_id: 3 }));
        driver.WaitFor(() => way.PathWaypoints.Length > 10, "the way", Ten);
        var there = new Vector3(4198, 60, 857);
        WorldEvents.Teleport(there, Turn.FromEuler(0, -11, 0));
        Objects.Find<UIEvacuatorController>()!.Evacuation();
        Assert.InRange(Vector3.Distance(there, TestRoad.Truck.Transform.Position), 0, 90);
    }

    /// <summary>Concrete right before the truck and behind its trailer.</summary>
    private void WallIn()
    {
        var (truck, outline) = (TestRoad.Truck, TestRoad.Truck.Get<BoxCollider>()!);
        walls = new SceneObject("Walls") { Tag = "Static" };
        walls.Transform.Pose = truck.Transform.Pose;
        foreach (var z in new[] { -20, outline.Center.Z + outline.Size.Z / 2 + 0.7f })
        {
            var wall = walls.Add<BoxCollider>();
            (wall.Center, wall.Size) = (new Vector3(0, 1.5f, z), new Vector3(8, 3, 1));
        }
    }

    private bool IsOnRoad()
    {
        var truck = TestRoad.Truck;
        return truck is { Active: true } && truck.wheels.TrueForAll(w => w.wheelController.Ground?.Object.Layer == GameLayers.Road) && Vector3.Distance(walls!.Transform.Position, truck.Transform.Position) > 3;
    }

    private void DriveOn(InputDriver driver)
    {
        var truck = TestRoad.Truck;
        Assert.True(truck.Transform.Up.Y > 0.97f && truck.TrailerVC!.Transform.Up.Y > 0.97f);
        Objects.DestroyNow(walls!);
        var from = truck.Transform.Position;
        driver.Hold(4, Key.W);
        Assert.True(Vector3.Distance(from, truck.Transform.Position) > 4);
        driver.Hold(2, Key.S);
    }
}
