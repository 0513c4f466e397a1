using System.Numerics;

namespace Haulvane.Engine;

public enum Ease { Default, Linear, SineInOut, Flash }

public enum LoopKind { Restart, BackAndForth, GoOn }

/// <summary>A value on its way. Made by <see cref="Tweens"/>; plays from the first tween phase after the call.</summary>
public class Tween : IDisposable
{
    public bool IsPlaying { get; internal set; }

    /// <summary>Share of the whole time, loops included.</summary>
    public float Elapsed { get; internal set; }
    public float Duration { get; internal set; }

    public Tween Unscaled(bool on = true) => this;
    public Tween Delay(float seconds) => this;
    public Tween Ease(Ease ease) => this;
    public Tween Ease(Func<float, float> curve) => this;

    /// <summary>-1: endless.</summary>
    public Tween Loops(int count, LoopKind kind = LoopKind.Restart) => this;
    public Tween OnStep(Action action) => this;
    public Tween OnStroke(Action action) => this;
    public Tween OnComplete(Action action) => this;

    /// <summary>Comes at every end, killed or complete.</summary>
    public Tween OnEnd(Action action) => this;

    /// <summary>Ends silently with the entity.</summary>
    public Tween BindTo(Entity owner) => this;

    /// <summary>Jumps to the end and runs the last step and the completion, inside the call.</summary>
    public void Complete() { }

    /// <summary>Runs neither the last step nor the completion.</summary>
    public void Kill() { }

    void IDisposable.Dispose() => Kill();
}

/// <summary>Tweens one after the other or side by side.</summary>
public sealed class TweenSequence : Tween
{
    public TweenSequence Append(Tween tween) => this;
    public TweenSequence Append(float seconds) => this;
    public TweenSequence Append(Action action) => this;
    public TweenSequence Insert(float at, Tween tween) => this;
    public TweenSequence Insert(float at, Action action) => this;

    /// <summary>Together with the last appended one.</summary>
    public TweenSequence Join(Tween tween) => this;

    /// <summary>Can be played again after its end.</summary>
    public TweenSequence Keep() => this;
    public TweenSequence Paused() => this;
    public void Play() { }
    public void PlayBackwards() { }
    public void Replay() { }
}

/// <summary>Starts tweens. They follow the scaled clock unless <see cref="Tween.Unscaled"/>.</summary>
public static class Tweens
{
    public static Tween To(Func<float> get, Action<float> set, float goal, float seconds) => new();
    public static Tween To(Func<Vector2> get, Action<Vector2> set, Vector2 goal, float seconds) => new();
    public static Tween To(Func<Vector3> get, Action<Vector3> set, Vector3 goal, float seconds) => new();
    public static Tween To(Func<Rgba> get, Action<Rgba> set, Rgba goal, float seconds) => new();
    public static Tween To(Func<Quaternion> get, Action<Quaternion> set, Quaternion goal, float seconds) => new();

    public static Tween Move(Transform t, Vector3 goal, float seconds, bool local = false) => new();
    public static Tween Turn(Transform t, Vector3 eulerGoal, float seconds, bool local = false) => new();

    /// <summary>Degrees added about the own axes.</summary>
    public static Tween TurnBy(Transform t, Vector3 degrees, float seconds) => new();
    public static Tween Scale(Transform t, Vector3 goal, float seconds) => new();
    public static Tween Fade(UiGroup g, float goal, float seconds) => new();
    public static Tween Color(UiGraphic g, Rgba goal, float seconds) => new();
    public static Tween Fade(UiGraphic g, float goal, float seconds) => new();
    public static Tween Fill(UiImage i, float goal, float seconds) => new();
    public static Tween Place(UiRect r, Vector2 goal, float seconds) => new();
    public static Tween PlaceX(UiRect r, float goal, float seconds) => new();
    public static Tween PlaceY(UiRect r, float goal, float seconds) => new();
    public static Tween Size(UiRect r, Vector2 goal, float seconds) => new();
    public static Tween Value(Material m, string property, float goal, float seconds) => new();
    public static Tween FieldOfView(Camera c, float goal, float seconds) => new();

    /// <summary>n equal strokes, strength falling to 0; ends exactly where it began.</summary>
    public static Tween ShakePlace(Transform t, float seconds, float strength, int vibrations = 10, float randomness = 90) => new();
    public static Tween ShakePlace(UiRect r, float seconds, float strength, int vibrations = 10, float randomness = 90) => new();
    public static Tween ShakeRotation(Transform t, float seconds, float strength, int vibrations = 10, float randomness = 90) => new();

    public static Tween Delayed(float seconds, Action action) => new();
    public static TweenSequence Sequence() => new();

    /// <summary>Kills all tweens that move the target or are bound to it.</summary>
    public static void KillAll(object target) { }
}

/// <summary>Keys with smooth ways between them, constant beyond the ends.</summary>
public sealed class Curve
{
    public List<(float At, float Value)> Keys = [];

    public float At(float t)
    {
        if (Keys.Count == 0) return 0;
        if (t <= Keys[0].At) return Keys[0].Value;
        for (var i = 1; i < Keys.Count; i++)
        {
            if (t > Keys[i].At) continue;
            var u = (t - Keys[i - 1].At) / MathF.Max(1e-6f, Keys[i].At - Keys[i - 1].At);
            return Keys[i - 1].Value + (Keys[i].Value - Keys[i - 1].Value) * u * u * (3 - 2 * u);
        }
        return Keys[^1].Value;
    }
}

/// <summary>Named states of pose keys.</summary>
public sealed class Animator : Component
{
    public string State { get; private set; } = "";
    public void Play(string state) => State = state;
    public static int HashOf(string name) => (int)Audio.IdOf(name);
}
