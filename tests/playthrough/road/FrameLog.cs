/*
 * Steps the game frame by frame and gathers what the frames cost in time, processor work and
 * garbage. Measure runs and times a single frame; Step adds its result to the log and prints slow
 * frames at once; Tell sums up at the end. The counters of the process are read when the log is
 * created and subtracted in Tell, so create it right before the frames that count.
 */
using System.Diagnostics;
using System.Globalization;
using Haulvane.Engine;

namespace Haulvane.Playthrough.Road;

/// <summary>Runs frames, keeps their times, and tells of each slow one what it was busy with.</summary>
public sealed class FrameLog
{
    private const double Slow = 40;
    private readonly List<double> times = [];
    private readonly TimeSpan processor = Process.GetCurrentProcess().TotalProcessorTime;
    private readonly int[] collections = [GC.CollectionCount(0), GC.CollectionCount(1), GC.CollectionCount(2)];
    private readonly double[] parts = new double[(int)FramePart.Count];
    private readonly long garbage = GC.GetTotalAllocatedBytes();

    private double longestPause;

    public int Count => times.Count;

    /// <summary>One frame; answers its milliseconds.</summary>
    public double Step()
    {
        var time = Measure(out var busy);
        times.Add(time);
        longestPause = Math.Max(longestPause, FrameProfile.Pause);
        // Read before the next frame, because Measure begins the profile anew.
        for (var i = 0; i < parts.Length; i++) parts[i] += FrameProfile.Milliseconds((FramePart)i);
        if (time > Slow) Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{times.Count / 30f,6:F1} s: {time:F0} ms:{busy}"));
        return time;
    }

    /// <summary>One frame, without keeping anything of it.</summary>
    public static double Measure(out string busy)
    {
        // Switched on with each frame and left on; Tell switches it off, and whoever calls Measure
        // directly has to do so himself.
        FrameProfile.IsOn = true;
        FrameProfile.Begin();
        var start = Stopwatch.GetTimestamp();
        Loop.Step(1f / 30);
        var time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        busy = FrameProfile.Describe();
        return time;
    }

    /// <summary>
    /// Needs at least one frame, since it divides by their number and picks from the sorted times.
    /// </summary>
    public void Tell()
    {
        FrameProfile.IsOn = false;
        // Processor time of all threads together, so it can exceed the time of a frame.
        var work = (Process.GetCurrentProcess().TotalProcessorTime - processor).TotalMilliseconds / times.Count;
        var sorted = times.Order().ToArray();
        // The index is rounded down: of 180 frames, 0.99 takes number 177 counted from 0, and 1
        // the slowest.
        double Share(double share) => sorted[(int)((sorted.Length - 1) * share)];
        Say($"{times.Count} frames: best {Share(0.1):F1} ms, middle {Share(0.5):F1} ms, one in a hundred {Share(0.99):F1} ms, worst {Share(1):F1} ms; {times.Count(t => t > 50)} over 50 ms, {times.Count(t => t > 40)} over 40 ms; work {work:F0} ms");
        Say($"a frame on average: {string.Join(", ", Enum.GetValues<FramePart>().Where(p => p < FramePart.Count && parts[(int)p] / times.Count >= 0.05).Select(p => string.Create(CultureInfo.InvariantCulture, $"{p} {parts[(int)p] / times.Count:F1}")))}");
        // The runtime counts a fuller collection among the smaller ones too, so "small" includes
        // "middle" and "full".
        Say($"collector: {GC.CollectionCount(0) - collections[0]} small, {GC.CollectionCount(1) - collections[1]} middle, {GC.CollectionCount(2) - collections[2]} full, held up for {longestPause:F1} ms at most; {(GC.GetTotalAllocatedBytes() - garbage) / 1024 / times.Count} KB a frame");
    }

    private static void Say(FormattableString text) => Console.WriteLine(FormattableString.Invariant(text));
}
