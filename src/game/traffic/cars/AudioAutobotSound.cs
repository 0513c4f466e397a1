/*
 * Starts and stops the engine sounds of traffic cars by their distance from the main camera. Each
 * enabled sound enters a static list, and once Initialize has run, a check every second walks that
 * list and calls PlayEngine or StopEngine. Disabling takes a sound off the list and stops its
 * engine; Destroy ends the checks and unloads the bank.
 */
using System.Numerics;
using Haulvane.Engine;
using R3;

namespace Haulvane.Game.Traffic;

/// <summary>Engine and horn of a traffic car.</summary>
public sealed class AudioAutobotSound : Component
{
    public string _AutobotEngine = "", _AutobotHorn = "";
    /// <summary>
    /// Remembers that the engine is already posted, so the check can ask for it every second
    /// without stacking sounds.
    /// </summary>
    private bool _isPlay;

    public void PlayEngine()
    {
        if (_isPlay) return;
        _isPlay = true;
        Audio.Post(_AutobotEngine, Object);
    }

    public void StopEngine()
    {
        if (!_isPlay) return;
        _isPlay = false;
        Audio.Stop(_AutobotEngine, Object);
    }

    public void PlayHorn() => Audio.Post(_AutobotHorn, Object);

    /// <summary>In km/h.</summary>
    public void SetSpeed(float speed)
    {
        if (Audio.Available) Audio.SetParameter("AutobotSpeed", speed, Object);
    }

    protected override void OnEnable() => AudioAutobotSoundController.SetAutobotSound(this);

    protected override void OnDisable()
    {
        AudioAutobotSoundController.RemoveAutobotSound(this);
        StopEngine();
    }
}

/// <summary>Lets only those engines run that can be heard.</summary>
public static class AudioAutobotSoundController
{
    private const string Bank = "Traffic";
    private const float _updateTime = 1, _updateDistance = 100;
    private static readonly List<AudioAutobotSound> _allAutobotSounds = [];
    private static IDisposable? _disposable;

    static AudioAutobotSoundController() => Services.OnReset(Destroy);

    public static void SetAutobotSound(AudioAutobotSound sound) => _allAutobotSounds.Add(sound);

    public static void RemoveAutobotSound(AudioAutobotSound sound) => _allAutobotSounds.Remove(sound);

    public static void Initialize()
    {
        // A live subscription means started: a second call neither loads the bank again nor
        // doubles the checks.
        if (_disposable != null) return;
        Audio.LoadBank(Bank);
        _disposable = Observable.Interval(TimeSpan.FromSeconds(_updateTime)).Subscribe(static _ => CheckAutobotSoundDistance());
    }

    public static void Destroy()
    {
        if (_disposable == null) return;
        _disposable.Dispose();
        _disposable = null;
        Audio.UnloadBank(Bank);
    }

    public static void CheckAutobotSoundDistance()
    {
        // With no main camera the engines stay as they were; at exactly 100 an engine is stopped.
        if (Camera.Main is not { } ear) return;
        foreach (var sound in _allAutobotSounds)
            if (Vector3.Distance(sound.Transform.Position, ear.Transform.Position) >= _updateDistance) sound.StopEngine(); else sound.PlayEngine();
    }
}
