using Haulvane.Engine;
using Haulvane.Game.Truck;

namespace Haulvane.Game.Tests;

/// <summary>What the truck says, on a machine that pretends to have a loudspeaker.</summary>
public sealed class TruckSoundTests : IDisposable
{
    private readonly VehicleController truck;

    public TruckSoundTests()
    {
        Services.ResetAll();
        truck = TestRoad.Enter(prepare: Audio.Pretend);
        TestRoad.Run(0.2f);
    }

    public void Dispose() => Services.ResetAll();

    private static string Heard => string.Join(' ', Audio.Playing);

    [Fact]
    public void The_engine_follows_the_truck_and_reverse_beeps_after_a_moment()
    {
        Assert.Equal("Engine", Heard);
        TestRoad.Run(1.5f);
        Assert.Equal(600, Audio.GetParameter("RPM"), 200f);
        SyntheticInput.Down(Key.W);
        TestRoad.Run(6);
        Assert.True(Audio.GetParameter("RPM") > 900 && Audio.GetParameter("speed") > 30);
        Assert.Equal("drive", Audio.GetState("states"));
        SyntheticInput.Up(Key.W);
        SyntheticInput.Down(Key.S);
        Assert.True(Loop.StepUntil(() => Heard.Contains("Air"), 60));
        Assert.True(Loop.StepUntil(() => truck.SpeedKPH < 1, 600));
        SyntheticInput.Up(Key.S);
        Loop.Step();
        SyntheticInput.Down(Key.S);
        Assert.True(Loop.StepUntil(() => truck.transmission.Gear < 0, 60));
        Assert.DoesNotContain("truckBeep", Heard);
        TestRoad.Run(1.2f);
        Assert.Contains("truckBeep", Heard);
        SyntheticInput.Up(Key.S);
        TestRoad.Run(10);
        Assert.Equal("idle", Audio.GetState("states"));
    }

    [Fact]
    public void Quick_gears_beep_not_and_a_weak_engine_rattles()
    {
        var voice = truck.TruckSound!;
        voice.ReverseBeep(-1);
        TestRoad.Run(0.1f);
        voice.ReverseBeep(1);
        TestRoad.Run(0.5f);
        Assert.DoesNotContain("truckBeep", Heard);
        voice.SetBroke(49.9f);
        Assert.Contains("Broke", Heard);
        Assert.Equal(49.9f, Audio.GetParameter("broke"));
        voice.SetBroke(50);
        TestRoad.Run(0.1f);
        Assert.DoesNotContain("Broke", Heard);
        voice.HornPlay();
        Assert.Contains("Horn", Heard);
        truck.Object.SetActive(false);
        TestRoad.Run(0.1f);
        Assert.Equal("", Heard);
    }
}
