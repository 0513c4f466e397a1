/*
 * Starts the whole game, waits until loading is over and the driving screen is there, and drives
 * for five seconds, taking pictures on the way. The waits are its checks: it fails when the road
 * does not come in time.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Road;

/// <summary>The whole game, from its start to the road.</summary>
public sealed class RealRoadTests
{
    [Fact]
    public void The_game_starts_on_the_road_with_its_screen()
    {
        using var driver = new InputDriver().StartGame();
        driver.Run(3);
        driver.Picture("world 0 loading");
        driver.WaitFor(() => !CanvasLoading.IsVisible && driver.Find("DrivingScreen/Driving") != null, "the road", 90);
        driver.Run(2);
        driver.Picture("world 1 arrived");
        driver.Hold(5, Key.W);
        driver.Picture("world 2 under way");
    }
}
