namespace Haulvane.Content;

/// <summary>Small sounds that several events are put together from.</summary>
internal static class Instruments
{
    /// <summary>A short burst of noise around a pitch, with a knock below it: a switch under a finger.</summary>
    public static Wave Click(float hertz, float milliseconds, int seed, float knock = 0.35f) =>
        Wave.Once(0.08f)
            .Add(Wave.Once(0.08f).Noise(seed).Strike(0.0005f, milliseconds / 500).BandPass(hertz, 1.6f).Level(1))
            .Add(Wave.Once(0.08f).Tone(_ => 180, Form.Sine).Strike(0.001f, 0.05f), knock);

    /// <summary>Metal that rings: a few tones that don't belong to one chord.</summary>
    public static Wave Metal(float hertz, float seconds, int seed)
    {
        var random = new Random(seed);
        var wave = Wave.Once(seconds);
        foreach (var (ratio, gain) in new[] { (1f, 1f), (1.47f, 0.6f), (2.09f, 0.5f), (2.76f, 0.35f), (3.9f, 0.2f) })
        {
            var pitch = hertz * ratio * (1 + 0.01f * random.NextSingle());
            if (pitch < 16000) wave.Add(Wave.Once(seconds).Tone(_ => pitch, Form.Sine).Strike(0.0008f, seconds / MathF.Sqrt(ratio)), gain);
        }
        return wave;
    }

    public static Wave Bell(float hertz, float seconds)
    {
        var wave = Wave.Once(seconds);
        foreach (var (ratio, gain, length) in new[] { (0.5f, 0.25f, 1f), (1f, 1f, 0.9f), (2f, 0.45f, 0.6f), (3.01f, 0.2f, 0.4f), (4.2f, 0.12f, 0.25f) })
            wave.Add(Wave.Once(seconds).Tone(_ => hertz * ratio, Form.Sine).Strike(0.002f, seconds * length), gain);
        return wave;
    }

    /// <summary>A string: noise that goes round and loses its sharpness at each turn.</summary>
    public static Wave Pluck(float hertz, float seconds, int seed)
    {
        var wave = Wave.Once(seconds);
        var length = Wave.Rate / hertz;
        var whole = (int)length;
        var rest = length - whole;
        var random = new Random(seed);
        var frames = wave.Frames;
        var softened = 0f;
        for (var i = 0; i < frames.Length; i++)
        {
            if (i <= whole + 1) { softened += ((random.NextSingle() * 2 - 1) - softened) * 0.5f; frames[i] = softened; continue; }
            // The string's length lies between two frames; reading in between keeps it in tune.
            var a = frames[i - whole] * (1 - rest) + frames[i - whole - 1] * rest;
            var b = i > whole + 2 ? frames[i - whole - 1] * (1 - rest) + frames[i - whole - 2] * rest : a;
            frames[i] = 0.997f * (a * 0.7f + b * 0.3f);
        }
        return wave.HighPass(60).Times(t => MathF.Min(1, (seconds - t) / seconds * 2));
    }

    public static Wave Chord(int seed, float seconds, params float[] hertz)
    {
        var wave = Wave.Once(seconds);
        for (var i = 0; i < hertz.Length; i++) wave.Add(Pluck(hertz[i], seconds, seed + i), 1, i * 0.035f);
        return wave;
    }

    public static Wave Coins(int count, int seed, float seconds = 0.7f)
    {
        var random = new Random(seed);
        var wave = Wave.Once(seconds);
        for (var i = 0; i < count; i++)
            wave.Add(Metal(3000 + 3000 * random.NextSingle(), 0.22f, seed + i), 0.6f + 0.4f * random.NextSingle(), i * 0.045f + 0.03f * random.NextSingle());
        return wave;
    }
}
