/*
 * Enters a truck on the test road and checks what the cabin shows: the width of the view, the
 * digits of the speed panel, and which parts are visible from which seat. The tests change the
 * screen, the speed or the camera mode, let the truck take it in, and read the result from its own
 * objects. Services are reset before and after, as the truck and the settings are shared.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Truck;

namespace Haulvane.Game.Tests;

/// <summary>What the driver reads and sees from his seat.</summary>
public sealed class CabinTests : IDisposable
{
    /// <summary>Not on sale yet, but a truck like any other.</summary>
    private const int Unreleased = 11;

    public CabinTests() => Services.ResetAll();

    public void Dispose() => Services.ResetAll();

    [Fact]
    public void A_narrow_window_cuts_nothing_off_the_cabin()
    {
        var eye = TestRoad.Enter().CameraChanger!.cam!;
        eye.SwitchCamMode(CamMode.Cockpit);
        float Width(int width, int height)
        {
            Screen.Pretend(width, height);
            Loop.Step();
            return CameraHelper.horizontalFieldOfView(eye.SalonCamera!);
        }
        // 16:9 against 4:3. With a fixed vertical angle the narrower window would lose width at
        // the sides.
        Assert.Equal(Width(1280, 720), Width(1024, 768), 0.01f);
    }

    [Theory]
    [InlineData(7, "--7")]
    [InlineData(0, "--0")]
    [InlineData(14.9f, "-15")]
    public void Leading_noughts_are_dim(float speed, string bright)
    {
        var truck = TestRoad.Enter();
        // The panel is given metres per second: 7 km/h are about 1.94.
        truck.forwardVelocity = speed / 3.6f;
        var panel = truck.VehicleSalon!.Object.GetInChildren<SalonSpeedPanel>(true)!;
        panel.ShowSpeed();
        UiLabel[] places = [panel.SpeedText1!, panel.SpeedText2!, panel.SpeedText3!];
        Assert.Equal($"{speed:000}", string.Concat(places.Select(p => p.Text)));
        // Puts a dash for a dim digit: 14.9 is rounded to 015 and reads as -15. At 0 the last
        // nought stays bright.
        Assert.Equal(bright, string.Concat(places.Select(p => p.Color == panel._speedActiveColor ? p.Text : "-")));
    }

    [Theory]
    [InlineData(1, SettingsData.Qualities.High, true)]
    [InlineData(1, SettingsData.Qualities.Medium, false)]
    [InlineData(Unreleased, SettingsData.Qualities.High, true)]
    public void The_driver_sees_cabin_and_mirrors_from_his_seat_alone(int truckId, SettingsData.Qualities quality, bool mirrorsWork)
    {
        var truck = TestRoad.Enter(truckId, prepare: () => SettingsData.Quality.Value = quality);
        var (salon, body) = (truck.VehicleSalon!, truck.vehicleQualityController!.ExteriorController()!.MeshRenderer[0]);
        bool MirrorsLook() => salon.Object.AllInChildren<Camera>(true).Any(c => c.Enabled);
        var eye = truck.CameraChanger!.cam!.CurrentCamera!;
        // In order: the truck seen from outside, the instruments, the mirrors. The first is false
        // as soon as either the body or the flares are off, so the flares are also checked by
        // themselves in the cockpit.
        bool[] State() => [body.Enabled && eye.SeesFlares, salon.Instruments.All(o => o.ActiveSelf), MirrorsLook()];

        Assert.Equal([true, false, false], State());
        truck.CameraChanger.cam.SwitchCamMode(CamMode.Cockpit);
        TestRoad.Run(1);
        Assert.False(eye.SeesFlares);
        Assert.Equal([false, true, mirrorsWork], State());
        truck.CameraChanger.cam.SwitchCamMode(CamMode.Default);
        TestRoad.Run(1);
        Assert.Equal([true, false, false], State());
    }
}
