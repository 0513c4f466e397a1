using Haulvane.Engine;
using R3;

namespace Haulvane.Game.Core;

/// <summary>The sounds of the interface, one method for each. They play on one object that survives every scene load.</summary>
public sealed class AudioSoundsController : Component
{
    private const string Bank = "UI";

    private bool _initialized;

    public static AudioSoundsController Instance => Persistent<AudioSoundsController>.Get;

    /// <summary>Loads the bank and ties the volume to the settings; until that succeeds every call tries again.</summary>
    public void Initialize()
    {
        if (!Audio.Available || _initialized) return;
        if (Audio.LoadBank(Bank) is var failure && failure != 0)
        {
            Log.Warning("The sound bank \"{0}\" can't be loaded: {1}", Bank, failure);
            return;
        }
        _initialized = true;
        Audio.MusicOn = true;
        SettingsData.SoundVolume.Subscribe(static v => Audio.SetParameter("sfxVolume", TruckGameAudio.EffectsBusValue(v))).AddTo(this);
        Audio.SetParameter("musicVolume", 0);
    }

    public void PlayClickPanel() => Play("ClickPanel");
    public void PlayClick1(string place = "") => Play("Click1");
    public void PlayClick2() => Play("Click2");
    public void PlayError() => Play("Error");
    public void PlayEngine() => Play("Engine");
    public void PlayCoins() => Play("Coins");
    public void PlayBigPurchase() => Play("BigPurchase");
    public void PlayBigPurchasePricep() => Play("BigPurchasePricep");
    public void PlayLicensePurchase() => Play("LicensePurchase");
    public void PlayAcceptSimple() => Play("AcceptSimple");
    public void PlayAcceptPositive() => Play("AcceptPositive");
    public void PlayPageTurn(string place = "") => Play("PageTurn");
    public void PlayVictory() => Play("Victory");
    public void PlayInstallTuningEvent() => Play("InstallTuning");
    public void PlayFuel() => Play("Fuel");
    public void PlayDurability() => Play("Durability");
    public void PlayEnergy() => Play("Energy");

    private void Play(string name) => Audio.Post(Bank + "/" + name, Object);
}

public static class TruckGameAudio
{
    /// <summary>Lays the slider over 200 dB.</summary>
    public static float EffectsBusValue(float volume) =>
        !float.IsFinite(volume) || volume <= 0 ? 0 : Math.Clamp(20 * MathF.Log10(MathF.Min(volume, 1)) / 200 + 1, 0, 1);
}
