/*
 * Runs one long drive on one stage, split into steps that share the driver and the truck. Their
 * order matters, as each step takes over the truck and the screen as the one before left them: the
 * held gas is released, the steering ends with the arrows it began with, and the pause ends with
 * time running. Pictures record the states that no assertion covers.
 */
using Google.Protobuf;
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.Tests;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using Haulvane.Playthrough.Driver;
using Haulvane.Playthrough.Stages;
using Haulvane.Protocol;

namespace Haulvane.Playthrough.Road;

/// <summary>Drives with everything that the road screen offers, and keeps a picture of each state.</summary>
public sealed class RoadScreenTests : IDisposable
{
    private readonly InputDriver driver = new();

    public void Dispose() => driver.Dispose();

    /// <summary>
    /// Asked anew at each use, so no step holds on to a truck from an earlier one.
    /// </summary>
    private static VehicleController Truck => TestRoad.Truck;

    [Fact]
    public void Every_key_of_the_road_screen_does_its_job()
    {
        StageProgram.SetLight(9, 0.25f);
        StageProgram.LayGround();
        TruckStages.Enter(screens: true);
        driver.WaitFor(() => Time.Scale == 1, "the road");
        driver.Run(2);
        driver.Picture("road 1 standing");

        DriveAndHold();
        Switches();
        Supplies();
        Views();
        Steering();
        PauseAndReturn();
        Notices();
    }

    private void DriveAndHold()
    {
        SyntheticInput.Down(Key.W);
        driver.Run(6);
        Assert.True(Truck.SpeedKPH > 15);
        // The click comes while W is still down; after the key is up, vertical must stay at 1 by
        // the hold alone.
        driver.Click("Hold gas");
        SyntheticInput.Up(Key.W);
        driver.Run(3);
        Assert.Equal(1, Truck.input.vertical);
        driver.Picture("road 2 gas held");
        // Pressing the brake ends the hold: once S is up the gas stays at 0, and the hold button
        // is gone.
        driver.Hold(1, Key.S);
        Assert.Equal(0, Truck.input.vertical);
        Assert.Null(driver.Find("Hold gas"));

        // With the mouse alone: slide onto it, and let go.
        driver.PointAt("Gas");
        SyntheticInput.ButtonDown();
        driver.Run(0.5f);
        driver.PointAt("Hold gas");
        driver.Run(0.2f);
        SyntheticInput.ButtonUp();
        driver.Run(1);
        Assert.Equal(1, Truck.input.vertical);
        // Releases the gas again, so that the next steps do not begin at full throttle.
        driver.Hold(1, Key.S);
    }

    private void Switches()
    {
        // One key steps through the beams: the first click gives low beam, the second full beam,
        // with low beam off again.
        driver.Click("lights-low");
        Assert.True(Truck.input.lowBeamLights);
        driver.Click("lights-low");
        Assert.True(Truck.input is { fullBeamLights: true, lowBeamLights: false });
        driver.Click("cruise");
        driver.Click("wipers");
        driver.Picture("road 3 switches");
    }

    private void Supplies()
    {
        var (fuel, energy) = (PlayerResourceData.FuelResource!, PlayerResourceData.EnergyResource!);
        // Each supply is put one below its own threshold, fuel below the dangerous and energy
        // below the critical one, so that the picture shows both warnings.
        fuel.Value.Value = fuel.ResourceParams.DangerousEmptyValue - 1;
        energy.Value.Value = energy.ResourceParams.CriticalEmptyValue - 1;
        driver.PointAt("pause");
        driver.Run(0.5f);
        driver.Picture("road 3 low supplies, pointed at a key");
        SyntheticInput.ButtonDown();
        driver.Run(0.1f);
        driver.Picture("road 3 key pressed");
        // The pointer leaves the key before the button goes up, so the press does not become a
        // click and the game is not paused.
        SyntheticInput.Move(new(640, 400));
        SyntheticInput.ButtonUp();
        driver.Run(0.1f);
    }

    private void Views()
    {
        driver.Click("camera-mode");
        Assert.Equal("2", driver.Find("Number")!.Get<UiLabel>()!.Text);
        driver.Run(0.3f);
        driver.Picture("road 4 another view");
        driver.Click("camera-mode");
        driver.Run(0.5f);
        driver.Picture("road 5 driver's seat");
        driver.Click("camera-mode");
        driver.Click("camera-mode");
    }

    private void Steering()
    {
        SyntheticInput.Down(Key.A);
        driver.Run(0.5f);
        Assert.True(Truck.input.horizontal < 0);
        SyntheticInput.Up(Key.A);
        // Each click on this key goes on to the next way of steering: from the arrows to the
        // wheel, the free wheel, the tilt, and with the fourth click back to the arrows, which
        // steer-left proves.
        driver.Click("control-arrows");
        driver.Drag("Wheel", new(60, -60));
        driver.Picture("road 6 wheel");
        KeysSteer();
        driver.Click("control-arrows");
        driver.Drag("Free wheel", new(90, 0), 1);
        Assert.True(Truck.input.horizontal > 0);
        driver.Picture("road 7 free wheel");
        KeysSteer();
        driver.Click("control-arrows");
        driver.Run(0.2f);
        driver.Picture("road 8 tilt");
        driver.Click("control-arrows");
        Assert.NotNull(driver.Find("steer-left"));
    }

    /// <summary>Either way, and the wheel comes back to the middle.</summary>
    private void KeysSteer()
    {
        // One letter and one arrow key, so both sets are tried. After one second the steering must
        // be at its full end, exactly -1 or 1, and 1.5 s after the release exactly at 0.
        foreach (var (key, side) in new[] { (Key.A, -1), (Key.Right, 1) })
        {
            SyntheticInput.Down(key);
            driver.Run(1);
            Assert.Equal(side, Truck.input.horizontal);
            SyntheticInput.Up(key);
            driver.Run(1.5f);
            Assert.Equal(0, Truck.input.horizontal);
        }
    }

    private void PauseAndReturn()
    {
        // The first round resumes with the button, the second with Escape.
        foreach (var isByKey in new[] { false, true })
        {
            driver.Press(Key.Escape);
            driver.Run(0.3f);
            Assert.Equal(0, Time.Scale);
            Assert.Null(driver.Find("Gas"));
            driver.Picture("road 9 pause");
            if (isByKey) driver.Press(Key.Escape); else driver.Click("Pause/Content/Resume");
            driver.Run(0.4f);
            // Resuming does not start time at once: after 0.4 s it still stands, and it must run
            // within one second more.
            Assert.Equal(0, Time.Scale);
            driver.Picture("road 10 getting ready");
            driver.WaitFor(() => Time.Scale == 1, "the road again", 1);
            driver.Run(0.05f);
            Assert.Empty(Objects.All<UITextNotifyWindow>());
        }
    }

    private void Notices()
    {
        driver.Click("Keys/garage");
        driver.Run(0.2f);
        driver.Picture("road 11 no garage yet");
        UISystemMessage.instance.Initialize();
        var restart = new SM_SERVER_RESTART_DATA { RestartTime = ServerTime.GetTime() + 65_400 };
        // Hands the message straight to the receiving method, two leading bytes and then the
        // serialized body, so no server is needed for the notice.
        SocketControllerGame.Get.OnEmuMessageRecived([18, 0, .. restart.ToByteArray()]);
        driver.Run(0.2f);
        driver.Picture("road 12 restart");
    }
}
