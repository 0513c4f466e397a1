/*
 * Makes the looped background sound of each place out of noise, tones and short strikes. All pairs
 * a bank's name with a function, so no wave is computed until Bank calls it. The functions mix
 * layers that are mostly 20 second loops, each shaped by Swell or by events set at chosen or drawn
 * times. Seeds are fixed, so a place gets the same draws on each run; changing a seed, or the
 * order of draws, changes its sound.
 */
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>What a place sounds like. One bank for each, with the one event "Ambience".</summary>
internal static class AmbienceSounds
{
    /// <summary>
    /// Length of the loops. Steps, Conveyor and the single sounds of harbour and quay are placed by
    /// seconds that fit into 20, so check them when this changes.
    /// </summary>
    private const float Seconds = 20;

    /// <summary>Names of the banks, and what is heard there.</summary>
    public static IEnumerable<(string Bank, Func<Wave> Make)> All =>
    [
        ("AmbienceLake", () => Air(1, 260, 0.35f).Add(Waves(2, 700, 3), 0.8f).Add(Birds(3, 12, 2600), 0.35f)),
        ("AmbienceForest", () => Air(11, 900, 0.5f).Add(Leaves(12), 0.5f).Add(Birds(13, 26, 3300), 0.5f).Add(Birds(14, 9, 1900), 0.4f)),
        ("AmbienceTown", () => Air(21, 220, 0.8f).Add(Engines(22, 9), 0.9f).Add(Birds(23, 6, 3000), 0.15f).Add(Steps(24), 0.2f)),
        ("AmbienceHarbour", () => Air(31, 300, 0.5f).Add(Waves(32, 450, 4), 0.9f).Add(Gulls(33, 9), 0.5f).Add(Engines(34, 3), 0.5f).Add(ShipHorn(), 0.35f, 6)),
        ("AmbienceFields", () => Air(41, 500, 0.5f).Add(Crickets(42), 0.16f).Add(Birds(43, 14, 4100), 0.35f)),
        ("AmbienceDesertWind", () => Wind(51)),
        ("AmbienceMine", () => Air(61, 160, 0.6f).Add(Conveyor(62), 1.1f).Add(Engines(63, 4), 0.8f)),
        ("AmbienceQuay", () => Air(71, 300, 0.5f).Add(Waves(72, 500, 5), 0.8f).Add(Gulls(73, 5), 0.4f).Add(Crane(), 0.3f, 9)),
    ];

    /// <summary>
    /// Level comes before the gain, so that places with many layers and places with few start from
    /// a like loudness and one gain of 0.22 suits them.
    /// </summary>
    public static SoundBank Bank(string name, Func<Wave> make) => new()
    {
        Name = name,
        Events = [new SoundEvent { Name = "Ambience", Layers = [new SoundLayer { Sample = make().Level().Sample(name), Gain = 0.22f, Loops = true }] }],
    };

    /// <summary>Rises and falls that come round with the loop; the more turns, the quicker.</summary>
    private static float Swell(float t, int turns, float phase = 0) => 0.5f + 0.5f * MathF.Sin(2 * MathF.PI * (t * turns / Seconds + phase));

    /// <summary>
    /// Two swells of 2 and 3 turns meet in the same way only once in the loop, which hides the
    /// repetition. Their product lies between 0 and 1, so a swell of 0.35 never takes the air below
    /// 0.65 of its level.
    /// </summary>
    private static Wave Air(int seed, float hertz, float swell) =>
        Wave.Loop(Seconds).Noise(seed).LowPass(hertz).HighPass(40).Level(0.3f).Times(t => 1 - swell * Swell(t, 2) * Swell(t, 3, 0.3f));

    /// <summary>
    /// The third power keeps the sound low between crests: halfway up, 0.5 becomes 0.125. The
    /// higher hiss uses the sixth power for a shorter crest and a phase of -0.06, which with 4
    /// turns puts it 0.3 seconds later. The seed plus 100 gives it noise of its own.
    /// </summary>
    private static Wave Waves(int seed, float hertz, int turns) =>
        Wave.Loop(Seconds)
            .Add(Wave.Loop(Seconds).Noise(seed).BandPass(hertz, 0.5f).Times(t => MathF.Pow(Swell(t, turns), 3)))
            .Add(Wave.Loop(Seconds).Noise(seed + 100).BandPass(hertz * 3, 0.6f).Times(t => MathF.Pow(Swell(t, turns, -0.06f), 6)), 0.5f)
            .Level(0.35f);

    /// <summary>
    /// The 0.1 keeps a faint rustle when either swell reaches zero.
    /// </summary>
    private static Wave Leaves(int seed) =>
        Wave.Loop(Seconds).Noise(seed).BandPass(4200, 0.5f).Times(t => Swell(t, 3) * Swell(t, 7, 0.2f) + 0.1f).Level(0.15f);

    private static Wave Wind(int seed)
    {
        var wave = Wave.Loop(Seconds).Noise(seed).LowPass(180).Level(0.3f);
        for (var band = 0; band < 5; band++)
        {
            // Over the five bands turns run 2, 3, 4, 2, 3 and the phases differ, so the gusts do
            // not rise together. The middles climb from 280 to about 1238 Hz while the gain falls
            // from 0.3 to about 0.115. Add changes wave itself, so its result need not be kept.
            var (turns, phase) = (2 + band % 3, band * 0.37f);
            wave.Add(Wave.Loop(Seconds).Noise(seed + band + 1).BandPass(280 * MathF.Pow(1.45f, band), 5).Level(1).Times(t => MathF.Pow(Swell(t, turns, phase), 3)), 0.3f / (1 + band * 0.4f));
        }
        return wave;
    }

    /// <summary>Short chirps in groups, each bird on its own pitch.</summary>
    private static Wave Birds(int seed, int calls, float hertz)
    {
        var random = new Random(seed);
        var wave = Wave.Loop(Seconds);
        for (var i = 0; i < calls; i++)
        {
            var at = Seconds * random.NextSingle();
            var pitch = hertz * (0.8f + 0.5f * random.NextSingle());
            var (bend, length, loud) = (0.35f * (random.NextSingle() - 0.3f), 0.05f + 0.06f * random.NextSingle(), 0.25f + 0.75f * random.NextSingle());
            // The limit is drawn anew at each check. Two notes are certain, a third comes four
            // times in five, and there are never more than six.
            for (var note = 0; note < 2 + random.Next(5); note++)
            {
                var step = 1 + 0.06f * (note % 3);
                // The squared sine starts and ends at zero, so a chirp has no click at its edges.
                var chirp = Wave.Once(length).Tone(t => pitch * step * (1 + bend * t / length), Form.Sine).Times(t => MathF.Pow(MathF.Sin(MathF.PI * t / length), 2));
                wave.Add(chirp, loud, at + note * (length + 0.04f));
            }
        }
        return wave.Level(0.5f);
    }

    private static Wave Gulls(int seed, int calls)
    {
        var random = new Random(seed);
        var wave = Wave.Loop(Seconds);
        for (var i = 0; i < calls; i++)
        {
            var (at, pitch, loud) = (Seconds * random.NextSingle(), 950 + 350 * random.NextSingle(), 0.3f + 0.7f * random.NextSingle());
            // A cry's pitch rises by about a third in 0.1 seconds, then sinks to 0.84 of its
            // start. Cries last 0.32 seconds and start 0.42 apart, which leaves a short breath.
            // There are two to four.
            for (var cry = 0; cry < 2 + random.Next(3); cry++)
                wave.Add(Wave.Once(0.32f).Tone(t => pitch * (1 + 0.35f * MathF.Sin(MathF.PI * MathF.Min(1, t / 0.2f)) - 0.5f * t), Form.Saw).BandPass(2100, 1.2f)
                    .Times(t => MathF.Sin(MathF.PI * t / 0.32f)), loud, at + cry * 0.42f);
        }
        return wave.Level(0.5f);
    }

    /// <summary>Cars and lorries far away, one after the other.</summary>
    private static Wave Engines(int seed, int cars)
    {
        var random = new Random(seed);
        var wave = Wave.Loop(Seconds);
        for (var i = 0; i < cars; i++)
        {
            var (hertz, length) = (45 + 50 * random.NextSingle(), 5 + 4 * random.NextSingle());
            // The pitch slides from 1.06 to 0.94 of its middle, as when a vehicle passes, and the
            // cubed sine lets it come and go slowly.
            var car = Wave.Once(length).Tone(t => hertz * (1.06f - 0.12f * t / length), Form.Saw, 0.5f).Noise(seed + i, 0.5f).LowPass(380)
                .Times(t => MathF.Pow(MathF.Sin(MathF.PI * t / length), 3));
            wave.Add(car, 0.4f + 0.6f * random.NextSingle(), Seconds * random.NextSingle());
        }
        return wave.Level(0.45f);
    }

    private static Wave Steps(int seed)
    {
        var wave = Wave.Loop(Seconds);
        // Someone walks by: the gain follows half a sine, from nothing at the first step to the
        // loudest about the middle. Two pitches take turns like two feet, and the last step falls
        // at 15.28 seconds.
        for (var i = 0; i < 15; i++) wave.Add(Instruments.Click(700 + 90 * (i % 2), 12, seed + i, 0.2f), MathF.Sin(MathF.PI * i / 15), 8 + i * 0.52f);
        return wave.Level(0.4f);
    }

    /// <summary>
    /// 560 turns in 20 seconds are 28 pulses a second, grouped by a swell of 1.2 a second. The
    /// slowest swell never goes below 0.4.
    /// </summary>
    private static Wave Crickets(int seed) =>
        Wave.Loop(Seconds).Tone(_ => 4300, Form.Sine).Tone(_ => 4460, Form.Sine, 0.6f).Noise(seed, 0.05f)
            .Times(t => MathF.Pow(Swell(t, 560), 2) * MathF.Pow(Swell(t, 24), 2) * (0.4f + 0.6f * Swell(t, 3))).Level(0.5f);

    private static Wave Conveyor(int seed)
    {
        var wave = Wave.Loop(Seconds).Noise(seed).BandPass(240, 0.8f).Level(0.25f);
        // 25 beats of 0.8 seconds fill the 20 exactly, so the beat goes on evenly over the seam.
        // Each click falls halfway between two strikes.
        for (var i = 0; i < 25; i++)
            wave.Add(Instruments.Metal(i % 2 == 0 ? 260 : 310, 0.3f, seed), 0.12f, i * 0.8f).Add(Instruments.Click(600, 14, seed + i, 1), 0.2f, i * 0.8f + 0.4f);
        return wave.Level(0.5f);
    }

    /// <summary>
    /// Two tones a fifth apart, 82 and 123 Hz. The smaller of the two ramps wins: 0.3 seconds to
    /// rise, 1.2 to fade.
    /// </summary>
    private static Wave ShipHorn() =>
        Wave.Once(3.5f).Tone(_ => 82, Form.Saw).Tone(_ => 123, Form.Saw, 0.6f).LowPass(500).Times(t => MathF.Min(1, MathF.Min(t / 0.3f, (3.5f - t) / 1.2f))).Level(0.6f);

    /// <summary>
    /// The motor climbs from 210 to 300 Hz in 1.5 seconds and then holds. The metal strike at
    /// second 4 is added after the envelope, so the fade does not weaken it.
    /// </summary>
    private static Wave Crane() =>
        Wave.Once(5).Tone(t => 210 + 90 * MathF.Min(1, t / 1.5f), Form.Triangle, 0.5f).Add(Wave.Once(5).Noise(81).BandPass(900, 2), 0.4f)
            .Times(t => MathF.Min(1, MathF.Min(t / 0.5f, (5 - t) / 0.8f))).Add(Instruments.Metal(190, 1, 82), 0.8f, 4).Level(0.5f);
}
