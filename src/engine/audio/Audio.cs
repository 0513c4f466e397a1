namespace Haulvane.Engine;

/// <summary>Sounds by named events. Without a sound device every call does nothing and answers "failed".</summary>
public static class Audio
{
    public static bool Available => false;

    /// <summary>Answers whether it plays; <paramref name="ended"/> comes once on the main thread, also after a stop.</summary>
    public static bool Post(string name, SceneObject? at = null, Action? ended = null) => false;

    /// <summary>Linear fade; 0 = at once.</summary>
    public static void Stop(string name, SceneObject? at = null, float fadeMilliseconds = 0) { }

    /// <summary>Lets the present pass of a loop end.</summary>
    public static void Break(string name, SceneObject? at = null) { }

    /// <summary>Global unless an object is given.</summary>
    public static void SetParameter(string name, float value, SceneObject? at = null) { }

    public static void SetState(string group, string state) { }

    public static string GetState(string group) => "";

    /// <summary>The same number for the same name, for ever.</summary>
    public static uint IdOf(string name)
    {
        var hash = 2166136261u;
        foreach (var c in name.ToLowerInvariant()) hash = (hash ^ c) * 16777619u;
        return hash;
    }

    /// <summary>0 = good. Banks are counted.</summary>
    public static int LoadBank(string name) => 1;

    public static void UnloadBank(string name) { }

    /// <summary>Effects gain 10^((p - 1) x 10), silence at 0.</summary>
    public static float EffectsVolume { get; set; } = 1;
    public static float MusicVolume { get; set; } = 1;
    public static float MasterVolume { get; set; } = 1;
    public static bool MusicOn { get; set; } = true;
}

/// <summary>The ears; the one enabled last counts.</summary>
public sealed class AudioListener : Component
{
    public static AudioListener? Current { get; private set; }
    protected internal override void OnEnable() => Current = this;
    protected internal override void OnDisable() { if (Current == this) Current = null; }
}
