namespace Haulvane.Engine;

/// <summary>Takes back power and brakes as soon as a tyre slips more than it grips.</summary>
[Serializable]
public sealed class DrivingAids
{
    public bool tractionControl = true, antiLock = true;

    /// <summary>Slip above which they act.</summary>
    public float slipAllowed = 0.2f;

    [NotScene] public Vehicle? vc;

    public void Update(float dt)
    {
        if (vc == null) return;
        var (spinning, carried) = (0f, 0f);
        foreach (var w in vc.wheels)
        {
            var c = w.wheelController;
            // A wheel that hardly touches the ground spins without harm; the others shall go on pulling.
            if (w.axle.driven) (spinning, carried) = (spinning + c.Load * MathF.Abs(c.ForwardSlip), carried + c.Load);
            // Locked wheels don't steer; at walking pace they may.
            var locked = -c.ForwardSlip * MathF.Sign(vc.forwardVelocity) - slipAllowed;
            c.brakeRelease = antiLock && MathF.Abs(vc.forwardVelocity) > 2 ? Math.Clamp(locked * 4, 0, 0.9f) : 0;
        }
        if (tractionControl && vc.transmission.Throttle > 0 && carried > 0) vc.engine.TcsPowerReduction = Math.Clamp((spinning / carried - slipAllowed) * 4, 0, 1);
    }
}
