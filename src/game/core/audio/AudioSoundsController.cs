/*
 * Plays the sounds of the interface from one sound bank, on the object of a persistent component.
 * Initialize loads the bank and lets the effects volume follow the settings through
 * TruckGameAudio. Each public Play method passes its event name to the private Play, which neither
 * calls Initialize nor checks that it succeeded, so the owner has to call it beforehand.
 */
using Haulvane.Engine;
using R3;

namespace Haulvane.Game.Core;

/// <summary>The sounds of the interface, one method for each. They play on one object that survives every scene load.</summary>
public sealed class AudioSoundsController : Component
{
    private const string Bank = "UI";

    /// <summary>Events of the bank, one for each sound.</summary>
    public string
        ClickPanelEvent = "ClickPanel", Click1Event = "Click1", Click2Event = "Click2",
        ErrorEvent = "Error", EngineEvent = "Engine", CoinsEvent = "Coins",
        BigPurchaseEvent = "BigPurchase", BigPurchasePricepEvent = "BigPurchasePricep", LicensePurchaseEvent = "LicensePurchase",
        AcceptSimpleEvent = "AcceptSimple", AcceptPositiveEvent = "AcceptPositive", PageTurnEvent = "PageTurn",
        VictoryEvent = "Victory", InstallTuningEvent = "InstallTuning", FuelEvent = "Fuel",
        DurabilityEvent = "Durability", EnergyEvent = "Energy";

    /// <summary>
    /// Set only once the bank is loaded; it also keeps a second call from subscribing to the volume
    /// again.
    /// </summary>
    private bool _initialized;

    public static AudioSoundsController Instance => Persistent<AudioSoundsController>.Get;

    /// <summary>Loads the bank and ties the volume to the settings; until that succeeds every call tries again.</summary>
    public void Initialize()
    {
        if (!Audio.Available || _initialized) return;
        // Zero means success. On any other code the method returns before it has changed anything,
        // so the next call starts afresh.
        if (Audio.LoadBank(Bank) is var failure && failure != 0)
        {
            Log.Warning("The sound bank \"{0}\" can't be loaded: {1}", Bank, failure);
            return;
        }
        _initialized = true;
        Audio.MusicOn = true;
        // The subscription carries later moves of the slider to the mixer as well, and AddTo ties
        // it to this component.
        SettingsData.SoundVolume.Subscribe(static v => Audio.SetParameter("sfxVolume", TruckGameAudio.EffectsBusValue(v))).AddTo(this);
        Audio.SetParameter("musicVolume", 0);
    }

    public void PlayClickPanel() => Play(ClickPanelEvent);
    public void PlayClick1(string place = "") => Play(Click1Event);
    public void PlayClick2() => Play(Click2Event);
    public void PlayError() => Play(ErrorEvent);
    public void PlayEngine() => Play(EngineEvent);
    public void PlayCoins() => Play(CoinsEvent);
    public void PlayBigPurchase() => Play(BigPurchaseEvent);
    public void PlayBigPurchasePricep() => Play(BigPurchasePricepEvent);
    public void PlayLicensePurchase() => Play(LicensePurchaseEvent);
    public void PlayAcceptSimple() => Play(AcceptSimpleEvent);
    public void PlayAcceptPositive() => Play(AcceptPositiveEvent);
    public void PlayPageTurn(string place = "") => Play(PageTurnEvent);
    public void PlayVictory() => Play(VictoryEvent);
    public void PlayInstallTuningEvent() => Play(InstallTuningEvent);
    public void PlayFuel() => Play(FuelEvent);
    public void PlayDurability() => Play(DurabilityEvent);
    public void PlayEnergy() => Play(EnergyEvent);

    /// <summary>
    /// Builds the full path of the event, such as "UI/Coins". The event fields therefore hold names
    /// without the bank.
    /// </summary>
    private void Play(string name) => Audio.Post(Bank + "/" + name, Object);
}

/// <summary>
/// Turns the linear slider into a position on a scale of decibels: 20 * log10(volume) is divided by
/// 200 and moved up by 1. So 1 gives 1, 0.1 is -20 dB and gives 0.9, and 0.01 gives 0.8. Volumes
/// above 1 count as 1; zero, negative and non-finite ones give 0, which keeps NaN from passing
/// through the clamp.
/// </summary>
public static class TruckGameAudio
{
    /// <summary>Lays the slider over 200 dB.</summary>
    public static float EffectsBusValue(float volume) =>
        !float.IsFinite(volume) || volume <= 0 ? 0 : Math.Clamp(20 * MathF.Log10(MathF.Min(volume, 1)) / 200 + 1, 0, 1);
}
