/*
 * Holds the sounds under way and moves them on at the end of each frame. Post finds the event,
 * stops the one it replaces and starts the new sound; Stop and Break only tell the voices, and the
 * sound stays listed until Advance finds it done. Ended actions are gathered there and run last,
 * when the list is no longer being walked, so they may post again.
 */
namespace Haulvane.Engine;

/// <summary>What plays now, and how it follows its object, the listener and the parameters.</summary>
internal static class SoundPlayer
{
    private static readonly List<PlayingSound> playing = [];
    private static readonly List<Action> endedNow = [];

    static SoundPlayer()
    {
        Loop.FrameEnd += Advance;
        Services.OnReset(Reset);
    }

    /// <summary>The names of the events under way, oldest first.</summary>
    public static IEnumerable<string> Playing => playing.Where(static s => !s.Done).Select(static s => s.Event.Name);

    public static bool Post(string name, SceneObject? at, Action? ended)
    {
        if (SoundBanks.Find(name) is not var (bank, e)) return false;
        // Comes before the new sound is listed, so an event may name itself in Stops and end only
        // its earlier runs.
        if (e.Stops.Length > 0) Stop(e.Stops, at, e.StopMilliseconds);
        var sound = new PlayingSound(bank, e, at, ended);
        playing.Add(sound);
        sound.Start();
        return true;
    }

    public static void Stop(string name, SceneObject? at, float milliseconds)
    {
        // The object must match too: with null, only sounds posted without an object are stopped.
        foreach (var sound in playing)
            if (sound.At == at && SoundBanks.IsNamed(name, sound.Bank, sound.Event)) sound.Stop(milliseconds);
    }

    public static void Break(string name, SceneObject? at)
    {
        foreach (var sound in playing)
            if (sound.At == at && SoundBanks.IsNamed(name, sound.Bank, sound.Event)) sound.Break();
    }

    public static void StopAll(SoundBank bank)
    {
        foreach (var sound in playing)
            if (sound.Bank == bank) sound.Stop(0);
    }

    private static void Advance()
    {
        Mixer.WantedMaster = Screen.IsPutAway ? 0 : Math.Clamp(Audio.MasterVolume, 0, 1);
        // Without a device no voice would finish; giving up makes each sound done in this same
        // pass, so its ended action still runs.
        if (!Audio.Available && playing.Count > 0)
            foreach (var sound in playing) sound.GiveUp();
        // Backwards, so that RemoveAt doesn't shift sounds still to be visited.
        for (var i = playing.Count - 1; i >= 0; i--)
        {
            playing[i].Advance(Time.UnscaledDelta);
            if (!playing[i].Done) continue;
            if (playing[i].Ended is { } ended) endedNow.Add(ended);
            playing.RemoveAt(i);
        }
        SoundParameters.Sweep();
        if (endedNow.Count == 0) return;
        // A copy, so an action that leads to Reset can't change the list under the loop.
        var due = endedNow.ToArray();
        endedNow.Clear();
        foreach (var ended in due) Guard.Run(ended);
    }

    private static void Reset()
    {
        // Sounds dropped here don't run their ended actions.
        playing.Clear();
        endedNow.Clear();
        Mixer.Clear();
        (Audio.MasterVolume, Audio.MusicOn) = (1, true);
    }
}
