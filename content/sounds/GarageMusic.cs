/*
 * Computes the garage's music as one looped wave and wraps it in a sound bank. Song walks through
 * the bars and lays bass, chords, melody, brushes and a low drum at times counted in beats, with
 * Piano, Bass and Brush making the single sounds.
 */
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Music for the garage, event "Music" of the bank "Garage": electric piano, soft bass and brushes, 24 bars at 92 beats a minute.</summary>
internal static class GarageMusic
{
    /// <summary>
    /// A beat is about 0.652 seconds and a bar 2.609, so the 24 bars last some 62.6 seconds.
    /// </summary>
    private const float Beat = 60f / 92, Bar = 4 * Beat;

    /// <summary>Half tones above the A of 110 Hz: the bass note, then the chord.</summary>
    private static readonly int[][] chords =
    [
        [-4, 8, 12, 15, 19], [3, 7, 10, 15, 19], [-7, 5, 8, 12, 15], [-2, 8, 10, 14, 17],
        [-4, 8, 12, 15, 19], [0, 7, 10, 15, 19], [-7, 5, 8, 12, 17], [-2, 7, 10, 14, 17],
    ];

    public static SoundBank Make() => new()
    {
        Name = "Garage",
        Events = [new SoundEvent { Name = "Music", IsMusic = true, Layers = [new SoundLayer { Sample = Song().Level().Sample("garage"), Gain = 0.6f, Loops = true }] }],
    };

    private static Wave Song()
    {
        var song = Wave.Loop(24 * Bar);
        // Only the melody draws from this, and the fixed seed keeps it the same on each run.
        var random = new Random(4);
        // The same few notes come again and again.
        var struck = new Dictionary<(int, float), Wave>();
        // Notes with the same pitch and length share one wave, so never filter or level a returned
        // note in place.
        Wave Note(int halfTones, float seconds) => struck.TryGetValue((halfTones, seconds), out var note) ? note : struck[(halfTones, seconds)] = Piano(Pitch(halfTones), seconds);
        for (var bar = 0; bar < 24; bar++)
        {
            // The eight chords go round three times.
            var (chord, start) = (chords[bar % 8], bar * Bar);
            // Start and length in beats; each note ends before the next begins.
            foreach (var (beat, length) in new[] { (0f, 1.4f), (1.5f, 0.4f), (2f, 1.6f) }) song.Add(Bass(Pitch(chord[0]), length * Beat), 0.55f, start + beat * Beat);
            for (var i = 1; i < chord.Length; i++)
            {
                // Starting at 1 skips the bass note. The 12 milliseconds between notes roll the
                // chord slightly.
                song.Add(Note(chord[i] + 12, 2.2f), 0.16f, start + i * 0.012f);
                song.Add(Note(chord[i] + 12, 1.2f), 0.11f, start + 2.5f * Beat + i * 0.01f);
            }
            // The melody rests in the first eight bars.
            for (var i = 0; bar >= 8 && i < 3; i++) song.Add(Note(chord[1 + random.Next(4)] + 24, 1.5f), 0.13f, start + (1 + i + 0.5f * random.Next(2)) * Beat);
            for (var beat = 0; beat < 4; beat++)
            {
                // The second and fourth beats get the longer, louder stroke.
                song.Add(Brush(bar * 8 + beat, beat % 2 == 1 ? 0.22f : 0.1f), beat % 2 == 1 ? 0.16f : 0.07f, start + beat * Beat);
                // At 0.62 of the beat, not 0.5, the light stroke swings.
                song.Add(Brush(bar * 8 + beat + 4, 0.05f), 0.05f, start + (beat + 0.62f) * Beat);
            }
            // A drum whose pitch drops quickly from 105 towards 55 Hz.
            song.Add(Wave.Once(0.3f).Tone(t => 55 + 50 * MathF.Exp(-t * 35), Form.Sine).Strike(0.004f, 0.3f), 0.4f, start);
        }
        return song;
    }

    /// <summary>
    /// Twelve half tones double the pitch: 12 gives 220 Hz, -12 gives 55.
    /// </summary>
    private static float Pitch(int halfTones) => 110 * MathF.Pow(2, halfTones / 12f);

    /// <summary>A tine that a hammer strikes: the overtone dies first.</summary>
    private static Wave Piano(float hertz, float seconds) =>
        Wave.Once(seconds)
            .Add(Wave.Once(seconds).Tone(_ => hertz, Form.Sine).Strike(0.003f, seconds * 1.3f))
            .Add(Wave.Once(seconds).Tone(_ => hertz * 2.001f, Form.Sine).Strike(0.003f, seconds * 0.7f), 0.25f)
            .Add(Wave.Once(seconds).Tone(_ => hertz * 7.02f, Form.Sine).Strike(0.001f, 0.25f), 0.07f)
            .Times(t => (1 + 0.12f * MathF.Sin(2 * MathF.PI * 4.6f * t)) * MathF.Min(1, (seconds - t) / 0.1f));

    /// <summary>
    /// The last 0.05 seconds fade to zero, so the cut makes no click.
    /// </summary>
    private static Wave Bass(float hertz, float seconds) =>
        Wave.Once(seconds).Tone(_ => hertz, Form.Triangle).Tone(_ => hertz * 2, Form.Sine, 0.2f).LowPass(420).Strike(0.01f, seconds * 2.5f).Times(t => MathF.Min(1, (seconds - t) / 0.05f));

    /// <summary>
    /// Rises in 12 milliseconds and has sunk below one hundredth by the given length; the extra
    /// 0.02 seconds hold the tail.
    /// </summary>
    private static Wave Brush(int seed, float seconds) =>
        Wave.Once(seconds + 0.02f).Noise(seed).BandPass(3800, 0.5f).Times(t => MathF.Min(1, t / 0.012f) * MathF.Exp(-5 * t / seconds));
}
