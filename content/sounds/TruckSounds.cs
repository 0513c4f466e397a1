/*
 * Builds the same set of events for two trucks that differ only in the settings of their
 * DieselEngine and the two pitches of their horn. Make turns waves into layers through Layer, adds
 * curves that tie gain and pitch to parameters such as "RPM", "load" and "speed", and passes the
 * layers to Event, which adds the rules shared by the whole bank. SqueakOff has no sound of its
 * own: it names the event that it stops.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>The voice of a truck. One bank for each form: "TruckEurope" and "TruckAmerica".</summary>
internal static class TruckSounds
{
    /// <summary>The truck tells its engine speed only now and then; heard in steps it would be a staircase.</summary>
    private const float Lag = 0.9f;

    public static SoundBank Europe() => Make("TruckEurope", new DieselEngine(), 185, 233);

    public static SoundBank America() => Make("TruckAmerica", new DieselEngine { Pipes = 0.82f, Knocking = 0.8f, Whistle = 1.6f, Seed = 5 }, 155, 196);

    private static SoundBank Make(string name, DieselEngine engine, float hornLow, float hornHigh) => new()
    {
        Name = name,
        Events =
        [
            Event("Engine", EngineLayers(engine)),
            Event("Horn", Layer(Horn(hornLow, hornHigh), 1.1f, loops: true)),
            Event("truckBeep", Layer(Beep(), 0.25f, loops: true)),
            Event("Air", Layer(Air(), 0.45f)),
            Event("Broke", BrokenEngine()),
            Event("Crash", Layer(Crash(), 1)),
            Event("SqueakOn", Layer(Squeak(), 0.4f, loops: true)),
            new SoundEvent { Name = "SqueakOff", Stops = "SqueakOn", StopMilliseconds = 200 },
            Event("TireScream", Scream()),
        ],
    };

    /// <summary>
    /// Changes the layers it is given, after their makers have put in their own curves. Hand it
    /// fresh layers: one used in two events would get the window curve and the cabin state twice.
    /// </summary>
    private static SoundEvent Event(string name, params SoundLayer[] layers)
    {
        foreach (var layer in layers)
        {
            // Behind the garage, the map and the shops the truck stands there and is not heard.
            layer.Curves.Add(Curve("windowControl", SoundTarget.Gain, 0.15f, (0, 1), (1, 0)));
            layer.States.Add(new SoundState { Group = "camera", State = "camera_salon", Gain = 0.63f, LowPass = 900 });
        }
        return new SoundEvent { Name = name, Layers = [.. layers], Near = 12, Far = 180 };
    }

    /// <summary>
    /// Set loops only for a wave from Wave.Loop. Level eases both ends of a wave from Wave.Once,
    /// and when repeated that would be heard as a gap at each turn.
    /// </summary>
    private static SoundLayer Layer(Wave wave, float gain, bool loops = false) =>
        new() { Sample = wave.Level().Sample(""), Gain = gain, Loops = loops };

    private static SoundCurve Curve(string parameter, SoundTarget target, float lag, params (float Value, float Result)[] keys) =>
        new() { Parameter = parameter, Target = target, Lag = lag, Keys = [.. keys.Select(k => new Vector2(k.Value, k.Result))] };

    private static SoundLayer[] EngineLayers(DieselEngine engine)
    {
        // Three engine speeds are blended: idle and middle cross between 750 and 1050, middle and
        // high between 1450 and 1750. Halfway both stand at 0.71, since 0.71 squared twice is
        // about 1 and the power stays even; 0.5 each would leave a dip. Move a key in one layer
        // and its partner has to move too.
        var idle = EngineLayer(engine, 600, 0.42f, (0, 0), (200, 0.5f), (600, 1), (750, 1), (900, 0.71f), (1050, 0));
        var middle = EngineLayer(engine, 1200, 0.5f, (750, 0), (900, 0.71f), (1050, 1), (1450, 1), (1600, 0.71f), (1750, 0));
        var high = EngineLayer(engine, 2000, 0.58f, (1450, 0), (1600, 0.71f), (1750, 1));
        foreach (var layer in new[] { middle, high }) layer.States.Add(new SoundState { Group = "trailer", State = "true", Gain = 1.2f });
        idle.States.Add(new SoundState { Group = "states", State = "idle", Gain = 0.85f });
        var roar = Layer(engine.Roar(1400), 0.7f, loops: true);
        // Two curves shape the roar's gain: the load, which leaves 0.2 when the engine pulls
        // nothing, and the engine speed, which silences it at 0.
        roar.Curves.Add(Curve("load", SoundTarget.Gain, 0.35f, (0, 0.2f), (1, 1)));
        roar.Curves.Add(Curve("RPM", SoundTarget.Gain, Lag, (0, 0), (600, 0.45f), (1400, 0.9f), (2000, 1)));
        roar.Curves.Add(Curve("RPM", SoundTarget.Pitch, Lag, (0, 0), (6000, 6000f / 1400)));
        var wind = Layer(Wind(), 0.5f, loops: true);
        wind.Curves.Add(Curve("speed", SoundTarget.Gain, Lag, (10, 0), (50, 0.25f), (110, 1)));
        wind.Curves.Add(Curve("speed", SoundTarget.Pitch, Lag, (0, 0.7f), (110, 1.2f)));
        return [idle, middle, high, roar, wind];
    }

    private static SoundLayer EngineLayer(DieselEngine engine, int rpm, float gain, params (float Rpm, float Gain)[] heard)
    {
        var layer = Layer(engine.At(rpm), gain, loops: true);
        layer.Curves.Add(Curve("RPM", SoundTarget.Gain, Lag, heard));
        // The line from (0, 0) to (6000, 6000 / rpm) makes the pitch equal to RPM / rpm. At 900
        // the idle layer plays at 900 / 600 = 1.5 and the middle one at 900 / 1200 = 0.75, so both
        // sound like 900 and can be blended.
        layer.Curves.Add(Curve("RPM", SoundTarget.Pitch, Lag, (0, 0), (6000, 6000f / rpm)));
        return layer;
    }

    /// <summary>
    /// The swells last 6 s and 2 s, and both go evenly into the loop of 6 s; another period would
    /// make a jump at the joint.
    /// </summary>
    private static Wave Wind() =>
        Wave.Loop(6).Add(Wave.Loop(6).Noise(31).LowPass(350), 1).Add(Wave.Loop(6).Noise(32).BandPass(900, 0.8f), 0.25f)
            .Times(t => 1 + 0.2f * MathF.Sin(2 * MathF.PI * t / 6) + 0.12f * MathF.Sin(2 * MathF.PI * t / 2));

    /// <summary>
    /// The third tone lies just above the low one and beats against it. Tone fits whole waves into
    /// the loop: 185 Hz gives 370 in 2 s, 185.555 Hz gives 371, so one slow beat fills the loop.
    /// Drive adds overtones, and the second low pass takes off the sharpest.
    /// </summary>
    private static Wave Horn(float low, float high) =>
        Wave.Loop(2).Tone(_ => low, Form.Saw).Tone(_ => high, Form.Saw, 0.9f).Tone(_ => low * 1.003f, Form.Saw, 0.4f)
            .LowPass(2600).Drive(2.2f).LowPass(5000).HighPass(120);

    private static Wave Beep() =>
        Wave.Loop(1).Tone(_ => 1250, Form.Sine).Tone(_ => 3750, Form.Sine, 0.12f)
            .Times(t => t < 0.5f ? MathF.Min(1, MathF.Min(t, 0.5f - t) / 0.004f) : 0);

    private static Wave Air() =>
        Wave.Once(0.7f).Noise(41).HighPass(2000).Strike(0.004f, 0.5f)
            .Add(Wave.Once(0.7f).Noise(42).BandPass(900, 1).Strike(0.002f, 0.12f), 1.2f);

    private static SoundLayer BrokenEngine()
    {
        var random = new Random(51);
        var rattle = Wave.Loop(5);
        // Blows come 0.05 to 0.33 s apart. One that starts near the end rings on at the start,
        // because the rattle is a loop and Add wraps round. The start time also seeds the noise,
        // so the rattle comes out the same at each build.
        for (var t = 0f; t < 5; t += 0.05f + 0.28f * random.NextSingle())
        {
            var strength = 0.4f + 0.6f * random.NextSingle();
            rattle.Add(Wave.Once(0.2f).Tone(_ => 95, Form.Sine).Strike(0.001f, 0.12f), strength, t);
            rattle.Add(Instruments.Metal(700 + 500 * random.NextSingle(), 0.12f, (int)(t * 1000)), 0.25f * strength, t);
            rattle.Add(Wave.Once(0.06f).Noise((int)(t * 1000)).Strike(0.001f, 0.04f).BandPass(1500, 1), 0.8f * strength, t);
        }
        var layer = Layer(rattle, 0.7f, loops: true);
        // The worse the engine, the louder and denser it rattles.
        layer.Curves.Add(Curve("broke", SoundTarget.Gain, 0.5f, (0, 1), (50, 0.35f)));
        // A low "broke" is the bad end: at 0 the pitch of 1.25 squeezes the 5 s loop into 4 s, at
        // 50 the pitch of 0.8 stretches it to 6.25 s.
        layer.Curves.Add(Curve("broke", SoundTarget.Pitch, 0.5f, (0, 1.25f), (50, 0.8f)));
        return layer;
    }

    /// <summary>It dies away as the truck comes to rest, however long the brake is held.</summary>
    private static SoundLayer Scream()
    {
        var layer = Layer(TireScream(), 0.5f, loops: true);
        layer.Curves.Add(Curve("speed", SoundTarget.Gain, 0.2f, (1, 0), (8, 1)));
        return layer;
    }

    private static Wave Crash() =>
        Wave.Once(0.9f)
            .Add(Wave.Once(0.5f).Tone(t => 60 + 50 * MathF.Exp(-t * 30), Form.Sine).Strike(0.002f, 0.4f), 1.4f)
            .Add(Wave.Once(0.4f).Noise(61).LowPass(3500).Strike(0.001f, 0.25f), 1)
            .Add(Instruments.Metal(310, 0.9f, 62), 0.3f)
            .Add(Instruments.Metal(840, 0.6f, 63), 0.16f, 0.02f)
            .Add(Instruments.Metal(1730, 0.4f, 64), 0.1f, 0.06f)
            .Drive(1.2f);

    /// <summary>
    /// The three wobbles make 1, 3 and 7 whole turns in the 4 s of the loop, so pitch and loudness
    /// meet at the joint.
    /// </summary>
    private static Wave Squeak() =>
        Wave.Loop(4)
            .Tone(t => 900 + 150 * MathF.Sin(2 * MathF.PI * t / 4) + 50 * MathF.Sin(2 * MathF.PI * t * 3 / 4), Form.Triangle, 0.35f)
            .Add(Wave.Loop(4).Noise(71).BandPass(1400, 0.7f), 0.3f)
            .Times(t => 0.8f + 0.2f * MathF.Sin(2 * MathF.PI * t * 7 / 4));

    private static Wave TireScream() =>
        Wave.Loop(3)
            .Add(Wave.Loop(3).Noise(81).BandPass(900, 14), 3)
            .Add(Wave.Loop(3).Noise(82).BandPass(1350, 10), 1)
            .Tone(t => 900 + 22 * MathF.Sin(2 * MathF.PI * t * 5), Form.Triangle, 0.25f)
            .Add(Wave.Loop(3).Noise(83).BandPass(400, 0.8f), 0.5f);
}
