/*
 * Turns one posted event into mixer voices and steers them until all are silent. Start sets the
 * gains and then hands the voices to the mixer; from then on SoundPlayer calls Advance in each
 * frame. Advance updates the place, works out a gain for each ear and the volume, and gives both
 * to every PlayingLayer, which adds its own curves and states and passes the result to Voice.Want.
 * The mixing thread owns the actual playing: this side only sets goals and reads Done.
 */
using System.Numerics;

namespace Haulvane.Engine;

/// <summary>One posted event until its last voice is silent.</summary>
internal sealed class PlayingSound(SoundBank bank, SoundEvent @event, SceneObject? at, Action? ended)
{
    /// <summary>A sound from one side is still heard a little by the other ear.</summary>
    private const float Width = 0.7f;

    /// <summary>
    /// Layers without a sample are dropped here, which PlayingLayer relies on. If none remain, Done
    /// is true at once and the event ends at the next frame end.
    /// </summary>
    private readonly PlayingLayer[] layers = [.. @event.Layers.Where(l => l.Sample != null).Select(l => new PlayingLayer(l))];
    private Vector3 place = at?.Transform.Position ?? default;
    private bool hadObject = at != null, givenUp;

    public SoundBank Bank => bank;
    public SoundEvent Event => @event;
    public SceneObject? At => at;
    public Action? Ended => ended;

    public bool Done
    {
        get
        {
            if (givenUp) return true;
            foreach (var layer in layers) if (!layer.Voice.Done) return false;
            return true;
        }
    }

    public void Start()
    {
        // Goes before Mixer.Add, because a voice takes its first goals without a fade. Added
        // earlier, it could start from gain 0 and unshifted pitch.
        Advance(0);
        foreach (var layer in layers) Mixer.Add(layer.Voice);
    }

    public void Stop(float milliseconds) { foreach (var layer in layers) layer.Voice.Stop(milliseconds); }

    public void Break() { foreach (var layer in layers) layer.Voice.Break(); }

    /// <summary>The device went away: nobody will ever play it to its end.</summary>
    public void GiveUp() => givenUp = true;

    public void Advance(float seconds)
    {
        Follow();
        var (left, right) = Ears();
        var volume = Volume();
        foreach (var layer in layers) layer.Advance(at, left * volume, right * volume, seconds);
    }

    /// <summary>With its object destroyed, loops stop and single sounds play out where they are.</summary>
    private void Follow()
    {
        // Turns false once the object is gone, so loops are stopped a single time and place keeps
        // the last position.
        if (!hadObject) return;
        if (at.Exists()) { place = at!.Transform.Position; return; }
        hadObject = false;
        foreach (var layer in layers) if (layer.Voice.Loops) layer.Voice.Stop(0);
    }

    private float Volume()
    {
        if (@event.IsMusic) return Audio.MusicOn ? Math.Clamp(SoundParameters.Get("musicVolume", at, 1), 0, 1) : 0;
        var p = Math.Clamp(Audio.EffectsVolume, 0, 1);
        // The power never reaches 0, so a volume of 0 is a case of its own.
        return p == 0 ? 0 : MathF.Pow(10, (p - 1) * 10);
    }

    private (float Left, float Right) Ears()
    {
        if (@event.Far <= 0 || at == null || AudioListener.Current is not { } listener) return (1, 1);
        var way = place - listener.Transform.Position;
        var distance = way.Length();
        if (distance >= @event.Far) return (0, 0);
        // Falls like a real sound, and reaches silence at the far end instead of breaking off there.
        var near = MathF.Max(0.1f, @event.Near);
        // With Near 5 and Far 50, a distance of 10 gives 5/10 * (1 - 5/45) = 0.44. Past near, Far
        // is larger than near too, so the divisor stays above 0.
        var gain = distance <= near ? 1 : near / distance * (1 - (distance - near) / (@event.Far - near));
        // Within Near the side shrinks with the distance, so a sound passing through the listener
        // doesn't leap between the ears.
        var side = distance < 0.01f ? 0 : Vector3.Dot(way / distance, listener.Transform.Right) * Width * MathF.Min(1, distance / near);
        return (gain * MathF.Sqrt(1 - side), gain * MathF.Sqrt(1 + side));
    }
}

/// <summary>One sample of a posted event.</summary>
internal sealed class PlayingLayer(SoundLayer layer)
{
    private readonly float[] followed = new float[layer.Curves.Count];
    private bool started;

    public Voice Voice { get; } = new(layer.Sample!, layer.Loops);

    public void Advance(SceneObject? at, float left, float right, float seconds)
    {
        float gain = layer.Gain, pitch = 1, lowPass = 0;
        for (var i = 0; i < layer.Curves.Count; i++)
        {
            var curve = layer.Curves[i];
            var value = SoundParameters.Get(curve.Parameter, at);
            // The share depends on the time passed, not on the frame rate: after Lag seconds 95 %
            // of a change is made. The first call takes the value as it is.
            followed[i] = started && curve.Lag > 0 ? followed[i] + (value - followed[i]) * (1 - MathF.Exp(-seconds * 3 / curve.Lag)) : value;
            var result = curve.At(followed[i]);
            if (curve.Target == SoundTarget.Gain) gain *= result;
            else if (curve.Target == SoundTarget.Pitch) pitch *= result;
            else lowPass = Lower(lowPass, result);
        }
        foreach (var state in layer.States)
        {
            if (!SoundParameters.State(state.Group).Equals(state.State, StringComparison.OrdinalIgnoreCase)) continue;
            gain *= state.Gain;
            lowPass = Lower(lowPass, state.LowPass);
        }
        started = true;
        Voice.Want(gain * left, gain * right, pitch, lowPass);
    }

    /// <summary>
    /// 0 means no filter, so a plain minimum would be wrong: 0 and 800 give 800, 2000 and 800 give
    /// 800.
    /// </summary>
    private static float Lower(float a, float b) => a <= 0 ? b : b <= 0 ? a : MathF.Min(a, b);
}
