/*
 * Plays keyed poses on an object and its children, and calls component methods at set times of a
 * clip. Enabled animators stand in a shared list, which the loop's animation phase advances by the
 * scaled delta. Play picks a state and looks up the transforms of its tracks once; Advance then
 * moves the time, raises events, wraps or clamps, and sets the pose. An event method may call Play
 * or doom the animator midway, so Advance checks for both after raising events.
 */
using System.Numerics;
using System.Reflection;

namespace Haulvane.Engine;

/// <summary>Where a part stands at a time.</summary>
public readonly record struct PoseKey(float At, Vector3 Position, Quaternion Rotation, Vector3 Scale);

/// <summary>The way of one part: its path below the animated object ("" is the object itself) and its keys by time.</summary>
public sealed class PoseTrack
{
    public string Path = "";
    /// <summary>
    /// Must rise in time, since Apply stops at the first key that is not before the wanted time.
    /// </summary>
    public PoseKey[] Keys = [];
}

/// <summary>Calls a method without parameters of a component on the animated object.</summary>
public sealed class ClipEvent
{
    public float At;
    public string Method = "";
}

public sealed class PoseClip : Asset
{
    public float Seconds = 1;
    public bool Loops;
    public PoseTrack[] Tracks = [];

    /// <summary>By time.</summary>
    public ClipEvent[] Events = [];
}

public sealed class AnimatorState
{
    public string Name = "";
    public PoseClip? Clip;

    /// <summary>What follows at the end of the clip; "" stays.</summary>
    public string Next = "";
}

/// <summary>Named states of pose keys, on the scaled clock. The first state plays from the beginning.</summary>
public sealed class Animator : Component
{
    private static readonly List<Animator> running = [];
    [NotScene] private AnimatorState? state;
    [NotScene] private Transform?[] parts = [];
    [NotScene] private float time;

    /// <summary>Events up to this time of the clip are over.</summary>
    [NotScene] private float told = -1;

    static Animator()
    {
        // By index, because event methods may enable or disable animators and so change the list
        // during the pass.
        Loop.Animations += static () => { for (var i = 0; i < running.Count; i++) running[i].Advance(Time.Delta); };
        Services.OnReset(running.Clear);
    }

    public List<AnimatorState> States = [];
    public float Speed = 1;

    public string State => state?.Name ?? "";

    /// <summary>From the start; an unknown state changes nothing.</summary>
    public void Play(string name)
    {
        if (States.Find(s => s.Name == name) is not { } next) return;
        (state, time, told) = (next, 0, -1);
        // Runs parallel to the clip's tracks. A path that leads nowhere gives null, and Pose
        // passes over that track.
        parts = next.Clip?.Tracks.Select(t => Find(t.Path)).ToArray() ?? [];
        Pose(0);
    }

    protected internal override void OnEnable()
    {
        running.Add(this);
        // The state outlives a disable, so enabling again goes on from the same time.
        if (state == null && States.Count > 0) Play(States[0].Name);
    }

    protected internal override void OnDisable() => running.Remove(this);

    private void Advance(float seconds)
    {
        if (state?.Clip is not { } clip || Speed <= 0 || seconds <= 0) return;
        var (playing, before) = (state, time);
        time += seconds * Speed;
        // Keeps the remainder below from dividing by zero when a clip has no length.
        var end = MathF.Max(clip.Seconds, 1e-4f);
        RaiseEvents(clip, time);
        if (state != playing || Doomed) return;
        // With a clip of 1 s, a step from 0.9 to 1.2 has just raised the events after 0.9; the
        // time becomes 0.2, and told = -1 lets those from 0 to 0.2 follow.
        if (time >= end && clip.Loops)
        {
            (time, told) = (time % end, -1);
            RaiseEvents(clip, time);
        }
        if (state != playing || Doomed) return;
        Pose(MathF.Min(time, end));
        // Only the step that crosses the end gets here with both true. A looping clip has wrapped
        // below its end by now, so its Next is not followed.
        if (before < end && time >= end && playing.Next != "") Play(playing.Next);
    }

    private void Pose(float at)
    {
        var tracks = state?.Clip?.Tracks ?? [];
        for (var i = 0; i < tracks.Length && i < parts.Length; i++)
            if (parts[i] is { } part && tracks[i].Keys.Length > 0) Apply(part, tracks[i].Keys, at);
    }

    private static void Apply(Transform part, PoseKey[] keys, float at)
    {
        // With keys at 0, 1 and 3 s and at = 2, i stops at 2: the pose lies halfway between the
        // second and the third key. A single key serves as both ends.
        var i = 1;
        while (i < keys.Length - 1 && keys[i].At < at) i++;
        var (a, b) = (keys[Math.Min(i - 1, keys.Length - 1)], keys[Math.Min(i, keys.Length - 1)]);
        var share = Num.InverseLerp(a.At, b.At, at);
        part.LocalPosition = Vector3.Lerp(a.Position, b.Position, share);
        part.LocalRotation = Quaternion.Slerp(a.Rotation, b.Rotation, share);
        part.LocalScale = Vector3.Lerp(a.Scale, b.Scale, share);
    }

    private void RaiseEvents(PoseClip clip, float upTo)
    {
        var after = told;
        told = upTo;
        foreach (var e in clip.Events)
            if (e.At > after && e.At <= upTo) Call(e.Method);
    }

    private void Call(string name)
    {
        // The first component with a fitting void method takes the event alone; without one
        // nothing happens. The copy allows the method to add or remove components.
        foreach (var c in Object.Components.ToArray())
        {
            var method = c.GetType().GetMethod(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []);
            if (method?.ReturnType != typeof(void) || c.Doomed) continue;
            Guard.Run(method.CreateDelegate<Action>(c), c);
            return;
        }
    }

    private Transform? Find(string path)
    {
        var t = Transform;
        foreach (var name in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            if (t.Object.Child(name) is not { } child) return null;
            t = child.Transform;
        }
        return t;
    }
}
