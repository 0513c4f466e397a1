using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Map;
using Haulvane.Game.Tests;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Quests;

/// <summary>What every player does between two deliveries.</summary>
internal static class Steps
{
    public static QuestPointTemplate Point(int id) => QuestPointTemplates.Instance.GetWaypointTemplate(id)!;

    public static void WaitForRoad(InputDriver driver)
    {
        driver.WaitFor(() => !CanvasLoading.IsVisible && driver.Find("DrivingScreen/Driving") != null, "the road", 120);
        driver.Run(1);
    }

    /// <summary>Puts the truck before a point, as far as said.</summary>
    public static void Place(InputDriver driver, WorldPointTemplate point, float along)
    {
        var turn = point.PointRotation();
        WorldEvents.Teleport(point.PointPosition() + Vector3.Transform(new(0, 0, along), turn), turn);
        driver.WaitFor(() => TestRoad.Truck.Active, "the truck");
        driver.Run(1.5f);
    }

    /// <summary>Forwards into the point, and stops there.</summary>
    public static void DriveTo(InputDriver driver, int point)
    {
        SyntheticInput.Down(Key.W);
        driver.WaitFor(() => QuestsData.WayPoint.Value == point, "the point", 10);
        SyntheticInput.Up(Key.W);
        SyntheticInput.Down(Key.S);
        driver.WaitFor(() => TestRoad.Truck.SpeedKPH < 1, "a stop", 5);
        SyntheticInput.Up(Key.S);
        driver.Run(2);
    }

    /// <summary>He is led elsewhere, and looks away from there: the pin stands at the screen's edge, over the key.</summary>
    public static void PinKeepsOff(InputDriver driver, string key)
    {
        var truck = TestRoad.Truck.Transform;
        Objects.Find<TargetUI>()!.SetTargetPosition(truck.Position + truck.Right * 300);
        driver.Run(1);
        Vector3[] Corners(string name) => driver.Find(name)!.Get<UiRect>()!.WorldCorners();
        Assert.True(Corners("Target").Min(c => c.Y) >= Corners(key).Max(c => c.Y));
    }
}
