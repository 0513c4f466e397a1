/*
 * Turns the truck's condition into events, parameters and states of the audio engine. Initialize
 * loads the bank a frame later and starts the engine sound; from then on Tick passes on gear,
 * pedals, speed, revs and durability. Flags remember what plays, so that repeated ticks don't post
 * the same event again, and the disposable fields hold delayed steps and subscriptions. Disabling
 * stops the engine sound and lowers its flag, enabling starts it again, and destroying cancels
 * what is pending and unloads the bank.
 */
using Haulvane.Engine;
using Haulvane.Game.UI;
using R3;
using WindowType = Haulvane.Game.UI.CurrentWindow.WindowType;

namespace Haulvane.Game.Truck;

/// <summary>The truck's voice. Parameters and states are global: only the truck on the road speaks.</summary>
public sealed class AudioTruckSound : Component
{
    private const string Drive = "drive", Idle = "idle";
    private const float IdleAfter = 3, BeepAfter = 0.3f, BrokenBelow = 50;

    /// <summary>Names of the events in the truck's bank.</summary>
    public string _TruckEvent = "Engine", _HornEvent = "Horn", _ReverseBeepEvent = "truckBeep", _AirEvent = "Air", _BrokeEvent = "Broke";
    public string _CrashEvent = "Crash", _SquekOnEvent = "SqueakOn", _SquekOffEvent = "SqueakOff", _TireScreamEvent = "TireScream";
    public string _bank = "";

    /// <summary>Where it sounds from; the component's own object when null.</summary>
    public SceneObject? _truckSoundObject;

    private bool _isInitialize, _isPlayingTruck, _isPlayingReverseBeep, _isPlayingAir, _isPlayingBroke, _isPlayingSquek, _isPlayingTireScream;
    private IDisposable? _timerReverseBeep, _truckDisposable, _windowDisposable, _bankDisposable;

    private SceneObject Source => _truckSoundObject ?? Object;

    public void Initialize(VehicleController truck)
    {
        if (!Audio.Available) return;
        _isInitialize = true;
        // The state outlives the component: a truck removed while idling leaves it at Idle, so a
        // new one sets it back.
        Audio.SetState("states", Drive);
        _bankDisposable = Observable.TimerFrame(1).Subscribe(_ =>
        {
            Audio.LoadBank(_bank);
            StartTruckSound();
        });
    }

    /// <summary>All that is heard of the truck's work. Asked now and then; the sounds follow smoothly.</summary>
    public void Tick(VehicleController truck)
    {
        var (gear, vertical, handbrake) = (truck.transmission.Gear, truck.input.Vertical, truck.input.Handbrake);
        ReverseBeep(gear);
        AirRelease(gear, vertical, handbrake);
        SetRPM(truck.engine.RPM);
        // With the engine off the load is 0, however far the throttle is open.
        Audio.SetParameter("load", truck.engine.IsRunning ? truck.transmission.Throttle : 0);
        TireScream(gear, vertical, handbrake);
        SetSpeed(truck.SpeedKPH);
        if (PlayerResourceData.DurabilityResource is { } durability) SetBroke(durability.Value.Value);
    }

    public void StartTruckSound()
    {
        if (!Audio.Available || _isPlayingTruck || !IsRunning) return;
        // A failed post leaves _isPlayingTruck false, and SetSpeed tries again while the truck
        // moves. Each try makes a new window subscription, so the one before has to go first.
        _windowDisposable?.Dispose();
        _isPlayingTruck = Post(_TruckEvent);
        // Checked every frame but sent just on a change: 0 while the game has focus and the road
        // window is active, otherwise 1.
        _windowDisposable = Observable.EveryValueChanged(this, static _ => Screen.IsFocused && CurrentWindow.ActiveWindowType.Value == WindowType.ROAD)
            .Subscribe(static isHeard => Audio.SetParameter("windowControl", isHeard ? 0 : 1));
    }

    public void SetSpeed(float speed)
    {
        if (!Audio.Available) return;
        Audio.SetParameter("speed", speed);
        if (speed < 0.1f)
        {
            // Armed once for a stop; further calls at rest find the field filled and don't prolong
            // the wait. The callback empties the field so that the next stop can arm it again.
            if (_truckDisposable == null && Audio.GetState("states") != Idle) _truckDisposable = Clocks.Scaled.After(IdleAfter, () => { _truckDisposable = null; Audio.SetState("states", Idle); });
            return;
        }
        // A stop of 2 seconds ends here, before the 3 seconds are over, and the state stays at
        // Drive.
        Drop(ref _truckDisposable);
        StartTruckSound();
        if (Audio.GetState("states") == Idle) Audio.SetState("states", Drive);
    }

    public void SetRPM(float value) => Audio.SetParameter("RPM", value);

    /// <summary>The voice doesn't depend on the gear; the dashboard tells it all the same.</summary>
    public void SetGear() { }

    public void SetTrailer(int value) => Audio.SetState("trailer", value == 1 ? "true" : "false");

    public void SetCamMode(CamMode mode) => Audio.SetState("camera", mode switch
    {
        CamMode.Parking => "camera_parking",
        CamMode.Free => "camera_free",
        CamMode.Cockpit => "camera_salon",
        _ => "camera_outside",
    });

    /// <summary>Below half of its strength the engine is heard to suffer.</summary>
    public void SetBroke(float value)
    {
        if (!Audio.Available) return;
        // At 49.9 the event starts, at 50 it stops. The parameter follows the value just below
        // that limit.
        Hold(ref _isPlayingBroke, value < BrokenBelow, _BrokeEvent);
        if (value < BrokenBelow) Audio.SetParameter("broke", value);
    }

    public void HornPlay() => Post(_HornEvent);

    public void HornStop() => Stop(_HornEvent);

    public void ReverseBeep(int gear)
    {
        if (!Audio.Available) return;
        if (gear < 0)
        {
            // Either a sounding beep or a waiting timer blocks a second start. A lever that passes
            // through reverse in 0.2 seconds makes no beep, as leaving reverse drops the timer.
            if (_isPlayingReverseBeep || _timerReverseBeep != null) return;
            _timerReverseBeep = Clocks.Scaled.After(BeepAfter, () =>
            {
                (_timerReverseBeep, _isPlayingReverseBeep) = (null, true);
                Post(_ReverseBeepEvent);
            });
            return;
        }
        if (_isPlayingReverseBeep) Audio.Break("truckBeep", Source);
        _isPlayingReverseBeep = false;
        Drop(ref _timerReverseBeep);
    }

    /// <summary>Braking, or the handbrake in gear, lets air out; one hiss at a time.</summary>
    public void AirRelease(int gear, float vertical, float handbrake)
    {
        // Pedal against the direction of travel: gear 2 with vertical -0.3 brakes, and so does
        // gear -1 with 0.4. In neutral nothing counts.
        var brakes = gear > 0 && vertical < 0 || gear < 0 && vertical > 0 || gear != 0 && handbrake > 0.5f;
        if (!Audio.Available || _isPlayingAir || !brakes) return;
        // Raised before the post, so that a callback running within it isn't overwritten. When the
        // post fails the flag is lowered by hand, or no hiss would follow.
        _isPlayingAir = true;
        if (!Audio.Post(_AirEvent, Source, () => _isPlayingAir = false)) _isPlayingAir = false;
    }

    public void TireScream(int gear, float vertical, float handbrake)
    {
        // Asks for more than AirRelease does: forward gear with vertical at -0.5 lets air out but
        // doesn't scream, at -0.95 it does both.
        if (Audio.Available) Hold(ref _isPlayingTireScream, gear > 0 && (handbrake > 0.5f || vertical < -0.9f), _TireScreamEvent);
    }

    public void CrashPlay() => Post(_CrashEvent);

    public void SqueakPlay()
    {
        if (_isPlayingSquek || !Audio.Available) return;
        _isPlayingSquek = true;
        Post(_SquekOnEvent);
    }

    public void SqueakStop()
    {
        // The squeak is ended by posting an event of its own, not through Stop.
        Post(_SquekOffEvent);
        _isPlayingSquek = false;
    }

    /// <summary>Back from the garage the engine idles as before.</summary>
    protected override void OnEnable() { if (_isInitialize) StartTruckSound(); }

    protected override void OnDisable()
    {
        if (!_isPlayingTruck) return;
        Drop(ref _windowDisposable);
        // A timer left running would set the global state to Idle after this truck has gone
        // silent.
        Drop(ref _truckDisposable);
        foreach (var name in new[] { _TruckEvent, _HornEvent, _TireScreamEvent, _ReverseBeepEvent, _SquekOnEvent, _SquekOffEvent }) Stop(name);
        // With the flags lowered, StartTruckSound, Hold and ReverseBeep can post again after the
        // next enabling.
        _isPlayingTruck = _isPlayingTireScream = _isPlayingReverseBeep = false;
        Drop(ref _timerReverseBeep);
    }

    protected override void OnDestroy()
    {
        if (!_isInitialize) return;
        _isInitialize = false;
        // When the truck is destroyed before its first frame is over, this keeps the bank from
        // being loaded afterwards.
        Drop(ref _bankDisposable);
        Drop(ref _truckDisposable);
        Drop(ref _windowDisposable);
        Audio.UnloadBank(_bank);
    }

    private static void Drop(ref IDisposable? timer)
    {
        timer?.Dispose();
        // Null tells SetSpeed and ReverseBeep that no timer is waiting, so disposing alone would
        // block the next one.
        timer = null;
    }

    /// <summary>Plays as long as it holds.</summary>
    private void Hold(ref bool plays, bool holds, string name)
    {
        // Acts on changes alone: false, true, true, false gives one Post and one Stop.
        if (plays == holds) return;
        plays = holds;
        if (holds) Post(name); else Stop(name);
    }

    private bool Post(string name) => Audio.Post(name, Source);

    private void Stop(string name) => Audio.Stop(name, Source);
}
