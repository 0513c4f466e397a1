/*
 * Makes tweens for common targets and advances them once in each animation phase. The public
 * methods wrap a getter and a setter into a tween, and Start puts it into the running list;
 * nothing moves before the next pass of Run, and the start value is read only when the delay is
 * over. Tweens that are killed or done stay in the list until Run sweeps them out. A tween
 * inserted into a sequence leaves the list and is led by the sequence instead.
 */
using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Starts tweens. They follow the scaled clock, those of the interface the unscaled one, unless <see cref="Tween.Unscaled"/> says otherwise.</summary>
public static class Tweens
{
    private static readonly List<Tween> running = [];
    /// <summary>
    /// Shared by all shakes and drawn from when each one begins. A reset makes it anew just as
    /// here.
    /// </summary>
    private static Dice dice = new(1);

    static Tweens()
    {
        Loop.Animations += Run;
        Services.OnReset(() => { running.Clear(); dice = new Dice(1); });
    }

    /// <summary>
    /// Has neither target nor owner, so KillAll does not find it and it outlives the objects it
    /// touches, unless the caller adds BindTo.
    /// </summary>
    public static Tween To(Func<float> get, Action<float> set, float goal, float seconds) => Value(get, set, goal, seconds);
    public static Tween To(Func<Vector2> get, Action<Vector2> set, Vector2 goal, float seconds) => Value(get, set, goal, seconds);

    /// <summary>
    /// The target lets KillAll find it by the transform, the binding by the object; the binding
    /// also ends it silently when the object is doomed.
    /// </summary>
    public static Tween Move(Transform t, Vector3 goal, float seconds, bool local = false) => local
        ? Value(() => t.LocalPosition, v => t.LocalPosition = v, goal, seconds, t).BindTo(t.Object)
        : Value(() => t.Position, v => t.Position = v, goal, seconds, t).BindTo(t.Object);

    /// <summary>Takes the short way on each axis.</summary>
    public static Tween Turn(Transform t, Vector3 eulerGoal, float seconds, bool local = false) => Start(
        local ? new ValueTween<Vector3>(() => t.LocalEuler, v => t.LocalEuler = v, ShortWay, eulerGoal) { Target = t }
              : new ValueTween<Vector3>(() => t.Euler, v => t.Euler = v, ShortWay, eulerGoal) { Target = t }, seconds).BindTo(t.Object);

    /// <summary>Degrees added about the own axes.</summary>
    public static Tween TurnBy(Transform t, Vector3 degrees, float seconds)
    {
        var (get, set) = OwnTurn(t);
        return Value(get, set, degrees, seconds, t).BindTo(t.Object);
    }

    public static Tween Scale(Transform t, Vector3 goal, float seconds) => Value(() => t.LocalScale, v => t.LocalScale = v, goal, seconds, t).BindTo(t.Object);

    public static Tween Fade(UiGroup g, float goal, float seconds) => Value(() => g.Opacity, v => g.Opacity = v, goal, seconds, g).BindTo(g).Unscaled();
    /// <summary>
    /// The colour is read anew at each step and only its alpha replaced, so changes to the other
    /// channels during the fade remain.
    /// </summary>
    public static Tween Fade(UiGraphic g, float goal, float seconds) => Value(() => g.Color.A, v => g.Color = g.Color with { A = v }, goal, seconds, g).BindTo(g).Unscaled();
    public static Tween Fill(UiImage i, float goal, float seconds) => Value(() => i.Fill, v => i.Fill = v, goal, seconds, i).BindTo(i).Unscaled();
    public static Tween Place(UiRect r, Vector2 goal, float seconds) => Value(() => r.Anchored, v => r.Anchored = v, goal, seconds, r).BindTo(r).Unscaled();
    /// <summary>
    /// Writes X alone, so a PlaceY on the same rectangle can run beside it.
    /// </summary>
    public static Tween PlaceX(UiRect r, float goal, float seconds) => Value(() => r.Anchored.X, v => r.Anchored = r.Anchored with { X = v }, goal, seconds, r).BindTo(r).Unscaled();
    public static Tween PlaceY(UiRect r, float goal, float seconds) => Value(() => r.Anchored.Y, v => r.Anchored = r.Anchored with { Y = v }, goal, seconds, r).BindTo(r).Unscaled();
    public static Tween Size(UiRect r, Vector2 goal, float seconds) => Value(() => r.SizeDelta, v => r.SizeDelta = v, goal, seconds, r).BindTo(r).Unscaled();
    /// <summary>
    /// A material is given no owner here: the tween runs until its end or a kill, whatever becomes
    /// of the objects that show it.
    /// </summary>
    public static Tween Value(Material m, string property, float goal, float seconds) => Value(() => m.Number(property), v => m.Set(property, v), goal, seconds, m);
    public static Tween FieldOfView(Camera c, float goal, float seconds) => Value(() => c.FieldOfView, v => c.FieldOfView = v, goal, seconds, c).BindTo(c);

    /// <summary>n equal strokes, strength for each axis falling to 0; ends exactly where it began.</summary>
    public static Tween ShakePlace(Transform t, float seconds, Vector3 strength, int vibrations = 10, float randomness = 90) =>
        Shake(() => t.LocalPosition, v => t.LocalPosition = v, seconds, strength, ShakeKind.Space, vibrations, randomness, t).BindTo(t.Object);

    /// <summary>
    /// The place travels as a Vector3 whose Z is dropped on writing.
    /// </summary>
    public static Tween ShakePlace(UiRect r, float seconds, float strength, int vibrations = 10, float randomness = 90) =>
        Shake(() => new Vector3(r.Anchored, 0), v => r.Anchored = new Vector2(v.X, v.Y), seconds, new Vector3(strength), ShakeKind.Flat, vibrations, randomness, r).BindTo(r).Unscaled();

    /// <summary>Degrees for each axis.</summary>
    public static Tween ShakeRotation(Transform t, float seconds, Vector3 strength, int vibrations = 10, float randomness = 90)
    {
        var (get, set) = OwnTurn(t);
        return Shake(get, set, seconds, strength, ShakeKind.Turn, vibrations, randomness, t).BindTo(t.Object);
    }

    /// <summary>Runs the action later, unless killed.</summary>
    public static Tween Delayed(float seconds, Action action) => Start(new DelayTween(), seconds).OnComplete(action);

    /// <summary>
    /// Starts with length 0 and already playing. Add the parts before the next animation phase, or
    /// pause it, because an empty sequence is over at its first step.
    /// </summary>
    public static TweenSequence Sequence() => (TweenSequence)Start(new TweenSequence(), 0);

    /// <summary>Kills all tweens that move the target or are bound to it.</summary>
    public static void KillAll(object target)
    {
        // Goes over a copy, since a kill runs OnEnd actions, and these may start tweens. Tweens
        // led by a sequence are not in the list; bind the sequence itself to have it found.
        foreach (var t in running.ToArray()) if (t.Concerns(target)) t.Kill();
    }

    /// <summary>A sequence leads it from now on.</summary>
    internal static void Release(Tween tween) => running.Remove(tween);

    private static void Run()
    {
        // Tweens that callbacks start during this pass lie beyond this count and wait for the next
        // frame. The second bound in the loop is for callbacks that shorten the list, as Release
        // does.
        var due = running.Count;
        var holes = false;
        for (var i = 0; i < due && i < running.Count; i++)
        {
            var t = running[i];
            // Answers false once the tween is over. Removal waits until after the loop, so that
            // the indices hold.
            try { holes |= !t.Advance(t.IsUnscaled ? Time.UnscaledDelta : Time.Delta); }
            catch (Exception e) { PlatformLog.Exception(e, "tween"); t.Kill(); holes = true; }
        }
        // Looks at IsOver again and so also takes tweens that a later callback killed in this
        // pass.
        if (holes) running.RemoveAll(static t => t.IsOver);
    }

    private static Tween Start(Tween tween, float seconds)
    {
        (tween.Duration, tween.IsPlaying) = (MathF.Max(0, seconds), true);
        // Order matters: where two tweens write the same value in a frame, the one started later
        // has the last word.
        running.Add(tween);
        return tween;
    }

    private static Tween Value(Func<float> get, Action<float> set, float goal, float seconds, object? target = null) =>
        Start(new ValueTween<float>(get, set, static (a, b, t) => a + (b - a) * t, goal) { Target = target }, seconds);

    private static Tween Value(Func<Vector2> get, Action<Vector2> set, Vector2 goal, float seconds, object? target = null) =>
        Start(new ValueTween<Vector2>(get, set, static (a, b, t) => a + (b - a) * t, goal) { Target = target }, seconds);

    private static Tween Value(Func<Vector3> get, Action<Vector3> set, Vector3 goal, float seconds, object? target = null) =>
        Start(new ValueTween<Vector3>(get, set, Between, goal) { Target = target }, seconds);

    /// <summary>
    /// Linear, because the shake spaces its stops evenly itself; another curve would make the
    /// strokes unequal in time.
    /// </summary>
    private static Tween Shake(Func<Vector3> get, Action<Vector3> set, float seconds, Vector3 strength, ShakeKind kind, int vibrations, float randomness, object target) =>
        Start(new ShakeTween(get, set, strength, kind, vibrations, randomness, dice) { Target = target }, seconds).Ease(Ease.Linear);

    /// <summary>Degrees away from the rotation that the transform has at the start.</summary>
    private static (Func<Vector3> Get, Action<Vector3> Set) OwnTurn(Transform t)
    {
        // Shared by both functions. The getter has to run first, as it does when a tween begins:
        // it stores the rotation and answers zero, so the tween counts degrees from there.
        // Multiplying on the right turns about the own axes, and zero degrees gives back the
        // stored rotation without rounding.
        var from = Quaternion.Identity;
        return (() => { from = t.LocalRotation; return Vector3.Zero; },
            v => t.LocalRotation = v == Vector3.Zero ? from : Quaternion.Normalize(from * Engine.Turn.FromEuler(v)));
    }

    private static Vector3 Between(Vector3 a, Vector3 b, float t) => a + (b - a) * t;

    /// <summary>
    /// From 350 to 10 the difference of -340 wraps to 20, so the way leads up to 370; at the end
    /// the tween sets the goal, 10, itself.
    /// </summary>
    private static Vector3 ShortWay(Vector3 a, Vector3 b, float t) => a + new Vector3(Wrap(b.X - a.X), Wrap(b.Y - a.Y), Wrap(b.Z - a.Z)) * t;

    /// <summary>
    /// Brings a difference into -180 to 180 by taking off the nearest whole number of turns.
    /// </summary>
    private static float Wrap(float degrees) => degrees - 360 * MathF.Round(degrees / 360);
}
