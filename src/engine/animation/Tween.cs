namespace Haulvane.Engine;

public enum Ease { Default, Linear, SineInOut }

public enum LoopKind { Restart, BackAndForth, GoOn }

/// <summary>A value on its way. Made by <see cref="Tweens"/>; plays from the first tween phase after the call.</summary>
public class Tween : IDisposable
{
    private float delay;
    private int strokes = 1, strokesDone;
    private LoopKind kind;
    private Func<float, float> curve = Eases.Default;
    private bool begun, complete;
    private List<Entity>? owners;
    private Action? stepped, stroked, completed, ended;

    private protected Tween() { }

    public bool IsPlaying { get; internal set; }

    /// <summary>Seconds of one stroke.</summary>
    public float Duration { get; internal set; }

    internal bool IsOver { get; private set; }
    internal bool IsUnscaled { get; private protected set; }

    /// <summary>What it moves; <see cref="Tweens.KillAll"/> finds it by that.</summary>
    internal object? Target { get; init; }

    /// <summary>Seconds since the start, the delay included.</summary>
    private protected float Position { get; set; }

    /// <summary>Seconds with delay and loops; infinite when endless.</summary>
    internal float TotalSeconds => delay + (strokes < 0 ? float.PositiveInfinity : Duration * strokes);

    public virtual Tween Unscaled(bool on = true) { IsUnscaled = on; return this; }
    public Tween Delay(float seconds) { delay = MathF.Max(0, seconds); return this; }
    public Tween Ease(Ease ease) => Ease(Eases.Of(ease));
    public Tween Ease(Func<float, float> curve) { this.curve = curve; return this; }

    /// <summary>-1: endless.</summary>
    public Tween Loops(int count, LoopKind kind = LoopKind.Restart) { (strokes, this.kind) = (count < 0 ? -1 : Math.Max(1, count), kind); return this; }
    public Tween OnStep(Action action) { stepped += action; return this; }
    public Tween OnStroke(Action action) { stroked += action; return this; }
    public Tween OnComplete(Action action) { completed += action; return this; }

    /// <summary>Comes at every end, killed or complete; not when it ends silently with its object.</summary>
    public Tween OnEnd(Action action) { ended += action; return this; }

    /// <summary>Ends silently with the entity.</summary>
    public Tween BindTo(Entity owner) { (owners ??= []).Add(owner); return this; }

    /// <summary>Jumps to the end and runs the last step and the completion, inside the call.</summary>
    public void Complete()
    {
        if (IsOver || complete || IsOrphaned()) return;
        if (strokes < 0) strokes = strokesDone + 1;
        Position = TotalSeconds;
        GoTo(Position);
        Rest();
    }

    /// <summary>Runs neither the last step nor the completion.</summary>
    public void Kill()
    {
        if (IsOver) return;
        End();
        Call(ended);
    }

    void IDisposable.Dispose() => Kill();

    /// <summary>Reads the start value.</summary>
    private protected virtual void Begin() { }

    /// <summary>0 the start, 1 the goal; above 1 when it goes on from its end.</summary>
    private protected virtual void Apply(float share) { }

    private protected virtual bool StaysAfterEnd => false;

    /// <summary>One frame; answers whether it goes on.</summary>
    internal virtual bool Advance(float seconds)
    {
        if (IsOver) return false;
        if (IsOrphaned()) { End(); return false; }
        if (!IsPlaying) return true;
        Position += seconds;
        GoTo(Position);
        if (complete) Rest();
        return !IsOver;
    }

    internal bool Concerns(object target) => ReferenceEquals(Target, target) || target is Entity e && (owners?.Contains(e) ?? false);

    /// <summary>Brings the value to a time since the start and runs what happens on the way.</summary>
    internal void GoTo(float seconds)
    {
        var t = seconds - delay;
        if (t < 0) { if (begun) Turn(0, 0); return; }
        if (!begun) { begun = true; Begin(); }
        var stroke = Duration > 0 ? (int)MathF.Min(1e9f, t / Duration) : strokes < 0 ? 0 : strokes;
        var atEnd = strokes >= 0 && (stroke >= strokes || t >= Duration * strokes);
        for (var passed = strokesDone; passed < (atEnd ? strokes - 1 : stroke) && !IsOver; passed++) PassEnd(passed);
        if (atEnd) Turn(strokes - 1, 1);
        else Turn(stroke, Duration > 0 ? (t - stroke * Duration) / Duration : 1);
        Call(stepped);
        for (var passed = atEnd ? strokes : stroke; strokesDone < passed && !IsOver; strokesDone++) Call(stroked);
        strokesDone = Math.Min(strokesDone, atEnd ? strokes : stroke);
        if (!atEnd) { complete = false; return; }
        if (complete || IsOver) return;
        complete = true;
        Call(completed);
    }

    /// <summary>The first values are read anew at the next step.</summary>
    internal virtual void Forget() => (begun, complete, strokesDone, Position) = (false, false, 0, 0);

    private protected bool IsBegun => begun;

    private protected void Revive() { complete = false; IsPlaying = true; }

    /// <summary>A stroke has ended since the last frame, and another one begun.</summary>
    private protected virtual void PassEnd(int stroke) { }

    private protected virtual void Turn(int stroke, float share)
    {
        if (kind == LoopKind.BackAndForth && (stroke & 1) == 1) share = 1 - share;
        Apply(curve(share) + (kind == LoopKind.GoOn ? stroke : 0));
    }

    private protected void Call(Action? action)
    {
        if (action != null) Guard.Run(action);
    }

    private void Rest()
    {
        if (IsOver) return;
        IsPlaying = false;
        if (!StaysAfterEnd) End();
        Call(ended);
    }

    private void End() => (IsOver, IsPlaying) = (true, false);

    private bool IsOrphaned()
    {
        if (owners == null) return false;
        foreach (var o in owners) if (o.Doomed) return true;
        return false;
    }
}

/// <summary>Curves from 0 to 1.</summary>
internal static class Eases
{
    public static readonly Func<float, float> Default = static t => 1 - (1 - t) * (1 - t);
    private static readonly Func<float, float> linear = static t => t;
    private static readonly Func<float, float> sine = static t => (1 - MathF.Cos(MathF.PI * t)) / 2;

    public static Func<float, float> Of(Ease ease) => ease switch { Engine.Ease.Default => Default, Engine.Ease.SineInOut => sine, _ => linear };
}
