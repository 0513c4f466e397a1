using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Truck;

public sealed partial class VehicleController
{
    private const Freeze Locked = Freeze.X | Freeze.Z | Freeze.Turns;
    private const float StandstillKPH = 1, CabinSettleSeconds = 1, TouchSeconds = 0.1f;

    /// <summary>Share of its speed that a truck loses with each metre through a hedge, and steps between two looks for one.</summary>
    private const float BrushDrag = 0.08f;
    private const int BrushEvery = 5;

    private static readonly Collider[] brush = new Collider[1];

    private IDisposable? cabinLock;
    private int stepsToBrush;
    private bool isInBrush;
    private double touchedAt = double.MinValue;

    /// <summary>One fixed step. The order of its parts is what keeps the truck calm.</summary>
    public void Step(float dt)
    {
        ReadMotion(dt);
        if (engine.IsStarting || engine.IsStopping) engine.Update(dt);
        if (!Active) return;

        StepParts(dt);
        if (Limit != 0 && SpeedKPH > Limit) engine.TcsPowerReduction = 1;
        flipOver.Update(dt);
        PushThroughBrush(dt);
        LockAtStandstill();
        if (_turnMarker.Exists()) _turnMarker.Follow(this);
        StepWheels(dt);
    }

    /// <summary>The limiter is reached on the speedometer.</summary>
    public bool IsMaxSpeed() => RoundedSpeed() >= ShownLimit;

    /// <summary>The speed to show, in the player's unit. It reads the limit as soon as the truck is within 1 km/h of it.</summary>
    public int GetSpeedOfNotation()
    {
        var kmh = Math.Min(RoundedSpeed(), ShownLimit);
        return SettingsData.Scale.Value == SettingsData.ScaleOfNotation.MPH ? (int)(kmh * 0.621371f) : kmh;
    }

    /// <summary>Neutral counts as backwards.</summary>
    private float Limit => transmission.Gear > 0 ? speedLimiterForward : speedLimiterBack;

    private int ShownLimit => float.IsFinite(Limit) ? (int)MathF.Floor(Limit) : int.MinValue;

    private int RoundedSpeed() => (int)(SpeedKPH < ShownLimit / 2 ? MathF.Floor(SpeedKPH) : MathF.Ceiling(SpeedKPH));

    private void PushThroughBrush(float dt)
    {
        if (--stepsToBrush <= 0)
        {
            stepsToBrush = BrushEvery;
            isInBrush = SpeedKPH > 3 && IsOnSoftGround() && Get<BoxCollider>() is { } hull &&
                Physics.OverlapBox(Transform.ToWorldPoint(hull.Center), hull.Size / 2, vehicleRigidbody.Rotation, brush, 1 << GameLayers.Brush, false) > 0;
        }
        if (isInBrush) vehicleRigidbody.Velocity *= 1 - BrushDrag * Speed * dt;
    }

    /// <summary>No hedge grows on a road.</summary>
    private bool IsOnSoftGround()
    {
        foreach (var w in wheels) if (w.wheelController.GroundKind is { drag: > 0 }) return true;
        return false;
    }

    protected override void OnContactBegin(Contact contact) => touchedAt = Time.FixedNow;

    protected override void OnContactLast(Contact contact) => touchedAt = Time.FixedNow;

    private void LockAtStandstill()
    {
        if (flipOver.flippedOver)
        {
            // The trailer must be able to shift against the truck.
            vehicleRigidbody.Freeze = trailer.isTrailer ? Freeze.None : Freeze.X | Freeze.Z;
            return;
        }
        var stands = SpeedKPH < StandstillKPH && (!engine.IsRunning || MathF.Abs(input.Vertical) < 0.1f) && IsGrounded();
        // Whoever is pressed out of a tree or a wall needs all directions: held in place, up would be the only one left, and fast.
        var touches = Time.FixedNow - touchedAt < TouchSeconds;
        if (stands && !touches) Lock(); else Unlock();
        if (stands && touches) foreach (var w in wheels) w.SetBrakeIntensity(1);
    }

    private void Lock()
    {
        vehicleRigidbody.Freeze = Locked;
        // The cabin may nod for a moment before it stands still too.
        if (CabineBody != null) cabinLock ??= Clocks.Scaled.After(CabinSettleSeconds, FreezeCabinLikeTruck).AddTo(this);
    }

    private void Unlock()
    {
        vehicleRigidbody.Freeze = Freeze.None;
        if (CabineBody == null) return;
        cabinLock?.Dispose();
        cabinLock = null;
        FreezeCabinLikeTruck();
    }

    private void FreezeCabinLikeTruck()
    {
        if (CabineBody is { } cabin) cabin.Freeze = vehicleRigidbody.Freeze;
    }
}
