namespace Haulvane.Engine;

/// <summary>One sample being played. The main thread sets where it shall go, the mixing thread follows without a jump.</summary>
internal sealed class Voice(SoundSample sample, bool loops)
{
    /// <summary>Share of the way to the wanted value that is made with each frame of sound: most of it in 5 ms.</summary>
    private const float Approach = 0.008f;

    /// <summary>"At once" still takes 5 ms, else every stop would click.</summary>
    private const float ShortestFade = 5;

    private readonly float[] frames = sample.Frames;
    private readonly int loopStart = Math.Clamp(sample.LoopStart, 0, Math.Max(0, sample.Frames.Length - 1));
    private double position;
    private float left, right, step, open, memory1, memory2, fade = 1;
    private bool started;
    private volatile float wantedLeft, wantedRight, wantedStep = 1, wantedOpen = 1, fadeStep;
    private volatile bool loops = loops, done = sample.Frames.Length == 0;

    public bool Done => done;

    public bool Loops => loops;

    public void Want(float leftGain, float rightGain, float pitch, float lowPass)
    {
        (wantedLeft, wantedRight) = (leftGain, rightGain);
        wantedStep = Math.Clamp(pitch, 0.01f, 16) * sample.Rate / Mixer.Rate;
        wantedOpen = lowPass <= 0 || lowPass > 18000 ? 1 : 1 - MathF.Exp(-2 * MathF.PI * lowPass / Mixer.Rate);
    }

    public void Stop(float milliseconds) => fadeStep = MathF.Max(fadeStep, 1000 / (MathF.Max(milliseconds, ShortestFade) * Mixer.Rate));

    /// <summary>The present pass is the last.</summary>
    public void Break() => loops = false;

    /// <summary>Adds to what others have put there: left, right, left, right.</summary>
    public void Mix(Span<float> output)
    {
        if (!started)
        {
            (left, right, step, open) = (wantedLeft, wantedRight, wantedStep, wantedOpen);
            started = true;
        }
        var (toLeft, toRight, toStep, toOpen, fading) = (wantedLeft, wantedRight, wantedStep, wantedOpen, fadeStep);
        for (var i = 0; i < output.Length; i += 2)
        {
            left += (toLeft - left) * Approach;
            right += (toRight - right) * Approach;
            step += (toStep - step) * Approach;
            open += (toOpen - open) * Approach;
            memory1 += (Read() - memory1) * open;
            memory2 += (memory1 - memory2) * open;
            output[i] += memory2 * left * fade;
            output[i + 1] += memory2 * right * fade;
            fade -= fading;
            position += step;
            if (fade <= 0 || position >= frames.Length && !Wrap()) { done = true; return; }
        }
        // Numbers that creep towards nothing are slow to count with.
        left = Settle(left, toLeft);
        right = Settle(right, toRight);
        memory1 = Settle(memory1, 0);
        memory2 = Settle(memory2, 0);
    }

    private static float Settle(float value, float goal) => MathF.Abs(value - goal) < 1e-7f ? goal : value;

    private bool Wrap()
    {
        if (!loops) return false;
        position = loopStart + (position - loopStart) % (frames.Length - loopStart);
        return true;
    }

    /// <summary>A smooth curve through the four nearest frames.</summary>
    private float Read()
    {
        var at = (int)position;
        var t = (float)(position - at);
        float a = Frame(at - 1), b = frames[at], c = Frame(at + 1), d = Frame(at + 2);
        return b + 0.5f * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
    }

    private float Frame(int i)
    {
        if (i < 0) return 0;
        if (i < frames.Length) return frames[i];
        return loops ? frames[loopStart + (i - frames.Length) % (frames.Length - loopStart)] : 0;
    }
}
