/*
 * Plays the truck's crash and squeak in answer to the hits that its CollisionHandler reports.
 * OnStart subscribes Hear, and OnDestroy takes it off and drops both timers, which would otherwise
 * still fire. A force above 3 plays the crash, at most once a second.
 */
using Haulvane.Engine;

namespace Haulvane.Game.Truck;

/// <summary>A crash for hard hits, a squeak that lasts as long as something scrapes.</summary>
public sealed class CollisionSound : Component
{
    private const float HardHit = 3, CrashSeconds = 1, SqueakSeconds = 0.2f;

    [NotScene] private VehicleController? _vehicleController;
    private bool _isCrash;
    private IDisposable? _timerCrash, _timerSqueak;

    protected override void OnStart()
    {
        _vehicleController = Get<VehicleController>();
        if (_vehicleController?.CollisionHandler is { } handler) handler.CollisionEvent += Hear;
    }

    protected override void OnDestroy()
    {
        _timerCrash?.Dispose();
        _timerSqueak?.Dispose();
        if (_vehicleController?.CollisionHandler is { } handler) handler.CollisionEvent -= Hear;
    }

    private void Hear(ContactPoint contact, CollisionHandler.CollisionWeight weight, float force)
    {
        if (_vehicleController?.TruckSound is not { } sound) return;
        if (force > HardHit && !_isCrash)
        {
            sound.CrashPlay();
            _isCrash = true;
            _timerCrash = Clocks.Unscaled.After(CrashSeconds, () => _isCrash = false);
        }
        if (force >= HardHit) return;
        sound.SqueakPlay();
        // Each soft hit replaces the stop timer, so touches less than 0.2 s apart keep one squeak
        // going, and it ends 0.2 s after the last.
        _timerSqueak?.Dispose();
        _timerSqueak = Clocks.Unscaled.After(SqueakSeconds, sound.SqueakStop);
    }
}
