using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>
/// A sound in the making, one channel. In a loop time goes round: what rings past the end is heard at the start,
/// and filters have settled, so that nothing betrays the joint.
/// </summary>
internal sealed class Wave
{
    public const int Rate = 44100;
    private readonly bool loops;

    private Wave(float[] frames, bool loops) => (Frames, this.loops) = (frames, loops);

    public float[] Frames { get; }

    public static Wave Once(float seconds) => new(new float[(int)(seconds * Rate)], false);

    public static Wave Loop(float seconds) => new(new float[(int)MathF.Round(seconds * Rate)], true);

    public Wave Copy() => new((float[])Frames.Clone(), loops);

    /// <summary>A value for each moment, in seconds.</summary>
    public Wave Add(Func<float, float> shape, float gain = 1)
    {
        for (var i = 0; i < Frames.Length; i++) Frames[i] += shape(i / (float)Rate) * gain;
        return this;
    }

    public Wave Add(Wave other, float gain = 1, float at = 0)
    {
        var start = (int)(at * Rate);
        for (var i = 0; i < other.Frames.Length; i++)
        {
            var k = start + i;
            if (k >= Frames.Length) { if (!loops) return this; k %= Frames.Length; }
            Frames[k] += other.Frames[i] * gain;
        }
        return this;
    }

    /// <summary>A tone whose pitch may wander; in a loop a whole number of waves fits in.</summary>
    public Wave Tone(Func<float, float> hertz, Func<double, double> form, float gain = 1)
    {
        var phases = new double[Frames.Length + 1];
        for (var i = 0; i < Frames.Length; i++) phases[i + 1] = phases[i] + hertz(i / (float)Rate) / Rate;
        var fit = loops ? Math.Max(1, Math.Round(phases[^1])) / phases[^1] : 1;
        for (var i = 0; i < Frames.Length; i++) Frames[i] += (float)form(phases[i] * fit % 1) * gain;
        return this;
    }

    public Wave Noise(int seed, float gain = 1)
    {
        var random = new Random(seed);
        for (var i = 0; i < Frames.Length; i++) Frames[i] += (random.NextSingle() * 2 - 1) * gain;
        return this;
    }

    /// <summary>Louder and softer over time.</summary>
    public Wave Times(Func<float, float> shape)
    {
        for (var i = 0; i < Frames.Length; i++) Frames[i] *= shape(i / (float)Rate);
        return this;
    }

    /// <summary>Rises within the attack, then falls to a thousandth in the given time.</summary>
    public Wave Strike(float attack, float seconds) =>
        Times(t => (t < attack ? t / attack : 1) * MathF.Exp(-6.9f * MathF.Max(0, t - attack) / seconds));

    public Wave BandPass(float hertz, float q) => Filter(Biquad.BandPass(hertz, q));
    public Wave LowPass(float hertz, float q = 0.707f) => Filter(Biquad.LowPass(hertz, q));
    public Wave HighPass(float hertz, float q = 0.707f) => Filter(Biquad.HighPass(hertz, q));

    /// <summary>Bends loud parts, which adds overtones.</summary>
    public Wave Drive(float amount)
    {
        for (var i = 0; i < Frames.Length; i++) Frames[i] = MathF.Tanh(Frames[i] * amount);
        return this;
    }

    /// <summary>Brings the loudest frame to a level; what plays once also begins and ends in silence.</summary>
    public Wave Level(float peak = 0.7f)
    {
        if (!loops)
        {
            var ease = Math.Min(Frames.Length / 2, Rate / 200);
            for (var i = 0; i < ease; i++) Frames[^(i + 1)] *= i / (float)ease;
            for (var i = 0; i < 22 && i < Frames.Length; i++) Frames[i] *= i / 22f;
        }
        var top = Frames.Max(MathF.Abs);
        if (top > 0) for (var i = 0; i < Frames.Length; i++) Frames[i] *= peak / top;
        return this;
    }

    public SoundSample Sample(string name) => SoundSample.From(name, Frames);

    private Wave Filter(Biquad filter)
    {
        // The first round of a loop brings the filter into the state that it has when the loop comes round.
        if (loops) foreach (var x in Frames) filter.Next(x);
        for (var i = 0; i < Frames.Length; i++) Frames[i] = filter.Next(Frames[i]);
        return this;
    }
}

/// <summary>Forms of one wave, phase 0 to 1.</summary>
internal static class Form
{
    public static double Sine(double x) => Math.Sin(x * 2 * Math.PI);

    /// <summary>Put together from its first overtones: the sharp form would fold back into wrong notes.</summary>
    public static double Saw(double x) => Overtones(x, 1);
    public static double Square(double x) => Overtones(x, 2) * 2;

    public static double Triangle(double x) => 1 - 4 * Math.Abs(x - 0.5);

    private static double Overtones(double x, int every)
    {
        var sum = 0.0;
        for (var k = 1; k <= 14; k += every) sum += Sine(x * k) / k;
        return sum * 2 / Math.PI;
    }
}
