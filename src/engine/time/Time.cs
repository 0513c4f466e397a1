using System.Diagnostics;

namespace Haulvane.Engine;

/// <summary>The clocks of the loop. Time scale 0 stops the fixed steps and everything on scaled time, and nothing else.</summary>
public static class Time
{
    public const float FixedStep = 0.02f;
    private const float LongestFrame = 0.1f;
    private static readonly long start = Stopwatch.GetTimestamp();
    private static double rest;
    private static float scale = 1, scaleNow = 1;

    /// <summary>Reads back at once and acts from the next frame on.</summary>
    public static float Scale { get => StandsStill ? 0 : scale; set => scale = MathF.Max(0, value); }

    /// <summary>As at scale 0. What the scale becomes meanwhile counts afterwards.</summary>
    public static bool StandsStill { get; set; }

    /// <summary>Seconds of the last frame, times the scale.</summary>
    public static float Delta { get; private set; }

    public static float UnscaledDelta { get; private set; }

    public static double Now { get; private set; }

    public static double UnscaledNow { get; private set; }

    /// <summary>Time of the fixed steps that have run.</summary>
    public static double FixedNow { get; private set; }

    public static long FrameCount { get; private set; }

    /// <summary>How many fixed steps have run.</summary>
    internal static long StepCount { get; private set; }

    /// <summary>Seconds since the process started, never capped.</summary>
    public static double RealTime => Stopwatch.GetElapsedTime(start).TotalSeconds;

    /// <summary>Share of a fixed step that has passed since the last one, for drawn poses.</summary>
    internal static float StepShare => (float)(rest / FixedStep);

    internal static void Advance(float seconds)
    {
        scaleNow = Scale;
        UnscaledDelta = Math.Clamp(seconds, 0, LongestFrame);
        Delta = UnscaledDelta * scaleNow;
        Now += Delta;
        UnscaledNow += UnscaledDelta;
        rest += Delta;
        FrameCount++;
    }

    internal static bool TakeFixedStep()
    {
        // A hair of tolerance keeps 0.1 s at five steps in spite of rounding.
        if (rest < FixedStep - 1e-7 || scaleNow == 0) return false;
        rest = Math.Max(0, rest - FixedStep);
        FixedNow = ++StepCount * (double)FixedStep;
        return true;
    }

    internal static void Reset()
    {
        scale = scaleNow = 1;
        StandsStill = false;
        rest = Now = UnscaledNow = FixedNow = Delta = UnscaledDelta = 0;
        FrameCount = StepCount = 0;
    }
}
