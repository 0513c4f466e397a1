using System.Numerics;

namespace Haulvane.Engine;

/// <summary>
/// The parts of a truck or trailer on wheels. Nothing here runs by itself: the owner calls the parts once in each fixed step, in this order:
/// <see cref="ReadMotion"/>; the engine alone while it starts or stops; then, if the vehicle is active, <see cref="StepParts"/>; what cuts
/// the power; flip-over; and at the end <see cref="StepWheels"/>. Effects follow after that.
/// </summary>
public abstract partial class Vehicle : Component
{
    /// <summary>Whether it is simulated.</summary>
    public bool active;

    public Engine engine = new();
    public Transmission transmission = new();
    public Steering steering = new();
    public Brakes brakes = new();
    public Load load = new();
    public List<Axle> axles = [];
    public DrivingAids drivingAids = new();
    public FlipOver flipOver = new();
    public TrailerHandler trailer = new();
    public Effects effects = new();

    /// <summary>km/h; 0 means no limit.</summary>
    public float speedLimiterForward, speedLimiterBack;

    /// <summary>Newtons at 1 m/s; grows with the square of the speed.</summary>
    public float airDrag = 3.5f;

    /// <summary>The driver's inputs; a coupled trailer shares those of its truck.</summary>
    [NotScene] public InputStates input = new();

    /// <summary>Of all axles, left before right.</summary>
    [NotScene] public List<Wheel> wheels = [];

    [NotScene] public GroundDetection? groundDetection;
    [NotScene] public Body vehicleRigidbody = null!;

    /// <summary>m/s along its own forward axis.</summary>
    [NotScene] public float forwardVelocity;

    /// <summary>In its own directions, m/s and m/s².</summary>
    [NotScene] public Vector3 velocity, acceleration;

    public virtual bool Active { get => active; set => active = value; }

    /// <summary>In the world's directions.</summary>
    public Vector3 Velocity => vehicleRigidbody?.Velocity ?? default;

    /// <summary>The wheels of an axle, counted from the front; those set in the axle unless the owner has others.</summary>
    protected internal virtual (WheelController? Left, WheelController? Right) WheelsOfAxle(int index) => (axles[index].left, axles[index].right);

    /// <summary>Ties all parts to this vehicle. Axles follow with <see cref="Axle.Initialize"/>, once their wheels exist.</summary>
    protected void LinkParts()
    {
        vehicleRigidbody = Get<Body>()!;
        groundDetection = Get<GroundDetection>();
        input.vc = engine.vc = transmission.vc = steering.vc = brakes.vc = load.vc = drivingAids.vc = flipOver.vc = trailer.vc = this;
    }

    /// <summary>Takes the velocities of the last step.</summary>
    protected void ReadMotion(float dt)
    {
        var now = Vector3.Transform(vehicleRigidbody.Velocity, Quaternion.Conjugate(vehicleRigidbody.Rotation));
        acceleration = (now - velocity) / dt;
        velocity = now;
        forwardVelocity = now.Z;
    }

    /// <summary>All parts between <see cref="ReadMotion"/> and what cuts the power.</summary>
    protected void StepParts(float dt)
    {
        load.Update(dt);
        brakes.Update(dt);
        foreach (var axle in axles) axle.Update(dt);
        steering.Steer(dt);
        steering.AdjustGeometry();
        if (!trailer.isTrailer)
        {
            engine.Update(dt);
            transmission.Update(dt);
            transmission.TorqueSplit(MathF.Abs(engine.Torque * transmission.GearRatio), transmission.RPM);
        }
        trailer.Update(dt);
        drivingAids.Update(dt);
    }

    /// <summary>Casts all wheels, finds all forces, then lets them act.</summary>
    protected void StepWheels(float dt) => WheelPhysics.Step(this, dt);
}
