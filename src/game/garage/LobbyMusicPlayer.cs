using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.UI;

namespace Haulvane.Game.Garage;

/// <summary>Plays while its object is active, as loud as the music is set; beside the player's own music it is silent.</summary>
public sealed class LobbyMusicPlayer : Component
{
    public string Bank = "", Event = "";
    private bool isLoaded;

    protected override void OnPrepare() => Audio.PrepareBank(Bank);

    protected override void OnEnable()
    {
        isLoaded = isLoaded || Audio.LoadBank(Bank) == 0;
        OnFrame();
        Audio.Post(Event, Object);
    }

    protected override void OnFrame() => Audio.SetParameter("musicVolume", UIHooks.IsOwnMusicPlaying() ? 0 : SettingsData.MusicVolume.Value, Object);

    protected override void OnDestroy()
    {
        if (isLoaded) Audio.UnloadBank(Bank);
    }
}
