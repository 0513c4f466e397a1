/*
 * Drives the real truck over the test road and judges its sound in two ways: by the names in
 * Audio.Playing, and by the loudness of the frames that the pretended loudspeaker hands to a
 * callback. The constructor hooks in that callback while the road is being entered, before the
 * scene loads, so the truck never plays without it. Tests then press keys or call TruckSound
 * directly, step the loop and compare. Services are static, so they are reset before and after
 * each test.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;

namespace Haulvane.Game.Tests;

/// <summary>What the truck says, on a machine that pretends to have a loudspeaker.</summary>
public sealed class TruckSoundTests : IDisposable
{
    private readonly VehicleController truck;
    /// <summary>
    /// Holds the last block of frames only, in decibels; Level reads it once per step.
    /// </summary>
    private float loudness;

    public TruckSoundTests()
    {
        Services.ResetAll();
        truck = TestRoad.Enter(prepare: () => Audio.Pretend(frames => loudness = Loudness(frames)));
        TestRoad.Run(0.2f);
    }

    public void Dispose() => Services.ResetAll();

    /// <summary>
    /// Mean square in decibels: a steady 0.1 gives 0.01, so -20. The 1e-12 keeps silence, and an
    /// empty block, at -120 instead of minus infinity.
    /// </summary>
    private static float Loudness(ReadOnlySpan<float> frames)
    {
        var sum = 0f;
        foreach (var f in frames) sum += f * f;
        return 10 * MathF.Log10(sum / Math.Max(1, frames.Length) + 1e-12f);
    }

    /// <summary>
    /// Averages decibels, not power, over steps of 1/30 s, so a single loud block weighs little.
    /// </summary>
    private float Level(float seconds)
    {
        var sum = 0f;
        for (var t = 0f; t < seconds; t += 1f / 30) { Loop.Step(); sum += loudness; }
        return sum / (seconds * 30);
    }

    private static string Heard => string.Join(' ', Audio.Playing);

    [Fact]
    public void The_engine_follows_the_truck_and_reverse_beeps_after_a_moment()
    {
        Assert.Equal("Engine", Heard);
        TestRoad.Run(1.5f);
        // The last argument is a tolerance: 400 to 800 passes as idling.
        Assert.Equal(600, Audio.GetParameter("RPM"), 200f);
        SyntheticInput.Down(Key.W);
        TestRoad.Run(6);
        Assert.True(Audio.GetParameter("RPM") > 900 && Audio.GetParameter("speed") > 30);
        Assert.Equal("drive", Audio.GetState("states"));
        SyntheticInput.Up(Key.W);
        SyntheticInput.Down(Key.S);
        Assert.True(Loop.StepUntil(() => Heard.Contains("Air"), 60));
        Assert.True(Loop.StepUntil(() => truck.SpeedKPH < 1, 600));
        // Reverse needs S released and pressed anew once the truck stands. The step between makes
        // the release visible to the game before the next press.
        SyntheticInput.Up(Key.S);
        Loop.Step();
        SyntheticInput.Down(Key.S);
        Assert.True(Loop.StepUntil(() => truck.transmission.Gear < 0, 60));
        // The gear is already negative here but the beep still waits; 1.2 s later it must have
        // begun.
        Assert.DoesNotContain("truckBeep", Heard);
        TestRoad.Run(1.2f);
        Assert.Contains("truckBeep", Heard);
        SyntheticInput.Up(Key.S);
        TestRoad.Run(10);
        Assert.Equal("idle", Audio.GetState("states"));
    }

    [Fact]
    public void Tyres_scream_under_a_hard_brake_until_they_stand()
    {
        TestRoad.Run(2);
        var idle = Level(1);
        TestRoad.Roll(40);
        // Down, up, down, with a step after each, ends with S held, so the truck brakes until it
        // stands.
        foreach (var tap in new Action<Key>[] { SyntheticInput.Down, SyntheticInput.Up, SyntheticInput.Down })
        {
            tap(Key.S);
            Loop.Step();
        }
        Assert.True(Loop.StepUntil(() => Heard.Contains("TireScream"), 60));
        Assert.True(Loop.StepUntil(() => truck.SpeedKPH < 1, 600));
        TestRoad.Run(4);
        // Back within 1.5 dB of idling, so the scream has stopped with the wheels.
        Assert.Equal(idle, Level(1), 1.5f);
    }

    [Fact]
    public void The_foot_is_heard_the_horn_stands_out_and_a_pause_is_silent()
    {
        TestRoad.Run(2);
        var idle = Level(1);
        truck.TruckSound!.HornPlay();
        // Decibels are logarithmic: 8 more is about six times the power.
        Assert.True(Level(1) > idle + 8, "the horn drowns in the engine");
        truck.TruckSound.HornStop();
        SyntheticInput.Down(Key.W);
        TestRoad.Run(4);
        Assert.True(Level(1) > idle + 4);
        // So is the road of who is at another window.
        Screen.PretendFocus(false);
        TestRoad.Run(1);
        // The bound lies well above the -120 of pure silence, so a faint remainder passes.
        Assert.True(Level(1) < -70);
        Screen.PretendFocus(true);
        TestRoad.Run(1);
        // Asks only that the sound is back, not how loud: the bound lies below idling.
        Assert.True(Level(1) > idle - 4);
        // The focus is back by now, so the silence that follows comes from the pause window alone.
        CurrentWindow.ActiveWindowType.Value = CurrentWindow.WindowType.PAUSE;
        TestRoad.Run(1);
        Assert.True(Level(1) < -70);
    }

    [Fact]
    public void A_place_is_heard_on_the_road_alone_and_only_where_the_truck_is()
    {
        // A sound of the truck stands in for a town's.
        string Heard(int x)
        {
            // Moves the truck without driving; the 0.2 s let the triggers notice where it is.
            truck.Transform.Position = new(x, truck.Transform.Position.Y, 0);
            TestRoad.Run(0.2f);
            return string.Join(' ', Audio.Playing.Where(name => name == "TireScream"));
        }
        static SceneObject Town(int x)
        {
            var town = new SceneObject("Town") { Layer = GameLayers.Trigger };
            town.Transform.Position = new(x, 0, 0);
            // Reaches 20 m to either side of its centre: the town at 0 ends at x = 20, where the
            // one at 40 begins, and x = 100 is outside both.
            town.Add(new BoxCollider { IsTrigger = true, Size = new(40) });
            town.Add(new AudioEnvironment { SoundBank = "TruckEurope", EnvironmentEvent = "TireScream" });
            return town;
        }
        var town = Town(0);
        // Stands in the town from the start. It must not set off the sound while the truck is
        // away, nor end it when it is destroyed around the truck.
        var car = new SceneObject("Car") { Layer = GameLayers.Traffic };
        car.Add<Body>().Freeze = Freeze.All;
        car.Add<BoxCollider>();
        Assert.Equal("", Heard(100));
        Assert.Equal("TireScream", Heard(0));
        Objects.Destroy(car);
        Assert.Equal("TireScream", Heard(0));
        foreach (var (isInGarage, sound) in new[] { (true, ""), (false, "TireScream") })
        {
            // The truck does not move between the two rounds, so the sound has to return without a
            // new entry into the trigger.
            GameHooks.IsGarageActive = () => isInGarage;
            Assert.Equal(sound, Heard(0));
        }
        Assert.Equal("", Heard(100));
        Assert.Equal("TireScream", Heard(0));
        town.SetActive(false);
        Assert.Equal("", Heard(0));
        town.SetActive(true);
        Assert.Equal("TireScream", Heard(0));

        // On the border to the same land in the next cell, and beyond it, it goes on.
        Town(40);
        Assert.Equal("TireScream", Heard(20));
        Assert.Equal("TireScream", Heard(40));
        Assert.Equal("", Heard(100));
    }

    [Fact]
    public void Quick_gears_beep_not_and_a_weak_engine_rattles()
    {
        var voice = truck.TruckSound!;
        voice.ReverseBeep(-1);
        TestRoad.Run(0.1f);
        // Takes the reverse gear back after 0.1 s, before the beep was due.
        voice.ReverseBeep(1);
        TestRoad.Run(0.5f);
        Assert.DoesNotContain("truckBeep", Heard);
        // The limit is 50: just below it the rattle starts within the call itself, at 50 it ends.
        voice.SetBroke(49.9f);
        Assert.Contains("Broke", Heard);
        Assert.Equal(49.9f, Audio.GetParameter("broke"));
        voice.SetBroke(50);
        TestRoad.Run(0.1f);
        Assert.DoesNotContain("Broke", Heard);
        // With the horn sounding too, switching off the truck's object must silence more than the
        // engine.
        voice.HornPlay();
        Assert.Contains("Horn", Heard);
        truck.Object.SetActive(false);
        TestRoad.Run(0.1f);
        Assert.Equal("", Heard);
    }
}
