/*
 * Leads tweens and actions along one time line. Insert takes a tween out of the running list, so
 * that it moves only through GoTo calls from here. The base class turns frames into a share of the
 * stroke; Apply makes seconds of that and walks the parts forth or back from the last place, kept
 * in time. Each part's Done flag keeps it from running again until the sequence goes back before
 * its end.
 */
namespace Haulvane.Engine;

/// <summary>Tweens one after the other or side by side. Where two move the same value, the later one wins.</summary>
public sealed class TweenSequence : Tween
{
    private readonly List<Part> parts = [];
    private float time;
    private bool kept, clockChosen, isBackwards;

    /// <summary>
    /// The default curve would bend the clock of all parts: halfway through, the sequence would
    /// already stand at 0.75 of its length.
    /// </summary>
    internal TweenSequence() => Ease(Engine.Ease.Linear);

    private protected override bool StaysAfterEnd => kept;

    public TweenSequence Append(Tween tween) => Insert(Duration, tween);

    /// <summary>A pause.</summary>
    public TweenSequence Append(float seconds) { Duration += seconds; return this; }

    public TweenSequence Append(Action action) => Insert(Duration, action);

    public TweenSequence Insert(float at, Tween tween)
    {
        Tweens.Release(tween);
        // One unscaled tween makes the whole sequence unscaled, unless Unscaled has been called on
        // it.
        if (!clockChosen) IsUnscaled |= tween.IsUnscaled;
        parts.Add(new Part(at, tween, null));
        // The length is taken now, so set delay and loops of a tween before inserting it.
        Duration = MathF.Max(Duration, at + tween.TotalSeconds);
        return this;
    }

    public TweenSequence Insert(float at, Action action)
    {
        parts.Add(new Part(at, null, action));
        Duration = MathF.Max(Duration, at);
        return this;
    }

    /// <summary>Can be played again after its end.</summary>
    public TweenSequence Keep() { kept = true; return this; }

    public TweenSequence Paused() { IsPlaying = false; return this; }

    public override Tween Unscaled(bool on = true) { clockChosen = true; return base.Unscaled(on); }

    /// <summary>Goes on towards the end.</summary>
    public void Play() { if (!IsOver) { isBackwards = false; IsPlaying = true; } }

    /// <summary>Goes from where it is back to the start.</summary>
    public void PlayBackwards()
    {
        if (IsOver) return;
        // The last frame may have overshot the end; without this the way back would begin with a
        // wait.
        Position = MathF.Min(Position, TotalSeconds);
        isBackwards = true;
        Revive();
    }

    /// <summary>From the start.</summary>
    public void Replay()
    {
        if (IsOver) return;
        // Puts the values back before Forget, or the tweens would read their end values as new
        // starts.
        if (IsBegun) GoTo(0);
        Forget();
        isBackwards = false;
        Revive();
    }

    internal override bool Advance(float seconds)
    {
        if (!isBackwards || !IsPlaying) return base.Advance(seconds);
        // The step is cut to land on 0 exactly; there the sequence pauses and is not over.
        if (!base.Advance(-MathF.Min(seconds, Position))) return false;
        if (Position <= 0) IsPlaying = isBackwards = false;
        return true;
    }

    internal override void Forget()
    {
        base.Forget();
        time = 0;
        foreach (var p in parts) { p.Tween?.Forget(); p.Done = false; }
    }

    /// <summary>What stands at the end of a stroke happens in each, although no frame falls there.</summary>
    private protected override void PassEnd(int stroke)
    {
        Turn(stroke, 1);
        Turn(stroke + 1, 0);
    }

    private protected override void Apply(float share)
    {
        var now = share * Duration;
        // An unchanged time counts as forth, so parts at 0 run in the very first step.
        if (now < time) GoBack(now); else GoForth(now);
        time = now;
    }

    private void GoForth(float now)
    {
        foreach (var p in parts)
        {
            if (IsOver) return;
            if (now < p.At || p.Done) continue;
            // Set before the call, so an action that completes the sequence is not run again from
            // inside. A tween at 1 lasting 2 s gets its last GoTo at the first frame from 3 on.
            p.Done = p.Tween == null || now >= p.At + p.Tween.TotalSeconds;
            if (p.Tween != null) p.Tween.GoTo(now - p.At); else Call(p.Action);
        }
    }

    private void GoBack(float now)
    {
        for (var i = parts.Count - 1; i >= 0; i--)
        {
            var p = parts[i];
            // Here time is still the place before this step, so parts not yet reached are left
            // alone. Backwards order lets the earliest part write last.
            if (time < p.At) continue;
            if (now < p.At + (p.Tween?.TotalSeconds ?? 0)) p.Done = false;
            p.Tween?.GoTo(MathF.Max(0, now - p.At));
        }
    }

    private sealed class Part(float at, Tween? tween, Action? action)
    {
        public readonly float At = at;
        public readonly Tween? Tween = tween;
        public readonly Action? Action = action;
        public bool Done;
    }
}
