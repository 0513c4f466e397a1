using System.Runtime.CompilerServices;

namespace Haulvane.Engine;

/// <summary>Tells how long something takes beside a known piece of work done in the same moments, since machines differ and are busy with other things.</summary>
internal static class Yardstick
{
    private const int Rounds = 40, Cells = 1 << 18;

    /// <summary>How many times the known work (about half a millisecond of fresh memory and arithmetic), in the quietest rounds of both.</summary>
    public static double Of(Action work)
    {
        var (best, known) = (double.MaxValue, double.MaxValue);
        for (var round = 0; round < Rounds; round++)
        {
            known = Math.Min(known, Milliseconds(Known));
            best = Math.Min(best, Milliseconds(work));
        }
        return best / known;
    }

    /// <summary>Of the processor alone: neither a busy machine nor a slow disk lengthens it.</summary>
    private static double Milliseconds(Action work)
    {
        var before = Environment.CpuUsage.TotalTime;
        work();
        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Known()
    {
        var cells = new long[Cells];
        for (var i = 1; i < Cells; i++) cells[i] = cells[i - 1] * 31 + i;
        GC.KeepAlive(cells);
    }
}
