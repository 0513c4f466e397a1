using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Garage;
using Haulvane.Game.Quests;
using Haulvane.Game.Tests;
using Haulvane.Game.UI;
using Haulvane.Playthrough.Driver;
using Haulvane.Protocol;

namespace Haulvane.Playthrough.Quests;

/// <summary>Somebody starts the game for the first time, and reads nothing.</summary>
public sealed class FirstMinutesTests
{
    [Fact]
    public void The_first_delivery_comes_to_the_player()
    {
        using var driver = new InputDriver().StartGame(inGarage: true, isNewcomer: true);
        driver.WaitFor(() => GameHooks.IsGarageActive() && !CanvasLoading.IsVisible, "the garage", 120);
        driver.Run(3);
        Objects.Find<LobbyController>()!.StartDriving();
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

        // The way leads ahead, out of the yard and onto the road: no turning round.
        var truck = TestRoad.Truck.Transform;
        var ahead = way[Math.Min(6, way.Length - 1)].Position - truck.Position;
        Assert.True(Vector3.Dot(Vector3.Normalize(ahead), truck.Forward) > 0.5f);
    }
}
