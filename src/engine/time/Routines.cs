/*
 * Keeps the running routines and operations and moves them on when Loop calls in. Each routine
 * gets its turn in the phase its present wait belongs to: the frame, a fixed step or the end of
 * the frame. Ended routines stay listed until the next Run sweeps them out.
 */
using System.Collections;

namespace Haulvane.Engine;

/// <summary>Sequences of steps over frames.</summary>
public static class Routines
{
    private static readonly List<Routine> running = [];
    private static readonly List<Operation> operations = [], coming = [];

    /// <summary>The first step runs inside the call. With a host it ends when the host is destroyed or deactivated.</summary>
    public static Routine Start(IEnumerator steps, Component? host = null)
    {
        var routine = new Routine(steps, host);
        // Raised before the check below, because Dispose lowers it again through End.
        if (host != null) host.RoutineCount++;
        if (host != null && (!Objects.Exists(host) || !host.Object.Active)) { routine.Dispose(); return routine; }
        running.Add(routine);
        routine.Advance();
        return routine;
    }

    public static void StopAll(Component host)
    {
        if (host.RoutineCount == 0) return;
        // Only marks them as done: this may be called from a routine while Run walks the list.
        for (var i = 0; i < running.Count; i++)
            if (running[i].Host == host) running[i].Dispose();
    }

    internal static void Drive(Operation operation) { lock (coming) coming.Add(operation); }

    internal static void RunFrame()
    {
        // Operations go before routines, so a routine that waits for one continues in the frame in
        // which it finishes.
        foreach (var o in operations)
        {
            if (o.Done) continue;
            try { o.Step(); }
            catch (Exception e) { o.Fail(e); }
        }
        operations.RemoveAll(static o => o.Done);
        // Taken in after the stepping, so a new operation has its first Step in the next frame.
        lock (coming)
        {
            operations.AddRange(coming);
            coming.Clear();
        }
        Run(null);
    }

    internal static void RunFixed() => Run(Wait.FixedStep);

    internal static void RunEndOfFrame() => Run(Wait.EndOfFrame);

    internal static void Reset()
    {
        running.Clear();
        operations.Clear();
        lock (coming) coming.Clear();
    }

    private static void Run(Wait? phase)
    {
        // Routines started during the walk lie beyond due and wait for the next one; the second
        // test covers a list emptied meanwhile.
        for (int i = 0, due = running.Count; i < due && i < running.Count; i++) running[i].Run(phase);
        running.RemoveAll(static r => r.Done);
    }
}
