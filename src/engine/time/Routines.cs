using System.Collections;

namespace Haulvane.Engine;

/// <summary>What a routine can yield besides null (the next frame), another enumerator, a routine or an operation.</summary>
public abstract class Wait
{
    public static readonly Wait FixedStep = new Marker(), EndOfFrame = new Marker();

    public static Wait Seconds(float seconds) => new Clock(seconds, false);

    /// <summary>Goes on at time scale 0.</summary>
    public static Wait RealSeconds(float seconds) => new Clock(seconds, true);

    public static Wait Until(Func<bool> condition) => new Condition(condition);

    internal virtual bool Ready => true;

    private sealed class Marker : Wait;

    private sealed class Clock(float seconds, bool unscaled) : Wait
    {
        private readonly double due = (unscaled ? Time.UnscaledNow : Time.Now) + seconds;
        internal override bool Ready => (unscaled ? Time.UnscaledNow : Time.Now) >= due - 1e-6;
    }

    private sealed class Condition(Func<bool> condition) : Wait
    {
        internal override bool Ready => condition();
    }
}

/// <summary>Work that goes on over frames; yield it from a routine to wait for it.</summary>
public abstract class Operation
{
    public bool Done { get; protected set; }
    public bool Succeeded { get; protected set; }
    public virtual float Progress => Done ? 1 : 0;
    internal abstract void Step();
}

/// <summary>A running sequence of steps. Disposing it ends it at its present wait, without completion.</summary>
public sealed class Routine : IDisposable
{
    private readonly Stack<IEnumerator> steps = new();

    internal Routine(IEnumerator first, Component? host) { steps.Push(first); Host = host; }

    public bool Done { get; private set; }
    internal Component? Host { get; }
    internal object? Waiting { get; private set; }

    public void Dispose()
    {
        if (Done) return;
        Done = true;
        while (steps.TryPop(out var s)) Guard.Run(() => (s as IDisposable)?.Dispose(), Host);
    }

    internal bool IsDue => Waiting switch
    {
        Wait w => w.Ready,
        Routine r => r.Done,
        Operation o => o.Done,
        _ => true,
    };

    /// <summary>Runs to the next wait; a nested sequence goes on without an extra frame.</summary>
    internal void Advance()
    {
        while (!Done && steps.TryPeek(out var current))
        {
            bool more;
            try { more = current.MoveNext(); }
            catch (Exception e) { PlatformLog.Exception(e, Host?.Name); Dispose(); return; }
            if (Done) return;
            if (!more) { steps.Pop(); continue; }
            Waiting = current.Current;
            if (Waiting is IEnumerator nested) { steps.Push(nested); continue; }
            if (Waiting is Operation { Done: true } or Routine { Done: true }) continue;
            return;
        }
        Done = true;
    }
}

public static class Routines
{
    private static readonly List<Routine> running = [];

    /// <summary>The first step runs inside the call. With a host it ends when the host is destroyed or deactivated.</summary>
    public static Routine Start(IEnumerator steps, Component? host = null)
    {
        var routine = new Routine(steps, host);
        if (host != null && (!Objects.Exists(host) || !host.Object.Active)) { routine.Dispose(); return routine; }
        running.Add(routine);
        routine.Advance();
        return routine;
    }

    public static void StopAll(Component host)
    {
        for (var i = 0; i < running.Count; i++)
            if (running[i].Host == host) running[i].Dispose();
    }

    internal static void RunFrame() => Run(static w => w != Wait.FixedStep && w != Wait.EndOfFrame);

    internal static void RunFixed() => Run(static w => w == Wait.FixedStep);

    internal static void RunEndOfFrame() => Run(static w => w == Wait.EndOfFrame);

    internal static void Reset() => running.Clear();

    private static void Run(Func<object?, bool> phase)
    {
        var due = running.Count;
        for (var i = 0; i < due && i < running.Count; i++)
        {
            var r = running[i];
            if (r.Done || !phase(r.Waiting)) continue;
            if (r.Waiting is Operation o) Guard.Run(o.Step, r.Host);
            bool ready;
            try { ready = r.IsDue; }
            catch (Exception e) { PlatformLog.Exception(e, r.Host?.Name); r.Dispose(); continue; }
            if (ready) r.Advance();
        }
        running.RemoveAll(static r => r.Done);
    }
}
