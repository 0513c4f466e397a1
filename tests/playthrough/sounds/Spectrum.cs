namespace Haulvane.Playthrough.Sounds;

/// <summary>How loud a sound is, and in which bands: small speakers play nothing below 250 Hz.</summary>
public sealed record Spectrum(float Level, float Low, float Body, float High)
{
    private const int Rate = 44100;

    /// <summary>In dB below full level; the bands end at 250 and 2000 Hz.</summary>
    public static Spectrum Of(float[] frames)
    {
        var low = Below(frames, 250);
        var middle = Below(frames, 2000);
        return new(Loudness(frames), Loudness(low), Loudness([.. middle.Zip(low, (a, b) => a - b)]), Loudness([.. frames.Zip(middle, (a, b) => a - b)]));
    }

    public override string ToString() => $"{Level:F1} dB; below 250 Hz {Low:F1}, to 2000 Hz {Body:F1}, above {High:F1}";

    /// <summary>There and back, so that nothing is shifted.</summary>
    private static float[] Below(float[] frames, float hertz)
    {
        var passed = (float[])frames.Clone();
        var open = 1 - MathF.Exp(-2 * MathF.PI * hertz / Rate);
        for (var pass = 0; pass < 4; pass++)
        {
            var memory = 0f;
            for (var i = 0; i < passed.Length; i++) passed[i] = memory += (passed[i] - memory) * open;
            Array.Reverse(passed);
        }
        return passed;
    }

    private static float Loudness(float[] frames) => 10 * MathF.Log10(MathF.Max(1e-12f, frames.Sum(f => f * f) / Math.Max(1, frames.Length)));
}
