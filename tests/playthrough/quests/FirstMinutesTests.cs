/*
 * Plays a newcomer's start from the garage to the open road, with nothing chosen but to skip the
 * words. Delivery 1001 has to start, couple its trailer and show its way unasked. A RoadDriver
 * then follows the navigation's points while the game is stepped, and the deviation, distance,
 * tilt and durability tell whether the shown way can be driven.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Game.Tests;
using Haulvane.Game.Traffic;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using Haulvane.Playthrough.Driver;
using Haulvane.Playthrough.Garage;
using Haulvane.Protocol;

namespace Haulvane.Playthrough.Quests;

/// <summary>Somebody starts the game for the first time, and reads nothing.</summary>
public sealed class FirstMinutesTests
{
    [Fact]
    public void The_first_delivery_comes_to_the_player()
    {
        using var driver = new InputDriver().StartGame(inGarage: true, isNewcomer: true);
        GarageSteps.WaitForGarage(driver);
        driver.Picture("newcomer 0 garage");
        GarageSteps.DriveOff(driver);
        driver.WaitFor(() => !CanvasLoading.IsVisible && CurrentWindow.ActiveWindowType.Value == CurrentWindow.WindowType.DIALOG, "the first words", 120);
        driver.Run(4);
        driver.Picture("newcomer 1 first words");
        driver.Click("Menu/Skip");
        driver.WaitFor(() => TestRoad.Truck.TrailerVC != null && driver.Find("DrivingScreen/Driving") != null, "the trailer", 20);
        driver.Run(6);
        driver.Picture("newcomer 2 the way is shown");
        var quest = QuestsData.CurrentTrackingQuest!;
        Assert.Equal((1001, QuestStatusEnum.Started), (quest.Template.id, quest.Status));
        var way = Objects.Find<QuestNavigation>()!.PathWaypoints;
        Assert.True(way.Length > 20);

        // This driver knows the road, not the traffic.
        Objects.Find<SimpleSpawner>()!.Object.SetActive(false);

        // The way leads ahead, out of the yard and along the road: no turning round, and nothing in between.
        var truck = TestRoad.Truck;
        var steering = Objects.Find<ArrowManager>()!;
        var ahead = way.Select(w => w.Position).SkipWhile(p => Vector3.Dot(p - truck.Transform.Position, truck.Transform.Forward) < 24);
        // The truck's own place and a point 6 ahead come first, so it starts out straight.
        // SkipWhile drops points until one lies at least 24 ahead, measured along the truck's
        // nose: one 10 ahead and 5 aside counts as 10 and goes. All later points stay, even behind
        // the truck, so a way that turns back would show.
        var driving = new RoadDriver(truck, steering, [truck.Transform.Position, truck.Transform.Position + truck.Transform.Forward * 6, .. ahead], 40);
        // Steering and game advance by the same thirtieth of a second, about 1350 times in all.
        for (var t = 0f; t < 45; t += 1f / 30)
        {
            driving.Step();
            driver.Run(1f / 30);
        }
        driving.LetGo();
        driver.Picture("newcomer 3 on the road");
        Assert.True(driving.Farthest < 6, $"{driving.Farthest} m off the way");
        Assert.True(Vector3.Distance(truck.Transform.Position, way[0].Position) > 150);
        Assert.True(truck.Transform.Up.Y > 0.9f && truck.TrailerVC!.Transform.Up.Y > 0.9f);
        Assert.True(PlayerResourceData.DurabilityResource!.Value.Value > 95);
    }
}
