/*
 * Makes the horns and engines of the other cars. Make builds two events of each kind: Horn shapes
 * a short sound that plays once, Engine wraps a looping engine wave whose pitch and gain follow
 * parameters. Both level the wave first, so the gains alone set how loud the voices are against
 * each other.
 */
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>The bank "Traffic": horns and engines of the other cars.</summary>
internal static class TrafficSounds
{
    public static SoundBank Make() => new()
    {
        Name = "Traffic",
        Events =
        [
            Horn("HornCar", 350, 440, 0.5f),
            Horn("HornLorry", 230, 290, 0.8f),
            Engine("EngineCar", new DieselEngine { Pipes = 1.7f, Knocking = 0.35f, Whistle = 0, Seed = 11 }.At(1200), 0.3f),
            Engine("EngineLorry", new DieselEngine { Pipes = 1.15f, Seed = 12 }.At(1000), 0.5f),
        ],
    };

    private static SoundEvent Horn(string name, float low, float high, float seconds)
    {
        // Both tones are mixed before the filters, so they share one colour. The envelope rises in
        // 20 ms and falls over the last 50 ms; for 0.5 s it starts to fall at 0.45 s.
        var horn = Wave.Once(seconds).Tone(_ => low, Form.Saw).Tone(_ => high, Form.Saw, 0.9f).LowPass(3200).HighPass(180)
            .Times(t => MathF.Min(1, MathF.Min(t / 0.02f, (seconds - t) / 0.05f)));
        return new SoundEvent { Name = name, Near = 10, Far = 200, Layers = [new SoundLayer { Sample = horn.Level().Sample(name), Gain = 0.6f }] };
    }

    private static SoundEvent Engine(string name, Wave engine, float gain)
    {
        // One name for both curves, so that pitch and gain follow the same value. Pitch 1, the
        // wave as it was made, belongs to speed 20.
        const string speed = "AutobotSpeed";
        var layer = new SoundLayer { Sample = engine.Level().Sample(name), Gain = gain, Loops = true };
        // Told once a second, followed in between.
        layer.Curves.Add(new SoundCurve { Parameter = speed, Target = SoundTarget.Pitch, Lag = 1.2f, Keys = [new(0, 0.6f), new(20, 1), new(60, 1.35f), new(110, 1.8f)] });
        layer.Curves.Add(new SoundCurve { Parameter = speed, Target = SoundTarget.Gain, Lag = 1.2f, Keys = [new(0, 0.5f), new(60, 1)] });
        // Nobody drives on behind the pause and the garage.
        layer.Curves.Add(new SoundCurve { Parameter = "windowControl", Target = SoundTarget.Gain, Lag = 0.15f, Keys = [new(0, 1), new(1, 0)] });
        return new SoundEvent { Name = name, Near = 6, Far = 100, Layers = [layer] };
    }
}
