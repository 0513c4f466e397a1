using System.Diagnostics;
using Haulvane.Engine;

namespace Haulvane.Playthrough.Stages;

/// <summary>Runs frames without a cap and tells how long they took and what they left for the garbage collector.</summary>
public static class FrameMeter
{
    /// <summary>Milliseconds: the best tenth, the middle, the worst twentieth; and bytes a frame.</summary>
    public static (double Best, double Middle, double Worst, long Garbage) Run(int frames)
    {
        var times = new double[frames];
        for (var i = 0; i < 20; i++) Loop.Step();
        var processor = Process.GetCurrentProcess().TotalProcessorTime;
        var garbage = new long[frames];
        for (var i = 0; i < frames; i++)
        {
            var (start, bytes) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
            Loop.Step();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            garbage[i] = GC.GetAllocatedBytesForCurrentThread() - bytes;
        }
        // What happens once, as when letters need more room, is no part of a frame.
        var left = (garbage.Sum() - garbage.Max()) / frames;
        // Counts all threads of software drawing; unlike the time on the clock it hardly depends on what else the machine does.
        var work = (Process.GetCurrentProcess().TotalProcessorTime - processor).TotalMilliseconds / frames;
        Array.Sort(times);
        var result = (times[frames / 10], times[frames / 2], times[frames * 95 / 100], left);
        Console.WriteLine(FormattableString.Invariant($"frame: best {result.Item1:F1} ms, middle {result.Item2:F1} ms, worst {result.Item3:F1} ms, work {work:F0} ms, {left} bytes"));
        return result;
    }
}
