/*
 * Checks how the navigation leads the player to a chosen place, how the pin shows it and how a
 * line is smoothed. The constructor puts a QuestNavigation on a road object; the tests move
 * WorldInfo.PlayerPosition, set a target and step the loop. The target is static while the way
 * belongs to the instance, so both are looked at.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Map;
using Haulvane.Game.Quests;
using Haulvane.Game.Tests.Emulator;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;

namespace Haulvane.Game.Tests.Quests;

/// <summary>Short ways, which need no road graph; the player's place is that of the save.</summary>
public class NavigationTests : EmulatorFixture
{
    private readonly QuestNavigation navigation;

    public NavigationTests()
    {
        var road = new SceneObject("Road");
        // The vehicle changer is handed over before the navigation joins the scene, so it is there
        // when the first step runs.
        navigation = new QuestNavigation { VehicleChanger = road.Add<VehicleChanger>() };
        road.Add(navigation);
        Loop.Step();
    }

    private static QuestPointTemplate Place(float x, float y, float z, int world = 1) => new() { id = 900, patch_id = world, x = x, y = y, z = z };

    [Fact]
    public void A_near_place_has_a_straight_way_that_follows_the_player_and_ends_there()
    {
        WorldInfo.PlayerPosition = new(1000, 20, 1000);
        var ways = new List<int>();
        navigation.PathBuiltEvent += way => ways.Add(way.Length);
        navigation.SetWorldPointTarget(Place(1020, 90, 1000));
        Loop.Step();
        // Setting a target first reports an empty way, then the straight one with its two ends.
        Assert.Equal([0, 2], ways);
        // Height counts too: 20 along and 70 up give the root of 5300, about 72.8, which is cut to
        // 72.
        Assert.Equal(72, navigation.DistanceToTarget);
        Assert.Equal((0, 0, 1), (navigation.ClosestWaypoint.Index.Value, navigation.ClosestWaypoint.BackIndex, navigation.ClosestWaypoint.FrontIndex));

        // After a journey it is still the way from elsewhere.
        Assert.True(navigation.IsOnWay);
        WorldInfo.PlayerPosition = new(3000, 90, 1000);
        Loop.Step();
        Assert.False(navigation.IsOnWay);

        WorldInfo.PlayerPosition = new(1010, 90, 1000);
        for (var i = 0; i < 20; i++) Loop.Step();
        Assert.Equal(10, navigation.DistanceToTarget);

        var removed = 0;
        navigation.WorldPointTargetRemoved += () => removed++;
        WorldEvents.WorldPointTriggerEnter(new QuestPointTemplate { id = 7 });
        Assert.NotNull(QuestNavigation.WorldPointTarget);
        // The coordinates differ from the target's but the id 900 is the same, so the id decides.
        // Arriving clears target and way without raising the removal event, which is why removed
        // stays 0.
        WorldEvents.WorldPointTriggerEnter(Place(0, 0, 0));
        Assert.Equal((null, 0, 0), (QuestNavigation.WorldPointTarget, navigation.PathWaypoints.Length, removed));
    }

    [Fact]
    public void A_place_in_another_world_is_kept_without_a_way()
    {
        navigation.SetWorldPointTarget(Place(1000, 0, 1000, world: 2));
        Loop.Step();
        Assert.Empty(navigation.PathWaypoints);
        // What leads on here by itself doesn't make him forget it.
        navigation.SetTrackingQuest(null);
        Assert.NotNull(QuestNavigation.WorldPointTarget);
        navigation.RemoveWorldPointTarget();
        Assert.Null(QuestNavigation.WorldPointTarget);
    }

    [Fact]
    public void The_pin_comes_also_when_the_way_was_there_before_it()
    {
        WorldInfo.PlayerPosition = new(1000, 20, 1000);
        // The way is built before the pin exists, so the pin can't rely on hearing the event and
        // has to look at what is already there.
        navigation.SetWorldPointTarget(Place(1010, 20, 1000));
        CurrentWindow.ActiveWindowType.Value = CurrentWindow.WindowType.ROAD;
        var pin = new SceneObject("Pin");
        new SceneObject("Canvas").Add(new TargetUI { _markerTransform = pin.Add<UiRect>(), _questNavigation = navigation, _vehicleChanger = navigation.VehicleChanger });
        Loop.Step();
        Assert.True(pin.Active);
    }

    [Fact]
    public void A_smooth_line_keeps_its_points_and_fills_long_stretches()
    {
        Vector3[] points = [new(0, 0, 0), new(10, 0, 0), new(10, 0, 5), new(10, 0, 35)];
        var line = LineSmoother.SmoothLine(points, 3);
        // The stretches are 10, 5 and 30 long. With a step of 3 they gain 2, 0 and 9 points, that
        // is the whole steps less one, beside the 4 given points.
        Assert.Equal(4 + 2 + 0 + 9, line.Length);
        Assert.All(points, p => Assert.Contains(p, line));
        Assert.Equal([points[0]], LineSmoother.SmoothLine([points[0]], 3));
    }
}
