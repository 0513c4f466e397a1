namespace Haulvane.Engine;

/// <summary>Shifts by itself, and changes the direction when the driver holds the pedal against it at a standstill.</summary>
[Serializable]
public sealed class Transmission
{
    private const float Standstill = 1 / 3.6f, Crawling = 8 / 3.6f, PedalMeant = 0.1f;

    /// <summary>From the crankshaft to the wheels, first gear first.</summary>
    public List<float> forwardGears = [16.8f, 11.8f, 8.3f, 5.85f, 4.1f, 2.9f];

    public List<float> reverseGears = [17];

    /// <summary>Shares of the engine's greatest revolutions.</summary>
    public float shiftUpAt = 0.8f, shiftDownAt = 0.4f;

    /// <summary>Seconds without power at each shift.</summary>
    public float shiftDuration = 0.3f;

    /// <summary>
    /// How long the pedal is held against the direction, at a standstill, until it changes. Who has braked from speed
    /// presses it anew to reverse: before a red light he keeps it down.
    /// </summary>
    public float turnDelay = 0.3f;

    [NotScene] public Vehicle? vc;

    private int gear;
    private float shifting, against, idle;
    private bool holds;

    /// <summary>Below 0 reverse, 0 neutral, above 0 forward.</summary>
    public int Gear
    {
        get => gear;
        set
        {
            value = Math.Clamp(value, -reverseGears.Count, forwardGears.Count);
            if (value == gear) return;
            // Standing, the clutch alone makes the connection.
            shifting = gear == 0 ? shiftDuration / 3 : shiftDuration;
            gear = value;
        }
    }

    /// <summary>Whether the engine turns the wheels now.</summary>
    public bool IsEngaged => gear != 0 && shifting <= 0;

    public float GearRatio => gear > 0 ? forwardGears[gear - 1] : gear < 0 ? reverseGears[-gear - 1] : 0;

    /// <summary>What the crankshaft would turn at with the wheels rolling as they do.</summary>
    public float RPM { get; private set; }

    /// <summary>How far the pedal for the present direction is pressed, 0 to 1.</summary>
    public float Throttle => vc == null ? 0 : Math.Clamp(gear < 0 ? -vc.input.Vertical : vc.input.Vertical, 0, 1);

    /// <summary>How far the pedal against the present direction is pressed, 0 to 1; at a standstill in neutral any backward pedal.</summary>
    public float BrakePedal => vc == null ? 0 : Math.Clamp(gear < 0 ? vc.input.Vertical : -vc.input.Vertical, 0, 1);

    public void Update(float dt)
    {
        if (vc == null) return;
        RPM = MathF.Abs(vc.forwardVelocity) / WheelRadius * GearRatio * 30 / MathF.PI;
        shifting = MathF.Max(0, shifting - dt);
        if (BrakePedal < PedalMeant) holds = false;
        else if (gear > 0 && vc.forwardVelocity > Crawling) holds = true;
        if (MathF.Abs(vc.forwardVelocity) < Standstill) ChooseDirection(dt);
        else
        {
            against = idle = 0;
            // Rolling without a gear, as after a push. Backwards too: there the pedal shall brake, not drive on.
            if (gear == 0 && vc.engine.IsRunning) Gear = GearFor(MathF.Max(0, vc.forwardVelocity));
        }
        if (shifting <= 0 && gear != 0) ShiftByRevolutions();
    }

    /// <summary>Shares the torque at the axles among the driven wheels.</summary>
    public void TorqueSplit(float torque, float rpm)
    {
        if (vc == null) return;
        var driven = 0;
        foreach (var w in vc.wheels) if (w.axle.driven) driven++;
        var share = !IsEngaged || driven == 0 ? 0 : MathF.CopySign((torque - Overrun(rpm)) / driven, gear);
        var turned = IsEngaged && driven > 0 ? vc.engine.inertia * GearRatio * GearRatio / driven : 0;
        foreach (var w in vc.wheels)
        {
            // A wheel in the air would spin faster and faster, and then hold the truck for half a minute: no engine turns so fast.
            var isOver = w.wheelController.RPM * MathF.Sign(share) * GearRatio > vc.engine.maxRPM * 1.5f;
            (w.wheelController.driveTorque, w.wheelController.drivenInertia) = w.axle.driven ? (isOver ? 0 : share, turned) : (0, 0);
        }
    }

    /// <summary>Pushed beyond its revolutions, the engine brakes at the wheels.</summary>
    private float Overrun(float rpm) => Math.Clamp((rpm / vc!.engine.maxRPM - 1) * 5, 0, 1) * 1500 * GearRatio;

    private float WheelRadius => vc!.wheels.Count > 0 ? vc.wheels[^1].wheelController.radius : 0.5f;

    private void ChooseDirection(float dt)
    {
        var pedal = vc!.input.Vertical;
        if (!vc.engine.IsRunning) { Gear = 0; return; }
        if (gear == 0 && pedal > PedalMeant) { Gear = 1; return; }
        idle = MathF.Abs(pedal) < PedalMeant ? idle + dt : 0;
        if (idle >= 1) { Gear = 0; return; }
        against = BrakePedal > PedalMeant && !holds ? against + dt : 0;
        if (against < turnDelay) return;
        against = 0;
        Gear = gear < 0 ? 1 : -1;
    }

    private void ShiftByRevolutions()
    {
        var share = RPM / vc!.engine.maxRPM;
        if (gear > 0 && gear < forwardGears.Count && share > shiftUpAt) Gear = gear + 1;
        else if (gear > 1 && share < shiftDownAt) Gear = GearFor(vc.forwardVelocity);
        else if (gear < 0 && -gear < reverseGears.Count && share > shiftUpAt) Gear = gear - 1;
        else if (gear < -1 && share < shiftDownAt) Gear = gear + 1;
    }

    /// <summary>The highest gear, not above the next lower one, in which the engine turns freely.</summary>
    private int GearFor(float speed)
    {
        var perRatio = MathF.Abs(speed) / WheelRadius * 30 / MathF.PI / vc!.engine.maxRPM;
        var fit = gear > 0 ? gear - 1 : forwardGears.Count;
        while (fit > 1 && perRatio * forwardGears[fit - 1] < shiftDownAt * 1.2f) fit--;
        return Math.Max(1, fit);
    }
}
