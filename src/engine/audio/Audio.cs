namespace Haulvane.Engine;

/// <summary>Sounds by named events. Without a sound device every call does nothing and answers "failed".</summary>
public static class Audio
{
    public static bool Available { get; internal set; }

    /// <summary>Looks for a sound device; the game goes on without one.</summary>
    public static bool Open() => Available || (Available = SoundDevice.Open());

    /// <summary>For tests and recordings: all runs as if there were a device, until the services are reset.</summary>
    public static void Pretend(SoundListener? heard = null) => SilentDevice.Open(heard);

    /// <summary>The names of the events under way, oldest first.</summary>
    public static IEnumerable<string> Playing => SoundPlayer.Playing;

    public static void Close()
    {
        if (!Available) return;
        Available = false;
        SoundDevice.Close();
    }

    /// <summary>Answers whether it plays; <paramref name="ended"/> comes once on the main thread, also after a stop. A second post plays a second time.</summary>
    /// <param name="name">The event's name, or "bank/event" when several banks have one of that name.</param>
    public static bool Post(string name, SceneObject? at = null, Action? ended = null) => Available && SoundPlayer.Post(name, at, ended);

    /// <summary>Linear fade; 0 = at once.</summary>
    public static void Stop(string name, SceneObject? at = null, float fadeMilliseconds = 0) => SoundPlayer.Stop(name, at, fadeMilliseconds);

    /// <summary>Lets the present pass of a loop end.</summary>
    public static void Break(string name, SceneObject? at = null) => SoundPlayer.Break(name, at);

    /// <summary>Global unless an object is given.</summary>
    public static void SetParameter(string name, float value, SceneObject? at = null) => SoundParameters.Set(name, value, at);

    public static float GetParameter(string name, SceneObject? at = null) => SoundParameters.Get(name, at);

    public static void SetState(string group, string state) => SoundParameters.SetState(group, state);

    public static string GetState(string group) => SoundParameters.State(group);

    /// <summary>The same number for the same name, for ever.</summary>
    public static uint IdOf(string name) => Num.Hash(name.ToLowerInvariant());

    /// <summary>0 = good. Banks are counted.</summary>
    public static int LoadBank(string name) => Available ? SoundBanks.Load(name) : SoundBanks.NoDevice;

    /// <summary>Reads a bank ahead, on any thread, so that loading and playing it costs nothing.</summary>
    public static void PrepareBank(string name) { if (Available) SoundBanks.Prepare(name); }

    /// <summary>The last one stops the bank's sounds.</summary>
    public static void UnloadBank(string name) => SoundBanks.Unload(name);

    /// <summary>Parameter "sfxVolume": the effects' gain is 10^((p - 1) x 10), and silence at 0.</summary>
    public static float EffectsVolume { get => SoundParameters.Get("sfxVolume", null, 1); set => SetParameter("sfxVolume", value); }

    /// <summary>Parameter "musicVolume", a plain factor; an object's own value goes before it.</summary>
    public static float MusicVolume { get => SoundParameters.Get("musicVolume", null, 1); set => SetParameter("musicVolume", value); }

    public static float MasterVolume { get; set; } = 1;
    public static bool MusicOn { get; set; } = true;
}
