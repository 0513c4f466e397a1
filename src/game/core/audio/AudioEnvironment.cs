using Haulvane.Engine;
using Haulvane.Game.Data;
using R3;

namespace Haulvane.Game.Core;

/// <summary>What a place sounds like: heard while the player's truck is inside the trigger volume of its object, and he is not in the garage.</summary>
public sealed class AudioEnvironment : Component
{
    public string SoundBank = "";
    public string EnvironmentEvent = "Ambience";

    /// <summary>Those that are heard now. Neighbouring cells have a volume each for the same land: over their border its sound goes on.</summary>
    private static readonly List<AudioEnvironment> heard = [];

    private int inside;
    private IDisposable? _garageDisposable;

    static AudioEnvironment() => Services.OnReset(heard.Clear);

    private string Event => SoundBank + "/" + EnvironmentEvent;

    private bool IsHeard => heard.Exists(place => place.Event == Event);

    protected override void OnPrepare() => Audio.PrepareBank(SoundBank);

    protected override void OnTriggerEnter(Collider other)
    {
        if (!IsPlayer(other)) return;
        if (inside++ == 0) _garageDisposable = Observable.EveryValueChanged(this, static _ => GameHooks.IsGarageActive()).Subscribe(isAway => { if (isAway) Stop(); else Play(); });
        Log.Temp($" ------------ ENTER {other.Object.Tag} {other.Name}");
    }

    protected override void OnTriggerExit(Collider other)
    {
        if (!IsPlayer(other)) return;
        if (--inside == 0) Leave();
        Log.Temp($" ------------ EXIT {other.Object.Tag} {other.Name}");
    }

    /// <summary>Nobody is told to leave a volume that goes.</summary>
    protected override void OnDisable()
    {
        inside = 0;
        Leave();
    }

    /// <summary>Traffic meets the volume too, wherever it drives.</summary>
    private static bool IsPlayer(Collider other) => other.Object.Layer == GameLayers.Probe;

    private void Leave()
    {
        _garageDisposable?.Dispose();
        _garageDisposable = null;
        Stop();
    }

    private void Play()
    {
        var goesOn = IsHeard;
        heard.Add(this);
        if (goesOn) return;
        Audio.LoadBank(SoundBank);
        Audio.Post(Event);
    }

    private void Stop()
    {
        if (!heard.Remove(this) || IsHeard) return;
        Audio.Stop(Event);
        Audio.UnloadBank(SoundBank);
    }
}

/// <summary>The music of the garage ends with it.</summary>
public sealed class AudioLobbyMusic : Component
{
    public string _MusicEvent = "";
    protected override void OnDisable() => Audio.Stop(_MusicEvent, Object);
}
