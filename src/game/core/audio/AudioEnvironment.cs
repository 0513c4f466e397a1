using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>What a place sounds like: heard while something is inside the trigger volume of its object.</summary>
public sealed class AudioEnvironment : Component
{
    public string SoundBank = "";
    public string EnvironmentEvent = "Ambience";

    private bool isLoaded;
    private int inside;

    private string Event => SoundBank + "/" + EnvironmentEvent;

    protected override void OnPrepare() => Audio.PrepareBank(SoundBank);

    protected override void OnTriggerEnter(Collider other)
    {
        // Traffic comes and goes; the place sounds once, as long as anyone is there.
        if (inside++ == 0)
        {
            isLoaded = Audio.LoadBank(SoundBank) == 0;
            Audio.Post(Event, Object);
        }
        Log.Temp($" ------------ ENTER {other.Object.Tag} {other.Name}");
    }

    protected override void OnTriggerExit(Collider other)
    {
        if (--inside == 0)
        {
            Audio.Stop(Event, Object);
            Unload();
        }
        Log.Temp($" ------------ EXIT {other.Object.Tag} {other.Name}");
    }

    protected override void OnDestroy() => Unload();

    private void Unload()
    {
        if (isLoaded) Audio.UnloadBank(SoundBank);
        isLoaded = false;
    }
}

/// <summary>The music of the garage ends with it.</summary>
public sealed class AudioLobbyMusic : Component
{
    public string _MusicEvent = "";
    protected override void OnDisable() => Audio.Stop(_MusicEvent, Object);
}
