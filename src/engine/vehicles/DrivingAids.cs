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
        var spinning = 0f;
        foreach (var w in vc.wheels)
        {
            var c = w.wheelController;
            if (w.axle.driven && c.isGrounded) spinning = MathF.Max(spinning, MathF.Abs(c.ForwardSlip) - slipAllowed);
            // Locked wheels don't steer; at walking pace they may.
            var locked = -c.ForwardSlip * MathF.Sign(vc.forwardVelocity) - slipAllowed;
            c.brakeRelease = antiLock && MathF.Abs(vc.forwardVelocity) > 2 ? Math.Clamp(locked * 4, 0, 0.9f) : 0;
        }
        if (tractionControl && vc.transmission.Throttle > 0) vc.engine.TcsPowerReduction = Math.Clamp(spinning * 4, 0, 1);
    }
}
