/*
 * Plays the server's side of the link. Disposing the first login cuts it, and the game must show
 * the notice and stand still; the second login answers CM_ENTER_ROAD, and the road must run again.
 * Then the servers stop for good, and the test waits until the attempts are over and the game has
 * left the road.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Net;
using Haulvane.Game.Tests.Net;
using Haulvane.Game.UI;
using Haulvane.Playthrough.Driver;
using Haulvane.Playthrough.Stages;

namespace Haulvane.Playthrough.Road;

/// <summary>The server cuts the link while the player drives, comes back, and then stays away.</summary>
public sealed class LostLinkTests : LoginFixture
{
    /// <summary>
    /// Field initialisers run before the base constructor, so the driver exists before the fixture
    /// sets up; the constructor's body runs after both.
    /// </summary>
    private readonly InputDriver driver = new();

    // The servers' fixture has begun a new process since.
    public LostLinkTests() => SyntheticInput.IsAlone = true;

    public override void Dispose()
    {
        base.Dispose();
        driver.Dispose();
    }

    [Fact]
    public void The_road_waits_for_the_server()
    {
        StageProgram.SetLight(9, 0.25f);
        StageProgram.LayGround();
        TruckStages.Enter(screens: true);
        BuildSettings.Get.EmulatorOffline = false;
        UIConnectionError.Instance.Initialize();
        var game = LogIn();
        WorldInfo.SetStatus(PlayerStatus.ROAD);
        driver.WaitFor(() => Time.Scale == 1, "the road");

        game.Dispose();
        driver.WaitFor(() => driver.Find("Lost connection") != null, "the notice");
        driver.Run(0.2f);
        Assert.Equal(0, Time.Scale);
        driver.Picture("link 1 lost");
        using (var again = LogIn(start: false))
        {
            Assert.Equal(CM_ENTER_ROAD.PacketID, again.Receive().Id);
            again.Send(TestServer.Frame(SM_ENTER_ROAD.PacketID));
            driver.WaitFor(() => Time.Scale == 1, "the road again");
            driver.Run(0.2f);
            Assert.Null(driver.Find("Lost connection"));
            driver.Picture("link 2 back");
            // The servers stop before the using block closes this link, so the game finds nobody
            // to come back to.
            StopServers();
        }
        driver.WaitFor(() => driver.Find("Lost connection") != null, "the notice");
        // Nobody looks at the road during thirty attempts.
        var eye = Camera.Main!;
        eye.Enabled = false;
        RunUntil(() => driver.Find("Attempt") == null, seconds: 300, frame: 0.5f);
        // The camera needs a frame after it is switched on, or the picture would not show the
        // present state.
        eye.Enabled = true;
        driver.Run(0.1f);
        driver.Picture("link 3 given up");
        driver.WaitFor(() => !_flow.InGame, "the start");
    }
}
