using System.Collections;

namespace Haulvane.Engine;

/// <summary>A running sequence of steps. Disposing it ends it at its present wait, without completion: who waits for it waits on.</summary>
public sealed class Routine : IDisposable
{
    private readonly Stack<IEnumerator> steps = new();
    private Routine? waiter;
    private object? waiting;
    private double due;
    private long frame, step;

    internal Routine(IEnumerator first, Component? host) { steps.Push(first); Host = host; }

    /// <summary>Ended, by itself or by <see cref="Dispose"/>.</summary>
    public bool Done { get; private set; }

    internal Component? Host { get; }

    private bool IsComplete => Done && !wasStopped;
    private bool wasStopped;

    public void Dispose()
    {
        if (Done) return;
        wasStopped = true;
        End();
    }

    /// <summary>Goes on if its wait is over. In the frame or step in which a wait began it never is.</summary>
    internal void Run(Wait? phase)
    {
        if (Done || (waiting == Wait.FixedStep ? Wait.FixedStep : waiting == Wait.EndOfFrame ? Wait.EndOfFrame : null) != phase) return;
        if (phase == null ? frame == Time.FrameCount : phase == Wait.FixedStep && step == Time.StepCount) return;
        bool over;
        try { over = IsOver(); }
        catch (Exception e) { Fail(e); return; }
        if (over) Advance();
    }

    /// <summary>Runs to the next wait; a nested sequence goes on without an extra frame.</summary>
    internal void Advance()
    {
        while (!Done && steps.TryPeek(out var current))
        {
            bool more;
            try { more = current.MoveNext(); }
            catch (Exception e) { Fail(e); return; }
            if (Done) return;
            if (!more) { Leave(steps.Pop()); continue; }
            waiting = current.Current;
            if (waiting is IEnumerator nested) { steps.Push(nested); continue; }
            if (waiting is Operation { Done: true } or Routine { IsComplete: true }) continue;
            if (waiting is Routine other) other.waiter = this;
            (frame, step) = (Time.FrameCount, Time.StepCount);
            due = waiting is Wait wait ? wait.Begin() : 0;
            return;
        }
        if (Done) return;
        End();
        if (waiter is { Done: false } next && next.waiting == this) next.Advance();
    }

    private bool IsOver() => waiting switch
    {
        Wait w => w.IsOver(due),
        Routine r => r.IsComplete,
        Operation o => o.Done,
        _ => true,
    };

    private void Fail(Exception e)
    {
        PlatformLog.Exception(e, Host?.Name);
        Dispose();
    }

    private void End()
    {
        Done = true;
        if (Host != null) Host.RoutineCount--;
        while (steps.TryPop(out var s)) Leave(s);
    }

    private void Leave(IEnumerator sequence)
    {
        if (sequence is IDisposable d) Guard.Run(d, static x => x.Dispose(), Host);
    }
}
