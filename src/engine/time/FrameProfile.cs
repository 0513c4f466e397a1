using System.Diagnostics;
using System.Globalization;
using System.Runtime;
using System.Text;

namespace Haulvane.Engine;

/// <summary>What a frame spends its time on.</summary>
public enum FramePart
{
    Other, Window, Scripts, Steps, Physics, Routines, Waking, Removing, Layout, Interface, Collecting, Shadows, World, Grass, Effects, Meshes, Textures, Programs, Showing, Count,
}

/// <summary>
/// Tells where the time of a frame goes. Off unless somebody measures. Times exclude each other: what runs within another part counts for itself alone.
/// The drawing threads of a software renderer work beside it; what is waited for them shows under <see cref="FramePart.Showing"/>.
/// </summary>
public static class FrameProfile
{
    private static readonly long[] ticks = new long[(int)FramePart.Count], longest = new long[(int)FramePart.Count];
    private static readonly string[] culprits = new string[(int)FramePart.Count];
    private static FramePart current;
    private static long since;
    private static TimeSpan pauses, compiling;
    private static int collections;

    public static bool IsOn { get; set; }

    /// <summary>Forgets the last frame.</summary>
    public static void Begin()
    {
        Array.Clear(ticks);
        Array.Clear(longest);
        Array.Clear(culprits);
        (pauses, collections, compiling) = (GC.GetTotalPauseDuration(), GC.CollectionCount(2), JitInfo.GetCompilationTime(currentThread: true));
        (current, since) = (FramePart.Other, Stopwatch.GetTimestamp());
    }

    /// <summary>Milliseconds for which the collector held everything up in this frame.</summary>
    public static double Pause => (GC.GetTotalPauseDuration() - pauses).TotalMilliseconds;

    public static double Milliseconds(FramePart part) => ticks[(int)part] * 1000.0 / Stopwatch.Frequency;

    /// <summary>All parts above half a millisecond, each with the thing that took longest.</summary>
    public static string Describe()
    {
        Switch(current);
        var text = new StringBuilder();
        foreach (var part in Enum.GetValues<FramePart>())
        {
            if (part == FramePart.Count || Milliseconds(part) < 0.5) continue;
            text.Append(CultureInfo.InvariantCulture, $" {part} {Milliseconds(part):F1}");
            if (longest[(int)part] * 1000 > Stopwatch.Frequency) text.Append(CultureInfo.InvariantCulture, $" ({culprits[(int)part]} {longest[(int)part] * 1000.0 / Stopwatch.Frequency:F1})");
        }
        var pause = Pause;
        if (pause > 0.1) text.Append(CultureInfo.InvariantCulture, $" collector {pause:F1}{(GC.CollectionCount(2) > collections ? " full" : "")}");
        var compiled = (JitInfo.GetCompilationTime(currentThread: true) - compiling).TotalMilliseconds;
        if (compiled > 0.5) text.Append(CultureInfo.InvariantCulture, $" compiler {compiled:F1}");
        return text.ToString();
    }

    /// <summary>Until the answer is disposed, time counts for that part.</summary>
    internal static Section In(FramePart part, string? what = null) => IsOn ? new Section(part, what) : default;

    private static FramePart Switch(FramePart next)
    {
        var now = Stopwatch.GetTimestamp();
        ticks[(int)current] += now - since;
        since = now;
        var before = current;
        current = next;
        return before;
    }

    internal readonly ref struct Section
    {
        private readonly FramePart before, part;
        private readonly long start;
        private readonly string? what;

        public Section(FramePart part, string? what)
        {
            (this.part, this.what) = (part, what);
            before = Switch(part);
            start = since;
        }

        public void Dispose()
        {
            if (start == 0) return;
            Switch(before);
            if (what == null || since - start <= longest[(int)part]) return;
            (longest[(int)part], culprits[(int)part]) = (since - start, what);
        }
    }
}
