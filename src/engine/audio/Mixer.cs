namespace Haulvane.Engine;

/// <summary>Adds all voices up. Runs on the sound device's own thread.</summary>
internal static class Mixer
{
    public const int Rate = 44100;
    private const float Knee = 0.8f;
    private static readonly Lock gate = new();
    private static readonly List<Voice> voices = [];
    private static float master = 1;

    public static volatile float WantedMaster = 1;

    public static void Add(Voice voice) { lock (gate) voices.Add(voice); }

    public static void Clear() { lock (gate) voices.Clear(); }

    /// <summary>Fills the buffer: left, right, left, right.</summary>
    public static void Fill(Span<float> output)
    {
        output.Clear();
        lock (gate)
        {
            for (var i = voices.Count - 1; i >= 0; i--)
            {
                if (!voices[i].Done) voices[i].Mix(output);
                if (!voices[i].Done) continue;
                voices[i] = voices[^1];
                voices.RemoveAt(voices.Count - 1);
            }
        }
        for (var i = 0; i < output.Length; i++)
        {
            master += (WantedMaster - master) * 0.004f;
            output[i] = Limit(output[i] * master);
        }
    }

    /// <summary>What is too loud is bent, not cut off.</summary>
    private static float Limit(float x)
    {
        var size = MathF.Abs(x);
        return size <= Knee ? x : MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh((size - Knee) / (1 - Knee)), x);
    }
}
