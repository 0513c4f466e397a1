using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Haulvane.Engine;

/// <summary>Tells what something costs, whatever else the machine does.</summary>
internal static class Yardstick
{
    private const int Rounds = 40, Steps = 1 << 19, Tries = 5;

    private static readonly Func<TimeSpan> clock = TellsSmallWork() ? Processor : static () => Stopwatch.GetElapsedTime(0);

    private static long sum;

    /// <summary>How many times as long as a known piece of work (half a millisecond of arithmetic) done in the same moments, in the middle round of both: the clock is at times ahead or behind.</summary>
    public static double Of(Action work)
    {
        var (times, known) = (new double[Rounds], new double[Rounds]);
        for (var round = 0; round < Rounds; round++)
        {
            known[round] = Milliseconds(Known);
            times[round] = Milliseconds(work);
        }
        return Middle(times) / Middle(known);
    }

    /// <summary>Bytes, in the quietest of some tries: when the collector comes, what is left of a thread's share of memory counts as used.</summary>
    public static long Garbage(Action work) => Enumerable.Range(0, Tries).Min(_ =>
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        work();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    });

    private static double Middle(double[] times) => times.Order().ElementAt(Rounds / 2);

    private static double Milliseconds(Action work)
    {
        var before = clock();
        work();
        return (clock() - before).TotalMilliseconds;
    }

    /// <summary>Of the processor alone: neither a busy machine nor a slow disk lengthens it.</summary>
    private static TimeSpan Processor() => Environment.CpuUsage.TotalTime;

    /// <summary>Some systems count it in ticks of many milliseconds: there small work would take no time at all.</summary>
    private static bool TellsSmallWork() => Enumerable.Range(0, Tries).Min(static _ =>
    {
        TimeSpan before = Processor(), now;
        do now = Processor(); while (now == before);
        return now - before;
    }) < TimeSpan.FromMilliseconds(0.1);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Known()
    {
        for (var i = 0; i < Steps; i++) sum = sum * 31 + i;
    }
}
