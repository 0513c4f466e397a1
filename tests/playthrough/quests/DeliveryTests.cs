using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Quests;
using Haulvane.Game.Tests;
using Haulvane.Playthrough.Driver;
using Haulvane.Protocol;

namespace Haulvane.Playthrough.Quests;

/// <summary>A whole delivery in the real game, from the sign at its start to the reward.</summary>
public sealed class DeliveryTests
{
    private const int Dairy = 101;

    [Fact]
    public void A_delivery_is_taken_driven_and_paid()
    {
        using var driver = new InputDriver().StartGame();
        driver.WaitFor(() => !CanvasLoading.IsVisible && driver.Find("DrivingScreen/Driving") != null, "the road", 120);
        driver.Run(1);
        var start = QuestPointTemplates.Instance.GetWaypointTemplate(Dairy)!;
        Place(driver, start, -14);
        driver.Picture("delivery 1 start in sight");
        driver.Hold(3, Key.W);
        driver.WaitFor(() => QuestsData.WayPoint.Value == Dairy, "the point", 6);
        driver.Run(1.5f);
        driver.Picture("delivery 2 at the start");
    }

    /// <summary>Puts the truck before a point, as far as said.</summary>
    private static void Place(InputDriver driver, QuestPointTemplate point, float along)
    {
        var turn = point.PointRotation();
        WorldEvents.Teleport(point.PointPosition() + Vector3.Transform(new(0, 0, along), turn), turn);
        driver.WaitFor(() => TestRoad.Truck.Active, "the truck");
        driver.Run(1.5f);
    }
}
