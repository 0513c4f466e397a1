/*
 * Makes the one event "Rain" from two looping layers that trade places with the camera: Falling is
 * the rain outdoors, Roof the drumming overhead. Both are mixed from filtered noise and from
 * Drops, and Layer gives them the same curves for "rain" and "windowControl".
 */
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>The bank "Weather": rain on the land, and on the roof of who sits below it.</summary>
internal static class WeatherSounds
{
    /// <summary>
    /// Shared by the loops here because Add lays one over the other: a longer one would wrap onto
    /// the start, a shorter one would leave a hole.
    /// </summary>
    private const float Seconds = 7;

    public static SoundBank Make() => new()
    {
        Name = "Weather",
        Events = [new SoundEvent { Name = "Rain", Layers = [Layer(Falling(), 0.26f, inside: 0.4f, muffled: 1800), Layer(Roof(), 0.3f, inside: 1, muffled: 0, outside: 0.2f)] }],
    };

    /// <summary>
    /// inside and muffled apply to the camera in the cabin, outside to the three other cameras. The
    /// roof goes from 1 in the cabin to 0.2 outside, the falling rain from 0.4 to 1.
    /// </summary>
    private static SoundLayer Layer(Wave wave, float gain, float inside, float muffled, float outside = 1)
    {
        var layer = new SoundLayer { Sample = wave.Level().Sample(""), Gain = gain, Loops = true };
        layer.Curves.Add(new SoundCurve { Parameter = "rain", Target = SoundTarget.Gain, Lag = 0.8f, Keys = [new(0, 0), new(1, 1)] });
        layer.Curves.Add(new SoundCurve { Parameter = "windowControl", Target = SoundTarget.Gain, Lag = 0.15f, Keys = [new(0, 1), new(1, 0.3f)] });
        layer.States.Add(new SoundState { Group = "camera", State = "camera_salon", Gain = inside, LowPass = muffled });
        foreach (var state in new[] { "camera_outside", "camera_free", "camera_parking" }) layer.States.Add(new SoundState { Group = "camera", State = state, Gain = outside });
        return layer;
    }

    /// <summary>Countless drops far off, and single ones near by.</summary>
    private static Wave Falling() =>
        Wave.Loop(Seconds).Noise(201).BandPass(2600, 0.35f).Level(0.4f)
            .Add(Wave.Loop(Seconds).Noise(202).BandPass(700, 0.5f).Level(0.18f))
            .Add(Drops(203, 420, 3200, 0.012f), 0.5f)
            .Times(t => 1 + 0.12f * MathF.Sin(2 * MathF.PI * t / Seconds) + 0.08f * MathF.Sin(2 * MathF.PI * t * 3 / Seconds));

    private static Wave Roof() => Drops(211, 650, 420, 0.03f).Add(Drops(212, 380, 850, 0.02f), 0.7f).Add(Wave.Loop(Seconds).Noise(213).BandPass(380, 0.6f).Level(0.12f));

    private static Wave Drops(int seed, int count, float hertz, float length)
    {
        var random = new Random(seed);
        var wave = Wave.Loop(Seconds);
        for (var i = 0; i < count; i++)
        {
            var pitch = hertz * (0.6f + random.NextSingle());
            // Squaring makes strong drops rare: a draw of 0.5 gives only 0.25.
            var strength = MathF.Pow(random.NextSingle(), 2);
            // Each drop has its own noise seed; seeds stay apart between calls as long as count is
            // at most 1000. Drops late in the loop ring on at its start.
            wave.Add(Wave.Once(length * 3).Noise(seed * 1000 + i).Strike(0.0008f, length * 2).BandPass(pitch, 3), strength, Seconds * random.NextSingle());
        }
        return wave.Level(0.8f);
    }
}
